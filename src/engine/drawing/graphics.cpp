/*
 * Turns calls from scripts into calls on the renderer: names become enum values, loose lists
 * become points, colours and transforms, and absent arguments get their defaults. Colour, font,
 * canvas, shader and scissor live in the renderer, and the getters ask it for them. The transform
 * lives here instead, as a stack of levels whose last one is current; the methods that change it
 * send the result on through mirror. Fonts, canvases and shaders come back from the renderer as
 * native pointers, so a table in the Lua registry maps their addresses to the script objects
 * already made for them.
 */
#include "engine/drawing/graphics.hpp"

#include <array>
#include <limits>

#include "engine/core/constants.hpp"
#include "engine/core/names.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/geometry.hpp"

using platform::Shape;
using script::Any;
using script::Rest;

namespace {

const Names<Shape> shapes = {{"fill", Shape::fill}, {"line", Shape::line}};
const Names<platform::ArcKind> arcs = {
    {"pie", platform::ArcKind::pie}, {"open", platform::ArcKind::open}, {"closed", platform::ArcKind::closed}};
const Names<platform::Align> aligns = {{"left", platform::Align::left},
                                       {"center", platform::Align::center},
                                       {"right", platform::Align::right},
                                       {"justify", platform::Align::justify}};
// Read both ways: setBlendMode looks a name up here and getBlendMode turns the renderer's value
// back into a name.
const Names<platform::Blend> blends = {{"alpha", platform::Blend::alpha},       {"add", platform::Blend::add},
                                       {"subtract", platform::Blend::subtract}, {"multiply", platform::Blend::multiply},
                                       {"screen", platform::Blend::screen},     {"lighten", platform::Blend::lighten},
                                       {"darken", platform::Blend::darken},     {"replace", platform::Blend::replace},
                                       {"none", platform::Blend::none}};
const Names<platform::Compare> comparisons = {
    {"equal", platform::Compare::equal},     {"notequal", platform::Compare::notequal},
    {"less", platform::Compare::less},       {"lequal", platform::Compare::lequal},
    {"greater", platform::Compare::greater}, {"gequal", platform::Compare::gequal},
    {"always", platform::Compare::always},   {"never", platform::Compare::never}};
const Names<platform::StencilAction> stencil_actions = {{"replace", platform::StencilAction::replace},
                                                        {"increment", platform::StencilAction::increment},
                                                        {"decrement", platform::StencilAction::decrement},
                                                        {"incrementwrap", platform::StencilAction::incrementwrap},
                                                        {"decrementwrap", platform::StencilAction::decrementwrap},
                                                        {"invert", platform::StencilAction::invert}};

// x1, y1, x2, y2 and so on, as arguments or in one list; or a list of points {x, y}.
platform::Points pointsOf(const Rest& given) {
  // A lone table is the whole list, so line({1, 2, 3, 4}) and line(1, 2, 3, 4) both count four
  // values. With two tables, as in line({1, 2}, {3, 4}), the arguments themselves are the list and
  // each table is one point.
  const bool listed = given.size() == 1 && given[0].isTable();
  const size_t count = listed ? given[0].size() : given.size();
  // Script lists count from 1, the arguments from 0.
  const auto at = [&](size_t i) { return listed ? given[0][i + 1] : given[i]; };
  const auto number = [](const Any& value) {
    if (!value.isNumber()) script::fail("a point is made of two numbers, not " + value.kind());
    return *value.as<double>();
  };
  platform::Points points;
  for (size_t i = 0; i < count; i++) {
    const Any value = at(i);
    // The two forms may be mixed: 1, 2, {3, 4} gives the points (1, 2) and (3, 4).
    if (value.isTable())
      points.push_back({number(value[1]), number(value[2])});
    else if (i + 1 < count) {
      // A pair uses up two values, so i moves on once here and once in the loop: 10, 20, 30, 40 is
      // read at i = 0 and i = 2. With three numbers the last one, at i = 2, finds no partner and
      // fails.
      points.push_back({number(value), number(at(i + 1))});
      i++;
    } else
      script::fail("a point has no y");
  }
  return points;
}

// Takes a list or separate numbers; with a list, g, b and a are ignored. Parts left out count as
// 1, so {1, 0, 0} is opaque red and no arguments at all give opaque white. Text is turned away
// first, before anything tries to read it as a number.
platform::Color colorOf(const Any& r, std::optional<double> g, std::optional<double> b, std::optional<double> a) {
  if (r.isText()) script::fail("a colour is made of numbers from 0 to 1, not " + r.kind());
  if (!r.isTable()) return {r.as<float>(1), float(g.value_or(1)), float(b.value_or(1)), float(a.value_or(1))};
  return {r.get(1, 1.f), r.get(2, 1.f), r.get(3, 1.f), r.get(4, 1.f)};
}

// The objects by which scripts know what the machine uses now: a table that keeps none of them alive.
void pushKnown() {
  // Only the address of key matters, as a registry key that nothing else can have; its value is
  // never read.
  static const char key = 0;
  // The function leaves the table on top of the stack, whether it was found here or is made below,
  // and the caller has to take it off.
  if (lua_rawgetp(script::L, LUA_REGISTRYINDEX, &key) == LUA_TTABLE) return;
  lua_pop(script::L, 1);
  lua_newtable(script::L);
  lua_newtable(script::L);
  // Weak values: once scripts have dropped an object, the collector may take it and its entry goes
  // too.
  lua_pushliteral(script::L, "v");
  lua_setfield(script::L, -2, "__mode");
  lua_setmetatable(script::L, -2);
  // The registry takes this copy; the other stays on the stack for the caller.
  lua_pushvalue(script::L, -1);
  lua_rawsetp(script::L, LUA_REGISTRYINDEX, &key);
}

// Files the object under the address of the native thing it wraps, in place of any entry already
// there. The table that pushKnown leaves is not popped by hand: balance, made before it, covers
// that.
void remember(const void* made, const script::Instance* object) {
  const script::Balance balance;
  pushKnown();
  script::push(object);
  lua_rawsetp(script::L, -2, made);
}

// Gives the script object for a native one, making and filing it the first time, so that asking
// again while it lives yields the same object. Null stays null, which is how getCanvas answers
// when no canvas is set.
template <class T, class Made>
T* find(const std::shared_ptr<Made>& made) {
  if (!made) return nullptr;
  const script::Balance balance;
  pushKnown();
  lua_rawgetp(script::L, -1, made.get());
  // at checks the type as well, so a missing entry or one of another class falls through to a new
  // object, which then takes over the entry.
  if (T* known = script::at<T>(-1)) return known;
  T* object = wrap<T>(made);
  remember(made.get(), object);
  return object;
}

}  // namespace

