// The dark menu's page of equipment. The player chooses a member, one of three slots (weapon, armour 1, armour 2) and
// an entry of the inventory's list for that slot; the two change places if all four onEquip and onUnequip answer true.
#pragma once

#include "engine/game/common/menukeys.hpp"
#include "engine/game/world/ui/dark/darkmemberpage.hpp"

class DarkEquipMenu : public DarkMemberPage {
  SCRIPT_MEMBERS(DarkEquipMenu)

 public:
  ENUM(State, PARTY, SLOTS, ITEMS)

  struct Ability : Table {
    KEY(std::optional<std::string>, name)
    KEY(std::optional<std::string>, icon)
    KEY(Color, color, {})
  };
  // by slot, with gaps
  using Equipment = Array<Item*>;
  using Abilities = Array<std::optional<Ability>>;
  using Positions = script::Keyed<std::optional<int>>;  // by list: "weapons", "armors"

  FIELD(State, state) = State::PARTY;
  FIELD(int, selected_slot) = 1;
  FIELD(Positions, selected_item){this};
  FIELD(Positions, item_scroll){this};  // the first row that shows
  FIELD(List<Texture>, armor_icons){this};

  METHOD(init) void init_();
  METHOD(getCurrentItemType) virtual std::string getCurrentItemType_();  // the list of the chosen slot
  METHOD(getCurrentStorage) virtual Any getCurrentStorage_();
  METHOD(getSelectedItem) virtual Item* getSelectedItem_();
  METHOD(getMaxItems) virtual int getMaxItems_();
  METHOD(canEquipSelected) virtual bool canEquipSelected_();
  METHOD(getEquipPreview) virtual Equipment getEquipPreview_();  // with the highlighted entry in the chosen slot
  // What is shown, and what it is compared with: the member as equipped now.
  METHOD(getStatsPreview) virtual std::tuple<Table, Table> getStatsPreview_();
  METHOD(getAbilityPreview) virtual std::tuple<Abilities, Abilities> getAbilityPreview_();
  METHOD(react) virtual void react_();  // the party, to the highlighted entry
  METHOD(updateDescription) virtual void updateDescription_();
  void update_() override;

  // --- drawing (darkequipmenudrawing.cpp)

  void draw_() override;
  METHOD(drawChar) virtual void drawChar_();
  METHOD(drawEquipped) virtual void drawEquipped_();
  METHOD(drawEquippedItem) virtual void drawEquippedItem_(int index, double x, double y);
  METHOD(drawItems) virtual void drawItems_();
  METHOD(drawStats) virtual void drawStats_();
  METHOD(drawStatPreview)
  virtual void drawStatPreview_(std::string stat, double x, double y, Table stats, Table compare,
                                bool show_difference = false);
  METHOD(drawAbilityPreview)
  virtual void drawAbilityPreview_(int index, double x, double y, Abilities abilities, Abilities compare);

 private:
  static constexpr int weapon_slot = 1;
  static constexpr int slot_count = 3;
  static constexpr int shown_rows = 6;

  Item* worn(int slot);
  Equipment wornEquipment();
  static Abilities abilitiesOf(const Equipment& equipment);
  bool canEquip(Item* item);  // in the chosen slot
  bool isPreviewing();
  int cursor();
  menus::ListWindow window();

  void enter(State next, Sound* sound);
  void moveInList();
  bool equipSelected();
  bool allAgree(Item* put_on, Item* taken_off);

  void drawListMarks();
};
