/*
 * Answers an interaction with a script and then a scene, and records that it was used. The
 * trigger's properties are read in init_; onAdd_ removes an object that may be used once and
 * already was.
 */
#include "engine/game/world/events/interactable.hpp"

#include "engine/core/constants.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/events/tileobject.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

void Interactable::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  BASE(Event, init)(at_x, at_y, shape ? shape : Any(Array<double>{TILE_WIDTH, TILE_HEIGHT}));
  readTrigger(properties, false);
  solid = properties.read<bool>("solid");
  text = properties.groups("text");
}

void Interactable::onAdd_(Object* new_parent) {
  BASE(Event, onAdd)(new_parent);
  if (once && getFlag("used_once")) remove();
}

bool Interactable::onInteract_(Object* player, Text facing) {
  // Counted first, so the first interaction passes 1 to say().
  ++interact_count;
  story::runScript(script, *this, {player, facing});
  WorldCutscene* scene = cutscene ? home().startCutscene(cutscene.get(), Rest{this, player, facing})
                                  : story::say(home(), text, interact_count);
  // Without a scene there is nothing to wait for, so onTextEnd comes at once.
  if (scene)
    scene->after(closure([this] { onTextEnd(); }));
  else
    onTextEnd();

  // The flags are set as the scene starts, not when it ends.
  story::setFlag(set_flag, set_value);
  setFlag("used_once", true);
  if (once) remove();
  return true;
}

void Interactable::onTextEnd_() {}

void Interactable::applyTileObject_(MapObject record, Map& map) {
  TileObject* tile = map.createTileObject(record, 0, 0, width, height);
  if (!tile) return;
  const auto [across, down] = tile->getOrigin();
  setOrigin(across, down);
  // With an origin of (0.5, 1) and a size of 40 by 40, the tile's origin goes to (20, 40), so a
  // tile of that size covers the area.
  tile->setPosition(across * width, down * height);
  addChild(*tile);
}

std::vector<std::string> Interactable::getDebugInfo_() {
  DebugLines lines = linesOfTrigger();
  lines.add("Text length", text.get().isTable() ? text.get().size() : 0);
  return lines;
}

SCRIPT_CLASS(Interactable, Event) {}
