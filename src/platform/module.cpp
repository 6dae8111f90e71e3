/*
 * Builds the library's file name for the system and tries it in two places. A library without the
 * entry point is let go, and the search goes on.
 */
#include "platform/module.hpp"

#include <SDL.h>

#include "platform/system.hpp"

namespace platform {

Module::Module(const std::string& name, const char* entry) {
  const std::string system = system::name();
  const std::string file = system == "Windows" ? name + "-" + system::processor() + ".dll"
                           : system == "OS X"  ? name + "-mac.so"
                                               : name + ".so";
  for (const std::string& place : {file, (system::programFolder() / "lib" / file).string()}) {
    library_ = {SDL_LoadObject(place.c_str()), [](void* library) { SDL_UnloadObject(library); }};
    if (library_) entry_ = SDL_LoadFunction(library_.get(), entry);
    // library_ stays loaded from here on, because entry_ points into it; copies of the Module
    // share it.
    if (entry_) return;
  }
  library_.reset();
}

}  // namespace platform
