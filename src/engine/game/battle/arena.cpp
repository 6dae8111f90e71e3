/*
 * Turns a polygon into all that the arena needs: its size, fill triangles, border line and edge
 * colliders. setShape does that work, and init, setSize and the check at the start of each update
 * lead to it. After that check, update pushes the battle's soul back over the edges it touches.
 * Adding or removing the arena starts a Spin record, which the battle's timer advances until the
 * sprite is at full size or gone, leaving fading images on the way.
 */
#include "engine/game/battle/arena.hpp"

#include <numbers>

#include "engine/colliders/collidergroup.hpp"
#include "engine/colliders/linecollider.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/battle/arenamask.hpp"
#include "engine/game/battle/arenasprite.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/timer.hpp"
#include "utils/texts.hpp"

using script::Any;
using script::make;

namespace {

constexpr int arena_spin_frames = 15;

// Only a later corner gets a comma before it: the first is known by `corners` still being empty.
std::string nameOfShape(const Arena::Points& shape) {
  std::string corners;
  for (const auto& [x, y] : shape)
    corners += (corners.empty() ? "{" : ", {") + utils::numberText(x) + ", " + utils::numberText(y) + '}';
  return "the arena's shape {" + corners + '}';
}

// Flattens (0, 0), (142, 0) to 0, 0, 142, 0, the form in which lines and polygons are drawn here.
Arena::Coordinates coordinatesOf(std::span<const platform::Point> points) {
  Arena::Coordinates coordinates;
  for (const auto& [x, y] : points) coordinates.insert(coordinates.end(), {x, y});
  return coordinates;
}

// At size 0 it is half a turn away from where it rests.
void poseSpinning(ArenaSprite& sprite, double size, double resting_rotation) {
  // At size 0 the alpha is 0.5, at 0.5 it is 0.75 with a quarter turn left, and at 1 the sprite is
  // opaque and at rest.
  sprite.setScale(size);
  sprite.alpha = 0.5 + 0.5 * size;
  sprite.rotation = resting_rotation + std::numbers::pi * (1 - size);
}

}  // namespace

Object::Pair Arena::defaultCenter() {
  // The middle of what the panel leaves free, moved down by 10. On a screen 480 high that is (480
  // - 155) / 2 + 10 = 172.5.
  constexpr double panel_height = 155;
  return {SCREEN_WIDTH / 2, (SCREEN_HEIGHT - panel_height) / 2 + 10};
}

Arena::Points Arena::rectangle(double width, double height) {
  return {{0, 0}, {width, 0}, {width, height}, {0, height}};
}

// The order matters: setShape fills the collider group, so that comes first, and the sprite's init
// reads the width and height that setShape has worked out.
void Arena::init_(Number center_x, Number center_y, std::optional<Points> corners) {
  BASE(Object, init)(std::floor(center_x.value_or(0)), std::floor(center_y.value_or(0)));
  setOrigin(0.5, 0.5);
  color = {default_color.r, default_color.g, default_color.b};
  bg_color = Coordinates{0, 0, 0};
  collider = make<ColliderGroup>(this);
  setShape(corners.value_or(rectangle(default_size, default_size)));
  sprite = make<ArenaSprite>(this);
  addChild(*sprite);
  mask = make<ArenaMask>(1, 0, 0, this);
  addChild(*mask);
}

// --- the shape

void Arena::setSize_(Number wide, Number high) {
  // One argument makes a square, and none a box shut to nothing.
  setShape(rectangle(wide.value_or(0), high.value_or(wide.value_or(0))));
}

