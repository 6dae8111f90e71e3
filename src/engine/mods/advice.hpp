// What an error can tell a mod's author beyond what happened: where to look, and what was probably meant.
#pragma once

#include <string>

#include "script/script.hpp"

namespace advice {

// A sentence on an id that no definition has. `folder` is that of its kind, such as "data/items"; the keys of `known`
// are the ids that there are.
std::string onMissingId(const std::string& id, const std::string& folder, const script::Any& known);

// Where the running mod writes that text in quotes, "mods/abc/mod.json:3", or nothing. It reads the mod's files.
std::string placeOfText(const std::string& text);

// What usually lies behind one of the language's own messages, or nothing.
std::string onMessage(const std::string& message);

}  // namespace advice
