/*
 * Steers the heart, lets walls stop it, and passes its meetings with bullets and solids on to
 * them. In each tick it either travels towards a target or reads the keys, moves, and then tests
 * the bullets from its new place. Moves along either axis end in stepAlong, which goes by whole
 * pixels, while partial_x and partial_y carry the fractions between ticks. Graze factors are read
 * from the party once, in init, and scale the tension, the time taken off a wave and the size of
 * the graze area.
 */
#include "engine/game/battle/soul.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/colliders/circlecollider.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/bullet.hpp"
#include "engine/game/battle/grazesprite.hpp"
#include "engine/game/battle/solid.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/effects/heartburst.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"
#include "utils/random.hpp"
#include "utils/texts.hpp"

using script::Any;
using script::make;

namespace {

constexpr double soul_hit_radius = 8;
constexpr double soul_graze_radius = 25;
constexpr double soul_flash_seconds = 4.0 / 30;
constexpr double soul_travel_frames = 7;
constexpr double soul_fade_frames = 3;

constexpr double greatest_graze_factor = 3;
constexpr double graze_spares_seconds = 1.0 / 3;  // at the end of the waves, which grazing doesn't shorten
constexpr double first_glow_seconds = 1.0 / 3;
constexpr double lasting_glow_seconds = 0.1;

// Adds the members' stats to 1 and caps the sum after each: stats of 0.5 and 0.2 give 1.7, while
// 1.5 and 1 give 3.
double grazeFactor(const char* stat) {
  double factor = 1;
  for (PartyMember* member : game().party) factor = std::min(greatest_graze_factor, factor + member->getStat(stat));
  return factor;
}

// Leaves the fraction, which is never negative, and answers the rest.
double takeWholePixels(double& partial, double amount) {
  // Rounding is downward in both directions. From a fraction of 0.5, a move by -0.75 answers -1
  // and leaves 0.75, which together make the same -0.25.
  Soul::checkDistance(partial + amount);
  const double whole = std::floor(partial + amount);
  partial = partial + amount - whole;
  return whole;
}

double heldDirection(const char* back, const char* forth) { return Input->down(forth) - Input->down(back); }

// Script lists count from 1. With six offsets the shard numbered 6, the seventh, takes the first
// offset again.
double shardOffset(const script::List<double>& offsets, int shard) {
  return offsets.empty() ? 0 : offsets[shard % offsets.size() + 1];
}

}  // namespace

void Soul::init_(Number at_x, Number at_y, std::optional<Color> tint) {
  BASE(Object, init)(at_x, at_y);
  setColor(tint.value_or(Color{1, 0, 0}));
  layer = ::layer("BATTLE_LAYERS", "soul");
  graze_tp_factor = grazeFactor("graze_tp");
  graze_time_factor = grazeFactor("graze_time");
  graze_size_factor = grazeFactor("graze_size");

  sprite = make<Sprite>("player/heart_dodge");
  graze_sprite = make<GrazeSprite>();
  graze_sprite->graze_scale = graze_size_factor;
  for (Object* part : std::initializer_list<Object*>{&*sprite, &*graze_sprite}) {
    part->setOrigin(0.5, 0.5);
    part->inherit_color = true;
    addChild(*part);
  }
  width = sprite->width;
  height = sprite->height;
  debug_rect = std::vector<double>{-8, -8, 16, 16};
  collider = make<CircleCollider>(this, 0, 0, soul_hit_radius);
  graze_collider = make<CircleCollider>(this, 0, 0, soul_graze_radius * graze_size_factor);

  original_x = target_x = x;
  original_y = target_y = y;
  setExactPosition(target_x, target_y);
  last_collided_x = false;
  last_collided_y = false;
  shard_x_table = Array<double>{-2, 0, 2, 8, 10, 12};
  shard_y_table = Array<double>{0, 3, 6};
}

void Soul::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  Battle* battle = game().battle;
  // Only the battle's current soul clears the pointer, so removing an old one doesn't lose its
  // successor.
  if (battle && from == battle && battle->soul == this) battle->soul = nullptr;
}

void Soul::update_() {
  // While it travels, the rest of the tick is left out: invulnerability doesn't run down, and the
  // base update with it waits too.
  if (transitioning) return updateTransition();
  if (can_move) doMovement();
  if (inv_timer > 0) inv_timer = utils::approach(inv_timer, 0, *DT);
  meetBullets();
  updateFlash();
  BASE(Object, update)();
}

void Soul::draw_() {
  BASE(Object, draw)();
  if (!DEBUG_RENDER) return;
  if (collider) collider->draw(0, 1, 0);
  if (graze_collider) graze_collider->draw(1, 1, 1, 0.33);
}

// --- movement

void Soul::doMovement_() {
  const double pace = allow_focus && Input->down("cancel") ? speed / 2 : speed;
  const double held_x = moving_x = heldDirection("left", "right");
  const double held_y = moving_y = heldDirection("up", "down");
  if (held_x == 0 && held_y == 0) return;
  const bool moved = bool(move(held_x, held_y, pace * DTMULT).first());
  // One axis that got on is enough to keep both directions, as when it slides along a wall; they
  // are cleared only if neither did.
  if (!moved) moving_x = moving_y = 0;
}

