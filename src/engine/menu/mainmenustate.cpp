/*
 * Holds the main menu together: it builds the screens, the stage with the heart and the fader, and
 * the list of mods, and passes events on to the current screen through a StateManager. Screens
 * steer the shared heart by setting its target, and it glides there after they have been updated.
 * Each tick settles the selected mod first, as the previews and the version line depend on it.
 * Drawing goes from the background and previews through the screen and the overlays to the stage,
 * with the entry fade on top of all.
 */
#include "engine/menu/mainmenustate.hpp"

#include <ctime>

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/core/version.hpp"
#include "engine/game/common/menukeys.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenucontrols.hpp"
#include "engine/menu/mainmenucredits.hpp"
#include "engine/menu/mainmenudeadzone.hpp"
#include "engine/menu/mainmenudefaultname.hpp"
#include "engine/menu/mainmenufilename.hpp"
#include "engine/menu/mainmenufileselect.hpp"
#include "engine/menu/mainmenumodconfig.hpp"
#include "engine/menu/mainmenumodcreate.hpp"
#include "engine/menu/mainmenumoderror.hpp"
#include "engine/menu/mainmenumodlist.hpp"
#include "engine/menu/mainmenuoptions.hpp"
#include "engine/menu/mainmenutitle.hpp"
#include "engine/menu/objects/filebutton.hpp"
#include "engine/objects/easingsoul.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/gitfinder.hpp"
#include "utils/texts.hpp"

using namespace mainmenu;

namespace {

constexpr double menu_heart_layer = 100;
constexpr double menu_fader_layer = 10000;
constexpr double menu_music_pitch = 0.95;
constexpr double entry_fade_speed = 0.08;
constexpr Rect bottom_lines{0, 432, 640, 48};  // of the list of mods: its keys, and the version
constexpr double version_x = 4;
constexpr Color version_color = white.faded(0.5);
constexpr Color incompatible_color{1, 0.5, 0.5, 0.75};

GitFinder& gitFinder() { return script::Any::global("GitFinder").need<GitFinder>(); }

std::string versionLine() {
  const GitFinder::Text commit = gitFinder().fetchTrimmedCommit();
  return "v" + engineVersion().text() + (commit ? " (" + *commit + ")" : "");
}

// Accepts the full lowercase form of a Git object name, 40 digits for SHA-1 or 64 for SHA-256, so
// that other text in an answer isn't taken for a newer commit.
bool isCommitHash(const std::string& text) {
  return (text.size() == 40 || text.size() == 64) && text.find_first_not_of("0123456789abcdef") == text.npos;
}

// How the engine stands to the version that a mod is made for, if it names one that can be read.
std::string incompatibilityMark(VersionNumber* wanted) {
  if (!wanted) return " / v?";
  const int order = engineVersion().compare(*wanted);
  // The mark reads on from the engine's own version: "<" when the engine is older than the mod
  // wants, ">" when it is newer, and "/" when the two are equal and something else doesn't fit.
  return (order < 0 ? " < v" : order > 0 ? " > v" : " / v") + wanted->text();
}

}  // namespace

// --- entering and leaving

void MainMenuState::enter_() {
  // Music and background fade are set before the list is built, because showTargetPreview replaces
  // the one and may clear the other.
  music = newMusic();
  Vantora->showBorder(0.5);
  fader_alpha = background_fade = 1;
  menu_font = Assets->getFont("main");
  small_font = Assets->getFont("main", 16);

  stage = script::make<Stage>();
  addScreens();
  fader = script::make<Fader>();
  fader->layer = menu_fader_layer;
  stage->addChild(*fader);
  addHeart();
  mod_list->buildModList();

  // This has to be set before checkForUpdate, whose answer may replace it.
  ver_string = versionLine();
  // A target mod's preview may have become the menu's music by now, and then it plays on.
  if (!music->isPlaying()) music->play("mod_menu", 1, menu_music_pitch);
  // The first screen is entered only now, as screens work through the stage, the heart and the
  // list. Mods that failed are shown before the title.
  setState(MainMenuModError::failures().empty() ? Screen::TITLE : Screen::MODERROR);
  announcePresence();
  checkForUpdate();
}

