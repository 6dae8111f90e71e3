// The renderer: everything that is drawn goes through here, and is drawn many pieces at once.
//
// There is one, on the main thread, for as long as the window. Positions are in the space that the transform maps to
// the pixels of the canvas or window. Nothing is smoothed: a pixel is drawn when its centre lies inside.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "platform/font.hpp"
#include "platform/image.hpp"
#include "platform/shader.hpp"
#include "platform/shapes.hpp"
#include "platform/transform.hpp"
#include "platform/vertex.hpp"
#include "platform/window.hpp"

namespace platform {

using CanvasRef = std::shared_ptr<Canvas>;

enum class Shape { line, fill };
enum class ArcKind { pie, open, closed };
enum class Blend { alpha, add, subtract, multiply, screen, lighten, darken, replace, none };
enum class Compare { equal, notequal, less, lequal, greater, gequal, always, never };
enum class StencilAction { replace, increment, decrement, incrementwrap, decrementwrap, invert };

class Graphics {
 public:
  explicit Graphics(Window& window);
  ~Graphics();
  Graphics(const Graphics&) = delete;
  Graphics& operator=(const Graphics&) = delete;

  static Graphics& current();

  void present();             // ends a frame
  void setBlind(bool blind);  // everything is asked for as ever, but no pixel is filled: for long tests
  void flush();               // draws what was asked for so far; nobody has to call it
  Pixels read();              // the canvas or window, as drawn so far
  int width() const;          // of the canvas or window
  int height() const;

  // What the next drawing uses. All of it stays until it is changed.
  const Transform& transform() const { return transform_; }
  void setTransform(const Transform& transform) { transform_ = transform; }
  Color color() const { return color_; }
  void setColor(Color color);
  double lineWidth() const { return line_width_; }
  void setLineWidth(double width) { line_width_ = width; }
  double pointSize() const { return point_size_; }
  void setPointSize(double size) { point_size_ = size; }
  const FontRef& font() const { return font_; }
  void setFont(FontRef font) { font_ = std::move(font); }

  Blend blend() const { return blend_; }
  bool premultiplied() const { return premultiplied_; }
  void setBlend(Blend blend, bool premultiplied = false);  // premultiplied: what is drawn holds such colours
  const CanvasRef& canvas() const { return canvas_; }      // none: the window
  void setCanvas(CanvasRef canvas);
  const ShaderRef& shader() const { return shader_; }
  void setShader(ShaderRef shader);
  const std::optional<Rect>& scissor() const { return scissor_; }
  void setScissor(std::optional<Rect> pixels);  // whatever the transform

  // Between begin and end, drawing writes `value` into the stencil and nothing into the picture.
  void beginStencil(StencilAction action = StencilAction::replace, int value = 1);
  void endStencil();
  void clearStencil(int value = 0);
  // Draws only where the stencil is `compare` than `value`: greater than 0, less than 1.
  void setStencilTest(Compare compare, int value);
  void setStencilTest();  // draws everywhere
  using StencilTest = std::optional<std::pair<Compare, int>>;
  StencilTest exchangeStencilTest(StencilTest next = {});  // answers the one before

  // Fills the canvas or window, its part inside the scissor, and sets its stencil to 0.
  void clear(Color color = {0, 0, 0, 0});

  void draw(const TextureRef& texture, const Transform& place = {});
  void draw(const TextureRef& texture, const Rect& part, const Transform& place = {});  // in the texture's pixels

  void print(const TextRuns& text, const Transform& place = {});
  void printf(const TextRuns& text, double limit, Align align, const Transform& place = {});
  // One character, whose colour goes from `top` to `bottom` over the height of a line.
  void letter(char32_t character, const Transform& place, Color top, Color bottom);

  void rectangle(Shape shape, const Rect& rect, double corner_x = 0, double corner_y = 0, int segments = 0);
  void ellipse(Shape shape, Point center, double radius_x, double radius_y, int segments = 0);  // 0: round enough
  void arc(Shape shape, ArcKind kind, Point center, double radius, double from, double to, int segments = 0);
  void polygon(Shape shape, std::span<const Point> points);  // filled, its edges must not cross
  void line(std::span<const Point> points);
  void points(std::span<const Point> points);

 private:
  using PageRef = std::shared_ptr<AtlasPage>;
  struct Range {  // of the batch: what is drawn from one texture, or else from one page, under one scissor
    TextureRef texture;
    PageRef page;
    Area reach;
    size_t first, end;  // in quads
  };

  friend class Canvas;
  void bind(unsigned frame);
  void holdFence();
  void apply();
  void applyScissor(const Area& part);
  Area reach() const;  // where drawing has an effect now
  void leaveOutWhatIsHidden();
  void noteWhatIsDrawn(const Range& range);
  void wipe(unsigned buffer, Area& used, bool to_nothing);
  bool leavesGaps() const;
  const Area* whatShows(const Texture& texture) const;
  Corners& quad(const TextureRef& texture, const PageRef& page);
  Corners sprite(int texture_width, int texture_height, const Rect& part, const Transform& place) const;
  Corners& drawGlyph(const Font::Glyph& glyph, double x, double y, const Transform& place);
  Corners& drawFromPage(const PageRef& page, const Rect& part, const Transform& place);
  void shape(std::span<const Quad> quads, double nudge);
  void outline(std::span<const Point> points, bool closed);
  int segments(double radius_x, double radius_y, int wanted) const;

  inline static Graphics* current_ = nullptr;

  Window& window_;
  unsigned arrays_ = 0, vertices_ = 0, indices_ = 0;
  std::unique_ptr<Shader> plain_;
  TextureRef white_;
  PageRef page_;  // the one drawn from last
  std::vector<Corners> batch_;
  std::vector<Range> ranges_;
  bool in_software_ = false;  // the processor fills the pixels
  // Mesa's software driver may free the fence of a finished picture while one of its threads is still unlocking it.
  // These refer to the latest ones, and so keep them until nobody can be busy with them: the driver is never more than
  // some dozens of pictures behind. Thousands would slow it down.
  bool holds_fences_ = false;
  std::array<void*, 256> fences_{};
  size_t next_fence_ = 0;

  Transform transform_;
  Color color_;
  std::array<uint8_t, 4> color_bytes_{255, 255, 255, 255};
  double line_width_ = 1, point_size_ = 1;
  FontRef font_;
  Blend blend_ = Blend::alpha;
  bool premultiplied_ = false;
  CanvasRef canvas_;
  ShaderRef shader_;
  std::optional<Rect> scissor_;
  bool scissor_changed_ = false;  // since the last quad
  std::optional<std::pair<StencilAction, int>> stencil_write_;
  StencilTest stencil_test_;
};

}  // namespace platform
