// The part of Object that says where it is: position, size, origins, transforms.
#include <cmath>

#include "engine/colliders/hitbox.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/transform.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/object.hpp"
#include "script/answered.hpp"
#include "utils/performance.hpp"

using script::Any;
using script::L;
using Number = Object::Number;
using Pair = Object::Pair;

// --- position, size and scale

void Object::setPosition_(Number to_x, Number to_y) {
  // A coordinate that is left out counts as 0; it does not keep its old value.
  x = to_x.value_or(0);
  y = to_y.value_or(0);
}
Pair Object::getPosition_() { return {x, y}; }
void Object::setSize_(Number wide, Number high) {
  width = wide.value_or(0);
  // Falls back to the width set just above, so the order matters: a lone 40 gives 40 by 40, and no
  // numbers at all give 0 by 0.
  height = high.value_or(width);
}
Pair Object::getSize_() { return {width, height}; }
double Object::getScaledWidth_() { return width * scale_x; }
double Object::getScaledHeight_() { return height * scale_y; }
Pair Object::getScaledSize_() { return {getScaledWidth(), getScaledHeight()}; }
void Object::setScale_(Number x, Number y) {
  scale_x = x.value_or(1);
  // A single factor scales both axes alike, and with none the scale goes back to 1.
  scale_y = y.value_or(scale_x);
}
Pair Object::getScale_() { return {scale_x, scale_y}; }

// --- origins: parts of the size, or exact, in pixels

namespace {

// One number serves both axes, none means 0. Both targets end up holding a number, so where they
// are optional the axis no longer falls back to another origin in partOr and pixelsOr.
template <class T>
void setPoint(T& to_x, T& to_y, Number x, Number y) {
  to_x = x.value_or(0);
  to_y = y.value_or(x.value_or(0));
}

// An object without size has no parts to measure, so the answer is 0 instead of a division by
// zero. 16 pixels of 64 give 0.25.
double part(double pixels, double size) { return size == 0 ? 0 : pixels / size; }

}  // namespace

void Object::setOrigin_(Number x, Number y) {
  setPoint(origin_x, origin_y, x, y);
  // The flag says in which unit the two fields are to be read, so it has to change together with
  // them.
  origin_exact = false;
}
void Object::setOriginExact_(Number x, Number y) {
  setPoint(origin_x, origin_y, x, y);
  origin_exact = true;
}

Pair Object::getOrigin_() {
  if (!origin_exact) return {origin_x, origin_y};
  // The stored pixels are divided by the size of this moment: 16 on a width of 64 reads as 0.25,
  // and as 0.5 once the width is 32.
  return {part(origin_x, width), part(origin_y, height)};
}

Pair Object::getOriginExact_() {
  if (origin_exact) return {origin_x, origin_y};
  // The other way round: 0.5 of a width of 64 is 32 pixels, and the pixels follow when the size
  // changes.
  return {origin_x * width, origin_y * height};
}

// Works per axis: the given origin stays where x or y is empty and is replaced where it is set. It
// must already be in parts of the size; the flag tells the unit of x and y alone.
Pair Object::partOr(Pair origin, Number x, Number y, bool exact) const {
  auto& [own_x, own_y] = origin;
  if (x) own_x = exact ? part(*x, width) : *x;
  if (y) own_y = exact ? part(*y, height) : *y;
  return origin;
}

// The counterpart of partOr, in pixels: here the origin that comes in must be in pixels too.
Pair Object::pixelsOr(Pair origin, Number x, Number y, bool exact) const {
  auto& [own_x, own_y] = origin;
  if (x) own_x = exact ? *x : *x * width;
  if (y) own_y = exact ? *y : *y * height;
  return origin;
}

