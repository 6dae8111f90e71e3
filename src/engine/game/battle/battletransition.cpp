// The slide from the overworld into a battle, the intro, and the slide back.
#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/state.hpp"
#include "engine/drawfx/alphafx.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/tensionbar.hpp"
#include "engine/game/world/chaserenemy.hpp"
#include "engine/objects/afterimage.hpp"
#include "utils/maths.hpp"

namespace {

constexpr double battle_intro_frames = 15;
constexpr double slide_afterimage_alpha = 0.5;
constexpr double battle_music_fade = 20.0 / 30;

// The same line serves both directions. From x 100 to x 300, a progress of 0.25 gives 150; on the
// way back the progress falls, and the battler returns along it.
void placeOnSlide(Object& battler, utils::Point start, double end_x, double end_y, double progress) {
  battler.x = utils::lerp(start.x, end_x, progress);
  battler.y = utils::lerp(start.y, end_y, progress);
}

}  // namespace

// `progress` is 0 at the place in the overworld, and 1 at the place in the battle.
void Battle::slideMember(int index, double progress) {
  const Point start = party_beginning_positions[index], end = battler_targets[index];
  // A member who lacks one of the two places stays where they are.
  if (start && end) placeOnSlide(member(index), *start, end->x, end->y, progress);
}

// False for an enemy that lacks one of the two places.
bool Battle::slideEnemy(EnemyBattler& enemy, double progress) {
  const Point start = enemy_beginning_positions[enemy];
  if (!start || !enemy.target_x || !enemy.target_y) return false;
  placeOnSlide(enemy, *start, *enemy.target_x, *enemy.target_y, progress);
  return true;
}

// --- in

void Battle::updateTransition_() {
  // Comes before the timer moves on, so the after-images reach up to the time of the previous
  // tick.
  leaveAfterImages();
  transition_timer += DTMULT;
  if (transition_timer >= transition_frames) {
    // Holds the timer at its end, where the slide back later starts counting down. The positions
    // below are still set on this tick, after INTRO has been asked for.
    transition_timer = transition_frames;
    setState(State::INTRO);
  }
  for (int index = 1; index <= party.size(); ++index) slideMember(index, fade());
  for (EnemyBattler* enemy : enemies) slideEnemy(*enemy, fade());
}

// One for each whole frame of the slide, however long the ticks are.
void Battle::leaveAfterImages() {
  afterimage_count = std::max(afterimage_count, 0.0);
  // With a count of 3 and the timer at 5.4, frames 4 and 5 get their images now; at 5.9 there is
  // nothing to add. The smaller of the two times keeps images from being made beyond the end of
  // the slide.
  while (afterimage_count < std::floor(std::min(transition_timer, transition_frames))) {
    ++afterimage_count;
    for (int index = 1; index <= party.size(); ++index) {
      PartyBattler& battler = member(index);
      // The battler is moved to the place of the missed frame just for the making of the image,
      // and put back afterwards. Without that, several images of one long tick would lie on the
      // same spot.
      const Pair place(battler.x, battler.y);
      slideMember(index, afterimage_count / transition_frames);
      addChild(*script::make<AfterImage>(battler, slide_afterimage_alpha));
      std::tie(battler.x, battler.y) = place;
    }
  }
}

void Battle::enterIntro() {
  // Makes resetPanel show the encounter's opening text in the first turn instead of asking
  // getEncounterText.
  seen_encounter_text = false;
  intro_timer = 0;
  Assets->playSound("impact", 0.7);
  Assets->playSound("weaponpull_fast", 0.8);
  for (PartyBattler* battler : party) battler->setAnimation("battle/intro");
  // Comes last, so the hook finds the sounds started and the intro poses set, and can replace
  // them.
  encounter->onBattleStart();
}

void Battle::updateIntro_() {
  intro_timer += DTMULT;
  if (intro_timer < battle_intro_frames) return;
  for (PartyBattler* battler : party) battler->setAnimation("battle/idle");
  // resetPanel looks for this reason too when it decides on the opening text.
  setState(State::ACTIONSELECT, Reason::INTRO);
}

// --- out

void Battle::enterTransitionOut() {
  // From here on setState_ refuses VICTORY and ACTIONS, and a turn that is still waiting to begin
  // stops in beginTurn.
  over = true;
  resetAttackers();
  current_selecting = 0;
  if (tension_bar && tension_bar->shown) tension_bar->hide();
  if (battle_ui) battle_ui->transitionOut();
  music->fade(0, battle_music_fade);
  int index = 0;
  // slideMember takes these as the place at progress 1. They are overwritten with where the
  // members stand now, or those who have moved during the battle would jump to their old places at
  // the start of the slide back.
  for (PartyBattler* battler : party) battler_targets.set(++index, utils::Point{battler->x, battler->y});
  eachChaser([&](ChaserEnemy& chaser, bool primary) { chaser.onEncounterTransitionOut(primary, encounter); });
}

void Battle::updateTransitionOut_() {
  // The way back doesn't start before the panel has finished its own animation. Without a panel it
  // starts at once.
  if (battle_ui && !battle_ui->animation_done) return;
  transition_timer -= DTMULT;
  if (transition_timer <= 0) {
    Array<Any> characters;
    Any::of(enemy_world_characters).each([&](const Any&, const Any& character) { characters.add(character); });
    // The encounter gets the characters of the overworld before the battle is left. If it begins a
    // text or a scene here, onceFree holds returnToWorld back until that is over.
    encounter->onReturnToWorld(characters);
    onceFree(closure([this] { returnToWorld(); }));
    return;
  }
  for (int index = 1; index <= party.size(); ++index) slideMember(index, fade());
  for (EnemyBattler* enemy : enemies) withdraw(*enemy);
  // Defeated enemies are in a list of their own, and have to slide back or fade like the rest.
  for (EnemyBattler* enemy : defeated_enemies) withdraw(*enemy);
}

// An enemy that lives on in the overworld slides back there. Any other fades with the background.
void Battle::withdraw(EnemyBattler& enemy) {
  const Object* character = enemy_world_characters[enemy];
  // slideEnemy stands last because it moves the enemy: it is tried just for one that stays in the
  // world and whose character still has a parent. If it lacks a place, the enemy fades after all.
  if (!enemy.exit_on_defeat && character && character->parent && slideEnemy(enemy, fade())) return;
  // The effect is added on the first tick and found again by its name on later ones, so they don't
  // pile up. If an effect of another type has that name, it is left as it is.
  FXBase* fading = enemy.getFX("battle_end");
  if (!fading) fading = enemy.addFX(*script::make<AlphaFX>(1), "battle_end");
  if (auto* opacity = script::castTo<AlphaFX>(fading)) opacity->alpha = fade();
}
