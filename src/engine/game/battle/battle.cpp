// A battle's beginning and its end, and who takes part.
#include "engine/game/battle/battle.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/game/battle/arena.hpp"
#include "engine/game/battle/arenamask.hpp"
#include "engine/game/battle/battlecutscene.hpp"
#include "engine/game/battle/encounter.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/battle/ui/battleui.hpp"
#include "engine/game/battle/ui/speechbubble.hpp"
#include "engine/game/battle/ui/tensionbar.hpp"
#include "engine/game/battle/wave.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/chaserenemy.hpp"
#include "engine/game/world/follower.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/camera.hpp"
#include "engine/objects/timer.hpp"
#include "utils/texts.hpp"

namespace {

constexpr double hidden_tension_bar_x = -25, tension_bar_y = 40;

// Compares ids, so separate Actor objects of one kind match. Null matches nothing, not even null.
bool isSameActor(const Actor* one, const Actor* other) { return one && other && one->id == other->id; }

// The player or the follower that shows this member in the overworld.
Character* worldCharacterOf(PartyMember& member) {
  World& world = *game().world;
  // Only visible characters count. createPartyBattlers hides each one it takes, so two members
  // with the same actor get different characters.
  const auto shows = [&](Character* character) {
    return character && character->visible && isSameActor(character->actor, member.getActor());
  };
  if (shows(world.player)) return world.player;
  for (Follower* follower : world.followers)
    if (shows(follower)) return follower;
  return nullptr;
}

}  // namespace

// --- the beginning

void Battle::init_() {
  BASE(Object, init)();
  ui_move = Assets->newSound("ui_move");
  ui_select = Assets->newSound("ui_select");
  spare_sound = Assets->newSound("spare");
  createPartyBattlers();

  processing_action = false;
  camera = script::make<Camera>(this, SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2, *SCREEN_WIDTH, *SCREEN_HEIGHT, false);
  music = newMusic();
  // Made without an arena, so it uses whichever one the battle has at the time.
  mask = script::make<ArenaMask>();
  addChild(*mask);
  timer = script::make<Timer>();
  addChild(*timer);
}

// Takes members in order and stops at the first empty place. One without a visible character
// starts from the middle of the screen, and still gets a beginning position, since that list must
// match `party` index by index.
void Battle::createPartyBattlers_() {
  for (int index = 1; index <= most_party_battlers; ++index) {
    PartyMember* member = game().party[index];
    if (!member) break;
    Character* character = worldCharacterOf(*member);
    const auto [start_x, start_y] = character ? character->getScreenPos() : Pair(SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2);
    auto* battler = script::make<PartyBattler>(member, start_x, start_y);
    battler->setAnimation("battle/transition");
    addChild(*battler);
    party.add(battler);
    party_beginning_positions.add(utils::Point{start_x, start_y});
    if (!character) continue;
    party_world_characters.set(member->id, character);
    character->visible = false;
  }
}

// The steps build on each other: the enemies must be in the list before linkWorldEnemies looks for
// them, and the state must be set before enemies and party are placed, as TRANSITION leaves them
// at their starting points.
void Battle::postInit_(State first, Any given) {
  state = first;  // without its work: the encounter's enemies ask whether they slide in
  encounter = &(given.isText() ? Registry->createEncounter(given) : given).need<Encounter>();
  pauseWorldMusic();
  addQueuedEnemies();
  createPanel();
  placeParty();
  linkWorldEnemies();
  eachChaser([&](ChaserEnemy& chaser, bool primary) { chaser.onEncounterStart(primary, encounter); });

  transitioned = first == State::TRANSITION;
  // With the slide the timer starts at 0; otherwise the battle counts as fully arrived, at 10.
  transition_timer = transitioned ? 0 : transition_frames;
  if (!transitioned && first != State::INTRO) nextTurn();
  // The turn begun above may already have ended the battle. An encounter that answers true here
  // keeps the first state's work from being started.
  if (isRunning() && !encounter->onBattleInit()) goOnTo(first);
}

// Or a shop's, where it began there.
void Battle::pauseWorldMusic() {
  // An encounter without music lets the present one play on. The flag makes giveWay resume only
  // what was paused here.
  MusicHandler* playing = game().soundingMusic();
  if (!playing || !(playing->isPlaying() || playing->hushed) || !encounter->music) return;
  resume_world_music = true;
  playing->pause();
}

// Those of an encounter that was made before its battle.
void Battle::addQueuedEnemies() {
  for (EnemyBattler* enemy : encounter->queued_enemy_spawns.copy()) {
    // The enemy's own place becomes the target of its slide, and it waits at arrivalX until then.
    if (state == State::TRANSITION) {
      enemy->target_x = enemy->x;
      enemy->target_y = enemy->y;
      enemy->x = EnemyBattler::arrivalX();
    }
    enemies.add(enemy);
    enemies_index.add(enemy);
    addChild(*enemy);
  }
}

