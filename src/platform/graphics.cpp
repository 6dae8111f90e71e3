/*
 * Gathers pictures, glyphs and shapes as quads in one batch and gives them to OpenGL together.
 * Draw calls end in quad(), which sorts them into ranges of one texture or atlas page and one
 * scissor. Colour and transform are written into the corners, so changing them leaves the batch
 * alone; a change of blending, canvas, shader or stencil calls flush() first, since waiting quads
 * belong to the old state. flush() has apply() set that state, then draws range by range. For
 * canvases it also notes the area used, which lets clear() and draw() skip the rest.
 */
#include "platform/graphics.hpp"

#include <SDL_stdinc.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <initializer_list>
#include <limits>
#include <numbers>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "platform/atlas.hpp"
#include "platform/cover.hpp"
#include "platform/gl.hpp"

namespace platform {

// The index buffer is built for this many, so quad() flushes when the batch reaches it. That makes
// 131072 corners, too many for 16-bit indices.
static constexpr size_t batch_quads = 32768;

// A line at whole coordinates, one pixel wide, touches two rows of pixel centres and covers none.
// This little more to the right and down gives it to the row and column that it was drawn at.
static constexpr double line_nudge = 1. / 16;

// Multiplying serves shapes too: they read a white pixel, which leaves their colour as it is.
static constexpr char plain_source[] = "vec4 pixel(vec2 uv, vec4 color) { return texture(picture, uv) * color; }";

static bool isDriver(std::initializer_list<std::string_view> names) {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return std::ranges::any_of(names, [&](std::string_view name) { return renderer.find(name) != renderer.npos; });
}

// Asks the driver for its name at once, so the window's GL context must already be current.
Graphics::Graphics(Window& window) : window_(window) {
  current_ = this;
  in_software_ = isDriver({"llvmpipe", "softpipe", "SwiftShader", "Software"});
  const char* threads = SDL_getenv("LP_NUM_THREADS");
  // LP_NUM_THREADS=0 makes llvmpipe draw without threads of its own; then no fences are held.
  holds_fences_ = isDriver({"llvmpipe"}) && !(threads && std::string_view(threads) == "0");
  Context::begin();
  glGenVertexArrays(1, &arrays_);
  glBindVertexArray(arrays_);

  // The batch never outgrows this, so adding a quad doesn't move those before it.
  batch_.reserve(batch_quads);
  std::vector<uint32_t> corners;
  for (uint32_t quad = 0; quad < batch_quads; quad++) {
    // Two triangles that share the diagonal from corner 0 to corner 2. Quad 2 has corners 8 to 11
    // and gets 8, 9, 10, 8, 10, 11.
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(quad * 4 + corner);
  }
  glGenBuffers(1, &indices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * sizeof corners[0], corners.data(), GL_STATIC_DRAW);

  glGenBuffers(1, &vertices_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, x)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, u)));
  // Normalized: bytes from 0 to 255 reach the shader as 0 to 1.
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
  for (int attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);

  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  plain_ = std::make_unique<Shader>("plain", plain_source);
  Pixels white(1, 1);
  white.set(0, 0, {1, 1, 1, 1});
  // What shapes read under a custom shader; without one they use the atlas page below.
  white_ = std::make_shared<Image>(white);
  page_ = AtlasPage::newest();
}

Graphics::~Graphics() {
  for (void* fence : fences_) glDeleteSync(GLsync(fence));
  AtlasPage::forget();
  Context::end();
  current_ = nullptr;
}

Graphics& Graphics::current() {
  if (!current_) throw std::runtime_error("There is no window to draw in");
  return *current_;
}

// The size of the current target. Scissor, viewport and view are worked out from it, so it changes
// with setCanvas().
int Graphics::width() const { return canvas_ ? canvas_->width() : window_.width(); }

int Graphics::height() const { return canvas_ ? canvas_->height() : window_.height(); }

// ── state ───────────────────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::setColor(Color color) {
  color_ = color;
  color_bytes_ = bytes(color);
}

