// What the error screen makes of errors, and how it is left.
#include "engine/app/errorscreen.hpp"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/report.hpp"
#include "engine/mods/registry.hpp"
#include "platform/clock.hpp"
#include "platform/files.hpp"
#include "platform/system.hpp"
#include "scripts.hpp"

using platform::Event;
using script::Any;

// The place is the last of the "file:line" prefixes that follow each other at the start, and what
// is the remainder. A colon alone makes no place, as in "no such item: sword" or "12:30", and
// prefixes on later lines stay in the text.
TEST(ErrorText, FindsTheInnermostPlace) {
  struct {
    std::string message, place, what;
  } const cases[] = {
      {"mods/a/mod.lua:3: it broke", "mods/a/mod.lua:3", "it broke"},
      {"mods/a/mod.lua:3: no such item: sword", "mods/a/mod.lua:3", "no such item: sword"},
      {"src/cutscene.lua:9: mods/a/scene.lua:12: it broke", "mods/a/scene.lua:12", "it broke"},
      {"Failed to load mod: a", "", "Failed to load mod: a"},
      {"closed since 12:30: come back", "", "closed since 12:30: come back"},
      {"mods/a b/wave.glsl:2: first\nmods/a b/wave.glsl:3: second", "mods/a b/wave.glsl:2",
       "first\nmods/a b/wave.glsl:3: second"},
      {"it broke", "", "it broke"},
      {"", "", ""},
      {"mods/a/mod.lua:3: ", "mods/a/mod.lua:3", ""},
  };
  for (const auto& each : cases) {
    const ErrorText text(each.message);
    EXPECT_EQ(text.place, each.place) << each.message;
    EXPECT_EQ(text.what, each.what) << each.message;
  }
}

// Gives each test a real window, fresh scripts and a save folder that is deleted afterwards. The
// order of the members matters: roots_ takes save_, and graphics_ takes window_.
class ErrorScreens : public testing::Test {
 protected:
  void SetUp() override {
    openScripts();
    forgetWarnings();
    // The window is built before SetUp runs, so its events are thrown away here too, along with
    // those an earlier test left. A stray key could otherwise close a screen.
    while (platform::events::next()) {
    }
  }
  void TearDown() override {
    // Mod is a global that the screen reads, so it must not reach the next test.
    Any::setGlobal("Mod", {});
    std::filesystem::remove_all(save_);
  }

  static void key(const std::string& name, bool down = true) {
    platform::events::push({.kind = down ? Event::keyPressed : Event::keyReleased, .text = name});
  }
  // Reads the report the way a player gets it, through Ctrl+C and the clipboard. The copying
  // happens in pass, which must also keep the screen open.
  static std::string copied(ErrorScreen& screen) {
    key("lctrl"), key("c");
    EXPECT_FALSE(screen.pass());
    // Without the release, Ctrl would still count as held for whatever is pressed next.
    key("lctrl", false);
    return platform::system::clipboard();
  }

  const std::filesystem::path save_ = std::filesystem::temp_directory_path() / "vantora-errorscreen";
  platform::files::Roots roots_{std::filesystem::current_path(), save_};
  platform::Window window_{"test", {}};
  platform::Graphics graphics_{window_};
};

TEST_F(ErrorScreens, CopiesTheWholeReport) {
  Any::setGlobal("COROUTINE_TRACEBACK", "stack traceback:\n\ta.lua:1: in f");
  ErrorScreen screen("a.lua:1: it broke", "stack traceback:\n\tb.lua:2: in g\n\t[C]: in ?");
  const std::string report = copied(screen);
  // Only the part before "Vantora" is compared: the message, then the trace of the coroutine, then
  // the trace that was passed in.
  EXPECT_EQ(
      report.substr(0, report.find("Vantora")),
      "a.lua:1: it broke\nstack traceback:\n\ta.lua:1: in f\n\nstack traceback:\n\tb.lua:2: in g\n\t[C]: in ?\n\n");
  // The trace is used up, so that a later error isn't shown with it.
  EXPECT_TRUE(Any::global("COROUTINE_TRACEBACK").absent());
}

TEST_F(ErrorScreens, TakesTheTraceThatAnErrorBrings) {
  const Any error = Any::table();
  // The message has lines of its own after the first, and these must come before anything else in
  // the report.
  error.set("msg", "the loader failed\nat one\nat two");
  ErrorScreen screen(error, "stack traceback:\n\tunimportant");
  EXPECT_TRUE(copied(screen).starts_with("the loader failed\nat one\nat two\n"));
}

