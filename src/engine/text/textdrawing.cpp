// How the letters of a text look: their styles and movements, and the canvas that keeps still ones.
#include <utf8.h>

#include <cmath>
#include <numbers>

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/core/meanwhile.hpp"
#include "engine/core/report.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/text/text.hpp"
#include "utils/utils.hpp"

using script::Any;

// Draws letters in one of two ways. A still text is drawn while it is read: readNodes makes the
// canvas the target, drawChar puts each letter on it, and draw_ then shows just that picture. Once
// draw_every_frame is set, readNodes leaves the target alone and drawLetters goes through
// nodes_to_draw in each frame. Both ways move a letter with place and end in print, unless a
// script or a subclass drew it. The list of letters holds plain records until a script needs it as
// a table.
static Color colorOf(const ColorList::Parts& c) { return {c.r, c.g, c.b, c.a.value_or(1)}; }

// --- the letters on show

void LetterList::add(const TextNode& node, const TextState& state) {
  // A record has no room for fields that a script added to the state, so such a state turns the
  // list into a table. push leaves that table on the stack, where Any::pop picks it up.
  if (!listed_ && !state.hasOwnFields()) return void(letters.push_back({node.code(), state, state.color.get()}));
  push();
  const Any list = Any::pop(), letter = Any::table();
  letter.append(node);
  letter.append(state.copy());
  list.append(letter);
}

void LetterList::push() const {
  if (listed_) return script::pushKept(owner_, this);
  const Any list = Any::table();
  for (const Letter& letter : letters) {
    TextNode node;
    utf8::unchecked::append(letter.character, std::back_inserter(node.character));
    TextState* state = script::make<TextState>();
    static_cast<TextLook&>(*state) = letter.look;
    state->color = letter.color;
    const Any entry = Any::table();
    entry.append(node);
    entry.append(state);
    list.append(entry);
  }
  list.push();
  script::keep(owner_, this, -1);
  listed_ = true;
}

bool LetterList::take(int index) {
  if (!lua_istable(script::L, index)) return false;
  script::keep(owner_, this, index);
  letters.clear();
  return listed_ = true;
}

// --- the canvas

namespace {

// Mods draw letters meanwhile, and may pop too much or too little.
struct OnCanvas {
  // The members below are set before this body runs, so they hold the scissor, the color and the
  // number of canvases from before the push. Read after it, they would bring back the wrong ones.
  OnCanvas(Canvas* canvas, bool clear) {
    Draw->pushCanvas(canvas, Draw::CanvasOptions{.clear = clear, .stencil = false});
    Graphics->setScissor();
  }
  // Closes down to the earlier count instead of closing just one, since makeRoom may have pushed a
  // second canvas. It also runs when a command throws.
  ~OnCanvas() {
    Draw->closeCanvases(open_canvases);
    renderer().setScissor(scissor);
    renderer().setColor(color);
  }
  const SavedTransform transform;
  const size_t open_canvases = Draw->openCanvases();
  const std::optional<platform::Rect> scissor = renderer().scissor();
  const platform::Color color = renderer().color();
};

}  // namespace

constexpr double letter_reach = 8;  // beyond its place, as with a shadow

// Whether scripts take part in drawing the letters: they may draw anywhere in the box.
bool Text::isDrawnByScripts() {
  for (const int method : {drawToCanvas_number, drawChar_number, processStyle_number, getNodeSize_number,
                           processNode_number, processModifier_number, processCustomCommand_number})
    if (isReplaced(*this, method)) return true;
  return isHandled("onDrawText");
}

// As large as the letters need, since many texts have a large box for a few words. Where that isn't known beforehand,
// as large as the object.
void Text::fitCanvas() {
  const auto pixels = [](double length) { return int(std::min(std::max(1., std::ceil(length)), 1e6)); };
  const int widest = pixels(width), highest = pixels(height);
  measured_ = measured_ && !isDrawnByScripts();
  // Only with left alignment does text_width tell how far right the letters go. A text 92.5 wide
  // in a box of 300 needs ceil(92.5 + 8) = 101 pixels.
  const int needed_x = measured_ && align == "left" ? std::min(widest, pixels(text_width + letter_reach)) : widest;
  const int needed_y = measured_ ? std::min(highest, pixels(text_height + letter_reach)) : highest;
  const auto fits = [](int size, int needed, int most) { return size >= needed && size <= most; };
  if (canvas && fits(canvas->getWidth(), needed_x, widest) && fits(canvas->getHeight(), needed_y, highest)) return;
  canvas = Graphics->newCanvas(needed_x, needed_y);
}

