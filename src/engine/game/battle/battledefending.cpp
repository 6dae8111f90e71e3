// The enemies' turn in a battle: their waves, the arena that these ask for, and the soul in it.
#include <set>

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/arena.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/solid.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/battle/wave.hpp"
#include "engine/game/effects/heartburst.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/stage.hpp"
#include "utils/utils.hpp"

namespace {

// Runs the enemies' turn from choosing waves to clearing them away. Entering DEFENDINGBEGIN sets
// the waves, merges their wishes into one arena and one soul target, and counts frames until
// DEFENDING starts them. Each tick then advances a shared timer until the waves are over and the
// encounter hears of it. Closing asks the waves first, then sends the soul home and removes the
// arena; the waves hear of the arena's exit later. `waves`, `arena` and `soul` are shared with
// scripts, which may change them inside a hook, so loops that call ending hooks walk over copies.
constexpr double arena_opening_frames = 15;
// Half a second, for the timer; the opening above is counted in frames with DTMULT instead.
constexpr double arena_closing_seconds = 15.0 / 30;

// What all waves of a phase ask of arena and soul together.
struct WaveWishes {
  using Number = std::optional<double>;

  bool has_arena = true, spawn_soul = true;
  Number arena_x, arena_y, arena_width, arena_height;
  double arena_rotation = 0;
  std::optional<platform::Points> arena_shape;
  Number soul_start_x, soul_start_y, soul_offset_x, soul_offset_y;

  // The largest size wins; otherwise the last wave that has a wish.
  void add(const Wave& wave) {
    // One wave that does without the arena takes it from the whole phase, and the soul likewise.
    has_arena = has_arena && wave.has_arena;
    spawn_soul = spawn_soul && wave.spawn_soul;
    // An empty optional compares less than a filled one, so a wave without a wish changes nothing:
    // 100, none and 180 give 180.
    arena_width = std::max(arena_width, wave.arena_width);
    arena_height = std::max(arena_height, wave.arena_height);
    arena_rotation = wave.arena_rotation;
    if (wave.arena_shape) arena_shape = *wave.arena_shape;
    if (wave.arena_x) arena_x = wave.arena_x;
    if (wave.arena_y) arena_y = wave.arena_y;
    if (wave.soul_start_x) soul_start_x = wave.soul_start_x;
    if (wave.soul_start_y) soul_start_y = wave.soul_start_y;
    if (wave.soul_offset_x) soul_offset_x = wave.soul_offset_x;
    if (wave.soul_offset_y) soul_offset_y = wave.soul_offset_y;
  }

  Arena* newArena() const {
    const auto [center_x, center_y] = Arena::defaultCenter();
    const platform::Points box =
        Arena::rectangle(arena_width.value_or(Arena::default_size), arena_height.value_or(Arena::default_size));
    // A shape replaces the rectangle, so width and height count only where no wave gave a shape.
    auto* arena =
        script::make<Arena>(arena_x.value_or(center_x), arena_y.value_or(center_y), arena_shape.value_or(box));
    arena->rotation = arena_rotation;
    arena->layer = layer("BATTLE_LAYERS", "arena");
    return arena;
  }
};

}  // namespace

// --- the beginning

bool Battle::enterDefendingBegin() {
  if (reasonIs(Reason::CUTSCENE)) {  // all was set up before the cutscene came
    setState(State::DEFENDING);
    return false;
  }
  current_selecting = 0;
  finished_waves = false;
  clearText();
  // The reason may itself be a list of waves; then the encounter isn't asked for any.
  const auto given = state_reason.get().as<Array<Any>>();
  const Array<Any> next = given ? *given : encounter->getNextWaves();
  if (!isRunning()) return false;
  // First: a wave may ask for its attackers as it is made.
  if (given || Wave::attackersOf(next).empty()) assignWave(next[1]);
  setWaves(next);
  if (!isRunning()) return false;
  openArena();
  for (Wave* wave : waves)
    if (wave->onArenaEnter()) wave->active = true;
  // Waves whose onArenaEnter answers true already run during these frames; the others stay
  // inactive until DEFENDING.
  defending_begin_timer = 0;
  return true;
}

