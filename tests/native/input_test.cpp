/*
 * Tests how Input reads saved key binds and how two pads share one direction. The second test
 * moves the axes of virtual SDL pads, passes the waiting events to Input and reads key_down at
 * once. Its steps build on each other, because Input remembers what came before.
 */
#include "engine/input/input.hpp"

#include <SDL.h>
#include <gtest/gtest.h>

#include "folders.hpp"
#include "platform/pads.hpp"
#include "scripts.hpp"

TEST(Input, ADamagedFileOfKeysIsSetAside) {
  openScripts();
  const Folders folders;
  // The list and the object are never closed, so this can't be parsed; the text must survive
  // unchanged under the other name.
  const std::string damaged = R"({"confirm": ["q")";
  Folders::put(folders.save() / "keybinds.json", damaged);
  EXPECT_EQ(Input->readBinds().size(), 0);
  EXPECT_EQ(Folders::get(folders.save() / "keybinds.damaged.json"), damaged);
  EXPECT_FALSE(std::filesystem::exists(folders.save() / "keybinds.json"));
}

TEST(Input, APadThatLiesThereLetsGoOfNothingThatAnotherHolds) {
  openScripts();
  const platform::events::Source source;
  run("Vantora.Config = {}");
  Input->setUp();
  const auto hear = [] {
    while (const auto event = platform::events::next()) Input->handle(*event);
  };
  const auto attach = [] {
    return SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                     SDL_CONTROLLER_BUTTON_MAX, 0);
  };
  ASSERT_GE(attach(), 0) << SDL_GetError();
  ASSERT_GE(attach(), 0) << SDL_GetError();
  hear();
  const auto pads = platform::pads::connected();
  ASSERT_EQ(pads.size(), 2u);
  const auto push = [&](int64_t pad, int value) {
    SDL_JoystickSetVirtualAxis(SDL_JoystickFromInstanceID(SDL_JoystickID(pad)), SDL_CONTROLLER_AXIS_LEFTX,
                               Sint16(value));
    hear();
    return bool(Input->key_down["gamepad:lsright"]);
  };
  EXPECT_TRUE(push(pads[0], 32767));
  // 300 of 32767 is less than a hundredth of the way, too little to take the direction from the
  // first pad or to release it.
  EXPECT_TRUE(push(pads[1], 300)) << "it trembles";
  EXPECT_FALSE(push(pads[0], 0));
  EXPECT_TRUE(push(pads[1], 32767));
  EXPECT_TRUE(push(pads[0], 200));
  EXPECT_FALSE(push(pads[1], 0));
  EXPECT_TRUE(push(pads[0], 32767));
  Input->handlers["padpressed"](pads[1], "a");
  EXPECT_TRUE(push(pads[1], 100)) << "its buttons are in use";
  SDL_JoystickDetachVirtual(0);
  hear();
  EXPECT_FALSE(Input->key_down["gamepad:lsright"]) << "it was unplugged";
  // The pad that is left has moved up to index 0.
  SDL_JoystickDetachVirtual(0);
  hear();
}