// For a letter that goes further than it was measured, as after a change of line_offset. The canvas is the target now.
void Text::makeRoom(double right, double bottom) {
  if (!measured_) return;
  const double needed_x = std::min(right + letter_reach, width), needed_y = std::min(bottom + letter_reach, height);
  if (needed_x <= canvas->getWidth() && needed_y <= canvas->getHeight()) return;
  Canvas* before = canvas;
  // Without measures fitCanvas takes the whole box, so the canvas grows once at most and not
  // letter by letter.
  measured_ = false;
  fitCanvas();
  if (canvas == before) return;
  Draw->pushCanvas(canvas, Draw::CanvasOptions{.clear = true, .stencil = false});
  Draw->setColor();
  Draw->drawCanvas(before);
}

void Text::drawToCanvas_(Any draw, bool clear) {
  Canvas* before = canvas;
  measured_ = false;  // a script may draw anywhere in the box
  fitCanvas();
  // A new canvas is cleared even if the caller wants to keep the picture: the old one is then
  // copied into it below.
  const OnCanvas target(canvas, clear || canvas != before);
  Draw->setColor();
  if (!clear && before && canvas != before) Draw->drawCanvas(before);
  draw.call();
}

bool Text::readNodes(bool clear, const Reader& read) {
  if (isReplaced(*this, drawToCanvas_number)) {
    bool more = true;
    // If a script replaced drawToCanvas, the reading has to run inside its call. The answer comes
    // back through `more`, which stays true if the script doesn't run the closure.
    const std::function<void()> step = [&] { more = readOn(read); };
    const Meanwhile<const std::function<void()>*> reading(reading_, &step);  // a script may keep the closure
    drawToCanvas(closure([this] {
                   if (reading_) (*reading_)();
                 }),
                 clear);
    return more;
  }
  // A change of the target costs more than many letters, and a text that draws them in every frame shows no canvas.
  std::optional<OnCanvas> target;
  if (!canvas || (clear && !draw_every_frame)) fitCanvas();
  if (!draw_every_frame) target.emplace(canvas, clear);
  return readOn(read);
}

bool Text::readOn(const Reader& read) {
  asks_mods_ = isHandled("onDrawText");
  face_ = {};
  TextState* reading = state;
  const Any list = nodes;
  // The step is also taken when `read` answers false, so the node that stopped the reading isn't
  // read again the next time.
  for (bool more = true; more; state->current_node++) {
    const std::optional<TextNode> node = list[state->current_node].as<TextNode>();
    if (!node) return false;
    try {
      more = read(*node);
    } catch (...) {  // the text goes on after the command that failed
      if (state == reading) state->current_node++;
      throw;
    }
    // Leaves before the loop's step, which would otherwise skip a node of the new text.
    if (state != reading) return true;  // a command has set another text
  }
  return true;
}

// --- one letter

// Moves the letter by its effects.
void Text::place(TextLook& look) {
  // A new jolt needs the timer to have moved on by DTMULT since the last one. With a shake of 1,
  // both offsets become -1, 0 or 1.
  if (look.shake > 0 && timer >= look.last_shake + DTMULT) {
    look.last_shake = timer;
    look.offset_x = utils::round(utils::random(-look.shake, look.shake));
    look.offset_y = utils::round(utils::random(-look.shake, look.shake));
  }
  if (look.wave_distance > 0) {
    // Neighbouring letters are wave_offset degrees apart: at 30, letters twelve places apart move
    // alike. A distance of 2 gives a circle of radius 1.4, and it replaces the offsets of a shake.
    const double angle = (state->wave_direction + look.wave_offset * look.typed_characters) * std::numbers::pi / 180;
    look.offset_x = 0.7 * look.wave_distance * std::cos(-angle) + 10;
    look.offset_y = 0.7 * look.wave_distance * std::sin(-angle);
  }
  if (look.shake == 0 && look.wave_distance == 0) look.offset_x = look.offset_y = 0;
}

void Text::drawChar_(const TextNode& node, TextState& look, bool use_color) {
  place(look);
  // A letter goes onto the canvas without the object's color, since draw_ applies that to the
  // whole picture; taken here too, it would count twice.
  const Ink ink{use_color ? getDrawColor() : Color(), colorOf(look.color.get()), getTextColor(look, use_color)};
  const Face& face = this->face(look);
  renderer().setFont(face.font);
  renderer().setColor(ink.mixed);
  if (asks_mods_ &&
      callEvent("onDrawText", this, node, look, look.current_x + look.offset_x, look.current_y + look.offset_y,
                face.scale, Assets->getFont(face.shown, look.font_size), use_color)
          .first())
    return;
  if (!processStyle(Any::of(look.style))) print(node.code(), look, ink);
}

