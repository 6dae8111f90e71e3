/*
 * Runs the fall as one object that holds copies of the characters. init_() builds them and refuses
 * characters that can't fall, so the phases may rely on at least one copy and on its actor for the
 * fall. Then update_() moves the copies by the shared velocity and friction and handles sound,
 * lines and shake, while draw_() paints the void, lets the current phase change that shared state,
 * and only then carries the positions into the holders. To move a copy, change its x and y in
 * character_data, since the holder is overwritten in each drawn frame.
 */
#include "engine/game/darktransition/darktransition.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/darktransition/darktransitionline.hpp"
#include "engine/game/darktransition/headobject.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/stage.hpp"
#include "utils/radians.hpp"
#include "utils/random.hpp"

namespace {

constexpr platform::Rect door_place{138, 64, 44, 54};
constexpr double door_picture_size = 100;
constexpr double line_margin = 70;  // lines rise this near to the left and right edge
constexpr double void_width = 320;

constexpr double drone_volume = 0.5;
constexpr double drone_climb_frames = 80;
constexpr double lowest_drone_pitch = 0.01;  // a sound can't play at 0

script::Array<Character*> charactersOfParty() {
  script::Array<Character*> characters;
  for (PartyMember* member : game().party)
    if (Character* character = game().world->getPartyCharacterInParty(member)) characters.add(character);
  return characters;
}

// Says what is missing when the cutscene makes the transition, and not in the middle of the fall.
PartyMember& memberWhoFallsAs(Character& character) {
  PartyMember* const member = character.getPartyMember();
  // Both pointers are used right after their checks, so this relies on script::fail() not
  // returning.
  if (!member) script::fail("only party members can fall into the dark world");
  Actor* const actor = member->getDarkTransitionActor();
  if (!actor)
    script::fail(member->getName() +
                 " can't fall into the dark world: call setDarkTransitionActor in the member's init");
  // Asked for this early because shimmer() reads the height of this picture's texture to place the
  // line of the sweep.
  const std::string dark = actor->getSpritePath() + "/dark";
  if (!Assets->getFramesOrTexture(dark))
    script::fail(member->getName() + " can't fall into the dark world without the picture sprites/" + dark + ".png");
  return *member;
}

}  // namespace

// Quick values do more than shorten: a fall_start of 31 lies beyond the frames at which fall()
// ends the lines and sends the balls back above the screen, so neither happens there.
const DarkTransition::Pace& DarkTransition::pace() const {
  static constexpr Pace usual{.step_back_speed = 1.2,
                              .squares = 6,
                              .square_growth = 0.25,
                              .square_sound_interval = 6,
                              .drift_length = 80,
                              .hurry = 1,
                              .light_length = 8,
                              .sweep_speed = 0.5,
                              .sweep_length = 130,
                              .fall_start = 0,
                              .get_up_start = 0,
                              .black_fade_rate = 0.05};
  static constexpr Pace quick{.step_back_speed = 2,
                              .squares = 3,
                              .square_growth = 0.5,
                              .square_sound_interval = 3,
                              .drift_length = 30,
                              .hurry = 2,
                              .light_length = 0,
                              .sweep_speed = 2,
                              .sweep_length = 40,
                              .fall_start = 31,
                              .get_up_start = 15,
                              .black_fade_rate = 0.1};
  return quick_mode ? quick : usual;
}

// --- making it

