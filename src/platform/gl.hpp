// OpenGL as the renderer's own files share it.
#pragma once

#include <epoxy/gl.h>

namespace platform::gl {

// False once the window is closing: what scripts still hold then has nothing left to delete.
inline bool open = false;

unsigned makeTexture(int width, int height, const void* rgba);  // null: transparent

}  // namespace platform::gl