// Only the form of the polygon counts, not where it lies: corners from (10, 20) to (110, 70) are
// stored from (0, 0) to (100, 50).
void Arena::setShape_(Points given) {
  if (given.empty()) script::fail("the arena's shape {} can't be filled: it has no corners");
  const auto [min_x, min_y, wide, high] = utils::getPolygonBounds(given);
  // Such a box has no area, so it skips triangulate and has no background, but its edges are still
  // built.
  const bool shut = given.size() == 4 && (wide == 0 || high == 0);  // a box may be tweened down to nothing
  Points inside = shut ? Points() : utils::triangulate(given, nameOfShape(given));

  Points corners = given;
  for (Points* points : {&corners, &inside})
    for (platform::Point& point : *points) point = {point.x - min_x, point.y - min_y};
  shape = corners;
  processed_shape = given;
  width = processed_width = wide;
  height = processed_height = high;
  // These ignore rotation and scale: at x = 320 and a width of 142 they are 249 and 391.
  left = std::floor(x - width / 2);
  right = std::floor(x + width / 2);
  top = std::floor(y - height / 2);
  bottom = std::floor(y + height / 2);
  clockwise = utils::isPolygonClockwise(corners);

  triangles.clear();
  for (size_t i = 0; i + 3 <= inside.size(); i += 3) triangles.add(Any::of(coordinatesOf({&inside[i], 3})));
  traceBorder(corners);
  buildEdges(corners);
}

// The border lies outside: its inner edge is where the soul stops.
void Arena::traceBorder(const Points& corners) {
  // The line is centred on this outline, so with a width of 4 it reaches from the polygon's edge
  // to 4 outside it.
  Points outline = utils::getPolygonOffset(corners, line_width / 2);
  if (!outline.empty()) outline.push_back(outline.front());
  border_line = coordinatesOf(outline);
}

void Arena::buildEdges(const Points& corners) {
  // The group itself stays and only its contents change, so `collider` is the same object while
  // the shape is tweened.
  ColliderGroup& edges = Any(&*collider).need<ColliderGroup>();
  edges.colliders.clear();
  for (const utils::Edge& edge : utils::getPolygonEdges(corners))
    edges.colliders.add(make<LineCollider>(this, edge.from.x, edge.from.y, edge.to.x, edge.to.y));
}

void Arena::setBackgroundColor_(Any r, Number g, Number b, Number a) {
  // Without a table, r must be a number; the missing rest makes an opaque colour, so 0.5 alone is
  // a dark red.
  bg_color =
      r.isTable() ? r.to<Color>() : Color{r.to<double>("a colour's red"), g.value_or(0), b.value_or(0), a.value_or(1)};
}

Any Arena::getBackgroundColor_() { return bg_color.get(); }

Object::Pair Arena::getCenter_() { return getRelativePos(width / 2, height / 2); }
Object::Pair Arena::getTopLeft_() { return getRelativePos(0, 0); }
Object::Pair Arena::getTopRight_() { return getRelativePos(width, 0); }
Object::Pair Arena::getBottomLeft_() { return getRelativePos(0, height); }
Object::Pair Arena::getBottomRight_() { return getRelativePos(width, height); }
double Arena::getLeft_() { return std::get<0>(getTopLeft()); }
double Arena::getRight_() { return std::get<0>(getBottomRight()); }
double Arena::getTop_() { return std::get<1>(getTopLeft()); }
double Arena::getBottom_() { return std::get<1>(getBottomRight()); }

// --- opening and closing. Both run on the battle's timer, since a removed arena isn't updated.

struct Arena::Spin : Table {
  KEY(bool, opening)
  KEY(ArenaSprite&, sprite)
  KEY(double, rotation, 0)  // of the sprite at its full size
  // where the images stay behind
  KEY(Object&, parent)
  KEY(double, x)
  KEY(double, y)
  KEY(double, frames, 0)
  KEY(int, images, 0)

  double sizeAt(double frame) const { return opening() ? frame / arena_spin_frames : 1 - frame / arena_spin_frames; }
};

// The sprite shrinks at once, or it could be seen at full size before the timer's first step.
// Without a battle there is no timer, so it simply appears.
void Arena::onAdd_(Object* to) {
  if (!to || !game().battle) return;
  const auto [center_x, center_y] = getCenter();
  poseSpinning(*sprite, 0, 0);
  const Spin spin = Spin().opening(true).sprite(*sprite).parent(*to).x(center_x).y(center_y);
  startSpin(spin, closure([](ArenaSprite& opened) { poseSpinning(opened, 1, 0); }, *sprite));
}