bool Soul::isMoving_() { return moving_x != 0 || moving_y != 0; }

Object::Pair Soul::getExactPosition_() { return {x + partial_x, y + partial_y}; }

void Soul::setExactPosition_(double exact_x, double exact_y) {
  // Rounds down, so that the fraction stays from 0 up to 1 left of the origin too: -2.25 becomes
  // -3 and 0.75.
  x = std::floor(exact_x);
  y = std::floor(exact_y);
  partial_x = exact_x - x;
  partial_y = exact_y - y;
}

script::Rest Soul::move_(Number by_x, Number by_y, Number times, bool) {
  const double amount_x = by_x.value_or(0) * times.value_or(1);
  const double amount_y = by_y.value_or(0) * times.value_or(1);
  const std::optional<bool> done_x = std::get<0>(moveX(amount_x, amount_y));
  const std::optional<bool> done_y = std::get<0>(moveY(amount_y, amount_x));
  // An axis without an amount answers nothing, which equals neither true nor false, so it adds to
  // neither result.
  return {done_x == true || done_y == true, done_x == false || done_y == false};
}

// Less than a pixel counts as blocked while the last whole one that way was.
Soul::Step Soul::moveX_(double amount, Number move_y) {
  if (amount == 0) return {};
  if (const double whole = takeWholePixels(partial_x, amount)) return moveXExact(whole, move_y);
  // The fraction is kept even when this answers "blocked". With a last collision of 1, a move by
  // 0.25 is blocked, and one by -0.25 that crosses no pixel is done.
  return {last_collided_x.get().as<double>() != utils::sign(amount), nullptr};
}

Soul::Step Soul::moveY_(double amount, Number move_x) {
  if (amount == 0) return {};
  if (const double whole = takeWholePixels(partial_y, amount)) return moveYExact(whole, move_x);
  return {last_collided_y.get().as<double>() != utils::sign(amount), nullptr};
}

Soul::Step Soul::moveXExact_(double amount, Number move_y) {
  const Stepped stepped = stepAlong(x, y, last_collided_x, amount, move_y.value_or(0));
  return {!stepped.obstacle, stepped.obstacle};
}

Soul::Step Soul::moveYExact_(double amount, Number move_x) {
  const Stepped stepped = stepAlong(y, x, last_collided_y, amount, move_x.value_or(0));
  // Unlike along x, a move that is stopped after its first pixel still counts as done here. A
  // solid shoves by a single pixel, so for a squish both axes answer alike.
  return {!stepped.obstacle || stepped.began, stepped.obstacle};
}

void Soul::checkDistance(double pixels) {
  constexpr double furthest = 100'000;
  // Put this way round, the test also turns away a distance that is not a number, as every
  // comparison with one is false.
  if (std::abs(pixels) <= furthest) return;
  script::fail("a soul or a solid moves pixel by pixel, and can't go " + utils::numberText(pixels) + " at once");
}

// `along` and `across` are x and y, or y and x.
Soul::Stepped Soul::stepAlong(double& along, double& across, Value& last_collided, double amount,
                              double amount_across) {
  checkDistance(amount);
  const double direction = utils::sign(amount);
  // Takes only whole steps: an amount of 2.5 passed straight to moveXExact goes 2 pixels, and the
  // half is lost.
  for (int taken = 0; taken + 1 <= std::abs(amount); ++taken) {
    const double along_before = along;
    const double across_before = across;
    along += direction;
    Object* obstacle = noclip ? nullptr : touchedWall();
    // After a slip the step stands, with the sideways shift included, and the next pixel starts
    // from there.
    if (!obstacle || (slope_correction && slipPast(across, amount_across))) continue;

    // A failed slipPast leaves `across` at its last try, so both coordinates are put back. This
    // comes before the obstacle's onCollide, which thus finds the soul outside the wall.
    along = along_before;
    across = across_before;
    uncache();
    if (const Any reaction = Any(obstacle)["onCollide"]) reaction.call(obstacle, this);
    last_collided = direction;
    return {.began = taken > 0, .obstacle = obstacle};
  }
  // With noclip nothing was tested on the way, so the cached transforms still have to be dropped
  // here.
  uncache();
  last_collided = 0;
  return {};
}

// Looks for room beside a blocked step, but not against the way that the soul goes on that axis.
bool Soul::slipPast(double& across, double amount_across) {
  const double start = across;
  for (const double aside : {-1, -2, 1, 2}) {
    // With an across amount of 3 only 1 and 2 are tried. With 0 all four are, the negative side
    // first, so that side wins where both have room.
    if (aside * amount_across < 0) continue;
    across = start + aside;
    if (!touchedWall()) return true;
  }
  return false;
}

Object* Soul::touchedWall() {
  uncache();
  Battle* battle = game().battle;
  return battle ? battle->wallAt(this) : nullptr;
}

