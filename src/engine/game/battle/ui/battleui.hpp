// The panel at the bottom of a battle: a strip with an action box for each party member, and below it the area for the
// encounter's text, the menus and the attack bars.
//
// It only shows and animates. The keys, the cursor and what the menus list belong to the battle.
#pragma once

#include "engine/objects/object.hpp"

class ActionBox;
class AttackBox;
class Choicebox;
class DialogueText;
class Textbox;
class Texture;

class BattleUI : public Object {
  SCRIPT_MEMBERS(BattleUI)

 public:
  FIELD(List<ActionBox>, action_boxes){this};  // in the party's order

  METHOD(init) void init_();  // for the running battle's encounter and party
  void update_() override;
  void draw_() override;
  METHOD(drawActionStrip) virtual void drawActionStrip_();
  METHOD(drawActionArena) virtual void drawActionArena_();

  // --- texts

  FIELD(Value, current_encounter_text){this};  // of this turn: it comes back whenever the player leaves a menu
  FIELD(Ref<Textbox>, encounter_text){this};
  FIELD(Ref<Choicebox>, choice_box){this};  // cutscenes show it in the text's place
  // for short acts that are answered together
  FIELD(Ref<DialogueText>, short_act_text_1){this};
  FIELD(Ref<DialogueText>, short_act_text_2){this};
  FIELD(Ref<DialogueText>, short_act_text_3){this};

  METHOD(clearEncounterText) virtual void clearEncounterText_();  // with its speaker, font and manners

  // --- sliding in and out

  FIELD(bool, shown) = false;  // or on its way in
  FIELD(bool, animation_done) = true;
  FIELD(bool, animate_out) = false;
  FIELD(double, animation_timer) = 0;  // in frames
  FIELD(double, animation_y) = 0;      // how far it has risen
  FIELD(double, animation_y_lag) = 0;  // a y that trails its own on the way out

  METHOD(transitionIn) virtual void transitionIn_();
  METHOD(transitionOut) virtual void transitionOut_();
  METHOD(getTransitionBounds) virtual Pair getTransitionBounds_();  // its y when hidden, and when shown

  // --- the attack

  FIELD(List<AttackBox>, attack_boxes){this};
  FIELD(bool, attacking) = false;  // until the last box has faded

  METHOD(beginAttack) virtual void beginAttack_();  // a box for each of the battle's normal_attackers
  METHOD(endAttack) virtual void endAttack_();
  void rewindBolts();  // so that none arrives sooner than the first one did at the beginning

  // --- the menus (battleuimenus.cpp)

  FIELD(Ref<Texture>, heart_sprite){this};
  FIELD(Ref<Texture>, arrow_sprite){this};
  FIELD(Ref<Texture>, sparestar){this};
  FIELD(Ref<Texture>, tiredmark){this};
  FIELD(double, xact_x_pos) = 0;  // the column of X-Actions in the list of enemies; long names push it right

  METHOD(resetXACTPosition) virtual void resetXACTPosition_();
  METHOD(drawState) virtual void drawState_();  // what the battle's state offers

 private:
  void makeRoom();
  void createTexts();
  void createActionBoxes();
  void startSlide(bool in);
  void updateSlide();
  void rise(double travel);
  void sink(double travel);
  bool haveAttackBoxesFaded();
  void removeAttackBoxes();
};
