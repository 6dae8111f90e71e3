// Sounds as samples: decoded whole, or piece by piece while they play. On any thread.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace platform {

// Pairs of samples, left and right.
struct SoundData {
  int rate = 44100;
  std::vector<int16_t> samples;

  double seconds() const { return static_cast<double>(samples.size()) / 2 / rate; }
};

// These take wav, ogg, mp3 and flac, and throw std::runtime_error for anything else.
std::shared_ptr<const SoundData> decodeSound(std::string bytes);

class Stream {
 public:
  virtual ~Stream() = default;
  virtual int rate() const = 0;
  virtual double seconds() const = 0;                       // its length; 0 if unknown
  virtual size_t read(int16_t* samples, size_t pairs) = 0;  // fewer only at the end
  virtual void seek(double seconds) = 0;
};
std::unique_ptr<Stream> openStream(const std::string& path);
std::unique_ptr<Stream> streamOf(std::string bytes);

}  // namespace platform
