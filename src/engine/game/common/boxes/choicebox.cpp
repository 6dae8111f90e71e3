/*
 * Lets the player pick one of up to four labels by direction key and confirm it. Each update reads
 * the keys first, and a confirmed choice goes through confirmChoice to the waiting cutscene;
 * drawing then follows `current_choice`. Labels, colours and positions share the numbering 1 left,
 * 2 right, 3 top, 4 bottom.
 */
#include "engine/game/common/boxes/choicebox.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/boxes/answering.hpp"
#include "engine/input/input.hpp"
#include "utils/colors.hpp"

using script::Any, script::Array, script::invoke;

void Choicebox::init_(Number x, Number y, Number width, Number height, bool in_battle, Options options) {
  BASE(Object, init)(x, y, width, height);
  box = script::make<UIBox>(0, 0, width, height);
  box->layer = -1;
  box->debug_select = false;
  box->visible = !in_battle;
  addChild(*box);
  battle_box = in_battle;
  setColors(options.color(), options.highlight());
  font = Assets->getFont("main");
  heart = Assets->getTexture("player/heart_menu");
}

void Choicebox::update_() {
  // An open overlay takes the keys away, but children still update.
  if (!OVERLAY_OPEN) readKeys();
  BASE(Object, update)();
}

// If several directions are taken at once, the last in the list wins. A direction without a label
// changes nothing: with two choices, "up" wants 3 and is refused. Confirming needs a choice other
// than 0.
void Choicebox::readKeys() {
  int wanted = current_choice;
  for (const auto& [key, choice] : {std::pair("left", 1), {"right", 2}, {"up", 3}, {"down", 4}})
    if (Input->take(key)) wanted = choice;
  if (wanted <= choices.size()) current_choice = wanted;
  if (current_choice != 0 && Input->take("confirm")) confirmChoice(*this);
}

platform::Point Choicebox::placeOf(int choice) {
  if (choice == 1) return {36, 24};
  // The right label ends at 528, so one 100 wide starts at 428. Top and bottom labels are centred:
  // in a box 500 wide that label starts at 17 + 250 - 50 = 217.
  const double wide = choice <= choices.size() ? font->getWidth(choices[choice]) : 0;
  if (choice == 2) return {float(528 - wide), 24};
  return {float(17 + utils::round(width / 2) - utils::round(wide / 2)), choice == 3 ? -8.f : 78.f};
}

void Choicebox::draw_() {
  BASE(Object, draw)();
  Graphics->setFont(*font);
  for (int choice = 1; choice <= 4 && choice <= choices.size(); ++choice) {
    const auto [x, y] = placeOf(choice);
    Draw->setColor((choice == current_choice ? hover_colors : main_colors)[choice]);
    Graphics->print(choices[choice], x, y);
  }
  Draw->setColor(game().getSoulColor());
  // Until a direction is pressed the heart rests between the labels.
  if (current_choice == 0) return Draw->draw(heart, 224, 38, 0, 2, 2);
  const auto [x, y] = placeOf(current_choice);
  Draw->draw(heart, x - 32, y + (current_choice <= 2 ? 10 : 6), 0, 2, 2);
}

void Choicebox::clearChoices_() {
  choices.clear();
  current_choice = 0;
}

void Choicebox::setSize_(Number wide, Number high) {
  width = wide.value_or(0);
  height = high.value_or(0);
  box->setSize(width, height);
}

static Array<Any> four(const Any& colors, Color otherwise) {
  // A first element that is a number means a single colour, which is repeated four times;
  // otherwise it is a list of four, copied so that later changes to the caller's table don't reach
  // the box.
  if (colors && !colors[1].isNumber()) return utils::call<Array<Any>>("copy", colors);
  const Any color = Any::of(colors.as(otherwise));
  return {color, color, color, color};
}

void Choicebox::setColors_(Any main, Any hover) {
  main_colors = four(main, {1, 1, 1});
  hover_colors = four(hover, {1, 1, 0});
}

Object::Pair Choicebox::getBorder_() { return box->visible ? box->getBorder() : Pair(0, 0); }

SCRIPT_CLASS(Choicebox, Object) {}
