/*
 * Opens an SDL window with an OpenGL 3.3 core or OpenGL ES 3.0 context and wraps the calls that
 * change or measure it. The constructor tries both kinds of context, and if neither comes it
 * throws. Two units meet here: width() and height() give pixels, SDL sizes the window in its own
 * units, and density() converts between them.
 */
#include "platform/window.hpp"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "platform/system.hpp"

namespace platform {

static void askForContext(bool embedded) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, embedded ? SDL_GL_CONTEXT_PROFILE_ES : SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, embedded ? 0 : 3);
}

// Without a graphics card, the driver fills pixels with a thread for each processor. It wakes them all at every change
// of the canvas, as effects make several for each object: beyond four, the waking costs more than the filling gains.
static void limitSoftwareThreads() {
  // Half the processors, at most four: 6 give 3, 16 give 4. A result of 1 becomes 0, which lets
  // the drawing thread fill the pixels itself. A value already in the environment stays.
  const int threads = std::min(SDL_GetCPUCount() / 2, 4);
  SDL_setenv("LP_NUM_THREADS", std::to_string(threads > 1 ? threads : 0).c_str(), false);
}

Window::Window(const std::string& title, const Mode& mode) : title_(title) {
  limitSoftwareThreads();
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
    throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
  }
  // Without a display, SDL takes "offscreen" by itself: nobody would see what runs.
  if (!system::hasDisplay() && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
    // A constructor that throws gets no destructor call, so SDL's video part is closed by hand.
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("there is no display to open a window on. Start it from a desktop session.");
  }
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);

  // Phones have OpenGL ES only; elsewhere SDL_RENDER_DRIVER=opengles2 asks for it.
  const char* driver = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
  const bool embedded_first = driver && std::strncmp(driver, "opengles", 8) == 0;
  // Each try needs its own window, since the attributes count when a window is created.
  for (bool embedded : {embedded_first, !embedded_first}) {
    askForContext(embedded);
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, mode.width, mode.height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    context_ = window_ ? SDL_GL_CreateContext(window_) : nullptr;
    if (context_) break;
    if (window_) SDL_DestroyWindow(window_);
    window_ = nullptr;
  }
  if (!context_) {
    // Copied before SDL shuts down, which could change the message.
    const std::string reason = SDL_GetError();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("OpenGL 3.3 or OpenGL ES 3.0 is needed to draw: " + reason);
  }
  setMode(mode);
  current_ = this;
}

Window::~Window() {
  SDL_GL_DeleteContext(context_);
  SDL_DestroyWindow(window_);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::setMode(const Mode& mode) {
  // Measured before the mode changes. With 2 pixels to a unit, a width of 1280 asks SDL for 640
  // units.
  const double scale = density();
  SDL_SetWindowFullscreen(window_, mode.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  if (!mode.fullscreen) {
    SDL_SetWindowSize(window_, int(std::lround(mode.width / scale)), int(std::lround(mode.height / scale)));
    SDL_SetWindowPosition(window_, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
  }
  setVsync(mode.vsync);
}

void Window::setVsync(bool on) { SDL_GL_SetSwapInterval(on ? 1 : 0); }

int Window::width() const {
  int width = 0;
  SDL_GL_GetDrawableSize(window_, &width, nullptr);
  return width;
}

int Window::height() const {
  int height = 0;
  SDL_GL_GetDrawableSize(window_, nullptr, &height);
  return height;
}

double Window::density() const {
  int units = 0;
  SDL_GetWindowSize(window_, &units, nullptr);
  // 1 where there is no size to measure, so that setMode() can divide by it.
  return units > 0 && width() > 0 ? double(width()) / units : 1;
}

void Window::setTitle(const std::string& title) {
  title_ = title;
  SDL_SetWindowTitle(window_, title.c_str());
}

void Window::setIcon(const Pixels& icon) {
  icon_ = icon;
  // An empty icon is remembered, but the window keeps the one it shows.
  if (icon_.width() == 0) return;
  // The surface borrows the pixels of icon_, 4 bytes each, and doesn't own them.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon_.row(0), icon_.width(), icon_.height(), 32,
                                                            icon_.width() * 4, SDL_PIXELFORMAT_RGBA32);
  if (!surface) return;
  SDL_SetWindowIcon(window_, surface);
  SDL_FreeSurface(surface);
}

bool Window::hasMouseFocus() const { return (SDL_GetWindowFlags(window_) & SDL_WINDOW_MOUSE_FOCUS) != 0; }

void Window::present() { SDL_GL_SwapWindow(window_); }

}  // namespace platform
