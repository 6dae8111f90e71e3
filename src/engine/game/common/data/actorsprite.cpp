/*
 * Turns the names an actor knows into pictures, and moves and decorates them. `set` picks between
 * `setAnimation` and `setSprite`; the latter goes on to `_setSprite`, which looks for pictures by
 * direction. When the texture changes, `setTextureExact` renews `sprite_options`, and offsets,
 * talking and mirroring are all looked up through that list. Each tick `update` settles the
 * mirroring first, then the step, then what the base class does. The actor's hooks stand around
 * these steps, and one that begins with `pre` can call a step off.
 */
#include "engine/game/common/data/actorsprite.hpp"

#include <cmath>
#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/drawing/graphics.hpp"
#include "engine/drawing/transform.hpp"
#include "utils/texts.hpp"

using script::Any;

// The actor has to be there first, since the base class is set up with its size and path.
// `onSpriteInit` runs before the first picture is chosen, so it can still prepare the sprite for
// it.
void ActorSprite::init_(Any shown) {
  actor = Actor::from(shown);
  BASE(Sprite, init)(Any(), 0, 0, actor->getWidth(), actor->getHeight(), actor->getSpritePath());
  offsets = actor->offsets;
  walk_frame = 2;
  actor->onSpriteInit(this);
  resetSprite();
  last_flippable = bool(actor->getFlipDirection(this));
}

void ActorSprite::setActor_(Any next) {
  // Nothing happens if the id is the one it already has, so children and animation survive.
  if ((next.isText() ? next : next["id"]) == actor->id) return;
  Actor* taken = Actor::from(next);
  // A copy is walked through, because removing a child changes the list itself.
  for (Object* child : children.copy()) removeChild(*child);
  actor = taken;
  // An empty list makes `setTextureExact` ask the new actor for names even if the texture's path
  // stays the same.
  sprite_options.clear();
  const auto [wide, high] = actor->getSize();
  width = wide.value_or(0);
  height = high.value_or(0);
  path = actor->getSpritePath();
  actor->onSpriteInit(this);
  resetSprite();
}

// --- what it shows

void ActorSprite::resetSprite_(bool ignore_actor) {
  // `ignore_actor` skips this question alone: `onResetSprite` still runs, and so do the hooks of
  // the calls below, which don't get the flag.
  if (!ignore_actor && actor->preResetSprite(this)) return;
  if (const Text animation = actor->getDefaultAnim())
    setAnimation(animation);
  else if (const Text picture = actor->getDefaultSprite())
    setSprite(picture);
  else
    set(actor->getDefault());
  actor->onResetSprite(this);
}

void ActorSprite::set_(Any name, Any callback, bool ignore_actor) {
  if (!ignore_actor && actor->preSet(this, name, callback)) return;
  if (actor->getAnimation(name)) {
    setAnimation(name, callback);
  } else {
    setSprite(name);
    // A plain picture has no animation to hand the callback to, so it is called at once.
    if (callback) callback.call(this);
  }
  actor->onSet(this, name, callback);
}

void ActorSprite::setSprite_(Any name, bool keep_anim, bool ignore_actor) {
  if (!ignore_actor && actor->preSetSprite(this, name, keep_anim)) return;
  // These three lines undo what `setWalkSprite` and `setCustomSprite` leave behind.
  walk_override = false;
  force_offset = nullptr;
  path = actor->getSpritePath();
  _setSprite(name, keep_anim);
  actor->onSetSprite(this, name, keep_anim);
}

// `setSprite` clears `walk_override`, so the flag can only be set after it.
void ActorSprite::setWalkSprite_(Any name) {
  setSprite(name);
  walk_override = true;
}

// Goes straight to `_setSprite`, since `setSprite` would bring the actor's folder back and drop
// the forced offset. The offset counts only if both numbers are given.
void ActorSprite::setCustomSprite_(Any id, Number offset_x, Number offset_y, bool keep_anim) {
  path.clear();
  force_offset = offset_x && offset_y ? Any(Array<double>{*offset_x, *offset_y}) : Any();
  _setSprite(id, keep_anim);
}

void ActorSprite::forgetAnimation() {
  anim = temp_anim = nullptr;
  temp_sprite.reset();
}

void ActorSprite::_setSprite_(Any name, bool keep_anim) {
  if (name.absent()) {
    texture = nullptr;
    texture_path = sprite = full_sprite = std::nullopt;
    directional = false;
    return forgetAnimation();
  }
  if (!name.isText()) script::fail("Texture must be a string");
  if (!keep_anim) forgetAnimation();
  const std::string shown = name.to<std::string>();
  const std::string id = getPath(shown);
  sprite = shown;
  full_sprite = id;
  // If there is no "walk" but a "walk_left", the sprite is directional with the separator "_", and
  // facing down it shows "walk_down".
  const auto [has_directions, separator] = isDirectional(id);
  directional = has_directions.value_or(false);
  dir_sep = separator;
  // A step in progress, say at 2.4, would otherwise be finished on the new picture, as `walk` goes
  // on while the number isn't whole.
  if (!directional) walk_frame = 1;
  BASE(Sprite, setSprite)(directional ? getDirectionalPath(shown) : shown, keep_anim);
}

