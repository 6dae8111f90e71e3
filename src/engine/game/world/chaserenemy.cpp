/*
 * Moves an enemy over the map and turns its contact with the player into a battle. While it is
 * active, each update lets it walk its path or pace, and then either chase or look for the player.
 * Seeing the player drops the path and raises an alert, and only the alert's callback starts the
 * chase. Contact marks it as encountered, which ends its activity, and schedules beginBattle,
 * which waits until the world is free. From contact until then begins_battle_ records that this
 * enemy holds the movement lock, and letGo returns that lock once, on battle or removal.
 */
#include "engine/game/world/chaserenemy.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/colliders/circlecollider.hpp"
#include "engine/colliders/linecollider.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/frozenenemy.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/debuglines.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/stage.hpp"
#include "utils/random.hpp"

// What the map's object may say.
struct ChaserEnemy::Options : Properties {
  PROPERTY(Text, sprite)
  PROPERTY(Text, animation)
  PROPERTY(Text, facing)
  PROPERTY(std::optional<bool>, aura)

  PROPERTY(std::optional<Pace>, pacetype)
  PROPERTY(double, paceinterval, 24)
  PROPERTY(bool, pacereturn, true)
  PROPERTY(double, pacespeed, 4)
  PROPERTY(double, swingdiv, 24)
  PROPERTY(double, swinglength, 400)

  PROPERTY(bool, chase, false)
  PROPERTY(bool, chasing, false)
  PROPERTY(double, chasedist, 200)
  PROPERTY(Chase, chasetype, Chase::linear)
  PROPERTY(double, chasespeed, 9)
  PROPERTY(Number, chasemax)
  PROPERTY(Number, chaseaccel)

  PROPERTY(Any, encounter)
  PROPERTY(Text, enemy)
  PROPERTY(Any, group)
  PROPERTY(bool, once, false)
};

// seconds from the first horn to the second, and from that to the battle
static constexpr double second_horn_delay = 8.0 / 30;
// Counted from the second horn, so the battle is first tried 8/30 + 12/30 = 20/30 of a second
// after contact.
static constexpr double battle_after_horn = 12.0 / 30;

void ChaserEnemy::init_(Any wanted_actor, Number x, Number y, Table properties) {
  // The base has to run first: the spawn point is copied from the position that it sets, not from
  // the parameters, which may be empty.
  BASE(Character, init)(wanted_actor, x, y);
  enemy_collision = true;
  spawn_x = this->x;
  spawn_y = this->y;

  const Options options{{properties}};
  readLooks(options);
  readPath(options);
  readPacing(options);
  readChase(options);
  encounter = options.encounter();
  enemy = options.enemy();
  group = options.group();
  once = options.once();
}

void ChaserEnemy::readLooks(const Options& options) {
  // A sprite wins over an animation; if both are given, the animation is ignored.
  if (options.sprite())
    sprite->setSprite(*options.sprite());
  else if (options.animation())
    sprite->setAnimation(*options.animation());
  if (options.facing()) setFacing(*options.facing());
  sprite->aura = options.aura().value_or(bool(game().getConfig("enemyAuras")));
}

void ChaserEnemy::readPacing(const Options& options) {
  pace_type = options.pacetype();
  for (const Any marker : options.list("marker")) pace_marker.add(marker.to<std::string>("the name of a marker"));
  pace_interval = options.paceinterval();
  pace_return = options.pacereturn();
  pace_speed = options.pacespeed();
  swing_divisor = options.swingdiv();
  swing_length = options.swinglength();
}

void ChaserEnemy::readChase(const Options& options) {
  can_chase = options.chase();
  chasing = options.chasing();
  chase_dist = options.chasedist();
  chase_type = options.chasetype();
  // The starting speed is kept apart because the multiplier chase computes from it anew in each
  // tick.
  chase_speed = chase_init_speed = options.chasespeed();
  chase_max = options.chasemax();
  chase_accel = options.chaseaccel();
}

void ChaserEnemy::onAdd_(Object* parent) {
  BASE(Character, onAdd)(parent);
  snapToPath();
}

bool ChaserEnemy::isActive_() { return !encountered && PathWalker::isActive_(); }

void ChaserEnemy::update_() {
  if (isActive()) {
    // A path takes precedence over pacing. Pacing also stops while the alert icon shows, so the
    // enemy stands still between noticing the player and giving chase.
    if (const auto route = findPath())
      followPath(*route);
    else if (pace_type && !alert_icon && !chasing)
      paceMovement();

    if (chasing)
      chaseMovement();
    else if (can_chase && alert_timer == 0 && seesPlayer())
      noticePlayer();
  }
  BASE(Character, update)();
}

// --- pacing

