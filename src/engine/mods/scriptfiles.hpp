// Scripts that are read from files: the engine's data folder and the mods.
#pragma once

#include <string>

#include "script/script.hpp"

// Compiles every script below a folder into a table: from its path in there, with the prefix and without ".lua", to a
// function. A script that doesn't compile is an error, which names the file and the line.
script::Any compileScripts(const std::string& folder, const std::string& prefix = "");
script::Function compileScript(const std::string& path);  // a single one
