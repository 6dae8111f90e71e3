// The save menu's three views: the options, the slots, and the question before a file is overwritten.
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/savemenu.hpp"
#include "engine/game/world/ui/saveslots.hpp"
#include "engine/objects/rectangle.hpp"

using namespace menus;

namespace save_views {

constexpr double middle = 320;
constexpr double line_height = 34;
constexpr Point heart{-28, 9};  // from its text
constexpr double dimming = 0.8;

constexpr Rect options_box{124, 130, 392, 154};
// The height is 0 because drawOptions reads only the left edge, the top and the width.
constexpr Rect summary{124, 120, 392, 0};
constexpr double summary_level_x = 290;
constexpr double summary_room_y = 166;
constexpr Spacing option_columns{176, 186};
constexpr Spacing option_rows{218, 40};

constexpr Rect header_box{92, 44, 456, 42};
constexpr Rect list_box{92, 156, 456, 258};
// The box ends at 156 + 258 = 414, below the top of the Return row at 398. With the shorter height
// it ends at 366, above that row.
constexpr double list_height_without_return = 210;
constexpr Point header_file{74, 28};
// With its left edge at 74 a file reaches to 566, so its centre is 320, the same as middle.
constexpr double file_width = 492;
constexpr Spacing file_rows{138, 84};
constexpr double file_margin = 14;
// As wide as the heart's distance from its text, so that in a row of the list the heart starts
// exactly at file_margin.
constexpr double heart_room = 28;
constexpr double preview_y = 6;
constexpr double notice_y = 22;  // of a row that has a single line
constexpr double divider_y = 80;
constexpr double divider_overhang = 4;  // to meet the frame
constexpr double divider_rows = 4;
constexpr double return_y = 398;

constexpr Rect question_box{62, 132, 516, 216};
constexpr double question_y = 120;
constexpr Spacing compared_files{166, 76};
constexpr Spacing answers{190, 180};
constexpr double answers_y = 326;

const char* const unreadable_text = "Unreadable File";

SaveRecord runningGame() { return SaveRecord{game().getSavePreview()}; }

// Two lines between two edges: level, name and time, then the room.
void drawPreview(const SaveRecord& file, double left, double right, double centre, double top) {
  print(save_slots::levelText(file.level().value_or(0)), left, top);
  printCentred(file.name().value_or(""), centre, top);
  printRight(save_slots::shortTime(file.playtime()), right, top);
  printCentred(file.room_name().value_or(""), centre, top + line_height, file_width - 2 * file_margin);
}

// Only the line of a frame's top edge: the margin below it would cut into the frame's sides.
void drawDivider(Texture& edge, double top) {
  // The edge is pulled to 492 + 8 = 500 pixels whatever its own width: a texture of 50 pixels gets
  // a stretch of 10.
  const double stretch = (file_width + 2 * divider_overhang) / edge.getWidth();
  Draw->drawPart(&edge, header_file.x - divider_overhang, top, 0, 0, edge.getWidth(), divider_rows, 0, stretch, 2);
}

UIBox* addBox(Object& to, Rect inside) {
  auto* box = script::make<UIBox>(inside.x, inside.y, inside.width, inside.height);
  to.addChild(*box);
  return box;
}

Rectangle* addDimming(Object& to, double on_layer) {
  auto* cover = script::make<Rectangle>(0, 0, to.width, to.height);
  cover->setColor(0, 0, 0, dimming);
  cover->layer = on_layer;
  to.addChild(*cover);
  return cover;
}

}  // namespace save_views

// The slots' cover goes on layer -1 and the question's on layer 1, so that the question lies over
// the slots.
void SaveMenu::addBoxes() {
  using namespace save_views;
  main_box = addFrame(options_box);
  save_box = addDimming(*this, -1);
  save_header = addBox(*save_box, header_box);
  save_list = addBox(*save_box, list_box);
  overwrite_box = addDimming(*this, 1);
  addBox(*overwrite_box, question_box);
}

// The result depends on state, so this has to run after state has changed. SAVED has no Return
// row, hence the shorter list.
void SaveMenu::updateSaveBoxSize_() {
  save_list->height = state == State::SAVED ? save_views::list_height_without_return : save_views::list_box.height;
}

void SaveMenu::draw_() {
  useFont();
  state == State::MAIN ? drawOptions() : drawSlots();
  Draw->setColor();
  BASE(Object, draw)();
  // The question's words come after the children, or its cover and box would lie over them.
  if (state == State::OVERWRITE) drawQuestion();
}

