/*
 * Lets the player swap a worn item for one in the inventory, going from PARTY to SLOTS to ITEMS,
 * with cancel leading one state back. The chosen slot decides which list, cursor and scroll
 * position count. While the highlighted entry can be worn, stats and abilities are worked out for
 * a trial outfit that is never put on. A swap first asks for consent and only then writes to
 * member and inventory. State changes made here go through enter, which keeps focus, sound and
 * description in step.
 */
#include "engine/game/world/ui/dark/darkequipmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/storage.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/healthbar.hpp"

using namespace menus;

void DarkEquipMenu::init_() {
  beginMemberPage({"char", "equipped", "stats", "weapons", "armors"});
  for (const char* icon : {"ui/menu/equip/armor_1", "ui/menu/equip/armor_2"}) armor_icons.add(Assets->getTexture(icon));
  for (const char* list : {"weapons", "armors"}) {
    selected_item.set(list, 1);
    item_scroll.set(list, 1);
  }
}

// --- the list

std::string DarkEquipMenu::getCurrentItemType_() { return selected_slot == weapon_slot ? "weapons" : "armors"; }
script::Any DarkEquipMenu::getCurrentStorage_() { return game().inventory->getStorage(getCurrentItemType()); }
Item* DarkEquipMenu::getSelectedItem_() { return game().inventory->getItem(getCurrentItemType(), cursor()); }

// The places of the storage, not the items in it: the cursor can stand on an empty place, which is
// how an item is taken off.
int DarkEquipMenu::getMaxItems_() {
  const Storage storage(getCurrentStorage());
  return storage ? int(storage.max()) : 0;
}

int DarkEquipMenu::cursor() { return selected_item[getCurrentItemType()].value_or(1); }
ListWindow DarkEquipMenu::window() {
  return {item_scroll[getCurrentItemType()].value_or(1), shown_rows, getMaxItems()};
}

// --- what the member wears, and would wear

Item* DarkEquipMenu::worn(int slot) {
  // Armour counts from 1 on its own: slot 2 is armour 1 and slot 3 is armour 2.
  return slot == weapon_slot ? member().getWeapon() : member().getArmor(slot - 1.0);
}

DarkEquipMenu::Equipment DarkEquipMenu::wornEquipment() {
  Equipment equipment;
  for (int slot = 1; slot <= slot_count; ++slot) equipment.set(slot, worn(slot));
  return equipment;
}

// An empty place arrives as null and is passed on, so the member also decides whether the slot may
// be emptied.
bool DarkEquipMenu::canEquip(Item* item) {
  if (selected_slot == weapon_slot) return member().canEquip(item, "weapon", 1);
  return member().canEquip(item, "armor", selected_slot - 1.0);
}

bool DarkEquipMenu::canEquipSelected_() { return canEquip(getSelectedItem()); }
bool DarkEquipMenu::isPreviewing() { return state == State::ITEMS && canEquipSelected(); }

DarkEquipMenu::Equipment DarkEquipMenu::getEquipPreview_() {
  Equipment equipment = wornEquipment();
  // wornEquipment builds a new array for each call, so this leaves the member as they are.
  equipment.set(selected_slot, getSelectedItem());
  return equipment;
}

std::tuple<script::Table, script::Table> DarkEquipMenu::getStatsPreview_() {
  const auto current = member().getStats().to<Table>("what getStats answers");
  // With nothing to preview both sides are the same, and the page shows no difference.
  if (!isPreviewing()) return {current, current};

  const Equipment equipment = getEquipPreview();
  const Table preview;
  // Starts from the base stats and adds the bonus of each slot. With a base of 10, a weapon of 2
  // and an armour of 1 the member has 13; a highlighted weapon of 5 makes 16.
  member().stats.get().each([&](const Any& stat, const Any& base) {
    double value = base.to<double>("a stat");
    for (int slot = 1; slot <= slot_count; ++slot)
      if (Item* item = equipment[slot]) value += item->getStatBonus(stat.to<std::string>("the name of a stat"));
    preview.set(stat, value);
  });
  return {preview, current};
}

DarkEquipMenu::Abilities DarkEquipMenu::abilitiesOf(const Equipment& equipment) {
  Abilities abilities;
  for (int slot = 1; slot <= slot_count; ++slot) {
    Item* item = equipment[slot];
    // An empty slot, or an item without a bonus name, leaves a gap at its number.
    if (const auto name = item ? item->getBonusName() : std::nullopt)
      abilities.set(slot, Ability().name(name).icon(item->bonus_icon).color(utils::colorOf(item->bonus_color)));
  }
  return abilities;
}

