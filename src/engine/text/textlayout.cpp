// How a text is read: its markup becomes nodes, and each node moves the pen.
#include <utf8.h>

#include <map>

#include "engine/assets/assets.hpp"
#include "engine/core/report.hpp"
#include "engine/input/input.hpp"
#include "engine/text/markup.hpp"
#include "engine/text/text.hpp"
#include "utils/colors.hpp"
#include "utils/texts.hpp"

using script::Any;

// Cuts a text into nodes and moves the pen along them. textToNodes hands each command or character
// to TextLayout, which, with preprocess on, runs processNode dry to measure it and to break lines.
// keepMeasures turns the result into sizes and line offsets. The drawing run then sends the nodes
// through the same processNode without `dry`, and breaks no lines by width itself. Both runs
// therefore have to move the pen by the same amounts, or the breaks would no longer fit the
// letters.
static bool isChineseCharacter(char32_t c) {
  return (c >= 0x3400 && c <= 0x4DBF) || (c >= 0x4E00 && c <= 0x9FFF) || (c >= 0x20000 && c <= 0x2A6DF) ||
         (c >= 0x2A700 && c <= 0x2EBEF) || (c >= 0x30000 && c <= 0x3134F);
}

// Takes a whole code point, not a byte. An empty text gives an empty string, which equals no typed
// character, so an empty indent_string opens no line.
static std::string firstCharacter(const std::string& text) {
  auto end = text.begin();
  if (end != text.end()) utf8::next(end, text.end());
  return {text.begin(), end};
}

// --- the marker that opens a line

constexpr double extra_marker_gap = 0.5;  // the space that ends a marker is wider by this share

// Whether the line holds just the marker so far.
static bool endsMarker(const TextProgress& state) {
  // With the marker "* ", both "* " and "Hi\n  * " count, as only spaces stand before it on its
  // line; "a* " doesn't.
  const std::string_view typed = state.typed_string;
  if (!state.indent_mode || !typed.ends_with(state.indent_string)) return false;
  const std::string_view before = typed.substr(0, typed.size() - state.indent_string.size());
  const size_t last = before.find_last_not_of(' ');
  return last == before.npos || before[last] == '\n';
}

// From its left edge to its right one.
static double markerWidth(platform::Font& font, double scale, const TextProgress& state) {
  const std::string& marker = state.indent_string;
  const double gap = marker.ends_with(' ') ? font.width(" ") * extra_marker_gap : 0;
  const double letters = double(utf8::unchecked::distance(marker.begin(), marker.end()));
  // Has to agree with showCharacter, which widens the marker's last space by the same share. With
  // "*" and space 8 wide each, scale 2 and spacing 1 this gives (16 + 4) * 2 + 1 = 41, while the
  // pen stands at 42: the spacing after the last character is left out here, and startLine adds
  // it.
  return (font.width(marker) + gap) * scale + (letters - 1) * state.spacing;
}

// --- from the text to nodes

namespace {

// Puts the state that is on show back, whatever happens while another one measures.
struct Measuring {
  script::Ref<TextState>& state;
  TextState* shown = state;
  ~Measuring() { state = shown; }
};

// What measuring may have to take back.
struct Measures {
  TextProgress progress;
  std::vector<double> line_lengths;

  static Measures of(const TextState& state) { return {state, state.line_lengths.get()}; }
  void bringBack(TextState& state) const {
    static_cast<TextProgress&>(state) = progress;
    state.line_lengths.set(line_lengths);
  }
};

// The latest place where a line may end: at a space, which is then gone, or before a character.
struct BreakPoint {
  size_t nodes;  // before it
  Measures measures;
  bool at_space;
};

// Chinese and Japanese need no spaces: a line ends before any character but those that close something.
bool mayBeginLine(char32_t c) {
  static const std::u32string closing =
      U"、。，．：；！？）］｝〉》」』】〕・ー々…ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
  // The bound keeps out Latin, Greek and Cyrillic letters, whose words break at spaces. Whatever
  // lies above it counts, Hangul and emoji included.
  return c >= 0x2E80 && closing.find(c) == closing.npos;
}

}  // namespace

// Measures nodes while they are added, and breaks the line before the one that goes too far.
class TextLayout {
 public:
  explicit TextLayout(Text& text) : text_(text) {}
  std::vector<TextNode> nodes;

