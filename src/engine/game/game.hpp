// The running game, which scripts know as Game: the state that the engine is in while a mod is played. It owns the
// stage with the world, a battle or a shop on it, and everything that a save file keeps. Leaving a mod puts a new one
// in its place.
//
// Wherever a party member is asked for as Any, it may be given as the object or by its id.
#pragma once

#include <array>

#include "engine/game/common/data/flags.hpp"
#include "utils/colors.hpp"

class Battle;
class DarkInventory;
class Fader;
class GameOver;
class Inventory;
class Legend;
class LightInventory;
class Map;
class MusicHandler;
class Object;
class PartyMember;
class Recruit;
class Shop;
class Stage;
class World;
struct SaveRecord;  // saverecord.hpp

class GameState : public Flags {
  SCRIPT_MEMBERS(GameState)

 public:
  ENUM(State, OVERWORLD, BATTLE, SHOP, GAMEOVER, LEGEND, EXIT)

  // --- the scene, its life and its frame (game.cpp)

  FIELD(State, state) = State::OVERWORLD;  // who gets the keys
  FIELD(Ref<Stage>, stage){this};          // this and the next two are new after every load
  FIELD(Ref<World>, world){this};
  FIELD(Ref<Fader>, fader){this};  // above everything else
  FIELD(Ref<Battle>, battle){this};
  FIELD(Ref<Shop>, shop){this};
  FIELD(Ref<GameOver>, gameover){this};
  FIELD(Ref<Legend>, legend){this};
  FIELD(Ref<MusicHandler>, music){this};  // for mods: the world, battles and shops have their own
  FIELD(Value, border){this};             // a Border, or the id of one
  FIELD(Value, previous_state){this};     // of the engine

  FIELD(bool, started) = false;           // false during a load: a change of worlds converts nothing then
  FIELD(bool, lock_movement) = false;     // the player stands still, and the world takes no keys
  bool enters_legend = false;             // the screen fades into one
  bool leaves_legend = false;             // the player gets the keys back once the screen is clear
  FIELD(bool, key_repeat) = false;        // whether a held key reaches the state's object again and again
  FIELD(bool, is_new_file) = false;       // whether the last load began without a save
  FIELD(bool, died_once) = false;         // set by the game over; no load resets it
  FIELD(bool, nothing_warn) = false;      // until the first tick after a load that finds something to play
  FIELD(double, max_followers) = 10;      // how many the player's trail is long enough for
  FIELD(double, old_soul_inv_timer) = 0;  // the soul's invulnerability, from one wave to the next

  // Scenes, blocks, chasers and legends lock the movement for a while, and give it back here. A scene, or the way into
  // a legend, goes on holding the player whoever else ends.
  void unlockMovement();

  METHOD(init) void init_();
  METHOD(clear) void clear_();
  // (previous), (previous, slot, name, fade) or (previous, save record, slot, fade)
  METHOD(enter) void enter_(Any previous = {}, Any save = {}, Any name = {}, Any fade = {});
  METHOD(leave) void leave_();
  METHOD(getBorder) Any getBorder_() { return border; }
  METHOD(setBorder) void setBorder_(Any border, double time = 1);
  METHOD(returnToMenu) void returnToMenu_();  // after a fade
  void leaveMod();  // at once: for the menu, or for a restart where the mod asks for a hardReset
  // What the stage may show, with the state in which it gets the keys.
  struct Scene {
    State state;
    Object* object;  // null while there is none
    MusicHandler* music;
  };
  std::array<Scene, 5> scenes() const;
  Scene sceneWithKeys() const;  // without an object in the states that mods make up
  METHOD(getActiveMusic) MusicHandler* getActiveMusic_() { return sceneWithKeys().music; }
  MusicHandler* soundingMusic();  // of what is on top, or what goes on beneath it where that brings no music of its own
  // Battles, shops and legends may lie on top of each other and end in any order. Whoever ends calls settleState: what
  // is on top then gets the keys, unless the game is over or left.
  State stateOnTop();
  void settleState();
  METHOD(update) void update_();
  METHOD(draw) void draw_();
  METHOD(onKeyPressed) void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(onKeyReleased) void onKeyReleased_(std::string key);
  METHOD(onWheelMoved) void onWheelMoved_(double x, double y);

