/*
 * Moves a character along one of the map's paths. Its place is kept as progress, a fraction of the
 * path's length: followPath advances that by one tick, and snapToPath turns it into a point and
 * moves there. A position left by the developer tools is blended in last.
 */
#include "engine/game/world/pathwalker.hpp"

#include <numbers>

#include "engine/core/vantora.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"

// Rounding down makes negatives wrap too: -0.25 becomes 0.75.
static double fractionOf(double number) { return number - std::floor(number); }

void PathWalker::readPath(const Properties& properties) {
  path = properties.read<Text>("path");
  speed = properties.read("speed", speed);
  // A starting progress of 1 becomes 0, the beginning of the path.
  progress = fractionOf(properties.read("progress", progress));
}

bool PathWalker::isActive_() {
  if (game().state != GameState::State::OVERWORLD) return false;
  World& place = home();
  return !place.encountering_enemy && !place.hasCutscene() && place.state != World::State::MENU;
}

std::optional<MapPath> PathWalker::findPath() { return path ? home().map->getPath(*path) : std::nullopt; }

void PathWalker::followPath(const MapPath& route) {
  // Speed 6 on a path of 600 pixels adds 0.01 a frame. A length of zero would divide by zero.
  if (route.length() > 0) progress += (reverse_progress ? -speed : speed) / route.length() * DTMULT;
  if (route.closed()) {
    progress = fractionOf(progress);
  } else if (progress < 0 || progress > 1) {
    // What went beyond the end is dropped, and the next tick walks back.
    progress = std::clamp(progress, 0.0, 1.0);
    reverse_progress = !reverse_progress;
  }
  snapToPath();
}

// It slows down towards the ends of an open path.
void PathWalker::snapToPath_() {
  const auto route = findPath();
  if (!route) return;
  // A cosine eases both ends: progress 0.25 lies at about 0.15 of the length, and 0.5 at the
  // middle.
  const auto point = route->pointAt(route->closed() ? progress : (1 - std::cos(std::numbers::pi * progress)) / 2);
  if (!point) return;
  const auto [goal_x, goal_y] = easedFromDrop({point->x, point->y});
  moveTo(Rest{goal_x, goal_y});
}

// One that the developer tools have dragged away glides back, also once they have let go of it.
Object::Pair PathWalker::easedFromDrop(Pair goal) {
  struct Dragged : Table {
    KEY(Number, debug_x)
    KEY(Number, debug_y)
  };
  Dragged self{Table(Any::of(this))};
  if (!self.debug_x() || !self.debug_y()) return goal;
  const Any tools = Vantora->field("DebugSystem");
  if (!tools) return goal;

  const double seconds = tools.get("release_timer", 1.0);
  const Pair eased{utils::ease(*self.debug_x(), std::get<0>(goal), seconds, "outCubic"),
                   utils::ease(*self.debug_y(), std::get<1>(goal), seconds, "outCubic")};
  // Once the second is over, the drop point is forgotten and later ticks return the goal itself.
  if (seconds >= 1) self.debug_x({}).debug_y({});
  return eased;
}