void Object::setScaleOrigin_(Number x, Number y) {
  setPoint(scale_origin_x, scale_origin_y, x, y);
  scale_origin_exact = false;
}
void Object::setScaleOriginExact_(Number x, Number y) {
  setPoint(scale_origin_x, scale_origin_y, x, y);
  scale_origin_exact = true;
}
// An axis without a scale origin of its own follows the object's origin, also when that changes
// later.
Pair Object::getScaleOrigin_() { return partOr(getOrigin(), scale_origin_x, scale_origin_y, scale_origin_exact); }
Pair Object::getScaleOriginExact_() {
  return pixelsOr(getOriginExact(), scale_origin_x, scale_origin_y, scale_origin_exact);
}

void Object::setRotationOrigin_(Number x, Number y) {
  setPoint(rotation_origin_x, rotation_origin_y, x, y);
  rotation_origin_exact = false;
}
void Object::setRotationOriginExact_(Number x, Number y) {
  setPoint(rotation_origin_x, rotation_origin_y, x, y);
  rotation_origin_exact = true;
}
Pair Object::getRotationOrigin_() {
  return partOr(getOrigin(), rotation_origin_x, rotation_origin_y, rotation_origin_exact);
}
Pair Object::getRotationOriginExact_() {
  return pixelsOr(getOriginExact(), rotation_origin_x, rotation_origin_y, rotation_origin_exact);
}

void Object::setCameraOrigin_(Number x, Number y) {
  setPoint(camera_origin_x, camera_origin_y, x, y);
  camera_origin_exact = false;
}
void Object::setCameraOriginExact_(Number x, Number y) {
  setPoint(camera_origin_x, camera_origin_y, x, y);
  camera_origin_exact = true;
}
// Starts from zero, not from the object's origin as the scale and rotation origins do.
Pair Object::getCameraOrigin_() { return partOr({}, camera_origin_x, camera_origin_y, camera_origin_exact); }
Pair Object::getCameraOriginExact_() { return pixelsOr({}, camera_origin_x, camera_origin_y, camera_origin_exact); }

// The new origin stays where that point was, so the picture doesn't move.
void Object::shiftOrigin_(Number x, Number y) {
  const double to_x = x.value_or(0), to_y = y.value_or(to_x);
  // Has to be asked before setOrigin, because the transform depends on the origin. An unscaled
  // object at 100, 40 wide with origin 0, shifted to 0.5: its point 20 lies at 120, so it ends at
  // position 120 with an origin of 20 pixels, and its left edge is still at 100.
  const auto [place_x, place_y] = getRelativePos(to_x * width, to_y * height);
  setOrigin(to_x, to_y);
  setPosition(place_x, place_y);
}

void Object::shiftOriginExact_(Number x, Number y) {
  const double to_x = x.value_or(0), to_y = y.value_or(to_x);
  // As in shiftOrigin, but the point is in pixels already and needs no size.
  const auto [place_x, place_y] = getRelativePos(to_x, to_y);
  setOriginExact(to_x, to_y);
  setPosition(place_x, place_y);
}

bool Object::isCameraAttachable_() { return true; }

// --- parallax and cutouts

void Object::setParallax_(Number x, Number y) {
  parallax_x = x.value_or(1);
  // The line above has just filled parallax_x, so reading it is sound even when x was left out and
  // 1 was stored.
  parallax_y = y.value_or(*parallax_x);
}
Pair Object::getParallax_() { return {parallax_x.value_or(1), parallax_y.value_or(1)}; }
void Object::setParallaxOrigin_(Number x, Number y) {
  // A missing axis stays missing here and is handed on that way to the camera's getParallax.
  // Calling without numbers clears the origin.
  parallax_origin_x = x;
  parallax_origin_y = y;
}
std::tuple<Number, Number> Object::getParallaxOrigin_() { return {parallax_origin_x, parallax_origin_y}; }

void Object::setCutout_(Number left, Number top, Number right, Number bottom) {
  cutout_left = left;
  cutout_top = top;
  cutout_right = right;
  cutout_bottom = bottom;
}
std::tuple<Number, Number, Number, Number> Object::getCutout_() {
  return {cutout_left, cutout_top, cutout_right, cutout_bottom};
}

