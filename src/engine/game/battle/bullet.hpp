// What enemies throw at the soul: a picture at twice its size, whose middle half hurts. Content derives a class for
// each kind in "battle/bullets", and waves spawn them.
//
// The soul finds the bullets that touch it; the bullet then decides who is hurt, by how much, and for how long the soul
// is safe.
#pragma once

#include "engine/objects/object.hpp"

class EnemyBattler;
class Soul;
class Sprite;
class Wave;

class Bullet : public Object {
  SCRIPT_MEMBERS(Bullet)

 public:
  FIELD(Ref<Sprite>, sprite){this};
  FIELD(Number, damage);                 // else five times the attacker's attack
  FIELD(double, inv_timer) = 4.0 / 3;    // seconds of invulnerability after its hit
  FIELD(bool, destroy_on_hit) = true;    // also where the touch did no harm
  FIELD(bool, remove_offscreen) = true;  // once it is further out than its width and height together

  // A first graze gives these at once, and each second of grazing gives them again.
  FIELD(double, tp) = 1.6;        // tension; 0: it can't be grazed
  FIELD(double, time_bonus) = 1;  // frames by which the waves end sooner
  FIELD(bool, grazed) = false;

  // Not known in init yet, but in onWaveSpawn.
  FIELD(Ref<Wave>, wave){this};
  FIELD(Ref<EnemyBattler>, attacker){this};  // one of the wave's, if it has any

  METHOD(init) void init_(Number x = {}, Number y = {}, Any texture = {});
  METHOD(getTarget) virtual Any getTarget_();  // a party battler, "ANY" or "ALL"
  METHOD(getDamage) virtual double getDamage_();
  METHOD(onDamage) virtual Any onDamage_(Soul& soul);     // it hit a soul that isn't safe: lists the battlers it hurt
  METHOD(onCollide) virtual void onCollide_(Soul& soul);  // each tick of a touch
  EMPTY_HOOK(onWaveSpawn)                                 // (wave)
  // `speed` is in seconds a frame; without it the picture stands still. The hitbox stays as it is.
  METHOD(setSprite)
  virtual Sprite* setSprite_(Any texture = {}, Number speed = {}, std::optional<bool> loop = {},
                             Function on_finished = {});
  METHOD(isBullet) virtual bool isBullet_(std::string id);  // of that kind, or of one derived from it
  void update_() override;
  void draw_() override;

 private:
  bool isOffscreen();
};