PictureData* Canvas::getData_() { return wrap<PictureData>(std::make_shared<platform::Pixels>(canvas()->read())); }

// The entry has to go before set: afterwards canvas() no longer gives the address it is filed
// under.
void Canvas::release() {
  remember(canvas().get(), nullptr);  // the next canvas may get that address
  set(platform::TextureRef());
}

Canvas* objectOf(const platform::CanvasRef& canvas) { return find<Canvas>(canvas); }

// ── arguments ───────────────────────────────────────────────────────────────────────────────────────────────────────

std::string Words::plain() const {
  std::string text;
  for (const platform::TextRun& run : runs) text += run.text;
  return text;
}

// The reverse of Convert<Words>::get. A single run in the default colour goes out as a bare
// string; otherwise a colour is written before each text, even if it repeats. No runs give an
// empty list, which reads back as no runs.
void Words::push() const {
  if (runs.size() == 1 && runs[0].color == platform::Color{}) return script::pushValue(runs[0].text);
  const Any list = Any::table();
  for (const auto& [text, color] : runs) {
    list.append(Any::of(std::vector<double>{color.r, color.g, color.b, color.a}));
    list.append(text);
  }
  list.push();
}

// A colour holds for the texts after it until the next colour: {{1, 0, 0}, "hp ", "low", {0, 1,
// 0}, "ok"} becomes two red runs and a green one. Texts before the first colour get the default
// one, and a colour at the end adds nothing.
Words script::Convert<Words>::get(int index) {
  if (!lua_istable(L, index)) return Convert<std::string>::get(index);
  const Any list = Any::at(index);
  Words words;
  platform::Color color;
  for (lua_Integer i = 1; i <= list.size(); ++i) {
    const Any part = list[i];
    if (part.isTable())
      color = colorOf(part, {}, {}, {});
    else
      words.runs.push_back({part.as<std::string>(""), color});
  }
  return words;
}

void Spot::push() const {
  if (quad)
    script::push(quad);
  else if (transform)
    script::push(transform);
  else
    script::pushValue(number);
}

