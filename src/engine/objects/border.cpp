/*
 * Draws a picture around the game, given either by name, which is looked up below "borders/", or
 * as a texture.
 */
#include "engine/objects/border.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"

SCRIPT_CLASS(Border) {}

void ImageBorder::init_(Any picture, Any id) {
  BASE(Border, init)();
  // A name is its own id; the second argument counts only with a texture.
  Any(this).set("id", picture.isText() ? picture : id);
  texture = picture.isText() ? Assets->getTexture("borders/" + picture.to<std::string>())
                             : picture.to<Texture*>("the picture of a border");
}

void ImageBorder::draw_() {
  BASE(Border, draw)();
  if (texture) Draw->draw(texture, 0, 0, 0, *BORDER_SCALE);
}

SCRIPT_CLASS(ImageBorder, Border) {}
