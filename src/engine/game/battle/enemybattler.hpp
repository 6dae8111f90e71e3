// One enemy in a battle. Content derives a class for each kind, whose init sets the fields and registers the acts.
//
// Acts, mercy and the choices of a turn are in enemybattler.cpp; damage and the ways to leave in
// enemybattlerdefeat.cpp.
#pragma once

#include "engine/game/battle/battler.hpp"

class Encounter;
class PartyBattler;
class Recruit;
class Texture;

// One entry of an enemy's ACT menu.
struct EnemyAct : script::Table {
  using Word = std::optional<std::string>;

  KEY(std::string, name)
  KEY(Word, description)
  KEY(Word, character)                                   // the only party member who is offered it
  KEY(std::optional<script::Array<std::string>>, party)  // ids of those who take part
  KEY(double, tp, 0)
  KEY(script::Any, highlight)  // a battler or several, in place of the enemy
  KEY(script::Any, icons)
  KEY(std::optional<Color>, color)
  KEY(bool, hidden)

  // The key `short`: its one line is shown together with those of the turn's other short acts.
  bool isShort() const { return bool((*this)["short"]); }
};

class EnemyBattler : public Battler {
  SCRIPT_MEMBERS(EnemyBattler)

 public:
  ENUM(DoneState, SPARED, PACIFIED, VIOLENCED, FROZEN, KILLED, DEFEATED)
  static constexpr const char* check_act = "检查";  // the first act of every enemy
  static constexpr double full_mercy = 100;

  FIELD(Word, id);  // also that of its recruit
  FIELD(std::string, name) = "Test Enemy";
  FIELD(Ref<Encounter>, encounter){this};
  FIELD(Number, target_x);  // its place, which it may still be sliding to
  FIELD(Number, target_y);
  static double arrivalX();  // whence it slides in, where no character of the overworld stood for it

  FIELD(double, max_health) = 100;
  FIELD(double, health) = 100;
  FIELD(double, attack) = 1;  // a bullet does five times as much, unless it has its own damage
  FIELD(double, defense) = 0;
  FIELD(double, money) = 0;  // paid however it leaves
  FIELD(double, experience) = 0;

  METHOD(init) void init_(Any actor = {}, std::optional<bool> use_overlay = {});
  void setActor_(Any actor, std::optional<bool> use_overlay = {}) override;
  // Also for an enemy without an actor; `speed` is seconds a frame.
  METHOD(setSprite)
  virtual void setSprite_(Any texture, Number speed = {}, std::optional<bool> loop = {}, Function after = {});
  void update_() override;
  bool canDeepCopy_() override { return false; }

  // --- in the list of enemies

  FIELD(bool, selectable) = true;
  FIELD(bool, disable_mercy) = false;  // its mercy bar is crossed out
  FIELD(std::string, comment);         // after the name
  FIELD(List<Texture>, icons){this};   // by slot, perhaps with gaps; the signs for spareable and tired take 1 and 2
  METHOD(getNameColors) virtual Any getNameColors_();  // a list, of which several make a gradient; or one, or none

  // --- acts. `party` is an id, a list of ids or "all".

  FIELD(List<EnemyAct>, acts){this};
  FIELD(Value, check){this};  // a text, or a list of pages

  METHOD(registerAct)
  virtual std::optional<EnemyAct> registerAct_(std::string name, Word description = {}, Any party = {}, Number tp = {},
                                               Any highlight = {}, Any icons = {});
  METHOD(registerShortAct)
  virtual std::optional<EnemyAct> registerShortAct_(std::string name, Word description = {}, Any party = {},
                                                    Number tp = {}, Any highlight = {}, Any icons = {});
  METHOD(registerActFor)
  virtual void registerActFor_(Word character, std::string name, Word description = {}, Any party = {}, Number tp = {},
                               Any highlight = {}, Any icons = {});
  METHOD(registerShortActFor)
  virtual void registerShortActFor_(Word character, std::string name, Word description = {}, Any party = {},
                                    Number tp = {}, Any highlight = {}, Any icons = {});
  METHOD(removeAct) virtual void removeAct_(std::string name);
  METHOD(getAct) virtual std::optional<EnemyAct> getAct_(Word name);

  METHOD(onActStart) virtual void onActStart_(PartyBattler* battler, Word name = {});
  // Performs an act, and answers its text or pages. Without an answer the act runs until the content finishes it.
  // Overrides pass the names that they don't know on to this one, which answers the check and the X-Action.
  METHOD(onAct) virtual Any onAct_(PartyBattler* battler, Word name);
  EMPTY_HOOK(onShortAct)  // (battler, name): its one line, where several short acts meet; a lone one goes to onAct
  EMPTY_HOOK(onCheck)     // (battler)
  METHOD(getXAction)
  virtual std::optional<std::string> getXAction_(PartyBattler* battler = nullptr);  // the name of that act
  METHOD(isXActionShort) virtual bool isXActionShort_(PartyBattler* battler = nullptr);

  // --- mercy

  FIELD(double, mercy) = 0;         // at 100 it can be spared
  FIELD(double, spare_points) = 0;  // the mercy of a SPARE that comes too early
  FIELD(bool, auto_spare) = false;
  FIELD(bool, tired) = false;             // sleep spells spare it
  FIELD(double, tired_percentage) = 0.5;  // the share of its health at which a hit tires it