// Nil and a missing argument pass too, because a spot may be left out; get then leaves all three
// fields empty. lua_isnumber also accepts text that reads as a number, such as "12".
bool script::Convert<Spot>::is(int index) {
  return lua_isnoneornil(L, index) || lua_isnumber(L, index) || at<Quad>(index) || at<Transform>(index);
}

// Sets one field at most, so draw and print can tell the forms apart by which one is filled.
Spot script::Convert<Spot>::get(int index) {
  Spot spot;
  if (lua_isnumber(L, index))
    spot.number = lua_tonumber(L, index);
  else if (!(spot.quad = at<Quad>(index)))
    spot.transform = at<Transform>(index);
  return spot;
}

// ── the transform ───────────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::mirror() { renderer().setTransform(transform()); }

// Copies the value but not the link to a shared object: changes after a push leave the script's
// Transform alone until the pop. The renderer needs no call, as the current transform is still the
// same.
void Graphics::push_() { levels_.push_back({transform()}); }

// The first level must stay, since transform() reads the last one without checking. The renderer
// still has the popped transform, hence the mirror.
void Graphics::pop_() {
  if (levels_.size() == 1) script::fail("Graphics.pop without a push before it");
  levels_.pop_back();
  mirror();
}

// Cuts back to the depth before the constructor's push, however many pushes were left open inside:
// with depth_ 2, a block that ends at 4 levels goes back to 2.
SavedTransform::~SavedTransform() {
  if (Graphics->levels_.size() <= depth_) return;  // a reset came in between
  Graphics->levels_.resize(depth_);
  Graphics->mirror();
}

// Replaces the whole level, link included, so an object that scripts hold keeps its value. The
// methods below write through get() and do change such an object.
void Graphics::setTransform(const platform::Transform& transform) {
  levels_.back() = {transform};
  mirror();
}

void Graphics::origin_() {
  levels_.back().get() = {};
  mirror();
}
void Graphics::translate_(double x, double y) {
  levels_.back().get().translate(x, y);
  mirror();
}
void Graphics::rotate_(double angle) {
  levels_.back().get().rotate(angle);
  mirror();
}
// One factor scales both ways: scale(2) is scale(2, 2).
void Graphics::scale_(double sx, Number sy) {
  levels_.back().get().scale(sx, sy.value_or(sx));
  mirror();
}
void Graphics::shear_(double kx, double ky) {
  levels_.back().get().shear(kx, ky);
  mirror();
}
void Graphics::applyTransform_(Transform& step) {
  levels_.back().get().apply(step.value);
  mirror();
}

// The level has only a bare pointer, so held_ must refer to the object as well, or the collector
// could take it while the level still uses it. The key is the level's number, so sharing another
// one on the same level lets go of the one before. The renderer isn't told here; replaceTransform
// does that itself.
void Graphics::share(Transform& transform) {
  levels_.back().shared = &transform;
  if (!held_) held_ = Any::table();
  held_.get().set(levels_.size(), &transform);
}

void Graphics::replaceTransform_(Transform& transform) {
  share(transform);
  mirror();
}

Transform* Graphics::getTransform_() { return makeTransform(transform()); }

// The first call moves the level's value into a new object, and later calls on that level return
// the same one. Changes a script makes in it reach the renderer with the next mirror, be it from
// replaceTransform or from another change such as translate.
Transform* Graphics::getTransformRef_() {
  if (!levels_.back().shared) share(*makeTransform(transform()));
  return levels_.back().shared;
}

Graphics::Pair Graphics::transformPoint_(double x, double y) {
  const auto [to_x, to_y] = transform().map({x, y});
  return {to_x, to_y};
}

Graphics::Pair Graphics::inverseTransformPoint_(double x, double y) {
  const auto [to_x, to_y] = transform().unmap({x, y});
  return {to_x, to_y};
}

void Graphics::reset_() {
  // The current level is the one that survives, not the first. If it was the third and shared, its
  // object is filed in held_ under 3, so it is shared again under 1. The origin call then clears
  // that object too, as it writes through the link.
  levels_.erase(levels_.begin(), levels_.end() - 1);
  if (Transform* shared = levels_.back().shared) share(*shared);  // now on the first level
  origin();
  Draw->forgetScissors();
  renderer().setScissor({});
}

