/*
 * Turns names into textures or lists of frames, draws them, and fades from one picture to another.
 * A request passes through setSprite to setFrames or setTexture, and both reach setTextureExact,
 * where texture, id and size change together. Each tick moves the fade on first, then the
 * animation's routine, then its duration. The picture being faded to is kept apart from the
 * current one until the fade ends and replaces it.
 */
#include "engine/objects/sprite.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/utils.hpp"

using script::Any;
using utils::approach;

void Sprite::init_(Any sprite, Number x, Number y, Number width, Number height, std::optional<std::string> folder) {
  BASE(Object, init)(x, y, width, height);
  // This and `path` must be set before setSprite, which uses both. A height given without a width
  // is replaced by the picture's.
  use_texture_size = !width;
  path = folder.value_or("");
  setSprite(sprite);
  frame = anim_speed = 1;  // it begins still, whatever a subclass did there
  anim_waiting = 0;
  anim_duration = -1;
  playing = loop = false;
  anim_sprite = "";
  anim_callback = anim_frames = anim_routine_func = anim_routine = nullptr;
  resetCrossFade();
}

// Without y both directions follow x: setWrap(true) tiles both ways, setWrap(true, false) only
// across.
void Sprite::setWrap_(bool x, std::optional<bool> y) {
  wrap_texture_x = x;
  wrap_texture_y = y.value_or(x);
}

// --- which picture

Texture* Sprite::getTexture_() { return texture; }

// "faces" and "happy" give "faces/happy"; if either is empty no slash is added.
std::string Sprite::getPath_(std::string name) { return path + (path.empty() || name.empty() ? "" : "/") + name; }

bool Sprite::hasSprite_(std::string name) {
  const std::string id = getPath(name);
  return Assets->getTexture(id) || Assets->getFrames(id);
}

bool Sprite::isSprite_(std::string name) { return texture_path == getPath(name); }

// A Texture can count as a table too, so it is ruled out before a table is taken for an animation.
void Sprite::set_(Any value, Any, bool) {
  if (value.isTable() && !value.object<Texture>())
    setAnimation(value);
  else
    setSprite(value);
}

Any Sprite::idOf(const Any& name) { return name.isText() ? Any(getPath(name.to<std::string>())) : name; }

void Sprite::setSprite_(Any sprite, bool keep_anim, bool) {
  sprite = idOf(sprite);
  // A name is looked up among the frame lists first, so a list wins over a single picture of the
  // same name.
  const bool listed = sprite.isText() ? bool(Assets->getFrames(sprite)) : sprite.isTable();
  if (listed && !sprite.object<Texture>())
    setFrames(sprite, keep_anim);
  else
    setTexture(sprite, keep_anim);
}

void Sprite::setTexture_(Any next, bool keep_anim) {
  // Must be cleared before stop, whose setFrame(1) would otherwise put a frame of the old list
  // over the new picture.
  frames = nullptr;
  setTextureExact(next);
  if (!keep_anim) stop();
}

void Sprite::setTextureExact_(Any next) {
  Texture* found = next.isText() ? Assets->getTexture(next) : next.object<Texture>();
  // Nil takes the picture away without a warning.
  if (!found && next) warnOfTexture(next);
  texture = found;
  texture_path = Assets->getTextureID(next).as<std::string>();
  if (!use_texture_size) return;
  width = found ? found->getWidth() : 0;
  height = found ? found->getHeight() : 0;
}

void Sprite::warnOfTexture(const Any& missing) {
  const Any data = Any::of(Assets)["data"];
  warnOfName("Texture not found: " + utils::dump(missing), missing.as<std::string>(""), data["texture"],
             data["frame_ids"]);
}

// --- frames

void Sprite::setFrames_(Any list, bool keep_anim) {
  frames = list.isText() ? Assets->getFrames(list) : list;
  // Keeping the animation keeps the frame number, wrapped into the new list: frame 5 of a list of
  // 3 becomes 2.
  if (keep_anim)
    setFrame(frame);
  else
    stop();
}

// At least 1, also for an empty list, because setFrame divides by it.
lua_Integer Sprite::frameCount() const {
  const lua_Integer count = frames ? frames.get().size() : 1;
  return std::max<lua_Integer>(count, 1);
}

// Wraps round at both ends: of 4 frames, 5 becomes 1 and 0 becomes 4.
void Sprite::setFrame_(double next) {
  const double count = double(frameCount());
  frame = next - std::floor((next - 1) / count) * count;
  updateTexture();
}

