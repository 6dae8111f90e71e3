/*
 * Runs the overworld's frame: it sets up the map, camera and lasting children, updates and sorts
 * the children, draws them, passes keys on, and heals or hurts the party. The state decides who
 * gets control: contacts and the player's keys count only in GAMEPLAY, while in MENU the keys go
 * to the open menu. The update first checks for a lost menu, then handles contacts, the battle
 * fade and the map, then the children, and the cutscene last. Healing and hurting change the party
 * members, and then show the result on the characters or the health bar.
 */
#include "engine/game/world/world.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/colliders/collider.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/npc.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/overworldsoul.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/ui/healthbar.hpp"
#include "engine/game/world/ui/savemenu.hpp"
#include "engine/game/world/ui/simplesavemenu.hpp"
#include "engine/game/world/worldbullet.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/hptext.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/objects/stage.hpp"
#include "engine/objects/statemanager.hpp"
#include "utils/maths.hpp"
#include "utils/performance.hpp"
#include "utils/texts.hpp"

using script::Any;

void World::init_(Any first_map) {
  BASE(Object, init)();
  debug_select = false;
  state_manager = script::make<StateManager>(State::GAMEPLAY, this, true);
  for (const State each : {State::GAMEPLAY, State::FADING, State::MENU}) state_manager->addState(each);

  music = newMusic();
  map = script::make<Map>(this);
  takeSizeOfMap();
  camera = script::make<Camera>(this, 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT, true);
  // The target is asked for through a closure and not stored, so the camera can follow a player
  // that is made later or replaced.
  camera->target_getter = closure([this] { return getCameraTarget(); });

  controller_parent = script::make<Object>();
  controller_parent->layer = worldLayer("bottom") - 1;
  Any(controller_parent).set("world", this);
  fader = script::make<Fader>();
  fader->layer = worldLayer("above_ui");
  timer = script::make<Timer>();
  for (Object* child : std::initializer_list<Object*>{&*controller_parent, &*fader, &*timer}) {
    // Set before the first map is loaded below, because a change of maps removes the children that
    // aren't persistent.
    Any(child).set("persistent", true);
    addChild(*child);
  }

  if (first_map) loadMap(first_map);
}

void World::setState_(State next) { state_manager->setState(next); }

void World::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  // The music is held by a field and isn't added as a child, so it has to be removed here.
  if (music) music->remove();
}

double worldLayer(const char* name) { return layer("WORLD_LAYERS", name); }

// --- every tick

void World::update_() {
  // Comes before the check of the state, since it may end the menu that holds the player.
  noticeLostMenu();
  if (state == State::GAMEPLAY) updateContacts();
  updateBattleFade();
  forgetRemovedBullets();
  if (door_delay > 0) door_delay = utils::approach(door_delay, 0, *DT);
  map->update();
  update_child_list = true;  // whoever walks changes the order
  BASE(Object, update)();
  updateCutscene();
}

// Nothing else would free the player after a menu that a script removed in place of closing it. One of components may
// have come in its place: then that has the focus.
void World::noticeLostMenu() {
  const auto& focus = Input->component_stack;
  // The stack counts from 1, so its size is the index of the topmost component. With an empty
  // stack there is no object at that place.
  const Object* next = focus[focus.size()].object<Object>();
  if (state == State::MENU && menu && !menu->parent && !(next && next->stage)) afterMenuClosed();
}

void World::updateBattleFade() {
  constexpr double fade_step = 0.08;
  constexpr double darkest = 0.52;
  // With a DTMULT of 1 the fade moves by 0.08 a tick and takes 13 ticks from 0 to 1. Leaving the
  // battle runs it backwards from wherever it is.
  battle_alpha = utils::approach(battle_alpha, inBattle() ? 1 : 0, fade_step * DTMULT);
  const double dark = darkest * battle_alpha;
  // Followers are darkened through their own colour, down to 1 - 0.52 = 0.48. The player's sprite
  // isn't touched.
  for (Follower* follower : followers) follower->sprite->setColor(1 - dark, 1 - dark, 1 - dark, 1);
  for (Object* border : map->battle_borders) border->alpha = battle_alpha;
  if (battle_fader) battle_fader->setColor(0, 0, 0, dark);
}