// With only one of the two given, that one comes back unwrapped; with neither, an empty function.
static script::Function oneAfterTheOther(const script::Function& first, const script::Function& second) {
  if (!first || !second) return first ? first : second;
  const auto both = [](script::Function first, script::Function second, script::Rest arguments) {
    first(arguments);
    second(arguments);
  };
  return script::closure(both, first, second);
}

// Nothing is answered where the actor took care of it.
std::optional<bool> ActorSprite::setAnimation_(Any wanted, Any callback, bool ignore_actor) {
  if (!ignore_actor && actor->preSetAnimation(this, wanted, callback)) return {};
  // What was there before a temporary animation is still what comes back after the next one.
  const Any last_anim = temp_anim ? temp_anim.get() : temp_sprite ? Any() : anim.get();
  // Both are read before `forgetAnimation` empties them. If "hurt" interrupts "idle" and "slash"
  // then interrupts "hurt", `temp_anim` is still "idle", and that is what returns.
  const Text last_sprite = temp_sprite ? temp_sprite : sprite;
  forgetAnimation();
  anim = wanted;
  const Any found = wanted.isText() ? actor->getAnimation(wanted) : wanted;
  // An unknown name leaves the picture alone, but the callback still runs, so that whoever waits
  // for it goes on. False tells this case from the empty answer of a hook that took over.
  if (!found) {
    if (callback) callback.call(this);
    return false;
  }
  if (!found.isFunction() && !found.isTable())
    script::fail("an animation must be a table or a routine, not " + utils::dump(found));

  // A table may be the actor's own, so the callbacks below are attached to a copy; otherwise each
  // playing would leave its callback in the shared table.
  Animation animation = found.isFunction() ? Animation::of(found) : utils::call<Animation>("copy", found);
  if (animation.temp() && last_anim) {
    temp_anim = last_anim;
    animation.callback(closure([](Any back, Sprite& sprite) { sprite.setAnimation(back); }, last_anim));
  } else if (animation.temp() && last_sprite) {
    temp_sprite = last_sprite;
    animation.callback(closure([](Any back, Sprite& sprite) { sprite.setSprite(back); }, last_sprite));
  }
  // The callback that brings the former picture back comes before the caller's, so a sprite the
  // caller sets there stays.
  animation.callback(oneAfterTheOther(animation.callback(), callback.to<Function>("an animation's callback")));
  BASE(Sprite, setAnimation)(animation);
  if (!ignore_actor) actor->onSetAnimation(this, animation, callback);
  return true;
}

void ActorSprite::setTextureExact_(Any next) {
  const Text before = texture_path;
  BASE(Sprite, setTextureExact)(next);
  // The names are worked out only for another texture or while there are none, since that means
  // searching the assets.
  if (texture_path && (texture_path != before || sprite_options.empty()))
    sprite_options = actor->parseSpriteOptions(*texture_path);
}

// As keys: those with pictures that lie as deep as `folder`.
static Any foldersBeside(const std::string& folder) {
  // For "npcs/cat", which has one slash, the name "npcs/cat/walk/down_1" is cut at its second
  // slash and gives "npcs/cat". Names with fewer slashes are left out.
  const Any folders = Any::table();
  Any::of(Assets)["data"]["texture"].each([&](const Any& id, const Any&) {
    const std::string name = id.as<std::string>("");
    size_t end = name.find('/');
    for (auto level = std::ranges::count(folder, '/'); level > 0 && end != name.npos; --level)
      end = name.find('/', end + 1);
    if (end != name.npos) folders.set(name.substr(0, end), true);
  });
  return folders;
}

// Where nothing at all lies under its path, the actor is wrong, and not the line that shows it.
void ActorSprite::warnOfTexture(const Any& missing) {
  if (missing == "") return;  // an actor without any picture is nobody's mistake
  // A path known to have pictures, or none at all as with `setCustomSprite`, means that just this
  // one name is wrong.
  if (path.empty() || path == found_path_) return Sprite::warnOfTexture(missing);
  // The actor's path has been reported already; one warning is enough until another missing path
  // takes its place.
  if (path == missing_path_) return;
  const Any folders = foldersBeside(path);
  if (folders[path] || Assets->getTexture(path) || Assets->getFrames(path)) {
    found_path_ = path;
    return Sprite::warnOfTexture(missing);
  }
  missing_path_ = path;

  const std::string searched;  // the line that holds the path
  const Meanwhile<const std::string*> blame(blamed_line, &searched);
  warnOfName("The actor \"" + actor->id.value_or("") + "\" has the path \"" + path + "\", where no pictures are", path,
             folders);
}

