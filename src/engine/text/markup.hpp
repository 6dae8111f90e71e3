// The commands in a text: "[color:red]" is the command "color" with the argument "red".
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Command {
  std::string name;
  std::vector<std::string> arguments;
  size_t length = 0;  // in bytes, with its brackets; 0: there is no command here
};

// The command that begins at a place of the text. Whether there is one of that name is another question.
Command commandAt(std::string_view text, size_t place);
