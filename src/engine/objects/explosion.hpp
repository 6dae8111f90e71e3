// Plays an explosion once, with its sound, and is gone.
#pragma once

#include "engine/object.hpp"

class Explosion : public Object {
 public:
  script::Value frames{this};
  double frame = 1;
  double speed = 0.5, time = 0;  // in frames
  bool play_sound = true;        // when it is added

  METHOD(init) void init_(double x = 0, double y = 0);
  void onAdd_(Object* parent) override;
  void update_() override;
  void draw_() override;
};
