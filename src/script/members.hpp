// Members of native objects that refer to the scripts' world. They hang on the table of their owner, so the
// collector follows them: Ref<Actor> actor{this};
#pragma once

#include "script/door.hpp"

namespace script {

// Stands in native code that goes round through objects: a tree may hold itself. Scripts stop at 200 calls in each other.
class Level {
 public:
  explicit Level(const char* problem) {
    if (depth_ > 190) fail(problem);
    ++depth_;
  }
  ~Level() { --depth_; }
  Level(const Level&) = delete;

 private:
  inline static int depth_ = 0;
};

class Kept {
 public:
  explicit Kept(Instance* owner) : owner_(owner) {}
  Kept(const Kept&) = delete;

 protected:
  Instance* owner_;
};

// Another object. Reading it costs a pointer. Where T is a record (`static constexpr bool record = true`), a script may
// also give a plain table: the table itself becomes the T, and what it doesn't hold is absent.
template <class T>
class Ref : Kept {
 public:
  using Kept::Kept;
  Ref& operator=(const Ref& other) { return *this = other.target_; }
  Ref& operator=(T* target) {
    if (target == target_) return *this;
    script::push(target);
    keep(owner_, this, -1);
    lua_pop(L, 1);
    target_ = target;
    return *this;
  }
  operator T*() const { return target_; }
  T* operator->() const {
    if (!target_) fail("there is no " + native<T>->name + " here");
    return target_;
  }
  T& operator*() const { return *operator->(); }
  void push() const { script::push(target_); }
  bool take(int index) {
    if constexpr (is_record) adopt(*native<T>, index);
    return Convert<T*>::is(index) && (*this = at<T>(index), true);
  }
  static std::string kind() { return is_record ? "a table or nil" : Convert<T*>::kind(); }

 private:
  static constexpr bool is_record = requires { T::record; };

  T* target_ = nullptr;
};

// Anything: a function, a record, a text or a list of texts.
class Value : Kept {
 public:
  using Kept::Kept;
  Value& operator=(const Value& other) { return *this = Any(other); }
  template <class T>
  Value& operator=(const T& value) {
    pushValue(value);
    take(-1);
    lua_pop(L, 1);
    return *this;
  }
  explicit operator bool() const { return truth_; }  // as in scripts: false for nil and false
  bool absent() const { return !present_; }
  operator Any() const { return get(); }
  Any get() const {
    if (!present_) return {};
    push();
    return Any::pop();
  }
  template <class R = void, class... A>
  R call(const A&... arguments) const {
    if (!truth_) fail("there is nothing to call here");
    push();
    return script::call<R>("a callback", arguments...);
  }
  void push() const { present_ ? pushKept(owner_, this) : lua_pushnil(L); }
  bool take(int index) {
    if (lua_isnil(L, index) && !present_) return true;
    present_ = !lua_isnil(L, index), truth_ = lua_toboolean(L, index);
    keep(owner_, this, index);
    return true;
  }
  static std::string kind() { return "anything"; }

