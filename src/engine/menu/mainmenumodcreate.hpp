// The screen "MODCREATE": asks for a name, an id and a chapter, and makes a new mod of them.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"
#include "platform/transform.hpp"

class StateManager;
struct NewMod;

class MainMenuModCreate : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuModCreate)

 public:
  ENUM(State, NONE, MENU, NAME, ID, CHAPTER)  // what has the keys: the rows, or the value of one
  ENUM(Field, name, id)
  using Line = Array<std::string>;  // a list of one text, which TextInput edits in place
  struct Values : Table {
    KEY(Line, name)
    KEY(Line, id)
    KEY(int, chapter)  // a position in chapter_options
  };

  FIELD(State, state) = State::NONE;
  FIELD(Ref<StateManager>, state_manager){this};
  FIELD(Held<Values>, options){this};
  FIELD(List<int>, chapter_options){this};
  FIELD(int, selected_option) = 1;
  FIELD(bool, id_adjusted) = false;  // the id was made of the name, and follows it

  METHOD(init) void init_(MainMenuState& menu);
  METHOD(setState) void setState_(State state);
  METHOD(onStateChange) void onStateChange_(State from, State to);

  METHOD(openInput) void openInput_(Field field, Function restriction = {});
  METHOD(onInputSubmit) void onInputSubmit_(Field field);
  METHOD(onInputCancel) void onInputCancel_();  // what was typed stays
  // The text, or another id in the place of a name that some systems keep for devices.
  METHOD(disallowWindowsFolders) std::string disallowWindowsFolders_(std::string text, bool silently = false);
  METHOD(adjustCreateID) void adjustCreateID_();
  METHOD(attemptUpdateID) void attemptUpdateID_(Field changed);
  METHOD(createMod) bool createMod_();  // false: nothing was made, and the console tells why

  void onEnter_(Screen from, Rest arguments) override;
  void onLeave_(Screen to) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void draw_() override;

 private:
  Line lineOf(Field field) const { return field == Field::name ? options->name() : options->id(); }
  std::string textOf(Field field) const { return lineOf(field)[1]; }
  bool isTyping() const { return state == State::NAME || state == State::ID; }
  NewMod plannedMod();
  void resetValues();
  void aimHeart();
  void closeInput();
  void onKeyInRows(const std::string& key, bool is_repeat);
  void onKeyInChapter(const std::string& key);
  void finish();
  void drawInputLine(Field field, platform::Point place);
  void drawHint();
};
