/*
 * These helpers treat a missing name as nothing to do, so events can pass on their optional
 * properties unchecked; a script name that isn't found is an error. say picks the lines for one
 * interaction and chains their boxes through the waits of a single cutscene. Callers can attach
 * their own ending to the scene that it returns.
 */
#include "engine/game/world/events/story.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/mods/registry.hpp"

namespace story {

namespace {

using Lines = script::Array<Any>;

Lines linesFor(const Any& text, double interaction) {
  if (!text.isTable()) return text ? Lines{text} : Lines();
  // Tables count from 1. With 3 entries, interaction 5 takes entry 3. If the entry is itself a
  // table, it is the list to say; otherwise the whole text is one list and the number doesn't
  // matter.
  const Any entry = text[std::max(1.0, std::min(interaction, double(text.size())))];
  return (entry.isTable() ? entry : text).to<Lines>();
}

script::Wait sayFrom(WorldCutscene& scene, const Lines& lines, int line) {
  const script::Wait read = scene.text(lines[line]);
  if (line >= lines.size()) return read;
  const auto next = [](WorldCutscene& scene, Lines lines, int line) { return sayFrom(scene, lines, line); };
  return read.then(script::closure(next, scene, lines, line + 1));
}

}  // namespace

Any Options::cutscene() const {
  const Any given = (*this)["cutscene"];
  // Anything but a function is read again as text, so that a value of a wrong kind is checked
  // there.
  return given.isFunction() ? given : Any::of(read<Text>("cutscene"));
}

Text firstOf(std::initializer_list<Text> choices) {
  const auto found = std::ranges::find_if(choices, &Text::has_value);
  return found == choices.end() ? Text() : *found;
}

std::string describe(Object& object) {
  const auto record = Any::of(object)["data"].as<MapObject>();
  World* world = game().world;
  return record && world && world->map ? world->map->describe(*record) : "An object of " + object.type->name;
}

void runScript(const Text& name, Object& object, const script::Rest& others) {
  if (!name) return;
  const Any found = Registry->getEventScript(*name);
  if (!found) script::fail(describe(object) + ": there is no event script \"" + *name + "\" in scripts/world/scripts");
  found.call(object, others);
}

void setFlag(const Text& flag, const Any& value) {
  if (flag) game().setFlag(*flag, value.absent() ? Any(true) : value);
}

void playSound(const Text& sound) {
  if (sound && !sound->empty()) Assets->stopAndPlaySound(*sound);
}

WorldCutscene* say(World& world, const Any& text, double interaction, Character* speaker, bool talk) {
  const Lines lines = linesFor(text, interaction);
  // With a menu open and no scene running, this returns null.
  if (lines.empty() && (world.hasCutscene() || world.menu)) return world.cutscene;
  // Even an empty scene comes to an end, so what the caller puts in after() still runs, for
  // example when the entry for this interaction is an empty list.
  if (lines.empty()) return world.startCutscene(script::closure([] {}));
  const auto tell = [](Lines lines, Character* speaker, bool talk, WorldCutscene& scene) {
    if (speaker) scene.setSpeaker(speaker, talk);
    return sayFrom(scene, lines, 1);
  };
  return world.startCutscene(script::closure(tell, lines, speaker, talk));
}

std::tuple<Text, bool, Any> readFlagTest(const Properties& properties) {
  properties.read<Text>("flag");  // for the message, should it be of a wrong kind
  return utils::call<std::tuple<Text, bool, Any>>("parseFlagProperties", "flag", "inverted", "value", nullptr,
                                                  properties);
}

bool flagHolds(const std::string& flag, const Any& value, World* world) {
  Any found = game().getFlag(flag);
  // A game flag of false also leads on to the map's flag, since it counts as not found.
  if (!found && world) found = world->map->getFlag(flag);
  return value.absent() ? bool(found) : found == value;
}

Text shown(const Any& value) { return value ? nameFrom(value) : Text(); }

}  // namespace story
