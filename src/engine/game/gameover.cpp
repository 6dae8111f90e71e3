/*
 * Plays the defeat sequence as a state machine held in current_stage. An update first advances
 * timer by DTMULT and then tests the stages in turn, so a stage entered by one line can already be
 * left by a later one. Up to the first words the timer runs on from creation; the pause and the
 * final fade start it again from zero. The words come from a party member or from a voice without
 * a face, and lead to a choice or straight to the final fade. The end is either loadQuick or
 * leaveMod.
 */
#include "engine/game/gameover.hpp"

#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/gonerchoice.hpp"
#include "engine/text/dialoguetext.hpp"
#include "script/answered.hpp"
#include "utils/random.hpp"

namespace over {

// Frames of the timer
constexpr double light_start = 28;
// This and the following marks are compared with the whole timer, not with the time since the step
// before. The dark world stands still for 30 frames; the light world starts at 28 and waits only
// 2.
constexpr double unfreeze_at = 30;
constexpr double crack_at = 50;
constexpr double shatter_at = 90;
constexpr double shards_fade_at = 140;
// The shards are covered from frame 140 on: at 145 the cover is at (145 - 140) / 10 = 0.5, and at
// 150 it is full, which is also the frame of title_at.
constexpr double shards_fade_length = 10;
constexpr double title_at = 150;
constexpr double dark_message_at = 180;
constexpr double light_message_at = 230;
constexpr double pause_length = 30;
// The window includes frame 80 and ends before 150, where the title comes.
constexpr double skip_from = 80;
constexpr double skip_until = 150;

constexpr int presses_to_skip = 4;
constexpr double title_fade_rate = 0.02;
constexpr platform::Point shard_offsets[] = {{-2, 0}, {0, 3}, {2, 6}, {8, 0}, {10, 3}, {12, 6}};

// The rate is added to the cover's alpha per frame, and length is the frame at which the game is
// loaded. Each length is longer than the fade needs: light_fade is opaque after 1 / 0.02 = 50
// frames and holds until 80, dark_fade after 100 of 120.
struct FinalFade {
  double rate, length;
};
constexpr FinalFade light_fade{0.02, 80};
constexpr FinalFade dark_fade{0.01, 120};
constexpr FinalFade repeated_fade{0.03, 40};

// x and y place the chooser on the screen; no_x and heart_x are counted from there.
struct Choice {
  double x, y;
  const char* yes;
  const char* no;
  double no_x, heart_x;
};
constexpr Choice choice{160, 360, "CONTINUE", "GIVE UP", 220, 140};
constexpr Choice old_choice{220, 360, "是", "否", 160, 80};

// The voice without a face
constexpr double voice_y = 160;
constexpr const char* ending_text = "[speed:0.5][spacing:8][voice:none]看来你\n已经到达了[wait:30]\n\n   一个结局.";
constexpr const char* again_text = "[speed:0.5][spacing:8][voice:none]你要再来一次吗?";
constexpr const char* persist_text = "[speed:0.5][spacing:8][voice:none]WILL YOU PERSIST?";
constexpr const char* future_text = "[noskip][speed:0.5][spacing:8][voice:none] 那么, \n 未来掌控在你的手中。";
constexpr const char* farewell_text =
    "[noskip][speed:0.5][spacing:8][voice:none] 那么,[wait:30] \n 笼罩世界的黑暗[wait:30] \n 将永不消散。";
constexpr double ending_x = 160;
constexpr double again_x = 100;
constexpr double persist_x = 120;
constexpr double farewell_x = 120;

// The light world overrules the rule, so oldGameOver has no effect there.
static bool isOldStyle() { return !game().isLight() && game().getConfig("oldGameOver"); }

// Two spaces go before the text and after each line break: "a\nb" becomes "  a\n  b".
static std::string indented(const std::string& text) {
  std::string result = "  ";
  for (const char letter : text) result += letter == '\n' ? "\n  " : std::string(1, letter);
  return result;
}

}  // namespace over

