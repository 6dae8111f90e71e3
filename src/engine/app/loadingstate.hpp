// The first state, "Loading": the logo assembles, rests and bursts while the loader thread reads the engine's assets
// and finds the mods. Then the game that the program is made for begins, or the menu opens.
#pragma once

#include "engine/assets/media.hpp"

class LoadingState : public script::Instance {
  SCRIPT_MEMBERS(LoadingState)

 public:
  FIELD(bool, loading) = false;
  FIELD(bool, load_complete) = false;
  FIELD(bool, key_check) = true;  // false while --wait waits for a key
  FIELD(bool, done_loading) = false;

  METHOD(init) void init_();
  METHOD(enter) void enter_();
  METHOD(beginLoad) void beginLoad_();
  METHOD(onKeyPressed) void onKeyPressed_();
  METHOD(update) void update_();
  METHOD(handOver) void handOver_();
  METHOD(draw) void draw_();

  // --- the intro, on a canvas of 320 x 240. It counts in units of 1/15 s.

  FIELD(Ref<Texture>, logo){this};
  FIELD(Ref<Texture>, logo_heart){this};
  FIELD(double, x) = 0;  // the logo's top left corner, and its size
  FIELD(double, y) = 0;
  FIELD(double, w) = 0;
  FIELD(double, h) = 0;
  FIELD(Ref<Sound>, intro_sound){this};
  FIELD(Ref<Sound>, end_sound){this};
  FIELD(int, animation_phase) = 0;  // assembling, at rest, bursting
  FIELD(double, animation_phase_timer) = 0;
  FIELD(int, animation_phase_plus) = 0;  // 1 once the burst fades
  FIELD(bool, animation_done) = false;
  FIELD(double, siner) = 0;
  FIELD(double, factor) = 1;   // how far the rows still wave
  FIELD(double, factor2) = 0;  // how far the burst has spread
  FIELD(double, logo_alpha) = 1;
  FIELD(double, logo_alpha_2) = 1;
  FIELD(bool, skipped) = false;  // by a key, which fades it out
  FIELD(double, fader_alpha) = 0;

 private:
  void ensureLoad();
  void drawAroundLogo(Texture& picture, double alpha, double dx = 0, double dy = 0);
  void drawAssembling(double step);
  void drawAtRest(double step);
  void drawBurst(double step);
  void drawFade(double step);
};
