/*
 * Draws a gradient and two moving layers of snow, sends up flakes, hits the enemies and ends the
 * battle's action. update_() counts timer and deals the damage; draw_() paints and then calls
 * advanceTimeline(), which goes by timer to fade, raise flakes, schedule the hit and finish. The
 * hit goes back through hurt_enemies to the next update_(). Without being drawn, the spell would
 * neither hit nor finish the action.
 */
#include "engine/game/effects/frostpyrespell.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/effects/frostpyresnowflake.hpp"
#include "engine/game/game.hpp"
#include "utils/random.hpp"

namespace {
// The timeline, in frames.
constexpr double blizzard_faded_in = 10;
constexpr double blizzard_flakes_begin = 20, blizzard_flakes_end = 75;
constexpr double blizzard_fades_out = 90, blizzard_hits = 95, blizzard_ends = 120;

constexpr utils::Point blizzard_flake_sources[] = {{455, 560}, {500, 600}, {545, 520}};

// Where a row of tiles that is shifted so far begins: at 0, or less than a tile before it.
double firstTile(double shift, double size) {
  // Shifted by 250, tiles of 100 begin at -50; fmod keeps the sign, so a shift of -30 begins at
  // -30.
  const double rest = std::fmod(shift, size);
  return rest > 0 ? rest - size : rest;
}
}  // namespace

void FrostPyreSpell::init_(PartyBattler* user) {
  BASE(Object, init)(0, 0);
  caster = user;
  bg = Assets->getTexture("effects/icespell/gradient");
  bg_snowfall = Assets->getTexture("effects/icespell/snowfall");
  Assets->playSound("frostpyre", 0.5);
}

void FrostPyreSpell::update_() {
  BASE(Object, update)();
  timer += DTMULT;
  since_last_snowflake += DTMULT;
  if (std::exchange(hurt_enemies, false)) hurtEnemies();
}

void FrostPyreSpell::hurtEnemies() {
  const Function dissolve =
      closure([](EnemyBattler& enemy, Number amount, PartyBattler* battler) { enemy.onDefeatFatal(amount, battler); });
  // A copy, as a defeat may change the list during the loop.
  for (EnemyBattler* enemy : game().battle->enemies.copy()) {
    enemy->hit_count = 0;
    enemy->hurt(damage + utils::randomWhole(1, 100), caster, dissolve);
    if (!game().battle) return;  // an enemy's end may be the battle's
    if (enemy->health > 0) enemy->flash();
  }
}

void FrostPyreSpell::drawTiled_(double shift_x, double shift_y, double opacity) {
  // Tiles are drawn at double size. The step is at least 2, so the loops below end even for an
  // empty picture.
  const double wide = 2 * std::max(bg_snowfall->getWidth(), 1), high = 2 * std::max(bg_snowfall->getHeight(), 1);
  Draw->setColor(1, 1, 1, opacity);
  for (double top = firstTile(shift_y, high); top < 480; top += high)
    for (double left = firstTile(shift_x, wide); left < 640; left += wide) Draw->draw(bg_snowfall, left, top, 0, 2, 2);
}

FrostPyreSnowflake* FrostPyreSpell::createSnowflake_(double at_x, double at_y) {
  auto* flake = script::make<FrostPyreSnowflake>(at_x, at_y);
  flake->physics->gravity = -2;
  flake->physics->speed_y = 0.5 * std::sin(timer / 2);
  flake->siner = timer / 2;
  addChild(*flake);
  return flake;
}

void FrostPyreSpell::draw_() {
  BASE(Object, draw)();
  Draw->setColor(1, 1, 1, bgalpha);
  Draw->draw(bg);
  drawTiled(snowspeed / 1.5, 6 * timer, bgalpha);
  drawTiled(snowspeed, 8 * timer, 2 * bgalpha);
  advanceTimeline();
}

void FrostPyreSpell::advanceTimeline() {
  if (timer < 0) return;
  if (timer <= blizzard_faded_in && bgalpha < 0.5) bgalpha += 0.05 * DTMULT;
  snowspeed += (20 + timer / 5) * DTMULT;
  if (timer >= blizzard_flakes_begin && timer <= blizzard_flakes_end) raiseSnowflakes();
  // hurt stays true, so this happens once; with no damage it never does.
  if (!hurt && timer >= blizzard_hits && damage > 0) hurt = hurt_enemies = true;
  // From 0.5 this takes 25 frames, so the snow is gone at about 115, before the end.
  if (timer >= blizzard_fades_out && bgalpha > 0) bgalpha -= 0.02 * DTMULT;
  if (timer >= blizzard_ends) {
    game().battle->finishAction();
    remove();
  }
}

void FrostPyreSpell::raiseSnowflakes() {
  // Drops the frames counted before the flakes began, which would otherwise be owed as extra
  // groups.
  if (std::exchange(reset_once, false)) since_last_snowflake = 1;
  if (since_last_snowflake <= 1) return;
  for (const utils::Point source : blizzard_flake_sources) createSnowflake(source.x, source.y);
  // Takes off one frame instead of starting from 0, so at half a frame per tick every second draw
  // raises a group.
  since_last_snowflake -= 1;
}

SCRIPT_CLASS(FrostPyreSpell, Object) {}