  METHOD(setTired) virtual void setTired_(bool tired = false);
  METHOD(addMercy) virtual void addMercy_(double amount);
  METHOD(canSpare) virtual bool canSpare_();
  METHOD(spare) virtual void spare_(bool pacify = false);
  METHOD(onMercy) virtual bool onMercy_(PartyBattler* battler = nullptr);  // a SPARE: whether it succeeded
  METHOD(getSpareText) virtual Any getSpareText_(PartyBattler& battler, bool success = false);
  METHOD(onSpareable) virtual void onSpareable_();
  METHOD(onSpared) virtual void onSpared_();
  METHOD(mercyFlash) virtual void mercyFlash_(Tint color = {});

  // --- each turn. The overrides are used once.

  FIELD(Value, text){this};  // a list of texts for the battle's box
  FIELD(Value, low_health_text){this};
  FIELD(Value, tired_text){this};
  FIELD(Value, spareable_text){this};
  FIELD(double, low_health_percentage) = 0.5;
  FIELD(Value, dialogue){this};  // a list of what it may say: each a text or a list of pages
  FIELD(Value, dialogue_override){this};
  FIELD(Value, waves){this};  // a list of ids
  FIELD(Value, wave_override){this};
  FIELD(Value, selected_wave){this};   // of this turn: waves find their attackers by it
  FIELD(Value, current_target){this};  // whom its bullets hurt: "ANY", "ALL" or a party battler

  METHOD(getEncounterText) virtual Any getEncounterText_();
  METHOD(getEnemyDialogue) virtual Any getEnemyDialogue_();
  METHOD(getTarget) virtual Any getTarget_();
  METHOD(getNextWaves) virtual Any getNextWaves_();  // a list to choose from
  METHOD(selectWave) virtual Any selectWave_();
  EMPTY_HOOK(onTurnStart)
  EMPTY_HOOK(onTurnEnd)  // true: the next turn doesn't begin

  // --- damage

  FIELD(double, hurt_timer) = 0;           // seconds left in the hurt pose; below 0 it stays
  FIELD(List<Sprite>, dmg_sprites){this};  // the slashes that play over it
  FIELD(Held<utils::Point>, dmg_sprite_offset){this};

  // on_defeat(enemy, amount, battler) stands in for onDefeat. `attacked` tells onDodge that a real attack did nothing.
  METHOD(hurt)
  virtual void hurt_(double amount, PartyBattler* battler = nullptr, Function on_defeat = {}, Tint color = {},
                     std::optional<bool> show_status = {}, std::optional<bool> attacked = {});
  METHOD(heal) virtual void heal_(double amount);
  METHOD(checkHealth)
  virtual void checkHealth_(Function on_defeat = {}, Number amount = {}, PartyBattler* battler = nullptr);
  METHOD(getAttackDamage) virtual double getAttackDamage_(double damage, PartyBattler& battler, double points);
  METHOD(getAttackTension) virtual double getAttackTension_(double points);
  METHOD(getDamageSound) virtual Word getDamageSound_() { return {}; }  // else "damage"
  METHOD(onHurt) virtual void onHurt_(Number damage = {}, PartyBattler* battler = nullptr);
  METHOD(onHurtEnd) virtual void onHurtEnd_();
  EMPTY_HOOK(onDodge)  // (battler, attacked)

  METHOD(statusMessage) DamageNumber* statusMessage_(Word type = {}, Any arg = {}, Tint color = {}, bool kill = false);
  METHOD(recruitMessage) RecruitMessage* recruitMessage_(Word type = {});

  // --- leaving

  FIELD(bool, exit_on_defeat) = true;  // false: beaten or spared it stays, and the content ends the battle
  FIELD(bool, can_freeze) = true;
  FIELD(bool, defeated) = false;                // it has run away
  FIELD(std::optional<DoneState>, done_state);  // how it left; none while it is active

  METHOD(forceDefeat) virtual void forceDefeat_(Number amount = {}, PartyBattler* battler = nullptr);
  METHOD(onDefeat) virtual void onDefeat_(Number damage = {}, PartyBattler* battler = nullptr);
  METHOD(onDefeatRun) virtual void onDefeatRun_(Number damage = {}, PartyBattler* battler = nullptr);
  METHOD(onDefeatFatal) virtual void onDefeatFatal_(Number damage = {}, PartyBattler* battler = nullptr);
  METHOD(freeze) virtual void freeze_();
  // Every way of leaving ends here: it pays, and wins or loses the recruit. The object stays until it is removed.
  METHOD(defeat) virtual void defeat_(std::optional<DoneState> reason = {}, bool violent = false);

  METHOD(isRecruitable) virtual Any isRecruitable_();        // its recruit, if it has one
  METHOD(getRecruitStatus) virtual Any getRecruitStatus_();  // spares so far; true: it has joined; false: lost
  METHOD(setRecruitStatus) virtual void setRecruitStatus_(Any status);

  // --- flags of this kind of enemy, saved with the game

  METHOD(setFlag) virtual void setFlag_(std::string name, Any value = {});
  METHOD(getFlag) virtual Any getFlag_(std::string name, Any otherwise = {});
  METHOD(addFlag) virtual double addFlag_(std::string name, Number amount = {});

 private:
  bool hasLeft();
  void showMercy(double amount);
  void fadeAway();
  void vanish(ColorMaskFX& mask);
  void loseRecruit();
  void advanceRecruit();
  Recruit& recruit();
};
