// The bridge: what scripts and native classes see of each other.
#include <gtest/gtest.h>

#include "scripts.hpp"

using script::L;

namespace {

// The base class of these tests. The bodies carry an underscore, as in move_, while native code
// calls the plain name, as in move. That call goes by way of the scripts, so hooks and overriding
// methods are reached from C++ as well.
class Thing : public script::Instance {
  SCRIPT_MEMBERS(Thing)

 public:
  FIELD(double, x) = 0;
  FIELD(double, y) = 0;
  FIELD(double, speed) = 0;
  FIELD(bool, active) = true;
  // Fields that can hold other objects or script values are given their owner, unlike the numbers
  // and texts.
  FIELD(script::Ref<Thing>, parent){this};
  FIELD(script::List<Thing>, children){this};
  FIELD(script::Value, after_move){this};

  // Missing arguments count as 0, so Thing() starts at 0, 0.
  METHOD(init) void init_(Number at_x = {}, Number at_y = {}) {
    x = at_x.value_or(0);
    y = at_y.value_or(0);
  }
  // The reference means that an object is required: nil from a script is an error before the body
  // runs.
  METHOD(addChild) virtual Thing* addChild_(Thing& child) {
    child.parent = this;
    children.add(&child);
    return &child;
  }
  METHOD(update) virtual void update_();
  METHOD(move) virtual void move_(double dx, double dy, double scale = 1) {
    x += dx * scale, y += dy * scale;
    // The field is empty until a script sets it; the function then gets the object itself.
    if (after_move) after_move.call(this);
  }
  METHOD(sum) double sum_(script::Rest numbers) {
    double sum = 0;
    for (const script::Any& number : numbers) sum += number.as<double>(0);
    return sum;
  }
  HOOK(onMoved)
};
void Thing::update_() {
  // With a speed of 2, a walker at x = 3 gets to 5. The call names move and not move_, so that a
  // script's own move is used.
  if (speed != 0) move(1, 0, speed);
  children.each([this](Thing* child) {
    // A child that was given another parent may still be in this list, and is passed over. A child
    // that is its own parent passes this test and would go round forever; the test of mistakes
    // expects an error for that.
    if (child->active && child->parent == this) child->update();
  });
}
SCRIPT_CLASS(Thing) {}

class Walker : public Thing {
  SCRIPT_MEMBERS(Walker)

 public:
  FIELD(std::string, facing) = "down";
  FIELD(std::string, saying);
  // The text is stored first, then the returned Wait puts the calling coroutine to sleep. What the
  // coroutine is resumed with becomes the result of say. Outside a coroutine the call is an error.
  METHOD(say) virtual script::Wait say_(std::string text) { return saying = text, script::Wait{}; }
  void update_() override {
    // BASE reaches the inherited update along with its hooks. A hook on Thing.update therefore
    // sees a Walker too, even though Walker has its own update_.
    BASE(Thing, update)();
    facing = speed > 0 ? "right" : "down";
    // The answer comes from a script: Runner in the first test says yes above 4.
    answered = onMoved(x) ? "yes" : "no";
  }
  FIELD(std::string, answered);
};
SCRIPT_CLASS(Walker, Thing) {}

class Desk : public script::Instance {
  SCRIPT_MEMBERS(Desk)

 public:
  // A service is used without making an object: scripts write Desk.open(name), and a hook on it
  // gets no self.
  static constexpr bool service = true;
  FIELD(std::string, last);
  METHOD(open) void open_(std::string name) { last = name; }
  METHOD(openTop) void openTop_();
};
// Calls open and not open_, so a hook can turn \"top\" into \"my top\".
void Desk::openTop_() { open("top"); }
SCRIPT_CLASS(Desk) {}

class Bell : public script::Instance {  // a service without fields: scripts find its functions without asking
  SCRIPT_MEMBERS(Bell)

