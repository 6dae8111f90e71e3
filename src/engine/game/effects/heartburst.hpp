// Three heart outlines that grow out of the place where the soul leaves its owner, or comes back.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class HeartBurst : public Object {
  SCRIPT_MEMBERS(HeartBurst)

 public:
  FIELD(double, burst) = 0;  // frames
  FIELD(Ref<Texture>, heart_outline_outer){this};
  FIELD(Ref<Texture>, heart_outline_inner){this};
  FIELD(Ref<Texture>, heart_outline_filled_inner){this};

  METHOD(init) void init_(Number x = {}, Number y = {}, std::optional<Color> color = {});  // red
  METHOD(drawHeartOutline) virtual void drawHeartOutline_(Number scale_x = {}, Number scale_y = {}, Number alpha = {});
  void update_() override;
  void draw_() override;
};
