/*
 * Runs one party member's panel in the battle menu: head, name, health label and a row of buttons.
 * What it shows depends on isChoosing, which compares the battle's current selection with this
 * box's index. While its member chooses, the panel rises, the buttons become selectable and lines
 * are drawn around and behind them; otherwise it sinks back. Libraries and the mod can change the
 * row of buttons whenever createButtons builds it.
 */
#include "engine/game/battle/ui/actionbox.hpp"

#include <numbers>

#include "engine/core/events.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionboxdisplay.hpp"
#include "engine/game/battle/ui/actionbutton.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/memberstrip.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/sprite.hpp"

using script::Any;
using script::make;

namespace {

constexpr platform::Point box_head_place{13, 11};
constexpr platform::Point box_name_place{51, 14};
constexpr platform::Point box_hp_place{109, 22};
constexpr double box_button_y = 21;
constexpr double box_button_spacing = 35;
constexpr double box_risen_y = -32;

// Each stage that the box is still below adds its speed: it starts fast, and settles slowly.
struct RiseStage {
  double below, speed;
};
constexpr RiseStage box_rise_stages[] = {{box_risen_y, 2}, {-24, 4}, {-16, 6}, {-8, 8}};

}  // namespace

void ActionBox::init_(Number x, Number y, int party_index, PartyBattler& member) {
  BASE(Object, init)(x, y);
  index = party_index;
  battler = &member;
  box = make<ActionBoxDisplay>(this);
  box->layer = 1;
  // Head, name and health label become children of this display and rise with it. The buttons are
  // added to the ActionBox itself and stay where they are.
  addChild(*box);

  std::tie(head_offset_x, head_offset_y) = battler->chara->getHeadIconOffset();
  head_sprite = make<Sprite>(nullptr, box_head_place.x + head_offset_x, box_head_place.y + head_offset_y);
  showHead(battler->getHeadIcon());
  box->addChild(*head_sprite);
  // Without a name picture name_sprite stays empty, and draw writes the name as text instead.
  if (const auto picture = battler->chara->getNameSprite()) {
    name_sprite = make<Sprite>(*picture, box_name_place.x, box_name_place.y);
    box->addChild(*name_sprite);
  }
  hp_sprite = make<Sprite>("ui/hp", box_hp_place.x, box_hp_place.y);
  box->addChild(*hp_sprite);
  createButtons();
}

// A text of the panel may have ended the battle earlier in this tick.
bool ActionBox::isChoosing() const { return game().battle && game().battle->current_selecting == index; }

// --- the buttons

// Types, ready buttons, and booleans for gaps.
script::Array<Any> ActionBox::listButtons() {
  Array<Any> list{"fight"};
  if (battler->chara->hasAct()) list.add("act");
  if (battler->chara->hasSpells()) list.add("magic");
  for (const char* kind : {"item", "spare", "defend"}) list.add(kind);

  const auto accept = [&list](const Any& answer) {
    if (answer) list = answer.to<Array<Any>>("the answer of getActionButtons");
  };
  // Each library gets the list as the ones before it left it, and an answer replaces the whole
  // list. The mod is asked last, so its answer stands.
  for (const Any& library : libraryIds()) accept(Vantora->libCall(library, "getActionButtons", battler, list));
  accept(Vantora->modCall("getActionButtons", battler, list));
  return list;
}

void ActionBox::createButtons_() {
  for (ActionButton* button : buttons) button->remove();
  buttons.clear();

  const Array<Any> list = listButtons();
  const double count = double(list.size());
  // Centres the row: with five buttons the first is 70 to the left of the middle, and 1 more.
  double start = member_strip::width / 2 - box_button_spacing * (count - 1) / 2 - 1;
  if (count <= 5 && panel::isOldLayout()) start -= 5.5;
  for (lua_Integer slot = 1; slot <= count; ++slot) {
    const Any entry = list[slot];
    // A gap makes no button but keeps its place, as places go by slot. In {"fight", false, "item"}
    // the item button stands 70 to the right of the first, yet is number 2 in `buttons`.
    if (!entry || entry == true) continue;
    addButton(entry, std::floor(start + box_button_spacing * double(slot - 1)) + 0.5);
  }
  // A rebuilt row may be shorter, so the selection is brought back into it. For an empty row it
  // becomes 1, which is why select and unselect test for a button.
  selected_button = std::max(1, std::min(selected_button, int(buttons.size())));
}

void ActionBox::addButton(const Any& entry, double at_x) {
  ActionButton* button = entry.object<ActionButton>();
  if (button) {
    button->setPosition(at_x, box_button_y);
    // A ready button may come from elsewhere, so it is given this member and this place; one made
    // from a type gets both as it is made.
    button->battler = battler;
  } else if (entry.isText())
    button = make<ActionButton>(entry, battler, at_x, box_button_y);
  else
    script::fail("getActionButtons may list types, ActionButtons and booleans, but not " + entry.kind());
  button->actbox = this;
  buttons.add(button);
  addChild(*button);
}

