// Gives a component its width or its height, at each reflow. This one leaves them as they are.
#pragma once

#include "engine/ui/component.hpp"

class Sizing : public script::Instance {
  SCRIPT_MEMBERS(Sizing)

 public:
  FIELD(Ref<Component>, parent){this};

  METHOD(init) void init_() {}
  EMPTY_HOOK(refresh)
  METHOD(getWidth) virtual double getWidth_() { return parent->width; }
  METHOD(getHeight) virtual double getHeight_() { return parent->height; }
  METHOD(getSize) virtual Object::Pair getSize_();
  METHOD(getComponents) virtual std::vector<Object*> getComponents_();
};