// Setting what is already set returns early and keeps the batch growing. Otherwise the flush must
// come before the assignment, since apply() reads these fields.
void Graphics::setBlend(Blend blend, bool premultiplied) {
  if (blend == blend_ && premultiplied == premultiplied_) return;
  flush();
  blend_ = blend;
  premultiplied_ = premultiplied;
}

void Graphics::setCanvas(CanvasRef canvas) {
  if (canvas == canvas_) return;
  flush();
  canvas_ = std::move(canvas);
}

void Graphics::setShader(ShaderRef shader) {
  if (shader == shader_) return;
  flush();
  shader_ = std::move(shader);
}

// Needs no flush: the flag makes quad() start a new range with the new scissor. It adds up until
// then, so setting a scissor and taking it back costs at most one extra range.
void Graphics::setScissor(std::optional<Rect> pixels) {
  scissor_changed_ |= pixels != scissor_;
  scissor_ = pixels;
}

// Until endStencil(), drawing changes the stencil and no colours, and a stencil test that is set
// has no effect.
void Graphics::beginStencil(StencilAction action, int value) {
  flush();
  stencil_write_ = {action, value};
}

void Graphics::endStencil() {
  flush();
  stencil_write_.reset();
}

void Graphics::setStencilTest(Compare compare, int value) { exchangeStencilTest({{compare, value}}); }
void Graphics::setStencilTest() { exchangeStencilTest(); }

// Hands back the old test so that a caller can restore it later.
Graphics::StencilTest Graphics::exchangeStencilTest(StencilTest next) {
  if (next != stencil_test_) flush();
  return std::exchange(stencil_test_, next);
}

// ── the batch ───────────────────────────────────────────────────────────────────────────────────────────────────────

// For premultiplied colours. For others, colours that count once count by their alpha instead.
struct BlendRule {
  // The last two weigh alpha apart from colour: with GL_ZERO and GL_ONE, adding light leaves the
  // target's opacity alone.
  int equation, source, target, source_alpha, target_alpha;
};
// Indexed by Blend, so the order must match the enum. For alpha, half-transparent red is (0.5, 0,
// 0, 0.5) when premultiplied; over white it gives 0.5 + 0.5 = 1 for red and 0 + 0.5 for green and
// blue. GL_MIN and GL_MAX ignore the factors.
static constexpr BlendRule blend_rules[] = {
    {GL_FUNC_ADD, GL_ONE, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA},              // alpha
    {GL_FUNC_ADD, GL_ONE, GL_ONE, GL_ZERO, GL_ONE},                                             // add
    {GL_FUNC_REVERSE_SUBTRACT, GL_ONE, GL_ONE, GL_ZERO, GL_ONE},                                // subtract
    {GL_FUNC_ADD, GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_DST_ALPHA, GL_ONE_MINUS_SRC_ALPHA},  // multiply
    {GL_FUNC_ADD, GL_ONE, GL_ONE_MINUS_SRC_COLOR, GL_ONE, GL_ONE_MINUS_SRC_ALPHA},              // screen
    {GL_MAX, GL_ONE, GL_ONE, GL_ONE, GL_ONE},                                                   // lighten
    {GL_MIN, GL_ONE, GL_ONE, GL_ONE, GL_ONE},                                                   // darken
    {GL_FUNC_ADD, GL_ONE, GL_ZERO, GL_ONE, GL_ZERO},                                            // replace
    {GL_FUNC_ADD, GL_ONE, GL_ZERO, GL_ONE, GL_ZERO},                                            // none
};

// GL asks whether the value is `compare` than the stencil, callers whether the stencil is than the value.
static constexpr int comparisons[] = {GL_EQUAL, GL_NOTEQUAL, GL_GREATER, GL_GEQUAL,
                                      GL_LESS,  GL_LEQUAL,   GL_ALWAYS,  GL_NEVER};
// Indexed by StencilAction, so the order must match that enum.
static constexpr int stencil_actions[] = {GL_REPLACE, GL_INCR, GL_DECR, GL_INCR_WRAP, GL_DECR_WRAP, GL_INVERT};

