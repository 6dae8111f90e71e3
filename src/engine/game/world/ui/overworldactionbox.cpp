/*
 * Draws one member's part of the overworld health bar. Head, optional name picture and HP label
 * are child sprites made once in init_, while the top line, health and reaction are painted at
 * each draw from the member's current values. A reaction needs no state besides its text and a
 * countdown, which react_ starts and update_ runs down.
 */
#include "engine/game/world/ui/overworldactionbox.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/memberstrip.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/objects/sprite.hpp"

using namespace menus;

namespace overworld_box {

constexpr Point head{13, 13};
constexpr Point name{51, 16};
constexpr Point hp_label{109, 24};
constexpr double strip_y = 2;
constexpr Rect top_line{0, 0, member_strip::width, 2};
// They reach from 1 to 3 while the line covers 0 to 2, so the old look's ends hang one pixel below
// it.
constexpr Rect old_line_ends[] = {{0, 1, 2, 2}, {member_strip::width - 2, 1, 2, 2}};

constexpr Point reaction{-1, 43};
constexpr double reaction_x_at_edge = 3;
constexpr double reaction_frames = 50;
constexpr double reaction_fade_frames = 6;

}  // namespace overworld_box

void OverworldActionBox::init_(Number left, Number top, int party_index, PartyMember& member) {
  using namespace overworld_box;
  BASE(Object, init)(left, top);
  index = party_index;
  chara = &member;
  font = Assets->getFont("smallnumbers");
  main_font = Assets->getFont("main");

  // A member without a name picture leaves name_sprite empty, and draw_ then writes the name as
  // text.
  if (const auto picture = member.getNameSprite()) {
    name_sprite = script::make<Sprite>(*picture, name.x, name.y);
    addChild(*name_sprite);
  }
  const auto [offset_x, offset_y] = member.getHeadIconOffset();
  head_sprite = script::make<Sprite>(member_strip::headIcon(member), head.x + offset_x, head.y + offset_y);
  addChild(*head_sprite);
  hp_sprite = script::make<Sprite>("ui/hp", hp_label.x, hp_label.y);
  addChild(*hp_sprite);
}

void OverworldActionBox::setHeadIcon_(std::string icon) {
  const std::string wanted = member_strip::headIcon(*chara, icon);
  // An icon with neither frames nor texture falls back to the member's default head, so a misspelt
  // name does not leave the head blank.
  head_sprite->setSprite(Assets->getFramesOrTexture(wanted) ? wanted : member_strip::headIcon(*chara));
}

void OverworldActionBox::react_(std::string text, Number display_time) {
  // Seconds become frames at 30 a second: 2 gives 60. Without a time it is 50. A new reaction
  // replaces a running one.
  reaction_alpha = display_time ? *display_time * 30 : overworld_box::reaction_frames;
  reaction_text = text;
}

void OverworldActionBox::update_() {
  reaction_alpha -= DTMULT;
  BASE(Object, update)();
}

void OverworldActionBox::draw_() {
  drawTopLine();
  member_strip::drawHealth(*chara, *font, overworld_box::strip_y);
  if (!name_sprite) member_strip::drawName(*chara, 0, overworld_box::strip_y);
  drawReaction();
  BASE(Object, draw)();
}

void OverworldActionBox::drawTopLine() {
  Draw->setColor(selected ? chara->getColor() : palette("action_strip"));
  fill(overworld_box::top_line);
  if (!isOldLook()) return;
  for (const Rect end : overworld_box::old_line_ends) fill(end);
}

void OverworldActionBox::drawReaction() {
  using namespace overworld_box;
  if (reaction_alpha <= 0) return;
  Graphics->setFont(*main_font);
  // Full strength until 6 frames remain, then fading: with 3 left the alpha is 0.5.
  Draw->setColor(Color().withAlpha(std::min(reaction_alpha / reaction_fade_frames, 1.0)));
  // Measured with the parent's x, since the box's own x is relative to it. At the screen's left
  // edge the text starts at 3, as -1 would cut into its first letter.
  const bool at_edge = x + (parent ? parent->x : 0) == 0;
  Graphics->print(reaction_text, at_edge ? reaction_x_at_edge : reaction.x, reaction.y, 0, 0.5, 0.5);
}

SCRIPT_CLASS(OverworldActionBox, Object) {}
