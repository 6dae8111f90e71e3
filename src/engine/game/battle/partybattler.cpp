/*
 * Runs a party member's body in battle, while the hit points stay in the PartyMember. A hit is
 * reduced, taken from the member's health and followed by checkHealth, which calls down or revive
 * only when the member crosses zero; healing ends in the same check. The hurt, sleep and defeat
 * poses share one overlay, and the flags is_down, sleeping and hurting tell whose turn it is, so a
 * method that shows a pose must also clear the flags of the others. Each tick update_ works out
 * the knock-back and the darkening.
 */
#include "engine/game/battle/partybattler.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawfx/recolorfx.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/afterimage.hpp"
#include "engine/objects/timer.hpp"

void PartyBattler::init_(PartyMember& member, Number x, Number y) {
  chara = &member;
  actor = member.getActor();
  if (!actor) script::fail("the party member \"" + member.getName() + "\" has no actor to fight with: use setActor");
  BASE(Battler, init)(x, y, actor->getWidth(), actor->getHeight());
  setActor(actor, true);
  setAnimation("battle/idle");

  // Both this and the target sprite are used without a check in updateDarkness, so they must exist
  // before the first update.
  darken_fx = script::make<RecolorFX>();
  addFX(*darken_fx);
  target_sprite = script::make<Sprite>("ui/battle/chartarget");
  target_sprite->play(10.0 / 30, true);
  target_sprite->visible = false;
  addChild(*target_sprite);
}

// --- hit points

// Each point of defence takes 3 off a hit that is above a fifth of the member's health, 2 above an eighth, else 1.
double PartyBattler::calculateDamage_(double amount) {
  const double health = chara->getStat("health");
  double points = std::max(std::floor(chara->getStat("defense")), 0.0);
  if (std::isinf(points)) return 1;
  // With 160 health the limits are 32 and 20. A hit of 50 against 10 defence spends 6 points to
  // reach 32, then the last 4 at 2 each, and 24 remains.
  for (const auto& [above, each] : {Pair{health / 5, 3}, Pair{health / 8, 2}, Pair{0, 1}}) {
    const double used = std::min(std::max(std::ceil((amount - above) / each), 0.0), points);
    amount -= used * each;
    points -= used;
  }
  return std::max(amount, 1.0);
}

// Unlike calculateDamage it has no lower limit: 10 against 4 defence gives -2.
double PartyBattler::calculateDamageSimple_(double amount) { return std::ceil(amount - 3 * chara->getStat("defense")); }

double PartyBattler::getElementReduction_(Any) { return 1; }

double PartyBattler::reduceDamage(double amount, bool whole_party) {
  constexpr int no_element = 0;
  amount = calculateDamage(amount);
  // A defender takes two thirds of a hit of its own but three quarters of one on the whole party:
  // 10 becomes 7 or 8, as fractions round up.
  if (defending && !whole_party) amount = std::ceil(2 * amount / 3);
  amount = std::ceil(amount * getElementReduction(no_element));
  if (defending && whole_party) amount = std::ceil(3 * amount / 4);
  return amount;
}

void PartyBattler::hurt_(double amount, bool exact, Tint tint, HurtOptions options) {
  Battle& battle = ownBattle();
  const bool whole_party = options.all();
  if (!whole_party) Assets->playSound("hurt");  // else the battle does, once
  if (!exact) amount = reduceDamage(amount, whole_party);
  if (whole_party)
    removeHealthBroken(amount);
  else
    removeHealth(amount);

  // Read after the loss, so the hit that fells a member shows "down" in place of its number, as
  // does a hit on one already lying.
  if (chara->getHealth() <= 0)
    statusMessage("msg", "down", tint, true);
  else
    statusMessage("damage", amount, tint, true);
  hurt_timer = 0;
  battle.shakeCamera(4);
  // is_down is up to date here, since removing health has run checkHealth; the defeat pose is not
  // replaced.
  if (!defending && !is_down) showHurtPose(battle);
}

