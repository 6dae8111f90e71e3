/*
 * Turns contact into a pressed state, and that into a solved puzzle. Characters press through
 * onCollide and onExit, blocks through a search in update; both ways meet in setPressed, which
 * acts only on a change and then calls checkCompletion. A button without a group keeps the result
 * in its own flag "solved", a group in one flag of the map. On success onCompleted sets the flag,
 * runs the script and asks for the cutscene, which update starts later if it can't begin yet.
 */
#include "engine/game/world/events/tilebutton.hpp"

#include "engine/game/game.hpp"
#include "engine/game/world/events/pushblock.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "engine/objects/stage.hpp"

namespace {

constexpr platform::Rect button_touch{10, 6, 20, 12};
constexpr double button_frame_time = 5.0 / 30;

}  // namespace

void TileButton::init_(Any at_x, Any at_y, Any shape, std::optional<Properties> properties, Text own_idle_sprite,
                       Text own_pressed_sprite) {
  struct Options : story::Options {
    PROPERTY(Text, sprite)
    PROPERTY(Text, pressedsprite)
    PROPERTY(Text, onsound)
    PROPERTY(Text, offsound)
    PROPERTY(bool, blocks)
    PROPERTY(bool, keepdown)
    PROPERTY(Any, group)
    PROPERTY(bool, once)
    PROPERTY(Text, flag)
  };
  BASE(Event, init)(at_x, at_y, shape);
  const Options options{{properties.value_or(Properties())}};
  idle_sprite = story::firstOf({options.sprite(), own_idle_sprite, "world/events/glowtile/idle"});
  pressed_sprite = story::firstOf({options.pressedsprite(), options.sprite(), own_pressed_sprite, own_idle_sprite,
                                   "world/events/glowtile/pressed"});
  on_sound = options.onsound();
  off_sound = options.offsound();
  block_activated = options.blocks();
  // A button is either for blocks or for characters: this one value decides both, and update looks
  // for blocks only if it is set.
  player_activated = npc_activated = !block_activated;
  keep_down = options.keepdown();
  group = options.group();
  once = options.once();
  flag = options.flag();
  script = options.script();
  cutscene = options.cutscene();

  setSprite(idle_sprite, button_frame_time);
  setHitbox(button_touch.x, button_touch.y, button_touch.width, button_touch.height);
}

// All buttons are up now: a puzzle that isn't `once` is unsolved again.
void TileButton::onLoad_() { checkCompletion(); }

// --- pressing

bool TileButton::yieldsTo(const Character& character) const {
  return character.is_player ? player_activated : npc_activated;
}

void TileButton::onCollide_(Character& character) {
  if (yieldsTo(character)) setPressed(true);
}

void TileButton::onExit_(Character& character) {
  if (yieldsTo(character) && !keep_down) setPressed(false);
}

PushBlock* TileButton::blockOnTop() {
  const Cache cache;
  // A press_buttons without a value differs from false too, so such a block presses the button.
  for (PushBlock* block : game().stage->getAll<PushBlock>())
    if (block->press_buttons != false && block->collidesWith(this)) return block;
  return nullptr;
}

void TileButton::update_() {
  if (block_activated) {
    PushBlock* block = blockOnTop();
    // setPressed runs in every update but returns true only on a change, so a block that stays is
    // told once. The second test leaves out the release, when there is no block to tell.
    if (setPressed(block != nullptr) && block) {
      block->solved = true;
      block->onSolved();
    }
  }
  if (scene_waits_) playScene();
  BASE(Event, update)();
}

bool TileButton::setPressed_(bool down) {
  // The new state is stored before the hooks run, so they and checkCompletion already see it.
  if (std::exchange(pressed, down) == down) return false;
  if (down)
    onPressed();
  else
    onReleased();
  checkCompletion();
  return true;
}

void TileButton::onPressed_() {
  setSprite(pressed_sprite);
  story::playSound(on_sound);
}

void TileButton::onReleased_() {
  setSprite(idle_sprite, button_frame_time);
  story::playSound(off_sound);
}

// --- solving

void TileButton::checkCompletion_() {
  if (group) return checkGroup();
  // Compared with the stored flag and not with a field, so the result holds across loads: with
  // `once`, a solved button that is up again after loading stays solved.
  const bool was_solved = bool(getFlag("solved"));
  if (pressed && !was_solved) return onCompleted();
  if (!pressed && was_solved && !once) onIncompleted();
}

// A puzzle that was never looked at is neither solved nor unsolved, so its first check always tells.
void TileButton::checkGroup() {
  Map& map = *home().map;
  const std::string key = "tile_puzzle#" + nameFrom(group);
  const Any before = map.getFlag(key);
  if (once && before) return;

  // One button of the group that is still up is enough: with two of three down, the puzzle is
  // unsolved.
  const auto holdsItUp = [this](TileButton* other) { return other->group.get() == group.get() && !other->pressed; };
  const bool solved = pressed && std::ranges::none_of(game().stage->getAll<TileButton>(), holdsItUp);
  // The buttons share the flag, so only the one whose change turns it goes on. In a group of three
  // that is the last one pressed, and its own script, flag and cutscene are used.
  if (before == Any(solved)) return;
  map.setFlag(key, solved);
  if (solved)
    onCompleted();
  else
    onIncompleted();
}

void TileButton::onCompleted_() {
  setFlag("solved", true);
  story::setFlag(flag, true);
  story::runScript(script, *this);
  if (cutscene) playScene();
}

// A block may get here while the player reads a text, or while a battle begins.
void TileButton::playScene() {
  // While this is true, update calls again. A scene that the button's own script has just begun
  // counts as well, so the cutscene follows after it.
  scene_waits_ = home().isInCutscene() || game().state != GameState::State::OVERWORLD;
  if (!scene_waits_) home().startCutscene(cutscene.get(), Rest{this});
}

void TileButton::onIncompleted_() {
  setFlag("solved", false);
  story::setFlag(flag, false);
}

SCRIPT_CLASS(TileButton, Event) {}
