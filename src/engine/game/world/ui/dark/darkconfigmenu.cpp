/*
 * Runs a settings page as three states that share one cursor. In MAIN the update of each tick
 * moves through a table of settings and acts on the chosen one, in VOLUME it slides the volume,
 * and in CONTROLS key events drive the list instead. A changed binding is saved at once, while a
 * volume is only previewed until the slide ends. Drawing picks its list by the same state, and
 * rows count from 1 in both lists.
 */
#include "engine/game/world/ui/dark/darkconfigmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/escape.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace config_page {

enum class Kind { flip, volume, keys, fullscreen, quit, back };
// A row of the page. A setting with flipped is toggled whatever its kind is, so a kind other than
// flip adds a step after the toggle.
struct Setting {
  const char* label;
  Kind kind;
  const char* flipped = nullptr;  // of Vantora.Config
};
constexpr Setting settings[] = {{"音量", Kind::volume},
                                {"按键", Kind::keys},
                                {"简化视觉效果", Kind::flip, "simplifyVFX"},
                                {"全屏", Kind::fullscreen, "fullscreen"},
                                {"自动奔跑", Kind::flip, "autoRun"},
                                {"退出到标题", Kind::quit},
                                {"返回", Kind::back}};
// Derived from the table, so rows may change places: the keys entry has index 1, which gives row
// 2. The table must keep an entry of this kind.
constexpr int keys_row = int(std::ranges::find(settings, Kind::keys, &Setting::kind) - settings) + 1;
// Rows 1 to 7 are actions, 8 resets them and 9 leaves the list; done_row is thus also the number
// of rows.
enum ControlRow { last_action_row = 7, reset_row, done_row };

constexpr double volume_step = 0.02;
constexpr double noise_frames = 3;
constexpr double flash_frames = 10;

constexpr double heading_y = -12;
constexpr Spacing setting_rows{38, 32};
constexpr double label_x = 88;
constexpr double value_x = 348;
constexpr Point heart{-25, 9};  // from its label

constexpr Spacing control_rows{24, 28};
constexpr Spacing tall_control_rows{20, 29};  // for the pad whose pictures are taller
constexpr double action_x = 24;
constexpr double key_x = 200;
constexpr double key_width = 150;
constexpr double button_middle_x = 420;
constexpr double button_middle_y = 16;

bool isGameEnding() { return game().state == GameState::State::EXIT; }  // the page is only a frame then
double volume() { return Vantora->getVolume().as<double>(0); }
// A whole number, as shown and as stored: a volume of 0.537 gives 54.
double percent() { return utils::round(volume() * 100); }

}  // namespace config_page

void DarkConfigMenu::init_() { beginPage(large_page); }

// --- the settings

void DarkConfigMenu::update_() {
  // CONTROLS has no branch here, since onKeyPressed_ does its work.
  if (state == State::MAIN && !config_page::isGameEnding())
    updateSettings();
  else if (state == State::VOLUME)
    updateVolume();
  reset_flash_timer = std::max(reset_flash_timer - DTMULT, 0.0);
  BASE(Object, update)();
}

void DarkConfigMenu::updateSettings() {
  if (pressed("confirm")) return chooseSetting();
  if (pressed("cancel")) return cancel();
  const int step = verticalStep();
  // The sound follows the step, so it also plays when the cursor is already at an end of the list.
  if (step != 0) restart(ui_move);
  moveWithin(currently_selected, step, std::size(config_page::settings));
}

void DarkConfigMenu::chooseSetting() {
  using namespace config_page;
  restart(ui_select);
  // A step of 0 only applies the bounds, because the next line indexes the table with the row
  // minus one.
  moveWithin(currently_selected, 0, std::size(settings));
  const Setting& setting = settings[currently_selected - 1];
  // Before the switch, so that resetWindow finds the new value of "fullscreen".
  if (setting.flipped) Vantora->field("Config").set(setting.flipped, !Vantora->setting(setting.flipped));

  switch (setting.kind) {
    case Kind::flip:
      break;
    case Kind::volume:
      state = State::VOLUME;
      // A full timer lets the first tick of sliding sound at once.
      noise_timer = noise_frames;
      break;
    case Kind::keys:
      state = State::CONTROLS;
      // The cursor is shared with the settings, so it must be set for the new list; chooseControl
      // puts it back.
      currently_selected = 1;
      break;
    case Kind::fullscreen:
      return Vantora->resetWindow();
    case Kind::quit:
      return game().returnToMenu();
    case Kind::back:
      return leave();
  }
}

