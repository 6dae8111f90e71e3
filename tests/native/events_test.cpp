/*
 * Checks how input becomes events, and a few services of the system. Synthetic SDL events and
 * virtual joysticks go in at one end; events::next hands out the translated ones at the other,
 * which all collects and tell turns into text for comparison. An events::Source has to exist while
 * input is tested, and key tests empty the queue first so that they see just their own events.
 * Held keys, bound names and the repeat setting are shared state, so tests put settings back.
 */
#include "platform/events.hpp"

#include <SDL.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <vector>

#include "platform/pads.hpp"
#include "platform/system.hpp"

using namespace platform;

namespace {

std::vector<Event> all() {
  std::vector<Event> seen;
  while (auto event = events::next()) seen.push_back(*event);
  return seen;
}

// One line for each event. Without a text two spaces remain, and values have six decimals, as in
// "focus  0.000000".
std::string tell(const std::vector<Event>& events) {
  std::string told;
  for (const Event& event : events)
    told += std::string(events::name(event.kind)) + " " + event.text + " " + std::to_string(event.value) + "\n";
  return told;
}

// Sends only the press, so the key counts as held from then on. The place on the keyboard and the
// letter are given separately, as layouts make them differ.
void press(SDL_Keycode key, SDL_Scancode place, bool repeat = false) {
  SDL_Event event{};
  event.type = SDL_KEYDOWN;
  event.key.repeat = repeat;
  event.key.keysym = {place, key, 0, 0};
  SDL_PushEvent(&event);
}

void turnTo(SDL_WindowEventID change) {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = change;
  SDL_PushEvent(&event);
}

}  // namespace

TEST(Events, KeysHaveTheNamesThatBindingsUse) {
  const events::Source source;
  all();
  const std::pair<SDL_Keycode, const char*> cases[] = {
      {SDLK_z, "z"},
      {SDLK_RETURN, "return"},
      {SDLK_LSHIFT, "lshift"},
      {SDLK_RGUI, "rgui"},
      {SDLK_LEFT, "left"},
      {SDLK_BACKQUOTE, "`"},
      {SDLK_SLASH, "/"},
      {SDLK_KP_PLUS, "kp+"},
      {SDLK_KP_ENTER, "kpenter"},
      {SDLK_PAGEUP, "pageup"},
      {SDLK_F9, "f9"},
      {SDLK_SPACE, "space"},
      {0xe9, "é"},
      {0x1ebf, "ế"},
      {0x20ac, "€"},
      {0x439, "q"},  // the Russian letter in that place
      {0x3c9, "q"},  // a Greek one
      {SDLK_ESCAPE, "escape"},
      {SDLK_LCTRL, "lctrl"},
      {SDLK_CAPSLOCK, "capslock"},
  };
  for (const auto& [key, name] : cases) {
    // All keys are pressed in the place of Q, to show that the name comes from the letter. Only
    // the Russian and the Greek one fall back to the place and become "q".
    press(key, SDL_SCANCODE_Q);
    const auto seen = all();
    ASSERT_EQ(seen.size(), 1u) << name;
    EXPECT_EQ(seen[0].text, name);
    EXPECT_EQ(seen[0].scancode, "q");
    EXPECT_TRUE(events::keyDown(name));
  }
}

TEST(Events, ALetterThatIsBoundItselfKeepsItsName) {
  const events::Source source;
  all();
  for (const std::string name : {"я", "z"}) {
    // The same key is pressed both times: bound as "я" it keeps that name, but with only "z" bound
    // it takes the name of its place.
    events::setBoundKeys({name});
    press(0x44f, SDL_SCANCODE_Z);
    EXPECT_EQ(all().at(0).text, name);
  }
  events::setBoundKeys({});
}

TEST(Events, RepeatsComeOnlyWhenAskedFor) {
  const events::Source source;
  all();
  press(SDLK_z, SDL_SCANCODE_Z, true);
  EXPECT_TRUE(all().empty());
  events::setKeyRepeat(true);
  press(SDLK_z, SDL_SCANCODE_Z, true);
  const auto seen = all();
  // Switched back before the assertions, since a failed ASSERT leaves the test at once.
  events::setKeyRepeat(false);
  ASSERT_EQ(seen.size(), 1u);
  EXPECT_TRUE(seen[0].on);
}

TEST(Events, InjectedOnesCountAsReal) {
  const events::Source source;
  all();
  events::push({.kind = Event::keyPressed, .text = "x"});
  events::push({.kind = Event::mousePressed, .button = 1, .presses = 1, .x = 40, .y = 30});
  // The state changes on push, before anybody reads the queue; all three events are still in it at
  // the end.
  EXPECT_TRUE(events::keyDown("x"));
  EXPECT_TRUE(events::mouseDown(1));
  EXPECT_EQ(events::mouse().y, 30);
  events::push({.kind = Event::keyReleased, .text = "x"});
  EXPECT_FALSE(events::keyDown("x"));
  EXPECT_EQ(all().size(), 3u);
}

