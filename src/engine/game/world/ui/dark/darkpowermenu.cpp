/*
 * Shows the chosen member's stats and spells and casts spells outside battle. Confirming moves the
 * state from PARTY to SPELLS and, for a spell that can be cast, to USE, in which this page reads
 * no keys and the menu's party selection takes them. Casting pays the TP first and then runs the
 * spell's onWorldCast. The spells are asked for anew whenever they are needed, so positions in the
 * list count from 1 and are checked against its current length.
 */
#include "engine/game/world/ui/dark/darkpowermenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace power_page {

// The gaps run from x 34 to 130 and from 310 to 408, which is where the captions for stats and
// spells stand.
constexpr Rect crossbar[] = {{-24, 104, 58, 6}, {130, 104, 180, 6}, {408, 104, 95, 6}};  // with gaps for captions
constexpr Rect upright{212, 104, 6, 197};
constexpr double old_upright_lack = 4;
constexpr Point char_caption{36, -26};
constexpr Point stats_caption{34, 100};
constexpr Point spells_caption{324, 100};
constexpr Point member_name{48, -7};
constexpr Point member_title{238, -7};
constexpr double title_width = 252;

constexpr double row_height = 25;
constexpr int own_stat_rows = 3;  // which members draw themselves

constexpr double first_spell_y = 128;
constexpr double cost_x = 252;
constexpr double cost_width = 56;
constexpr double name_indent = 64;
constexpr double names_right = 490;
constexpr double tp_caption_y = 117;
constexpr Point heart{-22, 9};       // from the cost
constexpr double shift_for_bar = 8;  // the columns move left,
constexpr double room_for_bar = 20;  // and the names end earlier
constexpr double arrows_x = 474;
constexpr double scroll_bar_x = 478;

}  // namespace power_page

void DarkPowerMenu::init_() {
  beginMemberPage({"char", "stats", "spells"});
  tp_sprite = Assets->getTexture(isOldLook() ? "ui/menu/caption_tp_old" : "ui/menu/caption_tp");
  // The row would otherwise write its own choice to the health bar at each update, over the marks
  // of a target selection that runs while this page is open.
  party->highlight_party = false;
  party->on_select = closure([this](int now, int before) {
    // The old member is told first, so it can clear what it keeps on the page before the new one
    // sets its own. Either position may be empty.
    if (PartyMember* left = game().party[before]) left->onPowerDeselect(this);
    if (PartyMember* chosen = game().party[now]) chosen->onPowerSelect(this);
  });
}

std::vector<Spell*> DarkPowerMenu::getSpells_() {
  auto spells = member().getSpells().to<std::vector<Spell*>>("what getSpells answers");
  if (member().hasAct()) spells.insert(spells.begin(), &Registry->createSpell("_act").need<Spell>());
  return spells;
}

Spell* DarkPowerMenu::selectedSpell() {
  const std::vector<Spell*> spells = getSpells();
  // The list may have become shorter since the spell was selected; null then stands for no spell.
  return selected_spell >= 1 && selected_spell <= std::ssize(spells) ? spells[selected_spell - 1] : nullptr;
}

void DarkPowerMenu::updateDescription_() {
  if (state == State::PARTY) return hideDescription();
  Spell* spell = selectedSpell();
  // A missing spell or description shows as an empty box, not a hidden one.
  describe(spell ? spell->getDescription() : std::nullopt);
}

// --- keys

void DarkPowerMenu::enter(State next, Sound* sound) {
  // The state has to change first, since the focus of the row and the description both follow from
  // it.
  state = next;
  party->focused = state == State::PARTY;
  scroll_y = 1;
  restart(sound);
  updateDescription();
}

void DarkPowerMenu::update_() {
  if (state == State::PARTY) {
    if (pressed("cancel")) return cancel();
    updateParty();
  } else if (state == State::SPELLS) {
    if (pressed("cancel")) return enter(State::PARTY, ui_cancel_small);
    updateSpells();
  }
  BASE(Object, update)();
}

void DarkPowerMenu::updateParty() {
  if (!pressed("confirm")) return;
  // With nothing to select the key still makes its sound, but the page stays with the members.
  if (getSpells().empty()) return restart(ui_select);
  // Set before enter, which describes the spell at this position.
  selected_spell = 1;
  enter(State::SPELLS, ui_select);
}

void DarkPowerMenu::updateSpells() {
  if (pressed("confirm")) {
    if (Spell* spell = selectedSpell(); spell && canCast(*spell)) beginCast(*spell);
  } else if (const int step = verticalStep(Repeat::yes)) {
    const ListWindow window{scroll_y, getSpellLimit(), std::ssize(getSpells())};
    if (!moveWithin(selected_spell, step, window.count)) return;
    // The window was built from the old scroll_y and now gives the first row that keeps the
    // selection in view. With 6 rows showing 1 to 6, a step to 7 needs a first row of at least 2.
    scroll_y = window.firstToShow(selected_spell);
    restart(ui_move);
    updateDescription();
  }
}

// --- casting

bool DarkPowerMenu::canCast_(Spell& spell) {
  // drawSpells asks this too, so without the rule each spell is gray.
  if (!game().getConfig("overworldSpells")) return false;
  return game().getTension() >= spell.getTPCost(&member()) && spell.hasWorldUsage(&member());
}

