/*
 * Holds a colour as plain numbers or as a Lua list kept for the owner, with listed_ telling which
 * one counts. push makes the list when it is first needed; get reads it afresh each time, so edits
 * by scripts show up.
 */
#include "engine/drawing/colorlist.hpp"

using script::L;

ColorList& ColorList::operator=(const Parts& parts) {
  parts_ = parts;
  // The numbers count again, so a script that still holds the former list no longer changes this
  // colour.
  listed_ = false;
  return *this;
}

ColorList::Parts ColorList::get() const {
  if (!listed_) return parts_;
  Parts parts;
  script::pushKept(owner_, this);
  const auto part = [](int position) -> std::optional<double> {
    lua_rawgeti(L, -1, position);
    const std::optional<double> value = script::Convert<std::optional<double>>::get(-1);
    lua_pop(L, 1);
    return value;
  };
  parts.r = part(1).value_or(1);
  parts.g = part(2).value_or(1);
  parts.b = part(3).value_or(1);
  // Stays absent if the list has no fourth entry, so the caller chooses the default alpha.
  parts.a = part(4);
  lua_pop(L, 1);
  return parts;
}

void ColorList::push() const {
  if (listed_) return script::pushKept(owner_, this);
  lua_createtable(L, 4, 0);
  int position = 0;
  for (double part : {parts_.r, parts_.g, parts_.b}) {
    script::pushValue(part);
    lua_rawseti(L, -2, ++position);
  }
  if (parts_.a) {
    script::pushValue(*parts_.a);
    lua_rawseti(L, -2, 4);
  }
  script::keep(owner_, this, -1);
  listed_ = true;
}

bool ColorList::take(int index) {
  if (!lua_istable(L, index)) return false;
  // Keeps the script's own list, so its later edits change this colour.
  script::keep(owner_, this, index);
  return listed_ = true;
}
