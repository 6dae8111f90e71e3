// What an error can tell a mod's author beyond what happened: where to look, and what was probably meant.
#pragma once

#include <string>

#include "script/script.hpp"

namespace advice {

// What follows the message on an id that no definition has, from the full stop on. `folder` is that of its kind, such
// as "data/items"; the keys of `known` are the ids that there are.
std::string onMissingId(const std::string& id, const std::string& folder, const script::Any& known);

// The names by which cutscenes or event scripts are asked for, "town.hello", as keys. `files` is the registry's table.
script::Any namesOfScripts(const script::Any& files);

// For a table of the manifest, where keys of the mod's own may stand too: tells of those that are nearly a known one.
void warnOfNearKeys(const script::Any& given, const script::Any& known, const std::string& whose);

// Where the running mod writes that text in quotes, "mods/abc/mod.json:3: ", or nothing. It reads the mod's files.
std::string placeOfText(const std::string& text);

// What usually lies behind one of the language's own messages, or nothing.
std::string onMessage(const std::string& message);

}  // namespace advice
