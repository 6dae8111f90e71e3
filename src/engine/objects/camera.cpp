/*
 * Decides which part of the world is shown, from a centre (x, y), an offset, zoom, rotation and
 * shake. Each update advances the shake and then runs the current state, which stands still,
 * follows a target or pans to a point. Following goes through moveTo, which lets the modifiers
 * change the goal in a fixed order and blends towards it, while a pan moves the centre itself.
 * Both use clamped to keep the view within the bounds, and applyTo turns the result into a
 * transform.
 */
#include "engine/objects/camera.hpp"

#include <fmt/format.h>

#include <cmath>

#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/transform.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/maths.hpp"

using script::Any;
using Blend = Camera::Modifier::State;

// How much of the world fits into that size: 640 at zoom 2 shows 320. A zoom of 0 gives 0 instead
// of a division by zero.
static double visible(double size, double zoom) { return zoom == 0 ? 0 : size / zoom; }

// The flags tell which axes the modifier acts on, and so which ones blend while it comes in or
// goes out.
static Camera::Modifier modifierOn(bool x, bool y) { return Camera::Modifier().state(Blend::INACTIVE).x(x).y(y); }

void Camera::init_(Object* owner, Number at_x, Number at_y, Number wide, Number high, std::optional<bool> bounded) {
  parent = owner;
  x = at_x.value_or(0);
  y = at_y.value_or(0);
  width = wide.value_or(SCREEN_WIDTH);
  height = high.value_or(SCREEN_HEIGHT);

  const Any self = this;
  state_manager = script::make<StateManager>(State::ATTACHED, this, true);
  state_manager->addState(State::STATIC);
  state_manager->addState(State::ATTACHED, script::table("enter", self["beginAttached"], "update",
                                                         self["updateAttached"], "leave", self["endAttached"]));
  const auto forgetPan = [](Camera& self) { self.pan_target = nullptr; };  // scenes wait until there is none
  state_manager->addState(State::PAN, script::table("update", self["updatePanning"], "leave", closure(forgetPan)));

  mods = script::table("x", modifierOn(true, false).value(0), "y", modifierOn(false, true).value(0),    //
                       "ox", modifierOn(true, false).value(0), "oy", modifierOn(false, true).value(0),  //
                       "bounds", modifierOn(true, true));
  // The order matters: x and y replace the goal, ox and oy are added to that, and the bounds limit
  // the sum. An x of 100 with an ox of 20 gives 120, whichever was set first.
  mod_order = {"x", "y", "ox", "oy", "bounds"};
  resetLerper();

  keep_in_bounds = bounded.value_or(true);
  keepInBounds();
}

void Camera::setState_(State next, Rest more) { state_manager->setState(next, more); }

template <class F>
void Camera::eachModifier(F&& visit) {
  mods->each([&](const Any&, const Any& mod) { visit(mod.to<Modifier>("a camera's modifier")); });
}

void Camera::update_() {
  updateShake();
  // moveTo raises this again, so after the state's update it tells whether the modifiers were
  // applied in this frame.
  updated_mods = false;
  state_manager->update();
  if (!updated_mods) {  // once it follows again, it blends in again
    eachModifier([](Modifier mod) {
      if (mod.state() == Blend::ACTIVE) mod.state(Blend::IN);
    });
    // With no start points and the timer at 0, a timed blend begins from where the camera is when
    // it next follows.
    lerper->timer(0).start_x({}).start_y({});
  }
  // Also needed while the camera stands still, since its bounds or its parent's size may have
  // changed.
  keepInBounds();
}

// --- the view

void Camera::setPosition_(double to_x, double to_y) {
  x = to_x;
  y = to_y;
  keepInBounds();
}

void Camera::setOffset_(double across, double down) {
  ox = across;
  oy = down;
}

void Camera::setZoom_(Number across, Number down) {
  zoom_x = across.value_or(1);
  zoom_y = down.value_or(zoom_x);
  // The zoom decides how much is visible, and with it how near to an edge the centre may come.
  keepInBounds();
}

Camera::Pair Camera::getOffsetPos_() {
  const bool steady = (shake_x == 0 && shake_y == 0) || Vantora->setting("simplifyVFX");
  // The shake goes only into this result and never into x and y. It is rounded up to whole pixels:
  // 2.3 shifts the view by 3, -2.3 by -2.
  return {x + ox + (steady ? 0 : std::ceil(shake_x)), y + oy + (steady ? 0 : std::ceil(shake_y))};
}

