// Plays case files: cases FILE...
#include "engine/program.hpp"

int main(int argc, char** argv) { return runCases(argc, argv); }
