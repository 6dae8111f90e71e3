// What reworks the picture of an object, its children included, each time it is drawn.
//
// Effects of an object run one after another, the highest priority first. They see it as it appears on the screen, or,
// where `transformed` is set, by itself in the middle of a canvas; those come first.
#pragma once

#include "engine/drawing/colorlist.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/object.hpp"

class FXBase : public script::Instance {
  SCRIPT_MEMBERS(FXBase)

 public:
  using Number = Object::Number;
  using Four = Object::Four;

  FIELD(script::Value, id){this};  // under which the object finds it
  FIELD(script::Ref<Object>, parent){this};
  FIELD(double, priority) = 0;
  FIELD(bool, active) = true;
  FIELD(bool, transformed) = false;

  METHOD(init) void init_(Number priority = {});
  METHOD(isActive) virtual bool isActive_(Object* object = nullptr);  // an effect in its neutral state is not
  METHOD(update) virtual void update_();
  METHOD(draw) virtual void draw_(Canvas& texture, Object* object);            // `texture` is the picture so far
  METHOD(getObjectBounds) virtual Four getObjectBounds_(bool shader = false);  // x, y, width, height on the canvas
  METHOD(canDeepCopyKey) virtual bool canDeepCopyKey_(Any key);
  METHOD(SORTER) bool SORTER_(FXBase& other);  // FXBase.SORTER(a, b): whether a comes before b

 protected:
  // From here to popShader, what is drawn moves towards a colour; an amount of 1 is all the way.
  static Shader* pushAddColor(const ColorList::Parts& color, double amount);
  // Copies the picture four times, moved across and down: what shows around it is an outline.
  static void copyAround(Canvas* texture, double across, double down);
  // Until the stencil test is switched off, draws only inside the shape of a picture, or only outside of it.
  static void drawOnly(bool inside, Canvas* shape, Any shader);
};
