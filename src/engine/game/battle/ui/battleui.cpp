/*
 * Builds the battle panel and animates it: its texts, the action boxes, the slide in and out, and
 * the rows of an attack. init_ reads the running battle's encounter and party, so both must be in
 * place first. Each update first pauses or hides what an interruption needs out of the way, then
 * advances the slide, then clears the attack rows once all have faded. An attack goes from
 * beginAttack_ through endAttack_, which starts the fade, to that clearing, and attacking stays
 * true until then.
 */
#include "engine/game/battle/ui/battleui.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/attackbox.hpp"
#include "engine/game/battle/ui/layout.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/textbox.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/memberstrip.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/rectangle.hpp"
#include "utils/random.hpp"

using script::Any;
using script::make;

namespace {

constexpr double panel_hidden_y = 480;
constexpr double panel_shown_y = 325;
constexpr double panel_in_frames = 12;
constexpr double panel_out_frames = 6;
constexpr double panel_speed = 30;

constexpr platform::Point panel_text_place{30, 53};
constexpr platform::Rect panel_choices{56, 49, 529, 103};
constexpr double short_act_top = 51;
constexpr double short_act_spacing = 30;

constexpr double first_bolt_frames = 29;  // until the first attacker's is there

double actionBoxX(int index, lua_Integer party_size) {
  // A lone member's box sits one strip width in, where the second of three would be. Three members
  // start at 0, 1 and 2 widths.
  if (party_size == 1) return member_strip::width;
  if (party_size != 2) return (index - 1) * member_strip::width;
  if (panel::isOldLayout()) return index == 1 ? 106 : 326;
  return index == 1 ? 108 : 322;
}

// Frames from one bolt to the next. Two may come together, but not three.
double nextBoltGap(bool may_be_none) {
  constexpr double gaps[] = {0, 10, 15};
  // Index 0 is the gap of 0, so starting the draw at 1 leaves 10 or 15.
  return gaps[int(utils::randomWhole(may_be_none ? 0 : 1, 2))];
}

}  // namespace

void BattleUI::init_() {
  BASE(Object, init)(0, panel_hidden_y);
  layer = ::layer("BATTLE_LAYERS", "ui");
  setParallax(0, 0);
  current_encounter_text = game().battle->encounter->text;
  heart_sprite = Assets->getTexture("player/heart");
  arrow_sprite = Assets->getTexture("ui/page_arrow_down");
  sparestar = Assets->getTexture("ui/battle/sparestar");
  tiredmark = Assets->getTexture("ui/battle/tiredmark");
  resetXACTPosition();
  createTexts();
  createActionBoxes();
}

void BattleUI::createTexts() {
  const auto [text_x, text_y] = panel_text_place;
  const double wide = SCREEN_WIDTH - text_x;
  const double high = SCREEN_HEIGHT - text_y;
  encounter_text = make<Textbox>(text_x, text_y, wide, high, "main_mono", nullptr, true);
  encounter_text->text->line_offset = 0;
  encounter_text->setText("");
  encounter_text->debug_rect = std::vector<double>{-text_x, -12, SCREEN_WIDTH + 1, 124};
  addChild(*encounter_text);

  choice_box = make<Choicebox>(panel_choices.x, panel_choices.y, panel_choices.width, panel_choices.height, true);
  // Inactive and invisible until something shows it; makeRoom takes an active one as a sign that
  // the panel is in use.
  choice_box->active = false;
  choice_box->visible = false;
  addChild(*choice_box);

  // The three lines start at y 51, 81 and 111. They don't wrap, since a second row would run into
  // the next line.
  double line_y = short_act_top;
  for (Ref<DialogueText>* line : {&short_act_text_1, &short_act_text_2, &short_act_text_3}) {
    *line = make<DialogueText>("", text_x, line_y, wide, high, script::table("wrap", false, "line_offset", 0));
    addChild(**line);
    line_y += short_act_spacing;
  }
}

void BattleUI::createActionBoxes() {
  const List<PartyBattler>& party = game().battle->party;
  int index = 0;
  for (PartyBattler* battler : party) {
    ++index;
    ActionBox* box = make<ActionBox>(actionBoxX(index, party.size()), 0, index, battler);
    addChild(*box);
    action_boxes.add(box);
    // Told once the box is a child of the panel and in the list, so the member can work with a box
    // that is in place.
    battler->chara->onActionBox(box, false);
  }
}

