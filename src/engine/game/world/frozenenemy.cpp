/*
 * Builds a statue from an actor: an interactable with the actor's size, hitbox and sprite, held in
 * one pose.
 */
#include "engine/game/world/frozenenemy.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/objects/debuglines.hpp"
#include "script/answered.hpp"

void FrozenEnemy::init_(Any wanted_actor, Number x, Number y, Properties properties) {
  struct Options : Properties {
    PROPERTY(std::string, facing, "left")
    PROPERTY(bool, solid, false)
    PROPERTY(Any, encounter)
  };
  const Options options{properties};
  actor = Actor::from(wanted_actor);
  // The actor has to be known before the base's init, which is given this shape; a size that the
  // actor lacks counts as 0.
  const Array<double> shape{actor->getWidth().value_or(0), actor->getHeight().value_or(0)};
  BASE(Interactable, init)(x, y, shape, properties);
  // Set after the base's init, so it replaces whatever text that may have left.
  text = Array<Any>{"* (It's frozen solid...)"};
  setOrigin(0.5, 1);
  setScale(2);
  collider = script::make<Hitbox>(this, actor->getHitbox());
  solid = options.solid();
  encounter = options.encounter();

  ActorSprite* figure = &script::answered(actor->createSprite(), "createSprite");
  sprite = figure;
  addChild(*sprite);
  figure->setFacing(options.facing());
  // An actor without a "frozen" animation is shown in its "hurt" one.
  figure->setAnimation(actor->getAnimation("frozen") ? "frozen" : "hurt");
  figure->frozen = true;
}

std::vector<std::string> FrozenEnemy::getDebugInfo_() {
  DebugLines lines{BASE(Interactable, getDebugInfo)()};
  lines.add("Actor", actor->getName());
  return lines;
}

SCRIPT_CLASS(FrozenEnemy, Interactable) {}
