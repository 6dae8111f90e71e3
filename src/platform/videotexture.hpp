// Shows the picture of a video that is due.
#pragma once

#include <memory>

#include "platform/image.hpp"
#include "platform/video.hpp"

namespace platform {

class VideoTexture {
 public:
  const TextureRef& show(Video& video);

 private:
  TextureRef texture_;
  uint64_t shown_ = 0;
};

}  // namespace platform
