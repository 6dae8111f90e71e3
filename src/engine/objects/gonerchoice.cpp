/*
 * Shows a grid of labels, moves a heart between them by the arrow keys and reports the one that is
 * confirmed. The object fades in, reads keys only while in CHOICE, then fades out, tells the
 * completion callbacks and removes itself. The selection is a column and a row, both counted from
 * 1, and the heart glides towards a target derived from the selected cell. Some cells are arrows:
 * they are not drawn or selected but pass the cursor on to another cell.
 */
#include "engine/objects/gonerchoice.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/easingsoul.hpp"
#include "utils/maths.hpp"

using script::Any;

namespace {

struct GridStep {
  const char *action, *arrow;
  int dx, dy;
};
constexpr GridStep grid_steps[] = {
    {"left", "<<", -1, 0}, {"right", ">>", 1, 0}, {"up", "^^", 0, -1}, {"down", "vv", 0, 1}};

// Null means an ordinary label, which the callers use as the test for an arrow cell.
const GridStep* arrowOf(std::string_view label) {
  const GridStep* found = std::ranges::find(grid_steps, label, &GridStep::arrow);
  return found == std::end(grid_steps) ? nullptr : found;
}

// In the menu, that of the mod which the player chooses.
Color choiceSoulColor() {
  const Any menu = Any::global("MainMenu");
  if (Vantora->getState() != Any::global("Game") && menu["mod_list"])
    return script::invoke<Color>(menu["mod_list"], "getSoulColor");
  return menuHeartColor();
}

// Whether neither a subclass's answer nor the callback is false.
bool isAllowed(const Any& answer, const script::Value& callback, const GonerChoice::Cell& cell, int x, int y) {
  // The callback is not asked once the first answer is false.
  return answer != false && (!callback || callback.call<Any>(cell.label(), x, y) != false);
}

// With a count of 3, place 4 becomes 1 when wrapping and 3 when not; place 0 becomes 3 or 1.
// Adding count before the second remainder keeps negative places in range. An empty row gives 1,
// which also avoids a remainder by zero.
int bringInto(int64_t place, int64_t count, bool wrap) {
  if (!wrap || count < 1) return int(std::max<int64_t>(std::min(place, count), 1));
  return int(((place - 1) % count + count) % count + 1);
}

}  // namespace

GonerChoice::Cell GonerChoice::Cell::of(const std::string& label, double x, double y) {
  return {Table(script::table(1, label, 2, x, 3, y))};
}

void GonerChoice::init_(Number at_x, Number at_y, std::optional<Rows> cells, Function completed, Function chosen) {
  BASE(Object, init)(at_x, at_y);
  choices = cells ? *cells : Rows{Row{Cell::of("YES", 0, 0), Cell::of("NO", 80, 0)}};
  on_select = chosen;
  on_complete = completed;
  // It begins invisible, and update raises alpha during FADEIN.
  alpha = 0;
  font = Assets->getFont("main");

  soul = script::make<Sprite>("player/heart_blur");
  addChild(*soul);
  soul->setScale(2);
  soul->setColor(choiceSoulColor().withAlpha(0.6));
  soul->inherit_color = true;

  // The order matters: the heart's position is computed from the selected cell, so the selection
  // must be in range and the font and the sprite must exist by then.
  clampSelection();
  resetSize();
  resetSoulPosition();
}

// --- the cells

void GonerChoice::setChoices_(std::optional<Rows> cells, std::optional<int> column, std::optional<int> row) {
  choices = cells ? *cells : Rows{Row{Cell::of("NO", 0, 0), Cell::of("YES", 80, 0)}};
  selected_x = column.value_or(1);
  selected_y = row.value_or(1);
  clampSelection();
  resetSize();
}

void GonerChoice::setChoice_(int column, int row, Cell cell) {
  // The row must exist, but the column may be one past its end, which appends: a row of 2 cells
  // accepts column 3.
  if (row < 1 || row > choices.size() || column < 1 || column > choices[row].size() + 1)
    script::fail("Attempt to set choice out of bounds");
  Row(choices[row]).set(column, cell);
  // The place and the label's width decide where the heart goes, so a new cell under the cursor
  // needs a new target.
  if (column == selected_x && row == selected_y) resetSoulTarget();
  resetSize();
}

std::tuple<std::optional<GonerChoice::Cell>, int, int> GonerChoice::getChoice_(int column, int row) {
  return {Any(choices[row])[column].as<Cell>(), column, row};
}

