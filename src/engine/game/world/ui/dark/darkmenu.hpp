// The dark world's menu: a bar of buttons across the top of the screen, each of which opens a page. It also keeps what
// all pages use, the description and the choice of party members on the health bar.
//
// A key press has three readers, in this order: the open page's onKeyPressed if it has one, the menu's, and the page's
// update. The menu clears the presses that open a page or end a party selection, so that the third doesn't act on them.
#pragma once

#include "engine/game/world/ui/menupanel.hpp"

class Rectangle;
class Text;

class DarkMenu : public MenuPanel {
  SCRIPT_MEMBERS(DarkMenu)

 public:
  ENUM(State, MAIN, PARTYSELECT, ITEMMENU, EQUIPMENU, POWERMENU, CONFIGMENU)  // or what a mod's button names
  ENUM(Selection, SINGLE, ALL)

  struct Button : Table {
    KEY(Any, id)       // for getButton
    KEY(State, state)  // of the menu while its page is open
    KEY(Texture*, sprite)
    KEY(Texture*, hovered_sprite)
    KEY(Texture*, desc_sprite)  // the caption at the left of the bar
    KEY(Function, callback)     // makes the page, adds it to the menu and keeps it in `box`
  };

  FIELD(State, state) = State::MAIN;
  FIELD(List<Button>, buttons){this};  // at least one; mods change them in the event getDarkMenuButtons
  FIELD(int, selected_submenu) = 1;
  FIELD(Ref<Object>, box){this};  // the open page
  // added to the place of every page
  FIELD(double, box_offset_x) = 0;
  FIELD(double, box_offset_y) = 0;
  FIELD(Ref<Rectangle>, description_box){this};  // covers the bar while it is visible
  FIELD(Ref<Text>, description){this};

  FIELD(int, selected_party) = 1;  // stays from one selection to the next
  FIELD(Selection, party_select_mode) = Selection::SINGLE;
  FIELD(Held<Function>, after_party_select){this};
  FIELD(std::optional<State>, state_reason);  // what the selection goes back to

  FIELD(bool, animation_done) = false;  // until then it can only be closed
  FIELD(double, animation_timer) = 0;
  FIELD(bool, animate_out) = false;

  METHOD(init) void init_();
  METHOD(getButtonSpacing) virtual double getButtonSpacing_();
  METHOD(addButton) virtual void addButton_(Button button, std::optional<int> index = {});
  METHOD(addButtons) virtual void addButtons_();
  METHOD(getButton) virtual std::optional<Button> getButton_(Any id);
  METHOD(transitionOut) virtual void transitionOut_();  // the world's closeMenu calls it
  METHOD(closeBox) virtual void closeBox_();
  METHOD(setDescription) virtual void setDescription_(Any text = {}, std::optional<bool> visible = {});

  // `after` gets (false) if the player cancels, else (true, member) or (true, Game.party). It may begin the next one.
  METHOD(partySelect) virtual void partySelect_(std::optional<Selection> mode = {}, Function after = {});
  METHOD(updateSelectedBoxes) virtual void updateSelectedBoxes_();  // the health bar's marks, as the state has them

  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key);
  METHOD(onButtonSelect) virtual void onButtonSelect_(int index);
  METHOD(drawButton) virtual void drawButton_(int index, double x, double y);
  void onAdd_(Object* parent) override;
  void update_() override;
  void draw_() override;

 private:
  template <class Page>
  void addPageButton(State page_state, const std::string& picture, double page_layer);
  std::optional<Button> buttonAt(int index);
  void handlePartySelectKey(const std::string& key);
  void endPartySelect(bool confirmed);
};