  void add(TextNode node) {
    if (!text_.preprocess) return nodes.push_back(std::move(node));
    const bool blank = node.character == " " || node.character == "\n";
    // Noted before the node is processed, so that the measures are those without it: when the line
    // ends here, a space takes up no width.
    if (text_.wrap && (blank || (!node.isCommand() && mayBeginLine(node.code()))))
      break_ = {nodes.size(), Measures::of(*text_.state), blank};
    // Needed while the line has no place to break, as inside a very long word: it is then cut
    // right before this node.
    if (text_.wrap && !break_) before_ = Measures::of(*text_.state);
    text_.processNode(node, true);
    if (text_.wrap && node.character != "\n" && text_.state->current_x > text_.width) {
      breakLine();
      // A space that goes too far was itself the break place and isn't in the list yet. breakLine
      // has put a line break in its stead, so it is dropped.
      if (node.character == " ") return;
      text_.processNode(node, true);
    }
    if (endsMarker(*text_.state)) break_.reset();  // a long word doesn't leave it alone on its line
    nodes.push_back(std::move(node));
  }

 private:
  void breakLine() {
    const size_t place = break_ ? break_->nodes : nodes.size();
    const bool replaces = break_ && break_->at_space && place < nodes.size();
    (break_ ? break_->measures : before_).bringBack(*text_.state);
    if (replaces)
      nodes[place] = {"\n"};
    else
      nodes.insert(nodes.begin() + long(place), {"\n"});
    // What follows the break was measured on the old line and is measured again on the new one. If
    // the "d" of "ab cd" goes too far, the space at index 2 becomes the line break, and it and "c"
    // are processed here; add then does the same for "d".
    for (size_t i = place; i < nodes.size(); ++i) text_.processNode(nodes[i], true);
    break_.reset();
  }

  Text& text_;
  std::optional<BreakPoint> break_;
  Measures before_;  // the latest node
};

Any Text::textToNodes_(std::string input) {
  // Has to stand before resetState, since it remembers the state as it is at this point.
  const Measuring shown{state};
  if (preprocess) resetState();
  face_ = {};
  measured_ = preprocess;
  // The unchecked functions below rely on valid UTF-8, so both the source and the text put in for
  // a bind go through utils::valid.
  std::string source = utils::valid(input);

  TextLayout layout(*this);
  for (size_t at = 0; at < source.size();) {
    Command command = commandAt(source, at);
    if (command.name == "bind") {
      const std::string action = command.arguments.empty() ? "" : command.arguments[0];
      const Any key = Input->getPrimaryBind(action);
      if (key.isText() && Input->usingGamepad()) {
        command.name = "button";
        command.arguments = {key.as<std::string>("")};
      } else {
        // The text takes the command's place in the source and `at` stays, so it is read next. The
        // emptied command sends its first character to the branch for plain ones: of "[Z]" the
        // bracket is shown instead of being looked up as a command.
        source.replace(at, command.length, utils::valid(Input->getText(action)));  // its brackets show
        command = {};
        if (at == source.size()) break;
      }
    }
    // A bracket whose name isn't a command falls to the other branch and is shown character by
    // character.
    if (command.length && isModifier(command.name)) {
      if (runsFunction(command.name)) measured_ = false;
      layout.add({"", command.name, command.arguments});
      at += command.length;
    } else {
      auto end = source.begin() + at;
      utf8::unchecked::next(end);
      layout.add({std::string(source.begin() + at, end)});
      at = end - source.begin();
    }
  }
  if (preprocess) keepMeasures();
  return Any::of(layout.nodes);
}

// A command of somebody's own, which may draw anywhere.
bool Text::runsFunction(const std::string& command) const {
  return command == "func" || Any::of(this)["custom_commands"][command];
}

void Text::keepMeasures() {
  text_width = state->max_width;
  text_height = state->max_height;
  if (auto_size) {
    width = std::max(text_width, 1.);
    height = std::max(text_height, 1.);
  }
  const double share = align == "center" ? 0.5 : align == "right" ? 1 : 0;
  std::vector<double> offsets = state->line_lengths.get();
  // Comes after auto_size, which may change the width. In a box of 200 a centered line of 120
  // moves by (200 - 120) * 0.5 = 40.
  for (double& length : offsets) length = (width - length) * share;
  alignment_offset.set(std::move(offsets));
}

void Text::alignLine() {
  const std::vector<double> offsets = alignment_offset.get();
  const double line = state->current_line;
  if (line >= 1 && line <= double(offsets.size())) state->current_x += offsets[size_t(line) - 1];
}

void Text::processInitialNodes_() {
  readNodes(true, [this](const TextNode& node) {
    processNode(node, false);
    return true;
  });
}

// --- what a node does