void BattleUI::clearEncounterText_() {
  // One textbox serves every text, so a face, font or automatic advance left from the last would
  // carry over to the next.
  encounter_text->setActor();
  encounter_text->setFace();
  encounter_text->setFont();
  encounter_text->setAlign("left");
  encounter_text->setSkippable(true);
  encounter_text->setAdvance(true);
  encounter_text->setAuto(false);
  encounter_text->setText("");
}

// Texts and scenes that interrupt the battle have the panel to themselves.
void BattleUI::makeRoom() {
  const bool waits = game().battle && game().battle->isInterrupted();
  // An interruption without a text or choice freezes the rows and short texts but leaves them
  // visible; they are hidden when the panel's space is really taken.
  const bool covered = waits && (choice_box->active || !encounter_text->getText().empty());
  const auto holdBack = [&](Object& object) {
    object.active = !waits;
    object.visible = !covered;
  };
  // A row that is being removed is left alone so that its fade can finish; attacking can't end
  // before it does.
  for (AttackBox* box : attack_boxes)
    if (!box->removing) holdBack(*box);
  for (DialogueText* line : {&*short_act_text_1, &*short_act_text_2, &*short_act_text_3}) holdBack(*line);
  // Bubbles are paused but stay in view.
  if (game().battle)
    for (SpeechBubble* bubble : game().battle->enemy_dialogue) bubble->active = !waits;
}

void BattleUI::update_() {
  makeRoom();
  if (!animation_done) updateSlide();
  // An attack without attackers has no rows, which counts as faded, so it ends at the next update.
  if (attacking && haveAttackBoxesFaded()) {
    removeAttackBoxes();
    attacking = false;
  }
  BASE(Object, update)();
}

// --- sliding in and out

Object::Pair BattleUI::getTransitionBounds_() { return {panel_hidden_y, panel_shown_y}; }

void BattleUI::transitionIn_() {
  // A repeated call is ignored, so it can't restart a slide that is under way.
  if (!shown) startSlide(true);
}

void BattleUI::transitionOut_() {
  if (!shown) return;
  startSlide(false);
  // The trailing y starts level with the panel, so the contents begin the way out without a jump.
  animation_y_lag = y;
}

void BattleUI::startSlide(bool in) {
  shown = in;
  animate_out = !in;
  // animation_y is kept, so a slide that turns round midway goes on from where the panel is.
  animation_timer = 0;
  animation_done = false;
}

void BattleUI::updateSlide() {
  // The timer decides when the slide stops being updated, not where the panel is. The steps must
  // therefore reach their end within these frames, 13 in and 7 out; wider bounds from an override
  // may need more.
  const double length = (animate_out ? panel_out_frames : panel_in_frames) + 1;
  animation_timer += DTMULT;
  if (animation_timer > length) {
    animation_timer = length;
    animation_done = true;
  }

  const auto [hidden_y, shown_y] = getTransitionBounds();
  const double travel = hidden_y - shown_y;
  if (animate_out)
    sink(travel);
  else
    rise(travel);
  y = hidden_y - animation_y;

  // What the boxes show comes after the panel, both ways.
  for (ActionBox* box : action_boxes) box->data_offset = animate_out ? y - animation_y_lag : animation_y - travel;
}

void BattleUI::rise(double travel) {
  const double left = travel - animation_y;
  // With 155 pixels to go and DTMULT 1, four steps of 30 leave 35, then come 14, 9, 5, 3, 2, 1 and
  // 1. Rounding up keeps the last steps from shrinking to nothing.
  if (left > 0)
    animation_y += (left < 40 ? std::ceil(left / 2.5) : panel_speed) * DTMULT;
  else
    animation_y = travel;
}

