// What the script of a legend is given: slides and words for the running Legend, beside the waits of every cutscene.
// When the script has returned, the legend fades out.
#pragma once

#include "engine/game/common/cutscene.hpp"

class DialogueText;
class Sprite;

class LegendCutscene : public Cutscene {
  SCRIPT_MEMBERS(LegendCutscene)

 public:
  FIELD(List<DialogueText>, text_objects){this};  // those on the screen
  FIELD(double, speed) = 1;                       // letters a frame, for the texts made from now on
  FIELD(Held<Table>, text_positions){this};       // by name, each the top left corner {x, y}

  METHOD(init) void init_(Any group = {}, Any id = {});  // a function, a name, or "group.name"
  METHOD(onEnd) void onEnd_();

  METHOD(text) virtual DialogueText* text_(Any text, std::string position);  // doesn't wait for the typing
  METHOD(setSpeed) virtual void setSpeed_(double letters_a_frame) { speed = letters_a_frame; }
  METHOD(removeText) virtual void removeText_();
  METHOD(slide) virtual Sprite* slide_(Any texture);
  METHOD(removeSlides) virtual void removeSlides_();
  // Until the music has come so far. Without music, until the legend is that old.
  METHOD(musicWait) virtual script::Wait musicWait_(double seconds);
};
