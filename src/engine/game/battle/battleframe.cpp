// What a battle does in every tick, and what it draws itself: the grid behind everything.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/game.hpp"

namespace {

constexpr Color battle_black{0, 0, 0};
constexpr Color battle_grid_color{66.0 / 255, 0, 66.0 / 255};
constexpr double battle_grid_spacing = 50;
constexpr double battle_grid_period = 100;  // frames after which both grids stand as they did
constexpr double darkest_background = 0.75, background_darkening = 0.05;

// With a margin, for when the camera shakes.
void coverBattleScreen(double alpha, double margin) {
  if (alpha <= 0) return;
  Draw->setColor(battle_black.withAlpha(alpha));
  Graphics->rectangle("fill", -margin, -margin, SCREEN_WIDTH + 2 * margin, SCREEN_HEIGHT + 2 * margin);
}

void drawBattleGrid(double alpha, double origin_x, double origin_y, int first_line) {
  Draw->setColor(battle_grid_color.withAlpha(alpha));
  for (int line = first_line; line <= 16; ++line) {
    Graphics->rectangle("fill", 0, origin_y + line * battle_grid_spacing, *SCREEN_WIDTH, 1);
    Graphics->rectangle("fill", origin_x + line * battle_grid_spacing, 0, 1, *SCREEN_HEIGHT);
  }
}

}  // namespace

// --- update

// Anything that runs in an update may end the battle.
bool Battle::isRunning() const { return game().battle == this; }

void Battle::update_() {
  dropRemovedEnemies();
  updateCutscene();
  if (!isRunning()) return;
  updateInterruption();
  landBlows();
  if (!isRunning()) return;
  winIfEmptied();
  updateState();
  if (state != State::TRANSITIONOUT) encounter->update();
  if (state != State::ATTACKING) stopStrayBolts();
  offset += DTMULT;
  if (offset > battle_grid_period) offset -= battle_grid_period;
  updateDarkness();
  BASE(Object, update)();
  if (state == State::TRANSITIONOUT && isRunning()) updateTransitionOut();
}

void Battle::updateState() {
  switch (state) {
    case State::TRANSITION:
      return updateTransition();
    case State::INTRO:
      return updateIntro();
    case State::ACTIONS:
      return watchAct();
    case State::SHORTACTTEXT:
      return updateShortActText();
    case State::ATTACKING:
      return updateAttacking();
    case State::ACTIONSDONE:
      return updateActionsDone();
    case State::ENEMYDIALOGUE:
      return updateEnemyDialogue();
    case State::DEFENDINGBEGIN:
      return updateDefendingBegin();
    case State::DEFENDING:
      return updateWaves();
    default:
      return;
  }
}

// Background and party are dimmed for the enemies' turn. Other states, such as cutscenes, keep what they find.
void Battle::updateDarkness() {
  switch (state) {
    case State::ENEMYDIALOGUE:
    case State::DEFENDINGBEGIN:
    case State::DEFENDING:
      return darken(true);
    case State::DEFENDINGEND:
    case State::ACTIONSELECT:
    case State::ACTIONS:
    case State::VICTORY:
    case State::TRANSITIONOUT:
    case State::BATTLETEXT:
      return darken(false);
    default:
      return;
  }
}

void Battle::darken(bool dark) {
  const double step = background_darkening * DTMULT;
  background_fade_alpha =
      dark ? std::min(background_fade_alpha + step, darkest_background) : std::max(background_fade_alpha - step, 0.0);
  if (std::exchange(darkify, dark) == dark) return;
  for (PartyBattler* battler : party) battler->should_darken = dark;
}

// Of two battlers on one layer, the one that stands higher on the screen is behind. They only change places with each
// other: what else lies on that layer stays where it is.
void Battle::sortChildren_() {
  children.sort([](Object* a, Object* b) { return a->layer < b->layer; });
  std::vector<lua_Integer> places;
  std::vector<Object*> battlers;
  lua_Integer place = 0;
  children.each([&](Object* child) {
    ++place;
    if (!script::castTo<Battler>(child)) return;
    places.push_back(place);
    battlers.push_back(child);
  });
  const std::vector<Object*> before = battlers;
  std::ranges::stable_sort(battlers, {}, [](Object* battler) { return std::pair(battler->layer, battler->y); });
  if (battlers == before) return;
  auto list = Any::of(children).to<Array<Object*>>();
  for (size_t i = 0; i < places.size(); ++i) list.set(places[i], battlers[i]);
}

// --- drawing

bool Battle::isWorldHidden_() {
  if (state == State::TRANSITION || state == State::TRANSITIONOUT || !encounter) return false;
  return encounter->background || encounter->hide_world;
}

void Battle::draw_() {
  if (encounter->background) drawBackground();
  encounter->drawBackground(fade());
  coverBattleScreen(background_fade_alpha, 20);
  Draw->setColor();
  BASE(Object, draw)();
  encounter->draw(fade());
  if (DEBUG_RENDER) drawDebug();
}

// A faint grid drifts down and to the right, and a stronger one twice as fast the other way.
void Battle::drawBackground_() {
  coverBattleScreen(fade(), 8);
  const double slow = std::floor(offset / 2), fast = std::floor(offset);
  drawBattleGrid(fade() / 2, -200 + slow, -210 + slow, 2);
  drawBattleGrid(fade(), -100 - fast, -100 - fast, 3);
}

void Battle::drawDebug_() {
  if (Font* font = Assets->getFont("main", 16)) Graphics->setFont(*font);
  Draw->setColor();
  debugPrintOutline("State: " + Any(state).to<std::string>(), 4, 0);
  debugPrintOutline("Substate: " + substate, 4, 16);
}

void Battle::debugPrintOutline_(std::string text, double at_x, double at_y, std::optional<Color> given) {
  const Color fill = given.value_or(Graphics->getColor());
  Draw->setColor(battle_black);
  for (const auto& [across, down] : {Pair(-1, 0), Pair(1, 0), Pair(0, -1), Pair(0, 1)})
    Graphics->print(text, at_x + across, at_y + down);
  Draw->setColor(fill);
  Graphics->print(text, at_x, at_y);
}
