// A scene inside a battle. The battle stands in "CUTSCENE" meanwhile, and goes back to its earlier state afterwards,
// unless callbacks were given to `after`: then those move it on. If the battle has left "CUTSCENE" by then, the scene
// runs beside it, and its end changes nothing there.
//
// A `chara` is a battler or an id for getCharacter. Where a method answers a Function, that is a condition for `wait`.
#pragma once

#include "engine/game/battle/battle.hpp"
#include "engine/game/common/alert.hpp"
#include "engine/game/common/boxes/textoptions.hpp"
#include "engine/game/common/cutscene.hpp"
#include "engine/objects/fader.hpp"

class BattleCutscene : public Cutscene {
  SCRIPT_MEMBERS(BattleCutscene)

 public:
  // Those of a SpeechBubble go too. With x or y the bubble stands there, and not beside its speaker.
  struct BubbleOptions : TextOptions {
    KEY(Function, after)  // when a bubble is over
    KEY(Any, line_callback)
  };
  struct ChoiceOptions : Table {
    KEY(Any, color)  // this and the next: a colour, or one for each choice
    KEY(Any, highlight)
    KEY(bool, wait, true)
  };

  FIELD(Battle::State, last_battle_state) = Battle::State::NONE;  // where its end leads
  FIELD(Held<Table>, changed_sprite){this};                       // a set: the battlers whose overlay it has shown
  FIELD(Held<Table>, move_targets){this};                         // battler to {x, y, speed}, for moveTo
  FIELD(Value, textbox_actor){this};                              // who speaks where `text` names nobody

  bool beside_turn = false;  // then only its words hold the battle up

  METHOD(init) void init_(Rest arguments);  // (group, id, ...), ("group.id", ...) or (script, ...)
  METHOD(update) void update_();
  METHOD(canEnd) bool canEnd_();
  METHOD(onEnd) void onEnd_();

  // --- who is there

  METHOD(getCharacter) Battler* getCharacter_(Any id);  // a party member before an enemy
  METHOD(getEnemies) std::vector<EnemyBattler*> getEnemies_(Any id);
  // Of the action that is being performed.
  METHOD(getUser) PartyBattler* getUser_();
  METHOD(getTarget) Any getTarget_();

  // --- poses, which show on the overlay sprite and last until the scene ends

  METHOD(setSprite) void setSprite_(Any chara, Any sprite, Number speed = {});  // seconds a frame
  METHOD(setAnimation) Function setAnimation_(Any chara, Any animation);
  METHOD(resetSprites) void resetSprites_();

  // --- motion. Speeds are pixels a frame; the slides take any object.

  METHOD(moveTo) Function moveTo_(Any chara, double x, double y, Number speed = {});  // each axis by itself
  METHOD(slideTo) Function slideTo_(Any object, double x, double y, Number time = {}, Any ease = {});
  METHOD(slideToSpeed) Function slideToSpeed_(Any object, double x, double y, Number speed = {});
  METHOD(shakeCharacter)
  Function shakeCharacter_(Any chara, Number x = {}, Number y = {}, Number friction = {}, Number delay = {});
  METHOD(shakeCamera) Function shakeCamera_(Number x = {}, Number y = {}, Number friction = {});
  METHOD(alert) std::tuple<Sprite*, Function> alert_(Any chara, Number duration = {}, AlertOptions options = {});
  METHOD(fadeOut) Function fadeOut_(Number time = {}, Fader::Options options = {});
  METHOD(fadeIn) Function fadeIn_(Number time = {}, Fader::Options options = {});

  // --- words. These wait for the player; with the option `wait = false` they answer a condition instead.

  METHOD(setSpeaker) void setSpeaker_(Any actor = {});  // an actor, its id, or a battler
  METHOD(text) script::Wait text_(Any text, Any portrait = {}, Any actor = {}, Any options = {});  // in the panel
  // In bubbles of a battler, a list of them, or all with an id. After the condition comes the list of the bubbles.
  METHOD(battlerText) script::Wait battlerText_(Any battlers, Any text, Table options = {});
  // Answers the number of the choice: left, right, top, bottom. After the condition comes the box.
  METHOD(choicer) script::Wait choicer_(std::vector<std::string> choices, ChoiceOptions options = {});
  METHOD(closeText) void closeText_();

 private:
  BattleUI& takePanel();
  void holdChoice();
  Battler& needBattler(const Any& chara);
  Object& needObject(const Any& object);
  Sprite& showOverlay(const Any& chara);
  void updateMoves();
};
