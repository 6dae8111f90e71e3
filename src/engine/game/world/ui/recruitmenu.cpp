/*
 * Browses the party's recruits in two states: SELECT pages through a list with a card beside it,
 * INFO shows one recruit in full. Both share `selected`, a position counted from 1 through the
 * whole list; page and row are worked out from it or back into it. Keys change `selected` in
 * update_, which swaps the recruit's picture when it differs and then lets the heart glide to its
 * new place. The gradient box and the recruit in it are child sprites that enter moves between the
 * card and the details.
 */
#include "engine/game/world/ui/recruitmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace recruit_menu {

constexpr Rect frame{34, 14, 572, 452};
// Both edges keep 20 from the frame: 34 + 20 = 54, and 34 + 572 - 20 = 586.
constexpr double left = 54;
constexpr double right = 586;
constexpr double arrows_y = 231;
constexpr Color green{0, 1, 0};
constexpr Point heart{-18, 17};  // its middle, from the text beside it
constexpr double box_scale = 2;

// the list
constexpr Point title{80, 30};
constexpr Spacing rows{100, 35};
constexpr double name_width = 180;
constexpr double progress_x = 270;
constexpr double progress_width = 54;
constexpr Point card{348, 76};  // the picture box, with the card's lines below it
constexpr Spacing card_lines{290, 35};
constexpr Spacing hint_lines{380, 35};
constexpr double hint_button_x = 17;  // its middle
constexpr double hint_indent = 42;

// the details
constexpr Point details_box{left, 40};
constexpr double details_x = 308;
constexpr double heading_y = 32;
constexpr double name_y = 68;
constexpr double description_y = 116;
constexpr double description_leading = 4;
constexpr Spacing fact_rows{256, 40};
constexpr double fact_value_x = 144;
constexpr double long_label = 60;
constexpr double long_label_width = 80;
constexpr double fact_width = 290;
constexpr double stats_x = 444;
constexpr double stat_label_width = 100;
constexpr double stat_value_width = 38;
constexpr double element_width = 270;
constexpr Point return_line{80, 420};

std::string textOf(const script::Any& value) { return value.as<std::string>(""); }
bool hasJoined(Recruit& recruit) { return game().hasRecruit(recruit.id.value_or("")); }

// Exactly half: at any other width the font would lose some of its strokes.
void printNarrow(const std::string& text, double x, double y) { printStretched(text, x, y, widthOf(text) / 2); }

// The picture is drawn at twice its size, so its plain width and height are half of what is drawn,
// and subtracting them centres it. One 16 wide around 365 covers 349 to 381. An action without a
// picture draws nothing.
void drawButton(const char* action, double middle_x, double line_y) {
  constexpr double line_middle = 17;
  if (Texture* button = Input->getTexture(action))
    drawDoubled(button, middle_x - button->getWidth(), line_y + line_middle - button->getHeight());
}

// With a keyboard the key's name is part of the text, and the whole is squeezed into the card's
// 238. With a gamepad a button picture takes its place, and the text moves right to make room.
void drawHint(const char* action, const std::string& text, double y) {
  if (!Input->usingGamepad()) return printSqueezed(Input->getText(action) + ": " + text, card.x, y, right - card.x);
  drawButton(action, card.x + hint_button_x, y);
  print(text, card.x + hint_indent, y);
}

void drawReturnLine() {
  if (!Input->usingGamepad()) return print("Press " + Input->getText("cancel") + " to Return", return_line);
  // The spaces hold the line open for the button, which is then centred on the middle of the gap
  // by measured widths, so it fits whatever the font.
  const std::string gap(9, ' ');
  print("Press" + gap + "to Return", return_line);
  drawButton("cancel", return_line.x + widthOf("Press") + widthOf(gap) / 2, return_line.y);
}

void drawFact(int row, const std::string& label, const std::string& value) {
  const double y = fact_rows.at(row);
  // Labels of 60 and more all end up 80 wide, whether that widens or narrows them: 65 and 100 both
  // become 80, while one of 40 keeps its width.
  printStretched(label, left, y, widthOf(label) >= long_label ? long_label_width : widthOf(label));
  printSqueezed(value, fact_value_x, y, fact_width);
}

void drawStat(int row, const std::string& label, const script::Any& value) {
  printSqueezed(label, stats_x, fact_rows.at(row), stat_label_width);
  printRight(textOf(value), right, fact_rows.at(row), stat_value_width);
}

}  // namespace recruit_menu

void RecruitMenu::init_() {
  beginScreen();
  description_font = Assets->getFont("plain");
  arrow_left = Assets->getTexture("ui/flat_arrow_left");
  arrow_right = Assets->getTexture("ui/flat_arrow_right");
  for (Recruit* recruit : game().getRecruits(true)) recruits.add(recruit);
  // An empty list stops here, because the card and the picture box below need a recruit at
  // position 1.
  if (recruits.empty()) script::fail("the recruit menu needs a recruit to show: ask Game:getRecruits(true) first");

  heart = addHeart("player/heart", heartPlace());
  recruit_box = script::make<Sprite>();
  recruit_box->setScale(recruit_menu::box_scale);
  addChild(*recruit_box);
  // Comes after the box is made, as enter positions it.
  enter(State::SELECT);
  setRecruitInBox(selected);
}

