/*
 * Turns the keys into walking, sliding and interaction, and records the trail that the followers
 * read. Each tick counts the timers down, then lets the state manager run the current state, WALK
 * or SLIDE, which calls back into the methods here; the trail is extended after that, so it sees
 * the new position. Both states ask isMovementEnabled before they heed the keys. They share
 * run_timer: walking builds it up, and a slide sets it, so that a run can follow on at speed.
 */
#include "engine/game/world/player.hpp"

#include <map>

#include "engine/assets/assets.hpp"
#include "engine/colliders/hitbox.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawfx/battleoutlinefx.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/debuglines.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/random.hpp"

namespace {

// Speeds are pixels a frame, times are frames.
constexpr double dark_walk_speed = 4;
constexpr double light_walk_speed = 6;

struct RunTier {
  double after;  // so long a run
  double dark_bonus;
  double light_bonus;
};
// The longest run must come first, since runBonus takes the first tier that is exceeded. In the
// dark world, at a walking speed of 4, a run makes 6 pixels a frame at first, 8 after 10 frames
// and 9 after 60.
constexpr RunTier run_tiers[] = {{60, 5, 6}, {10, 4, 4}};
constexpr double first_run_bonus = 2;
// Beyond the highest tier, so a forced run is at full speed at once.
constexpr double forced_run_timer = 200;
constexpr double run_grace = 2;  // without a direction

constexpr double slide_speed_bonus = 4;
constexpr double slide_pull = 2;  // downwards, in times the speed
constexpr double slide_run_timer = 50;
constexpr double slide_landing = 4;
constexpr double slide_dust_interval = 3;

// how far it reaches beyond its hitbox, in its own pixels
constexpr double reach_aside = 13;
constexpr double reach_up = 19;
constexpr double reach_down = 14;

constexpr double strongest_outline = 0.8;
// Full strength takes 20 frames to build up, and 10 to fade.
constexpr double outline_fade_in = 0.04;
constexpr double outline_fade_out = 0.08;

}  // namespace

void Player::init_(Any wanted_actor, Number x, Number y) {
  BASE(Character, init)(wanted_actor, x, y);
  is_player = true;
  noclip = false;
  Any::of(this).set("persistent", true);
  walk_speed = game().isLight() ? light_walk_speed : dark_walk_speed;
  // The parameters hide the fields and may be empty, hence this->. Starting from the real position
  // keeps the trail from seeing a step that was never made.
  last_move_x = this->x;
  last_move_y = this->y;
  addStates();

  slide_sound = Assets->newSound("paper_surf");
  // A looping sound doesn't end by itself, so standing up, removal and leaving the stage each stop
  // it.
  slide_sound->setLooping(true);
  outlinefx = script::make<BattleOutlineFX>();
  outlinefx->setAlpha(battle_alpha);
  addFX(*outlinefx);
}

void Player::addStates() {
  const auto walk = [](Player& self) { self.updateWalk(); };
  // The last state's name comes first, then the arguments that were given to setState.
  const auto begin = [](Player& self, Text last, bool in_place, bool lock) { self.beginSlide(last, in_place, lock); };
  const auto slide = [](Player& self) { self.updateSlide(); };
  const auto end = [](Player& self, Text next) { self.endSlide(next); };
  state_manager = script::make<StateManager>("WALK", this, true);
  state_manager->addState("WALK", script::table("update", closure(walk)));
  state_manager->addState("SLIDE",
                          script::table("enter", closure(begin), "update", closure(slide), "leave", closure(end)));
}

void Player::setState_(std::string next, Rest arguments) {
  const Any manager = Any::of(state_manager);
  bool known = bool(state_manager->hasState(next));
  // A state also counts as known if some event has a function under its name, even if hasState
  // denies it.
  manager["state_events"].each([&](const Any&, const Any& functions) { known |= bool(functions[next]); });
  if (!known)
    warnOfName("The player has no state \"" + next + "\", and stands still: player.state_manager:addState makes one",
               next, manager["has_state"]);
  // An unknown state is only warned of, and is set all the same.
  state_manager->setState(next, arguments);
}

void Player::onAdd_(Object* parent) {
  BASE(Character, onAdd)(parent);
  World* joined = script::castTo<World>(parent);
  // A player who is already there keeps the place; onRemove likewise clears it only if it is this
  // one's.
  if (joined && !joined->player) joined->player = this;
}

