/*
 * Puts a component's children into the corner inside its padding, and holds what rows and columns
 * need to move them on from there. A reflow sets the places afresh in refresh, and only then may
 * lineUp add its offsets to them. The sizings ask the other half: lengthOf tells how long the
 * children are, and roomFor how much one that fills may take. Both halves go by linesUp, so
 * measuring and placing agree on whether the children stand one after another.
 */
#include "engine/ui/layouts/layout.hpp"

#include "engine/drawing/draw.hpp"
#include "engine/ui/components/scrollbarcomponent.hpp"

constexpr double rounding = 0.01;  // pixels
constexpr std::string_view alignments[] = {"start", "end", "center", "space-between", "space-around", "space-evenly"};

void Layout::init_(Options options) {
  gap = options.gap();
  align = options.align();
}

std::vector<Object*> Layout::getComponents_() { return parent->getComponents(); }

void Layout::refresh_() {
  const Object::Four padding = parent->getScaledPadding();
  // A scroll position left over from before moves nothing once the component no longer scrolls.
  const bool scrolls = parent->overflow == Component::Overflow::scroll;
  const double left = along(Axis::across, padding) - (scrolls ? parent->scroll_x : 0);
  const double top = along(Axis::down, padding) - (scrolls ? parent->scroll_y : 0);
  for (Object* child : getComponents()) {
    const Object::Four margins = Component::scaledMarginsOf(*child);
    child->x = left + along(Axis::across, margins);
    child->y = top + along(Axis::down, margins);
  }
}

Object::Pair Layout::getInnerArea_() {
  const Object::Four padding = parent->getScaledPadding();
  return {parent->width - bothSides(Axis::across, padding), parent->height - bothSides(Axis::down, padding)};
}

double Layout::contentAlong(Axis axis) {
  const std::vector<Object*> children = getComponents();
  // The size is unsigned: for an empty list, size() - 1 would wrap to a huge number.
  if (children.empty()) return 0;
  double length = gap * double(children.size() - 1);
  for (Object* child : children) length += Component::extentOf(*child, axis);
  return length;
}

// An `align` that isn't in the list turns the lining up off: the children stay in the corner, and
// lengthOf takes the longest instead of the sum.
bool Layout::linesUp(Axis axis) const { return line() == axis && std::ranges::count(alignments, align) > 0; }

Layout::Spacing Layout::spacingOf(Axis axis, double content, double count) {
  if (align == "start") return {0, gap};
  // Negative when the children are too long. With 80 inside and 100 of content, "end" starts at
  // -20 and "center" at -10.
  const double free = along(axis, getInnerArea()) - content;
  if (align == "end") return {free, gap};
  if (align == "center") return {free / 2, gap};
  // The others spread the children over the whole box, as if it had no padding: unless that leads into the padding.
  const Spacing wide = spread(along(axis, Object::Pair{parent->width, parent->height}) - content, count);
  // Tests whether the last child ends inside the padding. Two children of 20 without a gap, spread
  // evenly over a box of 100, get 20 before and between them. The last then ends 40 further on
  // than when packed, which a padding of 10 just allows (80 - 40 = 40). A padding of 15 leaves 30,
  // so they are spread again over that, with 10 each.
  return wide.first + (count - 1) * (wide.between - gap) <= free ? wide : spread(free, count);
}

// In place of the gap. They are never closer while there is room for the gaps, and overlap when there are too many.
Layout::Spacing Layout::spread(double free, double count) const {
  const double parts = align == "space-between" ? count - 1 : align == "space-around" ? count : count + 1;
  // A single child under "space-between" has no parts, and would divide by zero.
  const double between = parts > 0 ? free / parts : 0;
  const double first = align == "space-between" ? 0 : align == "space-around" ? between / 2 : between;
  // With 10 free in 2 parts each gets 5, but a gap of 8 wins. With -10 free each gets -5, and the
  // children overlap. The tolerance keeps a tiny negative rest of the sums from counting as too
  // full.
  return {first, free > -rounding ? std::max(between, gap) : between};
}

void Layout::lineUp(Axis axis, double content) {
  const std::vector<Object*> children = getComponents();
  if (children.empty() || !linesUp(axis)) return;
  const auto [first, between] = spacingOf(axis, content, double(children.size()));
  double offset = first;
  for (Object* child : children) {
    // Adds to the place, so without the base's refresh before it the offsets would pile up from
    // one reflow to the next.
    placeAlong(axis, *child) += offset;
    offset += Component::extentOf(*child, axis) + between;
  }
}

