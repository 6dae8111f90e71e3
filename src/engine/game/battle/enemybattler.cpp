/*
 * Carries an enemy through a battle: its looks, the acts offered against it, its mercy, and what
 * it says and attacks with each turn. Acts and spare attempts feed mercy, and once canSpare holds,
 * spare plays the farewell and reports the defeat to the battle. Each turn the text, dialogue and
 * wave are drawn from lists, though special states or one-time overrides go first. Most of it
 * relies on the enemy's battle, whose timer, sounds and party it uses.
 */
#include "engine/game/battle/enemybattler.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/drawfx/colormaskfx.hpp"
#include "engine/drawfx/recolorfx.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/common/contentflags.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/effects/flashfade.hpp"
#include "engine/game/effects/recruitmessage.hpp"
#include "engine/game/effects/sparesparkle.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/afterimage.hpp"
#include "engine/objects/timer.hpp"
#include "utils/random.hpp"
#include "utils/utils.hpp"

using script::Any, script::Array;

namespace {
constexpr Color spareable_color{1, 1, 0}, tired_color{0, 0.7, 1};
}  // namespace

// Fills in defaults that content then overwrites. It must run before any act is registered, since
// it replaces the whole list with the check act alone.
void EnemyBattler::init_(Any given, std::optional<bool> use_overlay) {
  BASE(Battler, init)();
  if (given) setActor(given, use_overlay);
  check = "Remember to change\nyour check text!";
  text = Any::table();
  dialogue = Any::table();
  waves = Any::table();
  current_target = "ANY";
  dmg_sprite_offset = utils::Point{0, 0};
  acts = Array<EnemyAct>{EnemyAct().name(check_act).description("").party(Array<std::string>())};
}

double EnemyBattler::arrivalX() { return SCREEN_WIDTH + 200; }

void EnemyBattler::setActor_(Any given, std::optional<bool> use_overlay) {
  BASE(Battler, setActor)(given, use_overlay);
  // Either sprite may be null. Only an ActorSprite has a facing to turn left, towards the party; a
  // plain sprite just inherits the colour.
  for (Sprite* shown : std::array<Sprite*, 2>{sprite, overlay_sprite}) {
    if (shown) shown->inherit_color = true;
    if (ActorSprite* of_actor = script::castTo<ActorSprite>(shown)) of_actor->facing = "left";
  }
}

// Reuses an existing sprite, so the enemy never gets a second one as a child; the animation
// restarts either way.
void EnemyBattler::setSprite_(Any texture, Number speed, std::optional<bool> loop, Function after) {
  if (sprite)
    sprite->setSprite(texture);
  else {
    sprite = script::make<Sprite>(texture);
    addChild(*sprite);
  }
  playSprite(speed, loop, after);
}

// Yellow comes before blue when the enemy is both spareable and tired; the list is empty when it
// is neither.
Any EnemyBattler::getNameColors_() {
  std::vector<Color> colors;
  if (canSpare()) colors.push_back(spareable_color);
  if (tired) colors.push_back(tired_color);
  return Any::of(colors);
}

// --- acts

namespace {
// "all" is the game's party; for a short act, those of it who stand in the battle.
std::optional<Array<std::string>> partyOfAct(const Any& party, bool is_short) {
  // A list passes through and nothing stays nothing, while a single id becomes a list of one.
  // "all" is resolved now, so an act registered earlier doesn't follow later changes of the party.
  if (!party.isText()) return party.to<std::optional<Array<std::string>>>("the party of an act");
  if (party != Any("all")) return Array<std::string>{party.to<std::string>()};
  Array<std::string> ids;
  if (is_short)
    for (PartyBattler* battler : game().battle->party) ids.add(battler->chara->id.value_or(""));
  else
    for (PartyMember* member : game().party) ids.add(member->id.value_or(""));
  return ids;
}

// With a member that doesn't exist, nobody could ever choose the act.
void warnOfHelpers(const EnemyAct& act) {
  const Any helpers = act["party"];
  if (!helpers) return;
  helpers.each([&](const Any&, const Any& id) {
    if (id.isText() && !Registry->getPartyMember(id))
      warnOfName("The act \"" + act.name() + "\" needs " + utils::dump(id) + ", who is no party member",
                 id.to<std::string>(), Any::of(Registry)["party_members"]);
  });
}

// Shared by the four register methods, which differ in the short flag and in whether the act is
// bound to a character. A missing tp costs 0. A wrong helper id only warns; the act is still made.
EnemyAct newEnemyAct(bool is_short, const std::string& name, const Battler::Word& description, const Any& party,
                     std::optional<double> tp, const Any& highlight, const Any& icons) {
  EnemyAct act;
  act.name(name).description(description).party(partyOfAct(party, is_short)).tp(tp.value_or(0));
  act.highlight(highlight).icons(icons).set("short", is_short);
  warnOfHelpers(act);
  return act;
}
}  // namespace