std::tuple<bool, double> ActorSprite::canTalk_() {
  // The options run from the most exact to the widest, so an entry for "walk/down" beats one for
  // "walk".
  for (const std::string& option : sprite_options)
    if (actor->hasTalkSprite(option)) return {true, actor->getTalkSpeed(option)};
  return {false, 0.25};
}

bool ActorSprite::isSprite_(std::string name) {
  for (const std::string& option : sprite_options)
    if (option == name) return true;
  return false;
}

Any ActorSprite::getValueForSprite_(Any map) {
  // Only an absent entry lets the search go on; a stored false is an answer.
  for (const std::string& option : sprite_options)
    if (const Any value = map[option]; !value.absent()) return value;
  return {};
}

std::tuple<std::optional<bool>, ActorSprite::Text> ActorSprite::isDirectional_(std::string id) {
  const auto exists = [](const std::string& name) { return Assets->getTexture(name) || Assets->getFrames(name); };
  // A picture of exactly this name wins over a set by direction.
  if (exists(id)) return {};
  for (const char* separator : {"_", "/"})
    if (exists(id + separator + "left")) return {true, separator};
  return {};
}

std::string ActorSprite::getDirectionalPath_(std::string name) {
  // An empty name gives "down" and not "_down", for pictures that lie directly in the folder.
  return name.empty() ? facing : name + dir_sep.value_or("") + facing;
}

void ActorSprite::setFacing_(std::string next) {
  facing = next;
  updateDirection();
}

void ActorSprite::updateDirection_() {
  // Goes to the base class with the animation kept, so a turn changes the picture but leaves
  // `sprite`, `full_sprite` and `anim` alone. `walk` comes here too, which catches a `facing` that
  // was assigned without `setFacing`.
  if (directional && last_facing != facing) BASE(Sprite, setSprite)(getDirectionalPath(sprite.value_or("")), true);
  last_facing = facing;
}

std::vector<double> ActorSprite::getOffset_() {
  // A forced offset hides those of the actor, even where it is zero.
  if (const Any forced = force_offset) return {forced.get(1, 0.0), forced.get(2, 0.0)};
  for (const std::string& option : sprite_options)
    if (actor->hasOffset(option)) {
      const auto [x, y] = actor->getOffset(option);
      return {x, y};
    }
  return {0, 0};
}

void ActorSprite::applyTransformTo_(Transform& transform, Number floor_x, Number floor_y) {
  BASE(Sprite, applyTransformTo)(transform, floor_x, floor_y);
  const std::vector<double> offset = getOffset();
  // Comes after the base class's transform, so the offset counts in the sprite's own pixels and
  // scales with it.
  transform.value.translate(offset.at(0), offset.at(1));
}

// --- every tick

void ActorSprite::update_() {
  if (actor->preSpriteUpdate(this)) return;
  mirror();
  // While an animation plays, the frame belongs to it, and a step would overwrite it.
  if (!playing) walk();
  if (aura) aura_siner += 0.25 * DTMULT;
  if (run_away) run_away_timer += DTMULT;
  BASE(Sprite, update)();
  actor->onSpriteUpdate(this);
}

void ActorSprite::mirror() {
  Any direction;
  for (const std::string& option : sprite_options) {
    direction = actor->getFlipDirection(option);
    if (direction) break;
  }
  if (!direction) {
    // The flip is taken back once, when a sprite that could be mirrored gives way to one that
    // can't. After that, a `flip_x` set from elsewhere is left alone.
    if (last_flippable) flip_x = last_flippable = false;
    return;
  }
  const bool to_side = facing == "left" || facing == "right";
  // Pictures by direction already face the right way. For the others, with the direction "right",
  // facing right flips and facing left doesn't; up and down keep the last flip.
  if (directional)
    flip_x = false;
  else if (to_side)
    flip_x = direction == Any(facing);
  last_flippable = true;
}

// A step that has begun is finished, whether its owner still walks or not.
void ActorSprite::walk() {
  const double step = std::floor(walk_frame);
  const bool steps = directional || walk_override;
  // A number that isn't whole is a step in progress. If the owner stops at 2.6, it still runs on
  // to 3, and only then does the branch below show the first frame. This relies on `approach`
  // landing exactly on the whole number.
  if (walk_frame != step || (steps && walking)) {
    walk_frame = utils::approach(walk_frame, step + 1, DT * (walk_speed > 0 ? walk_speed : 1));
    const double before = frame;
    setFrame(step);
    // Sounds on even frames and only when the frame changes: frame 2 is step 1, frame 4 is step 2.
    if (frame != before && on_footstep && std::fmod(frame, 2) == 0) on_footstep.call(this, std::floor(frame / 2));
  } else if (steps && frames && !walking && frame != 1) {
    setFrame(1);
  }
  updateDirection();
}

