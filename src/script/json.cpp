/*
 * Turns JSON text into plain values and Lua values, and Lua values into JSON text. On the way in,
 * a streaming reader reports what it meets to a builder, which keeps unfinished lists and records
 * on a stack and hands each finished one to its parent; the result can then be copied onto a Lua
 * stack. On the way out, a recursive writer walks the value on top of the Lua stack and tracks the
 * path to it for error messages. Both directions report bad input as std::runtime_error.
 */
#include "script/json.hpp"

#include <fmt/format.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <stdexcept>
#include <vector>

#include <lua.hpp>

#include "script/core.hpp"

using platform::Plain;

namespace script {
namespace {

// Both directions accept 200 levels and refuse the 201st: the builder counts after pushing a
// container, the writer before.
constexpr int deepest = 200;     // scripts and the reader would run out of stack further down
constexpr int most_gaps = 1000;  // in a list that is nearly empty, such as the numbers of the chests that are open

// --- reading ---------------------------------------------------------------------------------------------------

// Builds the value from what the reader meets. False ends the reading.
class Builder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, Builder> {
 public:
  bool Null() { return add({}); }
  bool Bool(bool flag) { return add(flag); }
  // The library's own reading of very small numbers leaves its tables.
  bool RawNumber(const char* text, unsigned size, bool) {
    const char* const end = text + size;
    int64_t whole;
    // The whole text must be consumed to count as an integer: "57" does, "57.0" stops at the dot,
    // and a number beyond 64 bits reports an error. The last two go on as doubles.
    if (const auto [stop, error] = std::from_chars(text, end, whole); error == std::errc() && stop == end)
      return add(whole);
    double number = 0;  // and stays so where it is too small to be told from 0
    const bool in_range = std::from_chars(text, end, number).ec == std::errc();
    // from_chars reports the same error for too big and too small, and strtod tells them apart:
    // 1e400 gives infinity and is refused, 1e-400 goes on as 0.
    if (!in_range && std::isinf(std::strtod(std::string(text, size).c_str(), nullptr)))
      return refuse("Number too big to be stored in double.");
    // Below 2^53 a double holds whole numbers exactly, so 1e3 becomes the integer 1000, while
    // 1e300 stays a double.
    const bool is_whole = std::abs(number) < 0x1p53 && std::floor(number) == number;  // as 57.0 and 1e3 are
    return is_whole ? add(static_cast<int64_t>(number)) : add(number);
  }
  bool String(const char* text, unsigned size, bool) { return add(std::string(text, size)); }
  bool Key(const char* text, unsigned size, bool) {
    // A key waits here until its value is complete. In {"a":{"b":1}} both names wait at once; the
    // 1 takes "b", and closing the inner record takes "a".
    keys_.emplace_back(text, size);
    return true;
  }
  bool StartObject() { return open(Plain::Record()); }
  bool StartArray() { return open(Plain::List()); }
  bool EndObject(unsigned) { return close(); }
  bool EndArray(unsigned) { return close(); }

  Plain result;
  const char* refusal = nullptr;  // why it ended the reading

 private:
  bool refuse(const char* reason) {
    refusal = reason;
    return false;
  }
  bool open(Plain value) {
    open_.push_back(std::move(value));
    return open_.size() <= deepest || refuse("Nested too deeply.");
  }
  bool close() {
    // The container must leave the stack before add runs, or it would be added to itself instead
    // of its parent.
    Plain done = std::move(open_.back());
    open_.pop_back();
    return add(std::move(done));
  }
  // Puts a finished value into the innermost open container, or makes it the result when none is
  // open. Repeated keys are kept in order here; when pushPlain sets them in a table, the last one
  // wins.
  bool add(Plain value) {
    if (open_.empty()) {
      result = std::move(value);
    } else if (auto* list = open_.back().as<Plain::List>()) {
      list->push_back(std::move(value));
    } else {
      open_.back().as<Plain::Record>()->emplace_back(std::move(keys_.back()), std::move(value));
      keys_.pop_back();
    }
    return true;
  }

