/*
 * Gives a popup its fade, its place on the screen and its dragging. One timer drives the fade: it
 * counts up from the opening, and after close_() down to the removal. A press goes to grabTitle(),
 * update_() then follows the mouse, and releaseChooses() ends the drag. The mouse is tested in the
 * popup's own coordinates, while the bounds are kept in those of the screen.
 */
#include "engine/debug/debugpopup.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/input/input.hpp"

void DebugPopup::init_(std::optional<std::string> title) {
  BASE(Object, init)(0, 0);
  layer = debuglook::popup_layer;
  name = title;
  font = Assets->getFont(font_name, font_size);
  OVERLAY_OPEN = true;
  Vantora->showCursor();
}

void DebugPopup::close_() {
  closing = true;
  // The fade out takes its full time even if the popup was still rising, and a second call starts
  // it over.
  anim_timer = fade_seconds;
}

// --- its place

Object::Four DebugPopup::getScreenBounds_() {
  return std::tuple_cat(localToScreenPos(0, 0), localToScreenPos(width, height));
}

void DebugPopup::keepInBounds_() {
  const auto [left, top, right, bottom] = getScreenBounds();
  // On a screen 640 wide, a box of 200 at 500 moves to 440, and one at -30 to 0. The upper limit
  // is applied last, so a box of 700 goes to -60 and keeps its right edge in view.
  const double to_left = std::min(std::max(left, 0.0), SCREEN_WIDTH - (right - left));
  const double to_top = std::min(std::max(top, 0.0), SCREEN_HEIGHT - (bottom - top));
  if (to_left != left || to_top != top) setScreenPos(to_left, to_top);
}

void DebugPopup::place() {
  calculateSize();
  keepInBounds();
}

void DebugPopup::update_() {
  anim_timer += closing ? -DT : *DT;
  if (closing && anim_timer <= 0) return remove();
  if (grabbing) {
    const auto [mouse_x, mouse_y] = Input->getMousePosition();
    setPosition(mouse_x - grab_offset_x, mouse_y - grab_offset_y);
  }
  // After the drag has moved it, so that the mouse can't pull it off the screen.
  place();
  BASE(Object, update)();
}

// --- the mouse

Object::Pair DebugPopup::getLocalMousePosition_() {
  const auto [mouse_x, mouse_y] = Input->getMousePosition();
  return screenToLocalPos(mouse_x, mouse_y);
}

bool DebugPopup::isMouseOver_(double x1, double y1, double x2, double y2) {
  const auto [mouse_x, mouse_y] = getLocalMousePosition();
  // The far edges are left out, so the mouse on the border of two rows hits just the lower one.
  return mouse_x >= x1 && mouse_x < x2 && mouse_y >= y1 && mouse_y < y2;
}

bool DebugPopup::isOver(const platform::Rect& area) {
  return isMouseOver(area.x, area.y, area.x + area.width, area.y + area.height);
}

double DebugPopup::belowTitle() { return getVerticalPadding() + (name ? font->getHeight() + 4 : 0); }

void DebugPopup::grabTitle(double press_x, double press_y, int button) {
  if (button != debuglook::left_button || !name || !isMouseOver(0, 0, width, belowTitle())) return;
  grabbing = true;
  grab_offset_x = press_x - x;
  grab_offset_y = press_y - y;
}

bool DebugPopup::releaseChooses(int button) {
  // Reading the flag also clears it: the release after a drag returns false, and the next one
  // true.
  if (button == debuglook::left_button) return !std::exchange(grabbing, false);
  return button != debuglook::right_button;
}

// --- drawing

double DebugPopup::opacity() const { return utils::ease(0, 1, anim_timer / fade_seconds, "outQuad"); }

void DebugPopup::drawTitle() {
  if (!name) return;
  // With 1 as the least scale, a long title is cut short and not drawn narrower, so the scale that
  // comes back isn't needed.
  const std::string shown = std::get<0>(debuglook::squeezed(*name, *font, width - 2 * getHorizontalPadding(), 1));
  const LineWidth rule(2);
  Draw->setColor(Color());
  Graphics->print(shown, getHorizontalPadding(), getVerticalPadding());
  Graphics->line(Rest{0, belowTitle(), width, belowTitle()});
}

void DebugPopup::drawFaded(const std::function<void()>& contents) {
  Graphics->setFont(*font);
  // At an opacity of 0.75 the box is drawn 12 * 0.25 = 3 pixels below its place.
  debuglook::drawAsOne(contents, opacity(), rise * (1 - opacity()));
}

SCRIPT_CLASS(DebugPopup, Object) {}
