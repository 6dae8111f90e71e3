// A small message box. Of the type "input" it asks for a line of text, with the buttons "Cancel" and "OK".
//
// Its maker places it, and keeps it in the debug system's `window`: then it alone gets the mouse.
#pragma once

#include "engine/debug/debugpopup.hpp"

class DebugWindow : public DebugPopup {
  SCRIPT_MEMBERS(DebugWindow)

 public:
  using Text = std::optional<std::string>;

  FIELD(Text, text);  // the message
  FIELD(Text, type);
  FIELD(Held<Function>, callback){this};    // (line), when it is submitted
  FIELD(List<std::string>, buttons){this};  // the first one cancels, all others submit
  FIELD(List<std::string>, input_lines){this};

  METHOD(init) void init_(Text name = {}, Text text = {}, Text type = {}, Function callback = {});
  METHOD(onSubmit) virtual void onSubmit_();
  METHOD(onMousePressed) virtual void onMousePressed_(double x, double y, int button, Rest more = {});
  METHOD(onMouseReleased) virtual void onMouseReleased_(double x, double y, int button, Rest more = {});

  void close_() override;
  void calculateSize_() override;
  void draw_() override;

 private:
  bool asks() const { return type == "input"; }
  double belowMessage();
  std::vector<platform::Rect> buttonAreas();
  void drawContents();
  void drawField();
  void drawButtons();
};