static void toggle(int capability, bool on) { on ? glEnable(capability) : glDisable(capability); }

// Limits before converting, as a double too large for an int has no defined result. With end 800,
// -3.2 gives 0, 12.7 gives 12 and 900 gives 800; NaN gives 0.
static int pixel(double place, int end) { return int(std::min(std::max(0., std::floor(place)), double(end))); }

// The scissor in whole pixels of the target, right and bottom excluded: x 10.5 and width 20 give
// 10 to 30. A negative width can put right before left, which applyScissor() turns into an empty
// area.
Area Graphics::reach() const {
  const int width = this->width(), height = this->height();
  if (!scissor_) return {0, 0, width, height};
  return {pixel(scissor_->x, width), pixel(scissor_->y, height), pixel(scissor_->x + scissor_->width, width),
          pixel(scissor_->y + scissor_->height, height)};
}

void Graphics::applyScissor(const Area& part) {
  const int height = this->height();
  toggle(GL_SCISSOR_TEST, part != Area{0, 0, width(), height});
  // GL counts rows from the bottom of the window. At height 600, an area from 100 to 150 starts at
  // row 450. Canvases hold their top row first and need no turning.
  glScissor(part.left, canvas_ ? part.top : height - part.bottom, std::max(0, part.right - part.left),
            std::max(0, part.bottom - part.top));
}

// Every change of the canvas goes through here: it's when the driver begins to fill what was drawn.
void Graphics::bind(unsigned frame) {
  GLint bound = 0;
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  // Binding the same target again makes no fence.
  if (unsigned(bound) != frame) holdFence();
}

// Goes round the places in fences_: the oldest fence is deleted for the new one, so their number
// stays bounded.
void Graphics::holdFence() {
  if (!holds_fences_) return;
  void*& fence = fences_[next_fence_++ % fences_.size()];
  glDeleteSync(GLsync(fence));
  fence = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
}

