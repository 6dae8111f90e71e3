// The texts and choices of a scene in the overworld, and its shop box.
#include "engine/game/common/boxes/choicebox.hpp"
#include "engine/game/common/boxes/shopbox.hpp"
#include "engine/game/common/boxes/textchoicebox.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/player.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"

namespace {

// Opens, places and closes the text, choice and shop boxes of a scene. A text or choice first asks
// stopsBefore, then openBox closes its predecessors and hangs the new box in the world, and waitIf
// gets a condition that watches it. These conditions read the scene's own members, so each new box
// is stored there at once. The shop box is kept apart: closeText leaves it open.
constexpr platform::Rect dark_world_box{56, 344, 529, 103};
constexpr platform::Rect light_world_box{56, 344, 530, 104};
constexpr double box_top_margin = 2;
constexpr double lowest_uncovered_head = 260;  // on the screen: with a player below this, boxes go to the top

// Closed by the scene, or swept away with the old map: nobody will ever answer it.
bool isBoxGone(const Object* box) { return !box || !box->parent; }

// Whether the wait for a choice is over, and its answer.
template <class Box>
std::tuple<bool, std::optional<int>> chosenIn(const script::Ref<Box>& box) {
  // Asked first, so that a box which was answered and then removed still gives its choice. A box
  // gone without an answer ends the wait with no number.
  if (box && box->done) return {true, box->selected_choice};
  return {isBoxGone(box), {}};
}

// Clearing the reference as well makes isBoxGone true at once for whatever still waits on this
// member.
template <class Box>
void dismissBox(script::Ref<Box>& box) {
  if (box) box->remove();
  box = nullptr;
}

}  // namespace

// --- where boxes go

template <class Box, class... A>
Box* WorldCutscene::openBox(const A&... more) {
  closeText();
  const auto [x, y, width, height] = game().isLight() ? light_world_box : dark_world_box;
  Box* box = script::make<Box>(x, y, width, height, more...);
  fixToScreen(*box);
  return box;
}

// The box is a child of the world, whose camera moves; a parallax of 0 keeps it still on the
// screen.
void WorldCutscene::fixToScreen(Object& box) {
  box.layer = worldLayer("textbox");
  world->addChild(box);
  box.setParallax(0, 0);
}

// The automatic choice goes into the options, so that texts which share theirs stay together.
void WorldCutscene::place(Object& box, Object::Pair border, TextOptions options) {
  // Only decided here if neither the options nor the scene have said. A player at a screen height
  // of 300 is below 260, so the box goes to the top; at 200, or without a player, it stays at the
  // bottom.
  if (!options.top() && !textbox_top)
    options.top(world->player && std::get<1>(world->player->localToScreenPos()) > lowest_uncovered_head);
  // The options win over the scene's setting. If neither asks for the top, y stays the 344 that
  // openBox gave.
  if (options.top().value_or(textbox_top.value_or(false))) box.y = std::get<1>(border) + box_top_margin;
}

void WorldCutscene::closeText_() {
  dismissBox(textbox);
  dismissBox(choicebox);
  dismissBox(textchoicebox);
}

// A text that can't be advanced doesn't count, nor one read to its end, but a choice counts for as
// long as its box is open. World.isMenuCovered relies on this.
bool WorldCutscene::waitsForPlayer() {
  if (!isBoxGone(textbox) && textbox->text->can_advance && !textbox->isDone()) return true;
  return !isBoxGone(choicebox) || !isBoxGone(textchoicebox);
}

// --- who speaks

void WorldCutscene::setSpeaker_(Any who, std::optional<bool> wants_talk) {
  const bool talk = wants_talk.value_or(true);
  // An id is looked up among the characters only with talk; without it, the text is kept as the
  // actor itself.
  Character* character = who.isText() && talk ? getCharacter(who.to<std::string>()) : who.object<Character>();
  if (!character) {
    textbox_speaker = nullptr;
    textbox_actor = who;
    return;
  }
  // Without talk, the mouth set earlier stays in place and only the actor changes.
  if (talk) textbox_speaker = static_cast<ActorSprite*>(character->sprite);
  textbox_actor = character->actor;
}

void WorldCutscene::prepareSpeech(Textbox& box, const Speech& speech) {
  const Any& named = speech.actor;
  Character* character = named.isText() ? getCharacter(named.to<std::string>()) : named.object<Character>();
  if (speech.options.talk()) {
    Sprite* own_mouth = character ? static_cast<ActorSprite*>(character->sprite) : nullptr;
    box.text->talk_sprite = textbox_speaker ? static_cast<Sprite*>(textbox_speaker) : own_mouth;
  }
  // The character named for this text comes first, then a named actor, then the scene's
  // textbox_actor.
  const Any speaker = character ? Any(character) : named ? named : textbox_actor.get();
  if (const Character* figure = speaker.object<Character>())
    box.setActor(figure->actor);
  else if (speaker)
    box.setActor(speaker);
  place(box, box.getBorder(), speech.options);
  speech.dress(box);
}

// --- texts and choices

script::Wait WorldCutscene::text_(Any pages, Any portrait, Any actor, Any options) {
  const Speech speech(portrait, actor, options);
  // Asked before openBox, so a call that stops here leaves the open boxes alone.
  if (stopsBefore(speech.options.waits())) return wait();
  Textbox* box = textbox = openBox<Textbox>();
  prepareSpeech(*box, speech);
  speech.setTurning(*box);
  // Removes the box but keeps the reference, since textbox still means the last text after it was
  // read.
  const auto finish = [this] {
    if (textbox) textbox->remove();
    tryResume();
  };
  box->setText(pages, closure(finish));
  // True for a removed box too, otherwise closeText or a change of map would leave the script
  // waiting forever.
  const auto read = [this] { return isBoxGone(textbox) || textbox->isDone(); };
  return waitIf(speech.options.waits(), closure(read), Rest{box});
}

script::Wait WorldCutscene::choicer_(Array<std::string> choices, TextOptions options) {
  needChoices(choices);
  if (stopsBefore(options.wait().value_or(true))) return wait();
  Choicebox* box = choicebox = openBox<Choicebox>(false, options);
  for (const std::string choice : choices) box->addChoice(choice);
  place(*box, box->getBorder(), options);
  return waitIf(options.wait().value_or(true), closure([this] { return chosenIn(choicebox); }), Rest{box});
}

script::Wait WorldCutscene::textChoicer_(Any question, Array<std::string> choices, Any portrait, Any actor,
                                         Any options) {
  needChoices(choices);
  const Speech speech(portrait, actor, options);
  if (stopsBefore(speech.options.wait().value_or(true))) return wait();
  TextChoicebox* box = textchoicebox = openBox<TextChoicebox>();
  for (const std::string choice : choices) box->addChoice(choice);
  prepareSpeech(*box, speech);
  box->setText(question);
  return waitIf(speech.options.wait().value_or(true), closure([this] { return chosenIn(textchoicebox); }), Rest{box});
}

// --- the shop box

void WorldCutscene::showShop_() {
  dismissBox(shopbox);
  shopbox = script::make<Shopbox>();
  fixToScreen(*shopbox);
}

void WorldCutscene::hideShop_() { dismissBox(shopbox); }
