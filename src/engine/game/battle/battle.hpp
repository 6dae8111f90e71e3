// One battle, from the party's slide out of the overworld to its return. Game:encounter makes it and keeps it in
// Game.battle; the Encounter scripts it through its hooks.
//
// A turn goes through these states:
//   ACTIONSELECT and its menus   each member chooses; the choices wait in `character_actions`
//   ACTIONS                      acts, then spells, items and spares, group by group in `current_actions`
//   ATTACKING, ACTIONSDONE       the attack bars
//   ENEMYDIALOGUE, DIALOGUEEND   the enemies speak; with none left, VICTORY and TRANSITIONOUT
//   DEFENDINGBEGIN, DEFENDING, DEFENDINGEND   arena, soul and waves
//
// "Frames" are thirtieths of a second. A "party index" is a position in `party`.
#pragma once

#include "engine/game/battle/battlerecords.hpp"
#include "engine/objects/object.hpp"
#include "script/keyed.hpp"
#include "utils/geometry.hpp"

class ActionBox;
class Arena;
class ArenaMask;
class AttackBox;
class BattleCutscene;
class BattleUI;
class Battler;
class Character;
class ChaserEnemy;
class Encounter;
class EnemyBattler;
class Item;
class MusicHandler;
class PartyBattler;
class Soul;
class Sound;
class SpeechBubble;
class TensionBar;
class Timer;
class Wave;
struct EnemyAct;

class Battle : public Object {
  SCRIPT_MEMBERS(Battle)

 public:
  ENUM(State, NONE, TRANSITION, INTRO, ACTIONSELECT, MENUSELECT, ENEMYSELECT, XACTENEMYSELECT, PARTYSELECT, ACTIONS,
       BATTLETEXT, SHORTACTTEXT, ATTACKING, ACTIONSDONE, ENEMYDIALOGUE, DIALOGUEEND, DEFENDINGBEGIN, DEFENDING,
       DEFENDINGEND, VICTORY, TRANSITIONOUT, CUTSCENE)
  // The reasons that the engine gives for a change of state. The first five tell what a menu was opened for.
  ENUM(Reason, ATTACK, ACT, SPELL, ITEM, SPARE, CANCEL, INTRO, DONTPROCESS, BATTLETEXT, SHORTACTTEXT, CUTSCENE,
       WAVEENDED)
  // A text or a scene that has come over what the battle was doing.
  struct Interruption : Table {
    KEY(Function, text)       // what follows it, until it is read
    KEY(Any, scene)           // until it ends
    KEY(Function, follow_up)  // what its end has called, if that moves the battle on itself
    KEY(bool, finished)       // that has finished the action: the battle goes on once its jobs are done
    KEY(int, jobs)            // of the timer, before it was called
    KEY(Function, next)       // of the lowest: what the battle does once all is over, else it does as before

    // What lies beneath: the battle's state, and the one whose work it had begun last. That is an earlier one where a
    // hook came before the work, or has refused it.
    KEY(State, state)
    KEY(Any, reason)
    KEY(State, begun)
  };
  using MaybeAction = std::optional<BattleAction>;
  using MemberIds = std::optional<Array<std::string>>;
  using Point = std::optional<utils::Point>;

  // --- who takes part, and the battle's own things (battle.cpp)

  static constexpr int most_party_battlers = 3;  // the first of the party

  FIELD(Ref<Encounter>, encounter){this};
  FIELD(Value, encounter_context){this};  // what started it; a ChaserEnemy's group hears of its beginning and its end
  FIELD(List<PartyBattler>, party){this};
  FIELD(List<EnemyBattler>, enemies){this};  // who left stays here until the next update
  FIELD(List<Any>, enemies_index){this};     // the rows of the enemy menu: an enemy, or false where one left
  FIELD(List<EnemyBattler>, enemies_to_remove){this};
  FIELD(List<EnemyBattler>, defeated_enemies){this};

  // What the victory will pay.
  FIELD(double, money) = 0;
  FIELD(double, xp) = 0;
  FIELD(bool, used_violence) = false;