void Battle::createPanel() {
  battle_ui = script::make<BattleUI>();
  addChild(*battle_ui);
  tension_bar = script::make<TensionBar>(hidden_tension_bar_x, tension_bar_y, true);
  addChild(*tension_bar);
}

void Battle::showUI_() {
  if (battle_ui) battle_ui->transitionIn();
  if (tension_bar) tension_bar->show();
}

// The index passed to the encounter starts at 1. During TRANSITION the places are only noted as
// targets, and the battlers stay where their characters stood.
void Battle::placeParty() {
  battler_targets.clear();
  int index = 0;
  for (PartyBattler* battler : party) {
    const auto [place_x, place_y] = encounter->getPartyPosition(++index);
    battler_targets.add(utils::Point{place_x, place_y});
    if (state != State::TRANSITION) battler->setPosition(place_x, place_y);
  }
}

// The characters that the game handed over become their enemies: by a name that comes with them, else by their actor.
void Battle::linkWorldEnemies() {
  // Each enemy first gets its present place as its beginning; link overwrites that for those with
  // a character.
  for (EnemyBattler* enemy : enemies) enemy_beginning_positions.set(enemy, utils::Point{enemy->x, enemy->y});
  for (const Any& entry : game().encounter_enemies) {
    if (auto* character = entry.object<Character>()) {
      for (EnemyBattler* enemy : enemies) {
        if (!isSameActor(enemy->actor, character->actor)) continue;
        link(*enemy, *character);
        break;
      }
    } else if (!entry.object<Object>()) {
      // Such an entry is a pair: {"moth:2", character} ties the character to the second enemy with
      // the id "moth".
      const auto name = entry[1].to<std::string>("the name of a world character's enemy");
      if (EnemyBattler* enemy = parseEnemyIdentifier(name))
        link(*enemy, entry[2].need<Character>());
      else
        warn("The encounter has no enemy \"" + name + "\": its character stays in the overworld");
    }
  }
}

void Battle::link(EnemyBattler& enemy, Character& character) {
  const auto [screen_x, screen_y] = character.getScreenPos();
  character.visible = false;
  Any(character).set("battler", enemy);
  enemy_beginning_positions.set(enemy, utils::Point{screen_x, screen_y});
  enemy_world_characters.set(enemy, &character);
  // Replaces the start at arrivalX: a linked enemy slides in from where its character stood. Its
  // target, set earlier, stays.
  if (state == State::TRANSITION) enemy.setPosition(screen_x, screen_y);
}

// The chaser that began the battle, which is the primary one, and the rest of its group.
void Battle::eachChaser(const std::function<void(ChaserEnemy&, bool primary)>& visit) {
  // A battle that something else started has no chasers to tell, and nothing is visited.
  auto* context = encounter_context.get().object<ChaserEnemy>();
  if (!context) return;
  for (ChaserEnemy* chaser : context->getGroupedEnemies(true))
    if (chaser) visit(*chaser, chaser == context);
}

// --- the end

void Battle::returnToWorld_() {
  // A battle that isn't running has nothing to return from, so flags and hooks aren't repeated.
  if (!isRunning()) return;
  over = true;
  dropQueue();
  if (!game().getConfig("keepTensionAfterBattle")) game().setTension(0);
  encounter->setFlag("done", true);
  if (used_violence) encounter->setFlag("violenced", true);
  transition_timer = 0;

  for (PartyBattler* battler : party) {
    helpUp(*battler);  // a scene may end the battle without a victory
    if (Character* character = party_world_characters[battler->chara->id]) character->visible = true;
  }
  for (EnemyBattler* enemy : defeated_enemies.copy()) showAgain(*enemy);
  // A defeated enemy can be in both lists until the next update. The check keeps
  // onReturnFromBattle from being called twice for it.
  for (EnemyBattler* enemy : enemies.copy())
    if (!defeated_enemies.contains(enemy)) showAgain(*enemy);
  eachChaser([&](ChaserEnemy& chaser, bool primary) { chaser.onEncounterEnd(primary, encounter); });

  encounter->defeated_enemies = defeated_enemies;
  // Comes last, since it clears Game.battle, which the hooks above may still want to read.
  giveWay();
}

// Its beginning has failed: the overworld is as it was before.
void Battle::callOff() {
  // Unlike returnToWorld, this sets no flags and calls no end hooks: it only makes the hidden
  // characters and the chasers visible.
  const auto show = [](const Any&, const Any& character) { character.need<Character>().visible = true; };
  Any::of(party_world_characters).each(show);
  Any::of(enemy_world_characters).each(show);
  eachChaser([](ChaserEnemy& chaser, bool) { chaser.visible = true; });
  giveWay();
  music->remove();
}

