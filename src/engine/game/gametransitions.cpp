// From the overworld into a battle, a shop, the game over or a legend, and from one world into the other.
#include "engine/assets/music.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/common/data/lightinventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/gameover.hpp"
#include "engine/game/legend/legend.hpp"
#include "engine/game/shop/shop.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/stage.hpp"

using script::Any;

// --- the two worlds

// Set while the player owns the phone, but the key items had no room for it when the party came back.
static constexpr const char* phone_waits_flag = "cell_phone_waiting";

std::vector<Inventory*> GameState::pockets() const {
  std::vector<Inventory*> all{inventory, light_inventory, dark_inventory};
  std::erase(all, nullptr);
  return all;
}

void GameState::setLight_(bool next) {
  const bool crosses = started && next != light;
  light = next;
  if (!crosses) return;
  settleInventories();
  light ? convertToLight() : convertToDark();
}

void GameState::convertMembers(bool to_light) {
  party_data.get().each([&](const Any&, const Any& entry) {
    PartyMember& member = entry.need<PartyMember>();
    to_light ? member.convertToLight() : member.convertToDark();
  });
}

// The phone isn't converted: the light world's menu has an entry for it instead.
void GameState::convertToLight_() {
  auto* const dark = script::castTo<DarkInventory>(inventory);
  if (!dark) script::fail("only a dark inventory can be converted to the light world");
  Item* const phone = dark->getItemByID(phone_item);
  setFlag(phone_flag, phone || getFlag(phone_waits_flag));
  if (getFlag(phone_waits_flag)) setFlag(phone_waits_flag, Any());
  if (phone) dark->removeItem(phone);

  inventory = dark->convertToLight();
  convertMembers(true);
}

void GameState::convertToDark_() {
  auto* const left = script::castTo<LightInventory>(inventory);
  if (!left) script::fail("only a light inventory can be converted to the dark world");
  inventory = left->convertToDark();
  convertMembers(false);
  if (getFlag(phone_flag) && !inventory->addItemTo("key_items", 1, phone_item)) setFlag(phone_waits_flag, true);
}

// An item of the overworld's menu may have led to what begins now. Nobody wants to come back into that menu.
void GameState::putMenuAway() {
  if (world) world->putMenuAway();
}

// --- battles and shops

void GameState::encounter_(Any encounter, Any transition, Any enemy, Any context) {
  if (battle) script::fail("Attempt to enter battle while already in battle");
  Battle::State first_state = transition.absent() || transition ? Battle::State::TRANSITION : Battle::State::INTRO;
  if (transition.isText()) first_state = transition.to<Battle::State>();

  if (!enemy)
    encounter_enemies.clear();
  else
    encounter_enemies = enemy.object<Object>() ? Array<Any>{enemy} : enemy.to<Array<Any>>("the enemy");

  putMenuAway();
  if (shop) shop->active = false;  // it waits
  state = State::BATTLE;
  Battle* begun = nullptr;
  try {
    battle = begun = script::make<Battle>();
    if (context) begun->encounter_context = context;
    begun->postInit(first_state, encounter);
    // A script may have ended it already, and begun another.
    if (battle == begun) stage->addChild(*begun);
  } catch (...) {  // the party stays where it was
    if (begun && battle == begun)
      begun->callOff();
    else if (!battle)
      settleState();
    throw;
  }
}

void GameState::setupShop_(Any wanted) {
  if (shop) script::fail("Attempt to enter shop while already in shop");
  if (wanted.isText()) wanted = Registry->createShop(wanted);
  if (!wanted) script::fail("Attempt to enter shop with nil shop");
  shop = &wanted.need<Shop>();
  try {
    shop->postInit();
  } catch (...) {  // nobody has entered it
    shop = nullptr;
    throw;
  }
}

void GameState::enterShop_(Any wanted, Any options) {
  if (shop) {  // the party isn't going anywhere yet
    if (!options && shop->leave_options && shop->leave_options->saysAnything()) options = shop->leave_options;
    shop->leave_options = LeaveOptions();
    shop->leaveImmediate();
  }
  setupShop(wanted);
  Shop& entered = *shop;
  if (options) entered.leave_options = options;
  if (battle) battle->active = false;  // it waits
  if (battle && entered.shop_music) battle->music->pause();
  if (world && entered.shop_music) world->music->stop();
  putMenuAway();
  state = State::SHOP;
  stage->addChild(entered);
  entered.onEnter();
}

// --- the game over and legends

// The fields keep what is removed here until the next load, so no battle can begin before that.
void GameState::gameOver_(Number x, Number y) {
  if (state == State::EXIT) return;  // the player has just left
  Vantora->hideBorder(0);
  state = State::GAMEOVER;
  for (const Scene& scene : scenes())
    if (scene.object) scene.object->remove();
  fader->stop();  // a door that was fading would still open
  gameover = script::make<GameOver>(x.value_or(0), y.value_or(0));
  stage->addChild(*gameover);
}

Fader& GameState::activeFader() { return world->active ? *world->fader : *fader; }

void GameState::fadeIntoLegend_(Any cutscene, Any legend_options, Any fade_options) {
  if (!cutscene) script::fail("Attempt to start nil cutscene");  // once it is dark, no line of the mod runs
  auto fade = fade_options.to<std::optional<Fader::Options>>("the fade's options").value_or(Fader::Options());
  if (!fade.speed()) fade.speed(2);
  if (!fade.music()) fade.music(true);
  putMenuAway();
  lock_movement = enters_legend = true;
  Fader* cover = world->fader;
  if (!world->active) {  // it stands still beneath a shop or a battle, and the game's is there for doors
    cover = script::make<Fader>();
    cover->layer = fader->layer;
    stage->addChild(*cover);
  }
  // It stays black behind the legend, which may have no pictures.
  const auto begin = [this](Any cutscene, Any options, Fader& cover) {
    const bool is_extra = &cover != world->fader;
    if (is_extra) cover.remove();
    startLegend(cutscene, options);
    if (!is_extra || !legend) return;
    cover.layer = legend->layers->background() - 1;
    legend->addChild(cover);
  };
  cover->fadeOut(closure(begin, cutscene, legend_options ? legend_options : Any::table(), *cover), fade);
  cover->secure();
}

void GameState::startLegend_(Any cutscene, Any options) {
  if (legend) legend->remove();
  putMenuAway();
  enters_legend = false;
  state = State::LEGEND;
  legend = script::make<Legend>(cutscene, options);
  try {
    stage->addChild(*legend);
  } catch (...) {  // its script has failed at once
    legend->music->remove();
    legend->onFinish();
    throw;
  }
}
