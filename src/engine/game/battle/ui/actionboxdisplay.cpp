/*
 * Draws an action box's frame, health and children from the state its owner holds at that moment,
 * with the owner's clipArrival called after the frame and before the rest, so that the sliding
 * data_offset moves the health while the frame stays put.
 */
#include "engine/game/battle/ui/actionboxdisplay.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/memberstrip.hpp"

void ActionBoxDisplay::init_(ActionBox& of, Number x, Number y) {
  BASE(Object, init)(x, y);
  actbox = &of;
  font = Assets->getFont("smallnumbers");
}

void ActionBoxDisplay::draw_() {
  drawFrame();
  actbox->clipArrival(panel::strip_height);
  member_strip::drawHealth(*actbox->battler->chara, *font, -actbox->data_offset);
  BASE(Object, draw)();
}

void ActionBoxDisplay::drawFrame() {
  const bool choosing = actbox->isChoosing();
  const double top = panel::isOldLayout() ? 1 : 0;
  const LineWidth line_width(2);
  Draw->setColor(choosing ? actbox->battler->chara->getColor() : palette("action_strip").withAlpha(1));
  Graphics->line(Rest{0, top + 1, member_strip::width, top + 1});
  if (choosing)
    for (const double side : {1, 212}) Graphics->line(Rest{side, 2, side, 36});

  Draw->setColor(palette("action_fill"));
  // The height gives back what top takes, so the fill ends at y 37 in both layouts: 2 + 35, or 3 +
  // 34 in the old one.
  Graphics->rectangle("fill", 2, top + 2, 209, 35 - top);
}

SCRIPT_CLASS(ActionBoxDisplay, Object) {}
