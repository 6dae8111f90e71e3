// An object that shows a text with commands in brackets: "[color:yellow]Hey![color:reset] [shake]Wake up!"
//
// The text is read into nodes, laid out, and drawn once into a canvas. Only moving letters are drawn afresh each frame.
#pragma once

#include <functional>

#include "engine/drawing/graphics.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/text/textstate.hpp"

// The letters that were drawn, in their order: to scripts a list of {node, state}. Plain records until one looks at it.
class LetterList : script::Kept {
 public:
  struct Letter {
    char32_t character;
    TextLook look;
    ColorList::Parts color;
  };

  using Kept::Kept;
  std::vector<Letter> letters;  // while it isn't listed
  bool listed() const { return listed_; }
  void add(const TextNode& node, const TextState& state);
  void clear() {
    letters.clear();
    listed_ = false;
  }

  void push() const;
  bool take(int index);
  static std::string kind() { return "a list of letters"; }

 private:
  mutable bool listed_ = false;
};

std::string pageOf(const script::Any& value);  // what may be given as a text: nothing is an empty one

class Text : public Object {
  SCRIPT_MEMBERS(Text)

 public:
  FIELD(std::string, font) = "main";
  FIELD(Number, font_size);
  FIELD(std::optional<std::string>, style);
  FIELD(ColorList, text_color){this};
  FIELD(bool, wrap) = true;
  FIELD(bool, auto_size) = false;
  FIELD(std::string, align) = "left";        // "center", "right"
  FIELD(double, line_offset) = 0;            // added to the height of each line
  FIELD(std::string, indent_string) = "* ";  // where a text starts with it, its other lines start behind it
  FIELD(double, chinese_tracking) = 4;       // added after each Chinese character
  FIELD(bool, preprocess) = false;           // the text is measured before it is drawn

  FIELD(std::string, text);
  FIELD(script::Value, nodes){this};
  FIELD(script::Ref<TextState>, state){this};
  FIELD(script::List<Sprite>, sprites){this};  // pictures and buttons in the text
  FIELD(double, text_width) = 0;
  FIELD(double, text_height) = 0;
  FIELD(NumberList, alignment_offset){this};  // by line
  FIELD(double, default_width) = 0;
  FIELD(double, default_height) = 0;
  FIELD(double, timer) = 0;  // frames
  FIELD(script::Ref<Canvas>, canvas){this};
  FIELD(bool, draw_every_frame) = false;
  FIELD(LetterList, nodes_to_draw){this};
  FIELD(bool, set_text_without_stage) = false;  // it is drawn once there is a stage

  // (text, x, y, width, height, options) or (text, x, y, options)
  METHOD(init) void init_(Any text = {}, Number x = {}, Number y = {}, Any w = {}, Any h = {}, Any options = {});
  METHOD(resetState) virtual void resetState_();
  METHOD(setText) virtual void setText_(Any text = {}, Any callback = {}, Any line_callback = {});
  METHOD(getFont) virtual Font* getFont_();
  METHOD(getTextWidth) virtual double getTextWidth_();
  METHOD(getTextHeight) virtual double getTextHeight_();
  METHOD(setTextColor) virtual void setTextColor_(Number r = {}, Number g = {}, Number b = {}, Number a = {});

  // --- reading and layout (textlayout.cpp). `dry` measures: nothing is drawn, played or called.

  METHOD(textToNodes) virtual Any textToNodes_(std::string text);
  METHOD(processInitialNodes) virtual void processInitialNodes_();
  METHOD(processNode) virtual void processNode_(const TextNode& node, bool dry = false);
  METHOD(processModifier) virtual void processModifier_(const TextNode& node, bool dry = false);
  METHOD(getNodeSize) virtual Pair getNodeSize_(const TextNode& node, TextState& state, Any include_scale = {});

  // --- commands

  struct CommandOptions : Table {
    KEY(bool, dry)            // it also runs while the text is measured
    KEY(bool, instant, true)  // in a dialogue it takes the time of a letter, unless this is false
  };
  FIELD(Held<Table>, custom_commands){this};  // by name
  FIELD(Held<Table>, custom_command_dry){this};

  // func(text, node, dry) runs where the command stands. It must be registered before the text that uses it is set.
  METHOD(registerCommand)
  virtual void registerCommand_(std::string command, Function func, CommandOptions options = {});
  METHOD(isModifier) virtual bool isModifier_(Any command);
  METHOD(processCustomCommand) virtual Any processCustomCommand_(const TextNode& node, bool dry = false);
  METHOD(isTrue) virtual bool isTrue_(std::string argument);

  // --- drawing (textdrawing.cpp)

  METHOD(drawToCanvas) virtual void drawToCanvas_(Any draw, bool clear = false);
  METHOD(drawChar) virtual void drawChar_(const TextNode& node, TextState& state, bool use_color = false);
  METHOD(getTextColor) virtual Color getTextColor_(TextState& state, bool use_base_color = false);
  METHOD(isStyleAnimated) virtual bool isStyleAnimated_(Any style);
  METHOD(processStyle) virtual bool processStyle_(Any) { return false; }  // whether the subclass drew the letter

  Pair getSize_() override { return {getTextWidth(), getTextHeight()}; }
  Pair getScaledSize_() override { return {getTextWidth() * scale_x, getTextHeight() * scale_y}; }
  std::vector<double> getDebugRectangle_() override;
  bool canDeepCopyKey_(Any key) override;
  void onClone_(Object& source) override;
  void onAddToStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;

 protected:
  // Reads the nodes from the current one on into the picture. `read` takes each, and answers whether to go on.
  // False: there are no more.
  using Reader = std::function<bool(const TextNode& node)>;
  bool readNodes(bool clear, const Reader& read);
  static bool lists(const char* text_class, const Any& command);  // in its COMMANDS
  void removeSprites();
  void showText(const std::string& text);  // what setText does once the state is fresh

 private:
  // A font as the letters need it, looked up once for many of them.
  struct Face {
    std::string id;
    Number size;
    std::string shown;  // "main" in place of a font that isn't there
    platform::FontRef font;
    double scale = 1, line = 0;
  };
  struct Ink {
    Color base, own, mixed;  // the object's, the letter's, and both
  };

  const Face& face(const TextLook& look);
  void readOptions(const Any& options);
  bool readOn(const Reader& read);
  bool isDrawnByScripts();
  void fitCanvas();
  void makeRoom(double right, double bottom);
  void keepMeasures();
  void alignLine();  // the pen goes to where the current line begins
  bool runsFunction(const std::string& command) const;
  void processCharacter(const TextNode& node, bool dry);
  void startLine(bool dry);
  void showCharacter(const TextNode& node, bool dry, double tracking);
  ColorList::Parts colorNamed(const std::string& name);
  double middleOfLine();
  void showImage(const TextNode& node, bool dry);
  void addInlineSprite(const Any& pictures, double x, double y, double scale_x, double scale_y, Number frame_time = {});
  void showButton(const std::string& button, bool dry);
  void drawLetters();
  void place(TextLook& look);
  void print(char32_t character, const TextLook& look, const Ink& ink);

  Face face_;
  bool measured_ = false;                           // the canvas need only hold the letters, as they were measured
  bool asks_mods_ = false;                          // some mod draws letters
  const std::function<void()>* reading_ = nullptr;  // what drawToCanvas shall run, while a script stands in for it
};