void GameOver::init_(Number soul_x, Number soul_y) {
  // The object itself stays at 0, 0 and the given position goes to the heart alone, so shards,
  // title and words can be placed without regard to where the soul was.
  BASE(Object, init)(0, 0);
  music = newMusic();
  if (game().isLight())
    timer = over::light_start;
  else {
    Canvas& screen = Any::global("SCREEN_CANVAS").need<Canvas>();
    screenshot = wrap<Texture>(script::answered(screen.getData(), "getData").get());
  }

  soul = script::make<Sprite>("player/heart", soul_x, soul_y);
  soul->setOrigin(0.5, 0.5);
  soul->setColor(game().getSoulColor());
  addChild(*soul);
}

void GameOver::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  // The music is not added as a child, so it has to be removed by hand.
  if (music) music->remove();
}

void GameOver::update_() {
  BASE(Object, update)();
  timer += DTMULT;

  // The checks stand in the order of the stages, so a long frame loses no step: if the timer jumps
  // from 20 to 95, the heart is unfrozen, cracked and shattered in this one update.
  if (isDue(FROZEN, over::unfreeze_at)) unfreeze();
  if (isDue(HEART, over::crack_at)) crack();
  if (isDue(CRACKED, over::shatter_at)) shatter();
  if (isDue(SHARDS, over::shards_fade_at)) fadeShards();
  if (isDue(DARK, over::title_at)) showTitle();
  if (isDue(TITLE, game().isLight() ? over::light_message_at : over::dark_message_at)) beginMessage();
  if (current_stage == MESSAGE && isPageConfirmed()) turnPage();
  if (current_stage == BEFORE_CHOICE) offerChoice();
  // The word for going on is the first cell of the row, hence column 1; another chosen column
  // gives up.
  if (current_stage == CHOICE && choicer->choice) choicer->choice_x == 1 ? goOn() : giveUp();
  if (isDue(PAUSE, over::pause_length)) endPause();
  if (current_stage == FINAL_FADE) fadeAway();
  if (current_stage == FAREWELL && isPageConfirmed()) playFarewell();
  if (current_stage == FAREWELL_MUSIC && !music->isPlaying()) leave();

  if (text) text->alpha += over::title_fade_rate * DTMULT;
  // The comparison with FINISHED also shuts out the farewell stages, whose values are higher, so a
  // player who has given up can't load by pressing on.
  if (timer >= over::skip_from && timer < over::skip_until && current_stage < FINISHED) countSkips();
}

void GameOver::draw_() {
  BASE(Object, draw)();
  Draw->setColor();
  // The screenshot goes over what the base has drawn, and the cover over both. A shade of 0 makes
  // the cover black, 1 white.
  if (screenshot) Draw->draw(screenshot, 0, 0);
  const double shade = fade_white ? 1 : 0;
  Draw->setColor(shade, shade, shade, fader_alpha);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  Draw->setColor();
}

// --- the heart

void GameOver::unfreeze() {
  screenshot = nullptr;
  current_stage = HEART;
}

void GameOver::crack() {
  Assets->playSound("break1");
  soul->setSprite("player/heart_break");
  current_stage = CRACKED;
}

void GameOver::shatter() {
  Assets->playSound("break2");
  // Place and colour are read from the heart, so the shards must be made before it is removed
  // below.
  for (const auto [right, down] : over::shard_offsets) {
    Sprite* shard = script::make<Sprite>("player/heart_shard", soul->x + right, soul->y + down);
    shard->setColor(soul->getColor());
    shard->physics->direction = utils::random(2 * std::numbers::pi);
    shard->physics->speed = 7;
    shard->physics->gravity = 0.2;
    shard->play(5.0 / 30, true);
    shards.add(shard);
    addChild(*shard);
  }
  soul->remove();
  // From here on soul is null. The stage never returns to HEART or CRACKED, so the steps that use
  // it don't run again.
  soul = nullptr;
  current_stage = SHARDS;
}

// In the light world they stay, and fall off the screen.
void GameOver::fadeShards() {
  // This runs in each update from frame 140 until the cover is full. The shards vanish beneath it,
  // and the cover is taken away in the same call.
  if (!game().isLight()) {
    fader_alpha = (timer - over::shards_fade_at) / over::shards_fade_length;
    if (fader_alpha < 1) return;
    for (Sprite* shard : shards) shard->remove();
    shards.clear();
  }
  fader_alpha = 0;
  current_stage = DARK;
}