// Positions count from 1. One outside the list fails with its number instead of handing a null
// reference to the drawing code.
Recruit& RecruitMenu::recruitAt(int position) {
  Recruit* recruit = recruits[position];
  if (!recruit) script::fail("the recruit menu has no recruit " + std::to_string(position));
  return *recruit;
}

void RecruitMenu::setRecruitInBox_(int position) {
  using recruit_menu::box_scale;
  Recruit& recruit = recruitAt(position);
  // The former picture is a child of the box and would otherwise stay there behind the new one.
  if (recruit_sprite) recruit_sprite->remove();
  recruit_box->setSprite("ui/menu/recruit/gradient_" + recruit.getBoxGradientType().value_or("bright"));
  recruit_box->setColor(utils::colorOf(recruit.getBoxGradientColor()));

  // It has the box's scale; its offsets are in the screen's pixels.
  const auto picture = recruit.getBoxSprite().to<Table>("a recruit's box_sprite");
  // Halved because the box doubles it again: an offset of 10 becomes 5 here and 10 pixels on the
  // screen.
  recruit_sprite = script::make<Sprite>(picture[1], recruit_box->width / 2 + picture.get(2, 0.0) / box_scale,
                                        recruit_box->height / 2 + picture.get(3, 0.0) / box_scale);
  recruit_sprite->setOrigin(0.5, 0.5);
  recruit_sprite->play(picture[4]);
  recruit_box->addChild(*recruit_sprite);
}

// --- pages

int RecruitMenu::pageOf(double position) { return Any(std::ceil(position / getLimit())).to<int>(); }
// Rounds up, so a partly filled page counts: 20 recruits at 9 a page give 3 pages. The same sum
// finds a recruit's page, 9 being on page 1 and 10 on page 2.
int RecruitMenu::getMaxPages_() { return pageOf(double(recruits.size())); }
int RecruitMenu::getFirstSelectedInPage_() { return Any(1 + (selected_page - 1.0) * getLimit()).to<int>(); }
// The last page may be short: page 3 of 20 recruits would end at 27 and is cut to 20. The product
// is taken in 64 bits so that a huge limit cannot overflow before the clamp.
int RecruitMenu::getLastSelectedInPage_() {
  return int(std::clamp<int64_t>(int64_t(selected_page) * getLimit(), 0, recruits.size()));
}

// --- keys

void RecruitMenu::update_() {
  BASE(Object, update)();
  // Kept to compare after the keys, so that the picture is rebuilt, and its animation restarted,
  // only when the selection has changed.
  old_selection = selected;
  // Left and right go through single recruits here, across pages. selected_page lags behind until
  // enter works it out again on the way back to the list.
  if (state == State::INFO) moveAround(selected, horizontalStep(Repeat::yes), recruits.size());
  if (state == State::SELECT) moveInList();
  if (selected != old_selection) setRecruitInBox(selected);

  if (pressed("cancel")) {
    if (state == State::SELECT) return returnToWorld();
    enter(State::SELECT);
  } else if (pressed("confirm") && state == State::SELECT) {
    enter(State::INFO);
  }
  // Asked last, so the heart already heads for the place that belongs to the new state and
  // selection.
  glide(*heart, heartPlace());
}

// A turn of the page keeps the row, as far as the page has it.
void RecruitMenu::moveInList() {
  // A function and not a number, because the page may turn between its uses and the last page can
  // have fewer rows.
  const auto rowCount = [this] { return int64_t(getLastSelectedInPage()) - getFirstSelectedInPage() + 1; };
  int row = int(int64_t(selected) - getFirstSelectedInPage() + 1);
  moveAround(row, verticalStep(Repeat::yes), rowCount());
  moveAround(selected_page, horizontalStep(Repeat::yes), getMaxPages());
  // A step of 0 only brings the row back into range. With 20 recruits, going right from 14 (page
  // 2, row 5) reaches page 3, which has rows for 19 and 20, so the row becomes 2 and the selection
  // 20.
  moveWithin(row, 0, rowCount());
  selected = int(int64_t(getFirstSelectedInPage()) + row - 1);
}

void RecruitMenu::enter(State next) {
  state = next;
  // Needed after INFO, where the selection may have moved to another page; the list then opens on
  // the page that holds it.
  selected_page = pageOf(selected);
  const Point place = state == State::INFO ? recruit_menu::details_box : recruit_menu::card;
  recruit_box->setPosition(place.x, place.y);
}