// Of 4 frames, 0.5 gives floor(2) + 1 = 3 and 0.99 gives 4.
void Sprite::setProgress_(double progress) {
  if (!frames) script::fail("this sprite has no frames to make progress through");
  setFrame(std::floor(double(frameCount()) * progress) + 1);
}

void Sprite::updateTexture_() {
  if (frames) setTextureExact(frames.get()[frame]);
}

// --- every tick

void Sprite::update_() {
  // Clears an animation whose routine can't go on before updateAnimation tries to continue it. The
  // frame and the duration stay.
  if ((playing || loop || anim_routine) && !animates()) stop(true);
  if (crossfade_speed != 0 && crossfade_alpha != 1) {
    crossfade_alpha = approach(crossfade_alpha, 1, crossfade_speed * DTMULT);
    if (crossfade_alpha == 1 && crossfade_after) crossfade_after.call(this);
  }
  if (playing) updateAnimation();
  if (anim_callback) updateDuration();
  BASE(Object, update)();
}

void Sprite::draw_() {
  const auto [r, g, b, a] = getDrawColor();
  const auto show = [&](Texture* picture, double alpha, double x, double y) {
    Draw->setColor(r, g, b, alpha);
    Draw->draw(picture, x, y);
  };
  const bool fading = crossfade_alpha > 0 && crossfade_texture;
  const auto showAt = [&](double x, double y) {
    // With an alpha of 0.8 and a fade at 0.25, the old picture gets 0.6 if it fades out, else 0.8,
    // and the new one 0.2 over it.
    show(texture, fading && crossfade_out ? a * (1 - crossfade_alpha) : a, x, y);
    if (fading) show(crossfade_texture, a * crossfade_alpha, x, y);
  };
  if (texture && (wrap_texture_x || wrap_texture_y))
    for (const auto& place : Draw->tiles(*texture, wrap_texture_x, wrap_texture_y)) showAt(place.x, place.y);
  else if (texture)
    showAt(0, 0);
  BASE(Object, draw)();
}

Object* Sprite::flash_(Number offset_x, Number offset_y, Number flash_layer) {
  const Function makeFlash = Any::global("FlashFade").to<Function>("FlashFade");
  Object& flash = makeFlash(texture, offset_x.value_or(0), offset_y.value_or(0)).need<Object>();
  flash.layer = flash_layer.value_or(100);
  return addChild(flash);
}

// --- fading to another picture

void Sprite::setCrossFadeTexture_(Any next) {
  const Any id = idOf(next);
  crossfade_texture_path = Assets->getTextureID(id).as<std::string>();
  crossfade_texture = id.isText() ? Assets->getTexture(id) : id.to<Texture*>("the picture to fade to");
}

void Sprite::crossFadeTo_(Any next, Number time, bool fade_out, Function after) {
  // Spreads what is left of the fade over the time, in steps of 1/30 second: from 0 in 2 seconds
  // that is 1/60 a step. The lower bound avoids a division by zero, so a time of 0 ends at the
  // next update.
  crossFadeToSpeed(next, (1 - crossfade_alpha) / 30 / std::max(time.value_or(1), 1e-6), fade_out, after);
}

void Sprite::crossFadeToSpeed_(Any next, Number speed, bool fade_out, Function after) {
  setCrossFadeTexture(next);
  crossfade_speed = speed.value_or(0.04);
  crossfade_out = fade_out;
  // The fade is reset before `after` is called, so that `after` may begin another one without
  // having it wiped.
  const auto arrive = [](Any id, Function after, Sprite& sprite) {
    sprite.setTexture(id);
    sprite.resetCrossFade();
    if (after) after(sprite);
  };
  // The id is worked out now, so a later change of `path` doesn't alter where the fade ends.
  crossfade_after = closure(arrive, idOf(next), after);
}

// Also drops crossfade_after, so a fade that is reset midway never calls it.
void Sprite::resetCrossFade_() {
  crossfade_alpha = crossfade_speed = 0;
  crossfade_out = false;
  crossfade_texture = nullptr;
  crossfade_texture_path.reset();
  crossfade_after = nullptr;
}

// A sprite that its parent holds as `sprite` can't be selected by itself.
bool Sprite::canDebugSelect_() {
  if (!debug_select) return false;
  return !parent || !(Any::of(parent)["sprite"] == Any(this));
}

SCRIPT_CLASS(Sprite, Object) { script::runEmbedded("src/engine/objects/sprite.lua"); }
