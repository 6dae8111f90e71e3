// Files of JSON in the user's save folder, as scripts' values.
#pragma once

#include <string>

#include "script/script.hpp"

script::Any parseJsonText(const std::string& text);
std::string jsonText(const script::Any& value, bool pretty = false);

script::Any readJsonFile(const std::string& path);  // nil if there is none; an error names the file
void writeJsonFile(const std::string& path, const script::Any& value);

// For what the engine can start without. A damaged file gets another name, with a warning that ends in `consequence`.
script::Any readOrSetAside(const std::string& path, const std::string& consequence);