// A wave that no enemy chose belongs to all who know it, else to any one of them.
void Battle::assignWave(const Any& wave) {
  bool known = false;
  for (EnemyBattler* enemy : enemies) {
    if (!enemy->waves || !utils::call<bool>("containsValue", enemy->waves, wave)) continue;
    enemy->selected_wave = wave;
    known = true;
  }
  if (known || enemies.empty()) return;
  if (EnemyBattler* enemy = enemies[lua_Integer(utils::randomWhole(1, double(enemies.size())))])
    enemy->selected_wave = wave;
}

// Replaces whatever waves are there. The old ones go even if their onEnd answers true, unlike in
// endWaves.
script::Any Battle::setWaves_(Array<Any> chosen, bool allow_duplicates) {
  for (Wave* wave : waves.copy()) {
    wave->onEnd(false);
    wave->clear();
    wave->remove();
  }
  waves.clear();
  // Otherwise updateWaves would never report the end of the new waves.
  finished_waves = false;

  std::set<std::string> added;
  for (const Any& entry : chosen) {
    const auto id = entry.isText() ? entry.to<std::string>() : entry.need<Wave>().id;
    // A wave without an id never counts as a duplicate. A repeated id is skipped before its wave
    // is created.
    if (id && !added.insert(*id).second && !allow_duplicates) continue;
    Wave& wave = (entry.isText() ? Registry->createWave(entry) : entry).need<Wave>();
    wave.encounter = encounter;
    addChild(wave);
    waves.add(&wave);
    wave.active = false;
  }
  return Any::of(waves);
}

// The arena comes before the soul, whose default target is the arena's centre.
void Battle::openArena() {
  removeArena();
  WaveWishes wishes;
  for (Wave* wave : waves) wishes.add(*wave);
  if (wishes.has_arena) {
    arena = wishes.newArena();
    addChild(*arena);
  }
  if (!wishes.spawn_soul) return;
  const auto [center_x, center_y] = arena ? arena->getCenter() : Arena::defaultCenter();
  // Each axis by itself: a start beats an offset. With the centre at 300, an offset of 20 leads to
  // 320, but a start of 100 leads to 100 whatever the offset.
  spawnSoul(wishes.soul_start_x.value_or(center_x + wishes.soul_offset_x.value_or(0)),
            wishes.soul_start_y.value_or(center_y + wishes.soul_offset_y.value_or(0)));
}

void Battle::updateDefendingBegin() {
  defending_begin_timer += DTMULT;
  if (defending_begin_timer >= arena_opening_frames) setState(State::DEFENDING);
}

void Battle::enterDefending() {
  // Becomes the longest time of the waves. A negative time leaves it at 0.
  wave_length = 0;
  wave_timer = 0;
  for (Wave* wave : waves) {
    wave->encounter = encounter;
    wave_length = std::max(wave_length, wave->time);
    wave->onStart();
    wave->active = true;
  }
}

// --- the end

void Battle::updateWaves_() {
  wave_timer += DT;
  bool all_over = true;
  for (Wave* wave : waves) {
    if (!wave->parent && !waves_exit_follows_) continue;  // it removed itself in place of finishing
    if (!wave->parent) all_over = false;                  // a scene has ended it, and its exit follows
    // A wave with a negative time doesn't end by the clock; it has to finish by itself.
    if (wave->time >= 0 && wave_timer >= wave->time && !wave->finished) wave->finish();
    // A finished wave can still hold up the turn through canEnd.
    if (!wave->canEnd() || !wave->finished) all_over = false;
  }
  if (!all_over || finished_waves) return;
  // Set before the hook, since setWaves may be called inside it and its reset must last.
  finished_waves = true;
  encounter->onWavesDone();
}

// False if a wave objects: then all stays as it is.
bool Battle::closeArena() {
  // Each wave is asked, even after one has objected.
  bool kept = false;
  for (Wave* wave : waves)
    if (wave->beforeEnd()) kept = true;
  if (kept || !isRunning()) return false;
  returnSoul();
  removeArena();
  for (PartyBattler* battler : party) battler->targeted = false;
  return true;
}

void Battle::removeArena() {
  if (arena) arena->remove();
  arena = nullptr;
}