void Object::applyScissor_() {
  // A cutout of 0 is still set and still limits the drawing at that edge; an empty one doesn't.
  if (!cutout_left && !cutout_top && !cutout_right && !cutout_bottom) return;
  // Right and bottom are stored as distances from the far edges and become coordinates here: a
  // cutout of 10 on a width of 100 gives 90. An empty side stays empty.
  const Number right = cutout_right ? Number(width - *cutout_right) : Number();
  const Number bottom = cutout_bottom ? Number(height - *cutout_bottom) : Number();
  Draw->scissorPoints(cutout_left, cutout_top, right, bottom);
}

// --- transforms

namespace {

// Steps of a grid that lies on the pixels of the screen, as seen from inside the object that is being drawn.
struct Grid {
  // The size of a step on each axis; an empty one leaves that axis unsnapped.
  Number x, y;

  static double snap(double value, Number step) {
    if (!step || !std::isfinite(*step)) return value;  // below a flat object there are no pixels to snap to
    // Rounds down to a whole number of steps: 10.7 with a step of 0.5 becomes 10.5. A step of 0 is
    // caught first, as it would divide by zero.
    return *step == 0 ? 0 : std::floor(value / *step) * *step;
  }
  Pair snap(Pair point) const { return {snap(std::get<0>(point), x), snap(std::get<1>(point), y)}; }
  void scale(double scale_x, double scale_y) {
    // Inside an object drawn twice as large a pixel is half as wide, so a step of 1 becomes 0.5. A
    // scale of 0 makes the step infinite, which snap leaves alone.
    if (x) *x /= scale_x;
    if (y) *y /= scale_y;
  }
};

}  // namespace

// Each step works in the space left by the ones before it, so a point of the object passes through
// them from last to first. Changing the order changes the picture.
void Object::applyTransformTo_(Transform& given, Number floor_x, Number floor_y) {
  const utils::Timed timed("Object#applyTransformTo");
  platform::Transform& transform = given.value;
  Grid grid{floor_x, floor_y};
  const auto move = [&](Pair by) { transform.translate(std::get<0>(by), std::get<1>(by)); };
  // Moves the pivot to zero for the step and back afterwards, so the pivot itself stays in place.
  const auto about = [&](Pair point, auto&& step) {
    const auto [x, y] = point;
    transform.translate(x, y);
    step();
    transform.translate(-x, -y);
  };

  move(grid.snap({x, y}));
  // Parallax needs a camera on the parent and at least one parallax field that is set; otherwise
  // the position stands as it is.
  if (parent && parent->camera && (parallax_x || parallax_y || parallax_origin_x || parallax_origin_y)) {
    const auto [across, down] = getParallax();
    move(grid.snap(parent->camera->getParallax(across, down, parallax_origin_x, parallax_origin_y)));
  }
  // This comes before the shift by the origin, so the pivot lies half the size away from the
  // position, whatever the origin is.
  if (flip_x || flip_y) about({width / 2, height / 2}, [&] { transform.scale(flip_x ? -1 : 1, flip_y ? -1 : 1); });

  // The origins below are lengths inside the scaled object, so the grid must be converted before
  // they are snapped.
  grid.scale(scale_x, scale_y);
  // Subtracted, so that the origin lands on the position: at 100 with an origin of 20 the left
  // edge lies at 80.
  const auto [origin_left, origin_top] = grid.snap(getOriginExact());
  transform.translate(-origin_left, -origin_top);
  if (rotation != 0) about(grid.snap(getRotationOriginExact()), [&] { transform.rotate(rotation); });
  if (scale_x != 1 || scale_y != 1) about(grid.snap(getScaleOriginExact()), [&] { transform.scale(scale_x, scale_y); });
  // Comes after the object's own steps and gets the grid already divided by the scale.
  if (camera) camera->applyTo(given, grid.x, grid.y);
  if (graphics && (graphics->shake_x != 0 || graphics->shake_y != 0))
    move(grid.snap({std::ceil(graphics->shake_x), std::ceil(graphics->shake_y)}));
}

