// Sound files for tests.
#pragma once

#include <sndfile.h>

#include <cmath>

#include "folders.hpp"

constexpr int rate = 44100;

// A rising ramp: each sample tells its place.
inline std::string encode(const std::filesystem::path& place, int format, double seconds, int channels = 1) {
  SF_INFO about{0, rate, channels, format, 0, 0};
  SNDFILE* file = sf_open(place.c_str(), SFM_WRITE, &about);
  const int frames = static_cast<int>(std::lround(seconds * rate));
  std::vector<short> samples;
  // A short holds at most 32767, so from frame 32768 on the ramp starts again at -32768; within a
  // second of 44100 frames each value still occurs once.
  for (int i = 0; i < frames; ++i) samples.insert(samples.end(), channels, static_cast<short>(i));
  sf_writef_short(file, samples.data(), frames);
  // Closing completes the file, so it must come before the bytes are read back.
  sf_close(file);
  return Folders::get(place);
}
