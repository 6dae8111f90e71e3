// Lists the enemies that the party has recruited or begun to, and shows a page of details for each. There must be one.
#pragma once

#include "engine/game/common/data/recruit.hpp"
#include "engine/game/world/ui/menupanel.hpp"

class RecruitMenu : public MenuPanel {
  SCRIPT_MEMBERS(RecruitMenu)

 public:
  ENUM(State, SELECT, INFO)  // the list, the details

  FIELD(List<Recruit>, recruits){this};
  FIELD(State, state) = State::SELECT;
  FIELD(int, selected) = 1;
  FIELD(int, selected_page) = 1;
  FIELD(int, old_selection) = 1;  // as the tick began

  FIELD(Ref<Sprite>, heart){this};
  FIELD(Ref<Sprite>, recruit_box){this};     // the gradient,
  FIELD(Ref<Sprite>, recruit_sprite){this};  // and the recruit, its child
  FIELD(Ref<Font>, description_font){this};
  FIELD(Ref<Texture>, arrow_left){this};
  FIELD(Ref<Texture>, arrow_right){this};

  METHOD(init) void init_();
  METHOD(setRecruitInBox) virtual void setRecruitInBox_(int selected);
  METHOD(getLimit) virtual int getLimit_() { return 9; }  // rows of a page
  METHOD(getMaxPages) virtual int getMaxPages_();
  METHOD(getFirstSelectedInPage) virtual int getFirstSelectedInPage_();
  METHOD(getLastSelectedInPage) virtual int getLastSelectedInPage_();
  void update_() override;
  void draw_() override;

 private:
  Recruit& recruitAt(int position);
  int pageOf(double position);
  void moveInList();
  void enter(State next);
  platform::Point heartPlace();

  void drawList();
  void drawCard(Recruit& recruit);
  void drawDetails(Recruit& recruit);
};
