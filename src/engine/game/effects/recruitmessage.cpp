/*
 * Shows a picture that stretches into shape over ten frames, holds until frame 35 and then speeds
 * upwards while it fades. Update moves the clock and both stretches, and draw uses them, with a
 * counter below where there is one.
 */
#include "engine/game/effects/recruitmessage.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "utils/texts.hpp"

void RecruitMessage::init_(std::optional<std::string> kind, Number x, Number y) {
  type = kind.value_or("miss");
  texture = &DamageNumber::picture(type);
  BASE(Object, init)(x, y, texture->getWidth(), texture->getHeight());
  setOrigin(1, 0);
  layer = ::layer("BATTLE_LAYERS", "damage_numbers");
}

void RecruitMessage::update_() {
  constexpr double rises_from = 35;
  // Read on the first update and not in init, so that the maker may still move the stamp before
  // that.
  if (!start_x) start_x = x;
  const double middle = *start_x;
  BASE(Object, update)();
  // The exchange hands over the old time and has already advanced timer, so the call sees both
  // sides of the step.
  updateEntrance(std::exchange(timer, timer + DTMULT));
  // x is the right edge, so it shifts with the stretch to keep the middle in place.
  x = middle + width * stretch_x / 2;
  if (timer < rises_from) return;

  physics->speed_y += -DTMULT;
  stretch_y += 0.1 * DTMULT;
  alpha -= 0.1 * DTMULT;
  if (alpha <= 0) remove();
}

// From flat to its own shape, then tall, then back. On the frame between two of these, both take a step.
void RecruitMessage::updateEntrance(double before) {
  constexpr struct { double from, to, stretch_x, stretch_y; } phases[] = {{0, 5, 1, 1}, {5, 8, 0.5, 2}, {8, 10, 1, 1}};

  for (const auto& phase : phases) {
    if (before < phase.from && timer >= phase.from) lerp_timer = 0;
    if (timer < phase.from || timer > phase.to) continue;
    lerp_timer += DTMULT;
    const double share = lerp_timer / (phase.to - phase.from);
    // Each step starts from the present value, not the phase's first: with whole frames, 4 becomes
    // 3.4, then 2.44, and exactly 1 at share 1.
    stretch_x = utils::lerp(stretch_x, phase.stretch_x, share);
    stretch_y = utils::lerp(stretch_y, phase.stretch_y, share);
  }
}

// Its position is its top right corner.
void RecruitMessage::draw_() {
  Draw->setColor(getDrawColor().faded(alpha));
  Draw->draw(texture, width - width * stretch_x, 0, 0, stretch_x, stretch_y);
  if (second_number > 1) drawCounter();
}

void RecruitMessage::drawCounter() {
  constexpr double top = 35, digit = 20;
  const std::string first = utils::numberText(first_number);
  const double slash = width - 50;
  if (Font* font = Assets->getFont("goldnumbers")) Graphics->setFont(*font);
  // Ends at the slash, with 20 for each character: "12" starts 40 to its left.
  Graphics->print(first, slash - digit * double(first.size()), top);
  Graphics->print("/", slash, top);
  Graphics->print(utils::numberText(second_number), slash + digit, top);
}

SCRIPT_CLASS(RecruitMessage, Object) {}
