// Sounds decoded to samples, on any thread.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace platform {

// Pairs of samples, left and right.
struct Sound {
  int rate = 44100;
  std::vector<int16_t> samples;

  double seconds() const { return static_cast<double>(samples.size()) / 2 / rate; }
};

// Wav, ogg, mp3 and flac. Throws std::runtime_error when it is none of these or holds no sound.
std::shared_ptr<const Sound> decodeSound(std::string bytes);

// Gives out a long sound piece by piece.
class Stream {
 public:
  virtual ~Stream() = default;
  virtual int rate() const = 0;
  virtual double seconds() const = 0;                       // its length, or 0 if unknown
  virtual size_t read(int16_t* samples, size_t pairs) = 0;  // fewer only at the end
  virtual void seek(double seconds) = 0;
};
std::unique_ptr<Stream> openStream(const std::string& path);

}  // namespace platform