 public:
  static constexpr bool service = true;
  METHOD(ring) std::string ring_(int times) { return std::string(times, '!'); }
};
SCRIPT_CLASS(Bell) {}

// One value for both sides: native code uses it like a double and scripts see a plain global.
script::Global<double> PACE{"PACE", 1.5};

class Script : public testing::Test {
 protected:
  // The scripts are opened once for the whole suite, so whatever a test leaves in the globals is
  // there for the next.
  static void SetUpTestSuite() { openScripts(); }
  // Takes back the hooks while Mod is still set, so that no test meets those of another.
  void TearDown() override { run("Utils.undoHooks() Mod = nil"); }
};

TEST_F(Script, HooksReachWhatTheEngineCallsItself) {
  // seen grows with each update that passes the hook: root and walker make 2, runner the third,
  // and the runner with its own move the fourth. walker2 comes after undoHooks, so it stays at 4.
  // Runner doubles the scale, so a speed of 3 moves it to 6. A function set on the single object
  // wins over the one of its class.
  run(R"lua(
    Mod = {}
    local seen = {}
    Utils.hook(Thing, "update", function(update, self) table.insert(seen, "thing") update(self) end)
    Utils.hook(Desk, "open", function(open, name) open("my " .. name) end)
    Utils.hook(Bell, "ring", function(ring, times) return ring(times + 1) end)
    local root, walker = Thing(), Walker(3, 4)
    root:addChild(walker)
    walker.speed = 2
    root:update()
    assert(#seen == 2 and walker.x == 5 and tostring(walker.x) == "5" and walker.facing == "right")
    Desk.openTop()
    assert(Desk.last == "my top" and Bell.ring(2) == "!!!")

    local Runner, super = Class(Walker, "runner")
    function Runner:move(x, y, scale) super.move(self, x, y, scale * 2) end
    function Runner:onMoved(x) return x > 4 end
    local runner = Runner()
    runner.speed = 3
    runner:update()
    assert(runner.x == 6 and runner.answered == "yes" and #seen == 3)

    runner.move = function(self) self.x = 100 end
    runner:update()
    assert(runner.x == 100)

    Utils.undoHooks()
    local walker2 = Walker()
    walker2:update()
    Desk.openTop()
    assert(#seen == 4 and Desk.last == "top" and Bell.ring(2) == "!!")
  )lua");
}

TEST_F(Script, ClassesFollowTheRules) {
  // A class takes over the members of its parent when it is made, and tables such as list are
  // copied. So later, added to A afterwards, is missing in C and is found only through super.
  // Calling a missing function through super gives nil and no error. __includers holds
  // grandchildren as well, which is why A has two.
  run(R"lua(
    local A, a_super = Class()
    function A:m() return "a" end
    A.list = {1}
    local B, b_super = Class(A, "b")
    local C, super = Class(B)
    function C:m() return "c" .. super.m(self) end
    assert(C().m(C()) == "ca" and C.id == nil and B.id == "b" and #A.__includers == 2 and A.__includers[2] == C)
    assert(C.list ~= A.list and C.list[1] == 1 and C():includes(A) and not A():includes(C))
    function A:later() return "later" end
    assert(C().later == nil and b_super.later(C()) == "later" and a_super.nothing() == nil and a_super.super == nil)
    local D = Class({A, B})
    assert(D.m == A.m)
    local ok, problem = pcall(Class, "Nowhere")
    assert(not ok and problem.included == "Nowhere" and problem.msg == "Failed to include Nowhere")
    assert(isClass(C) and isClass(C()) and not isClass({}) and not isClass(_G))

    assert(Utils.getClassName(Walker()) == "Walker")
    local Mine = Class("Walker", "mine")
    assert(Utils.getClassName(Mine()) == "Walker(mine)" and Utils.getClassName(Mine, true) == "Walker")
    assert(Utils.getClassName(A) == nil)

    local names = {}
    local thing = C()
    thing.extra = 1
    for name in Utils.iterClass(thing) do names[#names + 1] = name end
    assert(#names == 1 and names[1] == "extra")
    names = {}
    for name in Utils.iterClass(C) do names[name] = true end
    assert(names.m and names.list and not names.__index and not names.init)
  )lua");
}

TEST_F(Script, HooksSpreadToWhatKeptTheMethod) {
  // A hook is entered once for each class it touches. Own has its own m, so both hooks on m touch
  // A and Kept, which makes 4; fresh touches all three classes, which makes 7. The newest entry is
  // first. Later hooks wrap earlier ones, hence \"21a\". Writing to Patch changes A, yet reading
  // Patch.m gives nil, and once Mod is gone writing is an error.
  run(R"lua(
    local A = Class()
    function A:m() return "a" end
    local Kept, Own = Class(A), Class(A)
    function Own:m() return "own" end
    Mod = {}
    Utils.hook(A, "m", function(m, self) return "1" .. m(self) end)
    Utils.hook(A, "m", function(m, self) return "2" .. m(self) end)
    Utils.hook(A, "fresh", function(fresh, self) assert(fresh() == nil) return "f" end)
    assert(A():m() == "21a" and Kept():m() == "21a" and Own():m() == "own" and Own():fresh() == "f")
    assert(#Utils.__MOD_HOOKS == 7 and Utils.__MOD_HOOKS[1].target == Own)

    local Patch, before = Utils.hookScript(A)
    function Patch:m() return "p" .. before.m(self) end
    assert(A():m() == "p21a" and Patch.m == nil)
    Patch.fresh = nil
    Patch.solid = false
    assert(A.fresh == nil and Own.fresh == nil and Kept().solid == false)
    Utils.undoHooks()
    assert(A():m() == "a" and Kept():m() == "a" and A.fresh == nil and Own.fresh == nil)
    Mod = nil
    assert(not pcall(function() Patch.n = 1 end) and A.n == nil)
    assert(Utils.override(nil, function(old, x) return old(x) or x end)(3) == 3)
  )lua");
}

TEST_F(Script, CopiesKeepShapeAndClass) {
  // References inside the copied whole lead to the copies: extra[1] of the copied child is the new
  // root. Functions and classes are shared, not copied, and so is an object whose canDeepCopy says
  // false. A table that holds itself gives a copy that holds itself. onClone runs from the inside
  // out, so inner comes before outer.
  run(R"lua(
    local root = Thing(1, 2)
    local child = root:addChild(Walker(3, 4))
    child.extra = {root, {7}}
    child.update = function() end
    local copy = root:clone()
    local other = copy.children[1]
    assert(copy ~= root and copy.x == 1 and other ~= child and other:includes(Walker) and other.x == 3)
    assert(other.parent == copy and other.extra[1] == copy and other.extra[2] ~= child.extra[2])
    other.x = 50
    assert(child.x == 3 and other.update == child.update)

    local loop = {Thing}
    loop.self = loop
    local twin = Utils.copy(loop, true)
    assert(twin ~= loop and twin.self == twin and twin[1] == Thing)

    local Shared = Class()
    function Shared:canDeepCopy() return false end
    local shared, order = Shared(), {}
    local Noted = Class()
    function Noted:onClone(from) order[#order + 1] = from.name end
    local inner, outer = Noted(), Noted()
    inner.name, outer.name, outer.inner, outer.shared = "inner", "outer", inner, shared
    local result = outer:clone()
    assert(result.shared == shared and order[1] == "inner" and order[2] == "outer")
  )lua");
}

TEST_F(Script, ClassesGiveNativeFieldsTheirValue) {
  // The value on the class replaces the native starting value, for its own objects and for those
  // of classes below it, while Walker keeps 0.
  run(R"lua(
    local Fast = Class(Walker)
    Fast.speed = 9
    local Faster = Class(Fast)
    assert(Fast().speed == 9 and Faster().speed == 9 and Walker().speed == 0)
  )lua");
}

TEST_F(Script, MistakesAreErrorsInTheScriptsLine) {
  // Each case must end as a Lua error with a hint at the cause. In the last one a thing is its own
  // child, so update calls itself until it is stopped with a message.
  const std::pair<const char*, const char*> cases[] = {
      {"Walker().x = nil", "test:1: Walker.x must be a number, not nil"},
      {"Walker().say(Thing())", "this is a method of Walker, called on an object of Thing"},
      {"Thing().update()", "is self missing, or a dot where a colon belongs?"},
      {"Thing().addChild(Thing())", "not nil: is there a dot where a colon belongs?"},
      {"local _, super = Class(Thing) super.update()", "test:1: super.update needs self"},
      {"Thing():addChild({})", "argument 1 must be an object of Thing, not a table"},
      {"Thing().children = 5", "Thing.children must be a list of Thing, not a number"},
      {"Walker():say('x')", "nothing can wait here"},
      {"PACE = {}", "PACE must be a number, not a table"},
      {"local t = Thing() t:addChild(t) t:update()", "without end"},
  };
  for (const auto& [code, message] : cases) {
    lua_settop(L, 0);
    // The = makes Lua show the name as it is, so messages begin with \"test:1:\". Failing to load
    // counts the same as failing to run.
    ASSERT_NE(luaL_loadbuffer(L, code, strlen(code), "=test") || lua_pcall(L, 0, 0, 0), 0) << code;
    EXPECT_NE(std::string(lua_tostring(L, -1)).find(message), std::string::npos) << code << ": " << lua_tostring(L, -1);
  }
}

TEST_F(Script, ScenesSleepThroughHooksAndSuper) {
  // The text passes Loud first, then the hook that super reaches, and so becomes \"HELLO!\". The
  // sleep goes through both of them and a pcall, and \"woken\" comes back through the same calls
  // as their result.
  run(R"lua(
    Mod = {}
    Utils.hook(Walker, "say", function(say, self, text) return say(self, text .. "!") end)
    local Loud, super = Class(Walker)
    function Loud:say(text) return super.say(self, text:upper()) end
    local loud = Loud()
    local scene = coroutine.create(function() return select(2, pcall(loud.say, loud, "hello")) end)
    assert(coroutine.resume(scene) and loud.saying == "HELLO!")
    assert(select(2, coroutine.resume(scene, "woken")) == "woken")
  )lua");
}

TEST_F(Script, GlobalsHaveOneHome) {
  // The script's assignment must show in C++ and the native one in the script, where 4.0 reads as
  // 4. Globals that nobody declared still work as usual.
  run("assert(PACE == 1.5) PACE = 3");
  EXPECT_EQ(PACE, 3.0);
  PACE = 4;
  run("assert(tostring(PACE) == '4') nothing = 1 assert(nothing == 1) nothing = nil");
}

TEST_F(Script, TextsJoinAndRepeat) {
  // A broken count is rounded down, so 2.5 repeats twice. + joins unless both sides can be read as
  // numbers, as in \"5\" + 3. Negative positions count from the end, and 0 or a position past the
  // end gives an empty text.
  run(R"lua(
    assert("ab" * 3 == "ababab" and "ab" * 0 == "" and "ab" * 2.5 == "abab")
    assert("n: " + 12 == "n: 12" and "n: " + 6 / 2 == "n: 3" and "n: " + nil == "n: nil" and "5" + 3 == 8)
    assert(("abc")[2] == "b" and ("abc")[-1] == "c" and ("abc")[0] == "" and ("abc")[4] == "" and ("x"):upper() == "X")
  )lua");
}

TEST_F(Script, ErrorsReachTheGuardWithTheirStack) {
  std::string message, trace;
  // guard gives false when the action failed, here because failing doesn't exist.
  const bool fine = script::guard([] { script::Any::global("failing").call(); },
                                  [&](const script::Any& error) {
                                    message = error["msg"].as<std::string>("");
                                    luaL_traceback(L, L, nullptr, 0);
                                    trace = script::Any::pop().as<std::string>("");
                                  });
  EXPECT_FALSE(fine);  // there is no such function yet
  run("function failing() error({msg = 'broken'}) end");
  script::guard([] { script::Any::global("failing").call(); },
                [&](const script::Any& error) {
                  message = error["msg"].as<std::string>("");
                  // The handler runs before the stack is taken down. Only so can the traceback
                  // still name the function that failed.
                  luaL_traceback(L, L, nullptr, 0);
                  trace = script::Any::pop().as<std::string>("");
                });
  EXPECT_EQ(message, "broken");
  EXPECT_NE(trace.find("failing"), std::string::npos) << trace;
}

TEST_F(Script, ErrorsKeepTheirMessageOnTheWayOut) {
  // The Balance and the nil left on the stack are there to get in the way: tidying up as the
  // function is left must not cost the message. fail doesn't return, so the lambda has no return
  // of its own.
  lua_pushcfunction(L, [](lua_State*) -> int {
    const script::Balance balance;
    lua_pushnil(L);
    script::fail("broken");
  });
  ASSERT_NE(lua_pcall(L, 0, 0, 0), 0);
  EXPECT_STREQ(lua_tostring(L, -1), "broken");
}

TEST_F(Script, WhatNobodyHoldsIsCollected) {
  script::collectAll();
  const int before = script::alive();
  // Makes 2000 objects in pairs that hold each other through native fields, a script's own field,
  // a list and a function. Counting references alone would never free such circles.
  run(R"lua(
    for i = 1, 1000 do
      local a, b = Thing(), Walker()
      a.parent, b.parent, b.mate, a.update = b, a, a, function() return a, b end
      a.children = {b}
    end
  )lua");
  script::collectAll();
  script::collectAll();
  // At most two of them may still be held somewhere after the loop.
  EXPECT_LE(script::alive(), before + 2);
}

}  // namespace
