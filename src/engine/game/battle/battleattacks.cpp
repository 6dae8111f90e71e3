// The party's attacks in a battle: the timing of the bars, the swing and the hit.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlerules.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/attackbox.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/random.hpp"

namespace {

// A press counts while the nearest bolt is between these, in frames before its slot. Beyond the second it has missed.
constexpr double bolt_earliest = 14.2, bolt_latest = -2;
constexpr double untimed_points = 100;   // for the tension of an attack that was given none
constexpr double auto_attack_delay = 4;  // frames
constexpr double seconds_after_swing = 1.2;

bool isCritical(const BattleAction& action) {
  return action.action() == BattleAction::Kind::ATTACK && action.points() == critical_points;
}

Sprite* newCriticalSparkle(PartyBattler& battler) {
  auto* sparkle = script::make<Sprite>("effects/criticalswing/sparkle");
  const auto [corner_x, corner_y] = battler.getRelativePos(battler.width, 0);
  sparkle->x = corner_x + utils::random(50);
  sparkle->y = corner_y + 30 + utils::random(30);
  sparkle->play(4.0 / 30, true);
  sparkle->setScale(2);
  sparkle->layer = layer("BATTLE_LAYERS", "above_battlers");
  sparkle->physics->speed_x = utils::random(2, 6);
  sparkle->physics->friction = -0.25;
  sparkle->fadeOutSpeedAndRemove(0.04);
  return sparkle;
}

void showSlash(PartyBattler& battler, const BattleAction& action, EnemyBattler& enemy) {
  if (!enemy.parent) return;
  auto* slash = script::make<Sprite>(battler.chara->getAttackSprite().value_or("effects/attack/cut"));
  const auto [center_x, center_y] = enemy.getRelativePos(enemy.width / 2, enemy.height / 2);
  const auto [offset_x, offset_y] = utils::unpackPoint(enemy.dmg_sprite_offset);
  slash->setOrigin(0.5, 0.5);
  slash->setScale(isCritical(action) ? 2.5 : 2);
  slash->setPosition(center_x + offset_x, center_y + offset_y);
  slash->layer = enemy.layer + 0.01;
  script::Any(slash).set("battler_id", action.character_id());
  enemy.dmg_sprites.add(slash);
  enemy.parent->addChild(*slash);
  const auto vanish = [](Sprite& slash, EnemyBattler& enemy) {
    slash.remove();
    enemy.dmg_sprites.remove(&slash);
  };
  slash->play(1.0 / 15, false, script::closure(vanish, slash, enemy));
}

void dealAttackDamage(PartyBattler& battler, const BattleAction& action, EnemyBattler& enemy) {
  const double damage =
      utils::round(enemy.getAttackDamage(action.damage().value_or(0), battler, action.points().value_or(0)));
  if (!(damage > 0)) {
    enemy.hurt(0, &battler, script::Function(), std::optional<Color>(), std::optional<bool>(), action.points() != 0);
    return;
  }
  game().giveTension(utils::round(enemy.getAttackTension(action.points().value_or(untimed_points))));
  showSlash(battler, action, enemy);
  Assets->stopAndPlaySound(enemy.getDamageSound().value_or("damage"));
  enemy.hurt(damage, &battler);
  if (game().battle) battler.chara->onAttackHit(enemy, damage);  // else the enemy's end was the battle's
}

}  // namespace

// --- the phase

void Battle::enterAttacking() {
  clearText();
  battle_ui->attacking = false;  // the boxes of an attack that a script cut short may still fade
  if (firstActiveEnemy()) gatherAttackers();
  auto_attack_timer = 0;
  cancel_attack = false;
  attack_done = attackers.empty();
  if (attack_done) setState(State::ACTIONSDONE);
}

// Those with a bar begin now; the others when their turn comes.
void Battle::gatherAttackers() {
  for (int index = 1; index <= party.size(); ++index) {
    const MaybeAction action = character_actions[index];
    if (!action || !action->isAttack()) continue;
    const bool timed = action->action() == BattleAction::Kind::ATTACK;
    if (timed) beginAction(*action);
    attackers.add(&member(index));
    (timed ? normal_attackers : auto_attackers).add(&member(index));
  }
}

