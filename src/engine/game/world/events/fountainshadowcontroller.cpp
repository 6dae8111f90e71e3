/*
 * Looks through the stage's characters at each update, so those who arrive later are served as
 * well.
 */
#include "engine/game/world/events/fountainshadowcontroller.hpp"

#include "engine/drawfx/fountainshadowfx.hpp"
#include "engine/game/world/character.hpp"
#include "engine/objects/stage.hpp"

void FountainShadowController::init_() { BASE(Event, init)(); }

void FountainShadowController::update_() {
  BASE(Event, update)();
  if (!stage) return;
  // The id keeps a character from getting a second one. A `no_shadow` set later doesn't take off
  // an effect already there.
  for (Character* character : stage->getAll<Character>())
    if (!Any::of(character)["no_shadow"] && !character->getFX("shadow"))
      character->addFX(*script::make<FountainShadowFX>(), "shadow");
}

SCRIPT_CLASS(FountainShadowController, Event) {
  script::Any::global("FountainShadowController").set("id", "fountainshadow");
}
