// A party member in a battle: it takes hits, is healed, goes down and sleeps. The hit points are the member's own.
#pragma once

#include "engine/game/battle/battler.hpp"

class Battle;
class PartyMember;
class RecolorFX;

class PartyBattler : public Battler {
  SCRIPT_MEMBERS(PartyBattler)

 public:
  struct HurtOptions : Table {
    KEY(bool, all)  // the hit is on the whole party, which has rules of its own
  };

  FIELD(Ref<PartyMember>, chara){this};
  FIELD(bool, is_down) = false;
  FIELD(bool, sleeping) = false;
  FIELD(bool, hurting) = false;    // the hurt pose shows
  FIELD(double, hurt_timer) = 16;  // frames since the last hit, until the shake is over

  // The battle sets these.
  FIELD(bool, defending) = false;
  FIELD(bool, targeted) = false;       // by the coming attack
  FIELD(bool, should_darken) = false;  // during the enemies' turn, unless it is targeted
  FIELD(double, darken_timer) = 0;     // up to 15, which is half as bright

  FIELD(Ref<RecolorFX>, darken_fx){this};
  FIELD(Ref<Sprite>, target_sprite){this};

  METHOD(init) void init_(PartyMember& chara, Number x = {}, Number y = {});

  METHOD(isActive) virtual bool isActive_() { return !is_down && !sleeping; }  // whether it can act
  METHOD(canTarget) virtual bool canTarget_() { return !is_down; }
  METHOD(isTargeted) virtual bool isTargeted_() { return targeted; }

  // --- hit points

  // `exact` skips defence, defending and elements.
  METHOD(hurt) virtual void hurt_(double amount, bool exact = false, Tint color = {}, HurtOptions options = {});
  METHOD(calculateDamage) virtual double calculateDamage_(double amount);  // what defence leaves: at least 1
  METHOD(calculateDamageSimple) virtual double calculateDamageSimple_(double amount);  // another rule, for mods
  METHOD(getElementReduction) virtual double getElementReduction_(Any element = {});   // a factor
  METHOD(removeHealth) virtual void removeHealth_(double amount);                      // of a single hit
  METHOD(removeHealthBroken) virtual void removeHealthBroken_(double amount);          // of one on the whole party
  // `show_up`: no number, only "up" if it stands up again.
  METHOD(heal) virtual void heal_(double amount, Tint sparkle_color = {}, bool show_up = false);
  METHOD(checkHealth) virtual void checkHealth_();  // downs or revives it, as its hit points say
  METHOD(down) virtual void down_();
  METHOD(revive) virtual void revive_();
  METHOD(setSleeping) virtual void setSleeping_(bool sleeping = false);

  // --- looks. `speed` is seconds a frame.

  METHOD(getHeadIcon) virtual std::string getHeadIcon_();  // for its action box
  METHOD(resetSprite) virtual void resetSprite_();
  METHOD(setSprite)
  virtual void setSprite_(Any texture, Number speed = {}, std::optional<bool> loop = {}, Function after = {});
  // A picture from outside the actor's folder, with a flash and two afterimages.
  METHOD(setActSprite)
  virtual void setActSprite_(Any texture, double ox, double oy, Number speed = {}, std::optional<bool> loop = {},
                             Function after = {});
  METHOD(statusMessage) DamageNumber* statusMessage_(Word type = {}, Any arg = {}, Tint color = {}, bool kill = false);
  FlashFade* flash_(Sprite* flashing = nullptr, Number offset_x = {}, Number offset_y = {}, Number layer = {}) override;

  void update_() override;
  void draw_() override;

 private:
  double reduceDamage(double amount, bool whole_party);
  void loseHealth(double amount, PartyMember& measure);
  void showHurtPose(Battle& battle);
  bool showPose(const char* animation, const Function& after = {});
  void dropAction();
  void updateShake();
  void updateDarkness();
};
