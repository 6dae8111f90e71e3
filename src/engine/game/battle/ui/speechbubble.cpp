/*
 * Shows a battler's words in a balloon, drawn either as one fixed picture or as a stretched frame
 * with a tail around a DialogueText child. Setting a style loads its pictures and decides which of
 * the two it is; the text then gets its place, and the balloon's size follows from the picture or
 * from the measured text. That size is taken again every tick, because the origin that holds the
 * balloon to its speaker is a share of it. Speaker and balloon point to each other, and the link
 * is undone when the balloon leaves the stage.
 */
#include "engine/game/battle/ui/speechbubble.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/state.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/game/battle/battle.hpp"
#include "engine/game/battle/battler.hpp"
#include "engine/game/common/data/actor.hpp"
#include "engine/game/game.hpp"
#include "engine/objects/stage.hpp"
#include "engine/text/dialoguetext.hpp"
#include "utils/texts.hpp"

namespace {
constexpr const char* bubble_parts[] = {"left",      "right",       "top",          "bottom", "top_left",
                                        "top_right", "bottom_left", "bottom_right", "tail",   "fill"};
constexpr double bubble_full_tail_from = 35;  // a lower text has a tail of half the height

// No name gives no frames, so a growing style may leave out parts: getSprite_ then answers null,
// and the part is neither drawn nor counted in the size.
script::Any bubbleFrames(const script::Any& name) {
  return name ? Assets->getFramesOrTexture("bubbles/" + name.to<std::string>("a picture of a bubble")) : script::Any();
}

// The commands that give a page the font and the voice of an actor.
std::string bubbleVoiceOf(Actor& actor) {
  // Builds a prefix such as "[font:main,16][voice:x]". The size is written only along with a font.
  // An actor with neither yields an empty string, and setText_ then leaves the pages alone.
  std::string prefix;
  if (const auto font = actor.getFont()) {
    const auto size = actor.getSpeechBubbleFontSize();
    prefix += "[font:" + *font + (size ? "," + utils::numberText(*size) : "") + "]";
  }
  if (const auto voice = actor.getVoice()) prefix += "[voice:" + *voice + "]";
  return prefix;
}
}  // namespace

// The order matters. The side must be known before setStyle places the text, the actor before
// setText builds the voice prefix, and the callbacks before setText, which passes on the stored
// ones. A speaker's actor takes precedence over the one in the options.
void SpeechBubble::init_(Any pages, Number x, Number y, std::optional<Options> given, Battler* speaking) {
  const Options options = given.value_or(Options());
  BASE(Object, init)(x, y, 0, 0);
  layer = ::layer("BATTLE_LAYERS", "above_arena") - 1;
  text = script::make<DialogueText>("", 0, 0, 1, 1,
                                    script::table("font", options.font(), "style", "none", "line_offset", 0));
  text->draw_every_frame = true;  // a few words, and perhaps hundreds of bubbles: not worth a canvas each
  addChild(*text);

  right = options.right();
  speaker = speaking;
  actor = speaking ? speaking->actor : Actor::from(options.actor());
  if (speaking) speaking->bubble = this;
  text->actor = actor;

  setCallback(options.after());
  setLineCallback(options.line_callback());
  // Lets a page switch off the battle's timer for textboxes from within its text. Outside a battle
  // the command does nothing.
  text->registerCommand("noautoskip", closure([] {
                          if (game().battle) game().battle->use_textbox_timer = false;
                        }));
  setStyle(options.style());
  setText(pages);
}

void SpeechBubble::onRemoveFromStage_(Stage* old) {
  BASE(Object, onRemoveFromStage)(old);
  // The speaker may have been given a newer bubble in the meantime; the comparison keeps this one
  // from clearing that link.
  if (speaker && speaker->bubble == this) speaker->bubble = nullptr;
  if (game().battle) game().battle->enemy_dialogue.remove(this);
}

// --- the style

void SpeechBubble::setStyle_(Word id) {
  // Without an id the configured style is used. A name with no data behind it falls back to an
  // empty Style, whose keys supply the defaults.
  bubble = id ? id : game().getConfig("speechBubble").as<std::string>();
  const Style style = Assets->getBubbleData(bubble).as(Style());
  bubble_data = style;
  grows = bool(style["auto"]);
  padding = style.text_padding();
  text_bounds = style.text_bounds();
  bubble_speed = style.speed();
  bubble_anim_timer = 0;
  const Color ink = style.text_color();
  text_color = ink;
  text->setTextColor(ink.r, ink.g, ink.b, ink.a);
  // Needs `bubble` and `grows` set already: the one for its error message, the other to know which
  // form the pictures take. placeText comes last, as it measures those pictures.
  loadSprites(style);

  // The two kinds are opposites: a growing bubble lets the text run on and takes its measure,
  // while a fixed one wraps the text inside given bounds.
  text->wrap = !grows;
  text->auto_size = grows;
  if (!grows) {
    text->width = text_bounds->width().value_or(SCREEN_WIDTH);
    text->height = text_bounds->height().value_or(SCREEN_HEIGHT);
  }
  placeText();
}

