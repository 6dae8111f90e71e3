// OpenGL as the renderer's own files share it.
#pragma once

#include <epoxy/gl.h>

namespace platform::gl {

unsigned makeTexture(int width, int height, const void* rgba);  // null: transparent

}  // namespace platform::gl
