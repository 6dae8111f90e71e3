/*
 * Lets the player go through a list in place. onSelected takes the focus, and from then on update
 * reads the directions until confirm or cancel gives it back. Each step goes through previous or
 * next, which keep `value` within the list; updateSelected then renews the text and tells the
 * callback. Subclasses change what is reported through updateSelected, and paint arrows with
 * drawArrows.
 */
#include "engine/ui/components/listmenuitemcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/text/text.hpp"
#include "script/resolve.hpp"

constexpr double most_list_steps = 10'000;  // in one tick

void ListMenuItemComponent::init_(Array<Any> entries, Any first, Function changed, Options options) {
  initFitting({}, options);
  list = entries;
  value = script::resolve(first).to<int>("the place in the list that it starts at");
  on_changed = changed;
  setColor(options.color());
  selected_color = options.selected_color();
  prefix = options.prefix();
  suffix = options.suffix();
  wrap = options.wrap();
  hold = options.hold();
  step = options.step();
  sound = options.sound();
  sound_delay = options.sound_delay();
  sound_at_limit = options.sound_at_limit();
  // The text comes last because words() reads the list, the value, the prefix and the suffix.
  text = addText(words());
}

std::string ListMenuItemComponent::words() const {
  // Places count from 1. A starting place outside the list fails here, and so does an empty list.
  const Any entry = list[value];
  if (entry.absent()) script::fail("the list of this menu item has no entry " + std::to_string(value));
  return prefix + entry.to<std::string>("an entry of a menu item's list") + suffix;
}

// --- the value

void ListMenuItemComponent::previous_() {
  --value;
  keepInRange();
}

void ListMenuItemComponent::next_() {
  ++value;
  keepInRange();
}

void ListMenuItemComponent::keepInRange_() {
  const int last = int(list.size());
  // With 4 entries, 0 becomes 4 and 5 becomes 1 when wrapping; otherwise they become 1 and 4.
  if (value < 1) value = wrap ? last : 1;
  if (value > last) value = wrap ? 1 : last;
}

void ListMenuItemComponent::updateSelected_() { showValue(value); }

void ListMenuItemComponent::showValue(const Any& reported) {
  text->setText(words());
  if (on_changed) on_changed.call(reported);
  // The new words may have another width.
  reflow();
}

// --- editing

void ListMenuItemComponent::onSelected_() {
  Assets->playSound("ui_select");
  setFocused();
  text->setColor(*selected_color);
}

void ListMenuItemComponent::update_() {
  BASE(AbstractMenuItemComponent, update)();
  if (!isFocused() || OVERLAY_OPEN) return;
  readDirections();
  if (Input->hears("confirm") || Input->hears("cancel")) endEditing();
}

// Answers whether it made a step, if only against an end.
bool ListMenuItemComponent::runWhileHeld() {
  // `delay` counts entries, not frames. With a step of 0.25 and DTMULT at 1, a held key moves on
  // every fourth tick; with a step of 3 it moves several entries in one.
  delay -= step * DTMULT;
  const bool left = Input->holds("left");
  if (!left && !Input->holds("right")) {
    // Time without a key uses up the wait but saves no steps for the next press.
    delay = std::max(delay, 0.0);
    return false;
  }
  const bool due = delay <= 0;
  // The limit also ends the loop for a step so huge that adding 1 no longer changes `delay`.
  for (int steps = 0; delay <= 0 && steps < most_list_steps; ++steps) {
    left ? previous() : next();
    delay += 1;
  }
  return due;
}

void ListMenuItemComponent::stepOnPress() {
  if (Input->take("left")) previous();
  if (Input->take("right")) next();
}

void ListMenuItemComponent::readDirections() {
  const int before = value;
  const bool held = hold && runWhileHeld();
  if (!hold) stepOnPress();
  sound_timer -= DTMULT;
  // Against an end the value stays the same. With sound_at_limit that still passes, and the
  // callback hears the unchanged value again.
  if (value == before && !(held && sound_at_limit)) {
    sound_timer = 0;  // the next change sounds at once
    return;
  }
  updateSelected();
  if (sound_timer > 0) return;
  Assets->playSound(sound);
  sound_timer = sound_delay;
}

// The menu reads the keys next, and mustn't take the same press.
void ListMenuItemComponent::endEditing() {
  setUnfocused();
  Assets->playSound("ui_select");
  for (const char* action : {"confirm", "cancel"})
    if (Input->pressed(action)) Input->clear(action);
  text->setColor(getColor());
}

void ListMenuItemComponent::drawArrows(bool hide_unfocused) {
  constexpr double arrow_y = 4, arrow_width = 16;
  const bool editing = isFocused();
  if (hide_unfocused && !editing) return;
  // The arrows swing in opposite directions, up to 2 outwards and 2 inwards.
  const double swing = editing ? 2 * std::sin(Vantora->getTime() / 0.2) : 0;
  Draw->setColor(editing ? *selected_color : getColor());
  Draw->draw(Assets->getTexture("vantora/menu_arrow_left"), -swing, arrow_y, 0, 2, 2);
  Draw->draw(Assets->getTexture("vantora/menu_arrow_right"), width - arrow_width + swing, arrow_y, 0, 2, 2);
}

SCRIPT_CLASS(ListMenuItemComponent, AbstractMenuItemComponent) {}
