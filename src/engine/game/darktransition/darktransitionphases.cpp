// The story of the fall, phase by phase. The numbers that `timer` is held against are frames of that phase.
#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/darktransition/darktransition.hpp"
#include "engine/game/darktransition/darktransitionparticle.hpp"
#include "engine/game/darktransition/darktransitionsparkle.hpp"
#include "engine/game/darktransition/headobject.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "utils/radians.hpp"
#include "utils/random.hpp"

// Holds a picture for 4 frames: 0 to 3 give picture 1, 4 to 7 picture 2. index runs on across
// phases, so the shimmer goes into the sweep without a jump.
static double shimmerFrame(double frames) { return std::floor(frames / 4) + 1; }

// One phase runs per drawn frame: after a phase calls enter(), the next one starts only in the
// following frame. A con without a case leaves the story standing.
void DarkTransition::advancePhase() {
  switch (con) {
    case BEGIN:
      return begin();
    case DOOR:
      return runIntoDoor();
    case OPEN_VOID:
      return openVoid();
    case DRIFT:
      return drift();
    case BEGIN_SWING:
      return beginSwing();
    case SWING:
      return swing();
    case TURN_LIGHT:
      return turnLight();
    case SHIMMER:
      return shimmer();
    case SWEEP:
      return sweep();
    case LEAP:
      return leap();
    case FALL:
      return fall();
    case GET_UP:
      return getUp();
    default:
      return;
  }
}

void DarkTransition::enter(Phase next, double start) {
  con = next;
  // Equal values keep passed() false for marks up to the start: a fall that starts at 31 doesn't
  // pass 30.
  timer = timer_before_ = start;
}

void DarkTransition::count(double frames) {
  // passed() looks at this span, so a phase must count once per frame, before it asks. A long
  // frame from 24 to 28 passes 26 and 27 alike, and the next frame passes neither again.
  timer_before_ = timer;
  timer += frames * DTMULT;
}

void DarkTransition::showFigures(const char* sprite) {
  for (Copy copy : character_data) copy.sprite_1().setSprite(sprite);
}

void DarkTransition::showFrame(double frame) {
  for (Copy copy : character_data) copy.sprite_1().setFrame(frame);
}

// --- before the door

void DarkTransition::begin() {
  game().world->music->fade(0, 1);
  for (Copy copy : character_data) copy.sprite_1().visible = true;
  showFigures("walk/up");
  use_sprite_index = true;
  sprite_index = 0;
  velocity = pace().step_back_speed;
  enter(DOOR);
}

void DarkTransition::runIntoDoor() {
  constexpr double halt_at = 30;
  constexpr double hurried_start = 45;
  constexpr double run_at = 60;
  constexpr double jump_at = 68;

  // The hurried way in starts at 45 and so misses halt_at, which is why the door turns black here.
  // A velocity of 6 with a friction of 0.4 is used up in 15 frames, just when the run begins at
  // 60.
  if ((quick_mode || skiprunback) && timer == 0) {
    if (!skiprunback) blackenDoor();
    velocity = 6;
    friction = 0.4;
    timer = hurried_start;
  }
  count();
  if (timer < halt_at) sprite_index += 0.2 * DTMULT;
  if (passed(halt_at)) {
    blackenDoor();
    faceDoor();
    sprite_index = 0;
    velocity = 0;
  }
  if (passed(run_at)) {
    // Needed again because the hurried way has not come by halt_at and still shows the actor that
    // walks.
    faceDoor();
    velocity = -5;
    friction = 0;
  }
  if (timer > run_at && timer < jump_at) {
    for (Copy copy : character_data) copy.y(copy.y() - DTMULT);
    sprite_index += 0.25 * DTMULT;
  }
  if (door_black_) drawBlackDoor();
  if (timer < jump_at) return;
  showFigures("forward");
  velocity = -4;
  friction = 0.15;
  enter(OPEN_VOID);
}

void DarkTransition::blackenDoor() {
  Assets->playSound("locker");
  door_black_ = true;
}

// From here on the copies are the members' actors for the fall.
void DarkTransition::faceDoor() {
  for (Copy copy : character_data)
    for (ActorSprite* sprite : copy.sprites()) sprite->setActor(copy.party().getDarkTransitionActor());
  showFigures("run");
}

// --- in the void

void DarkTransition::openVoid() {
  if (door_black_) drawBlackDoor();  // the first square takes its place in the next frame
  rect_draw = true;
  rect_amount = pace().squares;
  square_clock_ = 0;
  // A head start: with the usual interval of 6 the first sound comes in the third frame of the
  // drift, in quick mode in the first.
  square_sound_clock_ = 3;
  enter(DRIFT);
}

