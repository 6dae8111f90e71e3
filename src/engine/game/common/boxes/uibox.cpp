/*
 * Draws a filled panel and, around it, a frame built from three kinds of pictures at double size.
 * init picks the skin and loads its picture lists; each draw moves their frame counters on and
 * then paints the fill, the sides and the corners.
 */
#include "engine/game/common/boxes/uibox.hpp"

#include <cmath>
#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/game.hpp"

using script::Any;

void UIBox::init_(Number x, Number y, Number width, Number height, std::optional<std::string> wanted) {
  BASE(Object, init)(x, y, width, height);
  fill_color = {0, 0, 0};
  corners = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  // A skin that is asked for wins, then the answer to the getUISkin event, then the light or dark
  // default.
  if (!wanted)
    if (const Any own = callEvent("getUISkin").first()) wanted = own.as<std::string>();
  skin = wanted.value_or(game().isLight() ? "light" : "dark");
  const auto pictures = [this](const char* part) {
    const std::string id = "ui/box/" + skin + "/" + part;
    const Any found = Assets->getFramesOrTexture(id);
    if (!found) script::fail("The box skin \"" + skin + "\" has no picture sprites/" + id + ".png");
    return found;
  };
  left = pictures("left");
  top = pictures("top");
  corner = pictures("corner");
}

// Measured on the first picture of each list and doubled as in draw: a left picture 8 wide reaches
// 16 out.
UIBox::Pair UIBox::getBorder_() {
  return {left.get()[1].need<Texture>().getWidth() * 2., top.get()[1].need<Texture>().getHeight() * 2.};
}

std::vector<double> UIBox::getDebugRectangle_() {
  if (!debug_rect.absent()) return BASE(Object, getDebugRectangle)();
  const auto [w, h] = getBorder();
  return {-w, -h, width + 2 * w, height + 2 * h};
}

void UIBox::draw_() {
  const auto next = [this](const script::Value& pictures, double& frame) {
    const Any list = pictures;
    // Counters stay from 1 up to, but not including, count + 1: with three pictures at speed 10
    // and DTMULT 1, 3.95 becomes 4.05 and wraps to 1.05. std::floor also brings the starting 0
    // into range, as 3.1.
    const double count = double(list.size()), place = frame + DTMULT / speed - 1;
    frame = place - std::floor(place / count) * count + 1;
    return &list[std::floor(frame)].need<Texture>();
  };
  Texture *left_picture = next(left, left_frame), *top_picture = next(top, top_frame),
          *corner_picture = next(corner, corner_frame);
  const double lw = left_picture->getWidth(), lh = left_picture->getHeight();
  const double tw = top_picture->getWidth(), th = top_picture->getHeight();
  const double cw = corner_picture->getWidth(), ch = corner_picture->getHeight();
  constexpr double half_turn = std::numbers::pi;

  const auto [r, g, b, a] = getDrawColor();
  const ColorList::Parts fill = fill_color.get();
  // The fill takes its alpha from the object's draw colour, so it fades together with the frame.
  Draw->setColor(fill.r, fill.g, fill.b, a);
  Graphics->rectangle("fill", 0, 0, width, height);

  Draw->setColor(r, g, b, a);
  // The origin is the picture's inner edge, so it grows outwards from the panel. The opposite side
  // is the same picture after a half turn, with its origin moved to the other end to cover the
  // same length.
  Draw->draw(left_picture, 0, 0, 0, 2, height / lh, lw, 0);
  Draw->draw(left_picture, width, 0, half_turn, 2, height / lh, lw, lh);
  Draw->draw(top_picture, 0, 0, 0, width / tw, 2, 0, th);
  Draw->draw(top_picture, 0, height, half_turn, width / tw, 2, tw, th);
  // One corner picture serves all places: a coordinate of 1 mirrors it along that axis.
  for (const platform::Point place : corners)
    Draw->draw(corner_picture, place.x * width, place.y * height, 0, place.x == 1 ? -2 : 2, place.y == 1 ? -2 : 2, cw,
               ch);
  BASE(Object, draw)();
}

SCRIPT_CLASS(UIBox, Object) {}