// ── shapes ──────────────────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::rectangle_(std::string mode, double x, double y, double width, double height, Number rx, Number ry,
                          Whole segments) {
  // One radius rounds both ways: with rx 8 and no ry, both are 8; with neither, both are 0.
  renderer().rectangle(named(shapes, mode, "way to draw a shape"), {x, y, width, height}, rx.value_or(0),
                       ry.value_or(rx.value_or(0)), segments.value_or(0));
}

void Graphics::circle_(std::string mode, double x, double y, double radius, Whole segments) {
  ellipse(mode, x, y, radius, radius, segments);
}

void Graphics::ellipse_(std::string mode, double x, double y, double rx, double ry, Whole segments) {
  renderer().ellipse(named(shapes, mode, "way to draw a shape"), {x, y}, rx, ry, segments.value_or(0));
}

void Graphics::arc_(std::string mode, Rest arguments) {
  platform::ArcKind kind = platform::ArcKind::pie;
  // The kind may stand before the numbers. Once it is taken out, x is at index 0 in both forms, so
  // the count and the loop below needn't care which it was.
  if (arguments.first().isText()) {
    kind = named(arcs, *arguments[0].as<std::string>(), "kind of arc");
    arguments.erase(arguments.begin());
  }
  std::array<double, 6> numbers{};
  if (arguments.size() < 5) script::fail("an arc takes x, y, a radius and two angles");
  // The sixth number, the segments, stays 0 if not given. Further arguments are ignored.
  for (size_t i = 0; i < std::min(arguments.size(), numbers.size()); i++) numbers[i] = arguments[i].as<double>(0);
  const auto [x, y, radius, from, to, segments] = numbers;
  // Segments are limited while still a double, because converting one that doesn't fit an int is
  // undefined: -3 becomes 0 and 1e9 becomes 1e6.
  renderer().arc(named(shapes, mode, "way to draw a shape"), kind, {x, y}, radius, from, to,
                 int(std::min(std::max(0., segments), 1e6)));
}

void Graphics::polygon_(std::string mode, Rest points) {
  renderer().polygon(named(shapes, mode, "way to draw a shape"), pointsOf(points));
}

void Graphics::line_(Rest points) { renderer().line(pointsOf(points)); }

void Graphics::points_(Rest points) { renderer().points(pointsOf(points)); }

std::vector<std::vector<double>> Graphics::triangulate_(Rest points) {
  const platform::Points corners = utils::triangulate(pointsOf(points));
  std::vector<std::vector<double>> triangles;
  for (size_t i = 0; i < corners.size(); i++) {
    // The corners come in one flat row, three to a triangle, so six corners make two lists of six
    // numbers: x1, y1, x2, y2, x3, y3. Index 0 opens the first list, so back() always has one.
    if (i % 3 == 0) triangles.emplace_back();
    triangles.back().insert(triangles.back().end(), {corners[i].x, corners[i].y});
  }
  return triangles;
}

// ── pictures and text ───────────────────────────────────────────────────────────────────────────────────────────────

void Graphics::draw_(Resource* what, Spot a, Spot b, Number c, Number d, Number e, Number f, Number g, Number h,
                     Number i, Number j) {
  if (!what) return;  // a picture that is missing: the engine goes on without it
  platform::TextureRef texture;
  if (Texture* picture = script::castTo<Texture>(what))
    texture = picture->get();
  else if (VideoStream* video = script::castTo<VideoStream>(what))
    texture = video->picture();
  else
    script::fail("a texture or a video can be drawn, not an object of " + what->type->name);

  // A quad moves the other arguments on by one. In (texture, 10, 20, r) a is x, b is y and c the
  // angle; in (texture, quad, 10, 20, r) b is x, c is y and d the angle. A transform in the place
  // of x makes the numbers after it count for nothing.
  const Transform* transform = a.quad ? b.transform : a.transform;
  const double x = (a.quad ? b.number : a.number).value_or(0);
  platform::Transform place = transform ? transform->value
                              : a.quad  ? placed(x, c.value_or(0), {d, e, f, g, h, i, j})
                                        : placed(x, b.number.value_or(0), {c, d, e, f, g, h, i});
  if (!a.quad) return renderer().draw(texture, place);

  // A quad was cut for a texture of a certain size: of another one, it shows the same share.
  const double across = texture->width() / a.quad->texture_width, down = texture->height() / a.quad->texture_height;
  // Keeps the size on screen. For a quad cut from a width of 64 and a texture 128 wide, across is
  // 2: a part 16 wide at x 16 is read as 32 wide at 32, and halving the scale draws it 16 wide
  // again.
  if (across != 1 || down != 1) place.scale(1 / across, 1 / down);
  const platform::Rect& part = a.quad->part;
  renderer().draw(texture, {part.x * across, part.y * down, part.width * across, part.height * down}, place);
}

