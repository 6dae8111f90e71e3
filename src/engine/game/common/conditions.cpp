#include "engine/game/common/conditions.hpp"

#include "engine/objects/camera.hpp"

namespace conditions {

namespace {
struct Progress : script::Table {
  KEY(bool, over, false)
};
}  // namespace

Ending::Ending(const Function& first) {
  const auto finish = [](Progress progress, Function first, script::Rest arguments) {
    if (first) first(arguments);
    progress.over(true);
  };
  const Progress progress;
  callback = script::closure(finish, progress, first);
  condition = script::closure([](Progress progress) { return progress.over(); }, progress);
}

Function always() {
  return script::closure([] { return true; });
}

Function arrival(Object& object) {
  if (!object.physics || !object.physics->move_target) return always();
  MoveTarget& target = *object.physics->move_target;
  const Ending ending(Function(target.after.get()));
  target.after = ending.callback;
  return ending.condition;
}

Function shakeOver(Object& object) {
  const auto still = [](Object& object) {
    return !object.graphics || (object.graphics->shake_x == 0 && object.graphics->shake_y == 0);
  };
  return script::closure(still, object);
}

Function shakeOver(Camera& camera) {
  return script::closure([](Camera& camera) { return camera.shake_x == 0 && camera.shake_y == 0; }, camera);
}

Function fadeOut(Fader& fader, Object::Number time, Fader::Options options) {
  if (time) options.speed(time);
  const Ending ending;
  fader.fadeOut(ending.callback, options);
  return ending.condition;
}

Function fadeIn(Fader& fader, Object::Number time, Fader::Options options) {
  if (time) options.speed(time);
  const Ending ending;
  fader.fadeIn(ending.callback, options);
  return ending.condition;
}

}  // namespace conditions
