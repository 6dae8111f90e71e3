// How the functions of the table Utils are written in C++, and called from there.
//
//   double angleDiff_(double a, double b);  // the native body
//   UTILITY(angleDiff)                      // generates utils::angleDiff(a, b), which dispatches
//   add(UTILITIES(angleDiff));              // in utils.cpp: makes the body Utils.angleDiff for scripts
//
// utils::angleDiff calls the function that a mod put in the place of Utils.angleDiff, or else the body. That test takes
// some 20 ns, so loops over thousands of numbers call the body.
#pragma once

#include <initializer_list>
#include <string_view>

#include "script/script.hpp"

namespace utils {

class Utility {
 public:
  explicit Utility(const char* name) : name_(name) { all().push_back(this); }
  Utility(const Utility&) = delete;
  bool pushReplaced() const;  // pushes the function that replaces the engine's own; false if there is none

  static std::vector<Utility*>& all();
  void remember();  // the function that is in Utils now is the engine's own

 private:
  const char* name_;
  const void* own_ = nullptr;
};

#define UTILITY(function)                                                        \
  inline ::utils::Utility function##_utility{#function};                         \
  template <class... A>                                                          \
  auto function(A&&... a) {                                                      \
    using R = std::remove_cvref_t<decltype(function##_(std::forward<A>(a)...))>; \
    if (function##_utility.pushReplaced()) [[unlikely]]                          \
      return ::script::call<R>(#function, a...);                                 \
    return static_cast<R>(function##_(std::forward<A>(a)...));                   \
  }

// Calls a function of Utils that is written in Lua: call<std::string>("dump", value).
void pushFunction(const char* name);
template <class R = void, class... A>
R call(const char* name, const A&... arguments) {
  pushFunction(name);
  return script::call<R>(name, arguments...);
}

void add(std::initializer_list<luaL_Reg> functions);

// Raises an error that names the line which called the function of Utils, however deep in it the problem was found.
[[noreturn]] void refuse(const std::string& problem);
[[noreturn]] void refuse(int argument, const std::string& expected);

// The type of a text argument for which any other value counts as an empty text.
struct Word : std::string_view {
  using std::string_view::string_view;
  Word(const std::string& text) : std::string_view(text) {}
};

template <class T>
T take(int index) {
  using script::L;
  if constexpr (std::is_same_v<T, double>) {
    int is_number;
    const double value = lua_tonumberx(L, index, &is_number);
    if (!is_number) [[unlikely]]
      refuse(index, "a number");
    return value;
  } else if constexpr (std::is_same_v<T, std::optional<double>>) {
    if (!lua_toboolean(L, index)) return {};  // false too, as in `wanted and 5`
    return take<double>(index);
  } else if constexpr (std::is_same_v<T, std::string_view> || std::is_same_v<T, Word>) {
    size_t length;
    if (!lua_isstring(L, index)) {
      if constexpr (std::is_same_v<T, Word>) return {};
      refuse(index, "a text");
    }
    const char* text = lua_tolstring(L, index, &length);
    return {text, length};
  } else {
    if (!script::Convert<T>::is(index) && !script::takeFalseAsNil(index, &script::Convert<T>::is)) [[unlikely]]
      refuse(index, script::Convert<T>::kind());
    return script::Convert<T>::get(index);
  }
}

using script::Running;

template <class F>
struct Signature;
template <class R, class... A>
struct Signature<R (*)(A...)> {
  using Result = R;
  using Arguments = std::tuple<std::remove_cvref_t<A>...>;
};

template <auto body>
int quick(lua_State* thread) {
  using S = Signature<decltype(body)>;
  const Running running(thread);
  const auto run = []<size_t... I>(std::index_sequence<I...>) {
    return body(take<std::tuple_element_t<I, typename S::Arguments>>(I + 1)...);
  };
  constexpr std::make_index_sequence<std::tuple_size_v<typename S::Arguments>> all;
  try {
    if constexpr (std::is_void_v<typename S::Result>) {
      run(all);
      return 0;
    } else {
      script::pushValue(run(all));
      return script::count<typename S::Result>;
    }
  } catch (const std::exception& problem) {  // pcall doesn't catch C++ exceptions in a coroutine
    refuse(problem.what());
  }
}

#define UTILITY_ENTRY(unused, function) luaL_Reg{#function, ::utils::quick<&function##_>},
#define UTILITIES(...) \
  { SCRIPT_EACH(UTILITY_ENTRY, , __VA_ARGS__) }

}  // namespace utils