  FIELD(Ref<Timer>, timer){this};
  FIELD(Ref<ArenaMask>, mask){this};  // its children are seen inside the arena only
  FIELD(Ref<BattleUI>, battle_ui){this};
  FIELD(Ref<TensionBar>, tension_bar){this};
  FIELD(Ref<MusicHandler>, music){this};
  FIELD(bool, resume_world_music) = false;
  FIELD(Ref<Sound>, ui_move){this};
  FIELD(Ref<Sound>, ui_select){this};
  FIELD(Ref<Sound>, spare_sound){this};

  METHOD(init) void init_();
  METHOD(createPartyBattlers) virtual void createPartyBattlers_();
  METHOD(postInit) virtual void postInit_(State state, Any encounter);  // an Encounter or its id
  METHOD(showUI) virtual void showUI_();
  METHOD(returnToWorld) virtual void returnToWorld_();
  void callOff();
  void onRemove_(Object* parent) override;
  bool canDeepCopy_() override { return false; }

  METHOD(getPartyIndex) virtual std::optional<int> getPartyIndex_(Any id);
  METHOD(getPartyBattler) virtual PartyBattler* getPartyBattler_(Any id);
  METHOD(getActiveParty) virtual std::vector<PartyBattler*> getActiveParty_();  // those who aren't down
  METHOD(getEnemyBattler) virtual EnemyBattler* getEnemyBattler_(Any id);       // the first one with that id
  METHOD(parseEnemyIdentifier) virtual EnemyBattler* parseEnemyIdentifier_(std::string id);  // "moth:2": the second
  METHOD(getEnemyFromCharacter) virtual EnemyBattler* getEnemyFromCharacter_(Any character);
  METHOD(getActiveEnemies) virtual std::vector<EnemyBattler*> getActiveEnemies_();
  METHOD(removeEnemy) virtual void removeEnemy_(EnemyBattler& enemy, bool defeated = false);       // at the next update
  METHOD(resetEnemiesIndex) virtual void resetEnemiesIndex_(std::optional<bool> reset_xact = {});  // closes the gaps
  EnemyBattler* enemyInRow(int row) const;  // of the enemy menu; null where there is none

  // --- the slide in and out (battletransition.cpp)

  FIELD(bool, transitioned) = false;    // whether it began with the slide
  FIELD(double, transition_timer) = 0;  // 0 in the overworld, 10 in the battle; also the fade of the background
  FIELD(double, afterimage_count) = 0;
  FIELD(double, intro_timer) = 0;                       // frames
  FIELD(List<Point>, party_beginning_positions){this};  // by party index, as is the next
  FIELD(List<Point>, battler_targets){this};
  FIELD(script::Keyed<Point>, enemy_beginning_positions){this};  // enemy to point
  // Who is hidden in the overworld meanwhile: member id to character, enemy to character.
  FIELD(script::Keyed<Character*>, party_world_characters){this};
  FIELD(script::Keyed<Character*>, enemy_world_characters){this};

  METHOD(updateTransition) virtual void updateTransition_();
  METHOD(updateIntro) virtual void updateIntro_();
  METHOD(updateTransitionOut) virtual void updateTransitionOut_();

  // --- states (battlestates.cpp; the rewards in battlevictory.cpp)

  FIELD(State, state) = State::NONE;
  FIELD(Value, state_reason){this};       // a Reason; for DEFENDINGBEGIN also a list of the waves to run
  FIELD(std::string, substate) = "NONE";  // during ACTIONS, the type of the action that began last
  FIELD(Value, substate_reason){this};
  FIELD(bool, started) = false;  // panel and music have come, with the first choice
  bool over = false;             // won or left, perhaps by a script in the middle of a turn

  // Stores the state first and does its work then. That work may set another state, whose change is complete, and
  // reported to the encounter, before the outer one goes on.
  METHOD(setState) virtual void setState_(State state, Any reason = {});
  METHOD(getState) virtual State getState_() { return state; }
  METHOD(onStateChange) virtual void onStateChange_(State old, State next);
  METHOD(setSubState) virtual void setSubState_(std::string state, Any reason = {});
  METHOD(onSubStateChange) virtual void onSubStateChange_(std::string old, std::string next);
  bool reasonIs(Reason reason) const { return state_reason.get() == Any(reason); }