  // --- what a file keeps, and the rules (gamesaves.cpp). Flags are the base's.

  FIELD(double, chapter) = 2;  // whose rules the game follows
  FIELD(std::string, save_name) = "PLAYER";
  FIELD(double, save_level) = 2;   // what previews show
  FIELD(int, save_id) = 1;         // the slot of the running file
  FIELD(bool, owns_slot) = false;  // whether that slot holds this very game, not another one
  FIELD(double, playtime) = 0;     // seconds
  FIELD(double, money) = 0;
  FIELD(double, lw_money) = 2;  // of the light world
  FIELD(double, xp) = 0;
  FIELD(double, level_up_count) = 0;
  FIELD(double, default_equip_slots) = 48;  // for weapons and for armours, in dark inventories made from now on
  FIELD(Ref<Inventory>, inventory){this};   // of the world that the party is in
  FIELD(Ref<LightInventory>, light_inventory){this};  // each as it was last left
  FIELD(Ref<DarkInventory>, dark_inventory){this};
  FIELD(Value, quick_save){this};  // the record that a game over goes back to

  struct SavePreview : Table {
    KEY(std::string, name)
    KEY(double, level)
    KEY(double, playtime)
    KEY(std::string, room_name)
  };
  METHOD(getSavePreview) SavePreview getSavePreview_();
  // Where the party will stand: (marker), (x, y), ({x, y}), or nothing for the map's "spawn". The record holds the
  // game's own flags and lists: copy it to keep it.
  METHOD(save) SaveRecord save_(Any x = {}, Any y = {});
  METHOD(load) void load_(Any data = {}, std::optional<int> slot = {}, bool fade = false);  // no data: a new file
  METHOD(saveQuick) void saveQuick_(Any x = {}, Any y = {});
  METHOD(loadQuick) void loadQuick_(bool fade = false);  // the slot's file, where there is no quick save
  double addFlag_(Any name, double amount = 1) override;

  // A rule of the game, as the mod says, else as its chapter has it: if (game().getConfig("mercyBar")) ...
  METHOD(getConfig) Any getConfig_(std::string key, bool merge = false, bool deep_merge = false);

  // --- the party, recruits, followers and tension (gameparty.cpp)

  FIELD(List<PartyMember>, party){this};   // the leader first
  FIELD(Value, party_data){this};          // every member there is, by id
  FIELD(Value, recruits_data){this};       // every recruit there is, by id
  FIELD(List<Any>, temp_followers){this};  // who else comes along to every map: an actor's id, or {id, place in line}
  FIELD(Number, tension) = 0;
  FIELD(Number, max_tension) = 100;

  METHOD(initPartyMembers) void initPartyMembers_();
  METHOD(initRecruits) void initRecruits_();
  METHOD(getPartyMember) PartyMember* getPartyMember_(Any id);
  PartyMember* findMember(const Any& member);  // null for an id that names none
  PartyMember& needMember(const Any& member);  // an error then
  METHOD(getRecruit) Recruit* getRecruit_(Any id);
  METHOD(getRecruits) std::vector<Recruit*> getRecruits_(bool include_incomplete = false, bool include_hidden = false);
  METHOD(hasRecruit) bool hasRecruit_(std::string id);

  METHOD(addPartyMember) PartyMember* addPartyMember_(Any member, std::optional<int> index = {});
  METHOD(removePartyMember) PartyMember* removePartyMember_(Any member);
  METHOD(setPartyMembers) void setPartyMembers_(Rest members);
  METHOD(hasPartyMember) Any hasPartyMember_(Any member);  // true or false; nil for an id that names none
  METHOD(movePartyMember) PartyMember* movePartyMember_(Any member, std::optional<int> index = {});
  METHOD(getPartyIndex) std::optional<int> getPartyIndex_(Any member);
  METHOD(checkPartyEquipped) std::tuple<bool, int> checkPartyEquipped_(std::string item_id);  // and in how many slots