GonerChoice::Cell GonerChoice::cellAt(int column, int row) {
  const std::optional<Cell> cell = std::get<0>(getChoice(column, row));
  if (!cell) script::fail("there is no choice at " + std::to_string(column) + ", " + std::to_string(row));
  return *cell;
}

// Goes row by row; rows may differ in length, and arrow cells are visited too.
template <class F>
void GonerChoice::eachCell(F&& visit) {
  for (int row = 1; row <= choices.size(); ++row)
    for (int column = 1; column <= choices[row].size(); ++column) visit(choices[row][column], column, row);
}

bool GonerChoice::isHidden_(Cell cell, Number, Number) { return arrowOf(cell.label()); }

// A leading backslash lets an arrow be shown as text: \<< is drawn as << and can be selected.
// Before other labels the backslash stays.
std::string GonerChoice::getChoiceText_(Cell cell, Number, Number) {
  const std::string label = cell.label();
  return label.starts_with('\\') && arrowOf(label.substr(1)) ? label.substr(1) : label;
}

// The size reaches from 0 to the farthest right and bottom edge of the texts, hidden cells
// included.
void GonerChoice::resetSize_() {
  width = height = 0;
  eachCell([&](const Cell& cell, int column, int row) {
    width = std::max(width, cell.x() + font->getWidth(getChoiceText(cell, column, row)));
    height = std::max(height, cell.y() + font->getHeight());
  });
}

// --- the heart

void GonerChoice::setSoulOffset_(double across, double down) {
  soul_offset_x = across;
  soul_offset_y = down;
}

void GonerChoice::setSoulTarget_(double to_x, double to_y) {
  soul_target_x = to_x;
  soul_target_y = to_y;
}

void GonerChoice::setSoulPosition_(double to_x, double to_y, std::optional<bool> set_target) {
  soul->setPosition(to_x, to_y);
  if (set_target != false) setSoulTarget(to_x, to_y);
}

void GonerChoice::setSoulOrigin_(Number across, Number down) {
  soul_origin_x = across;
  soul_origin_y = down ? down : across;
  soul->setOrigin(soul_origin_x, soul_origin_y);
}

// The heart is drawn at scale 2, so its texture's width is half of what is seen. With a cell at
// 80, a label 40 wide, a texture 10 wide and no offsets, the heart's x is 60 for left, 120 for
// right and 90 otherwise.
GonerChoice::Pair GonerChoice::getSoulTarget_(Cell cell, Number column, Number row) {
  const double label = font->getWidth(getChoiceText(cell, column, row)), half_soul = soul->texture->getWidth();
  const double left = cell.x() + soul_offset_x + cell.soulX(), top = cell.y() + soul_offset_y + cell.soulY();
  if (soul_align == Align::left) return {left - half_soul * 2, top};
  if (soul_align == Align::right) return {left + label, top};
  return {left + label / 2 - half_soul, top};
}

void GonerChoice::resetSoulTarget_() {
  const auto [to_x, to_y] = getSoulTarget(selected(), selected_x, selected_y);
  setSoulTarget(to_x, to_y);
}

void GonerChoice::resetSoulPosition_() {
  const auto [to_x, to_y] = getSoulTarget(selected(), selected_x, selected_y);
  // This sets the target as well; otherwise moveSoul would glide back to the old one.
  setSoulPosition(to_x, to_y);
}

void GonerChoice::moveSoul() {
  const auto glide = [&](double place, double target) {
    const double way = target - place;
    // The axes are judged separately. With teleport and a soul_speed of 0.5, a way longer than 120
    // is jumped at once.
    if (std::abs(way) <= 2 || (teleport && std::abs(way * soul_speed) > 60)) return target;
    return place + way * std::min(soul_speed * DTMULT, 1.0);  // never past it, however long the tick
  };
  soul->x = glide(soul->x, soul_target_x);
  soul->y = glide(soul->y, soul_target_y);
}

// --- the cursor

void GonerChoice::setWrap_(std::optional<bool> across, std::optional<bool> down) {
  // Without arguments only columns wrap; a lone true or false applies to both axes.
  wrap_x = across.value_or(true);
  wrap_y = down.value_or(across.value_or(false));
}

void GonerChoice::setSelectedOption_(int column, int row, std::optional<bool> move_soul) {
  selected_x = column;
  selected_y = row;
  clampSelection();
  // Passing false leaves both the heart and its target where they were.
  if (move_soul != false) resetSoulPosition();
}

