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

class Canvas;

// A rectangle of whole pixels.
struct Area {
  int left = 0, top = 0, right = 0, bottom = 0;
  bool empty() const { return left >= right || top >= bottom; }
  double size() const { return empty() ? 0 : double(right - left) * (bottom - top); }
  Area with(const Area& other) const;  // both, and what lies between them
  Area inside(const Area& other) const;
  bool operator==(const Area&) const = default;
};

class Texture {
 public:
  virtual ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return width_; }
  int height() const { return height_; }
  void setFilter(Filter filter);
  void setWrap(Wrap x, Wrap y);

 protected:
  friend class Graphics;
  friend class Shader;
  Texture(int width, int height, const void* rgba);
  virtual const Canvas* asCanvas() const { return nullptr; }

  Context context_;
  unsigned id_ = 0;
  int width_, height_;
  Filter filter_ = Filter::nearest;
  Wrap wrap_x_ = Wrap::clamp, wrap_y_ = Wrap::clamp;

  // Small images have a copy on a page that they share with others, so that many of them are drawn at once.
  // Shaders get the image itself, in whose coordinates 0 and 1 are its edges.
  std::shared_ptr<AtlasPage> page_;
  int page_x_ = 0, page_y_ = 0;
  Area shown_;  // of such an image: outside of it, the alpha is 0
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
  const Area& painted() const { return painted_; }  // outside of it, the picture is transparent

 private:
  friend class Graphics;
  const Canvas* asCanvas() const override { return this; }
  void addStencil();

  unsigned frame_ = 0, stencil_ = 0;

  // Outside of these there is nothing, in the picture and in the stencil: nobody has to go there to clear or to copy
  // it.
  Area painted_, marked_;
};

}  // namespace platform
