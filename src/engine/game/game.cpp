/*
 * Runs the game while a mod is played: it sets the state up and clears it, and passes ticks,
 * frames and keys on to the scenes. Entering calls the mod's init, then loads, then calls
 * postInit; after that, update drives the stage and settles the inventories once the stage is
 * done. The scenes are gathered in one list, from which the owner of the keys and the covered
 * input are worked out. The state EXIT leaves update with nothing but the closing fade.
 */
#include "engine/game/game.hpp"

#include <ctime>

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/events.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/common/data/darkinventory.hpp"
#include "engine/game/common/data/lightinventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/recruit.hpp"
#include "engine/game/gameover.hpp"
#include "engine/game/legend/legend.hpp"
#include "engine/game/saverecord.hpp"
#include "engine/game/shop/shop.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/stage.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"
#include "utils/utility.hpp"

using script::Any;

// Stops with a script error where the global Game is no GameState, so callers get a reference and
// need no null check. Call it only while a game runs.
GameState& game() {
  GameState* running = Any::global("Game").object<GameState>();
  if (!running) script::fail("there is no Game here");
  return *running;
}

template <class Scene>
static MusicHandler* musicOf(const script::Ref<Scene>& scene) {
  if (!scene) return nullptr;
  return scene->music;
}

// --- entering and leaving

void GameState::init_() {
  flags = Any::table();
  party_data = Any::table();
  recruits_data = Any::table();
  border = "simple";
}

void GameState::clear_() {
  // The music goes first, while the scenes can still be reached through their fields.
  for (const Scene& scene : scenes())
    if (scene.music) scene.music->remove();
  if (Stage* old = stage) old->children.each([old](Object* object) { old->removeFromStage(*object); });
  if (music) music->stop();

  // An update that is under way finds the stage null and then skips its check for an empty game.
  stage = nullptr;
  world = nullptr;
  battle = nullptr;
  shop = nullptr;
  gameover = nullptr;
  legend = nullptr;
  inventory = nullptr;
  quick_save = nullptr;
  lock_movement = enters_legend = leaves_legend = key_repeat = started = false;
  border = "simple";
}

// Loading gives the game all its values, also those of a new game.
static void warnOfLostValue(const std::string& what) {
  const Any mod = Any::global("Mod");
  std::string line = script::lineOfMethod(mod, "init");
  mod["libs"].each([&](const Any&, const Any& library) {
    if (line.empty()) line = script::lineOfMethod(library, "init");
  });
  warnOfContent(line + what + " that init sets is lost" + advice::afterLoading());
}

// What the mod sets there is lost, and its author wonders.
static void callInit(GameState& game) {
  // Taken before the event, because init writes into the very table that is compared afterwards.
  const Any flags = utils::call<Any>("copy", game.flags);
  const double money = game.money;
  callEvent("init");
  if (game.money != money) warnOfLostValue("the money");
  game.flags.get().each([&](const Any& flag, const Any& value) {
    if (!(flags[flag] == value)) warnOfLostValue("the flag \"" + flag.as<std::string>("") + '"');
  });
}

void GameState::enter_(Any previous, Any save, Any name, Any fade) {
  previous_state = previous;
  if (music) music->remove();
  music = newMusic();
  quick_save = nullptr;
  callInit(*this);
  lock_movement = false;

  // An absent fade counts as yes; only an explicit false or nil turns it off.
  const bool fade_in = fade.absent() || fade;
  if (save.isTable())
    load(save, name.to<std::optional<int>>("the slot"), fade_in);
  else if (save)
    Vantora->loadGame(save, Any(fade_in));
  else
    load(Any(), std::optional<int>(), fade_in);
  // Beside a save record, name held the slot and was used above; otherwise it is the file's name.
  if (name && !save.isTable()) save_name = name.to<std::string>("the file's name");
  started = true;

  Any::setGlobal("DISCORD_RPC_PRESENCE", Any::table());
  callEvent("postInit", is_new_file);
  bool told = false;
  // A single entry, set by the mod during init, the load or postInit, is enough to keep the
  // default presence away.
  if (const Any presence = Vantora->getPresence()) presence.each([&](const Any&, const Any&) { told = true; });
  if (!told) tellPresence();
}

// What the player's friends see of the game, where the mod has set nothing itself.
void GameState::tellPresence() {
  const auto ask = [](const char* event, const Any& otherwise) {
    // An event that answers nothing, or false, gets the default.
    const Any answer = callEvent(event).first();
    return answer ? answer : otherwise;
  };
  const Any presence = Any::table();
  presence.set("state", ask("getPresenceState", "Playing " + Vantora->getModOption("name").as<std::string>("a mod")));
  presence.set("details", ask("getPresenceDetails", {}));
  presence.set("largeImageKey", ask("getPresenceImage", "logo"));
  presence.set("largeImageText", "Vantora v" + Any::global("tostring").call<std::string>(Vantora->field("Version")));
  // Counts back from now by the time played: after 3600 seconds of play the start lies an hour
  // ago, so the time shown includes earlier sessions.
  presence.set("startTimestamp", std::floor(double(std::time(nullptr)) - playtime));
  presence.set("instance", 0);
  Vantora->setPresence(presence);
}