Camera::Four Camera::getRect_(std::optional<bool> scaled) {
  const auto [center_x, center_y] = getOffsetPos();
  const double wide = scaled.value_or(true) ? visible(width, zoom_x) : width;
  const double high = scaled.value_or(true) ? visible(height, zoom_y) : height;
  // The upper left corner and the size, offset and shake included. A centre at 320 with a width of
  // 640 and zoom 2 gives a left edge of 160 and a width of 320.
  return {center_x - wide / 2, center_y - high / 2, wide, high};
}

Camera::Pair Camera::getParallax_(double across, double down, Number origin_x, Number origin_y) {
  const auto [left, top, wide, high] = getRect(false);
  // The shift for a layer that scrolls at a part of the camera's pace. With the left edge at 100,
  // a factor of 0.25 gives 75, a factor of 1 gives 0, and a factor of 0 the whole 100, which holds
  // the layer still on the screen. An origin is the centre position at which the shift is 0.
  return {(left - (origin_x ? *origin_x - wide / 2 : 0)) * (1 - across),
          (top - (origin_y ? *origin_y - high / 2 : 0)) * (1 - down)};
}

void Camera::applyTo_(Transform& given, Number ceil_x, Number ceil_y) {
  platform::Transform& transform = given.value;
  const auto snap = [](double value, Number step, double zoom) {
    if (!step || !std::isfinite(*step) || zoom == 0) return value;
    // Rounds up in steps that are whole on the screen: a step of 1 at zoom 2 is 0.5 in the world,
    // so 10.3 becomes 10.5.
    return *step == 0 ? 0 : std::ceil(value / (*step / zoom)) * (*step / zoom);
  };
  // A point of the world goes through these steps from last to first: it is shifted, scaled, then
  // turned about the middle of the view. With a width of 640 and zoom 2, the camera's centre comes
  // to 160 by the shift and to 320, the middle, by the scale.
  if (rotation != 0) {
    transform.translate(width / 2, height / 2);
    transform.rotate(rotation);
    transform.translate(-width / 2, -height / 2);
  }
  transform.scale(zoom_x, zoom_y);
  const auto [center_x, center_y] = getOffsetPos();
  transform.translate(snap(visible(width, zoom_x) / 2 - center_x, ceil_x, zoom_x),
                      snap(visible(height, zoom_y) / 2 - center_y, ceil_y, zoom_y));
}

Transform* Camera::getTransform_() {
  Transform* transform = script::make<Transform>();
  applyTo(*transform);
  return transform;
}

void Camera::step(double to_x, double to_y, double amount_x, double amount_y) {
  x = utils::approach(x, to_x, amount_x);
  y = utils::approach(y, to_y, amount_y);
  keepInBounds();
}

void Camera::approach_(double to_x, double to_y, double amount) {
  const double angle = utils::angle(x, y, to_x, to_y);
  // Splits the amount by the direction, so that the path is straight: 10 towards a point 30 across
  // and 40 down makes steps of 6 and 8.
  step(to_x, to_y, std::abs(std::cos(angle)) * amount, std::abs(std::sin(angle)) * amount);
}

// Here each axis gets the full amount, so a diagonal step is longer and one axis may arrive before
// the other.
void Camera::approachDirect_(double to_x, double to_y, double amount) { step(to_x, to_y, amount, amount); }

// --- bounds

Camera::Four Camera::getBounds_() {
  if (bounds) return {bounds->x(), bounds->y(), bounds->width(), bounds->height()};
  if (parent) return {0, 0, parent->width, parent->height};
  return {0, 0, SCREEN_WIDTH, SCREEN_HEIGHT};
}

void Camera::setBounds_(Number left, Number top, Number wide, Number high) {
  // Without a left edge the camera returns to the size of its parent, or of the screen.
  bounds = left ? script::table("x", left, "y", top, "width", wide, "height", high) : Any();
}

Camera::Pair Camera::getMinPosition_(Number left, Number top, Number wide, Number high) {
  // Infinite limits let clamped hand back a position unchanged.
  if (!keep_in_bounds) return {-HUGE_VAL, -HUGE_VAL};
  if (!left) std::tie(left, top, wide, high) = getBounds();
  // The centre stays half a view away from the edge: bounds from 0 to 1000 and a view of 640 at
  // zoom 1 allow 320 to 680.
  return {*left + width / zoom_x / 2, top.value_or(0) + height / zoom_y / 2};
}

