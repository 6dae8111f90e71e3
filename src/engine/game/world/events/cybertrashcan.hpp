// A trash can to dig through. Its position is the middle of its lower edge.
#pragma once

#include "engine/game/world/events/container.hpp"

class CyberTrashCan : public Container {
  SCRIPT_MEMBERS(CyberTrashCan)

 public:
  METHOD(init) void init_(Any x = {}, Any y = {}, Properties properties = {});

 protected:
  const char* openingSound() const override;
  Pages emptyText() const override;
  Pages foundText(const std::string& name) const override;
};
