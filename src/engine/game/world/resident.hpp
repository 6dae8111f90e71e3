// What events and characters have in common: a world that they are in, flags of their own that are saved, and a sprite
// that shakes and flashes for them.
//
// Scripts don't see this class. To them both derive from Object, and have these members themselves.
#pragma once

#include "engine/objects/object.hpp"

class Map;
class Sprite;
class World;

class Resident : public Object {
  SCRIPT_MEMBERS(Resident)

 public:
  using Text = std::optional<std::string>;

  FIELD(Ref<World>, world){this};  // once it was added to one
  // The map's loader gives these two: the object's number in the editor, and its property "uid".
  FIELD(Number, object_id);
  FIELD(Value, unique_id){this};  // its flags go by that name in whichever map

  // Its flags are the game's, named "UNIQUE_ID:flag". Without an id it remembers nothing.
  METHOD(getUniqueID) virtual Text getUniqueID_();
  METHOD(setFlag) virtual void setFlag_(std::string flag, Any value = {});
  METHOD(getFlag) virtual Any getFlag_(std::string flag, Any otherwise = {});

  // shake and stopShake act on the sprite, if there is one; the other two on the whole of it.
  void shake_(Number x = {}, Number y = {}, Number friction = {}, Number delay = {}) override;
  void stopShake_() override;
  METHOD(shakeSelf) virtual void shakeSelf_(Number x = {}, Number y = {}, Number friction = {}, Number delay = {});
  METHOD(stopShakeSelf) virtual void stopShakeSelf_();
  METHOD(flash)  // its own sprite, unless another is given
  virtual Object* flash_(Sprite* sprite = nullptr, Number offset_x = {}, Number offset_y = {}, Number layer = {});

 protected:
  void settleIn(World& joined);
  World& home();  // its world, or the running game's while it is in none
  virtual Sprite* ownSprite() = 0;

 private:
  // The map that loaded it. Its flags stay that map's, also when a cutscene that it starts goes on in another.
  Ref<Map> origin_{this};
};
