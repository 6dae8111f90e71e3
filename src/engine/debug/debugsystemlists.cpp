// The debug menus that list what the running mod has: maps, battles, items, sounds...
#include <set>

#include "engine/assets/assets.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/legend/legend.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/camera.hpp"
#include "utils/paths.hpp"

using script::Any;

namespace {

// Keys that aren't text, such as the numbers of an array part, are left out.
std::vector<std::string> idsIn(const Any& table) {
  std::vector<std::string> ids;
  table.each([&](const Any& id, const Any&) {
    if (id.isText()) ids.push_back(id.to<std::string>());
  });
  return ids;
}

// `kind` is the name of a field of the registry, looked up as a script would.
std::vector<std::string> registeredIds(const char* kind) { return idsIn(Any(Registry)[kind]); }

// Callers check first that a cutscene is running. Both the world's and the game's fader are
// brought back, as the cutscene may have been stopped while either was dark.
void stopRunningCutscene() {
  script::invoke(&*game().world, "stopCutscene");  // as a script would: its answer is for a cutscene that stops itself
  game().world->fader->fadeIn();                   // which the cutscene can't do any more
  game().fader->fadeIn();
}

void teleportToMap(const std::string& id) {
  // The cutscene ends before the map changes, so that it doesn't go on with characters of the map
  // being left.
  if (game().world->cutscene) stopRunningCutscene();
  // Whatever locked the movement may not get to unlock it after the jump, and the player would
  // arrive unable to walk.
  game().lock_movement = false;
  game().world->loadMap(id, script::Rest{"spawn"});
}

// The first follower in the party's order takes the place of a player who leaves.
void dismissMember(PartyMember& member) {
  World& world = *game().world;
  // Null if the member is in the party without a character in the world; then only the party
  // changes.
  Character* leaving = world.getPartyCharacterInParty(&member);
  if (leaving && leaving == world.player) {
    for (PartyMember* other : game().party) {
      // The member is still in the party during this loop and has to be passed over, as are those
      // without a character. With A as the player, followed by B and C, dismissing A makes B the
      // player.
      Character* heir = other == &member ? nullptr : world.getPartyCharacterInParty(other);
      if (!heir) continue;
      heir->convertToPlayer();
      break;
    }
  }
  // After the heir has taken over, so that the world isn't left without a player while somebody
  // could be one. If nobody can, the player goes all the same, and `admitMember` deals with that.
  if (leaving) leaving->remove();
  game().removePartyMember(&member);
}

void admitMember(PartyMember& member, const std::string& id) {
  World& world = *game().world;
  game().addPartyMember(&member);
  // Someone who joins follows the player. If there is none, as after the last member was
  // dismissed, the newcomer becomes the player, in the place the camera looks at.
  if (world.player)
    world.spawnFollower(member.getActor(), World::FollowerOptions().party(id));
  else
    world.spawnPlayer(script::Rest{world.camera->x, world.camera->y, member.getActor(), id});
}

// The engine's, the mod's and its libraries'.
std::vector<std::string> borderFolders() {
  const std::string below = "assets/sprites/borders";
  std::vector<std::string> folders{below};
  const Any mod = Any::global("Mod");
  // Without a mod only the engine's own folder is searched.
  if (!mod) return folders;
  const auto add = [&](const Any& owner) { folders.push_back(owner["info"]["path"].to<std::string>() + "/" + below); };
  add(mod);
  if (const Any libraries = mod["libs"]) libraries.each([&](const Any&, const Any& library) { add(library); });
  return folders;
}

}  // namespace

