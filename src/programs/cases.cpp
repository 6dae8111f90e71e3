// Plays case files: cases --help
#include "engine/app/program.hpp"

int main(int argc, char** argv) { return runCases(argc, argv); }
