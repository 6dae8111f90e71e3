/*
 * Places the fighters of a battle and gives the stock answers to what the battle asks of its
 * encounter. Enemies added beforehand wait in a queue, while those added during a battle join its
 * lists and object tree directly. Texts and waves are gathered from the active enemies, with the
 * encounter's own text as the fallback. Hooks can end the battle midway, so some steps check that
 * it is still the same one before going on.
 */
#include "engine/game/battle/encounter.hpp"

#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/enemybattler.hpp"
#include "engine/game/battle/partybattler.hpp"
#include "engine/game/battle/soul.hpp"
#include "engine/game/common/contentflags.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/sprite.hpp"
#include "utils/utils.hpp"

namespace {
// Enemies without a place of their own line up around the first one's, each two steps from the next.
constexpr utils::Point first_enemy_place = {550, 200}, enemy_line_step = {10, 45};

// The top left corners of the party's boxes: those of the first of one, two and three, and the step to the next.
constexpr double party_column = 80, party_row_step = 80;
// With the step of 80, two members stand at 100 and 180, three at 50, 130 and 210.
constexpr double party_first_rows[] = {140, 100, 50};

// An arriving enemy gets only its target and keeps its position off the screen; otherwise both are
// set together.
void placeEnemy(EnemyBattler& enemy, double x, double y, bool arriving) {
  enemy.target_x = x;
  enemy.target_y = y;
  if (!arriving) enemy.setPosition(x, y);
}

// Moves the others back by one step and puts the new enemy at the far end, so the line stays
// centred. The first stands at 550, 200; a second moves it to 540, 155 and takes 560, 245 itself.
// Enemies that were given a place of their own are moved too.
void lineUpEnemy(EnemyBattler& enemy, const script::List<EnemyBattler>& others, bool arriving) {
  const auto [across, down] = enemy_line_step;
  for (EnemyBattler* other : others) {
    other->target_x = other->target_x.value_or(other->x) - across;
    other->target_y = other->target_y.value_or(other->y) - down;
    if (!arriving) other->setPosition(other->x - across, other->y - down);
  }
  const double count = double(others.size());
  placeEnemy(enemy, first_enemy_place.x + across * count, first_enemy_place.y + down * count, arriving);
}
}  // namespace

void Encounter::init_() {
  text = "* A skirmish breaks out!";
  music = "battle";
  default_xactions = bool(game().getConfig("partyActions"));
}

EnemyBattler* Encounter::addEnemy_(Any given, Number x, Number y, Rest arguments) {
  // The extra arguments matter only here; an enemy that is passed ready-made has had its init.
  if (given.isText()) given = Registry->createEnemy(given, arguments);
  EnemyBattler& enemy = given.need<EnemyBattler>();
  if (!enemy.highlight)
    script::fail("the init of the enemy \"" + enemy.id.value_or(enemy.name) + "\" must call super.init(self)");
  Battle* battle = game().state == GameState::State::BATTLE ? static_cast<Battle*>(game().battle) : nullptr;
  List<EnemyBattler>& list = battle ? battle->enemies : queued_enemy_spawns;

  const bool arriving = battle && battle->state == Battle::State::TRANSITION;
  if (arriving) enemy.setPosition(EnemyBattler::arrivalX(), y);
  // Both coordinates are needed, or the enemy joins the line. This must precede list.add, since
  // lineUpEnemy counts and shifts only the enemies already there.
  if (x && y)
    placeEnemy(enemy, *x, *y, arriving);
  else
    lineUpEnemy(enemy, list, arriving);

  enemy.encounter = this;
  list.add(&enemy);
  if (battle) {
    battle->enemies_index.add(enemy);
    battle->addChild(enemy);
  }
  return &enemy;
}

// The hook before may have left this battle, and begun another.
static void goOnTo(const Encounter* encounter, Battle::State next, const script::Any& reason = {}) {
  Battle* battle = game().battle;
  if (battle && battle->encounter == encounter) battle->goOnTo(next, reason);
}

