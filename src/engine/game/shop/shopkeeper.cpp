/*
 * Keeps the one sprite of a shop's keeper and finds the actor whose voice and font the shop uses.
 * A new actor always brings a new sprite, whereas a plain picture changes the present sprite, if
 * there is one. Emotes go to that sprite too, or make the first.
 */
#include "engine/game/shop/shopkeeper.hpp"

#include "engine/game/common/data/actorsprite.hpp"
#include "script/answered.hpp"

void Shopkeeper::init_() { BASE(Object, init)(); }

Actor* Shopkeeper::getActor_() {
  if (actor) return actor;
  const auto* const figure = script::castTo<ActorSprite>(sprite);
  return figure ? figure->actor : static_cast<Actor*>(nullptr);
}

Sprite* Shopkeeper::show(Sprite* made) {
  // The old sprite has to go first, or it would remain a child and be drawn along with the new
  // one.
  if (sprite) sprite->remove();
  sprite = made;
  sprite->setScale(2);
  sprite->setOrigin(0.5, 1);
  addChild(*sprite);
  return sprite;
}

Sprite* Shopkeeper::setActor_(Any wanted) {
  Actor* const chosen = Actor::from(wanted);
  if (!chosen) script::fail("a shopkeeper needs an actor or the id of one");
  return show(&script::answered(chosen->createSprite(), "createSprite"));
}

Sprite* Shopkeeper::setSprite_(Any picture) {
  if (!sprite) return show(script::make<Sprite>(picture));
  sprite->setSprite(picture);
  return sprite;
}

void Shopkeeper::setAnimation_(Any animation) {
  if (!sprite) script::fail("Attempt to set animation with no sprite");
  sprite->setAnimation(animation);
}

void Shopkeeper::onEmote_(Any emote) {
  if (sprite)
    sprite->set(emote);
  else
    setSprite(emote);
}

SCRIPT_CLASS(Shopkeeper, Object) {}
