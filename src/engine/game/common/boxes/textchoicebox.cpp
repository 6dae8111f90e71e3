/*
 * Puts the answers in a row under the question and lets the player pick one with left, right and
 * confirm. setText marks each label with a [choice] command; as the text reaches a mark, its
 * position goes into choice_places, and draw puts the heart beside the label with the same index.
 * Moving and confirming wait until the typing is over.
 */
#include "engine/game/common/boxes/textchoicebox.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/boxes/answering.hpp"
#include "engine/input/input.hpp"

void TextChoicebox::init_(Number x, Number y, Number w, Number h, std::optional<std::string> wanted_font, Number size,
                          bool in_battle) {
  BASE(Textbox, init)(x, y, w, h, wanted_font, size, in_battle);
  heart = Assets->getTexture("player/heart_menu");
  setAdvance(false);
  const auto notePlace = [this](Text& in) {
    holding(in, *this).choice_places.add({float(in.state->current_x), float(in.state->current_y)});
  };
  text->registerCommand("choice", closure(notePlace), Text::CommandOptions().instant(false));
}

void TextChoicebox::clearChoices_() {
  choices.clear();
  current_choice = 1;
}

// Five spaces part the labels: "Yes" and "No" give "Yes     No", and with "[choice]" before each
// "[choice]Yes     [choice]No".
std::string TextChoicebox::labels(const std::string& before_each) const {
  const std::string gap(5, ' ');
  std::string row;
  for (lua_Integer i = 1; i <= choices.size(); ++i) row += (i > 1 ? gap : "") + before_each + choices[i];
  return row;
}

std::string TextChoicebox::transformText_(std::string question) {
  return question + "\n" + std::string(face->texture ? 0 : 7, ' ') + labels("");
}

void TextChoicebox::setText_(Any question, Any callback) {
  if (question.isTable()) script::fail("Text choicers cannot have multiple lines of text!");
  std::string page = transformText(pageOf(question));
  const std::string plain = labels("");
  // Marks are put in only if the page still ends in the plain row. A transformText that lays out
  // its answers differently gets none, and draw then uses its fixed places.
  if (page.ends_with(plain)) page.replace(page.size() - plain.size(), plain.size(), labels("[choice]"));
  choice_places.clear();
  BASE(Textbox, setText)(page, callback);
}

void TextChoicebox::update_() {
  BASE(Textbox, update)();
  if (isTyping() || OVERLAY_OPEN) return;
  // The choice wraps around: with three answers, right from 3 gives 4 and so 1, left from 1 gives
  // 0 and so 3.
  const lua_Integer wanted = lua_Integer(current_choice) + Input->take("right") - Input->take("left");
  current_choice = int(wanted < 1 ? choices.size() : wanted > choices.size() ? 1 : wanted);
  if (current_choice != 0 && Input->take("confirm")) confirmChoice(*this);
}

void TextChoicebox::draw_() {
  BASE(Textbox, draw)();
  if (isTyping()) return;
  // Fixed places, 192 apart: 122 for the first answer, 314 for the second.
  double heart_x = 122 + (current_choice - 1.0) * 192, heart_y = 76;
  if (current_choice >= 1 && current_choice <= choice_places.size()) {  // not where transformText made its own
    const platform::Point place = choice_places[current_choice];
    heart_x = text->x + place.x - 24;
    heart_y = text->y + place.y + 10;
  }
  Draw->setColor(game().getSoulColor());
  Draw->draw(heart, heart_x, heart_y, 0, 2, 2);
  Draw->setColor();
}

SCRIPT_CLASS(TextChoicebox, Textbox) {}
