// A slope. The player who walks in from above or from the side slides to its foot, or to a wall; from below it is
// solid.
#pragma once

#include "engine/game/world/event.hpp"

class Character;
class Player;

class SlideArea : public Event {
  SCRIPT_MEMBERS(SlideArea)

 public:
  FIELD(bool, lock_movement) = false;  // no steering on the way down

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(onCollide) virtual void onCollide_(Character& character);
  METHOD(checkAgainstWall) virtual bool checkAgainstWall_(Object& character);  // whether one lies just below its hitbox
  void update_() override;

 private:
  bool watch(Player& player);  // whether its slide on this area is over
};