void GameState::leave_() {
  clear();
  quick_save = nullptr;
}

// The fade begins before the state changes, so that it takes the music of the state that is left.
void GameState::returnToMenu_() {
  constexpr double fade_time = 0.5;
  fader->fadeOut(closure([] { Vantora->returnToMenu(); }), Fader::Options().speed(fade_time).music(10.0 / 30));
  fader->secure();
  Vantora->hideBorder(fade_time);
  // From here on update runs only the fader, and no scene gets keys any more.
  state = State::EXIT;
}

// --- the border and the music

Any GameState::borderId(const Any& border) { return border.isTable() ? border["id"] : border; }

// A border without a picture may be one that the mod draws itself.
static void warnOfMisspeltBorder(const std::string& id) {
  constexpr std::string_view folder = "borders/";
  if (id.empty() || id == "none" || Any::of(Registry)["borders"][id] || Assets->getTexture(std::string(folder) + id))
    return;
  // A copy, since the names of pictures are added to it and must not turn up as registered
  // borders.
  const Any known = utils::call<Any>("copy", Any::of(Registry)["borders"]);
  Any::of(Assets)["data"]["texture"].each([&](const Any& texture, const Any&) {
    const auto name = texture.as<std::string>("");
    // The folder is cut off, so "borders/simple" is known as "simple", the form in which ids are
    // given.
    if (name.starts_with(folder)) known.set(name.substr(folder.size()), true);
  });
  if (!utils::ifMisspelt(id, known).empty())
    warnOfName("There is no border \"" + id + "\", neither in scripts/borders nor in assets/sprites/borders", id,
               known);
}

void GameState::setBorder_(Any next, double time) {
  // Zero switches at once, and a positive time blends, but only towards a border with another id.
  // A negative time starts neither and just sets the field.
  if (time == 0)
    Vantora->showBorder(0);
  else if (time > 0 && borderId(next) != borderId(Vantora->getBorder()))
    Vantora->transitionBorder(time);
  if (next.isText()) warnOfMisspeltBorder(next.to<std::string>());
  border = next.isText() ? Registry->createBorder(next) : next;
}

// Begins with the world's music and lets each later child of the stage replace it, so the last one
// with music of its own wins. A battle whose encounter has none leaves the earlier choice
// standing.
MusicHandler* GameState::soundingMusic() {
  MusicHandler* sounding = musicOf(world);
  stage->children.each([&](Object* child) {
    // A child may still be in the list after it has lost its parent; it no longer counts.
    if (child->parent != stage) return;
    if (child == battle && battle->encounter->music) sounding = battle->music;
    if (child == shop && shop->shop_music) sounding = shop->music;
    if (child == legend && legend->music->source) sounding = legend->music;
  });
  return sounding;
}

// --- the state

std::array<GameState::Scene, 5> GameState::scenes() const {
  const auto scene = []<class T>(State state, const Ref<T>& object) { return Scene{state, object, musicOf(object)}; };
  return {scene(State::BATTLE, battle), scene(State::OVERWORLD, world), scene(State::SHOP, shop),
          scene(State::GAMEOVER, gameover), scene(State::LEGEND, legend)};
}

// A state without a scene of its own, such as EXIT or one from a mod, gets a null object and the
// game's own music.
GameState::Scene GameState::sceneWithKeys() const {
  for (const Scene& scene : scenes())
    if (scene.state == state) return scene;
  return {state, nullptr, music};
}

GameState::State GameState::stateOnTop() {
  State top = State::OVERWORLD;  // it is beneath the others, whatever layer a mod gives it
  // Later children lie above earlier ones, so the last match stays. With a battle and then a shop
  // on the stage, the answer is SHOP.
  stage->children.each([&](Object* child) {
    for (const Scene& scene : scenes())
      if (child == scene.object && child != world && child->parent == stage) top = scene.state;
  });
  return top;
}

void GameState::settleState() {
  // These two are final: a battle or shop that ends meanwhile must not give the keys back to what
  // lies below.
  if (state == State::GAMEOVER || state == State::EXIT) return;
  state = stateOnTop();
  // It may have been inactive beneath another scene, and has to run again now that it is on top.
  if (state == State::BATTLE) battle->active = true;
  if (state == State::SHOP) shop->active = true;
}

// --- every tick

// The other scenes are behind the one with the keys, except for the map that shows around a battle. So may be the
// overworld's menu, which then hears nothing, whoever wrote it: it would act on what is meant for the others.
static Input::Covered coveredIn(const GameState& game) {
  World* const world = game.world;
  const Object* const front = game.sceneWithKeys().object;
  const bool over_world = front && front != world;
  Input::Covered covered;
  // With a battle in front, the world stays uncovered; with a shop in front of both, world and
  // battle are covered.
  for (const GameState::Scene& scene : game.scenes())
    if (over_world && scene.object != front && !(scene.object == world && front == game.battle))
      covered.emplace_back(scene.object, Input::Sight::for_scripts);
  if (world && world->menu && (over_world || world->isMenuCovered()))
    covered.emplace_back(world->menu, Input::Sight::nothing);
  return covered;
}

