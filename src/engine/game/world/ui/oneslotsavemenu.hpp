// What SimpleSaveMenu and LightSaveMenu share: a box that saves into one slot, with the choice of Save and Return.
#pragma once

#include "engine/game/saverecord.hpp"
#include "engine/game/world/ui/menupanel.hpp"

class OneSlotSaveMenu : public MenuPanel {
  SCRIPT_MEMBERS(OneSlotSaveMenu)

 public:
  ENUM(State, MAIN, OVERWRITE, SAVED)

  FIELD(Value, marker){this};  // where a load puts the party: a marker's name, {x, y}, or nothing
  FIELD(State, state) = State::MAIN;
  FIELD(int, selected_x) = 1;  // Save, Return
  FIELD(int, save_id) = 1;
  FIELD(Held<SaveRecord>, saved_file){this};  // what the slot holds
  FIELD(bool, unreadable) = false;            // its file is damaged
  FIELD(bool, save_failed) = false;           // at the last try
  FIELD(Ref<UIBox>, box){this};

  void update_() override;

 protected:
  struct Summary {
    std::string name;
    double level;
    std::string time;
  };

  void beginBox(std::optional<int> slot, const Any& place, platform::Rect inside);
  SaveRecord stored();  // without any key where there is no file
  void drawBox(const Summary& summary, double heart_scale);

 private:
  void readSlot();
  void save();
};
