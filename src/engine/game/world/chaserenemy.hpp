// An enemy on the map, the object "enemy" of the map editor. It walks a path or paces until it sees the player, then
// gives chase; its touch begins a battle, whose outcome its whole group shares.
#pragma once

#include "engine/game/world/pathwalker.hpp"

class Encounter;

class ChaserEnemy : public PathWalker {
  SCRIPT_MEMBERS(ChaserEnemy)

 public:
  METHOD(init) void init_(Any actor, Number x = {}, Number y = {}, Table properties = {});
  bool isActive_() override;  // no longer after its own battle

  // --- pacing, without a path. Speeds are pixels a frame, timers count frames.

  ENUM(Pace, wander, randomwander, verticalswing, horizontalswing)

  FIELD(std::optional<Pace>, pace_type);
  FIELD(double, pace_timer) = 0;
  FIELD(double, spawn_x) = 0;
  FIELD(double, spawn_y) = 0;
  FIELD(List<std::string>, pace_marker){this};  // where it wanders
  FIELD(int, pace_index) = 1;                   // the next of them
  FIELD(double, pace_interval) = 24;            // its rest after each walk
  FIELD(double, pace_speed) = 4;
  FIELD(bool, pace_return) = true;  // it goes home after every marker, not only after the last
  FIELD(bool, wandering) = false;
  FIELD(bool, return_to_spawn) = false;  // the next walk leads home
  FIELD(double, swing_divisor) = 24;     // frames for a radian of the swing
  FIELD(double, swing_length) = 400;     // from one end to the other

  METHOD(paceMovement) virtual void paceMovement_();  // one tick; mods add their own types here

  // --- the chase

  ENUM(Chase, linear, multiplier, flee)

  FIELD(bool, can_chase) = false;
  FIELD(bool, chasing) = false;
  FIELD(double, chase_dist) = 200;  // how far it sees
  FIELD(Chase, chase_type) = Chase::linear;
  FIELD(double, chase_speed) = 9;
  FIELD(double, chase_init_speed) = 9;
  FIELD(Number, chase_accel);  // added in each frame; for "multiplier", the factor
  FIELD(Number, chase_max);    // from this speed on it gets no faster
  FIELD(double, chase_timer) = 0;

  METHOD(onAlerted) virtual void onAlerted_();          // it has just seen the player
  METHOD(chaseMovement) virtual void chaseMovement_();  // one tick; mods add their own types here

  // --- the battle

  FIELD(Value, encounter){this};  // or its id. None: it fights alone
  FIELD(Text, enemy);             // whom it stands for in the battle: "id", or "id:2" for the second of them
  FIELD(Value, group){this};
  FIELD(bool, encountered) = false;
  FIELD(bool, remove_on_encounter) = true;
  FIELD(bool, once) = false;  // after its battle the map never has it again

  METHOD(onCollide) virtual void onCollide_(Object* other = nullptr);
  METHOD(getGroupedEnemies) virtual std::vector<ChaserEnemy*> getGroupedEnemies_(bool include_self = false);
  // The battle calls these on the whole group. `primary` is true for the one that was touched.
  METHOD(onEncounterStart) virtual void onEncounterStart_(bool primary = false, Encounter* encounter = nullptr);
  METHOD(onEncounterTransitionOut)
  virtual void onEncounterTransitionOut_(bool primary = false, Encounter* encounter = nullptr);
  METHOD(onEncounterEnd) virtual void onEncounterEnd_(bool primary = false, Encounter* encounter = nullptr);

  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void update_() override;
  std::vector<std::string> getDebugInfo_() override;

 private:
  struct Options;
  void readLooks(const Options& options);
  void readPacing(const Options& options);
  void readChase(const Options& options);
  void wander();
  std::string takeNextMarker();
  bool seesPlayer();
  void noticePlayer();
  Any findEncounter();
  void beginBattle(const Any& found);
  void letGo();

  bool begins_battle_ = false;  // the horn sounds, and the player can't move
};