  std::vector<Plain> open_;
  std::vector<std::string> keys_;
};

std::string place(std::string_view text, size_t offset) {
  const std::string_view before = text.substr(0, offset);
  // Where rfind finds nothing it returns npos, the largest size_t, and adding 1 wraps it to 0.
  const size_t line_start = before.rfind('\n') + 1;  // 0 in the first line
  return fmt::format("line {}, column {}", std::count(before.begin(), before.end(), '\n') + 1, offset - line_start + 1);
}

// --- writing ---------------------------------------------------------------------------------------------------

// A step on the way to a value: a field's name or else a position.
struct Step {
  // Null for a position. Otherwise it points into the names that table() holds, which outlive the
  // step.
  const std::string* name;
  lua_Integer position;
};

// "2" comes before "10".
bool comesBefore(const std::string& a, const std::string& b) {
  const auto number = [](const std::string& text) {
    int64_t value;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Texts that aren't wholly a number count as the largest one, so they follow the numbers and
    // are ordered among themselves as text. "02" and "2" tie as numbers, and the text comparison
    // settles it.
    return error == std::errc() && end == text.data() + text.size() ? value : std::numeric_limits<int64_t>::max();
  };
  const int64_t first = number(a), second = number(b);
  return first != second ? first < second : a < b;
}

// Serves one write: the buffer isn't cleared, and a refusal leaves path_ and open_ as they were.
template <class Out>
class Writer {
 public:
  explicit Writer(lua_State* state) : state_(state) {
    if constexpr (pretty) out_.SetIndent(' ', 2);
  }

  std::string write(int index) {
    // The copy puts the value on top, where value() expects it, whatever `index` was.
    lua_pushvalue(state_, index);
    value();
    lua_pop(state_, 1);
    return {buffer_.GetString(), buffer_.GetSize()};
  }

 private:
  static constexpr bool pretty = std::is_same_v<Out, rapidjson::PrettyWriter<rapidjson::StringBuffer>>;

  [[noreturn]] void refuse(const std::string& reason) {
    std::string name;
    // Steps "chests", 3 and "id" become "chests[3].id".
    for (const Step& step : path_) {
      if (step.name)
        name += (name.empty() ? "" : ".") + *step.name;
      else
        name += fmt::format("[{}]", step.position);
    }
    throw std::runtime_error(fmt::format("{} can't be written as JSON: {}", name.empty() ? "this" : name, reason));
  }

  // Writes what lies on top of the stack, and leaves it there.
  void value() {
    switch (lua_type(state_, -1)) {
      case LUA_TNIL:
        out_.Null();
        return;
      case LUA_TBOOLEAN:
        out_.Bool(lua_toboolean(state_, -1));
        return;
      case LUA_TNUMBER:
        number();
        return;
      case LUA_TSTRING:
        text();
        return;
      case LUA_TTABLE:
        table();
        return;
      default:
        refuse(fmt::format("it is a {}", luaL_typename(state_, -1)));
    }
  }

  void number() {
    lua_Integer whole;
    const lua_Number number = lua_tonumber(state_, -1);
    // Floats with a whole value are written as integers, 3.0 as 3. The conversion cuts off
    // fractions, so 2.5 gives 2, and comparing back sends it on to Double. JSON has no form for
    // infinity or NaN.
    if (lua_isinteger(state_, -1))
      out_.Int64(lua_tointeger(state_, -1));
    else if (lua_numbertointeger(number, &whole) && static_cast<lua_Number>(whole) == number)
      out_.Int64(whole);
    else if (std::isfinite(number))
      out_.Double(number);
    else
      refuse(std::isnan(number) ? "it is not a number (0/0)" : "it is infinite");
  }

  void text() {
    size_t size;
    const char* text = lua_tolstring(state_, -1, &size);
    out_.String(text, static_cast<unsigned>(size));
  }

