// What the pages share that show one party member at a time: the row of heads, captions, and the rows of stats.
#pragma once

#include "engine/game/world/ui/dark/darkmenupartyselect.hpp"
#include "engine/game/world/ui/dark/darkpage.hpp"
#include "script/keyed.hpp"

class DarkMemberPage : public DarkPage {
  SCRIPT_MEMBERS(DarkMemberPage)

 public:
  using Pictures = script::Keyed<Texture*>;

  FIELD(Ref<DarkMenuPartySelect>, party){this};
  FIELD(Ref<Texture>, arrow_sprite){this};
  FIELD(Pictures, caption_sprites){this};  // "char", "stats"...
  FIELD(Pictures, stat_icons){this};       // by stat

  void onRemove_(Object* parent) override;

 protected:
  struct StatRow {
    const char* stat;
    const char* label;
    const char* icon;
  };
  static constexpr StatRow stat_rows[] = {{"attack", "攻击:", "ui/menu/icon/sword"},
                                          {"defense", "防御:", "ui/menu/icon/armor"},
                                          {"magic", "魔法:", "ui/menu/icon/magic"}};
  static constexpr double stat_icon_x = -8;
  static constexpr double stat_label_x = 18;
  static constexpr double stat_value_x = 148;
  static constexpr double first_stat_y = 118;
  static constexpr double icon_drop = 6;  // an icon stands so much lower than its text

  void beginMemberPage(std::initializer_list<const char*> captions);
  PartyMember& member();  // the chosen one
  void drawCaption(const char* name, platform::Point place);
  void drawFrameCaption(const char* name, platform::Point place);  // in a gap that it makes in the frame
  void drawStatLabel(const StatRow& row, double top);
};
