// The player, the followers and whatever else is spawned on the map, and how they are found again.
#include "engine/core/report.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/npc.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/overworldsoul.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldbullet.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/stage.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

using script::Any;

// --- the party

void World::spawnPlayer_(Rest arguments) {
  // A number first means x and y; anything else is taken as a marker, and with no marker the
  // player starts at 0, 0. The actor and the party member's id follow in that order.
  Pair place{0, 0};
  if (arguments.first().isNumber())
    place = Pair{arguments.take<double>("x"), arguments.take<double>("y")};
  else if (const Any marker = arguments.take<Any>("the marker"))
    place = map->getMarker(marker);
  Actor* actor = Actor::from(arguments.take<Any>("the actor"));
  const auto member_id = arguments.take<Character::Text>("the party member's id");
  if (!actor && !player) script::fail("the first player needs an actor");
  // The actor is borrowed from the player who is about to be replaced, so this must come before
  // the removal below.
  if (!actor) actor = player->actor;

  // Read while the old player is still there, so that a new one keeps looking the same way.
  const std::string facing = player ? player->facing : "down";
  if (player) player->remove();
  if (soul) soul->remove();

  player = script::make<Player>(actor, std::get<0>(place), std::get<1>(place));
  player->layer = map->object_layer;
  player->setFacing(facing);
  addChild(*player);
  if (member_id) player->party = member_id;
  // The soul's place is worked out from the player, so the new player has to exist first.
  spawnSoul();

  // The camera jumps only along the axes on which it is attached; a scene that has detached it
  // keeps its view.
  if (camera->attached_x) camera->setPosition(player->x, camera->y);
  if (camera->attached_y) camera->setPosition(camera->x, player->y - player->height);
}

void World::spawnSoul() {
  const auto [soul_x, soul_y] = player->soulPoint();
  soul = script::make<OverworldSoul>(soul_x, soul_y);
  soul->setColor(game().getSoulColor());
  soul->layer = worldLayer("soul");
  addChild(*soul);
}

void World::spawnParty_(Any marker, std::optional<Array<Any>> given, std::optional<Array<Any>> extra, Any facing) {
  // A given list takes the place of the game's party for this call; the rest of the method works
  // on whichever was chosen.
  Array<Any> party = given.value_or(Any::of(game().party).to<Array<Any>>());
  std::vector<PartyMember*> members;
  for (const Any& member : party) {
    members.push_back(&game().needMember(member));
    // The size after the push is the entry's index counted from 1: the first member is written
    // back to slot 1 as the resolved object.
    party.set(lua_Integer(members.size()), members.back());
    // With a player on the map, spawnPlayer can fall back on that player's actor. Without one
    // there is nothing to fall back on, so a missing actor is reported here, at the member's own
    // init.
    if (!player && !members.back()->getActor())
      script::failInLine(script::lineOfMethod(Any(members.back()), "init"),
                         "this party member has no actor yet: call self:setActor(\"...\") in its init");
  }
  if (members.empty()) return;

  // Builds the argument list that spawnPlayer takes apart again. A marker of {120, 80} becomes
  // 120, 80, actor, id; a named marker becomes name, actor, id.
  Rest leader = marker.isTable() ? Rest{marker[1], marker[2]} : Rest{marker ? marker : "spawn"};
  leader.insert(leader.end(), {members.front()->getActor(), Any(members.front()->id)});
  spawnPlayer(leader);
  if (facing) player->setFacing(facing.to<std::string>("the facing"));

  const auto follow = [&](const Any& actor, const FollowerOptions& options) {
    // Without a given facing the followers take the player's, which is already final because the
    // player was spawned and turned first.
    if (Follower* follower = spawnFollower(actor, options)) follower->setFacing(facing.as(player->facing));
  };
  // The first member has become the player, so the followers start with the second.
  for (PartyMember* member : std::span(members).subspan(1))
    follow(member->getActor(), FollowerOptions().party(member->id));
  // A table that isn't an actor is a pair of who follows and at which index; anything else is the
  // follower's actor itself.
  for (const Any& entry : extra.value_or(game().temp_followers))
    if (entry.isTable() && !entry.object<Actor>())
      follow(entry[1], FollowerOptions().index(entry[2].as<int>()));
    else
      follow(entry, {});
}

Follower* World::spawnFollower_(Any wanted, FollowerOptions options) {
  // A follower that already exists is taken as it is, keeping its layer and facing; only a new one
  // starts on the player's place, or at 0, 0 without a player.
  Follower* follower = wanted.object<Follower>();
  if (!follower) {
    follower = script::make<Follower>(Actor::from(wanted), player ? player->x : 0, player ? player->y : 0);
    follower->layer = map->object_layer;
    if (player) follower->setFacing(player->facing);
  }
  // Either coordinate may be given alone; the other stays as it was.
  if (options.x() || options.y())
    follower->setPosition(options.x().value_or(follower->x), options.y().value_or(follower->y));

  const int end = int(followers.size()) + 1;
  // Indexes count from 1 and end just behind the last follower. With two followers, 9 becomes 3
  // and 0 becomes 1, and no index means 3.
  followers.insert(std::clamp(options.index().value_or(end), 1, end), follower);
  // The game is given the index as it was asked for, before clamping.
  if (!options.temp()) game().addFollower(follower, options.index());
  if (options.party()) follower->party = options.party();
  if (follower->parent != this) addChild(*follower);
  // Has to come after the insertion, since the follower's index depends on its place in the list.
  follower->updateIndex();
  return follower;
}

