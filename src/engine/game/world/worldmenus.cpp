// What opens over the map: menus and the party's health bar. And the calls that the phone offers.
#include "engine/core/events.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/dark/darkmenu.hpp"
#include "engine/game/world/ui/healthbar.hpp"
#include "engine/game/world/ui/light/lightmenu.hpp"
#include "engine/game/world/ui/menupanel.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/objects/fader.hpp"
#include "engine/ui/components/abstractmenucomponent.hpp"

using script::Any;
using script::invoke;

namespace {

// The part of a menu made of components that can be closed: itself, or the outermost one in it.
AbstractMenuComponent* closingComponentOf(Object* menu) {
  if (auto* itself = script::castTo<AbstractMenuComponent>(menu)) return itself;
  Component* around = script::castTo<Component>(menu);
  if (!around) return nullptr;
  const script::Level level("components that hold each other without end");
  const std::vector<Object*> inside = around->getComponents();
  for (Object* child : inside)
    if (auto* inner = script::castTo<AbstractMenuComponent>(child)) return inner;
  for (Object* child : inside)
    if (auto* deeper = closingComponentOf(child)) return deeper;
  return nullptr;
}

constexpr const char* cell_flag_prefix = "lightmenu#cell:";

}  // namespace

// --- menus

Object* World::openMenu_(Object* given, Any on_layer) {
  if (hasCutscene() || inBattle() || !can_open_menu) {
    if (Component* refused = script::castTo<Component>(given)) refused->refused = !refused->stage;
    return nullptr;
  }
  if (menu) menu->remove();
  menu = nullptr;

  Object* const opened = given ? given : createMenu();
  if (!opened) return nullptr;
  menu = opened;
  opened->layer = on_layer ? parseLayer(on_layer) : worldLayer("ui");
  if (AbstractMenuComponent* closing = closingComponentOf(opened))
    closing->close_callback = closure([this](Object& root) { afterComponentClosed(root); }, *opened);
  addChild(*opened);
  setState(State::MENU);
  return opened;
}

Object* World::createMenu_() {
  if (const Any own = callEvent("createMenu").first()) return &own.need<Object>();
  if (game().party.empty()) return nullptr;  // a developer sent everybody away, and these menus are about them
  if (game().isLight()) return script::make<LightMenu>();
  return script::make<DarkMenu>();
}

void World::closeMenu_() {
  if (Component* root = script::castTo<Component>(menu); root && !Any(root)["transitionOut"]) {
    if (AbstractMenuComponent* closing = closingComponentOf(root)) closing->close();
    root->remove();
  } else if (const Any open = Any(menu)) {
    if (!open["transitionOut"])
      callState(open, "close");
    else if (!open["animate_out"])
      invoke(open, "transitionOut");
  }
  afterMenuClosed();
}

void World::putMenuAway() {
  if (dynamic_cast<MenuPanel*>(static_cast<Object*>(menu))) closeMenu();
}

// What is around the menu, such as its frame, goes with it. The menu may have opened another one before it closed.
void World::afterComponentClosed(Object& root) {
  const bool open = menu == &root;
  if (!script::castTo<AbstractMenuComponent>(&root)) root.remove();
  if (open) afterMenuClosed();
}

void World::afterMenuClosed_() {
  hideHealthBars();
  menu = nullptr;
  setState(State::GAMEPLAY);
}

// What a press in the menu has begun goes on without it. Any other scene may wait for the menu, and any other fade of a
// script is part of the picture, such as a dusk.
bool World::isMenuCovered() {
  const int64_t press = menu_pressed_in_ > menu->joined_in ? menu_pressed_in_ : -1;  // not the one that opened it
  const auto leads = [press](const Fader* screen) { return screen && screen->leadsAwayAfter(press); };
  const bool in_scene = hasCutscene() && (cutscene->begun_in == press || cutscene->waitsForPlayer());
  return in_scene || leads(fader) || leads(game().fader);
}

// Opened right before it or at its beginning, for the scene to wait for: it has the keys although the player is held.
bool World::isMenuOfScene() { return hasCutscene() && menu && menu->joined_in >= cutscene->begun_in; }

// --- the health bar

void World::showHealthBars_() {
  if (game().isLight()) return;
  if (healthbar) return healthbar->transitionIn();
  healthbar = script::make<HealthBar>();
  healthbar->layer = worldLayer("ui");
  addChild(*healthbar);
}

void World::hideHealthBars_() {
  if (healthbar && !healthbar->animate_out) healthbar->transitionOut();
}

OverworldActionBox* World::getActionBox_(Any wanted) {
  if (!healthbar) return nullptr;
  const PartyMember* member = game().findMember(wanted);
  for (OverworldActionBox* box : healthbar->action_boxes)
    if (member && box->chara && box->chara->id == member->id) return box;
  return nullptr;
}

void World::partyReact_(Any member, std::string text, Number display_time) {
  if (OverworldActionBox* box = getActionBox(member)) box->react(text, display_time);
}

// --- the phone

void World::registerCall_(std::string name, Any scene) { calls.add({name, scene}); }

void World::replaceCall_(std::string name, int index, Any scene) {
  if (index < 1 || index > calls.size() + 1) script::fail("there is no call " + std::to_string(index) + " to replace");
  calls.set(index, {name, scene});
}

void World::setCellFlag_(std::string scene, Any value) { game().setFlag(cell_flag_prefix + scene, value); }
Any World::getCellFlag_(std::string scene, Any otherwise) {
  return game().getFlag(cell_flag_prefix + scene, otherwise);
}
