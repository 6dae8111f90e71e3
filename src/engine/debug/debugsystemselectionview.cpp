// What the object selection shows: rings around the cursor, the object under it, and all about the selected one.
#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/console.hpp"
#include "engine/debug/contextmenu.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/input/input.hpp"
#include "utils/texts.hpp"

namespace selection_look {

constexpr double fade_seconds = 0.2;
constexpr double ring_radius = 40, ring_lag = 0.4;
constexpr double label_size = 16, label_right = 8, label_left = 4, label_slide = 10;
constexpr double margin = 12, mouse_slide = 16;
constexpr double information_y = 42, information_slide = 40;

// How far something has slid out that has faded to this alpha, from 0 to 1.
static double slidOut(double alpha) { return utils::ease(0, 1, 1 - alpha, "inCubic"); }

// Truncates towards zero, so -3.7 reads as -3. Adding 0.0 turns a negative zero, as from -0.4,
// into a plain 0.
static std::string placeLine(const std::string& label, Object::Pair place) {
  const auto whole = [](double value) { return utils::numberText(std::trunc(value) + 0.0); };
  return label + ": (" + whole(std::get<0>(place)) + ", " + whole(std::get<1>(place)) + ")";
}

}  // namespace selection_look

void DebugSystem::drawSelection(const Frame& now) {
  using namespace selection_look;
  const Cache cache;
  const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
  drawRings(cursor_x, cursor_y);
  drawHover(cursor_x, cursor_y);
  // At an opacity of 0 the line stands 16 lower than at 1, so it slides up into place as the tools
  // fade in.
  printShadow(placeLine("Mouse", {cursor_x, cursor_y}), margin, debuglook::footer_y + mouse_slide * (1 - now.opacity));
  drawInformation();
}

void DebugSystem::drawRings(double cursor_x, double cursor_y) {
  using namespace selection_look;
  const LineWidth thick(2);
  // In the idle state the rings fade with the menu: a `menu_anim_timer` of 0.7 leaves half their
  // strength.
  const double strength = state == State::IDLE ? 1 - menu_anim_timer / 1.4 : 1;
  for (const double lag : {0.0, ring_lag}) {
    // The second ring has a progress of 0 only when the timer reaches 0.28, and is skipped before
    // that. At full strength a ring stays opaque up to a progress of about 0.83 and is gone at
    // about 1.67, when its radius is near 67.
    const double progress = circle_anim_timer / 0.7 - lag;
    const double opacity = (2 - 1.2 * progress) * strength;
    if (progress < 0 || opacity <= 0) continue;
    Draw->setColor(debuglook::pointer.withAlpha(std::min(opacity, 1.0)));
    Graphics->circle("line", cursor_x, cursor_y, ring_radius * progress, 100);
  }
}

void DebugSystem::drawHover(double cursor_x, double cursor_y) {
  // While an object is dragged or a context menu is open, the outline stays on the selected
  // object, whatever lies under the cursor.
  Object* hovered = grabbing || context ? object : detectObject(cursor_x, cursor_y);
  // Kept after the cursor has left, so that the outline has something to stand on while it fades
  // out.
  if (hovered) last_hovered = hovered;
  hover_alpha = utils::approach(hover_alpha, hovered ? 1 : 0, DT / selection_look::fade_seconds);
  if (!last_hovered || hover_alpha <= 0) return;

  const platform::Transform to_screen = last_hovered->fullTransform();
  const platform::Rect area = last_hovered->debugArea();
  Rest corners;
  // Listed round the edge, so the polygon doesn't cross itself. The corners are mapped one by one,
  // so the outline turns and stretches with the object while its line keeps a width of 1.
  for (const auto& [across, down] : {std::pair(0, 0), {1, 0}, {1, 1}, {0, 1}}) {
    const platform::Point corner = to_screen.map({area.x + across * area.width, area.y + down * area.height});
    corners.insert(corners.end(), {corner.x, corner.y});
  }
  const LineWidth thin(1);
  Draw->setColor(debuglook::pointer.withAlpha(hover_alpha));
  Graphics->polygon("line", corners);
  drawHoverLabel(classNameOf(*last_hovered), cursor_x, cursor_y);
}

// It gives way to the object's context menu, whose title says the same.
void DebugSystem::drawHoverLabel(const std::string& label, double cursor_x, double cursor_y) {
  using namespace selection_look;
  // A menu halfway through its fade halves the label's opacity.
  const double covered = last_context ? std::clamp(last_context->anim_timer / ContextMenu::fade_seconds, 0.0, 1.0) : 0;
  const double opacity = hover_alpha * (1 - covered);
  Font& small = Any(Assets->getFont(font_name, label_size)).need<Font>();
  const double wide = small.getWidth(label);
  const double tall = small.getHeight();
  // On a screen 640 wide, a label 50 wide at cursor 600 would end at 658, so it goes to the left
  // and starts at 546.
  const bool fits = cursor_x + label_right + wide <= SCREEN_WIDTH;
  const double left = (fits ? cursor_x + label_right : cursor_x - wide - label_left) + label_slide * slidOut(opacity);
  // Above the cursor, or below it where the top edge leaves no room: with a height of 16, a cursor
  // at 10 puts the label at 26.
  const double top = cursor_y >= tall ? cursor_y - tall : cursor_y + tall;

  Graphics->setFont(small);
  Draw->setColor(0, 0, 0, opacity);
  // Four black copies, one pixel off each way, make an outline. They must come before the white
  // text, which covers their middle.
  for (const auto& [dx, dy] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}}) Graphics->print(label, left + dx, top + dy);
  Draw->setColor(1, 1, 1, opacity);
  Graphics->print(label, left, top);
}

// On the half of the screen where the object isn't. To change sides it fades out first.
void DebugSystem::drawInformation() {
  using namespace selection_look;
  Object* subject = object ? object : last_object;
  if (!subject) return;
  const Side away = std::get<0>(subject->getScreenPos()) < SCREEN_WIDTH / 2 ? Side::right : Side::left;
  // The side changes only while nothing is visible. Until then `shows` is false for an object that
  // has crossed the middle, which drives the fade to 0.
  if (selected_alpha == 0) current_text_align = away;
  const Console* console = Vantora->field("Console").object<Console>();
  const bool shows = object && current_text_align == away && !(console && console->is_open);
  selected_alpha = utils::approach(selected_alpha, shows ? 1 : 0, DT / fade_seconds);
  if (selected_alpha == 0) {
    // Once faded out, the current selection is taken over. With nothing selected this becomes
    // null, and the next call returns at the top.
    last_object = object;
    return;
  }

  std::vector<std::string> lines{"Selected: " + classNameOf(*subject), placeLine("Position", {subject->x, subject->y}),
                                 placeLine("Screen Pos", subject->getScreenPos())};
  if (const Any id = Any(subject)["object_id"]) lines.push_back("World ID: " + utils::show(id));
  for (const std::string& line : subject->getDebugInfo()) lines.push_back(line);

  const bool on_left = current_text_align == Side::left;
  // At an alpha of 0.5 the cubic curve gives 0.125, a shift of 5: the left block stands at 7, the
  // right one at 17. Both slide towards their own edge of the screen.
  const double left = margin + (on_left ? -1 : 1) * information_slide * slidOut(selected_alpha);
  double top = information_y;
  for (const std::string& line : lines) {
    printShadow(line, left, top, Color().withAlpha(selected_alpha), on_left ? "left" : "right",
                SCREEN_WIDTH - 2 * margin);
    top += debuglook::row_height;
  }
}
