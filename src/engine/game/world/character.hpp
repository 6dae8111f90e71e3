// A figure of the overworld that is drawn from an actor: the base of the player, followers, NPCs and chasers.
//
// Its x and y are the point between its feet, and one pixel of its art covers two of the world. It moves pixel by
// pixel, and round corners that it only grazes. Where arguments say `place`, they are x and y, or a marker's name.
#pragma once

#include "engine/game/common/alert.hpp"
#include "engine/game/common/data/actorsprite.hpp"
#include "engine/game/world/resident.hpp"

class ChaserEnemy;
class DamageNumber;
class Follower;
class NPC;
class PartyMember;
class Player;
class RecruitMessage;

class Character : public Resident {
  SCRIPT_MEMBERS(Character)

 public:
  // --- who it is

  FIELD(Ref<Actor>, actor){this};
  FIELD(Ref<ActorSprite>, sprite){this};
  FIELD(Text, party);  // the id of the member that it stands for
  FIELD(bool, is_player) = false;
  FIELD(bool, is_follower) = false;

  METHOD(init) void init_(Any actor, Number x = {}, Number y = {});  // an actor or its id
  METHOD(setActor) virtual void setActor_(Any actor);                // also called by init, before a subclass's goes on
  METHOD(getPartyMember) virtual PartyMember* getPartyMember_();

  // --- facing

  FIELD(std::string, facing) = "down";
  FIELD(double, spin_speed) = 0;  // frames for a quarter turn; clockwise above 0
  FIELD(double, spin_timer) = 0;

  METHOD(setFacing) virtual void setFacing_(std::string direction);
  METHOD(faceTowards) virtual void faceTowards_(Table target);  // anything with x and y
  METHOD(facePlayer) virtual void facePlayer_();
  METHOD(spin) virtual void spin_(double speed);

  // --- moving

  FIELD(bool, noclip) = true;            // nothing is in its way
  FIELD(bool, enemy_collision) = false;  // the map's walls for enemies are too
  // whether its last move along the axis was blocked
  FIELD(bool, last_collided_x) = false;
  FIELD(bool, last_collided_y) = false;
  FIELD(double, moved) = 0;  // its highest speed since the last update

  // First along x, then along y. Answers whether it got anywhere; what it bumps into hears onCollide(character).
  Rest move_(Number x = {}, Number y = {}, Number speed = {}, bool keep_facing = false) override;
  using Step = std::tuple<bool, Object*>;               // whether it moved, and what stopped it
  METHOD(moveTo) virtual void moveTo_(Rest arguments);  // (place, keep_facing)
  METHOD(moveX) virtual Step moveX_(double amount, Number move_y = {});
  METHOD(moveY) virtual Step moveY_(double amount, Number move_x = {});
  METHOD(doMoveAmount) virtual Step doMoveAmount_(std::string axis, double amount, Number other_amount = {});
  METHOD(onFootstep) virtual void onFootstep_(double number);  // tells the map and the mod

  // --- walks, which pass through walls

  struct WalkOptions : PathOptions {
    KEY(Text, facing)  // at the end; with keep_facing, all the way
    KEY(bool, keep_facing, false)
  };

  // Both answer whether there is a way to go; `after` is called with the character in either case.
  METHOD(walkTo) virtual bool walkTo_(Rest arguments);            // (place, seconds, facing, keep_facing, ease, after)
  METHOD(walkToSpeed) virtual bool walkToSpeed_(Rest arguments);  // (place, speed, facing, keep_facing, after)
  METHOD(walkPath) virtual void walkPath_(Any path, WalkOptions options = {});  // points, or a path of the map
  METHOD(doWalkToStep) virtual void doWalkToStep_(double x, double y, bool keep_facing = false);

  // --- jumps

  enum JumpProgress { JUMP_NEW, JUMP_CROUCHING, JUMP_FLYING, JUMP_LANDING };