template <class T>
void MainMenuState::addScreen(Screen name, Ref<T>& field) {
  // The screen is made with this menu as its owner, and is both kept in its field and registered
  // as the handler of its state.
  field = script::make<T>(this);
  state_manager->addState(name, field);
}

void MainMenuState::addScreens() {
  // NONE has no screen, so the first setState has nothing to leave.
  state_manager = script::make<StateManager>(Screen::NONE, this, true);
  addScreen(Screen::TITLE, title_screen);
  addScreen(Screen::OPTIONS, options);
  addScreen(Screen::CREDITS, credits);
  addScreen(Screen::MODSELECT, mod_list);
  addScreen(Screen::MODCREATE, mod_create);
  addScreen(Screen::MODCONFIG, mod_config);
  addScreen(Screen::MODERROR, mod_error);
  addScreen(Screen::FILESELECT, file_select);
  addScreen(Screen::FILENAME, file_name_screen);
  addScreen(Screen::DEFAULTNAME, default_name_screen);
  addScreen(Screen::CONTROLS, controls);
  addScreen(Screen::DEADZONE, deadzone_config);
}

void MainMenuState::addHeart() {
  heart = makeMenuHeart(0, 0);
  heart->setOrigin(0.5, 0.5);
  heart->layer = menu_heart_layer;
  stage->addChild(*heart);
  aimHeart({0, 0});

  // The outline is a child centred on the heart, so it moves along with it. It stays hidden until
  // something shows it.
  heart_outline = script::make<Sprite>("player/heart_menu_outline", heart->width / 2, heart->height / 2);
  heart_outline->setOrigin(0.5, 0.5);
  heart_outline->visible = false;
  heart->addChild(*heart_outline);
}

void MainMenuState::announcePresence() {
  const Table presence;
  presence.set("state", "In the menu");
  presence.set("details", "Main menu");
  presence.set("largeImageKey", "logo");
  presence.set("largeImageText", "Vantora v" + engineVersion().text());
  presence.set("startTimestamp", std::time(nullptr));
  presence.set("instance", 1);
  Vantora->setPresence(presence);
}

void MainMenuState::checkForUpdate() {
  gitFinder().fetchLatestCommit(closure([this](Number status, std::optional<std::string> body) {
    const std::string newest = utils::trim(body.value_or(""));
    const GitFinder::Text own = gitFinder().fetchCurrentCommit();
    // The note appears only if the request succeeded, the answer is a hash and the own commit is
    // known and different. The line is built afresh, so a second answer wouldn't add the note
    // twice.
    if (status == 200 && isCommitHash(newest) && own && own != newest) ver_string = versionLine() + " (outdated!)";
  }));
}

void MainMenuState::leave_() {
  // Either may still be empty if the menu is left before enter_ has made it.
  if (music) music->remove();
  if (mod_list) mod_list->removePreviewMusic();
}

bool MainMenuState::startMod(const ModRecord& mod, std::optional<int> slot, std::optional<std::string> name) {
  return bool(Vantora->loadMod(mod.id(), slot, name));
}

// --- for the screens

void MainMenuState::setState_(Screen screen, Rest arguments) { state_manager->setState(screen, arguments); }
void MainMenuState::pushState_(Screen screen, Rest arguments) { state_manager->pushState(screen, arguments); }
void MainMenuState::popState_() { state_manager->popState(); }

void MainMenuState::returnToTitle(const char* selected_entry) {
  setState(Screen::TITLE);
  // The entry is selected after the title is entered, so that it outlasts whatever entering
  // selects.
  title_screen->selectOption(selected_entry);
}

void MainMenuState::aimHeart(Point target) {
  heart_target_x = target.x;
  heart_target_y = target.y;
}

void MainMenuState::tintHeart(Color color) { heart->setColor(color.r, color.g, color.b); }

// --- events

void MainMenuState::focus_() {
  const bool starts_a_mod = MOD_LOADING || Any::global("Mod");  // which needs its record
  // Mods may have changed while the window was in the background, but the list stays as it is
  // while one is targeted or starting.
  if (!*TARGET_MOD && !starts_a_mod) mod_list->reloadIfChanged();
}

