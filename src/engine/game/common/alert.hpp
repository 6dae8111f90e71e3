// The small sign that pops up above a head, in the world and in battle. Its owner is an object with the fields
// `alert_icon`, `alert_timer` (frames left) and `alert_callback`.
#pragma once

#include "script/script.hpp"

class Object;
class Sprite;

struct AlertOptions : script::Table {
  KEY(bool, play_sound, true)
  KEY(script::Any, sprite, "effects/alert")
  KEY(double, offset_x, 0)
  KEY(double, offset_y, 0)
  KEY(double, layer, 100)
  KEY(script::Any, callback)  // when the icon goes
};

// A view of those fields, for the length of one call: Alert(*this).update();
class Alert {
 public:
  template <class Owner>
  explicit Alert(Owner& owner)
      : owner_(owner), icon_(owner.alert_icon), timer_(owner.alert_timer), callback_(owner.alert_callback) {}

  Sprite* show(std::optional<double> seconds, const AlertOptions& options);  // in place of one that shows
  void update();

 private:
  Object& owner_;
  script::Ref<Sprite>& icon_;
  double& timer_;
  script::Value& callback_;
};
