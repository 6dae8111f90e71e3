/*
 * Shows a sign above its owner, counts its frames down and then calls back once; the state lives
 * in the owner, whose update has to call this one.
 */
#include "engine/game/common/alert.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/objects/sprite.hpp"

Sprite* Alert::show(std::optional<double> seconds, const AlertOptions& options) {
  constexpr double usual_frames = 20;
  if (options.play_sound()) Assets->stopAndPlaySound("alert");
  if (icon_) icon_->remove();
  timer_ = seconds ? *seconds * 30 : usual_frames;
  // Replacing an alert drops its callback uncalled.
  callback_ = options.callback();

  Sprite* icon = script::make<Sprite>(options.sprite(), owner_.width / 2 + options.offset_x(), options.offset_y());
  icon->setOrigin(0.5, 1);
  icon->layer = options.layer();
  icon_ = icon;
  owner_.addChild(*icon);
  return icon;
}

void Alert::update() {
  // Idle: nothing counts and no icon is left.
  if (timer_ <= 0 && !icon_) return;
  timer_ = utils::approach(timer_, 0, DTMULT);
  if (timer_ != 0) return;
  if (icon_) icon_->remove();
  icon_ = nullptr;
  const script::Any callback = callback_;  // it may show the next alert
  // Emptied before the call, or the callback of an alert shown from there would be erased.
  callback_ = nullptr;
  if (callback) callback.call();
}
