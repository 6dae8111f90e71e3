// An area in which every character has a band in its actor's colour around it: laid over scenery, it shows who walks
// behind that.
#pragma once

#include "engine/game/world/events/characteroverlay.hpp"

class Shader;

class Outline : public CharacterOverlay {
  SCRIPT_MEMBERS(Outline)

 public:
  FIELD(Ref<Shader>, shader){this};  // draws the exact shape of a picture

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {});
  METHOD(drawMask) virtual void drawMask_(Object& character);  // where the band is left out
  void draw_() override;

 private:
  void drawBand(Character& character);
};
