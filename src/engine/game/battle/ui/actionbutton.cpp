/*
 * Turns a press on a command into a battle state, a finished action or a menu, and draws the
 * button with its pulse. select_ lets the encounter and then the event take the press over before
 * the built-in types are tried. The magic and item menus are rebuilt from the member's spells and
 * the inventory on each opening, and each entry carries a callback that records the choice in the
 * battle before the target is asked for. The same test for tired enemies colours spells in the
 * menu and makes the magic button pulse.
 */
#include "engine/game/battle/ui/actionbutton.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battlerules.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/ui/actionbox.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/spell.hpp"
#include "engine/game/game.hpp"

using script::Any;

namespace {

constexpr Color spell_for_the_tired{0, 178 / 255.0, 1};

bool anyEnemy(bool (*holds)(const EnemyBattler& enemy)) {
  return std::ranges::any_of(game().battle->getActiveEnemies(), [holds](EnemyBattler* one) { return holds(*one); });
}

bool anyEnemyIsTired() {
  return anyEnemy([](const EnemyBattler& enemy) { return enemy.tired; });
}

std::vector<Spell*> spellsOf(PartyMember& member) {
  std::vector<Spell*> spells;
  for (const Any& spell : member.getSpells().to<script::Array<Any>>("the answer of getSpells"))
    spells.push_back(&spell.need<Spell>());
  return spells;
}

// A spell or an item was chosen: asks whom it is for, or commits it where that is clear.
void aimMenuItem(Battle::Reason reason, const std::optional<std::string>& target, const script::Table& entry) {
  // With no target or "none" the action is committed at once without one, and "party" and
  // "enemies" commit it with the whole list. "ally" and "enemy" first need a pick, so they switch
  // the state, which gets the reason but not the entry; the callers have therefore stored the
  // entry in the battle beforehand. Any other word changes nothing here.
  Battle& battle = *game().battle;
  const std::string action = reason == Battle::Reason::SPELL ? "SPELL" : "ITEM";
  if (!target || target == "none")
    battle.pushAction(action, Any(), entry);
  else if (target == "ally")
    battle.setState(Battle::State::PARTYSELECT, reason);
  else if (target == "enemy")
    battle.setState(Battle::State::ENEMYSELECT, reason);
  else if (target == "party")
    battle.pushAction(action, Any::of(battle.party), entry);
  else if (target == "enemies")
    battle.pushAction(action, Any::of(battle.getActiveEnemies()), entry);
}

void offerXAction(BattleMenuItem entry, ChosenXAction xaction) {
  const auto choose = [](ChosenXAction xaction) {
    // Stored before the state changes, because setState is told nothing about which X-Action was
    // picked.
    game().battle->selected_xaction = xaction;
    game().battle->setState(Battle::State::XACTENEMYSELECT, Battle::Reason::SPELL);
  };
  // The cost is copied from the entry, so the price shown in the menu and the one kept in the
  // chosen action can't differ.
  xaction.target("xact").party({}).tp(entry.tp());
  game().battle->addMenuItem(entry.data(xaction).callback(script::closure(choose, xaction)));
}

}  // namespace

void ActionButton::init_(std::string command, PartyBattler* of, Number x, Number y) {
  BASE(Object, init)(x, y);
  type = command;
  battler = of;
  const std::string picture = "ui/battle/btn/" + type;
  texture = Assets->getTexture(picture);
  // The plain picture is required, since the size and origin below are taken from it. The other
  // two may be missing, and draw_ checks for them.
  if (!texture) script::fail("an action button of the type \"" + type + "\" needs the sprite " + picture);
  hovered_texture = Assets->getTexture(picture + "_h");
  special_texture = Assets->getTexture(picture + "_a");
  width = texture->getWidth();
  height = texture->getHeight();
  setOriginExact(width / 2, 13);
}

void ActionButton::select_() {
  // The encounter is asked before the event, and a true answer from either ends the press here.
  // That is how a type unknown to the chain below gets its effect.
  if (game().battle->encounter->onActionSelect(battler, this)) return;
  if (callEvent("onActionSelect", battler, this).first()) return;

  Battle& battle = *game().battle;
  if (type == "fight")
    battle.setState(Battle::State::ENEMYSELECT, Battle::Reason::ATTACK);
  else if (type == "act")
    battle.setState(Battle::State::ENEMYSELECT, Battle::Reason::ACT);
  else if (type == "magic")
    openMagicMenu();
  else if (type == "item")
    openItemMenu();
  else if (type == "spare")
    battle.setState(Battle::State::ENEMYSELECT, Battle::Reason::SPARE);
  else if (type == "defend")
    battle.pushAction("DEFEND", Any(), Table(BattleChoice().tp(-tension_for_defending)));
}

// --- the menus. One without an entry doesn't open.

void ActionButton::openMagicMenu() {
  Battle& battle = *game().battle;
  // The battle has one list for both menus, so what the last one left must go first. X-Actions are
  // added before spells and thus come first.
  battle.clearMenuItems();
  listXActions();
  listSpells();
  if (!battle.menu_items.empty()) battle.setState(Battle::State::MENUSELECT, Battle::Reason::SPELL);
}

