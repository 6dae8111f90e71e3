/*
 * Builds what a battler shows of itself and pops up the effects and speech around it. setActor has
 * to run before the sprite is needed, since animations and flashes stop with a script error where
 * there is none. Stars, numbers and stamps are added to the battler's parent and bubbles to the
 * battle, so none of them is a child of the battler itself. Once a tick the highlight and the
 * alert are brought up to date before the base class updates.
 */
#include "engine/game/battle/battler.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawfx/colormaskfx.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/effects/healsparkle.hpp"
#include "engine/game/effects/recruitmessage.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/timer.hpp"
#include "script/trace.hpp"
#include "utils/random.hpp"

void Battler::init_(Number x, Number y, Number width, Number height) {
  BASE(Object, init)(x, y, width, height);
  layer = ::layer("BATTLE_LAYERS", "battlers");
  setOrigin(0.5, 1);
  setScale(drawn_scale);
  dialogue_offset = utils::Point{0, 0};
  // The effect stays attached from here on with no strength, so updateHighlight only has to change
  // its amount.
  highlight = script::make<ColorMaskFX>();
  highlight->amount = 0;
  addFX(*highlight);
}

// Falls back on the game's current battle when the parent isn't one, so one of the two has to
// exist.
Battle& Battler::ownBattle() {
  Battle* own = script::castTo<Battle>(parent);
  return own ? *own : *game().battle;
}

// --- looks

void Battler::setActor_(Any given, std::optional<bool> use_overlay) {
  actor = Actor::from(given);
  setSize(actor->getWidth(), actor->getHeight());
  if (sprite) removeChild(*sprite);
  if (overlay_sprite) removeChild(*overlay_sprite);

  sprite = actor->createSprite();
  addChild(*sprite);
  // Cleared before the early return: without an overlay the field would still point to the removed
  // sprite, and getActiveSprite could return that.
  overlay_sprite = nullptr;
  // Only an explicit false goes without the overlay; an argument left out still makes one.
  if (use_overlay == false) return;
  overlay_sprite = actor->createSprite();
  overlay_sprite->visible = false;
  addChild(*overlay_sprite);
}

void Battler::toggleOverlay_(std::optional<bool> overlay) {
  if (!overlay_sprite) return;
  // Without an argument the two swap: if the sprite is visible now, the overlay takes its place,
  // and the other way round.
  const bool shown = overlay.value_or(sprite->visible);
  overlay_sprite->visible = shown;
  sprite->visible = !shown;
}

Sprite* Battler::getActiveSprite_() { return overlay_sprite && overlay_sprite->visible ? overlay_sprite : sprite; }

// The error names the script that forgot the sprite, not the one that hurts the battler much later.
static Sprite& neededSprite(Sprite* sprite, const Battler& battler) {
  if (!sprite)
    script::failInLine(script::lineOfMethod(script::Any(&battler), "init"),
                       "this battler has no sprite yet: call self:setActor(\"...\") in its init");
  return *sprite;
}

Sprite& Battler::activeSprite() { return neededSprite(getActiveSprite(), *this); }

// An actor's sprite decides itself whether it knows the animation. A plain one takes anything but
// a name; for a name the callback runs at once, so that whoever waits for the end still goes on.
bool Battler::animate(Sprite& animated, const Any& animation, const Function& callback) {
  if (script::castTo<ActorSprite>(&animated)) return animated.setAnimation(animation, callback).value_or(false);
  if (!animation.isText()) {
    animated.setAnimation(animation);
    return true;
  }
  if (callback) callback(animated);
  return false;
}

bool Battler::setAnimation_(Any animation, Function callback) {
  return animate(neededSprite(sprite, *this), animation, callback);
}

void Battler::setCustomSprite_(Any texture, Number ox, Number oy, Number speed, std::optional<bool> loop,
                               Function after) {
  if (ActorSprite* of_actor = script::castTo<ActorSprite>(sprite))
    of_actor->setCustomSprite(texture, ox, oy);
  else
    sprite->setSprite(texture);
  playSprite(speed, loop, after);
}

// Without a speed, or with a directional actor sprite, nothing is played and `after` is not handed
// on.
void Battler::playSprite(Number speed, std::optional<bool> loop, const Function& after) {
  const ActorSprite* of_actor = script::castTo<ActorSprite>(sprite);
  if (speed && !(of_actor && of_actor->directional)) sprite->play(*speed, loop, after);
}

// --- effects

