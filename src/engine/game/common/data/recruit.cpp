/*
 * Gives a recruit its starting values, and carries just its progress, not its texts, through a
 * save record.
 */
#include "engine/game/common/data/recruit.hpp"

using script::Any;

void Recruit::init_() {
  for (script::Value* number : {&chapter, &level, &attack, &defense, &recruited}) *number = 0;
  box_gradient_color = std::vector<double>{1, 1, 1, 1};
  const Any sprite = Any::table();
  sprite.set(2, 0);
  sprite.set(3, 0);
  sprite.set(4, 4.0 / 30);
  box_sprite = sprite;
}

RecruitRecord Recruit::save_() {
  const RecruitRecord record = RecruitRecord().id(id).recruited(recruited).hidden(hidden);
  onSave(record);
  return record;
}

void Recruit::load_(RecruitRecord data) {
  // This tests for absence, not truth, because a saved false has a meaning of its own.
  if (!data.recruited().absent()) recruited = data.recruited();
  hidden = data.hidden().value_or(hidden);
  onLoad(data);
}

SCRIPT_CLASS(Recruit) {}
