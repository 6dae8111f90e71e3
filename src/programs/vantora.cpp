// The general engine: every mod in the mods folder.
#include "engine/app/program.hpp"

int main(int argc, char** argv) { return run(argc, argv); }