// The controls screen also gets the keys that somebody has taken already, so that the console's can be bound.
void MainMenuState::onKeyPressed_(std::string key, bool is_repeat) {
  // Of the repeats only keys that move something pass, so a held confirm acts once.
  if (MOD_LOADING || (is_repeat && !menus::moves(key))) return;
  if (state == Screen::CONTROLS || Input->shouldProcess(key, true)) state_manager->call("keypressed", key, is_repeat);
}

void MainMenuState::onKeyReleased_(std::string key) {
  // Releases aren't tested with shouldProcess, so a screen may hear the release of a key whose
  // press it never got.
  if (!MOD_LOADING) state_manager->call("keyreleased", key);
}

void MainMenuState::onBindsRestored_() {
  if (state == Screen::CONTROLS) controls->onBindsRestored();
}

void MainMenuState::update_() {
  // On other screens the last selected mod stays, and with it its preview and music. This comes
  // first because both updates below read it.
  if (state == Screen::MODSELECT || *TARGET_MOD) selected_mod = mod_list->getSelectedMod();
  mod_list->updatePreviewFades();
  // With a target mod, the menu's music is that preview itself, and there is nothing to fade it
  // against.
  if (!*TARGET_MOD) mod_list->updatePreviewMusic();
  stage->update();
  state_manager->update();
  // A hidden heart stands still, and glides on from there once it is visible again.
  if (heart->visible) moveHeart();
}

void MainMenuState::moveHeart() {
  heart->setPosition(glide(heart->x, heart_target_x), glide(heart->y, heart_target_y));
}

// --- drawing

void MainMenuState::draw_() {
  drawBackground();
  if (shouldDrawVersion()) drawVersion();
  Draw->setColor(white);
  Graphics->setFont(*menu_font);
  {
    // What a screen does to the transform ends with this block and doesn't shift the overlays and
    // the stage.
    const SavedTransform saved;
    state_manager->draw();
  }
  Draw->setColor(white);
  mod_list->drawPreviewOverlays();
  stage->draw();

  fillScreen(black.withAlpha(fader_alpha));
  // The black that covers the menu at first thins out by 0.08 a frame and is gone after 13 frames.
  fader_alpha = std::max(fader_alpha - entry_fade_speed * DTMULT, 0.0);
  Draw->setColor(white);
}

void MainMenuState::drawBackground_() {
  // A target mod with pictures has its own black layer in drawPreviews, so the menu's is left out.
  const bool covered = *TARGET_MOD && selected_mod && selected_mod->hasPreviewPictures();
  if (!covered) fillScreen(black.withAlpha(background_fade));
  mod_list->drawPreviews();
  if (state == Screen::MODSELECT) fill(bottom_lines, black.faded(0.6));  // a preview may be bright
  Draw->setColor(white);
}

bool MainMenuState::shouldDrawVersion_() {
  return state != Screen::CONTROLS && state != Screen::MODCREATE && state != Screen::MODCONFIG;
}

void MainMenuState::drawVersion_() {
  const Point place{version_x, SCREEN_HEIGHT - small_font->getHeight()};
  Graphics->setFont(*small_font);
  Draw->setColor(version_color);
  if (*TARGET_MOD)
    drawTargetVersion(place);
  else
    drawEngineVersion(place);
  Draw->setColor(white);
  Graphics->setFont(*menu_font);
}

void MainMenuState::drawEngineVersion(Point place) {
  // The whole line, suffix included, is put together first, because the mark below starts where it
  // ends.
  const std::string line = ver_string + (state == Screen::TITLE && engineVersion().major == 0 ? " (Unstable)" : "");
  Graphics->print(line, place.x, place.y);
  if (!selected_mod) return;
  const auto [compatible, highest] = mod_list->checkCompatibility();
  if (compatible) return;
  Draw->setColor(incompatible_color);
  Graphics->print(incompatibilityMark(highest), place.x + widthOf(line), place.y);
}

void MainMenuState::drawTargetVersion(Point place) {
  if (selected_mod && selected_mod->version())
    Graphics->print(selected_mod->shownName() + ": " + *selected_mod->version(), place.x,
                    place.y - small_font->getHeight());
  Graphics->print("Vantora: " + ver_string, place.x, place.y);
}

SCRIPT_CLASS(MainMenuState) {}
