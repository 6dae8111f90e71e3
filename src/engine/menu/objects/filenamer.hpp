// Asks the player for a name: a keyboard of letters, then the question whether the trembling name is right.
#pragma once

#include "engine/menu/modrecord.hpp"
#include "engine/objects/object.hpp"

class GonerChoice;
class GonerKeyboard;
class Text;
class Timer;

class FileNamer : public Object {
  SCRIPT_MEMBERS(FileNamer)

 public:
  ENUM(State, NONE, KEYBOARD, CONFIRM, FADEOUT, DONE, TRANSITION)  // the last: between two others
  using Names = Array<Any>;
  struct Options : Table {
    KEY(std::string, name, "")  // the one that is proposed
    KEY(double, limit, ModRecord::default_name_limit)
    KEY(bool, start_confirm)  // with a proposed name, the question comes first
    KEY(bool, white_fade)     // before on_confirm
    KEY(bool, goner_style, true)
    KEY(Function, on_confirm)  // (name)
    KEY(Function, on_cancel)   // without it there is no way out

    KEY(ModRecord, mod, ModRecord())  // its manifest says what the following don't
    KEY(std::optional<std::string>, name_text)
    KEY(std::optional<std::string>, confirm_text)
    KEY(std::optional<Names>, crash_names)
    KEY(std::optional<Names>, deny_names)
    KEY(std::optional<Table>, name_messages)
    KEY(Any, keyboard_mode)
  };

  FIELD(State, state) = State::NONE;
  FIELD(std::string, name);
  FIELD(std::string, default_name);
  FIELD(double, name_limit) = ModRecord::default_name_limit;
  FIELD(std::string, name_text);            // above the keyboard
  FIELD(std::string, confirm_text);         // above the question
  FIELD(Held<Table>, name_messages){this};  // by name: what stands there instead
  FIELD(List<Any>, crash_names){this};      // typing one restarts the program
  FIELD(List<Any>, deny_names){this};       // the only answer is "NO"
  FIELD(Value, keyboard_mode){this};
  FIELD(bool, do_fadeout) = false;
  FIELD(Held<Function>, callback){this};
  FIELD(Held<Function>, cancel_callback){this};

  FIELD(Ref<Text>, text){this};
  FIELD(Ref<GonerKeyboard>, keyboard){this};
  FIELD(Ref<GonerChoice>, choicer){this};
  FIELD(Ref<Text>, name_preview){this};
  FIELD(Ref<Timer>, timer){this};
  FIELD(double, name_zoom) = 0;  // up to 100
  FIELD(double, whiten) = 0;     // up to 1

  METHOD(init) void init_(Options options = {});
  METHOD(setState) void setState_(State state);
  // Ends the keyboard or the question. True: the change waits for that, and is then made by itself.
  METHOD(checkTransition) bool checkTransition_(State from, State to);

  void update_() override;
  void draw_() override;

 private:
  void readOptions(const Options& options);
  bool isProposedName() const { return !name.empty() && name == default_name; }
  void showKeyboard();
  GonerKeyboard* makeKeyboard();
  void crash();
  void showNamePreview();
  void showQuestion();
  void fadeToWhite();
  void finishKeyboard(State next);
  void returnToKeyboard();
  void updateCancel();
  void updateNamePreview();
};
