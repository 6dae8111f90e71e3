// Ctrl+C and the system's request to end, while a script runs without end.
#include "platform/interruptions.hpp"

#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>

#include "platform/events.hpp"
#include "script/trace.hpp"
#include "scripts.hpp"

using platform::Interruptions;

// The handlers must be in place before the signal is raised: with SIG_DFL alone it would kill the
// process, and there would be no exit code to compare.
static void interrupt(int signal, const std::function<void()>& afterwards) {
  std::signal(signal, SIG_DFL);  // however the tests were started
  openScripts();
  const platform::events::Source events;
  const Interruptions interruptions(script::stopWhereItRuns);
  std::raise(signal);
  afterwards();
}

TEST(InterruptionsDeathTest, NameTheLineThatRuns) {
  // The threadsafe style starts the test program anew for the child, instead of going on in a bare
  // fork.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  // The endless loops stand on the second line, hence \"test:2:\" below. One swallows errors with
  // pcall and two run in coroutines of their own, so neither may keep the program alive.
  const std::pair<int, const char*> cases[] = {
      {SIGINT, "\nwhile true do pcall(error) end"},
      {SIGTERM, "coroutine.resume(coroutine.create(function()\nwhile true do end end))"},
      {SIGTERM, "coroutine.wrap(function()\nwhile true do end end)()"},
  };
  for (const auto& each : cases) {
    EXPECT_EXIT(interrupt(each.first, [&] { run(each.second); }), testing::ExitedWithCode(Interruptions::exit_code),
                "test:2: in");
  }
}

TEST(InterruptionsDeathTest, LeaveAProgramThatAnswersToEndByItself) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto answer = [] {
    // Taking the quit event is the answer to the signal; the script that runs 1.2 seconds later
    // must then be left in peace.
    while (platform::events::next().value().kind != platform::Event::quit) {
    }
    usleep(1'200'000);
    run("for i = 1, 10 do end");
    std::_Exit(0);
  };
  EXPECT_EXIT(interrupt(SIGTERM, answer), testing::ExitedWithCode(0), "");
}