// Sets everything anew each time: nothing can be out of step, and the driver drops what hasn't changed.
void Graphics::apply() {
  // A canvas gets its stencil buffer when one is first needed, and before it is bound for drawing.
  if (canvas_ && (stencil_write_ || stencil_test_)) canvas_->addStencil();
  const int width = this->width(), height = this->height();
  bind(canvas_ ? canvas_->frame_ : 0);
  glViewport(0, 0, width, height);
  applyScissor(reach());

  toggle(GL_STENCIL_TEST, stencil_write_ || stencil_test_);
  glStencilMask(0xff);
  if (stencil_write_) {
    // The value is what GL_REPLACE stores; the other actions work on what the stencil holds
    // already.
    glStencilFunc(GL_ALWAYS, stencil_write_->second, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, stencil_actions[int(stencil_write_->first)]);
  } else if (stencil_test_) {
    glStencilFunc(comparisons[int(stencil_test_->first)], stencil_test_->second, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  }
  const bool visible = !stencil_write_;
  glColorMask(visible, visible, visible, visible);

  const BlendRule& rule = blend_rules[int(blend_)];
  // Colours that aren't premultiplied are multiplied by their alpha here, where the rule takes the
  // source whole. Opaque-looking red (1, 0, 0) with alpha 0.5 then adds 0.5, just as its
  // premultiplied form would. The factor for alpha itself stays, or 0.5 would count as 0.25.
  const bool by_alpha = !premultiplied_ && rule.source == GL_ONE && blend_ != Blend::none;
  toggle(GL_BLEND, blend_ != Blend::none);
  glBlendEquation(rule.equation);
  glBlendFuncSeparate(by_alpha ? GL_SRC_ALPHA : rule.source, rule.target, rule.source_alpha, rule.target_alpha);

  const Shader& shader = shader_ ? *shader_ : *plain_;
  glUseProgram(shader.program_);
  // Canvases keep their first row at the top; the window shows its first row at the bottom.
  if (canvas_) glUniform4f(shader.view_, 2.f / width, 2.f / height, -1, -1);
  // Scale and offset from pixels to GL's range of -1 to 1. In a window 600 high, y 0 becomes 1 and
  // y 600 becomes -1; on a canvas y 0 becomes -1.
  if (!canvas_) glUniform4f(shader.view_, 2.f / width, -2.f / height, -1, 1);
  for (const auto& [name, input] : shader.inputs_) {
    if (!input.texture) continue;
    glActiveTexture(GL_TEXTURE0 + input.unit);
    glBindTexture(GL_TEXTURE_2D, input.texture->id_);
  }
  // flush() binds the texture of each range to the active unit, so it must be unit 0 again.
  glActiveTexture(GL_TEXTURE0);
}

// The order matters: apply() reads the state that the quads were gathered under, and hidden quads
// must go before the upload, since that changes both the batch and the ranges.
void Graphics::flush() {
  if (batch_.empty()) return;
  apply();
  if (in_software_) leaveOutWhatIsHidden();
  glBindVertexArray(arrays_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, batch_.size() * sizeof(Corners), batch_.data(), GL_STREAM_DRAW);
  for (const Range& range : ranges_) {
    // Happens when all quads of a range turned out to be hidden.
    if (range.first == range.end) continue;
    noteWhatIsDrawn(range);
    // Each range has the scissor of its own time; apply() set the latest one.
    applyScissor(range.reach);
    glBindTexture(GL_TEXTURE_2D, range.page ? range.page->id() : range.texture->id_);
    // An offset in bytes: six indices of four bytes for each quad, so quad 10 starts at 240.
    const auto start = reinterpret_cast<const void*>(range.first * 6 * sizeof(uint32_t));
    glDrawElements(GL_TRIANGLES, int(range.end - range.first) * 6, GL_UNSIGNED_INT, start);
  }
  ranges_.clear();
  batch_.clear();
}

// Goes through the batch from the topmost quad down and keeps what Cover leaves of each. This
// holds for plain alpha blending only: other blends, shaders and stencil writes may need what lies
// beneath. A stencil test doesn't matter, as it passes or fails alike for all quads at a pixel.
void Graphics::leaveOutWhatIsHidden() {
  const Area all{0, 0, width(), height()};
  if (shader_ || blend_ != Blend::alpha || stencil_write_ || !Cover::pays(batch_, all)) return;
  Cover cover(all.right, all.bottom, batch_quads - batch_.size());
  for (auto range = ranges_.rbegin(); range != ranges_.rend(); ++range) {
    const size_t above = cover.kept().size();
    for (size_t i = range->end; i-- > range->first;)
      cover.layBeneath(batch_[i], range->reach.inside(all), range->page.get());
    range->first = cover.kept().size();  // both counted from the end, which isn't known yet
    range->end = above;
  }
  // Kept quads were gathered from the top down; drawing needs the lowest first.
  batch_.assign(cover.kept().rbegin(), cover.kept().rend());
  for (Range& range : ranges_) {
    // Turns counts from the end into places from the start. If the topmost range kept 3 of 10
    // quads, it had first 3 and end 0, and becomes 7 to 10.
    range.first = batch_.size() - range.first;
    range.end = batch_.size() - range.end;
  }
}

// Widens the area of the canvas that holds something: marked_ for the stencil, painted_ for
// colours. It may be too large but not too small, because wipe() and draw() leave out what lies
// outside. It reads the corners, so it must run before the batch is emptied.
void Graphics::noteWhatIsDrawn(const Range& range) {
  if (!canvas_) return;
  Area& used = stencil_write_ ? canvas_->marked_ : canvas_->painted_;
  // If the whole reach is noted already, the corners needn't be looked at.
  if (used.with(range.reach) == used) return;
  constexpr float far = std::numeric_limits<float>::max();
  float left = far, top = far, right = -far, bottom = -far;
  for (size_t i = range.first; i < range.end; i++) {
    for (const Vertex& corner : batch_[i]) {
      left = std::min(left, corner.x);
      right = std::max(right, corner.x);
      top = std::min(top, corner.y);
      bottom = std::max(bottom, corner.y);
    }
  }
  const int width = canvas_->width_, height = canvas_->height_;
  // The end is excluded, hence one more: corners from 10.2 to 20.5 give 10 to 21, which includes
  // pixel 20.
  const Area drawn{pixel(left, width), pixel(top, height), pixel(right + 1, width), pixel(bottom + 1, height)};
  used = used.with(drawn.inside(range.reach));
}

// One more in the batch, from either the texture or the page.
Corners& Graphics::quad(const TextureRef& texture, const PageRef& page) {
  // Must come before the look at ranges_, which a flush empties. The corners returned are blank,
  // and the caller has to fill them before the next quad.
  if (batch_.size() == batch_quads) flush();
  if (ranges_.empty() || scissor_changed_ || ranges_.back().texture != texture || ranges_.back().page != page)
    ranges_.push_back({texture, page, reach(), batch_.size(), batch_.size()});
  scissor_changed_ = false;
  ranges_.back().end++;
  return batch_.emplace_back();
}

void Graphics::present() {
  flush();
  holdFence();
  window_.present();
}

// Flushes first, so that quads gathered before the switch are still treated the old way.
// GL_RASTERIZER_DISCARD drops clears as well as drawing.
void Graphics::setBlind(bool blind) {
  flush();
  blind ? glEnable(GL_RASTERIZER_DISCARD) : glDisable(GL_RASTERIZER_DISCARD);
}

Pixels Graphics::read() {
  if (canvas_) return canvas_->read();
  flush();
  const int width = window_.width(), height = window_.height();
  Pixels pixels(width, height);
  // An empty batch applies nothing, so a canvas used earlier may still be bound.
  bind(0);
  for (int y = 0; y < height; y++) {
    // GL's first row is the lowest: at height 600, row 0 of the picture is read from row 599.
    glReadPixels(0, height - 1 - y, width, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixels.row(y));
  }
  return pixels;
}

void Graphics::clear(Color color) {
  flush();
  apply();
  // apply() turns colours off while a stencil is being written, and glClear obeys that mask.
  glColorMask(true, true, true, true);
  // Targets hold premultiplied colours: red with alpha 0.5 is stored as (0.5, 0, 0, 0.5).
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClearStencil(0);
  // The scissor set by apply() limits this as well.
  if (!canvas_) return glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  if (canvas_->stencil_) wipe(GL_STENCIL_BUFFER_BIT, canvas_->marked_, true);
  wipe(GL_COLOR_BUFFER_BIT, canvas_->painted_, color.a == 0);
}

void Graphics::clearStencil(int value) {
  flush();
  // apply() adds a stencil only for a write or a test, and neither need be set here.
  if (canvas_) canvas_->addStencil();
  apply();
  glClearStencil(value);
  if (!canvas_) return glClear(GL_STENCIL_BUFFER_BIT);
  wipe(GL_STENCIL_BUFFER_BIT, canvas_->marked_, value == 0);
}

// Clears a buffer of the canvas. Where nothing is what it shall hold, only the used part has to be cleared.
void Graphics::wipe(unsigned buffer, Area& used, bool to_nothing) {
  // If a canvas was painted from 0 to 100 and the scissor ends at 50, clearing to nothing covers 0
  // to 50. The noted area then stays whole, since the rest still holds something; it is reset only
  // when all of it was cleared.
  const Area open = reach(), part = to_nothing ? used.inside(open) : open;
  if (part.empty()) return;
  applyScissor(part);
  glClear(buffer);
  if (!to_nothing)
    used = used.with(open);
  else if (part == used && !glIsEnabled(GL_RASTERIZER_DISCARD))  // while blind, nothing is cleared either
    used = {};
}

// ── pictures ────────────────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::draw(const TextureRef& texture, const Transform& place) {
  draw(texture, {0, 0, double(texture->width_), double(texture->height_)}, place);
}

