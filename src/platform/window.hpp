// The one window of the program, with the drawing context that lives in it.
#pragma once

#include <string>

#include "platform/pixels.hpp"

struct SDL_Window;

namespace platform {

class Window {
 public:
  struct Mode {
    int width = 640, height = 480;  // in pixels, also where the system counts in larger units
    bool fullscreen = false;
    bool vsync = true;
  };

  Window(const std::string& title, const Mode& mode);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  static Window& current() { return *current_; }

  void setMode(const Mode& mode);  // pictures, canvases and shaders live on
  void setVsync(bool on);          // the window stays where it is

  int width() const;  // in pixels
  int height() const;
  double density() const;  // pixels to one unit of the window system, in which mouse events count

  const std::string& title() const { return title_; }
  void setTitle(const std::string& title);
  const Pixels& icon() const { return icon_; }
  void setIcon(const Pixels& icon);

  bool hasMouseFocus() const;

  void present();  // shows what was drawn; Graphics calls it

 private:
  inline static Window* current_ = nullptr;

  SDL_Window* window_ = nullptr;
  void* context_ = nullptr;
  std::string title_;
  Pixels icon_;
};

}  // namespace platform