// The arena's own sprite leaves with it, so another one takes its place in the old parent for the
// spin. It goes on reading size, colours and border from the removed arena.
void Arena::onRemove_(Object* from) {
  if (!from || !game().battle) return;
  const auto [center_x, center_y] = getCenter();
  ArenaSprite& closing = *make<ArenaSprite>(this, center_x, center_y);
  closing.setOrigin(0.5, 0.5);
  closing.layer = layer;
  closing.rotation = rotation;
  from->addChild(closing);
  const Spin spin = Spin().opening(false).sprite(closing).rotation(rotation).parent(*from).x(center_x).y(center_y);
  startSpin(spin, closure([](ArenaSprite& closed) { closed.remove(); }, closing));
}

void Arena::startSpin(Spin spin, Function after) {
  const Function advance = closure([this](Spin spin) { advanceSpin(spin); }, spin);
  game().battle->timer->during(arena_spin_frames / 30.0, advance, after);
}

// The record is a table that its copies share, so the counts written here are still there at the
// next step.
void Arena::advanceSpin(Spin spin) {
  const double frames = utils::approach(spin.frames(), arena_spin_frames, *DTMULT);
  spin.frames(frames);
  poseSpinning(spin.sprite(), spin.sizeAt(frames), spin.rotation());
  // Catches up when a tick spans several frames: going from 2.4 to 4.1 leaves images for frames 3
  // and 4, each at the size of its own frame.
  while (spin.images() + 1 <= std::min<double>(frames, arena_spin_frames)) {
    spin.images(spin.images() + 1);
    leaveImage(spin, spin.sizeAt(spin.images()));
  }
}

void Arena::leaveImage(Spin spin, double size) {
  ArenaSprite& image = *make<ArenaSprite>(this, spin.x(), spin.y());
  image.setOrigin(0.5, 0.5);
  poseSpinning(image, size, spin.rotation());
  // Replaces the alpha of the pose: 0.6 at size 0, down to 0.1 at full size. Smaller images also
  // lie higher, up to a whole layer.
  image.alpha = 0.6 - 0.5 * size;
  image.background = false;
  image.layer = layer + 1 - size;
  image.fadeOutSpeedAndRemove();
  spin.parent().addChild(image);
}

// --- every tick

void Arena::update_() {
  // Comes first, so that the soul is tested against the edges of what scripts have just written.
  followChanges();
  BASE(Object, update)();

  Battle* battle = game().battle;
  Soul* soul = battle ? static_cast<Soul*>(battle->soul) : nullptr;
  ColliderGroup* edges = script::castTo<ColliderGroup>(collider);
  if (NOCLIP || !soul || !soul->collidable || !edges) return;
  const Cache cache;
  edges->colliders.each([&](Collider* edge) {
    if (auto* line = script::castTo<LineCollider>(edge)) pushInside(*soul, *line);
  });
}

// A changed shape wins over a changed width or height, which setShape then overwrites. A changed
// size alone turns any polygon into a rectangle.
void Arena::followChanges() {
  const Points corners = *shape;
  if (corners != *processed_shape)
    setShape(corners);
  else if (width != processed_width || height != processed_height)
    setSize(width, height);
}

void Arena::pushInside(Soul& soul, LineCollider& edge) {
  if (!soul.collidesWith(edge)) return;
  Battle* battle = game().battle;
  const auto [x1, y1] = getRelativePos(edge.x, edge.y, battle);
  const auto [x2, y2] = getRelativePos(edge.x2, edge.y2, battle);
  // A quarter turn from the edge's direction, to the side that the order of the corners makes the
  // inside. The top edge of `rectangle` has angle 0, and inward from it is down, at +pi / 2.
  const double inward = utils::angle(x1, y1, x2, y2) + (clockwise ? -1 : 1) * std::numbers::pi / 2;

  constexpr int furthest = 1000;  // a soul that a mod holds in place never comes free
  int pushed = 0;
  do {
    soul.setPosition(soul.x + std::cos(inward), soul.y + std::sin(inward));
    soul.uncache();
  } while (++pushed < furthest && soul.collidesWith(edge));
}

// Draws the fill alone under the sprite's own transform, so the mask spins and grows with what is
// seen.
void Arena::drawMask_() {
  const SavedTransform saved;
  sprite->preDraw();
  sprite->drawBackground();
  sprite->postDraw();
}

void Arena::draw_() {
  BASE(Object, draw)();
  if (DEBUG_RENDER && collider) collider->draw(0, 0, 1);
}

SCRIPT_CLASS(Arena, Object) {}