void DarkTransition::init_(Number landing_y, Options options) {
  BASE(Object, init)(0, 0);
  setScale(2);
  setParallax(0, 0);
  final_y = landing_y.value_or(SCREEN_HEIGHT / 2);
  quick_mode = options.quick_mode();
  skiprunback = options.skiprunback();
  sparkles = options.sparkles();
  draw_doorblack = options.draw_doorblack();
  square_sound_ = Assets->newSound("dtrans_square");

  const Array<double> sides = options.movement_table();
  for (Character* character : options.characters() ? *options.characters() : charactersOfParty()) {
    // Taken before the copy is added, so it counts from 1: with the default {1, -1} the first
    // swings right, the second left, and a third gets 0 and stays in its column.
    const lua_Integer position = character_data.size() + 1;
    addCopy(*character, position <= sides.size() ? sides[position] : 0);
  }
  // Must come before addHeadObject(), which takes the first copy without asking.
  if (character_data.empty()) script::fail("nobody is there to fall into the dark world");
  if (options.has_head_object()) addHeadObject(options);
  Vantora->hideBorder(1);
}

void DarkTransition::addCopy(Character& character, double movement) {
  // Halved because the transition is drawn at twice its size: a character at 300, 200 on the
  // screen gets its holder at 150, 100.
  const auto [left, top] = character.localToScreenPos(0, 0);
  Object& holder = *script::make<Object>(left / 2, top / 2);
  addChild(holder);
  const auto hiddenSprite = [&]() -> ActorSprite& {
    ActorSprite& sprite = *script::make<ActorSprite>(character.actor);
    sprite.visible = false;
    holder.addChild(sprite);
    return sprite;
  };
  Copy copy;
  copy.character(character).party(memberWhoFallsAs(character));
  copy.x(holder.x).y(holder.y).movement(movement).sprite_holder(holder);
  copy.sprite_1(hiddenSprite());
  copy.sprite_2(hiddenSprite());
  copy.sprite_3(hiddenSprite());
  character_data.add(copy);
}

void DarkTransition::addHeadObject(const Options& options) {
  constexpr platform::Point head{14, -2};
  head_object = script::make<HeadObject>(options.head_object_sprite());
  // Centred on the head: with a width of 10 and no offset, x is 14 - 5 = 9. As a child of the
  // first holder it follows that copy.
  head_object->x = options.head_object_off_x() + head.x - head_object->width / 2;
  head_object->y = options.head_object_off_y() + head.y - head_object->height / 2;
  head_object->sparkles = options.head_object_sparkles();
  character_data[1].sprite_holder().addChild(*head_object);
}

void DarkTransition::onAddToStage_(Stage* entered) {
  BASE(Object, onAddToStage)(entered);
  for (MusicHandler* handler : Music->getPlaying()) handler->fade(0, 20.0 / 30);
}

void DarkTransition::onRemoveFromStage_(Stage* left) {
  BASE(Object, onRemoveFromStage)(left);
  if (drone_) drone_->stop();
}

// --- motion and sound

void DarkTransition::update_() {
  // Not where its phase ends: a map that was loaded while the world is being drawn would show above the void.
  if (std::exchange(loading_due_, false) && loading_callback) loading_callback.call(this);
  BASE(Object, update)();
  if (drone_) updateDrone();
  if (linecon) updateLines();
  velocity = utils::approach(velocity, 0, friction * DTMULT);
  // Copy is a handle to a script table, so setting y through the loop variable changes the stored
  // entry.
  for (Copy copy : character_data) copy.y(copy.y() + velocity * DTMULT);
  if (fake_shakeamount != 0) updateShake();
}

void DarkTransition::updateDrone() {
  const double volume = drone_->getVolume();
  if (!drone_fading_)
    drone_->setVolume(utils::approach(volume, drone_volume, DT / 4));
  else if (volume > 0)
    drone_->setVolume(utils::approach(volume, 0, DT / 2));
  else
    drone_->stop();
}

