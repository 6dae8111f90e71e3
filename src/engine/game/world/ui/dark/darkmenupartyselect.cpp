/*
 * Keeps a position in the party, counted from 1, and draws a head for each member with the chosen
 * one opaque. Each update reads the keys if the row has the focus, then copies the choice to the
 * health bar if highlight_party is set. Pages ask getSelected for the member or listen through
 * on_select.
 */
#include "engine/game/world/ui/dark/darkmenupartyselect.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/healthbar.hpp"

using namespace menus;

namespace party_row {

constexpr Spacing heads{0, 50};
constexpr double unchosen_alpha = 0.4;
constexpr Point heart{10, -18};
constexpr double frames_a_picture = 20;

}  // namespace party_row

void DarkMenuPartySelect::init_(Number left, Number top) { BASE(Object, init)(left, top); }

// The party can shrink between updates, so callers check the answer for null.
PartyMember* DarkMenuPartySelect::getSelected_() { return game().party[selected_party]; }

void DarkMenuPartySelect::updateSelectedParty_() { moveAround(selected_party, 0, game().party.size()); }

void DarkMenuPartySelect::update_() {
  heart_siner += DTMULT;
  if (focused) readKeys();
  if (highlight_party) {
    int index = 0;
    // Written anew at each update, which overrides marks set elsewhere; a page that needs the
    // menu's own marks turns highlight_party off.
    for (OverworldActionBox* box : HealthBar::shownBoxes()) box->selected = ++index == selected_party;
  }
  BASE(Object, update)();
}

void DarkMenuPartySelect::readKeys() {
  const int before = selected_party;
  // If both keys are pressed, left wins. From 3 in a party of 3, right leads to 1.
  moveAround(selected_party, pressed("left") ? -1 : pressed("right"), game().party.size());
  updateSelectedParty();
  // In a party of one a step ends where it began, so there is no sound and no call.
  if (selected_party == before) return;
  Assets->stopAndPlaySound("ui_move");
  if (on_select) on_select.call(selected_party, before);
}

void DarkMenuPartySelect::draw_() {
  int index = 0;
  // Walks a copy, so a member's icon methods can't upset the loop by changing the party.
  for (PartyMember* member : game().party.copy()) {
    ++index;
    const auto [offset_x, offset_y] = member->getMenuIconOffset();
    Draw->setColor(Color().withAlpha(index == selected_party ? 1 : party_row::unchosen_alpha));
    drawDoubled(member->getMenuIcon(), party_row::heads.at(index) + 2 * offset_x, 2 * offset_y);
  }
  if (focused) drawHeart();
  BASE(Object, draw)();
}

void DarkMenuPartySelect::drawHeart() {
  using namespace party_row;
  const auto pictures = Assets->getFrames("player/heart_harrows").as(Array<Texture*>());
  int picture = Any(heart_siner / frames_a_picture).to<int>();
  // The count of frames grows without end, so the number of the picture is wrapped into the list.
  moveAround(picture, 0, pictures.size());
  drawSoul(pictures[picture], heads.at(selected_party) + heart.x, heart.y);
}

SCRIPT_CLASS(DarkMenuPartySelect, Object) {}
