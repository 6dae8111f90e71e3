// A picture that turns red and blows away to the right, block by block from the top: the end of a killed enemy.
#pragma once

#include "engine/objects/object.hpp"

class Texture;

class FatalEffect : public Object {
  SCRIPT_MEMBERS(FatalEffect)

 public:
  FIELD(Ref<Texture>, texture){this};
  FIELD(Held<Function>, after){this};     // when nothing is left
  FIELD(Held<Color>, start_color){this};  // the one that it had when it was added
  FIELD(double, red_timer) = 0;           // frames

  METHOD(init) void init_(Any texture, Number x = {}, Number y = {}, Function after = {});  // or its id
  void onAdd_(Object* parent) override;
  void onClone_(Object& source) override;
  void update_() override;
  void draw_() override;

 private:
  struct Block {
    double left, top, width, height;  // its part of the picture
    double x, delay, speed = 0;
  };
  void cutIntoBlocks();

  std::vector<Block> blocks_;  // the one that leaves last is the last
};