// A transform in the place of x stands for all the numbers, so y and the rest are then ignored.
void Graphics::print_(Words text, Spot x, Number y, Number r, Number sx, Number sy, Number ox, Number oy, Number kx,
                      Number ky) {
  renderer().print(text.runs, x.transform ? x.transform->value
                                          : placed(x.number.value_or(0), y.value_or(0), {r, sx, sy, ox, oy, kx, ky}));
}

void Graphics::printf_(Words text, double x, double y, Number limit, std::optional<std::string> align, Number r,
                       Number sx, Number sy, Number ox, Number oy, Number kx, Number ky) {
  // Without a limit the width is infinite, so no line is too long for it.
  renderer().printf(text.runs, limit.value_or(std::numeric_limits<double>::infinity()),
                    named(aligns, align.value_or("left"), "alignment"), placed(x, y, {r, sx, sy, ox, oy, kx, ky}));
}

void Graphics::printfOutline_(Words text, double x, double y, Number outline, Number limit,
                              std::optional<std::string> align, Number r, Number sx, Number sy, Number ox, Number oy,
                              Number kx, Number ky) {
  const double width = std::min(outline.value_or(1), 20.);  // each pixel more is another hundred copies
  const Color color = getColor();
  Draw->setColor(0, 0, 0);
  // Prints the text at each offset in a square around its place, leaving out the middle: width 1
  // makes 8 copies, width 2 makes 24 and the highest, 20, makes 1680. With 0 or less there is no
  // outline, just the text.
  for (double i = -width; i <= width; i++) {
    for (double j = -width; j <= width; j++) {
      if (i != 0 || j != 0) printf(text, x + i, y + j, limit, align, r, sx, sy, ox, oy, kx, ky);
    }
  }
  // The colour read before the outline comes back first, and the text is printed last so that it
  // lies on top.
  Draw->setColor(color);
  printf(text, x, y, limit, align, r, sx, sy, ox, oy, kx, ky);
}

// ── what the next drawing uses ──────────────────────────────────────────────────────────────────────────────────────

void Graphics::setColor_(Any r, Number g, Number b, Number a) { renderer().setColor(colorOf(r, g, b, a)); }

Color Graphics::getColor_() {
  const auto [r, g, b, a] = renderer().color();
  return {r, g, b, a};
}

void Graphics::setLineWidth_(double width) { renderer().setLineWidth(width); }
double Graphics::getLineWidth_() { return renderer().lineWidth(); }
void Graphics::setPointSize_(double size) { renderer().setPointSize(size); }
double Graphics::getPointSize_() { return renderer().pointSize(); }

// The renderer keeps just the native font. Filing the object here lets getFont return this very
// one instead of wrapping the font anew; setCanvas and setShader do the same.
void Graphics::setFont_(Font& font) {
  remember(font.get().get(), &font);
  renderer().setFont(font.get());
}
Font* Graphics::getFont_() { return find<Font>(renderer().font()); }

void Graphics::setBlendMode_(std::string mode, std::optional<std::string> alpha_mode) {
  // The value is the renderer's premultiplied flag.
  static const Names<bool> alpha_modes = {{"alphamultiply", false}, {"premultiplied", true}};
  renderer().setBlend(named(blends, mode, "blend mode"),
                      named(alpha_modes, alpha_mode.value_or("alphamultiply"), "alpha mode"));
}
std::tuple<std::string, std::string> Graphics::getBlendMode_() {
  return {nameOf(blends, renderer().blend()), renderer().premultiplied() ? "premultiplied" : "alphamultiply"};
}

void Graphics::setCanvas_(Canvas* canvas) {
  if (canvas) remember(canvas->canvas().get(), canvas);
  renderer().setCanvas(canvas ? canvas->canvas() : nullptr);
}
Canvas* Graphics::getCanvas_() { return objectOf(renderer().canvas()); }

void Graphics::setShader_(Shader* shader) {
  if (shader) remember(shader->get().get(), shader);
  renderer().setShader(shader ? shader->get() : nullptr);
}
Shader* Graphics::getShader_() { return find<Shader>(renderer().shader()); }