// --- for the sizings

// A hook on the engine's classes counts as theirs.
bool Layout::isScripted() const {
  const bool own = replaced || type != type->body;
  return own && script::isReplaced(*this, refresh_number);
}

double Layout::lengthOf(const std::vector<Object*>& children, Axis axis) {
  if (isScripted()) return placedLengthOf(children, axis);
  const bool lined = linesUp(axis);
  double offset = 0, reach = 0;
  for (Object* child : children) {
    const double length = Component::needOf(*child, axis);
    // Taken before the gap is added, so none counts after the last child: 20 and 30 with a gap of
    // 5 reach 55. When they aren't lined up the offset stays 0 and the longest counts, here 30.
    reach = std::max(reach, offset + length);
    if (lined) offset += length + gap;
  }
  return reach;
}

// Only their places tell what a script's own layout does.
double Layout::placedLengthOf(const std::vector<Object*>& children, Axis axis) {
  double reach = 0;
  for (Object* child : children) {
    // The length of one that fills comes from the component's own size, which is just what is
    // being looked for.
    if (Component::fills(*child, axis)) continue;
    // The padding comes off here because FitSizing adds it to the result.
    const double start = along(axis, parent->getScaledPadding()) + along(axis, Component::scaledMarginsOf(*child));
    reach = std::max(reach, placeAlong(axis, *child) - start + Component::extentOf(*child, axis));
  }
  return reach;
}

double Layout::roomFor(Component& filling, Axis axis) {
  const double inside = along(axis, getInnerArea());
  // The scrollbar takes the whole length, whatever its siblings need.
  if (parent->scrollbar == &filling) return inside;
  const bool endless = parent->overflow == Component::Overflow::scroll;
  // A component that scrolls has no end, so there is nothing to divide: each one that fills may be
  // as long as the inside.
  const double share = linesUp(axis) && !endless && !isScripted() ? shareOf(inside, axis) : inside;
  const double scale = along(axis, Object::Pair{filling.scale_x, filling.scale_y});
  // A share of 100 at a scale of 2 becomes 50, before `around` comes off.
  return share / std::max(scale, 1.0) - filling.around(axis);  // a small scale is an effect: it shall show
}

// Who needs more than an equal share gets that, and the others share the rest.
double Layout::shareOf(double room, Axis axis) {
  const std::vector<Object*> children = getComponents();
  std::vector<double> needs;
  // FitSizing adds the same spare to the length, so it has to be kept free here too.
  room -= gap * (double(children.size()) - 1) + parent->spareAlong(axis);
  for (Object* child : children) {
    if (Component::fills(*child, axis))
      needs.push_back(Component::needOf(*child, axis));
    else
      room -= Component::extentOf(*child, axis);
  }
  // The greatest need has to come first: whoever takes more than an equal share makes the share
  // smaller for those after it.
  std::ranges::sort(needs, std::greater());
  double sharing = double(needs.size());
  for (const double need : needs) {
    // With a room of 100 and needs of 60, 20 and 10, 60 * 3 is too much, so 40 remain for two; 20
    // * 2 fits, and the share is 20. The first still gets its 60, since FillSizing takes the
    // larger of need and room.
    if (need * sharing <= room) return room / sharing;
    room -= need;
    --sharing;
  }
  // Even the least need doesn't fit in what is left, so everyone falls back to its own need.
  return 0;
}

void Layout::drawFreeSpace(Axis axis, double content) {
  const double width = parent->width;
  const double height = parent->height;
  const auto band = [&](double from, double length) {
    if (length <= 0) return;
    for (const char* type : {"stripes", "line"}) {
      if (axis == Axis::across)
        Draw->rectangle(type, from, 0, length, height);
      else
        Draw->rectangle(type, 0, from, width, length);
    }
  };
  // Measured over the whole box, padding included. The alignments that spread the children get no
  // band, nor does a box that is too full.
  const double free = along(axis, Object::Pair{width, height}) - content;
  Draw->setColor(free_space_color);
  if (align == "start") band(content, free);
  if (align == "end") band(0, free);
  if (align == "center") {
    band(0, free / 2);
    band(content + free / 2, free / 2);
  }
}

SCRIPT_CLASS(Layout) {}
