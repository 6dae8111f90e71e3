/*
 * Builds the functions that a waiting script asks again and again whether a motion, animation,
 * shake or fade is over. Ending supplies a callback and a condition that share one record; the
 * other functions add their own tests, such as whether a different motion has taken over. They
 * bind the state found when they are called, so what they watch must have begun by then.
 */
#include "engine/game/common/conditions.hpp"

#include "engine/objects/camera.hpp"
#include "engine/objects/sprite.hpp"

namespace conditions {

namespace {
struct Progress : script::Table {
  KEY(bool, over, false)
  KEY(bool, on_stage, false)  // at least once
};

// A fade that another one replaces never calls back: it counts as over when the fader comes to rest.
Function fadeOver(Fader& fader, const Ending& ending) {
  const auto over = [](Fader& fader, Function ended) { return fader.state == Fader::State::NONE || bool(ended()); };
  return script::closure(over, fader, ending.condition);
}
}  // namespace

Ending::Ending(Object& object, const Function& first) {
  const auto finish = [](Progress progress, Function first, script::Rest arguments) {
    if (first) first(arguments);
    progress.over(true);
  };
  // An object that has not been on the stage yet is not taken for one that has left. Only after it
  // was seen there, now or earlier, does a missing stage end the wait.
  const auto over = [](Object& object, Progress progress) {
    if (object.stage) progress.on_stage(true);
    return progress.over() || (progress.on_stage() && !object.stage);
  };
  const bool has_been_on_stage =
      object.stage || script::Any(&object)["world"];  // which characters keep when they leave
  const Progress progress = Progress().on_stage(has_been_on_stage);
  callback = script::closure(finish, progress, first);
  condition = script::closure(over, object, progress);
}

static script::Any motionOf(Object& object) {
  if (!object.physics) return {};
  if (object.physics->move_target) return script::Any(object.physics->move_target);
  return script::Any(object.physics->move_path);
}

// The motion of this moment is kept and compared later: when the object has none, or a different
// one, this wait is over.
Function motionOver(Object& object, const Ending& ending) {
  const auto over = [](Object& object, script::Any motion, Function ended) {
    return motionOf(object) != motion || bool(ended());
  };
  return script::closure(over, object, motionOf(object), ending.condition);
}

Function animationOver(Sprite& sprite, const Ending& ending) {
  const auto over = [](Sprite& sprite, script::Any callback, Function ended) {
    // The callback serves as the animation's identity, so one that starts with another callback
    // ends this wait too.
    const bool stopped = !sprite.anim_routine && sprite.anim_duration == -1;
    return stopped || sprite.anim_callback.get() != callback || bool(ended());
  };
  return script::closure(over, sprite, sprite.anim_callback.get(), ending.condition);
}

Function always() {
  return script::closure([] { return true; });
}

Function arrival(Object& object) {
  if (!object.physics || !object.physics->move_target) return always();
  MoveTarget& target = *object.physics->move_target;
  // The slide's own callback is wrapped, not lost: it runs first, with its arguments, and then the
  // ending is marked as over.
  const Ending ending(object, Function(target.after.get()));
  target.after = ending.callback;
  return motionOver(object, ending);
}

Function shakeOver(Object& object) {
  const auto still = [](Object& object) {
    // Leaving the stage counts as still, since a wait on a shake that can't finish there would not
    // end.
    return !object.stage || !object.graphics || (object.graphics->shake_x == 0 && object.graphics->shake_y == 0);
  };
  return script::closure(still, object);
}

Function shakeOver(Camera& camera) {
  return script::closure([](Camera& camera) { return camera.shake_x == 0 && camera.shake_y == 0; }, camera);
}

Function fadeOut(Fader& fader, Object::Number time, Fader::Options options) {
  if (time) options.speed(time);
  // The ending must exist before the fade starts, because the fader is given its callback.
  const Ending ending(fader);
  fader.fadeOut(ending.callback, options);
  return fadeOver(fader, ending);
}

Function fadeIn(Fader& fader, Object::Number time, Fader::Options options) {
  if (time) options.speed(time);
  const Ending ending(fader);
  fader.fadeIn(ending.callback, options);
  return fadeOver(fader, ending);
}

}  // namespace conditions
