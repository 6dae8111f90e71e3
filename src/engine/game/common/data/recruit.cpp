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

Any Recruit::save_() {
  const Any record = Any::table();
  record.set("id", id);
  record.set("recruited", recruited);
  record.set("hidden", hidden);
  onSave(record);
  return record;
}

void Recruit::load_(Any data) {
  recruited = data.get("recruited", recruited.get());
  hidden = data.get("hidden", hidden);
  onLoad(data);
}

SCRIPT_CLASS(Recruit) {}
