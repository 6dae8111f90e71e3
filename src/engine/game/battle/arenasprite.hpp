// Draws an arena's background and border: for the arena itself, and for the images that it leaves as it spins.
#pragma once

#include "engine/objects/object.hpp"

class Arena;

class ArenaSprite : public Object {
  SCRIPT_MEMBERS(ArenaSprite)

 public:
  FIELD(Ref<Arena>, arena){this};  // copies share it
  FIELD(bool, background) = true;

  METHOD(init) void init_(Arena& arena, Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;
  METHOD(drawBackground) virtual void drawBackground_();  // in the current colour
  bool canDeepCopyKey_(Any key) override;
};