void GameOver::showTitle() {
  current_stage = TITLE;
  // The older form has no title, so text stays null; whoever uses it later must check.
  if (over::isOldStyle()) return music->play("AUDIO_DRONE");
  if (game().isLight()) {
    music->play("determination");
    text = script::make<Sprite>("ui/gameover_zq", 111, 32);
  } else {
    music->play("AUDIO_DEFEAT");
    text = script::make<Sprite>("ui/gameover", 0, 40);
    text->setScale(2);
  }
  // It starts invisible, and update_ raises it by 0.02 a frame, which takes 50 frames to 1.
  text->alpha = 0;
  addChild(*text);
}

// --- the words

void GameOver::beginMessage() {
  if (over::isOldStyle()) return askWithoutFace();

  PartyMember* const fallen = game().getSoulPartyMember();
  std::vector<std::pair<PartyMember*, Array<std::string>>> speakers;
  for (PartyMember* member : game().party) {
    // The one who carries the soul doesn't speak, but is handed to the others so that their
    // message can depend on who fell.
    if (member == fallen) continue;
    const Any message = member->getGameOverMessage(fallen);
    if (!message) continue;
    const auto pages = message.to<Array<std::string>>("a game-over message");
    if (!pages.empty()) speakers.emplace_back(member, pages);
  }

  if (!speakers.empty()) {
    // The random number counts from 1 and the vector from 0: with three speakers, 1 to 3 become
    // places 0 to 2.
    const auto& [speaker, message] = speakers.at(size_t(utils::randomWhole(1, double(speakers.size()))) - 1);
    speak(*speaker, message);
  } else if (!game().isLight()) {
    current_stage = BEFORE_CHOICE;
  } else if (Input->pressed("confirm") || Input->pressed("menu")) {
    // Without a press the stage stays TITLE, so this whole method runs again in the next update
    // and asks the members anew.
    fadeMusicAndGoOn();
  }
}

void GameOver::askWithoutFace() {
  // died_once is set by fadeAway at the end of the older form, so the shorter question is for
  // later defeats. The choice then opens in the same update.
  if (game().died_once) {
    showDialogue(over::persist_text, over::persist_x, over::voice_y, "GONER");
    current_stage = BEFORE_CHOICE;
  } else {
    showDialogue(over::ending_text, over::ending_x, over::voice_y, "GONER");
    dialogue->skip_speed = true;
    current_stage = MESSAGE;
  }
}

void GameOver::speak(PartyMember& speaker, const Array<std::string>& message) {
  const bool light = game().isLight();
  Actor* const actor = speaker.getActor(light);
  const std::string voice = (actor ? actor->getVoice() : std::nullopt).value_or("default");
  const std::string manner = std::string("[speed:0.5][spacing:") + (light ? "6" : "8") + "][voice:" + voice + "]";
  lines.clear();
  // Pages are shown one at a time, so each carries its own speed, spacing and voice.
  for (const std::string& entry : message) lines.add(manner + over::indented(entry));

  if (light) {
    // The light world has one page more than the message: two entries take three confirmations.
    lines.add("");
    showDialogue(takePage(), 114, 320, "none");
    dialogue->skippable = false;
  } else {
    showDialogue(takePage(), 100, 300, "none");
    dialogue->skip_speed = true;
  }
  dialogue->actor = actor;
  current_stage = MESSAGE;
}

// This only puts the new dialogue in the field. An earlier one must be removed first, as turnPage
// does.
void GameOver::showDialogue(const std::string& page, double left, double top, const char* style) {
  const Any options = script::table("style", style, "line_offset", game().isLight() ? 8 : 14);
  dialogue = script::make<DialogueText>(page, left, top, options);
  addChild(*dialogue);
}

// The list counts from 1 and must not be empty; beginMessage passes over messages without pages,
// and turnPage checks before it calls.
std::string GameOver::takePage() {
  const std::string page = lines[1];
  lines.removeAt(1);
  return page;
}

bool GameOver::isPageConfirmed() { return Input->pressed("confirm") && !dialogue->isTyping(); }

