// Calls from the engine into scripts, and the one door through which every operation passes.
#pragma once

#include "script/values.hpp"

namespace script {

// What a native method answers that may let its script sleep: at once, or while the function does that lies on
// the stack below so many arguments. The script then gets what the waking side passes, or that function's results.
struct [[nodiscard]] Wait {
  int arguments = -1;
};

// Calls the function on top of the stack. `name` is for errors.
template <class R, class... A>
R call(const char* name, const A&... arguments) {
  luaL_checkstack(L, LUA_MINSTACK + int(sizeof...(A)), nullptr);
  const int function = lua_gettop(L);
  (pushValue(arguments), ...);
  if constexpr (std::is_same_v<R, Wait>) {
    return {lua_gettop(L) - function};  // it may sleep, which it can't above a native frame
  } else {
    lua_call(L, lua_gettop(L) - function, count<R>);
    if constexpr (std::is_same_v<R, Rest>) {
      Rest results = Rest::from(function);
      lua_settop(L, function - 1);
      return results;
    } else if constexpr (!std::is_void_v<R>) {
      if (!Convert<R>::is(function))
        fail(std::string(name) + " must answer " + Convert<R>::kind() + ", not " + kindAt(function));
      R result = Convert<R>::get(function);
      lua_settop(L, function - 1);
      return result;
    }
  }
}
template <class R, class T, class... A>
R callMethod(T* self, const char* name, const A&... arguments) {
  if constexpr (T::service) return call<R>(name, arguments...);
  else return call<R>(name, self, arguments...);
}

template <class R, class... A>
R Any::call(const A&... arguments) const {
  if (!*this) fail("can't call " + kind());
  push();
  return script::call<R>("a callback", arguments...);
}

// Calls a method by name: for those that only scripts define. Fails where there is none.
template <class R = void, class... A>
R invoke(const Instance* self, const char* name, const A&... arguments) {
  push(self);
  lua_getfield(L, -1, name);
  lua_remove(L, -2);
  if (lua_isnil(L, -1)) fail(kindAt(-1) + " has no " + name);
  return call<R>(name, self, arguments...);
}

// The same for whatever answers to it: an object, or a record that a mod made to look like one.
template <class R = void, class... A>
R invoke(const Any& subject, const char* name, const A&... arguments) {
  const Any method = subject[name];
  if (method.absent()) fail(subject.kind() + " has no " + name);
  method.push();
  return call<R>(name, subject, arguments...);
}

// Builds what the class's global name stands for now: a mod's subclass, where a mod put one there.
template <class T, class... A>
T* make(const A&... arguments) {
  lua_getglobal(L, native<T>->name.c_str());
  if (lua_isnil(L, -1)) fail("the global " + native<T>->name + " is gone");
  T* made = call<T*>(native<T>->name.c_str(), arguments...);
  if (!made) fail("the global " + native<T>->name + " makes nothing");
  return made;
}

// Push the function that stands for a method if a script replaced it, or if there is one at all.
bool pushReplaced(const Instance& object, int method);
bool pushReplaced(const Class& type, int method);
bool pushMethod(const Instance& object, int method);
inline bool mayBeReplaced(const Instance& object, int method) {  // what is cheap to know
  return (object.replaced | object.type->replaced) >> (method & 63) & 1;
}
inline bool isReplaced(const Instance& object, int method) {  // isReplaced(*this, update_number)
  if (!mayBeReplaced(object, method)) return false;
  const Balance balance;
  return pushReplaced(object, method);
}

// METHOD(update) virtual void update_();
// The engine and the scripts call update(); update_() is the native body, which a script may stand in for.
#define METHOD(name)                                                                      \
  static inline const int name##_number = ::script::methodNumber(#name);                  \
  template <class... A>                                                                   \
  decltype(auto) name(A&&... a) {                                                         \
    using R = std::remove_cvref_t<decltype(this->name##_(std::forward<A>(a)...))>;        \
    if (::script::mayBeReplaced(*this, name##_number)) [[unlikely]]                       \
      if (::script::pushReplaced(*this, name##_number))                                   \
        return ::script::callMethod<R>(this, #name, a...);                                \
    return static_cast<R>(this->name##_(std::forward<A>(a)...));                          \
  }

// What a HOOK answers: the script's first result, and whether there was a script at all.
struct Answer : Any {
  bool found = false;
};

// HOOK(onCollide): a method that not every object has. onCollide(...) calls it where it is there; the answer is true
// when the script answered true, and its `found` tells whether there is one.
#define HOOK(name)                                                                                    \
  static inline const int name##_number = ::script::methodNumber(#name);                              \
  template <class... A>                                                                               \
  ::script::Answer name(const A&... a) {                                                              \
    if (!::script::pushMethod(*this, name##_number)) return {};                                       \
    return {::script::callMethod<::script::Any>(this, #name, a...), true};                            \
  }

// SCRIPTED(pressed, bool): a method whose body stands in a Lua file beside the class, and what it answers.
#define SCRIPTED(name, ...)                                                                           \
  static inline const int name##_number = ::script::methodNumber(#name);                              \
  template <class... A>                                                                               \
  __VA_ARGS__ name(const A&... a) {                                                                   \
    if (!::script::pushMethod(*this, name##_number)) ::script::fail(#name " is gone");                \
    return ::script::callMethod<__VA_ARGS__>(this, #name, a...);                                      \
  }

// BASE(Object, update)(): the base's version as it stands now, with what mods hooked onto it.
#define BASE(Base, name)                                                                  \
  [this](auto&&... a) {                                                                   \
    using R = std::remove_cvref_t<decltype(this->Base::name##_(a...))>;                   \
    if (::script::pushReplaced(*::script::native<Base>, Base::name##_number))             \
      return ::script::call<R>(#name, this, a...);                                        \
    return static_cast<R>(this->Base::name##_(a...));                                     \
  }

}  // namespace script