// "Failed to include Objekt" alone would not tell an author where to look.
TEST_F(ErrorScreens, NamesTheModsLineWhereAnErrorBringsNone) {
  const Any error = Any::table();
  error.set("msg", "it broke");
  // The C function on top is no use to an author, so the first frame in a file of the mod gives
  // the place.
  ErrorScreen screen(error, "stack traceback:\n\t[C]: in f\n\tmods/a/mod.lua:3: in main chunk\n\t[C]: in ?");
  EXPECT_TRUE(copied(screen).starts_with("mods/a/mod.lua:3: it broke\n\n"));
  // A plain text gets its place the same way, and only in front of its first line.
  ErrorScreen bare("it broke\nin two", "stack traceback:\n\tmods/a/mod.lua:5: in f\n\t[C]: in ?");
  EXPECT_TRUE(copied(bare).starts_with("mods/a/mod.lua:5: it broke\nin two\n"));
  // No frame belongs to the mod, so the message stays as it is.
  ErrorScreen elsewhere(error, "stack traceback:\n\t[C]: in ?");
  EXPECT_TRUE(copied(elsewhere).starts_with("it broke\n\n"));
}

TEST_F(ErrorScreens, SendsTheAuthorToTheModsOwnFiles) {
  platform::files::write("mods/a/mod.json", "{\n// \"map\": \"rom\"\n\"map\": \"rom\"}");
  platform::files::write("mods/a/scripts/bat.lua", "-- \"rian\"\nself.waves = {\"rian\"}");
  const std::string header = "local Stall, super = Class(Shop)\nfunction Stall:init()\n";
  platform::files::write("mods/a/stall.lua", header + "self.keeper.x = 1\nsuper.init(self)\nself.x.y = 1");
  platform::files::write("mods/a/inn.lua", header + "local price = Game.prices.bed\nsuper.init(self)");
  // This init has no super.init at all, so there is none to hint at.
  platform::files::write("mods/a/mod.lua", "function Mod:init()\n  self.x.y = 1");
  Any::setGlobal("Mod", script::table("info", script::table("path", "mods/a")));
  // Each pair holds a message and how the report must begin. Where the expected text ends in a
  // line break, it also proves that no hint was added after the message; the others stop within
  // the hint or the message.
  const std::pair<std::string, std::string> cases[] = {
      {*problemOf([] { Registry->createMap("rom"); }), "mods/a/mod.json:3: Attempt to create non existent map \"rom\""},
      {*problemOf([] { Registry->createWave("rian"); }), "mods/a/scripts/bat.lua:2: Attempt"},
      {*problemOf([] { Registry->createWave("other"); }), "Attempt"},
      {"src/x.lua:8: Map \"rom\": it broke", "Map \"rom\": it broke\n"},
      {"mods/a/x.lua:2: no (global 'self')", "mods/a/x.lua:2: no (global 'self'). Is the function defined with a dot"},
      {"mods/a/x.lua:2: a function value (local 'self')",
       "mods/a/x.lua:2: a function value (local 'self'). A hook gets the function that it replaces first"},
      {"mods/a/stall.lua:3: a nil value (field 'keeper')",
       "mods/a/stall.lua:3: a nil value (field 'keeper'). Is super.init(self) missing above this line?"},
      {"mods/a/stall.lua:5: a nil value (field 'x')", "mods/a/stall.lua:5: a nil value (field 'x')\n"},
      {"mods/a/mod.lua:2: a nil value (field 'x')", "mods/a/mod.lua:2: a nil value (field 'x')\n"},
      {"mods/a/inn.lua:3: a nil value (field 'prices')", "mods/a/inn.lua:3: a nil value (field 'prices')\n"},
      {"mods/a/x.lua:1: to index a nil value (field 'soul')",
       "mods/a/x.lua:1: to index a nil value (field 'soul'). The soul is"},
      {"mods/a/x.lua:1: arithmetic on a nil value (field 'soul')",
       "mods/a/x.lua:1: arithmetic on a nil value (field 'soul')\n"},
  };
  for (const auto& [message, shown] : cases) {
    ErrorScreen screen(message, "stack traceback:\n\t[C]: in ?");
    EXPECT_EQ(copied(screen).substr(0, shown.size()), shown);
  }
}

