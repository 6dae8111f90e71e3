// The world's cutscene.
#include "engine/core/meanwhile.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

using script::Any;

namespace {

// Starts, updates and ends the one scene that a world runs at a time, and wraps plain texts in a
// scene of their own. startCutscene refuses while another is running and keeps the new one in
// `cutscene`; updateCutscene steps it and lets go of it once it has ended. While the constructor
// runs, `cutscene` isn't set yet, and beginning_cutscene_ stands in for it.
std::string nameOfScript(const Any& script, const Any& entry) {
  if (script.isFunction()) return "<function>";
  if (!script.isText()) return "";
  return script.to<std::string>() + (entry.isText() ? "." + entry.to<std::string>() : "");
}

// The end of a method that may sleep, where it doesn't.
script::Wait withoutSleep() {
  return script::closure([] {}).call<script::Wait>();
}

// The script of showText, from one of its texts on.
script::Wait showTextsFrom(int position, const script::Array<Any>& texts, const script::Function& after,
                           WorldCutscene& cutscene) {
  // Positions count from 1: with two texts, 3 is past the end and calls `after` with the scene. An
  // empty list gets there at once.
  if (position > texts.size()) return after ? after.call<script::Wait>(cutscene) : withoutSleep();
  const auto next = [](int position, script::Array<Any> texts, script::Function after, WorldCutscene& cutscene) {
    return showTextsFrom(position, texts, after, cutscene);
  };
  // Carries the next position along, so each text that has been read leads to the following one.
  const script::Function then = script::closure(next, position + 1, texts, after, cutscene);
  return cutscene.text(texts[position]).then(then);
}

}  // namespace

// --- cutscenes

bool World::hasCutscene_() { return cutscene && !cutscene->ended; }
bool World::isInCutscene() { return beginning_cutscene_ || hasCutscene(); }
// The scene keeps its textbox after it was read, so being on the stage is what tells an open one.
bool World::isTextboxOpen_() { return hasCutscene() && cutscene->textbox && cutscene->textbox->stage; }

// The comparison spares a newer scene that has already taken the place of this one.
void World::forgetCutscene(const WorldCutscene& over) {
  if (cutscene == &over) cutscene = nullptr;
  beginning_cutscene_ = false;  // it may have ended before its first wait
}

WorldCutscene* World::startCutscene_(Any script, Rest arguments) {
  if (hasCutscene())
    script::fail(
        "Attempt to start a cutscene " + nameOfScript(script, arguments.first()) + " while already in cutscene " +
        cutscene->id.value_or("") +
        ". A text is one too: ask Game.world:hasCutscene() first, or go on in the running one with cutscene:text");
  if (const Any console = Vantora->field("Console"); console && console["is_open"]) script::invoke(console, "close");

  const Meanwhile beginning(beginning_cutscene_, true);
  WorldCutscene* const started = script::make<WorldCutscene>(this, script, arguments);
  // A script that never waits may have started the next, which goes on.
  const Any status = Any::global("coroutine")["status"].call<Any>(Any(started)["coroutine"]);
  // None was running above, so one found now was started by this script itself. If this script is
  // over, only it is ended and the newer scene stays in `cutscene`.
  if (hasCutscene() && (started->ended || status == "dead"))
    started->endCutscene();
  else
    cutscene = started;
  return started;
}

script::Wait World::stopCutscene_() {
  // Held in a local, because ending the scene may clear or replace `cutscene`.
  WorldCutscene* const stopped = cutscene;
  if (!stopped) script::fail("Attempt to stop a cutscene while none are active.");
  stopped->onEnd();
  if (cutscene == stopped) cutscene = nullptr;  // else one of its callbacks has started the next

  const bool from_inside = script::runningRoutine() == Any(stopped)["coroutine"];
  return from_inside ? script::Wait{} : withoutSleep();
}

void World::updateCutscene() {
  if (hasCutscene())
    cutscene->update();
  else
    cutscene = nullptr;
}

void World::showText_(Any text, Function after) {
  const auto show = [](Array<Any> texts, Function after, WorldCutscene& scene) {
    return showTextsFrom(1, texts, after, scene);
  };
  // A single text becomes a list of one. Like any start, this fails while another scene is
  // running.
  startCutscene(closure(show, text.isTable() ? text : Any(Array<Any>{text}), after));
}