  FIELD(bool, jumping) = false;
  FIELD(int, jump_progress) = JUMP_NEW;
  FIELD(double, jump_start_x) = 0;
  FIELD(double, jump_start_y) = 0;
  // where it lands
  FIELD(double, jump_x) = 0;
  FIELD(double, jump_y) = 0;
  // where the line of its flight ends
  FIELD(double, false_end_x) = 0;
  FIELD(double, false_end_y) = 0;
  FIELD(double, jump_speed) = 0;    // upwards
  FIELD(double, fake_gravity) = 0;  // what that loses in a frame
  FIELD(double, jump_arc_y) = 0;    // from the line to the character
  FIELD(double, real_y) = 0;        // on the line
  FIELD(double, jump_time) = 1;     // seconds of the whole flight
  FIELD(double, jump_timer) = 0;
  FIELD(bool, jump_use_sprites) = false;
  FIELD(Text, jump_sprite);
  FIELD(Text, land_sprite);  // also that of the crouch
  FIELD(double, jump_sprite_timer) = 0;

  METHOD(jumpTo) virtual void jumpTo_(Rest arguments);  // (place, speed, seconds, jump_sprite, land_sprite)
  METHOD(processJump) virtual void processJump_();

  // --- how it looks

  FIELD(double, alert_timer) = 0;  // frames
  FIELD(Ref<Sprite>, alert_icon){this};
  FIELD(Held<Function>, alert_callback){this};

  METHOD(setSprite) virtual void setSprite_(Any sprite = {});
  METHOD(setCustomSprite) virtual void setCustomSprite_(Any sprite = {}, Number offset_x = {}, Number offset_y = {});
  METHOD(setWalkSprite) virtual void setWalkSprite_(Any sprite = {});
  METHOD(resetSprite) virtual void resetSprite_();
  METHOD(setAnimation) virtual void setAnimation_(Any animation = {}, Function after = {});
  METHOD(play) virtual void play_(Number speed = {}, std::optional<bool> loop = {}, Function on_finished = {});

  METHOD(alert) virtual Sprite* alert_(Number seconds = {}, AlertOptions options = {});  // a bubble over its head
  METHOD(statusMessage)
  virtual DamageNumber* statusMessage_(Text type = {}, Any argument = {}, Any color = {}, bool kill_others = false);
  METHOD(recruitMessage) virtual RecruitMessage* recruitMessage_(std::string type);

  // --- another kind of character takes its place, with its actor, member, layer and facing

  METHOD(convertToFollower)
  virtual Follower* convertToFollower_(std::optional<int> index = {}, bool save = false);  // saved: on later maps too
  METHOD(convertToPlayer) virtual Player* convertToPlayer_();
  METHOD(convertToNPC) virtual NPC* convertToNPC_(Table properties = {});
  METHOD(convertToCharacter) virtual Character* convertToCharacter_();
  METHOD(convertToEnemy) virtual ChaserEnemy* convertToEnemy_(Table properties = {});

  HOOK(onReturnFromBattle)  // (encounter, enemy)

  void onAdd_(Object* parent) override;
  void update_() override;
  void draw_() override;
  std::vector<std::string> getDebugInfo_() override;

  Pair center();     // of its box, in its parent's space
  Pair soulPoint();  // where its actor has the soul, in its parent's space

 protected:
  Sprite* ownSprite() override { return sprite; }

 private:
  void faceMovement(double dx, double dy);
  Step advance(double& along, double& sideways, double amount, double other_amount);
  Object* obstacle();
  Object* slipPast(Object* hit, double& sideways, double other_amount);
  Function endOfWalk(const Text& end_facing, const Function& after);
  Function beginWalk(const Text& end_facing, bool keep_facing);
  void beginJump();
  void fly();
  bool holdCrouch();
  void updateEquipment();
  void showWalking();
  void updateWalking();
  void updateSpin();
  template <class T>
  T* giveWayTo(T* successor);
};
