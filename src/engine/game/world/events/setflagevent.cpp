/*
 * Sets a single flag when a player character enters: the map's if map_flag is given, even beside
 * flag, and the game's otherwise. With `once` it also records "dont_load" for itself and leaves
 * the map.
 */
#include "engine/game/world/events/setflagevent.hpp"

#include "engine/game/world/character.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/debuglines.hpp"

void SetFlagEvent::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : Properties {
    PROPERTY(Text, flag)
    PROPERTY(Text, mapflag)
    PROPERTY(Any, value)
    PROPERTY(bool, once)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties};
  flag = options.flag();
  map_flag = options.mapflag();
  value = options.value();
  once = options.once();
}

std::optional<bool> SetFlagEvent::onEnter_(Character& character) {
  if (!character.is_player) return {};
  // init doesn't test this, so an area without either property raises its error only when the
  // player walks in.
  if (!flag && !map_flag) script::fail(story::describe(*this) + ": it needs the property \"flag\" or \"mapflag\"");
  // Only an absent value turns into true: a value of false is there, and is stored as false.
  if (map_flag)
    home().map->setFlag(*map_flag, value.absent() ? Any(true) : value.get());
  else
    story::setFlag(flag, value);

  if (once) {
    setFlag("dont_load", true);
    remove();
  }
  return true;
}

std::vector<std::string> SetFlagEvent::getDebugInfo_() {
  DebugLines lines{BASE(Event, getDebugInfo)()};
  lines.add("Flag", flag);
  lines.add("Value", story::shown(value));
  if (once) lines.add("Once", true);
  lines.add("Map Flag", map_flag);
  return lines;
}

SCRIPT_CLASS(SetFlagEvent, Event) { script::Any::global("SetFlagEvent").set("id", "setflag"); }