void DarkTransition::updateLines() {
  constexpr double twinkle_interval = 4;
  // The sine crowds the lines towards the edges: half of the random angles give more than 49 of
  // the 70 units, so half the lines on the left keep within 21 of the edge.
  const auto outwards = [] { return line_margin * std::sin(utils::random(std::numbers::pi / 2)); };
  line_clock_ += DTMULT;
  if (line_clock_ >= 1) {
    line_clock_ = 0;
    addChild(*script::make<DarkTransitionLine>(line_margin - outwards()));
    addChild(*script::make<DarkTransitionLine>(void_width - line_margin + outwards()));
  }
  twinkle_clock_ += DTMULT;
  if (twinkle_clock_ >= twinkle_interval) {
    twinkle_clock_ = 0;
    Assets->playSound("dtrans_twinkle", 0.3, utils::random(0.6, 1.2));
  }
}

// After its first frame it goes from side to side, a pixel less each time.
void DarkTransition::updateShake() {
  shake_clock_ += DTMULT;
  if (shake_clock_ < 2) return;
  // One frame is held back in the clock, so after the first each full frame is a step: 8, -7, 6,
  // -5. Two steps in one long frame keep the sign: 8 becomes 6.
  const double steps = std::floor(shake_clock_) - 1;
  shake_clock_ -= steps;
  fake_shakeamount = utils::approach(fake_shakeamount, 0, steps) * std::pow(-1, steps);
}

// --- drawing

void DarkTransition::draw_() {
  // Comes first so that the black covers the world but not the squares or the copies.
  if (megablack) {
    Draw->setColor(0, 0, 0, black_fade);
    Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  }
  index += DTMULT;
  if (rect_draw) drawSquares();
  // Before placeCopies(), so that what a phase moves shows in this same frame.
  advancePhase();
  if (drone_) {
    drone_clock_ += pace().hurry * DTMULT;
    drone_->setPitch(utils::clamp(drone_clock_ / drone_climb_frames, lowest_drone_pitch, 1));
  }
  placeCopies();
  Draw->setColor();
  BASE(Object, draw)();
}

// One after the other they light up, turn black as they grow, and so become the void.
void DarkTransition::drawSquares() {
  constexpr double brightening_frames = 20;
  constexpr double size_between = 2;
  square_clock_ += DTMULT;
  // With a growth of 0.25 and 20 frames gone the first square has size 6, the next ones 4 and 2,
  // and the loop ends at 0. Larger ones are drawn first, so the younger lie on top.
  double size = 1 + square_clock_ * pace().square_growth;
  for (int square = 0; square < rect_amount && size > 0; ++square) {
    // Brightness comes up over 20 frames and sinks with size: at frame 20 size 4 is still full
    // white, size 6 has 5 - 4.8 = 0.2, and from 6.25 on a square is black.
    const double grey = utils::clamp((5 - 0.8 * size) * std::min(square_clock_ / brightening_frames, 1.0), 0, 1);
    drawDoor(door_place.x + door_place.width / 2, door_place.y + door_place.height / 2,
             size * door_place.width / door_picture_size, size * door_place.height / door_picture_size,
             utils::radians(-size), Color{grey, grey, grey});
    size -= size_between;
  }
}

void DarkTransition::drawDoor_(double at_x, double at_y, double xscale, double yscale, double angle, Color tint) {
  Texture* const picture = Assets->getTexture("vantora/doorblack");
  if (!picture) return;
  Draw->setColor(tint);
  Draw->draw(picture, at_x, at_y, angle, xscale, yscale, picture->getWidth() / 2.0, picture->getHeight() / 2.0);
}

void DarkTransition::drawBlackDoor() {
  const auto [left, top, wide, high] = door_place;
  Draw->setColor(0, 0, 0);
  if (draw_doorblack)
    draw_doorblack.call(left, top, wide, high);
  else
    Graphics->rectangle("fill", left, top, wide, high);
}

void DarkTransition::placeCopies() {
  if (use_sprite_index) showFrame(std::floor(sprite_index) + 1);
  // The shake is added only here, so the stored x stays true while the copies tremble.
  for (Copy copy : character_data) copy.sprite_holder().setPosition(copy.x() + fake_shakeamount, copy.y());
}

SCRIPT_CLASS(DarkTransition, Object) {}
