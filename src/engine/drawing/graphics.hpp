// The renderer as scripts and the engine's own drawing use it: Graphics.rectangle("fill", x, y, width, height).
// docs/scripting.md lists its functions for authors.
//
// It keeps the current transform and the stack of saved ones. Scripts may hold the current transform itself and change
// it in place; what is drawn follows once they hand it back with replaceTransform.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/drawing/transform.hpp"
#include "platform/graphics.hpp"
#include "utils/colors.hpp"

// It calls no script. Elsewhere, Draw and Graphics are the ones to take: mods can hook them.
inline platform::Graphics& renderer() { return platform::Graphics::current(); }

// A picture that is drawn into. It holds premultiplied colour: Draw.drawCanvas shows it as it is.
class Canvas : public Texture {
  SCRIPT_MEMBERS(Canvas)

 public:
  METHOD(getData) PictureData* getData_();  // its pixels as they are now
  void release();                           // gives its memory back at once; it can't be drawn any more
  platform::CanvasRef canvas() { return std::static_pointer_cast<platform::Canvas>(get()); }
};

// The object by which scripts know a canvas; none for the window.
Canvas* objectOf(const platform::CanvasRef& canvas);

// A text, a number, or a list in which colours and texts alternate.
struct Words {
  platform::TextRuns runs;

  Words() = default;
  Words(std::string text) : runs{{std::move(text), {}}} {}
  Words(const char* text) : Words(std::string(text)) {}
  std::string plain() const;
  void push() const;
};
template <>
struct script::Convert<Words> {
  static bool is(int index) { return lua_isstring(L, index) || lua_istable(L, index); }
  static Words get(int index);
  static std::string kind() { return "a text"; }
};

// Where something is drawn. An argument that is a number, or a quad or a transform in its place.
struct Spot {
  std::optional<double> number;
  Quad* quad = nullptr;
  Transform* transform = nullptr;

  Spot() = default;
  Spot(double value) : number(value) {}
  Spot(std::optional<double> value) : number(value) {}
  Spot(Quad* value) : quad(value) {}
  Spot(Transform* value) : transform(value) {}
  void push() const;
};
template <>
struct script::Convert<Spot> {
  static bool is(int index);
  static Spot get(int index);
  static std::string kind() { return "a number, a quad or a transform"; }
};

class Graphics : public script::Instance {
  SCRIPT_MEMBERS(Graphics)

 public:
  using Whole = std::optional<int>;
  using Pair = std::tuple<double, double>;
  static constexpr bool service = true;

  // --- the transform

  METHOD(push) void push_();
  METHOD(pop) void pop_();
  METHOD(origin) void origin_();
  METHOD(translate) void translate_(double x, double y);
  METHOD(rotate) void rotate_(double angle);
  METHOD(scale) void scale_(double sx, Number sy = {});
  METHOD(shear) void shear_(double kx, double ky);
  METHOD(applyTransform) void applyTransform_(Transform& step);
  METHOD(replaceTransform) void replaceTransform_(Transform& transform);  // no copy
  METHOD(getTransform) Transform* getTransform_();                        // a copy
  METHOD(getTransformRef) Transform* getTransformRef_();                  // the current one itself
  METHOD(transformPoint) Pair transformPoint_(double x, double y);
  METHOD(inverseTransformPoint) Pair inverseTransformPoint_(double x, double y);
  METHOD(reset) void reset_();  // no saved transforms, no scissor

  // For native code, without an object for scripts.
  const platform::Transform& transform() const { return levels_.back().get(); }
  void setTransform(const platform::Transform& transform);

  // --- shapes; `mode` is "fill" or "line"

  METHOD(rectangle)
  void rectangle_(std::string mode, double x, double y, double width, double height, Number rx = {}, Number ry = {},
                  Whole segments = {});
  METHOD(circle) void circle_(std::string mode, double x, double y, double radius, Whole segments = {});
  METHOD(ellipse) void ellipse_(std::string mode, double x, double y, double rx, double ry, Whole segments = {});
  METHOD(arc) void arc_(std::string mode, script::Rest arguments);  // (["pie",] x, y, radius, from, to, segments)
  METHOD(polygon) void polygon_(std::string mode, script::Rest points);
  METHOD(line) void line_(script::Rest points);
  METHOD(points) void points_(script::Rest points);
  METHOD(triangulate) std::vector<std::vector<double>> triangulate_(script::Rest points);

  // --- pictures and text