void PartyBattler::showHurtPose(Battle& battle) {
  // May come late or twice: it hides the overlay only while hurting is still set, and down_ and
  // setSleeping_ clear that flag to keep their own pose.
  const Function recover = closure([this] {
    if (std::exchange(hurting, false)) toggleOverlay(false);
  });
  // A hit wakes the sleeper without setSleeping, as the hurt pose takes over the overlay anyway.
  sleeping = false;
  hurting = true;
  showPose("battle/hurt", recover);
  // A pose without frames gets half a second from the battle's timer instead.
  if (!overlay_sprite || !overlay_sprite->anim_frames) battle.timer->after(0.5, recover);
}

void PartyBattler::removeHealth_(double amount) {
  // One already down loses only a quarter: a hit of 40 takes -20 to -30. loseHealth would set it
  // back to minus half.
  if (chara->getHealth() <= 0)
    chara->setHealth(chara->getHealth() - utils::round(amount / 4));
  else
    loseHealth(amount, *chara);
  checkHealth();
}

void PartyBattler::removeHealthBroken_(double amount) {
  // The first member's maximum measures the fall of everyone here: with 160, whoever drops lies at
  // -80, whatever their own maximum.
  PartyMember* leader = game().party[1];
  loseHealth(amount, leader ? *leader : *chara);
  checkHealth();
}

// Whoever falls lies at minus half of the maximum of `measure`.
void PartyBattler::loseHealth(double amount, PartyMember& measure) {
  chara->setHealth(chara->getHealth() - amount);
  // The size of the last hit doesn't matter: from 30 health, a hit of 30 and one of 200 end at the
  // same value.
  if (chara->getHealth() <= 0) chara->setHealth(utils::round(-measure.getStat("health") / 2));
}

void PartyBattler::heal_(double amount, Tint sparkle_color, bool show_up) {
  Assets->stopAndPlaySound("power");
  amount = std::floor(amount);
  chara->setHealth(chara->getHealth() + amount);
  // Kept from before checkHealth, which may revive, so that "up" is shown only when this heal
  // raised the member.
  const bool was_down = is_down;
  checkHealth();
  flash();

  const double most = chara->getStat("health");
  if (chara->getHealth() >= most) {
    chara->setHealth(most);
    statusMessage("msg", "max");
  } else if (!show_up)
    statusMessage("heal", amount, heal_color);
  else if (was_down != is_down)
    statusMessage("msg", "up");

  if (sparkle_color)
    sparkle(sparkle_color->r, sparkle_color->g, sparkle_color->b);
  else
    sparkle();
}

void PartyBattler::checkHealth_() {
  const bool fallen = chara->getHealth() <= 0;
  if (fallen && !is_down)
    down();
  else if (!fallen && is_down)
    revive();
}

void PartyBattler::down_() {
  is_down = true;
  // Clearing hurting keeps a pending recover from hiding the defeat pose.
  sleeping = hurting = false;
  showPose("battle/defeat");
  dropAction();
  ownBattle().checkGameOver();
}

void PartyBattler::revive_() {
  is_down = false;
  toggleOverlay(false);
}

void PartyBattler::setSleeping_(bool asleep) {
  // Without a change nothing is done, and one who is down can't fall asleep.
  if (asleep == sleeping || (asleep && is_down)) return;
  sleeping = asleep;
  if (!asleep) return toggleOverlay(false);
  hurting = false;  // or the end of that pose would hide this one
  if (!showPose("battle/sleep")) showPose("battle/defeat");
  dropAction();
}

void PartyBattler::dropAction() {
  // A member who falls or dozes off loses the action chosen for the turn.
  if (action) ownBattle().removeAction(ownBattle().getPartyIndex(chara->id));
}

// --- looks

bool PartyBattler::showPose(const char* animation, const Function& after) {
  // Switched on first, as the overlay sprite is needed next. The answer false lets setSleeping_
  // try another pose.
  toggleOverlay(true);
  return overlay_sprite && animate(*overlay_sprite, animation, after);
}

