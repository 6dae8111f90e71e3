/*
 * Carries the outcome of a flag test over to objects and walls. The set-up keeps only references;
 * onLoad looks them up by id in the loaded map and sorts what it finds into two lists. From then
 * on each update tests the flag again and writes the result to both.
 */
#include "engine/game/world/events/togglecontroller.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"

void ToggleController::init_(Properties properties) {
  BASE(Event, init)();
  Text name;
  std::tie(name, inverted, value) = story::readFlagTest(properties);
  if (!name) Properties::missing("flag", "the name of the flag that switches its targets");
  flag = *name;

  for (Any target : properties.list("target")) {
    if (!target.isTable()) Properties::refuse("target", "an object of the map (\"object\" in the editor)", target);
    target_objs.add(target.to<MapObject>());
  }
}

void ToggleController::onLoad_() {
  Map& map = *home().map;
  for (MapObject reference : target_objs) {
    const double id = reference.id().value_or(0);
    // Events are asked before hitboxes, and a reference that neither knows adds no target.
    if (Object* event = map.getEvent(id))
      targets.add(event);
    else if (Collider* wall = map.getHitbox(id))
      target_colliders.add(wall);
  }
  if (active) updateTargets();
}

void ToggleController::updateTargets_() {
  // The comparison turns the test round: when inverted, a flag that holds gives true != true,
  // which is off.
  const bool on = story::flagHolds(flag, value, &home()) != inverted;
  for (Object* target : targets) target->active = target->visible = target->collidable = on;
  for (Collider* wall : target_colliders) wall->collidable = on;
}

void ToggleController::update_() {
  updateTargets();
  BASE(Event, update)();
}

SCRIPT_CLASS(ToggleController, Event) { script::Any::global("ToggleController").set("id", "toggle"); }
