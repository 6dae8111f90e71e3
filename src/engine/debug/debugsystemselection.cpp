// The object selection: picking, dragging, copying, and the context menus.
#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/debug/contextmenu.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/drawfx/colormaskfx.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/stage.hpp"
#include "platform/clock.hpp"

namespace {

constexpr const char* flash_id = "debug_flash";
constexpr const char* pad_pointer_button = "gamepad:a";
constexpr double slowdown_seconds = 0.6;

Object& cloneOf(Object& object) { return script::invoke<script::Any>(&object, "clone").need<Object>(); }

// The offset is the distance from the object's position to the point where it was grabbed. Without
// it the position itself lands on the cursor.
void moveToCursor(Object& object, double offset_x = 0, double offset_y = 0) {
  const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
  object.setScreenPos(cursor_x - offset_x, cursor_y - offset_y);
}

// The area of its debug rectangle, if that point of the screen lies in it.
std::optional<double> areaHit(Object& object, platform::Point point) {
  const platform::Transform to_screen = object.fullTransform();
  if (to_screen.a * to_screen.d == to_screen.b * to_screen.c) return {};  // it is scaled down to nothing
  // The point is brought into the object's own coordinates, so rotation and scale are accounted
  // for. The area is measured there too: 10 by 20 counts as 200, however large it is drawn.
  const auto [x, y] = to_screen.unmap(point);
  const platform::Rect area = object.debugArea();
  if (x >= area.x && x < area.x + area.width && y >= area.y && y < area.y + area.height)
    return area.width * area.height;
  return {};
}

}  // namespace

std::string DebugSystem::classNameOf(const Object& named) {
  return utils::call<Text>("getClassName", named).value_or("");
}

void DebugSystem::openSelection_() {
  Assets->playSound("ui_select");
  setState(State::SELECTION);
}

void DebugSystem::closeSelection_() {
  Assets->playSound("ui_move");
  setState(State::IDLE);
}

void DebugSystem::toggleSelection() { selectionOpen() ? closeSelection() : openSelection(); }

// --- picking

Object* DebugSystem::detectObject_(double at_x, double at_y) {
  Stage* searched = currentStage();
  if (!searched) return nullptr;
  const Cache cache;
  Object* best = nullptr;
  size_t best_depth = 0;
  double best_area = 0;
  for (Object* candidate : searched->getObjects()) {
    if (!candidate || !candidate->canDebugSelect() || !candidate->isFullyVisible()) continue;
    const Number area = areaHit(*candidate, {at_x, at_y});
    if (!area) continue;
    // The deepest object wins, and among equally deep ones the smallest, so a part can be picked
    // in front of what contains it. An area of 900 at depth 4 beats one of 100 at depth 3, and
    // gives way to one of 400 at depth 4. On a full tie the earlier one stays.
    const size_t depth = candidate->getHierarchy().size();
    if (best && (depth < best_depth || (depth == best_depth && *area >= best_area))) continue;
    best = candidate;
    best_depth = depth;
    best_area = *area;
  }
  return best;
}

void DebugSystem::selectObject_(Object& chosen) {
  // One effect is shared by all selections, so it has to leave the old object before it is added
  // to the new one.
  unselectObject();
  object = &chosen;
  last_object = &chosen;
  chosen.addFX(*flash_fx, flash_id);
}

void DebugSystem::unselectObject_() {
  if (object) object->removeFX(flash_fx);
  // Only openObjectContext sets both pointers. The menu for an empty spot sets context alone, so
  // it isn't closed here when one of its own entries selects something.
  if (context && context == last_context) context->close();  // its entries work on the object
  object = nullptr;
  grabbing = false;
}

void DebugSystem::pick(double press_x, double press_y, bool drags) {
  const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
  Object* found = detectObject(cursor_x, cursor_y);
  if (!found) return unselectObject();
  selectObject(*found);
  const auto [screen_x, screen_y] = found->getScreenPos();
  // After selectObject, which clears grabbing by way of unselectObject.
  grabbing = drags;
  // With the object at 100 and the press at 110 the offset is 10; once the cursor is at 150,
  // updateSelection puts the object at 140.
  grab_offset_x = press_x - screen_x;
  grab_offset_y = press_y - screen_y;
}

// Takes the first object whose class name matches, whatever the case. Without a match the
// selection stays as it is.
void DebugSystem::selectByName(const std::string& name) {
  Stage* searched = currentStage();
  if (!searched) return;
  for (Object* candidate : searched->getObjects()) {
    if (!candidate || debuglook::lowered(classNameOf(*candidate)) != debuglook::lowered(name)) continue;
    selectObject(*candidate);
    return openObjectContext(*candidate);
  }
}

// --- the mouse and the keys

void DebugSystem::clickInSelection(double press_x, double press_y, int button) {
  if (button != debuglook::left_button && button != debuglook::right_button) return;
  pick(press_x, press_y, button == debuglook::left_button);
  // pick has just set or cleared object, so this tells whether something lay under the cursor.
  if (button == debuglook::right_button) object ? openObjectContext(*object) : openEmptyContext();
}

void DebugSystem::pressInSelection(const std::string& key) {
  const bool ctrl = Input->ctrl();
  // A gamepad has no mouse press, so the cursor's position stands in for it and the button drags
  // like the left one. onKeyReleased ends that drag.
  if (key == pad_pointer_button && Input->usingGamepad()) {
    const auto [cursor_x, cursor_y] = Input->getCurrentCursorPosition();
    return pick(cursor_x, cursor_y, true);
  }
  // Comes before the check for an object, since pasting needs none selected.
  if (ctrl && key == "v") return pasteObject();
  if (!object) return;
  if (ctrl && key == "c") return copyObject(*object);
  if (ctrl && key == "x") return cutObject(*object);
  if (key != "delete") return;
  // Before unselectObject, which sets the pointer to null.
  object->remove();
  unselectObject();
}

