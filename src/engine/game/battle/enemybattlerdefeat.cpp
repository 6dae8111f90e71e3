// What damage does to an enemy, its ways out of the battle, and what they do to its recruit.
#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/recruit.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/effects/fataleffect.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/effects/recruitmessage.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/timer.hpp"

namespace {
// Being below 0, it is skipped by update_, so the hurt pose is never timed out.
constexpr double hurt_pose_stays = -1;  // as a hurt_timer
constexpr double frozen_enemy_bonus = 24;
}  // namespace

// --- damage

double EnemyBattler::getAttackDamage_(double damage, PartyBattler& battler, double points) {
  // A positive damage is taken as it is. Otherwise attack 10, 150 points and defense 2 give 10 *
  // 150 / 20 - 6 = 69. High defense can bring this to zero or below, which hurt_ sorts out.
  return damage > 0 ? damage : battler.chara->getStat("attack") * points / 20 - defense * 3;
}

double EnemyBattler::getAttackTension_(double points) { return points / 25; }

// The loss comes first, then the message and onHurt, and checkHealth last, so onHurt may still see
// a health below 0.
void EnemyBattler::hurt_(double amount, PartyBattler* battler, Function on_defeat, Tint tint,
                         std::optional<bool> show_status, std::optional<bool> attacked) {
  const bool shown = show_status != false;
  if (!tint && battler) tint = battler->chara->getDamageColor();
  // Zero is a miss in any case, a negative amount only with that setting. Without it, an amount of
  // -5 goes on and adds 5 to health, with no hurt pose.
  if (amount == 0 || (amount < 0 && game().getConfig("damageUnderflowFix"))) {
    if (shown) statusMessage("msg", "miss", tint);
    onDodge(battler, attacked);
    return;
  }

  health -= amount;
  if (shown) statusMessage("damage", amount, tint);
  if (amount > 0) {
    // An enemy that has left in its lasting pose keeps it: a new second on the timer would let
    // update_ call onHurtEnd. One whose done_state was cleared is timed again.
    if (!done_state || hurt_timer != hurt_pose_stays) hurt_timer = 1;
    onHurt(amount, battler);
  }
  checkHealth(on_defeat, amount, battler);
}

void EnemyBattler::onHurt_(Number, PartyBattler*) {
  toggleOverlay(true);
  // Without a hurt animation the overlay goes off again, and the shake below goes to whichever
  // sprite is active after that.
  if (!animate(activeSprite(), "hurt")) toggleOverlay(false);
  activeSprite().shake(9, 0, 0.5, 2.0 / 30);
  // With 100 max_health and the default share of 0.5, a hit that leaves 50 or less tires it.
  if (health <= max_health * tired_percentage) setTired(true);
}

void EnemyBattler::onHurtEnd_() {
  activeSprite().stopShake();
  toggleOverlay(false);
}

void EnemyBattler::update_() {
  if (hurt_timer > 0) {
    hurt_timer = utils::approach(hurt_timer, 0, DT);
    // approach stops exactly at 0, so this holds in one tick for each hit.
    if (hurt_timer == 0) onHurtEnd();
  }
  BASE(Battler, update)();
}

void EnemyBattler::heal_(double amount) {
  Assets->stopAndPlaySound("power");
  health += amount;
  flash();
  // A heal that just fills it counts as full too: 80 + 20 of 100 shows "max", not the amount.
  if (health >= max_health) {
    health = max_health;
    statusMessage("msg", "max");
  } else
    statusMessage("heal", amount, heal_color);
  sparkle();
}

DamageNumber* EnemyBattler::statusMessage_(Word kind, Any arg, Tint tint, bool kill) {
  return BASE(Battler, statusMessage)(width / 2, height / 2, kind, arg, tint, kill);
}

RecruitMessage* EnemyBattler::recruitMessage_(Word kind) {
  return BASE(Battler, recruitMessage)(width / 2, height / 2, kind);
}

// --- leaving

void EnemyBattler::checkHealth_(Function on_defeat, Number amount, PartyBattler* battler) {
  if (health > 0) return;
  // Set before the check below, so a hit on an enemy that has already left can't leave its health
  // negative.
  health = 0;
  if (defeated || done_state) return;  // it leaves once, and is paid for once
  // The callback replaces the whole way out: unless it calls defeat or one of the onDefeat methods
  // itself, the enemy isn't paid for.
  if (on_defeat)
    on_defeat(this, amount, battler);
  else
    forceDefeat(amount, battler);
}

void EnemyBattler::forceDefeat_(Number amount, PartyBattler* battler) { onDefeat(amount, battler); }

void EnemyBattler::onDefeat_(Number damage, PartyBattler* battler) {
  // With exit_on_defeat off, done_state stays empty and nothing is paid here, so another hit at 0
  // health comes through here again.
  if (exit_on_defeat)
    onDefeatRun(damage, battler);
  else
    animate(*sprite, "defeat");
}

