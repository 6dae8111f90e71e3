// The general engine: every mod in the mods folder.
#include "engine/program.hpp"

int main(int argc, char** argv) { return run(argc, argv); }
