// An area in which the player's followers fade away, as in a narrow corridor.
#pragma once

#include "engine/game/world/event.hpp"

class AlphaFX;
class Character;
class TimerJob;

class HideParty : public Event {
  SCRIPT_MEMBERS(HideParty)

 public:
  FIELD(double, target_alpha) = 0;
  FIELD(Lookup<double>, alphas){this};  // what each hidden follower had before; empty while the player is outside

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Any alpha = {});
  METHOD(onEnter) virtual void onEnter_(Character& character);
  METHOD(onExit) virtual void onExit_(Character& character);

 private:
  std::string effectId();
  void fade(AlphaFX& effect, double to, const Function& after = {});
  void cancelFades();

  List<TimerJob> fades_{this};  // the latest, which a change of mind cancels
};
