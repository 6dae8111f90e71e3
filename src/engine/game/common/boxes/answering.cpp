/*
 * Hands a chosen answer to the cutscene of the world or battle and lets it try to resume.
 */
#include "engine/game/common/boxes/answering.hpp"

#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

template <class Scene>
static void answerCutsceneOf(Scene* scene, int choice) {
  // Without a cutscene the answer is simply dropped.
  if (!scene || !scene->hasCutscene()) return;
  scene->cutscene->choice = choice;
  scene->cutscene->tryResume();
}

void passChoiceOn(int choice, bool in_battle) {
  if (!in_battle) return answerCutsceneOf<World>(game().world, choice);
  Textbox& text = *game().battle->battle_ui->encounter_text;
  // The encounter text returns before the cutscene resumes, so the scene can write to it at once.
  text.active = text.visible = true;
  answerCutsceneOf<Battle>(game().battle, choice);
}