// The settings are written once, at the end: a write in every tick would make the game stutter on a slow disk.
void DarkConfigMenu::updateVolume() {
  using namespace config_page;
  if (pressed("confirm") || pressed("cancel")) {
    // Stores the rounded value that the page shows: 0.537 becomes 0.54.
    Vantora->setVolume(percent() / 100);
    restart(ui_select);
    state = State::MAIN;
    return;
  }
  // Letting go fills the timer again, so the next press is heard without a delay.
  if (!held("left") && !held("right")) {
    noise_timer = noise_frames;
    return;
  }
  // With both keys held the two cancel out and the volume stays. At a DTMULT of 1, going from 0 to
  // 1 takes 50 ticks.
  Vantora->previewVolume(volume() + (held("right") - held("left")) * volume_step * DTMULT);
  if (noise_timer >= noise_frames) {
    // Subtracting keeps the remainder, so the pace holds when ticks are long. At a DTMULT of 1 it
    // sounds on every third tick; at 2 the timer runs 3, 2, 4, 3 and sounds on the first, third
    // and fourth.
    noise_timer -= noise_frames;
    Assets->stopAndPlaySound("noise");
  }
  noise_timer += DTMULT;
}

// --- the keys

void DarkConfigMenu::onKeyPressed_(std::string key) {
  if (state != State::CONTROLS || OVERLAY_OPEN) return;
  // Asked first, so that a key that means confirm or a direction can itself be bound.
  if (rebinding)
    bind(key);
  else if (means(key, "confirm"))
    chooseControl();
  else if (moveWithin(currently_selected, verticalStep(key), config_page::done_row))
    restart(ui_move);
}

void DarkConfigMenu::chooseControl() {
  using namespace config_page;
  // Returns before the select sound, as resetBindings plays its own, and the cursor stays in the
  // list.
  if (currently_selected == reset_row) return resetBindings();
  restart(ui_select);
  // True for rows 1 to 7; what remains below is the done row.
  rebinding = currently_selected <= last_action_row;
  if (rebinding) return;
  reset_flash_timer = 0;
  state = State::MAIN;
  currently_selected = keys_row;
  Input->clear("confirm", true);  // or the update of this tick would choose that row again
}

// Written at once, so that the key is kept however the page is left.
void DarkConfigMenu::bind(const std::string& key) {
  // One key ends the wait, even if it is then refused.
  rebinding = false;
  Input->clear(key);  // it may be a hotkey
  if (key == "escape") useEscape();
  const auto action = Input->orderedNumberToKey(currently_selected);
  // Escape is never bound, and setBind is not called for it or for a row without an action. Entry
  // 1 is the one that drawBinding shows.
  const bool bound = action && key != "escape" && Input->setBind(*action, 1, key, Input::isButton(key));
  restart(bound ? ui_select : ui_cant_select);
  if (bound) Input->saveBinds();
}

void DarkConfigMenu::resetBindings() {
  Assets->playSound("levelup");
  // The argument of resetBinds differs by platform: true on a console, none with a gamepad
  // attached, false with neither.
  if (Vantora->isConsole())
    Input->resetBinds(true);
  else if (Input->hasGamepad())
    Input->resetBinds();
  else
    Input->resetBinds(false);
  Input->saveBinds();
  reset_flash_timer = config_page::flash_frames;
}

// --- drawing

void DarkConfigMenu::draw_() {
  if (!config_page::isGameEnding()) {
    useFont();
    // Both lists leave their last colour set, hence the reset before the base class draws.
    state == State::CONTROLS ? drawControls() : drawSettings();
  }
  Draw->setColor();
  BASE(Object, draw)();
}

