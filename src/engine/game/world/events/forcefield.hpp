// An electric barrier that is there while its flag holds. It shows only as the player comes near.
#pragma once

#include "engine/game/world/event.hpp"

class Texture;

class Forcefield : public Event {
  SCRIPT_MEMBERS(Forcefield)

 public:
  ENUM(Direction, none, right, down)

  FIELD(Text, flag);               // of the game, or else of the map; none always holds
  FIELD(Value, flag_value){this};  // what it has to be; none: anything but false
  FIELD(bool, inverted) = false;
  FIELD(bool, always_visible) = false;

  // frames
  FIELD(List<Texture>, end_sprite){this};
  FIELD(List<Texture>, middle_sprite){this};
  FIELD(List<Texture>, single_sprite){this};
  // seconds
  FIELD(double, anim_speed) = 3.0 / 30;
  FIELD(double, anim_timer) = 0;
  // how its pieces lie, and the centres of the two at its ends
  FIELD(Direction, dir) = Direction::none;
  FIELD(double, start_x) = 0;
  FIELD(double, start_y) = 0;
  FIELD(double, end_x) = 0;
  FIELD(double, end_y) = 0;

  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Properties properties = {});
  METHOD(updateSize) virtual void updateSize_();  // lays the pieces out anew
  METHOD(updateActive) virtual void updateActive_();
  METHOD(onInteract) virtual bool onInteract_(Object* player = nullptr, Text facing = {});
  void update_() override;
  void draw_() override;

 private:
  double opacityFor(const Object& viewer) const;
  void drawPiece(const List<Texture>& frames, double x, double y, double angle = 0, double stretch = 1);
  void drawBarrier();
};