std::tuple<DarkEquipMenu::Abilities, DarkEquipMenu::Abilities> DarkEquipMenu::getAbilityPreview_() {
  const Abilities current = abilitiesOf(wornEquipment());
  return {isPreviewing() ? abilitiesOf(getEquipPreview()) : current, current};
}

void DarkEquipMenu::react_() { HealthBar::showReactions(getSelectedItem(), member()); }

void DarkEquipMenu::updateDescription_() {
  if (state == State::PARTY) return hideDescription();
  Item* item = state == State::SLOTS ? worn(selected_slot) : getSelectedItem();
  describe(item ? item->getDescription() : std::nullopt);
}

// --- keys

void DarkEquipMenu::enter(State next, Sound* sound) {
  // Set before the rest, since both the focus and updateDescription read it. Entering the current
  // state again is allowed and just plays the sound and renews the description.
  state = next;
  party->focused = state == State::PARTY;
  restart(sound);
  updateDescription();
}

void DarkEquipMenu::update_() {
  if (state == State::PARTY) {
    if (pressed("cancel")) return cancel();
    if (pressed("confirm")) {
      selected_slot = weapon_slot;
      enter(State::SLOTS, ui_select);
    }
  } else if (state == State::SLOTS) {
    if (pressed("cancel")) return enter(State::PARTY, ui_cancel_small);
    if (pressed("confirm")) enter(State::ITEMS, ui_select);
    // Passes state rather than SLOTS, because a confirm in the same tick may already have led to
    // ITEMS.
    if (moveAround(selected_slot, verticalStep(), slot_count)) enter(state, ui_move);
  } else if (state == State::ITEMS) {
    if (pressed("cancel")) return enter(State::SLOTS, ui_cancel_small);
    // Moves first, so a confirm in the same tick acts on the entry that is now highlighted.
    moveInList();
    if (pressed("confirm") && !equipSelected()) return restart(ui_cant_select);
  }
  BASE(Object, update)();
}

void DarkEquipMenu::moveInList() {
  int position = cursor();
  // False when the cursor did not move, so the ends of the list are silent.
  if (!moveWithin(position, verticalStep(Repeat::yes), getMaxItems())) return;
  selected_item.set(getCurrentItemType(), position);
  item_scroll.set(getCurrentItemType(), window().firstToShow(position));
  restart(ui_move);
  updateDescription();
}

bool DarkEquipMenu::equipSelected() {
  // Before the checks, so the party reacts to a refused item too.
  react();
  // Without a storage the maximum is 0 and the cursor 1, so nothing is equipped.
  const bool has_room = cursor() <= getMaxItems();  // for what is taken off
  if (!has_room || !canEquipSelected()) return false;
  // Both are fetched before anything is written, as the writes below change what getSelectedItem
  // and worn answer.
  Item* const put_on = getSelectedItem();
  Item* const taken_off = worn(selected_slot);
  if (!allAgree(put_on, taken_off)) return false;

  Assets->playSound("equip");
  if (selected_slot == weapon_slot)
    member().setWeapon(put_on);
  else
    member().setArmor(selected_slot - 1.0, put_on);
  // The old item takes the place of the new one; if the slot was empty, null leaves that place
  // empty.
  game().inventory->setItem(getCurrentStorage(), cursor(), taken_off);
  // No sound here, since "equip" is already playing.
  enter(State::SLOTS, nullptr);
  return true;
}

// Every one of them is asked, also after a refusal.
bool DarkEquipMenu::allAgree(Item* put_on, Item* taken_off) {
  PartyMember* const wearer = &member();
  // A null item has no say, but the wearer is asked both questions even then. The &= keeps the
  // later calls running after a refusal, where && would skip them.
  bool agreed = !put_on || put_on->onEquip(wearer, taken_off);
  agreed &= !taken_off || taken_off->onUnequip(wearer, put_on);
  agreed &= wearer->onEquip(put_on, taken_off);
  agreed &= wearer->onUnequip(taken_off, put_on);
  return agreed;
}

SCRIPT_CLASS(DarkEquipMenu, Object) {}
