// How a function of the table Utils is written and called natively.
//
//   double angleDiff_(double a, double b);  // the body
//   UTILITY(angleDiff)                      // the door: utils::angleDiff(a, b) calls what stands in Utils now
//   add(UTILITIES(angleDiff));              // in utils.cpp's list: scripts reach the body with little in between
//
// The door costs some 20 ns, so that a mod's hook holds everywhere; a loop over thousands of numbers takes the body.
#pragma once

#include <initializer_list>
#include <string_view>

#include "script/script.hpp"

namespace utils {

class Utility {
 public:
  explicit Utility(const char* name) : name_(name) { all().push_back(this); }
  Utility(const Utility&) = delete;
  bool pushReplaced() const;  // the function that a script put in place of the engine's own, if there is one

  static std::vector<Utility*>& all();
  void remember();  // takes the function that stands there now for the engine's own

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

// An error in the line that called a function of Utils, for whatever that function itself called.
[[noreturn]] void refuse(const std::string& problem);
[[noreturn]] void refuse(int argument, const std::string& expected);

// Anything but a text counts as an empty one.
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
  } catch (const std::exception& problem) {  // as it is, it would pass every pcall of a routine
    refuse(problem.what());
  }
}

#define UTILITY_ENTRY(unused, function) luaL_Reg{#function, ::utils::quick<&function##_>},
#define UTILITIES(...) \
  { SCRIPT_EACH(UTILITY_ENTRY, , __VA_ARGS__) }

}  // namespace utils
