// The balloon in which a battler speaks. It stands left of its position, with the tail pointing there, or right of it.
//
// Its look is a style of assets/bubbles: one fixed picture, or a frame of nine parts and a tail that grows with the
// text.
#pragma once

#include "engine/objects/object.hpp"
#include "utils/geometry.hpp"

class Actor;
class Battler;
class DialogueText;
class Texture;

class SpeechBubble : public Object {
  SCRIPT_MEMBERS(SpeechBubble)

 public:
  using Word = std::optional<std::string>;

  struct Options : Table {
    KEY(Word, style)  // else the rule speechBubble
    KEY(bool, right)
    KEY(std::string, font, "plain_cn")
    KEY(Any, actor)  // or an id: whose voice and font it has, unless there is a speaker
    KEY(Any, after)
    KEY(Any, line_callback)
  };
  struct Padding : Table {
    KEY(double, left, 0)
    KEY(double, top, 0)
    KEY(double, right, 0)
    KEY(double, bottom, 0)
  };
  struct Bounds : Table {
    KEY(double, left, 0)
    KEY(double, top, 0)
    KEY(Number, width)  // of a fixed style; else the screen's
    KEY(Number, height)
  };
  struct Style : Table {  // and `auto`: whether it grows
    KEY(Padding, text_padding, Padding())
    KEY(Bounds, text_bounds, Bounds().width(0).height(0))
    KEY(Color, text_color, Color{0, 0, 0})
    KEY(double, speed, 0.5)                   // seconds a frame of its pictures
    KEY(Any, sprites)                         // a name below sprites/bubbles; where it grows, one for each part
    KEY(std::optional<utils::Point>, origin)  // parts of its size, else the middle of the side with the tail
  };

  FIELD(Ref<DialogueText>, text){this};
  FIELD(double, text_width) = 1;
  FIELD(double, text_height) = 1;
  FIELD(bool, right) = false;
  FIELD(Ref<Battler>, speaker){this};
  FIELD(Ref<Actor>, actor){this};
  FIELD(Value, advance_callback){this};  // after the last page
  FIELD(Value, line_callback){this};     // at each page, with its number

  // The style, and what was read from it. To scripts `grows` is `auto`.
  FIELD(Word, bubble);
  FIELD(Held<Style>, bubble_data){this};
  bool grows = false;
  FIELD(Held<Padding>, padding){this};
  FIELD(Held<Bounds>, text_bounds){this};
  FIELD(Held<Color>, text_color){this};
  FIELD(double, bubble_speed) = 0.5;
  FIELD(double, bubble_anim_timer) = 0;  // seconds
  FIELD(Value, sprites){this};           // a list of frames; where it grows, one for each part

  METHOD(init)
  void init_(Any text, Number x = {}, Number y = {}, std::optional<Options> options = {}, Battler* speaker = nullptr);
  METHOD(setStyle) virtual void setStyle_(Word style = {});
  METHOD(setRight) virtual void setRight_(bool right = false);

  // --- the text

  METHOD(setText) virtual void setText_(Any text, Any callback = {}, Any line_callback = {});  // or a list of pages
  METHOD(advance) virtual void advance_();
  METHOD(setAuto) virtual void setAuto_(bool on = false);        // it goes on by itself
  METHOD(setAdvance) virtual void setAdvance_(bool on = false);  // the player may go on
  METHOD(setSkippable) virtual void setSkippable_(bool on = false);
  METHOD(setCallback) virtual void setCallback_(Any callback = {});
  METHOD(setLineCallback) virtual void setLineCallback_(Any callback = {});
  METHOD(isTyping) virtual bool isTyping_();
  METHOD(isDone) virtual bool isDone_();

  // --- the frame. Its parts are "fill", "tail", the edges "left"... and the corners "top_left"...

  METHOD(getSprite) virtual Texture* getSprite_(Word part = {});
  METHOD(getSpriteSize) virtual Pair getSpriteSize_(Word part = {});
  METHOD(getBorder) virtual Four getBorder_();  // left, top, right, bottom
  METHOD(getTailWidth) virtual double getTailWidth_();
  METHOD(updateSize) virtual void updateSize_();

  void onRemoveFromStage_(Stage* stage) override;
  std::vector<double> getDebugRectangle_() override;
  void update_() override;
  void draw_() override;

 private:
  void loadSprites(const Style& style);
  void placeText();
  double indent();
  void drawFrame();
  void drawTail(double inner_left, double inner_right);
};
