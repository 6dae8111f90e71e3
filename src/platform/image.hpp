// Pictures on the graphics device: images from decoded pixels, and canvases, which are drawn into.
// They are shared: what was asked to be drawn is drawn a little later, many at once. Main thread only.
#pragma once

#include <memory>

#include "platform/context.hpp"
#include "platform/pixels.hpp"
#include "platform/transform.hpp"

namespace platform {

class AtlasPage;

enum class Filter { nearest, linear };
enum class Wrap { clamp, repeat, mirror };  // what lies beyond the edges

class Texture {
 public:
  virtual ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return width_; }
  int height() const { return height_; }
  Filter filter() const { return filter_; }
  Wrap wrapX() const { return wrap_x_; }
  Wrap wrapY() const { return wrap_y_; }
  void setFilter(Filter filter);
  void setWrap(Wrap x, Wrap y);

 protected:
  friend class Graphics;
  friend class Shader;
  Texture(int width, int height, const void* rgba);

  Context context_;
  unsigned id_ = 0;
  int width_, height_;
  Filter filter_ = Filter::nearest;
  Wrap wrap_x_ = Wrap::clamp, wrap_y_ = Wrap::clamp;

  // Small images have a copy on a page that they share with others, so that many of them are drawn at once.
  // Shaders get the image itself, in whose coordinates 0 and 1 are its edges.
  std::shared_ptr<AtlasPage> page_;
  int page_x_ = 0, page_y_ = 0;
};

using TextureRef = std::shared_ptr<Texture>;

class Image : public Texture {
 public:
  explicit Image(const Pixels& pixels);
  void replace(const Pixels& pixels);  // of the same size
};

// Holds premultiplied colour. Row 0 is at the top. The size is at least one pixel.
class Canvas : public Texture {
 public:
  Canvas(int width, int height);
  ~Canvas() override;
  Pixels read() const;

 private:
  friend class Graphics;
  void addStencil();

  unsigned frame_ = 0, stencil_ = 0;
};

}  // namespace platform