TEST(Pads, ComeGoAndSpeakStandardNames) {
  const events::Source source;
  const int place = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                              SDL_CONTROLLER_BUTTON_MAX, 0);
  ASSERT_GE(place, 0) << SDL_GetError();
  ASSERT_EQ(all().size(), 1u);
  ASSERT_EQ(pads::connected().size(), 1u);
  // SDL knows a pad by two numbers: place is its index among the devices, used to detach it, while
  // the id stays with this connection.
  const int64_t pad = pads::connected()[0];
  SDL_Joystick* stick = SDL_JoystickFromInstanceID(static_cast<SDL_JoystickID>(pad));
  SDL_JoystickSetVirtualButton(stick, SDL_CONTROLLER_BUTTON_DPAD_UP, 1);
  SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_LEFTX, -32768);
  std::string told = tell(all());
  EXPECT_NE(told.find("padpressed dpup"), told.npos) << told;
  EXPECT_NE(told.find("padmoved leftx -1.0"), told.npos) << told;
  EXPECT_TRUE(pads::pressed(pad, "dpup"));

  // Losing the focus must let go of everything held, or a character would keep walking.
  turnTo(SDL_WINDOWEVENT_FOCUS_LOST);
  told = tell(all());
  EXPECT_EQ(told, "focus  0.000000\npadreleased dpup 0.000000\npadmoved leftx 0.000000\n") << "nobody walks on";
  // Movement without the focus is swallowed.
  SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_LEFTX, -30000);
  EXPECT_EQ(tell(all()), "");
  turnTo(SDL_WINDOWEVENT_FOCUS_GAINED);
  // SDL reports an axis only when its value changes, so this has to differ from the -30000 set
  // above.
  SDL_JoystickSetVirtualAxis(stick, SDL_CONTROLLER_AXIS_LEFTX, -32768);
  told = tell(all());
  EXPECT_NE(told.find("padmoved leftx -1.0"), told.npos) << told;

  // Unplugging first releases the button and centres the stick, and the removal comes last.
  SDL_JoystickDetachVirtual(place);
  told = tell(all());
  EXPECT_NE(told.find("padreleased dpup"), told.npos) << "nothing stays held: " << told;
  EXPECT_NE(told.find("padmoved leftx 0.0"), told.npos) << told;
  EXPECT_TRUE(told.ends_with("padremoved  0.000000\n")) << told;
  EXPECT_TRUE(pads::connected().empty());
  EXPECT_FALSE(pads::vibrate(pad, 1, 1, 1)) << "a pad that is gone";
}

TEST(Pads, OnesThatOnlyTheDatabaseKnowsNeedNoReplugging) {
  const events::Source source;
  SDL_VirtualJoystickDesc odd{};
  odd.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
  odd.naxes = 2, odd.nbuttons = 4;
  odd.vendor_id = 0x1234, odd.product_id = 0x9999;
  const int place = SDL_JoystickAttachVirtualEx(&odd);
  ASSERT_GE(place, 0) << SDL_GetError();
  // SDL has no mapping for this device, so it isn't a pad yet and nothing is announced.
  EXPECT_TRUE(all().empty());
  // 32 hexadecimal digits and the closing zero.
  char id[33];
  SDL_JoystickGetGUIDString(SDL_JoystickGetDeviceGUID(place), id, sizeof id);
  // The line without a mapping is skipped and not counted, hence 1. The new mapping turns the
  // joystick already attached into a pad.
  EXPECT_EQ(pads::addMappings("broken\n" + std::string(id) + ",Odd,a:b0,leftx:a0,platform:Linux,\n"), 1);
  EXPECT_EQ(tell(all()), "padadded  0.000000\n");
  EXPECT_EQ(pads::connected().size(), 1u);
  SDL_JoystickDetachVirtual(place);
  all();
}

TEST(System, OpensNothingButPagesAndFolders) {
  // Refused are other schemes, a space or line break in the address, something that looks like an
  // option, and an empty text.
  for (const char* address : {"file:///etc/passwd", "javascript:alert(1)", "https://a b", "-x", "", "http://a\n"}) {
    EXPECT_FALSE(system::openAddress(address)) << address;
  }
  // This exists but is a file; the next doesn't exist.
  EXPECT_FALSE(system::openFolder("/etc/passwd"));
  EXPECT_FALSE(system::openFolder("/no/such/folder"));
}

TEST(System, FindsTheProgramFromAnywhere) {
  // On Linux this link leads to the running program, whatever the current folder is.
  EXPECT_EQ(system::programFolder(), std::filesystem::read_symlink("/proc/self/exe").parent_path());
}