Camera::Pair Camera::getMaxPosition_(Number left, Number top, Number wide, Number high) {
  if (!keep_in_bounds) return {HUGE_VAL, HUGE_VAL};
  if (!left) std::tie(left, top, wide, high) = getBounds();
  return {*left + wide.value_or(0) - width / zoom_x / 2, top.value_or(0) + high.value_or(0) - height / zoom_y / 2};
}

// A view that is larger than the rectangle shows its left and top edges.
template <class... Rectangle>
Camera::Pair Camera::clamped(double at_x, double at_y, Rectangle... within) {
  const auto [min_x, min_y] = getMinPosition(within...);
  const auto [max_x, max_y] = getMaxPosition(within...);
  return {utils::clamp(at_x, min_x, max_x), utils::clamp(at_y, min_y, max_y)};
}

Goal Camera::clamped(Goal goal) {
  // An axis that the goal leaves open borrows the camera's position for the clamping and stays
  // open in the result.
  const auto [to_x, to_y] = clamped(goal.x.value_or(x), goal.y.value_or(y));
  if (goal.x) goal.x = to_x;
  if (goal.y) goal.y = to_y;
  return goal;
}

void Camera::keepInBounds_() {
  if (keep_in_bounds) std::tie(x, y) = clamped(x, y);
}

// --- following a target

Object* Camera::getTarget_() {
  // A target that has left its stage gives way to the getter, whose answer must be on a stage as
  // well.
  if (target && target->stage) return target;
  Object* asked = target_getter ? target_getter.call<Any>().object<Object>() : nullptr;
  return asked && asked->stage ? asked : nullptr;
}

Camera::Pair Camera::getTargetPosition_() {
  Object* followed = getTarget();
  // With nothing to follow, the camera's own position is the goal, so it stays where it is.
  if (!followed || !followed->isCameraAttachable()) return clamped(x, y);
  const auto [origin_x, origin_y] = followed->getCameraOriginExact();
  const auto [at_x, at_y] = followed->getRelativePos(origin_x, origin_y, parent);
  return clamped(at_x, at_y);
}

void Camera::setAttached_(bool across, std::optional<bool> given_down) {
  const bool down = given_down.value_or(across);
  if (across || down)
    setState(State::ATTACHED, Rest{across, down});
  else if (state == State::ATTACHED)
    setState(State::STATIC);
  // Written after the change of state, because beginAttached and endAttached set these flags too.
  attached_x = across;
  attached_y = down;
}

void Camera::beginAttached_(Any, std::optional<bool> across, std::optional<bool> down) {
  attached_x = across.value_or(true);
  attached_y = down.value_or(true);
}

void Camera::endAttached_() { attached_x = attached_y = false; }

void Camera::updateAttached_() {
  const auto [to_x, to_y] = getTargetPosition();
  // An axis that isn't attached passes its current position, so the modifiers still act on it.
  moveTo(attached_x ? to_x : x, attached_y ? to_y : y);
}

void Camera::moveTo_(double to_x, double to_y) {
  std::tie(to_x, to_y) = clamped(to_x, to_y);
  updated_mods = true;
  bool blend_x = false, blend_y = false;
  for (const std::string& name : mod_order) {
    const Modifier mod = (*mods)[name].to<Modifier>("a camera's modifier");
    const Blend blend = mod.state();
    // One that is going out no longer changes the goal, but its axes still blend below, so the
    // camera glides back to the plain target.
    if (blend == Blend::IN || blend == Blend::ACTIVE) std::tie(to_x, to_y) = processMod(name, mod, to_x, to_y);
    if (blend == Blend::IN || blend == Blend::OUT) {
      blend_x |= mod.x();
      blend_y |= mod.y();
    }
  }
  // An offset may have pushed the goal out of the bounds again.
  std::tie(to_x, to_y) = clamped(to_x, to_y);
  blendTo(to_x, to_y, blend_x, blend_y);
  eachModifier([&](Modifier mod) {
    const Blend blend = mod.state();
    if (blend != Blend::IN && blend != Blend::OUT) return;
    // Only the axes that a modifier acts on have to be at the goal. Once it is ACTIVE, the camera
    // takes its goal at once instead of blending.
    const bool arrived = (!mod.x() || x == to_x) && (!mod.y() || y == to_y);
    if (arrived) mod.state(blend == Blend::IN ? Blend::ACTIVE : Blend::INACTIVE);
  });
}

