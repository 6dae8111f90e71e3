// What cutscenes hand their scripts to wait for: functions that answer true once something is over. It is, too, once
// something else has taken its place, and once the object has left the stage: with the old map, when a scene walks the
// player through a door.
#pragma once

#include "engine/objects/fader.hpp"

class Sprite;

namespace conditions {

using script::Function;

// For what tells of its end through a callback:
//   const conditions::Ending ending(sprite);
//   sprite.setAnimation(name, ending.callback);
//   return ending.condition;
struct Ending {
  explicit Ending(Object& object, const Function& first = {});  // the callback calls this one first
  Function callback;
  Function condition;
};

// For the walk, slide or path that has just begun, and for such an animation: also over once another takes its place.
Function motionOver(Object& object, const Ending& ending);
Function animationOver(Sprite& sprite, const Ending& ending);

Function always();
Function arrival(Object& object);  // at the target of the slide that has just begun; true at once if there is none
Function shakeOver(Object& object);
Function shakeOver(Camera& camera);

template <class Figure>  // a character or a battler
Function alertOver(Figure& figure) {
  const auto over = [](Figure& figure) { return !figure.stage || !figure.alert_icon || figure.alert_timer == 0; };
  return script::closure(over, figure);
}

// These begin the fade. A time that is given goes into the options.
Function fadeOut(Fader& fader, Object::Number time, Fader::Options options);
Function fadeIn(Fader& fader, Object::Number time, Fader::Options options);

}  // namespace conditions
