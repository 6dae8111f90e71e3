// The blizzard of the strongest ice spell: it covers the screen for four seconds, hits every enemy once, and then
// finishes the battle's current action. Its timeline goes on while it is drawn.
#pragma once

#include "engine/objects/object.hpp"

class FrostPyreSnowflake;
class PartyBattler;
class Texture;

class FrostPyreSpell : public Object {
  SCRIPT_MEMBERS(FrostPyreSpell)

 public:
  FIELD(Ref<PartyBattler>, caster){this};
  FIELD(double, damage) = 0;  // its maker sets it; each enemy takes up to 100 more

  FIELD(double, timer) = 0;  // frames
  FIELD(double, bgalpha) = 0;
  FIELD(double, snowspeed) = 0;  // how far the snow has blown
  FIELD(double, since_last_snowflake) = 0;
  FIELD(bool, reset_once) = true;     // the flakes have yet to begin
  FIELD(bool, hurt) = false;          // the hit has been scheduled
  FIELD(bool, hurt_enemies) = false;  // it is due in the next update
  FIELD(Ref<Texture>, bg){this};
  FIELD(Ref<Texture>, bg_snowfall){this};

  METHOD(init) void init_(PartyBattler* user = nullptr);
  METHOD(drawTiled) virtual void drawTiled_(double x, double y, double alpha);  // a layer of snow
  METHOD(createSnowflake) virtual FrostPyreSnowflake* createSnowflake_(double x, double y);
  void update_() override;
  void draw_() override;

 private:
  void hurtEnemies();
  void advanceTimeline();
  void raiseSnowflakes();
};
