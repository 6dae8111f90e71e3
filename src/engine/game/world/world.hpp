// The overworld: game().world, new after every load. The map's layers and events, the party, the open menu and the
// boxes of cutscenes are its children. A change of maps removes all of them but those whose `persistent` is true.
//
// Each tick it tells the children which characters touch them, updates the map, the children in the order of their
// depth, the camera, and last the cutscene. A child that isn't `solid` is told by its hooks onCollide(character, DT),
// onEnter(character) and onExit(character), where it has them; one that is, is a wall.
//
// Where they are asked for as Any, party members and actors may be given as objects or by their ids, and a layer as a
// number, a name of WORLD_LAYERS, or the name of a layer of the map.
#pragma once

#include "engine/objects/object.hpp"

class Character;
class Fader;
class Follower;
class HealthBar;
class Map;
class MusicHandler;
class NPC;
class OverworldActionBox;
class OverworldSoul;
class PartyMember;
class Player;
class Rectangle;
class StateManager;
class Timer;
class WorldBullet;
class WorldCutscene;

class World : public Object {
  SCRIPT_MEMBERS(World)

 public:
  ENUM(State, GAMEPLAY, FADING, MENU)  // the player moves and triggers are touched only in the first

  // --- states, the frame, collision and the party's health (world.cpp)

  FIELD(State, state) = State::GAMEPLAY;  // changed by setState
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(Ref<Map>, map){this};  // at first an empty one without an id
  FIELD(Ref<MusicHandler>, music){this};
  FIELD(Ref<Object>, controller_parent){this};  // of the map's controllers
  FIELD(Ref<Fader>, fader){this};               // covers the world only
  FIELD(Ref<Timer>, timer){this};               // goes on through a change of maps, unlike the map's
  FIELD(double, door_delay) = 0;                // seconds until the player may move on after a door

  FIELD(bool, in_battle) = false;             // bullets fly on the map, because setBattle said so
  FIELD(bool, in_battle_area) = false;        // or because of where the player stands, who writes this every tick
  FIELD(double, battle_alpha) = 0;            // how much of that shows, from 0 to 1
  FIELD(Ref<Rectangle>, battle_fader){this};  // what darkens the map then
  FIELD(bool, encountering_enemy) = false;    // a chaser has caught the player: all others wait

  METHOD(init) void init_(Any map = {});
  METHOD(setState) void setState_(State state);
  EMPTY_HOOK(onStateChange)  // (old, new)
  METHOD(setBattle) void setBattle_(bool value) { in_battle = value; }
  METHOD(inBattle) bool inBattle_() { return in_battle || in_battle_area; }
  METHOD(onKeyPressed) void onKeyPressed_(std::string key);

  // The map's walls, with `enemy_check` those for enemies too, then the solid children.
  METHOD(getCollision) std::vector<Collider*> getCollision_(bool enemy_check = false);
  // Whether it touches one of them, and whose: the world's for a wall of the map.
  METHOD(checkCollision) std::tuple<bool, Object*> checkCollision_(Collider& collider, bool enemy_check = false);

  // For who moves pixel by pixel: while this lives, checkCollision tests that collider only against the walls that lie
  // within `length` of where it was at first.
  class Stride {
   public:
    Stride(World& world, Collider& moved, double length, bool enemy_check);
    ~Stride() { world_.stride_ = outer_; }
    Stride(const Stride&) = delete;
    std::vector<Collider*> touched() const;  // by the collider, where it is now

   private:
    friend class World;
    World& world_;
    const Stride* outer_;
    Collider* moved_;
    bool enemy_check_;
    std::vector<Collider*> walls_;
  };

  // The text goes before what the light world tells of it.
  METHOD(heal) void heal_(Any member, double amount, std::optional<std::string> text = {});
  // (member, amount), or (amount) for all. True if that member fell, or the whole party: that is a game over, unless
  // the map's onGameOver answers true.
  METHOD(hurtParty) bool hurtParty_(Any member, Number amount = {});

