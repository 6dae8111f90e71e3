// The party's health along the bottom of the dark world's screen: game().world->healthbar. The world shows it; it
// leaves by itself two seconds after the last menu or battle on the map. With more than three members it moves sideways
// to show the one who is marked.
#pragma once

#include "engine/game/world/ui/overworldactionbox.hpp"

class HealthBar : public Object {
  SCRIPT_MEMBERS(HealthBar)

 public:
  static constexpr double bar_height = 63;

  FIELD(List<OverworldActionBox>, action_boxes){this};  // of those who were in the party when the bar was made
  FIELD(bool, animation_done) = false;
  FIELD(double, animation_timer) = 0;
  FIELD(bool, animate_out) = false;
  FIELD(double, animation_y) = -bar_height;  // 0: all of it shows
  FIELD(double, auto_hide_timer) = 0;        // frames since it was last needed

  METHOD(init) void init_();
  METHOD(transitionIn) virtual void transitionIn_();  // a bar that is leaving comes back from where it stands
  METHOD(transitionOut) virtual void transitionOut_();
  METHOD(react) virtual void react_(Any member, std::string reaction);  // or a member's id
  void update_() override;
  void draw_() override;

  // For menus, which also work where there is no bar.
  static std::vector<OverworldActionBox*> shownBoxes();
  static void showReactions(Item* item, PartyMember& user);  // what each member has to say to that

 private:
  void scrollToChosen();
};
