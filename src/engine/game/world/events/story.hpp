// What several kinds of events do alike: run a script, set a flag, say their lines, test a flag.
#pragma once

#include "engine/game/world/mapdata.hpp"

class Character;
class Object;
class World;
class WorldCutscene;

namespace story {

using script::Any;
using Text = std::optional<std::string>;

// The properties of whatever tells something.
struct Options : Properties {
  PROPERTY(Text, script)
  PROPERTY(Text, setflag)
  PROPERTY(Any, setvalue)
  Any cutscene() const;  // a name; code may give a function
};

Text firstOf(std::initializer_list<Text> choices);  // that is there

// For messages: `Map "room1", object 12 (npc)`, or its class where it is from no map.
std::string describe(Object& object);

// Calls an event script, "group.name" or "name", with the object and the other arguments.
void runScript(const Text& name, Object& object, const script::Rest& others = {});
void setFlag(const Text& flag, const Any& value);  // to true, without a value
void playSound(const Text& sound);                 // anew, if it still sounds; an empty name is silence

// A cutscene with one box for each line. `text` is a list of lines, or a list of such lists: one for the first
// interaction, one for the second, and the last for all that follow. Without any line, it is the scene that runs
// already: the one that an object's script began, for example. If that has opened a menu, there is none: it would close
// the menu.
WorldCutscene* say(World& world, const Any& text, double interaction, Character* speaker = nullptr, bool talk = true);

// The properties "flag", "inverted" and "value": the name, whether the test is turned round, and the value.
std::tuple<Text, bool, Any> readFlagTest(const Properties& properties);
// The game's flag, or else the one of the world's map, has that value, or without one is set at all.
bool flagHolds(const std::string& flag, const Any& value, World* world);

// For the developer tools: as scripts write it, and nothing for false.
Text shown(const Any& value);

}  // namespace story
