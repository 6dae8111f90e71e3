/*
 * Lists the world's calls and starts the chosen one as a cutscene. update moves the selection and
 * hands the entry to runCall, which closes this box, counts the call in a flag and starts the
 * scene.
 */
#include "engine/game/world/ui/light/lightcellmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

using namespace menus;

namespace cell_box {

constexpr double box_height = 222;
constexpr double ring_volume = 0.7;

std::string nameOf(const script::Array<script::Any>& call) { return call[1].to<std::string>("the name of a call"); }

}  // namespace cell_box

void LightCellMenu::init_() { beginLightPage(cell_box::box_height); }

void LightCellMenu::update_() {
  if (pressed("cancel")) {
    restart(ui_move);
    return leave();
  }
  const auto& calls = game().world->calls;
  if (moveWithin(current_selecting, verticalStep(), calls.size())) restart(ui_move);
  const bool can_call = !calls.empty() && !game().world->hasCutscene();  // a call is a scene
  if (pressed("confirm") && can_call) runCall(calls[current_selecting]);
  BASE(Object, update)();
}

void LightCellMenu::runCall_(Array<Any> call) {
  World& world = *game().world;
  Assets->playSound("phone", cell_box::ring_volume);
  leave();
  // This has to follow leave, because closing a box puts the menu back to MAIN. In TEXT the menu
  // ignores keys while the scene runs.
  if (const Any menu = openedMenu()) menu.set("state", "TEXT");

  const Any scene = call[2];
  const std::string counted = scene.as(cell_box::nameOf(call));  // a function has no id
  // The first call stores 0, the second 1. It is stored before the scene starts, so that the scene
  // reads the number of earlier calls.
  world.setCellFlag(counted, world.getCellFlag(counted, -1).to<double>("the flag of a call") + 1);
  world.startCutscene(scene);
}

void LightCellMenu::draw_() {
  useFont();
  usePalette("world_text");
  int row = 0;
  for (const Array<Any>& call : game().world->calls) drawRow(cell_box::nameOf(call), ++row);
  drawHeartBefore(list_x, list_rows.at(current_selecting));
  BASE(Object, draw)();
}

SCRIPT_CLASS(LightCellMenu, Object) {}