void DarkTransition::drift() {
  square_sound_clock_ += DTMULT;
  if (square_sound_clock_ >= pace().square_sound_interval && square_sounds_ < rect_amount) {
    square_sound_clock_ = 0;
    ++square_sounds_;
    square_sound_->stop();
    square_sound_->setVolume(0.5);
    square_sound_->play();
  }
  sprite_index += 0.25 * DTMULT;
  // The jump's -4 is worn down by 0.15 per frame in about 27 frames. Then friction must go, or it
  // would eat the 0.005 by which the copies slowly begin to sink.
  if (velocity >= 0) {
    friction = 0;
    velocity += 0.005 * DTMULT;
  }
  count();
  if (timer < pace().drift_length) return;
  sprite_index = 0;
  enter(BEGIN_SWING);
}

void DarkTransition::beginSwing() {
  linecon = true;
  for (Copy copy : character_data) copy.x_current(copy.x());
  showFigures("turn");
  drone_ = Assets->newSound("dtrans_drone");
  drone_->setVolume(0);
  drone_->play();
  enter(SWING);
}

void DarkTransition::swing() {
  constexpr double radius = 60;
  constexpr double quarter_turn_frames = 36;
  constexpr double turn_pictures = 5;
  count(pace().hurry);
  // The sine lets the swing slow down at the side: 18 frames, or 45 degrees, already bring 42 of
  // the 60 units, and at 35 it ends within a tenth of a unit of 60.
  const double progress = timer / quarter_turn_frames;
  sprite_index = progress * turn_pictures;
  for (Copy copy : character_data)
    copy.x(copy.x_current() + radius * std::sin(utils::radians(90 * progress)) * copy.movement());
  if (timer < quarter_turn_frames - 1) return;
  sprite_index = 0;
  showFigures("light");
  enter(TURN_LIGHT);
}

void DarkTransition::turnLight() {
  sprite_index += 0.2 * DTMULT;
  count();
  if (timer < pace().light_length) return;
  // From here the frames follow index; left on, placeCopies() would put sprite_index in their
  // place.
  use_sprite_index = false;
  loading_due_ = true;
  enter(SHIMMER);
}

void DarkTransition::shimmer() {
  constexpr double length = 15;
  showFrame(shimmerFrame(index));
  count(pace().hurry);
  if (timer < length) return;
  for (Copy copy : character_data) {
    copy.sprite_2().setSprite("white");
    copy.sprite_3().setSprite("dark");
    copy.top(copy.sprite_3().texture->getHeight());
    for (ActorSprite* part : {&copy.sprite_2(), &copy.sprite_3()}) {
      part->visible = true;
      part->cutout_top = copy.top();
    }
  }
  enter(SWEEP);
}

// --- the sweep

void DarkTransition::sweep() {
  constexpr double rise_from = 4;
  constexpr double burst_at = 15;
  count();
  for (Copy copy : character_data) cutAtLine(copy);
  if (passed(burst_at)) burst();
  if (timer >= rise_from) raiseLines();
  if (timer >= pace().sweep_length) endSweep();
}

// Light above the line, one white row, dark below.
void DarkTransition::cutAtLine(const Copy& copy) {
  // For a height of 40 and a top of 30 the light keeps rows 0 to 29, the line row 30, the dark
  // rows 31 to 39. At 0 the line is gone and the dark figure whole.
  const double top = copy.top();
  for (ActorSprite* sprite : copy.sprites()) sprite->setFrame(shimmerFrame(index));
  copy.sprite_1().cutout_bottom = copy.sprite_1().height - top;
  ActorSprite& line = copy.sprite_2();
  line.visible = top > 0;
  line.cutout_top = top;
  line.cutout_bottom = line.height - top - 1;
  copy.sprite_3().cutout_top = line.visible ? top + 1 : 0;
}

void DarkTransition::raiseLines() {
  constexpr double last_row = 2;
  constexpr double margin = 3;
  particle_clock_ += DTMULT;
  const double particles = std::floor(particle_clock_);
  particle_clock_ -= particles;
  for (Copy copy : character_data) {
    // At 0.5 per frame a height of 40 takes 76 frames to come down to 2; the next step goes
    // straight to 0, which ends the dots.
    copy.top(copy.top() > last_row ? std::max(copy.top() - pace().sweep_speed * DTMULT, 0.0) : 0);
    if (copy.top() < last_row) continue;
    const double along = margin + utils::randomWhole(1, copy.sprite_1().width - 2 * margin);
    for (int i = 0; i < particles; ++i)
      addChild(*script::make<DarkTransitionParticle>(copy.x() + along, copy.y() + copy.top()));
  }
}

void DarkTransition::burst() {
  constexpr double offset = 15;
  if (head_object) head_object->breakcon = HeadObject::ASKED_TO_BREAK;
  if (sparkles > 0) Assets->playSound(DarkTransitionSparkle::sound);
  const Copy leader = character_data[1];
  for (int i = 0; i < std::min(sparkles, DarkTransitionSparkle::most); ++i)
    addChild(
        *script::make<DarkTransitionSparkle>(DarkTransitionSparkle::star, leader.x() + offset, leader.y() + offset));
}