void GonerChoice::clampSelection_() {
  // The row comes first, because its length limits the column.
  selected_y = bringInto(selected_y, choices.size(), false);
  selected_x = bringInto(selected_x, choices[selected_y].size(), false);
}

// From that cell on, along the arrows, to one that is shown. Nowhere if they lead in a circle.
void GonerChoice::moveSelection_(int column, int row, int dx, int dy) {
  // One step for each cell in the grid is enough for a path that does not repeat, so a circle of
  // arrows ends the loop with the selection unchanged.
  lua_Integer steps_left = 0;
  for (const Row& cells : choices) steps_left += cells.size();
  while (steps_left-- > 0) {
    row = bringInto(row, choices.size(), wrap_y);
    column = bringInto(column, choices[row].size(), wrap_x);
    const Cell cell = choices[row][column];
    if (const GridStep* arrow = arrowOf(cell.label())) {  // one against the move turns round
      // Moving right onto << in column 2 goes on to column 3 instead of back to 1. Moving right
      // onto vv goes down one row in the same column.
      column += -arrow->dx == dx ? dx : arrow->dx;
      row += -arrow->dy == dy ? dy : arrow->dy;
      continue;
    }
    // The hooks are asked before the selection changes, so a refusal leaves cursor and heart as
    // they are.
    if (!isAllowed(onHover(cell, column, row), on_hover, cell, column, row)) return;
    selected_x = column;
    selected_y = row;
    return resetSoulTarget();
  }
}

// A missing cell fails, while a hidden or refused one leaves the choice open.
void GonerChoice::select_(int column, int row) {
  const Cell cell = cellAt(column, row);
  if (!isHidden(cell, column, row) && isAllowed(onSelect(cell, column, row), on_select, cell, column, row)) finish();
}

void GonerChoice::finish_(Function callback) {
  // A second call during the fade is ignored, along with its callback, so the recorded choice
  // stands.
  if (state == State::FADEOUT) return;
  state = State::FADEOUT;
  has_told_ = false;
  choice = selected().label();
  choice_x = selected_x;
  choice_y = selected_y;
  if (callback) on_complete = callback;
}

// --- each frame

void GonerChoice::readKeys() {
  // Each step starts from the selection that the one before left, so two keys in one tick make two
  // moves, in the order of grid_steps.
  for (const GridStep& step : grid_steps)
    if (Input->take(step.action, true)) moveSelection(selected_x + step.dx, selected_y + step.dy, step.dx, step.dy);
  if (Input->take("confirm")) return select(selected_x, selected_y);
  if (!Input->take("cancel", cancel_repeat)) return;
  // Kept from before onCancel, so that the callback gets the same cell even if onCancel moves the
  // selection.
  const Cell cell = selected();
  const int column = selected_x, row = selected_y;
  onCancel(cell, column, row);
  if (on_cancel) on_cancel.call(cell.label(), column, row);
}

void GonerChoice::update_() {
  constexpr double fade_speed = 0.1;
  if (state == State::FADEIN) {
    // At a DTMULT of 1 the fade takes about ten ticks. The state changes only when alpha equals
    // its goal exactly, so approach has to land on it.
    alpha = utils::approach(alpha, 1, fade_speed * DTMULT);
    if (alpha == 1) state = State::CHOICE;
  } else if (state == State::FADEOUT) {
    alpha = utils::approach(alpha, 0, fade_speed * DTMULT);
    if (alpha == 0) {
      const Cell cell = selected();
      // The result is not used here, but a false from onComplete still keeps on_complete from
      // being called.
      if (!std::exchange(has_told_, true))  // if that fails, it leaves in the next frame
        isAllowed(onComplete(cell, selected_x, selected_y), on_complete, cell, selected_x, selected_y);
      done = true;
      remove();
    }
  } else if (state == State::CHOICE && !OVERLAY_OPEN) {
    readKeys();
  }
  moveSoul();
  BASE(Object, update)();
}

void GonerChoice::draw_() {
  BASE(Object, draw)();
  Graphics->setFont(*font);
  eachCell([&](const Cell& cell, int column, int row) {
    if (isHidden(cell, column, row)) return;
    // Dropping blue to 0 turns the selected label yellow; the others are white.
    Draw->setColor(1, 1, column == selected_x && row == selected_y ? 0 : 1, alpha);
    Graphics->print(getChoiceText(cell, column, row), cell.x(), cell.y());
  });
}

SCRIPT_CLASS(GonerChoice, Object) {}
