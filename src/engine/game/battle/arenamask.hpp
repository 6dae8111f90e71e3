// An object whose children show only inside an arena: wave:spawnBulletTo(Game.battle.mask, ...).
#pragma once

#include "engine/objects/object.hpp"

class Arena;
class MaskFX;

class ArenaMask : public Object {
  SCRIPT_MEMBERS(ArenaMask)

 public:
  FIELD(Ref<Arena>, arena){this};  // none: whichever the battle has; without any, nothing shows
  FIELD(Ref<MaskFX>, mask_fx){this};

  METHOD(init) void init_(Number layer = {}, Number x = {}, Number y = {}, Arena* arena = nullptr);
  void fullDraw_(bool no_children = false, bool dont_transform = false) override;

 private:
  Arena* findArena() const;
};
