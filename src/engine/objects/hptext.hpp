// A number that rises, fades and is gone: what somebody was healed by.
#pragma once

#include "engine/objects/object.hpp"

class Font;
class Timer;

class HPText : public Object {
  SCRIPT_MEMBERS(HPText)

 public:
  FIELD(Value, text){this};
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Timer>, timer){this};

  METHOD(init) void init_(Any text = {}, Number x = {}, Number y = {});
  void onClone_(Object& source) override;
  void draw_() override;

 private:
  void fadeLater();
};
