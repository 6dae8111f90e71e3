// What touches what in the overworld: characters and triggers, and whatever moves and the walls.
#include "engine/colliders/collider.hpp"
#include "engine/core/state.hpp"
#include "engine/game/world/character.hpp"
#include "engine/game/world/event.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/overworldsoul.hpp"
#include "engine/game/world/world.hpp"

using collision::Bounds;
using script::Any;

namespace {

// Any object may say so, not only events.
bool isSolidChild(Object& child) {
  // An event answers with its field; other objects are asked for a script value of that name.
  if (const Event* event = script::castTo<Event>(&child)) return event->solid;
  return script::isTrue(child, "solid");
}

bool hasContactHook(Object& child) {
  // pushMethod serves only as a test here, and whatever it pushes must not stay on the script
  // stack.
  const script::Balance balance;
  return script::pushMethod(child, Event::onCollide_number) || script::pushMethod(child, Event::onEnter_number) ||
         script::pushMethod(child, Event::onExit_number);
}

template <class... A>
void tellTrigger(Object& trigger, int hook, const A&... arguments) {
  if (script::pushMethod(trigger, hook)) script::call<void>(script::methodName(hook).c_str(), trigger, arguments...);
}

// The set of the characters that a trigger knows to touch it; nil before the first one.
Any contactsOf(Object& trigger) { return Any(trigger)["current_colliding"]; }

std::vector<Character*> knownContactsOf(Object& trigger) {
  std::vector<Character*> known;
  if (const Any set = contactsOf(trigger))
    set.each([&](const Any& key, const Any& touches) {
      Character* character = key.object<Character>();
      // Entries that were set to false, and keys that aren't characters, are passed over.
      if (touches && character) known.push_back(character);
    });
  return known;
}

Bounds reachOf(Object& object, World& world) {
  // A replaced collidesWith may answer yes at any distance, so such an object must never be ruled
  // out by its bounds.
  if (script::isReplaced(object, Object::collidesWith_number)) return Bounds::everywhere();
  return object.collider ? object.collider->boundsIn(world) : Bounds();
}

struct Contact {
  Object* trigger;
  Character* character;
};

void tellOfParting(const std::vector<Contact>& contacts) {
  for (const auto [trigger, character] : contacts) {
    if (const Any known = contactsOf(*trigger)) known.set(character, nullptr);
    tellTrigger(*trigger, Event::onExit_number, character);
  }
}

}  // namespace

// All tests come before the first hook, so hooks may move, add and remove what they like. A contact is noted before the
// hook hears of it, so that one that fails isn't called again in each tick.
void World::updateContacts() {
  // The three lists are told in a fixed order: those gone from the stage, then those touching,
  // then those who left. Somebody who replaces a removed character therefore enters after the old
  // one's exit.
  std::vector<Contact> gone;  // from the stage: beaten, or replaced by somebody who then enters
  std::vector<Contact> touching;
  std::vector<Contact> left;
  {
    // Limited to this block, because the hooks below may move things and mustn't work with
    // positions remembered from before.
    const Cache cache;
    std::vector<std::pair<Character*, Bounds>> all;
    for (Character* character : characters()) all.emplace_back(character, reachOf(*character, *this));
    children.each([&](Object* trigger) {
      // Solid children act as walls in getCollision and so get no contact hooks.
      if (trigger->parent != this || !hasContactHook(*trigger) || isSolidChild(*trigger)) return;
      const Bounds reach = reachOf(*trigger, *this);
      const std::vector<Character*> known = knownContactsOf(*trigger);
      // Characters off the stage aren't in the list of all characters, so the loop below would
      // never notice their parting.
      for (Character* character : known)
        if (!character->stage) gone.push_back({trigger, character});
      for (const auto& [character, place] : all)
        if (!reach.apartFrom(place) && trigger->collidesWith(character)) {
          if (!script::castTo<OverworldSoul>(trigger)) touching.push_back({trigger, character});
        } else if (std::ranges::find(known, character) != known.end())
          left.push_back({trigger, character});
    });
  }

  tellOfParting(gone);
  for (const auto [trigger, character] : touching) {
    // Told in every tick of touching, and on the first one before onEnter.
    tellTrigger(*trigger, Event::onCollide_number, character, *DT);
    if (!contactsOf(*trigger)) Any(trigger).set("current_colliding", Any::table());
    // Read afresh after the hook, which is free to replace or clear the set. A character already
    // in it has entered before, so only onCollide is told.
    const Any known = contactsOf(*trigger);
    if (known[character]) continue;
    known.set(character, true);
    tellTrigger(*trigger, Event::onEnter_number, character);
  }
  tellOfParting(left);
}

std::vector<Collider*> World::getCollision_(bool enemy_check) {
  // A copy, since enemy walls and solid children are added for this one question and mustn't end
  // up in the map's own list.
  std::vector<Collider*> walls = map->collision.copy();
  if (enemy_check) map->enemy_collision.each([&](Collider* wall) { walls.push_back(wall); });
  children.each([&](Object* child) {
    if (child->collider && isSolidChild(*child)) walls.push_back(child->collider);
  });
  return walls;
}

// The moved collider may itself be in the list, as a solid child's is, and must not block itself.
static bool isInTheWay(Collider* wall, Collider& moved) { return wall && wall != &moved && moved.collidesWith(wall); }

std::tuple<bool, Object*> World::checkCollision_(Collider& moved, bool enemy_check) {
  const Cache cache;
  // The stride's short list was gathered around one collider and for one setting of enemy_check,
  // so any other question has to go through all walls.
  const bool on_stride = stride_ && stride_->moved_ == &moved && stride_->enemy_check_ == enemy_check;
  for (Collider* wall : on_stride ? stride_->walls_ : getCollision(enemy_check))
    if (isInTheWay(wall, moved)) return {true, wall->parent};
  return {false, nullptr};
}

std::vector<Collider*> World::Stride::touched() const {
  std::vector<Collider*> found;
  // Tests only the walls kept at the start of the stride, at the collider's present place.
  std::ranges::copy_if(walls_, std::back_inserter(found), [&](Collider* wall) { return isInTheWay(wall, *moved_); });
  return found;
}

World::Stride::Stride(World& world, Collider& moved, double length, bool enemy_check)
    : world_(world), outer_(world.stride_), moved_(&moved), enemy_check_(enemy_check) {
  // Keeps the walls that can be reached within the length. If the bounds end at 20 and the length
  // is 5, a wall starting at 30 is dropped, so the collider must not travel farther than that
  // while the stride is in use.
  const Bounds reach = moved.boundsIn(world).grown(length);
  for (Collider* wall : world.getCollision(enemy_check))
    if (wall && !reach.apartFrom(wall->boundsIn(world))) walls_.push_back(wall);
  // Set only once the list is complete; the stride that was in force before is kept in outer_.
  world.stride_ = this;
}
