// Runs functions before and after it is updated and drawn: Callback({update = ..., draw_before = ...}).
#pragma once

#include "engine/objects/object.hpp"

class Callback : public Object {
  SCRIPT_MEMBERS(Callback)

 public:
  FIELD(script::Value, update_func_before){this};
  FIELD(script::Value, update_func_after){this};
  FIELD(script::Value, draw_func_before){this};
  FIELD(script::Value, draw_func_after){this};

  METHOD(init) void init_(Any options = {});
  METHOD(setUpdate) virtual void setUpdate_(Any func = {}, bool before = false);
  METHOD(setDraw) virtual void setDraw_(Any func = {}, bool before = false);
  void update_() override;
  void draw_() override;
};
