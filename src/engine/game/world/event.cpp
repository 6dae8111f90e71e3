/*
 * Gives a map object its size, collider, picture and saved flags. The several argument forms of
 * init are first brought into one MapObject, from which the body and collider follow. Being added
 * under a world settles the event there, and removal undoes that.
 */
#include "engine/game/world/event.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/state.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/sprite.hpp"

using script::Any;

namespace {

constexpr double event_sprite_scale = 2;

// The world that a child of this parent is in.
World* worldAround(Object* parent) {
  // The parent may be the world itself or anything with a `world` field that scripts can read;
  // otherwise there is none.
  if (!parent) return nullptr;
  if (World* world = script::castTo<World>(parent)) return world;
  return Any::of(parent)["world"].object<World>();
}

// Each of the forms that an event is made with, as the editor would have it.
MapObject outlineOfEvent(const Any& x, const Any& y, const Any& shape, const Any& height) {
  if (x.isTable()) return x.to<MapObject>();
  // A missing number counts as 0. The table form is indexed from 1, so (10, 20, {40, 60}) and (10,
  // 20, 40, 60) give the same outline.
  const auto number = [](const Any& value, const char* what) { return value ? value.to<double>(what) : 0; };
  MapObject outline = MapObject().x(number(x, "x")).y(number(y, "y"));
  if (!shape.isTable()) return outline.width(number(shape, "the width")).height(number(height, "the height"));
  if (shape[3]) outline.polygon(shape[3].to<script::Array<MapPoint>>("the polygon"));
  return outline.width(number(shape[1], "the width")).height(number(shape[2], "the height"));
}

}  // namespace

void Event::init_(Any given_x, Any given_y, Any shape, Any given_height) {
  const MapObject outline = outlineOfEvent(given_x, given_y, shape, given_height);
  BASE(Object, init)(outline.x(), outline.y(), outline.width(), outline.height());
  // Made even when a polygon is used: setSprite_ compares with it and so leaves a polygon alone.
  _default_collider = script::make<Hitbox>(this, 0, 0, width, height);
  if (outline.polygon())
    collider =
        utils::call<Collider*>("colliderFromShape", this, MapObject().shape("polygon").polygon(outline.polygon()));
  else
    collider = _default_collider;
}

void Event::onLoad_() {}
void Event::postLoad_() {}

void Event::onAdd_(Object* new_parent) {
  if (World* found = worldAround(new_parent)) settleIn(*found);
}

void Event::onRemove_(Object* old_parent) {
  // The map has to be told first, since the next line may clear `world`.
  if (data && world && world->map) world->map->forgetEvent(*this, *data);
  if (worldAround(old_parent)) world = nullptr;
}

Event::Number Event::addFlag_(std::string flag, Number amount) {
  const Text id = getUniqueID();
  // Without a unique id there is no key to save under, so nothing is counted and the result is
  // empty.
  if (!id) return {};
  return game().addFlag(*id + ":" + flag, amount.value_or(1));
}

void Event::setSprite_(Any texture, Number speed, std::optional<bool> use_size) {
  if (sprite) removeChild(*sprite);
  sprite = texture ? script::make<Sprite>(texture) : nullptr;
  if (!sprite) return;
  sprite->setScale(event_sprite_scale);
  if (speed) sprite->play(*speed);
  addChild(*sprite);

  const double shown_width = sprite->width * event_sprite_scale, shown_height = sprite->height * event_sprite_scale;
  // A sprite of 20 by 30 gives a box of 40 by 60, but only in place of the first box or of none.
  if (!collider || collider == _default_collider)
    collider = script::make<Hitbox>(this, 0, 0, shown_width, shown_height);
  // An empty use_size differs from false, so by default the size is taken.
  if (use_size != false) setSize(shown_width, shown_height);
}

void Event::draw_() {
  BASE(Object, draw)();
  if (DEBUG_RENDER && collider) collider->draw(1, 0, 1);
}

void Event::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  const Event* original = script::castTo<Event>(&source);
  // The copy needs an id of its own; the counter holds the last one given, so 41 makes it 42.
  if (original && original->world) object_id = ++original->world->map->next_object_id;
}

SCRIPT_CLASS(Event, Object) {}
