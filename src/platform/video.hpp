// An Ogg Theora video. It keeps time with its sound track or, without one, with the clock.
#pragma once

#include <memory>
#include <string>

#include "platform/image.hpp"

namespace platform {

class Source;

class Video {
 public:
  Video(const std::string& path, bool with_sound);
  ~Video();

  int width() const;
  int height() const;

  void play();
  void pause();
  void rewind() { seek(0); }
  void seek(double seconds);
  double tell() const;
  bool playing() const;                   // false once it has reached its end
  std::shared_ptr<Source> sound() const;  // null without one

  const Pixels& picture();      // the one that is due
  const TextureRef& texture();  // the same, to be drawn: main thread only

 private:
  struct Body;
  std::unique_ptr<Body> body_;
};

}  // namespace platform