// --- drawing

void ActorSprite::draw_() {
  if (actor->preSpriteDraw(this)) return;
  // The run away picture replaces everything else, `onSpriteDraw` included.
  if (texture && run_away) return drawRunAway();
  if (texture && aura) drawAura();
  BASE(Sprite, draw)();
  if (texture && frozen) drawFrozen();
  actor->onSpriteDraw(this);
}

void ActorSprite::drawRunAway() {
  const auto [r, g, b, a] = getDrawColor();
  // Draws 81 copies, two pixels apart. From full alpha the first starts at 0.4 and the last at
  // 0.8, so they are gone when the timer reaches 3.2 and 6.4: the trail vanishes from left to
  // right.
  for (int i = 0; i <= 80; ++i) {
    Draw->setColor(r, g, b, a * 0.4 - run_away_timer / 8 + i / 200.0);
    Draw->draw(texture, i * 2, 0);
  }
}

// Whoever calls this has to call `popShader` after drawing.
static void pushAddColor(double r, double g, double b) {
  const Any inputs = Any::table();
  inputs.set("inputcolor", std::vector<double>{r, g, b});
  inputs.set("amount", 1);
  Draw->pushShader("AddColor", inputs);
}

// Red flames that rise from the sprite, a glow that breathes, and an outline.
void ActorSprite::drawAura() {
  const double w = texture->getWidth(), h = texture->getHeight();
  if (Any(Graphics->getCanvas()) == Any::global("SCREEN_CANVAS")) Graphics->setBlendMode("add");
  for (int i = 1; i <= 5; ++i) {
    // The copies are 9 apart and the remainder runs from 0 to 9, so when it starts over each copy
    // stands where the next one was, and the rising shows no jump.
    const double rise = 9 * i + std::fmod(aura_siner * 3, 9);
    const double across = 0.75 * rise + 4 * std::sin(rise / 4);
    const double up = 45 * (1 - std::cos(std::numbers::pi / 2 * rise / 45));
    // Above a height of 80 the flames are held back: at 160 they rise half as far in proportion.
    const double limit = std::min(1.0, 80 / h);
    Draw->setColor(1, 0, 0, (1 - up / 45) * 0.5);
    Draw->draw(texture, -(across / 180) * w, -(up / 82) * h * limit, 0, 1 + (across / 36) * 0.5,
               1 + (up / 36) * limit * 0.5);
  }
  Graphics->setBlendMode("alpha");

  const double phase = aura_siner / 5;
  // Up to a width of 70 the glow sways by the full 4 pixels, at 140 by 2; height has its own
  // limits.
  const double across = std::min(4 * 70 / w, 4.0), down = std::min(5 * 80 / h, 5.0),
               growth = std::min(0.2 * 80 / h, 0.2);
  Draw->setColor(1, 0, 0, 0.2);
  for (int side : {1, -1})
    Draw->draw(texture, w / 2 + side * std::sin(phase) * across / 2, h / 2 + side * std::cos(phase) * down / 2, 0, 1,
               1 + side * std::sin(phase) * growth / 2, w / 2, h / 2);

  pushAddColor(1, 0, 0);
  Draw->setColor(1, 1, 1, 0.3);
  // Four copies shifted by a pixel; the sprite is drawn over them afterwards, which leaves only
  // their rim.
  for (const auto& [x, y] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}}) Draw->draw(texture, x, y);
  Draw->popShader();
  // The picture that follows needs its own colour back.
  Draw->setColor(getDrawColor());
}

void ActorSprite::drawFrozen() {
  const double a = getDrawColor().a;
  const bool partly = freeze_progress < 1;
  if (partly) {
    Draw->pushScissor();
    // At a progress of 0.25 and a height of 40 the cut starts at 30, so only the lowest ten rows
    // look frozen.
    Draw->scissorPoints(Number(), texture->getHeight() * (1 - freeze_progress));
  }
  pushAddColor(0.8, 0.8, 0.9);
  const auto copy = [&](int x, int y, double alpha) {
    Draw->setColor(0, 0, 1, alpha);
    Draw->draw(texture, x, y);
  };
  copy(-1, -1, 0.8 * a);
  copy(1, -1, 0.4 * a);
  copy(-1, 1, 0.4 * a);
  copy(1, 1, 0.8 * a);
  Draw->popShader();

  Graphics->setBlendMode("add");
  Draw->setColor(0.8, 0.8, 0.9, 0.4 * a);
  Draw->draw(texture, 0, 0);
  // The blend mode lasts beyond this method, so it has to be put back.
  Graphics->setBlendMode("alpha");
  if (partly) Draw->popScissor();
}

SCRIPT_CLASS(ActorSprite, Sprite) {}