// Whether drawing transparent pixels changes nothing.
bool Graphics::leavesGaps() const {
  const Shader::Gaps gaps = shader_ ? shader_->gaps_ : Shader::Gaps::transparent;
  // A transparent pixel still marks the stencil unless the shader discards it.
  if (stencil_write_) return gaps == Shader::Gaps::discarded;
  return gaps != Shader::Gaps::filled && blend_ != Blend::darken && blend_ != Blend::replace && blend_ != Blend::none;
}

// The part of a texture outside of which drawing it changes nothing, where that is known.
const Area* Graphics::whatShows(const Texture& texture) const {
  // Outside painted_ a canvas is fully transparent, without hidden colours.
  if (const Canvas* canvas = texture.asCanvas()) return leavesGaps() ? &canvas->painted_ : nullptr;
  // An image's transparent pixels may have a colour, which all but the usual drawing brings out.
  const bool by_alpha = !shader_ && !stencil_write_ && blend_ == Blend::alpha && !premultiplied_;
  return texture.page_ && by_alpha ? &texture.shown_ : nullptr;
}

// Cuts the wanted part down to what can show, then picks the atlas page or the picture's own
// texture as its source.
void Graphics::draw(const TextureRef& texture, const Rect& wanted, const Transform& given) {
  const Texture& t = *texture;
  if (texture == canvas_)
    throw std::runtime_error("A canvas can't be drawn into itself: is a Draw.popCanvas missing before this?");
  Rect part = wanted;
  Transform place = given;
  // A part that reaches beyond the edges depends on the wrap mode and is drawn uncut.
  const bool inside = part.x >= 0 && part.y >= 0 && part.width >= 0 && part.height >= 0 &&
                      part.x + part.width <= t.width_ && part.y + part.height <= t.height_;
  const bool clamped = t.wrap_x_ == Wrap::clamp && t.wrap_y_ == Wrap::clamp;
  if (const Area* shown = inside ? whatShows(t) : nullptr) {
    if (shown->empty()) return;
    // One pixel more all around: smoothed and turned pictures read it.
    const double margin = 1 + (shader_ ? shader_->reach_ : 0);
    // If pixels 20 to 40 show in a picture 64 wide, 19 to 41 are drawn.
    const double left = std::max(part.x, shown->left - margin), top = std::max(part.y, shown->top - margin);
    const double right = std::min(part.x + part.width, shown->right + margin);
    const double bottom = std::min(part.y + part.height, shown->bottom + margin);
    if (left >= right || top >= bottom) return;
    // Shifts by what was cut off, in the picture's own coordinates, so the rest stays in place
    // even when turned or scaled.
    place = place * Transform{1, 0, 0, 1, left - part.x, top - part.y};
    part = {left, top, right - left, bottom - top};
  }
  // Pictures on one page share a range. Smoothing could read neighbours on the page, and a shader
  // would get coordinates of the page instead of the picture.
  if (t.page_ && inside && clamped && t.filter_ == Filter::nearest && !shader_)
    drawFromPage(t.page_, {part.x + t.page_x_, part.y + t.page_y_, part.width, part.height}, place);
  else
    quad(texture, {}) = sprite(t.width_, t.height_, part, place);
}