void DebugSystem::onKeyReleased_(std::string key) {
  if (state == State::SELECTION && key == pad_pointer_button && Input->usingGamepad()) grabbing = false;
}

// --- context menus

void DebugSystem::openObjectContext_(Object& subject) {
  // The menu that getDebugOptions answers is the one used from here on; it need not be the one
  // passed in.
  ContextMenu& menu = subject.getDebugOptions(script::make<ContextMenu>(classNameOf(subject)))
                          .to<ContextMenu&>("what getDebugOptions answers");
  context = &menu;
  last_context = &menu;
  callEvent("registerDebugContext", menu, subject);
  showAtCursor(menu);
}

void DebugSystem::openEmptyContext() {
  const auto askForName = [this] {
    ask("Select Object", "Enter the name of the object to select.",
        closure([this](std::string name) { selectByName(name); }));
  };
  ContextMenu& menu = *script::make<ContextMenu>("Debug");
  World* world = game().world;
  // With a player in the world it can be moved; without one it can be spawned. Outside a world
  // neither entry shows.
  if (world && world->player)
    menu.addMenuItem("Teleport", "Teleport the player to\nthe current position.",
                     closure([this] { teleportPlayer(); }));
  else if (world)
    menu.addMenuItem("Spawn player", "Spawn the player at the\ncurrent position.",
                     closure([this] { spawnPlayerAtCursor(); }));
  if (copied_object) menu.addMenuItem("Paste", "Paste the copied object.", closure([this] { pasteObject(); }));
  menu.addMenuItem("Select object", "Select an object by name.", closure(askForName));
  // Listeners get no subject here, which tells this menu from that of an object.
  callEvent("registerDebugContext", menu, nullptr);
  context = &menu;
  showAtCursor(menu);
}

void DebugSystem::teleportPlayer() {
  Player* player = game().world ? static_cast<Player*>(game().world->player) : nullptr;
  if (!player) return;
  moveToCursor(*player);
  player->interpolateFollowers();
  selectObject(*player);
}

void DebugSystem::spawnPlayerAtCursor() {
  PartyMember* leader = game().party[1];
  if (!leader) return;
  // The place given hardly matters, as teleportPlayer moves the new player to the cursor at once.
  game().world->spawnPlayer(Rest{0, 0, leader->getActor()});
  teleportPlayer();
}

// --- copy, cut and paste

void DebugSystem::copyObject_(Object& original) {
  // The copy is made now, so later changes to the original don't show in what is pasted.
  copied_object = &cloneOf(original);
  // The selected object carries the flash, and so would its clone. It is removed by id, since the
  // clone's effect need not be the same instance as flash_fx.
  copied_object->removeFX(flash_id);
  copied_object_parent = original.parent;
  copied_object_temp = false;
}

void DebugSystem::cutObject_(Object& original) {
  // Holds the object itself, not a clone, so pasting brings back the very same one.
  copied_object = &original;
  copied_object_parent = original.parent;
  copied_object_temp = true;
  // Takes the flash off the selected object before it is removed.
  unselectObject();
  original.remove();
}

void DebugSystem::pasteObject_(Object* target) {
  // Without a target it goes back under its old parent, or onto the stage if that is unknown.
  if (!target) target = copied_object_parent ? copied_object_parent : getStage();
  if (!copied_object || !target) return;
  // A copy is cloned again for each paste, so it can be pasted many times.
  Object& pasted = copied_object_temp ? *copied_object : cloneOf(*copied_object);
  target->addChild(pasted);
  moveToCursor(pasted);
  selectObject(pasted);
  // A cut object is back in the game now, so it is forgotten here and a second paste does nothing.
  // For a copy the flag was false already, and it stays ready.
  if (!std::exchange(copied_object_temp, false)) return;
  copied_object = nullptr;
  copied_object_parent = nullptr;
}

// --- each tick

void DebugSystem::updateSelection() {
  Stage* current = currentStage();
  // Stays at 0 during a drag and then counts in the stage's time, so it stands still while the
  // stage is stopped.
  release_timer = grabbing ? 0 : release_timer + DT * (current ? current->timescale : 1);
  // A parent that has left the current stage is forgotten, and pasteObject falls back on the
  // stage.
  if (copied_object_parent && copied_object_parent->stage != current) copied_object_parent = nullptr;
  if (object && object->isRemoved()) unselectObject();
  if (!object) return;
  // Swings between 0.2, where the cosine is 1, and 1.0, where it is -1, so the flash never fades
  // out fully.
  flash_fx->amount = 0.6 - 0.4 * std::cos(6 * platform::clock::now());
  if (!grabbing) return;
  moveToCursor(*object, grab_offset_x, grab_offset_y);
  const Any dragged = object;  // one that follows a path glides back from here
  dragged.set("debug_x", object->x);
  dragged.set("debug_y", object->y);
}

void DebugSystem::updateStageSpeed() {
  Stage* current = currentStage();
  if (!current) return;
  const bool slows = state == State::SELECTION && Vantora->setting("objectSelectionSlowdown");
  // The change is linear: at 60 ticks a second each step is about 0.028, so going from 1 to 0
  // takes 36 ticks.
  if (slows || current->timescale != 1)
    current->timescale = utils::approach(current->timescale, slows ? 0 : 1, DT / slowdown_seconds);
  // The stage is stopped only once the slowdown has reached 0, and it runs again from the first
  // tick in which slows is false.
  current->active = !slows || current->timescale > 0;
  if (!current->active) current->updateAllLayers();  // what is pasted or deleted shows, though nothing moves
}