std::string PartyBattler::getHeadIcon_() {
  // The order is the priority: sleep hides defence, which hides the action's icon; the hurt head
  // shows only when none of them applies.
  if (sleeping) return "sleep";
  if (defending) return "defend";
  if (action)
    if (const Word icon = action.get().to<BattleAction>("a battler's action").icon()) return *icon;
  return hurting ? "head_hurt" : "head";
}

void PartyBattler::resetSprite_() { setAnimation("battle/idle"); }

void PartyBattler::setSprite_(Any texture, Number speed, std::optional<bool> loop, Function after) {
  sprite->setSprite(texture);
  playSprite(speed, loop, after);
}

void PartyBattler::setActSprite_(Any texture, double ox, double oy, Number speed, std::optional<bool> loop,
                                 Function after) {
  setCustomSprite(texture, ox, oy, speed, loop, after);

  // The light joins the parent, so its corner is worked out from the battler's position, taken as
  // the bottom centre: width 40, ox 5 and scale 2 put it 30 left of x.
  const double left = x - (actor->getWidth().value_or(0) / 2 - ox) * drawn_scale;
  const double top = y - (actor->getHeight().value_or(0) - oy) * drawn_scale;
  FlashFade* light = script::make<FlashFade>(texture, left, top);
  light->setScale(scale_x, scale_y);
  parent->addChild(*light);

  // Both pictures are taken before either is a part of the battler.
  AfterImage* near = script::make<AfterImage>(this, 0.5);
  AfterImage* far = script::make<AfterImage>(this, 0.6);
  near->physics->speed_x = 2.5;
  far->physics->speed_x = 5;
  addChild(*near);
  addChild(*far);
  far->setLayer(near->layer - 1);
}

DamageNumber* PartyBattler::statusMessage_(Word kind, Any arg, Tint tint, bool kill) {
  DamageNumber* number = BASE(Battler, statusMessage)(0, height / 2, kind, arg, tint, kill);
  if (number) number->y -= 4;
  return number;
}

FlashFade* PartyBattler::flash_(Sprite* flashing, Number offset_x, Number offset_y, Number flash_layer) {
  // Without a sprite given, the one now showing flashes, so the light fits the current pose.
  return BASE(Battler, flash)(flashing ? flashing : getActiveSprite(), offset_x, offset_y, flash_layer);
}

// --- each tick

void PartyBattler::update_() {
  actor->onBattleUpdate(this);
  for (Item* item : chara->getEquipment()) item->onBattleUpdate(this);
  updateShake();
  updateDarkness();
  BASE(Battler, update)();
}

// It is knocked 10 pixels back, and returns in two steps.
void PartyBattler::updateShake() {
  constexpr double frames = 15;
  sprite->x = 0;
  if (hurt_timer > frames) return;
  // A timer below 2 gives -10, below 4 gives -5, and from 4 on 0. hurt_ restarts it by setting it
  // to 0.
  sprite->x = -10 + 5 * std::floor(std::min(hurt_timer / 2, 2.0));
  hurt_timer += DTMULT;
}

void PartyBattler::updateDarkness() {
  constexpr double darkest = 15;
  const Battle* battle = game().battle;
  const bool aimed_at = isTargeted();
  target_sprite->visible =
      aimed_at && battle && battle->state == Battle::State::ENEMYDIALOGUE && game().getConfig("targetSystem");
  // While aimed at, the member keeps the shade it has. Otherwise it takes 15 frames to darken
  // fully and 5 to brighten again.
  if (!aimed_at)
    darken_timer =
        should_darken ? utils::approach(darken_timer, darkest, DTMULT) : utils::approach(darken_timer, 0, 3 * DTMULT);
  // At the darkest, 15, this is 0.5: half brightness, never black.
  const double brightness = 1 - darken_timer / (2 * darkest);
  darken_fx->setColor(brightness, brightness, brightness);
}

void PartyBattler::draw_() {
  BASE(Battler, draw)();
  actor->onBattleDraw(this);
}

SCRIPT_CLASS(PartyBattler, Battler) {}
