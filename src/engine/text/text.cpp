/*
 * Turns a page of source text into nodes and carries them out as an object of the tree. setText
 * makes a fresh TextState from the fields that the options filled, and showText parses the page
 * and lines it up. The nodes are processed at once if there is a stage, otherwise when the text is
 * added to one. Commands are either listed in COMMANDS on the script class or registered on the
 * single text, which listeners can do during init.
 */
#include "engine/text/text.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/events.hpp"
#include "engine/objects/stage.hpp"

using script::Any;

std::string pageOf(const Any& value) {
  if (!value) return "";
  const std::optional<std::string> text = value.as<std::string>();
  // A value that can't be read as text fails here, with its kind in the message; no value at all
  // is just an empty page.
  if (!text) script::fail("a page must be a text, not " + value.kind());
  return *text;
}

void Text::init_(Any source, Number x, Number y, Any w, Any h, Any options) {
  if (w.isTable()) options = std::exchange(w, {});
  BASE(Object, init)(x, y, w.as<double>(SCREEN_WIDTH), h.as<double>(SCREEN_HEIGHT));
  // Kept apart from width and height because showText goes back to them for each page when
  // auto_size is on.
  default_width = width;
  default_height = height;
  readOptions(options ? options : Any::table());
  // Both tables must be there before the event, whose listeners may call registerCommand on this
  // text.
  custom_commands = Table();
  custom_command_dry = Table();
  callEvent("registerTextCommands", this);
  resetState();
  setText(source);
  set_text_without_stage = true;
}

void Text::readOptions(const Any& options) {
  // An option that isn't given falls back on the field's present value, so a subclass can set its
  // own defaults before it calls this init.
  font = options.get("font", font);
  font_size = options["font_size"].as<double>();
  style = options.get("style", style.value_or("none"));
  text_color = partsOf(options["color"]);
  // Only an explicit false turns wrapping off; without the option it is on.
  wrap = !(options["wrap"] == Any(false));
  align = options.get("align", align);
  line_offset = options.get("line_offset", line_offset);
  auto_size = bool(options["auto_size"]);
  indent_string = options.get("indent_string", indent_string);
  chinese_tracking = options.get("chinese_tracking", chinese_tracking);
  preprocess = bool(options["preprocess"]);
  draw_every_frame = isStyleAnimated(Any::of(style));
}

void Text::resetState_() {
  // A new state for each page, so a colour, font or style that a command set in one page doesn't
  // reach the next.
  state = script::make<TextState>();
  state->color = text_color.get();
  state->font = font;
  state->font_size = font_size;
  state->style = style;
  state->indent_string = indent_string;
  // Starts from the present time, not from 0, because timer runs on from page to page.
  state->last_shake = timer;
}

void Text::removeSprites() {
  sprites.each([](Sprite* sprite) { sprite->remove(); });
  sprites.clear();
}

void Text::setText_(Any source, Any, Any) {
  removeSprites();
  resetState();
  showText(pageOf(source));
}

void Text::showText(const std::string& source) {
  text = source;
  // Any of these turns preprocess on, and it stays on for later pages. getTextWidth and
  // getTextHeight then answer with text_width and text_height.
  preprocess = preprocess || align != "left" || wrap || auto_size;
  if (auto_size) {
    width = default_width;
    height = default_height;
  }
  text_width = text_height = 0;
  alignment_offset.set({});
  nodes_to_draw.clear();
  nodes = textToNodes(text);
  alignLine();
  // Without a stage, the flag leaves the nodes to onAddToStage.
  set_text_without_stage = !stage;
  if (stage) processInitialNodes();
}

void Text::onAddToStage_(Stage*) {
  // The flag is cleared before the nodes are processed, so joining a stage again doesn't run the
  // same page's commands twice.
  if (!set_text_without_stage) return;
  set_text_without_stage = false;
  processInitialNodes();
}

