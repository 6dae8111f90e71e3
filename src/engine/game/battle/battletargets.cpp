// Whom of the party the enemies aim at in a battle, and the damage that it takes.
#include "engine/assets/assets.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/camera.hpp"
#include "utils/random.hpp"

namespace {

constexpr double spared_leader_share = 0.35;  // below this part of their health, the leader is hit less often

double healthShare(PartyBattler& battler) { return battler.chara->getHealth() / battler.chara->getStat("health"); }

}  // namespace

// Filters a copy, so that leaving out those who can't be targeted doesn't take them out of the
// party.
std::vector<PartyBattler*> Battle::targetable() const {
  std::vector<PartyBattler*> open = party.copy();
  std::erase_if(open, [](PartyBattler* battler) { return !battler->canTarget(); });
  return open;
}

// Draws among targetable() and marks whoever comes up. With nobody to draw it changes no flag and
// answers the text "ALL", so a caller has to test for a battler before using the answer as one.
script::Any Battle::randomTargetOld_() {
  PartyBattler* picked = utils::anyOneOf(targetable());
  if (!picked) return "ALL";
  picked->should_darken = false;
  picked->darken_timer = 0;
  picked->targeted = true;
  return picked;
}

script::Any Battle::randomTarget_() {
  const Any picked = randomTargetOld();
  // With targetSystem set, the drawn battler is the aim. Without it the draw just shows that
  // somebody can be aimed at: everybody targetable is marked, and "ANY" leaves the victim to
  // hurt_, which draws anew.
  if (game().getConfig("targetSystem") || !picked.object<PartyBattler>()) return picked;
  markAllAsTargets();
  return "ANY";
}

void Battle::markAllAsTargets() {
  for (PartyBattler* battler : targetable()) battler->targeted = true;
}

std::string Battle::targetAll_() {
  markAllAsTargets();
  return "ALL";
}

std::string Battle::targetAny_() {
  markAllAsTargets();
  return "ANY";
}

// Null for "ANY", "ALL" and whatever else names no single battler.
PartyBattler* Battle::battlerNamed(const Any& aim) const {
  return aim.isNumber() ? party[aim.to<lua_Integer>()] : aim.object<PartyBattler>();
}

script::Any Battle::target_(Any aim) {
  PartyBattler* battler = battlerNamed(aim);
  // A battler who can't be targeted isn't refused: the aim widens to "ANY", with everybody
  // targetable marked.
  if (!battler || !battler->canTarget()) return targetAny();
  battler->targeted = true;
  return battler;
}

script::Any Battle::getPartyFromTarget_(Any aim) {
  if (aim.isNumber()) return Array<Any>{battlerNamed(aim)};
  if (aim.object<Object>()) return Array<Any>{aim};
  if (!aim.isText()) return {};
  // This draw is from the whole party, not from targetable(), and marks nobody.
  if (aim == "ANY") return Array<Any>{utils::anyOneOf(party.copy())};
  if (aim == "ALL") return Any::of(party.copy());
  // Any other text is taken for a member's id, in small letters. If no battler has it, the answer
  // is none instead of an empty list.
  PartyBattler* battler = getPartyBattler(smallLetters(aim.to<std::string>()));
  return battler ? Array<Any>{battler} : Any();
}

// Who takes a hit that was meant for anybody: the weak get further draws.
script::Any Battle::pickVictim() {
  Any picked = randomTargetOld();
  // One call gives at most one new draw, and its result stands even if it names the same battler.
  // "ALL" is no battler and passes through.
  const auto pickAgainIf = [&](auto&& is_spared) {
    if (auto* battler = picked.object<PartyBattler>(); battler && is_spared(*battler)) picked = randomTargetOld();
  };
  const bool all_unhurt = std::ranges::all_of(party.copy(), [](PartyBattler* one) { return healthShare(*one) == 1; });
  const auto is_weak = [&](PartyBattler& battler) { return healthShare(battler) < (all_unhurt ? 0.5 : 0); };
  pickAgainIf(is_weak);
  pickAgainIf(is_weak);
  // party[1] is the leader. At 30 of 100 health their share is 0.3, below 0.35, so they get one
  // more draw; at 35 of 100 the hit stays with them.
  pickAgainIf([&](PartyBattler& one) { return &one == party[1] && healthShare(one) < spared_leader_share; });
  if (auto* battler = picked.object<PartyBattler>()) {
    battler->should_darken = false;
    battler->targeted = true;
  }
  return picked;
}

script::Any Battle::hurt_(double amount, bool exact, Any aim) {
  // Settles the aim before anybody is hurt. A named battler without health is replaced by a new
  // draw, which may answer "ALL" and so lead to the last branch.
  if (!aim || aim == "ANY")
    aim = pickVictim();
  else if (PartyBattler* meant = battlerNamed(aim); meant && meant->chara->getHealth() <= 0)
    aim = randomTargetOld();

  if (PartyBattler* battler = battlerNamed(aim)) {
    battler->hurt(amount, exact);
    return Array<Any>{battler};
  }
  if (aim != "ALL") return {};
  Assets->playSound("hurt");
  // Taken before the first blow, so the answer still lists those whom this very hit brings down.
  const std::vector<PartyBattler*> standing = getActiveParty();
  for (PartyBattler* battler : standing)
    battler->hurt(amount, exact, std::optional<Color>(), PartyBattler::HurtOptions().all(true));
  return Any::of(standing);
}

void Battle::shakeCamera_(Number across, Number down, Number friction) { camera->shake(across, down, friction); }
