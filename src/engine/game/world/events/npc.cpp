/*
 * Properties go into fields in init, and each interaction then runs in a fixed order: talking
 * look, turn to the player, count, script, flag, and last a cutscene or the text. The scene that
 * results, even one begun by the script, gets a callback that ends in onTextEnd, which brings back
 * the idle look and the starting direction. For the length of that call, has_new_look_ tells
 * onTextEnd whether to leave the current look alone.
 */
#include "engine/game/world/events/npc.hpp"

#include "engine/core/meanwhile.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

void NPC::init_(Any shown, Number at_x, Number at_y, Properties properties) {
  struct Options : story::Options {
    PROPERTY(Text, sprite)
    PROPERTY(Any, animation)
    PROPERTY(Text, facing)
    PROPERTY(bool, turn)
    PROPERTY(bool, talk, true)
    PROPERTY(Text, talksprite)
    PROPERTY(bool, solid, true)
  };
  BASE(Character, init)(shown, at_x, at_y);
  const Options options{{properties}};
  idle_sprite = options.sprite();
  if (!idle_sprite) idle_animation = options.animation();
  if (idle_sprite || idle_animation) showIdleSprite();
  start_facing = options.facing().value_or("down");
  if (options.facing()) setFacing(start_facing);

  turn = options.turn();
  talk = options.talk();
  talk_sprite = options.talksprite();
  solid = options.solid();
  script = options.script();
  set_flag = options.setflag();
  set_value = options.setvalue();
  cutscene = options.cutscene();
  text = options.groups("text");
  readPath(properties);
}

std::optional<bool> NPC::onInteract_(Object* player, Text direction) {
  if (talk_sprite) setSprite(*talk_sprite);
  if (turn) facePlayer();
  ++interact_count;
  // Taken after the talking sprite is on and before the script runs, so that a difference at the
  // end means the look was changed in between.
  const Text shown = talk_sprite ? look() : Text();
  story::runScript(script, *this, {player, direction});
  story::setFlag(set_flag, set_value);

  // An empty table counts as no text: say isn't called, and a scene that the script began is kept.
  const bool has_text = text && (!text.get().isTable() || text.get().size() > 0);
  WorldCutscene* scene = home().cutscene;  // its script may have begun one
  if (cutscene)
    scene = home().startCutscene(cutscene.get(), Rest{this, player, direction});
  else if (has_text)
    scene = story::say(home(), text, interact_count, this, talk);
  if (!scene) return {};
  const bool is_scripted = talk_sprite && !cutscene && !has_text;
  const auto end = [this](bool is_scripted, Text shown) {
    const Meanwhile stays(has_new_look_, is_scripted && look() != shown);
    onTextEnd();
  };
  scene->after(closure(end, is_scripted, shown));
  return true;
}

void NPC::onTextEnd_() {
  if (talk_sprite && !has_new_look_) showIdleSprite();
  if (turn) setFacing(start_facing);
}

// What it shows, or will show again after a temporary animation.
NPC::Text NPC::look() const { return sprite->temp_sprite ? sprite->temp_sprite : sprite->sprite; }

void NPC::showIdleSprite() {
  // The first that exists wins: its own sprite, its own animation, then the actor's default
  // sprite, default animation and general default.
  if (idle_sprite) return setSprite(*idle_sprite);
  if (idle_animation) return setAnimation(idle_animation.get());
  if (const Text still = actor->getDefaultSprite()) return setSprite(*still);
  if (const Text animation = actor->getDefaultAnim()) return setAnimation(*animation);
  sprite->set(actor->getDefault());
}

void NPC::update_() {
  const auto route = isActive() ? findPath() : std::nullopt;
  if (route) followPath(*route);
  BASE(Character, update)();
}

SCRIPT_CLASS(NPC, Character) {}
