// A component inside the frame of the game's dialogue boxes. The frame lies in its padding.
#pragma once

#include "engine/ui/component.hpp"

class UIBox;

class BoxComponent : public Component {
  SCRIPT_MEMBERS(BoxComponent)

 public:
  struct Options : Table {
    KEY(std::optional<std::string>, skin)
  };

  FIELD(Ref<UIBox>, box){this};

  METHOD(init) void init_(Sizing* x_sizing = nullptr, Sizing* y_sizing = nullptr, Options options = {});
  std::vector<Object*> getComponents_() override;
  void update_() override;
};
