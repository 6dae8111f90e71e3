/*
 * Drives the game one pass at a time: it measures the time gone by, decides whether a tick is due,
 * handles waiting events, then updates and draws the current state. A result that holds an End
 * travels from update through tick and run to the caller of pass; an empty one means to go on.
 */
#include "engine/loop.hpp"

#include <algorithm>

#include "engine/constants.hpp"
#include "engine/report.hpp"
#include "engine/vantora.hpp"

using platform::Event;
using script::Any;

Loop::Loop() : screen_(std::make_shared<platform::Canvas>(SCREEN_WIDTH, SCREEN_HEIGHT)) {}

std::optional<Loop::End> Loop::pass() {
  if (error_screen_) return showErrorScreen();
  std::optional<End> end;
  script::guard([&] { end = run(); }, [&](const Any& error) { showError(error); });
  script::collect();
  return end;
}

std::optional<Loop::End> Loop::run() {
  const bool frame_skip(script::only<Vantora>->setting("frameSkip"));
  const double passed = watch_.lap();
  std::optional<End> end;
  if (FRAMERATE > 0 && !FAST_FORWARD) {
    const double tick = 1 / FRAMERATE;
    waiting_ += passed;
    const bool due = waiting_ >= tick;
    // At a FRAMERATE of 30, a pass of 0.08 seconds covers 2.4 ticks: one runs, one is dropped, and
    // about 0.013 stays for the next.
    if (due) waiting_ = std::fmod(waiting_, tick);  // surplus ticks are dropped: the game slows down
    FPS_TIMER += passed;
    if (FPS_TIMER >= 1) FPS = *FPS_COUNTER, FPS_COUNTER = 0, FPS_TIMER -= 1;
    if (due) {
      FPS_COUNTER += 1;
      // With frame skip, those 0.08 become a step of 0.05. A pass shorter than a tick still counts
      // as a whole one, as earlier passes did the waiting.
      end = this->tick(frame_skip ? std::min(std::max(passed, tick), 1.0 / 20) : tick);
    }
  } else {
    FPS = watch_.lapsPerSecond();
    end = tick(std::min(passed, frame_skip ? 1.0 / 20 : 1.0 / 30));
  }
  platform::clock::sleep(0.001);
  return end;
}

std::optional<Loop::End> Loop::tick(double step) {
  if (const auto end = update(step)) return end;
  draw();
  return {};
}

std::optional<Loop::End> Loop::update(double step) {
  Vantora& engine = *script::only<Vantora>;
  while (const std::optional<Event> event = platform::events::next()) {
    if (event->kind == Event::quit) {
      quit();
      return End{int(event->value), event->text == "restart"};
    }
    if (event->kind == Event::threadError) {
      Any error = Any::table();
      error.set("msg", event->text);
      error.push();
      // This does not return: the error leaves the tick before any state is updated and reaches
      // the guard in pass.
      lua_error(script::L);
    }
  }
  engine.beginTick(step);
  callState(engine.getState(), "update", step);
  return {};
}

void Loop::draw() {
  platform::Graphics& graphics = platform::Graphics::current();
  graphics.setCanvas(screen_);
  graphics.setTransform({});
  graphics.clear({0, 0, 0, 1});
  callState(script::only<Vantora>->getState(), "draw");

  graphics.setCanvas(nullptr);
  graphics.setTransform({});
  graphics.clear({0, 0, 0, 1});
  graphics.setColor({});
  // The smaller ratio keeps the whole picture visible. A canvas of 640 by 480 in a window of 1920
  // by 960 is doubled, with 320 black pixels on either side.
  const double scale = std::min(graphics.width() / SCREEN_WIDTH, graphics.height() / SCREEN_HEIGHT);
  graphics.draw(screen_, platform::Transform::placed(graphics.width() / 2.0, graphics.height() / 2.0, 0, scale, scale,
                                                     SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2));
  graphics.present();
}

void Loop::quit() { script::only<Vantora>->saveConfig(); }

void Loop::showError(const Any& error) {
  const Any message = error.isTable() ? error["msg"] : error;
  // The traceback is left on the Lua stack, and the pop below takes it off again.
  luaL_traceback(script::L, script::L, nullptr, 1);
  say("Error: " + message.as<std::string>(message.kind()) + "\n" + Any::pop().as<std::string>(""));
}

std::optional<Loop::End> Loop::showErrorScreen() { return End{1}; }