void Player::onRemove_(Object* parent) {
  BASE(Character, onRemove)(parent);
  if (slide_sound) slide_sound->stop();
  World* left = script::castTo<World>(parent);
  if (left && left->player == this) left->player = nullptr;
}

void Player::onRemoveFromStage_(Stage* stage) {
  BASE(Character, onRemoveFromStage)(stage);
  if (slide_sound) slide_sound->stop();
}

// The camera can't be attached during a slide in place.
bool Player::isCameraAttachable_() { return !(state == State::SLIDE && slide_in_place); }

// --- walking and running

bool Player::isMovementEnabled_() {
  if (OVERLAY_OPEN || game().lock_movement || game().state != GameState::State::OVERWORLD) return false;
  // slide_lock_movement outlasts the slide itself: updateLanding clears it after the landing.
  if (slide_lock_movement || hurt_timer != 0) return false;
  return home().state == World::State::GAMEPLAY && home().door_delay == 0;
}

void Player::updateWalk_() {
  if (isMovementEnabled()) handleMovement();
}

void Player::handleMovement_() {
  // With both keys held, left wins over right and up over down. In a slide they cancel out
  // instead.
  moving_x = Input->down("left") ? -1 : Input->down("right") ? 1 : 0;
  moving_y = Input->down("up") ? -1 : Input->down("down") ? 1 : 0;
  const bool running = wantsToRun();
  // Set before the move, so that runBonus already counts it in this tick.
  if (running && force_run) run_timer = forced_run_timer;
  move(moving_x, moving_y, (walk_speed + (running ? runBonus() : 0)) * DTMULT);
  // Comes after the move, because a collision ends the run.
  updateRunTimer(running);
}

bool Player::wantsToRun() const {
  if (force_walk) return false;
  // The two are compared for being different: with autoRun on, holding cancel walks instead of
  // running.
  return force_run || Input->down("cancel") != bool(Vantora->setting("autoRun"));
}

double Player::runBonus() const {
  for (const RunTier& tier : run_tiers)
    if (run_timer > tier.after) return game().isLight() ? tier.light_bonus : tier.dark_bonus;
  return first_run_bonus;
}

void Player::updateRunTimer(bool running) {
  if (!running || last_collided_x || last_collided_y) {
    run_timer = 0;
  } else if (moving_x != 0 || moving_y != 0) {
    run_timer += DTMULT;
    run_timer_grace = 0;
  } else {
    // Tested before it is raised: at one frame a tick, the third tick without a direction resets
    // the run. A short gap between two keys therefore costs no speed.
    if (run_timer_grace >= run_grace) run_timer = 0;
    run_timer_grace += DTMULT;
  }
}

// --- sliding

void Player::beginSlide_(Text, bool in_place, bool lock_movement) {
  if (slide_sound) slide_sound->play();
  auto_moving = true;
  slide_in_place = in_place;
  slide_lock_movement = lock_movement;
  // A landing still pending from an earlier slide is dropped, or it would run on after this one.
  slide_land_timer = 0;
  sprite->setAnimation("slide");
}

void Player::updateSlide_() {
  double across = 0;
  double down = 0;
  if (isMovementEnabled()) {
    across = Input->down("right") - Input->down("left");
    down = Input->down("down") - Input->down("up");
  }
  // 50 lies above the 10 frame tier and below the 60 frame one, so whoever runs on after the slide
  // starts with the middle bonus.
  run_timer = slide_run_timer;
  move(across, slide_in_place ? down : slide_pull, (walk_speed + slide_speed_bonus) * DTMULT);
  updateSlideDust();
}

void Player::updateSlideDust_() {
  // At one frame a tick, a puff appears in every third tick.
  slide_dust_timer = utils::approach(slide_dust_timer, 0, DTMULT);
  if (slide_dust_timer != 0) return;
  slide_dust_timer = slide_dust_interval;

  Sprite* puff = script::make<Sprite>("effects/slide_dust", x, y);
  puff->setOrigin(0.5, 0.5);
  puff->setScale(2);
  puff->layer = layer - 0.01;
  // The puff removes itself through this callback; nothing here keeps hold of it.
  puff->play(1.0 / 15, false, closure([](Sprite& puff) { puff.remove(); }, puff));
  puff->setSpeed(utils::random(-1, 1), -6);
  home().addChild(*puff);
}

