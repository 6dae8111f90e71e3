// Whoever stands in a battle: the base of EnemyBattler and PartyBattler. It shows an actor at twice its size, with its
// position between the feet, and pops the numbers, stamps and bubbles that concern it.
#pragma once

#include "engine/game/common/alert.hpp"
#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class Actor;
class Battle;
class ColorMaskFX;
class DamageNumber;
class FlashFade;
class RecruitMessage;
class SpeechBubble;
class Sprite;

class Battler : public Object {
  SCRIPT_MEMBERS(Battler)

 public:
  using Word = std::optional<std::string>;
  using Tint = std::optional<Color>;
  static constexpr double drawn_scale = 2;

  FIELD(Ref<Actor>, actor){this};
  FIELD(Ref<Sprite>, sprite){this};  // the actor's; a plain one for an enemy without an actor
  // Passing poses show on this one, so that the other keeps its animation. Only one of the two is visible.
  FIELD(Ref<Sprite>, overlay_sprite){this};

  FIELD(Value, action){this};    // what the battle has queued for a party member
  FIELD(double, hit_count) = 0;  // messages of this turn: each stands above the one before

  FIELD(Ref<ColorMaskFX>, highlight){this};  // pulses while a menu points at the battler
  FIELD(double, flash_timer) = 0;
  FIELD(bool, last_highlighted) = false;

  FIELD(Held<utils::Point>, dialogue_offset){this};  // of its bubbles
  FIELD(Word, dialogue_bubble);                      // their style; else the rule speechBubble
  FIELD(Ref<SpeechBubble>, bubble){this};            // the current one

  FIELD(double, alert_timer) = 0;  // frames left
  FIELD(Ref<Sprite>, alert_icon){this};
  FIELD(Held<Function>, alert_callback){this};

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});

  Battle& ownBattle();  // also once that is over: a script may have ended it in the middle of a blow

  // --- looks

  METHOD(setActor) virtual void setActor_(Any actor, std::optional<bool> use_overlay = {});  // or an id
  METHOD(toggleOverlay) virtual void toggleOverlay_(std::optional<bool> overlay = {});
  METHOD(getActiveSprite) virtual Sprite* getActiveSprite_();
  Sprite& activeSprite();  // an error where there is none
  METHOD(setAnimation) virtual bool setAnimation_(Any animation, Function callback = {});  // whether the actor has it
  // A picture from outside the actor's folder; `speed` is seconds a frame.
  METHOD(setCustomSprite)
  virtual void setCustomSprite_(Any texture, Number ox = {}, Number oy = {}, Number speed = {},
                                std::optional<bool> loop = {}, Function after = {});

  // --- effects

  METHOD(flash)
  virtual FlashFade* flash_(Sprite* flashing = nullptr, Number offset_x = {}, Number offset_y = {}, Number layer = {});
  METHOD(alert) virtual Sprite* alert_(Number duration = {}, AlertOptions options = {});  // seconds
  METHOD(sparkle) virtual void sparkle_(Number r = {}, Number g = {}, Number b = {});

  // Pops a DamageNumber at a point of the battler; with `kill` it clears the others away. Enemies and party members
  // declare both of these anew, without the point.
  METHOD(statusMessage)
  DamageNumber* statusMessage_(Number x, Number y, Word type = {}, Any arg = {}, Tint color = {}, bool kill = false);
  METHOD(recruitMessage) RecruitMessage* recruitMessage_(Number x, Number y, Word type = {});

  // --- speech

  // A text or a list of pages, with a SpeechBubble's options. The battler's style is written into those.
  METHOD(spawnSpeechBubble) virtual SpeechBubble* spawnSpeechBubble_(Any text, Table options = {});
  EMPTY_HOOK(onBubbleSpawn)   // (bubble)
  EMPTY_HOOK(onBubbleRemove)  // (bubble)
  void closeBubble(SpeechBubble& closed);

  void update_() override;

  // Whether the sprite has such an animation. A plain sprite knows none by name.
  static bool animate(Sprite& sprite, const Any& animation, const Function& callback = {});

 protected:
  static constexpr Color heal_color{0, 1, 0};

  void playSprite(Number speed, std::optional<bool> loop, const Function& after);  // unless it has directions

 private:
  void updateHighlight();
};
