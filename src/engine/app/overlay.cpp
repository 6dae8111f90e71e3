/*
 * Each tick moves the fades and timers by DT, and each draw shows what they have come to. Holding
 * Escape raises quit_alpha and quit_timer until leave quits, restarts or goes back to the menu;
 * with a mod, quit_release then keeps the same press from counting again. readPictures has to run
 * first, since labels are drawn with its font.
 */
#include "engine/app/overlay.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/graphics.hpp"
#include "platform/events.hpp"
#include "platform/files.hpp"
#include "utils/maths.hpp"

namespace {

constexpr int frame_count = 5;
// Five frames of 0.25 s last 1.25 s, so a hold of 1.2 s ends during the last one, before the sign
// starts over.
constexpr double frame_time = 0.25, font_size = 32, hold_time = 1.2;

void readFrames(script::List<Texture>& frames, const std::string& name) {
  for (int i = 1; i <= frame_count; ++i)
    frames.add(Assets->readTexture("assets/sprites/ui/" + name + "_" + std::to_string(i) + ".png"));
}

}  // namespace

// From their files: the store of assets is still empty.
void Overlay::readPictures() {
  readFrames(quit_frames, "quit");
  readFrames(load_frames, "loading");
  font = wrap<Font>(platform::Font::trueType(
      std::make_shared<const std::string>(platform::files::read("assets/fonts/main.ttf")), font_size));
}

void Overlay::update_() {
  // A full fade takes a quarter of a second; loading counts as the 1 or 0 to reach.
  load_alpha = utils::approach(load_alpha, loading, DT / 0.25);
  load_timer = loading ? load_timer + DT : 0;

  const bool held = platform::events::keyDown("escape");
  if (held && !quit_release) {
    if (Vantora->setting("instantQuit")) return leave();
    quit_alpha = utils::approach(quit_alpha, 1, DT / 0.75);
    quit_timer += DT;
    if (quit_timer > hold_time) leave();
  } else {
    // The timer drops at once but the sign fades, so a second try counts from zero.
    quit_timer = 0;
    quit_alpha = utils::approach(quit_alpha, 0, DT / 0.25);
  }
  if (!held) quit_release = false;
}

void Overlay::leave() {
  if (!script::Any::global("Mod")) return Vantora->quit();
  quit_release = true;
  if (Vantora->getModOption("hardReset"))
    Vantora->quit("restart");
  else
    Vantora->returnToMenu();
}

void Overlay::draw_() {
  platform::Graphics& graphics = renderer();
  drawSign(quit_frames, quit_timer, quit_alpha, false);
  drawSign(load_frames, load_timer, load_alpha, true);
  const std::string message = Vantora->field("Loader").get<std::string>("message", "");
  if (!message.empty()) drawLabel(message, SCREEN_HEIGHT - font->getHeight() - 4);
  if (Vantora->setting("showFPS")) drawLabel(std::to_string(std::lround(FPS)) + " FPS", -4);
  graphics.setColor({});
}

void Overlay::drawSign(const script::List<Texture>& frames, double timer, double alpha, bool at_bottom) {
  // The list counts from 1: after 0.6 s, 0.6 / 0.25 is 2 in whole numbers, which picks frame 3.
  Texture* frame = frames[int(timer / frame_time) % frame_count + 1];
  if (alpha <= 0 || !frame) return;
  platform::Graphics& graphics = renderer();
  graphics.setColor({1, 1, 1, float(alpha)});
  const double y = at_bottom ? SCREEN_HEIGHT - 2 * frame->getHeight() : 0;
  graphics.draw(frame->get(), platform::Transform::placed(0, y, 0, 2, 2));
}

// White with a black outline, at the right edge.
void Overlay::drawLabel(const std::string& text, double y) {
  platform::Graphics& graphics = renderer();
  const double x = SCREEN_WIDTH - font->getWidth(text) - 2;
  graphics.setFont(font->get());
  graphics.setColor({0, 0, 0, 1});
  // Eight black copies, two pixels off in each direction, make the outline; the middle is left to
  // the white text.
  for (const int dx : {-2, 0, 2}) {
    for (const int dy : {-2, 0, 2})
      if (dx || dy) graphics.print({{text, {}}}, platform::Transform::placed(x + dx, y + dy));
  }
  graphics.setColor({});
  graphics.print({{text, {}}}, platform::Transform::placed(x, y));
}

SCRIPT_CLASS(Overlay) {}
