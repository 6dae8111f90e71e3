// A visit to a shop: its boxes and texts, what each state shows in them, and the way out.
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/common/boxes/uibox.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/game.hpp"
#include "engine/game/shop/shop.hpp"
#include "engine/game/shop/shopkeeper.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/fader.hpp"
#include "engine/text/dialoguetext.hpp"

using script::Any;

namespace counter {

// The frames of the boxes reach one pixel past the screen.
constexpr double right_edge = 641;
constexpr double bottom_edge = 481;
constexpr double box_height = 177;
constexpr double left_box_width = 352;
constexpr double right_box_width = 177;
constexpr double info_box_bottom = 320;  // less three frames

constexpr platform::Rect dialogue_area{30, 270, 372, 226};
constexpr platform::Rect right_area{450, 260, 176, 206};
constexpr double wide_dialogue_width = 598;

constexpr double keeper_aside = 80;
constexpr double keeper_step = 4;
// The keeper takes a step in a frame for each of these distances that it is still further from its goal.
constexpr std::array<double, 3> hurry_aside{60, 40, 0};
constexpr std::array<double, 3> hurry_back{50, 30, 0};

constexpr double fade_time = 0.5;
constexpr double music_fade_time = 20.0 / 30;

}  // namespace counter

// --- building the screen

void Shop::postInit_() {
  processReplacements();
  if (background && !background->empty()) {
    background_sprite = script::make<Sprite>(*background, 0, 0);
    background_sprite->setScale(2);
    addOnLayer(*background_sprite, "background");
  }
  addBoxes();
  dialogue_text = addTextArea(counter::dialogue_area);
  setDialogueText(encounter_text);
  right_text = addTextArea(counter::right_area);
  clearText(*right_text);
  // Emptied first, so that a second call wouldn't keep the texts of the first in the list.
  talk_dialogue.clear();
  talk_dialogue.add(dialogue_text);
  talk_dialogue.add(right_text);
}

void Shop::addBoxes() {
  enum Side { LEFT, RIGHT };
  const auto addBox = [this](const char* on_layer, Side side, double wide) {
    UIBox* const box = script::make<UIBox>(0, 0, wide, counter::box_height);
    const auto [frame_x, frame_y] = box->getBorder();
    // With the origin at the lower edge, a change of height moves only the upper one. The easing
    // in update and the corner that drawInfo works out both depend on this.
    box->setOrigin(side == LEFT ? 0 : 1, 1);
    box->setPosition(side == LEFT ? frame_x : counter::right_edge - frame_x, counter::bottom_edge - frame_y);
    addOnLayer(*box, on_layer);
    return box;
  };
  large_box = addBox("large_box", LEFT, counter::right_edge);
  left_box = addBox("left_box", LEFT, counter::left_box_width);
  right_box = addBox("right_box", RIGHT, counter::right_box_width);
  info_box = addBox("info_box", RIGHT, counter::right_box_width);

  const auto frameHeight = [](UIBox& box) { return std::get<1>(box.getBorder()); };
  large_box->width -= 2 * frameHeight(*large_box);
  info_box->y = counter::info_box_bottom - frameHeight(*info_box) - 2 * frameHeight(*right_box);
  info_box->height = counter::box_height - 1;
  large_box->visible = info_box->visible = false;
}

DialogueText* Shop::addTextArea(const platform::Rect& place) {
  // Font, actor and indent are read here once, so the keeper has to be in place before postInit
  // runs.
  const Any options =
      script::table("font", getFont(), "actor", shopkeeper->getActor(), "indent_string", getIndentString());
  auto* const area = script::make<DialogueText>("", place.x, place.y, place.width, place.height, options);
  area->registerCommand("emote", closure([this](Text&, TextNode node) { onEmote(Any(node.argument(1))); }));
  addOnLayer(*area, "dialogue");
  return area;
}

void Shop::onEnter_() {
  setState(State::MAINMENU);
  // Entering the main menu has just set shop_text, so the greeting must come after it.
  setDialogueText(encounter_text);
  if (shop_music && !shop_music->empty()) music->play(*shop_music);
}

void Shop::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  if (music) music->remove();
}

// --- the keeper's words

Shop::Name Shop::getVoice_() {
  // A voice given to the shop goes before that of the keeper's actor. With neither there is none,
  // and getVoicedText leaves texts as they are.
  if (voice) return voice;
  Actor* const actor = shopkeeper->getActor();
  return actor ? actor->getVoice() : std::nullopt;
}

Shop::Name Shop::getFont_() {
  Actor* const actor = shopkeeper->getActor();
  return actor ? actor->getFont() : std::nullopt;
}

