/*
 * Shows a picture or a line of text that hops up, bounces on the line where it started, and fades
 * while rising. init_() settles which of the two it is, and draw_() goes by whether there is a
 * texture. Once the delay is over, each update runs hop(), unfold() and fade() in that order.
 * onAdd_() ties the numbers under one parent together through their kill_timer and killing.
 */
#include "engine/game/effects/damagenumber.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/game.hpp"
#include "utils/random.hpp"
#include "utils/texts.hpp"

namespace {
constexpr double number_indent = 30;        // of what it draws
constexpr double number_stays_frames = 35;  // after the newest one showed
constexpr double number_rightmost_x = 600;  // in a battle
}  // namespace

void DamageNumber::init_(Word kind, Any arg, Number x, Number y, std::optional<Color> tint) {
  BASE(Object, init)(x, y);
  setOrigin(1, 0);
  setColor(tint.value_or(Color{}));
  layer = ::layer("BATTLE_LAYERS", "damage_numbers");
  type = kind.value_or("msg");
  if (type == "msg") return showMessage(arg.to<Word>("the name of a message").value_or("miss"));

  amount = arg.absent() ? Any(0) : arg;
  // Mercy of exactly 100 becomes a word; showMessage() then also changes type to "msg".
  if (type == "mercy" && arg == Any(100)) return showMessage("mercy");
  showNumber(amount);
}

void DamageNumber::showMessage(const std::string& name) {
  type = "msg";
  message = name;
  texture = &picture(name);
  setSize(texture->getWidth(), texture->getHeight());
}

Texture& DamageNumber::picture(const std::string& message) {
  Texture* found = Assets->getTexture("ui/battle/msg/" + message);
  if (!found)
    script::fail("the message \"" + message + "\" needs the picture sprites/ui/battle/msg/" + message + ".png");
  return *found;
}

void DamageNumber::showNumber(const Any& number) {
  std::string shown = number.isNumber() ? utils::numberText(number.to<double>()) : number.to<std::string>("the amount");
  if (type == "mercy") {
    const bool lost = number.as(0.0) < 0;
    shown = (lost ? "" : "+") + shown + "%";
    if (lost) setColor(getColor() * Color{0.75, 0.75, 0.75});
  }
  text = shown;
  font = Assets->getFont(type == "mercy" ? "goldnumbers" : "bignumbers");
  setSize(font->getWidth(shown), font->getHeight());
}

void DamageNumber::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  if (!parent) return;
  for (Object* sibling : parent->children) {
    DamageNumber* number = script::castTo<DamageNumber>(sibling);
    if (!number) continue;
    // The older ones either get their full stay again or, with kill_others, start to fade now. The
    // test of timer spares those that came in the same moment.
    if (!kill_others)
      number->kill_timer = 0;
    else if (number->timer >= 1)
      number->killing = true;
  }
  killing = false;
}

void DamageNumber::update_() {
  // Taken before the base update can move it, since this is the line that it lands on.
  if (!start_y) start_y = y;
  BASE(Object, update)();
  timer += DTMULT;
  if (timer >= delay) {
    hop();
    unfold();
    fade();
    if (kill > 1) return remove();
  }
  // At stretch 0.2 it is 1.8 wide and 0.2 high; as kill goes to 1 it grows to twice its height.
  setScale(2 - stretch, stretch + kill);
  if (game().state == GameState::State::BATTLE) x = std::min(x, number_rightmost_x);
}

void DamageNumber::hop() {
  if (!std::exchange(do_once, true)) {
    start_speed_y = -5 - utils::random(2);
    physics->speed_x = 10;
    physics->speed_y = start_speed_y;
  }
  physics->speed_x = utils::approach(physics->speed_x.value, 0, DTMULT);
  if (bounces < 2) physics->speed_y += DTMULT;
  // fade() lifts y, and the code below would put it back on the line.
  if (killing) return;

  const double line = start_y.value_or(y);
  if (y > line) {
    y = line;
    physics->speed_y = start_speed_y / 2;
    bounces += 1;
  }
  if (bounces >= 2) {
    y = line;
    physics->speed_y = 0;
  }
}

void DamageNumber::unfold() {
  if (stretch_done) return;
  stretch += 0.4 * DTMULT;
  // From 0.2, whole frames give 0.6, 1 and 1.4, so the third one ends it at 1.
  if (stretch < 1.2) return;
  stretch = 1;
  stretch_done = true;
}

void DamageNumber::fade() {
  kill_timer += DTMULT;
  if (kill_timer > number_stays_frames) killing = true;
  if (!killing) return;
  // Thirteen steps of 0.08 take it past 1, where update_() removes it.
  kill += 0.08 * DTMULT;
  y -= 4 * DTMULT;
}

void DamageNumber::draw_() {
  if (timer >= delay) {
    Draw->setColor(getDrawColor().faded(1 - kill));
    if (texture)
      Draw->draw(texture, number_indent, 0);
    else {
      Graphics->setFont(*font);
      Graphics->print(text.value_or(""), number_indent, 0);
    }
  }
  BASE(Object, draw)();
}

SCRIPT_CLASS(DamageNumber, Object) {}
