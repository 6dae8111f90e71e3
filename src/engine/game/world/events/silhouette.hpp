// An area in which every character shows as a black shape at half opacity, whatever hides it.
#pragma once

#include "engine/game/world/events/characteroverlay.hpp"

class Silhouette : public CharacterOverlay {
  SCRIPT_MEMBERS(Silhouette)

 public:
  void draw_() override;
};