const Text::Face& Text::face(const TextLook& look) {
  // Compares the name that was asked for, not the one shown, so a missing font is also looked up
  // just once for a run of letters.
  if (face_.font && face_.id == look.font && face_.size == look.font_size) return face_;
  std::string id = look.font;
  Font* font = Assets->getFont(id, look.font_size);
  if (!font) {
    warnOnce("There is no font \"" + id + "\": the text is shown in \"main\"");
    font = Assets->getFont(id = "main", look.font_size);
    if (!font) script::fail("the font \"main\" is gone: a text can't be shown without it");
  }
  const double scale = Assets->getFontScale(id, look.font_size);
  const double line = Assets->getFontData(id).get("lineSpacing", font->getHeight());
  return face_ = {look.font, look.font_size, id, font->get(), scale, line * scale};
}

Text::Pair Text::getNodeSize_(const TextNode& node, TextState& look, Any include_scale) {
  const Face& face = this->face(look);
  const double scale = include_scale == Any(false) ? 1 : face.scale;
  return {std::max(1., face.font->width(node.character)) * scale, face.font->height() * scale};
}

void Text::processNode_(const TextNode& node, bool dry) {
  if (!node.isCommand())
    processCharacter(node, dry);
  else if (Any::of(this)["custom_commands"][node.command])
    processCustomCommand(node, dry);
  else
    processModifier(node, dry);

  // Fetched only now, since a command may have set another text and with it another state.
  TextState& s = *state;
  s.max_width = std::max(s.max_width, s.current_x);
  s.max_height = std::max(s.max_height, s.current_y);
  // In indent mode all lines count as wide as the widest, so they get the same offset and the text
  // is aligned as one block.
  s.line_lengths.edit([&s](std::vector<double>& lengths) {
    if (s.indent_mode)
      lengths.assign(lengths.size(), s.max_width);
    else if (!lengths.empty())
      lengths.back() = s.current_x;
  });
}

void Text::processCharacter(const TextNode& node, bool dry) {
  TextState& s = *state;
  const std::string marker = firstCharacter(s.indent_string);
  s.typed_characters++;
  s.typed_string += node.character;
  // Compared with everything typed so far, so a marker further into the text doesn't turn indent
  // mode on.
  if (s.typed_string == s.indent_string) {
    s.indent_mode = true;
    s.indent_length = s.line_start + markerWidth(*face(s).font, face(s).scale, s);
  }

  if (node.character == "\n") {
    startLine(dry);
  } else if (s.escaping) {
    s.newline = s.escaping = false;
    const std::string& c = node.character;
    // Any other character after a backslash is swallowed along with it. An escaped marker is shown
    // where the pen is and doesn't go back to line_start.
    if (c == "\\" || c == marker || c == "[" || c == "]") showCharacter(node, dry, 0);
  } else if (node.character == "\\") {
    s.escaping = true;
    s.newline = false;
    // The backslash takes no place in the count, which sets a letter's phase in a wave.
    s.typed_characters--;
  } else {
    if (s.indent_mode && s.newline && node.character == marker) s.current_x = s.line_start;
    // Spaces leave newline on, so a marker behind them still counts as the first character of its
    // line.
    if (node.character != " ") s.newline = false;
    showCharacter(node, dry, isChineseCharacter(node.code()) ? chinese_tracking : 0);
  }
}

void Text::startLine(bool dry) {
  TextState& s = *state;
  s.current_x = s.indent_mode ? s.indent_length + s.spacing : 0;
  s.current_y += face(s).line + line_offset;
  s.newline = true;
  s.progress++;
  s.current_line++;
  s.line_lengths.edit([](std::vector<double>& lengths) { lengths.push_back(0); });
  // The offsets come from the measured lengths. Added while measuring, they would make the lines
  // seem longer than they are.
  if (!dry) alignLine();
}

void Text::showCharacter(const TextNode& node, bool dry, double tracking) {
  TextState& s = *state;
  auto [w, h] = getNodeSize(node, s);
  if (!dry) {
    if (!draw_every_frame) {
      makeRoom(s.current_x + w, s.current_y + h);
      drawChar(node, s, false);  // onto the canvas
    }
    // Letters on the canvas are listed too: a later command may turn draw_every_frame on, and
    // drawLetters then needs the earlier ones. It has to happen before the pen moves, as the entry
    // keeps the letter's place.
    nodes_to_draw.add(node, s);
  }
  if (node.character == " " && endsMarker(s)) w *= 1 + extra_marker_gap;
  s.current_x += w + s.spacing + tracking;
  s.max_height = std::max(s.max_height, s.current_y + h);
}

