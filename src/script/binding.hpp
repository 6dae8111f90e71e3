// Native members under the names that scripts use.
//
//   SCRIPT_CLASS(Character, Object) {
//     METHODS(Character, setFacing, update)
//     FIELDS(Character, facing, actor)
//   }
//
// stands at the end of character.cpp; the program finds it by itself, bases before what derives from them.
#pragma once

#include "script/members.hpp"

namespace script {

// Takes a pointer to a method apart, so that callNative() can fetch each argument by its type.
template <class F>
struct Signature;
template <class C, class R, class... A>
struct Signature<R (C::*)(A...)> {
  // Native objects cross by reference, as the script's object is the one meant. Other types cross
  // as plain values, without const or reference.
  template <class V>
  using Crossing = std::conditional_t<std::derived_from<V, Instance>, V&, V>;
  using Result = R;
  using Arguments = std::tuple<Crossing<std::remove_cvref_t<A>>...>;
  static constexpr size_t size = sizeof...(A);
};
template <class C, class R, class... A>
struct Signature<R (C::*)(A...) const> : Signature<R (C::*)(A...)> {};

// `index` is the place on the stack, `number` the one a script's author would count; they differ
// by one where self comes first. A Rest takes everything from `index` on and can't fail.
template <class T>
T argument(int index, int number) {
  if constexpr (std::is_same_v<T, Rest>) return Rest::from(index);
  else {
    if (!Convert<T>::is(index)) failForArgument(index, number, Convert<T>::kind());
    return Convert<T>::get(index);
  }
}

template <class Arguments>
constexpr bool takesRest = false;
// The condition keeps out the empty list, for which sizeof...(A) - 1 would wrap around.
template <class... A>
  requires(sizeof...(A) > 0)
constexpr bool takesRest<std::tuple<A...>> =
    std::is_same_v<std::tuple_element_t<sizeof...(A) - 1, std::tuple<A...>>, Rest>;

// Calls with as many arguments as the script gave, so that the C++ defaults hold for the rest.
template <class T, auto Method, class Call, size_t Count>
int callNative(T& self, int given) {
  using S = Signature<decltype(Method)>;
  // A service is called without self, so its arguments start at 1; other methods have self there.
  constexpr int first = T::service ? 1 : 2;
  if constexpr (Count > 0 && !takesRest<typename S::Arguments>) {
    // Asks whether the call would compile with one argument fewer, which is so when the last one
    // has a default. For (int a, int b = 3) and one given argument, Count goes from 2 to 1 and C++
    // fills in b. With none given, it stops at 1, and the missing a is reported as nil.
    constexpr bool has_default = []<size_t... I>(std::index_sequence<I...>) {
      return std::is_invocable_v<Call, T&, std::tuple_element_t<I, typename S::Arguments>...>;
    }(std::make_index_sequence<Count - 1>{});
    if constexpr (has_default)
      if (given < static_cast<int>(Count)) return callNative<T, Method, Call, Count - 1>(self, given);
  }
  // With a Rest, nothing may be cut off the end; only missing fixed arguments are filled with nil.
  // Otherwise the stack is set to the exact count, which also drops surplus arguments.
  if constexpr (takesRest<typename S::Arguments>) {
    if (given < static_cast<int>(Count) - 1) lua_settop(L, first + Count - 2);
  } else lua_settop(L, first + Count - 1);  // what wasn't given is nil
  return [&]<size_t... I>(std::index_sequence<I...>) {
    const auto call = [&]() -> decltype(auto) {
      return Call{}(self, argument<std::tuple_element_t<I, typename S::Arguments>>(I + first, I + 1)...);
    };
    using Result = std::remove_cvref_t<typename S::Result>;
    // Zero and above count the results on the stack. A Wait comes back as a negative number, -2 -
    // arguments: 0 becomes -2 and 3 becomes -5. enter() turns it back.
    if constexpr (std::is_void_v<Result>) return call(), 0;
    else if constexpr (std::is_same_v<Result, Wait>) return -2 - call().arguments;
    else if constexpr (std::is_same_v<Result, Rest>) {
      const Rest results = call();
      return pushValue(results), static_cast<int>(results.size());
    } else return pushValue(call()), count<Result>;
  }(std::make_index_sequence<Count>{});
}

int enter(lua_State* thread, int (*body)(int given));

template <class T, auto Method, class Call>
int bound(lua_State* thread) {
  // The lambda captures nothing, so it passes as a plain function pointer. Self isn't counted
  // among the given arguments.
  return enter(thread, [](int given) {
    T* self = T::service ? only<T> : at<T>(1);
    if (!self) fail("this is a method of " + native<T>->name + ", called on " + kindAt(1) +
                    (lua_istable(L, 1) ? "" : ": is self missing, or a dot where a colon belongs?"));
    return callNative<T, Method, Call, Signature<decltype(Method)>::size>(*self, given - !T::service);
  });
}

// A type with take() decides itself what it accepts; the others go through Convert.
template <class V>
constexpr bool refers = requires(V& v) { v.take(1); };
template <class V>
void getMember(const void* member) {
  pushValue(*static_cast<const V*>(member));
}
template <class V>
bool setMember(void* member, int index) {
  // A value of the wrong kind gives false and leaves the member alone; the caller raises the
  // error, as it knows the names.
  if constexpr (refers<V>) return static_cast<V*>(member)->take(index);
  else return Convert<V>::is(index) && (*static_cast<V*>(member) = Convert<V>::get(index), true);
}
template <class V>
std::string expected() {
  if constexpr (refers<V>) return V::kind();
  else return Convert<V>::kind();
}

Class& define(const char* name, Class* base, Instance* (*create)());
void addMethod(Class&, const char* name, int number, lua_CFunction);
void addField(Class&, const char* name, Field);

// A native class on its way into the scripts' world.
struct Registration {
  // Runs while static objects are built, before there is a Lua state, so it just stores pointers.
  // `self` and `base` are addresses of class pointers because these are filled later, by
  // registerClasses().
  Registration(const char* name, Class** self, Class** base, Instance* (*create)(), void (*members)(),
               void (*finish)());
  const char* name;
  Class **self, **base;
  Instance* (*create)();
  void (*members)();
  void (*finish)();
};

template <class T>
void finishClass() {
  if constexpr (T::service) {  // the global is then the one object
    only<T> = make<T>();
    push(only<T>);
    // A second reference, in the registry, keeps the service alive even if a script overwrites the
    // global.
    lua_pushvalue(L, -1);
    luaL_ref(L, LUA_REGISTRYINDEX);
    lua_setglobal(L, native<T>->name.c_str());
  }
}
struct NoBase {};
template <class T>
Class** classOf() {
  if constexpr (std::is_same_v<T, NoBase>) return nullptr;
  else return &native<T>;
}

// Picks the base: (Object, NoBase) gives Object, and without a base NoBase is all there is.
#define SCRIPT_FIRST(a, ...) a
// Ends in the head of add(), so the braces after the macro become its body.
#define SCRIPT_CLASS(T, ...)                                                                                     \
  template <class>                                                                                               \
  struct ScriptMembers;                                                                                          \
  template <>                                                                                                    \
  struct ScriptMembers<T> {                                                                                      \
    static void add();                                                                                           \
  };                                                                                                             \
  static const ::script::Registration registration_of_##T{                                                       \
      #T, ::script::classOf<T>(), ::script::classOf<SCRIPT_FIRST(__VA_ARGS__ __VA_OPT__(,)::script::NoBase)>(),  \
      []() -> ::script::Instance* { return new T; }, &ScriptMembers<T>::add, &::script::finishClass<T>};         \
  void ScriptMembers<T>::add()