namespace {

// What a child is sorted by, read once before the sorting. At the same layer and height the player
// comes after the others, since false sorts before true.
struct Depth {
  Object* child;
  double layer;
  double y;
  bool is_player;

  bool operator<(const Depth& other) const {
    return std::tie(layer, y, is_player) < std::tie(other.layer, other.y, other.is_player);
  }
};

// Of followers that stand equally far down, the one further ahead in the line is on top. They only change places with
// each other.
void orderLevelFollowers(std::vector<Depth>& depths) {
  for (auto one = depths.begin(); one != depths.end(); ++one) {
    if (!script::castTo<Follower>(one->child)) continue;
    // This relies on the list being sorted: the first entry that is really greater ends the run of
    // equals. Followers 1 and 2 at the same depth become 2, 1, so that 1 is drawn later.
    for (auto other = one + 1; other != depths.end() && !(*one < *other); ++other) {
      const Follower* later = script::castTo<Follower>(other->child);
      if (later && later->index > static_cast<Follower*>(one->child)->index) std::swap(*one, *other);
    }
  }
}

}  // namespace

void World::sortChildren_() {
  const utils::Timed timed("World#sortChildren");
  const std::vector<Object*> before = children.copy();
  std::vector<Depth> depths;
  depths.reserve(before.size());
  {
    const Cache cache;
    for (Object* child : before)
      depths.push_back({child, child->layer, std::floor(std::get<1>(child->getSortPosition())), child == player});
  }
  // The stable sort keeps children of equal depth in their former order, so they don't change
  // places from tick to tick. A list that is already in order is left alone.
  if (!std::is_sorted(depths.begin(), depths.end())) std::stable_sort(depths.begin(), depths.end());
  orderLevelFollowers(depths);

  // Only the places whose child has changed are written back, and the script's list counts from 1
  // where depths counts from 0.
  auto list = Any::of(children).to<Array<Object*>>();
  for (size_t i = 0; i < depths.size(); ++i)
    if (depths[i].child != before[i]) list.set(lua_Integer(i) + 1, depths[i].child);
}

void World::draw_() {
  // A map without a colour gets one with an alpha of 0, for which no rectangle is drawn.
  if (const Color background = map->bg_color ? *map->bg_color : Color{0, 0, 0, 0}; background.a > 0) {
    Draw->setColor(background);
    Graphics->rectangle("fill", 0, 0, map->width * map->tile_width, map->height * map->tile_height);
  }
  Draw->setColor();
  BASE(Object, draw)();
  map->draw();
  if (!DEBUG_RENDER) return;
  for (Collider* wall : map->collision) wall->draw(0, 0, 1, 0.5);
  for (Collider* wall : map->enemy_collision) wall->draw(0, 1, 1, 0.5);
}

// --- keys

void World::onKeyPressed_(std::string key) {
  if (Vantora->setting("debug") && Input->down("ctrl")) handleDebugKey(key);
  const bool menu_hears = state == State::MENU && menu && !isMenuCovered();
  // Noted before the movement lock is looked at, so the tick is recorded even if the key is then
  // held back.
  if (menu_hears) menu_pressed_in_ = Input->tick();  // it may also ask for presses when it is updated
  if (game().lock_movement && !isMenuOfScene()) return;

  if (menu_hears)
    callState(menu, "onKeyPressed", key);
  else if (state == State::GAMEPLAY && !hasCutscene())
    handleGameplayKey(key);
}

void World::handleGameplayKey(const std::string& key) {
  if (Input->is("confirm", key) && player) {
    // The press is used up only if there was something to interact with. Otherwise it remains for
    // others to read in this tick.
    if (player->interact()) Input->clear("confirm");
  } else if (Input->is("menu", key)) {
    openMenu(nullptr, worldLayer("ui") + 1);
    // Cleared so that the menu that was just opened doesn't take the same press as its own.
    Input->clear("menu");
  }
}

