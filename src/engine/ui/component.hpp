// The box that every element of the toolkit is: it has margins and padding, a layout that places its children, and a
// sizing for each axis. Its children are other components or plain objects.
//
// Nothing is kept from tick to tick: each update ends in a reflow. That places the children first and takes the new
// size after, so what depends on each other settles over a few ticks.
#pragma once

#include "engine/ui/axis.hpp"
#include "engine/ui/sidelist.hpp"

class Layout;
class ScrollbarComponent;
class Sizing;

class Component : public Object {
  SCRIPT_MEMBERS(Component)

 public:
  ENUM(Overflow, visible, hidden, scroll)  // the last two cut the children off at the box's edge

  FIELD(SideList, margins){this};  // kept free around the box
  FIELD(SideList, padding){this};  // between its edge and the children
  FIELD(Overflow, overflow) = Overflow::visible;
  // with the overflow "scroll", the children move left and up by this much
  FIELD(double, scroll_x) = 0;
  FIELD(double, scroll_y) = 0;
  FIELD(Ref<ScrollbarComponent>, scrollbar){this};  // a child that stands right of the box
  FIELD(Ref<Layout>, layout){this};
  FIELD(Ref<Sizing>, x_sizing){this};
  FIELD(Ref<Sizing>, y_sizing){this};
  // before the latest reflow
  FIELD(Number, old_width);
  FIELD(Number, old_height);

  // One sizing serves both axes; without any, the size stays what it is set to. The options are for subclasses.
  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Any options = {});

  // --- the focus. Whoever took it last reads the keys, and hands it back to the one before.

  METHOD(setFocused) virtual void setFocused_();
  METHOD(setUnfocused) virtual void setUnfocused_();  // only while it has the focus
  METHOD(isFocused) virtual bool isFocused_();
  METHOD(onFocused) virtual void onFocused_() {}  // also when the focus comes back
  METHOD(onUnfocused) virtual void onUnfocused_() {}
  bool refused = false;  // as a menu: until it is opened after all, nothing in it keeps the keys from others

  // --- the box. One value is for all sides, two are for left and right and for top and bottom.

  METHOD(setMargins) virtual void setMargins_(double left, Number top = {}, Number right = {}, Number bottom = {});
  METHOD(setPadding) virtual void setPadding_(double left, Number top = {}, Number right = {}, Number bottom = {});
  METHOD(setOverflow) virtual void setOverflow_(Overflow mode) { overflow = mode; }
  METHOD(setScrollbar) virtual void setScrollbar_(ScrollbarComponent& scrollbar);
  METHOD(setLayout) virtual void setLayout_(Layout& layout);
  METHOD(setSizing) virtual void setSizing_(Sizing& x_sizing, Sizing& y_sizing);

  // Places the children, takes the size, and passes that on: to the children, and to the parent if it changed.
  // `ignore` is the child that asked.
  METHOD(reflow) virtual void reflow_(Object* ignore = nullptr);
  METHOD(getComponents) virtual std::vector<Object*> getComponents_();  // the children that are placed and measured

  // --- measures

  // scaled, with the margins and the scrollbar
  METHOD(getTotalWidth) virtual double getTotalWidth_();
  METHOD(getTotalHeight) virtual double getTotalHeight_();
  METHOD(getTotalSize) virtual Pair getTotalSize_();
  METHOD(getWorkingSize) virtual Pair getWorkingSize_();  // scaled, inside the padding
  METHOD(getScaledMargins) virtual Four getScaledMargins_();
  METHOD(getScaledPadding) virtual Four getScaledPadding_();
  // how far the content reaches, wherever it is scrolled to
  METHOD(getInnerWidth) virtual double getInnerWidth_();
  METHOD(getInnerHeight) virtual double getInnerHeight_();
  METHOD(getInnerSize) virtual Pair getInnerSize_();
  METHOD(getScrollbarGutter) virtual double getScrollbarGutter_();  // the width that the scrollbar takes
  METHOD(getScrollbarPosition) virtual double getScrollbarPosition_();

  // Of any child: a plain object has its scaled size, no margins, and never fills.
  static double extentOf(Object& child, Axis axis);
  static Four scaledMarginsOf(Object& child);
  static bool fills(Object& child, Axis axis);
  static double needOf(Object& child, Axis axis);  // its extent, or the least of one that fills

  bool cutsOff() const { return overflow == Overflow::hidden || overflow == Overflow::scroll; }
  double around(Axis axis);  // its margins and its scrollbar, unscaled
  // What it asks for beside its content when a size shall fit that, and does without where it is narrow.
  virtual double spareAlong(Axis) { return 0; }

  void onAddToStage_(Stage* stage) override;
  void onRemoveFromStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;

 private:
  Four scaled(const SideList& sides) const;
  void takeSize();
  double contentAlong(Axis axis);
  void drawBoxModel();

  int reflows_under_way_ = 0;
};
