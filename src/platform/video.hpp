// An Ogg Theora video. It keeps time with its sound track or, without one, with the clock.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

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

  // The picture that is due: brightness and two colours, each a plane of bytes with its own size.
  struct Plane {
    const uint8_t* bytes;
    int width, height, stride;
  };
  struct Frame {
    Plane y, cb, cr;
    uint64_t number;  // changes with the picture: upload only then
  };
  const Frame& frame();

 private:
  struct Body;
  std::unique_ptr<Body> body_;
};

}  // namespace platform
