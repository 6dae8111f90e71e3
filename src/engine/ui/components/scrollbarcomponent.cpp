/*
 * Reads the scrolling or the selection from its parent at each draw and shows it as a thumb on a
 * track or as a large square among dots. It keeps no scroll state of its own. Its place also comes
 * from the parent, and is asked for again when it is added, at each reflow and at each update.
 * Arrows, if wanted, take their room from both ends of the track.
 */
#include "engine/ui/components/scrollbarcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/ui/components/abstractmenucomponent.hpp"
#include "engine/ui/components/abstractmenuitemcomponent.hpp"
#include "engine/ui/sizing/fillsizing.hpp"
#include "engine/ui/sizing/fixedsizing.hpp"

namespace scrollbar_look {
constexpr double dot = 3, marker = 9;
constexpr double arrow_width = 13, arrow_room = 30, arrow_inset = 20;
constexpr Color track{0.25, 0.25, 0.25};
}  // namespace scrollbar_look

void ScrollbarComponent::init_(Options options) {
  using namespace scrollbar_look;
  const bool dotted = options.gutter() == Gutter::dotted;
  // Arrows need 14 and dots 9, so the default width of 6 is widened for them.
  const double least = options.arrows() ? arrow_width + 1 : dotted ? marker : 1;
  BASE(Component, init)
  (script::make<FixedSizing>(std::max(options.width(), least)), script::make<FillSizing>(), options);
  gutter = options.gutter();
  arrows = options.arrows();
  // The thumb keeps the width that was asked for, even where the component had to be wider.
  scrollbar_width = options.scrollbar_width().value_or(options.width());
  gutter_color = options.gutter_color().value_or(dotted ? Color() : track);
  setColor(options.color());
  // Places count from 1. A missing first margin becomes 0, while the others are handed on as they
  // are.
  if (const auto sides = options.margins()) setMargins((*sides)[1].value_or(0), (*sides)[2], (*sides)[3], (*sides)[4]);
}

void ScrollbarComponent::updatePosition_() {
  if (Component* scrolled = script::castTo<Component>(parent)) setPosition(scrolled->getScrollbarPosition(), 0);
}

void ScrollbarComponent::onAdd_(Object* to) {
  BASE(Component, onAdd)(to);
  updatePosition();
}

void ScrollbarComponent::reflow_(Object* ignore) {
  BASE(Component, reflow)(ignore);
  updatePosition();
}

void ScrollbarComponent::update_() {
  BASE(Component, update)();
  updatePosition();
}

void ScrollbarComponent::draw_() {
  BASE(Component, draw)();
  const double top = arrows ? scrollbar_look::arrow_room : 0;
  // With arrows, a height of 200 leaves a track of 140 that starts at 30.
  const double length = height - 2 * top;
  if (gutter == Gutter::fill || gutter == Gutter::none) drawThumb(top, length);
  if (gutter == Gutter::dotted) drawDots(top, length);
  if (arrows) drawArrows();
}

// Where all of the content shows, the thumb is as long as its track.
void ScrollbarComponent::drawThumb(double top, double length) {
  Component* scrolled = script::castTo<Component>(parent);
  if (!scrolled) return;
  // Centred, and rounded down to a whole number: a thumb of 6 in a width of 14 starts at 4.
  const double left = std::floor(width / 2 - scrollbar_width / 2);
  if (gutter == Gutter::fill) {
    Draw->setColor(*gutter_color);
    Graphics->rectangle("fill", left, top, scrollbar_width, length);
  }
  const double content = scrolled->getInnerHeight();
  const double view = scrolled->height + scrolled->around(Axis::down);
  // A view of 100 on content of 400, scrolled by 200, gives a thumb a quarter of the track long
  // that starts halfway down. Empty content gives a full thumb without dividing by zero.
  const double shown = content > 0 ? std::min(view / content, 1.0) : 1;
  const double passed = content > 0 ? scrolled->scroll_y / content : 0;
  Draw->setColor(getDrawColor());
  Graphics->rectangle("fill", left, top + passed * length, scrollbar_width, shown * length);
}

void ScrollbarComponent::drawDots(double top, double length) {
  using namespace scrollbar_look;
  auto* menu = script::castTo<AbstractMenuComponent>(parent);
  // Dots stand for menu items, so under any other parent nothing is drawn here.
  if (!menu) return;
  const int count = int(menu->getMenuItems().size());
  const auto square = [&](int item, double size) {
    // Goes from 0 at the first item to 1 at the last: item 3 of 5 is at 0.5. A lone item stays at
    // the top, which also avoids dividing by zero.
    const double way = count > 1 ? (item - 1.0) / (count - 1) : 0;
    Graphics->rectangle("fill", std::floor((width - size) / 2), top + (marker - size) / 2 + way * (length - marker),
                        size, size);
  };
  Draw->setColor(*gutter_color);
  for (int item = 1; item <= count; ++item) square(item, dot);
  Draw->setColor(getDrawColor());
  // Drawn after the dots, so that it covers the one of the selected item.
  square(menu->selected_item, marker);
}

void ScrollbarComponent::drawArrows() {
  using namespace scrollbar_look;
  Texture* arrow = Assets->getTexture("ui/page_arrow_down");
  const double left = std::floor((width - arrow_width) / 2);
  // The inset swings between 17 and 23, and both arrows use it, so they move apart and together.
  const double inset = arrow_inset - 3 * std::sin(5 * Vantora->getTime());
  Draw->setColor(getDrawColor());
  // The negative height scale turns the downward arrow upwards.
  Draw->draw(arrow, left, inset, 0, 1, -1);
  Draw->draw(arrow, left, height - inset);
}

SCRIPT_CLASS(ScrollbarComponent, Component) {}
