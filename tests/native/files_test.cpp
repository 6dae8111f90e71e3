/*
 * Runs the files functions against a real game folder and a real save folder, and checks both what
 * they return and what ends up on disk. Folders builds and registers the two roots, so it has to
 * stand before the first files call of a test and live until its end. Its put and get go straight
 * to the disk, past the functions under test, to prepare a case or to confirm a result. Archives
 * are built in memory by zip, put into the save folder and then mounted at a path, after which
 * they are read like folders.
 */
#include "platform/files.hpp"

#include <gtest/gtest.h>

#include <atomic>
#include <stdexcept>
#include <thread>

#include "folders.hpp"

namespace fs = std::filesystem;
using namespace platform;

TEST(Files, SaveFolderLiesOverTheGame) {
  const Folders folders;
  Folders::put(folders.game() / "configs/a.json", "game");
  Folders::put(folders.game() / "configs/b.json", "game");
  files::write("configs/a.json", "mine");
  EXPECT_EQ(files::read("configs/a.json"), "mine");
  EXPECT_EQ(files::read("configs/b.json"), "game");
  EXPECT_EQ(files::list("configs"), (std::vector<std::string>{"a.json", "b.json"}));
  // Removing takes away the save folder's copy, so the game's file shows through again. The second
  // call finds no copy left to remove and returns false.
  EXPECT_TRUE(files::remove("configs/a.json"));
  EXPECT_EQ(files::read("configs/a.json"), "game");
  EXPECT_FALSE(files::remove("configs/a.json")) << "the game's own files stay";
  EXPECT_EQ(Folders::get(folders.game() / "configs/a.json"), "game");
}

TEST(Files, NothingLeavesTheRoots) {
  const Folders folders;
  // The secret lies beside the game folder, in the same temporary root. It is therefore a real
  // file that a climbing path could reach, and it still goes away with the root.
  Folders::put(folders.game() / "../secret", "secret");
  // A step of one dot is refused too, although a/./b would stay inside. Questions about such a
  // path answer with nothing, while reading and writing throw.
  for (const char* path : {"../secret", "a/../../secret", "/../secret", "a\\..\\..\\secret", "..", "a/./b", "C:/x"}) {
    EXPECT_FALSE(files::info(path)) << path;
    EXPECT_TRUE(files::list(path).empty()) << path;
    EXPECT_THROW(files::read(path), std::runtime_error) << path;
    EXPECT_THROW(files::write(path, "x"), std::runtime_error) << path;
    EXPECT_THROW(files::append(path, "x"), std::runtime_error) << path;
  }
  EXPECT_EQ(Folders::get(folders.game() / "../secret"), "secret");
}

TEST(Files, FailedWriteKeepsTheOldFile) {
  const Folders folders;
  files::write("saves/mod/file_1.json", "old");
  // A folder in the way of the new file: as with a full disk, it can't be written.
  fs::create_directories(folders.save() / "saves/mod/file_1.json.new/x");
  // EXPECT_THROW would drop the message, and the message matters here: it has to name the file as
  // the caller wrote it.
  try {
    files::write("saves/mod/file_1.json", "new");
    FAIL() << "the failure went unnoticed";
  } catch (const std::runtime_error& error) {
    EXPECT_NE(std::string(error.what()).find("saves/mod/file_1.json"), std::string::npos) << error.what();
  }
  EXPECT_EQ(files::read("saves/mod/file_1.json"), "old");
}

TEST(Files, ArchivesAreFolders) {
  const Folders folders;
  const std::string library = zip({{"lib.json", "{}"}});
  Folders::put(folders.save() / "mods/Foo.zip", zip({{"mod.json", "one"}, {"libraries/bar.zip", library}}));
  files::mount("mods/Foo.zip", "mods/Foo");
  // The order counts: this archive lies inside the first one, so its path exists once the first is
  // mounted.
  files::mount("mods/Foo/libraries/bar.zip", "mods/Foo/libraries/bar");
  EXPECT_EQ(files::read("mods/Foo/mod.json"), "one");
  EXPECT_EQ(files::read("mods/Foo/libraries/bar/lib.json"), "{}");
  EXPECT_TRUE(files::info("mods/Foo")->folder);
  // The file holds three bytes and two are allowed. It is refused as a whole, not cut to its first
  // two bytes.
  EXPECT_THROW(files::read("mods/Foo/mod.json", 2), std::runtime_error) << "larger than allowed";
  EXPECT_THROW(files::read("mods/Foo"), std::runtime_error) << "a folder";

  Folders::put(folders.save() / "mods/Foo.zip", zip({{"mod.json", "second"}}));
  // Mounting the same archive again, with no unmount between, has to show the new contents instead
  // of the old ones.
  files::mount("mods/Foo.zip", "mods/Foo");
  EXPECT_EQ(files::read("mods/Foo/mod.json"), "second") << "the author packed it again";
  EXPECT_TRUE(files::unmount("mods/Foo.zip"));
  EXPECT_FALSE(files::exists("mods/Foo/mod.json"));
}

