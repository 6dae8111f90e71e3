/*
 * Runs a popup with a title, a message and, for the type "input", a line of text with two buttons.
 * Enter and "OK" both lead to the submit method, which hands the line to the callback and then
 * closes; cancelling only closes. Heights build on each other from the title down through message
 * and field to the buttons. Drawing and mouse handling compute the button areas with the same
 * method, so what is lit is also what is clicked.
 */
#include "engine/debug/debugwindow.hpp"

#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/input/textinput.hpp"

namespace window_look {
constexpr double wide = 320, tall = 120;
constexpr double line_height = 20;  // of the field and the buttons
constexpr double spacing = 8, field_inset = 4;
constexpr double button_inset = 10, button_gap = 20, button_corner = 5;
}  // namespace window_look

void DebugWindow::init_(Text title, Text message, Text kind, Function on_submit) {
  BASE(DebugPopup, init)(title.value_or("Message Box"));
  layer += 1;  // above a context menu
  text = message;
  type = kind;
  callback = on_submit;
  // The list counts from 1 and starts with one empty line, so `input_lines[1]` can be read before
  // anything is typed.
  input_lines = {""};
  calculateSize();
  // The type has to be set before this. Other windows get no buttons here and leave the text input
  // alone.
  if (!asks()) return;
  buttons = {"Cancel", "OK"};
  TextInput->attachInput(input_lines, TextInput::Options().multiline(false).enter_submits(true));
  TextInput->submit_callback = closure([this] { onSubmit(); });
  TextInput->cancel_callback = closure([this] { close(); });
}

void DebugWindow::onSubmit_() {
  // The line is read and handed over before closing ends the input.
  if (callback) callback.call(input_lines[1]);
  close();
}

void DebugWindow::close_() {
  // Ends the input only if it edits this window's own list, so a field opened elsewhere keeps it.
  if (TextInput->edits(input_lines)) TextInput->endInput();
  // If the callback has already put another window there, that one stays.
  if (DebugSystem* tools = debugSystem(); tools && tools->window == this) tools->window = nullptr;
  BASE(DebugPopup, close)();
}

void DebugWindow::onMousePressed_(double press_x, double press_y, int button, Rest) {
  grabTitle(press_x, press_y, button);
}

void DebugWindow::onMouseReleased_(double, double, int button, Rest) {
  if (!releaseChooses(button)) return;
  // The areas come in the order of `buttons`, so index 0 is the cancelling one.
  const std::vector<platform::Rect> areas = buttonAreas();
  for (size_t i = 0; i < areas.size(); ++i)
    if (isOver(areas[i])) return i == 0 ? close() : onSubmit();
}

// --- what stands where

void DebugWindow::calculateSize_() { setSize(window_look::wide, window_look::tall); }

// Counts line breaks, not wrapped lines: "a\nb" in a font 16 high takes 2 * 16 + 8 = 40. An empty
// message still counts as one line; an absent one takes no room.
double DebugWindow::belowMessage() {
  if (!text) return belowTitle();
  return belowTitle() + font->getHeight() * double(std::ranges::count(*text, '\n') + 1) + window_look::spacing;
}

// Lays the buttons out from the right edge, last one first. In a width of 320, an "OK" 20 wide
// takes 40 and starts at 260; a "Cancel" 50 wide takes 70 and starts at 170. Inserting at the
// front restores the order of `buttons`.
std::vector<platform::Rect> DebugWindow::buttonAreas() {
  using namespace window_look;
  const double top = belowMessage() + (asks() ? line_height + spacing : 0);
  std::vector<platform::Rect> areas;
  double left = width;
  for (lua_Integer i = buttons.size(); i >= 1; --i) {
    const double length = font->getWidth(buttons[i]) + 2 * button_inset;
    left -= button_gap + length;
    areas.insert(areas.begin(), {left, top, length, line_height});
  }
  return areas;
}

// --- drawing

void DebugWindow::draw_() {
  keepInBounds();
  drawFaded([this] { drawContents(); });
  BASE(DebugPopup, draw)();
}

void DebugWindow::drawContents() {
  const LineWidth thin(1);
  Draw->setColor(background);
  Graphics->rectangle("fill", 0, 0, width, height);
  drawTitle();
  Draw->setColor(Color());
  if (text) Graphics->print(*text, getHorizontalPadding(), belowTitle() + 2);
  if (asks()) drawField();
  drawButtons();
}

void DebugWindow::drawField() {
  using namespace window_look;
  const double left = getHorizontalPadding();
  const double top = belowMessage();
  Draw->setColor(background);
  Graphics->rectangle("fill", left, top, width - 2 * left, line_height);
  Draw->setColor(Color());
  Graphics->line(Rest{left, top + line_height, width - left, top + line_height});
  // The text input draws the line itself while it edits it; otherwise the stored line is printed
  // in the same place.
  if (TextInput->edits(input_lines))
    TextInput->draw(TextInput::DrawOptions().x(left + field_inset).y(top).font(font));
  else
    Graphics->print(input_lines[1], left + field_inset, top);
}

void DebugWindow::drawButtons() {
  using namespace window_look;
  // `buttons` counts from 1, hence the increment before each use.
  lua_Integer number = 0;
  for (const platform::Rect& area : buttonAreas()) {
    Draw->setColor(isOver(area) ? highlight : background);
    Graphics->rectangle("fill", area.x, area.y, area.width, area.height, button_corner, button_corner);
    Draw->setColor(Color());
    Graphics->rectangle("line", area.x, area.y, area.width, area.height, button_corner, button_corner);
    Graphics->print(buttons[++number], area.x + button_inset, area.y + 1);
  }
}

SCRIPT_CLASS(DebugWindow, DebugPopup) {}