Corners& Graphics::drawFromPage(const PageRef& page, const Rect& part, const Transform& place) {
  // Shapes drawn next use this page too and so stay in the same range.
  if (page != page_) page_ = page;
  return quad({}, page) = sprite(AtlasPage::size, AtlasPage::size, part, place);
}

// Maps the upper left corner and adds the two edges, which saves mapping all four. The order is
// upper left, upper right, lower right, lower left; the indices and letter() rely on it. `part`
// chooses only what is read: 32 to 64 of 256 gives 0.125 to 0.25.
Corners Graphics::sprite(int texture_width, int texture_height, const Rect& part, const Transform& place) const {
  const Transform t = transform_ * place;
  const float x = float(t.e), y = float(t.f);
  const float across_x = float(t.a * part.width), across_y = float(t.b * part.width);
  const float down_x = float(t.c * part.height), down_y = float(t.d * part.height);
  const float left = float(part.x / texture_width), right = float((part.x + part.width) / texture_width);
  const float top = float(part.y / texture_height), bottom = float((part.y + part.height) / texture_height);

  return {{{x, y, left, top, color_bytes_},
           {x + across_x, y + across_y, right, top, color_bytes_},
           {x + across_x + down_x, y + across_y + down_y, right, bottom, color_bytes_},
           {x + down_x, y + down_y, left, bottom, color_bytes_}}};
}

