// One of a mod's three save slots on the screen "FILESELECT". In the place of what it holds it may show a question.
#pragma once

#include "engine/menu/objects/mainmenubutton.hpp"

class MainMenuFileSelect;

class FileButton : public MainMenuButton {
  SCRIPT_MEMBERS(FileButton)

 public:
  using Answers = Array<std::string>;

  FIELD(Ref<MainMenuFileSelect>, list){this};
  FIELD(int, id) = 1;              // the slot's number
  FIELD(Held<Table>, data){this};  // what its file holds
  FIELD(bool, damaged) = false;    // there is a file, but it can't be read
  FIELD(std::string, area);
  FIELD(std::string, time);

  FIELD(std::optional<std::string>, prompt);  // in the place of name and time
  FIELD(Held<Answers>, choices){this};        // two, in the place of the area
  FIELD(int, selected_choice) = 1;

  METHOD(init)
  void init_(MainMenuFileSelect* list, std::optional<int> id = {}, std::optional<Table> data = {}, Number x = {},
             Number y = {}, Number width = {}, Number height = {});
  METHOD(setData) void setData_(std::optional<Table> data = {});
  METHOD(setChoices) void setChoices_(std::optional<Answers> choices = {}, std::optional<std::string> prompt = {});
  void showAsDamaged();
  bool holdsFile() const { return data || damaged; }

  Pair getHeartPos_() override;
  void draw_() override;

 private:
  void drawTexts();
};
