#include "engine/objects/sprite.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/utils.hpp"

using script::Any;
using script::L;
using utils::approach;

void Sprite::init_(Any sprite, Number x, Number y, Number width, Number height, std::optional<std::string> folder) {
  BASE(Object, init)(x, y, width, height);
  use_texture_size = !width;
  path = folder.value_or("");
  setSprite(sprite);
  frame = 1, anim_speed = 1, anim_waiting = 0, anim_duration = -1;  // it begins still, whatever a subclass did there
  playing = loop = false;
  anim_callback = anim_frames = anim_routine_func = anim_routine = nullptr;
  resetCrossFade();
}

void Sprite::setWrap_(bool x, std::optional<bool> y) { wrap_texture_x = x, wrap_texture_y = y.value_or(x); }

// --- which picture

Texture* Sprite::getTexture_() { return texture; }

std::string Sprite::getPath_(std::string name) { return path + (path.empty() || name.empty() ? "" : "/") + name; }

bool Sprite::hasSprite_(std::string name) {
  const std::string id = getPath(name);
  return Assets->getTexture(id) || Assets->getFrames(id);
}

bool Sprite::isSprite_(std::string name) { return texture_path == getPath(name); }

void Sprite::set_(Any value) {
  if (value.isTable() && !value.object<Texture>())
    setAnimation(value);
  else
    setSprite(value);
}

void Sprite::setSprite_(Any sprite, bool keep_anim) {
  if (sprite.isText()) sprite = getPath(*sprite.as<std::string>());
  const bool listed = sprite.isText() ? bool(Assets->getFrames(sprite)) : sprite.isTable();
  if (listed && !sprite.object<Texture>())
    setFrames(sprite, keep_anim);
  else
    setTexture(sprite, keep_anim);
}

void Sprite::setTexture_(Any next, bool keep_anim) {
  frames = nullptr;
  setTextureExact(next);
  if (!keep_anim) stop();
}

void Sprite::setTextureExact_(Any next) {
  Texture* found = next.isText() ? Assets->getTexture(next) : next.object<Texture>();
  if (!found && next) warn("Texture not found: " + Any::global("Utils")["dump"].call<std::string>(next));
  texture = found;
  texture_path = Assets->getTextureID(next).as<std::string>();
  if (!use_texture_size) return;
  width = found ? found->getWidth() : 0;
  height = found ? found->getHeight() : 0;
}

// --- frames

void Sprite::setFrames_(Any list, bool keep_anim) {
  frames = list.isText() ? Assets->getFrames(list) : list;
  if (keep_anim)
    setFrame(frame);
  else
    stop();
}

lua_Integer Sprite::frameCount() const {
  const lua_Integer count = frames ? frames.get().size() : 1;
  return std::max<lua_Integer>(count, 1);
}

void Sprite::setFrame_(double next) {
  const double count = double(frameCount());
  frame = next - std::floor((next - 1) / count) * count;
  updateTexture();
}

void Sprite::setProgress_(double progress) {
  if (!frames) script::fail("this sprite has no frames to make progress through");
  setFrame(std::floor(double(frameCount()) * progress) + 1);
}

void Sprite::updateTexture_() {
  if (frames) setTextureExact(frames.get()[frame]);
}

// --- animation

void Sprite::resume_() { playing = true; }
void Sprite::pause_() { playing = false; }

void Sprite::stop_(bool keep_frame) {
  playing = loop = false;
  anim_waiting = 0;
  anim_frames = anim_routine_func = anim_routine = nullptr;
  if (keep_frame) return;
  anim_duration = -1;
  setFrame(1);
}

// Its routine can go on: it is in the middle of a wait.
bool Sprite::animates() const {
  if (!anim_routine) return false;
  const script::Balance balance;
  anim_routine.push();
  lua_State* routine = lua_tothread(L, -1);
  return routine && lua_status(routine) == LUA_YIELD;
}

void Sprite::update_() {
  if ((playing || loop || anim_routine) && !animates()) stop(true);
  if (crossfade_speed != 0 && crossfade_alpha != 1) {
    crossfade_alpha = approach(crossfade_alpha, 1, crossfade_speed * DTMULT);
    if (crossfade_alpha == 1 && crossfade_after) crossfade_after.call(this);
  }
  if (playing) updateAnimation();
  if (anim_callback) updateDuration();
  BASE(Object, update)();
}

void Sprite::updateAnimation() {
  anim_waiting = approach(anim_waiting, 0, DT * anim_speed);
  if (anim_waiting > 0) return;
  const Any routine = anim_routine;
  _continueAnimation();
  if (animates() || !(routine == anim_routine)) return;  // it may have begun another one
  stop(true);
  if (anim_callback && anim_duration == -1) anim_callback.call(this);
}

void Sprite::updateDuration() {
  if (anim_duration > 0) {
    anim_duration = approach(anim_duration, 0, DT);
  } else if (anim_duration == 0) {
    stop(true);
    anim_duration = -1;
    anim_callback.call(this);
  }
}

void Sprite::draw_() {
  const auto [r, g, b, a] = getDrawColor();
  const auto show = [&](Texture* picture, double alpha, double x, double y) {
    Draw->setColor(r, g, b, alpha);
    Draw->draw(picture, x, y);
  };
  const bool fading = crossfade_alpha > 0 && crossfade_texture;
  const auto showAt = [&](double x, double y) {
    show(texture, fading && crossfade_out ? a * (1 - crossfade_alpha) : a, x, y);
    if (fading) show(crossfade_texture, a * crossfade_alpha, x, y);
  };
  if (texture && (wrap_texture_x || wrap_texture_y))
    for (const auto& place : Draw->tiles(*texture, wrap_texture_x, wrap_texture_y)) showAt(place.x, place.y);
  else if (texture)
    showAt(0, 0);
  BASE(Object, draw)();
}

void Sprite::resetCrossFade_() {
  crossfade_alpha = crossfade_speed = 0;
  crossfade_out = false;
  crossfade_texture = nullptr;
  crossfade_texture_path.reset();
  crossfade_after = nullptr;
}

bool Sprite::canDebugSelect_() {
  if (!debug_select) return false;
  return !parent || !(Any::of(parent)["sprite"] == Any(this));
}

SCRIPT_CLASS(Sprite, Object) { script::runEmbedded("src/engine/objects/sprite.lua"); }
