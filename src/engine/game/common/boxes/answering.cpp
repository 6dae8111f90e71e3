#include "engine/game/common/boxes/answering.hpp"

void passChoiceOn(int choice, bool in_battle) {
  using script::Any;
  const Any scene = Any::of(game())[in_battle ? "battle" : "world"];
  if (in_battle) {
    const Any text = scene["battle_ui"]["encounter_text"];
    text.set("active", true);
    text.set("visible", true);
  }
  if (!scene || !script::invoke<bool>(scene, "hasCutscene")) return;
  scene["cutscene"].set("choice", choice);
  script::invoke(scene["cutscene"], "tryResume");
}
