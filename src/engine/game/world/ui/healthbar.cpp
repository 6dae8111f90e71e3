/*
 * Slides a strip with one box for each party member in from below the screen, and out again after
 * 60 frames without a menu or battle. update counts the idle time, lets bar_slide time the exit,
 * derives y from animation_y and scrolls the row. The boxes are children of the bar, made once in
 * init, so moving the bar moves them all.
 */
#include "engine/game/world/ui/healthbar.hpp"

#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/memberstrip.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/barslide.hpp"
#include "engine/game/world/world.hpp"

using namespace menus;

namespace health_bar {

constexpr Rect background{0, 2, 640, 62};
constexpr double idle_frames = 60;
constexpr int boxes_on_screen = 3;
constexpr double last_place = (boxes_on_screen - 1) * member_strip::width;
constexpr double scroll_speed = member_strip::width / 3.0;

// A single box takes the middle place and a pair has places of its own. From three on they stand
// side by side, so the fourth begins past the last place on screen.
double boxLeft(int index, int count) {
  if (count == 1) return member_strip::width;
  if (count != 2) return (index - 1) * member_strip::width;
  if (isOldLook()) return index == 1 ? 105 : 325;
  return index == 1 ? 108 : 322;
}

}  // namespace health_bar

void HealthBar::init_() {
  BASE(Object, init)(0, *SCREEN_HEIGHT);
  layer = 1;
  setParallax(0, 0);
  const std::vector<PartyMember*> members = game().party.copy();
  int index = 0;
  for (PartyMember* member : members) {
    ++index;
    const double left = health_bar::boxLeft(index, int(members.size()));
    auto* box = script::make<OverworldActionBox>(left, 0, index, member);
    addChild(*box);
    action_boxes.add(box);
    member->onActionBox(box, true);
  }
}

// Whoever calls it back needs it for as long as a new one.
void HealthBar::transitionIn_() {
  if (!animate_out) return;
  bar_slide::begin(*this, false);
  auto_hide_timer = 0;
}

void HealthBar::transitionOut_() {
  // update calls this on every tick past the limit; the test keeps the exit from starting over.
  if (!animate_out) bar_slide::begin(*this, true);
}

void HealthBar::update_() {
  World& world = *game().world;
  auto_hide_timer = world.menu || world.inBattle() ? 0 : auto_hide_timer + DTMULT;
  const bool gone = bar_slide::countTime(*this);
  if (gone) {
    // Another bar may have taken this place by now, and that one must stay.
    if (world.healthbar == this) world.healthbar = nullptr;
    return remove();
  }
  if (auto_hide_timer > health_bar::idle_frames) transitionOut();
  animation_y = bar_slide::nextOffset(animation_y, -bar_height, animate_out);
  // At -63 the top lies on the screen's lower edge; at 0 all 63 show.
  y = SCREEN_HEIGHT - (animation_y + bar_height);
  scrollToChosen();
  BASE(Object, update)();
}

// The row moves no further than it must, and stays there: what an item does to a fourth member shows after the mark
// has gone.
void HealthBar::scrollToChosen() {
  using namespace health_bar;
  std::vector<OverworldActionBox*> marked = action_boxes.copy();
  std::erase_if(marked, [](OverworldActionBox* box) { return !box->selected; });
  if (marked.size() != 1 || action_boxes.size() <= boxes_on_screen) return;
  const double box_x = marked.front()->x;
  // With x at 0, a fourth box at three widths is clamped to two, so x heads for minus one width.
  // Marking the second box then changes nothing, since it is already in view.
  x = utils::approach(x, utils::clamp(x + box_x, 0, last_place) - box_x, scroll_speed * DTMULT);
}

void HealthBar::draw_() {
  using health_bar::background;
  usePalette("world_fill");
  // Taking off x keeps the background still while the row scrolls.
  fill({background.x - x, background.y, background.width, background.height});
  BASE(Object, draw)();
}

void HealthBar::react_(Any member, std::string reaction) {
  if (OverworldActionBox* box = action_boxes[game().getPartyIndex(member).value_or(0)]) box->react(reaction);
}

std::vector<OverworldActionBox*> HealthBar::shownBoxes() {
  const HealthBar* bar = game().world->healthbar;
  return bar ? bar->action_boxes.copy() : std::vector<OverworldActionBox*>();
}

void HealthBar::showReactions(Item* item, PartyMember& user) {
  for (PartyMember* member : game().party.copy()) {
    const Any reaction = member->getReaction(item, &user);
    // Looked up after each getReaction, so a bar that went away during that call is not used.
    HealthBar* bar = game().world->healthbar;
    if (reaction && bar) bar->react(member, reaction.to<std::string>("a reaction to an item"));
  }
}

SCRIPT_CLASS(HealthBar, Object) {}
