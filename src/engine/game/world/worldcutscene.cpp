// A scene's life, and what it does with characters, the camera, maps and battles. Its boxes: worldcutsceneboxes.cpp.
#include "engine/game/world/worldcutscene.hpp"

#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/shopbox.hpp"
#include "engine/game/common/boxes/textchoicebox.hpp"
#include "engine/game/common/conditions.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/npc.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/timer.hpp"

using script::Function;

static constexpr double camera_return_seconds = 0.8;
static constexpr double usual_pan_seconds = 1;
static constexpr double usual_pan_speed = 4;

// --- its life

void WorldCutscene::init_(World& place, Rest named) {
  // The script is looked up before the movement is locked or a menu closed.
  const Rest call = findScript("getWorldCutscene", named);
  world = &place;
  begun_in = Input->tick();
  game().lock_movement = true;
  quietMenu();
  // Comes last, so the scene begins with its world set and the player already held.
  begin(call);
}

static bool isLightMenuIn(const World& world, const char* state) {
  return game().isLight() && world.menu && script::Any::of(world.menu)["state"] == state;
}

// The light world's menu stays on the screen while an item tells its story.
void WorldCutscene::quietMenu() {
  if (!game().isLight()) {
    world->closeMenu();
  } else if (isLightMenuIn(*world, "ITEMMENU")) {
    // Only the item menu's box is closed. The state TEXT marks the menu as left open for this
    // scene, and onEnd_ looks for that mark to close it.
    const Any menu = Any::of(world->menu);
    script::invoke(menu, "closeBox");
    menu.set("state", "TEXT");
  }
}

void WorldCutscene::update_() {
  // Drops whatever has arrived, lost its move target or left the stage. Without this canEnd_ would
  // wait for it forever.
  moving_objects.removeIf(
      [](Object* object) { return !object || !object->stage || !object->physics || !object->physics->move_target; });
  CUTSCENE_BASE(update);
}

// A script that has run out isn't enough: the objects it set moving and the camera's pan have to
// finish too.
bool WorldCutscene::canEnd_() { return moving_objects.empty() && !world->camera->pan_target; }

void WorldCutscene::onEnd_() {
  // Asked before this scene is forgotten. If another scene has taken its place, the lock on
  // movement belongs to that one and must stay.
  const bool gives_way = world->hasCutscene() && world->cutscene != this;
  // The exchange stands first so that holds_player_ is cleared even when the scene gives way.
  const bool held_player = std::exchange(holds_player_, false) && !gives_way;
  world->forgetCutscene(*this);
  if (held_player) game().unlockMovement();
  closeText();
  // A menu in any other state wasn't left open by quietMenu and is none of this scene's business.
  if (held_player && isLightMenuIn(*world, "TEXT")) world->closeMenu();
  CUTSCENE_BASE(onEnd);
}

void WorldCutscene::enableMovement_() { game().lock_movement = false; }
void WorldCutscene::disableMovement_() { game().lock_movement = true; }

// --- finding things

Character* WorldCutscene::getCharacter_(std::string id, std::optional<int> index) {
  // Indexes count from 1, so leaving it out means the first match.
  return world->getCharacter(id, index.value_or(1));
}

Object* WorldCutscene::getEvent_(Any id) { return world->getEvent(id); }
script::Array<Object*> WorldCutscene::getEvents_(Text name) { return world->getEvents(name); }
Object::Pair WorldCutscene::getMarker_(std::string name) { return world->map->getMarker(name); }

Character& WorldCutscene::characterFor(const Any& who) {
  // A text goes through getCharacter, by actor or party member id; anything else has to be a
  // character already.
  if (!who.isText()) return who.need<Character>();
  const auto name = who.to<std::string>();
  Character* found = getCharacter(name);
  if (!found)
    script::fail("No character \"" + name + "\" is on this map: use the id of an actor or a party member here");
  return *found;
}

// A text here always names a character; events and other objects have to be passed as objects.
Object& WorldCutscene::objectFor(const Any& what) { return what.isText() ? characterFor(what) : what.need<Object>(); }

// --- followers

void WorldCutscene::detachFollowers_() { world->detachFollowers(); }

Function WorldCutscene::attachFollowers_(Number return_speed) {
  world->attachFollowers(return_speed);
  // Asks the followers afresh each time, so it also covers those who join or leave during the
  // wait.
  return closure([this] { return std::ranges::none_of(world->followers.copy(), &Follower::returning); });
}

Function WorldCutscene::attachFollowersImmediate_() {
  world->attachFollowersImmediate();
  // The followers are already in place, so there is nothing to wait for.
  return conditions::always();
}

void WorldCutscene::alignFollowers_(Text facing, Number x, Number y, Number distance) {
  if (world->player) world->player->alignFollowers(facing, x, y, distance);
}

