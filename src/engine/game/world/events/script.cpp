/*
 * For a player character, an entry runs the script, starts the cutscene, sets the flag and, with
 * `once`, removes the area. The flag "used_once" outlasts that removal: onAdd reads it and removes
 * the area again, unless temp is set.
 */
#include "engine/game/world/events/script.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/core/state.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

void Script::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  BASE(Event, init)(at_x, at_y, shape);
  readTrigger(properties, true);
  temp = properties.read<bool>("temp");
}

void Script::onAdd_(Object* new_parent) {
  BASE(Event, onAdd)(new_parent);
  if (once && !temp && getFlag("used_once")) remove();
}

std::optional<bool> Script::onEnter_(Character& character) {
  if (!character.is_player) return {};
  // This leaves before the script, the flag and the `once` mark, so the area isn't used up and can
  // act at a later entry.
  if (cutscene && home().hasCutscene()) return true;

  story::runScript(script, *this, {&character});
  if (cutscene) home().startCutscene(cutscene.get(), Rest{this, &character});
  story::setFlag(set_flag, set_value);
  if (once) {
    setFlag("used_once", true);
    remove();
  }
  return true;
}

void Script::draw_() {
  BASE(Event, draw)();
  if (DEBUG_RENDER && collider) collider->draw(0, 1, 1);
}

std::vector<std::string> Script::getDebugInfo_() {
  DebugLines lines = linesOfTrigger();
  lines.add("Temp", temp);
  return lines;
}

SCRIPT_CLASS(Script, Event) {}