void Text::update_() {
  timer += DTMULT;
  state->wave_direction += state->wave_speed * DTMULT;
  BASE(Object, update)();
}

Font* Text::getFont_() { return Assets->getFont(face(*state).shown, state->font_size); }
double Text::getTextWidth_() { return preprocess ? text_width : state->max_width; }
double Text::getTextHeight_() { return preprocess ? text_height : state->max_height; }

void Text::setTextColor_(Number r, Number g, Number b, Number a) {
  text_color = {r.value_or(1), g.value_or(1), b.value_or(1), a.value_or(1)};
  // The running state gets the colour too, or it would only count from the next reset on. Parts
  // that aren't given are 1: (1, 0) becomes {1, 0, 1, 1}.
  state->color = text_color.get();
}

std::vector<double> Text::getDebugRectangle_() {
  if (!debug_rect.absent()) return BASE(Object, getDebugRectangle)();
  return {0, 0, getTextWidth(), getTextHeight()};
}

// A copy draws its letters into a canvas of its own.
bool Text::canDeepCopyKey_(Any key) {
  return !(key == "canvas" || key == "nodes_to_draw") && BASE(Object, canDeepCopyKey)(key);
}
void Text::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  canvas = nullptr;
  // Builds anew the nodes_to_draw that the copy was made without; the copy therefore starts its
  // page from the beginning.
  setText(text);
}

// --- commands

bool Text::lists(const char* text_class, const Any& command) {
  // The list is read through the script class at each call, so names that a script adds to it
  // later count as well.
  return utils::call<bool>("containsValue", Any::global(text_class)["COMMANDS"], command);
}

bool Text::isModifier_(Any command) { return lists("Text", command) || !(*custom_commands)[command].absent(); }

void Text::registerCommand_(std::string command, Function func, CommandOptions options) {
  custom_commands->set(command, func);
  custom_command_dry->set(command, options.dry());
}

Any Text::processCustomCommand_(const TextNode& node, bool dry) {
  // While the text is measured, a custom command runs only if it was registered for that, so its
  // effects don't come twice.
  if (dry && !(*custom_command_dry)[node.command]) return {};
  return (*custom_commands)[node.command].call<Any>(this, node, dry);
}

bool Text::isTrue_(std::string word) {
  // "Yes" and "YES" both count. The cast matters because tolower is undefined for negative values,
  // which a plain char may hold.
  for (char& letter : word) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return word == "true" || word == "1" || word == "yes" || word == "on";
}

void Text::addInlineSprite(const Any& pictures, double at_x, double at_y, double across, double down,
                           Number frame_time) {
  Sprite* sprite = script::make<Sprite>(pictures, at_x, at_y);
  // With this origin, at_x is the picture's left edge and at_y its middle, so pictures of
  // different heights are centred on the same line.
  sprite->setOrigin(0, 0.5);
  sprite->setScale(across, down);
  sprite->layer = layer + 1;
  if (frame_time) sprite->play(frame_time, true);
  addChild(*sprite);
  // Kept in this list besides the children, so that removeSprites can find it when the page
  // changes.
  sprites.add(sprite);
}

SCRIPT_CLASS(Text, Object) {
  using Parts = script::Array<double>;
  const Any type = Any::global("Text");
  type.set("COMMANDS", script::Array<std::string>{"color", "font", "style", "shake", "wave", "image", "bind", "button",
                                                  "offset", "indent", "spacing"});
  type.set("COLORS", script::table("red", Color{1, 0, 0}, "blue", Color{0, 0, 1}, "yellow", Color{1, 1, 0},  //
                                   "green", Color{0, 1, 0}, "white", Color{1, 1, 1}, "black", Color{0, 0, 0}, "purple",
                                   Color{0.5, 0, 0.5}, "maroon", Color{0.5, 0, 0},  //
                                   "pink", Parts{1, 0.5, 1}, "lime", Parts{0.5, 1, 0.5}));
}