  // (texture, x, y, r, sx, sy, ox, oy, kx, ky), with a quad after the texture, or a transform in place of the numbers.
  METHOD(draw)
  void draw_(Resource* what, Spot a = {}, Spot b = {}, Number c = {}, Number d = {}, Number e = {}, Number f = {},
             Number g = {}, Number h = {}, Number i = {}, Number j = {});
  METHOD(print)
  void print_(Words text, Spot x = {}, Number y = {}, Number r = {}, Number sx = {}, Number sy = {}, Number ox = {},
              Number oy = {}, Number kx = {}, Number ky = {});
  METHOD(printf)
  void printf_(Words text, double x, double y, Number limit = {}, std::optional<std::string> align = {}, Number r = {},
               Number sx = {}, Number sy = {}, Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});
  METHOD(printfOutline)
  void printfOutline_(Words text, double x, double y, Number outline = {}, Number limit = {},
                      std::optional<std::string> align = {}, Number r = {}, Number sx = {}, Number sy = {},
                      Number ox = {}, Number oy = {}, Number kx = {}, Number ky = {});

  // --- what the next drawing uses

  METHOD(setColor) void setColor_(Any r = {}, Number g = {}, Number b = {}, Number a = {});  // or a list
  void setColor(Color color) { setColor(color.r, color.g, color.b, color.a); }
  METHOD(getColor) Color getColor_();
  METHOD(setLineWidth) void setLineWidth_(double width);
  METHOD(getLineWidth) double getLineWidth_();
  METHOD(setPointSize) void setPointSize_(double size);
  METHOD(getPointSize) double getPointSize_();
  METHOD(setFont) void setFont_(Font& font);
  METHOD(getFont) Font* getFont_();
  METHOD(setBlendMode) void setBlendMode_(std::string mode, std::optional<std::string> alpha_mode = {});
  METHOD(getBlendMode) std::tuple<std::string, std::string> getBlendMode_();
  METHOD(setCanvas) void setCanvas_(Canvas* canvas = nullptr);
  METHOD(getCanvas) Canvas* getCanvas_();
  METHOD(setShader) void setShader_(Shader* shader = nullptr);
  METHOD(getShader) Shader* getShader_();
  METHOD(setScissor) void setScissor_(Number x = {}, Number y = {}, Number width = {}, Number height = {});
  METHOD(intersectScissor) void intersectScissor_(double x, double y, double width, double height);
  METHOD(getScissor) script::Rest getScissor_();

  METHOD(stencil)
  void stencil_(Any draw, std::optional<std::string> action = {}, Whole value = {}, bool keep_values = false);
  METHOD(setStencilTest) void setStencilTest_(std::optional<std::string> compare = {}, Whole value = {});
  METHOD(clear) void clear_(Any r = {}, Number g = {}, Number b = {}, Number a = {});

  METHOD(getWidth) int getWidth_();  // of the window, in pixels
  METHOD(getHeight) int getHeight_();
  METHOD(getDimensions) std::tuple<int, int> getDimensions_();

  // --- new things

  METHOD(newCanvas) Canvas* newCanvas_(Number width = {}, Number height = {});  // the size of the screen
  METHOD(newShader) Shader* newShader_(std::string source);
  METHOD(newQuad) Quad* newQuad_(double x, double y, double width, double height, Any texture, Number sh = {});

 private:
  friend class SavedTransform;
  struct Level {
    platform::Transform value;
    Transform* shared = nullptr;  // scripts hold it: then the transform lives there
    const platform::Transform& get() const { return shared ? shared->value : value; }
    platform::Transform& get() { return shared ? shared->value : value; }
  };
  void share(Transform& transform);
  void mirror();

  std::vector<Level> levels_{1};  // the current one last
  script::Value held_{this};      // the shared ones by level, for the collector
};
SERVICE(Graphics)

// Puts the transform back at the end of a block, also when an error leaves it.
class SavedTransform {
 public:
  SavedTransform() : depth_(Graphics->levels_.size()) { Graphics->push(); }
  ~SavedTransform();
  SavedTransform(const SavedTransform&) = delete;

 private:
  size_t depth_;
};

// Draws into the stencil, which is cleared first, until the block ends, also when an error ends it.
class StencilWriting {
 public:
  explicit StencilWriting(platform::StencilAction action = platform::StencilAction::replace, int value = 1,
                          bool keep_values = false) {
    if (!keep_values) renderer().clearStencil();
    renderer().beginStencil(action, value);
  }
  ~StencilWriting() { renderer().endStencil(); }
  StencilWriting(const StencilWriting&) = delete;
};

// Lines have this width until the block ends.
class LineWidth {
 public:
  explicit LineWidth(double width) : before_(renderer().lineWidth()) { Graphics->setLineWidth(width); }
  ~LineWidth() { renderer().setLineWidth(before_); }
  LineWidth(const LineWidth&) = delete;

 private:
  double before_;
};
