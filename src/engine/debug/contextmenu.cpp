/*
 * Keeps a list of named rows in a popup and runs the callback of the row on which a mouse button
 * is released. The base's tick and draw_() both call place(), which the first time measures the
 * box and picks its side of the mouse, and later leaves that to the base. Rows store no position:
 * getInnerHeight_(), itemUnderMouse() and drawRows() each walk `items` down from belowTitle(), so
 * they must add the same heights in the same order.
 */
#include "engine/debug/contextmenu.hpp"

#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/input/input.hpp"
#include "utils/texts.hpp"

void ContextMenu::addMenuItem_(std::string label, std::optional<std::string> description, Function callback,
                               Options options) {
  Entry item = Entry().name(label).description(description).callback(callback);
  items.add(item.height(options.height().value_or(font->getHeight())).should_close(options.should_close()));
}

void ContextMenu::close_() {
  // The slot is emptied only if it still holds this menu; another may have taken it. From then on
  // the debug system sends it no more clicks, though it is still fading.
  if (DebugSystem* tools = debugSystem(); tools && tools->context == this) tools->context = nullptr;
  BASE(DebugPopup, close)();
}

void ContextMenu::update_() {
  BASE(DebugPopup, update)();
  // The base's tick removes the menu when its fade is over, so last_context lasts longer than
  // context by that fade.
  if (DebugSystem* tools = debugSystem(); !parent && tools && tools->last_context == this)
    tools->last_context = nullptr;
}

// --- size and place

double ContextMenu::getInnerWidth_() {
  double widest = font->getWidth(name.value_or(""));
  for (const Entry& item : items) widest = std::max(widest, font->getWidth(item.name()));
  return widest;
}

double ContextMenu::getInnerHeight_() {
  // belowTitle() already holds the top padding, which calculateSize_() adds for both sides. With a
  // title and a font 16 high it is 2 + 16 + 4 = 22, so two rows of 16 give 20 + 32 = 52, and a box
  // of 56.
  double sum = belowTitle() - getVerticalPadding();
  for (const Entry& item : items) sum += item.height();
  return sum;
}

void ContextMenu::calculateSize_() {
  setSize(getInnerWidth() + 2 * getHorizontalPadding(), getInnerHeight() + 2 * getVerticalPadding());
}

void ContextMenu::adjustToCorner_() {
  const auto [left, top, right, bottom] = getScreenBounds();
  const auto [mouse_x, mouse_y] = Input->getMousePosition();
  // Each axis is decided alone. At 600 on a screen 640 wide, a box of 200 would end at 800, so it
  // goes to 400 and ends at the mouse.
  setScreenPos(right > SCREEN_WIDTH ? mouse_x - (right - left) : left,
               bottom > SCREEN_HEIGHT ? mouse_y - (bottom - top) : top);
}

void ContextMenu::place() {
  if (std::exchange(adjusted, true)) return DebugPopup::place();
  calculateSize();
  adjustToCorner();
}

// --- the mouse

std::optional<ContextMenu::Entry> ContextMenu::itemUnderMouse() {
  double top = belowTitle();
  for (const Entry& item : items) {
    if (isOver({0, top, width, item.height()})) return item;
    top += item.height();
  }
  return {};
}

bool ContextMenu::onMousePressed_(double press_x, double press_y, int button, Rest) {
  if (!isMouseOver(0, 0, width, height)) {
    close();
    return false;
  }
  grabTitle(press_x, press_y, button);
  return true;
}

void ContextMenu::onMouseReleased_(double, double, int button, Rest) {
  // The release that ends a drag of the title chooses nothing, nor does that of the right button,
  // which opened the menu.
  if (!releaseChooses(button)) return;
  const std::optional<Entry> chosen = itemUnderMouse();
  if (chosen && chosen->callback()) chosen->callback()();
  if (!chosen || chosen->should_close()) close();
}

// --- drawing

void ContextMenu::draw_() {
  // Placed before the mouse is tested, so that rows added since the tick count in the size.
  place();
  const std::optional<Entry> hovered = itemUnderMouse();
  drawFaded([&] { drawRows(hovered); });
  if (hovered && hovered->description()) drawTooltip(*hovered->description());
  BASE(DebugPopup, draw)();
}

void ContextMenu::drawRows(const std::optional<Entry>& hovered) {
  double top = 0;
  const auto band = [&](double tall, Color fill) {
    Draw->setColor(fill);
    Graphics->rectangle("fill", 0, top, width, tall);
    top += tall;
  };
  band(belowTitle(), background);
  for (const Entry& item : items) {
    band(item.height(), hovered && *hovered == item ? highlight : background);
    Draw->setColor(Color());
    Graphics->print(item.name(), getHorizontalPadding(), top - item.height() - 1);
  }
  // The bands meet without overlapping, because the colours are translucent and would show darker
  // where two lie together. This one fills what is left under the last row.
  band(height - top, background);
  drawTitle();
}

void ContextMenu::drawTooltip(const std::string& description) {
  constexpr double inset = 2, right_of_mouse = 12, left_of_mouse = 4;
  const std::vector<std::string> lines = utils::split(description, "\n");
  double wide = 0;
  for (const std::string& line : lines) wide = std::max(wide, font->getWidth(line) + 2 * inset);
  const double tall = double(lines.size()) * font->getHeight() + 2 * inset;

  const auto [mouse_x, mouse_y] = getLocalMousePosition();
  // The edge of the screen is compared in screen coordinates, while the tooltip is drawn in the
  // menu's own.
  const bool fits = std::get<0>(localToScreenPos(mouse_x + right_of_mouse + wide, 0)) <= SCREEN_WIDTH;
  const double left = (fits ? mouse_x + right_of_mouse : mouse_x - wide - left_of_mouse) + rise * (1 - opacity());
  Draw->setColor(background.faded(opacity()));
  Graphics->rectangle("fill", left, mouse_y, wide, tall);
  Draw->setColor(Color().faded(opacity()));
  Graphics->print(description, left + inset, mouse_y);
}

SCRIPT_CLASS(ContextMenu, DebugPopup) {}
