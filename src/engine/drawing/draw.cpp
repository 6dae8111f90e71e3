/*
 * Wraps the graphics state in stacks, so that a canvas, scissor or shader can be set for a while
 * and the former one brought back, and builds helpers for pictures, tiles and text on top.
 * pushCanvas takes a given canvas or one from a pool sorted by size, and locks it against being
 * handed out again; popCanvas returns to the former target and normally unlocks it. Canvases that
 * no push used during a frame leave the pool at its end. Pushes and pops must pair up, innermost
 * first.
 */
#include "engine/drawing/draw.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "script/answered.hpp"
#include "script/trace.hpp"

using platform::Point;
using platform::Rect;
using script::Any;

namespace {

Font& currentFont() {
  if (Font* font = Graphics->getFont()) return *font;
  script::fail("no font is set: Graphics.setFont comes first");
}

// The rectangle between two corners, whichever way round they lie.
Rect between(Point a, Point b) {
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

// The two corners of the screen, in the current coordinates.
std::pair<Point, Point> screenCorners() {
  const platform::Transform back = Graphics->transform().inverse();
  return {back.map({0, 0}), back.map({SCREEN_WIDTH, SCREEN_HEIGHT})};
}

// What has to be drawn to cover the screen, in the current coordinates, which may be turned.
Rect visiblePart() {
  const auto [first, last] = boxAround(Graphics->transform().inverse(), SCREEN_WIDTH, SCREEN_HEIGHT);
  return between(first, last);
}

// Rather than by the engine, which has nothing to draw for an icon that a mod left out.
bool isDrawnByScript() {
  // Level 0 is the function that Lua is running right now. If a script called Draw.draw, it is
  // that very function; when native code called it, another one stands there, or none.
  lua_Debug call;
  if (!lua_getstack(script::L, 0, &call)) return false;
  lua_getinfo(script::L, "f", &call);
  return Any::pop() == Any::of(Draw)["draw"];
}

}  // namespace

void Draw::CanvasOptions::push() const {
  const Any options = Any::table();
  if (clear) options.set("clear", *clear);
  options.set("stencil", stencil);
  options.set("keep_transform", keep_transform);
  options.push();
}

// ── canvases ────────────────────────────────────────────────────────────────────────────────────────────────────────

platform::CanvasRef Draw::takeFromPool(double width, double height) {
  // The size must match exactly. Canvases in use are passed over, so two nested pushes of 64 by 64
  // leave two canvases under that size.
  std::vector<CanvasRef>& canvases = _canvases[{width, height}];
  for (const CanvasRef& canvas : canvases) {
    if (!_locked_canvas.contains(canvas)) return canvas;
  }
  return canvases.emplace_back(script::answered(Graphics->newCanvas(width, height), "newCanvas").canvas());
}

Canvas* Draw::pushCanvas_(Any a, Any b, Any c) {
  Canvas* canvas = a.object<Canvas>();
  // Other resources fail here, as they would otherwise be taken for the options.
  if (!canvas && a.object<Resource>()) script::fail("a canvas is needed to draw into, not " + a.kind());
  const bool pooled = !canvas;
  // The options come after whatever names the canvas: second after a canvas, third after a width
  // and a height, first if they stand alone.
  const Any options = canvas ? b : a.isNumber() ? c : a;
  const CanvasRef before = renderer().canvas();
  if (pooled) {
    // A missing size falls back to the screen's: pushCanvas(64) gives 64 by the screen's height.
    const double width = a.as<double>(SCREEN_WIDTH),
                 height = a.isNumber() ? b.as<double>(SCREEN_HEIGHT) : SCREEN_HEIGHT;
    canvas = objectOf(takeFromPool(width, height));
  }
  // Recorded before the target changes. The stencil test is swapped for an empty one here and goes
  // back in popCanvas.
  _canvas_stack.push_back({before, script::lineOfMod(), renderer().exchangeStencilTest()});
  _locked_canvas.insert(canvas->canvas());
  _used_canvas.insert(canvas->canvas());
  setCanvas(canvas, options);

  const Any clear = options ? options["clear"] : Any(), keep_transform = options ? options["keep_transform"] : Any();
  // popCanvas undoes this push, which is why it happens even if the transform is kept.
  Graphics->push();
  if (!keep_transform) Graphics->origin();
  // An explicit `clear` decides; without one, a pooled canvas is cleared, since it may hold an
  // older picture, and a given one keeps its content.
  if (clear || (clear.absent() && pooled)) {
    const std::optional<Rect> scissor = renderer().scissor();
    // A scissor would limit the clearing to its rectangle.
    renderer().setScissor({});  // all of it
    Graphics->clear();
    renderer().setScissor(scissor);
  }
  return canvas;
}

Canvas* Draw::popCanvas_(bool keep) {
  // Comes before the switch below, while the renderer still points at the canvas being closed.
  // With `keep` the lock stays until unlockCanvas or until other locks are restored.
  if (const CanvasRef& canvas = renderer().canvas(); canvas && !keep) _locked_canvas.erase(canvas);
  CanvasRef before;
  if (!_canvas_stack.empty()) {
    before = _canvas_stack.back().before;
    renderer().exchangeStencilTest(_canvas_stack.back().stencil_test);
    _canvas_stack.pop_back();
  }
  Graphics->pop();
  setCanvas(objectOf(before));
  return objectOf(before);
}

void Draw::closeCanvases(size_t open) {
  for (; _canvas_stack.size() > open; _canvas_stack.pop_back()) {
    // The renderer's target belongs to the top entry, so it is unlocked before stepping back to
    // the one recorded in that entry.
    _locked_canvas.erase(renderer().canvas());
    renderer().setCanvas(_canvas_stack.back().before);
    renderer().exchangeStencilTest(_canvas_stack.back().stencil_test);
  }
}

void Draw::closeAll() {
  // The oldest copy holds the locks from before the first pushCanvasLocks. It is restored before
  // the canvases are closed, or it would bring back locks of canvases that were just closed.
  if (!_locked_canvas_stack.empty()) _locked_canvas = std::move(_locked_canvas_stack.front());
  _locked_canvas_stack.clear();
  closeCanvases(0);
}

void Draw::expectCanvases(size_t open) {
  if (_canvas_stack.size() < open) script::fail("Draw.popCanvas was called more often than Draw.pushCanvas");
  // Names the innermost push left open: with 1 expected and 3 on the stack, the line of the third.
  if (_canvas_stack.size() > open)
    script::failInLine(_canvas_stack.back().line, "this Draw.pushCanvas has no Draw.popCanvas after it");
}

// A canvas gets its stencil when something is first drawn with one: `stencil` in the options has nothing to do.
void Draw::setCanvas_(Canvas* canvas, Any) { Graphics->setCanvas(canvas); }

void Draw::unlockCanvas_(Canvas* canvas) {
  if (canvas) _locked_canvas.erase(canvas->canvas());
}

// Copies the whole set. popCanvasLocks puts it back as it was, so locks added in between are gone
// and those removed in between return.
void Draw::pushCanvasLocks_() { _locked_canvas_stack.push_back(_locked_canvas); }

void Draw::popCanvasLocks_() {
  if (_locked_canvas_stack.empty()) script::fail("Draw.popCanvasLocks without a pushCanvasLocks before it");
  _locked_canvas = std::move(_locked_canvas_stack.back());
  _locked_canvas_stack.pop_back();
}

void Draw::_clearUnusedCanvases_() {
  for (auto& [size, canvases] : _canvases) {
    // Use alone counts: a lock doesn't hold a canvas in the pool. This has to run before
    // _used_canvas is emptied, or every canvas would go.
    std::erase_if(canvases, [this](const CanvasRef& canvas) { return !_used_canvas.contains(canvas); });
  }
  std::erase_if(_canvases, [](const auto& entry) { return entry.second.empty(); });
  _used_canvas.clear();
  // The sets hold weak references, so a lock doesn't keep its canvas alive, and the entry of a
  // canvas that is gone is swept out here.
  std::erase_if(_locked_canvas, [](const auto& canvas) { return canvas.expired(); });
}

void Draw::_clearStacks_() {
  _canvases.clear();
  _used_canvas.clear();
  _locked_canvas.clear();
  _canvas_stack.clear();
  _scissor_stack.clear();
  _shader_stack.clear();
}

Canvas* Draw::captureObject_(Any object, std::optional<std::string> mode, bool no_children, Number across,
                             Number down) {
  const double pad_x = across.value_or(0), pad_y = down.value_or(0);
  if (mode && mode != "none") script::fail("No draw mode: " + *mode);
  pushScissor();
  Graphics->setScissor();  // it belongs to the screen
  const auto width = object["width"].to<double>("the object's width");
  const auto height = object["height"].to<double>("the object's height");
  // The padding is added on both sides: an object 100 wide with pad_x 10 gets a canvas 120 wide,
  // and the translation below starts it at 10.
  Canvas* canvas = pushCanvas(width + 2 * pad_x, height + 2 * pad_y);
  Graphics->translate(pad_x, pad_y);
  // Counted after the push above, so that only canvases left open or closed too often by drawSelf
  // are reported.
  const size_t open = openCanvases();
  script::invoke(object, "drawSelf", no_children, true);
  expectCanvases(open);
  // Stays locked, since the caller still has to draw it; unlockCanvas gives it back to the pool.
  popCanvas(true);
  popScissor();
  return canvas;
}

// ── scissors ────────────────────────────────────────────────────────────────────────────────────────────────────────

void Draw::pushScissor_() { _scissor_stack.push_back(renderer().scissor()); }

void Draw::popScissor_() {
  if (_scissor_stack.empty()) script::fail("Draw.popScissor without a pushScissor before it");
  renderer().setScissor(_scissor_stack.back());
  _scissor_stack.pop_back();
}

void Draw::scissor_(double x, double y, double width, double height) { scissorPoints(x, y, x + width, y + height); }

void Draw::scissorPoints_(Number x1, Number y1, Number x2, Number y2) {
  // A coordinate left out means the screen's own edge there, so scissorPoints(10) cuts off only
  // what lies left of 10.
  const auto [first, last] = screenCorners();
  const auto onScreen = [](double x, double y) {
    const Point point = Graphics->transform().map({x, y});
    // Clamped after mapping: moved right by 50, an x of -80 becomes -30 on the screen and then 0.
    return Point{std::clamp(point.x, 0., *SCREEN_WIDTH), std::clamp(point.y, 0., *SCREEN_HEIGHT)};
  };
  const Rect area =
      between(onScreen(x1.value_or(first.x), y1.value_or(first.y)), onScreen(x2.value_or(last.x), y2.value_or(last.y)));
  // Intersects with the scissor already set, so a nested one can't show more than the one around
  // it.
  Graphics->intersectScissor(area.x, area.y, area.width, area.height);
}

Draw::Four Draw::getScissor_() {
  const Rect window{0, 0, double(Graphics->getWidth()), double(Graphics->getHeight())};
  const Rect area = renderer().scissor().value_or(window);
  // The scissor is held in screen coordinates and goes back through the inverse transform: at a
  // scale of 2, one at 20 that is 100 wide is answered as 10 and 50.
  const platform::Transform back = Graphics->transform().inverse();
  const Point first = back.map({area.x, area.y}), last = back.map({area.x + area.width, area.y + area.height});
  return {first.x, first.y, last.x - first.x, last.y - first.y};
}

// ── shaders ─────────────────────────────────────────────────────────────────────────────────────────────────────────

Shader* Draw::pushShader_(Any given, Any inputs) {
  const Any found = given.isText() ? Any::of(Vantora)["Shaders"][given] : given;
  Shader* shader = found.object<Shader>();
  if (!shader) {
    script::fail(given.isText() ? "there is no built-in shader \"" + *given.as<std::string>() + '"'
                                : "a shader or the name of a built-in one is needed, not " + given.kind());
  }
  if (!inputs.isTable()) script::fail("a shader's inputs are needed, as a table: {} sends none");
  // Inputs are sent before anything is pushed, so a function among them that fails leaves the
  // stack and the current shader as they were. Functions are called anew at each push.
  inputs.each([shader](const Any& name, const Any& value) {
    shader->send(name.as<std::string>(""), script::Rest{value.isFunction() ? value.call<Any>() : value});
  });
  _shader_stack.push_back(renderer().shader());
  Graphics->setShader(shader);
  return shader;
}

void Draw::popShader_() {
  platform::ShaderRef before;
  // With nothing on the stack, `before` stays empty and drawing goes on without a shader.
  if (!_shader_stack.empty()) {
    before = std::move(_shader_stack.back());
    _shader_stack.pop_back();
  }
  renderer().setShader(before);
}

// ── drawing ─────────────────────────────────────────────────────────────────────────────────────────────────────────

void Draw::setColor_(Any r, Number g, Number b, Number a) {
  if (!r.isTable()) return Graphics->setColor(r, g, b, a);
  // Called with a colon, the service itself arrives as r, and the numbers move one place on.
  if (b && r == Any::of(::Draw)) warnOnce("Draw:setColor draws in white: write Draw.setColor, with a dot");
  // The separate alpha multiplies the list's own: {1, 1, 1, 0.5} with 0.5 gives 0.25.
  Graphics->setColor(r.get(1, 1.), r.get(2, 1.), r.get(3, 1.), r.get(4, 1.) * g.value_or(1));
}

void Draw::draw_(Resource* what, Spot a, Spot b, Number c, Number d, Number e, Number f, Number g, Number h, Number i,
                 Number j) {
  if (!what && isDrawnByScript())
    warnOnce("Draw.draw gets nil, and draws nothing. Assets.getTexture answers nil if no picture has that name");
  Graphics->draw(what, a, b, c, d, e, f, g, h, i, j);
}

void Draw::drawCanvas_(Resource* what, Spot a, Spot b, Number c, Number d, Number e, Number f, Number g, Number h,
                       Number i, Number j) {
  // Colours on a canvas were already multiplied by their alpha when drawn there: white at half
  // alpha lies there as 0.5, and multiplying again would darken it to 0.25. The destructor
  // restores the mode even if the draw throws.
  const struct Premultiplied {  // colours as they lie on the canvas
    platform::Blend blend = renderer().blend();
    bool before = renderer().premultiplied();
    Premultiplied() { renderer().setBlend(blend, true); }
    ~Premultiplied() { renderer().setBlend(blend, before); }
  } mode;
  draw(what, a, b, c, d, e, f, g, h, i, j);
}

void Draw::drawPart_(Texture* texture, Number x, Number y, double cx, double cy, double cw, double ch, Number r,
                     Number sx, Number sy, Number ox, Number oy, Number kx, Number ky) {
  if (!texture) return;
  Quad* quad = Assets->getQuad(cx, cy, cw, ch, texture->getWidth(), texture->getHeight());
  draw(texture, quad, x, y, r, sx, sy, ox, oy, kx, ky);
}

void Draw::drawCanvasPart_(Texture* canvas, Number x, Number y, double cx, double cy, double cw, double ch, Number r,
                           Number sx, Number sy, Number ox, Number oy, Number kx, Number ky) {
  if (!canvas) return;
  Quad* quad = Assets->getQuad(cx, cy, cw, ch, canvas->getWidth(), canvas->getHeight());
  drawCanvas(canvas, quad, x, y, r, sx, sy, ox, oy, kx, ky);
}

void Draw::drawWrapped_(Texture* texture, bool wrap_x, bool wrap_y, Number x, Number y, Number r, Number sx, Number sy,
                        Number ox, Number oy, Number kx, Number ky) {
  if (!texture || (!wrap_x && !wrap_y)) return;
  const SavedTransform saved;
  // Without an x, the tiles follow the current transform alone, and y and the other placing values
  // are not used.
  if (x) {
    const platform::Transform place = placed(*x, y.value_or(0), {r, sx, sy.value_or(1), ox, oy, kx, ky});
    Graphics->setTransform(Graphics->transform() * place);
  }
  // The tiles are worked out only now, because tiles() reads the transform set above to find what
  // is visible.
  for (const platform::Point& place : tiles(*texture, wrap_x, wrap_y)) draw(texture, place.x, place.y);
}

std::vector<platform::Point> Draw::tiles(Texture& texture, bool wrap_x, bool wrap_y) {
  const Rect visible = visiblePart();
  const double width = texture.getWidth(), height = texture.getHeight();
  // Starts at the last tile edge at or before the visible part: if that runs from -30 to 290 and
  // tiles are 100 wide, left is -100 and 4 columns reach 300. A side that doesn't wrap has one
  // tile at 0.
  const double left = wrap_x ? std::floor(visible.x / width) * width : 0;
  const double top = wrap_y ? std::floor(visible.y / height) * height : 0;
  const double columns = wrap_x ? std::ceil((visible.x + visible.width - left) / width) : 1;
  const double rows = wrap_y ? std::ceil((visible.y + visible.height - top) / height) : 1;
  std::vector<platform::Point> places;
  // The negation also catches NaN, as from a size of 0, and the limit of a million stops a tiny
  // scale from asking for endless tiles.
  if (!(rows > 0 && columns * rows < 1e6)) return places;  // squeezed flat
  for (int column = 0; column < columns; column++)
    for (int row = 0; row < rows; row++) places.push_back({left + column * width, top + row * height});
  return places;
}

void Draw::rectangle_(std::string type, double x, double y, double width, double height) {
  if (type == "fill" || type == "line") return Graphics->rectangle(type, x, y, width, height);
  if (type != "stripes") return;
  pushScissor();
  scissor(x, y, width, height);
  // Each line joins (0, n) and (n, 0), so a point lies on the one where n is x + y. On a screen of
  // 320 by 240 the far corner needs 560, and the end is 640. The scissor trims the lines to the
  // rectangle.
  const double end = 2 * std::max(*SCREEN_WIDTH, *SCREEN_HEIGHT);
  for (double n = 0; n <= end; n += 8) Graphics->line(script::Rest{0, n, n, 0});
  popScissor();
}

void Draw::printShadow_(Words text, Number x, Number y, Number offset, std::optional<std::string> align, Number limit) {
  const double left = x.value_or(0), top = y.value_or(0), shift = offset.value_or(2);
  // Read before the shadow sets black; the text on top then uses it, and it stays set afterwards.
  const Color color = Graphics->getColor();
  // The text's own width as the limit leaves it room to stay unwrapped.
  if (!limit) limit = currentFont().getWidth(text.plain());
  setColor(0, 0, 0);
  Graphics->printf(text, left + shift, top + shift, limit, align);
  setColor(color);
  Graphics->printf(text, left, top, limit, align);
}

void Draw::printAlign_(Words text, double x, double y, Any align, Number r, Number sx, Number sy, Number ox, Number oy,
                       Number kx, Number ky) {
  Font& font = currentFont();
  const Any name = align.isTable() ? align["align"] : align;
  const double line_height = font.getHeight() + (align.isTable() ? align.get("line_offset", 0.) : 0);
  const double share = name == Any("right") ? 1 : name == Any("center") ? 0.5 : 0;
  const std::string plain = text.plain();
  for (size_t at = 0; at < plain.size();) {
    // Without another line break, find answers npos, which min turns into the end of the text.
    const size_t end = std::min(plain.find('\n', at), plain.size());
    // Empty lines are passed over and take no height: in "a\n\nb", b stands directly below a.
    if (end > at) {
      const std::string line = plain.substr(at, end - at);
      Graphics->print(line, x - font.getWidth(line) * share * sx.value_or(1), y, r, sx, sy, ox, oy, kx, ky);
      y += line_height * sy.value_or(1);
    }
    at = end + 1;
  }
}

SCRIPT_CLASS(Draw) {}