// After a text or a scene. The bolts have stood still meanwhile.
void Battle::resumeAttack() {
  if (battle_ui) battle_ui->rewindBolts();
  if (normal_attackers.empty()) startAutoAttack();
}

void Battle::updateAttacking_() {
  if (cancel_attack) {
    finishAllActions();
    setState(State::ACTIONSDONE);
    return;
  }
  dismissSpentAttackers();
  if (attack_done) {
    finishForsakenActions();
    if (allActionsDone()) setState(State::ACTIONSDONE);
    return;
  }
  if (!battle_ui->attacking) battle_ui->beginAttack();
  if (attackers.size() == auto_attackers.size() && auto_attack_timer < auto_attack_delay) {
    auto_attack_timer += DTMULT;
    if (auto_attack_timer >= auto_attack_delay) startAutoAttack();
  }
  bool waiting = false;
  for (AttackBox* box : battle_ui->attack_boxes.copy()) {
    if (box->attacked || box->fade_rect->alpha >= 1) continue;
    if (box->getClose() > bolt_latest) {
      waiting = true;
      continue;
    }
    box->miss();
    attackWith(*box, 0);
  }
  if (!waiting && auto_attackers.empty()) attack_done = true;
}

// A script may have begun the attack in the middle of an act, or have taken an attacker out of the party. Nobody else
// finishes such an action where nothing is under way.
void Battle::finishForsakenActions() {
  std::vector<BattleAction> open = currentGroup();
  std::erase_if(open, [&](const BattleAction& action) { return isFinished(action); });
  if (open.empty() || !normal_attackers.empty() || !auto_attackers.empty() || goesOnByItself()) return;
  for (const BattleAction& action : open) finishAction(action);
}

// The bolt that is furthest along is hit, and all that are level with it. A press at the wrong time costs nothing.
void Battle::handleAttackingInput_(std::string key) {
  if (!Input->is("confirm", key) || attack_done || cancel_attack || !battle_ui) return;
  double nearest = HUGE_VAL;
  std::vector<AttackBox*> foremost;
  for (AttackBox* box : battle_ui->attack_boxes) {
    if (box->attacked) continue;
    const double close = box->getClose();
    if (close < nearest) foremost.clear();
    if (close <= nearest) foremost.push_back(box);
    nearest = std::min(nearest, close);
  }
  if (nearest <= bolt_latest || nearest >= bolt_earliest) return;
  for (AttackBox* box : foremost) attackWith(*box, box->hit());
}

void Battle::attackWith(AttackBox& box, double points) {
  if (MaybeAction action = getActionBy(box.battler, true)) perform(action->points(points));
}

// They strike one after the other, once nobody with a bar is left.
void Battle::startAutoAttack() {
  const MaybeAction action = auto_attackers.empty() ? MaybeAction() : getActionBy(auto_attackers[1], true);
  if (!action || isFinished(*action) || std::ranges::count(currentGroup(), *action)) return;
  beginAction(*action);
  perform(*action);
}

// An attack may be over without a hit: a mod has performed it, or its member has fallen or gone to sleep, and so lost
// it. Nobody waits for such a one.
void Battle::dismissSpentAttackers() {
  bool dismissed = false;
  for (List<PartyBattler>* waiting : {&normal_attackers, &auto_attackers}) {
    for (PartyBattler* battler : waiting->copy()) {
      if (const MaybeAction queued = getActionBy(battler, true); queued && !isFinished(*queued)) continue;
      if (const MaybeAction begun = getActionBy(battler); begun && !isFinished(*begun)) finishAction(begun);
      waiting->remove(battler);
      dismissed = true;
    }
  }
  if (dismissed && normal_attackers.empty()) startAutoAttack();
}

// After a phase that was cut short, bolts don't run on to the edge of the screen. Under a text or a scene they stand
// still.
void Battle::stopStrayBolts() {
  if (!battle_ui || isInterrupted()) return;
  battle_ui->attack_boxes.each([](AttackBox* box) {
    if (!box->attacked && box->getClose() <= bolt_latest) box->miss();
  });
}

