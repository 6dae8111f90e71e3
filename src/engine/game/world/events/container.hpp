// What chests and trash cans have in common: an item or some money, given once in a save file. Their flag "opened"
// remembers it, once the item has found room.
//
// Scripts don't see this class. To them both derive from Event, and have these fields themselves.
#pragma once

#include "engine/game/world/event.hpp"

class Container : public Event {
  SCRIPT_MEMBERS(Container)

 public:
  FIELD(Value, item){this};       // or its id
  FIELD(Number, money);           // without an item; it goes to the dark purse in either world
  FIELD(Text, set_flag);          // set when it was emptied
  FIELD(Value, set_value){this};  // none: true

  METHOD(onInteract) virtual bool onInteract_(Object* player = nullptr, Text facing = {});
  void onAdd_(Object* parent) override;
  std::vector<std::string> getDebugInfo_() override;

 protected:
  using Pages = std::vector<std::string>;
  static constexpr int closed_frame = 1, open_frame = 2;

  void build(Any x, Any y, const Properties& properties, const char* picture, platform::Rect foot);

  virtual const char* openingSound() const = 0;
  virtual Pages emptyText() const = 0;
  virtual Pages foundText(const std::string& name) const = 0;  // before the page on where it went
  virtual void closeAgain() {}                                 // the text about its refused item is over

 private:
  void giveContents();
};