  bool isChoosing() const;  // a member's action, in one of the menus

  // --- texts and scenes that interrupt them (battleinterruptions.cpp)

  // A script may show a text, begin a scene or end the battle in any hook. So whatever the battle does by itself after
  // one goes through goOn: it is dropped where the battle is over, and waits for the end of a text or a scene.
  void goOn(const Function& step);
  void goOnTo(State next, Any reason = {});
  void onceFree(const Function& step);  // as goOn, also where the battle is over
  // Calls hooks that may fail, say because a scene does that they begin. Where the mod handles errors itself, the
  // battle then goes on with this step, for nobody else would.
  Any callOr(const Function& step, const std::function<Any()>& hooks);
  bool isInterrupted();
  bool isSpeaking();
  // Lays the scene on what the battle does. One that runs beside a turn holds the battle up only while it speaks.
  void interrupt(BattleCutscene& scene, bool beside_turn = false);
  void endInterruption(const Interruption& ended);
  Any followUp(Interruption ended, const Function& step, const Rest& arguments = {});
  std::optional<Interruption> layerOf(BattleCutscene& scene);
  bool isCovered(const Interruption& one);
  bool isTextStanding();

  // --- turns (battleturns.cpp)

  FIELD(double, turn_count) = 0;
  FIELD(int, current_selecting) = 0;  // the party index of who chooses; 0 while nobody does
  FIELD(bool, seen_encounter_text) = false;
  // For the cancel key: who has chosen, and a copy of `character_actions` from after each choice.
  FIELD(List<int>, selected_character_stack){this};
  FIELD(List<Array<MaybeAction>>, selected_action_stack){this};

  METHOD(nextTurn) virtual void nextTurn_();
  METHOD(getEncounterText) virtual Any getEncounterText_();
  METHOD(setSelectedParty) virtual void setSelectedParty_(std::optional<int> index = {});
  METHOD(nextParty) virtual void nextParty_();
  METHOD(previousParty) virtual void previousParty_();
  METHOD(startProcessing) virtual void startProcessing_();
  METHOD(checkGameOver) virtual void checkGameOver_();

  // --- choosing and undoing (battlequeue.cpp)

  FIELD(List<MaybeAction>, character_actions){this};  // by party index, with gaps: until processing takes them
  FIELD(List<RegisteredXAction>, xactions){this};

  // Commits a choice, and hands the turn on if it is that of the member who chooses. `data` is the menu's entry or
  // another BattleChoice; the keys of `extra` are written over those of the action.
  METHOD(pushAction)
  virtual void pushAction_(std::string type, Any target = {}, std::optional<Table> data = {},
                           std::optional<int> character_id = {}, std::optional<Table> extra = {});
  METHOD(pushForcedAction)  // which the player can't undo
  virtual void pushForcedAction_(PartyBattler& battler, std::string type, Any target = {},
                                 std::optional<Table> data = {}, std::optional<Table> extra = {});
  METHOD(commitAction)  // for the member and for their helpers
  virtual void commitAction_(PartyBattler& battler, std::string type, Any target = {}, std::optional<Table> data = {},
                             std::optional<Table> extra = {});
  METHOD(commitSingleAction) virtual void commitSingleAction_(BattleAction action);  // takes the tension and the item
  METHOD(removeAction) virtual void removeAction_(std::optional<int> character_id);  // with those of the helpers
  METHOD(removeSingleAction) virtual void removeSingleAction_(BattleAction action);
  METHOD(hasAction) virtual bool hasAction_(std::optional<int> character_id);
  // For an enemy's onAct: the act of `battler` makes the member `user` cast a spell (or its id) for nothing.
  METHOD(powerAct) virtual void powerAct_(Any spell, PartyBattler& battler, std::string user, Any target = {});
  METHOD(registerXAction)
  virtual void registerXAction_(std::string party, std::string name, std::optional<std::string> description = {},
                                Number tp = {});

