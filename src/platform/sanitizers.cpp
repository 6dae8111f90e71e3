// The sanitizers ask for these as the program starts. ASAN_OPTIONS and its like overrule them.
#include "platform/sanitizers.hpp"

#ifdef __SANITIZE_ADDRESS__
extern "C" {

// A failed check of the standard library aborts: that shall show its stack too.
const char* __asan_default_options() { return "handle_abort=1:detect_stack_use_after_return=1"; }
const char* __ubsan_default_options() { return "print_stacktrace=1:print_summary=1"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }

// Leaks within libraries, which no caller can prevent.
const char* __lsan_default_suppressions() {
  return "leak:vorbis_info_init\n"  // libsndfile, when an Ogg file ends within its header
         "leak:libphysfs.so\n";     // PhysicsFS 3.0, 128 bytes for each archive in memory that was read from
}

// Libraries stay loaded. What the graphics driver keeps in its globals would else count as leaked, by nobody.
int dlclose(void*) { return 0; }
}
#endif
