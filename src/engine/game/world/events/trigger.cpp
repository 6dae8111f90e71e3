/*
 * Reads the shared properties into the fields and lists them for debugging, so that subclasses
 * needn't repeat either.
 */
#include "engine/game/world/events/trigger.hpp"

#include "engine/game/world/events/story.hpp"

void Trigger::readTrigger(const Properties& properties, bool usually_once) {
  const story::Options options{properties};
  script = options.script();
  cutscene = options.cutscene();
  set_flag = options.setflag();
  set_value = options.setvalue();
  // The property wins; the default that the subclass passes in counts only where it is missing.
  once = properties.read("once", usually_once);
}

DebugLines Trigger::linesOfTrigger() {
  DebugLines lines{BASE(Event, getDebugInfo)()};
  lines.add("Cutscene", story::shown(cutscene));
  lines.add("Script", script);
  lines.add("Set Flag", set_flag);
  lines.add("Set Value", story::shown(set_value));
  lines.add("Once", once);
  return lines;
}
