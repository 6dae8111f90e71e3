// Who a character is and how it looks. charactermotion.cpp moves it.
#include "engine/game/world/character.hpp"

#include "engine/colliders/hitbox.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/item.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/effects/damagenumber.hpp"
#include "engine/game/effects/recruitmessage.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/chaserenemy.hpp"
#include "engine/game/world/events/npc.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/debuglines.hpp"

// how far above its feet messages begin
static constexpr double status_message_height = 20;
// This begins 20 above a status message: with the feet at 300, one starts at 260 and the other at
// 280.
static constexpr double recruit_message_height = 40;

// The origin puts x at the middle of the box and y at its bottom edge. An actor of 20 by 40, drawn
// at scale 2, covers 40 by 80 and stands on its y.
void Character::init_(Any wanted_actor, Number x, Number y) {
  BASE(Object, init)(x, y);
  setActor(wanted_actor);
  setOrigin(0.5, 1);
  setScale(2);
}

// A wrong actor fails before anything changes. The method also serves to swap actors later: size,
// collider and sprite are all replaced, and whatever was set on the old sprite itself goes with
// it.
void Character::setActor_(Any wanted) {
  Actor* next = Actor::from(wanted);
  if (!next) script::fail("a character needs an actor, or the id of one");
  actor = next;
  width = actor->getWidth().value_or(0);
  height = actor->getHeight().value_or(0);
  collider = script::make<Hitbox>(this, actor->getHitbox());

  if (sprite) sprite->remove();
  sprite = actor->createSprite();
  // A new sprite knows nothing of the character's direction, so it is handed over here.
  sprite->facing = facing;
  sprite->inherit_color = true;
  sprite->on_footstep = closure([this](Any, double number) { onFootstep(number); });
  addChild(*sprite);
}

void Character::onAdd_(Object* parent) {
  BASE(Object, onAdd)(parent);
  // Other parents are possible, but only a world is settled into.
  if (World* joined = script::castTo<World>(parent)) settleIn(*joined);
}

// The box is measured in the actor's own pixels, and getRelativePos applies scale and origin. For
// a 20 by 40 actor standing at (100, 200), the local point (10, 20) becomes (100, 160).
Object::Pair Character::center() { return getRelativePos(width / 2, height / 2); }

Object::Pair Character::soulPoint() {
  const auto [across, down] = actor->getSoulOffset();
  return getRelativePos(across, down);
}

// An explicit party id wins and ends the matter. Otherwise the first member whose actor has the
// same id as this one is taken. Null is a normal answer for a character that stands for nobody.
PartyMember* Character::getPartyMember_() {
  if (party) return game().getPartyMember(*party);
  PartyMember* found = nullptr;
  if (!game().party_data) return found;
  game().party_data.get().each([&](const Any&, const Any& entry) {
    PartyMember* member = entry.object<PartyMember>();
    const Actor* looks = member ? member->getActor() : nullptr;
    if (looks && looks->id == actor->id) found = member;
    // False ends the search at the first match.
    return !found;
  });
  return found;
}

// --- how it looks

void Character::setSprite_(Any name) { sprite->setSprite(name); }
void Character::setWalkSprite_(Any name) { sprite->setWalkSprite(name); }
void Character::resetSprite_() { sprite->resetSprite(); }
void Character::setAnimation_(Any animation, Function after) { sprite->setAnimation(animation, after); }

void Character::setCustomSprite_(Any name, Number offset_x, Number offset_y) {
  sprite->setCustomSprite(name, offset_x, offset_y);
}

void Character::play_(Number speed, std::optional<bool> loop, Function on_finished) {
  sprite->play(speed, loop, on_finished);
}

// The Alert is a passing helper, made anew here and in update_. What must last from tick to tick
// lies in the character's alert fields.
Sprite* Character::alert_(Number seconds, AlertOptions options) { return Alert(*this).show(seconds, options); }

DamageNumber* Character::statusMessage_(Text type, Any argument, Any color, bool kill_others) {
  // The bottom left corner is converted to the space of home() because the message becomes a child
  // of that, not of the character. It therefore neither follows the character nor disappears with
  // it.
  const auto [left, bottom] = getRelativePos(0, height, &home());
  DamageNumber* message = script::make<DamageNumber>(type, argument, left, bottom - status_message_height, color);
  message->kill_others = kill_others;
  message->layer = worldLayer("below_ui");
  home().addChild(*message);
  return message;
}

RecruitMessage* Character::recruitMessage_(std::string type) {
  const auto [left, bottom] = getRelativePos(0, height, &home());
  RecruitMessage* message = script::make<RecruitMessage>(type, left, bottom - recruit_message_height);
  message->layer = worldLayer("below_ui");
  home().addChild(*message);
  return message;
}

// --- conversions

template <class T>
T* Character::giveWayTo(T* successor) {
  // The successor is built from actor and position alone, so the rest is copied here. It joins
  // before this character leaves, so home() is still asked by a character that belongs there.
  successor->layer = layer;
  successor->party = party;
  successor->setFacing(facing);
  home().addChild(*successor);
  remove();
  return successor;
}

Character* Character::convertToCharacter_() { return giveWayTo(script::make<Character>(actor, x, y)); }
NPC* Character::convertToNPC_(Table properties) { return giveWayTo(script::make<NPC>(actor, x, y, properties)); }

ChaserEnemy* Character::convertToEnemy_(Table properties) {
  return giveWayTo(script::make<ChaserEnemy>(actor, x, y, properties));
}

Follower* Character::convertToFollower_(std::optional<int> index, bool save) {
  Follower* follower = script::make<Follower>(actor, x, y);
  follower->layer = layer;
  follower->setFacing(facing);
  // Followers enter through the world's own method, which takes the member's id and the place in
  // the line as options. That is why giveWayTo isn't used here.
  home().spawnFollower(follower, World::FollowerOptions().index(index).party(party));
  if (save) game().addFollower(follower, index);
  remove();
  return follower;
}

Player* Character::convertToPlayer_() {
  World& place = home();
  // The world builds the player itself and keeps it in `player`, so layer and facing can only be
  // set after this call.
  place.spawnPlayer(Rest{x, y, actor, party});
  place.player->setLayer(layer);
  place.player->setFacing(facing);
  remove();
  return place.player;
}

// --- every tick

void Character::update_() {
  // The order matters for walking: updateWalking shows the speed gathered since the last update
  // and clears it, so moves made later in this tick count for the next one. A jump sets x and y
  // directly and doesn't count as walking.
  actor->onWorldUpdate(this);
  updateEquipment();
  updateWalking();
  if (jumping) processJump();
  updateSpin();
  Alert(*this).update();
  BASE(Object, update)();
}

void Character::updateEquipment() {
  // The member may have been found by its actor alone, so a character without a party id can run
  // these hooks too. Empty slots are skipped.
  if (PartyMember* member = getPartyMember())
    for (Item* item : member->getEquipment())
      if (item) item->onWorldUpdate(this);
}

void Character::draw_() {
  BASE(Object, draw)();
  // The actor's hook draws after the character and so on top of it; the debug outline of the
  // collider comes last.
  actor->onWorldDraw(this);
  if (DEBUG_RENDER && collider) collider->draw(0, 1, 0);
}

std::vector<std::string> Character::getDebugInfo_() {
  DebugLines lines{BASE(Object, getDebugInfo)()};
  lines.add("Actor", actor->getName());
  lines.add("Party Member", party);
  lines.add("Noclip", noclip);
  return lines;
}

SCRIPT_CLASS(Character, Object) {}
