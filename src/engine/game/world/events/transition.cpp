/*
 * Takes the player elsewhere once they step in. The set-up sorts the properties into a target and
 * the sounds and delay that go with it. On entering, a shop comes first and is handed the rest of
 * the target for the way out; without one, a map is entered directly, with a callback that gets
 * the world on the other side.
 */
#include "engine/game/world/events/transition.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/debuglines.hpp"

void Transition::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : Properties {
    PROPERTY(Text, map)
    PROPERTY(Text, shop)
    PROPERTY(Number, x)
    PROPERTY(Number, y)
    PROPERTY(Text, marker)
    PROPERTY(Text, facing)
    PROPERTY(Text, sound)
    PROPERTY(double, pitch, 1)
    PROPERTY(Text, exit_sound)
    PROPERTY(double, exit_pitch, 1)
    PROPERTY(double, exit_delay, 0)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties};
  target = Target().map(options.map()).shop(options.shop()).facing(options.facing());
  target->marker(options.marker()).x(options.x()).y(options.y());
  sound = options.sound();
  pitch = options.pitch();
  exit_sound = options.exit_sound();
  exit_pitch = options.exit_pitch();
  exit_delay = options.exit_delay();
}

void Transition::onEnter_(Character& character) {
  if (!character.is_player) return;
  if (sound) Assets->playSound(*sound, 1, pitch);
  const Target goal = *target;
  // With neither a shop nor a map, nothing follows the sound.
  if (goal.shop())
    home().shopTransition(*goal.shop(),
                          Target().map(goal.map()).marker(goal.marker()).x(goal.x()).y(goal.y()).facing(goal.facing()));
  else if (goal.map())
    leadToMap(goal, goal.facing().value_or(character.facing));
}

void Transition::leadToMap(const Target& goal, const std::string& facing) {
  const auto arrive = [this](World& entered) {
    if (exit_sound) Assets->playSound(*exit_sound, 1, exit_pitch);
    entered.door_delay = exit_delay;
  };
  // A position needs both x and y, and no marker beside them. With x alone and no marker, the
  // player arrives at "spawn".
  const bool by_position = !goal.marker() && goal.x() && goal.y();
  Rest arrival = by_position ? Rest{*goal.x(), *goal.y()} : Rest{goal.marker().value_or("spawn")};
  // These arguments go by their order: the place, then the facing, then the callback. The place is
  // two numbers or one name, so the others are appended after it.
  arrival.push_back(facing);
  arrival.push_back(closure(arrive, home()));
  home().mapTransition(*goal.map(), arrival);
}

std::vector<std::string> Transition::getDebugInfo_() {
  DebugLines lines{BASE(Event, getDebugInfo)()};
  const Target goal = *target;
  lines.add("Map", goal.map());
  lines.add("Shop", goal.shop());
  lines.add("X", goal.x());
  lines.add("Y", goal.y());
  lines.add("Marker", goal.marker());
  lines.add("Facing", goal.facing());
  return lines;
}

SCRIPT_CLASS(Transition, Event) {}