Color Text::getTextColor_(TextState& look, bool use_base_color) {
  const ColorList::Parts own = look.color.get();
  const auto [r, g, b, a] = use_base_color ? getDrawColor() : Color();
  return {own.r * r, own.g * g, own.b * b, own.a.value_or(1) * a};
}

bool Text::isStyleAnimated_(Any style) {
  return style == Any("GONER") || callEvent("isTextStyleAnimated", style, this).first();
}

void Text::print(char32_t character, const TextLook& look, const Ink& ink) {
  const double scale = face(look).scale;
  const auto show = [&](double x, double y, Color top, Color bottom) {
    const platform::Point at{look.current_x + look.offset_x + x, look.current_y + look.offset_y + y};
    renderer().letter(character, {scale, 0, 0, scale, at.x, at.y}, top, bottom);
  };
  const auto showAround = [&](Color color) {
    for (const auto& [x, y] : {std::pair{2, 0}, {-2, 0}, {0, 2}, {0, -2}}) show(x, y, color, color);
  };
  const auto showOver = [&](Color shadow) {
    show(2, 2, shadow * ink.base, shadow * ink.base);
    show(0, 0, ink.mixed, ink.mixed);
  };
  const std::string style = look.style.value_or("none");
  if (style == "none") {
    show(0, 0, ink.mixed, ink.mixed);
  } else if (style == "menu") {
    showOver({0, 0, 0});
  } else if (style == "dark_menu") {
    showOver({0.25, 0.125, 0.25});
  } else if (style == "GONER") {
    // Swings between -1 and 1 once in about 88 frames (2π · 14), which moves the factors below
    // between 0.2 and 0.4 and between 0.04 and 0.12.
    const double pulse = std::sin(timer / 14);
    show(0, 0, ink.mixed, ink.mixed);
    showAround(ink.mixed.faded(0.3 + 0.1 * pulse));
    showAround(ink.mixed.faded(0.08 + 0.04 * pulse));
  } else if (style != "dark") {
    warnOnce("There is no text style \"" + style + "\": its letters stay invisible");
  } else if (ink.own.r == 1 && ink.own.g == 1 && ink.own.b == 1) {
    // Only "dark" gets as far as this branch and the next. The shadow of a white letter runs from
    // grey at the top to blue at the bottom; a colored letter itself runs from the object's color
    // to its own.
    show(1, 1, Color{0.25, 0.25, 0.25, 1} * ink.base, Color{0, 0, 0.5, 1} * ink.base);
    show(0, 0, ink.base, ink.base);
  } else {
    const Color shadow = ink.mixed * Color{0.3, 0.3, 0.3, 1};
    show(1, 1, shadow, shadow);
    show(0, 0, ink.base, Color{ink.own.r, ink.own.g, ink.own.b, 1} * ink.base);
  }
}

// --- every frame

void Text::draw_() {
  const Color color = getDrawColor();
  if (draw_every_frame)
    drawLetters();
  else if (canvas) {
    // The color is multiplied by its alpha, as a premultiplied picture needs it: white at alpha
    // 0.5 becomes 0.5 in all four channels.
    Draw->setColor(color * Color{color.a, color.a, color.a, 1});
    Draw->drawCanvas(canvas);
  }
  if (DEBUG_RENDER) {
    Graphics->setLineWidth(2);
    Draw->setColor(0, 1, 0.5, 0.5);
    Graphics->rectangle("line", 0, 0, width, height);
    Draw->setColor(0, 1, 0.5, 1);
    Graphics->rectangle("line", 0, 0, getTextWidth(), getTextHeight());
  }
  Draw->setColor(color);
  BASE(Object, draw)();
}

void Text::drawLetters() {
  asks_mods_ = isHandled("onDrawText");
  face_ = {};
  const bool scripted = asks_mods_ || isReplaced(*this, drawChar_number) || isReplaced(*this, getTextColor_number);
  // Scripts that draw letters need a node and a state for each, and asking for them turns the list
  // into a table. Otherwise the records are drawn straight away, which spares a script call per
  // letter.
  if (scripted || nodes_to_draw.listed()) {
    Any::of(nodes_to_draw).each([&](const Any&, const Any& letter) {
      drawChar(letter[1].to<TextNode>("a letter's node"), letter[2].need<TextState>(), true);
    });
    return;
  }
  const Color base = getDrawColor();
  const bool styled = isReplaced(*this, processStyle_number);
  for (LetterList::Letter& letter : nodes_to_draw.letters) {
    const Color own = colorOf(letter.color);
    // Works on the record itself, so that last_shake and the offsets are still there in the next
    // frame.
    place(letter.look);
    renderer().setFont(face(letter.look).font);
    renderer().setColor(own * base);
    if (!styled || !processStyle(Any::of(letter.look.style)))
      print(letter.character, letter.look, {base, own, own * base});
  }
}
