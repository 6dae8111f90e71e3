/*
 * Shows the installed mods as a list of buttons, handles its keys and keeps it in step with the
 * folder "mods". A reload empties Mods, loads the folder and ends in finishReload, which settles
 * the screen and calls buildModList. That collects the mods and their previews anew and leaves the
 * buttons to fillList, which a changed favourite uses alone. The list object stays on the stage
 * when another screen is current and is only switched off, so its selection and scrolling last.
 */
#include "engine/menu/mainmenumodlist.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/core/version.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenumoderror.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/objects/modcreatebutton.hpp"
#include "engine/menu/objects/modlist.hpp"
#include "engine/mods/mods.hpp"
#include "engine/objects/easingsoul.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"
#include "platform/files.hpp"

using namespace mainmenu;

namespace {

constexpr Point mod_list_heading{80, 22};
constexpr Rect mod_list_area{69, 62, 502, 370};
constexpr Rect mod_button_size{0, 0, 424, 62};
constexpr Rect create_button_size{0, 0, 494, 42};

}  // namespace

// --- the selected mod

std::optional<ModRecord> MainMenuModList::getSelectedMod_() { return list ? list->getSelectedMod() : std::nullopt; }

Object* MainMenuModList::getSelectedButton_() { return list ? list->getSelected() : nullptr; }

Color MainMenuModList::getSoulColor_() {
  const std::optional<ModRecord> mod = getSelectedMod();
  return mod ? mod->soulColor() : menuHeartColor();
}

// Without a selected mod, or for one that names no versions, the answer is compatible, with the
// running engine's version.
Compatibility MainMenuModList::checkCompatibility_() {
  const std::optional<ModRecord> mod = getSelectedMod();
  const std::optional<ModRecord::Versions> versions = mod ? engine_versions[mod->id()] : std::nullopt;
  return versions ? compatibilityOf(*versions) : Compatibility(true, &engineVersion());
}

// --- building the list

void MainMenuModList::buildModList_() {
  if (!list) makeList();
  removePreviewMusic();
  fades.clear();
  mods.clear();
  for (const ModRecord& mod : Mods->getMods().to<Array<ModRecord>>("the list of mods")) {
    // A hidden mod gets no button, no fade and no music, so it can't be found by its id further
    // down either.
    if (mod.isHidden()) continue;
    mods.add(mod);
    fades.set(mod.id(), 0);
    openPreviewMusic(mod);
  }
  fillList();

  const std::optional<std::string> target = TARGET_MOD;
  if (!target) return;
  // A target that isn't among the shown mods is an error and doesn't fall back to another
  // selection.
  if (!selectMod(target)) script::fail("No mod found: " + *target);
  showTargetPreview(*target);
}

void MainMenuModList::buildModListFavorited_() { fillList(); }

void MainMenuModList::makeList() {
  list = script::make<ModList>(mod_list_area.x, mod_list_area.y, mod_list_area.width, mod_list_area.height);
  list->layer = MainMenuState::screen_layer;
  menu->stage->addChild(*list);
  // The stage holds the list apart from this screen, so a list made while another screen is
  // current must start out hidden.
  showList(active);
}

void MainMenuModList::showList(bool shown) { list->active = list->visible = shown; }

void MainMenuModList::sortMods() {
  using Rank = std::pair<bool, std::string>;
  // False sorts before true, so the negated favourite flag puts favourites first, and the path in
  // small letters decides within each group: a favourite "zeta" comes before "Alpha", and "Alpha"
  // before "beta". Equal ranks keep their order, which a map would not allow, as it would drop the
  // second mod.
  std::multimap<Rank, ModRecord> ranked;
  for (const ModRecord& mod : mods)
    ranked.emplace(Rank(!ModButton::isFavorite(mod.id()), smallLetters(mod.path())), mod);
  mods.clear();
  for (const auto& [rank, mod] : ranked) mods.add(mod);
}

// The selection is kept by id, because sorting may move the mod to another position. It has to be
// read before clearMods.
void MainMenuModList::fillList() {
  const std::optional<std::string> selected_before = list->getSelectedId();
  const double scroll_before = list->scroll_target;
  list->clearMods();
  scripts.clear();
  engine_versions.clear();
  sortMods();
  for (const ModRecord& mod : mods) {
    ModButton& button = *script::make<ModButton>(mod.shownName(), mod_button_size.width, mod_button_size.height, mod);
    list->addMod(button);
    engine_versions.set(mod.id(), *button.engine_versions);
    startPreviewScript(mod, button);
  }
  list->addMod(*script::make<ModCreateButton>(create_button_size.width, create_button_size.height));
  // What reloadIfChanged compares the folder with later.
  last_loaded = Any::of(platform::files::list("mods")).to<Array<std::string>>();
  // The old scroll position is restored only if the selected mod is still there, and after the
  // selection, which could otherwise move the list again.
  if (selectMod(selected_before)) list->setScroll(scroll_before);
}

// An unknown id changes nothing and answers false.
bool MainMenuModList::selectMod(const std::optional<std::string>& id) {
  const auto [button, position] = list->getById(id);
  if (position) list->select(*position, true);
  return position.has_value();
}

// --- a new look into the folder