std::optional<EnemyAct> EnemyBattler::registerAct_(std::string act_name, Word description, Any party, Number tp,
                                                   Any highlighted, Any act_icons) {
  const EnemyAct act = newEnemyAct(false, act_name, description, party, tp, highlighted, act_icons);
  acts.add(act);
  return act;
}

std::optional<EnemyAct> EnemyBattler::registerShortAct_(std::string act_name, Word description, Any party, Number tp,
                                                        Any highlighted, Any act_icons) {
  const EnemyAct act = newEnemyAct(true, act_name, description, party, tp, highlighted, act_icons);
  acts.add(act);
  return act;
}

void EnemyBattler::registerActFor_(Word character, std::string act_name, Word description, Any party, Number tp,
                                   Any highlighted, Any act_icons) {
  acts.add(newEnemyAct(false, act_name, description, party, tp, highlighted, act_icons).character(character));
}

void EnemyBattler::registerShortActFor_(Word character, std::string act_name, Word description, Any party, Number tp,
                                        Any highlighted, Any act_icons) {
  acts.add(newEnemyAct(true, act_name, description, party, tp, highlighted, act_icons).character(character));
}

// Removes the first act of that name and stops there, so the shifted positions after it don't
// matter. Without a match nothing happens.
void EnemyBattler::removeAct_(std::string act_name) {
  for (lua_Integer position = 1; position <= acts.size(); ++position)
    if (acts[position].name() == act_name) return acts.removeAt(position);
}

std::optional<EnemyAct> EnemyBattler::getAct_(Word act_name) {
  for (const EnemyAct act : acts)
    if (act.name() == act_name) return act;
  return {};
}

// Poses the acting member and then the helpers named by the current action. Helpers who aren't in
// the battle are skipped, as is the whole step when the action has no party.
void EnemyBattler::onActStart_(PartyBattler* battler, Word) {
  if (battler) battler->setAnimation("battle/act");
  Battle& battle = ownBattle();
  const std::optional<BattleAction> current = battle.getCurrentAction();
  if (!current || !current->party()) return;
  for (const std::string member : Array<std::string>(*current->party()))
    if (PartyBattler* helper = battle.getPartyBattler(member)) helper->setAnimation("battle/act");
}

// The engine offers the X-Action against every enemy, so it must end it where the content has done nothing about it.
static script::Any answerIdleXAction() {
  // No text is returned once the state has moved on from ACTIONS, or it would cut into what the
  // content has started.
  const Battle* battle = game().battle;
  if (!battle || battle->state != Battle::State::ACTIONS) return {};  // a cutscene or a text has begun
  return "* But nothing came of it.";
}

// Answers the text to show, or nothing for an act it doesn't know, which is left to the content.
// The X-Action is tested first, under whatever name getXAction gives it for this member.
Any EnemyBattler::onAct_(PartyBattler* battler, Word act_name) {
  if (act_name == getXAction(battler)) return answerIdleXAction();
  if (act_name != check_act) return {};
  onCheck(battler);
  const std::string heading = "* " + capitals(name) + " - ";
  const Any lines = check;
  if (!lines.isTable()) return heading + lines.to<std::string>("an enemy's check");
  Array<std::string> pages;
  // Only the first page carries the name: lines "a" and "b" become the heading followed by "a",
  // then "* b".
  for (const std::string line : lines.to<Array<std::string>>()) pages.add((pages.empty() ? heading : "* ") + line);
  return pages;
}

std::optional<std::string> EnemyBattler::getXAction_(PartyBattler*) { return "Standard"; }
bool EnemyBattler::isXActionShort_(PartyBattler*) { return false; }

// --- mercy

void EnemyBattler::setTired_(bool is_tired) {
  tired = is_tired;
  comment = tired ? "(疲惫)" : "";
}

bool EnemyBattler::canSpare_() { return mercy >= full_mercy; }

// Ignores gains at full mercy and losses at zero, without even a message. The value is clamped but
// the message isn't: with full_mercy at 100, adding 20 to 90 stores 100 and still shows 20.
void EnemyBattler::addMercy_(double amount) {
  if (amount >= 0 ? mercy >= full_mercy : mercy <= 0) return;
  mercy = utils::clamp(mercy + amount, 0, full_mercy);
  // With the default canSpare this is reached just once on the way up, because the check at the
  // top stops further gains. An override that is true earlier makes onSpareable run again with
  // each change.
  if (canSpare()) {
    onSpareable();
    if (auto_spare) spare(false);
  }
  if (game().getConfig("mercyMessages")) showMercy(amount);
}

