// The engine with one game, which it starts at once.
#include "engine/app/program.hpp"

int main(int argc, char** argv) { return run(argc, argv, {.target_mod = "pemblow", .auto_mod_start = true}); }
