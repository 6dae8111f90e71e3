// One pattern of bullets. Content derives a class for each in "battle/waves": init says how long it lasts and what
// arena it wants, onStart begins to spawn. It owns what it spawned, and takes that along when it ends.
//
// Several waves may run in one phase, and enemies that chose the same one share it.
#pragma once

#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class Bullet;
class Encounter;
class EnemyBattler;
class Sprite;
class Timer;

class Wave : public Object {
  SCRIPT_MEMBERS(Wave)

 public:
  FIELD(std::optional<std::string>, id);
  FIELD(double, time) = 5;        // seconds; below 0 it has no end of its own
  FIELD(bool, finished) = false;  // its time has run out
  FIELD(Ref<Encounter>, encounter){this};
  FIELD(Ref<Timer>, timer){this};  // runs only while the wave does

  METHOD(init) void init_();  // before there is an arena
  void update_() override;
  EMPTY_HOOK(onArenaEnter)                // arena and soul are there: true makes the wave active before it starts
  EMPTY_HOOK(onArenaExit)                 // the arena has closed
  EMPTY_HOOK(onStart)                     // the phase begins
  EMPTY_HOOK(onEnd)                       // (death): true keeps the wave and its objects
  EMPTY_HOOK(beforeEnd)                   // true keeps arena and soul, and the waves running
  METHOD(canEnd) virtual bool canEnd_();  // false holds the phase although its time is over
  METHOD(getAttackers) virtual std::vector<EnemyBattler*> getAttackers_();  // the active enemies that chose it
  static std::vector<EnemyBattler*> attackersOf(const Array<Any>& waves);   // the active enemies that chose any of them
  bool canDeepCopy_() override;

  // --- spawning

  FIELD(List<Bullet>, bullets){this};  // one that was removed stays until the next update
  FIELD(List<Object>, objects){this};  // all that it spawned, bullets too

  // (a bullet), (the id of a kind, what its init takes) or (a texture, x, y)
  METHOD(spawnBullet) virtual Bullet* spawnBullet_(Any bullet, Rest arguments);
  METHOD(spawnBulletTo) virtual Bullet* spawnBulletTo_(Object* parent, Any bullet, Rest arguments);
  METHOD(spawnSprite) virtual Object* spawnSprite_(Any texture, Number x = {}, Number y = {}, Number layer = {});
  METHOD(spawnSpriteTo)
  virtual Object* spawnSpriteTo_(Object& parent, Any texture, Number x = {}, Number y = {}, Number layer = {});
  METHOD(spawnObject) virtual Object* spawnObject_(Object& object, Number x = {}, Number y = {});
  METHOD(spawnObjectTo) virtual Object* spawnObjectTo_(Object& parent, Object& object, Number x = {}, Number y = {});
  METHOD(clear) virtual void clear_();

  // --- what it asks of arena and soul. The battle merges the wishes of all waves; what is absent is left to it.

  FIELD(bool, has_arena) = true;
  FIELD(Number, arena_x);
  FIELD(Number, arena_y);
  FIELD(Number, arena_width);
  FIELD(Number, arena_height);
  FIELD(Held<platform::Points>, arena_shape){this};  // in the place of the rectangle
  FIELD(double, arena_rotation) = 0;
  FIELD(bool, spawn_soul) = true;  // false: the battle spawns none
  FIELD(Number, soul_start_x);
  FIELD(Number, soul_start_y);
  FIELD(Number, soul_offset_x);
  FIELD(Number, soul_offset_y);

  // Each of these also changes an arena or a soul that is already there.
  METHOD(setArenaPosition) virtual void setArenaPosition_(Number x = {}, Number y = {});
  METHOD(setArenaOffset) virtual void setArenaOffset_(Number x = {}, Number y = {});
  METHOD(setArenaSize) virtual void setArenaSize_(double width, Number height = {});
  METHOD(setArenaShape) virtual void setArenaShape_(Rest points);  // ({x, y}, {x, y}, ...)
  METHOD(setArenaRotation) virtual void setArenaRotation_(double rotation);
  METHOD(setSoulPosition) virtual void setSoulPosition_(Number x = {}, Number y = {});
  METHOD(setSoulOffset) virtual void setSoulOffset_(Number x = {}, Number y = {});
  METHOD(spawnSoul) virtual void spawnSoul_(Number x = {}, Number y = {});  // now, in the battle's place

  void finish();  // its time has run out
};
