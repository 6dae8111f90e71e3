// Scripts for benchmarks: the whole scripting environment, opened once.
#pragma once

#include <chrono>

#include "script/script.hpp"

void runScript(const char* code);  // ends the program with the message where the script fails

template <class F>
double secondsOf(F&& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
