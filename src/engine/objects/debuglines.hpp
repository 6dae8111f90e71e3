// What getDebugInfo answers: lines such as "Noclip: True".
//
//   DebugLines lines{BASE(Object, getDebugInfo)()};
//   lines.add("Damage", damage);
//   return lines;
#pragma once

#include "script/script.hpp"

struct DebugLines : std::vector<std::string> {
  void add(const std::string& label, const script::Any& value) {  // what is absent gets no line
    if (value.absent()) return;
    const bool is_switch = value.type() == LUA_TBOOLEAN;
    push_back(label + ": " + (is_switch ? (value ? "True" : "False") : value.as<std::string>(value.kind())));
  }
};
