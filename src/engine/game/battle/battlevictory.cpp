// What a won battle pays, and says.
#include "engine/assets/assets.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/tensionbar.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "utils/texts.hpp"

namespace {

// At full tension of 100 in chapter 2, payRewards adds floor(100 * 0.25) * 2 = 50.
constexpr double money_for_tension = 2.5 / 10;  // and for each chapter

std::string moneyText(double amount) {
  return utils::numberText(amount) + " " + game().getConfig("darkCurrencyShort").as(std::string());
}

}  // namespace

// Rewards come before the text, which quotes them, and the text before the closure, which binds
// it. The hooks on that path may end the battle, so isRunning() is asked again before anything is
// shown.
void Battle::enterVictory() {
  over = true;
  resetAttackers();  // of an attack that a script cut short
  current_selecting = 0;
  if (tension_bar) tension_bar->hide();
  for (PartyBattler* battler : party) celebrate(*battler);
  // The exchange marks the battle as paid on every entry. A first entry pays; a later one does so
  // only if isEmptied() is false, and otherwise keeps the earlier text.
  if (!std::exchange(paid_, true) || !isEmptied()) {  // else a script has fought on against nobody
    payRewards();
    victory_text_ = victoryText();
  }

  const auto end = [this](Any text) {
    if (encounter->no_end_message) return leave();
    const auto read = [this] {
      leave();
      return true;
    };
    battleText(text, closure(read));
  };
  if (isRunning()) onceFree(closure(end, victory_text_.get()));
}

// May be called repeatedly: once the transition out has begun it does nothing, so onBattleEnd
// isn't run twice. The state is set before the hook for the same reason.
void Battle::leave() {
  if (state == State::TRANSITIONOUT || !isRunning()) return;
  setState(State::TRANSITIONOUT);
  encounter->onBattleEnd();
}

void Battle::celebrate(PartyBattler& battler) {
  PartyMember& chara = *battler.chara;
  battler.setSleeping(false);
  battler.defending = false;
  battler.action = nullptr;
  chara.resetBuffs();
  helpUp(battler);
  battler.setAnimation("battle/victory");
  if (ActionBox* box = boxOf(battler)) box->resetHeadIcon();
}

// Leaves anyone above 0 health alone. For the others autoHealAmount replaces the health, however
// far below 0 it was.
void Battle::helpUp(PartyBattler& battler) {
  PartyMember& chara = *battler.chara;
  if (chara.getHealth() > 0) return;
  battler.revive();
  chara.setHealth(chara.autoHealAmount());
}

void Battle::payRewards() {
  money += std::floor(game().getTension() * money_for_tension) * game().chapter;
  // Bonuses compound in party order and are rounded down after each item: two items of 5% turn 101
  // into 106, then 111. An item without an answer changes nothing.
  for (PartyBattler* battler : party)
    for (Item* item : battler->chara->getEquipment())
      if (item) money = std::floor(item->applyMoneyBonus(money).value_or(money));
  money = std::floor(money);
  if (const Any own = encounter->getVictoryMoney(money)) money = own.to<double>("the answer of getVictoryMoney");
  if (const Any own = encounter->getVictoryXP(xp)) xp = own.to<double>("the answer of getVictoryXP");
  if (!isRunning()) return;  // a hook has left it, and that pays nothing
  // A negative prize can empty the purse but not overdraw it: 30 with a prize of -50 gives 0.
  game().money = std::max(game().money + money, 0.0);
  game().xp += xp;
}

script::Any Battle::victoryText() {
  Any text = "* 你赢了!\n* 你获得了" + utils::numberText(xp) + " EXP 与" + moneyText(money) + "。";
  // This levels the party up at once, so a text from getVictoryText replaces only the words, not
  // the growth.
  if (used_violence && game().getConfig("growStronger")) text = growStronger();
  const Any own = encounter->getVictoryText(text, money, xp);
  return own ? own : text;
}

// Levels the party up, with those who keep pace from afar. Answers the victory text.
std::string Battle::growStronger() {
  PartyBattler* named = getPartyBattler(game().getConfig("growStrongerChara"));
  const std::string name = named ? named->chara->getName() : "You";

  std::vector<PartyMember*> growing;
  // Skips unknown members and those already listed, so nobody grows twice for one battle.
  const auto include = [&](PartyMember* chara) {
    if (chara && !std::ranges::count(growing, chara)) growing.push_back(chara);
  };
  for (PartyBattler* battler : party) {
    include(battler->chara);
    for (const Any& id : battler->chara->getStrongerAbsent().as(Array<Any>())) include(game().getPartyMember(id));
  }
  // The count rises for each member, not each battle: from 4, three members receive 5, 6 and 7.
  for (PartyMember* chara : growing) chara->onLevelUp(++game().level_up_count);

  Assets->playSound("dtrans_lw", 0.7, 2);
  return "* You won!\n* Got " + moneyText(money) + ".\n* " + name + " became stronger.";
}