TEST_F(ErrorScreens, TellsOfAClassThatTheModHasWrittenOver) {
  platform::files::write("mods/a/scripts/names.lua", "local Player = 1\nif Player == 2 then\n  Player  = \"Bo\"\nend");
  Any::setGlobal("Mod", script::table("info", script::table("path", "mods/a")));
  const Any player = Any::global("Player");
  Any::setGlobal("Player", "Bo");
  ErrorScreen screen("attempt to call a string value", "stack traceback:\n\t[C]: in ?");
  // The class is put back before the report is read, so the screen must have noticed the
  // replacement when it was built.
  Any::setGlobal("Player", player);
  const std::string shown = "mods/a/scripts/names.lua:3: this replaces Player, a class of the engine. Write \"local\"";
  EXPECT_EQ(copied(screen).substr(0, shown.size()), shown);
}

// A warning about a definition often tells why something else fails much later.
TEST_F(ErrorScreens, RepeatsWhatTheModWasWarnedOf) {
  // The report lists the last three, oldest first: "one" and the first "two" drop out.
  for (const char* text : {"one", "two", "three", "two", "four"}) warn(text);
  ErrorScreen screen("mods/a/mod.lua:3: it broke", "stack traceback:\n\t[C]: in ?");
  EXPECT_TRUE(copied(screen).starts_with("mods/a/mod.lua:3: it broke\nWarned before this:\n- three\n- two\n- four\n"));
}

TEST_F(ErrorScreens, IsLeftAsTheModWishes) {
  const Any mod = Any::table(), info = Any::table();
  mod.set("info", info);
  info.set("id", "a"), info.set("lib_order", Any::table());
  Any::setGlobal("Mod", mod);
  ErrorScreen soft("it broke", "");
  // A fresh press of Escape is answered at once, unlike the pad buttons and the repeated key in
  // the next test.
  key("escape");
  EXPECT_EQ(soft.pass(), ErrorScreen::Answer::toMenu);
  info.set("hardReset", true);
  ErrorScreen hard("it broke", "");
  key("escape");
  EXPECT_EQ(hard.pass(), ErrorScreen::Answer::restart);
  // Closing the window wins over hardReset, which is still set.
  platform::events::push({.kind = Event::quit});
  EXPECT_EQ(hard.pass(), ErrorScreen::Answer::close);
}

// Whoever hammers a button, or still holds Escape, hasn't read the screen yet.
TEST_F(ErrorScreens, StaysUntilSomebodyHadTimeToRead) {
  // On the simulated clock the sleeps below are exact and take no real time.
  platform::clock::simulate();
  const auto press = [](const Event& event) {
    platform::events::push(event);
    platform::clock::sleep(0.2);
  };
  ErrorScreen screen("it broke", "");
  // The presses come at 0, 0.2, 0.4 and 0.6 seconds, and pass is asked 0.2 after each, the last
  // time at 0.8. The Escape has on set, which marks a repeat of a held key. The final press comes
  // at 1.1 and is looked at by 1.3, when the screen may go.
  for (const Event& event : {Event{.kind = Event::padPressed, .text = "a"}, Event{.kind = Event::touchPressed},
                             Event{.kind = Event::keyPressed, .text = "escape", .on = true},
                             Event{.kind = Event::padPressed, .text = "a"}}) {
    press(event);
    EXPECT_FALSE(screen.pass());
  }
  platform::clock::sleep(0.3);
  press({.kind = Event::padPressed, .text = "a"});
  EXPECT_EQ(screen.pass(), ErrorScreen::Answer::toMenu) << "however quickly it is pressed";
}

// Whatever lies around in the globals, the screen comes up.
TEST_F(ErrorScreens, StandsBrokenMods) {
  // A number, a text and a table without info: looking up fields of Mod must not fail on these,
  // nor on an error that is nil.
  for (const Any& mod : {Any(12), Any("mod"), Any::table()}) {
    Any::setGlobal("Mod", mod);
    ErrorScreen screen(Any(), "");
    EXPECT_FALSE(screen.pass());
  }
  // The screen without an error has to come up too, with the empty Mod of the last round still in
  // place.
  ErrorScreen critical;
  EXPECT_FALSE(critical.pass());
}
