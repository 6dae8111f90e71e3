// The memory of the process: what is freed shall serve again, or go back to the system.
#pragma once

#include <cstdint>

namespace platform::memory {

void arrange();   // once, before there is a second thread
void giveBack();  // what is free, to the system. It takes milliseconds, and more when the memory is needed again

// Textures are small to whoever holds them, and large on the device. Main thread only.
void countTexture(int64_t bytes);  // negative for one that ends
int64_t textureBytes();

}  // namespace platform::memory