void Player::endSlide_(Text) {
  // With the keys locked, the pose and the sound stay for the landing, and updateLanding stands
  // the player up. Otherwise that happens at once.
  if (slide_lock_movement)
    slide_land_timer = slide_landing;
  else
    standUp();
  auto_moving = false;
}

// Behind a menu or a fade no door would notice who slides past it.
bool Player::waitsOnSlide() {
  const bool waits = state == State::SLIDE && home().state != World::State::GAMEPLAY;
  if (waits && slide_sound && slide_sound->isPlaying()) {
    slide_sound->pause();
    // Remembers that the pause was made here. The exchange below clears the mark even if the slide
    // has ended meanwhile, in which case the sound isn't started again.
    slide_sound_waits_ = true;
  } else if (!waits && std::exchange(slide_sound_waits_, false) && state == State::SLIDE) {
    slide_sound->play();
  }
  return waits;
}

void Player::updateLanding() {
  // A new slide holds the landing back, since the pose and the lock then belong to that slide.
  if (slide_land_timer <= 0 || state == State::SLIDE) return;
  slide_land_timer = utils::approach(slide_land_timer, 0, DTMULT);
  if (slide_land_timer > 0) return;
  standUp();
  slide_lock_movement = false;
}

void Player::standUp() {
  if (slide_sound) slide_sound->stop();
  sprite->resetSprite();
}

// --- interaction

void Player::setActor_(Any wanted) {
  // Comes first, because the boxes below are measured from the collider and actor that it leaves
  // behind.
  BASE(Character, setActor)(wanted);
  const Hitbox* body = script::castTo<Hitbox>(collider);
  // A collider that isn't a Hitbox has no such rectangle, so the actor's own is used.
  const auto [left, top, wide, high] = body ? Four(body->x, body->y, body->width, body->height) : actor->getHitbox();
  const auto box = [this](double x, double y, double width, double height) {
    return script::make<Hitbox>(this, x, y, width, height);
  };
  const Table boxes;
  // Each box runs from the middle of the body outwards. With left 2 and width 20, this one goes
  // from -11 to 12, so it also finds things that overlap the player.
  boxes.set("left", box(left - reach_aside, top, wide / 2 + reach_aside, high));
  boxes.set("right", box(left + wide / 2, top, wide / 2 + reach_aside, high));
  boxes.set("up", box(left, top - reach_up, wide, high / 2 + reach_up));
  boxes.set("down", box(left, top + high / 2, wide, high / 2 + reach_down));
  interact_collider = boxes;
}

Collider* Player::reach() const {
  return interact_collider ? (*interact_collider)[facing].object<Collider>() : nullptr;
}

// The nearest first.
std::vector<Object*> Player::objectsInReach() {
  Collider* box = reach();
  // Holds several objects at the same distance, where a plain map would drop all but one.
  std::multimap<double, Object*> by_distance;
  World& place = home();
  for (Object* other : place.children.copy()) {
    if (other->parent != &place || !Any::of(other)["onInteract"] || !other->collidesWith(box)) continue;
    // Measured in the coordinates of the player's parent, as x and y are; otherwise the distances
    // couldn't be compared.
    const auto [middle_x, middle_y] = other->getRelativePos(other->width / 2, other->height / 2, parent);
    by_distance.emplace(utils::dist(x, y, middle_x, middle_y), other);
  }
  std::vector<Object*> found;
  for (const auto& [distance, other] : by_distance) found.push_back(other);
  return found;
}

bool Player::isLedAway() {
  World& place = home();
  return place.hasCutscene() || place.state != World::State::GAMEPLAY || game().lock_movement ||
         game().state != GameState::State::OVERWORLD;
}

bool Player::interact_() {
  // While the buffer runs the key counts as used, and nobody is asked.
  if (interact_buffer > 0) return true;
  for (Object* other : objectsInReach()) {
    if (other->isRemoved()) continue;  // by whoever was asked before, or with the map
    // An onInteract that answers false but has started a scene or opened a menu still ends the
    // search, or the next object would be asked on top of it.
    if (!script::invoke<bool>(other, "onInteract", this, facing) && !isLedAway()) continue;
    // The object that took the key sets the pause before the next one; without a value there is
    // none.
    interact_buffer = Any::of(other).get("interact_buffer", 0.0);
    return true;
  }
  return false;
}

// --- its followers

