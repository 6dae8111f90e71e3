// The view of one object, its owner, whose contents are seen through it: object.camera.
//
// It follows a target, travels to a point or stays where it is. Speeds are pixels a frame, times are seconds.
#pragma once

#include "engine/objects/object.hpp"

class StateManager;

class Camera : public script::Instance {
  SCRIPT_MEMBERS(Camera)

 public:
  using Pair = Object::Pair;
  using Four = Object::Four;
  ENUM(State, ATTACHED, PAN, STATIC)

  struct Bounds : Table {
    KEY(double, x)
    KEY(double, y)
    KEY(double, width)
    KEY(double, height)
  };
  // What moves the point that an attached camera follows.
  struct Modifier : Table {
    ENUM(State, INACTIVE, IN, ACTIVE, OUT)  // IN and OUT blend, ACTIVE holds
    KEY(Any, value)
    KEY(State, state)
    KEY(bool, x)  // the axes that it acts on
    KEY(bool, y)
  };
  // How the latest modifier blends.
  struct Lerper : Table {
    ENUM(Type, speed, time, instant)
    KEY(Type, type)
    KEY(double, speed)
    KEY(double, time)
    KEY(double, timer)
    KEY(Number, start_x)
    KEY(Number, start_y)
  };
  // A journey, over a time or at a speed. An axis without a goal stays.
  struct Pan : Table {
    KEY(Number, x)
    KEY(Number, y)
    KEY(Number, time)
    KEY(double, speed)
    KEY(double, timer)
    KEY(double, start_x)
    KEY(double, start_y)
    KEY(Any, ease)
    KEY(Function, after)
  };

  FIELD(Ref<Object>, parent){this};  // the owner, in whose space the camera's numbers lie
  FIELD(State, state) = State::ATTACHED;
  FIELD(Ref<StateManager>, state_manager){this};

  METHOD(init)
  void init_(Object* parent = nullptr, Number x = {}, Number y = {}, Number width = {}, Number height = {},
             std::optional<bool> keep_in_bounds = {});
  METHOD(setState) void setState_(State state, Rest more = {});  // what follows goes to its `enter`
  METHOD(update) void update_();
  METHOD(canDeepCopyKey) bool canDeepCopyKey_(Any key) { return key != "parent"; }

  // --- the view

  FIELD(double, x) = 0;  // its centre
  FIELD(double, y) = 0;
  FIELD(double, width) = 0;  // what it shows unzoomed
  FIELD(double, height) = 0;
  FIELD(double, ox) = 0;  // added to the centre, whatever the bounds
  FIELD(double, oy) = 0;
  FIELD(double, zoom_x) = 1;
  FIELD(double, zoom_y) = 1;
  FIELD(double, rotation) = 0;

  METHOD(getPosition) Pair getPosition_() { return {x, y}; }
  METHOD(setPosition) void setPosition_(double x, double y);
  METHOD(getOffset) Pair getOffset_() { return {ox, oy}; }
  METHOD(setOffset) void setOffset_(double x, double y);
  METHOD(getOffsetPos) Pair getOffsetPos_();
  METHOD(getZoom) Pair getZoom_() { return {zoom_x, zoom_y}; }
  METHOD(setZoom) void setZoom_(Number x = {}, Number y = {});
  METHOD(getRect) Four getRect_(std::optional<bool> scaled = {});  // the visible rectangle; unzoomed for false
  // How far an object with this parallax, and the place where that shows nothing, is moved.
  METHOD(getParallax) Pair getParallax_(double across, double down, Number origin_x = {}, Number origin_y = {});
  METHOD(applyTo) void applyTo_(Transform& transform, Number ceil_x = {}, Number ceil_y = {});
  METHOD(getTransform) Transform* getTransform_();
  METHOD(approach) void approach_(double x, double y, double amount);              // in a straight line
  METHOD(approachDirect) void approachDirect_(double x, double y, double amount);  // so far on each axis

  // --- bounds

  FIELD(bool, keep_in_bounds) = true;
  FIELD(Held<Bounds>, bounds){this};  // none: the owner's size

  METHOD(getBounds) Four getBounds_();
  METHOD(setBounds) void setBounds_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  // The least and the greatest centre that keep the view inside a rectangle, or inside the bounds.
  METHOD(getMinPosition) Pair getMinPosition_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(getMaxPosition) Pair getMaxPosition_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(keepInBounds) void keepInBounds_();

  // --- following a target

  FIELD(Ref<Object>, target){this};
  FIELD(Held<Function>, target_getter){this};  // asked while there is no target on the stage
  FIELD(bool, attached_x) = true;
  FIELD(bool, attached_y) = true;

  METHOD(getTarget) Object* getTarget_();
  METHOD(getTargetPosition) Pair getTargetPosition_();
  METHOD(setAttached) void setAttached_(bool attached_x = false, std::optional<bool> attached_y = {});
  METHOD(beginAttached)
  void beginAttached_(Any last_state = {}, std::optional<bool> attached_x = {}, std::optional<bool> attached_y = {});
  METHOD(endAttached) void endAttached_();
  METHOD(updateAttached) void updateAttached_();
  METHOD(moveTo) void moveTo_(double x, double y);  // through the modifiers

  // --- modifiers

  FIELD(Held<Table>, mods){this};  // a Modifier for each name
  FIELD(List<std::string>, mod_order){this};
  FIELD(bool, updated_mods) = false;  // in this tick
  FIELD(double, default_approach_speed) = 16;
  FIELD(double, default_approach_time) = 0.25;
  FIELD(Held<Lerper>, lerper){this};

  // "x" and "y" hold an axis at a value, "ox" and "oy" add to it, "bounds" narrows the bounds to {x, y, width, height}.
  // No value removes the modifier. It blends at a speed, or over a "time"; or it is "instant".
  METHOD(setModifier)
  void setModifier_(std::string name, Any value = {}, Any approach_speed = {}, Any approach_type = {});
  METHOD(resetModifiers) void resetModifiers_(bool immediate = false);
  METHOD(processMod) Pair processMod_(std::string name, Modifier mod, double x, double y);

  // --- travelling. The name of a marker may stand for x and y; the answer is whether there is a way to go.

  FIELD(Held<Pan>, pan_target){this};

  METHOD(panTo) bool panTo_(Any x = {}, Any y = {}, Any time = {}, Any ease = {}, Any after = {});
  METHOD(panToSpeed) bool panToSpeed_(Any x = {}, Any y = {}, Any speed = {}, Any after = {});
  METHOD(updatePanning) void updatePanning_();

  // --- shaking

  FIELD(double, shake_x) = 0;
  FIELD(double, shake_y) = 0;
  FIELD(double, shake_friction) = 0;
  FIELD(double, shake_timer) = 0;

  METHOD(shake) void shake_(Number x = {}, Number y = {}, Number friction = {});
  METHOD(stopShake) void stopShake_() { shake_x = shake_y = 0; }

 private:
  template <class... Rectangle>
  Pair clamped(double x, double y, Rectangle... within);
  Goal clamped(Goal goal);
  bool isAt(const Goal& goal) const { return goal.x.value_or(x) == x && goal.y.value_or(y) == y; }
  void step(double to_x, double to_y, double amount_x, double amount_y);
  void blendTo(double to_x, double to_y, bool blend_x, bool blend_y);
  void resetLerper();
  template <class F>
  void eachModifier(F&& visit);
  void updateShake();
};
