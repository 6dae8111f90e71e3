/*
 * Gives a recruit its starting values and turns its progress into a table and back. Besides what
 * the hooks add, only id, recruited and hidden go into that table.
 */
#include "engine/game/data/recruit.hpp"

using script::Any;

void Recruit::init_() {
  for (script::Value* number : {&chapter, &level, &attack, &defense, &recruited}) *number = 0;
  box_gradient_color = std::vector<double>{1, 1, 1, 1};
  // Slot 1, the picture, is left unset; a frame lasts 4/30 of a second, about 0.13.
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
  // Last, so that the hook gets a filled record and can add to it.
  onSave(record);
  return record;
}

void Recruit::load_(Any data) {
  // A key that data lacks leaves the field as it was.
  recruited = data.get("recruited", recruited.get());
  hidden = data.get("hidden", hidden);
  onLoad(data);
}

SCRIPT_CLASS(Recruit) {
  METHODS(Recruit, init, save, load, getName, getDescription, getChapter, getLevel, getAttack, getDefense, getElement,
          getLike, getDislike, getBoxGradientType, getBoxGradientColor, getBoxSprite, getRecruitAmount, getRecruited,
          setRecruited, getHidden, setHidden)
  HOOKS(Recruit, onSave, onLoad)
  FIELDS(Recruit, id, name, recruit_amount, index, description, chapter, level, attack, defense, element, like, dislike,
         box_gradient_type, box_gradient_color, box_sprite, recruited, hidden)
}
