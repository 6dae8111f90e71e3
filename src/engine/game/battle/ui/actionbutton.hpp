// One command of an action box. A mod's own is a subclass, or a type that onActionSelect(battler, button) of the
// encounter or the mod takes care of.
#pragma once

#include "engine/objects/object.hpp"

class ActionBox;
class PartyBattler;
class Texture;

class ActionButton : public Object {
  SCRIPT_MEMBERS(ActionButton)

 public:
  FIELD(std::string, type);                    // "fight", "act", "magic", "item", "spare", "defend" or a mod's
  FIELD(Ref<Texture>, texture){this};          // "ui/battle/btn/" and the type
  FIELD(Ref<Texture>, hovered_texture){this};  // the same with "_h", if there is one
  FIELD(Ref<Texture>, special_texture){this};  // with "_a"

  // The box sets these.
  FIELD(Ref<PartyBattler>, battler){this};
  FIELD(Ref<ActionBox>, actbox){this};
  FIELD(bool, hovered) = false;
  FIELD(bool, selectable) = true;

  METHOD(init) void init_(std::string type, PartyBattler* battler = nullptr, Number x = {}, Number y = {});
  METHOD(select) virtual void select_();          // the player pressed it
  EMPTY_HOOK(unselect)                            // and came back to its member
  METHOD(hasSpecial) virtual bool hasSpecial_();  // true makes it pulse
  void draw_() override;

 private:
  void openMagicMenu();
  void listXActions();
  void listSpells();
  void openItemMenu();
};
