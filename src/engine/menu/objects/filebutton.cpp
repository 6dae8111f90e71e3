/*
 * Shows one save slot as a box with two lines of text, taken from the saved table or from
 * placeholders when there is none. setChoices() lays a question and its answers over them without
 * touching the data, so calling it with nothing brings the slot's own texts back.
 */
#include "engine/menu/objects/filebutton.hpp"

#include <fmt/format.h>

#include "engine/menu/mainmenufileselect.hpp"

using namespace mainmenu;

namespace {

constexpr double slot_first_line_y = 6;
constexpr double slot_second_line_y = 42;
constexpr double slot_right_margin = 24;

Point slotAnswerPlace(int answer) { return {answer == 1 ? 70.0 : 250.0, slot_second_line_y}; }

std::string playtimeText(std::optional<int64_t> seconds) {
  // A negative time counts as unknown. 3725 seconds give 1:02:05; the hours may grow past two
  // digits.
  if (!seconds || seconds < 0) return "--:--";
  return fmt::format("{}:{:02}:{:02}", *seconds / 3600, *seconds / 60 % 60, *seconds % 60);
}

}  // namespace

void FileButton::init_(MainMenuFileSelect* owner, std::optional<int> slot, std::optional<Table> saved, Number left,
                       Number top, Number wide, Number high) {
  BASE(MainMenuButton, init)(left, top, wide, high);
  list = owner;
  id = slot.value_or(1);
  setData(saved);
}

void FileButton::setData_(std::optional<Table> saved) {
  const Table known = saved.value_or(Table());
  data = saved;
  damaged = false;
  name = known.get<std::string>("name", "[EMPTY]");
  area = known.get<std::string>("room_name", "------------");
  time = playtimeText(known["playtime"].as<int64_t>());
}

void FileButton::showAsDamaged() {
  // This has to come first: it clears the damaged mark and writes the texts of an empty slot,
  // which are then replaced.
  setData();
  damaged = true;
  name = "[UNREADABLE]";
  area = "The file is damaged.";
}

void FileButton::setChoices_(std::optional<Answers> answers, std::optional<std::string> question) {
  choices = answers;
  prompt = question;
  selected_choice = 1;
}

Object::Pair FileButton::getHeartPos_() {
  // While a question is shown, the heart stands beside the selected answer instead of the button's
  // usual place.
  if (!choices) return BASE(MainMenuButton, getHeartPos)();
  const Point heart = heartBeside(slotAnswerPlace(selected_choice));
  return {heart.x, heart.y};
}

void FileButton::draw_() {
  const Rect box{0, 0, width, height};
  drawBox(box);
  Graphics->setFont(*font);
  drawClipped(box, [this] { drawTexts(); });
  BASE(Object, draw)();
}

void FileButton::drawTexts() {
  const Color tint = getDrawColor();
  // Prompt and choices act separately: a prompt alone hides name and time but leaves the area.
  print(prompt.value_or(name), {text_x, slot_first_line_y}, tint);
  if (!prompt) printRight(time, {width - slot_right_margin, slot_first_line_y}, tint);
  if (!choices) return print(area, {text_x, slot_second_line_y}, tint);
  // Both answers are read by number, so the choices must hold two.
  for (const int answer : {1, 2})
    print((*choices)[answer], slotAnswerPlace(answer), answer == selected_choice ? white : dimming);
}

SCRIPT_CLASS(FileButton, MainMenuButton) {}
