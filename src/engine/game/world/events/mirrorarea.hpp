// A mirror on a wall: it shows every character as far above its lower edge as the character stands below it, with the
// actor's mirror sprites.
#pragma once

#include "engine/game/world/events/characteroverlay.hpp"

class MirrorArea : public CharacterOverlay {
  SCRIPT_MEMBERS(MirrorArea)

 public:
  FIELD(double, offset) = 0;  // moves the reflections down, in pixels of the characters' art
  FIELD(double, opacity) = 1;
  FIELD(double, bottom) = 0;  // the line that it mirrors at, in the world

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(drawMirror) virtual void drawMirror_();
  void drawCharacter_(Object& character) override;
  void draw_() override;
};