  // --- performing (battleactions.cpp)

  FIELD(List<BattleAction>, current_actions){this};  // the group that is being performed
  FIELD(int, current_action_index) = 1;
  FIELD(script::Keyed<bool>, processed_action){this};  // a set: those of this turn that are finished
  FIELD(Value, processing_action){this};               // the one that is under way, or false
  FIELD(List<BattleAction>, short_actions){this};
  // A finish that waits for the act's text to be read.
  FIELD(bool, should_finish_action) = false;
  FIELD(Held<BattleAction>, on_finish_action){this};
  FIELD(Held<Array<std::string>>, on_finish_keep_animation){this};

  METHOD(processCharacterActions) virtual void processCharacterActions_();  // the next group, or the attacks
  // A type: all actions of it begin together. A list of types: the first action of any of them. Whether any began.
  METHOD(processActionGroup) virtual bool processActionGroup_(Any group);
  METHOD(tryProcessNextAction) virtual void tryProcessNextAction_();  // safe at any time
  METHOD(beginAction) virtual void beginAction_(BattleAction action);
  METHOD(processAction) virtual Any processAction_(BattleAction action);  // true: done. Else it is finished later.
  // Shows what a member is about to do, and does it at the end of the animation.
  void announce(PartyBattler& battler, const std::string& animation, const Any& text, const Function& perform);
  METHOD(retargetEnemy) virtual EnemyBattler* retargetEnemy_();
  // Without an action, the current one. The members in `keep_animation` play no end animation. A group is over when
  // all its actions are finished and all end animations have ended.
  METHOD(finishAction) virtual void finishAction_(MaybeAction action = {}, MemberIds keep_animation = {});
  METHOD(markAsFinished)  // the same; but during a text, once that is read
  virtual void markAsFinished_(MaybeAction action = {}, MemberIds keep_animation = {});
  METHOD(finishActionBy) virtual void finishActionBy_(PartyBattler* battler);
  METHOD(finishAllActions) virtual void finishAllActions_();
  METHOD(allActionsDone) virtual bool allActionsDone_();
  METHOD(endActionAnimation)
  virtual void endActionAnimation_(PartyBattler& battler, BattleAction action, Function callback = {});
  METHOD(getCurrentAction) virtual MaybeAction getCurrentAction_();
  METHOD(getCurrentActing) virtual std::vector<BattleAction> getCurrentActing_();
  METHOD(getActionBy) virtual MaybeAction getActionBy_(PartyBattler* battler, bool ignore_current = false);
  METHOD(clearActionIcon) virtual void clearActionIcon_(PartyBattler* battler = nullptr);

  // --- the party's attacks (battleattacks.cpp)

  FIELD(List<PartyBattler>, attackers){this};
  // Who is still to strike: with an attack bar, and without.
  FIELD(List<PartyBattler>, normal_attackers){this};
  FIELD(List<PartyBattler>, auto_attackers){this};
  FIELD(bool, attack_done) = false;       // no bar is open any more
  FIELD(bool, cancel_attack) = false;     // no enemy is left to hit
  FIELD(double, auto_attack_timer) = 0;   // frames
  FIELD(double, actions_done_timer) = 0;  // seconds until the enemies' turn

  METHOD(updateAttacking) virtual void updateAttacking_();
  METHOD(handleAttackingInput) virtual void handleAttackingInput_(std::string key);
  METHOD(resetAttackers) virtual void resetAttackers_();

  // --- texts, speech bubbles and cutscenes (battletexts.cpp). A text is a page or a list of pages.

  FIELD(Ref<BattleCutscene>, cutscene){this};
  FIELD(List<SpeechBubble>, enemy_dialogue){this};
  FIELD(double, textbox_timer) = 0;  // frames until the bubbles go on by themselves
  FIELD(bool, use_textbox_timer) = true;
  static constexpr double bubble_frames = 90;  // from which each page counts down