void DarkTransition::endSweep() {
  // The quick fall starts at 31 and so misses lines_end_at, where the lines stop otherwise.
  if (quick_mode) linecon = false;
  velocity = -0.2;
  friction = 0.01;
  for (Copy copy : character_data) {
    copy.x(utils::round(copy.x())).y(utils::round(copy.y()));
    copy.sprite_2().visible = copy.sprite_3().visible = false;
    // Needed for sprite_1 above all: with the line at 0 it is cut by its whole height, and the
    // smear would not show.
    for (ActorSprite* sprite : copy.sprites()) sprite->setCutout();
  }
  showFigures("smear");
  showFrame(1);
  enter(LEAP);
}

// --- down into the dark world

void DarkTransition::leap() {
  constexpr double black_from = 2;
  constexpr double turn_at = 8;
  constexpr double dive_at = 12;
  constexpr double length = 14;

  if (timer >= black_from) megablack = true;
  count();
  // From -0.2 the velocity goes to about -3.7 in 7 frames, gains 4 in the next 4 and 12 in the
  // last 3, so the 13 set by curlUp() follows without a jolt.
  if (timer < turn_at) {
    velocity -= 0.5 * DTMULT;
    showFrame(1);
  } else if (timer < dive_at) {
    velocity += DTMULT;
    friction = 0;
    showFrame(2);
  } else {
    velocity += 4 * DTMULT;
    showFrame(3);
  }
  if (timer >= length) curlUp();
}

void DarkTransition::curlUp() {
  drone_fading_ = true;
  // The squares may go now: megablack has hidden the world since early in the leap.
  rect_draw = false;
  velocity = 13;
  friction = 0;
  for (Copy copy : character_data) {
    for (ActorSprite* sprite : copy.sprites()) {
      sprite->setSprite("ball");
      sprite->visible = true;
    }
    copy.sprite_2().alpha = 0.5;
    copy.sprite_3().alpha = 0.25;
  }
  enter(FALL, pace().fall_start);
}

// The balls leave the screen below, and come in again from above.
void DarkTransition::fall() {
  constexpr double lines_end_at = 14;
  constexpr double return_at = 30;
  constexpr double above_screen = -17;

  count();
  if (passed(lines_end_at)) linecon = false;
  for (Copy copy : character_data) {
    for (ActorSprite* sprite : copy.sprites()) sprite->setFrame(std::floor(timer / 2) + 1);
    // The ball moves by velocity per frame, so the trails lie where it was one and two frames ago:
    // 13 and 26 above it.
    copy.sprite_2().y = -velocity;
    copy.sprite_3().y = -2 * velocity;
    if (passed(return_at)) copy.y(above_screen);
  }
  const Copy leader = character_data[1];
  // final_y is in screen pixels, hence the half: 240 and a height of 20 give 100, reached from -17
  // in 9 frames. The timer keeps the balls from landing on their way out. The leader lands for
  // all.
  if (timer > return_at && leader.y() >= final_y / 2 - leader.sprite_1().height) land();
}

void DarkTransition::land() {
  Assets->playSound("dtrans_flip");
  showFigures("landed");
  showFrame(1);
  for (Copy copy : character_data) {
    copy.sprite_2().visible = copy.sprite_3().visible = false;
    copy.y(final_y / 2 - copy.sprite_1().height);
    copy.remx(copy.x()).remy(copy.y());
  }
  velocity = 0;
  fake_shakeamount = 8;
  shake_clock_ = 0;
  enter(GET_UP, pace().get_up_start);
  if (land_callback) land_callback.call(this);
}

void DarkTransition::getUp() {
  constexpr double settle_at = 26;
  constexpr double border_at = 27;
  constexpr double reveal_from = 30;
  constexpr double kneel_at = 50;
  constexpr double stand_at = 53;
  constexpr double length = 55;

  if (drone_) drone_->stop();
  count();
  if (passed(settle_at))
    for (Copy copy : character_data) copy.x(copy.remx()).y(copy.remy());
  if (passed(border_at)) {
    Assets->playSound("him_quick");
    Vantora->showBorder(1);
  }
  // At the usual 0.05 per frame the black clears in 20 frames, from 30 to 49, before the figures
  // rise at 50.
  if (timer >= reveal_from) black_fade = utils::approach(black_fade, 0, pace().black_fade_rate * DTMULT);
  if (passed(kneel_at)) getup_index = 1;
  if (passed(stand_at)) getup_index = 2;
  showFrame(std::floor(getup_index) + 1);
  if (!passed(length)) return;
  if (end_callback) end_callback.call(this, Array<Copy>(character_data));
  remove();
}
