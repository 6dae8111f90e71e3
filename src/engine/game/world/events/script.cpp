#include "engine/game/world/events/script.hpp"

#include "engine/colliders/collider.hpp"
#include "engine/core/state.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/objects/debuglines.hpp"

void Script::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : story::Options {
    PROPERTY(bool, once, true)
    PROPERTY(bool, temp)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{{properties}};
  script = options.script();
  cutscene = options.cutscene();
  set_flag = options.setflag();
  set_value = options.setvalue();
  once = options.once();
  temp = options.temp();
}

void Script::onAdd_(Object* new_parent) {
  BASE(Event, onAdd)(new_parent);
  if (once && !temp && getFlag("used_once")) remove();
}

std::optional<bool> Script::onEnter_(Character& character) {
  if (!character.is_player) return {};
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
  DebugLines lines{BASE(Event, getDebugInfo)()};
  lines.add("Cutscene", story::shown(cutscene));
  lines.add("Script", script);
  lines.add("Set Flag", set_flag);
  lines.add("Set Value", story::shown(set_value));
  lines.add("Once", once);
  lines.add("Temp", temp);
  return lines;
}

SCRIPT_CLASS(Script, Event) {}
