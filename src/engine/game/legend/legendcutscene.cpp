/*
 * Gives a legend's script its commands and closes the legend when the script ends. Slides are
 * handed on to the running Legend, while the texts are made here, added to it as children and
 * remembered so that removeText can take them away. Since the commands find their legend through
 * game().legend, they need one to be running.
 */
#include "engine/game/legend/legendcutscene.hpp"

#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/game/game.hpp"
#include "engine/game/legend/legend.hpp"
#include "engine/objects/fader.hpp"
#include "engine/text/dialoguetext.hpp"

namespace {

constexpr double closing_fade_time = 2;

constexpr struct {
  const char* name;
  double x, y;
} legend_places[] = {
    {"far_left", 80, 320},       {"far_right", 440, 320},   {"left", 160, 320},           {"top_left", 80, 160},
    {"middle_bottom", 160, 370}, {"left_bottom", 120, 370}, {"far_left_bottom", 80, 370}, {"text_human", 40, 370},
    {"text_monster", 220, 370},  {"text_prince", 400, 370},
};

// Names the known places in the error, so that a misspelt one can be put right from the message
// alone.
[[noreturn]] void failForPlace(const std::string& wanted) {
  std::string known;
  for (const auto& place : legend_places) known += std::string(known.empty() ? "" : ", ") + place.name;
  script::fail("a legend has no text position \"" + wanted + "\". There are: " + known);
}

}  // namespace

// The positions are filled in before begin(), because the script may ask for a text in its first
// line.
void LegendCutscene::init_(Any group, Any entry) {
  const Any scene = findScript("getLegendCutscene", {group, entry}).first();
  const Table places;
  for (const auto& [name, x, y] : legend_places) places.set(name, Array<double>{x, y});
  text_positions = places;
  begin({scene});
}

void LegendCutscene::onEnd_() {
  CUTSCENE_BASE(onEnd);
  // Looks the legend up when the screen is black, not when the script ends. Until then the legend
  // stays on the stage.
  const auto finish = [] { game().legend->onFinish(); };
  Fader& cover = *game().legend->fader;
  cover.fadeOut(closure(finish), Fader::Options().speed(closing_fade_time).music(true));
  cover.secure();
}

DialogueText* LegendCutscene::text_(Any words, std::string position) {
  // Read from the field, so a place added there counts too. The pair counts from 1: "left" gives x
  // = 160 and y = 320.
  const Any place = (*text_positions)[position];
  if (!place) failForPlace(position);
  Legend& legend = *game().legend;
  auto* const made = script::make<DialogueText>(words, place[1], place[2], *SCREEN_WIDTH, *SCREEN_HEIGHT,
                                                script::table("style", "none"));
  made->state->speed = speed;
  made->state->typing_sound.reset();
  made->skippable = false;
  made->layer = legend.layers->text();
  legend.addChild(*made);
  text_objects.add(made);
  return made;
}

// Clearing the list matters as much as removing the texts: otherwise the next call would remove
// the same ones again.
void LegendCutscene::removeText_() {
  for (DialogueText* shown : text_objects) shown->remove();
  text_objects.clear();
}

Sprite* LegendCutscene::slide_(Any texture) { return game().legend->addSlide(texture); }
void LegendCutscene::removeSlides_() { game().legend->removeSlides(); }

// The source is looked at anew with each check. With music, musicWait(12) ends once tell() has
// reached 12; without a source, once the legend's elapsed has.
script::Wait LegendCutscene::musicWait_(double seconds) {
  const auto reached = [](Legend& legend, double seconds) {
    return (legend.music->source ? legend.music->tell() : legend.elapsed) >= seconds;
  };
  return wait(closure(reached, *game().legend, seconds));
}

SCRIPT_CLASS(LegendCutscene, Cutscene) { script::Any::global("LegendCutscene").set("id", "LegendCutscene"); }
