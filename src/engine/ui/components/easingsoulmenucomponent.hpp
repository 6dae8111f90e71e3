// A menu whose heart and whose scrolling glide to the selected item.
#pragma once

#include "engine/ui/components/basicmenucomponent.hpp"

class EasingSoul;
class Sprite;

class EasingSoulMenuComponent : public BasicMenuComponent {
  SCRIPT_MEMBERS(EasingSoulMenuComponent)

 public:
  FIELD(Ref<Sprite>, soul_sprite){this};  // its own heart, unless the option `soul` gives it...
  FIELD(Ref<EasingSoul>, soul){this};     // ...one that several menus share. That needs `use_parent`
  FIELD(double, soul_target_x) = 0;
  FIELD(double, soul_target_y) = 10;
  FIELD(double, scroll_target_x) = 0;
  FIELD(double, scroll_target_y) = 0;
  // of the heart from the selected item
  FIELD(double, soul_offset_x) = -28;
  FIELD(double, soul_offset_y) = 10;

  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Options options = {});
  std::vector<Object*> getComponents_() override;
  void keepSelectedOnScreen_() override;  // sets the targets
  void update_() override;

 private:
  void addOwnHeart();
};