void World::handleDebugKey(const std::string& key) {
  // Infinite damage makes hurtMember leave 1 health, and hurtParty count every member as fallen.
  constexpr double unbounded = std::numeric_limits<double>::infinity();
  if (key == "m") music->isPlaying() ? music->pause() : music->resume();
  if (key == "s") openDebugSaveMenu();
  if (key == "h")
    for (PartyMember* member : game().party) member->heal(unbounded);
  if (key == "b") hurtParty(unbounded);
  if (key == "n") NOCLIP = !NOCLIP;
}

void World::openDebugSaveMenu() {
  // With shift held, the save gets the player's exact place as its marker. Otherwise the menu gets
  // none.
  const Any position = Input->down("shift") && player ? Any(Array<double>{player->x, player->y}) : Any();
  if (game().isLight() || game().getConfig("smallSaveMenu"))
    openMenu(script::make<SimpleSaveMenu>(game().save_id, position));
  else
    openMenu(script::make<SaveMenu>(position));
}

// --- the party's health

void World::heal_(Any wanted, double amount, std::optional<std::string> text) {
  PartyMember& member = game().needMember(wanted);
  // The answer tells whether the member is now at full health, which chooses the light world's
  // message.
  const bool full = member.heal(amount);
  const std::string shown = utils::numberText(amount);

  if (game().isLight()) {
    const std::string message = full ? "* Your HP was maxed out." : "* You recovered " + shown + " HP!";
    if (!isInCutscene()) showText(text ? *text + " \n" + message : message);
  } else if (Object* box = getActionBox(&member)) {
    // Counted from the corner of the member's action box, which is itself placed within the health
    // bar. Without such a box no number appears.
    constexpr double number_x = 69;
    constexpr double number_y = 15;
    auto* number =
        script::make<HPText>("+" + shown, healthbar->x + box->x + number_x, healthbar->y + box->y + number_y);
    number->layer = worldLayer("ui") + 1;
    addChild(*number);
  }
}

bool World::hurtParty_(Any target, Number given) {
  constexpr double hurt_frames = 7;
  // A call with only a number has it in the target's place. The exchange moves it over and leaves
  // the target empty, which means everyone.
  if (target.isNumber()) given = std::exchange(target, {}).to<double>();
  if (!given) script::fail("by how much is the party hurt?");
  Assets->playSound("hurt");
  shakeCamera();
  showHealthBars();

  bool any_fell = false;
  bool any_stands = false;
  for (PartyMember* member : game().party) {
    const bool hit = !target || target == Any(member) || target == Any(member->id);
    // Judged before the hit, because hurtMember never leaves less than 1 and the fall couldn't be
    // seen afterwards. Against an amount of 20, a health of 20 falls and 21 stands.
    const bool stands = member->getHealth() > *given;
    if (hit) hurtMember(*member, *given);
    any_fell |= hit && !stands;
    any_stands |= stands;
  }
  if (player) player->hurt_timer = hurt_frames;

  // While somebody stands, a fall is reported only if a target was named. Only when nobody stands
  // does it go on to the game over.
  if (!any_fell || any_stands) return target && any_fell;
  if (!map->onGameOver()) {
    const auto [soul_x, soul_y] = soul ? soul->getScreenPos() : Pair(SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2);
    game().gameOver(soul_x, soul_y);
  }
  return true;
}

// Nobody is left with less than 1.
void World::hurtMember(PartyMember& member, double amount) {
  const double before = member.getHealth();
  member.setHealth(before > amount ? before - amount : 1);
  // What was really lost, not the amount: from 30 health, a hit of 40 leaves 1 and shows 29. A
  // member already at 1 loses nothing, and no number appears.
  const double lost = before - member.getHealth();
  if (lost <= 0) return;
  for (Character* character : characters())
    if (looksLike(*character, member)) character->statusMessage("damage", lost);
}

SCRIPT_CLASS(World, Object) {}