// --- the commands

void Text::processModifier_(const TextNode& node, bool dry) {
  using Action = void (*)(Text&, const TextNode&, bool dry);
  static const std::map<std::string, Action> actions = {
      {"color",
       [](Text& t, const TextNode& node, bool) { t.state->color = t.colorNamed(node.argument(1).value_or("")); }},
      {"font",
       [](Text& t, const TextNode& node, bool) {
         const bool reset = node.argument(1) == "reset";
         const Number size = node.number(2);
         t.state->font = reset ? t.font : node.argument(1).value_or("");
         t.state->font_size = reset ? t.font_size : size ? std::clamp(*size, 1., 1000.) : size;
       }},
      {"style",
       [](Text& t, const TextNode& node, bool) {
         t.state->style = node.argument(1) == "reset" ? "none" : node.argument(1).value_or("");
         if (t.isStyleAnimated(*t.state->style)) t.draw_every_frame = true;
       }},
      {"shake",
       [](Text& t, const TextNode& node, bool) {
         t.state->shake = node.number(1).value_or(1);
         // The flag belongs to the whole text: one shaking letter has all of them drawn in each
         // frame, and none of these commands turns it off.
         t.draw_every_frame = true;
       }},
      {"wave",
       [](Text& t, const TextNode& node, bool) {
         t.state->wave_distance = node.number(1).value_or(2);
         t.state->wave_offset = node.number(2).value_or(30);
         t.state->wave_speed = node.number(3).value_or(20);
         t.draw_every_frame = true;
       }},
      {"image", [](Text& t, const TextNode& node, bool dry) { t.showImage(node, dry); }},
      {"button", [](Text& t, const TextNode& node, bool dry) { t.showButton(node.argument(1).value_or(""), dry); }},
      {"offset",
       [](Text& t, const TextNode& node, bool) {
         t.state->current_x += node.number(1).value_or(0);
         t.state->current_y += node.number(2).value_or(0);
       }},
      {"indent", [](Text& t, const TextNode& node, bool) { t.state->indent_string = node.argument(1).value_or(""); }},
      {"spacing", [](Text& t, const TextNode& node, bool) { t.state->spacing = node.number(1).value_or(0); }},
  };
  const auto found = actions.find(node.command);
  if (found != actions.end()) found->second(*this, node, dry);
}

// "reset", one of Text.COLORS, "FF0000" or "#FF0000"; the current colour for anything else.
ColorList::Parts Text::colorNamed(const std::string& name) {
  if (name == "reset") return text_color.get();
  if (const Any known = Any::of(this)["COLORS"][name]) return partsOf(known);
  // Seven characters lose their first, so "#FF0000" and "FF0000" both arrive as six digits.
  // hexToRgb gets only what passes the check below.
  const std::string digits = name.size() == 7 ? name.substr(1) : name;
  if (digits.size() != 6 || digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) {
    warnOnce("A text asks for the color \"" + name + "\": it is neither in Text.COLORS nor six hexadecimal digits");
    return state->color.get();
  }
  const auto [r, g, b, a] = utils::hexToRgb('#' + digits);
  return {r, g, b, a};
}

double Text::middleOfLine() { return state->current_y + face(*state).font->height() / 2; }

void Text::showImage(const TextNode& node, bool dry) {
  const Any found = Assets->getFramesOrTexture(node.argument(1).value_or(""));
  Texture* first = found ? found[1].object<Texture>() : nullptr;
  if (!first)
    return warnOnce("A text asks for the picture \"" + node.argument(1).value_or("") + "\", which isn't there");
  const double scale_x = node.number(4).value_or(1), scale_y = node.number(5).value_or(1);
  if (!dry)
    addInlineSprite(found, state->current_x + node.number(2).value_or(0), middleOfLine() + node.number(3).value_or(0),
                    scale_x, scale_y, node.number(6).value_or(1 / 15.));
  // Moves in a dry run too, so that the text behind the picture is measured where it will stand. A
  // picture 20 wide at scale 2 with spacing 1 takes 41; the offsets in arguments 2 and 3 shift
  // only the sprite.
  state->current_x += first->getWidth() * scale_x + state->spacing;
}

void Text::showButton(const std::string& button, bool dry) {
  if (!dry) addInlineSprite(Input->getButtonTexture(button), state->current_x, middleOfLine(), 2, 2);
  // A fixed width, whatever the size of the texture, so measuring needn't look the button up.
  state->current_x += 32;
}