FlashFade* Battler::flash_(Sprite* flashing, Number offset_x, Number offset_y, Number flash_layer) {
  Sprite& source = flashing ? *flashing : neededSprite(sprite, *this);
  return script::castTo<FlashFade>(source.flash(offset_x, offset_y, flash_layer));
}

Sprite* Battler::alert_(Number duration, AlertOptions options) { return Alert(*this).show(duration, options); }

void Battler::sparkle_(Number r, Number g, Number b) {
  constexpr int rounds = 4, each_round = 2;
  const auto scatter = [this](Tint tint) {
    // The parent is checked for each star, since the battler may have left between two rounds.
    for (int i = 0; parent && i < each_round; ++i) {
      // x is the middle and y the feet, so a width of 40 scatters stars up to 40 to either side,
      // and they only go upwards from y.
      const double across = (utils::random() - 0.5) * width * drawn_scale;
      const double up = utils::random() * height * drawn_scale;
      HealSparkle* star = script::make<HealSparkle>(x + across, y - up);
      if (tint) star->setColor(tint->r, tint->g, tint->b);
      parent->addChild(*star);
    }
  };
  // The tint counts only if all three parts are given; with one missing the stars keep their own
  // colour.
  game().battle->timer->every(1.0 / 30, closure(scatter, r && g && b ? Tint({*r, *g, *b}) : Tint()), rounds);
}

DamageNumber* Battler::statusMessage_(Number at_x, Number at_y, Word kind, Any arg, Tint tint, bool kill) {
  constexpr double row = 20;
  const auto [left, top] = getRelativePos(at_x, at_y);
  // With two messages already counted the lift is 40, so the third stands at top - 20, where the
  // first stood at top + 20. One with `kill` takes the lowest row and isn't counted.
  const double lift = kill ? 0 : hit_count * row;
  DamageNumber* number = script::make<DamageNumber>(kind, arg, left + 4, top + row - lift, tint);
  number->kill_others = kill;
  if (parent) parent->addChild(*number);  // a spell may reach an enemy that has left
  if (!kill) hit_count += 1;
  return number;
}

RecruitMessage* Battler::recruitMessage_(Number at_x, Number at_y, Word kind) {
  const auto [left, top] = getRelativePos(at_x, at_y);
  RecruitMessage* stamp = script::make<RecruitMessage>(kind, left, top - 40);
  if (parent) parent->addChild(*stamp);
  return stamp;
}

// --- speech

SpeechBubble* Battler::spawnSpeechBubble_(Any text, Table given) {
  Battle& battle = *game().battle;
  SpeechBubble::Options options{given};
  if (!options.style() && dialogue_bubble) options.style(dialogue_bubble);

  const bool right = options.right();
  const auto [edge, middle] = sprite->getRelativePos(right ? sprite->width : 0, sprite->height / 2, &battle);
  // The offset points inwards from either edge: an x of 10 gives edge + 10 on the left and edge -
  // 10 on the right.
  const utils::Point offset = dialogue_offset ? *dialogue_offset : utils::Point{0, 0};
  SpeechBubble* made =
      script::make<SpeechBubble>(text, edge + (right ? -offset.x : offset.x), middle + offset.y, options, this);
  // Set before the hook, so that onBubbleSpawn already finds the new bubble in the field.
  bubble = made;
  onBubbleSpawn(made);

  made->setCallback(closure([this](SpeechBubble& finished) { closeBubble(finished); }, made));
  made->setLineCallback(closure([](Battle& battle) { battle.textbox_timer = Battle::bubble_frames; }, battle));
  battle.addChild(*made);
  return made;
}

// The hook runs first, while the bubble is still in place and in the field.
void Battler::closeBubble(SpeechBubble& closed) {
  onBubbleRemove(closed);
  closed.remove();
  bubble = nullptr;
}

// --- each tick

void Battler::update_() {
  updateHighlight();
  Alert(*this).update();
  BASE(Object, update)();
}

void Battler::updateHighlight() {
  const bool highlighted = game().battle && game().battle->isHighlighted(this);
  if (highlighted) {
    flash_timer += DTMULT;
    highlight->setColor(1, 1, 1);
    // Swings between 0.2 and 1: 0.6 - 0.4 at a timer of 0, 0.6 + 0.4 at about 15.7, and back after
    // about 31.4.
    highlight->amount = 0.6 - 0.4 * std::cos(flash_timer / 5);
  } else if (last_highlighted) {
    // Done once, on the tick the highlight ends; the timer starts from 0 so that the next pulse
    // begins at its faintest.
    flash_timer = 0;
    highlight->amount = 0;
  }
  last_highlighted = highlighted;
}

SCRIPT_CLASS(Battler, Object) {}