// The more mercy, the deeper the sound.
void EnemyBattler::showMercy(double amount) {
  if (amount == 0) {
    statusMessage("msg", "miss");
    return;
  }
  // 25 plays at 1.4, 50 at 1.2, 98 at 1 and 99 at 0.8. Lost mercy shows its number without a
  // sound.
  if (amount > 0) Assets->playSound("mercyadd", 0.8, amount >= 99 ? 0.8 : amount > 50 ? 1 : amount > 25 ? 1.2 : 1.4);
  statusMessage("mercy", amount);
}

// The answer is settled before mercy is added, so an attempt that only now fills the bar still
// counts as failed; the next one spares, unless auto_spare already has.
bool EnemyBattler::onMercy_(PartyBattler*) {
  const bool succeeds = canSpare();
  if (succeeds)
    spare(false);
  else
    addMercy(spare_points);
  return succeeds;
}

void EnemyBattler::onSpareable_() { setAnimation("spared"); }
void EnemyBattler::onSpared_() { setAnimation("spared"); }

namespace {
// Names the first member, in party order, who has a spell tagged "spare_tired". If nobody has one,
// the advice points to the act command instead.
std::string adviceAgainstTired() {
  for (PartyBattler* battler : game().battle->party)
    for (Spell* spell : battler->chara->getSpells().to<Array<Spell*>>("a member's spells"))
      if (spell->hasTag("spare_tired"))
        return "* (试试" + battler->chara->getName() + "的[color:blue]" + spell->getCastName() + "[color:reset]吧!)";
  return "* (试试[color:blue]行动[color:reset]吧!)";
}
}  // namespace

// Success gives a single text. A failure adds the hint about the name's colour, and against a
// tired enemy a second page with advice.
Any EnemyBattler::getSpareText_(PartyBattler& battler, bool success) {
  const std::string spared = "* " + battler.chara->getName() + " 饶恕了 " + name + "!";
  if (success) return spared;
  const std::string failed = spared + "\n* 但他的名字还不是[color:yellow]黄色的[color:reset]...";
  if (!tired) return failed;
  return Array<std::string>{failed, adviceAgainstTired()};
}

// Does nothing for an enemy that has already left, so it can't be counted as defeated twice. With
// exit_on_defeat off, the enemy stays in the battle and only onSpared runs.
void EnemyBattler::spare_(bool pacify) {
  if (hasLeft()) return;
  if (exit_on_defeat) {
    // Stopping first makes the sound start over when several enemies are spared in quick
    // succession.
    ownBattle().spare_sound->stop();
    ownBattle().spare_sound->play();
    fadeAway();
    defeat(pacify ? DoneState::PACIFIED : DoneState::SPARED, false);
  }
  onSpared();
}

// It turns white among sparkles.
void EnemyBattler::fadeAway() {
  struct Sparkling : Table {
    KEY(double, frames, 0)  // since the last sparkle
  };
  const auto whiten = [this](ColorMaskFX& mask, Sparkling sparkling) {
    constexpr double frames_a_sparkle = 0.5;
    // At a DTMULT of 1, the five frames of this effect add up to 5 * 0.2 = 1, full white.
    mask.amount += 0.2 * DTMULT;
    sparkling.frames(sparkling.frames() + DTMULT);
    // At most one sparkle a tick. At a DTMULT of 0.25 every second tick makes one; the remainder
    // is carried over, so the rate holds on uneven ticks. Without a parent there is nothing to add
    // it to.
    if (sparkling.frames() < frames_a_sparkle || !parent) return;
    sparkling.frames(sparkling.frames() - frames_a_sparkle);
    const double across = utils::random(width), down = utils::random(height);
    const auto [left, top] = getRelativePos(across, down);
    SpareSparkle* star = script::make<SpareSparkle>(left, top);
    star->layer = layer + 0.001;
    parent->addChild(*star);
  };
  ColorMaskFX* mask = script::make<ColorMaskFX>();
  mask->amount = 0;
  addFX(*mask);
  // The table with the frame count is bound to the closure, so it lasts from tick to tick and
  // belongs to this fade alone.
  ownBattle().timer->during(5.0 / 30, closure(whiten, mask, Sparkling()),
                            closure([this](ColorMaskFX& mask) { vanish(mask); }, mask));
}

