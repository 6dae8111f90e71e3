/*
 * Records a trail of timed positions and states, newest first: each extendTrail moves the clock on
 * by a tick, adds the leader's present moment and drops those that are too old.
 */
#include "engine/game/world/trailkeeper.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/game.hpp"

TrailPoint TrailKeeper::pointOf(Character& character, double time) {
  const Leader leader(character);
  TrailPoint point;
  point.x(character.x).y(character.y).time(time).facing(character.facing).state(leader.state());
  if (const Any states = leader.state_manager()) point.state_args(states["args"]);
  return point;
}

void TrailKeeper::beginTrail() {
  if (history.empty()) history.add(TrailPoint().x(x).y(y).time(0));
}

void TrailKeeper::extendTrail(Character& leader, bool automatic) {
  history_time += DT;
  const TrailPoint point = pointOf(leader, history_time);
  point.set("auto", automatic);
  history.insert(1, point);

  const double kept_seconds = game().max_followers * FOLLOW_DELAY;
  // Goes from the oldest entry towards the newest, which is kept even if max_followers is 0.
  for (auto last = history.size(); last > 1 && history_time - history[last].time() > kept_seconds; --last)
    history.removeAt(last);
}
