// The engine's log, which the console key opens over the game, with a line to type scripts into. There is one, as
// Vantora.Console, from the end of loading on.
#pragma once

#include "engine/objects/object.hpp"

class Font;

class Console : public Object {
  SCRIPT_MEMBERS(Console)

 public:
  using Line = Array<Any>;  // of the log: texts, and colours for the texts behind them
  using Typed = Array<std::string>;

  FIELD(bool, is_open) = false;
  FIELD(std::string, font_name) = "main_mono";
  FIELD(double, font_size) = 16;  // also the height of a row; `height` counts rows
  FIELD(Ref<Font>, font){this};
  FIELD(List<Line>, history){this};
  FIELD(List<std::string>, input){this};
  FIELD(List<Typed>, command_history){this};
  FIELD(int, history_index) = 0;
  FIELD(Held<Table>, env){this};  // what typed code sees: its own entries, and behind them the globals

  METHOD(init) void init_();
  METHOD(push) void push_(Any text = {});    // for the log alone; "[color:red]" colours what follows
  METHOD(log) void log_(Any text = {});      // a line for the log and the standard output
  METHOD(warn) void warn_(Any text = {});    // something is wrong, and the engine goes on
  METHOD(error) void error_(Any text = {});  // something failed

  METHOD(run) void run_(Typed lines);  // as if they had been typed
  METHOD(unsafeRun) void unsafeRun_(std::string code);
  METHOD(stripError) std::string stripError_(Any problem);  // "mods/abc/mod.lua:3: it broke" -> "it broke"

  METHOD(open) void open_();
  METHOD(close) void close_();
  METHOD(onSubmit) void onSubmit_();
  METHOD(onUpLimit) void onUpLimit_();
  METHOD(onDownLimit) void onDownLimit_();
  METHOD(onConsoleKeyPressed) std::optional<bool> onConsoleKeyPressed_(std::string key);

  METHOD(print) void print_(Line line, double x, double y);
  METHOD(printOutlined) void printOutlined_(std::string text, double x, double y);  // in the current colour
  void onRemoveFromStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;

 private:
  void makeScope();
  void recall(int index);
  std::vector<Line> rowsOf(const Line& line);
  void drawLog();
};