TEST(Files, ArchivesGoWithTheirFile) {
  const Folders folders;
  const fs::path outer = folders.save() / "mods/Foo.zip";
  const std::string inner = zip({{"lib.json", "{}"}});
  // The inner archive is tried only if the outer one was mounted, since it is found inside it.
  // With mod.json as the third argument, the outer mount returns false while a real mods/Foo holds
  // that file.
  const auto mountBoth = [] {
    return files::mount("mods/Foo.zip", "mods/Foo", {"mod.json"}) && files::mount("mods/Foo/bar.zip", "mods/Foo/bar");
  };
  Folders::put(outer, zip({{"mod.json", "packed"}, {"a.lua", ""}, {"bar.zip", inner}}));
  ASSERT_TRUE(mountBoth());
  files::unmountOutdated();
  EXPECT_TRUE(files::exists("mods/Foo/bar/lib.json")) << "nothing changed";

  // Now a real folder stands where the archive is mounted. The archive has to go altogether:
  // a.lua, which it alone holds, must not mix with the unpacked files.
  Folders::put(folders.save() / "mods/Foo/mod.json", "unpacked");
  files::unmountOutdated();
  EXPECT_FALSE(files::exists("mods/Foo/a.lua")) << "a folder of the same name stands alone";
  EXPECT_FALSE(mountBoth());
  EXPECT_EQ(files::list("mods/Foo"), std::vector<std::string>{"mod.json"});

  fs::remove_all(folders.save() / "mods/Foo");
  ASSERT_TRUE(mountBoth());
  // The inner archive has no file of its own on disk, so it has to go together with the outer one
  // that holds it.
  fs::remove(outer);
  files::unmountOutdated();
  EXPECT_EQ(files::list("mods"), std::vector<std::string>());
}

TEST(Files, PlacesAreAskedForWhileArchivesComeAndGo) {
  const Folders folders;
  Folders::put(folders.save() / "odd.zip", zip({{"mod.json", "{}"}}));
  // The other thread may mount or unmount at any moment, so both answers are right: the place
  // inside the archive, or the one in the save folder where the file would lie. A mixture of the
  // two would be wrong.
  const fs::path packed = folders.save() / "odd.zip/odd/mod.json", missing = folders.save() / "odd/mod.json";
  std::atomic<bool> over = false;
  std::jthread loader([&] {
    while (!over) {
      files::mount("odd.zip", "odd");
      files::unmount("odd.zip");
    }
  });
  for (int i = 0; i < 20'000; ++i) {
    const fs::path place = files::real("odd/mod.json");
    ASSERT_TRUE(place == packed || place == missing) << place;
  }
  over = true;
}

TEST(Files, BrokenArchivesAreRefused) {
  const Folders folders;
  const std::string good = zip({{"mod.json", "{}"}});
  // A zip file ends with its index. This one has 116 bytes, and the first 58 hold the 40 of its
  // file and the start of the index, but not the closing record that tells where the index begins.
  Folders::put(folders.save() / "cut.zip", good.substr(0, good.size() / 2));
  Folders::put(folders.save() / "text.zip", "no archive");
  Folders::put(folders.save() / "climbs.zip", zip({{"../../escaped", "x"}}));
  EXPECT_THROW(files::mount("cut.zip", "cut"), std::runtime_error);
  EXPECT_THROW(files::mount("text.zip", "text"), std::runtime_error);
  EXPECT_THROW(files::mount("none.zip", "none"), std::runtime_error);
  // One bad name doesn't spoil the archive: it is mounted, and the entry is left out.
  files::mount("climbs.zip", "climbs");
  EXPECT_TRUE(files::list("climbs").empty()) << "what climbs out isn't there";
  EXPECT_FALSE(files::exists("climbs/../../escaped"));
  EXPECT_FALSE(files::exists("escaped"));
}

