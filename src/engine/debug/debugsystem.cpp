/*
 * Runs the developer overlay as a set of states and hands the mouse and the keys to whatever is in
 * front. A change goes through setState_() to onStateChange_(), which ends typing and closes the
 * popups of the old state before enterState() prepares the next. These set targets and restart
 * timers; update_() moves the heart and the menu towards the targets and advances the timers, and
 * draw_() turns them into opacity and offset. The mouse goes to an open window first, then to the
 * context menu, then to the state.
 */
#include "engine/debug/debugsystem.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/contextmenu.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugwindow.hpp"
#include "engine/drawfx/colormaskfx.hpp"
#include "engine/game/common/menukeys.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "engine/objects/easingsoul.hpp"
#include "engine/objects/stage.hpp"

namespace {
constexpr double overlay_seconds = 0.5, overlay_slide = 32;
constexpr double lowered_music = 0.15, music_fade_speed = 0.5;
}  // namespace

DebugSystem* debugSystem() { return Vantora->field("DebugSystem").object<DebugSystem>(); }

void DebugSystem::init_() {
  BASE(Object, init)(0, 0);
  layer = debuglook::popup_layer - 2;
  font = Assets->getFont(font_name, font_size);
  // The heart is made at its own target, out of view, so it rests there until a state calls for
  // it.
  heart_target_x = heart_target_y = debuglook::heart_away;
  heart = makeMenuHeart(heart_target_x, heart_target_y);
  heart->setOrigin(0.5, 0.5);
  heart->layer = 100;
  addChild(*heart);
  flash_fx = script::make<ColorMaskFX>(Color(), 0);
  search = {""};
  temp_flag_query = {""};
  refresh();
}

Object* DebugSystem::getStage_() {
  const Any current = Vantora->getState();
  return current.isTable() ? current["stage"].object<Stage>() : nullptr;
}

Stage* DebugSystem::currentStage() { return script::castTo<Stage>(getStage()); }

// --- states

void DebugSystem::setState_(State next, Any reason) {
  // The state and its reason are stored before onStateChange() runs, so what that calls already
  // sees the new ones.
  old_state = std::exchange(state, next);
  state_reason = reason;
  onStateChange(old_state, next);
}

void DebugSystem::onStateChange_(State old, State next) {
  endTyping();
  if (context) context->close();  // they belong to what is left
  if (window) window->close();
  Input->gamepad_locked = next == State::SELECTION || next == State::FACES;  // the pad is a pointer there
  // Sent away first; enterState() calls it back for the menu and the flags.
  heart_target_x = debuglook::heart_away;
  enterState(old, next);
  // This must come before the fade out. It clears music_needs_reset, so that fadeMusicOut() notes
  // the volume again; in the other order the music would be raised as soon as it was lowered.
  fadeMusicIn();
  if (old == State::IDLE && next == State::MENU && current_menu == "sound_test") fadeMusicOut();
}

void DebugSystem::enterState(State old, State next) {
  if (next == State::MENU || next == State::FLAGS) {
    heart_target_x = debuglook::heart_x;
    heart_target_y = debuglook::heart_y;
    circle_anim_timer = 0;
    OVERLAY_OPEN = true;
  }
  switch (next) {
    case State::IDLE:
      unselectObject();
      // Restarted for the way out: frame() reads the same timer backwards while idle.
      menu_anim_timer = 0;
      OVERLAY_OPEN = false;
      return Vantora->hideCursor();
    case State::MENU:
      // The overlay fades in only when it comes from idle. From another state it is already there
      // and stays as it is.
      if (old == State::IDLE) menu_anim_timer = 0;
      return Vantora->showCursor();
    case State::SELECTION:
      last_object = nullptr;
      menu_anim_timer = circle_anim_timer = 0;
      return Vantora->showCursor();
    case State::FACES:
      return Vantora->showCursor();
    case State::FLAGS:
      return enterFlags(old);
    case State::FLAG_FILTERS:
      return enterFilters();
    default:
      return;
  }
}

// A field that no longer shows would keep every key to itself.
void DebugSystem::endTyping() {
  if (TextInput->edits(search) || TextInput->edits(temp_flag_query)) TextInput->endInput();
}

