// The dark world's full save menu: three slots, and the ways to the storage and the recruits.
#pragma once

#include "engine/game/saverecord.hpp"
#include "engine/game/world/ui/menupanel.hpp"
#include "script/keyed.hpp"

class Rectangle;

class SaveMenu : public MenuPanel {
  SCRIPT_MEMBERS(SaveMenu)

 public:
  ENUM(State, MAIN, SAVE, SAVED, OVERWRITE)  // four options, the slots, the slots after a save, the question
  using File = std::optional<SaveRecord>;

  FIELD(Value, marker){this};  // where a load puts the party: a marker's name, {x, y}, or nothing
  FIELD(State, state) = State::MAIN;
  // A cell of the options; among the slots y is the row, and in the question x is the answer.
  FIELD(int, selected_x) = 1;
  FIELD(int, selected_y) = 1;
  FIELD(script::Keyed<File>, saves){this};       // by slot
  FIELD(script::Keyed<bool>, unreadable){this};  // slots whose file is damaged: they count as taken
  FIELD(std::optional<int>, saved_file);         // the slot that was just written
  FIELD(std::optional<int>, failed_file);        // the one that couldn't be, until the cursor leaves it

  FIELD(Ref<UIBox>, main_box){this};
  FIELD(Ref<Rectangle>, save_box){this};  // dims the screen, and holds the next two
  FIELD(Ref<UIBox>, save_header){this};
  FIELD(Ref<UIBox>, save_list){this};
  FIELD(Ref<Rectangle>, overwrite_box){this};
  FIELD(Ref<Texture>, divider_sprite){this};

  METHOD(init) void init_(Any marker = {});
  METHOD(updateSaveBoxSize) virtual void updateSaveBoxSize_();
  void update_() override;

  // --- drawing (savemenudrawing.cpp)

  void draw_() override;
  METHOD(drawSaveFile)  // index 0 is the running game
  virtual void drawSaveFile_(int index, File data, double x, double y, bool selected = false, bool header = false);

 private:
  static constexpr int slot_count = 3;
  static constexpr int return_row = slot_count + 1;

  static bool offersStorage();
  static bool offersRecruits();
  void readSlot(int slot);
  void enter(State next);
  void updateOptions();
  void updateSlots();
  void updateQuestion();
  void saveIntoSelected();
  template <class Other>
  void handOverTo();

  void addBoxes();
  void drawOptions();
  void drawSlots();
  void drawQuestion();
  void drawAnswer(const char* text, platform::Point place, bool selected);
};
