// A line to type into. Choosing it starts the editing, Return or Escape ends it; what was typed is input[1].
#pragma once

#include "engine/ui/components/abstractmenuitemcomponent.hpp"

class TextInputMenuItemComponent : public AbstractMenuItemComponent {
  SCRIPT_MEMBERS(TextInputMenuItemComponent)

 public:
  struct Options : Table {
    KEY(double, height, 32)
    KEY(std::string, starting, "")
    KEY(std::string, font, "main")
    KEY(std::optional<Table>, input_settings)  // for TextInput.attachInput, in place of the field's own
    // TextInput's. A submit_callback of one's own has to give up the focus and end the input itself.
    KEY(Function, submit_callback)
    KEY(Function, up_limit_callback)
    KEY(Function, down_limit_callback)
    KEY(Function, pressed_callback)
    KEY(Function, text_callback)
  };

  FIELD(List<std::string>, input){this};
  FIELD(Held<Options>, options){this};

  METHOD(init) void init_(Options options = {});
  void onSelected_() override;
  void onRemoveFromStage_(Stage* stage) override;
  void draw_() override;
  double spareAlong(Axis axis) override;  // a line to type on, in a menu that fits its items

 private:
  void endEditing();
};
