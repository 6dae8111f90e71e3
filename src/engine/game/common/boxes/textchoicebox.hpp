// A dialogue box that ends in a question: its answers stand in a row below the text.
#pragma once

#include "engine/game/common/boxes/textbox.hpp"
#include "utils/geometry.hpp"

class TextChoicebox : public Textbox {
  SCRIPT_MEMBERS(TextChoicebox)

 public:
  FIELD(List<std::string>, choices){this};
  FIELD(int, current_choice) = 1;
  FIELD(std::optional<int>, selected_choice);
  FIELD(bool, done) = false;
  FIELD(Ref<Texture>, heart){this};
  FIELD(List<platform::Point>, choice_places){this};  // of the labels, as the text has them

  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {}, std::optional<std::string> font = {},
             Number font_size = {}, bool battle_box = false);
  METHOD(clearChoices) virtual void clearChoices_();
  METHOD(addChoice) virtual void addChoice_(std::string label) { choices.add(label); }
  METHOD(transformText) virtual std::string transformText_(std::string question);  // with the answers below
  void setText_(Any text = {}, Any callback = {}) override;
  bool isDone_() override { return done; }
  void update_() override;
  void draw_() override;

 private:
  std::string labels(const std::string& before_each) const;
};
