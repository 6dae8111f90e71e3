/*
 * Makes and changes the textures on the device, and works out which of their pixels can show.
 * Drawing is put off and done in batches, so whatever changes a texture or reads a canvas calls
 * flush() first: what was asked for before still gets the old state. A small image exists twice,
 * as its own texture and as a copy on an atlas page, and both have to be kept alike.
 */
#include "platform/image.hpp"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "platform/atlas.hpp"
#include "platform/gl.hpp"
#include "platform/graphics.hpp"
#include "platform/memory.hpp"

namespace platform {

unsigned gl::makeTexture(int width, int height, const void* rgba) {
  unsigned id = 0;
  glGenTextures(1, &id);
  glBindTexture(GL_TEXTURE_2D, id);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  // Without pixels, zeros are uploaded. A null pointer would leave the content undefined, but a
  // new canvas has to be transparent, as its empty painted_ says.
  const std::vector<uint8_t> nothing(rgba ? 0 : size_t(width) * height * 4);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, rgba ? rgba : nothing.data());
  return id;
}

// Runs while the members are initialised, so a bad size throws before a texture is made or
// counted.
static int checked(int length) {
  int largest = 0;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
  if (length < 1 || length > largest) {
    throw std::runtime_error("A picture can't be " + std::to_string(length) + " pixels wide or high: 1 to " +
                             std::to_string(largest) + " are possible");
  }
  return length;
}

Texture::Texture(int width, int height, const void* rgba) : width_(checked(width)), height_(checked(height)) {
  id_ = gl::makeTexture(width_, height_, rgba);
  // Four bytes a pixel: 256 by 256 counts as 262144. The destructor has to take off the same
  // amount.
  memory::countTexture(int64_t(width_) * height_ * 4);
}

Texture::~Texture() {
  memory::countTexture(-int64_t(width_) * height_ * 4);
  // The count goes down in either case, but the texture's name means something only while its
  // context lives.
  if (context_.lives()) glDeleteTextures(1, &id_);
}

void Texture::setFilter(Filter filter) {
  if (filter == filter_) return;
  Graphics::current().flush();
  filter_ = filter;
  const int value = filter == Filter::linear ? GL_LINEAR : GL_NEAREST;
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, value);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, value);
}

void Texture::setWrap(Wrap x, Wrap y) {
  if (x == wrap_x_ && y == wrap_y_) return;
  Graphics::current().flush();
  wrap_x_ = x;
  wrap_y_ = y;
  // In the order of Wrap, whose values are the indices: a new one needs its entry at the same
  // position here.
  static constexpr int values[] = {GL_CLAMP_TO_EDGE, GL_REPEAT, GL_MIRRORED_REPEAT};
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, values[int(x)]);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, values[int(y)]);
}

// The smallest area that holds every pixel whose alpha isn't 0. Each row is narrowed from both
// ends: alphas of 0 0 9 0 7 0 give left 2 and right 5, with the gap inside kept. A transparent row
// ends with left equal to right, which is empty and adds nothing.
static Area shownPart(const Pixels& pixels) {
  Area shown;
  for (int y = 0; y < pixels.height(); y++) {
    const uint8_t* alpha = pixels.row(y) + 3;
    int left = 0, right = pixels.width();
    while (left < right && alpha[left * 4] == 0) left++;
    while (left < right && alpha[(right - 1) * 4] == 0) right--;
    shown = shown.with({left, y, right, y + 1});
  }
  return shown;
}

Image::Image(const Pixels& pixels) : Texture(pixels.width(), pixels.height(), pixels.row(0)) {
  // A larger image has no page, and its shown_ stays empty. That doesn't mean that it is
  // transparent, so shown_ counts only together with page_.
  if (width_ > AtlasPage::largest || height_ > AtlasPage::largest) return;
  AtlasPage::Place place = AtlasPage::add(pixels.row(0), width_, height_);
  page_ = std::move(place.page);
  page_x_ = place.x;
  page_y_ = place.y;
  shown_ = shownPart(pixels);
}

void Image::replace(const Pixels& pixels) {
  // The place on the page was given out for exactly this size, and a larger picture would run over
  // its neighbours.
  if (pixels.width() != width_ || pixels.height() != height_) {
    throw std::runtime_error("An image keeps its size: the new picture has another one");
  }
  Graphics::current().flush();
  glBindTexture(GL_TEXTURE_2D, id_);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.row(0));
  if (!page_) return;
  page_->write(page_x_, page_y_, pixels.row(0), width_, height_);
  shown_ = shownPart(pixels);
}

Area Area::with(const Area& other) const {
  // An empty area must not take part with its corners: {0, 0, 0, 0} would stretch {5, 5, 8, 8} to
  // {0, 0, 8, 8}.
  if (empty()) return other;
  if (other.empty()) return *this;
  return {std::min(left, other.left), std::min(top, other.top), std::max(right, other.right),
          std::max(bottom, other.bottom)};
}

Area Area::inside(const Area& other) const {
  // Areas that don't meet need no case of their own: 0 to 4 and 6 to 9 give left 6 and right 4,
  // which empty() recognises.
  return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
          std::min(bottom, other.bottom)};
}

Canvas::Canvas(int width, int height) : Texture(width, height, nullptr) {
  glGenFramebuffers(1, &frame_);
  Graphics::current().bind(frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id_, 0);
}

// The texture itself is deleted by the base class, whose destructor runs after this one.
Canvas::~Canvas() {
  if (!context_.lives()) return;
  glDeleteFramebuffers(1, &frame_);
  if (stencil_) glDeleteRenderbuffers(1, &stencil_);
}

// Made when first needed, and then kept for the life of the canvas.
void Canvas::addStencil() {
  if (stencil_) return;
  glGenRenderbuffers(1, &stencil_);
  glBindRenderbuffer(GL_RENDERBUFFER, stencil_);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width_, height_);
  Graphics::current().bind(frame_);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil_);
  // Clearing obeys the scissor and the stencil mask. If either were left as drawing had set it,
  // parts of the new stencil would stay undefined.
  glDisable(GL_SCISSOR_TEST);
  glStencilMask(0xff);
  glClearStencil(0);
  glClear(GL_STENCIL_BUFFER_BIT);
}

Pixels Canvas::read() const {
  Graphics::current().flush();
  Pixels pixels(width_, height_);
  // Bound after the flush, since drawing may bind another framebuffer. The colours come out as the
  // canvas holds them, premultiplied.
  Graphics::current().bind(frame_);
  glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels.row(0));
  return pixels;
}

}  // namespace platform
