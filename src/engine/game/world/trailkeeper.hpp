// What the player and its followers have in common: a state of movement, and a trail of where they have been.
//
// Scripts don't see this class. To them both derive from Character, and have these fields themselves.
#pragma once

#include "engine/game/world/character.hpp"

class StateManager;

// One moment of a trail.
struct TrailPoint : script::Table {
  KEY(double, x)
  KEY(double, y)
  KEY(double, time)  // on the clock of the trail
  KEY(std::optional<std::string>, facing)
  KEY(std::optional<std::string>, state)
  KEY(script::Any, state_args)  // the list with which that state was entered

  bool isAuto() const { return bool((*this)["auto"]); }  // the player moved by itself
};

// Whom a follower follows. A mod's own character can be one, by having these fields.
struct Leader : script::Table {
  explicit Leader(Character& character) : Table(Any::of(character)) {}

  KEY(std::optional<script::Array<TrailPoint>>, history)
  KEY(double, history_time, 0)
  KEY(std::optional<std::string>, state)
  KEY(script::Any, state_manager)
  KEY(double, last_move_x)
  KEY(double, last_move_y)
};

class TrailKeeper : public Character {
  SCRIPT_MEMBERS(TrailKeeper)

 public:
  ENUM(State, WALK, SLIDE)

  FIELD(State, state) = State::WALK;
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(List<TrailPoint>, history){this};  // the newest first
  FIELD(double, history_time) = 0;         // seconds; this clock only runs while there is movement

 protected:
  static TrailPoint pointOf(Character& character, double time);
  void beginTrail();                                    // where it has none yet
  void extendTrail(Character& leader, bool automatic);  // by one tick, to where the leader is now
};
