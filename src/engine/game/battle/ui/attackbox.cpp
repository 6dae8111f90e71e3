/*
 * Runs one attacker's row, from the sliding bolt to the black fade at the end. Until hit_ or miss_
 * sets attacked, update_ moves the bolt left and leaves after-images; getClose_ turns its place
 * into frames, which hit_ turns into points. endAttack_ merely sets a flag, after which update_
 * darkens the row until its owner sees it covered and removes it. Speed, scoring distance and
 * frame width all derive from BOLTSPEED, so they stay in step when it changes.
 */
#include "engine/game/battle/ui/attackbox.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlerules.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/attackbar.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/objects/sprite.hpp"

using script::Any;
using script::make;

namespace {

constexpr double bolt_width = 6;
constexpr double attack_frame_x = 80;
constexpr double attack_frame_frames = 15;  // of the bolt's way, that the frame spans
constexpr platform::Rect attack_slot{83, 1, 8, 36};

}  // namespace

void AttackBox::init_(PartyBattler& attacker, double ahead, int party_index, Number x, Number y) {
  BASE(Object, init)(x, y);
  battler = &attacker;
  offset = ahead;
  index = party_index;
  // With 8 pixels a frame and 29 frames ahead, the bolt starts at 82 + 232 = 314.
  bolt_start_x = bolt_target + boltSpeed() * offset;

  head_sprite = make<Sprite>(panel::headIcon(*battler->chara), 21, 19);
  head_sprite->setOrigin(0.5, 0.5);
  addChild(*head_sprite);
  press_sprite = make<Sprite>("ui/battle/press", 42, 0);
  addChild(*press_sprite);
  bolt = make<AttackBar>(bolt_start_x, 0, bolt_width, panel::attack_row_height);
  bolt->layer = 1;
  addChild(*bolt);
  fade_rect = make<Rectangle>(0, 0, *SCREEN_WIDTH, 300);
  fade_rect->setColor(0, 0, 0, 0);
  fade_rect->layer = 2;
  addChild(*fade_rect);
}

double AttackBox::boltSpeed() { return Any(this)["BOLTSPEED"].to<double>("BOLTSPEED"); }

// Zero lies two pixels right of bolt_target, at x 84, so a bolt that starts 29 frames ahead reads
// (314 - 84) / 8 = 28.75.
double AttackBox::getClose_() { return (bolt->x - bolt_target - 2) / boltSpeed(); }

double AttackBox::hit_() {
  // Scored before the bolt changes parent, since getClose needs its x in this box's coordinates.
  // Early and late presses count alike.
  const double points = attackPoints(std::abs(getClose()));
  attacked = true;
  bolt->burst();
  bolt->layer = 1;
  const auto [bolt_x, bolt_y] = bolt->getRelativePos(0, 0, parent);  // it bursts on while the box fades
  bolt->setPosition(bolt_x, bolt_y);
  // Among the parent's children, layer 1 puts the bolt above the attack boxes, which the panel
  // keeps near -10, so this row's fade doesn't cover it.
  bolt->setParent(parent);

  // Scores from good_points up to a critical hit keep the bolt's colour.
  if (points == critical_points) {
    bolt->setColor(1, 1, 0);
    bolt->burst_speed = 0.2;
  } else if (points < good_points) {
    bolt->setColor(battler->chara->getDamageColor());
  }
  return points;
}

void AttackBox::miss_() {
  bolt->remove();
  attacked = true;
}

void AttackBox::endAttack_() { removing = true; }

void AttackBox::pushBack(double frames) { bolt->move(frames * boltSpeed(), 0); }

void AttackBox::update_() {
  const bool cancelled = !game().battle || game().battle->cancel_attack;
  // At 0.08 a frame the cover is full after 13 frames. A cancelled attack darkens too, but the
  // panel waits for removing as well before it drops the box.
  if (removing || cancelled) fade_rect->alpha = utils::approach(fade_rect->alpha, 1, 0.08 * DTMULT);
  if (!attacked) moveBolt();
  flash = !cancelled && Input->pressed("confirm") ? 1 : utils::approach(flash, 0, DTMULT / 5);
  BASE(Object, update)();
}

// Images that fall due in one tick lie on each other, so one stands for all of them.
void AttackBox::moveBolt() {
  bolt->move(-boltSpeed(), 0, *DTMULT);
  // Half a step a frame makes an image every second frame. The count starts at -1, so the first
  // tick already leaves one: 0.5 rounds down to 0, which is above -1.
  afterimage_timer += DTMULT / 2;
  if (std::floor(afterimage_timer) <= afterimage_count) return;
  afterimage_count = std::floor(afterimage_timer);
  AttackBar& image = *make<AttackBar>(bolt->x, 0, bolt_width, panel::attack_row_height);
  image.layer = 3;
  image.alpha = 0.4;
  image.fadeOutSpeedAndRemove();
  addChild(image);
}

void AttackBox::drawTarget() {
  const LineWidth line_width(2);
  const double top = panel::isOldLayout() ? 0 : 1;
  Draw->setColor(utils::mergeColor(battler->chara->getAttackBoxColor(), Color(), flash));
  // The width follows the speed: 15 * 8 + 3 = 123 pixels. The bottom edge is at y 37 in either
  // layout.
  Graphics->rectangle("line", attack_frame_x, top, attack_frame_frames * boltSpeed() + 3, 37 - top);

  const auto [slot_x, slot_y, slot_width, slot_height] = attack_slot;
  Draw->setColor(battler->chara->getAttackBarColor());
  Graphics->rectangle("line", slot_x, slot_y, slot_width, slot_height);
  Draw->setColor(0, 0, 0);
  Graphics->rectangle("fill", slot_x + 1, slot_y + 1, slot_width - 2, slot_height - 2);
}

void AttackBox::draw_() {
  drawTarget();
  BASE(Object, draw)();
}

// Kept on the script class and looked up at each use, so a new value also affects bolts already
// under way. It must not be zero, as getClose divides by it.
SCRIPT_CLASS(AttackBox, Object) { Any::global("AttackBox").set("BOLTSPEED", 8); }
