// Shows an object as it stood on the screen when this was made, just below it, and fades out.
#pragma once

#include "engine/drawing/graphics.hpp"
#include "engine/objects/object.hpp"

class AfterImage : public Object {
  SCRIPT_MEMBERS(AfterImage)

 public:
  FIELD(script::Ref<Object>, sprite){this};
  FIELD(script::Ref<Canvas>, canvas){this};  // its own, until it is removed

  // `fade` is the opacity that it starts with, `speed` what it loses in a frame of 1/30 s.
  METHOD(init) void init_(Object& sprite, Number fade = {}, Number speed = {});
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void applyTransformTo_(Transform& transform, Number floor_x, Number floor_y) override;
  void draw_() override;
  void onClone_(Object& source) override;

 private:
  void takePicture();
};
