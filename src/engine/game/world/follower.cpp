/*
 * Keeps a character on the trail of its leader, a set time behind. When updateHistory is told of
 * movement, it extends the trail and moves the follower to the place that getTargetPosition works
 * out from the summed delays of the line. The trail is a list of points, newest first, whose ages
 * are measured against history_time. Each update sees to the rest: the place in line, the way back
 * to the trail step by step, the state and the blush.
 */
#include "engine/game/world/follower.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/maths.hpp"

static constexpr double usual_return_speed = 6;
static constexpr double on_the_trail = 0.01;  // pixels from it

static constexpr double blush_seconds = 10;
// how close to the player, from middle to middle
static constexpr double blush_range_x = 20;
static constexpr double blush_range_y = 14;

void Follower::init_(Any wanted_actor, Number x, Number y, Character* leader) {
  BASE(Character, init)(wanted_actor, x, y);
  is_follower = true;
  target = leader;
  follow_delay = FOLLOW_DELAY;

  const auto begin = [](Follower& self) { self.beginSlide(); };
  const auto end = [](Follower& self) { self.endSlide(); };
  state_manager = script::make<StateManager>("WALK", this, true);
  state_manager->addState("WALK");
  state_manager->addState("SLIDE", script::table("enter", closure(begin), "leave", closure(end)));
}

void Follower::onAdd_(Object* parent) {
  BASE(Character, onAdd)(parent);
  if (Character* leader = getTarget()) copyHistoryFrom(*leader);
}

void Follower::onRemove_(Object* parent) {
  // Once out of the line, its delay no longer counts for those behind it, so they belong closer to
  // the head.
  if (world) world->followers.remove(this);
  BASE(Character, onRemove)(parent);
}

void Follower::beginSlide_() { sprite->setAnimation("slide"); }
void Follower::endSlide_() { sprite->resetSprite(); }

// --- its place in the line

Character* Follower::getTarget_() { return target ? static_cast<Character*>(target) : home().player; }

void Follower::updateIndex_() {
  const std::vector<Follower*> line = home().followers.copy();
  const auto place = std::ranges::find(line, this);
  if (place != line.end()) index = int(place - line.begin()) + 1;
}

double Follower::getFollowDelay_() {
  double delay = 0;
  for (const Follower* follower : home().followers.copy()) {
    // Its own delay counts too: with 0.25 seconds each, the third in line is 0.75 behind.
    delay += follower->follow_delay;
    if (follower == this) break;
  }
  return delay;
}

// --- the trail

void Follower::updateHistory_(bool player_moved, bool automatic) {
  if (player_moved) blush_timer = 0;
  Character* leader = getTarget();
  // While a slide still lies ahead on the trail, this goes on even if the player has stopped.
  if (!leader || !(player_moved || automatic || isAutoMoving())) return;
  extendTrail(*leader, automatic);
  if (following && !isLedElsewhere()) moveToTarget();
}

void Follower::copyHistoryFrom_(Character& character) {
  const Leader leader(character);
  // A list of its own, so that points added to one trail don't land in the other. The clock has to
  // come along, since the ages of the points are measured against it.
  Array<TrailPoint> copy;
  if (const auto trail = leader.history())
    for (const TrailPoint point : *trail) copy.add(point);
  history = copy;
  history_time = leader.history_time();
}

void Follower::interpolateHistory_() {
  Character* leader = getTarget();
  if (!leader) return;
  Leader(*leader).last_move_x(leader->x).last_move_y(leader->y);
  // One point is the leader now, the other is the follower itself a full delay ago. It therefore
  // starts from where it stands and nears the leader's point as the clock runs: with a delay of
  // 0.5, it has gone a fifth of the way after 0.1 seconds.
  const TrailPoint there = pointOf(*leader, history_time);
  TrailPoint here = pointOf(*this, history_time - getFollowDelay());
  here.facing(utils::facingFromAngle(utils::angle(x, y, leader->x, leader->y))).state_args(there.state_args());
  history = Array<TrailPoint>{there, here};
}

bool Follower::isAutoMoving_() {
  const double delay = getFollowDelay();
  for (const TrailPoint point : history) {
    // Tested before the age, so that the first point past the delay still counts;
    // getTargetPosition uses that one too.
    if (point.isAuto()) return true;
    if (history_time - point.time() > delay) break;
  }
  return false;
}

