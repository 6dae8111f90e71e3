/*
 * Gives colliders and sprites their simplest behaviour: a plain Collider reports a hit with
 * whatever it is asked about, and Sprite's own draw shows nothing.
 */
#include "engine/colliders/collider.hpp"
#include "engine/draw.hpp"
bool Collider::collidesWith_(script::Any) { return true; }
SCRIPT_CLASS(Collider) { METHODS(Collider, collidesWith) FIELDS(Collider, parent, x, y) script::runEmbedded("src/engine/stubs.lua"); }
SCRIPT_CLASS(Hitbox, Collider) { FIELDS(Hitbox, width, height) }
#include "engine/objects/sprite.hpp"
void Sprite::draw_() {}
