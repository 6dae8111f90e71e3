// A text that is typed letter by letter, with a voice, and goes on to the next page when the player confirms.
//
// "Wait.[wait:10] [speed:0.5]Who is [voice:none]that?[next]": see docs/scripting.md for the commands.
#pragma once

#include "engine/text/text.hpp"

class DialogueText : public Text {
  SCRIPT_MEMBERS(DialogueText)

 public:
  FIELD(bool, skippable) = true;    // the player may hold "cancel" to see the whole page
  FIELD(bool, skip_speed) = false;  // that only doubles the speed
  FIELD(bool, can_advance) = true;  // the player may go on to the next page
  FIELD(bool, auto_advance) = false;
  FIELD(script::Ref<Sprite>, talk_sprite){this};
  FIELD(script::Value, actor){this};
  FIELD(script::Value, advance_callback){this};  // after the last page
  FIELD(script::Value, line_callback){this};     // at each page, with its number

  FIELD(script::Value, text_table){this};  // the pages that are left, from the current one on
  FIELD(double, line_index) = 1;
  FIELD(bool, done) = false;
  FIELD(bool, should_advance) = false;
  FIELD(double, fast_skipping_timer) = 0;
  FIELD(bool, played_first_sound) = false;
  FIELD(bool, last_talking) = false;

  METHOD(init) void init_(Any text = {}, Number x = {}, Number y = {}, Any w = {}, Any h = {}, Any options = {});
  METHOD(advance) virtual void advance_();
  METHOD(playTextSound) virtual void playTextSound_(const TextNode& node);
  METHOD(isTyping) virtual bool isTyping_() { return state->typing; }
  METHOD(isDone) virtual bool isDone_() { return done; }
  METHOD(getActor) virtual Any getActor_() { return actor; }
  METHOD(updateTalkSprite) virtual void updateTalkSprite_(bool typing);  // moves the mouth while the text is typed

  // --- the typewriter's own commands (dialoguetextcommands.cpp)

  FIELD(Held<Table>, functions){this};  // for the command "func", by id
  FIELD(Held<Table>, custom_command_wait){this};

  METHOD(addFunction) virtual void addFunction_(Any id, Function func);     // without an id, the first one is number 1
  METHOD(isNodeInstant) virtual bool isNodeInstant_(const TextNode& node);  // whether it takes no typing time
  void registerCommand_(std::string command, Function func, CommandOptions options = {}) override;
  bool isModifier_(Any command) override;
  void processModifier_(const TextNode& node, bool dry = false) override;
  Any processCustomCommand_(const TextNode& node, bool dry = false) override;

  void resetState_() override;
  void setText_(Any text = {}, Any callback = {}, Any line_callback = {}) override;
  void processInitialNodes_() override;
  void onClone_(Object& source) override;
  void update_() override;
  std::vector<std::string> getDebugInfo_() override;

 private:
  void changeTyping(const TextNode& node);
  void perform(const TextNode& node);
  bool isPressed(const char* action);
  void readInput(double& speed);
  void typeNodes();
  bool isDue() const;

  bool starting_ = false;  // the page appears, without a sound
  int64_t shown_in_ = -1;  // the tick: what was pressed before isn't meant for this page
  std::string origin_;     // the mod's line that gave the text, for warnings about its commands
};