// Between startCache and endCache an object keeps its transforms, marked with the number of the bracket.
static int CACHE_ATTEMPTS = 0;  // the brackets that are open
static bool CACHE_TRANSFORMS = false;
// The first bracket gets number 1, which leaves 0 free to mark an entry that holds nothing.
static unsigned bracket = 0;

void Object::startCache() {
  // Brackets may be nested. Just the outermost takes a new number, which makes the transforms of
  // earlier brackets stale without a visit to each object.
  if (++CACHE_ATTEMPTS == 1) {
    CACHE_TRANSFORMS = true;
    ++bracket;
  }
}
void Object::endCache() {
  if (--CACHE_ATTEMPTS == 0) CACHE_TRANSFORMS = false;
}
// Closes whatever is open. No endCache may follow for those brackets, or the count falls below 0
// and the next startCache doesn't switch the cache on.
void Object::clearCache() {
  CACHE_ATTEMPTS = 0;
  CACHE_TRANSFORMS = false;
}

void Object::uncache() {
  cached_.bracket = 0;
  // The full transform is built from the own one, so it has to go as well.
  uncacheFull();
}

void Object::uncacheFull() {
  // Outside a bracket nothing kept is read, and the next bracket has another number, so the walk
  // through the tree can be spared.
  if (!CACHE_TRANSFORMS) return;
  cached_full_.bracket = 0;
  // The full transforms of the children contain this one. Their own transforms don't, and stay.
  children.each([](Object* child) { child->uncacheFull(); });
}

template <class F>
platform::Transform Object::Cached::get(F&& make) {
  if (CACHE_TRANSFORMS && this->bracket == ::bracket) return transform;
  // Made before anything is stored, and the flag is read again afterwards, so the result is kept
  // only if a bracket is open by then.
  const platform::Transform made = make();
  if (CACHE_TRANSFORMS) {
    this->bracket = ::bracket;
    transform = made;
  }
  return made;
}

// Transforms to work with: another one for each applyTransformTo that asks for a transform itself.
class Lent {
 public:
  Lent() {
    // The pool grows to the deepest nesting reached and is then reused. The reference in the
    // registry keeps Lua from collecting a transform that just this vector points to.
    if (used_ == pool_.size()) {
      pool_.push_back(script::make<Transform>());
      script::push(pool_.back());
      luaL_ref(L, LUA_REGISTRYINDEX);
    }
    transform_ = pool_[used_++];
  }
  // Gives back the last one taken, so the loans must end in reverse order, as locals do. A copy
  // would give one back twice, which is why copying is deleted.
  ~Lent() { --used_; }
  Lent(const Lent&) = delete;
  Transform& operator*() const { return *transform_; }

 private:
  inline static std::vector<Transform*> pool_;
  inline static size_t used_ = 0;
  Transform* transform_;
};

// Puts the object's steps on top of the outer transform. The result is copied out before the loan
// ends.
platform::Transform Object::transformIn(const platform::Transform& outer, Number floor_x, Number floor_y) {
  const Lent lent;
  Transform& transform = *lent;
  transform.value = outer;
  applyTransformTo(transform, floor_x, floor_y);
  return transform.value;
}

platform::Transform Object::ownTransform() {
  // A replaced createTransform is asked for its answer; otherwise no new script object is needed.
  // Without a grid nothing is snapped here, unlike in preDraw.
  return cached_.get([this] {
    return isReplaced(*this, createTransform_number) ? script::answered(createTransform(), "createTransform").value
                                                     : transformIn({});
  });
}

platform::Transform Object::ownFullTransform() {
  const script::Level level("a tree that holds itself");
  // The parent stands on the left, so a point goes through the object's own transform first and
  // then through those above it.
  return cached_full_.get([this] { return parent ? parent->fullTransform() * transform() : transform(); });
}

