// A scene in the overworld, and all that its script can do there. World.startCutscene makes one.
//
// The player can't move while it runs. What takes time answers a condition, for `wait`; texts, choices and battles wait
// by themselves. A `who` is a character or its id, a `place` is x and y or a marker's name, times are seconds.
#pragma once

#include "engine/game/common/boxes/textoptions.hpp"
#include "engine/game/common/cutscene.hpp"
#include "engine/game/world/character.hpp"
#include "engine/objects/fader.hpp"

class Choicebox;
class Shopbox;
class TextChoicebox;

class WorldCutscene : public Cutscene {
  SCRIPT_MEMBERS(WorldCutscene)

 public:
  using Wait = script::Wait;
  using Text = std::optional<std::string>;

  FIELD(Ref<World>, world){this};
  FIELD(List<Object>, moving_objects){this};  // on their straight way somewhere: the scene lasts until they arrive
  int64_t begun_in = -1;                      // the tick

  METHOD(init) void init_(World& world, Rest script = {});  // a function, "group.name", or group and name; arguments
  METHOD(update) void update_();
  METHOD(canEnd) bool canEnd_();
  METHOD(onEnd) void onEnd_();

  METHOD(getCharacter) Character* getCharacter_(std::string id, std::optional<int> index = {});
  METHOD(getEvent) Object* getEvent_(Any id);
  METHOD(getEvents) Array<Object*> getEvents_(Text name = {});
  METHOD(getMarker) Object::Pair getMarker_(std::string name);
  METHOD(enableMovement) void enableMovement_();
  METHOD(disableMovement) void disableMovement_();

  // --- followers

  METHOD(detachFollowers) void detachFollowers_();
  METHOD(attachFollowers) Function attachFollowers_(Number return_speed = {});
  METHOD(attachFollowersImmediate) Function attachFollowersImmediate_();
  METHOD(alignFollowers) void alignFollowers_(Text facing = {}, Number x = {}, Number y = {}, Number distance = {});
  METHOD(interpolateFollowers) void interpolateFollowers_();
  METHOD(resetSprites) void resetSprites_();  // of the player too

  // --- characters and objects. What follows the `who` is what the character's own method takes.

  METHOD(spawnNPC) Object* spawnNPC_(Any actor, Number x = {}, Number y = {}, Table properties = {});
  METHOD(look) void look_(Any who = {}, Text direction = {});  // or (direction), for the player
  METHOD(walkTo) Function walkTo_(Any who, Rest arguments);
  METHOD(walkToSpeed) Function walkToSpeed_(Any who, Rest arguments);
  METHOD(walkPath) Function walkPath_(Any who, Any path, Character::WalkOptions options = {});
  METHOD(slideTo) Function slideTo_(Any what, Any x, Any y = {}, Any time = {}, Any ease = {});  // or a marker
  METHOD(slideToSpeed) Function slideToSpeed_(Any what, Any x, Any y = {}, Any speed = {});
  METHOD(slidePath) Function slidePath_(Any what, Any path, PathOptions options = {});
  METHOD(jumpTo) Function jumpTo_(Any who, Rest arguments);
  METHOD(setSprite) void setSprite_(Any who, Any sprite, Number speed = {});  // with a speed it plays in a loop
  METHOD(setAnimation) Function setAnimation_(Any who, Any animation);
  METHOD(resetSprite) void resetSprite_(Any who);
  METHOD(spin) void spin_(Any who, double speed);
  METHOD(shakeCharacter)
  Function shakeCharacter_(Any who, Number x = {}, Number y = {}, Number friction = {}, Number delay = {});
  METHOD(alert) std::tuple<Sprite*, Function> alert_(Any who, Number seconds = {}, AlertOptions options = {});

  // --- the camera. It stays where a pan leaves it, until it is attached again.

  METHOD(shakeCamera) Function shakeCamera_(Number x = {}, Number y = {}, Number friction = {});
  METHOD(detachCamera) void detachCamera_();
  METHOD(attachCamera) Function attachCamera_(Number time = {});
  METHOD(attachCameraImmediate) void attachCameraImmediate_();
  METHOD(panTo) Function panTo_(Rest arguments = {});            // (place or character, time, ease, after)
  METHOD(panToSpeed) Function panToSpeed_(Rest arguments = {});  // (place or character, speed, after)

  // --- fades, maps and battles

  struct FadeOptions : Fader::Options {
    KEY(bool, global, false)  // it covers the text boxes too
  };
  struct EncounterOptions : Table {
    KEY(Function, on_start)  // once the battle has opened
    KEY(bool, wait, true)
  };

  METHOD(fadeOut) Function fadeOut_(Number time = {}, FadeOptions options = {});
  METHOD(fadeIn) Function fadeIn_(Number time = {}, FadeOptions options = {});
  METHOD(loadMap) void loadMap_(Any map = {}, Rest arrival = {});                  // those of World.loadMap
  METHOD(mapTransition) Function mapTransition_(Any map = {}, Rest arrival = {});  // over in the dark
  // Answers the encounter when it is over; without waiting, a condition and the encounter.
  METHOD(startEncounter)
  Wait startEncounter_(Any encounter, Any transition = {}, Any enemy = {}, EncounterOptions options = {});

  // --- boxes. Each new one closes the others. Without waiting, they answer a condition and the box.

  FIELD(Ref<Textbox>, textbox){this};  // the last one, also when it has been read
  FIELD(Ref<Choicebox>, choicebox){this};
  FIELD(Ref<TextChoicebox>, textchoicebox){this};
  FIELD(Ref<Shopbox>, shopbox){this};
  FIELD(Value, textbox_actor){this};          // whose portraits and voice texts have: an actor or its id
  FIELD(Ref<Sprite>, textbox_speaker){this};  // what moves its mouth
  FIELD(std::optional<bool>, textbox_top);    // none: where the player isn't

  METHOD(setSpeaker) void setSpeaker_(Any who = {}, std::optional<bool> talk = {});  // or an actor
  METHOD(setTextboxTop) void setTextboxTop_(std::optional<bool> top = {}) { textbox_top = top; }
  // The options may also stand in the place of the portrait, or of the actor.
  METHOD(text) Wait text_(Any text, Any portrait = {}, Any actor = {}, Any options = {});
  METHOD(choicer) Wait choicer_(Array<std::string> choices, TextOptions options = {});  // answers the chosen number
  METHOD(textChoicer)
  Wait textChoicer_(Any text, Array<std::string> choices, Any portrait = {}, Any actor = {}, Any options = {});
  METHOD(closeText) void closeText_();
  bool waitsForPlayer();              // to read a text or to choose
  METHOD(showShop) void showShop_();  // money and free space; it outlasts the scene
  METHOD(hideShop) void hideShop_();

 private:
  bool holds_player_ = true;  // until it has ended: then another may

  void quietMenu();
  Character& characterFor(const Any& who);
  Object& objectFor(const Any& what);
  Function arrivalOf(Object& object, bool started);
  Object::Pair takePanGoal(Rest& arguments);
  Function cameraAtRest();
  Fader& faderFor(const FadeOptions& options);
  template <class Box, class... A>
  Box* openBox(const A&... more);
  void fixToScreen(Object& box);
  void place(Object& box, Object::Pair border, TextOptions options);
  void prepareSpeech(Textbox& box, const Speech& speech);
};
