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

  // --- for the sizings

  // How long these children are while nothing is spread or filled. So it doesn't depend on the component's own size:
  // one that fits its content would never settle.
  double lengthOf(const std::vector<Object*>& children, Axis axis);
  double roomFor(Component& filling, Axis axis);  // in a row, those that fill share what the others leave

 protected:
  virtual std::optional<Axis> line() const { return {}; }  // along which it places the children one after another

  // What a row and a column share. `content` is the length of all children with the gaps between them.
  double contentAlong(Axis axis);
  void lineUp(Axis axis, double content);
  void drawFreeSpace(Axis axis, double content);

 private:
  struct Spacing {
    double first, between;
  };
  Spacing spacingOf(Axis axis, double content, double count);
  Spacing spread(double free, double count) const;
  bool linesUp(Axis axis) const;
  bool isScripted() const;
  double placedLengthOf(const std::vector<Object*>& children, Axis axis);
  double shareOf(double room, Axis axis);
};