void ActionBox::select_() {
  if (ActionButton* button = buttons[selected_button]) button->select();
}

void ActionBox::unselect_() {
  if (ActionButton* button = buttons[selected_button]) button->unselect();
}

// --- the head

void ActionBox::setHeadIcon_(std::string icon) {
  // Keeps update from putting the battler's own icon back on the next tick; resetHeadIcon lifts
  // this.
  force_head_sprite = true;
  showHead(icon);
}

void ActionBox::resetHeadIcon_() {
  force_head_sprite = false;
  showHead(battler->getHeadIcon());
}

void ActionBox::showHead(const std::string& icon) {
  std::string picture = panel::headIcon(*battler->chara, icon);
  // Falls back to the member's plain head picture if there is none for this icon. As update asks
  // every tick, the sprite is set only when the picture changes.
  if (!head_sprite->hasSprite(picture)) picture = panel::headIcon(*battler->chara);
  if (!head_sprite->isSprite(picture)) head_sprite->setSprite(picture);
}

// --- every tick

void ActionBox::update_() {
  selection_siner += 2 * DTMULT;
  updateRise();
  // The offset is subtracted: at -20 the head stands 20 lower than its place, and it moves up as
  // the offset nears 0.
  head_sprite->y = box_head_place.y - data_offset + head_offset_y;
  if (name_sprite) name_sprite->y = box_name_place.y - data_offset;
  hp_sprite->y = box_hp_place.y - data_offset;
  if (!force_head_sprite) showHead(battler->getHeadIcon());

  const bool choosing = isChoosing();
  int position = 0;
  buttons.each([&](ActionButton* button) {
    // Set before the base update, so that the children are updated with this tick's state.
    button->selectable = choosing;
    button->hovered = ++position == selected_button && choosing;
  });
  BASE(Object, update)();
}

void ActionBox::updateRise() {
  double& rise = box->y;
  if (!isChoosing()) {
    // At one frame a tick it sinks from -32 to -17, then -2, then 0.
    rise = rise < -14 ? rise + 15 * DTMULT : 0;
    return;
  }
  // Each test sees what the earlier stages already took off. At one frame a tick the box goes from
  // 0 to -12, -18 and -24, then by 2 a tick to -32.
  for (const RiseStage stage : box_rise_stages)
    if (rise > stage.below) rise -= stage.speed * DTMULT;
  // A long tick can overshoot the top, so the result is held there.
  rise = std::max(rise, box_risen_y);
}

void ActionBox::draw_() {
  drawSelectionMatrix();
  drawActionBox();
  BASE(Object, draw)();
  if (name_sprite) return;
  clipArrival(box->y + panel::strip_height);
  member_strip::drawName(*battler->chara, box->x, box->y - data_offset);
}

// While the panel slides in, head, name and health come out of the box's lower edge, not over buttons and texts.
void ActionBox::clipArrival(double bottom) {
  if (data_offset < 0) Draw->scissorPoints(Number(), Number(), Number(), bottom);
}

void ActionBox::drawActionBox_() {
  if (isChoosing()) {
    const LineWidth line_width(2);
    const double right = panel::isOldLayout() ? 211 : 212;
    Draw->setColor(battler->chara->getColor());
    Graphics->line(Rest{1, 2, 1, panel::strip_height});
    Graphics->line(Rest{right, 2, right, panel::strip_height});
    Graphics->line(Rest{0, 6, 212, 6});
  }
  Draw->setColor();
}

// Lines sweep inward from both sides, and fade as they go.
void ActionBox::drawSelectionMatrix_() {
  Draw->setColor(0, 0, 0);
  Graphics->rectangle("fill", 2, 2, 209, 35);
  if (!isChoosing()) return;

  const LineWidth line_width(2);
  const Color tint = battler->chara->getColor();
  for (int i = 0; i < 12; ++i) {
    // The twelve pairs are spaced evenly over one full turn of the sine. The phase grows by 1/30 a
    // frame.
    const double phase = (selection_siner + 10 * std::numbers::pi * i) / 60;
    const double outward = std::sin(phase);
    // Keeps only the quarter turn in which the sine falls from 1 to 0. There the left line goes
    // from 1 to 31 and the right one from 211 to 181; at 0.5 they stand at 16 and 196.
    if (std::cos(phase) >= 0 || outward <= 0) continue;
    Draw->setColor(tint.faded(outward));
    for (const double at : {31 - 30 * outward, 181 + 30 * outward})
      Graphics->line(Rest{at, 0, at, panel::strip_height});
  }
}

SCRIPT_CLASS(ActionBox, Object) {}
