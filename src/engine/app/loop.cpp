/*
 * A pass goes one of two ways: while error_frame_ holds a function, showError calls it; otherwise
 * run measures the time and, once a tick is due, calls tick. That takes events before the update
 * and the update before the draw, so a frame shows what its own input did. An error inside guarded
 * reaches openError, which gets the function for the passes to come from Vantora->errorHandler.
 * The trace goes beside that call, in failed_calls, since the handler is given the error alone. An
 * End that comes back stops the program; an empty one asks for another pass.
 */
#include "engine/app/loop.hpp"

#include <algorithm>
#include <cmath>

#include "engine/app/errorscreen.hpp"
#include "engine/app/overlay.hpp"
#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/escape.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "engine/mods/methodnames.hpp"
#include "engine/objects/stage.hpp"
#include "platform/audio.hpp"
#include "script/trace.hpp"
#include "utils/performance.hpp"

using platform::Event;
using script::Any;

// With the calls that ran too deep, there is no room left to look around.
static bool overflowed(const Any& error) {
  return error.isText() && error.as<std::string>()->find("stack overflow") != std::string::npos;
}

static constexpr const char* beyond_handling = "error in error handling";

// The calls that stood when the error came, without those of the hooks that pass it on.
static std::optional<std::string> failed_calls;

Any Vantora::errorHandler_(Any error) {
  const Any critical = error.isTable() ? error["critical"] : Any();
  if (critical == beyond_handling) {
    error_screen_ = std::make_shared<ErrorScreen>();
  } else {
    // guarded fills failed_calls before a hook can add calls of its own. showError comes here
    // without it, and then the trace is taken on the spot.
    const std::string trace = failed_calls ? *failed_calls : script::traceback(script::L, 1);
    error_screen_ = std::make_shared<ErrorScreen>(critical ? critical : error, trace);
  }
  return closure([this]() -> Any {
    const std::optional<ErrorScreen::Answer> answer = error_screen_ ? error_screen_->pass() : std::nullopt;
    if (!answer) return {};
    if (*answer == ErrorScreen::Answer::close) return 1;
    return *answer == ErrorScreen::Answer::restart ? "restart" : "reload";
  });
}

std::optional<Loop::End> Loop::pass() {
  const std::optional<End> end = error_frame_ ? showError() : guarded([&] { return run(); });
  script::collect();
  return end;
}

std::optional<Loop::End> Loop::guarded(const std::function<std::optional<End>()>& body) {
  std::optional<End> end;
  bool handled = false;
  const auto handle = [&](const Any& error) {
    // Returns with handled still false, so the screen is opened below, after guard has come back
    // and the deep calls are gone.
    if (overflowed(error)) return say("Error: " + *error.as<std::string>());
    const Meanwhile calls(failed_calls, std::optional(script::traceback(script::L, 1)));
    openError(error);  // if this fails, the new error comes here in turn
    handled = true;
  };
  // If openError itself fails in the handler, handled stays false as well, and the built-in
  // handler makes a screen without a trace.
  if (!script::guard([&] { end = body(); }, handle) && !handled) openError(script::table("critical", beyond_handling));
  return end;
}

// A mod's hook may answer nothing: the game goes on then. One that fails must not hide the first error.
void Loop::openError(const Any& error) {
  Any frame;
  if (const auto problem = problemOf([&] { frame = Vantora->errorHandler(error); })) {
    say("[ERROR] Vantora.errorHandler failed too: " + *problem);
    frame = Vantora->errorHandler_(error);
  }
  error_frame_ = frame.isFunction() ? frame : Any();
  error_frame_failed_ = false;
}

std::optional<Loop::End> Loop::showError() {
  Any answer;
  if (const auto problem = problemOf([&] { answer = error_frame_.call<Any>(); })) {
    // The first failure swaps in the built-in screen with the new problem, and the second leaves
    // pass as an exception. openError clears the flag for the next error.
    if (std::exchange(error_frame_failed_, true)) throw std::runtime_error(*problem);  // the engine's own screen
    error_frame_ = Vantora->errorHandler_(*problem);
  }
  if (!answer) return {};
  if (answer == "reload") {
    leaveError();
    return {};
  }
  script::guard(quit, [](const Any&) {});
  return answer == "restart" ? End{0, true} : End{answer.as<int>(1)};
}

void Loop::leaveError() {
  // Emptied first: if it is filled again at the end, a step in guarded failed.
  error_frame_ = Any();
  Vantora->closeErrorScreen();
  useEscape();
  guarded([] {
    Any::setGlobal("Mod", {});   // it isn't told that it is left: it failed
    Vantora->restoreGlobals_();  // and it may have broken what leaving it needs
    Vantora->updateCursor();     // the error screen showed the system's
    Vantora->returnToMenu();
    return std::optional<End>();
  });
  if (error_frame_) Vantora->dropState();  // so that the next attempt gets on
}