void SpeechBubble::loadSprites(const Style& style) {
  const Any names = style.sprites();
  if (!grows) {
    sprites = bubbleFrames(names);
    return;
  }
  // A growing style needs a name for each part, so a single name is refused here, before the
  // lookups by part below.
  if (!names.isTable())
    script::fail("the bubble style \"" + bubble.value_or("") +
                 "\" is \"auto\", so its \"sprites\" must name its parts");
  const Any parts = Any::table();
  for (const char* part : bubble_parts) parts.set(part, bubbleFrames(names[part]));
  sprites = parts;
}

void SpeechBubble::setRight_(bool on_the_right) {
  right = on_the_right;
  placeText();
}

void SpeechBubble::placeText() {
  // Unless the style sets an origin, the bubble is held at the middle of the side with the tail:
  // its left edge when it stands right of the speaker, its right edge otherwise. An origin given
  // by the style applies to both sides.
  const utils::Point origin = bubble_data->origin().value_or(utils::Point{right ? 0.f : 1.f, 0.5});
  setOrigin(origin.x, origin.y);
  text->x = grows && right ? indent() : text_bounds->left();
  text->y = text_bounds->top();
  updateSize();
}

// Where the text of a growing bubble begins: on the right of a speaker the tail and the edge come first.
double SpeechBubble::indent() {
  return right ? getTailWidth() + padding->left() + std::get<0>(getSpriteSize("left")) + 1 : 0;
}

// --- the text

void SpeechBubble::setText_(Any pages, Any callback, Any on_line) {
  // Puts the prefix on each page, not just the first; a single page is treated as a list of one. A
  // callback left out falls back to the stored one, so changing the words does not drop it.
  if (const std::string prefix = actor ? bubbleVoiceOf(*actor) : ""; !prefix.empty()) {
    Array<std::string> voiced;
    for (const Any page : pages.as(Array<Any>{pages})) voiced.add(prefix + pageOf(page));
    pages = voiced;
  }
  text->setText(pages, callback ? callback : advance_callback.get(), on_line ? on_line : line_callback.get());
  updateSize();
}

void SpeechBubble::advance_() { text->advance(); }
void SpeechBubble::setAuto_(bool on) { text->auto_advance = on; }
void SpeechBubble::setAdvance_(bool on) { text->can_advance = on; }
void SpeechBubble::setSkippable_(bool on) { text->skippable = on; }
bool SpeechBubble::isTyping_() { return text->isTyping(); }
bool SpeechBubble::isDone_() { return text->isDone(); }

void SpeechBubble::setCallback_(Any callback) {
  // Kept twice: the text's copy takes effect for the pages already showing, and the bubble's is
  // what setText_ hands over with the next ones.
  advance_callback = callback;
  text->advance_callback = callback;
}

void SpeechBubble::setLineCallback_(Any callback) {
  line_callback = callback;
  text->line_callback = callback;
}

// --- the frame

Texture* SpeechBubble::getSprite_(Word part) {
  // A fixed style has one list of frames and ignores the part asked for, so any name yields the
  // whole picture.
  const Any frames = grows && sprites ? sprites.get()[part] : sprites.get();
  if (!frames.isTable() || frames.size() == 0) return nullptr;
  // With 0.5 seconds a frame and two frames, a timer at 1.7 gives step 3, and 3 mod 2 + 1 picks
  // the second. A speed of 0 or less stays on the first frame instead of dividing by it.
  const double step = bubble_speed > 0 ? std::floor(bubble_anim_timer / bubble_speed) : 0;
  return frames[std::fmod(step, double(frames.size())) + 1].object<Texture>();
}

Object::Pair SpeechBubble::getSpriteSize_(Word part) {
  Texture* picture = getSprite(part);
  return picture ? Pair(picture->getDimensions()) : Pair(0, 0);
}

Object::Four SpeechBubble::getBorder_() {
  return {std::get<0>(getSpriteSize("left")), std::get<1>(getSpriteSize("top")), std::get<0>(getSpriteSize("right")),
          std::get<1>(getSpriteSize("bottom"))};
}