// Two white ghosts of it drift off to the right.
void EnemyBattler::vanish(ColorMaskFX& mask) {
  constexpr struct { double alpha, frames, speed; } ghosts[] = {{0.7, 25, 4}, {0.4, 30, 8}};

  // Set outright, since uneven ticks may have stopped short of 1 or gone past it.
  mask.amount = 1;
  if (!parent) return;
  for (const auto& ghost : ghosts) {
    // The fade step is the alpha spread over the ghost's frames: 0.7 / 25 = 0.028 for the first,
    // 0.4 / 30, about 0.013, for the second.
    AfterImage* image = script::make<AfterImage>(this, ghost.alpha, ghost.alpha / ghost.frames);
    image->addFX(*script::make<ColorMaskFX>());
    image->physics->speed_x = ghost.speed;
    parent->addChild(*image);
  }
  // Must come last: the ghosts are made from this enemy and added to its parent.
  remove();
}

// Tints the enemy for 8/30 of a second, then leads it back to white for as long and drops the
// effect. Each call has its own RecolorFX and removes only that one, so flashes may overlap.
void EnemyBattler::mercyFlash_(Tint tint) {
  static constexpr double half = 8.0 / 30;
  const auto towards = [](RecolorFX& fx, Color goal, double share) {
    // Each tick closes a share of the gap that is left, so the goal is neared but not reached: 8
    // ticks at 0.12 cover 1 - 0.88^8, about 64%. Removing the effect at the end clears what
    // remains.
    const Color mixed = utils::mergeColor(fx.getColor(), goal, share * DTMULT);
    fx.setColor(mixed.r, mixed.g, mixed.b);
  };
  const auto turnBack = [this](Timer& timer, RecolorFX& fx, Function step) {
    timer.during(half, step, closure([this](RecolorFX& fx) { removeFX(fx); }, fx));
  };
  Timer& timer = *ownBattle().timer;
  RecolorFX* fx = script::make<RecolorFX>();
  addFX(*fx);
  timer.during(half, closure(towards, fx, tint.value_or(spareable_color), 0.12),
               closure(turnBack, timer, fx, closure(towards, fx, Color{1, 1, 1}, 0.16)));
}

// --- each turn

namespace {
// A field left unset gives nothing, but one that holds a plain text or number stops with an error
// naming the enemy, as the draw needs a list.
Any pickFrom(const Any& list, const EnemyBattler& of, const std::string& field) {
  if (!list) return {};
  if (!list.isTable())
    script::fail("the " + field + " of the enemy \"" + of.id.value_or(of.name) + "\" must be a list, not " +
                 list.kind());
  return utils::call<Any>("pick", list);
}

// The value is copied out before the field is cleared, so an override serves one request and the
// usual list returns afterwards.
Any useUp(script::Value& once) {
  const Any value = once;
  once = nullptr;
  return value;
}
}  // namespace

// The first match wins: low health, then tired, then spareable, then a random text. With
// prioritySpareableText on, spareable moves to the front. At a max_health of 200 and a
// low_health_percentage of 0.25, the low health text starts at 50.
Any EnemyBattler::getEncounterText_() {
  const bool spareable = spareable_text && canSpare();
  if (spareable && game().getConfig("prioritySpareableText")) return spareable_text;
  if (low_health_text && health <= max_health * low_health_percentage) return low_health_text;
  if (tired_text && tired) return tired_text;
  if (spareable) return spareable_text;
  return pickFrom(text, *this, "text");
}

// An override is returned as it stands, not drawn from, so it may be more than one entry.
Any EnemyBattler::getEnemyDialogue_() {
  return dialogue_override ? useUp(dialogue_override) : pickFrom(dialogue, *this, "dialogue");
}

Any EnemyBattler::getTarget_() { return ownBattle().randomTarget(); }

// Asking uses the override up, so a second call in the same turn gets the normal waves. It is
// wrapped in a list of one because selectWave draws from the answer.
Any EnemyBattler::getNextWaves_() { return wave_override ? Any(Array<Any>{useUp(wave_override)}) : waves.get(); }

Any EnemyBattler::selectWave_() {
  const Any wave = pickFrom(getNextWaves(), *this, "waves");
  // When there is nothing to draw, the wave selected earlier stays in the field although the
  // answer is empty.
  if (wave) selected_wave = wave;
  return wave;
}

// --- flags

void EnemyBattler::setFlag_(std::string flag, Any value) { ContentFlags("enemy", id).set(flag, value); }
Any EnemyBattler::getFlag_(std::string flag, Any otherwise) { return ContentFlags("enemy", id).get(flag, otherwise); }
double EnemyBattler::addFlag_(std::string flag, Number amount) { return ContentFlags("enemy", id).add(flag, amount); }

SCRIPT_CLASS(EnemyBattler, Battler) {}
