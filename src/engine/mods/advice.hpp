// What an error can tell a mod's author beyond what happened: where to look, and what was probably meant.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "script/script.hpp"

namespace advice {

// What follows the message on an id that no definition has, from the full stop on. `folder` is that of its kind, such
// as "data/items"; the keys of `known` are the ids that there are.
std::string onMissingId(const std::string& id, const std::string& folder, const script::Any& known);

// The names by which cutscenes or event scripts are asked for, "town.hello", as keys. `files` is the registry's table.
script::Any namesOfScripts(const script::Any& files);

// For a table of the manifest, where keys of the mod's own may stand too: tells of those that are nearly a known one.
void warnOfNearKeys(const script::Any& given, const script::Any& known, const std::string& whose);

// Whether the running mod's scripts use that name, or may put it together, other than in the lines of `except`,
// "mods/abc/mod.lua:3: ". Nobody uses a name that was misspelt once.
bool isUsed(const std::string& name, const std::set<std::string>& except = {});
void forgetUses();  // when the mod is left

// Where the running mod writes that text in quotes, or the beginning of a command "[wait:5]": "mods/abc/mod.json:3: ",
// or nothing. It reads the mod's files.
std::string placeOfText(const std::string& text);

// The rest of a sentence about what a mod did in `init`, when the game had none of its values yet.
std::string afterLoading();

// For a field of an item or a spell: tells of a word that is a slip for one of the engine's. A mod may have its own.
void warnOfWord(const script::Any& owner, const std::string& field, const std::optional<std::string>& word,
                const std::vector<std::string>& known);

// Tells of a class that a script has written over, mostly because it forgot a `local`: then anything may fail.
std::string onLostClass();

// What usually lies behind one of the language's own messages, or nothing. `place` is the line that failed,
// "mods/abc/mod.lua:3". It reads that file.
std::string onMessage(const std::string& message, const std::string& place);

}  // namespace advice
