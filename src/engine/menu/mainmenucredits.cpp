/*
 * Builds two fixed pages of credits in init_ and shows one at a time in two columns. In a column a
 * plain string is a line, while a table of text and colour is a heading. Left and right turn the
 * page, and a turn also records the side and the time from which the arrows are drawn nudged,
 * which update_ then runs down. Confirm and cancel both lead back to the title.
 */
#include "engine/menu/mainmenucredits.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/input/input.hpp"
#include "engine/menu/mainmenustate.hpp"
#include "engine/menu/screenparts.hpp"

using namespace mainmenu;

namespace {

constexpr double credits_top = 84;
constexpr double credits_margin = 32;
constexpr double credits_indent = 16;  // of what stands below a heading

// Being a table at all is what marks a line as a heading for drawColumn; 1 is the text and 2 its
// colour.
script::Any creditsHeading(const char* text) { return script::table(1, text, 2, silver); }

}  // namespace

void MainMenuCredits::init_(MainMenuState& owner) {
  BASE(MainMenuScreen, init)(owner);
  addPage({creditsHeading("Lead Developers"), "Engine team", "Tools team", "Games team", "",  //
           creditsHeading("Assets"), "Pixel art team", "Music team", "Lettering team"},
          {creditsHeading("Built With"), "Lua", "SDL", "SDL_image", "libepoxy", "FreeType", "libpng", "OpenAL Soft",
           "libsndfile", "PhysicsFS", "RapidJSON"});
  addPage({creditsHeading("Built With"), "fmt", "libogg", "libvorbis", "libtheora", "libcurl", "",  //
           creditsHeading("Fonts"), "GNU Unifont", "Fusion Pixel"},
          {creditsHeading("游戏汉化"), "Games team", "", creditsHeading("安卓移植"), "Engine team"});
}

// The keys 1, 2 and 3 must match those that the getters of Page read. The title is the same on
// both pages.
void MainMenuCredits::addPage(const Column& left, const Column& right) {
  pages.add({Table(script::table(1, "Vantora Engine", 2, left, 3, right))});
}

void MainMenuCredits::onEnter_(Screen, Rest) {
  selected_page = 1;
  scroll_direction = Side::right;
  scroll_timer = 0;
  // "Back" is the one row there is, so the heart is aimed once and no key has to move it.
  menu->aimHeart(heartBesideCentred(*menu->menu_font, "Back", back_y));
}

void MainMenuCredits::onKeyPressed_(std::string key, bool) {
  if (Input->isCancel(key) || Input->isConfirm(key)) {
    play(Input->isCancel(key) ? "ui_move" : "ui_select");
    return menu->returnToTitle("credits");
  }
  const int step = horizontalStep(key);
  // Without a move the side and the timer stay as they were, so an arrow is nudged for a real turn
  // alone.
  if (!moveWithin(selected_page, step, pages.size())) return;
  scroll_direction = sideOf(step);
  scroll_timer = page_nudge_time;
}

void MainMenuCredits::update_() { scroll_timer = utils::approach(scroll_timer, 0, *DT); }

void MainMenuCredits::draw_() {
  const Page page = pages[selected_page];
  const std::string title = capitals(page.title());
  printHeadings("CREDITS", title);
  if (pages.size() > 1) {
    drawPageArrows(
        title, title_y,
        {arrowColor(selected_page > 1), arrowColor(selected_page < pages.size()), scroll_direction, scroll_timer});
  }
  drawColumn(page.left(), Side::left);
  drawColumn(page.right(), Side::right);
  printCentred("Back", back_y);
}

void MainMenuCredits::drawColumn(const Column& lines, Side side) {
  double y = credits_top;
  for (const Any& line : lines) {
    const bool is_heading = line.isTable();
    const std::string text = (is_heading ? line[1] : line).to<std::string>("a line of the credits");
    const Color color = is_heading ? line.get(2, white) : white;
    const double margin = credits_margin + (is_heading ? 0 : credits_indent);
    if (side == Side::left)
      print(text, {margin, y}, color);
    else
      printRight(text, {SCREEN_WIDTH - margin, y}, color);
    // An empty string takes a row too, which is how "" makes the gap between two groups.
    y += row_height;
  }
}

SCRIPT_CLASS(MainMenuCredits, MainMenuScreen) {}