Shop::Name Shop::getIndentString_() {
  Actor* const actor = shopkeeper->getActor();
  return actor ? actor->getIndentString() : std::nullopt;
}

Any Shop::getVoicedText_(Any text) {
  const Name speaker = getVoice();
  if (!speaker) return text;
  const std::string command = "[voice:" + *speaker + "]";
  if (!text.isTable()) return command + pageOf(text);
  Array<std::string> pages;
  // The command is put before each page, not just the first: with the voice "x", the pages "Hi"
  // and "Bye" become "[voice:x]Hi" and "[voice:x]Bye".
  for (const Any& page : text.to<Array<Any>>()) pages.add(command + pageOf(page));
  return pages;
}

void Shop::setDialogueText_(Any text, bool no_voice) { dialogue_text->setText(no_voice ? text : getVoicedText(text)); }
void Shop::setRightText_(Any text, bool no_voice) { right_text->setText(no_voice ? text : getVoicedText(text)); }

// Were the empty text typed, its end would close the keeper's mouth while the other area still speaks.
void Shop::clearText(DialogueText& area) {
  if (&area == right_text)
    setRightText("", true);
  else
    setDialogueText("", true);
  // A derived shop may replace the setters and put in words after all; those shall go on being
  // typed.
  if (area.text.empty()) area.state->typing = false;
}

void Shop::onEmote_(Any emote) { shopkeeper->onEmote(emote); }

void Shop::startDialogue_(Any text, Any callback) {
  // Has to be read before the state becomes DIALOGUE below, or the way back to the topics would be
  // lost.
  State afterwards = state == State::TALKMENU ? State::TALKMENU : State::MAINMENU;
  // Taking the name out leaves the callback empty, so that it isn't converted to a function
  // further down.
  if (callback.isText()) afterwards = std::exchange(callback, {}).to<State>();
  const auto end = [this](State afterwards, Function callback) {
    if (callback && callback()) return;
    // The reason tells TALKMENU that it is being returned to, so the cursor stays on the topic
    // just heard.
    setState(afterwards, "DIALOGUE");
  };
  const Function ending = closure(end, afterwards, callback.to<Function>("what follows a dialogue, if no state,"));
  // Comes before the words, because it widens their area and swaps the menu boxes for the large
  // one.
  setState(State::DIALOGUE);
  setDialogueText(text);
  dialogue_text->advance_callback = ending;
}

// --- states

void Shop::setState_(State next, Any reason) {
  // State and reason are both new by the time onStateChange runs, which reads the reason for
  // several states. Setting the present state again isn't skipped: it starts that state afresh.
  const State old = std::exchange(state, next);
  state_reason = reason;
  onStateChange(old, next);
}

void Shop::onStateChange_(State, State next) {
  // Repeat and open questions are reset for whichever state comes next; SELLING alone turns the
  // repeat on again.
  game().key_repeat = false;
  buy_confirming = sell_confirming = false;
  switch (next) {
    case State::MAINMENU:
      showMenuBoxes();
      clearText(*right_text);
      // Takes back the width that DIALOGUE has set.
      dialogue_text->width = counter::dialogue_area.width;
      return setDialogueText(shop_text);
    case State::BUYMENU:
      showList(buy_menu_text);
      info_box->visible = true;
      // Must come before easeInfoBox, which starts from the present height. The box then grows
      // from -8 to 172; with no goods it stays at -8, where draw hides it.
      info_box->height = shut_height;
      easeInfoBox(!items.empty());
      current_selecting = 1;
      return;
    case State::SELLMENU:
      // Whoever passes a reason keeps the words in the right box, such as a remark set just
      // before.
      return showList(state_reason ? Name() : sell_menu_text);
    case State::SELLING:
      showList(sellingText());
      game().key_repeat = true;
      item_current_selecting = 1;
      item_offset = 0;
      return;
    case State::TALKMENU:
      showList(talk_text);
      if (state_reason.get() != Any("DIALOGUE")) current_selecting = 1;
      // Done on each return, since a talk may have set the flag that a replacement waits for;
      // onTalk then finds the topics up to date.
      processReplacements();
      onTalk();
      return;
    case State::DIALOGUE:
      dialogue_text->width = counter::wide_dialogue_width;
      return showLargeBox();
    case State::LEAVE:
      showLargeBox();
      // Changes the state again from within this change: onLeave starts a dialogue, so the state
      // is DIALOGUE by the time this returns, and LEAVING when the words are through.
      return onLeave();
    case State::LEAVING:
      clearText(*dialogue_text);
      showLargeBox();
      return leave();
    default:
      return;
  }
}

void Shop::showMenuBoxes() {
  left_box->visible = right_box->visible = true;
  large_box->visible = info_box->visible = false;
}