void ActionButton::listXActions() {
  Battle& battle = *game().battle;
  PartyMember& member = *battler->chara;
  if (battle.encounter->default_xactions && member.hasXAct()) {
    // Id 0 marks the default X-Action; registered ones count from 1. Its entry shows the member's
    // name for it, while the action itself is named by the first enemy, if that place is filled.
    ChosenXAction xaction = ChosenXAction().isDefault(true).id(0);
    if (EnemyBattler* first = battle.enemies[1]) xaction.name(first->getXAction(battler));
    const std::string name = member.getXActName().value_or("X-Action");
    offerXAction(BattleMenuItem().name(name).tp(0).color(member.getXActColor()), xaction);
  }

  int position = 0;
  for (const RegisteredXAction& known : battle.xactions) {
    // Counted before the filter, so the id is the place in the battle's whole list. If only the
    // third registered X-Action belongs to this member, its id is 3, not 1.
    ++position;
    if (known.party() != member.id) continue;
    BattleMenuItem entry = BattleMenuItem().name(known.name()).tp(known.tp()).color(known.color());
    offerXAction(entry.description(known.description().value_or("")),
                 ChosenXAction().isDefault(false).id(position).name(known.name()));
  }
}

void ActionButton::listSpells() {
  const auto choose = [](Spell& spell, BattleMenuItem entry) {
    game().battle->selected_spell = entry;
    aimMenuItem(Battle::Reason::SPELL, spell.target, entry);
  };
  PartyMember* member = battler->chara;
  for (Spell* spell : spellsOf(*battler->chara)) {
    // Content gives a spell a `color` and a `party` where it wants them.
    const bool recommended = spell->hasTag("spare_tired") && anyEnemyIsTired();
    BattleMenuItem entry;
    entry.name(spell->getName()).description(spell->getBattleDescription().value_or(""));
    entry.tp(spell->getTPCost(member)).unusable(!spell->isUsable(member));
    entry.color(recommended ? spell_for_the_tired : Any(spell)["color"].as<Color>(Color()));
    entry.set("party", Any(spell)["party"]);
    // The closure binds the spell; the entry is the argument left for the menu to pass when it is
    // picked.
    game().battle->addMenuItem(entry.data(spell).callback(closure(choose, spell)));
  }
}

void ActionButton::openItemMenu() {
  const auto choose = [](Item& item, BattleMenuItem entry) {
    game().battle->selected_item = entry;
    aimMenuItem(Battle::Reason::ITEM, item.target, entry);
  };
  Battle& battle = *game().battle;
  battle.clearMenuItems();
  const Any storage = game().inventory->getStorage("items");
  // A storage that can't be read as a list counts as an empty one, and then the menu stays closed.
  for (const Any& stored : storage.as(std::vector<Any>())) {
    Item& item = stored.need<Item>();
    BattleMenuItem entry;
    entry.name(item.getName()).description(item.getBattleDescription().value_or(""));
    // An item that can't be used is still listed, marked unusable, so a bag of nothing else does
    // open the menu. A light item must also act in battle, whatever its usable_in says.
    const bool usable = item.usable_in == "all" || item.usable_in == "battle";
    entry.unusable(!usable || (item.light && !item.actsInBattle()));
    battle.addMenuItem(entry.data(&item).callback(closure(choose, item)));
  }
  if (!battle.menu_items.empty()) battle.setState(Battle::State::MENUSELECT, Battle::Reason::ITEM);
}

// --- how it shows

bool ActionButton::hasSpecial_() {
  if (type == "spare")
    return anyEnemy([](const EnemyBattler& enemy) { return enemy.mercy >= EnemyBattler::full_mercy; });
  // Tired enemies are looked for first, which spares asking for the spells when there are none.
  // After that, one tagged spell that is usable and costs no more than the present tension is
  // enough.
  if (type != "magic" || !anyEnemyIsTired()) return false;
  PartyMember* member = battler->chara;
  return std::ranges::any_of(spellsOf(*battler->chara), [member](Spell* spell) {
    return spell->hasTag("spare_tired") && spell->isUsable(member) && spell->getTPCost(member) <= game().getTension();
  });
}

void ActionButton::draw_() {
  const bool highlighted = selectable && hovered;
  Draw->draw(highlighted && hovered_texture ? hovered_texture : texture);
  // A highlighted button doesn't pulse, and hasSpecial is asked last because it runs through
  // enemies and spells on every draw.
  if (!highlighted && selectable && special_texture && hasSpecial()) {
    // The sine swings the factor between 0 and 0.8, so the overlay vanishes completely at the low
    // point of each pulse.
    Draw->setColor(getDrawColor().faded(0.4 + 0.4 * std::sin(5 * Vantora->getTime())));
    Draw->draw(special_texture);
  }
  BASE(Object, draw)();
}

SCRIPT_CLASS(ActionButton, Object) {}
