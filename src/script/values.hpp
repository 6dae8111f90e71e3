// Values that cross between C++ and scripts.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstddef>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "script/core.hpp"

namespace script {

// How a C++ type crosses: is (would the value at the index do), get, push, and kind (for errors: "a number").
template <class T>
struct Convert;

template <class T>
void pushValue(const T& value) {
  if constexpr (std::is_array_v<T>) lua_pushstring(L, value);  // a text that stands in the code
  else if constexpr (std::derived_from<T, Instance>) push(&value);
  else if constexpr (requires { value.push(); }) value.push();
  else if constexpr (std::is_pointer_v<T> && std::derived_from<std::remove_cvref_t<std::remove_pointer_t<T>>, Instance>)
    push(value);
  else Convert<T>::push(value);
}

template <class T>
  requires std::is_arithmetic_v<T>
struct Convert<T> {  // whole numbers cross as integers, so that texts show 57 and not 57.0
  static bool is(int index) { return std::is_same_v<T, bool> || lua_isnumber(L, index); }
  static void push(T value) {
    lua_Integer whole;
    if constexpr (std::is_same_v<T, bool>) lua_pushboolean(L, value);
    else if constexpr (std::is_integral_v<T>) lua_pushinteger(L, static_cast<lua_Integer>(value));
    else if (lua_numbertointeger(value, &whole) && static_cast<T>(whole) == value) lua_pushinteger(L, whole);
    else lua_pushnumber(L, value);
  }
  static T get(int index) {
    if constexpr (std::is_same_v<T, bool>) return lua_toboolean(L, index);
    else if constexpr (std::is_integral_v<T>) {  // 1/0 is a number too
      const lua_Number value = std::floor(lua_tonumber(L, index));
      if (std::isnan(value)) return 0;
      if (value <= lua_Number(std::numeric_limits<T>::min())) return std::numeric_limits<T>::min();
      if (value >= lua_Number(std::numeric_limits<T>::max())) return std::numeric_limits<T>::max();
      return static_cast<T>(value);
    } else return static_cast<T>(lua_tonumber(L, index));
  }
  static std::string kind() { return std::is_same_v<T, bool> ? "true or false" : "a number"; }
};

template <>
struct Convert<std::string> {
  static bool is(int index) { return lua_isstring(L, index); }
  static void push(const std::string& value) { lua_pushlstring(L, value.data(), value.size()); }
  static std::string get(int index) {
    size_t length;
    lua_pushvalue(L, index);  // a number stays one where it lies
    const char* text = lua_tolstring(L, -1, &length);
    std::string result(text, length);
    lua_pop(L, 1);
    return result;
  }
  static std::string kind() { return "a text"; }
};
template <>
struct Convert<std::string_view> {
  static void push(std::string_view value) { lua_pushlstring(L, value.data(), value.size()); }
};
template <>
struct Convert<const char*> {
  static void push(const char* value) { lua_pushstring(L, value); }
};
template <>
struct Convert<std::nullptr_t> {
  static void push(std::nullptr_t) { lua_pushnil(L); }
};

template <class T>
struct Convert<std::optional<T>> {
  static bool is(int index) { return lua_isnoneornil(L, index) || Convert<T>::is(index); }
  static void push(const std::optional<T>& value) { value ? pushValue(*value) : lua_pushnil(L); }
  static std::optional<T> get(int index) {
    if (lua_isnoneornil(L, index)) return {};
    return Convert<T>::get(index);
  }
  static std::string kind() { return Convert<T>::kind() + " or nil"; }
};

// What an error asks for: a class may have a better word for its objects.
template <class T>
std::string wordFor() { return "an object of " + native<T>->name; }

template <std::derived_from<Instance> T>
struct Convert<T&> {  // an object that must be there
  static bool is(int index) { return at<T>(index); }
  static T& get(int index) { return *at<T>(index); }
  static std::string kind() { return wordFor<T>(); }
};
template <std::derived_from<Instance> T>
struct Convert<T*> {  // one that may be absent
  static bool is(int index) { return lua_isnoneornil(L, index) || at<T>(index); }
  static void push(T* value) { script::push(value); }
  static T* get(int index) { return at<T>(index); }
  static std::string kind() { return wordFor<T>() + " or nil"; }
};

// A list of one kind: positions 1, 2, 3 up to the first gap.
template <class T>
struct Convert<std::vector<T>> {
  static bool is(int index) { return lua_istable(L, index); }
  static void push(const std::vector<T>& values) {
    lua_createtable(L, int(values.size()), 0);
    lua_Integer position = 0;
    for (const auto& value : values) pushValue(static_cast<const T&>(value)), lua_rawseti(L, -2, ++position);
  }
  static std::vector<T> get(int index) {
    std::vector<T> values;
    index = lua_absindex(L, index);
    luaL_checkstack(L, 4, nullptr);
    for (lua_Integer i = 1; lua_geti(L, index, i) != LUA_TNIL; ++i) {
      if (!Convert<T>::is(-1)) fail("entry " + std::to_string(i) + " must be " + Convert<T>::kind() + ", not " + kindAt(-1));
      values.push_back(Convert<T>::get(-1));
      if (i == 10'000'000) fail("a list without end");  // its metatable answers at every position
      lua_pop(L, 1);
    }
    lua_pop(L, 1);
    return values;
  }
  static std::string kind() { return "a list"; }
};

template <class... T>
struct Convert<std::tuple<T...>> {  // several results
  static bool is(int index) { return (Convert<T>::is(index++) && ...); }
  static void push(const std::tuple<T...>& values) { std::apply([](auto&... v) { (pushValue(v), ...); }, values); }
  static std::tuple<T...> get(int index) {
    return [index]<size_t... I>(std::index_sequence<I...>) {
      return std::tuple<T...>(Convert<T>::get(index + int(I))...);
    }(std::index_sequence_for<T...>{});
  }
  static std::string kind() { return "several values"; }
};

// Any value, held for as long as this lives: a local in C++. Never a member of an object (that is Value, which the
// collector follows). Numbers, booleans and nil cost nothing to hold.
class Any {
 public:
  Any() = default;
  template <class T>  // a number, a text or an object where any value goes
    requires(std::is_arithmetic_v<T> || std::convertible_to<const T&, std::string_view> ||
             std::derived_from<std::remove_pointer_t<T>, Instance>)
  Any(const T& value) : Any(of(value)) {}
  Any(const Any& other) { *this = other; }
  Any(Any&& other) noexcept { *this = std::move(other); }
  Any& operator=(const Any& other);
  Any& operator=(Any&& other) noexcept {
    std::swap(type_, other.type_), std::swap(data_, other.data_), std::swap(integer_, other.integer_);
    return *this;
  }
  ~Any() { release(); }

