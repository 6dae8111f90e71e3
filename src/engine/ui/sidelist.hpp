// Margins or padding: to scripts a list {left, top, right, bottom}, which they replace or edit in place.
#pragma once

#include "script/script.hpp"

// Plain numbers until a script first asks for the list; from then on the list holds them.
class SideList : script::Kept {
 public:
  using Sides = std::tuple<double, double, double, double>;

  using Kept::Kept;
  SideList& operator=(const Sides& sides);
  Sides get() const { return listed_ ? read() : sides_; }

  void push() const;
  bool take(int index);
  static std::string kind() { return "a list {left, top, right, bottom}"; }

 private:
  Sides read() const;

  mutable bool listed_ = false;
  Sides sides_;
};