#define SCRIPT_PARENS ()
// A macro can't expand itself, so a list is walked by scanning the text again and again. Four
// levels of four give 256 innermost scans, and each scan can take one more name.
#define SCRIPT_REPEAT(...) SCRIPT_REPEAT4(SCRIPT_REPEAT4(SCRIPT_REPEAT4(SCRIPT_REPEAT4(__VA_ARGS__))))
#define SCRIPT_REPEAT4(...) SCRIPT_REPEAT3(SCRIPT_REPEAT3(SCRIPT_REPEAT3(SCRIPT_REPEAT3(__VA_ARGS__))))
#define SCRIPT_REPEAT3(...) SCRIPT_REPEAT2(SCRIPT_REPEAT2(SCRIPT_REPEAT2(SCRIPT_REPEAT2(__VA_ARGS__))))
#define SCRIPT_REPEAT2(...) SCRIPT_REPEAT1(SCRIPT_REPEAT1(SCRIPT_REPEAT1(SCRIPT_REPEAT1(__VA_ARGS__))))
#define SCRIPT_REPEAT1(...) __VA_ARGS__
#define SCRIPT_EACH(m, T, ...) __VA_OPT__(SCRIPT_REPEAT(SCRIPT_NEXT(m, T, __VA_ARGS__)))
// SCRIPT_PARENS holds the parentheses back until the next scan. If they stood here directly,
// SCRIPT_AGAIN would expand within SCRIPT_NEXT, where the preprocessor refuses to expand it once
// more.
#define SCRIPT_NEXT(m, T, x, ...) m(T, x) __VA_OPT__(SCRIPT_AGAIN SCRIPT_PARENS(m, T, __VA_ARGS__))
#define SCRIPT_AGAIN() SCRIPT_NEXT

// A script's `name` is `name_` in C++. The call is written out, not made through the pointer, so
// that default arguments hold; T:: makes it skip virtual dispatch. The requires clause lets
// callNative() test for defaults without a compile error.
#define SCRIPT_METHOD(T, name)                                                                  \
  ::script::addMethod(*::script::native<T>, #name, T::name##_number,                            \
                      &::script::bound<T, &T::name##_, decltype([](T & self, auto&&... a)       \
                          -> decltype(auto)                                                     \
                          requires requires { self.T::name##_(std::forward<decltype(a)>(a)...); } \
                          { return self.T::name##_(std::forward<decltype(a)>(a)...); })>);
// The address is found through the object at each access, so one Field serves all objects of the
// class.
#define SCRIPT_FIELD(T, name)                                                                   \
  ::script::addField(*::script::native<T>, #name, {                                             \
      [](::script::Instance& object) -> void* { return &static_cast<T&>(object).name; },        \
      ::script::getMember<decltype(T::name)>, ::script::setMember<decltype(T::name)>,           \
      ::script::expected<decltype(T::name)>});
#define SCRIPT_HOOK(T, name) \
  ::script::addMethod(*::script::native<T>, #name, T::name##_number, [](lua_State*) { return 0; });
#define METHODS(T, ...) SCRIPT_EACH(SCRIPT_METHOD, T, __VA_ARGS__)
#define HOOKS(T, ...) SCRIPT_EACH(SCRIPT_HOOK, T, __VA_ARGS__)  // there for `super` too, but empty
#define FIELDS(T, ...) SCRIPT_EACH(SCRIPT_FIELD, T, __VA_ARGS__)

}  // namespace script
