/*
 * Eases a heart towards a target each tick and offers the same step, colour and sprite as free
 * functions to menus without an EasingSoul. The target is only stored by setTarget; moveSoul does
 * the moving, called from update or, under use_parent, from outside.
 */
#include "engine/objects/easingsoul.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/core/state.hpp"

double glide(double place, double target) {
  if (std::abs(target - place) <= 2) return target;
  // At a DTMULT of 1, a way from 0 to 10 goes 5, 7.5, 8.75 and then 10.
  return place + (target - place) * std::min(DTMULT / 2, 1.0);  // never past it, however long the tick
}

Color menuHeartColor() { return script::Any::global("Vantora")["getSoulColor"].call<Color>(); }

Sprite* makeMenuHeart(double x, double y) {
  Sprite* heart = script::make<Sprite>("player/heart_menu", x, y);
  heart->setScale(2);
  heart->setColor(menuHeartColor());
  return heart;
}

void EasingSoul::init_(Number at_x, Number at_y, Number to_x, Number to_y) {
  BASE(Object, init)(at_x, at_y, 16, 16);
  target_x = to_x.value_or(x);
  target_y = to_y.value_or(y);
  sprite = makeMenuHeart(0, 0);
  addChild(*sprite);
}

void EasingSoul::setTarget_(double x, double y) {
  target_x = x;
  target_y = y;
}

void EasingSoul::moveSoul_() {
  if (throw_error && !use_parent) script::fail("Soul moved manually while not in manual movement mode");
  x = glide(x, target_x);
  y = glide(y, target_y);
}

void EasingSoul::update_() {
  BASE(Object, update)();
  if (use_parent) return;
  // The object's own call would otherwise fail in moveSoul, which refuses to run without
  // use_parent while throw_error is on.
  const Meanwhile itself(throw_error, false);
  moveSoul();
}

SCRIPT_CLASS(EasingSoul, Object) {}
