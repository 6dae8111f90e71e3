// From the command line to the end of the program.
#pragma once

#include <optional>
#include <string>

// What a program is made for. Without a target it offers every mod that it finds.
struct Customisation {
  std::optional<std::string> target_mod;
  bool auto_mod_start = false;
};

int run(int argc, char** argv, const Customisation& customisation = {});

// Plays case files in the engine, without a display and with a save folder of their own.
int runCases(int argc, char** argv);