void Graphics::setScissor_(Number x, Number y, Number width, Number height) {
  // Only x decides. Without it the scissor is lifted, while setScissor(10) sets a rectangle of no
  // size at (10, 0).
  if (!x) return renderer().setScissor({});
  renderer().setScissor(platform::Rect{*x, y.value_or(0), width.value_or(0), height.value_or(0)});
}

void Graphics::intersectScissor_(double x, double y, double width, double height) {
  if (const auto now = renderer().scissor()) {
    // The far edges must be worked out before x and y are overwritten. With a scissor from 0 to
    // 100, asking for x 80 and width 50 gives right = min(130, 100) = 100, so the width becomes
    // 20.
    const double right = std::min(x + width, now->x + now->width), bottom = std::min(y + height, now->y + now->height);
    x = std::max(x, now->x);
    y = std::max(y, now->y);
    // Rectangles that don't meet would give a negative width; it becomes 0.
    width = std::max(0., right - x);
    height = std::max(0., bottom - y);
  }
  setScissor(x, y, width, height);
}

// Returns no values when there is no scissor, so passing the result to setScissor restores either
// state.
Rest Graphics::getScissor_() {
  const auto now = renderer().scissor();
  if (!now) return {};
  return {now->x, now->y, now->width, now->height};
}

void Graphics::stencil_(Any draw, std::optional<std::string> action, Whole value, bool keep_values) {
  // The name is looked up before writing exists, because its constructor may clear the stencil: a
  // name that fails leaves the stencil as it was.
  const auto kind = named(stencil_actions, action.value_or("replace"), "way to write the stencil");
  const StencilWriting writing(kind, value.value_or(1), keep_values);
  draw.call();
}

// Called without a comparison it ends the test. The value to compare with is 0 unless given,
// whereas stencil writes 1.
void Graphics::setStencilTest_(std::optional<std::string> compare, Whole value) {
  if (!compare) return renderer().setStencilTest();
  renderer().setStencilTest(named(comparisons, *compare, "comparison"), value.value_or(0));
}

void Graphics::clear_(Any r, Number g, Number b, Number a) {
  // Without arguments it clears to transparent black; colorOf would make that opaque white.
  renderer().clear(r.absent() ? platform::Color{0, 0, 0, 0} : colorOf(r, g, b, a));
}

// The size is that of the window even while a canvas is set.
int Graphics::getWidth_() { return platform::Window::current().width(); }
int Graphics::getHeight_() { return platform::Window::current().height(); }
std::tuple<int, int> Graphics::getDimensions_() { return {getWidth(), getHeight()}; }

// ── new things ──────────────────────────────────────────────────────────────────────────────────────────────────────

Canvas* Graphics::newCanvas_(Number width, Number height) {
  // Rounds up and keeps the size from 1 to 1e6 before converting to int: 100.2 gives 101, and 0 or
  // -5 gives 1.
  const auto pixels = [](double length) { return int(std::min(std::max(1., std::ceil(length)), 1e6)); };
  return objectOf(
      std::make_shared<platform::Canvas>(pixels(width.value_or(SCREEN_WIDTH)), pixels(height.value_or(SCREEN_HEIGHT))));
}

Shader* Graphics::newShader_(std::string source) {
  // Level 1 is the function that called newShader, so the shader gets the place in the script that
  // made it. Cutting at the last ": " turns "a.lua:12: " into "a.lua:12" even if the path has such
  // a pair of its own.
  luaL_where(script::L, 1);
  const std::string place = Any::pop().as<std::string>("");  // "file:line: "
  return wrap<Shader>(std::make_shared<platform::Shader>(place.substr(0, place.rfind(": ")), source));
}

Quad* Graphics::newQuad_(double x, double y, double width, double height, Any texture, Number sh) {
  Quad* quad = script::make<Quad>();
  quad->part = {x, y, width, height};
  // The size may come from a texture or as two numbers. draw divides by it to fit the quad to
  // other textures. If it is left out, the quad's own size stands in, as if it covered a whole
  // texture.
  if (Texture* cut = texture.object<Texture>()) {
    quad->texture_width = cut->getWidth();
    quad->texture_height = cut->getHeight();
  } else {
    quad->texture_width = texture.as<double>(width);
    quad->texture_height = sh.value_or(height);
  }
  return quad;
}

SCRIPT_CLASS(Canvas, Texture) {}
SCRIPT_CLASS(Graphics) {}
