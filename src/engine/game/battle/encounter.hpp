// Sets up one battle and scripts it: its enemies, its text and music, and hooks for each step of a turn. Content
// derives a class for each battle, whose init sets the fields and adds the enemies.
//
// It isn't an object of the tree: the battle calls it. One instance serves one battle, and may be asked afterwards how
// that went.
#pragma once

#include "utils/colors.hpp"

class EnemyBattler;
class Soul;

class Encounter : public script::Instance {
  SCRIPT_MEMBERS(Encounter)

 public:
  using Pair = std::tuple<double, double>;

  FIELD(std::optional<std::string>, id);
  FIELD(Value, text){this};                              // of the first turn, and where no enemy has one
  FIELD(Value, music){this};                             // an id; without one the world's music plays on
  FIELD(bool, background) = true;                        // the moving grid, in place of the world
  FIELD(bool, hide_world) = false;                       // also without the grid
  FIELD(bool, default_xactions) = false;                 // spell menus begin with the X-Action; the rule partyActions
  FIELD(bool, no_end_message) = false;                   // no victory text
  FIELD(List<EnemyBattler>, queued_enemy_spawns){this};  // added before the battle, which takes them over
  FIELD(Held<Array<EnemyBattler*>>, defeated_enemies){this};  // once the battle has returned to the world

  METHOD(init) void init_();

  // An id or an enemy; what follows the place goes to the enemy's init. Without a place the enemies line up.
  METHOD(addEnemy) virtual EnemyBattler* addEnemy_(Any enemy, Number x = {}, Number y = {}, Rest arguments = {});

  // --- the course of a battle. Where "true" is named, that answer takes the step over: the battle leaves it out.

  EMPTY_HOOK(onBattleInit)       // all is set up. True: no change to the first state
  EMPTY_HOOK(onBattleStart)      // the intro begins
  EMPTY_HOOK(onBattleEnd)        // the victory text has been read
  EMPTY_HOOK(onTurnStart)        // before the enemies' and the members'
  EMPTY_HOOK(onTurnEnd)          // before each turn but the first. True: it doesn't begin
  EMPTY_HOOK(onActionsStart)     // everybody has chosen. True: no "ACTIONS"
  EMPTY_HOOK(onActionsEnd)       // true: no "ENEMYDIALOGUE" yet; it is asked again in the next tick
  EMPTY_HOOK(onCharacterTurn)    // (battler, undo): a member begins to choose
  EMPTY_HOOK(beforeStateChange)  // (old, new). True: nothing of the new state's work is done
  EMPTY_HOOK(onStateChange)      // (old, new), after that work
  EMPTY_HOOK(onGameOver)         // everybody is down. True: the game goes on
  EMPTY_HOOK(onReturnToWorld)    // (the world's characters that fought)
  METHOD(onDialogueEnd) virtual void onDialogueEnd_();  // begins the defending phase
  METHOD(onWavesDone) virtual void onWavesDone_();      // ends it

  // --- the player's keys. True: the press does nothing else.

  EMPTY_HOOK(onActionSelect)  // (battler, button)
  EMPTY_HOOK(onMenuSelect)    // (state reason, item, can_select)
  EMPTY_HOOK(onMenuCancel)    // (state reason, item)
  EMPTY_HOOK(onEnemySelect)   // (state reason, row), as the next three
  EMPTY_HOOK(onEnemyCancel)
  EMPTY_HOOK(onPartySelect)
  EMPTY_HOOK(onPartyCancel)

  // --- what the battle asks

  // The arguments of startCutscene, for a scene in place of the enemies' bubbles.
  METHOD(getDialogueCutscene) virtual Rest getDialogueCutscene_() { return {}; }
  EMPTY_HOOK(getVictoryMoney)                                // (money): an answer replaces it, as in the next two
  EMPTY_HOOK(getVictoryXP)                                   // (experience)
  EMPTY_HOOK(getVictoryText)                                 // (text, money, experience)
  METHOD(getEncounterText) virtual Any getEncounterText_();  // from the second turn on
  METHOD(getNextWaves) virtual Array<Any> getNextWaves_();   // ids or waves
  METHOD(getPartyPosition) virtual Pair getPartyPosition_(int index);
  METHOD(getSoulColor) virtual Color getSoulColor_();
  METHOD(getSoulSpawnLocation) virtual Pair getSoulSpawnLocation_();  // on the screen: whence the soul comes
  METHOD(createSoul) virtual Soul* createSoul_(Number x = {}, Number y = {}, std::optional<Color> color = {});

  EMPTY_HOOK(update)
  EMPTY_HOOK(drawBackground)  // (fade): behind the battle's objects; `fade` goes from 0 to 1 as the battle appears
  EMPTY_HOOK(draw)            // (fade): in front of them

  HOOK(onGlowshardUse)  // (item, user): the text of that item in this battle
  HOOK(onManualUse)     // the same

  // --- afterwards

  METHOD(getDefeatedEnemies) virtual Array<EnemyBattler*> getDefeatedEnemies_();  // see their `done_state`

  // Flags of this kind of battle, saved with the game: the battle sets "done" and "violenced". Without an id it has
  // none.
  METHOD(setFlag) virtual void setFlag_(std::string name, Any value = {});
  METHOD(getFlag) virtual Any getFlag_(std::string name, Any otherwise = {});
  METHOD(addFlag) virtual double addFlag_(std::string name, Number amount = {});

  METHOD(canDeepCopy) virtual bool canDeepCopy_() { return false; }
};