Follower* World::removeFollower_(Any wanted) {
  for (Follower* follower : followers) {
    const Any actor_id = Any(follower->actor->id);
    // Matches the follower object itself or, for a text, its actor's id. Only the first match is
    // removed, and the loop returns at once, so it never goes on over the changed list.
    if (wanted != Any(follower) && !(wanted.isText() && wanted == actor_id)) continue;
    followers.remove(follower);
    game().removeFollower(actor_id);
    return follower;
  }
  return nullptr;
}

void World::detachFollowers_() {
  for (Follower* follower : followers) follower->following = false;
}

void World::attachFollowers_(Number return_speed) {
  for (Follower* follower : followers) {
    // The index is refreshed before the return begins, as the list may have changed while the
    // followers were detached.
    follower->updateIndex();
    follower->returnToFollowing(return_speed);
  }
}

void World::attachFollowersImmediate_() {
  for (Follower* follower : followers) {
    // Unlike attachFollowers there is no way back to walk: each follower is following again at
    // once and is put on its target, for which its index must be up to date.
    follower->following = true;
    follower->updateIndex();
    follower->moveToTarget();
  }
}

// --- everything else

NPC* World::spawnNPC_(Any actor, Number at_x, Number at_y, Any properties) {
  NPC* const npc = script::make<NPC>(actor, at_x, at_y, properties);
  spawnObject(*npc);
  return npc;
}

WorldBullet* World::spawnBullet_(Any wanted, Rest arguments) {
  // Three readings of what is wanted, in this order: a bullet that exists already, the id of a
  // registered one, and otherwise a texture for a plain WorldBullet.
  WorldBullet* bullet = wanted.object<WorldBullet>();
  if (!bullet && wanted.isText() && Registry->getWorldBullet(wanted))
    bullet = &Registry->createWorldBullet(wanted, arguments).need<WorldBullet>();
  if (!bullet) {
    // Taking x and y here leaves only the texture's further arguments in the list that is passed
    // on. A registered bullet gets the whole list instead.
    const auto at_x = arguments.take<Number>("x");
    const auto at_y = arguments.take<Number>("y");
    bullet = script::make<WorldBullet>(at_x, at_y, wanted, arguments);
  }
  bullet->layer = worldLayer("bullets");
  bullet->world = this;
  // The same bullet may be spawned again: it is listed once, and one that already has a parent
  // stays under it.
  if (!bullets.contains(bullet)) bullets.add(bullet);
  if (!bullet->parent) addChild(*bullet);
  return bullet;
}

void World::forgetRemovedBullets() {
  // Having no parent is the sign of a removed bullet, so spawnBullet must add a bullet to the
  // world before this runs.
  bullets.removeIf([](WorldBullet* bullet) { return bullet && !bullet->parent; });
}

Object* World::spawnObject_(Object& object, Any on_layer) {
  object.layer = parseLayer(on_layer);
  addChild(object);
  return &object;
}

// --- finding characters

std::vector<Character*> World::characters() {
  Stage* const root = game().stage;
  // Looks through the whole stage and not just this world's children; without a stage nobody is
  // found.
  return root ? root->getAll<Character>() : std::vector<Character*>();
}

bool World::looksLike(Character& character, PartyMember& member) {
  const Actor* actor = member.getActor();
  // Compares ids, so two actor objects with the same id count as the same look.
  return actor && character.actor && character.actor->id == actor->id;
}

Character* World::getCharacter_(std::string id, int index) {
  const PartyMember* member = game().getPartyMember(id);
  for (Character* character : characters()) {
    const bool meant = (character->actor && character->actor->id == id) || (member && character->party == member->id);
    // The index counts down with each match: for 2, the first match lowers it to 1 and the second
    // is returned. An index below 1 finds nobody.
    if (meant && index-- == 1) return character;
    if (index < 1) break;
  }
  const Any actors = Any::of(Registry)["actors"];
  // Without a likely meaning, it may be somebody of a library that isn't there.
  if (!member && !Registry->getActor(id) && !utils::ifMisspelt(id, actors).empty())
    warnOfName("There is no actor or party member \"" + id + '"', id, actors);
  return nullptr;
}

Character* World::getPartyCharacter_(Any wanted) {
  PartyMember& member = game().needMember(wanted);
  Character* lookalike = nullptr;
  for (Character* character : characters()) {
    // An exact party id wins wherever it stands in the list. The first character who merely looks
    // like the member is kept aside and returned only if no exact one turns up.
    if (character->party && character->party == member.id) return character;
    if (!lookalike && looksLike(*character, member)) lookalike = character;
  }
  return lookalike;
}

Character* World::getPartyCharacterInParty_(Any wanted) {
  PartyMember* member = game().findMember(wanted);
  // Somebody who only looks like the member doesn't count here: they must be in the party now, and
  // be the player or a follower.
  if (!member || !game().hasPartyMember(member)) return nullptr;
  if (player && player->getPartyMember() == member) return player;
  for (Follower* follower : followers)
    if (follower->getPartyMember() == member) return follower;
  return nullptr;
}