  void table() {
    // Taken before spellOut puts a fresh table in the object's place: a copy has a new address
    // each time, and a cycle through the object would go unnoticed.
    const void* self = lua_topointer(state_, -1);
    // instanceAt takes no state, so it is asked only when this state is the running one; elsewhere
    // a table counts as plain.
    if (const Instance* object = state_ == L ? instanceAt(-1) : nullptr) {
      if (!object->type->record) refuse(fmt::format("it is an object ({}); keep its id instead", kindAt(-1)));
      spellOut(*object->type);
    }
    // open_ holds just the tables around this one, so a table that appears twice side by side is
    // written twice, and only one inside itself is refused.
    if (std::find(open_.begin(), open_.end(), self) != open_.end()) refuse("it holds itself");
    if (open_.size() == deepest) refuse("it is nested too deeply");
    luaL_checkstack(state_, 4, nullptr);
    open_.push_back(self);

    std::vector<std::string> names;
    lua_Integer positions = 0, last = 0;
    bool simple = true;  // then a list stays on one line
    for (lua_pushnil(state_); lua_next(state_, -2); lua_pop(state_, 1)) {
      simple = simple && !lua_istable(state_, -1);
      // The type is checked first because lua_tolstring would turn a number key into a text in
      // place and confuse lua_next. The refusal below uses luaL_tolstring, which pushes a separate
      // text.
      if (lua_type(state_, -2) == LUA_TSTRING) {
        size_t size;
        const char* name = lua_tolstring(state_, -2, &size);
        names.emplace_back(name, size);
      } else if (lua_isinteger(state_, -2) && lua_tointeger(state_, -2) > 0) {
        ++positions;
        last = std::max(last, lua_tointeger(state_, -2));
      } else {
        refuse(fmt::format("{} is no key for it: use texts, or positions from 1", luaL_tolstring(state_, -2, nullptr)));
      }
    }
    if (positions && !names.empty()) {
      refuse(fmt::format("it has both positions and names (\"{}\"): use one of them", names.front()));
    }
    // The left side is the number of gaps. A lone entry at 1002 leaves 1001 and passes; at 1003 it
    // leaves 1002, more than 1 + 1000, and is refused rather than written as a long run of nulls.
    if (last - positions > positions + most_gaps)
      refuse(fmt::format("its positions go up to {}, with most of them empty: use texts as keys", last));
    // An empty table has no names and so becomes [], even if it was read from {}.
    names.empty() ? list(last, simple) : record(names);
    open_.pop_back();
  }

  // Puts a plain table with the same fields in the place of the record on top of the stack.
  void spellOut(const Class& type) {
    luaL_checkstack(state_, 4, nullptr);
    lua_newtable(state_);
    // Two passes are needed: lua_getfield honours metamethods and so can reach native fields,
    // while lua_next below sees just the entries stored in the table itself. Those come second and
    // win where names coincide.
    for (const char* name : type.body->order) {
      lua_getfield(state_, -2, name);
      lua_setfield(state_, -2, name);
    }
    for (lua_pushnil(state_); lua_next(state_, -3); lua_pop(state_, 1)) {
      if (lua_islightuserdata(state_, -2)) continue;  // the bridge's own
      // Copies key and value, since lua_rawset pops both and lua_next still needs the key.
      lua_pushvalue(state_, -2);
      lua_pushvalue(state_, -2);
      lua_rawset(state_, -5);
    }
    lua_replace(state_, -2);
  }

  void list(lua_Integer size, bool simple) {
    out_.StartArray();
    // Set after StartArray, so that the bracket itself is placed in the outer format, and reset
    // after EndArray, which reads it too. A simple list holds no tables, so nothing nested sees
    // the single-line format.
    if constexpr (pretty) out_.SetFormatOptions(simple ? rapidjson::kFormatSingleLineArray : rapidjson::kFormatDefault);
    for (lua_Integer position = 1; position <= size; ++position) {
      // A gap reads as nil and is written as null, which keeps later entries at their positions.
      lua_rawgeti(state_, -1, position);
      member({nullptr, position});
    }
    out_.EndArray();
    if constexpr (pretty) out_.SetFormatOptions(rapidjson::kFormatDefault);
  }