void DarkConfigMenu::drawSettings() {
  using namespace config_page;
  usePalette("world_text");
  printCentred("设置", width / 2, heading_y);
  int row = 0;
  for (const Setting& setting : settings) {
    const double top = setting_rows.at(++row);
    // The volume row is lit only while it is being changed; elsewhere the heart alone marks the
    // cursor.
    usePalette(setting.kind == Kind::volume && state == State::VOLUME ? "world_text_selected" : "world_text");
    print(setting.label, label_x, top);
    if (setting.kind == Kind::volume) print(utils::numberText(percent()) + "%", value_x, top);
    if (setting.flipped) print(Vantora->setting(setting.flipped) ? "开" : "关", value_x, top);
  }
  drawHeart(label_x + heart.x, setting_rows.at(currently_selected) + heart.y);
}

void DarkConfigMenu::drawControls() {
  using namespace config_page;
  usePalette("world_text");
  print("功能", action_x, heading_y);
  if (!Vantora->isConsole()) print("按键", key_x, heading_y);
  if (Input->hasGamepad()) printCentred(Vantora->isConsole() ? "Button" : "Gamepad", button_middle_x, heading_y);

  const Spacing rows = Input->getControllerType() == "ps4" ? tall_control_rows : control_rows;
  for (int row = 1; row <= last_action_row; ++row) {
    const std::string action = Input->orderedNumberToKey(row).value_or("");
    std::string name = capitals(action);
    std::ranges::replace(name, '_', ' ');
    // Set anew in each row, because drawBinding prints the keys in this colour but resets it for a
    // picture.
    Draw->setColor(controlColor(row));
    print(name, action_x, rows.at(row));
    drawBinding(action, rows.at(row));
  }
  Draw->setColor(controlColor(reset_row));
  print("重置为默认值", action_x, rows.at(reset_row));
  Draw->setColor(controlColor(done_row));
  print("完成", action_x, rows.at(done_row));
  drawHeart(action_x + heart.x, rows.at(currently_selected) + heart.y);
}

void DarkConfigMenu::drawBinding(const std::string& action, double top) {
  using namespace config_page;
  // Entries count from 1. An action with none yields an empty KeyEntry, for which neither text nor
  // picture is drawn.
  const auto firstEntry = [&](bool gamepad) {
    const auto entries = Input->getBoundKeys(action, gamepad);
    return entries && !entries->empty() ? (*entries)[1] : KeyEntry();
  };
  if (!Vantora->isConsole()) {
    std::string keys;
    // Joins the keys of a combination, so "ctrl" and "s" read "Ctrl+S".
    for (const std::string& key : firstEntry(false).keys) keys += (keys.empty() ? "" : "+") + utils::titleCase(key);
    printSqueezed(keys, key_x, top, key_width);
  }
  const KeyEntry button = Input->hasGamepad() ? firstEntry(true) : KeyEntry();
  if (Texture* picture = button.keys.empty() ? nullptr : Input->getButtonTexture(button.keys.front())) {
    Draw->setColor();
    // The picture is drawn at double size, so taking off its plain width and height centres it:
    // one 12 wide spans 408 to 432, around 420.
    drawDoubled(picture, button_middle_x - picture->getWidth(), top + button_middle_y - picture->getHeight());
  }
}

Color DarkConfigMenu::controlColor(int row) {
  using namespace config_page;
  // The flash goes before the cursor's colour. The share given to mergeColor falls from 0.9 at a
  // timer of 10 to 0 at a timer of 1.
  if (row == reset_row && reset_flash_timer > 0)
    return utils::mergeColor(palette("world_text_hover"), palette("world_text_selected"),
                             (reset_flash_timer - 1) / flash_frames);
  if (row != currently_selected) return palette("world_text");
  return palette(rebinding ? "world_text_rebind" : "world_text_hover");
}

SCRIPT_CLASS(DarkConfigMenu, Object) {}