void ChaserEnemy::paceMovement_() {
  pace_timer += DTMULT;
  // The offset is measured from the spawn point, so it doesn't drift. With length 400 and divisor
  // 24 it reaches 200 pixels to one side after about 38 frames, and a full swing takes about 151.
  // A divisor of 0 gives no offset instead of a division by zero.
  const double swing = swing_divisor != 0 ? swing_length / 2 * std::sin(pace_timer / swing_divisor) : 0;
  if (pace_type == Pace::wander || pace_type == Pace::randomwander)
    wander();
  else if (pace_type == Pace::verticalswing)
    moveTo(Rest{x, spawn_y + swing});
  else if (pace_type == Pace::horizontalswing)
    moveTo(Rest{spawn_x + swing, y});
}

void ChaserEnemy::wander() {
  // The timer runs on during a walk, but `rest` sets it to 0 at the end, so the interval counts
  // from arrival.
  if (wandering || pace_timer < pace_interval || pace_marker.empty()) return;
  // Runs when a walk ends. If it were not called, `wandering` would stay true and no further walk
  // would begin.
  const auto rest = [](bool home_again, ChaserEnemy& self) {
    self.pace_timer = 0;
    self.wandering = false;
    if (home_again) self.return_to_spawn = false;
  };
  wandering = true;
  if (return_to_spawn)
    walkToSpeed(Rest{spawn_x, spawn_y, pace_speed, Any(), false, closure(rest, true)});
  else
    walkToSpeed(Rest{takeNextMarker(), pace_speed, Any(), false, closure(rest, false)});
}

// Also decides whether it goes home from there.
std::string ChaserEnemy::takeNextMarker() {
  const int count = int(pace_marker.size());
  if (pace_type == Pace::randomwander) {
    // A random choice has no last marker, so without pace_return it doesn't head home at all.
    return_to_spawn = pace_return;
    return pace_marker[int(utils::randomWhole(1, count))];
  }
  // Indices start at 1, and the clamp catches a pace_index set from outside the list. It needs at
  // least one marker, which wander has checked. With three markers and pace_return off, the calls
  // yield 1, 2, 3, then 1 again, and only the third sends it home afterwards.
  const int next = std::clamp(pace_index, 1, count);
  return_to_spawn = pace_return || next == count;
  pace_index = next % count + 1;
  return pace_marker[next];
}

// --- the chase

bool ChaserEnemy::seesPlayer() {
  World& place = home();
  Player* player = place.player;
  if (!player || !player->collider) return false;
  const auto blocked = [&](Collider& shape) { return std::get<bool>(place.checkCollision(shape, true)); };

  const Cache cache;
  // Three tests, the first being range: the circle has to touch the player's collider, not the
  // player's position. Then the straight line to the player must be clear, and last the enemy's
  // own collider must not be stuck in anything.
  if (!player->collider->collidesWith(script::make<CircleCollider>(place, x, y, chase_dist))) return false;
  if (blocked(*script::make<LineCollider>(place, x, y, player->x, player->y))) return false;
  return !collider || !blocked(*collider);
}

void ChaserEnemy::noticePlayer() {
  const auto giveChase = [this] {
    chasing = true;
    noclip = false;
    setAnimation("chasing");
  };
  // Without this the next update would go on following the path during the alert.
  path.reset();
  alert(Number(), AlertOptions().callback(closure(giveChase)));
  setAnimation("alerted");
  onAlerted();
}

// A walk ends as if it had arrived.
void ChaserEnemy::onAlerted_() {
  if (!physics) return;
  // The callback runs before the walk is dropped, so that whatever waits for the arrival is
  // released; for a wandering enemy that is `rest`, which clears `wandering`.
  if (physics->move_target && physics->move_target->after) physics->move_target->after.call();
  physics->move_target = nullptr;
  if (physics->move_path && physics->move_path->after) physics->move_path->after.call();
  physics->move_path = nullptr;
}

void ChaserEnemy::chaseMovement_() {
  const Player* player = home().player;
  if (!player) return;
  chase_timer += DTMULT;
  if (chase_type != Chase::linear && chase_type != Chase::multiplier && chase_type != Chase::flee) return;

  // The limit is tested before the step, so the last step may pass it: from 9 with acceleration 2
  // and maximum 12 the speed goes 11, 13 and stays there. The multiplier takes the power of the
  // whole time instead: 9 with factor 1.1 is 10.89 after two frames.
  if (chase_accel && (!chase_max || chase_speed < *chase_max))
    chase_speed = chase_type == Chase::multiplier ? chase_init_speed * std::pow(*chase_accel, chase_timer)
                                                  : chase_speed + *chase_accel * DTMULT;
  // Fleeing is the same movement turned by half a circle.
  const double angle = utils::angle(x, y, player->x, player->y) + (chase_type == Chase::flee ? std::numbers::pi : 0);
  move(std::cos(angle), std::sin(angle), chase_speed * DTMULT);
}

// --- the battle

