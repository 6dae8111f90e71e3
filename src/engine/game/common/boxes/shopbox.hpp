// A small panel for sales in the overworld: the party's money and what it can still carry. It stands in the half of the
// screen where the player isn't.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/game/common/boxes/uibox.hpp"

class Shopbox : public Object {
  SCRIPT_MEMBERS(Shopbox)

 public:
  FIELD(script::Ref<UIBox>, box){this};
  FIELD(script::Ref<Font>, font){this};

  METHOD(init) void init_();
  void draw_() override;
};
