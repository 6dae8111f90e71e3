/*
 * Leaves the text to Interactable and does the rest in onTextEnd: healing first, then the menu.
 * With text_once, later interactions call onTextEnd directly, so that both ways end alike. The
 * choice of the menu waits until then, so it follows the state of the game at that moment.
 */
#include "engine/game/world/events/savepoint.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/light/lightsavemenu.hpp"
#include "engine/game/world/ui/savemenu.hpp"
#include "engine/game/world/ui/simplesavemenu.hpp"
#include "engine/game/world/world.hpp"

void Savepoint::init_(Any at_x, Any at_y, Properties properties) {
  struct Options : Properties {
    PROPERTY(Text, marker)
    PROPERTY(std::optional<bool>, simple)
    PROPERTY(bool, text_once)
    PROPERTY(bool, heals, true)
  };
  BASE(Interactable, init)(at_x, at_y, Any(), properties);
  const Options options{properties};
  marker = options.marker();
  simple_menu = options.simple();
  text_once = options.text_once();
  heals = options.heals();

  solid = true;
  setOrigin(0.5, 0.5);
  setSprite("world/events/savepoint", 1.0 / 6);
  // With a height of 38, a quarter is 9.5: the box starts at 20 and is 18 high, which ends exactly
  // at 38.
  setHitbox(0, std::ceil(height / 4) * 2, width, std::floor(height / 4) * 2);  // the lower half, in even pixels
}

bool Savepoint::onInteract_(Object* player, Text facing) {
  Assets->playSound("power");
  if (text_once && used) {
    onTextEnd();
    return true;
  }
  if (text_once) used = true;
  BASE(Interactable, onInteract)(player, facing);
  return true;
}

void Savepoint::onTextEnd_() {
  // Without a world there is nothing to open the menu in, and nobody is healed either.
  if (!world) return;
  if (heals)
    game().party_data.get().each(
        [](const Any&, const Any& member) { member.need<PartyMember>().heal(HUGE_VAL, false); });
  world->openMenu(makeMenu());
}

Object* Savepoint::makeMenu() {
  // This comes before the property and the rule, so neither has a say when isLight holds.
  if (game().isLight()) return script::make<LightSaveMenu>(game().save_id, marker);
  if (simple_menu.value_or(bool(game().getConfig("smallSaveMenu"))))
    return script::make<SimpleSaveMenu>(game().save_id, marker);
  return script::make<SaveMenu>(marker);
}

SCRIPT_CLASS(Savepoint, Interactable) {}
