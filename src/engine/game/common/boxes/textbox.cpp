/*
 * Joins a frame, a portrait and a typed text into the box that dialogue is shown in, for the world
 * and for battle. The speaker set by setActor_ decides where portraits are looked up, how they are
 * offset and which voice and font lead each page, so it has to be set before the face and the
 * text. Whether the portrait has a texture decides how much room the words get, hence changes to
 * face, alignment or size end in updateTextBounds.
 */
#include "engine/game/common/boxes/textbox.hpp"

#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/game/game.hpp"
#include "engine/mods/registry.hpp"

using script::Any;

static constexpr double portrait_width = 116;

void Textbox::init_(Number x, Number y, Number w, Number h, std::optional<std::string> wanted_font, Number size,
                    bool in_battle) {
  BASE(Object, init)(x, y, w, h);
  battle_box = in_battle;
  default_font = font = wanted_font.value_or("main_mono");
  default_font_size = font_size = size;
  // The places of face and text differ between battle, light world and dark world; setFace_ and
  // updateTextBounds_ add to these later.
  const bool light = game().isLight();
  face_x = battle_box ? -4 : light ? 13 : 18;
  face_y = battle_box ? 2 : 6;
  text_x = battle_box ? 0 : 2;
  text_y = battle_box ? -2 : -4;
  wrap_add_w = battle_box ? 0 : 14;

  box = script::make<UIBox>(0, 0, width, height);
  box->layer = -1;
  box->debug_select = false;
  // In battle the frame is hidden, and getBorder_ then reports 0.
  box->visible = !battle_box;
  addChild(*box);
  face = script::make<Sprite>(Any(), face_x, face_y, Any(), Any(), "face");
  face->setScale(2, 2);
  addChild(*face);
  text = script::make<DialogueText>("", text_x, text_y, width + wrap_add_w, SCREEN_HEIGHT);
  addChild(*text);
  reactions = Any::table();
  registerCommands();
}

void Textbox::update_() {
  // The portraits stop moving as soon as the words stand still.
  if (!isTyping()) {
    face->stop();
    minifaces.each([](Sprite* miniface) { miniface->stop(); });
  }
  BASE(Object, update)();
}

// --- who speaks

void Textbox::setActor_(Any next) {
  // Text is taken as an actor's id and made into an actor; anything else is used as it is.
  if (next.isText()) next = Registry->createActor(next);
  actor = next;
  text->actor = next;
  // An actor without a path of its own falls back to the common folders.
  face->path = callState(next, "getPortraitPath").as<std::string>("face");
  miniface_path = callState(next, "getMiniface").as<std::string>("face/mini");
}

Textbox::Pair Textbox::offsetOfActor(const char* getter) {
  return actor ? script::invoke<Pair>(actor.get(), getter) : Pair(0, 0);
}

// An empty name takes the portrait away. The place adds up three parts: with a `face_x` of 18, an
// offset of 5 and an actor's offset of -3, the face stands at 20.
void Textbox::setFace_(Any picture, Number offset_x, Number offset_y) {
  face->setSprite(picture == "" ? Any() : picture);
  face->play(4 / 30., true);
  const auto [dx, dy] = offsetOfActor("getPortraitOffset");
  face->setPosition(face_x + offset_x.value_or(0) + dx, face_y + offset_y.value_or(0) + dy);
  // Must follow setSprite, since the bounds depend on the new texture.
  updateTextBounds();
}

// --- its text

void Textbox::setFont_(std::optional<std::string> next, Number size) {
  font = next.value_or(default_font);
  // A size counts only along with a font name; without a name both return to the defaults. The
  // text takes them over at the next setText_.
  font_size = next ? size : default_font_size;
}

void Textbox::setAlign_(std::optional<std::string> align) {
  text->align = align.value_or("left");
  updateTextBounds();
}

void Textbox::setCallback_(Any callback) {
  advance_callback = callback;
  text->advance_callback = callback;
}

