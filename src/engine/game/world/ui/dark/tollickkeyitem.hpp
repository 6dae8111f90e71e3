// The small figure that a key item puts into the item page. It waves, walks, spins and jumps, and in the end it sleeps.
#pragma once

#include "engine/objects/object.hpp"

class ActorSprite;
class Timer;

class TollickKeyItem : public Object {
  SCRIPT_MEMBERS(TollickKeyItem)

 public:
  // Scripts know these as numbers.
  enum Action { custom_running = -2, custom_wanted, walk_left, walk_right, spin, jump, wave, asleep = 10 };
  enum Phase { starting, running, finished };

  FIELD(int, movecon) = wave;  // an Action. After custom_wanted it plays `custom_animation` for good
  FIELD(int, last_movecon) = wave;
  FIELD(int, con) = starting;  // its Phase
  FIELD(std::string, custom_animation) = "stone";
  FIELD(Ref<ActorSprite>, sprite){this};
  FIELD(Ref<Timer>, timer){this};
  FIELD(double, min_x) = 0;
  FIELD(double, max_x) = 0;
  FIELD(double, ground_y) = 0;
  // frames since it came, and since the action or its last turn began
  FIELD(double, sleep_timer) = 0;
  FIELD(double, action_timer) = 0;
  FIELD(int, turns) = 0;  // quarters

  METHOD(init) void init_(Number x = {}, Number y = {});  // where its parent has the screen's top left corner
  void update_() override;

 private:
  bool chooseAction();  // false: it was the last choice
  void startAction();
  void updateWalk();
  void updateSpin();
  void playAnyPose();
  void finishAction();
};
