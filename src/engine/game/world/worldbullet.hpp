// A bullet of a battle on the map: it hurts the whole party when it touches the overworld's soul. Content derives its
// own in scripts/world/bullets; World.spawnBullet makes them.
#pragma once

#include "engine/objects/sprite.hpp"

class OverworldSoul;
class World;

class WorldBullet : public Object {
  SCRIPT_MEMBERS(WorldBullet)

 public:
  FIELD(Ref<Sprite>, sprite){this};
  FIELD(Ref<World>, world){this};
  FIELD(double, damage) = 10;          // to each member
  FIELD(double, inv_timer) = 4.0 / 3;  // seconds in which the soul is safe afterwards
  FIELD(bool, destroy_on_hit) = false;
  FIELD(bool, battle_fade) = true;  // it only shows in battles
  FIELD(bool, remove_offscreen) = true;

  METHOD(init) void init_(Number x = {}, Number y = {}, Any texture = {});
  METHOD(setSprite)  // the collider stays as it is
  virtual Sprite* setSprite_(Any texture = {}, Number speed = {}, std::optional<bool> loop = {},
                             Function on_finished = {});
  METHOD(isBullet) virtual bool isBullet_(std::string id);  // of that class, or of one derived from it
  METHOD(getDamage) virtual double getDamage_() { return damage; }
  // In every tick of touching. The world also reports characters here; only the soul is hurt.
  METHOD(onCollide) virtual void onCollide_(Object& other);
  METHOD(onDamage) virtual void onDamage_(OverworldSoul& soul);  // a touch in a battle, while the soul can be hurt

  Color getDrawColor_() override;
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;
  void update_() override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;

 private:
  bool hasLeftTheMap() const;
};