// The waves hear of the arena's exit once it has closed. Before the next turn, it also waits for the end of a scene.
void Battle::endWaves(bool then_next_turn) {
  // The old value tells whether an earlier call has already ended waves whose exit is still to
  // come; those without a parent aren't ended twice.
  const bool ended_before = std::exchange(waves_exit_follows_, true);  // by a scene
  for (Wave* wave : waves.copy()) {
    // A wave whose onEnd answers true is neither cleared nor removed here, but its onArenaExit
    // still follows.
    if ((ended_before && !wave->parent) || wave->onEnd(false)) continue;
    wave->clear();
    wave->remove();
  }
  const auto exitWaves = [this](std::vector<Wave*> ended, bool then_next_turn) {
    waves_exit_follows_ = false;
    for (Wave* wave : ended) {
      if (!waves.contains(wave)) continue;  // a script has begun others
      wave->onArenaExit();
      waves.remove(wave);
    }
    // Waves that a script has begun meanwhile keep the next turn from coming.
    if (then_next_turn && waves.empty()) goOn(closure([this] { nextTurn(); }));
  };
  const Function exit = closure(exitWaves, waves.copy(), then_next_turn);
  if (then_next_turn && hasCutscene())
    cutscene->after(exit);
  else
    timer->after(arena_closing_seconds, exit);
}

// --- the soul

Object::Pair Battle::getSoulLocation_(bool always_origin) {
  return soul && !always_origin ? soul->getPosition() : encounter->getSoulSpawnLocation();
}

// With a soul already there, this adds a burst and, in the enemies' turn, calls onWaveStart; the
// target is ignored.
void Battle::spawnSoul_(Number to_x, Number to_y) {
  const auto [from_x, from_y] = getSoulLocation();
  const Color tint = encounter->getSoulColor();
  addChild(*script::make<HeartBurst>(from_x, from_y, tint));
  if (!soul) {
    soul = encounter->createSoul(from_x, from_y, tint);
    if (soul->x == 0 && soul->y == 0) soul->setPosition(from_x, from_y);  // it was made without a place
    soul->transitionTo(to_x.value_or(SCREEN_WIDTH / 2), to_y.value_or(SCREEN_HEIGHT / 2));
    // The alpha it was made with has to be stored before it is set to 0, or the target would be 0
    // too.
    soul->target_alpha = soul->alpha;
    soul->alpha = 0;
    if (game().getConfig("soulInvBetweenWaves")) soul->inv_timer = game().old_soul_inv_timer;
    // Cleared even where the config doesn't use it, so that the time saved by returnSoul serves
    // one soul at most.
    game().old_soul_inv_timer = 0;
    addChild(*soul);
  }
  if (state == State::DEFENDINGBEGIN || state == State::DEFENDING) soul->onWaveStart();
}

void Battle::returnSoul_(bool dont_destroy) {
  // Without `true` this would be the soul's own position, and it would go nowhere.
  const auto [home_x, home_y] = getSoulLocation(true);
  if (!soul) return;
  game().old_soul_inv_timer = soul->inv_timer;
  soul->transitionTo(home_x, home_y, !dont_destroy);
}

// The new soul takes over place and layer. Without a current soul nothing happens, and `next`
// isn't added.
void Battle::swapSoul_(Soul& next) {
  Soul* old = soul;
  if (!old) return;
  const auto [soul_x, soul_y] = old->getPosition();
  old->remove();
  next.setPosition(soul_x, soul_y);
  next.layer = old->layer;
  soul = &next;
  addChild(next);
}

// --- walls

Object* Battle::findWall(const Target& mover) {
  // The arena is tested before the solids, so it is the answer where both are touched.
  if (NOCLIP) return nullptr;
  const Cache cache;
  if (arena && arena->collidesWith(mover)) return arena;
  for (Solid* solid : game().stage->getAll<Solid>())
    if (solid->collidesWith(mover)) return solid;
  return nullptr;
}

script::Rest Battle::checkSolidCollision_(Target mover) {
  Object* wall = findWall(mover);
  return wall ? Rest{true, wall} : Rest{Any(false)};
}

Object* Battle::wallAt(Target mover) {
  // Unless a script has replaced checkSolidCollision, the detour through its list of answers is
  // spared.
  if (!script::isReplaced(*this, checkSolidCollision_number)) return findWall(mover);
  const Rest answer = checkSolidCollision(mover);
  if (!answer.first()) return nullptr;
  Object* wall = answer.size() > 1 ? answer[1].object<Object>() : nullptr;
  return wall ? wall : this;  // a mod's wall may be no object at all
}
