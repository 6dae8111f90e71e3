// The keyboard on which players enter a name: letters in a GonerChoice, BACK and END.
//
//   GonerKeyboard(12, "default", function(text, keyboard) ... end)
//
// GonerKeyboard.MODES holds the layouts.
#pragma once

#include "engine/objects/gonerchoice.hpp"

class GonerKeyboard : public Object {
  SCRIPT_MEMBERS(GonerKeyboard)

 public:
  struct Mode : Table {
    KEY(double, x)  // of the first key
    KEY(double, y)
    KEY(double, step_x)
    KEY(double, step_y)
    KEY(double, name_y)
    KEY(Array<Array<std::string>>, keyboard)  // rows of keys; "<<" belongs to the key before it
  };

  FIELD(std::string, text);
  FIELD(double, limit) = -1;  // in characters; -1 is none
  FIELD(bool, allow_empty) = false;
  FIELD(Held<Mode>, mode){this};
  FIELD(Held<Function>, callback){this};      // (text, keyboard), at the end
  FIELD(Held<Function>, key_callback){this};  // (key, x, y, keyboard): true, and the key does nothing else
  FIELD(Ref<GonerChoice>, choicer){this};
  FIELD(Ref<Font>, font){this};
  FIELD(bool, fade_out) = false;
  FIELD(bool, done) = false;

  METHOD(init) void init_(Number limit = {}, Any mode = {}, Function callback = {}, Function key_callback = {});
  // The name of a layout, or a layout of one's own: what it doesn't say is as in "default".
  METHOD(setMode) virtual void setMode_(Any mode);
  METHOD(createKeyboardChoices) virtual GonerChoice::Rows createKeyboardChoices_(Mode mode);
  METHOD(onSelect) virtual void onSelect_(std::string key, Number x = {}, Number y = {});
  METHOD(addCharacter) virtual void addCharacter_(std::string key);
  METHOD(undoCharacter) virtual void undoCharacter_();
  METHOD(finish) virtual void finish_();
  METHOD(onComplete) virtual void onComplete_(std::string text);

  void onClone_(Object& source) override;
  void update_() override;
  void draw_() override;

 private:
  void listenToChoicer();
  bool isFull() const;
};