void DebugSystem::registerSubMenus_() {
  // Each fill function registers its options under the same id as given here, by its text, so an
  // id has to be changed in both places. The first three are plain menus that keep the order of
  // registration; the others can be searched.
  registerList("engine_options", "Engine Options", closure([this] { registerEngineOptions(); }), MenuType::menu);
  registerList("engine_option_fps", "Target FPS", closure([this] { registerFrameRates(); }), MenuType::menu);
  registerList("fast_forward", "Fast Forward", closure([this] { registerSpeeds(); }), MenuType::menu);
  registerList("give_item", "Give Item", closure([this] { listItems(); }));
  registerList("select_map", "Select Map", closure([this] { listMaps(); }));
  registerList("encounter_select", "Encounter Select", closure([this] { listEncounters(); }));
  registerList("select_shop", "Enter Shop", closure([this] { listShops(); }));
  registerList("cutscene_select", "Cutscene Select", closure([this] { listCutscenes(); }));
  registerList("legend_select", "Legend Select", closure([this] { listLegends(); }));
  registerList("wave_select", "Wave Select", closure([this] { listWaves(); }));
  registerList("sound_test", "Sound Test", closure([this] { listSounds(); }));
  registerList("change_party", "Change Party", closure([this] { listMembers(); }));
  registerList("border_menu", "Border Test", closure([this] { listBorders(); }));
}

// Every load of a save refreshes the menus, and hardly anybody opens them: so a list is filled when its `options` are
// first read, by whomever.
void DebugSystem::registerList(const std::string& id, const std::string& title, const Function& fill, MenuType type) {
  // Serves as the menu's `__index`, which Lua asks only for keys the table lacks. For
  // "select_map", the first read of `options` comes here and runs `listMaps`; later reads find the
  // stored list and don't.
  const auto read = [](Function fill, Menu menu, Any key) -> Any {
    // Other absent keys have to stay absent, and must not fill the list.
    if (key != "options") return {};
    // The empty list has to be stored before `fill` runs: registering an option reads `options`,
    // which would otherwise lead back here without end.
    menu.options({});
    fill();
    return menu.options();
  };
  registerMenu(id, title, type);
  const Menu menu = menuNamed(id);
  if (!menu.options().empty()) return fill.call();  // a mod's registerMenu has put something there
  // Lua doesn't consult `__index` for a key that is present, so the empty list from the
  // registration has to go.
  menu.set("options", nullptr);
  Any::global("setmetatable").call(menu, script::table("__index", closure(read, fill)));
}

// An option that closes the menu, whether it could act or not.
void DebugSystem::registerJump(const std::string& menu, const std::string& name, const char* description,
                               const Function& jump) {
  const auto run = [this](Function jump) {
    jump();
    closeMenu();
  };
  registerOption(menu, name, description, closure(run, jump));
}

// --- places to go

void DebugSystem::listMaps() {
  // The id is bound to the callback as an argument, one closure for each map. The lists below do
  // the same.
  const auto load = [](std::string id) { teleportToMap(id); };
  for (const std::string& id : registeredIds("map_data"))
    registerJump("select_map", id, "Teleport to this map.", closure(load, id));
}

void DebugSystem::listEncounters() {
  const auto start = [](std::string id) { game().encounter(id); };
  for (const std::string& id : registeredIds("encounters"))
    registerJump("encounter_select", id, "Start this encounter.", closure(start, id));
}

void DebugSystem::listShops() {
  const auto enter = [](std::string id) { game().enterShop(id); };
  for (const std::string& id : registeredIds("shops"))
    registerJump("select_shop", id, "Enter this shop.", closure(enter, id));
}

void DebugSystem::listCutscenes() {
  const std::string menu = "cutscene_select";
  const auto stop = [] {
    // Looked up when the option is chosen and not when the list is filled, since the menu outlives
    // many cutscenes. Likewise, `start` does nothing while another one is running.
    if (game().world->hasCutscene()) stopRunningCutscene();
  };
  const auto start = [](std::string file, Text name) {
    // The name is handed on only if there is one: a file that is itself the cutscene is started by
    // its file name alone.
    if (!game().world->hasCutscene()) game().world->startCutscene(file, name ? Rest{*name} : Rest());
  };
  registerJump(menu, "[Stop Current Cutscene]", "Stop the current playing cutscene.", closure(stop));
  for (const std::string& file : registeredIds("world_cutscenes")) {
    const Any held = Any(Registry)["world_cutscenes"][file];
    // A file may hold one cutscene or a table of them. A table "intro" with the keys "first" and
    // "second" is listed as "intro.first" and "intro.second".
    if (!held.isTable()) {
      registerJump(menu, file, "Start this cutscene.", closure(start, file));
      continue;
    }
    for (const std::string& name : idsIn(held))
      registerJump(menu, file + "." + name, "Start this cutscene.", closure(start, file, name));
  }
}