 private:
  bool present_ = false, truth_ = false;
};

// Takes every item for which `gone` answers true out of the list on top of the stack; later ones move down.
template <class T, class F>
void removeFrom(F&& gone) {
  lua_Integer kept = 0, position = 1;
  for (; lua_rawgeti(L, -1, position) != LUA_TNIL; ++position) {
    if (gone(at<T>(-1)) || ++kept == position) lua_pop(L, 1);
    else lua_rawseti(L, -2, kept);
  }
  lua_pop(L, 1);
  while (++kept < position) lua_pushnil(L), lua_rawseti(L, -2, kept);
}

// A list that engine and scripts edit alike: one script table, read here as objects of type T.
template <class T>
class List : Kept {
 public:
  using Kept::Kept;
  void add(T* item) { insert(size() + 1, item); }
  void insert(lua_Integer position, T* item) {
    push();
    for (lua_Integer i = lua_Integer(lua_rawlen(L, -1)); i >= position; --i) lua_rawgeti(L, -1, i), lua_rawseti(L, -2, i + 1);
    script::push(item);
    lua_rawseti(L, -2, position);
    lua_pop(L, 1);
  }
  bool remove(T* item) {  // its first place; later ones move down
    bool found = false;
    push();
    const lua_Integer size = lua_Integer(lua_rawlen(L, -1));
    for (lua_Integer i = 1; i <= size; ++i) {
      lua_rawgeti(L, -1, i);
      if (!found && at<T>(-1) == item) found = true, lua_pop(L, 1);
      else if (found) lua_rawseti(L, -2, i - 1);
      else lua_pop(L, 1);
    }
    if (found) lua_pushnil(L), lua_rawseti(L, -2, size);
    lua_pop(L, 1);
    return found;
  }
  template <class F>
  void removeIf(F&& gone) {
    if (!made_) return;
    push();
    removeFrom<T>(gone);
    lua_pop(L, 1);
  }
  bool contains(T* item) const {
    bool found = false;
    each([&](T* other) { found = found || other == item; });
    return found;
  }
  void clear() { lua_newtable(L), take(-1), lua_pop(L, 1); }
  lua_Integer size() const {
    if (!made_) return 0;
    push();
    const lua_Integer size = lua_Integer(lua_rawlen(L, -1));
    lua_pop(L, 1);
    return size;
  }
  T* operator[](lua_Integer position) const {  // from 1, as in scripts; null outside
    if (!made_) return nullptr;
    Balance balance;
    push();
    lua_rawgeti(L, -1, position);
    return at<T>(-1);
  }
  // Walks the live list; an item added during the walk is reached in the same walk.
  template <class F>
  void each(F&& visit) const {
    if (!made_) return;
    const Level level("objects that hold each other without end");
    luaL_checkstack(L, LUA_MINSTACK, nullptr);
    push();
    const int list = lua_gettop(L);
    const lua_Integer most = lua_Integer(lua_rawlen(L, list)) + 100'000;
    for (lua_Integer i = 1; lua_rawgeti(L, list, i) != LUA_TNIL; ++i) {
      T* item = at<T>(-1);
      if (!item) fail("entry " + std::to_string(i) + " of a list of " + native<T>->name + " can't be " + kindAt(-1));
      if (i > most) fail("this list grows without end: each new object of " + native<T>->name + " brings another one");
      lua_pop(L, 1);
      visit(item);
    }
    lua_settop(L, list - 1);
  }
  // In place; equal items keep their order. `before` may be a script's function, and answer anything.
  template <class F>
  void sort(F&& before) {
    const std::vector<T*> items = copy();
    std::vector<T*> sorted;
    for (T* item : items) sorted.insert(std::upper_bound(sorted.begin(), sorted.end(), item, before), item);
    if (sorted == items) return;
    push();
    for (size_t i = 0; i < sorted.size(); ++i) script::push(sorted[i]), lua_rawseti(L, -2, lua_Integer(i) + 1);
    lua_pop(L, 1);
  }
  std::vector<T*> copy() const {  // for a walk that must not see changes; good until the tick ends
    std::vector<T*> items;
    each([&](T* item) { items.push_back(item); });
    return items;
  }
  void push() const {
    if (!made_) lua_newtable(L), const_cast<List*>(this)->take(-1);
    else pushKept(owner_, this);
  }
  bool take(int index) {
    if (!lua_istable(L, index) && !lua_isnil(L, index)) return false;
    made_ = lua_istable(L, index);
    keep(owner_, this, index);
    return true;
  }
  static std::string kind() { return "a list of " + native<T>->name; }

 private:
  bool made_ = false;
};

// A record that appears when it is first asked for: Record<Physics> physics{this}; if (physics) ...
// A script may take it away with nil.
template <class T>
class Record : Kept {
 public:
  using Kept::Kept;
  Record& operator=(T* record) { return record_ = record, absent_ = !record, *this; }
  explicit operator bool() const { return record_; }
  bool absent() const { return absent_; }
  void reset() { record_ = nullptr, absent_ = false; }  // a fresh one appears when it is asked for
  T* operator->() const { return ensure(); }
  T* ensure() const {
    if (absent_) fail("there is no " + native<T>->name + " here");
    if (!record_) record_ = make<T>();
    return record_;
  }
  void push() const { absent_ ? lua_pushnil(L) : script::push(ensure()); }
  bool take(int index) {
    if (!record_.take(index)) return false;
    absent_ = !record_;
    return true;
  }
  static std::string kind() { return Ref<T>::kind(); }

 private:
  mutable Ref<T> record_{owner_};
  bool absent_ = false;
};

}  // namespace script
