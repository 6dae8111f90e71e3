// A number or a word that hops out of whoever was hurt, healed or shown mercy, bounces twice, and fades.
//
// The numbers of one parent fade together, a while after the newest one came.
#pragma once

#include "engine/objects/object.hpp"

class Font;
class Texture;

class DamageNumber : public Object {
  SCRIPT_MEMBERS(DamageNumber)

 public:
  using Word = std::optional<std::string>;

  FIELD(std::string, type) = "msg";  // a picture of ui/battle/msg; "mercy" is a percentage, all else a plain number
  FIELD(Word, message);              // the picture's name
  FIELD(Ref<Texture>, texture){this};
  FIELD(Value, amount){this};
  FIELD(Word, text);  // the amount as it is shown
  FIELD(Ref<Font>, font){this};
  FIELD(bool, kill_others) = false;  // set before it is added: the older numbers fade at once

  // Times are in frames.
  FIELD(double, timer) = 0;
  FIELD(double, delay) = 2;      // until it shows
  FIELD(bool, do_once) = false;  // it has hopped
  FIELD(Number, start_y);        // the line that it bounces on
  FIELD(double, start_speed_y) = 0;
  FIELD(double, bounces) = 0;
  FIELD(double, stretch) = 0.2;
  FIELD(bool, stretch_done) = false;
  FIELD(double, kill_timer) = 0;  // since the newest number showed
  FIELD(bool, killing) = false;
  FIELD(double, kill) = 0;  // how far it has faded, up to 1

  // `arg` is the picture's name, or the amount.
  METHOD(init) void init_(Word type = {}, Any arg = {}, Number x = {}, Number y = {}, std::optional<Color> color = {});
  void onAdd_(Object* parent) override;
  void update_() override;
  void draw_() override;

  static Texture& picture(const std::string& message);  // an error where there is none

 private:
  void showMessage(const std::string& name);
  void showNumber(const Any& number);
  void hop();
  void unfold();
  void fade();
};
