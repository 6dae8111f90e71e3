// Places a component's children, at each reflow. This one puts them all into the corner inside the padding; its
// subclasses move them on from there.
#pragma once

#include "engine/ui/component.hpp"

class Layout : public script::Instance {
  SCRIPT_MEMBERS(Layout)

 public:
  static constexpr Color free_space_color{1, 0, 1, 0.25};
  struct Options : Table {
    KEY(double, gap, 0)
    KEY(std::string, align, "start")
  };

  FIELD(Ref<Component>, parent){this};
  FIELD(double, gap) = 0;               // pixels from one child to the next
  FIELD(std::string, align) = "start";  // "end", "center", "space-between", "space-around", "space-evenly"

  METHOD(init) void init_(Options options = {});
  METHOD(refresh) virtual void refresh_();
  METHOD(getInnerArea) virtual Object::Pair getInnerArea_();  // the component's size inside its padding
  METHOD(getComponents) virtual std::vector<Object*> getComponents_();
  METHOD(draw) virtual void draw_() {}  // under DEBUG_RENDER

 protected:
  // What a row and a column share. `content` is the length of all children with the gaps between them.
  double contentAlong(Axis axis);
  void lineUp(Axis axis, double content);
  void drawFreeSpace(Axis axis, double content);

 private:
  struct Spacing {
    double first, between;
  };
  std::optional<Spacing> spacingOf(Axis axis, double content, double count);
};
