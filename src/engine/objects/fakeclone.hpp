// Draws another object a second time, at its own place.
#pragma once

#include "engine/objects/object.hpp"

class FakeClone : public Object {
  SCRIPT_MEMBERS(FakeClone)

 public:
  FIELD(script::Ref<Object>, ref){this};
  FIELD(bool, copy_transform) = true;  // turned, scaled... as the other is
  FIELD(bool, auto_remove) = true;     // gone once the other has left the stage

  METHOD(init) void init_(Object& ref, Number x = {}, Number y = {}, std::optional<bool> copy_transform = {});
  std::vector<double> getDebugRectangle_() override;
  void update_() override;
  void applyTransformTo_(Transform& transform, Number floor_x, Number floor_y) override;
  void draw_() override;
  bool canDeepCopyKey_(Any key) override;
};
