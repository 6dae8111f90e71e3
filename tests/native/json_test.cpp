/*
 * Tests the way from JSON text to Lua values and back. holds reads a text into the global it and
 * checks a Lua expression on it, while write evaluates an expression and turns its value into
 * text. Both empty the Lua stack when they succeed, so they can be called in a loop; errorOf turns
 * a thrown error into a text to compare.
 */
#include "script/json.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

#include <lua.hpp>

namespace {

struct Json : testing::Test {
  lua_State* state = luaL_newstate();
  Json() { luaL_openlibs(state); }
  ~Json() override { lua_close(state); }

  // What a script's expression gives, as JSON.
  std::string write(const std::string& expression, bool pretty = false) {
    // An expression that doesn't run gives Lua's error message as the result, which then shows up
    // in the failed comparison.
    if (luaL_dostring(state, ("return " + expression).c_str())) return lua_tostring(state, -1);
    const std::string text = script::toJson(state, -1, pretty);
    // A throw from toJson skips this line, so the value stays on the stack; the test of refused
    // values counts on that.
    lua_settop(state, 0);
    return text;
  }
  // Whether an expression holds for `it`, the value of a JSON text.
  bool holds(const std::string& json, const std::string& expression) {
    script::pushJson(state, json);
    lua_setglobal(state, "it");
    EXPECT_FALSE(luaL_dostring(state, ("return " + expression).c_str())) << lua_tostring(state, -1);
    const bool result = lua_toboolean(state, -1);
    lua_settop(state, 0);
    return result;
  }
  template <class Action>
  static std::string errorOf(Action action) {
    try {
      action();
      return "no error";
    } catch (const std::runtime_error& error) {
      return error.what();
    }
  }
};

}  // namespace

TEST_F(Json, ReadsWhatPeopleWrite) {
  EXPECT_TRUE(holds("\xef\xbb\xbf// a manifest\n{\"id\": \"a\", /* so far */ \"libs\": [1, 2,],}",
                    "it.id == 'a' and #it.libs == 2"));
  // Whole numbers become Lua integers even when written as 57.0 or 1e3: a float would print as
  // 1000.0.
  EXPECT_TRUE(holds("{\"a\": 57.0, \"b\": 1e3, \"c\": 0.1, \"d\": 1e300}",
                    "math.type(it.a) == 'integer' and tostring(it.b) == '1000' and it.c == 0.1 and it.d == 1e300"));
  // null leaves a gap and keeps its place, so false is still found at position 3.
  EXPECT_TRUE(holds("[1, null, false]", "it[1] == 1 and it[2] == nil and it[3] == false"));
  // Of two equal names the last one counts, and the name \"1\" stays a text and doesn't become
  // position 1.
  EXPECT_TRUE(holds("{\"a\": 1, \"a\": 2, \"1\": 3}", "it.a == 2 and it['1'] == 3 and it[1] == nil"));
  // This is 2^53 + 1, which a double can't hold, so the digits may not pass through one.
  EXPECT_TRUE(holds("9007199254740993", "it == 9007199254740993"));
}

TEST_F(Json, TellsWhereAMistakeIs) {
  // A missing comma is noticed at the next name, here after two spaces on the third line, so
  // column 3. The 100000 brackets must end in an error before they use up the native stack.
  const std::pair<std::string, const char*> cases[] = {
      {"{\n  \"id\": \"a\"\n  \"name\": 1\n}", "line 3, column 3: "},
      {"{\"a\": tru}", "line 1, column "},
      {"", "line 1, column 1: "},
      {"{} {}", "line 1, column 4: "},
      {std::string(100000, '['), "Nested too deeply."},
  };
  for (const auto& [text, expected] : cases) {
    const std::string error = errorOf([&] { script::pushJson(state, text); });
    EXPECT_NE(error.find(expected), error.npos) << error;
  }
}

