#include "platform/memory.hpp"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace platform::memory {

static int64_t texture_bytes = 0;

void arrange() {
#ifdef __GLIBC__
  // With a heap for each of the loader's threads, every heap stays as large as the largest share that it ever had.
  mallopt(M_ARENA_MAX, 1);
  // Otherwise the memory of each decoded file goes back to the system, and that takes half of the loader's time.
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
  mallopt(M_MMAP_THRESHOLD, 8 << 20);
#endif
}

void giveBack() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

void countTexture(int64_t bytes) { texture_bytes += bytes; }
int64_t textureBytes() { return texture_bytes; }

}  // namespace platform::memory
