/*
 * Builds and draws what pages about a single party member have in common. beginMemberPage loads
 * the pictures and adds a focused row of heads; that row then reads the keys itself, and member()
 * asks it whom to show. The draw helpers look pictures up by name, so a caption must first be
 * given to beginMemberPage.
 */
#include "engine/game/world/ui/dark/darkmemberpage.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"

using namespace menus;

void DarkMemberPage::beginMemberPage(std::initializer_list<const char*> captions) {
  constexpr Point heads{8, 48};
  constexpr double crowded_heads_x = -16;  // a fourth head ends before the line that divides the page
  beginPage(large_page);
  arrow_sprite = Assets->getTexture("ui/page_arrow_down");
  for (const std::string name : captions) caption_sprites.set(name, Assets->getTexture("ui/menu/caption_" + name));
  for (const StatRow& row : stat_rows) stat_icons.set(row.stat, Assets->getTexture(row.icon));
  party = script::make<DarkMenuPartySelect>(game().party.size() > 3 ? crowded_heads_x : heads.x, heads.y);
  party->focused = true;
  addChild(*party);
}

// The row of heads may have marked its choice on the health bar, so the menu sets the marks anew
// from its own state.
void DarkMemberPage::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  callState(openedMenu(), "updateSelectedBoxes");
}

// The chosen one may have left the party meanwhile.
PartyMember& DarkMemberPage::member() {
  if (!party->getSelected()) party->updateSelectedParty();
  PartyMember* chosen = party->getSelected();
  return chosen ? *chosen : leader();
}

void DarkMemberPage::drawCaption(const char* name, Point place) {
  Draw->setColor();
  drawDoubled(caption_sprites[name], place.x, place.y);
}

void DarkMemberPage::drawFrameCaption(const char* name, Point place) {
  constexpr Point margin{8, 2};
  Texture* picture = caption_sprites[name];
  if (!picture) return;
  usePalette("world_fill");
  // The margin counts on both sides: a picture 20 wide at x 36 is drawn 40 wide, and the fill runs
  // from 28 to 84.
  fill({place.x - margin.x, place.y - margin.y, 2 * (picture->getWidth() + margin.x),
        2 * (picture->getHeight() + margin.y)});
  drawCaption(name, place);
}

void DarkMemberPage::drawStatLabel(const StatRow& row, double top) {
  drawDoubled(stat_icons[row.stat], stat_icon_x, top + icon_drop);
  print(row.label, stat_label_x, top);
}