TEST(Files, LinksThatAPlayerMadeAreFollowed) {
  const Folders folders;
  Folders::put(folders.game() / "../work/mod.json", "{}");
  fs::create_directories(folders.save() / "mods");
  // The link's target lies outside both roots. Paths with two dots are refused, but a link that
  // stands in the save folder is followed, for writing as well.
  fs::create_directory_symlink(folders.game() / "../work", folders.save() / "mods/linked");
  EXPECT_TRUE(files::info("mods/linked")->folder);
  EXPECT_EQ(files::list("mods/linked"), std::vector<std::string>{"mod.json"});
  EXPECT_EQ(files::read("mods/linked/mod.json"), "{}");
  files::write("mods/linked/new/a.txt", "x");
  EXPECT_EQ(Folders::get(folders.game() / "../work/new/a.txt"), "x");
}

TEST(Files, AnyTextMakesASafeName) {
  // A slash is escaped, so the dots before it become harmless parts of one name. The percent sign
  // in a%3Ab is escaped as well, or that text would get the same name as a:b. A name that Windows
  // keeps for a device has its first letter escaped.
  const std::pair<const char*, const char*> cases[] = {
      {"pemblow", "pemblow"},
      {"Ünï 50% code", "Ünï 50% code"},
      {"..", ".%2E"},
      {"../../etc", "..%2F..%2Fetc"},
      {"a:b", "a%3Ab"},
      {"a%3Ab", "a%253Ab"},
      {"", "%"},
      {"nul.txt", "%6Eul.txt"},
      {"end.", "end%2E"},
      {"a\\b", "a%5Cb"},
      {"\n", "%0A"},
  };
  const Folders folders;
  for (const auto& [text, name] : cases) {
    EXPECT_EQ(files::safeName(text), name);
    // Writing each name shows that it works on a real disk and makes one file directly in saves,
    // not a folder or a place further up.
    files::write("saves/" + files::safeName(text), "x");
    EXPECT_TRUE(fs::is_regular_file(folders.save() / "saves" / name)) << name;
  }
  // The path is split at its slashes and each part is made safe by itself. Empty parts are dropped
  // here instead of becoming a percent sign.
  EXPECT_EQ(files::safePath("/menu//../x/"), "menu/.%2E/x");
}

// A folder gets a slash at its end, so that one comparison checks kind, name and order.
static std::vector<std::string> pathsIn(const files::Tree& tree) {
  std::vector<std::string> paths;
  for (const files::Tree::Entry& entry : tree.entries) paths.push_back(entry.path + (entry.folder ? "/" : ""));
  return paths;
}

TEST(Files, WalksComeToAnEnd) {
  const Folders folders;
  Folders::put(folders.save() / "odd.zip",
               zip({{"scripts//a.lua", ""}, {"scripts/./b.lua", ""}, {"scripts/c.lua", ""}}));
  files::mount("odd.zip", "odd");
  EXPECT_EQ(pathsIn(files::below("odd")), (std::vector<std::string>{"scripts/", "scripts/c.lua"}));

  Folders::put(folders.save() / "linked/shared/a.lua", "");
  // Both links lead back to the folder they stand in, so following them would go round for ever.
  // They are listed but not entered. The twin below is entered although its target was already
  // walked, because it leads to no folder that the walk is still inside.
  for (const char* name : {"one", "two"}) fs::create_directory_symlink(".", folders.save() / "linked" / name);
  fs::create_directory_symlink("shared", folders.save() / "linked/twin");
  EXPECT_EQ(pathsIn(files::below("linked")),
            (std::vector<std::string>{"one/", "shared/", "shared/a.lua", "twin/", "twin/a.lua", "two/"}));

  for (const char* name : {"a.lua", "._a.lua", ".git/b.lua", "__MACOSX/._a.lua", "c/.DS_Store"})
    files::write(std::string("from_a_mac/") + name, "");
  EXPECT_EQ(pathsIn(files::below("from_a_mac")), (std::vector<std::string>{"a.lua", "c/"}));

  files::write("deep/" + repeated("a/", 100) + "lost.lua", "");
  files::write("deep/found.lua", "");
  // A hundred folders are deeper than the walk goes. It notes one refusal and carries on, so
  // found.lua, which comes after the deep branch, is still listed.
  const files::Tree deep = files::below("deep");
  EXPECT_EQ(deep.entries.back().path, "found.lua");
  ASSERT_EQ(deep.refused.size(), 1);
  EXPECT_TRUE(deep.refused[0].starts_with("\"deep/a/a/")) << deep.refused[0];
}

TEST(Files, TheGameIsThereWithoutASaveFolder) {
  // VERSION is a file, so no folder can be made beneath it and the save root can't come into
  // being. The test has to run where VERSION lies.
  const files::Roots roots(fs::current_path(), fs::current_path() / "VERSION/in a file");
  EXPECT_TRUE(files::exists("VERSION"));
  EXPECT_THROW(files::write("settings.json", "{}"), std::runtime_error);
}