Point RecruitMenu::heartPlace() {
  // The row within the page: selected 14 on a page that starts at 10 is row 5.
  const Point row{recruit_menu::title.x, recruit_menu::rows.at(selected + 1.0 - getFirstSelectedInPage())};
  const Point text = state == State::INFO ? recruit_menu::return_line : row;
  return {text.x + recruit_menu::heart.x, text.y + recruit_menu::heart.y};
}

// --- drawing

void RecruitMenu::draw_() {
  using namespace recruit_menu;
  if (state != State::SELECT && state != State::INFO)
    script::fail("Unknown state in recruit menu: \"" + textOf(state) + "\"");
  drawFlatFrame(frame);
  useFont();
  if (state == State::SELECT) {
    drawList();
    drawCard(recruitAt(selected));
  } else {
    drawDetails(recruitAt(selected));
  }
  // In the details the arrows stand for the previous and next recruit, in the list for pages, so a
  // single page has none.
  if (state == State::INFO || getMaxPages() > 1)
    drawPageArrows(arrow_left, arrow_right, frame.x, frame.x + frame.width, arrows_y);

  usePalette("world_border");  // the box covers all but a line around it
  // One pixel larger on each side than the fill that follows, which leaves the border line
  // visible.
  fill({recruit_box->x - 1, recruit_box->y - 1, recruit_box->getScaledWidth() + 2, recruit_box->getScaledHeight() + 2});
  usePalette("world_fill");
  fill({recruit_box->x, recruit_box->y, recruit_box->getScaledWidth(), recruit_box->getScaledHeight()});
  Draw->setColor();
  // The children come after the fills, so that the gradient, the recruit and the heart lie on top
  // of them.
  BASE(Object, draw)();
}

void RecruitMenu::drawList() {
  using namespace recruit_menu;
  Draw->setColor();
  print("Recruits", title);
  Draw->setColor(green);
  printNarrow("PROGRESS", progress_x, title.y);

  const int first = getFirstSelectedInPage();
  for (int position = first; position <= getLastSelectedInPage(); ++position) {
    Recruit& recruit = recruitAt(position);
    const double top = rows.at(position - first + 1);
    // Set again for each row, as the progress column of the row before has left its own colour.
    Draw->setColor(position == selected ? namedColor("yellow") : Color());
    printSqueezed(recruit.getName().value_or(""), title.x, top, name_width);
    if (hasJoined(recruit)) {
      Draw->setColor(green);
      printNarrow("Recruited!", progress_x, top);
    } else {
      const std::string progress = textOf(recruit.getRecruited()) + " / " + textOf(recruit.getRecruitAmount());
      usePalette("world_light_gray");
      // Stretched to one width, so that the column stays even whether it says 1 / 2 or 10 / 12.
      printStretched(progress, progress_x, top, progress_width);
    }
  }
}

void RecruitMenu::drawCard(Recruit& recruit) {
  using namespace recruit_menu;
  Draw->setColor();
  // Centred between 348 and 586, at 467, and no wider than the 238 between them.
  printCentred(recruit.getName().value_or(""), (card.x + right) / 2, card_lines.at(1), right - card.x);
  print("CHAPTER " + textOf(recruit.getChapter()), card.x, card_lines.at(2));
  printRight("LV " + textOf(recruit.getLevel()), right, card_lines.at(2));
  drawHint("confirm", "More Info", hint_lines.at(1));
  drawHint("cancel", "Quit", hint_lines.at(2));
}

void RecruitMenu::drawDetails(Recruit& recruit) {
  using namespace recruit_menu;
  // Likes, dislikes and the description stay hidden until the recruit has joined; level, stats and
  // element are shown regardless.
  const bool known = hasJoined(recruit);
  Draw->setColor();
  printRight(std::to_string(selected) + "/" + std::to_string(recruits.size()), right, heading_y);
  print("CHAPTER " + textOf(recruit.getChapter()), details_x, heading_y);
  printSqueezed(recruit.getName().value_or(""), details_x, name_y, right - details_x);

  drawFact(1, "LIKE", known ? recruit.getLike().value_or("") : "?");
  drawFact(2, "DISLIKE", known ? recruit.getDislike().value_or("") : "?");
  for (const int row : {3, 4}) drawFact(row, "?????", "?????????");
  drawStat(1, "LEVEL", recruit.getLevel());
  drawStat(2, "ATTACK", recruit.getAttack());
  drawStat(3, "DEFENSE", recruit.getDefense());
  printRight("ELEMENT " + recruit.getElement().value_or(""), right, fact_rows.at(4), element_width);
  drawReturnLine();

  Graphics->setFont(*description_font);
  double top = description_y;
  const std::string description = known ? recruit.getDescription().value_or("") : "Not yet fully recruited";
  const auto [widest, lines] = description_font->getWrap(description, right - details_x);
  // Drawn line by line to add 4 between lines to the font's own height. The wrap width is 586 -
  // 308 = 278.
  for (const std::string& line : lines) {
    print(line, details_x, top);
    top += description_font->getHeight() + description_leading;
  }
}

SCRIPT_CLASS(RecruitMenu, Object) {}