void BattleUI::sink(double travel) {
  // y is still that of the tick before, so the contents trail the panel, by 30 pixels at first.
  animation_y_lag = utils::approach(animation_y_lag, y, panel_speed * DTMULT);
  const double gone = travel - animation_y;
  // With 155 to sink, the steps are 30, 30, 30, 36 and 50, which ends at -21; the next tick sets
  // 0. The slide must last that one tick longer, or the panel would stop too low.
  if (animation_y > 0)
    animation_y -= (gone >= 80 ? std::floor(gone / 2.5) : panel_speed) * DTMULT;
  else
    animation_y = 0;
}

// --- the attack

void BattleUI::beginAttack_() {
  Battle& battle = *game().battle;
  // A copy, because the loop takes attackers out in random order and the battle's own list must
  // stay whole.
  std::vector<PartyBattler*> waiting = battle.normal_attackers.copy();
  removeAttackBoxes();

  // The first bolt drawn has 29 frames to go. With gaps of 0 and 10 the next two get 29 and 39.
  double frames = first_bolt_frames;
  bool together = false;  // the latest two
  while (!waiting.empty()) {
    PartyBattler* battler = utils::anyOneOf(waiting);
    std::erase(waiting, battler);
    const int index = battle.getPartyIndex(battler->chara->id).value_or(1);
    AttackBox* box = make<AttackBox>(battler, frames, index, 0, panel::attackRowTop(index));
    box->layer = -10 + 0.01 * index;  // a fading box covers those below it, so each lies over the one above
    addChild(*box);
    attack_boxes.add(box);

    const double gap = nextBoltGap(!together);
    // Remembering a gap of 0 rules out another one right after it.
    together = gap == 0;
    frames += gap;
  }
  attacking = true;
}

void BattleUI::endAttack_() {
  game().battle->cancel_attack = false;
  // The rows stay in the list while they fade; update_ removes them together when the last one is
  // covered.
  for (AttackBox* box : attack_boxes) box->endAttack();
}

void BattleUI::rewindBolts() {
  // Starting at 29 means the push is never negative, so no bolt is moved nearer. Bolts 5 and 15
  // frames away are both pushed back by 24, to 29 and 39, and keep their distance from each other.
  double nearest = first_bolt_frames;
  attack_boxes.each([&](AttackBox* box) {
    if (!box->attacked) nearest = std::min(nearest, box->getClose());
  });
  attack_boxes.each([&](AttackBox* box) {
    if (!box->attacked) box->pushBack(first_bolt_frames - nearest);
  });
}

bool BattleUI::haveAttackBoxesFaded() {
  // Both conditions count: a cancelled attack can cover a row before endAttack_ has marked it for
  // removal.
  return std::ranges::all_of(attack_boxes.copy(),
                             [](AttackBox* box) { return box->removing && box->fade_rect->alpha >= 1; });
}

void BattleUI::removeAttackBoxes() {
  // Rows are children of the panel as well as entries of the list, so both ties have to be cut.
  for (AttackBox* box : attack_boxes) box->remove();
  attack_boxes.clear();
}

// --- drawing

void BattleUI::draw_() {
  // The arena with the state's menus comes first, so the strip is painted over anything that
  // reaches up into it, and texts and boxes, being children, lie on top of both.
  drawActionArena();
  drawActionStrip();
  BASE(Object, draw)();
}

void BattleUI::drawActionStrip_() {
  const bool old = panel::isOldLayout();
  const double line_top = old ? 1 : 0;
  const double field_top = old ? 4 : 2;
  Draw->setColor(palette("action_strip"));
  Graphics->rectangle("fill", 0, line_top, *SCREEN_WIDTH, field_top - line_top);
  Draw->setColor(palette("action_fill"));
  // The field gives up what the line above it takes, so it ends at strip_height in both layouts,
  // where the arena begins.
  Graphics->rectangle("fill", 0, field_top, *SCREEN_WIDTH, panel::strip_height - field_top);
}

void BattleUI::drawActionArena_() {
  Draw->setColor(palette("action_strip"));
  Graphics->rectangle("fill", 0, panel::strip_height, *SCREEN_WIDTH, panel::area_top - panel::strip_height);
  Draw->setColor(palette("action_fill"));
  Graphics->rectangle("fill", 0, panel::area_top, *SCREEN_WIDTH, panel::area_height);
  drawState();
}

SCRIPT_CLASS(BattleUI, Object) {}
