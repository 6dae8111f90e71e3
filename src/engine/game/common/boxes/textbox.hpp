// The dialogue box: a portrait and what its owner says, in a frame. In a battle it has no frame of its own.
#pragma once

#include "engine/game/common/boxes/smallfacetext.hpp"
#include "engine/game/common/boxes/uibox.hpp"
#include "engine/text/dialoguetext.hpp"

class Textbox : public Object {
  SCRIPT_MEMBERS(Textbox)

 public:
  // What somebody else throws in, where the text says [react:id].
  struct Reaction : Table {
    KEY(Any, text)
    KEY(Number, x)
    KEY(Number, y)
    KEY(Any, face)
    KEY(Any, actor)
  };

  FIELD(script::Ref<UIBox>, box){this};
  FIELD(script::Ref<DialogueText>, text){this};
  FIELD(script::Ref<Sprite>, face){this};
  FIELD(script::Value, actor){this};  // who speaks
  FIELD(bool, battle_box) = false;
  FIELD(double, face_x) = 0;
  FIELD(double, face_y) = 0;
  FIELD(double, text_x) = 0;
  FIELD(double, text_y) = 0;
  FIELD(double, wrap_add_w) = 0;  // by which the text is wider than the box
  FIELD(std::string, default_font) = "main_mono";
  FIELD(std::string, font) = "main_mono";
  FIELD(Number, default_font_size);
  FIELD(Number, font_size);
  FIELD(Held<Table>, reactions){this};  // by id
  FIELD(script::List<SmallFaceText>, reaction_instances){this};
  FIELD(script::List<Sprite>, minifaces){this};  // those of the current page
  FIELD(std::string, miniface_path) = "face/mini";
  FIELD(script::Value, advance_callback){this};

  METHOD(init)
  void init_(Number x = {}, Number y = {}, Number width = {}, Number height = {}, std::optional<std::string> font = {},
             Number font_size = {}, bool battle_box = false);
  METHOD(advance) virtual void advance_() { text->advance(); }
  METHOD(setActor) virtual void setActor_(Any actor = {});  // or its id
  METHOD(setFace) virtual void setFace_(Any face = {}, Number offset_x = {}, Number offset_y = {});
  METHOD(setFont)
  virtual void setFont_(std::optional<std::string> font = {}, Number size = {});  // from the next text on
  METHOD(setAuto) virtual void setAuto_(bool on = false) { text->auto_advance = on; }
  METHOD(setAdvance) virtual void setAdvance_(bool on = false) { text->can_advance = on; }
  METHOD(setSkippable) virtual void setSkippable_(bool on = false) { text->skippable = on; }
  METHOD(setAlign) virtual void setAlign_(std::optional<std::string> align = {});
  METHOD(setCallback) virtual void setCallback_(Any callback = {});
  METHOD(setText) virtual void setText_(Any text = {}, Any callback = {});  // a page, or a list of them
  METHOD(getText) virtual std::string getText_() { return text->text; }
  METHOD(updateTextBounds) virtual void updateTextBounds_();
  METHOD(getTextRoom) double getTextRoom_(bool beside_portrait);
  METHOD(getBorder) virtual Pair getBorder_();
  METHOD(isTyping) virtual bool isTyping_() { return text->isTyping(); }
  METHOD(isDone) virtual bool isDone_() { return text->isDone(); }
  METHOD(resetReactions) virtual void resetReactions_();
  // x and y are numbers, or the names of places in REACTION_X and REACTION_Y.
  METHOD(addReaction)
  virtual void addReaction_(Any id, Any text = {}, Any x = {}, Any y = {}, Any face = {}, Any actor = {});
  METHOD(addFunction) virtual void addFunction_(Any id, Function func) { text->addFunction(id, func); }
  METHOD(resetFunctions) virtual void resetFunctions_() { text->functions = Table(); }

  void setSize_(Number w = {}, Number h = {}) override;
  std::vector<double> getDebugRectangle_() override;
  void update_() override;

 protected:
  // The box that a command's text lies in: a copy of a box shares its commands with the original.
  template <class Box>
  static Box& holding(Text& text, Box& original) {
    Box* box = script::castTo<Box>(text.parent);
    return box ? *box : original;
  }

 private:
  // What the box adds to the commands of its text (textboxcommands.cpp).
  void registerCommands();
  Reaction makeReaction(const Any& text, const Any& x, const Any& y, const Any& face, const Any& actor);
  void react(const TextNode& node);
  void showFace(const TextNode& node, bool dry);
  void showMiniface(const TextNode& node, bool dry);
  Pair offsetOfActor(const char* getter);

  void hideReactions();
};
