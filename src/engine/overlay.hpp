// What lies above everything: the quit and loading signs, the file being loaded, the frame counter. It also carries out
// what holding Escape does. Scripts reach it as Vantora.Overlay, a table of functions.
#pragma once

#include "engine/media.hpp"

class Overlay : public script::Instance {
 public:
  static constexpr bool service = true;

  script::List<Texture> quit_frames{this}, load_frames{this};  // these and the font: from the first draw on
  script::Ref<Font> font{this};
  double quit_alpha = 0, load_alpha = 0;
  double quit_timer = 0, load_timer = 0;  // seconds that Escape is held, and that loading lasts
  bool loading = false;
  bool quit_release = false;  // Escape did its work: it must be let go of before it counts again

  METHOD(setLoading) void setLoading_(bool value) { loading = value; }
  METHOD(update) void update_();
  METHOD(draw) void draw_();

 private:
  void readPictures();
  void leave();
  void drawSign(const script::List<Texture>& frames, double timer, double alpha, bool at_bottom);
  void drawLabel(const std::string& text, double y);
};