void GameState::update_() {
  // Comes before everything else, so that neither events nor the stage run during the closing
  // fade.
  if (state == State::EXIT) return updateExit();
  if (!started) startLate();
  // A mod that answers true takes over the whole tick: playtime, stage and postUpdate are skipped
  // too.
  if (callEvent("preUpdate", *DT).first()) return;

  const bool hidden = (shop && shop->parent) || (battle && battle->parent && battle->isWorldHidden());
  // Set anew each tick, so the world comes back by itself once the shop or battle has gone.
  if (world) world->active = world->visible = !hidden;
  playtime += DT;
  {
    // Both settings are meant for the stage's update alone, which is why they sit in a block of
    // their own.
    const Meanwhile in_the_back(Input->covered, coveredIn(*this));
    const Meanwhile developers_first(Input->sight,
                                     Vantora->developersHoldKeys() ? Input::Sight::nothing : Input->sight);
    if (stage) stage->update();
  }
  if (leaves_legend) updateReturnFromLegend();
  if (stage) leaveIfEmpty();  // without one, the game was left just now
  callEvent("postUpdate", *DT);
  // Comes last, so that positions in an item list don't shift while the tick's own code may still
  // be using them.
  settleInventories((battle && battle->hasCutscene()) || (world && world->hasCutscene()));
}

void GameState::settleInventories(bool in_scene) {
  // Loops over a copy, so that settling may change the list. During a scene the entries stay, and
  // each tick visits them again until it is over.
  for (Inventory* inventory : with_gaps.copy()) inventory->settle(in_scene);
  if (!in_scene) with_gaps.clear();
}

// The fade leads to the menu. Where another one took its place, nothing else would.
void GameState::updateExit() {
  // While a fade runs, it is the fader that brings the menu, through the closure given to it in
  // returnToMenu.
  if (fader->state != Fader::State::NONE) return fader->update();
  Vantora->returnToMenu();
}

void GameState::updateReturnFromLegend() {
  if (activeFader().state != Fader::State::NONE) return;
  leaves_legend = false;
  // Goes through unlockMovement instead of clearing the lock, since a cutscene may be holding the
  // player by now.
  unlockMovement();
}

void GameState::unlockMovement() {
  // Needs a world, as it asks it about cutscenes unless a legend is being entered.
  if (!enters_legend && !world->isInCutscene()) lock_movement = false;
}

// For mods that hold the game back by setting `started` to false.
void GameState::startLate() {
  started = true;
  lock_movement = false;
  if (!world) return;
  if (world->player) world->player->visible = true;
  for (Follower* follower : world->followers) follower->visible = true;
}

void GameState::leaveIfEmpty() {
  // A world counts only with a map that has an id; an empty one is no place to play.
  if (shop || battle || (world && world->map && world->map->id)) {
    nothing_warn = false;
    return;
  }
  // Still set only if no tick since it was last raised has found anything to play, so a game that
  // merely ran out of scenes leaves without the warning.
  if (nothing_warn) warn("No map, shop nor encounter were loaded. Does mod.json name the first \"map\"?");
  leaveMod();
}

void GameState::leaveMod() {
  if (Vantora->getModOption("hardReset"))
    Vantora->quit("restart");
  else
    Vantora->returnToMenu();
}

// What a mod draws there may move everything, but not what comes after it.
static bool drawEvent(const char* name) {
  const SavedTransform saved;
  return bool(callEvent(name).first());
}

void GameState::draw_() {
  Graphics->clear(0, 0, 0, 1);
  // An answer of true replaces the frame: neither the stage nor postDraw follows, and only the
  // cleared screen lies beneath.
  if (drawEvent("preDraw")) return;
  if (stage) stage->draw();
  drawEvent("postDraw");
}

void GameState::onKeyPressed_(std::string key, bool is_repeat) {
  // Mods hear every press, held keys included, before the filter below, and keep it from the
  // scenes by answering true.
  if (callEvent("onKeyPressed", key, is_repeat).first()) return;
  if (is_repeat && !key_repeat) return;
  // The state and the object must both be there. A legend gets no keys here, and only the shop
  // learns whether a press is a repeat.
  if (state == State::BATTLE && battle)
    battle->onKeyPressed(key);
  else if (state == State::OVERWORLD && world)
    world->onKeyPressed(key);
  else if (state == State::SHOP && shop)
    shop->onKeyPressed(key, is_repeat);
  else if (state == State::GAMEOVER && gameover)
    gameover->onKeyPressed(key);
}

void GameState::onKeyReleased_(std::string key) { callEvent("onKeyReleased", key); }
void GameState::onWheelMoved_(double x, double y) { callEvent("onWheelMoved", x, y); }

SCRIPT_CLASS(GameState) {}
