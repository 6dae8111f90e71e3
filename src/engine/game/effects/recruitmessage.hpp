// A stamp such as "recruit", "lost" or "frozen": it squashes into place, stays a second, and rises away.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class RecruitMessage : public Object {
  SCRIPT_MEMBERS(RecruitMessage)

 public:
  FIELD(std::string, type) = "miss";  // a picture of ui/battle/msg
  FIELD(Ref<Texture>, texture){this};
  // "2/3" below the stamp, where the second is above 1
  FIELD(double, first_number) = 1;
  FIELD(double, second_number) = 1;

  FIELD(double, timer) = 0;       // frames
  FIELD(double, lerp_timer) = 0;  // of the current stretch
  FIELD(double, stretch_x) = 4;
  FIELD(double, stretch_y) = 0;
  FIELD(Number, start_x);  // its middle

  METHOD(init) void init_(std::optional<std::string> type = {}, Number x = {}, Number y = {});
  void update_() override;
  void draw_() override;

 private:
  void updateEntrance(double before);
  void drawCounter();
};