  static Any at(int index);
  static Any pop() {  // takes the value on top of the stack
    Any value = at(-1);
    lua_pop(L, 1);
    return value;
  }
  template <class T>
  static Any of(const T& value) {
    pushValue(value);
    return pop();
  }
  static Any table() {
    lua_newtable(L);
    return pop();
  }
  static Any global(const char* name) {
    lua_getglobal(L, name);
    return pop();
  }
  static void setGlobal(const char* name, const Any& value) {
    value.push();
    lua_setglobal(L, name);
  }

  int type() const { return type_; }  // LUA_TNIL, LUA_TTABLE...
  bool absent() const { return type_ == LUA_TNIL; }
  bool isTable() const { return type_ == LUA_TTABLE; }
  bool isFunction() const { return type_ == LUA_TFUNCTION; }
  bool isText() const { return type_ == LUA_TSTRING; }
  bool isNumber() const { return type_ == LUA_TNUMBER; }
  explicit operator bool() const { return type_ != LUA_TNIL && !(type_ == LUA_TBOOLEAN && !data_.truth); }
  bool operator==(const Any& other) const;  // the same value, as scripts' rawequal has it
  std::string kind() const;

  void push() const;

  // The value as a T, or nothing where it is of another kind.
  template <class T>
  std::optional<T> as() const {
    if constexpr (std::is_floating_point_v<T>)  // colours and places: many a frame
      if (type_ == LUA_TNUMBER) return static_cast<T>(integer_ ? lua_Number(data_.whole) : data_.number);
    Balance balance;
    push();
    if (type_ == LUA_TNIL || !Convert<T>::is(-1)) return {};
    return Convert<T>::get(-1);
  }
  template <class T>
  T as(const T& otherwise) const {
    return as<T>().value_or(otherwise);
  }
  template <class T>
  T* object() const {
    if (type_ != LUA_TTABLE) return nullptr;
    Balance balance;
    push();
    return script::at<T>(-1);
  }
  template <class T>
  T& need() const {  // an object that must be there
    if (T* found = object<T>()) return *found;
    fail("an object of " + native<T>->name + " is needed here, not " + kind());
  }

