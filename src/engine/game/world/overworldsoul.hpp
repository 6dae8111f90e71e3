// Where the party can be hit in the overworld. Unseen, it sits in the member who carries the soul; in a battle on the
// map it shows and moves into the player. The world makes one with each player.
#pragma once

#include "engine/objects/sprite.hpp"

class World;
class WorldBullet;

class OverworldSoul : public Object {
  SCRIPT_MEMBERS(OverworldSoul)

 public:
  FIELD(Ref<Sprite>, sprite){this};
  FIELD(Ref<World>, world){this};
  FIELD(double, inv_timer) = 0;        // seconds in which nothing hurts it
  FIELD(double, inv_flash_timer) = 0;  // how many of them have passed

  METHOD(init) void init_(Number x = {}, Number y = {});
  METHOD(onCollide) virtual void onCollide_(Object& bullet);  // in every tick of touching; tells the bullet

  bool canDebugSelect_() override;
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void update_() override;
  void draw_() override;

 private:
  void touchBullets();
  void updateFlashing();
  void updatePlace();
};