Follower::Place Follower::getTargetPosition_() {
  const lua_Integer oldest = history.size();
  if (oldest == 0) return {x, y, facing, {}, Any::table()};

  // The first point that is older than its delay, or else the oldest.
  const double delay = getFollowDelay();
  lua_Integer found = 1;
  while (found < oldest && history_time - history[found].time() <= delay) ++found;

  const TrailPoint point = history[found];
  Pair place{point.x(), point.y()};
  const double age = history_time - point.time();
  // The place is blended to the exact moment: with a delay of 0.3 and points aged 0.2 and 0.4, the
  // factor is 0.5, halfway between them. A trail that doesn't reach back that far gives its oldest
  // point as it is.
  if (found > 1 && age > delay) {
    const TrailPoint younger = history[found - 1];
    const double younger_age = history_time - younger.time();
    place =
        utils::lerpPoint(younger.x(), younger.y(), point.x(), point.y(), (delay - younger_age) / (age - younger_age));
  }
  return std::tuple_cat(place, std::tuple(point.facing(), point.state(), point.state_args()));
}

std::tuple<Follower::Number, Follower::Number> Follower::moveToTarget_(Number speed) {
  Character* leader = getTarget();
  if (!leader || !Leader(*leader).history()) return {0, 0};

  const auto [goal_x, goal_y, goal_facing, goal_state, arguments] = getTargetPosition();
  const double dx = (speed ? utils::approach(x, goal_x, *speed * DTMULT) : goal_x) - x;
  const double dy = (speed ? utils::approach(y, goal_y, *speed * DTMULT) : goal_y) - y;
  move(dx, dy);
  // With a speed, it takes on the trail's facing only once a step no longer moves it.
  if (goal_facing && (!speed || (dx == 0 && dy == 0))) setFacing(*goal_facing);
  if (goal_state && state_manager->hasState(*goal_state))
    state_manager->setState(*goal_state, arguments ? utils::call<Rest>("unpack", arguments) : Rest());
  return {dx, dy};
}

// A walk or a slide of its own comes before the trail.
bool Follower::isLedElsewhere() const { return physics && physics->move_target; }

void Follower::returnToFollowing_(Number speed) {
  const Place place = getTargetPosition();
  if (std::abs(std::get<0>(place) - x) < on_the_trail && std::abs(std::get<1>(place) - y) < on_the_trail) {
    following = true;
    return;
  }
  returning = true;
  return_speed = speed.value_or(usual_return_speed);
}

// --- every tick

void Follower::update_() {
  updateIndex();
  beginTrail();
  updateReturn();
  state_manager->update();
  updateBlush();
  BASE(Character, update)();
}

void Follower::updateReturn() {
  // The order matters: moveToTarget takes the step itself, so it comes last and isn't reached
  // while something else leads. An answer of 0 and 0 means that there was no way left to go.
  if (!returning || isLedElsewhere() || moveToTarget(return_speed) != Pair(0, 0)) return;
  returning = false;
  following = true;
}

void Follower::updateBlush() {
  const bool plain = sprite && (sprite->sprite == "walk" || sprite->sprite == "walk_blush");
  Player* player = home().player;
  const double rate = actor->can_blush && plain && player && player->isMovementEnabled() ? blushRate(*player) : 0;
  // Leaving the range, changing to another sprite or a player who can't move starts the count
  // afresh. The blush takes ten seconds nearby, or five if the player looks on throughout.
  blush_timer = rate > 0 ? blush_timer + rate * DT : 0;

  const bool red = blush_timer >= blush_seconds;
  if (!plain || red == blushing) return;
  sprite->set(red ? "walk_blush" : "walk");
  blushing = red;
}

// Not at all away from the player, and twice as fast under its eyes.
double Follower::blushRate(Player& player) {
  const auto [own_x, own_y] = center();
  const auto [player_x, player_y] = player.center();
  const double dx = player_x - own_x;
  if (std::abs(dx) > blush_range_x || std::abs(player_y - own_y) > blush_range_y) return 0;
  // With dx below 0 the player stands to the left, and so has to face right to look at it.
  const bool looked_at = (dx <= 0 && player.facing == "right") || (dx >= 0 && player.facing == "left");
  return looked_at ? 2 : 1;
}

SCRIPT_CLASS(Follower, Character) {}