void WorldCutscene::interpolateFollowers_() {
  if (world->player) world->player->interpolateFollowers();
}

void WorldCutscene::resetSprites_() {
  if (world->player) world->player->resetSprite();
  for (Follower* follower : world->followers.copy()) follower->resetSprite();
}

// --- characters and objects

Object* WorldCutscene::spawnNPC_(Any actor, Number x, Number y, Table properties) {
  return world->spawnNPC(actor, x, y, properties);
}

void WorldCutscene::look_(Any who, Text direction) {
  // With one argument it is the direction and the player turns: look("left"). With two, the first
  // says who turns.
  if (direction)
    characterFor(who).setFacing(*direction);
  else if (world->player)
    world->player->setFacing(who.to<Text>("the direction").value_or("down"));
}

Function WorldCutscene::arrivalOf(Object& object, bool started) {
  // A move that didn't start has no arrival to wait for. Only one that did is noted in
  // moving_objects, where it keeps the scene from ending.
  if (!started) return conditions::always();
  moving_objects.add(&object);
  return conditions::arrival(object);
}

Function WorldCutscene::walkTo_(Any who, Rest arguments) {
  Character& walker = characterFor(who);
  return arrivalOf(walker, walker.walkTo(arguments));
}

Function WorldCutscene::walkToSpeed_(Any who, Rest arguments) {
  Character& walker = characterFor(who);
  return arrivalOf(walker, walker.walkToSpeed(arguments));
}

Function WorldCutscene::slideTo_(Any what, Any x, Any y, Any time, Any ease) {
  Object& object = objectFor(what);
  return arrivalOf(object, object.slideTo(x, y, time, ease));
}

Function WorldCutscene::slideToSpeed_(Any what, Any x, Any y, Any speed) {
  Object& object = objectFor(what);
  return arrivalOf(object, object.slideToSpeed(x, y, speed));
}

Function WorldCutscene::walkPath_(Any who, Any path, Character::WalkOptions options) {
  Character& walker = characterFor(who);
  // Takes the caller's own callback before the next line puts the ending's in its place; the other
  // way round the caller's would be lost. The walker isn't added to moving_objects, so only the
  // returned condition waits for the path.
  const conditions::Ending ending(walker, options.after());
  options.after(ending.callback);
  walker.walkPath(path, options);
  return conditions::motionOver(walker, ending);
}

Function WorldCutscene::slidePath_(Any what, Any path, PathOptions options) {
  Object& object = objectFor(what);
  const conditions::Ending ending(object, options.after());
  // The ending already holds the caller's callback, as in walkPath_.
  object.slidePath(path, options.after(ending.callback));
  return conditions::motionOver(object, ending);
}

Function WorldCutscene::jumpTo_(Any who, Rest arguments) {
  Character& jumper = characterFor(who);
  jumper.jumpTo(arguments);
  // Leaving the stage counts as landing, otherwise a jumper removed in the air would hold the
  // script forever.
  return closure([](Character& jumper) { return !jumper.stage || !jumper.jumping; }, jumper);
}

void WorldCutscene::setSprite_(Any who, Any sprite, Number speed) {
  Character& character = characterFor(who);
  character.setSprite(sprite);
  if (speed) character.play(speed, true);
}

Function WorldCutscene::setAnimation_(Any who, Any animation) {
  Character& character = characterFor(who);
  const conditions::Ending ending(character);
  // Kept to see whether setAnimation puts a new callback on the sprite. If it does, the wait
  // watches that sprite's animation; if not, only the ending's own condition can tell.
  const Any before = character.sprite->anim_callback;
  character.setAnimation(animation, ending.callback);
  if (character.sprite->anim_callback.get() == before) return ending.condition;  // the actor sees to it, or has none
  return conditions::animationOver(*character.sprite, ending);
}

void WorldCutscene::resetSprite_(Any who) { characterFor(who).resetSprite(); }
void WorldCutscene::spin_(Any who, double speed) { characterFor(who).spin(speed); }

Function WorldCutscene::shakeCharacter_(Any who, Number x, Number y, Number friction, Number delay) {
  // The sprite shakes and not the character, so the wait has to watch the sprite as well.
  Sprite& sprite = *characterFor(who).sprite;
  sprite.shake(x, y, friction, delay);
  return conditions::shakeOver(sprite);
}

std::tuple<Sprite*, Function> WorldCutscene::alert_(Any who, Number seconds, AlertOptions options) {
  Character& character = characterFor(who);
  // Braces are evaluated from left to right, so the alert is there before its condition is made.
  return {character.alert(seconds, options), conditions::alertOver(character)};
}

// --- the camera

Function WorldCutscene::cameraAtRest() {
  return closure([this] { return !world->camera->pan_target; });
}