// ── text ────────────────────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::print(const TextRuns& text, const Transform& place) {
  // Without a limit nothing wraps, and only left alignment makes sense, as the rest of the line is
  // infinite.
  printf(text, std::numeric_limits<double>::infinity(), Align::left, place);
}

void Graphics::printf(const TextRuns& text, double limit, Align align, const Transform& place) {
  if (!font_) throw std::runtime_error("No font is set: text can't be printed");
  // Each glyph sets its tinted colour through setColor(), so the caller's is put back at the end.
  const Color color = color_;
  double y = 0;
  for (const Font::Line& line : font_->lines(text, limit)) {
    const double rest = limit - line.width;
    double x = 0, gap = 0;
    // Rounded down so that glyphs stay on whole pixels. The rest is negative for a single
    // character wider than the limit, which then sticks out to the left.
    if (align == Align::right) x = std::floor(rest);
    if (align == Align::center) x = std::floor(rest / 2);
    // A rest of 30 over 3 spaces widens each by 10. Last lines of paragraphs stay as they are.
    if (align == Align::justify && line.spaces > 0 && !line.ends_paragraph) gap = rest / line.spaces;
    for (const auto& [character, tint] : line.characters) {
      const Font::Glyph& glyph = font_->glyph(character);
      if (glyph.page) {
        setColor({color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a});
        drawGlyph(glyph, x, y, place);
      }
      x += glyph.advance + (character == ' ' ? gap : 0);
    }
    y += font_->height();
  }
  setColor(color);
}

Corners& Graphics::drawGlyph(const Font::Glyph& glyph, double x, double y, const Transform& place) {
  const Rect part{double(glyph.page_x), double(glyph.page_y), double(glyph.width), double(glyph.height)};
  // From the line's top to the glyph's top: with ascent 12 and a glyph reaching 9 above the
  // baseline, 3 down. Only this corner is mapped; the scale and turn of `place` go on to the quad.
  const Point corner = place.map({x + glyph.left, y + font_->ascent() - glyph.top});
  return drawFromPage(glyph.page, part, {place.a, place.b, place.c, place.d, corner.x, corner.y});
}

void Graphics::letter(char32_t character, const Transform& place, Color top, Color bottom) {
  if (!font_) throw std::runtime_error("No font is set: text can't be printed");
  const Font::Glyph& glyph = font_->glyph(character);
  if (!glyph.page) return;
  const auto at = [&](double y) {
    const float share = float(std::clamp(y / font_->height(), 0., 1.));
    return bytes({std::lerp(top.r, bottom.r, share), std::lerp(top.g, bottom.g, share),
                  std::lerp(top.b, bottom.b, share), std::lerp(top.a, bottom.a, share)});
  };
  Corners& corners = drawGlyph(glyph, 0, 0, place);
  const double first = font_->ascent() - glyph.top;
  // Overwrites the colour that sprite() put in, while the quad is still the newest in the batch.
  corners[0].color = corners[1].color = at(first);
  corners[2].color = corners[3].color = at(first + glyph.height);
}

// ── shapes ──────────────────────────────────────────────────────────────────────────────────────────────────────────

// Plain shapes are white pictures. The page drawn from last has a white corner: no texture changes for them.
void Graphics::shape(std::span<const Quad> quads, double nudge) {
  // The centre of the page's second pixel each way, or of the single pixel of white_.
  const float middle = shader_ ? 0.5f : 1.5f / AtlasPage::size;
  for (const Quad& points : quads) {
    Vertex* corner = (shader_ ? quad(white_, {}) : quad({}, page_)).data();
    for (Point point : points) {
      // Mapped before the nudge, which is thus a fraction of a target pixel at any scale.
      point = transform_.map(point);
      *corner++ = {float(point.x + nudge), float(point.y + nudge), middle, middle, color_bytes_};
    }
  }
}

