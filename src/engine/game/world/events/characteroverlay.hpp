// What mirrors, outlines and silhouettes have in common: an area that shows the world's characters once more, at its
// own depth and cut off at its edges. Invisible ones show too.
//
// Scripts don't see this class. To them the three derive from Event.
#pragma once

#include "engine/game/world/event.hpp"

class Character;

class CharacterOverlay : public Event {
  SCRIPT_MEMBERS(CharacterOverlay)

 public:
  METHOD(drawCharacter) virtual void drawCharacter_(Object& character);  // by itself, without its effects

 protected:
  static std::vector<Character*> characters();  // in the order in which the world draws them
  static void drawInOneColor(Color color);      // until Draw->popShader()

  // The event's own drawing, then what `paint` draws in the world's coordinates, tinted as a whole.
  void drawOverlay(Color tint, const std::function<void()>& paint);
};