double SpeechBubble::getTailWidth_() { return std::get<0>(getSpriteSize("tail")); }

void SpeechBubble::updateSize_() {
  if (!grows) {
    std::tie(width, height) = getSpriteSize();
    return;
  }
  text_width = text->getTextWidth();
  text_height = text->getTextHeight();
  // Reaches from the start of the text to the tip of a tail on the right: text 100, padding 5,
  // edge 10 and tail 15 make 130. With the origin at the right edge, that tip then lies on the
  // bubble's position. The frame's upper and lower parts are left out of the height and hang over
  // it.
  width = text_width + padding->right() + std::get<0>(getSpriteSize("right")) + getTailWidth();
  height = text_height;
}

std::vector<double> SpeechBubble::getDebugRectangle_() {
  if (debug_rect) return BASE(Object, getDebugRectangle)();
  const auto [left, top, right_edge, bottom] = getBorder();
  const Padding pad = *padding;
  return {-left - pad.left(), -top - pad.top(),
          left + pad.left() + text_width + pad.right() + right_edge + getTailWidth(),
          top + pad.top() + text_height + pad.bottom() + bottom};
}

void SpeechBubble::update_() {
  BASE(Object, update)();
  bubble_anim_timer += DT;
  updateSize();
}

void SpeechBubble::draw_() {
  if (grows)
    drawFrame();
  else if (Texture* picture = getSprite())
    Draw->draw(picture);
  // Comes last so that the text, a child of the bubble, lies over the picture or frame.
  BASE(Object, draw)();
}

void SpeechBubble::drawFrame() {
  const Padding pad = *padding;
  // The inner rectangle is the text plus its padding, so it starts before the text on both axes.
  // For a bubble left of its speaker indent() is 0 and it begins at minus the left padding.
  const double left = indent() - pad.left(), top = -pad.top();
  const double inner_width = pad.left() + text_width + pad.right(),
               inner_height = pad.top() + text_height + pad.bottom();

  // On each axis a part lies before the inner rectangle, is stretched along it, or lies after it.
  enum Side { before, along, after };
  constexpr struct {
    const char* name;
    Side across, down;
  } parts[] = {{"fill", along, along},       {"left", before, along},        {"top", along, before},
               {"right", after, along},      {"bottom", along, after},       {"top_left", before, before},
               {"top_right", after, before}, {"bottom_left", before, after}, {"bottom_right", after, after}};
  // For an inner width of 120 starting at 0, a left edge 10 wide goes to -10, a right edge to 120,
  // and a top piece 20 wide is scaled by 6. Corners are never `along` on either axis and keep
  // their size.
  const auto place = [](Side side, double start, double length, double own) {  // and the scale
    return side == along ? Pair(start, length / own) : Pair(side == before ? start - own : start + length, 1);
  };
  for (const auto& part : parts) {
    Texture* picture = getSprite(part.name);
    if (!picture) continue;
    const auto [part_x, stretch_x] = place(part.across, left, inner_width, picture->getWidth());
    const auto [part_y, stretch_y] = place(part.down, top, inner_height, picture->getHeight());
    Draw->draw(picture, part_x, part_y, 0, stretch_x, stretch_y);
  }
  drawTail(left, left + inner_width);
}

void SpeechBubble::drawTail(double inner_left, double inner_right) {
  Texture* tail = getSprite("tail");
  if (!tail) return;
  const double squash = text->height < bubble_full_tail_from ? 0.5 : 1;
  // Centres the tail one pixel above the middle of the text: a text 60 high and a tail 18 high
  // give 30 - 1 - 9 = 20. For a low text the offset is halved with the tail.
  const double top = (text_height / 2 - 1 - tail->getHeight() / 2.0) * squash;
  // The picture points right. On the other side it is mirrored, and since a negative scale draws
  // leftward from x, it starts at the outer rim of the left edge and runs toward the speaker.
  if (right)
    Draw->draw(tail, inner_left - std::get<0>(getSpriteSize("left")), top, 0, -1, squash);
  else
    Draw->draw(tail, inner_right + std::get<0>(getSpriteSize("right")), top, 0, 1, squash);
}

SCRIPT_CLASS(SpeechBubble, Object) {
  const auto grows = [](script::Instance& bubble) -> void* { return &static_cast<SpeechBubble&>(bubble).grows; };
  // Scripts read and write the very member C++ uses. setStyle_ sets it together with the pictures
  // and the text's wrapping; writing it alone leaves those as they were.
  script::addField(*script::native<SpeechBubble>, "auto", script::fieldOf<bool>(grows));  // no name for C++
}