// Moves to the point, on each axis at once or as the latest modifier asked.
void Camera::blendTo(double to_x, double to_y, bool blend_x, bool blend_y) {
  Lerper way = *lerper;
  Pair blended = {to_x, to_y};
  switch (way.type()) {
    case Lerper::Type::time:
      // A start point that is missing is taken from where the camera is now.
      way.start_x(way.start_x().value_or(x)).start_y(way.start_y().value_or(y));
      way.timer(utils::approach(way.timer(), way.time(), *DT));
      blended =
          utils::lerpPoint(*way.start_x(), *way.start_y(), to_x, to_y, way.time() > 0 ? way.timer() / way.time() : 1);
      break;
    case Lerper::Type::speed:
      // With both axes blending, approach shares the speed between them for a straight path; a
      // single axis gets all of it.
      if (blend_x && blend_y) return approach(to_x, to_y, way.speed() * DTMULT);
      blended = {utils::approach(x, to_x, way.speed() * DTMULT), utils::approach(y, to_y, way.speed() * DTMULT)};
      break;
    case Lerper::Type::instant:
      break;
    default:
      return;
  }
  // An axis on which nothing blends goes to the goal directly.
  x = blend_x ? std::get<0>(blended) : to_x;
  y = blend_y ? std::get<1>(blended) : to_y;
}

// --- modifiers

Camera::Pair Camera::processMod_(std::string name, Modifier mod, double at_x, double at_y) {
  const auto number = [](const Any& value) { return value.to<double>("the value of a camera's modifier"); };
  const Any value = mod.value();
  if (name == "x") return {number(value), at_y};
  if (name == "y") return {at_x, number(value)};
  if (name == "ox") return {at_x + number(value), at_y};
  if (name == "oy") return {at_x, at_y + number(value)};
  // What remains is "bounds", whose value is a list of x, y, width and height.
  if (!keep_in_bounds) return {at_x, at_y};
  const auto [outer_x, outer_y, outer_width, outer_height] = getBounds();
  // Cut down to the part within the camera's own bounds: with those from 0 to 1000, a value from
  // 800 with a width of 400 leaves 800 to 1000, so a width of 200.
  const double left = std::max(outer_x, number(value[1]));
  const double top = std::max(outer_y, number(value[2]));
  const double right = std::min(outer_x + outer_width, number(value[1]) + number(value[3]));
  const double bottom = std::min(outer_y + outer_height, number(value[2]) + number(value[4]));
  return clamped(at_x, at_y, left, top, right - left, bottom - top);
}

void Camera::setModifier_(std::string name, Any value, Any approach_speed, Any approach_type) {
  const Any found = (*mods)[name];
  if (!found) {
    const auto names = Any::of(mod_order).to<std::vector<std::string>>();
    script::fail(fmt::format("\"{}\" is no modifier of a camera: there are {}", name, fmt::join(names, ", ")));
  }
  const bool instant = approach_speed == true || approach_speed == "instant" || approach_type == "instant";
  // All modifiers share one lerper, so the latest call sets the pace for every blend under way. An
  // instant change leaves it alone.
  if (!instant) {
    Lerper way = *lerper;
    way.type(approach_type ? approach_type.to<Lerper::Type>("the way of blending") : Lerper::Type::speed);
    if (way.type() == Lerper::Type::speed) way.speed(approach_speed.as(default_approach_speed));
    if (way.type() == Lerper::Type::time)
      way.time(approach_speed.as(default_approach_time)).timer(0).start_x(x).start_y(y);
  }
  Modifier mod = found.to<Modifier>("a camera's modifier");
  mod.value(value);
  // No value turns the modifier off. moveTo reads values only of those that are IN or ACTIVE, so
  // the missing one isn't used while it goes OUT.
  if (!value.absent())
    mod.state(instant ? Blend::ACTIVE : Blend::IN);
  else if (mod.state() != Blend::INACTIVE)
    mod.state(instant ? Blend::INACTIVE : Blend::OUT);
}

