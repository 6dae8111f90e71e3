// What plays: sounds in as many instances as wanted, and streamed music.
//
// Without a sound card, and in tests, everything plays unheard and keeps time with the clock. A card that is found
// later takes over.
#pragma once

#include <memory>
#include <string>

#include "platform/sound.hpp"

namespace platform {

// One thing that can play. It goes on to its end even when nobody holds it any more.
class Source : public std::enable_shared_from_this<Source> {
 public:
  static std::shared_ptr<Source> fromSound(std::shared_ptr<const SoundData> sound);
  static std::shared_ptr<Source> fromStream(std::unique_ptr<Stream> stream);
  static std::shared_ptr<Source> fromFile(const std::string& path);  // streamed

  virtual ~Source() = default;
  virtual std::shared_ptr<Source> copy() const = 0;  // silent, with the same settings; shares a sound's samples

  virtual bool play() = 0;  // from where it paused or was sought to; false if nothing more can play at once
  virtual void pause() = 0;
  virtual void stop() = 0;  // and goes back to the start
  virtual bool playing() const = 0;
  virtual bool paused() const = 0;

  virtual void setVolume(double volume) = 0;  // 1: as recorded; more is louder
  virtual void setPitch(double pitch) = 0;
  virtual void setLooping(bool looping) = 0;
  virtual double volume() const = 0;
  virtual double pitch() const = 0;
  virtual bool looping() const = 0;

  virtual void seek(double seconds) = 0;
  virtual double tell() const = 0;
  virtual double seconds() const = 0;  // its length
};

// The way out, for as long as it lives. Sources made without one play nothing.
class Audio {
 public:
  enum Device { heard, unheard };
  explicit Audio(Device device = heard);
  ~Audio();
  Audio(const Audio&) = delete;

  bool silent() const;  // no sound card, or none wanted
};

namespace audio {
void update();                  // each tick: lets time pass where nothing is heard
void setVolume(double volume);  // of everything
void stopAll();
int playing();  // how many sources
}  // namespace audio

}  // namespace platform