  // Once it is read the battle returns to the state of now. `post_func` is another state to go to, or a function
  // that answers true if it has moved the battle on itself.
  METHOD(battleText) virtual void battleText_(Any text, Any post_func = {});
  METHOD(setActText) virtual void setActText_(Any text, bool dont_finish = false);  // reading it finishes the act
  METHOD(shortActText) virtual void shortActText_(std::vector<std::string> lines);
  METHOD(updateShortActText) virtual void updateShortActText_();
  METHOD(infoText) virtual void infoText_(Any text = {});  // the state stays
  METHOD(advanceBoxes) virtual void advanceBoxes_();
  METHOD(hasCutscene) virtual bool hasCutscene_();
  METHOD(startCutscene) virtual BattleCutscene* startCutscene_(Rest arguments);  // (group, id, ...) or (script, ...)
  // Its script gets the acting battler and the target, and its end finishes the act. Or (script, dont_finish).
  METHOD(startActCutscene) virtual Any startActCutscene_(Any group, Any id = {}, bool dont_finish = false);

  // --- the enemies' turn: waves, arena and soul (battledefending.cpp)

  FIELD(List<Wave>, waves){this};
  FIELD(Ref<Arena>, arena){this};
  FIELD(Ref<Soul>, soul){this};
  FIELD(bool, finished_waves) = false;
  FIELD(double, wave_length) = 0;  // seconds, as is the next
  FIELD(double, wave_timer) = 0;
  FIELD(double, defending_begin_timer) = 0;  // frames

  METHOD(setWaves) virtual Any setWaves_(Array<Any> waves, bool allow_duplicates = false);  // ids or Wave objects
  METHOD(updateWaves) virtual void updateWaves_();
  METHOD(getSoulLocation) virtual Pair getSoulLocation_(bool always_origin = false);  // or where it would come from
  METHOD(spawnSoul) virtual void spawnSoul_(Number x = {}, Number y = {});
  METHOD(returnSoul) virtual void returnSoul_(bool dont_destroy = false);
  METHOD(swapSoul) virtual void swapSoul_(Soul& object);
  METHOD(checkSolidCollision) virtual Rest checkSolidCollision_(Target collider);  // true and the wall, or false
  Object* wallAt(Target collider);  // the same for native code: the arena, a solid, or null

  // --- whom the enemies hit (battletargets.cpp). A target is a party index, a PartyBattler, "ANY" or "ALL".

  METHOD(randomTargetOld) virtual Any randomTargetOld_();  // a battler; "ALL" if all are down
  METHOD(randomTarget) virtual Any randomTarget_();        // without the rule targetSystem, "ANY" for a battler
  METHOD(targetAll) virtual std::string targetAll_();
  METHOD(targetAny) virtual std::string targetAny_();
  METHOD(target) virtual Any target_(Any target);
  METHOD(getPartyFromTarget) virtual Any getPartyFromTarget_(Any target);  // a list; takes a member's id too
  METHOD(hurt) virtual Any hurt_(double amount, bool exact = false, Any target = {});  // the list of those hit, or nil
  METHOD(shakeCamera) virtual void shakeCamera_(Number x = {}, Number y = {}, Number friction = {});

  // --- menus and keys (battlemenus.cpp)

  FIELD(List<BattleMenuItem>, menu_items){this};
  FIELD(int, current_menu_x) = 1;
  FIELD(int, current_menu_y) = 1;  // also the row in the lists of enemies and of the party
  FIELD(int, selected_enemy) = 1;  // the row that was confirmed last
  // What is being aimed.
  FIELD(Held<BattleMenuItem>, selected_spell){this};
  FIELD(Held<BattleMenuItem>, selected_item){this};
  FIELD(Held<ChosenXAction>, selected_xaction){this};