void ChaserEnemy::onCollide_(Object* other) {
  if (!script::castTo<Player>(other) || !isActive()) return;
  // Set before the search for an encounter, so an enemy that finds none becomes inactive too, and
  // further contact is ignored.
  encountered = true;
  const Any found = findEncounter();
  if (!found) return;

  begins_battle_ = home().encountering_enemy = true;
  game().lock_movement = true;
  sprite->setAnimation("hurt");
  sprite->aura = false;
  const auto horn = [](double pitch) { Assets->playSound("tensionhorn", 1, pitch); };
  home().timer->script(steps(closure(horn, 1), second_horn_delay, closure(horn, 1.1), battle_after_horn,
                             closure([this](Any found) { beginBattle(found); }, found)));
}

script::Any ChaserEnemy::findEncounter() {
  // An encounter of its own comes first. Otherwise one is built with a single enemy, named by
  // `enemy` or else by the actor's id; an id that the registry doesn't know gives no battle.
  if (encounter) return encounter;
  const Text id = enemy ? enemy : actor->id;
  if (!id || !Registry->getEnemy(*id)) return {};
  Encounter* alone = script::make<Encounter>();
  alone->addEnemy(*id);
  return alone;
}

void ChaserEnemy::beginBattle(const Any& found) {
  // False when the enemy was removed while the horns sounded; the timer's call then does nothing,
  // and the retries below end as well.
  if (!begins_battle_) return;
  World& place = home();
  // What has begun meanwhile comes first: a scene, perhaps with a battle of its own, a shop's door, a legend or a menu.
  if (place.isInCutscene() || place.state != World::State::GAMEPLAY || place.fader->state != Fader::State::NONE ||
      game().state != GameState::State::OVERWORLD) {
    // Tries again through the timer, with the player still locked in the meantime.
    place.timer->after(0, closure([this](Any found) { beginBattle(found); }, found));
    return;
  }
  // The lock is given back before the battle starts, so that from here on only the battle decides
  // about movement.
  letGo();
  const Any opponents = enemy ? Any(Array<Any>{Array<Any>{*enemy, this}}) : Any(this);
  game().encounter(found, true, opponents, this);
}

void ChaserEnemy::letGo() {
  // The exchange makes a second call harmless. Without it, removing an enemy that began no battle
  // would release a lock that somebody else holds.
  if (!std::exchange(begins_battle_, false)) return;
  home().encountering_enemy = false;
  game().unlockMovement();
}

void ChaserEnemy::onRemove_(Object* old_parent) {
  // It needs home(), so it comes before the base handles the removal.
  letGo();
  BASE(Character, onRemove)(old_parent);
}

std::vector<ChaserEnemy*> ChaserEnemy::getGroupedEnemies_(bool include_self) {
  std::vector<ChaserEnemy*> found;
  if (include_self) found.push_back(this);
  // Without a group it has no companions, and two ungrouped enemies don't count as a pair.
  if (!group) return found;
  for (ChaserEnemy* other : game().stage->getAll<ChaserEnemy>())
    if (other != this && other->group.get() == group.get()) found.push_back(other);
  return found;
}

void ChaserEnemy::onEncounterStart_(bool, Encounter*) { visible = false; }

void ChaserEnemy::onEncounterTransitionOut_(bool, Encounter*) {
  const EnemyBattler* battler = game().battle->getEnemyFromCharacter(this);
  // A member of the group may have no battler of its own; only one that ended frozen leaves a
  // statue, at the same place and depth.
  if (!battler || battler->done_state != EnemyBattler::DoneState::FROZEN) return;
  FrozenEnemy* statue = script::make<FrozenEnemy>(actor, x, y, script::table("facing", sprite->facing));
  statue->layer = layer;
  home().addChild(*statue);
}

void ChaserEnemy::onEncounterEnd_(bool, Encounter*) {
  // Either way this settles the hiding done in onEncounterStart_.
  if (remove_on_encounter)
    remove();
  else
    visible = true;
  if (once) setFlag("dont_load", true);
}

std::vector<std::string> ChaserEnemy::getDebugInfo_() {
  DebugLines lines{BASE(Character, getDebugInfo)()};
  lines.add("Path", path);
  lines.add("Progress", progress);
  lines.add("Can chase", can_chase);
  if (can_chase) {
    lines.add("Chase type", chase_type);
    lines.add("Chase speed", chase_speed);
    lines.add("Chase distance", chase_dist);
    lines.add("Chasing", chasing);
    lines.add("Maximum chase speed", chase_max);
    lines.add("Chase acceleration", chase_accel);
  }
  lines.add("Remove on encounter", remove_on_encounter);
  lines.add("Encountered", encountered);
  return lines;
}

SCRIPT_CLASS(ChaserEnemy, Character) { script::Any::global("ChaserEnemy").set("id", "enemy"); }
