// The picture of a bullet, in a battle or on a map.
#pragma once

#include "engine/objects/sprite.hpp"

// Puts a new sprite, or none, in the place of the bullet's `sprite`, and gives the bullet its size. `speed` is in
// seconds a frame; without it the picture stands still.
inline Sprite* replaceBulletSprite(Object& bullet, script::Ref<Sprite>& sprite, const script::Any& texture,
                                   std::optional<double> speed, std::optional<bool> loop,
                                   const script::Function& on_finished) {
  if (sprite) sprite->remove();
  sprite = nullptr;
  if (!texture) return nullptr;
  sprite = script::make<Sprite>(texture);
  sprite->inherit_color = true;
  bullet.addChild(*sprite);
  if (speed) sprite->play(*speed, loop.value_or(true), on_finished);
  bullet.width = sprite->width;
  bullet.height = sprite->height;
  return sprite;
}
