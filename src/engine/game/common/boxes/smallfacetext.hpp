// What somebody else throws in: a small face and a few words that slide into a dialogue box.
#pragma once

#include "engine/objects/object.hpp"

class Sprite;
class Text;

class SmallFaceText : public Object {
  SCRIPT_MEMBERS(SmallFaceText)

 public:
  FIELD(Ref<Sprite>, sprite){this};  // none without a face
  FIELD(Ref<Text>, text){this};

  METHOD(init) void init_(Any text = {}, Number x = {}, Number y = {}, Any face = {}, Any actor = {});
  void update_() override;
};