// Lets go of what belongs to the running game. The music flag is dropped without a fade, so that a
// volume noted here isn't given to the music of the next game.
void DebugSystem::forgetGame_() {
  unselectObject();
  if (context) context->close();
  if (window) window->close();
  state_reason = nullptr;
  last_object = last_hovered = copied_object = copied_object_parent = nullptr;
  copied_object_temp = music_needs_reset = false;
  refresh();
}

void DebugSystem::fadeMusicOut_() {
  MusicHandler* music = game().getActiveMusic();
  if (!music) return;
  // Only the first call notes the volume, or a second would note the lowered one. If the music is
  // at 0.4 on its way back to 1, the 1 is noted.
  if (!std::exchange(music_needs_reset, true))
    old_music_volume = music->fade_speed > 0 ? music->target_volume : music->volume;  // it may still be on its way back
  music->fade(lowered_music, music_fade_speed);
}

void DebugSystem::fadeMusicIn_() {
  // Does nothing unless the music was lowered before. The flag is cleared even when no music is
  // playing now.
  if (!std::exchange(music_needs_reset, false)) return;
  if (MusicHandler* music = game().getActiveMusic()) music->fade(old_music_volume, music_fade_speed);
}

// --- windows

void DebugSystem::showAtCursor(Object& popup) {
  const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
  popup.setPosition(cursor_x, cursor_y);
  addChild(popup);
}

void DebugSystem::ask(const std::string& title, const std::string& question, const Function& on_answer,
                      const std::string& proposal) {
  window = script::make<DebugWindow>(title, question, "input", on_answer);
  // The proposal goes in before the cursor is sent to the end, so that typing goes on behind it.
  window->input_lines.set(1, proposal);
  TextInput->sendCursorToEnd();
  showAtCursor(*window);
}

// Reads the answer by the script language's own rules, so "0x10" gives 16. "abc" gives an empty
// value, and so does "1e999", which is read as infinity.
script::Any DebugSystem::numberIn(const std::string& answer) {
  const Any number = Any::global("tonumber").call<Any>(answer);
  return number && std::isfinite(number.to<double>()) ? number : Any();
}

// --- events

void DebugSystem::onMousePressed_(double press_x, double press_y, int button, Rest more) {
  // An open window takes every press, even one beside it.
  if (window) return window->onMousePressed(press_x, press_y, button, more);
  // A press outside the menu closes it and goes on from here, so the same click can also act in
  // the selection.
  if (context && context->onMousePressed(press_x, press_y, button, more)) return;
  if (button == debuglook::middle_button) return toggleSelection();
  if (state == State::SELECTION) clickInSelection(press_x, press_y, button);
  // Lasts until the end of the next draw_(), so one frame's drawing can see the click.
  mouse_clicked = true;
}

void DebugSystem::onMouseReleased_(double at_x, double at_y, int button, Rest more) {
  if (window) {
    // A window that opened during a drag must not leave the drag running.
    grabbing = false;
    return window->onMouseReleased(at_x, at_y, button, more);
  }
  if (context) context->onMouseReleased(at_x, at_y, button, more);
  if (button == debuglook::left_button || button == debuglook::right_button) grabbing = false;
}

void DebugSystem::onKeyPressed_(std::string key, bool is_repeat) {
  {
    // The lock that makes the pad a pointer is lifted for this one question, so that its buttons
    // still count as keys here. The block ends that before any state acts on the key.
    const Meanwhile unlocked(Input->gamepad_locked, false);
    if (!Input->shouldProcess(key, is_repeat)) return;
  }
  // Asked before the test for typing, so this key works even while a text field is active.
  if (!is_repeat && Input->is("object_selector", key)) return toggleSelection();
  // A held key repeats only if it is one that moves through a menu.
  if (TextInput->active || (is_repeat && !menus::moves(key))) return;
  switch (state) {
    case State::MENU:
      return pressInMenu(key, is_repeat);
    case State::SELECTION:
      if (!is_repeat) pressInSelection(key);
      return;
    case State::FACES:
      return pressInFaces(key);
    case State::FLAGS:
      return pressInFlags(key, is_repeat);
    case State::FLAG_FILTERS:
      return pressInFilters(key, is_repeat);
    default:
      return;
  }
}