  METHOD(getSoulPartyMember) PartyMember* getSoulPartyMember_();
  METHOD(getSoulColor) Color getSoulColor_();
  METHOD(getActLeader) PartyMember* getActLeader_();

  // These only keep the list: the world spawns. A follower is an actor's id or a character.
  METHOD(addFollower) void addFollower_(Any follower, std::optional<int> index = {});
  METHOD(removeFollower) void removeFollower_(Any follower);

  METHOD(giveTension) Number giveTension_(double amount);      // answers what was gained
  METHOD(removeTension) Number removeTension_(double amount);  // answers what was lost
  METHOD(setTensionPreview) void setTensionPreview_(double amount);
  METHOD(setTension) void setTension_(double amount, bool dont_clamp = false);
  METHOD(getTension) double getTension_() { return tension.value_or(0); }
  METHOD(setMaxTension) void setMaxTension_(Number amount) { max_tension = amount; }
  METHOD(getMaxTension) double getMaxTension_() { return max_tension.value_or(100); }

  // --- from the world to a battle, a shop, the game over, a legend or the other world (gametransitions.cpp)

  FIELD(bool, light) = false;                 // whether the party is in the light world
  FIELD(List<Any>, encounter_enemies){this};  // who goes into the next battle: a Character, or {enemy id, Character}

  std::vector<Inventory*> pockets() const;              // what the party carries here, and what it left in either world
  List<Inventory> with_gaps{this};                      // their lists close up once the tick and the scene are over
  METHOD(setLight) void setLight_(bool light = false);  // converts the inventory and every member
  METHOD(isLight) bool isLight_() { return light; }
  METHOD(convertToLight) void convertToLight_();
  METHOD(convertToDark) void convertToDark_();

  // An Encounter or its id. The transition is true (as when absent), false for the intro, or the battle's first state.
  // The enemy is one entry of encounter_enemies or the whole list; the context the chaser that began it.
  METHOD(encounter) void encounter_(Any encounter, Any transition = {}, Any enemy = {}, Any context = {});
  METHOD(setupShop) void setupShop_(Any shop);  // a Shop or its id: made ready, not entered
  // The options say where leaving it leads. Without any, a shop that is entered from another one leads where that did.
  METHOD(enterShop) void enterShop_(Any shop, Any options = {});
  METHOD(gameOver) void gameOver_(Number x = {}, Number y = {});  // where on the screen the soul breaks
  METHOD(fadeIntoLegend) void fadeIntoLegend_(Any cutscene, Any legend_options = {}, Any fade_options = {});
  METHOD(startLegend) void startLegend_(Any cutscene, Any options = {});
  Fader& activeFader();  // the world's, which stands still while a battle or a shop hides the world: then the game's

 private:
  static constexpr const char* phone_item = "cell_phone";
  static constexpr const char* phone_flag = "has_cell_phone";

  static Any borderId(const Any& border);
  void tellPresence();
  void updateExit();
  void updateReturnFromLegend();
  void startLate();
  void settleInventories(bool in_scene = false);
  void leaveIfEmpty();
  void putMenuAway();

  // The steps of a load, in their order
  void buildStage(bool fade);
  void loadValues(const SaveRecord& record);
  void loadParty(const SaveRecord& record);
  void formParty(const Rest& members);
  void dropMissingFollowers();  // whose actors are gone since the game was saved
  void loadInventories(const SaveRecord& record);
  void settleIn(bool light_world, const SaveRecord& record);
  void helpPartyUp();
  void convertMembers(bool to_light);
  void equipNewFile();
  void arrive(Map& map, const SaveRecord& record);
  void beginNewFile();
};

// The one that runs now.
GameState& game();
