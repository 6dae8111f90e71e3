// What the player sees when the whole party has fallen: the last frame stands still, the heart breaks, somebody may
// speak, and the player goes back to the quick save or gives up. Game:gameOver makes it; from there it runs by itself.
//
// It has three forms. The light world's offers no choice and always goes on. The dark world's has an older form,
// under the rule oldGameOver, in which a voice without a face asks in place of the party.
#pragma once

#include "engine/objects/object.hpp"

class DialogueText;
class GonerChoice;
class MusicHandler;
class PartyMember;
class Sprite;
class Texture;

class GameOver : public Object {
  SCRIPT_MEMBERS(GameOver)

 public:
  // The values of current_stage. Several may pass in one update.
  enum Step {
    FROZEN = 0,
    HEART = 1,
    CRACKED = 2,
    SHARDS = 3,
    DARK = 4,
    TITLE = 5,  // in the light world, where nobody speaks, until a key is pressed
    MESSAGE = 6,
    BEFORE_CHOICE = 7,
    CHOICE = 8,
    PAUSE = 9,
    FINAL_FADE = 10,
    FINISHED = 11,
    FAREWELL = 20,
    FAREWELL_MUSIC = 21,
  };

  FIELD(int, current_stage) = FROZEN;
  FIELD(double, timer) = 0;        // frames; from 0 again in the pause and in the final fade
  FIELD(int, skipping) = 0;        // confirm presses while it may be skipped: the fourth loads at once
  FIELD(double, fader_alpha) = 0;  // of what covers everything
  FIELD(bool, fade_white) = false;

  FIELD(Ref<MusicHandler>, music){this};
  FIELD(Ref<Texture>, screenshot){this};  // the last frame, while it stands; none in the light world
  FIELD(Ref<Sprite>, soul){this};
  FIELD(List<Sprite>, shards){this};
  FIELD(Ref<Sprite>, text){this};  // the title's picture
  FIELD(Ref<DialogueText>, dialogue){this};
  FIELD(List<std::string>, lines){this};  // the pages that are still to come
  FIELD(Ref<GonerChoice>, choicer){this};

  METHOD(init) void init_(Number x = {}, Number y = {});  // where on the screen the heart is
  EMPTY_HOOK(onKeyPressed)                                // (key)
  void update_() override;
  void draw_() override;
  void onRemove_(Object* parent) override;

 private:
  bool isDue(Step step, double frame) const { return current_stage == step && timer >= frame; }
  bool isPageConfirmed();

  // The steps in their order. Each moves the stage on when it is done.
  void unfreeze();
  void crack();
  void shatter();
  void fadeShards();
  void showTitle();
  void beginMessage();
  void turnPage();
  void offerChoice();
  void goOn();
  void giveUp();
  void endPause();
  void fadeAway();
  void playFarewell();
  void leave();
  void countSkips();

  void askWithoutFace();
  void speak(PartyMember& speaker, const Array<std::string>& message);
  void showDialogue(const std::string& page, double x, double y, const char* style);
  std::string takePage();
  void fadeMusicAndGoOn();
};
