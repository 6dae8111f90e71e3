// A slide show over music that covers the overworld: pictures come and go behind a frame while a script's words are
// typed. Game:startLegend makes it; it fades to black and gives the game back when its LegendCutscene has ended.
#pragma once

#include "engine/objects/object.hpp"

class Fader;
class MusicHandler;
class Sprite;

class Legend : public Object {
  SCRIPT_MEMBERS(Legend)

 public:
  struct Options : Table {
    KEY(bool, can_skip)
    KEY(std::optional<std::string>, music)  // loops for the whole legend
    KEY(double, music_volume, 1)
    KEY(double, music_pitch, 1)
  };
  struct Layers : Table {
    KEY(double, background)
    KEY(double, panel)  // the slides
    KEY(double, cover)
    KEY(double, text)
    KEY(double, fader)
  };

  FIELD(bool, can_skip) = false;  // "confirm" ends it
  FIELD(Value, cutscene){this};   // what names the script; on the stage the LegendCutscene, until that has ended
  FIELD(double, elapsed) = 0;     // seconds on the stage
  FIELD(Ref<MusicHandler>, music){this};
  FIELD(Held<Layers>, layers){this};
  FIELD(Ref<Sprite>, background){this};
  FIELD(Ref<Sprite>, cover){this};
  FIELD(Ref<Fader>, fader){this};
  FIELD(List<Sprite>, slides){this};  // each has a `timer`, from 0 (hidden) to 1, and is `fading_out` when it is to go

  METHOD(init) void init_(Any cutscene = {}, Options options = {});
  METHOD(addSlide) virtual Sprite* addSlide_(Any texture);
  METHOD(removeSlides) virtual void removeSlides_();  // those that are there now fade out
  // When the screen has gone black: the world fades in. `skip` is true if the player didn't wait for the end.
  METHOD(onFinish) virtual void onFinish_(bool skip = false);

  void update_() override;
  void onAddToStage_(Stage* stage) override;  // the script begins here
  void onRemove_(Object* parent) override;

 private:
  Sprite* addPicture(const Any& texture, double on_layer);
  void updateCutscene();
  void updateSlide(Sprite& slide);
};