std::optional<Loop::End> Loop::run() {
  const bool frame_skip(Vantora->setting("frameSkip"));
  const double passed = watch_.lap();
  std::optional<End> end;
  if (FRAMERATE > 0 && !FAST_FORWARD) {
    const double tick = 1 / std::max(*FRAMERATE, 1.0);  // keys and the window are heard in ticks only
    waiting_ += passed;
    const bool due = waiting_ >= tick;
    // At 30 a second, 0.08 s make one tick due and leave about 0.013 s waiting; the second whole
    // tick in it is lost. With frameSkip that one tick is given 0.05 s instead of 0.033, which
    // makes up for part of the loss.
    if (due) waiting_ = std::fmod(waiting_, tick);  // surplus ticks are dropped: the game slows down
    FPS_TIMER += passed;
    if (FPS_TIMER >= 1) {
      FPS = *FPS_COUNTER;
      FPS_COUNTER = 0;
      FPS_TIMER -= 1;
    }
    if (due) {
      FPS_COUNTER += 1;
      end = this->tick(frame_skip ? std::min(std::max(passed, tick), 1.0 / 20) : tick);
    }
  } else {
    FPS = watch_.lapsPerSecond();
    // Every pass is a tick here, as long as the time since the last one; the bounds keep a stall
    // from becoming one huge step.
    end = tick(std::min(passed, frame_skip ? 1.0 / 20 : 1.0 / 30));
  }
  platform::clock::sleep(0.001);
  return end;
}

std::optional<Loop::End> Loop::tick(double step) {
  Input->update();
  if (const auto end = handleEvents()) return end;
  platform::audio::update();
  Draw->closeAll();  // the last tick may have failed half-way
  update(step);
  Draw->expectCanvases(0);
  draw();
  return {};
}

std::optional<Loop::End> Loop::handleEvents() {
  while (const std::optional<Event> event = platform::events::next()) {
    if (event->kind == Event::threadError) {
      // lua_error doesn't return: the table leaves tick as an error like that of a script, and
      // whoever guards the tick catches it.
      const Any error = Any::table();
      error.set("msg", event->text);
      error.push();
      lua_error(script::L);
    }
    if (event->kind == Event::quit) {
      if (callState(Vantora->getState(), "quit")) continue;  // it refuses
      quit();
      return End{int(event->value), event->text == "restart"};
    }
    Input->handle(*event);
  }
  return {};
}

// A performance test of the developer's menu: the times of one update, then those of one draw.
static bool startTest(const char* stage) {
  // The stage moves from UPDATE to DRAW in the same tick and is then cleared, so one request
  // measures one tick.
  if (Any::global("PERFORMANCE_TEST_STAGE").as<std::string>("") != stage) return false;
  Any::setGlobal("PERFORMANCE_TEST", Any::table());
  utils::pushPerformance("Total");
  return true;
}

static void finishTest(const Any& next_stage) {
  utils::popPerformance();
  utils::printPerformance();
  Any::setGlobal("PERFORMANCE_TEST_STAGE", next_stage);
  Any::setGlobal("PERFORMANCE_TEST", {});
}

void Vantora::beginTick(double step) {
  BASE_DT = step;
  CURRENT_SPEED_MULT = FAST_FORWARD ? *FAST_FORWARD_SPEED : 1;
  step *= CURRENT_SPEED_MULT;
  DT = step;
  // 1 at 30 ticks a second: a step of 1/60 gives 0.5, or 1 if fast forward doubles it. BASE_DT
  // keeps the step without that factor.
  DTMULT = step * 30;
  RUNTIME += step;

  fadeBorder(step);
  if (MOUSE_VISIBLE) Input->moveGamepadCursor();
  Music->update();
  Assets->update();
  TextInput->update();
  SCREENSHOT_DISPLAY = std::min<double>(SCREENSHOT_DISPLAY + 4 * step, 1);
  takeLoaderAnswers();
  takeWebAnswer();
  methodnames::review();
}

void Loop::update(double step) {
  const bool testing = startTest("UPDATE");
  Vantora->beginTick(step);
  callState(Vantora->getState(), "update", step);
  callState(Vantora->field("Stage"), "update");
  Overlay->update();
  if (testing) {
    say("-------- PERFORMANCE --------");
    finishTest("DRAW");
  }
}

void Loop::draw() {
  const bool testing = startTest("DRAW");

  Graphics->reset();
  Graphics->setCanvas();  // the last frame may have failed half-way
  Graphics->setShader();
  Graphics->clear(0, 0, 0, 1);
  Canvas* screen = Any::global("SCREEN_CANVAS").object<Canvas>();
  if (!screen) script::fail("SCREEN_CANVAS must stay the canvas that the engine made");
  Draw->pushCanvas(screen);
  // Counted with the screen's canvas already open: what the state, the stage and the overlay push,
  // they must have popped by the check below.
  const size_t canvases = Draw->openCanvases();
  Graphics->clear(0, 0, 0, 1);
  callState(Vantora->getState(), "draw");
  callState(Vantora->field("Stage"), "draw");
  Overlay->draw();
  Draw->expectCanvases(canvases);
  Draw->popCanvas();
  Draw->setColor(1, 1, 1, 1);

  if (Vantora->bordersEnabled()) Vantora->drawBorder();
  const double scale = Vantora->getGameScale();
  // The origin goes to the window's middle, so the canvas is centred at any scale: 400 wide at
  // scale 2 in a window of 1000, it covers 100 to 900.
  Graphics->translate(Graphics->getWidth() / 2.0, Graphics->getHeight() / 2.0);
  Graphics->scale(scale);
  Draw->drawCanvas(screen, -SCREEN_WIDTH / 2, -SCREEN_HEIGHT / 2);

  Graphics->reset();
  Graphics->scale(scale);
  Vantora->drawCursor();
  Draw->_clearUnusedCanvases();
  if (testing) finishTest({});
  Vantora->drawScreenshotFlash();
  callState(Any::global("MobileControls"), "draw");
  Vantora->keepScreenshot();
  renderer().present();
}

void Loop::quit() {
  Vantora->stopPresence();
  Vantora->saveConfig();
  Vantora->closeWorkers();
}