  void update_() override;
  void draw_() override;
  void sortChildren_() override;  // by layer, then by how far down they stand
  void onRemove_(Object* parent) override;
  bool canDeepCopy_() override { return false; }

  // --- maps (worldmaps.cpp). One is given as its id, a Map, its data, or nothing for an empty one.

  // Behind the map: a marker's name or x and y, then the facing, a callback that gets the new map, and arguments for
  // the map's constructor. The first that is absent ends them.
  METHOD(loadMap) void loadMap_(Any map = {}, Rest arrival = {});
  METHOD(mapTransition) void mapTransition_(Any map = {}, Rest arrival = {});  // the same behind a fade
  METHOD(setupMap) void setupMap_(Any map = {}, Rest arguments = {});          // without the party
  METHOD(shopTransition) void shopTransition_(Any shop, Any options = {});
  METHOD(fadeInto) void fadeInto_(Function callback = {});  // called in the dark; it has to end the state FADING
  // To a track, {track, volume, pitch}, or silence. With fade_out, another track only fades away and none begins.
  METHOD(transitionMusic) void transitionMusic_(Any next = {}, bool fade_out = false);
  METHOD(parseLayer) double parseLayer_(Any layer = {});  // the map's object layer, where it names none
  METHOD(getEvent) Object* getEvent_(Any id);             // these two ask the map
  METHOD(getEvents) Array<Object*> getEvents_(std::optional<std::string> name = {});

  // --- who is on the map (worldcharacters.cpp)

  FIELD(Ref<Player>, player){this};  // none before the first map, and where a mod took it away
  FIELD(Ref<OverworldSoul>, soul){this};
  FIELD(List<Follower>, followers){this};   // the first walks right behind the player
  FIELD(List<WorldBullet>, bullets){this};  // those that spawnBullet made, while they fly

  struct FollowerOptions : Table {
    KEY(Number, x)  // the player's place unless given
    KEY(Number, y)
    KEY(std::optional<int>, index)          // the place in line; the last unless given
    KEY(bool, temp, true)                   // false: it comes along to other maps, and is saved
    KEY(std::optional<std::string>, party)  // the id of the member that it stands for
  };

  METHOD(spawnPlayer) void spawnPlayer_(Rest arguments = {});  // (x, y, actor, party) or (marker, actor, party)
  // At a marker or {x, y}; with the game's party and its temp_followers, unless other lists are given.
  METHOD(spawnParty)
  void spawnParty_(Any marker = {}, std::optional<Array<Any>> party = {}, std::optional<Array<Any>> extra = {},
                   Any facing = {});
  METHOD(spawnFollower) Follower* spawnFollower_(Any follower, FollowerOptions options = {});  // or an actor
  METHOD(spawnNPC) NPC* spawnNPC_(Any actor, Number x = {}, Number y = {}, Any properties = {});
  // (bullet), (id, its arguments...) or (texture, x, y)
  METHOD(spawnBullet) WorldBullet* spawnBullet_(Any bullet = {}, Rest arguments = {});
  METHOD(spawnObject) Object* spawnObject_(Object& object, Any layer = {});

  METHOD(getCharacter) Character* getCharacter_(std::string id, int index = 1);  // by an actor's or a member's id
  METHOD(getPartyCharacter) Character* getPartyCharacter_(Any member);  // whoever stands for it or looks like it
  METHOD(getPartyCharacterInParty) Character* getPartyCharacterInParty_(Any member);  // the player or a follower

  METHOD(removeFollower) Follower* removeFollower_(Any follower);  // or its actor's id: it leaves the line, not the map
  METHOD(detachFollowers) void detachFollowers_();
  METHOD(attachFollowers) void attachFollowers_(Number return_speed = {});  // they walk back to their places
  METHOD(attachFollowersImmediate) void attachFollowersImmediate_();

  // --- menus, the health bar and the phone (worldmenus.cpp)

