// The dark menu's page of stats and spells. With the rule overworldSpells, spells that have a use on the map are cast
// from it.
//
// Members take part through onPowerSelect, onPowerDeselect and drawPowerStat. These get the page, and may keep values
// of their own on it.
#pragma once

#include "engine/game/world/ui/dark/darkmemberpage.hpp"

class Spell;

class DarkPowerMenu : public DarkMemberPage {
  SCRIPT_MEMBERS(DarkPowerMenu)

 public:
  ENUM(State, PARTY, SPELLS, USE)  // choosing a member, a spell, or its target

  FIELD(State, state) = State::PARTY;
  FIELD(int, selected_spell) = 1;
  FIELD(int, scroll_y) = 1;  // the first spell that shows
  FIELD(Ref<Texture>, tp_sprite){this};

  METHOD(init) void init_();
  METHOD(getSpellLimit) virtual int getSpellLimit_() { return 6; }  // rows
  METHOD(getSpells) virtual std::vector<Spell*> getSpells_();       // the member's, after ACT if they have it
  METHOD(updateDescription) virtual void updateDescription_();
  // Asks for a target and casts, again and again until the player cancels or the TP run short.
  METHOD(selectParty) virtual void selectParty_(DarkMenu::Selection target_type, Spell& spell);
  METHOD(canCast) virtual bool canCast_(Spell& spell);
  void update_() override;

  void draw_() override;
  METHOD(drawChar) virtual void drawChar_();
  METHOD(drawStats) virtual void drawStats_();
  METHOD(drawSpells) virtual void drawSpells_();

 private:
  Spell* selectedSpell();
  void enter(State next, Sound* sound);
  void updateParty();
  void updateSpells();
  void beginCast(Spell& spell);
  void payFor(Spell& spell);
};