// --- bullets and solids

// A reaction may move things, so none runs while the transforms are cached.
void Soul::meetBullets() {
  std::vector<Bullet*> touching;
  {
    const Cache cache;
    for (Bullet* bullet : game().stage->getAll<Bullet>()) {
      if (bullet->collidesWith(Target(collider))) touching.push_back(bullet);
      // The two tests are independent: a bullet that touches the heart can also be grazed in the
      // same tick. Grazing comes before the collisions, so it goes by the invulnerability from
      // before the hit.
      if (inv_timer == 0 && bullet->tp != 0 && bullet->collidesWith(Target(graze_collider))) graze(*bullet);
    }
  }
  const Battle* battle = game().battle;
  for (Bullet* bullet : touching)
    if (game().battle == battle) onCollide(*bullet);  // an earlier one may have ended it
}

void Soul::graze(Bullet& bullet) {
  const bool before = bullet.grazed;
  // The first touch counts in full, later ones by the seconds passed. With a tp of 2 and a factor
  // of 1.5 that is 3 at once, then 3 for each second of contact.
  const double share = before ? *DT : 1;
  if (!before) Assets->playSound("graze");
  game().giveTension(bullet.tp * share * graze_tp_factor);

  Battle* battle = game().battle;
  // Grazing moves the wave's clock forward. In a wave of 10 seconds it stops doing so about 9.67
  // seconds in.
  if (battle && battle->wave_timer < battle->wave_length - graze_spares_seconds)
    battle->wave_timer += bullet.time_bonus * (share / 30) * graze_time_factor;

  graze_sprite->timer = before ? std::max(graze_sprite->timer, lasting_glow_seconds) : first_glow_seconds;
  bullet.grazed = true;
  onGraze(bullet, before);
}

void Soul::updateFlash() {
  inv_flash_timer = inv_timer > 0 ? inv_flash_timer + DT : 0;
  // Bright and dim take turns of 4/30 of a second, bright first: 0.2 seconds in, the quotient is
  // 1.5, its floor is odd, and the sprite is dimmed.
  const bool dimmed = std::fmod(std::floor(inv_flash_timer / soul_flash_seconds), 2) == 1;
  const double brightness = dimmed ? 0.5 : 1;
  sprite->setColor(brightness, brightness, brightness);
}

// These two only pass the event on, so a derived soul can step in before the bullet or the solid
// acts.
void Soul::onCollide_(Bullet& bullet) { bullet.onCollide(*this); }
void Soul::onSquished_(Solid& solid) { solid.onSquished(*this); }

// --- coming and going

void Soul::transitionTo_(double to_x, double to_y, bool should_destroy) {
  graze_sprite->timer = 0;
  graze_sprite->visible = false;
  transitioning = true;
  transition_destroy = should_destroy;
  timer = 0;
  original_x = x;
  original_y = y;
  target_x = to_x;
  target_y = to_y;
}

void Soul::updateTransition() {
  if (timer >= soul_travel_frames) return arrive();
  // Interpolates from the fixed starting point, not from the last place, so rounding to pixels
  // doesn't add up. After 3.5 frames it is halfway.
  const auto [at_x, at_y] = utils::lerpPoint(original_x, original_y, target_x, target_y, timer / soul_travel_frames);
  setExactPosition(at_x, at_y);
  alpha = utils::lerp(0, target_alpha.value_or(1), timer / soul_fade_frames);
  sprite->setColor(getColor());
  timer += DTMULT;
}

void Soul::arrive() {
  Input->clear("cancel");
  timer = 0;
  if (transition_destroy) {
    // The burst is given to the battle and stands at the target, so it outlasts the soul that is
    // removed next.
    game().battle->addChild(*make<HeartBurst>(target_x, target_y, game().getSoulColor()));
    remove();
    return;
  }
  transitioning = false;
  setExactPosition(target_x, target_y);
  // The sprite inherits the soul's colour and alpha: with them as its own too, they would count twice.
  sprite->setColor(Color());
}

void Soul::shatter_(std::optional<int> count) {
  constexpr int most_shards = 1000;
  // A missing count passes this test and means 6. Zero or less makes no shards, but the soul is
  // removed all the same.
  if (count > most_shards) script::fail("a soul can't break into more than 1000 shards");
  Assets->playSound("break2");
  shards.clear();
  for (int i = 0; i < count.value_or(6); ++i) {
    Sprite* shard =
        make<Sprite>("player/heart_shard", x + shardOffset(shard_x_table, i), y + shardOffset(shard_y_table, i));
    shard->setColor(getColor());
    shard->physics->direction = utils::random(2 * std::numbers::pi);
    shard->physics->speed = 7;
    shard->physics->gravity = 0.2;
    shard->layer = layer;
    shard->play(5.0 / 30, true);
    shards.add(shard);
    stage->addChild(*shard);
  }
  // This has to follow the loop, which needs the soul's stage to put the shards on.
  remove();
  if (Battle* battle = game().battle) battle->soul = nullptr;
}

SCRIPT_CLASS(Soul, Object) {}
