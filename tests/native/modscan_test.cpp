// Every installed mod is read at each start: whatever it holds, that is quick, and what is refused is named.
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/assets/loader.hpp"
#include "folders.hpp"
#include "platform/pixels.hpp"
#include "platform/thread.hpp"

namespace {

using platform::Plain;
using Entries = std::vector<std::pair<std::string, std::string>>;

// Writes the archive as odd.zip, so a mod whose manifest gives no id goes by the name odd.
FoundMods scan(const Folders& folders, const std::string& archive) {
  Folders::put(folders.save() / "mods/odd.zip", archive);
  FoundMods found;
  found.scan("mods", "odd.zip");
  return found;
}

// As the menu asks for it: the ids of all mods, then what is wrong.
std::vector<std::string> look() {
  // Both messages are queued before the loader starts. It therefore runs on this very thread,
  // handles the one request, meets \"stop\" and returns, with its answer waiting in load_out.
  Plain request;
  request.set("loader", "mods").set("paths", "");
  platform::channel("load_in").push(std::move(request));
  platform::channel("load_in").push("stop");
  runLoader({});
  const Plain data = (*platform::channel("load_out").pop())["data"];
  std::vector<std::string> found;
  for (const auto& [id, mod] : data["mods"].record()) found.push_back(id);
  for (const Plain& failure : data["failed_mods"].list()) found.push_back(failure["error"].text());
  for (const Plain& problem : data["problems"].list()) found.push_back(problem.text());
  return found;
}

// A manifest, and so many files whose names have their number in the place of {}.
Entries withFiles(int count, const char* name, const std::string& bytes) {
  // The numbers start at 1 and the files all get the same bytes. fmt::runtime is needed because
  // the name isn't known when this is compiled.
  Entries entries{{"mod.json", "{}"}};
  for (int i = 1; i <= count; ++i) entries.emplace_back(fmt::format(fmt::runtime(name), i), bytes);
  return entries;
}

}  // namespace

