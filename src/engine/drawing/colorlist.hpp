// A colour that an object holds: to scripts a list {r, g, b}, which they replace or edit in place.
#pragma once

#include "script/script.hpp"

// Plain numbers until a script first asks for the list; from then on the list is the colour.
class ColorList : script::Kept {
 public:
  struct Parts {
    double r = 1, g = 1, b = 1;
    std::optional<double> a = {};
  };

  using Kept::Kept;
  ColorList& operator=(const Parts& parts);
  Parts get() const;

  void push() const;
  bool take(int index);
  static std::string kind() { return "a list of numbers from 0 to 1"; }

 private:
  mutable bool listed_ = false;
  Parts parts_;
};
