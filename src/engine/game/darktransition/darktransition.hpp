// The fall from the light world into the dark one: the party runs into a black door, drifts through a void, is swept
// into its other look, and lands on the next map. A cutscene makes it, sets its callbacks and adds it to the world.
//
// It shows copies of the characters: its maker hides the real ones, and places them again at the end. It is drawn at
// twice its size and no camera moves it, so its coordinates cover the screen with 320 x 240. Motion and sound go on in
// update(), but the phases (darktransitionphases.cpp) in draw(): while it is hidden, the story waits.
#pragma once

#include "engine/game/common/data/actorsprite.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/world/character.hpp"

class HeadObject;

class DarkTransition : public Object {
  SCRIPT_MEMBERS(DarkTransition)

 public:
  struct Options : Table {
    KEY(std::optional<Array<Character*>>, characters)  // the party's, unless given
    KEY(Array<double>, movement_table, {1, -1})        // for each the side to swing to; 0 past its end
    KEY(bool, quick_mode)
    KEY(bool, skiprunback)
    KEY(bool, has_head_object)  // the first character carries one, and then both offsets are needed
    KEY(std::string, head_object_sprite, "misc/trash_ball")
    KEY(double, head_object_off_x)
    KEY(double, head_object_off_y)
    KEY(int, head_object_sparkles, 30)
    KEY(Function, draw_doorblack)
    KEY(int, sparkles, 0)
  };

  // The copy of one character.
  struct Copy : Table {
    KEY(double, x)
    KEY(double, y)
    KEY(double, movement)
    KEY(Character&, character)
    KEY(PartyMember&, party)
    KEY(Object&, sprite_holder)
    KEY(ActorSprite&, sprite_1)  // the figure
    KEY(ActorSprite&, sprite_2)  // in the sweep the glowing line, in the fall a trail
    KEY(ActorSprite&, sprite_3)  // in the sweep what has turned dark, in the fall a trail
    KEY(double, x_current)       // before the swing
    KEY(double, top)             // the row that the sweep has come up to
    KEY(double, remx)            // where it has landed
    KEY(double, remy)

    std::array<ActorSprite*, 3> sprites() const { return {&sprite_1(), &sprite_2(), &sprite_3()}; }
  };

  // The values of `con`, in their order.
  enum Phase {
    BEGIN = 8,
    DOOR = 9,
    OPEN_VOID = 15,
    DRIFT = 16,
    BEGIN_SWING = 17,
    SWING = 18,
    TURN_LIGHT = 19,
    SHIMMER = 30,
    SWEEP = 31,
    LEAP = 32,
    FALL = 33,
    GET_UP = 34,
  };

  FIELD(double, final_y) = 240;    // the line of the screen on which the party lands
  FIELD(bool, persistent) = true;  // it outlasts the change of maps
  FIELD(List<Copy>, character_data){this};
  FIELD(Ref<HeadObject>, head_object){this};

  // Each is called once, with the transition.
  FIELD(Held<Function>, loading_callback){this};  // nothing of the world shows: the moment to load the next map
  FIELD(Held<Function>, land_callback){this};
  FIELD(Held<Function>, end_callback){this};  // also gets character_data; then the transition removes itself

  FIELD(bool, quick_mode) = false;
  FIELD(bool, skiprunback) = false;             // the party doesn't step back first, and the door stays as it is
  FIELD(int, sparkles) = 0;                     // that burst from the leader in the sweep
  FIELD(Held<Function>, draw_doorblack){this};  // (x, y, width, height), in place of the black rectangle

  FIELD(int, con) = BEGIN;
  FIELD(double, timer) = 0;     // frames of this phase
  FIELD(double, index) = 0;     // frames of all phases
  FIELD(double, velocity) = 0;  // of all copies, downwards
  FIELD(double, friction) = 0;
  FIELD(bool, use_sprite_index) = false;  // the figures show the frame that sprite_index says, counted from 0
  FIELD(double, sprite_index) = 0;
  FIELD(double, getup_index) = 0;
  FIELD(double, fake_shakeamount) = 0;  // how far the landing shakes the copies aside just now
  FIELD(bool, linecon) = false;         // lines rise
  FIELD(bool, rect_draw) = false;       // squares grow out of the door
  FIELD(int, rect_amount) = 6;
  FIELD(bool, megablack) = false;  // black lies over the world, with the alpha black_fade
  FIELD(double, black_fade) = 1;

  METHOD(init) void init_(Number final_y = {}, Options options = {});
  METHOD(drawDoor)  // one of the squares, by its middle
  virtual void drawDoor_(double x, double y, double xscale, double yscale, double rotation, Color color);

  void update_() override;
  void draw_() override;
  void onAddToStage_(Stage* stage) override;  // all music fades away
  void onRemoveFromStage_(Stage* stage) override;

 private:
  // What quick mode changes.
  struct Pace {
    double step_back_speed;
    int squares;
    double square_growth, square_sound_interval;
    double drift_length;
    double hurry;  // for the drone's pitch, the swing and the shimmer
    double light_length;
    double sweep_speed, sweep_length;
    double fall_start, get_up_start;  // of the timer
    double black_fade_rate;
  };
  const Pace& pace() const;

  void addCopy(Character& character, double movement);
  void addHeadObject(const Options& options);
  void updateDrone();
  void updateLines();
  void updateShake();
  void drawSquares();
  void placeCopies();

  // --- the phases (darktransitionphases.cpp)

  void advancePhase();
  void enter(Phase next, double start = 0);
  void count(double frames = 1);
  bool passed(double frame) const { return timer_before_ < frame && timer >= frame; }  // in the latest count
  void showFigures(const char* sprite);
  void showFrame(double frame);

  void begin();
  void runIntoDoor();
  void blackenDoor();
  void faceDoor();
  void drawBlackDoor();
  void openVoid();
  void drift();
  void beginSwing();
  void swing();
  void turnLight();
  void shimmer();
  void sweep();
  void cutAtLine(const Copy& copy);
  void raiseLines();
  void burst();
  void endSweep();
  void leap();
  void curlUp();
  void fall();
  void land();
  void getUp();

  Ref<Sound> square_sound_{this};
  Ref<Sound> drone_{this};
  double timer_before_ = 0;
  bool door_black_ = false;
  bool loading_due_ = false;
  bool drone_fading_ = false;
  int square_sounds_ = 0;
  // frames
  double square_clock_ = 0;
  double square_sound_clock_ = 0;
  double drone_clock_ = 0;
  double line_clock_ = 0;
  double twinkle_clock_ = 0;
  double particle_clock_ = 1;
  double shake_clock_ = 0;
};
