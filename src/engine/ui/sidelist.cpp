/*
 * Keeps four sides as plain numbers until push makes a list of them; from then on get reads the
 * kept list each time, so that a script's edits in place count.
 */
#include "engine/ui/sidelist.hpp"

using script::L;

SideList& SideList::operator=(const Sides& sides) {
  sides_ = sides;
  // A list handed out earlier no longer counts; the next push makes a new one.
  listed_ = false;
  return *this;
}

SideList::Sides SideList::read() const {
  const script::Balance balance;
  script::pushKept(owner_, this);
  const auto side = [list = lua_gettop(L)](int position) {
    lua_rawgeti(L, list, position);
    return script::popValue<double>("each of the four sides of a margin or a padding");
  };
  return {side(1), side(2), side(3), side(4)};
}

void SideList::push() const {
  if (listed_) return script::pushKept(owner_, this);
  const auto& [left, top, right, bottom] = sides_;
  script::pushValue(std::vector{left, top, right, bottom});
  script::keep(owner_, this, -1);
  listed_ = true;
}

bool SideList::take(int index) {
  if (!lua_istable(L, index)) return false;
  script::keep(owner_, this, index);
  listed_ = true;
  return true;
}