void MainMenuModList::reloadMods_() {
  // A request during a running reload is dropped. The flag is set before loading starts, so that
  // it's right even if the callback comes at once.
  if (loading_mods) return;
  loading_mods = true;
  Mods->clear();
  Vantora->loadAssets("", "mods", "", closure([this] { finishReload(); }));
}

void MainMenuModList::finishReload() {
  loading_mods = false;
  // Failures lead to the error screen. If that screen is already open and the new look found none,
  // it closes itself and goes on to its next screen. The list is rebuilt in each case, so the mods
  // that did load are there.
  if (!MainMenuModError::failures().empty())
    menu->setState(Screen::MODERROR);
  else if (menu->state == Screen::MODERROR)
    menu->mod_error->close();
  Vantora->setDesiredWindowTitleAndIcon();
  buildModList();
}

void MainMenuModList::reloadIfChanged() {
  if (platform::files::list("mods") != Any::of(last_loaded).to<std::vector<std::string>>()) reloadMods();
}

// --- as the current screen

void MainMenuModList::onEnter_(Screen, Rest) {
  active = true;
  showList(true);
}

void MainMenuModList::onLeave_(Screen) {
  active = false;
  showList(false);
  // The heart belongs to the whole menu, so the mod's colour and the favourite's outline must not
  // go along to the next screen.
  menu->tintHeart(menuHeartColor());
  menu->heart_outline->visible = false;
}

void MainMenuModList::onKeyPressed_(std::string key, bool is_repeat) {
  if (key == "f5") {
    play("ui_select");
    return reloadMods();
  }
  if (Input->isCancel(key)) {
    play("ui_move");
    return menu->returnToTitle("play");
  }
  if (Input->isConfirm(key)) return confirm();
  if (Input->isMenu(key)) return toggleFavorite();
  if (Input->is("mod_rebind", key)) openControls();
  if (Input->is("up", key)) list->selectUp(is_repeat);
  if (Input->is("down", key)) list->selectDown(is_repeat);
  // Single steps accept a held key, but paging needs a fresh press and ignores buttons.
  if (Input::isButton(key) || is_repeat) return;
  if (Input->is("left", key)) list->pageUp();
  if (Input->is("right", key)) list->pageDown();
}

void MainMenuModList::confirm() {
  play("ui_select");
  const std::optional<ModRecord> mod = getSelectedMod();
  menu->selected_mod = mod;  // the key before this one may have come in the same tick
  if (list->isOnCreate()) return menu->setState(Screen::MODCREATE);
  if (!mod) return;
  if (mod->usesSaves())
    menu->setState(Screen::FILESELECT);
  else
    menu->startMod(*mod);
}

void MainMenuModList::toggleFavorite() {
  const std::optional<std::string> id = list->getSelectedId();
  if (!id || list->isOnCreate()) return;
  play("ui_select");
  if (ModButton::isFavorite(*id))
    ModButton::favorites().removeIf([&](const Any& favorite) { return favorite == *id; });
  else
    ModButton::favorites().add(*id);
  Vantora->saveConfig();
  // Sorts the list again. The mod may jump to another place, and the selection follows it by its
  // id.
  buildModListFavorited();
}

void MainMenuModList::openControls() {
  const std::optional<ModRecord> mod = getSelectedMod();
  if (!mod || !mod->showsKeybinds()) return;
  showList(false);  // until the next update, which comes when that screen is closed
  menu->pushState(Screen::CONTROLS, Rest{Input->usingGamepad() ? "gamepad" : "keyboard", mod->id()});
}

void MainMenuModList::update_() {
  showList(true);
  updateHeart();
}

void MainMenuModList::updateHeart() {
  const Object* entry = getSelectedButton();
  if (!entry) return;
  // An entry without getHeartPos has the heart at its left edge, halfway down: 21 for one that is
  // 42 high.
  const bool has_place = bool(Any(entry)["getHeartPos"]);
  const auto [x, y] =
      has_place ? script::invoke<Object::Pair>(entry, "getHeartPos") : Object::Pair(0, entry->height / 2);
  // Entries are placed within the list, so its own position is added. Taking off scroll_target
  // aims at where the entry will be once the scrolling has arrived there.
  menu->aimHeart({list->x + entry->x + x, list->y + entry->y + y - list->scroll_target});

  ModButton* button = list->selectedModButton();
  menu->heart_outline->visible = button && button->isFavorited();
  if (!button) return;
  menu->tintHeart(getSoulColor());
  menu->heart_outline->setColor(button->getFavoritedColor());
}

void MainMenuModList::draw_() {
  if (loading_mods) return printCentred("Loading mods...", mod_list_heading.y);
  print("Choose your world.", mod_list_heading);
  drawKeyHints();
}

void MainMenuModList::drawKeyHints() {
  ModButton* button = list->selectedModButton();
  KeyHints hints{{"menu", button && button->isFavorited() ? " Unfavorite  " : " Favorite  "}, {"cancel", " Back"}};
  // The same condition as in openControls, so the hint shows only where the key does something. It
  // goes in front of the others.
  if (button && button->mod && button->mod->showsKeybinds()) hints.insert(hints.begin(), {"mod_rebind", " Controls  "});
  printKeyHints(hints);
}

SCRIPT_CLASS(MainMenuModList, MainMenuScreen) {}