  // Fields of a table or an object, through its metatable as in a script.
  template <class K>
  Any operator[](const K& key) const {
    if (type_ != LUA_TTABLE && type_ != LUA_TSTRING) fail("can't read a field of " + kind());
    push();
    pushValue(key);
    lua_gettable(L, -2);
    lua_remove(L, -2);
    return pop();
  }
  template <class T, class K>
  T get(const K& key, const T& otherwise) const {
    return (*this)[key].template as<T>(otherwise);
  }
  template <class K, class V>
  void set(const K& key, const V& value) const {
    if (type_ != LUA_TTABLE) fail("can't write a field of " + kind());
    push();
    pushValue(key);
    pushValue(value);
    lua_settable(L, -3);
    lua_pop(L, 1);
  }
  lua_Integer size() const;  // the length of a list
  template <class V>
  void append(const V& value) const {
    set(size() + 1, value);
  }
  // Own fields in the order of `pairs` (metatables obeyed); `visit` may return false to stop.
  template <class F>
  void each(F&& visit) const;

  template <class R = void, class... A>
  R call(const A&... arguments) const;  // in door.hpp

 private:
  void release();

  int type_ = LUA_TNIL;
  union {
    bool truth;
    lua_Integer whole;
    lua_Number number;
    int reference;
  } data_{};
  bool integer_ = false;
};

template <>
struct Convert<Any> {
  static bool is(int) { return true; }
  static void push(const Any& value) { value.push(); }
  static Any get(int index) { return Any::at(index); }
  static std::string kind() { return "anything"; }
};

// All remaining arguments, or any number of results.
struct Rest : std::vector<Any> {
  using std::vector<Any>::vector;
  static Rest from(int index) {
    Rest rest;
    for (; index <= lua_gettop(L); ++index) rest.push_back(Any::at(index));
    return rest;
  }
  Any first() const { return empty() ? Any() : front(); }
  void push() const {
    luaL_checkstack(L, int(size()) + LUA_MINSTACK, nullptr);
    for (const Any& value : *this) value.push();
  }
};

template <class R>
constexpr int count = std::is_void_v<R> ? 0 : 1;
template <>
inline constexpr int count<Rest> = LUA_MULTRET;
template <class... T>
constexpr int count<std::tuple<T...>> = sizeof...(T);

template <class F>
void Any::each(F&& visit) const {
  if (type_ != LUA_TTABLE) fail("can't walk over " + kind());
  Balance balance;
  luaL_checkstack(L, LUA_MINSTACK, nullptr);
  lua_getglobal(L, "pairs");
  push();
  lua_call(L, 1, 3);
  const int step = lua_gettop(L) - 2;
  for (;;) {
    lua_pushvalue(L, step), lua_pushvalue(L, step + 1), lua_pushvalue(L, step + 2);
    lua_call(L, 2, 2);
    if (lua_isnil(L, -2)) return;
    const Any value = pop(), key = Any::at(-1);
    lua_replace(L, step + 2);
    if constexpr (std::is_same_v<decltype(visit(key, value)), bool>) {
      if (!visit(key, value)) return;
    } else visit(key, value);
  }
}

// A variable that scripts and the engine share: one home, plain in C++, a global in scripts.
//   inline script::Global<double> DT{"DT", 1.0 / 30};
struct GlobalBase {
  explicit GlobalBase(const char* name);
  virtual void push() const = 0;
  virtual bool take(int index) = 0;
  virtual std::string kind() const = 0;
  virtual void reset() = 0;
  const char* name;
  GlobalBase(const GlobalBase&) = delete;

 protected:
  ~GlobalBase() = default;
};
template <class T>
class Global final : public GlobalBase {
 public:
  Global(const char* name, T initial) : GlobalBase(name), value_(initial), initial_(initial) {}
  operator const T&() const { return value_; }
  const T& operator*() const { return value_; }
  T operator=(T value) { return value_ = value; }
  T operator+=(T value) { return value_ += value; }
  T operator-=(T value) { return value_ -= value; }
  T operator*=(T value) { return value_ *= value; }
  void push() const override { pushValue(value_); }
  bool take(int index) override { return Convert<T>::is(index) && (value_ = Convert<T>::get(index), true); }
  std::string kind() const override { return Convert<T>::kind(); }
  void reset() override { value_ = initial_; }

 private:
  T value_, initial_;
};

}  // namespace script
