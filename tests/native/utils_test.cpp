// What scripts can't see of the utility library: calls from the engine, and the files that say which commit runs.
#include "utils/utils.hpp"

#include <gtest/gtest.h>

#include <map>

#include "folders.hpp"
#include "scripts.hpp"
#include "utils/gitfinder.hpp"

namespace {

// The script state is shared by all tests, so each test that changes it holds one of these; hooks
// and Mod are gone when it ends, even after a failed assertion.
struct Scripts {
  Scripts() { openScripts(); }
  ~Scripts() { run("Utils.undoHooks() Mod = nil"); }
};

TEST(Utils, TheEngineCallsWhatAModHooked) {
  const Scripts scripts;
  EXPECT_EQ(utils::approach(1, 5, 2), 3);
  // Halfway, outQuad has covered 1 - 0.5 * 0.5 = 0.75 of the way, and 0.75 * 4 is 3.
  EXPECT_EQ(utils::ease(0, 4, 0.5, "outQuad"), 3);
  run(R"lua(
    Mod = {}
    Utils.hook(Utils, "approach", function(approach, from, to, by) return approach(from, to, by * 2) end)
    Utils.hook(Utils, "getDirname", function(getDirname, path) return "mods/" .. getDirname(path) end)
    Utils.getFacingVector = function() return 3, 4 end
    Utils.hook(Utils, "dump", function(dump, value) return "<" .. dump(value) .. ">" end)
  )lua");
  // The hook doubles the step, so 1 moves by 4 to 5; approach_ passes the hook by and still moves
  // by 2.
  EXPECT_EQ(utils::approach(1, 5, 2), 5);
  EXPECT_EQ(utils::approach_(1, 5, 2), 3);
  EXPECT_EQ(utils::getDirname("a/b"), "mods/a");
  EXPECT_EQ(utils::getFacingVector("up"), std::tuple(3, 4));
  EXPECT_EQ(utils::call<std::string>("dump", 5), "<5>");
  run("Utils.undoHooks()");
  EXPECT_EQ(utils::approach(1, 5, 2), 3);
}

TEST(Utils, ShapesThatCantBeFilledSayWhy) {
  const Scripts scripts;
  // The fifth point repeats the first and adds no corner: a square gives two triangles of three
  // points each.
  EXPECT_EQ(utils::triangulate({{0, 0}, {0, 9}, {9, 9}, {9, 0}, {0, 0}}).size(), 6u);
  const std::pair<utils::Points, std::string> broken[] = {
      {{{0, 0}, {1, 1}}, "it has 2 corners"},
      {{{0, 0}, {1, 1}, {2, 2}}, "on one line"},
      {{{0, 0}, {9, 9}, {9, 0}, {0, 9}}, "edges 1 and 3 cross"},
  };
  for (const auto& [shape, reason] : broken) {
    // Stays empty if no error is raised, and then the search for the reason fails too.
    std::string said;
    script::guard([&] { utils::triangulate(shape); },
                  [&](const script::Any& error) { said = *error.as<std::string>(); });
    EXPECT_NE(said.find(reason), said.npos) << said;
  }
}

TEST(GitFinder, ReadsTheCommitFromTheWorkingCopy) {
  struct Case {
    std::map<std::string, std::string> entries;  // below the game folder
    bool repository, readable;
    std::string commit, asked;
  };
  const std::string hash = "0123456789abcdef0123456789abcdef01234567";
  // In order: no repository; .git as a file, which is noticed but not followed; a branch with its
  // commit, line ends stripped; a commit in HEAD itself, which leaves no branch to ask about; a
  // branch without a file of its own, so only its name is known; a .git folder without HEAD.
  const Case cases[] = {
      {{}, false, false, "", ""},
      {{{".git", "gitdir: elsewhere\n"}}, true, false, "", ""},
      {{{".git/HEAD", "ref: refs/heads/main\r\n"}, {".git/refs/heads/main", hash + "\n"}},
       true,
       true,
       hash,
       "refs/heads/main"},
      {{{".git/HEAD", hash + "\n"}}, true, true, hash, ""},
      {{{".git/HEAD", "ref: refs/heads/packed\n"}}, true, true, "", "refs/heads/packed"},
      {{{".git/config", ""}}, true, true, "", ""},
  };
  for (const Case& each : cases) {
    const Folders folders;
    for (const auto& [path, text] : each.entries) Folders::put(folders.game() / path, text);
    const Scripts scripts;
    // The same object serves every case, so init() has to replace all that the case before left in
    // it.
    GitFinder& finder = *script::Any::global("GitFinder").object<GitFinder>();
    finder.init();
    EXPECT_EQ(finder.is_git_repo, each.repository);
    EXPECT_EQ(finder.is_probing_info_possible, each.readable);
    EXPECT_EQ(finder.fetchCurrentCommit().value_or(""), each.commit);
    EXPECT_EQ(finder.fetchTrimmedCommit().value_or(""), each.commit.substr(0, 7));

    // Stands in for the network: it keeps the address and the Accept header in globals, where the
    // checks below read them.
    run("Vantora.fetch = function(url, options) asked, accept = url, options.headers.Accept return true end");
    EXPECT_FALSE(finder.fetchLatestCommit(nullptr));  // nobody said where
    run("ENGINE_REPOSITORY = 'https://host/repos/us/engine'");
    EXPECT_EQ(finder.fetchLatestCommit(nullptr), !each.asked.empty());
    // Without a request the globals still hold the values of an earlier case, so they are read
    // only when one was due.
    if (!each.asked.empty()) {
      EXPECT_EQ(script::Any::global("asked").as<std::string>(), "https://host/repos/us/engine/commits/" + each.asked);
      EXPECT_EQ(script::Any::global("accept").as<std::string>(), "application/vnd.github.VERSION.sha");
    }
    // Globals outlive the round, and the next case again begins by expecting a refusal.
    run("ENGINE_REPOSITORY = ''");
  }
}

}  // namespace
