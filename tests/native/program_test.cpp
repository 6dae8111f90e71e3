// The program as a player starts it: its own loop, its way through an error, and its end.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "platform/system.hpp"

namespace fs = std::filesystem;

// Starts the built program as a process of its own, with a fresh data folder, and judges it by its
// exit code and by what it printed. A test may call play several times; said_ then holds the
// output of the last run.
class Program : public testing::Test {
 protected:
  void TearDown() override { fs::remove_all(home_); }

  // Plays a mod of that one script, and gives the exit code.
  int play(const std::string& script) {
    // XDG_DATA_HOME points at home_ below, so the program looks for its save folder right here.
    const fs::path save = home_ / "vantora", build = platform::system::programFolder();
    fs::create_directories(save / "mods/trial/scripts/world/maps");
    // The unnamed streams close at the end of their statements, so the files are complete before
    // the program starts.
    std::ofstream(save / "settings.json") << R"({"skipIntro": true, "discordRPC": true})";
    std::ofstream(save / "mods/trial/mod.json")
        << R"({"id": "trial", "name": "Trial", "party": ["tolan"], "map": "room"})";
    // The source path is relative, so the tests have to run from the folder that holds tests. A
    // later play in the same test finds the copy in place, which skip_existing allows.
    fs::copy_file("tests/mods/small/scripts/world/maps/room.lua", save / "mods/trial/scripts/world/maps/room.lua",
                  fs::copy_options::skip_existing);
    std::ofstream(save / "mods/trial/mod.lua") << script;
    // No display or sound device is needed. The doubles folder comes first in the library path, so
    // what lies there is found before the system's libraries. timeout ends a run that hangs, and
    // 2>&1 puts errors among the other output.
    const std::string command = "SDL_VIDEODRIVER=offscreen ALSOFT_DRIVERS=null XDG_DATA_HOME='" + home_.string() +
                                "' LD_LIBRARY_PATH='" + (build / "doubles").string() +
                                "':$LD_LIBRARY_PATH timeout 60 '" + (build / "vantora").string() +
                                "' --mod trial --auto-mod-start 2>&1";
    FILE* output = popen(command.c_str(), "r");
    said_.clear();
    for (int letter; (letter = std::fgetc(output)) != EOF;) said_ += char(letter);
    const int status = pclose(output);
    // -1 is none of the codes the tests expect, so an end without a normal exit fails them.
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }

  // Counts overlapping finds too, since the search goes on one letter after the last.
  size_t times(const std::string& text) const {
    size_t count = 0;
    for (size_t at = said_.find(text); at != said_.npos; at = said_.find(text, at + 1)) ++count;
    return count;
  }

  // The process number keeps test programs that run at the same time out of each other's folders.
  const fs::path home_ = fs::temp_directory_path() / ("vantora-program-" + std::to_string(getpid()));
  std::string said_;
};

TEST_F(Program, TellsAnInstalledPresenceClient) {
  EXPECT_EQ(play("function Mod:postUpdate() Vantora.quit(3) end"), 3) << said_;
  EXPECT_EQ(times("presence: start\npresence: |\npresence: Playing Trial|logo\npresence: stop\n"), 1u) << said_;
}

// A quit that is refused while the loader is at work must not end the loader.
TEST_F(Program, AsksTheStateOnceWhetherItMayEnd) {
  // The first quit is refused: Game:quit prints, puts a second version in its own place and
  // returns true. The next update loads again, and only the callback of that load quits with 4.
  // Had the loader ended with the refused quit, the callback would never come. One question for
  // each quit makes two.
  const char* script = R"(
    function Mod:postInit()
      Vantora.loadAssets("", "all", "")
      Vantora.quit(3)
      function Game:quit()
        print("asked")
        function Game:quit() print("asked") end
        Mod.refused = true
        return true
      end
    end
    function Mod:postUpdate()
      if not self.refused then return end
      self.refused = false
      Vantora.loadAssets("", "mods", "", function() Vantora.quit(4) end)
    end)";
  EXPECT_EQ(play(script), 4) << said_;
  EXPECT_EQ(times("asked"), 2u) << said_;
}

TEST_F(Program, GoesThroughAModsErrorHandler) {
  const struct {
    std::string error, hook;
    int code;
    std::string said;
  } cases[] = {
      {"error('broke')", "local frame = own(problem) return function() return frame() or 7 end", 7,
       "Error: mods/trial/mod.lua:1: broke\nstack traceback:\n\t[C]: in function 'error'\n\tmods/trial/mod.lua:1:"},
      {"error('broke')", "own(problem) return function() return 'reload' end", 0, "broke"},
      {"type, pairs, _G, string.find = 1, 2, 3, 4 error('broke')", "own(problem) return function() return 'reload' end",
       0, "broke"},
      {"Vantora.Config.fps = nil debug.sethook(function() error('too slow') end, '', 1000) error('broke')",
       "own(problem) return function() return 'reload' end", 0, "broke"},
      {"Vantora.returnToMenu = error error('broke')", "own(problem) return function() return 'reload' end", 0, "broke"},
      {"error('broke')", "print('ignored') Vantora.quit(5)", 5, "ignored"},
      {"error('broke')", "Vantora.quit() error('worse')", 1, "worse\nError: mods/trial/mod.lua:1: broke"},
      {"error('broke')", "return function() Vantora.quit() error('worse') end", 1,
       "Error: mods/trial/mod.lua:3: worse"},
      {"local function f() return 1 + f() end f()", "print(problem.critical) Vantora.quit() return own(problem)", 1,
       "error in error handling"},
  };
  for (const auto& each : cases) {
    const std::string script = "function Mod:postUpdate() " + each.error + " end\n" +
                               "function Mod:unload() print('unloaded') end\n" +
                               "Utils.hook(Vantora, 'errorHandler', function(own, problem) " + each.hook + " end)";
    EXPECT_EQ(play(script), each.code) << each.hook << '\n' << said_;
    // Once and not more: an error may not be reported again on its way out.
    EXPECT_EQ(times(each.said), 1u) << each.hook << '\n' << said_;
    // After an error the mod's own unload isn't called.
    EXPECT_EQ(times("unloaded"), 0u) << each.hook;
  }
}
