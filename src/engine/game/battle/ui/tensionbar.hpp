// The gauge at the left of a battle that shows the game's tension, and what the entry under the cursor would spend.
//
// Its levels run from 0 to 250, whatever the maximum of the tension is.
#pragma once

#include "engine/objects/object.hpp"

class Font;
class Texture;

class TensionBar : public Object {
  SCRIPT_MEMBERS(TensionBar)

 public:
  FIELD(double, apparent) = 0;         // follows the tension quickly
  FIELD(double, current) = 0;          // and this follows `apparent`; what lies between them stands out
  FIELD(bool, maxed) = false;          // as of the latest drawText
  FIELD(double, tension_preview) = 0;  // in tension, not on the scale of the levels
  FIELD(double, tsiner) = 0;           // makes the preview pulse
  FIELD(bool, shown) = false;
  FIELD(bool, animating_in) = false;
  FIELD(double, animation_timer) = 0;  // in frames
  FIELD(Ref<Texture>, tp_bar_fill){this};
  FIELD(Ref<Texture>, tp_bar_outline){this};
  FIELD(Ref<Texture>, tp_text){this};
  FIELD(Ref<Font>, font){this};

  METHOD(init) void init_(Number x = {}, Number y = {}, bool dont_animate = false);  // where it is when hidden
  METHOD(show) virtual void show_();
  METHOD(hide) virtual void hide_();
  METHOD(setTensionPreview) virtual void setTensionPreview_(double amount);
  METHOD(getTension250) virtual double getTension250_();
  METHOD(getPercentageFor) virtual double getPercentageFor_(double tension);  // both from 0 to 1
  METHOD(getPercentageFor250) virtual double getPercentageFor250_(double level);
  std::vector<std::string> getDebugInfo_() override;

  void update_() override;
  METHOD(processSlideIn) virtual void processSlideIn_();
  METHOD(processTension) virtual void processTension_();

  void draw_() override;
  METHOD(drawBack) virtual void drawBack_();
  METHOD(drawFill) virtual void drawFill_();
  METHOD(drawText) virtual void drawText_();
  METHOD(drawMaxText) virtual void drawMaxText_();

 private:
  double topOf(double level);
  void drawBand(Color color, double from_y, double to_y);
  void drawPreview(Color fill, double top, double preview_height);
};
