// The sprite of an actor. Names of sprites and animations are the actor's; where there are pictures for the four
// directions it shows the one of its facing, and it steps while its owner walks.
#pragma once

#include "engine/game/common/data/actor.hpp"
#include "engine/objects/sprite.hpp"

class ActorSprite : public Sprite {
  SCRIPT_MEMBERS(ActorSprite)

 public:
  using Text = std::optional<std::string>;

  FIELD(script::Ref<Actor>, actor){this};
  // without and with the folder
  FIELD(Text, sprite);
  FIELD(Text, full_sprite);
  FIELD(script::Value, anim){this};  // as it was asked for
  FIELD(std::string, facing) = "down";
  FIELD(std::string, last_facing) = "down";
  FIELD(List<std::string>, sprite_options){this};  // names of the picture it shows
  FIELD(script::Value, temp_anim){this};           // what comes back after a temporary animation
  FIELD(Text, temp_sprite);
  FIELD(bool, directional) = false;
  FIELD(Text, dir_sep) = "_";
  FIELD(script::Value, offsets){this};
  FIELD(script::Value, force_offset){this};
  FIELD(bool, last_flippable) = false;

  // Its owner sets these.
  // the latter: steps through the frames of any sprite
  FIELD(bool, walking) = false;
  FIELD(bool, walk_override) = false;
  FIELD(double, walk_speed) = 4;  // frames a second
  FIELD(double, walk_frame) = 2;
  FIELD(script::Value, on_footstep){this};  // (sprite, number of the step)
  FIELD(bool, aura) = false;
  FIELD(bool, run_away) = false;
  FIELD(bool, frozen) = false;
  FIELD(double, aura_siner) = 0;
  FIELD(double, run_away_timer) = 0;
  FIELD(double, freeze_progress) = 1;  // from the feet up

  METHOD(init) void init_(Any actor);
  METHOD(setActor) virtual void setActor_(Any actor);  // or its id

  // The actor's hooks run around each change of what is shown, unless it is to be ignored.
  METHOD(resetSprite) virtual void resetSprite_(bool ignore_actor = false);
  void set_(Any name = {}, Any callback = {}, bool ignore_actor = false) override;
  void setSprite_(Any name = {}, bool keep_anim = false, bool ignore_actor = false) override;
  std::optional<bool> setAnimation_(Any animation = {}, Any callback = {}, bool ignore_actor = false) override;
  METHOD(setWalkSprite) virtual void setWalkSprite_(Any name = {});
  METHOD(setCustomSprite)  // from outside the actor's folder
  virtual void setCustomSprite_(Any id = {}, Number offset_x = {}, Number offset_y = {}, bool keep_anim = false);
  METHOD(_setSprite) virtual void _setSprite_(Any name = {}, bool keep_anim = false);
  void setTextureExact_(Any texture = {}) override;
  METHOD(canTalk) virtual std::tuple<bool, double> canTalk_();
  METHOD(setFacing) virtual void setFacing_(std::string facing);
  METHOD(updateDirection) virtual void updateDirection_();
  bool isSprite_(std::string name) override;
  METHOD(getValueForSprite) virtual Any getValueForSprite_(Any map);
  METHOD(isDirectional) virtual std::tuple<std::optional<bool>, Text> isDirectional_(std::string texture);
  METHOD(getDirectionalPath) virtual std::string getDirectionalPath_(std::string name);
  METHOD(getOffset) virtual std::vector<double> getOffset_();

  void update_() override;
  void applyTransformTo_(Transform& transform, Number floor_x = {}, Number floor_y = {}) override;
  void draw_() override;

 protected:
  void warnOfTexture(const Any& missing) override;

 private:
  void forgetAnimation();
  void mirror();
  void walk();
  void drawRunAway();
  void drawAura();
  void drawFrozen();

  std::string found_path_, missing_path_;  // the latest ones where a picture was missed: the search takes long
};