// Puts the speaker's voice and font before each page.
static Any withVoice(const Any& pages, const Any& actor) {
  std::string start;
  if (const Any font = callState(actor, "getFont")) start += "[font:" + font.as<std::string>("") + "]";
  if (const Any voice = callState(actor, "getVoice")) start += "[voice:" + voice.as<std::string>("") + "]";
  // With neither font nor voice the pages go back untouched. Otherwise a new table is built,
  // leaving the caller's as it was, and a single page becomes a table of one.
  if (start.empty()) return pages;
  const Any result = Any::table();
  if (!pages.isTable()) result.append(start + pageOf(pages));
  for (lua_Integer i = 1; pages.isTable() && i <= pages.size(); ++i) result.append(start + pageOf(pages[i]));
  return result;
}

void Textbox::setText_(Any pages, Any callback) {
  // Removes the reactions on screen, while their definitions in `reactions` stay for the new text.
  hideReactions();
  text->font = font;
  text->font_size = font_size;
  if (actor) {
    pages = withVoice(pages, actor);
    if (const Any marker = callState(actor, "getIndentString")) text->indent_string = marker.as<std::string>("");
  }
  // A callback given here goes before the one from setCallback_, without replacing it for later
  // texts.
  text->setText(pages, callback ? callback : advance_callback.get());
}

double Textbox::getTextRoom_(bool beside_portrait) {
  // In the world a box 500 wide leaves 514 for the words, or 398 beside a portrait; in battle it
  // is 500 and 384.
  return width - (beside_portrait ? portrait_width : 0) + wrap_add_w;
}

void Textbox::updateTextBounds_() {
  // Right-aligned words start further left by the added wrap width, so that their right edge
  // doesn't overshoot: beside a portrait in the world x is 2 + 116 - 14 = 104.
  text->x = text_x + (face->texture ? portrait_width : 0) - (text->align == "right" ? wrap_add_w : 0);
  text->width = getTextRoom(bool(face->texture));
}

// --- the box

void Textbox::setSize_(Number w, Number h) {
  width = w.value_or(0);
  height = h.value_or(0);
  face->setPosition(portrait_width / 2, height / 2);
  updateTextBounds();
  box->setSize(width - (face->texture ? portrait_width : 0), height);
}

Textbox::Pair Textbox::getBorder_() { return box->visible ? box->getBorder() : Pair(0, 0); }

std::vector<double> Textbox::getDebugRectangle_() {
  // A rectangle set on the object wins. Otherwise the border is added on both sides: 500 by 100
  // with a border of 10 and 20 gives -10, -20, 520, 140.
  if (!debug_rect.absent()) return BASE(Object, getDebugRectangle)();
  const auto [w, h] = getBorder();
  return {-w, -h, width + 2 * w, height + 2 * h};
}

// --- reactions

void Textbox::hideReactions() {
  // Walks a copy, so the loop holds even if a removal alters the list.
  for (SmallFaceText* reaction : reaction_instances.copy()) reaction->remove();
  reaction_instances.clear();
}

void Textbox::resetReactions_() {
  // Forgets the definitions too, unlike hideReactions alone.
  reactions = Any::table();
  hideReactions();
}

SCRIPT_CLASS(Textbox, Object) {
  const auto across = [](double left, double leftmid, double mid, double rightmid, double right) {
    return script::table("left", left, "leftmid", leftmid, "mid", mid, "middle", mid, "rightmid", rightmid, "right",
                         right);
  };
  const auto down = [](double top, double mid, double bottommid, double bottom) {
    return script::table("top", top, "mid", mid, "middle", mid, "bottommid", bottommid, "bottom", bottom);
  };
  // Stored on the class, so scripts can look a place up by name; "mid" and "middle" mean the same
  // number. Battle has its own pair of tables.
  const Any type = Any::global("Textbox");
  type.set("REACTION_X", across(32, 122, 222, 322, 362));
  type.set("REACTION_Y", down(-14, 26, 46, 64));
  type.set("REACTION_X_BATTLE", across(20, 120, 220, 320, 420));
  type.set("REACTION_Y_BATTLE", down(-12, 28, 43, 54));
}
