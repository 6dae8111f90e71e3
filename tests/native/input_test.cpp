#include "engine/input/input.hpp"

#include <gtest/gtest.h>

#include "folders.hpp"
#include "scripts.hpp"

TEST(Input, ADamagedFileOfKeysIsSetAside) {
  openScripts();
  const Folders folders;
  const std::string damaged = R"({"confirm": ["q")";
  Folders::put(folders.save() / "keybinds.json", damaged);
  EXPECT_EQ(Input->readBinds().size(), 0);
  EXPECT_EQ(Folders::get(folders.save() / "keybinds.damaged.json"), damaged);
  EXPECT_FALSE(std::filesystem::exists(folders.save() / "keybinds.json"));
}
