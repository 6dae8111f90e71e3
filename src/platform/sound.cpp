/*
 * Turns encoded sound into 16-bit stereo samples with libsndfile, from a file on disk or from
 * bytes in memory. Both ways end in one reader class, whose constructors throw unless the file
 * opened with at least one channel and a positive rate; its other methods rely on that. Decoding
 * whole pulls pieces through the same read that a playing stream uses, until one comes back short.
 */
#include "platform/sound.hpp"

#include <fmt/format.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "platform/files.hpp"

namespace platform {
namespace {

constexpr sf_count_t longest = sf_count_t{1} << 40;  // a broken file may claim any length

// A file's bytes, read as if from a disk.
class Memory {
 public:
  explicit Memory(std::string bytes) : bytes_(std::move(bytes)) {}

  // One table serves every object, as the state comes in through `self`. libsndfile expects the
  // order length, seek, read, write, tell.
  static SF_VIRTUAL_IO* access() {
    static SF_VIRTUAL_IO io = {
        [](void* self) { return static_cast<sf_count_t>(of(self).bytes_.size()); },
        [](sf_count_t offset, int whence, void* self) {
          Memory& memory = of(self);
          const sf_count_t size = memory.bytes_.size();
          if (whence == SEEK_CUR) offset += memory.at_;
          if (whence == SEEK_END) offset += size;
          // The clamp keeps at_ between 0 and the size, so the subtraction in the read below can't
          // go under zero.
          return memory.at_ = std::clamp<sf_count_t>(offset, 0, size);
        },
        [](void* to, sf_count_t count, void* self) {
          Memory& memory = of(self);
          count = std::clamp<sf_count_t>(count, 0, memory.bytes_.size() - memory.at_);
          std::memcpy(to, memory.bytes_.data() + memory.at_, count);
          memory.at_ += count;
          return count;
        },
        [](const void*, sf_count_t, void*) { return sf_count_t{0}; },
        [](void* self) { return of(self).at_; },
    };
    return &io;
  }

 private:
  static Memory& of(void* self) { return *static_cast<Memory*>(self); }
  std::string bytes_;
  sf_count_t at_ = 0;
};

class SoundFile : public Stream {
 public:
  explicit SoundFile(const std::filesystem::path& place) : file_(sf_open(place.c_str(), SFM_READ, &about_)) { check(); }
  explicit SoundFile(std::string bytes)
      : memory_(std::move(bytes)), file_(sf_open_virtual(Memory::access(), SFM_READ, &about_, &memory_)) {
    check();
  }
  ~SoundFile() override { sf_close(file_); }

  int rate() const override { return about_.samplerate; }
  double seconds() const override {
    // A claimed length of 2^40 frames or more counts as unknown.
    return about_.frames < longest ? static_cast<double>(about_.frames) / about_.samplerate : 0;
  }

  size_t read(int16_t* samples, size_t pairs) override {
    const int channels = about_.channels;
    mixed_.resize(pairs * channels);
    const size_t got = std::max<sf_count_t>(sf_readf_float(file_, mixed_.data(), pairs), 0);
    for (size_t at = 0; at < got; ++at) {
      const float* frame = &mixed_[at * channels];
      float left = frame[0], right = frame[channels > 1 ? 1 : 0];
      // Mono goes to both sides, and channels past the second join both at half strength. A frame
      // of 0.5, 0.25 and 0.5 gives 0.75 and 0.5; level() cuts a sum that passes 1.
      for (int other = 2; other < channels; ++other) {
        left += frame[other] / 2;
        right += frame[other] / 2;
      }
      *samples++ = level(left);
      *samples++ = level(right);
    }
    return got;
  }

  void seek(double seconds) override {
    const double frame = std::max(seconds, 0.) * about_.samplerate;
    // Limited while still a double, because a huge number of seconds wouldn't fit the integer.
    sf_seek(file_, static_cast<sf_count_t>(std::min<double>(frame, std::min(about_.frames, longest))), SEEK_SET);
  }

 private:
  // Runs inside the constructors, and the destructor doesn't run when one of them throws, so a
  // file that opened but is refused has to be closed here.
  void check() {
    if (!file_) throw std::runtime_error(sf_strerror(nullptr));
    if (about_.channels > 0 && about_.samplerate > 0) return;
    sf_close(file_);
    throw std::runtime_error("it holds no sound");
  }
  static int16_t level(float share) {
    // Infinities and NaN become silence. 2 is cut to 1 and gives 32767; -1 gives -32767.
    return std::isfinite(share) ? static_cast<int16_t>(std::lrint(std::clamp(share, -1.f, 1.f) * 32767)) : 0;
  }

  // Members are made in this order, and opening file_ fills about_ and reads from memory_, so both
  // must stand before it.
  SF_INFO about_{};
  Memory memory_{{}};
  SNDFILE* file_;
  std::vector<float> mixed_;
};

}  // namespace

std::shared_ptr<const SoundData> decodeSound(std::string bytes) {
  constexpr size_t piece = 1 << 14, most = size_t{1} << 27;
  SoundFile file(std::move(bytes));
  const auto sound = std::make_shared<SoundData>();
  sound->rate = file.rate();
  std::vector<int16_t>& samples = sound->samples;
  // Each round grows the samples by a full piece and cuts them back to what came. 20000 pairs
  // arrive as 16384 and 3616, and the short piece ends the loop.
  for (size_t got = piece; got == piece;) {
    const size_t before = samples.size();
    if (before > most) throw std::runtime_error("it is too long: play it as music");
    samples.resize(before + 2 * piece);
    got = file.read(&samples[before], piece);
    samples.resize(before + 2 * got);
  }
  if (samples.empty()) throw std::runtime_error("it holds no sound");
  samples.shrink_to_fit();
  return sound;
}

std::unique_ptr<Stream> openStream(const std::string& path) {
  try {
    const std::filesystem::path place = files::real(path);
    if (std::filesystem::is_regular_file(place)) return std::make_unique<SoundFile>(place);
    return streamOf(files::read(path));  // from an archive, where going back is slow
  } catch (const std::exception& problem) {
    throw std::runtime_error(fmt::format("can't play \"{}\": {}", path, problem.what()));
  }
}

std::unique_ptr<Stream> streamOf(std::string bytes) { return std::make_unique<SoundFile>(std::move(bytes)); }

}  // namespace platform
