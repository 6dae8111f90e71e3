// A component whose items, those among its own children, form a list with one that is selected. It scrolls to keep
// that one in view. Subclasses say how the player steers it.
#pragma once

#include "engine/ui/component.hpp"

class AbstractMenuItemComponent;

class AbstractMenuComponent : public Component {
  SCRIPT_MEMBERS(AbstractMenuComponent)

 public:
  ENUM(ScrollType, scroll, paged)  // just far enough, or by the menu's whole size

  FIELD(int, selected_item) = 1;
  FIELD(ScrollType, scroll_type) = ScrollType::scroll;
  FIELD(Value, open_sound){this};  // played when it joins a stage
  FIELD(Value, close_sound){this};
  FIELD(Held<Function>, close_callback){this};

  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Any options = {});
  METHOD(getMenuItems) virtual std::vector<AbstractMenuItemComponent*> getMenuItems_();
  METHOD(setSelected) virtual void setSelected_(int item);  // beyond one end lies the other
  METHOD(previous) virtual void previous_();
  METHOD(next) virtual void next_();
  METHOD(keepInBounds) virtual void keepInBounds_();
  METHOD(updateSelected) virtual void updateSelected_(int old_item);  // tells both items
  METHOD(setScrollType) virtual void setScrollType_(ScrollType type) { scroll_type = type; }
  METHOD(keepSelectedOnScreen) virtual void keepSelectedOnScreen_();  // each tick, after the reflow
  METHOD(close) virtual void close_();

  void onAddToStage_(Stage* stage) override;  // an error without items
  void onFocused_() override;
  void update_() override;

 protected:
  AbstractMenuItemComponent* itemAt(int index);  // null where there is none
  Number scrollToShow(Object& item, Axis axis);  // nothing: it shows already, or the menu doesn't scroll
};