platform::Transform Object::transform() {
  return isReplaced(*this, getTransform_number) ? script::answered(getTransform(), "getTransform").value
                                                : ownTransform();
}

platform::Transform Object::fullTransform() {
  return isReplaced(*this, getFullTransform_number) ? script::answered(getFullTransform(), "getFullTransform").value
                                                    : ownFullTransform();
}

Transform* Object::createTransform_() {
  const utils::Timed timed("Object#createTransform");
  return makeTransform(transformIn({}));
}
// Uses ownTransform, not transform: a replacement that calls this method would otherwise be asked
// again without end.
Transform* Object::getTransform_() { return makeTransform(ownTransform()); }

Transform* Object::getFullTransform_(double ancestor) {
  // 0 gives the object's own full transform, 1 that of its parent, and so on. Past the root the
  // answer is a new Transform.
  if (ancestor <= 0) return makeTransform(ownFullTransform());
  return parent ? parent->getFullTransform(ancestor - 1) : script::make<Transform>();
}

std::vector<Object*> Object::getHierarchy_() {
  std::vector<Object*> line;
  for (Object* object = this; object; object = object->parent) {
    line.push_back(object);
    // A loop of parents would fill the list for ever, so a line of more than 1000 is taken for
    // one.
    if (line.size() > 1000) script::fail("a tree that holds itself");
  }
  return line;
}

// Multiplies the scales up to the root: 2 inside a parent of 3 gives 6. Flips and camera zoom are
// not counted.
Pair Object::getFullScale_() {
  double x = 1, y = 1;
  for (const Object* object : getHierarchy()) {
    x *= object->scale_x;
    y *= object->scale_y;
  }
  return {x, y};
}

// --- points in other spaces

static Pair map(const platform::Transform& transform, Number x, Number y) {
  const platform::Point point = transform.map({x.value_or(0), y.value_or(0)});
  return {point.x, point.y};
}

Pair Object::localToScreenPos_(Number x, Number y) { return map(fullTransform(), x, y); }
Pair Object::screenToLocalPos_(Number x, Number y) { return map(fullTransform().inverse(), x, y); }
// The position is a point in the parent's space, so the parent's transform leads to the screen,
// not the object's own.
Pair Object::getScreenPos_() { return parent ? map(parent->fullTransform(), x, y) : Pair(x, y); }

void Object::setScreenPos_(Number x, Number y) {
  if (!parent) return setPosition(x, y);
  const auto [to_x, to_y] = map(parent->fullTransform().inverse(), x, y);
  setPosition(to_x, to_y);
}

Pair Object::getRelativePos_(Number x, Number y, Object* other) {
  // The point is in this object's space. For the parent, or no object, one transform is enough;
  // any other goes to the screen and back through the inverse of the other.
  if (other == this) return {x.value_or(0), y.value_or(0)};
  if (!other || other == parent) return map(transform(), x, y);
  return map(other->fullTransform().inverse() * fullTransform(), x, y);
}

Pair Object::getRelativePosFor_(Object& other) {
  // The position belongs to the parent's space, so the parent is asked. Unless the other is this
  // object, there must be a parent.
  return &other == this ? Pair() : parent->getRelativePos(x, y, &other);
}

// The middle of the lower edge, in the parent's space, so scale and rotation count.
Pair Object::getSortPosition_() { return getRelativePos(width / 2, height); }

// --- collision

bool Object::collidesWith_(Target other) { return collidable && collider && collider->collidesWith(other); }

script::Rest Object::getHitbox_() {
  const Hitbox* hitbox = script::castTo<Hitbox>(collider);
  // Without a hitbox the answer is empty, not four zeros.
  if (!hitbox) return {};
  return {hitbox->x, hitbox->y, hitbox->width, hitbox->height};
}

void Object::setHitbox_(Number x, Number y, Number width, Number height) {
  collider = script::make<Hitbox>(this, x, y, width, height);
}
