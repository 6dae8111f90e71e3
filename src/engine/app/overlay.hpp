// What lies above everything: the quit and loading signs, the file being loaded, the frame counter. It also carries out
// what holding Escape does. Scripts reach it as Vantora.Overlay, a table of functions.
#pragma once

#include "engine/assets/media.hpp"

class Overlay : public script::Instance {
  SCRIPT_MEMBERS(Overlay)

 public:
  static constexpr bool service = true;

  FIELD(script::List<Texture>, quit_frames){this};
  FIELD(script::List<Texture>, load_frames){this};
  FIELD(script::Ref<Font>, font){this};
  FIELD(double, quit_alpha) = 0;
  FIELD(double, load_alpha) = 0;
  // seconds that Escape is held, and that loading lasts
  FIELD(double, quit_timer) = 0;
  FIELD(double, load_timer) = 0;
  FIELD(bool, loading) = false;
  FIELD(bool, quit_release) = false;  // Escape did its work: it must be let go of before it counts again

  void readPictures();  // once, at the start
  METHOD(setLoading) void setLoading_(bool value) { loading = value; }
  METHOD(update) void update_();
  METHOD(draw) void draw_();

 private:
  void leave();
  void drawSign(const script::List<Texture>& frames, double timer, double alpha, bool at_bottom);
  void drawLabel(const std::string& text, double y);
};
SERVICE(Overlay)
