// Who is in the party, who else comes along, and the tension that they share.
#include "engine/core/events.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/ui/tensionbar.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/data/recruit.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/character.hpp"
#include "engine/mods/advice.hpp"
#include "engine/mods/registry.hpp"
#include "utils/typos.hpp"

using script::Any;

namespace {

// How a message calls what was given in the place of an id.
std::string quotedId(const Any& id) { return id.isText() ? '"' + id.to<std::string>() + '"' : id.kind(); }

// Reports and returns, so the caller can go on without the thing. The name in definitions is the
// Registry table that is searched for similar ids.
void reportMissing(const std::string& kind, const Any& wanted, const char* definitions) {
  const auto id = wanted.as<std::string>("?");
  reportError(advice::placeOfText(id) + "Could not load " + kind + " " + quotedId(wanted) +
              utils::didYouMean(id, Any::of(Registry)[definitions]));
}

// An entry is either a bare id or a pair of id and place, as addFollower_ writes them.
Any idInEntry(const Any& entry) { return entry.isTable() ? entry[1] : entry; }  // of temp_followers

// A character is reduced to the id of its actor, so that the list holds ids that can be saved;
// anything else is taken to be an id already.
Any actorIdOf(const Any& follower) {
  Character* character = follower.object<Character>();
  return character ? Any(character->actor->id) : follower;
}

}  // namespace

// --- members and recruits

void GameState::initPartyMembers_() {
  const Any members = Any::table();
  // The field gets the table before it is filled, so a member that is being created can already
  // find those made before it.
  party_data = members;
  Any(Registry)["party_members"].each(
      [&](const Any& id, const Any&) { members.set(id, Registry->createPartyMember(id)); });
}

void GameState::initRecruits_() {
  const Any recruits = Any::table();
  recruits_data = recruits;
  Any(Registry)["recruits"].each([&](const Any& id, const Any&) { recruits.set(id, Registry->createRecruit(id)); });
}

PartyMember* GameState::getPartyMember_(Any id) { return party_data.get()[id].object<PartyMember>(); }

// An unknown id gives null, but a value that is neither text nor a party member is an error.
PartyMember* GameState::findMember(const Any& member) {
  return member.isText() ? getPartyMember(member) : member.to<PartyMember*>("a party member");
}

PartyMember& GameState::needMember(const Any& member) {
  PartyMember* found = findMember(member);
  if (!found) script::fail("there is no party member " + quotedId(member));
  return *found;
}

Recruit* GameState::getRecruit_(Any id) { return recruits_data.get()[id].object<Recruit>(); }

// Progress is either true or a number. A recruit at 0.5 counts only with include_incomplete, and
// one at 0 never does. The result is ordered by index, and by id where the index is equal.
std::vector<Recruit*> GameState::getRecruits_(bool include_incomplete, bool include_hidden) {
  std::vector<Recruit*> found;
  recruits_data.get().each([&](const Any&, const Any& entry) {
    Recruit& recruit = entry.need<Recruit>();
    const Any progress = recruit.getRecruited();
    const bool counts = progress == Any(true) || (include_incomplete && progress.as<double>(0) > 0);
    if (counts && (include_hidden || !recruit.getHidden())) found.push_back(&recruit);
  });
  std::ranges::stable_sort(found, {}, [](Recruit* recruit) { return std::tie(recruit->index, recruit->id); });
  return found;
}

// Partial progress answers false; an unknown id is an error and not a false.
bool GameState::hasRecruit_(std::string id) {
  Recruit* recruit = getRecruit(id);
  if (!recruit) script::fail("there is no recruit " + quotedId(id));
  return recruit->getRecruited() == Any(true);
}

// --- the party

PartyMember* GameState::addPartyMember_(Any wanted, std::optional<int> index) {
  PartyMember* member = findMember(wanted);
  if (!member) {
    // If the registry knows the member but party_data doesn't, the id is right and the call merely
    // came too early. Otherwise the id itself is wrong, and similar ones are suggested.
    if (Registry->getPartyMember(wanted))
      warnOnce(quotedId(wanted) + " can't join yet" + advice::afterLoading());
    else
      warnOfName("There is no party member " + quotedId(wanted), wanted.as<std::string>(""),
                 Any::of(Registry)["party_members"]);
    return nullptr;
  }
  // Places count from 1, and end is the one after the last. With three members, no index or 9
  // gives place 4, and 0 gives place 1.
  const int end = int(party.size()) + 1;
  party.insert(std::clamp(index.value_or(end), 1, end), member);
  return member;
}

// The answer is the member even if it was not in the party; null means that the id is unknown.
PartyMember* GameState::removePartyMember_(Any wanted) {
  PartyMember* member = findMember(wanted);
  if (member) party.remove(member);
  return member;
}

void GameState::setPartyMembers_(Rest members) { formParty(members); }