// --- each tick

void DebugSystem::update_() {
  heart->x = glide(heart->x, heart_target_x);
  heart->y = glide(heart->y, heart_target_y);
  menu_y = glide(menu_y, menu_target_y);
  updateSelection();
  // The timers count in lengths of the fade: they reach 1 after half a second and run on, and
  // draw_() takes 1 as the end of the fade out.
  menu_anim_timer += DT / overlay_seconds;
  circle_anim_timer += DT / overlay_seconds;
  updateStageSpeed();
  if (state == State::MENU) leaveMisplacedMenu();
  BASE(Object, update)();
}

// --- drawing

DebugSystem::Frame DebugSystem::frame() const {
  // Halfway, "outExpo" is at about 0.97, so the overlay is nearly opaque and 1 pixel above its
  // place. While idle the same moment gives 0.03 and 31 pixels.
  const double progress = utils::ease(0, 1, menu_anim_timer, "outExpo");
  const double shown = state == State::IDLE ? 1 - progress : progress;
  return {shown, -overlay_slide * (1 - shown)};
}

void DebugSystem::draw_() {
  if (state != State::IDLE || menu_anim_timer < 1) {
    const Frame now = frame();
    // drawView() draws the view and returns its title, so the title is printed after it and lies
    // on top.
    const auto contents = [&] { printShadow(drawView(now), 0, debuglook::header_y, Color(), "center", *SCREEN_WIDTH); };
    debuglook::drawAsOne(contents, now.opacity);
  } else {
    hover_alpha = 0;
    last_hovered = nullptr;
  }
  // Cleared even if nothing was drawn, or an old click would count in the next view that opens.
  mouse_clicked = false;
  BASE(Object, draw)();
}

// The menu and the selection go on showing while the overlay fades out.
std::string DebugSystem::drawView(const Frame& now) {
  const bool fades_out = state == State::IDLE && (old_state == State::MENU || old_state == State::SELECTION);
  const State shown = fades_out ? old_state : state;
  if (shown != State::SELECTION) hover_alpha = 0;
  switch (shown) {
    case State::MENU:
      drawMenu(now);
      return menuNamed(current_menu).name();
    case State::SELECTION:
      drawSelection(now);
      return "~ OBJECT SELECTION ~";
    case State::FACES:
      drawFaces();
      return "~ PORTRAIT VIEWER ~";
    case State::FLAGS:
      drawFlags(now);
      return "~ FLAG EDITOR ~";
    case State::FLAG_FILTERS:
      drawFilters(now);
      return "~ FLAG EDITOR - FILTER SETTINGS ~";
    default:
      return "UNKNOWN";
  }
}

void DebugSystem::printShadow_(std::string text, double left, double top, std::optional<Color> given, Text align,
                               Number limit, Number sx, Number sy) {
  const Color ink = given.value_or(Color());
  // Without a limit the text's own width is used, so it isn't wrapped.
  const double wrap = limit ? *limit : font->getWidth(text);
  Graphics->setFont(*font);
  // The shadow takes the alpha of the text, so both fade alike.
  Draw->setColor(0, 0, 0, ink.a);
  Graphics->printf(text, left + 2, top + 2, wrap, align, 0, sx.value_or(1), sy.value_or(1));
  Draw->setColor(ink);
  Graphics->printf(text, left, top, wrap, align, 0, sx.value_or(1), sy.value_or(1));
}

void DebugSystem::printFooter(const std::vector<std::string>& lines) {
  // Starts one row too high, because the loop moves down before it prints. Two lines start from
  // 384 and land at 416 and 448, so the last one is at footer_y whatever their number.
  double top = debuglook::footer_y - debuglook::row_height * double(lines.size());
  for (const std::string& line : lines)
    printShadow(line, 0, top += debuglook::row_height, debuglook::hint, "center", *SCREEN_WIDTH);
}

SCRIPT_CLASS(DebugSystem, Object) {}