void SaveMenu::drawOptions() {
  using namespace save_views;
  const GameState::SavePreview preview = game().getSavePreview();
  usePalette("world_text");
  // A long name is squeezed into 290 - 124 - 14 = 152 pixels, so that it ends before the level.
  printSqueezed(preview.name(), summary.x, summary.y, summary_level_x - summary.x - file_margin);
  print(save_slots::levelText(preview.level()), summary_level_x, summary.y);
  printRight(save_slots::longTime(preview.playtime()), summary.x + summary.width, summary.y);
  printCentred(preview.room_name(), middle, summary_room_y, summary.width);

  const auto drawOption = [](const char* text, int column, int row, bool offered) {
    usePalette(offered ? "world_text" : "world_gray");
    print(text, option_columns.at(column), option_rows.at(row));
  };
  drawOption("Save", 1, 1, true);
  drawOption("Return", 2, 1, true);
  drawOption("Storage", 1, 2, offersStorage());
  drawOption("Recruits", 2, 2, offersRecruits());
  drawHeart(option_columns.at(selected_x) + heart.x, option_rows.at(selected_y) + heart.y);
}

void SaveMenu::drawSlots() {
  using namespace save_views;
  // After a save the header shows the file just written, under its slot's index. Otherwise it
  // shows the running game under 0, which is no slot.
  if (state == State::SAVED && saved_file)
    drawSaveFile(*saved_file, saves[*saved_file], header_file.x, header_file.y, false, true);
  else
    drawSaveFile(0, runningGame(), header_file.x, header_file.y, false, true);

  for (int slot = 1; slot <= slot_count; ++slot) {
    drawSaveFile(slot, saves[slot], header_file.x, file_rows.at(slot), slot == selected_y);
    // After a save the list ends with the last slot, and the frame's own edge takes the place of
    // the line.
    const bool frame_follows = state == State::SAVED && slot == slot_count;
    if (divider_sprite && !frame_follows) drawDivider(*divider_sprite, file_rows.at(slot) + divider_y);
  }
  if (state != State::SAVED) drawAnswer("Return", {middle - widthOf("Return") / 2, return_y}, selected_y == return_row);
}

void SaveMenu::drawSaveFile_(int index, File data, double left, double top, bool selected, bool header) {
  using namespace save_views;
  // Once a file has been saved, the colours mark that file, in the header and in the list, and no
  // longer the chosen row.
  if (saved_file)
    usePalette(index == saved_file ? "world_text_selected" : "world_save_other");
  else
    usePalette(selected ? "world_text_selected" : "world_text");

  const double centre = left + file_width / 2;
  // An unset optional equals no index, so this is false for every row while nothing has failed.
  const bool has_failed = index == failed_file;
  if (index == saved_file && !header) {
    printCentred("File Saved", centre, top + notice_y);
  } else if (has_failed || !data) {
    // A failed write goes first, even where the slot still has an older file that could be shown.
    // Damaged goes before new, since neither has data to tell them apart.
    const std::string notice = has_failed ? "Could Not Save" : unreadable[index] ? unreadable_text : "New File";
    printCentred(notice, centre, top + notice_y);
    // Rounded down to a whole pixel: with the centre at 320 and a notice 101 wide, 269.5 becomes
    // 269, and the heart stands at 241.
    if (selected) drawHeart(std::floor(centre - widthOf(notice) / 2) + heart.x, top + notice_y + heart.y);
  } else {
    // In the list the text starts at 74 + 14 + 28 = 116 and the heart at 88. The header, and every
    // row after a save, needs no room for a heart and starts its text at 88.
    const double indent = file_margin + (header || saved_file ? 0 : heart_room);
    drawPreview(*data, left + indent, left + file_width - file_margin, centre, top + preview_y);
    if (selected && !header) drawHeart(left + indent + heart.x, top + preview_y + heart.y);
  }
  Draw->setColor();
}

void SaveMenu::drawQuestion() {
  using namespace save_views;
  const double left = header_file.x;
  const double right = left + file_width;
  useFont();
  usePalette("world_text");
  printCentred("Overwrite Slot " + std::to_string(selected_y) + "?", middle, question_y);
  // A damaged slot has no record to compare, so the notice takes its place, 17 pixels down,
  // halfway between the two lines of a preview.
  if (const File stored = saves[selected_y])
    drawPreview(*stored, left, right, middle, compared_files.at(1));
  else
    printCentred(unreadable_text, middle, compared_files.at(1) + line_height / 2);
  usePalette("world_text_selected");
  drawPreview(runningGame(), left, right, middle, compared_files.at(2));
  drawAnswer("Save", {answers.at(1), answers_y}, selected_x == 1);
  drawAnswer("Return", {answers.at(2), answers_y}, selected_x == 2);
}

void SaveMenu::drawAnswer(const char* text, Point place, bool selected) {
  usePalette(selected ? "world_text_selected" : "world_text");
  print(text, place);
  if (selected) drawHeart(place.x + save_views::heart.x, place.y + save_views::heart.y);
  Draw->setColor();
}
