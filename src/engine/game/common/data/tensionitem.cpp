/*
 * Ties a tension gain to choosing the item: selecting gives it with a sound and a sparkle,
 * deselecting reverses it.
 */
#include "engine/game/common/data/tensionitem.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/game.hpp"
#include "script/answered.hpp"

using script::Any;

void TensionItem::onBattleSelect_(Any user, Any) {
  // What giveTension answers is kept, not the amount asked for, so undoing takes back that much,
  // or 0 if nothing was recorded.
  tension_given = game().giveTension(getTensionAmount());
  script::invoke(user, "flash");
  Sound& sound = script::answered(Assets->newSound("cardrive"), "newSound");
  sound.setPitch(1.4);
  sound.setVolume(0.8);
  sound.play();
  script::invoke(user, "sparkle", 1, 0.625, 0.25);
}

void TensionItem::onBattleDeselect_(Any, Any) { game().removeTension(tension_given.value_or(0)); }

bool TensionItem::onWorldUse_(Any) {
  const Any texts = Any::table();
  texts.append("* (You felt tense.)");
  texts.append("* (... try using it in battle.)");
  showText(texts);
  return false;
}

SCRIPT_CLASS(TensionItem, Item) {}