// To what lies beneath it.
void Battle::giveWay() {
  music->stop();
  remove();
  // Cleared before the state is settled and the music looked up, so that both are worked out
  // without this battle.
  game().battle = nullptr;
  game().settleState();
  MusicHandler* beneath = game().soundingMusic();
  if (resume_world_music && beneath && beneath->canResume() && !beneath->hushed) beneath->resume();
}

void Battle::showAgain(EnemyBattler& enemy) {
  Character* character = enemy_world_characters[enemy];
  if (!character) return;
  character->visible = true;
  // The character becomes visible in any case, but the hook is only for one that is still in the
  // world and whose enemy doesn't leave on defeat.
  if (!enemy.exit_on_defeat && character->parent) character->onReturnFromBattle(encounter, enemy);
}

void Battle::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  if (music) music->remove();
}

// --- the party

PartyBattler& Battle::member(int index) const {
  // An index without a battler ends in a script error that names it, so callers get a reference
  // and needn't test for null.
  PartyBattler* battler = party[index];
  if (!battler) script::fail("the party in this battle has no member number " + std::to_string(index));
  return *battler;
}

std::optional<int> Battle::getPartyIndex_(Any id) {
  int index = 0;
  for (PartyBattler* battler : party) {
    ++index;
    if (Any(battler->chara->id) == id) return index;
  }
  return {};
}

PartyBattler* Battle::getPartyBattler_(Any id) {
  for (PartyBattler* battler : party)
    if (Any(battler->chara->id) == id) return battler;
  return nullptr;
}

std::vector<PartyBattler*> Battle::getActiveParty_() {
  // Filters a copy, so `party` keeps its members and their indices.
  std::vector<PartyBattler*> standing = party.copy();
  std::erase_if(standing, [](PartyBattler* battler) { return battler->is_down; });
  return standing;
}

// --- the enemies

EnemyBattler* Battle::getEnemyBattler_(Any id) {
  for (EnemyBattler* enemy : enemies)
    if (Any::of(enemy->id) == id) return enemy;
  return nullptr;
}

// Counts only enemies with the wanted id: among moth, bee, moth, "moth:2" brings `found` to 1 at
// the first and to 2 at the third, which is the answer. Without a number the first is meant, and a
// number such as 0 or 1.5 finds nobody.
EnemyBattler* Battle::parseEnemyIdentifier_(std::string identifier) {
  const std::vector<std::string> parts = utils::split(identifier, ":");
  if (parts.empty()) return nullptr;
  const double wanted = parts.size() > 1 ? Any(parts[1]).as<double>(1) : 1;
  int found = 0;
  for (EnemyBattler* enemy : enemies)
    if (enemy->id == parts[0] && ++found == wanted) return enemy;
  return nullptr;
}

EnemyBattler* Battle::getEnemyFromCharacter_(Any character) {
  // Needed because an enemy without a character gives null below, which an empty argument could
  // match. Defeated enemies are searched too, as they leave `enemies`.
  if (!character) return nullptr;
  for (const List<EnemyBattler>* list : {&enemies, &defeated_enemies})
    for (EnemyBattler* enemy : *list)
      if (character == enemy_world_characters[enemy]) return enemy;
  return nullptr;
}

std::vector<EnemyBattler*> Battle::getActiveEnemies_() {
  std::vector<EnemyBattler*> left = enemies.copy();
  std::erase_if(left, [](EnemyBattler* enemy) { return bool(enemy->done_state); });
  return left;
}

EnemyBattler* Battle::firstActiveEnemy() {
  const std::vector<EnemyBattler*> left = getActiveEnemies();
  return left.empty() ? nullptr : left.front();
}

// Only notes the enemy, so loops over `enemies` that are under way aren't disturbed. A second call
// doesn't list it as defeated twice.
void Battle::removeEnemy_(EnemyBattler& enemy, bool defeated) {
  enemies_to_remove.add(&enemy);
  if (defeated && !defeated_enemies.contains(&enemy)) defeated_enemies.add(&enemy);
  paid_ = false;
}

void Battle::dropRemovedEnemies() {
  if (enemies_to_remove.empty()) return;
  for (EnemyBattler* enemy : enemies_to_remove.copy()) {
    enemies.remove(enemy);
    // The row is blanked, not taken out: when b leaves, a, b, c becomes a, false, c, and c keeps
    // row 3 in the menu.
    for (int row = 1; row <= enemies_index.size(); ++row)
      if (enemyInRow(row) == enemy) enemies_index.set(row, false);
  }
  enemies_to_remove.clear();
}

void Battle::resetEnemiesIndex_(std::optional<bool> reset_xact) {
  enemies_index.clear();
  for (EnemyBattler* enemy : enemies.copy()) enemies_index.add(enemy);
  // Leaving the argument out counts as true; only an explicit false keeps the XACT position.
  if (reset_xact != false && battle_ui) battle_ui->resetXACTPosition();
}

EnemyBattler* Battle::enemyInRow(int row) const { return enemies_index[row].object<EnemyBattler>(); }

SCRIPT_CLASS(Battle, Object) {}