  void record(std::vector<std::string>& names) {
    // lua_next promises no order; sorting gives the same text for the same content. It must come
    // before the steps take pointers to the names.
    std::sort(names.begin(), names.end(), comesBefore);
    out_.StartObject();
    for (const std::string& name : names) {
      out_.Key(name.data(), static_cast<unsigned>(name.size()));
      lua_pushlstring(state_, name.data(), name.size());
      lua_rawget(state_, -2);
      member({&name, 0});
    }
    out_.EndObject();
  }

  // Expects the member's value on top of the stack and removes it, so the container is on top
  // again for the next one.
  void member(Step step) {
    path_.push_back(step);
    value();
    path_.pop_back();
    lua_pop(state_, 1);
  }

  lua_State* state_;
  rapidjson::StringBuffer buffer_;
  // Must stay below buffer_, which it is built on.
  Out out_{buffer_};
  std::vector<const void*> open_;
  std::vector<Step> path_;
};

}  // namespace

Plain parseJson(std::string_view text) {
  if (text.starts_with("\xef\xbb\xbf")) text.remove_prefix(3);  // some editors put a mark there
  // The iterative flag keeps nesting off the call stack, and numbers passed as strings arrive in
  // RawNumber.
  constexpr unsigned flags = rapidjson::kParseIterativeFlag | rapidjson::kParseCommentsFlag |
                             rapidjson::kParseTrailingCommasFlag | rapidjson::kParseNumbersAsStringsFlag;
  rapidjson::MemoryStream bytes(text.data(), text.size());
  Builder builder;
  rapidjson::Reader reader;
  const rapidjson::ParseResult result = reader.Parse<flags>(bytes, builder);
  if (result) return std::move(builder.result);
  // When the builder ends the reading, the library knows only that it was stopped, so the
  // builder's own reason goes first.
  const char* reason = builder.refusal ? builder.refusal : rapidjson::GetParseError_En(result.Code());
  throw std::runtime_error(fmt::format("{}: {}", place(text, result.Offset()), reason));
}

// Pushes one value, calling itself for nested ones; the stack is therefore checked at each level.
void pushPlain(lua_State* state, const Plain& value) {
  luaL_checkstack(state, 4, nullptr);
  if (const auto* flag = value.as<bool>()) {
    lua_pushboolean(state, *flag);
  } else if (const auto* whole = value.as<int64_t>()) {
    lua_pushinteger(state, *whole);
  } else if (const auto* number = value.as<double>()) {
    lua_pushnumber(state, *number);
  } else if (const auto* text = value.as<std::string>()) {
    lua_pushlstring(state, text->data(), text->size());
  } else if (const auto* list = value.as<Plain::List>()) {
    lua_createtable(state, static_cast<int>(list->size()), 0);
    for (size_t at = 0; at < list->size(); ++at) {
      pushPlain(state, (*list)[at]);
      // A null sets nil: a gap in a list, an absent field in a record.
      lua_rawseti(state, -2, static_cast<lua_Integer>(at) + 1);
    }
  } else if (const auto* record = value.as<Plain::Record>()) {
    lua_createtable(state, 0, static_cast<int>(record->size()));
    for (const auto& [key, field] : *record) {
      lua_pushlstring(state, key.data(), key.size());
      pushPlain(state, field);
      lua_rawset(state, -3);
    }
  } else {
    lua_pushnil(state);
  }
}

// Parsing finishes before anything is pushed, so bad text leaves the stack as it was.
void pushJson(lua_State* state, std::string_view text) { pushPlain(state, parseJson(text)); }

std::string toJson(lua_State* state, int index, bool pretty) {
  const int top = lua_gettop(state);
  try {
    if (pretty) return Writer<rapidjson::PrettyWriter<rapidjson::StringBuffer>>(state).write(index) + "\n";
    return Writer<rapidjson::Writer<rapidjson::StringBuffer>>(state).write(index);
  } catch (...) {
    // A refusal can come from deep inside, with half-walked tables and keys still on the stack.
    lua_settop(state, top);
    throw;
  }
}

}  // namespace script