  METHOD(clearMenuItems) virtual void clearMenuItems_();
  METHOD(addMenuItem)
  virtual std::optional<BattleMenuItem> addMenuItem_(BattleMenuItem item);  // a copy with all defaults filled in
  METHOD(getItemIndex) virtual int getItemIndex_();
  METHOD(isValidMenuLocation) virtual bool isValidMenuLocation_();
  METHOD(canSelectMenuItem) virtual bool canSelectMenuItem_(BattleMenuItem item);
  std::optional<BattleMenuItem> hoveredItem();
  METHOD(getTargetForItem)  // or for a spell: whom it is used on when nobody is asked
  virtual Any getTargetForItem_(Any item, Any default_ally = {}, Any default_enemy = {});
  METHOD(isHighlighted) virtual bool isHighlighted_(Battler* battler);
  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key);
  METHOD(handleActionSelectInput) virtual void handleActionSelectInput_(std::string key);

  // --- every tick (battleframe.cpp)

  FIELD(double, offset) = 0;                 // the scroll of the grid
  FIELD(double, background_fade_alpha) = 0;  // the black over the background during the enemies' turn
  FIELD(bool, darkify) = false;              // the party is dimmed too

  void update_() override;
  void sortChildren_() override;
  void draw_() override;
  METHOD(drawBackground) virtual void drawBackground_();
  METHOD(drawDebug) virtual void drawDebug_();
  METHOD(debugPrintOutline)
  virtual void debugPrintOutline_(std::string text, double x, double y, std::optional<Color> color = {});
  METHOD(isWorldHidden) virtual bool isWorldHidden_();  // then the overworld is neither updated nor drawn

 private:
  static constexpr double transition_frames = 10;
  double fade() const { return transition_timer / transition_frames; }

  // battle.cpp
  void pauseWorldMusic();
  void addQueuedEnemies();
  void createPanel();
  void placeParty();
  void linkWorldEnemies();
  void link(EnemyBattler& enemy, Character& character);
  void eachChaser(const std::function<void(ChaserEnemy&, bool primary)>& visit);
  void showAgain(EnemyBattler& enemy);
  void giveWay();
  PartyBattler& member(int index) const;
  EnemyBattler* firstActiveEnemy();
  void dropRemovedEnemies();

  // battletransition.cpp
  void slideMember(int index, double progress);
  bool slideEnemy(EnemyBattler& enemy, double progress);
  void leaveAfterImages();
  void enterIntro();
  void enterTransitionOut();
  void withdraw(EnemyBattler& enemy);

  // battlestates.cpp
  State begun_ = State::NONE;  // the state whose work has begun last
  bool isEmptied();
  void winIfEmptied();
  void changeState(State old, State next);
  bool enter(State next);
  void resume(State next);
  static bool isPlaying(PartyBattler& battler, const std::string& animation);

  // battleinterruptions.cpp
  List<Interruption> interruptions_{this};  // the latest is the last
  std::vector<Interruption> layers() const { return Any::of(interruptions_).to<std::vector<Interruption>>(); }
  Interruption topLayer() const { return interruptions_[interruptions_.size()]; }
  Interruption newLayer() const;  // for what comes over the battle now
  Interruption lowestLayer() const { return interruptions_.empty() ? newLayer() : interruptions_[1]; }
  bool isUnderWay(const Interruption& one);
  bool isStanding(const Interruption& text);
  bool isFollowed();
  int countJobs() const;
  bool isAwaited();
  void comeBack();
  void goBackTo(const Interruption& ended);
  void updateInterruption();
  void endFollowUp();
  void watchFollowUp(const Interruption& ended);

  // battlevictory.cpp
  bool paid_ = false;         // since the last enemy left
  Value victory_text_{this};  // what it said about that
  void enterVictory();
  void leave();
  void celebrate(PartyBattler& battler);
  void helpUp(PartyBattler& battler);  // if it lies down
  void payRewards();
  Any victoryText();
  std::string growStronger();

  // battleturns.cpp
  bool isTurnHeld();
  void beginTurn();
  void beginChoice();
  void refreshBattlers();
  void standDown(PartyBattler& battler);
  int firstToChoose();
  void resetPanel();
  bool enterActionSelect();
  void open();
  void restoreEncounterText();
  void announceChooser(bool undo);
  int nextToChoose();

  // battlequeue.cpp
  int indexOf(PartyBattler& battler);
  std::vector<int> helpers(int actor, const MemberIds& ids);
  bool isForced(int index) const;
  bool isBound(int index) const;
  double tensionWithout(const std::vector<int>& members) const;
  void reserveItem(PartyBattler& battler, BattleAction& action, Item& item);
  void releaseItem(PartyBattler& battler, const BattleAction& action, Item& item);
  std::vector<lua_Integer> placesTaken(const Any& storage, const BattleAction& except) const;
  void returnUnusedItem(const BattleAction& action);
  void dropQueue();
  void restoreChoices(Array<MaybeAction> snapshot);
  void showSoulShine();

  // battleactions.cpp
  void enterActions();
  std::vector<Any> actionOrder();
  std::vector<BattleAction> currentGroup() const;
  void perform(const BattleAction& action);
  bool keepAim(BattleAction action);
  bool isKnown(const BattleAction& act);
  bool isShortAct(const BattleAction& action);
  bool performAct(PartyBattler& battler, const BattleAction& action);
  static constexpr double patience = 5, short_patience = 1.5;  // seconds
  double seconds_without_end = 0;
  void watchAct();
  bool standsStill();
  bool goesOnByItself();
  void performShortActs();
  void performSpell(PartyBattler& battler, const BattleAction& action);
  void performItem(PartyBattler& battler, const BattleAction& action);
  void performSpare(PartyBattler& battler, const BattleAction& action);
  void performDefend(PartyBattler& battler);
  Function finisher(const BattleAction& action);
  bool isFinished(const BattleAction& action) const;
  void wrapUp(const BattleAction& action, const MemberIds& keep_animation);
  ActionBox* boxOf(PartyBattler& battler);

  // battleattacks.cpp
  void enterAttacking();
  void gatherAttackers();
  void finishForsakenActions();
  void attackWith(AttackBox& box, double points);
  void startAutoAttack();
  void resumeAttack();
  void dismissSpentAttackers();
  void stopStrayBolts();
  void updateActionsDone();
  void swing(PartyBattler& battler, const BattleAction& action);
  void strike(PartyBattler& battler, BattleAction action);
  struct HeldBlow : Table {  // by a text or a scene
    KEY(BattleAction, action)
    KEY(Any, battler)  // whom a script may take out of the party meanwhile
    KEY(bool, in_vain)
  };
  List<HeldBlow> held_blows_{this};
  bool holdsBlows();
  bool hasFallen();
  void stopBlowsOnFallen();
  bool canLand(const HeldBlow& blow);
  void landBlows();

  // battletexts.cpp
  bool hasText() const;
  void clearText();
  void enterEnemyDialogue();
  void openDialogue();
  void openBubbles();
  void updateEnemyDialogue();
  void dropDialogue();
  void enterDialogueEnd();
  void updateCutscene();

  // battledefending.cpp
  bool waves_exit_follows_ = false;  // they have ended, and stay in the list until the arena has closed
  bool enterDefendingBegin();
  void assignWave(const Any& wave);
  void openArena();
  void updateDefendingBegin();
  void enterDefending();
  bool closeArena();
  void removeArena();
  void endWaves(bool then_next_turn);
  Object* findWall(const Target& mover);

  // battletargets.cpp
  std::vector<PartyBattler*> targetable() const;
  void markAllAsTargets();
  PartyBattler* battlerNamed(const Any& aim) const;
  Any pickVictim();

  // battlemenus.cpp
  void enterMenuSelect();
  void handleMenuKey(const std::string& key);
  void moveDownInMenu();
  void confirmMenu(const BattleMenuItem& item);
  void cancelMenu();
  bool pushAimed(const Any& aim);
  void stopAiming();
  EnemyBattler* selectableEnemy() const;
  bool seekEnemy(int step);
  bool enterEnemySelect();
  void handleEnemyKey(const std::string& key);
  void chooseEnemy(EnemyBattler& enemy);
  void pushXAction(EnemyBattler& enemy);
  void listActs(EnemyBattler& enemy);
  bool isOffered(const EnemyAct& act);
  void enterPartySelect();
  void handlePartyKey(const std::string& key);
  void handleDebugKey(const std::string& key);
  void hideSoulFromBullets();

  // battleframe.cpp
  bool isRunning() const;
  void updateState();
  void updateDarkness();
  void darken(bool dark);
};
