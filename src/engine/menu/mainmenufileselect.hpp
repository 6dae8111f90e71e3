// The screen "FILESELECT": the selected mod's three save slots, to play, copy or erase.
//
// A file that can't be read stays as it is, unless the player erases it or copies another one over it.
#pragma once

#include "engine/menu/mainmenuscreen.hpp"
#include "engine/menu/modrecord.hpp"

class FileButton;
class Object;

class MainMenuFileSelect : public MainMenuScreen {
  SCRIPT_MEMBERS(MainMenuFileSelect)

 public:
  using Message = std::optional<std::string>;
  ENUM(State, SELECT, COPY, ERASE, TRANSITIONING)  // the last: the mod is loading

  FIELD(State, state) = State::SELECT;
  FIELD(Held<ModRecord>, mod){this};
  FIELD(Ref<Object>, container){this};  // of the slots
  FIELD(List<FileButton>, files){this};
  FIELD(int, selected_y) = 1;  // a slot, or 4: the words at the bottom
  FIELD(int, selected_x) = 1;  // which of these

  FIELD(Ref<FileButton>, focused_button){this};  // the slot that asks a question
  FIELD(Ref<FileButton>, copied_button){this};   // the source of a copy
  FIELD(int, erase_stage) = 1;                   // the player is asked twice
  FIELD(Message, result_text);                   // in the place of the title...
  FIELD(double, result_timer) = 0;               // ...for so many seconds

  METHOD(setState) void setState_(State state, Message result_text = {});
  METHOD(setResultText) void setResultText_(Message text = {});
  METHOD(getSelectedFile) FileButton* getSelectedFile_() { return files[selected_y]; }
  METHOD(updateSelected) void updateSelected_();
  METHOD(getTitle) std::string getTitle_();
  METHOD(getHeartPos) Pair getHeartPos_();

  void drawModName();

  void onEnter_(Screen from, Rest arguments) override;
  void onLeave_(Screen to) override;
  void onKeyPressed_(std::string key, bool is_repeat) override;
  void update_() override;
  void draw_() override;

 private:
  void addSlots();
  void readSlot(FileButton& slot);
  std::vector<std::string> bottomWords() const;
  void moveCursor(const std::string& key);
  void goBack();

  void confirm();
  void cancel();
  void chooseWord();
  void chooseToPlay(FileButton& slot);
  void chooseToCopy(FileButton& slot);
  void chooseToErase(FileButton& slot);
  void refuse(const char* reason);

  void ask(FileButton& slot, const char* first, const char* second, const Message& prompt = {});
  void answer(bool first);
  void dropQuestion();
  void dropSource();
  void endTask(const Message& result = {});

  void start(FileButton& slot);
  void copyTo(FileButton& slot);
  void erase(FileButton& slot);
};
