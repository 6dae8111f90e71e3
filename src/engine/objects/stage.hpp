// The root of a tree, and its register: it knows every object below it, by class too.
//
// Its owner calls update and draw once a frame.
#pragma once

#include "engine/objects/object.hpp"
#include "engine/objects/timer.hpp"

class Stage : public Object {
  SCRIPT_MEMBERS(Stage)

 public:
  FIELD(script::List<Object>, objects){this};    // as they came; one that left stays until the next update
  FIELD(script::Value, objects_by_class){this};  // the same below each class that they include
  FIELD(script::List<Object>, objects_to_remove){this};
  FIELD(script::Ref<Timer>, timer){this};
  FIELD(bool, full_updating) = false;
  FIELD(bool, full_drawing) = false;

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(getObjects) virtual std::vector<Object*> getObjects_(Any of_class = {});
  METHOD(addToStage) virtual void addToStage_(Object& object);
  METHOD(removeFromStage) virtual void removeFromStage_(Object& object);
  METHOD(updateAllLayers) virtual void updateAllLayers_();

  // stage->getAll<Bullet>(): those of mods' classes too.
  template <class T>
  std::vector<T*> getAll() {
    script::push(*script::native<T>);
    std::vector<T*> found;
    for (Object* object : getObjects(Any::pop())) found.push_back(static_cast<T*>(object));
    return found;
  }

  void update_() override;
  void draw_() override;
  bool canDeepCopy_() override;

 private:
  template <class F>
  void eachClassList(const Object& object, F&& visit);
  void purge();
};
