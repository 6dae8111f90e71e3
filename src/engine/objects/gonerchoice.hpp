// Lets the player choose from labels without a box around them: a blurred heart glides from one to the next.
//
//   GonerChoice(x, y, {{{"YES", 0, 0}, {"<<"}, {">>"}, {"NO", 80, 0}}}, function(label) ... end)
//
// A cell is {label, x, y, further x of the heart, further y}, a row a list of cells. The labels "<<", ">>", "^^" and
// "vv" aren't shown: who comes there goes on that way. With a backslash in front they are labels like all others.
#pragma once

#include "engine/objects/sprite.hpp"

class GonerChoice : public Object {
  SCRIPT_MEMBERS(GonerChoice)

 public:
  ENUM(State, FADEIN, CHOICE, FADEOUT)
  ENUM(Align, center, left, right)
  struct Cell : Table {
    static Cell of(const std::string& label, double x, double y);
    std::string label() const { return (*this)[1].to<std::string>("the label of a choice"); }
    double x() const { return get(2, 0.0); }
    double y() const { return get(3, 0.0); }
    double soulX() const { return get(4, 0.0); }
    double soulY() const { return get(5, 0.0); }
  };
  using Row = Array<Cell>;
  using Rows = Array<Row>;

  FIELD(State, state) = State::FADEIN;
  FIELD(List<Row>, choices){this};
  FIELD(Ref<Font>, font){this};
  FIELD(int, selected_x) = 1;
  FIELD(int, selected_y) = 1;
  FIELD(bool, wrap_x) = false;
  FIELD(bool, wrap_y) = false;
  FIELD(bool, cancel_repeat) = false;  // holding "cancel" cancels again and again

  FIELD(std::optional<std::string>, choice);  // what was chosen, and where
  FIELD(std::optional<int>, choice_x);
  FIELD(std::optional<int>, choice_y);
  FIELD(bool, done) = false;

  // They are called with (label, x, y). False keeps a choice from being made, or the cursor where it is.
  FIELD(Held<Function>, on_select){this};
  FIELD(Held<Function>, on_complete){this};
  FIELD(Held<Function>, on_cancel){this};
  FIELD(Held<Function>, on_hover){this};
  // The same for subclasses, which get the cell in place of its label.
  EMPTY_HOOK(onSelect)
  EMPTY_HOOK(onComplete)
  EMPTY_HOOK(onCancel)
  EMPTY_HOOK(onHover)

  METHOD(init)
  void init_(Number x = {}, Number y = {}, std::optional<Rows> choices = {}, Function on_complete = {},
             Function on_select = {});
  METHOD(setChoices)
  virtual void setChoices_(std::optional<Rows> choices = {}, std::optional<int> x = {}, std::optional<int> y = {});
  METHOD(setChoice) virtual void setChoice_(int x, int y, Cell cell);
  METHOD(getChoice) virtual std::tuple<std::optional<Cell>, int, int> getChoice_(int x, int y);
  METHOD(isHidden) virtual bool isHidden_(Cell cell, Number x = {}, Number y = {});
  METHOD(getChoiceText) virtual std::string getChoiceText_(Cell cell, Number x = {}, Number y = {});
  METHOD(resetSize) virtual void resetSize_();

  // Past the ends of its row or column the cursor comes out at the other side. y is as x if it isn't given.
  METHOD(setWrap) virtual void setWrap_(std::optional<bool> x = {}, std::optional<bool> y = {});
  METHOD(setSelectedOption) virtual void setSelectedOption_(int x, int y, std::optional<bool> move_soul = {});
  METHOD(clampSelection) virtual void clampSelection_();
  METHOD(moveSelection) virtual void moveSelection_(int x, int y, int dx, int dy);
  METHOD(select) virtual void select_(int x, int y);
  METHOD(finish) virtual void finish_(Function callback = {});  // with the selected cell, also without the player

  // --- the heart

  FIELD(Ref<Sprite>, soul){this};
  FIELD(Align, soul_align) = Align::center;  // to the label
  FIELD(double, soul_speed) = 0.3;           // parts of the way in a frame
  FIELD(bool, teleport) = false;             // it jumps where the way is long
  FIELD(double, soul_offset_x) = 0;
  FIELD(double, soul_offset_y) = 0;
  FIELD(double, soul_target_x) = 0;
  FIELD(double, soul_target_y) = 0;
  FIELD(Number, soul_origin_x);
  FIELD(Number, soul_origin_y);

  METHOD(setSoulOffset) virtual void setSoulOffset_(double x, double y);
  METHOD(setSoulTarget) virtual void setSoulTarget_(double x, double y);
  METHOD(setSoulPosition) virtual void setSoulPosition_(double x, double y, std::optional<bool> set_target = {});
  METHOD(setSoulOrigin) virtual void setSoulOrigin_(Number x = {}, Number y = {});
  METHOD(getSoulTarget) virtual Pair getSoulTarget_(Cell cell, Number x = {}, Number y = {});
  METHOD(resetSoulTarget) virtual void resetSoulTarget_();
  METHOD(resetSoulPosition) virtual void resetSoulPosition_();

  void update_() override;
  void draw_() override;

 private:
  Cell cellAt(int x, int y);
  Cell selected() { return cellAt(selected_x, selected_y); }
  template <class F>
  void eachCell(F&& visit);
  void readKeys();
  void moveSoul();

  bool has_told_ = false;  // its owner of the choice
};