void Graphics::outline(std::span<const Point> points, bool closed) {
  shape(strokeQuads(points, closed, line_width_), line_nudge);
}

// Enough segments for a curve to look round at the size at which it appears.
int Graphics::segments(double radius_x, double radius_y, int wanted) const {
  // A wanted count is limited to 3, the fewest that enclose an area, up to 4096.
  if (wanted > 0) return std::clamp(wanted, 3, 4096);
  const double scale = std::sqrt(std::abs(transform_.a * transform_.d - transform_.b * transform_.c));
  const double radius = (std::abs(radius_x) + std::abs(radius_y)) / 2 * scale;
  // A radius of 60 on screen gives the root of 3600, a quarter of it is 15, times 4 makes 60. The
  // result is a multiple of 4 from 8 to 512.
  return int(std::min(std::max(2., std::ceil(std::sqrt(radius * 60) / 4)), 128.) * 4);
}

void Graphics::polygon(Shape kind, std::span<const Point> points) {
  if (kind == Shape::line) return outline(points, true);
  shape(fillQuads(points), 0);
}

void Graphics::rectangle(Shape kind, const Rect& rect, double corner_x, double corner_y, int wanted) {
  // The count is for a full circle, so each corner gets a quarter, rounded up: 10 wanted gives 3.
  polygon(kind, rectanglePoints(rect, corner_x, corner_y, (segments(corner_x, corner_y, wanted) + 3) / 4));
}

void Graphics::ellipse(Shape kind, Point center, double radius_x, double radius_y, int wanted) {
  // With 8 segments the first corner lies at 22.5 degrees, so a side faces right. A wanted count
  // starts at 0 degrees, with a corner there.
  const int count = segments(radius_x, radius_y, wanted);
  // Round ones have a side where they are widest: a corner there would stick out as a single pixel.
  const double start = wanted > 0 ? 0 : std::numbers::pi / count;
  Points points = arcPoints(center, radius_x, radius_y, start, start + 2 * std::numbers::pi, count);
  points.pop_back();  // the first one again
  polygon(kind, points);
}

void Graphics::arc(Shape kind, ArcKind ends, Point center, double radius, double from, double to, int wanted) {
  constexpr double circle = 2 * std::numbers::pi;
  // Written as a negation so that NaN lands here too. A full turn has no ends, so `ends` is
  // ignored.
  if (!(std::abs(to - from) < circle)) return ellipse(kind, center, radius, radius, wanted);
  // The arc's share of the circle: a quarter of 60 segments is 15. An arc of no length still gets
  // one below.
  const int part = int(std::ceil(segments(radius, radius, wanted) * std::abs(to - from) / circle));
  Points points = arcPoints(center, radius, radius, from, to, std::max(part, 1));
  if (ends == ArcKind::pie) points.push_back(center);
  // Only this outline stays open. Others close through the center or straight from end to end, as
  // does a filled open arc.
  if (kind == Shape::line && ends == ArcKind::open) return outline(points, false);
  polygon(kind, points);
}

void Graphics::line(std::span<const Point> points) {
  // A closed triangle takes four points, the last like the first. Three points with equal ends are
  // just a way there and back.
  outline(points, points.size() > 3 && points.front() == points.back());
}

void Graphics::points(std::span<const Point> points) {
  const Transform transform = std::exchange(transform_, {});  // points keep their size
  const double half = point_size_ / 2;
  for (Point point : points) {
    const auto [x, y] = transform.map(point);
    const Quad square{{{x - half, y - half}, {x + half, y - half}, {x + half, y + half}, {x - half, y + half}}};
    // A point of size 1 at 10 spans 9.5 to 10.5, with pixel centres on both edges. The nudge makes
    // it 9.5625 to 10.5625, which covers pixel 10 alone.
    shape({&square, 1}, line_nudge);
  }
  transform_ = transform;
}

}  // namespace platform
