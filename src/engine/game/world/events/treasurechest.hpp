// A chest, centred on its position.
#pragma once

#include "engine/game/world/events/container.hpp"

// A container with its own set-up, sound, texts and way of shutting; whatever isn't overridden
// here is left to Container.
class TreasureChest : public Container {
  SCRIPT_MEMBERS(TreasureChest)

 public:
  METHOD(init) void init_(Any x = {}, Any y = {}, Properties properties = {});

 protected:
  const char* openingSound() const override;
  Pages emptyText() const override;
  Pages foundText(const std::string& name) const override;
  void closeAgain() override;
};