void Battle::updateActionsDone() {
  actions_done_timer = utils::approach(actions_done_timer, 0, DT);
  if (actions_done_timer != 0) return;
  for (EnemyBattler* enemy : enemies)
    if (enemy->hurt_timer > 0 && enemy->isFullyActive()) return;
  resetAttackers();
  if (!encounter->onActionsEnd()) goOnTo(State::ENEMYDIALOGUE);
}

void Battle::resetAttackers_() {
  if (attackers.empty()) return;
  for (PartyBattler* battler : attackers.copy()) {
    clearActionIcon(battler);
    if (!battler->setAnimation("battle/attack_end")) battler->setAnimation("battle/idle");
  }
  attackers.clear();
  normal_attackers.clear();
  auto_attackers.clear();
  if (battle_ui && battle_ui->attacking) battle_ui->endAttack();
}

// --- one attack

void Battle::swing(PartyBattler& battler, const BattleAction& action) {
  PartyMember& chara = *battler.chara;
  if (Sound* sound = Assets->stopAndPlaySound(chara.getAttackSound().value_or("laz_c")))
    sound->setPitch(chara.getAttackPitch().value_or(1));
  actions_done_timer = seconds_after_swing;
  if (isCritical(action)) {
    Assets->stopAndPlaySound("criticalswing");
    for (int count = 0; count < 3; ++count) addChild(*newCriticalSparkle(battler));
  }
  const auto land = [this](PartyBattler& battler, BattleAction action) { strike(battler, action); };
  battler.setAnimation("battle/attack", closure(land, battler, action));
}

void Battle::strike(PartyBattler& battler, BattleAction action) {
  if (holdsBlows()) {
    processing_action = action;  // it isn't performed again meanwhile
    return held_blows_.add(HeldBlow().action(action).battler(battler).in_vain(!keepAim(action)));
  }
  action.icon({});
  if (!keepAim(action)) return finishAction(action);
  dealAttackDamage(battler, action, action.target().need<EnemyBattler>());
  finishAction(action);
  normal_attackers.remove(&battler);
  auto_attackers.remove(&battler);
  if (!retargetEnemy())
    cancel_attack = true;
  else if (normal_attackers.empty() && state == State::ATTACKING)
    startAutoAttack();
}

// A blow doesn't land in a text or a scene. Nor does it in what follows while a fallen enemy stands there: its author
// still shows its end, unless nothing has moved for long.
bool Battle::holdsBlows() { return isInterrupted() || (isFollowed() && seconds_without_end < patience && hasFallen()); }

// Whether an enemy lies there who hasn't left.
bool Battle::hasFallen() {
  return std::ranges::any_of(getActiveEnemies(), [](EnemyBattler* enemy) { return enemy->health <= 0; });
}

// What follows a text or a scene may show the end of whoever has fallen, or raise them: it isn't disturbed.
void Battle::stopBlowsOnFallen() {
  for (HeldBlow blow : held_blows_)
    if (const auto* enemy = blow.action().target().object<EnemyBattler>(); enemy && enemy->health <= 0)
      blow.in_vain(true);
}

// Whoever has left during the words isn't struck, nor is anybody in their place.
bool Battle::canLand(const HeldBlow& blow) {
  auto& battler = blow.battler().need<PartyBattler>();
  if (!party.contains(&battler) || !battler.isActive()) return false;
  return !blow.in_vain() && !blow.action().target().need<EnemyBattler>().done_state;
}

// Where one of them fells an enemy, the others go on to the next.
void Battle::landBlows() {
  while (!held_blows_.empty() && isRunning() && !holdsBlows()) {
    const HeldBlow blow = held_blows_[1];
    held_blows_.removeAt(1);
    if (over) continue;
    if (!canLand(blow)) {
      finishAction(blow.action());
      continue;
    }
    strike(blow.battler().need<PartyBattler>(), blow.action());
    for (const HeldBlow& other : held_blows_) keepAim(other.action());
  }
}
