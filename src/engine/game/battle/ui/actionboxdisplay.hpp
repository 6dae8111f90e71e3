// The part of an action box that rises: its frame, the health bar and the numbers.
#pragma once

#include "engine/objects/object.hpp"

class ActionBox;
class Font;

class ActionBoxDisplay : public Object {
  SCRIPT_MEMBERS(ActionBoxDisplay)

 public:
  FIELD(Ref<ActionBox>, actbox){this};
  FIELD(Ref<Font>, font){this};

  METHOD(init) void init_(ActionBox& actbox, Number x = {}, Number y = {});
  void draw_() override;

 private:
  void drawFrame();
};
