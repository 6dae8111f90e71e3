/*
 * Shows and blocks according to a flag, and fades in with the player's distance. init_ reads the
 * flag test and the frames, then updateSize_ works out the layout that draw_ relies on; it has to
 * be called again after a change of size. Each update advances the animation, sets the opacity and
 * tests the flag anew, so a changed flag takes effect without a reload.
 */
#include "engine/game/world/events/forcefield.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"

namespace {

constexpr double field_piece = 40;
constexpr double most_field_pieces = 10'000;
constexpr double field_shows_fully = 20, field_shows_at_all = 80;  // from the player

void loadFieldFrames(script::List<Texture>& frames, const std::string& piece) {
  const auto found = Assets->getFramesOrTexture("world/events/forcefield/" + piece).as<std::vector<Texture*>>();
  // Where no picture is found, the list stays empty.
  for (Texture* frame : found.value_or(std::vector<Texture*>())) frames.add(frame);
}

}  // namespace

void Forcefield::init_(Any at_x, Any at_y, Any shape, Properties properties) {
  struct Options : Properties {
    PROPERTY(bool, solid, true)
    PROPERTY(bool, visible)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{properties};
  solid = options.solid();
  always_visible = options.visible();
  std::tie(flag, inverted, flag_value) = story::readFlagTest(properties);

  loadFieldFrames(end_sprite, "end");
  loadFieldFrames(middle_sprite, "middle");
  loadFieldFrames(single_sprite, "single");
  updateSize();
  updateActive();
}

void Forcefield::updateSize_() {
  // A square of any size, or an area below 40 both ways, is drawn as one piece in its middle.
  const bool single = width == height || (width < field_piece && height < field_piece);
  dir = single ? Direction::none : width > height ? Direction::right : Direction::down;
  // An area of 200 by 40 lies to the right, with its end pieces centred at (20, 20) and (180, 20).
  start_x = (dir == Direction::right ? std::min(field_piece, width) : width) / 2;
  start_y = (dir == Direction::down ? std::min(field_piece, height) : height) / 2;
  end_x = width - start_x;
  end_y = height - start_y;
}

void Forcefield::updateActive_() {
  const bool holds = !flag || story::flagHolds(*flag, flag_value, world);
  // Both go together, so a hidden field doesn't stop anyone either.
  visible = collidable = holds != inverted;
}

bool Forcefield::onInteract_(Object*, Text) {
  home().showText("* (It appears to be some kind of forcefield.)");
  return true;
}

double Forcefield::opacityFor(const Object& viewer) const {
  // The largest of the four gaps is negative while the viewer's position is inside, which gives
  // full opacity. At 50 pixels away it is (80 - 50) / 60 = 0.5.
  const double distance = std::max({x - viewer.x, viewer.x - (x + width), y - viewer.y, viewer.y - (y + height)});
  return utils::clamp_((field_shows_at_all - distance) / (field_shows_at_all - field_shows_fully), 0, 1);
}

void Forcefield::update_() {
  anim_timer += DT;
  // Without a player, the opacity stays as it was.
  if (always_visible)
    alpha = 1;
  else if (world && world->player)
    alpha = opacityFor(*world->player);
  updateActive();
  BASE(Event, update)();
}

void Forcefield::drawPiece(const List<Texture>& frames, double at_x, double at_y, double angle, double stretch) {
  const double frame_time = anim_speed * (Vantora->setting("simplifyVFX") ? 4 : 1);
  const double number = std::fmod(frame_time > 0 ? std::floor(anim_timer / frame_time) : 0, double(frames.size()));
  // The list counts from 1: after 0.55 seconds at 0.1 each, step 5 of three frames is number 2, at
  // index 3. With no frames, fmod gives NaN, which fails the comparison and so is never cast.
  Texture* frame = frames[number >= 0 ? lua_Integer(number) + 1 : 1];
  if (frame) Draw->draw(frame, at_x, at_y, angle, 2 * stretch, 2, frame->getWidth() / 2.0, frame->getHeight() / 2.0);
}

// The middle pieces are stretched evenly to fill what lies between the two ends.
void Forcefield::drawBarrier() {
  const bool upright = dir == Direction::down;
  const double angle = upright ? std::numbers::pi / 2 : 0;
  // For a width of 210 the ends are centred at 20 and 190, which leaves 130 pixels: four pieces of
  // 32.5, each stretched by 0.8125. If the ends touch or overlap, the loop doesn't run.
  const double between = (upright ? end_y - start_y : end_x - start_x) - field_piece;
  const double pieces = std::min(std::ceil(between / field_piece), most_field_pieces);
  for (int piece = 0; piece < pieces; ++piece) {
    const double along = field_piece / 2 + (piece + 0.5) * between / pieces;
    drawPiece(middle_sprite, start_x + (upright ? 0 : along), start_y + (upright ? along : 0), angle,
              between / pieces / field_piece);
  }
  drawPiece(end_sprite, start_x, start_y, angle);
  // The same picture, turned half round.
  drawPiece(end_sprite, end_x, end_y, angle + std::numbers::pi);
}

void Forcefield::draw_() {
  if (dir == Direction::none)
    drawPiece(single_sprite, width / 2, height / 2);
  else
    drawBarrier();
  BASE(Event, draw)();
}

SCRIPT_CLASS(Forcefield, Event) {}
