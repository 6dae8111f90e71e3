/*
 * Cuts the children to the arena's area through a mask effect. The effect gets a function instead
 * of an arena, so it follows one that is added, replaced or removed later.
 */
#include "engine/game/battle/arenamask.hpp"

#include "engine/core/constants.hpp"
#include "engine/drawfx/maskfx.hpp"
#include "engine/game/battle/arena.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/game.hpp"

void ArenaMask::init_(Number at_layer, Number x, Number y, Arena* of) {
  BASE(Object, init)(x, y);
  layer = at_layer.value_or((::layer("BATTLE_LAYERS", "below_bullets") + ::layer("BATTLE_LAYERS", "bullets")) / 2);
  arena = of;
  mask_fx = script::make<MaskFX>(closure([this] { return findArena(); }));
  addFX(*mask_fx);
}

Arena* ArenaMask::findArena() const {
  Arena* found = arena;
  if (!found && game().battle) found = game().battle->arena;
  // An arena without a parent counts as none, so nothing shows once it has been removed.
  return found && found->parent ? found : nullptr;
}

void ArenaMask::fullDraw_(bool no_children, bool dont_transform) {
  mask_fx->active = !children.empty();  // the effect costs two canvases
  BASE(Object, fullDraw)(no_children, dont_transform);
}

SCRIPT_CLASS(ArenaMask, Object) {}
