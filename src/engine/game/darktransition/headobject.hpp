// Something that a party member carries into the dark world on their head. It flashes and bursts into sparkles there.
#pragma once

#include "engine/objects/sprite.hpp"

class HeadObject : public Sprite {
  SCRIPT_MEMBERS(HeadObject)

 public:
  enum Condition { WHOLE = 0, ASKED_TO_BREAK = 1, BREAKING = 2 };

  FIELD(int, breakcon) = WHOLE;
  FIELD(double, breaktimer) = 0;  // frames since the flash
  FIELD(int, sparkles) = 30;      // they go to its parent's parent, the transition

  void update_() override;

 private:
  void beginToBreak();
  void burst();
};