void Player::updateHistory_() {
  beginTrail();
  // Compares positions, not keys, so being moved by something else also leaves a trail.
  const bool went = x != last_move_x || y != last_move_y;
  if (went) extendTrail(*this, auto_moving);
  // Followers are told even if the player stood still, so they can catch up or go on by
  // themselves.
  for (Follower* follower : home().followers.copy()) follower->updateHistory(went, auto_moving);
  last_move_x = x;
  last_move_y = y;
}

std::vector<Follower*> Player::ownFollowers() {
  std::vector<Follower*> line = home().followers.copy();
  // Those who follow someone else don't take this trail.
  std::erase_if(line, [this](Follower* follower) { return follower->getTarget() != this; });
  return line;
}

void Player::resetFollowerHistory_() {
  for (Follower* follower : ownFollowers()) follower->copyHistoryFrom(*this);
}

void Player::interpolateFollowers_() {
  for (Follower* follower : ownFollowers()) follower->interpolateHistory();
}

void Player::alignFollowers_(Text direction, Number head_x, Number head_y, Number distance) {
  const std::string line_facing = direction.value_or(facing);
  const auto [ahead_x, ahead_y] = utils::getFacingVector(line_facing);
  // By default the distance walked at dark world speed during one FOLLOW_DELAY, at 30 frames a
  // second.
  const double gap = distance.value_or(FOLLOW_DELAY * 30 * dark_walk_speed);
  // Checked before the history is cleared, so a failure leaves the old trail whole.
  if (game().max_followers > 10'000) script::fail("Game.max_followers is too high to line them all up");

  history.clear();
  // Place 0 is the head itself, then comes one point for each possible follower, a FOLLOW_DELAY
  // older each time. Facing right from (100, 50) with a distance of 40, they lie at x 100, 60, 20
  // and so on.
  for (int place = 0; place <= game().max_followers; ++place) {
    TrailPoint point;
    point.x(head_x.value_or(x) - ahead_x * gap * place).y(head_y.value_or(y) - ahead_y * gap * place);
    history.add(point.facing(line_facing).time(history_time - place * FOLLOW_DELAY));
  }
  resetFollowerHistory();
}

// --- every tick

void Player::update_() {
  hurt_timer = utils::approach(hurt_timer, 0, DTMULT);
  updateLanding();
  // While a slide waits, neither the state nor the trail goes on, so the followers wait too.
  if (!waitsOnSlide()) {
    state_manager->update();
    updateHistory();
  }
  // Counts seconds, unlike the frame timers above, and stands still during scenes and menus, so
  // the pause begins once they are over.
  if (!home().hasCutscene() && !home().menu) interact_buffer = utils::approach(interact_buffer, 0, DT);
  updateWorldBattle();
  BASE(Character, update)();
}

void Player::updateWorldBattle() {
  World& place = home();
  // Without a collider the player is in no battle area.
  place.in_battle_area = std::ranges::any_of(
      place.map->battle_areas.copy(), [this](Collider* area) { return collider && area->collidesWith(*collider); });
  if (place.inBattle())
    battle_alpha = std::min(battle_alpha + outline_fade_in * DTMULT, strongest_outline);
  else
    battle_alpha = std::max(battle_alpha - outline_fade_out * DTMULT, 0.0);
  if (outlinefx) outlinefx->setAlpha(battle_alpha);
}

void Player::draw_() {
  BASE(Character, draw)();
  if (!DEBUG_RENDER) return;
  if (Collider* box = reach()) box->draw(1, 0, 0, 0.5);
}

// --- the developer tools

std::vector<std::string> Player::getDebugInfo_() {
  DebugLines lines{BASE(Character, getDebugInfo)()};
  lines.add("State", state);
  lines.add("Walk speed", walk_speed);
  lines.add("Run timer", run_timer);
  lines.add("Hurt timer", hurt_timer);
  lines.add("Slide in place", slide_in_place);
  return lines;
}

script::Any Player::getDebugOptions_(Any context) {
  context = BASE(Character, getDebugOptions)(context);
  // The two switches are independent; with both on the player walks, because wantsToRun looks at
  // force_walk first.
  script::invoke(context, "addMenuItem", "Toggle force run", "Toggle if the player is forced to run or not",
                 closure([this] { force_run = !force_run; }));
  script::invoke(context, "addMenuItem", "Toggle force walk", "Toggle if the player is forced to walk or not",
                 closure([this] { force_walk = !force_walk; }));
  return context;
}

SCRIPT_CLASS(Player, Character) {}
