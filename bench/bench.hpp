// What the benchmarks share.
#pragma once

#include <benchmark/benchmark.h>

#include <chrono>

#include "script/script.hpp"

// In the whole scripting environment, opened once. Ends the program with the message where the script fails.
void runScript(const char* code);

void countTicks(benchmark::State& state);  // "ticks": the share of a tick at 30 a second

template <class F>
double secondsOf(F&& work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