void GameState::formParty(const Rest& members) {
  // The old party is gone before the ids are looked up. Unknown ones are reported and left out,
  // and the rest close up in the given order.
  party.clear();
  for (const Any& wanted : members)
    if (PartyMember* member = findMember(wanted))
      party.add(member);
    else
      reportMissing("party member", wanted, "party_members");
}

Any GameState::hasPartyMember_(Any wanted) {
  PartyMember* member = findMember(wanted);
  // There are three answers: nil for an unknown member, false for a known one outside the party,
  // and true.
  if (!member) return {};
  return std::ranges::any_of(party.copy(), [&](PartyMember* other) { return other->id == member->id; });
}

PartyMember* GameState::movePartyMember_(Any wanted, std::optional<int> index) {
  PartyMember* member = findMember(wanted);
  if (!member) return nullptr;
  // The member is taken out first, so the index counts in the party without it: moving A to 2 in
  // A, B, C gives B, A, C. A member from outside simply joins.
  removePartyMember(member);
  addPartyMember(member, index);
  return member;
}

std::optional<int> GameState::getPartyIndex_(Any wanted) {
  const PartyMember& member = needMember(wanted);
  int index = 0;
  for (PartyMember* other : party)
    if (++index; other->id == member.id) return index;
  // A known member outside the party has no index, while an unknown one has already failed in
  // needMember.
  return {};
}

std::tuple<bool, int> GameState::checkPartyEquipped_(std::string item_id) {
  int slots = 0;
  // Weapons and armor are added up over the whole party: one member with the item as weapon and
  // another with it twice as armor give true and 3.
  for (PartyMember* member : party) slots += member->checkWeapon(item_id) + std::get<int>(member->checkArmor(item_id));
  return {slots > 0, slots};
}

// --- the soul, and who leads ACT

// The first of those that want to carry it most.
PartyMember* GameState::getSoulPartyMember_() {
  PartyMember* carrier = nullptr;
  for (PartyMember* member : party)
    if (!carrier || member->getSoulPriority() > carrier->getSoulPriority()) carrier = member;
  return carrier;
}

Color GameState::getSoulColor_() {
  Rest parts = callEvent("getSoulColor");
  if (parts.first()) {
    const auto next = [&] { return parts.take<double>("a part of the colour that getSoulColor answers"); };
    // Braces evaluate from left to right, which matters because each next() takes a part away.
    // What is first after three of them is the fourth part, the alpha, and it is 1 if missing.
    return Color{next(), next(), next(), parts.first().as<double>(1)};
  }
  PartyMember* carrier = getSoulPartyMember();
  // Without a carrier, or with one whose priority is below 0, the soul is red.
  return carrier && carrier->getSoulPriority() >= 0 ? carrier->getSoulColor() : Color{1, 0, 0, 1};
}

PartyMember* GameState::getActLeader_() {
  for (PartyMember* member : party)
    if (member->hasAct()) return member;
  return nullptr;
}

// --- followers

void GameState::addFollower_(Any follower, std::optional<int> index) {
  const Any id = actorIdOf(follower);
  // The bare id is stored when no place is asked for, else the pair that idInEntry reads.
  temp_followers.add(index ? Any(Array<Any>{id, *index}) : id);
}

void GameState::removeFollower_(Any follower) {
  const Any id = actorIdOf(follower);
  for (lua_Integer place = 1; place <= temp_followers.size(); ++place) {
    // Only the first match goes. The loop ends there, as the later places have moved.
    if (idInEntry(temp_followers[place]) == id) return temp_followers.removeAt(place);
  }
}

void GameState::dropMissingFollowers() {
  // Backwards, so that a removal only moves entries that were already looked at; forwards, the
  // next one would be skipped.
  for (lua_Integer place = temp_followers.size(); place >= 1; --place) {
    const Any id = idInEntry(temp_followers[place]);
    if (!id.isText() || Registry->getActor(id)) continue;
    reportMissing("follower", id, "actors");
    temp_followers.removeAt(place);
  }
}

// --- tension

GameState::Number GameState::giveTension_(double amount) {
  const double before = getTension();
  setTension(before + amount);
  if (getTension() > getMaxTension()) setTension(getMaxTension());
  setTensionPreview(0);
  // What was really gained, not what was asked for: 20 given at 90 of 100 answers 10.
  return getTension() - before;
}

GameState::Number GameState::removeTension_(double amount) {
  const double before = getTension();
  setTension(before - amount);
  if (getTension() < 0) setTension(0);
  setTensionPreview(0);
  // Likewise what was really lost: 25 taken from 10 answers 10.
  return before - getTension();
}

void GameState::setTensionPreview_(double amount) {
  // Outside a battle there is no bar, and the call does nothing.
  if (battle && battle->tension_bar) battle->tension_bar->setTensionPreview(amount);
}

void GameState::setTension_(double amount, bool dont_clamp) {
  // With dont_clamp the amount is stored as it is, even below 0 or above the maximum.
  tension = dont_clamp ? amount : std::max(0.0, std::min(amount, getMaxTension()));
}