void DebugSystem::listLegends() {
  const auto stop = [] {
    // Checked before `legend` is touched, which is of use only in this state.
    if (game().state != GameState::State::LEGEND) return;
    // The field can hold something other than a cutscene, for which the conversion answers null.
    // One that has ended must not be ended twice.
    if (Cutscene* running = game().legend->cutscene.get().object<Cutscene>(); running && !running->ended)
      running->onEnd();
  };
  const auto start = [](std::string id) {
    if (game().state != GameState::State::LEGEND) game().fadeIntoLegend(id);
  };
  registerJump("legend_select", "[Stop Current Legend]", "Stop the current playing Legend.", closure(stop));
  for (const std::string& id : registeredIds("legend_cutscenes"))
    registerJump("legend_select", id, "Start this legend.", closure(start, id));
}

void DebugSystem::listWaves() {
  const auto stop = [] {
    // Both callbacks use the battle without a check, so this menu may be offered only while there
    // is one. Waves are stopped through the encounter, as if they had run out, and only in the
    // defending state.
    if (game().battle->state == Battle::State::DEFENDING) game().battle->encounter->onWavesDone();
  };
  const auto start = [](std::string id) {
    Battle& battle = *game().battle;
    // A wave can start only while the player chooses actions. The new state takes a list of waves,
    // here with a single one.
    if (battle.state == Battle::State::ACTIONSELECT) battle.setState(Battle::State::DEFENDINGBEGIN, Array<Any>{id});
  };
  registerJump("wave_select", "[Stop Current Wave]", "Stop the current playing wave.", closure(stop));
  for (const std::string& id : registeredIds("waves"))
    registerJump("wave_select", id, "Start this wave.", closure(start, id));
}

// --- things to try. Their menus stay open.

void DebugSystem::listItems() {
  // Makes a new item at each choice, so that two in the inventory are never the same object.
  const auto give = [](std::string id) { game().inventory->tryGiveItem(Registry->createItem(id)); };
  for (const std::string& id : registeredIds("items")) {
    // The name and description are known only to an item itself, so one of each is created just to
    // be read. Filling this list therefore runs the creation of every registered item.
    const Item& item = Registry->createItem(id).need<Item>();
    registerOption("give_item", item.name + (item.light ? " (Light Item)" : ""), item.description, closure(give, id));
  }
}

void DebugSystem::listSounds() {
  const auto play = [this](std::string id) {
    // Sounds are cut off by the next one, so that going through the list quickly doesn't pile them
    // up.
    if (playing_sound) playing_sound->stop();
    playing_sound = Assets->playSound(id);
  };
  // These come from the loaded assets and not from the registry.
  for (const std::string& id : idsIn(Any(Assets)["sounds"]))
    registerOption("sound_test", id, "Play this sound.", closure(play, id));
}

void DebugSystem::listMembers() {
  const auto toggle = [](std::string id) {
    PartyMember& member = game().needMember(id);
    // Membership is asked at each choice, so the same option adds and removes by turns.
    game().hasPartyMember(id) ? dismissMember(member) : admitMember(member, id);
  };
  for (const std::string& id : registeredIds("party_members"))
    registerOption("change_party", id, "Add or remove this party member from the party.", closure(toggle, id));
}

void DebugSystem::listBorders() {
  // A set, because the same border may be found in several folders and in the registry too; it is
  // then listed once. It also puts the ids in order.
  std::set<std::string> ids;
  for (const std::string& folder : borderFolders())
    for (const std::string& id : utils::getFilesRecursive(folder, ".png")) ids.insert(id);
  for (const std::string& id : registeredIds("borders")) ids.insert(id);
  const auto show = [](std::string id) { game().setBorder(id); };
  for (const std::string& id : ids)
    registerOption("border_menu", id, "Switch to the border \"" + id + "\".", closure(show, id));
}