TEST_F(Json, WritesTablesSoThatTheyComeBack) {
  // Names that are numbers come first and in the order of their value, so 2 stands before 10. An
  // empty table is written as a list, since nothing tells which of the two it was.
  const std::pair<const char*, const char*> cases[] = {
      {"{b = 1, a = 2.0, ['10'] = true, ['2'] = 'x\\n'}", R"({"2":"x\n","10":true,"a":2,"b":1})"},
      {"{1, 2, {3}}", "[1,2,[3]]"},
      {"{1, nil, 3}", "[1,null,3]"},
      {"{}", "[]"},
      {"{0.1, 1e300, -5, 2^40}", "[0.1,1e300,-5,1099511627776]"},
      {"'ü'", "\"ü\""},
  };
  for (const auto& [expression, json] : cases) EXPECT_EQ(write(expression), json);
  // A list of plain values stays on one line, and one that holds tables is spread out.
  EXPECT_EQ(write("{list = {1, 2}, all = {{1}, {a = 1}}}", true),
            "{\n  \"all\": [\n    [1],\n    {\n      \"a\": 1\n    }\n  ],\n  \"list\": [1, 2]\n}\n");
}

TEST_F(Json, RefusesWhatWouldBeLostAndSaysWhere) {
  // The path in a message counts as Lua does, from 1: the empty table is party[1], so the bad
  // value is in party[2].
  const std::pair<const char*, const char*> cases[] = {
      {"{party = {{}, {hp = 0/0}}}", "party[2].hp can't be written as JSON: it is not a number"},
      {"{flags = {x = math.huge}}", "flags.x can't be written as JSON: it is infinite"},
      {"{flags = {x = print}}", "flags.x can't be written as JSON: it is a function"},
      {"(function() local t = {} t.a = {b = t} return t end)()", "a.b can't be written as JSON: it holds itself"},
      {"{m = {1, 2, x = 1}}", "m can't be written as JSON: it has both positions and names (\"x\")"},
      {"{m = {[5000] = 1}}", "m can't be written as JSON: its positions go up to 5000"},
      {"{m = {[true] = 1}}", "m can't be written as JSON: true is no key"},
      {"(function() local t = {} for i = 1, 300 do t = {t} end return t end)()", "it is nested too deeply"},
  };
  for (const auto& [expression, expected] : cases) {
    const std::string error = errorOf([&] { write(expression); });
    EXPECT_NE(error.find(expected), error.npos) << error;
    // Whatever toJson pushed on its way down must be gone after the throw.
    EXPECT_EQ(lua_gettop(state), 1) << "the value alone is left";
    lua_settop(state, 0);
  }
  EXPECT_EQ(write("(function() local t = {} return {t, t} end)()"), "[[],[]]") << "twice is no circle";
}

TEST_F(Json, ReadsNumbersAtTheEndsOfTheRange) {
  // A number too small for a double becomes 0 and is no error. The last two cases are neighbours
  // in size: -2^63 is the smallest integer and stays one, while 2^63 is one more than the largest
  // and becomes a float.
  const std::pair<std::string, const char*> cases[] = {
      {"0." + std::string(400, '0') + "1", "it == 0"},
      {"1e-325", "it == 0"},
      {"-1e-99999999999", "it == 0"},
      {"5e-324", "it == 5e-324"},
      {"1.7976931348623157e308", "it == 1.7976931348623157e308"},
      {"-9223372036854775808", "it == math.mininteger"},
      {"9223372036854775808", "it == 2^63"},
  };
  for (const auto& [json, expression] : cases) EXPECT_TRUE(holds(json, expression)) << json;
  // A number too large is refused instead of becoming infinite; 400 nines make nearly 1e400.
  for (const std::string& json : {std::string("9e308"), std::string("-1e999"), std::string(400, '9')})
    EXPECT_NE(errorOf([&] { script::pushJson(state, json); }).find("too big"), std::string::npos) << json;
}
