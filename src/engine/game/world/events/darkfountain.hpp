// A column of shifting colour. Its position is the middle of its foot; its own colour lights the characters' shadows,
// and `bg_color` the floor before it.
#pragma once

#include "engine/game/world/event.hpp"

class MaskFX;
class Texture;

class DarkFountain : public Event {
  SCRIPT_MEMBERS(DarkFountain)

 public:
  enum Adjust { CYCLING, WHITENING, COMING_TO_REST, CYCLING_SLOWLY };

  FIELD(int, adjust) = CYCLING;  // from 0 to 3, for cutscenes to set
  FIELD(double, slowdown) = 0;   // how far the last two have come, from 0 to 1
  FIELD(Held<Color>, bg_color){this};
  FIELD(double, eyebody) = 1;  // the opacity of the two drifting layers
  // frames: of the colours and the sway, of the edges' flow, and of the second layer's drift
  FIELD(double, siner) = 0;
  FIELD(double, bg_siner) = 0;
  FIELD(double, hscroll) = 0;

  FIELD(Ref<Texture>, bg_texture){this};
  FIELD(Ref<Texture>, edge_texture){this};
  FIELD(Ref<Texture>, bottom_texture){this};
  FIELD(Ref<MaskFX>, mask_fx){this};

  METHOD(init) void init_(Any x = {}, Any y = {});
  METHOD(drawMask) virtual void drawMask_();  // what is kept of its picture
  void update_() override;
  void draw_() override;

  static Color hueColor(double hue, double saturation, double value);  // each up to 255; the hue goes round

 private:
  void updateColors();
  bool isMaskedUpright();
  void drawDrift(Color tint);
  void drawEdges(Color tint);
  void drawFoot(Color tint);
};