void Camera::resetModifiers_(bool immediate) {
  eachModifier([&](Modifier mod) {
    mod.value({});
    if (mod.state() != Blend::INACTIVE) mod.state(immediate ? Blend::INACTIVE : Blend::OUT);
  });
  resetLerper();
}

void Camera::resetLerper() {
  lerper = Lerper().type(Lerper::Type::speed).speed(default_approach_speed).time(default_approach_time).timer(0);
}

// --- travelling

bool Camera::panTo_(Any to_x, Any to_y, Any third, Any fourth, Any fifth) {
  Rest given = {to_x, to_y, third, fourth, fifth};
  // The goal is taken off the front of the list, and the time, the easing and the function are
  // read in turn from what is left.
  const Goal goal = clamped(Goal::takeFrom(given));
  const Number time = given.take<Number>("the time of a pan");
  const Any ease = given.take<Any>("the easing");
  const Function after = given.take<Function>("what follows a pan");
  if (!time) script::fail("panTo needs a time in seconds");
  // True means that a pan is under way. If the camera is there already or the time isn't above 0,
  // it jumps, stands still, calls the function at once and returns false.
  if (!isAt(goal) && *time > 0) {
    Pan pan = Pan().x(goal.x).y(goal.y).time(time).timer(0).start_x(x).start_y(y);
    pan_target = pan.ease(ease ? ease : "linear").after(after);
    setState(State::PAN);
    return true;
  }
  setPosition(goal.x.value_or(x), goal.y.value_or(y));
  setState(State::STATIC);
  if (after) after();
  return false;
}

bool Camera::panToSpeed_(Any to_x, Any to_y, Any third, Any fourth) {
  Rest given = {to_x, to_y, third, fourth};
  const Goal goal = clamped(Goal::takeFrom(given));
  const Number speed = given.take<Number>("the speed of a pan");
  const Function after = given.take<Function>("what follows a pan");
  if (!speed) script::fail("panToSpeed needs a speed in pixels a frame");
  // Here a camera that has already arrived keeps its state.
  if (isAt(goal)) {
    if (after) after();
    return false;
  }
  setState(State::PAN);
  pan_target = Pan().x(goal.x).y(goal.y).speed(*speed).after(after);
  return true;
}

void Camera::updatePanning_() {
  if (!pan_target) return setState(State::STATIC);
  Pan pan = *pan_target;
  // Clamped anew in each frame: if the bounds or the zoom change on the way, the goal must still
  // be a point that the camera can reach, or the pan would not end.
  const Goal goal = clamped(Goal{pan.x(), pan.y()});
  if (const Number time = pan.time()) {
    pan.timer(utils::approach(pan.timer(), *time, *DT));
    // Eased from the start point and not from the current one: 0.5 s into a pan of 2 s, the
    // progress is 0.25.
    if (goal.x) x = utils::ease(pan.start_x(), *goal.x, pan.timer() / *time, pan.ease());
    if (goal.y) y = utils::ease(pan.start_y(), *goal.y, pan.timer() / *time, pan.ease());
  } else {
    approach(goal.x.value_or(x), goal.y.value_or(y), pan.speed() * DTMULT);
  }
  if (!isAt(goal)) return;
  // The pan is finished before the function is called, so that the function can start another one
  // without having it cleared here.
  pan_target = nullptr;
  setState(State::STATIC);
  if (const Function after = pan.after()) after();
}

// --- shaking

void Camera::shake_(Number across, Number down, Number friction) {
  shake_x = across.value_or(4);
  shake_y = down.value_or(shake_x);
  shake_friction = friction.value_or(1);
  shake_timer = 0;
}

void Camera::updateShake() {
  if (shake_x == 0 && shake_y == 0) return;
  shake_timer += DTMULT;
  // The sign flips once per frame of 1/30 s, and the strength fades meanwhile. At one such frame
  // per update, a shake of 4 with friction 1 runs 4, -3, 2, -1, 0.
  if (shake_timer >= 1) {
    shake_x = -shake_x;
    shake_y = -shake_y;
    // Keeps the remainder, so that the flips hold their pace at other frame rates.
    shake_timer -= 1;
  }
  shake_x = utils::approach(shake_x, 0, shake_friction * DTMULT);
  shake_y = utils::approach(shake_y, 0, shake_friction * DTMULT);
}

SCRIPT_CLASS(Camera) {}
