#include "engine/ui/layouts/layout.hpp"

#include "engine/drawing/draw.hpp"

void Layout::init_(Options options) {
  gap = options.gap();
  align = options.align();
}

std::vector<Object*> Layout::getComponents_() { return parent->getComponents(); }

void Layout::refresh_() {
  const Object::Four padding = parent->getScaledPadding();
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
  if (children.empty()) return 0;
  double length = gap * double(children.size() - 1);
  for (Object* child : children) length += Component::extentOf(*child, axis);
  return length;
}

// The three that spread the children do so over the whole box, and in place of the gap.
std::optional<Layout::Spacing> Layout::spacingOf(Axis axis, double content, double count) {
  if (align == "start") return Spacing{0, gap};
  const double inside = along(axis, getInnerArea()) - content;
  if (align == "end") return Spacing{inside, gap};
  if (align == "center") return Spacing{inside / 2, gap};
  const double free = along(axis, Object::Pair{parent->width, parent->height}) - content;
  if (align == "space-between") return Spacing{0, count > 1 ? free / (count - 1) : 0};
  if (align == "space-around") return Spacing{free / (2 * count), free / count};
  if (align == "space-evenly") return Spacing{free / (count + 1), free / (count + 1)};
  return {};
}

void Layout::lineUp(Axis axis, double content) {
  const std::vector<Object*> children = getComponents();
  if (children.empty()) return;
  const auto spacing = spacingOf(axis, content, double(children.size()));
  if (!spacing) return;
  double offset = spacing->first;
  for (Object* child : children) {
    placeAlong(axis, *child) += offset;
    offset += Component::extentOf(*child, axis) + spacing->between;
  }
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
