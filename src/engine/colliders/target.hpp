// What something may collide with: a collider, or an object, which stands for its own. With anything else nothing does.
#pragma once

#include "script/script.hpp"

struct Target {
  script::Instance* instance = nullptr;

  Target() = default;
  Target(script::Instance* instance) : instance(instance) {}
  Target(script::Instance& instance) : instance(&instance) {}
  template <class T>
  T* as() const {
    return script::castTo<T>(instance);
  }
  void push() const { script::push(instance); }
};
template <>
struct script::Convert<Target> {
  static bool is(int) { return true; }
  static Target get(int index) { return instanceAt(index); }
  static std::string kind() { return "an object or a collider"; }
};