void DarkPowerMenu::payFor(Spell& spell) { game().removeTension(spell.getTPCost(&member())); }

void DarkPowerMenu::beginCast(Spell& spell) {
  // Set before the spell runs, so that the page takes no keys while a target is being chosen.
  state = State::USE;
  if (const auto mode = selectionFor(spell.target)) return selectParty(*mode, spell);
  // Paid before the cast, so the spell already sees the lowered tension.
  payFor(spell);
  spell.onWorldCast();
  state = State::SPELLS;
}

void DarkPowerMenu::selectParty_(DarkMenu::Selection target_type, Spell& spell) {
  // Called by the menu after it has restored its own state, which is why it can begin the next
  // selection from here. Cancelling costs nothing and leads back to the list.
  const auto answered = [this](DarkMenu::Selection mode, Spell& cast, bool confirmed, Any target) {
    if (confirmed) {
      payFor(cast);
      cast.onWorldCast(target);
    }
    // Checked after paying: with 60 TP and a cost of 25 the target is asked for at 60 and at 35,
    // and the remaining 10 end it, if the spell itself changes no TP.
    if (confirmed && canCast(cast))
      selectParty(mode, cast);
    else
      state = State::SPELLS;
  };
  selectMembers(target_type, closure(answered, target_type, spell));
}

// --- drawing

void DarkPowerMenu::draw_() {
  using namespace power_page;
  useFont();
  usePalette("world_border");
  for (const Rect part : crossbar) fill(part);
  fill({upright.x, upright.y, upright.width, upright.height - (isOldLook() ? old_upright_lack : 0)});
  drawFrameCaption("char", char_caption);
  drawCaption("stats", stats_caption);
  drawCaption("spells", spells_caption);
  drawChar();
  drawStats();
  drawSpells();
  BASE(Object, draw)();
}

void DarkPowerMenu::drawChar_() {
  using namespace power_page;
  usePalette("world_text");
  print(member().getName(), member_name);
  printSqueezed(member().getTitle().value_or(""), member_title.x, member_title.y, title_width);
}

void DarkPowerMenu::drawStats_() {
  using namespace power_page;
  const auto stats = member().getStats().to<Table>("what getStats answers");
  double top = first_stat_y;
  usePalette("world_text");
  for (const StatRow& row : stat_rows) {
    drawStatLabel(row, top);
    // A stat missing from the table counts as 0.
    print(utils::numberText(stats.get(row.stat, 0.0)), stat_value_x, top);
    top += row_height;
  }

  const auto drawOwnRow = [this](int row, double row_y) {
    // Whatever the member does to the transform is undone when this function returns, before the
    // next row is drawn.
    const SavedTransform saved;
    usePalette("world_text");
    return bool(member().drawPowerStat(row, stat_label_x, row_y, this));
  };
  for (int row = 1; row <= own_stat_rows; ++row) {
    const bool drawn = drawOwnRow(row, top);
    // The member may have changed font and color, so both are set again for the placeholder and
    // the rows after it.
    useFont();
    usePalette("world_dark_gray");
    if (!drawn) print("???", stat_label_x, top);
    top += row_height;
  }
}

void DarkPowerMenu::drawSpells_() {
  using namespace power_page;
  const std::vector<Spell*> spells = getSpells();
  // A scroll_y below 1 would make the loop read before the start of the list.
  const ListWindow window{std::max(scroll_y, 1), getSpellLimit(), std::ssize(spells)};
  const auto rowY = [&](int64_t position) { return first_spell_y + double(position - window.first) * row_height; };
  const double left = cost_x - (window.scrolls() ? shift_for_bar : 0);
  // Without scrolling the names get 490 - 252 - 64 = 174. With it the columns start at 244 and the
  // names get 470 - 244 - 64 = 162.
  const double name_width = names_right - (window.scrolls() ? room_for_bar : 0) - left - name_indent;

  Draw->setColor();
  drawDoubled(tp_sprite, left, tp_caption_y);
  for (int64_t position = window.first; position <= window.last(); ++position) {
    Spell& spell = *spells[position - 1];
    Draw->setColor(canCast(spell) ? Color() : gray);
    printSqueezed(utils::numberText(spell.getTPCost(&member())) + "%", left, rowY(position), cost_width);
    printSqueezed(spell.getName(), left + name_indent, rowY(position), name_width);
  }

  const bool choosing = state == State::SPELLS;
  const double list_height = double(window.rows) * row_height;
  // The arrows are placed at the middle of the first and last rows: with 6 rows the list is 150
  // high, which gives 140.5 and 265.5.
  drawScrollArrows(arrow_sprite, window, arrows_x, first_spell_y + row_height / 2,
                   first_spell_y + list_height - row_height / 2, choosing);
  if (!choosing) return;
  drawHeart(left + heart.x, rowY(selected_spell) + heart.y);
  // The bar leaves a row free at each end for the arrows: with 6 rows it starts at 153 and is 100
  // long.
  drawScrollBar(window, scroll_bar_x, first_spell_y + row_height, list_height - 2 * row_height);
}

SCRIPT_CLASS(DarkPowerMenu, Object) {}
