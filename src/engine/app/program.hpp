// From the command line to the end of the program.
#pragma once

#include <optional>
#include <string>

// What a program is made for. Without a target it offers every mod that it finds.
struct Customisation {
  std::optional<std::string> target_mod = {};
  bool auto_mod_start = false;
  std::string documentation_page = {};  // the address that F3 opens
  std::string engine_repository = {};   // where the menu asks for a newer commit: "https://HOST/repos/OWNER/NAME"
  std::string presence_id = {};         // the name under which the chat service knows the program
};

int run(int argc, char** argv, const Customisation& customisation = {});

// Plays case files in the engine, without a display and with a save folder of their own.
int runCases(int argc, char** argv);