  FIELD(Ref<Object>, menu){this};  // one of the engine's, or any object that a mod opened
  FIELD(bool, can_open_menu) = true;
  FIELD(Ref<HealthBar>, healthbar){this};
  FIELD(std::optional<int>, current_selecting);  // the entry on which the light menu was last closed
  FIELD(List<Array<Any>>, calls){this};          // what the phone offers, each {name, cutscene}; not saved

  // The overworld's own unless one is given. Nothing opens during a cutscene or a battle on the map.
  METHOD(openMenu) Object* openMenu_(Object* menu = nullptr, Any layer = {});
  METHOD(createMenu) Object* createMenu_();
  METHOD(closeMenu) void closeMenu_();
  METHOD(afterMenuClosed) void afterMenuClosed_();
  void putMenuAway();    // one of its items leads somewhere else: a mod's own is there again afterwards
  bool isMenuCovered();  // by what its item has begun, or a scene's text or choice: it sees no keys then

  METHOD(showHealthBars) void showHealthBars_();  // in the dark world only
  METHOD(hideHealthBars) void hideHealthBars_();
  METHOD(getActionBox) OverworldActionBox* getActionBox_(Any member);
  METHOD(partyReact) void partyReact_(Any member, std::string text, Number display_time = {});  // seconds

  METHOD(registerCall) void registerCall_(std::string name, Any scene);
  METHOD(replaceCall) void replaceCall_(std::string name, int index, Any scene);
  METHOD(setCellFlag) void setCellFlag_(std::string scene, Any value = {});  // how often that call was made before
  METHOD(getCellFlag) Any getCellFlag_(std::string scene, Any otherwise = {});

  // --- cutscenes and the camera (worldcutscenes.cpp, worldcamera.cpp)

  FIELD(Ref<WorldCutscene>, cutscene){this};  // set only once its script has come to its first wait

  // A function, "group.name", or a group and a name; then the script's arguments. An error while another one runs.
  METHOD(startCutscene) WorldCutscene* startCutscene_(Any script, Rest arguments = {});
  METHOD(stopCutscene) script::Wait stopCutscene_();  // a script that stops itself never goes on
  METHOD(hasCutscene) bool hasCutscene_();
  bool isInCutscene();  // also in one that hasn't come to its first wait
  void forgetCutscene(const WorldCutscene& over);
  METHOD(isTextboxOpen) bool isTextboxOpen_();
  METHOD(showText) void showText_(Any text, Function after = {});  // or a list of texts; `after` gets the cutscene

  METHOD(getCameraTarget) Object* getCameraTarget_();  // the player, unless another target is on the stage
  METHOD(setCameraTarget) void setCameraTarget_(Object* target = nullptr);
  METHOD(setCameraAttached) void setCameraAttached_(bool attached_x, std::optional<bool> attached_y = {});
  METHOD(setCameraAttachedX) void setCameraAttachedX_(bool attached);
  METHOD(setCameraAttachedY) void setCameraAttachedY_(bool attached);
  METHOD(shakeCamera) void shakeCamera_(Number x = {}, Number y = {}, Number friction = {});

 private:
  void afterComponentClosed(Object& root);
  bool isMenuOfScene();
  void updateContacts();  // worldcollision.cpp, with the questions about walls
  void noticeLostMenu();
  void updateBattleFade();
  void updateCutscene();
  void handleGameplayKey(const std::string& key);
  void handleDebugKey(const std::string& key);
  void openDebugSaveMenu();
  void hurtMember(PartyMember& member, double amount);
  Map* makeMap(const Any& wanted, const Rest& arguments);
  void takeSizeOfMap();
  void resetBattle();
  void spawnSoul();
  void forgetRemovedBullets();
  static std::vector<Character*> characters();  // all on the game's stage
  static bool looksLike(Character& character, PartyMember& member);

  bool beginning_cutscene_ = false;
  int64_t menu_pressed_in_ = -1;  // the tick of the last press that a menu heard
  const Stride* stride_ = nullptr;
};

double worldLayer(const char* name);  // of WORLD_LAYERS