TEST(ModScan, RefusesWhatWouldStallTheStart) {
  // The limits cover the mod as a whole. 10000 paths of three folders and a file make 40000
  // entries, though only 10000 files. Each of the three library manifests has some 400 kB; the
  // first two pass and the third is named, so their sizes are added up.
  const std::pair<std::string, const char*> cases[] = {
      {zip({{"mod.json", "{}"}}, 100 << 20), "mod.json\": it is larger than"},
      {zip({{"mod.json", "{}"}, {repeated("a/", 30'000) + "a.lua", ""}}), "more than 48 folders in each other"},
      {zip(withFiles(10'000, "{}/a/b/c", "")), "more than 32767 files and folders"},
      {zip(withFiles(600, "libraries/{}/lib.lua", "")), "more than 256 libraries"},
      {zip(withFiles(3, "libraries/{}/lib.json", "{}" + std::string(400'000, ' '))), "3/lib.json\": it is larger than"},
      {zip({{"mod.json", "{\"lib_order\": [" + repeated("\"a\",", 1000) + "]}"}}), "lists more than 256 libraries"},
  };
  for (const auto& [archive, reason] : cases) {
    const Folders folders;
    const FoundMods found = scan(folders, archive);
    // A refused mod is dropped entirely and leaves exactly one message that names it.
    EXPECT_TRUE(found.mods.empty()) << reason;
    ASSERT_EQ(found.problems.size(), 1) << reason;
    EXPECT_TRUE(found.problems[0].starts_with("Mod \"odd\"")) << found.problems[0];
    EXPECT_NE(found.problems[0].find(reason), std::string::npos) << found.problems[0];
  }
}

TEST(ModScan, TellsWhichArchivesItLeavesOut) {
  const Folders folders;
  const std::string library = zip({{"lib.json", "{}"}});
  // The __MACOSX folder doesn't count as a second folder at the top, so the message can still name
  // odd-main.
  FoundMods found = scan(folders, zip({{"odd-main/mod.json", "{}"}, {"__MACOSX/._odd-main", ""}}));
  ASSERT_EQ(found.failed.size(), 1);
  EXPECT_NE(found.failed[0]["error"].text().find("in a folder \"odd-main\""), std::string::npos);

  // From here on a real mod folder stands beside odd.zip and wins over it.
  Folders::put(folders.save() / "mods/odd/mod.json", "{}");
  // All four hold a proper library, but the two names that begin with a dot are ignored. With the
  // folder bar winning over bar.zip, two libraries remain: bar and foo.
  for (const char* name : {"bar.zip", "foo.zip", "._foo.zip", ".DS_Store"})
    Folders::put(folders.save() / "mods/odd/libraries" / name, library);
  Folders::put(folders.save() / "mods/odd/libraries/bar/lib.json", "{}");
  found = scan(folders, zip({{"mod.json", "{}"}}));
  EXPECT_EQ(found.mods["odd"]["libs"].record().size(), 2);
  ASSERT_EQ(found.problems.size(), 2);
  EXPECT_EQ(found.problems[0], "\"mods/odd.zip\" is left out: there is a folder \"mods/odd\" beside it");
  EXPECT_TRUE(found.problems[1].starts_with("\"mods/odd/libraries/bar.zip\" is left out")) << found.problems[1];

  Folders::put(folders.save() / "mods/hosted/mod.json", "{}");
  Folders::put(folders.save() / "mods/hosted/libraries/foo.zip", zip({{"foo-main/lib.json", "{}"}}));
  // scan adds to what is already there, so the earlier findings have to go first.
  found = {};
  found.scan("mods", "hosted");
  ASSERT_EQ(found.problems.size(), 1);
  EXPECT_TRUE(
      found.problems[0].starts_with("mods/hosted/libraries/foo.zip holds the library in a folder \"foo-main\""));
}

TEST(ModScan, ReadsAnArchiveTogetherWithAFolderThatIsNoMod) {
  const Folders folders;
  // The folder mods/odd has no mod.json, so it doesn't replace the archive but lies over it: its
  // config.lua hides the packed one. The library is listed once, by the id lamp from its manifest
  // and not by its file name glow.
  const std::string library = zip({{"lib.json", R"({"id": "lamp"})"}, {"lib.lua", ""}, {"config.lua", "packed"}});
  Folders::put(folders.save() / "mods/odd.zip", zip({{"mod.json", "{}"}, {"libraries/glow.zip", library}}));
  Folders::put(folders.save() / "mods/odd/libraries/glow/config.lua", "own");
  // An empty folder doesn't push its archive aside either.
  std::filesystem::create_directories(folders.save() / "mods/even");
  Folders::put(folders.save() / "mods/even.zip", zip({{"mod.json", "{}"}}));
  // The second look must find the same, whatever the first one left mounted. As look also lists
  // errors, two bare ids mean that there were none.
  for (int times = 0; times < 2; ++times) EXPECT_EQ(look(), (std::vector<std::string>{"even", "odd"}));

  FoundMods found;
  found.scan("mods", "odd.zip");
  const Plain::Record libraries = found.mods["odd"]["libs"].record();
  ASSERT_EQ(libraries.size(), 1);
  EXPECT_EQ(libraries.begin()->first, "lamp");
  EXPECT_EQ(platform::files::read("mods/odd/libraries/glow/config.lua"), "own");
}

TEST(ModScan, TellsWhichFoldersWereMeantAsMods) {
  const Folders folders;
  // Four near misses, of which two are reported: a mod one level too deep in a folder of the same
  // name, and a mod.json with a wrong ending beside a mod.lua. Plain notes, and a mod kept in a
  // folder of another name, pass without a word.
  Folders::put(folders.save() / "mods/nested/nested/mod.json", "{}");
  Folders::put(folders.save() / "mods/renamed/mod.json.txt", "{}");
  Folders::put(folders.save() / "mods/renamed/mod.lua", "");
  Folders::put(folders.save() / "mods/notes/plan.txt", "");
  Folders::put(folders.save() / "mods/put_away/old/mod.json", "{}");
  FoundMods found;
  for (const char* name : {"nested", "renamed", "notes", "put_away"}) found.scan("mods", name);
  ASSERT_EQ(found.problems.size(), 2);
  EXPECT_TRUE(found.problems[0].starts_with("mods/nested holds the mod in a folder \"nested\"")) << found.problems[0];
  EXPECT_TRUE(found.problems[1].starts_with("\"renamed\" has no mod.json at its top")) << found.problems[1];
}

TEST(ModScan, SeesWhatBecameOfAnArchive) {
  using Found = std::vector<std::string>;
  const Folders folders;
  const auto archive = folders.save() / "mods/odd.zip";
  const auto pack = [&](const char* manifest) { Folders::put(archive, zip({{"mod.json", manifest}, {"a.lua", ""}})); };
  pack("{}");
  for (int times = 0; times < 2; ++times) EXPECT_EQ(look(), Found{"odd"});
  // The archive changes under the same name, so what was read from it before must not be used
  // again.
  pack(R"({"id": "strange"})");
  EXPECT_EQ(look(), Found{"strange"});
  std::filesystem::rename(archive, folders.save() / "mods/even.zip");
  // The id comes from the manifest, so a new file name changes nothing, and the old name may not
  // leave a second entry.
  EXPECT_EQ(look(), Found{"strange"});
  std::filesystem::remove(folders.save() / "mods/even.zip");
  EXPECT_EQ(look(), Found());
}

TEST(ModScan, KeepsNoArchiveThatIsFarLargerThanItsMod) {
  const Folders folders;
  Folders::put(folders.save() / "odd.zip", zip({{"lib.zip", "packed"}}, 140 << 20));
  // This mount is outside the try on purpose of the test: the outer archive must be accepted, and
  // only the archive inside it refused.
  platform::files::mount("odd.zip", "odd");
  try {
    platform::files::mount("odd/lib.zip", "odd/lib");
    FAIL();
  } catch (const std::runtime_error& error) {
    EXPECT_NE(std::string(error.what()).find("too much memory"), std::string::npos) << error.what();
  }
}

TEST(ModScan, DoesWithoutPicturesThatAreTooLarge) {
  using namespace std::string_literals;
  // The s keeps the zero bytes, at the first of which a plain char pointer would end. The first
  // two texts are a few dozen bytes at most, so the size has to be taken from the header, before
  // there are any pixels to decode.
  const std::pair<std::string, const char*> cases[] = {
      {"\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\x75\x30\0\0\x75\x30\1\3\0\0\0"s, "30000 x 30000 pixels are too many"},
      {"\xff\xd8\xff\xe0\0\4\xff\xc0\xff\xc2\0\x11\x08\x75\x30\x27\x10"s, "10000 x 30000 pixels are too many"},
      {platform::Pixels(1, 20'000).png(), "1 x 20000 pixels are too many"},  // no graphics device would take it
      {"GIF89a\xff\xff\xff\xff", "neither a PNG nor a JPEG"},
  };
  for (const auto& [icon, reason] : cases) {
    const Folders folders;
    FoundMods found = scan(folders, zip({{"mod.json", "{}"}, {"icon.png", icon}}));
    // A bad picture costs the mod its icon and nothing else.
    EXPECT_EQ(found.mods.size(), 1);
    EXPECT_TRUE(found.mods["odd"]["icon_data"].absent());
    ASSERT_EQ(found.problems.size(), 1) << reason;
    EXPECT_NE(found.problems[0].find("mods/odd/icon.png"), std::string::npos) << found.problems[0];
    EXPECT_NE(found.problems[0].find(reason), std::string::npos) << found.problems[0];
  }
}

TEST(ModScan, TakesPicturesUntilItsShareIsUsedUp) {
  const Folders folders;
  // Three digits make the order of the names that of the numbers, as 002 comes before 010.
  FoundMods found = scan(folders, zip(withFiles(999, "preview/icon_{:03}.png", platform::Pixels(1, 1).png())));
  EXPECT_NEAR(double(found.mods["odd"]["icon_data"].list().size()), 640, 1);
  // Some 359 of the 999 pictures find no room, yet there is one message and not one for each.
  ASSERT_EQ(found.problems.size(), 1);
  EXPECT_NE(found.problems[0].find("no room for pictures after"), std::string::npos) << found.problems[0];
}
