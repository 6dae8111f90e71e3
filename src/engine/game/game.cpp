#include "engine/game/game.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/objects/stage.hpp"

using script::Any;

GameState& game() {
  GameState* running = Any::global("Game").object<GameState>();
  if (!running) script::fail("there is no Game here");
  return *running;
}

void GameState::enter_(Any, Any save, Any name, Any fade) {
  Any::of(this).set("music", Any::global("Music").call<Any>());
  callEvent("init");
  if (!save)
    load(save, std::optional<int>(), fade);
  else if (save.isTable())
    load(save, name.as<int>(), fade);
  else
    Vantora->loadGame(save, fade);
  callEvent("postInit", is_new_file);
}

void GameState::leave_() { clear(); }

void GameState::clear_() {
  if (stage) stage->children.each([this](Object* object) { stage->removeFromStage(*object); });
  stage = nullptr;
  Any self = Any::of(this);
  if (self["music"]) script::invoke(self["music"], "stop");
  self.set("inventory", Any());
}

void GameState::load_(Any data, std::optional<int> slot, Any) {
  clear();
  stage = script::make<Stage>(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  Any::of(this).set("inventory", script::make<DarkInventory>());
  save_id = slot.value_or(save_id);
  is_new_file = !data;
  if (is_new_file) data = Any::table();
  flags = data["flags"];
  if (!flags) flags = Any::table();
  callEvent("load", data, is_new_file, save_id);
  callEvent("postLoad");
}

Any GameState::save_() {
  const Any data = Any::table();
  data.set("flags", flags);
  callEvent("save", data);
  return data;
}

void GameState::update_() {
  const double step = DT;
  if (callEvent("preUpdate", step).first()) return;
  if (stage) stage->update();
  callEvent("postUpdate", step);
}

// What a mod draws there may move everything, but not what comes after it.
static bool drawEvent(const char* name) {
  const SavedTransform saved;
  return bool(callEvent(name).first());
}

void GameState::draw_() {
  if (drawEvent("preDraw")) return;
  if (stage) stage->draw();
  drawEvent("postDraw");
}

void GameState::onKeyPressed_(std::string key, bool is_repeat) { callEvent("onKeyPressed", key, is_repeat); }
void GameState::onKeyReleased_(std::string key) { callEvent("onKeyReleased", key); }
void GameState::onWheelMoved_(double x, double y) { callEvent("onWheelMoved", x, y); }

SCRIPT_CLASS(GameState) { script::runEmbedded("src/engine/game/game.lua"); }
