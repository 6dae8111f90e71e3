// The view of one object, its owner, whose contents are seen through it: object.camera.
//
// It follows a target, travels to a point or stays where it is; all of that is written in camera.lua.
#pragma once

#include "engine/objects/object.hpp"

class Camera : public script::Instance {
  SCRIPT_MEMBERS(Camera)

 public:
  FIELD(script::Ref<Object>, parent){this};  // the owner, in whose space the camera's numbers lie
  // the centre of the view
  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  // what it shows unzoomed
  FIELD(double, width) = 0;
  FIELD(double, height) = 0;
  FIELD(script::Ref<Object>, target){this};
  FIELD(double, ox) = 0;
  FIELD(double, oy) = 0;
  FIELD(double, zoom_x) = 1;
  FIELD(double, zoom_y) = 1;
  FIELD(double, rotation) = 0;
  FIELD(double, shake_x) = 0;
  FIELD(double, shake_y) = 0;

  METHOD(getOffsetPos) Object::Pair getOffsetPos_();
  METHOD(getRect) Object::Four getRect_(std::optional<bool> scaled = {});  // the visible rectangle; unzoomed for false
  // How far an object with this parallax, and the place where that shows nothing, is moved.
  METHOD(getParallax)
  Object::Pair getParallax_(double across, double down, Object::Number origin_x = {}, Object::Number origin_y = {});
  METHOD(applyTo) void applyTo_(Transform& transform, Object::Number ceil_x = {}, Object::Number ceil_y = {});
  METHOD(getTransform) Transform* getTransform_();

  HOOK(update)
  HOOK(setState)  // ("ATTACHED", "PAN" or "STATIC", ...)
  HOOK(getPosition)
  HOOK(setPosition)  // (x, y)
  HOOK(getOffset)
  HOOK(setOffset)  // (x, y)
  HOOK(getZoom)
  HOOK(setZoom)  // (x, y)
  HOOK(getBounds)
  HOOK(setBounds)  // (x, y, width, height); none to see everything
  HOOK(getMinPosition)
  HOOK(getMaxPosition)
  HOOK(keepInBounds)
  HOOK(approach)        // (x, y, amount)
  HOOK(approachDirect)  // (x, y, amount)
  HOOK(getTarget)
  HOOK(getTargetPosition)
  HOOK(setAttached)     // (attached_x, attached_y)
  HOOK(panTo)           // (x, y, time, ease, after), or (name of a marker, time, ease, after)
  HOOK(panToSpeed)      // (x, y, speed, after), or (name of a marker, speed, after)
  HOOK(setModifier)     // (name, value, approach_speed, approach_type)
  HOOK(resetModifiers)  // (immediate)
  HOOK(shake)           // (x, y, friction)
  HOOK(stopShake)
};
