// Scripts for benchmarks: the whole scripting environment, opened once.
#pragma once

#include "script/script.hpp"

void runScript(const char* code);  // ends the program with the message where the script fails
