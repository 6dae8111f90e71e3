// The box that holds the soul while the party defends: a polygon around its position, with a background and a border.
//
// Only its edges are solid. They stop the soul, and push it back inside when they move. Scripts may write `shape`,
// `width` or `height` directly: the arena follows at its next update. It spins open when it is added, and shut when it
// is removed.
#pragma once

#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class ArenaMask;
class ArenaSprite;
class LineCollider;
class Soul;

class Arena : public Object {
  SCRIPT_MEMBERS(Arena)

 public:
  using Points = platform::Points;
  using Coordinates = std::vector<double>;  // x1, y1, x2, y2...

  // What a battle takes where no wave says otherwise.
  static constexpr double default_size = 142;
  static constexpr Color default_color{0, 0.75, 0};
  static Pair defaultCenter();
  static Points rectangle(double width, double height);

  FIELD(Held<Color>, bg_color){this};  // its `color` is the border's
  FIELD(double, line_width) = 4;       // of the border, from the next setShape on
  FIELD(Held<Points>, shape){this};    // moved so that its box begins at 0, 0
  FIELD(Ref<ArenaSprite>, sprite){this};
  FIELD(Ref<ArenaMask>, mask){this};  // its children show only inside the arena

  // What setShape works out. The four sides are those of that moment; getLeft and the like follow the arena.
  FIELD(double, left) = 0;
  FIELD(double, right) = 0;
  FIELD(double, top) = 0;
  FIELD(double, bottom) = 0;
  FIELD(List<Any>, triangles){this};  // each its Coordinates
  FIELD(Held<Coordinates>, border_line){this};
  FIELD(bool, clockwise) = false;
  FIELD(Held<Points>, processed_shape){this};
  FIELD(double, processed_width) = 0;
  FIELD(double, processed_height) = 0;

  METHOD(init) void init_(Number x = {}, Number y = {}, std::optional<Points> shape = {});
  void setSize_(Number width = {}, Number height = {}) override;  // makes it a rectangle
  METHOD(setShape) virtual void setShape_(Points shape);
  METHOD(setBackgroundColor) virtual void setBackgroundColor_(Any r, Number g = {}, Number b = {}, Number a = {});
  METHOD(getBackgroundColor) virtual Any getBackgroundColor_();  // the list

  // Points of its box in its parent's coordinates. They turn with it: the "left" is that of the top left corner.
  METHOD(getCenter) virtual Pair getCenter_();
  METHOD(getTopLeft) virtual Pair getTopLeft_();
  METHOD(getTopRight) virtual Pair getTopRight_();
  METHOD(getBottomLeft) virtual Pair getBottomLeft_();
  METHOD(getBottomRight) virtual Pair getBottomRight_();
  METHOD(getLeft) virtual double getLeft_();
  METHOD(getRight) virtual double getRight_();
  METHOD(getTop) virtual double getTop_();
  METHOD(getBottom) virtual double getBottom_();

  HOOK(onCollide)  // (soul), whenever it stops one
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void update_() override;
  METHOD(drawMask) virtual void drawMask_();
  void draw_() override;

 private:
  struct Spin;
  void startSpin(Spin spin, Function after);
  void advanceSpin(Spin spin);
  void leaveImage(Spin spin, double size);

  void traceBorder(const Points& corners);
  void buildEdges(const Points& corners);
  void followChanges();
  void pushInside(Soul& soul, LineCollider& edge);
};