void Encounter::onDialogueEnd_() { goOnTo(this, Battle::State::DEFENDINGBEGIN); }
void Encounter::onWavesDone_() { goOnTo(this, Battle::State::DEFENDINGEND, Battle::Reason::WAVEENDED); }

// Enemies with an empty text are dropped before the draw, so they can't win it and silence the
// others. Where nobody is chosen, or the chosen one offers nothing, the encounter's text is used.
script::Any Encounter::getEncounterText_() {
  std::vector<EnemyBattler*> talkers = game().battle->getActiveEnemies();
  std::erase_if(talkers, [](EnemyBattler* enemy) { return enemy->text && enemy->text.get().size() == 0; });
  EnemyBattler* chosen = utils::call<EnemyBattler*>("pick", talkers);
  const Any offered = chosen ? chosen->getEncounterText() : Any();
  return offered ? offered : text.get();
}

script::Array<script::Any> Encounter::getNextWaves_() {
  Array<Any> waves;
  Battle& battle = *game().battle;
  for (EnemyBattler* enemy : battle.getActiveEnemies()) {
    // Compares with the battle the loop began in, so a new battle started by a hook also stops it.
    if (game().battle != &battle) break;  // the hook of the enemy before has left it
    const Any wave = enemy->selectWave();
    if (!wave) continue;
    enemy->selected_wave = wave;  // a mod's selectWave may only return it
    waves.add(wave);
  }
  return waves;
}

// Answers the bottom centre of the member's picture, shifted by its battle offset. The index
// counts from 1: in a party of three, member 2 has its corner at 50 + 80 = 130. Party sizes
// outside the table start from 0, 0.
Encounter::Pair Encounter::getPartyPosition_(int index) {
  const List<PartyBattler>& party = game().battle->party;
  PartyBattler* battler = party[index];
  if (!battler) script::fail("the battle's party has no member " + std::to_string(index));

  double left = 0, top = 0;
  if (const auto size = party.size(); size >= 1 && size <= std::ssize(party_first_rows)) {
    left = party_column;
    top = party_first_rows[size - 1] + party_row_step * (index - 1);
  }
  const auto [ox, oy] = battler->chara->getBattleOffset();
  const double wide = battler->actor->getWidth().value_or(0), high = battler->actor->getHeight().value_or(0);
  return {left + (wide / 2 + ox) * Battler::drawn_scale, top + (high + oy) * Battler::drawn_scale};
}

Color Encounter::getSoulColor_() { return game().getSoulColor(); }

// The soul comes from its owner's body, or from off the screen if the owner has a negative soul
// priority or isn't in this battle.
Encounter::Pair Encounter::getSoulSpawnLocation_() {
  PartyMember* owner = game().getSoulPartyMember();
  PartyBattler* battler = owner && owner->getSoulPriority() >= 0 ? game().battle->getPartyBattler(owner->id) : nullptr;
  if (!battler) return {-9, -9};  // just off the screen

  // A soul_offset on the member replaces the default spot near the middle of the sprite.
  if (const auto offset = Any(owner)["soul_offset"].as<utils::Point>())
    return battler->localToScreenPos(offset->x, offset->y);
  return battler->localToScreenPos(battler->sprite->width / 2 - 4.5, battler->sprite->height / 2);
}

Soul* Encounter::createSoul_(Number x, Number y, std::optional<Color> color) { return script::make<Soul>(x, y, color); }

// The stored list wins once it is set; until then the running battle must exist to be asked.
script::Array<EnemyBattler*> Encounter::getDefeatedEnemies_() {
  if (defeated_enemies) return *defeated_enemies;
  return Any::of(game().battle->defeated_enemies).to<Array<EnemyBattler*>>();
}

void Encounter::setFlag_(std::string name, Any value) { ContentFlags("encounter", id).set(name, value); }

script::Any Encounter::getFlag_(std::string name, Any otherwise) {
  return ContentFlags("encounter", id).get(name, otherwise);
}

double Encounter::addFlag_(std::string name, Number amount) { return ContentFlags("encounter", id).add(name, amount); }

SCRIPT_CLASS(Encounter) {}