void EnemyBattler::onDefeatRun_(Number, PartyBattler*) {
  // Replaces the second that hurt_ has just put on the timer, so the pose lasts while it runs.
  hurt_timer = hurt_pose_stays;
  defeated = true;
  Assets->playSound("defeatrun");

  Sprite* sweat = script::make<Sprite>("effects/defeat/sweat");
  sweat->setOrigin(0.5, 0.5);
  sweat->play(5.0 / 30, true);
  sweat->layer = 100;
  addChild(*sweat);

  const auto run = [this](Sprite& sweat) {
    sweat.remove();
    if (ActorSprite* runner = script::castTo<ActorSprite>(getActiveSprite())) runner->run_away = true;
  };
  // Half a second of sweat, half a second of running, then the object is removed. The defeat below
  // doesn't wait for this, so the battle counts the enemy out at once.
  ownBattle().timer->script(steps(15.0 / 30, closure(run, sweat), 15.0 / 30, [this] { remove(); }));
  defeat(DoneState::VIOLENCED, true);
}

void EnemyBattler::onDefeatFatal_(Number, PartyBattler*) {
  hurt_timer = hurt_pose_stays;
  Assets->playSound("deathnoise");

  Sprite& body = activeSprite();
  body.visible = false;
  body.stopShake();
  // The dust becomes a child of the enemy, not of the hidden body, so it needs the body's corner
  // in the enemy's coordinates, and its colour and scale as well.
  const auto [left, top] = body.getRelativePos(0, 0, this);
  FatalEffect* dust = script::make<FatalEffect>(body.getTexture(), left, top, closure([this] { remove(); }));
  dust->setColor(body.getDrawColor());
  dust->setScale(body.scale_x, body.scale_y);
  addChild(*dust);
  defeat(DoneState::KILLED, true);
}

void EnemyBattler::freeze_() {
  if (hasLeft()) return;
  // Such an enemy runs away instead: it ends as VIOLENCED and brings no bonus.
  if (!can_freeze) return onDefeatRun();
  Assets->playSound("petrify");
  toggleOverlay(true);
  Sprite& body = activeSprite();
  if (!animate(body, "frozen")) animate(body, "hurt");
  body.stopShake();
  recruitMessage("frozen");
  hurt_timer = hurt_pose_stays;

  Battle& battle = ownBattle();
  if (ActorSprite* statue = script::castTo<ActorSprite>(&body)) {
    statue->frozen = true;
    statue->freeze_progress = 0;
    battle.timer->tween(20.0 / 30, statue, script::table("freeze_progress", 1));
  }
  // On top of the enemy's own money, which defeat adds: one worth 50 brings 74. Nothing here
  // removes the object, so the statue stays.
  battle.money += frozen_enemy_bonus;
  defeat(DoneState::FROZEN, true);
}

// It leaves once, and is paid for once, unless a script lets it rise again and clears its done_state. That alone says
// less: a spell may set it before its effect is over.
bool EnemyBattler::hasLeft() { return done_state && ownBattle().defeated_enemies.contains(this); }

void EnemyBattler::defeat_(std::optional<DoneState> reason, bool violent) {
  if (hasLeft()) return;
  Battle& battle = ownBattle();
  // Set before loseRecruit, which reads it to tell a frozen enemy from the others.
  done_state = reason.value_or(DoneState::DEFEATED);
  if (violent) {
    battle.used_violence = true;
    loseRecruit();
  }
  if (reason == DoneState::SPARED || reason == DoneState::PACIFIED) advanceRecruit();
  battle.money += money;
  battle.xp += experience;
  battle.removeEnemy(*this, true);
}

// --- its recruit

script::Any EnemyBattler::isRecruitable_() { return game().getRecruit(id); }

Recruit& EnemyBattler::recruit() {
  Recruit* found = game().getRecruit(id);
  // Callers in this file ask isRecruitable first; the status methods called for an enemy without a
  // recruit end here.
  if (!found) script::fail("the enemy \"" + id.value_or(name) + "\" has no recruit: ask isRecruitable first");
  return *found;
}

script::Any EnemyBattler::getRecruitStatus_() { return recruit().getRecruited(); }
void EnemyBattler::setRecruitStatus_(Any status) { recruit().setRecruited(status); }

// A frozen enemy has a stamp already.
void EnemyBattler::loseRecruit() {
  // One already lost gets no second stamp. One that has joined, with status true, is lost like the
  // others.
  if (!isRecruitable() || getRecruitStatus() == Any(false)) return;
  if (game().getConfig("enableRecruits") && done_state != DoneState::FROZEN) recruitMessage("lost");
  setRecruitStatus(false);
}

void EnemyBattler::advanceRecruit() {
  // Only a count can grow: true and false, for joined and lost, stay as they are.
  if (!isRecruitable() || !getRecruitStatus().isNumber()) return;
  const double spared = getRecruitStatus().as(0.0) + 1, needed = recruit().getRecruitAmount();
  setRecruitStatus(spared);
  if (game().getConfig("enableRecruits")) {
    if (RecruitMessage* stamp = recruitMessage("recruit")) {
      stamp->first_number = spared;
      stamp->second_number = needed;
    }
    Assets->playSound("sparkle_gem");
  }
  // With 3 needed and 2 so far, this spare stores 3 and then turns it into true. The setting above
  // governs only the stamp and the sound.
  if (spared >= needed) setRecruitStatus(true);
}