// The left box is cleared for a list. Without a remark, the right one keeps its words.
void Shop::showList(const Name& remark) {
  showMenuBoxes();
  clearText(*dialogue_text);
  if (remark) setRightText(*remark);
}

void Shop::showLargeBox() {
  large_box->visible = true;
  left_box->visible = right_box->visible = info_box->visible = false;
  clearText(*right_text);
}

std::string Shop::sellingText() const {
  // A reason that is no option, or names no storage, shows up as a message in the box instead of
  // stopping the game.
  const auto option = state_reason.get().as<ShopOption>();
  if (!option || !option->target()) return "Invalid\nstate\nreason";
  return sell_options_text->get<std::string>(option->target(), "Invalid\nmenu\ntext");
}

// --- every tick

void Shop::update_() {
  // Looked up on every tick, as the keeper may have got another sprite, and before the children
  // update, so that this tick's typing already moves the right one.
  Sprite* const speaking = shopkeeper->talk_sprite ? shopkeeper->sprite : static_cast<Sprite*>(nullptr);
  for (DialogueText* area : talk_dialogue) area->talk_sprite = speaking;
  BASE(Object, update)();

  // At a multiplier of 1 the way takes a second, at 8 an eighth of one. Past 1 the box rests at
  // its goal height.
  box_ease_timer = std::min(box_ease_timer + DT * box_ease_multiplier, 1.0);
  if (state == State::BUYMENU)
    info_box->height = utils::ease(box_ease_beginning, box_ease_top, box_ease_timer, box_ease_method);
  if (shopkeeper->slide) slideKeeper();
  if (!fading_out) return;
  // Half a second from clear to black. leave only starts this, and the shop is taken down here
  // once the screen is dark.
  fade_alpha += DT / counter::fade_time;
  if (fade_alpha >= 1) leaveImmediate();
}

// It opens gently and snaps shut.
void Shop::easeInfoBox(bool open) {
  box_ease_timer = 0;
  // Starting from where the box is now avoids a jump if it turns around halfway.
  box_ease_beginning = info_box->height;
  box_ease_top = open ? open_height : shut_height;
  box_ease_method = open ? "outExpo" : "linear";
  box_ease_multiplier = open ? 1 : 8;
}

// Up to three steps in a frame, each measured anew, so the keeper starts fast and slows down.
// Going aside, 80 from the goal at a DTMULT of 1, it passes 60, 40 and 0 and moves 12; within 40
// it moves 4 a frame. A keeper already beyond the goal stays there.
void Shop::slideKeeper() {
  const bool aside = state == State::BUYMENU;
  const double goal = SCREEN_WIDTH / 2 - (aside ? counter::keeper_aside : 0);
  double& place = shopkeeper->x;
  for (const double distance : aside ? counter::hurry_aside : counter::hurry_back)
    if ((aside ? place - goal : goal - place) > distance)
      place = utils::approach(place, goal, counter::keeper_step * DTMULT);
}

// --- leaving

void Shop::onLeave_() { startDialogue(leaving_text, "LEAVING"); }

void Shop::leave_() {
  fading_out = true;
  music->fade(0, counter::music_fade_time);
}

void Shop::leaveImmediate_() {
  remove();
  GameState& running = game();
  // Cleared before settleState, so that the game settles without a shop.
  running.shop = nullptr;
  running.settleState();
  running.key_repeat = false;
  // Starts fully black, taking over from the shop's own fade, so the world doesn't flash up in
  // between.
  running.fader->fadeIn(Any(), Fader::Options().alpha(1).color(Any::of(Color{0, 0, 0})));
  running.world->setState(running.world->menu ? World::State::MENU : World::State::GAMEPLAY);
  // Comes last, so that the transition or the return to the menu starts from a world that has its
  // state back.
  followLeaveOptions();
}

void Shop::followLeaveOptions() {
  const LeaveOptions way = leave_options ? *leave_options : LeaveOptions();
  if (way.menu()) return game().returnToMenu();
  World& world = *game().world;
  const Any map = way.map() ? Any(way.map()) : Any(world.map->id);
  if (way.x()) return world.mapTransition(map, Rest{way.x(), way.y(), way.facing()});
  if (way.marker()) return world.mapTransition(map, Rest{way.marker(), way.facing()});
  // Reached only if the party stays where it was; both transitions have returned by now and take
  // the facing with them.
  if (way.facing() && world.player) world.player->setFacing(*way.facing());

  if (game().battle) game().battle->resume_world_music = true;  // once that is over, too
  MusicHandler* const beneath = game().soundingMusic();
  // Music that is already playing is left alone.
  if (beneath && !beneath->isPlaying()) beneath->resume();
}
