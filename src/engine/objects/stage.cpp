#include "engine/objects/stage.hpp"

#include <unordered_map>
#include <unordered_set>

#include "engine/core/meanwhile.hpp"
#include "engine/core/state.hpp"
#include "engine/input/input.hpp"

using script::Any;
using script::L;

void Stage::init_(Number x, Number y, Number width, Number height) {
  BASE(Object, init)(x, y, width, height);
  objects_by_class = Any::table();
  stage = this;
  timer = script::make<Timer>();
  addChild(*timer);
}

// --- the register

// Calls `visit` for every class that the object includes, with the list of that class on top of the stack. A class
// whose `__tracked` is false has none.
template <class F>
void Stage::eachClassList(const Object& object, F&& visit) {
  const script::Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  objects_by_class.push();
  script::push(&object);
  lua_getfield(L, -1, "__includes_all");
  const int classes = lua_gettop(L), lists = classes - 2, type = classes + 1;
  if (!lua_istable(L, lists) || !lua_istable(L, classes))
    script::fail("a stage's objects_by_class and an object's __includes_all must stay tables");
  for (lua_pushnil(L); lua_next(L, classes); lua_settop(L, type)) {
    lua_getfield(L, type, "__tracked");
    if (lua_isboolean(L, -1) && !lua_toboolean(L, -1)) continue;
    lua_pushvalue(L, type);
    if (lua_rawget(L, lists) != LUA_TTABLE) {
      lua_newtable(L);
      lua_pushvalue(L, type);
      lua_pushvalue(L, -2);
      lua_rawset(L, lists);
    }
    visit();
  }
}

// Its list also holds children that left in this tick, perhaps to a parent that stays.
template <class F>
static void eachChild(Object& object, F&& visit) {
  object.children.each([&](Object* child) {
    if (child->parent == &object) visit(*child);
  });
}

void Stage::addToStage_(Object& object) {
  if (object.stage && object.stage != this) object.stage->objects_to_remove.add(&object);
  objects.add(&object);
  eachClassList(object, [&] {
    script::push(&object);
    lua_rawseti(L, -2, lua_Integer(lua_rawlen(L, -2)) + 1);
  });
  object.stage = this;
  if (object.left_in != Input->tick()) object.joined_in = Input->tick();
  object.onAddToStage(this);
  eachChild(object, [this](Object& child) {
    if (child.stage != this) addToStage(child);  // what it has added just now is here already
  });
}

void Stage::removeFromStage_(Object& object) {
  objects_to_remove.add(&object);
  if (object.stage == this) object.stage = nullptr;
  object.left_in = Input->tick();
  object.onRemoveFromStage(this);
  eachChild(object, [this](Object& child) { removeFromStage(child); });
}

// Takes those that left out of the lists: each one's first place, since it may have come back.
void Stage::purge() {
  if (objects_to_remove.size() == 0) return;
  std::unordered_map<Object*, int> left;
  objects_to_remove.each([&](Object* object) { ++left[object]; });
  std::unordered_set<const void*> done;
  for (const auto& [object, times] : left)
    eachClassList(*object, [&] {
      if (!done.insert(lua_topointer(L, -1)).second) return;
      auto counts = left;
      script::removeFrom<Object>([&](Object* other) { return counts.contains(other) && counts[other]-- > 0; });
    });
  objects.removeIf([&](Object* object) { return left.contains(object) && left[object]-- > 0; });
  objects_to_remove.clear();
}

std::vector<Object*> Stage::getObjects_(Any of_class) {
  std::vector<Object*> found;
  const script::Balance balance;
  if (of_class) {
    objects_by_class.push();
    if (!lua_istable(L, -1)) script::fail("a stage's objects_by_class must stay a table");
    of_class.push();
    lua_rawget(L, -2);
  } else
    objects.push();
  if (!lua_istable(L, -1)) return found;
  for (lua_Integer i = 1; lua_rawgeti(L, -1, i) != LUA_TNIL; ++i, lua_pop(L, 1)) {
    Object* object = script::at<Object>(-1);
    if (object && object->stage == this) found.push_back(object);
  }
  return found;
}

void Stage::updateAllLayers_() {
  const Any world = Any::global("World");
  objects.each([&](Object* object) {
    if (!object->update_child_list && Any::of(object)["__index"] != world) return;
    object->update_child_list = false;
    object->updateChildList();
  });
}

// --- every frame: the stage's own timescale, colour, effects... hold for the whole tree

void Stage::update_() {
  if (!active) return;
  if (!full_updating) {
    const Meanwhile inside(full_updating, true);
    return fullUpdate();
  }
  purge();
  BASE(Object, update)();
}

void Stage::draw_() {
  if (!visible) return;
  if (!full_drawing) {
    const Meanwhile inside(full_drawing, true);
    CURRENT_SCALE_X = 1;
    CURRENT_SCALE_Y = 1;
    return fullDraw();
  }
  BASE(Object, draw)();
}

bool Stage::canDeepCopy_() { return false; }

SCRIPT_CLASS(Stage, Object) {}
