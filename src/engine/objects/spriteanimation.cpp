// The part of Sprite that reads animations and plays them.
#include <cmath>

#include "engine/core/state.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/utils.hpp"

using script::Any;
using utils::approach;

Sprite::Animation Sprite::Animation::of(const Any& shown, const Any& delay_or_routine, bool loop) {
  return {Table(script::table(1, shown, 2, delay_or_routine, 3, loop))};
}

std::optional<bool> Sprite::setAnimation_(Any animation, Any, bool) {
  // Comes before readAnimation, because it clears `loop` and `anim_frames`, which that may set. It
  // leaves the duration, hence the next line.
  stop(true);
  anim_duration = -1;
  const Any routine = animation.isTable() ? readAnimation(animation.to<Animation>()) : animation;
  if (!routine.isFunction()) script::fail("an animation must be a table or a routine, not " + utils::dump(animation));
  anim_routine_func = routine;
  // Set before the routine first runs, so that a pause or stop from inside it holds.
  playing = true;
  startRoutine();
  return {};
}

// Takes over its settings, and answers its routine.
Any Sprite::readAnimation(const Animation& animation) {
  const Any shown = animation[1];
  const Any routine = shown.isFunction() ? shown : animation[2];
  if (shown.isText() || shown.isTable()) {
    anim_sprite = shown;
    // Keeps the frame number, where a full stop would go back to frame 1.
    setSprite(shown, true);
  }
  anim_duration = animation.duration();
  anim_callback = animation.callback();
  anim_waiting = 0;
  if (const Any next = animation.next(); !next.absent()) {
    const auto goOn = [](Any next, Animation ended, Sprite& sprite) {
      sprite.set(next);
      if (const Function callback = ended.callback()) callback(sprite);
    };
    // A list is picked from now, not when the animation ends. At the end the sprite changes first,
    // so the animation's own callback already finds the next one set.
    anim_callback = closure(goOn, next.isTable() ? utils::call<Any>("pick", next) : next, animation);
  }
  if (routine.isFunction()) return routine;

  // Nothing or false means 1/30 of a second; anything else must be a number.
  const Number delay = routine ? routine.as<double>() : 1.0 / 30;
  if (!delay) script::fail("an animation's delay must be a number of seconds, not " + utils::dump(routine));
  anim_delay = *delay;
  loop = bool(animation[3]);
  anim_frames = parseFrames(animation.frames());
  return Any(this)["_basicAnimation"];
}

// "3-5" and "2*2". False for any other text.
static bool appendFrames(std::vector<double>& order, const std::string& entry) {
  constexpr double most = 100'000;
  const size_t sign = entry.find(entry.find('-') != entry.npos ? '-' : '*');
  if (sign == entry.npos) return false;
  const std::optional<double> first = Any(entry.substr(0, sign)).as<double>();
  const std::optional<double> second = Any(entry.substr(sign + 1)).as<double>();
  if (!first || !second) return false;
  const bool range = entry[sign] == '-';
  const double count = range ? std::abs(*second - *first) + 1 : *second;
  // Written as a negation so that a count that is not a number is refused too. The limit keeps a
  // short text from filling the memory.
  if (!(count <= most)) return false;
  // "5-3" has count 3 and step -1 and gives 5, 4, 3; "2*3" has step 0 and gives 2, 2, 2. "4-4"
  // gives a single 4.
  const double step = !range ? 0 : *first < *second ? 1 : -1;
  for (int i = 0; i + 1 <= count; ++i) order.push_back(*first + i * step);
  return true;
}

// No entries give no order at all, which differs from an empty list. Numbers are taken as they
// are; messages count entries from 1.
std::optional<std::vector<double>> Sprite::parseFrames_(Any entries) {
  if (!entries) return {};
  std::vector<double> order;
  int place = 0;
  for (const Any& entry : entries.to<Array<Any>>("the frames of an animation")) {
    const std::string index = std::to_string(++place);
    if (entry.isNumber())
      order.push_back(entry.to<double>());
    else if (!entry.isText())
      script::fail("Frame index " + index + " must be either a number or string");
    else if (!appendFrames(order, entry.to<std::string>()))
      script::fail("Could not parse string at frame index " + index);
  }
  return order;
}

// Names no picture, so the sprite animates the frames it already has; it loops unless told
// otherwise.
void Sprite::play_(Any delay, std::optional<bool> loops, Function on_finished) {
  setAnimation(Animation::of({}, delay, loops.value_or(true)).callback(on_finished));
}

// --- the routine

void Sprite::startRoutine() {
  // What a routine calls as wait: it notes the seconds for updateAnimation to count down, then
  // suspends the routine. Without a number the routine goes on at the next update.
  anim_wait_func = closure([this](Number seconds) {
    anim_waiting = seconds.value_or(0);
    return script::Wait{};
  });
  anim_routine = Any::global("coroutine")["create"].call<Any>(anim_routine_func);
  continueRoutine();
}

void Sprite::continueRoutine() { Any::global("coroutine")["try"].call(anim_routine, this, anim_wait_func); }

// A routine can't be copied: the copy's animation begins anew.
void Sprite::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  const Sprite* original = script::castTo<Sprite>(&source);
  if (original && original->animates()) startRoutine();
}

// Only this flag changes, so a paused routine keeps its place and the rest of its wait.
void Sprite::resume_() { playing = true; }
void Sprite::pause_() { playing = false; }

// The callback survives both forms, and the duration survives if the frame is kept;
// updateAnimation reads both right after stopping.
void Sprite::stop_(bool keep_frame) {
  playing = loop = false;
  anim_waiting = 0;
  anim_frames = anim_routine_func = anim_routine = nullptr;
  if (keep_frame) return;
  anim_duration = -1;
  setFrame(1);
}

// Its routine can go on: it is in the middle of a wait.
bool Sprite::animates() const { return anim_routine.hasYielded(); }

void Sprite::updateAnimation() {
  anim_waiting = approach(anim_waiting, 0, DT * anim_speed);
  if (anim_waiting > 0) return;
  // Remembered because the routine may call setAnimation or stop; stopping here afterwards would
  // end the new animation.
  const Any routine = anim_routine;
  continueRoutine();
  if (animates() || !(routine == anim_routine)) return;  // it may have begun another one
  stop(true);
  // With a duration set, the callback is left to updateDuration, so it isn't called twice.
  if (anim_callback && anim_duration == -1) anim_callback.call(this);
}

// Above 0 the duration counts down, at 0 the animation ends, and -1 does nothing. Reaching 0 takes
// effect at the next call.
void Sprite::updateDuration() {
  if (anim_duration > 0) {
    anim_duration = approach(anim_duration, 0, DT);
  } else if (anim_duration == 0) {
    stop(true);
    // Reset before the callback, which may start an animation with a duration of its own.
    anim_duration = -1;
    anim_callback.call(this);
  }
}