void GameOver::turnPage() {
  // The older form has one further page, the question, and no use for lines.
  if (over::isOldStyle()) {
    dialogue->setText(over::again_text);
    dialogue->x = over::again_x;
    current_stage = BEFORE_CHOICE;
    return;
  }
  if (!lines.empty()) return dialogue->setText(takePage());
  dialogue->remove();
  if (game().isLight())
    fadeMusicAndGoOn();
  else
    current_stage = BEFORE_CHOICE;
}

// --- the choice

// The heart begins on a hidden cell between the two words, so that nothing is chosen by a key still being hammered.
void GameOver::offerChoice() {
  using Cell = GonerChoice::Cell;
  const over::Choice& form = over::isOldStyle() ? over::old_choice : over::choice;
  // The words are columns 1 and 4, with the hidden cells 2 and 3 between them. The start is column
  // 2, and update_ relies on this order.
  const GonerChoice::Row row{Cell::of(form.yes, 0, 0), Cell::of("<<", 0, 0), Cell::of(">>", 0, 0),
                             Cell::of(form.no, form.no_x, 0)};
  GonerChoice::Rows rows;
  rows.add(row);
  choicer = script::make<GonerChoice>(form.x, form.y, rows);
  choicer->setSelectedOption(2, 1);
  choicer->setSoulPosition(form.heart_x, 0);
  addChild(*choicer);
  current_stage = CHOICE;
}

void GameOver::goOn() {
  music->stop();
  if (over::isOldStyle()) dialogue->setText(game().died_once ? "" : over::future_text);
  // Without this the timer, long past 30, would end the pause in the same update.
  timer = 0;
  current_stage = PAUSE;
}

void GameOver::giveUp() {
  music->stop();
  if (over::isOldStyle()) {
    dialogue->setText(over::farewell_text);
    dialogue->x = over::farewell_x;
  } else {
    // The newer form has no dialogue left by now, so a new one is made, while the older form
    // reuses the one on the screen.
    if (text) text->remove();
    showDialogue(over::farewell_text, over::farewell_x, over::voice_y, "GONER");
  }
  current_stage = FAREWELL;
}

void GameOver::playFarewell() {
  dialogue->remove();
  music->play("AUDIO_DARKNESS");
  // update_ waits for the music to end before it leaves, which a looping piece would never do.
  music->setLooping(false);
  current_stage = FAREWELL_MUSIC;
}

void GameOver::leave() {
  // Set before leaving, so that a further update doesn't leave a second time.
  current_stage = FINISHED;
  game().leaveMod();
}

// --- back to the game

void GameOver::fadeMusicAndGoOn() {
  music->fade(0, 2);
  timer = 0;
  current_stage = FINAL_FADE;
}

void GameOver::endPause() {
  if (!over::isOldStyle()) Assets->playSound("dtrans_lw");
  timer = 0;
  current_stage = FINAL_FADE;
}

void GameOver::fadeAway() {
  const bool light = game().isLight();
  const bool repeated = over::isOldStyle() && game().died_once;
  const over::FinalFade fade = light ? over::light_fade : repeated ? over::repeated_fade : over::dark_fade;
  fade_white = !light;
  fader_alpha += fade.rate * DTMULT;
  if (timer < fade.length) return;

  // Set only now, since repeated is worked out anew in each update and would otherwise change the
  // fade while it runs.
  if (over::isOldStyle()) game().died_once = true;
  current_stage = FINISHED;
  game().loadQuick();
  // This must follow loadQuick, because loading makes a new fader; it starts fully black and so
  // takes over from the cover.
  if (light) game().fader->fadeIn(Any(), Fader::Options().alpha(1).speed(12.0 / 30).color(Any::of(Color{0, 0, 0})));
}

void GameOver::countSkips() {
  if (Input->pressed("confirm")) ++skipping;
  // Presses are added up over the window, and the fourth loads without any fade.
  if (skipping < over::presses_to_skip) return;
  current_stage = FINISHED;
  game().loadQuick();
}

SCRIPT_CLASS(GameOver, Object) { script::Any::global("GameOver").set("id", "gameover"); }
