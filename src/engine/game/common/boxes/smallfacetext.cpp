/*
 * Builds a face and words shifted 40 to the right and transparent, then slides and fades them in
 * over the first updates.
 */
#include "engine/game/common/boxes/smallfacetext.hpp"

#include "engine/core/vantora.hpp"
#include "engine/text/text.hpp"
#include "utils/maths.hpp"

static constexpr double slide_way = 40, slide_speed = 10, words_x = 70;

void SmallFaceText::init_(Any words, Number at_x, Number at_y, Any face, Any actor) {
  BASE(Object, init)(at_x, at_y);
  // Both children inherit the colour, so this one alpha fades them together.
  alpha = 0;
  if (face && face != "") {
    const std::string folder = callState(actor, "getPortraitPath").as<std::string>("");
    sprite = script::make<Sprite>(face, slide_way, 0, nullptr, nullptr, folder);
    addChild(*sprite);
    sprite->inherit_color = true;
  }
  const Any options = script::table("font", "main", "font_size", 16, "wrap", false);
  text = script::make<Text>(words, words_x + slide_way, 10, options);
  addChild(*text);
  text->inherit_color = true;
}

void SmallFaceText::update_() {
  // At a DTMULT of 1 the fade takes 5 frames and the slide 4: the words go from 110 to 70 in steps
  // of 10.
  alpha = utils::approach(alpha, 1, 0.2 * DTMULT);
  if (sprite && sprite->x > 0) sprite->x = utils::approach(sprite->x, 0, slide_speed * DTMULT);
  if (text->x > words_x) text->x = utils::approach(text->x, words_x, slide_speed * DTMULT);
  BASE(Object, update)();
}

SCRIPT_CLASS(SmallFaceText, Object) {}
