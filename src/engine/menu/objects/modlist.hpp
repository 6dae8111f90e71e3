// The scrolling list of the screen "MODSELECT": a ModButton for each mod, and the ModCreateButton as its last entry.
// Scripts may add any other object. It hears onSelect and onDeselect, and may have a `mod` and an `id`.
#pragma once

#include "engine/menu/objects/modbutton.hpp"

class ModList : public Object {
  SCRIPT_MEMBERS(ModList)

 public:
  FIELD(List<Object>, mods){this};
  FIELD(Ref<Object>, mod_container){this};  // their parent, which scrolls
  FIELD(double, mod_list_height) = 0;       // of all of them, with the gaps
  FIELD(int, selected) = 0;                 // 0: none
  FIELD(double, scroll_target) = 0;         // pixels from the top
  FIELD(double, scroll) = 0;                // follows it

  METHOD(init) void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(addMod) void addMod_(Object& entry);  // the first one is selected
  METHOD(clearMods) void clearMods_();

  METHOD(getSelected) Object* getSelected_() { return mods[selected]; }
  METHOD(getSelectedMod) std::optional<ModRecord> getSelectedMod_();
  METHOD(getSelectedId) std::optional<std::string> getSelectedId_();
  METHOD(getById)
  std::tuple<Object*, std::optional<int>> getById_(std::optional<std::string> id);  // and its position
  METHOD(isOnCreate) bool isOnCreate_() { return selected == mods.size(); }
  ModButton* selectedModButton();  // null on any other entry

  METHOD(select) bool select_(int position, bool mute = false);  // whether that is another one
  METHOD(selectUp) void selectUp_(bool no_wrap = false);
  METHOD(selectDown) void selectDown_(bool no_wrap = false);
  METHOD(pageUp) void pageUp_(bool no_wrap = false);
  METHOD(pageDown) void pageDown_(bool no_wrap = false);
  METHOD(setScroll) void setScroll_(Number scroll = {});  // as near to that as keeps the selected entry in view

  void update_() override;
  void draw_() override;

 private:
  int count() const { return int(mods.size()); }
  bool isOnEntry() const { return selected >= 1 && selected <= count(); }
  void turnPage(int step);
};