Function WorldCutscene::shakeCamera_(Number x, Number y, Number friction) {
  world->shakeCamera(x, y, friction);
  return conditions::shakeOver(*world->camera);
}

void WorldCutscene::detachCamera_() { world->setCameraAttached(false); }

Function WorldCutscene::attachCamera_(Number time) {
  // The goal is where the target stands now. The camera is attached only when the pan is over, as
  // attaching it earlier would have it follow the target during the pan.
  const auto [x, y] = world->camera->getTargetPosition();
  const auto attach = [this] { world->setCameraAttached(true); };
  return panTo(Rest{x, y, time.value_or(camera_return_seconds), "linear", closure(attach)});
}

void WorldCutscene::attachCameraImmediate_() {
  // Moves the camera at once, with no pan and so nothing to wait for.
  const auto [x, y] = world->camera->getTargetPosition();
  world->setCameraAttached(true);
  world->camera->setPosition(x, y);
}

// Without a place it is the camera's target, and nothing else counts.
Object::Pair WorldCutscene::takePanGoal(Rest& arguments) {
  // Takes just the arguments that make up the goal, so the time or speed comes next for the
  // caller: both ("door", 2) and (100, 50, 2) leave the 2.
  const Any goal = arguments.take<Any>("the goal");
  if (goal.isNumber()) return {goal.to<double>(), arguments.take<double>("y")};
  if (goal.isText()) {
    if (!world->map->hasMarker(goal))
      script::fail(world->map->describe() + " has no marker \"" + goal.to<std::string>() + "\" to pan to");
    return world->map->getMarker(goal);
  }
  if (Character* character = goal.object<Character>())
    return character->getRelativePos(character->width / 2, character->height / 2, world);
  // The callers then find no time, easing or callback and use their usual values.
  arguments.clear();
  if (Object* target = world->getCameraTarget()) return target->getPosition();
  // With no target at all the camera pans to where it already is.
  return {world->camera->x, world->camera->y};
}

Function WorldCutscene::panTo_(Rest arguments) {
  const auto [x, y] = takePanGoal(arguments);
  const double time = arguments.take<Number>("the time").value_or(usual_pan_seconds);
  const Any ease = arguments.take<Any>("the easing");
  // Once the goal, time and easing are taken, the first argument left is the callback for the end
  // of the pan.
  world->camera->panTo(x, y, time, ease, arguments.first());
  return cameraAtRest();
}

Function WorldCutscene::panToSpeed_(Rest arguments) {
  const auto [x, y] = takePanGoal(arguments);
  // There is no easing here, so the callback comes straight after the speed.
  const double speed = arguments.take<Number>("the speed").value_or(usual_pan_speed);
  world->camera->panToSpeed(x, y, speed, arguments.first());
  return cameraAtRest();
}

// --- fades, maps and battles

Fader& WorldCutscene::faderFor(const FadeOptions& options) { return options.global() ? *game().fader : *world->fader; }

Function WorldCutscene::fadeOut_(Number time, FadeOptions options) {
  // The same options choose the fader, the game's or this world's, and are then passed on to the
  // fade itself.
  return conditions::fadeOut(faderFor(options), time, options);
}

Function WorldCutscene::fadeIn_(Number time, FadeOptions options) {
  return conditions::fadeIn(faderFor(options), time, options);
}

void WorldCutscene::loadMap_(Any map, Rest arrival) { world->loadMap(map, arrival); }

Function WorldCutscene::mapTransition_(Any map, Rest arrival) {
  world->mapTransition(map, arrival);
  // Looks at the world's state each time it is asked, and holds for as long as that is FADING.
  return closure([this] { return world->state != World::State::FADING; });
}

static void onceOpened(Battle& battle, const Function& callback) {
  const auto opened = [](Battle& battle) { return battle.state != Battle::State::TRANSITION; };
  // A battle that is already past its transition gets the callback at once. Otherwise the battle's
  // own timer checks until it is.
  if (opened(battle))
    callback();
  else
    battle.timer->afterCond(script::closure(opened, battle), callback);
}

script::Wait WorldCutscene::startEncounter_(Any encounter, Any transition, Any enemy, EncounterOptions options) {
  // Only a transition that was left out becomes true; a given false is passed on as it is.
  game().encounter(encounter, transition.absent() ? Any(true) : transition, enemy);
  Battle& battle = *game().battle;
  // Fetched while the battle exists, because the wait is over only when game().battle is empty and
  // the encounter couldn't be read from it any more.
  const Any fought = Any::of(battle.encounter);
  if (options.on_start()) onceOpened(battle, options.on_start());
  // Gives whether the battle is over, together with the encounter that was fought.
  const auto over = [](Any fought) { return std::tuple(!game().battle, fought); };
  return waitIf(options.wait(), closure(over, fought), Rest{fought});
}

SCRIPT_CLASS(WorldCutscene, Cutscene) {}
