// Values that something remembers under names of the scripts' own, and saves.
#pragma once

#include "script/script.hpp"

class Flags : public script::Instance {
  SCRIPT_MEMBERS(Flags)

 public:
  FIELD(script::Value, flags){this};  // name to value

  METHOD(getFlag) virtual Any getFlag_(Any name, Any otherwise = {});
  METHOD(setFlag) virtual void setFlag_(Any name, Any value = {});
  METHOD(addFlag) virtual double addFlag_(Any name, double amount = 1);
};
