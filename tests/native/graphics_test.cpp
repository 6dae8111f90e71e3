// The renderer, by the pixels that it leaves.
#include "platform/graphics.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fstream>
#include <numbers>
#include <random>
#include <sstream>

#include "platform/atlas.hpp"
#include "platform/cover.hpp"

using namespace platform;

namespace {

// This runs before main, and so before a test opens a window. The last 0 keeps a value that is
// already set, so another driver can be chosen from outside.
const int no_display = setenv("SDL_VIDEODRIVER", "offscreen", 0);  // a window that nobody sees

constexpr Color black{0, 0, 0, 1}, white{1, 1, 1, 1}, red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
constexpr Color nothing{0, 0, 0, 0};

// Rows of letters, one for each pixel: k w r g b, and a dot for a transparent one.
Pixels picture(const std::vector<std::string>& rows) {
  // The first row sets the width, so there has to be one and the others must be at least as long.
  // An unknown letter makes at() throw.
  static const std::map<char, Color> colors{{'k', black}, {'w', white}, {'r', red}, {'g', green}, {'b', blue}};
  Pixels pixels(int(rows[0].size()), int(rows.size()));
  for (int y = 0; y < pixels.height(); y++) {
    for (int x = 0; x < pixels.width(); x++) {
      if (rows[y][x] != '.') pixels.set(x, y, colors.at(rows[y][x]));
    }
  }
  return pixels;
}

// The other way round; a question mark for any other colour.
std::vector<std::string> letters(const Pixels& pixels) {
  std::vector<std::string> rows(pixels.height());
  for (int y = 0; y < pixels.height(); y++) {
    for (int x = 0; x < pixels.width(); x++) {
      const Color c = pixels.get(x, y);
      // The comparison is exact. A pixel that is blended or smoothed even slightly becomes a
      // question mark and spoils the expected rows.
      rows[y] += c == nothing ? '.'
                 : c == black ? 'k'
                 : c == white ? 'w'
                 : c == red   ? 'r'
                 : c == green ? 'g'
                 : c == blue  ? 'b'
                              : '?';
    }
  }
  return rows;
}

using Rows = std::vector<std::string>;

// One window and one renderer serve all tests of this suite, so settings carry over from one test
// to the next. Each test starts on a cleared canvas of 8 by 8, and TearDown resets canvas, colour,
// line width and transform. A test that changes the blend mode, shader, scissor or stencil test
// has to put it back itself.
class Drawing : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    window = std::make_unique<Window>("test", Window::Mode{.width = 64, .height = 48, .vsync = false});
    graphics = std::make_unique<Graphics>(*window);
  }
  static void TearDownTestSuite() {
    // The renderer was built on the window, so it goes first.
    graphics.reset();
    window.reset();
  }
  void SetUp() override { onCanvas(8, 8); }
  void TearDown() override {
    graphics->setCanvas(nullptr);
    graphics->setColor({});
    graphics->setLineWidth(1);
    graphics->setTransform({});
  }
  void onCanvas(int width, int height) {
    graphics->setCanvas(std::make_shared<Canvas>(width, height));
    graphics->clear();
  }
  Rows drawn() { return letters(graphics->read()); }
  void expectColor(int x, int y, Color want, const std::string& what) {
    const Color got = graphics->read().get(x, y);
    // A channel is kept in steps of 1/255, so a result may be off by one step and a little more
    // before it counts as wrong.
    for (auto [a, b] : {std::pair(got.r, want.r), {got.g, want.g}, {got.b, want.b}, {got.a, want.a}}) {
      EXPECT_NEAR(a, b, 1.5 / 255) << what << " at " << x << ", " << y;
    }
  }

  static std::unique_ptr<Window> window;
  static std::unique_ptr<Graphics> graphics;
};
std::unique_ptr<Window> Drawing::window;
std::unique_ptr<Graphics> Drawing::graphics;

TEST_F(Drawing, PicturesLandPixelForPixel) {
  const auto image = std::make_shared<Image>(picture({"rg", "b."}));
  onCanvas(8, 4);
  graphics->draw(image);
  // Scaling by -1 lets the picture run leftwards from x = 8: its first column lands in column 7
  // and its second in column 6, so rg reads gr.
  graphics->draw(image, Transform::placed(8, 0, 0, -1, 1));                    // mirrored
  // A quarter turn about (4, 2) takes (x, y) to (4 - y, 2 + x). Red lands on column 3 of row 2,
  // green below it and blue to its left.
  graphics->draw(image, Transform::placed(4, 2, std::numbers::pi / 2, 1, 1));  // turned to the right
  graphics->draw(image, {1, 0, 1, 1}, Transform::placed(4, 2, 0, 4, 2));       // a part, enlarged
  const Rows want{"rg....gr", "b......b", "..brgggg", "...ggggg"};
  EXPECT_EQ(drawn(), want);

  const CanvasRef canvas = graphics->canvas();
  graphics->setCanvas(nullptr);
  graphics->clear(black);
  // A canvas must come out upright on the window too, and its transparent pixels must leave the
  // black there.
  graphics->draw(canvas, Transform::placed(1, 1));
  EXPECT_EQ(letters(graphics->read().part(0, 0, 6, 4)), (Rows{"kkkkkk", "krgkkk", "kbkkkk", "kkkbrg"}));
}

TEST_F(Drawing, NeighboursOnTheAtlasStayOut) {
  const auto image = std::make_shared<Image>(picture({"rrr", "rrr", "rrr"}));
  // This one is not drawn. It is there to lie near the red picture on the atlas, so that reading
  // past the red one's edge could bring in blue.
  const auto neighbour = std::make_shared<Image>(picture({"bbb", "bbb", "bbb"}));
  onCanvas(64, 64);
  for (int i = 0; i < 40; i++) {
    // Each round shifts and turns the picture by odd fractions about its middle at (1.5, 1.5), so
    // its edges cut the pixels in ever new ways. A single blue or mixed pixel fails the test.
    graphics->draw(image, Transform::placed(32 + i / 10., 32 + i / 7., i * 0.37, 7, 9, 1.5, 1.5));
  }
  for (const std::string& row : drawn()) EXPECT_EQ(row.find_first_not_of(".r"), std::string::npos) << row;
}

TEST_F(Drawing, APlaceOnTheAtlasServesAgain) {
  const std::vector<uint8_t> blank(200 * 200 * 4);
  const AtlasPage* first = AtlasPage::newest().get();
  // The place that add returns is given up at the end of each round. The 300 pictures have some
  // 11.7 million pixels together, yet all must land on the first page, so freed places have to be
  // used again, even for slightly different sizes.
  for (int i = 0; i < 300; i++) EXPECT_EQ(AtlasPage::add(blank.data(), 200 - i % 7, 200 - i % 5).page.get(), first);

  const auto stays = std::make_shared<Image>(picture({"gg"}));
  onCanvas(2, 3);
  graphics->draw(stays);
  // The picture's last owner is gone before the canvas is read. If its place were handed to the
  // blue picture at once, this row would come out blue.
  graphics->draw(std::make_shared<Image>(picture({"rr"})), Transform::placed(0, 1));  // ends before it is drawn
  graphics->draw(std::make_shared<Image>(picture({"bb"})), Transform::placed(0, 2));
  EXPECT_EQ(drawn(), (Rows{"gg", "rr", "bb"}));
}

TEST_F(Drawing, BlendModes) {
  // Red as an example: plain alpha gives 0.8 * 0.5 + 0.2 * 0.5 = 0.5. Premultiplied, the source is
  // taken as it is: 0.8 + 0.2 * 0.5 = 0.9. Multiply gives 0.8 * 0.2 + 0.2 * 0.5 = 0.26. Replace
  // without premultiplying stores 0.8 * 0.5 = 0.4, while none stores 0.8 untouched.
  const Color target{0.2f, 0.4f, 0.6f, 1}, source{0.8f, 0.4f, 0.2f, 0.5f};
  const struct {
    Blend blend;
    bool premultiplied;
    Color want;
  } cases[] = {
      {Blend::alpha, false, {0.5f, 0.4f, 0.4f, 1}},     {Blend::alpha, true, {0.9f, 0.6f, 0.5f, 1}},
      {Blend::add, false, {0.6f, 0.6f, 0.7f, 1}},       {Blend::add, true, {1, 0.8f, 0.8f, 1}},
      {Blend::subtract, false, {0, 0.2f, 0.5f, 1}},     {Blend::multiply, true, {0.26f, 0.36f, 0.42f, 1}},
      {Blend::screen, true, {0.84f, 0.64f, 0.68f, 1}},  {Blend::lighten, true, {0.8f, 0.4f, 0.6f, 1}},
      {Blend::darken, true, {0.2f, 0.4f, 0.2f, 0.5f}},  {Blend::replace, false, {0.4f, 0.2f, 0.1f, 0.5f}},
      {Blend::replace, true, {0.8f, 0.4f, 0.2f, 0.5f}}, {Blend::none, false, {0.8f, 0.4f, 0.2f, 0.5f}},
  };
  for (const auto& one : cases) {
    graphics->clear(target);
    graphics->setBlend(one.blend, one.premultiplied);
    graphics->setColor(source);
    graphics->rectangle(Shape::fill, {0, 0, 8, 8});
    graphics->setBlend(Blend::alpha);
    expectColor(4, 4, one.want, "blend mode " + std::to_string(int(one.blend)));
  }
}

TEST_F(Drawing, StencilAndScissorLimitWhatIsDrawn) {
  const auto whole = [] { graphics->rectangle(Shape::fill, {0, 0, 8, 8}); };
  // What is drawn until endStencil marks the stencil and leaves the colours alone. The marks cover
  // columns 2 to 5 of rows 1 and 2.
  graphics->beginStencil();
  graphics->rectangle(Shape::fill, {2, 1, 4, 2});
  graphics->endStencil();
  graphics->setColor(red);
  graphics->setStencilTest(Compare::greater, 0);
  whole();
  graphics->setColor(green);
  // Below 1 means unmarked, so green goes around the red. The scissor works at the same time and
  // leaves columns 1 to 6 of rows 2 and 3.
  graphics->setStencilTest(Compare::less, 1);
  graphics->setScissor(Rect{1, 2, 6, 2});
  whole();
  graphics->setStencilTest();
  graphics->setScissor({});
  EXPECT_EQ(drawn(),
            (Rows{"........", "..rrrr..", ".grrrrg.", ".gggggg.", "........", "........", "........", "........"}));

  const CanvasRef canvas = graphics->canvas();
  graphics->setCanvas(nullptr);  // the window counts its rows the other way round
  graphics->clear(black);
  graphics->setScissor(Rect{1, 2, 3, 1});
  whole();
  graphics->setScissor({});
  EXPECT_EQ(letters(graphics->read().part(0, 0, 5, 4)), (Rows{"kkkkk", "kkkkk", "kgggk", "kkkkk"}));
}

TEST_F(Drawing, ShapesCoverThePixelsTheyAreDrawnAt) {
  graphics->setColor(red);
  // An outline runs through the pixels at both its ends, so it reaches one further than its size:
  // columns 1 to 6 and rows 1 to 4.
  graphics->rectangle(Shape::line, {1, 1, 5, 3});
  const Point dots[] = {{0, 0}, {7, 7}};
  graphics->points(dots);
  graphics->setColor(green);
  // Lines at whole coordinates must fill the pixels of that row or column, not half of two
  // neighbouring ones. The second line also includes the pixel at its end, row 6.
  const Point across[] = {{0, 6}, {8, 6}}, down[] = {{7, 0}, {7, 6}};
  graphics->line(across);
  graphics->line(down);
  EXPECT_EQ(drawn(),
            (Rows{"r......g", ".rrrrrrg", ".r....rg", ".r....rg", ".rrrrrrg", ".......g", "gggggggg", ".......r"}));

  // An L, whose inner corner points inwards, and a thick half-transparent line around two corners.
  graphics->clear();
  const Point corner[] = {{0, 0}, {3, 0}, {3, 5}, {8, 5}, {8, 8}, {0, 8}};
  graphics->polygon(Shape::fill, corner);
  EXPECT_EQ(drawn(),
            (Rows{"ggg.....", "ggg.....", "ggg.....", "ggg.....", "ggg.....", "gggggggg", "gggggggg", "gggggggg"}));
  graphics->clear();
  graphics->setColor({1, 1, 1, 0.5f});
  graphics->setLineWidth(2);
  // Where two pieces of the line meet, no pixel may be painted twice: at half opacity a second
  // coat would give 0.5 + 0.5 * 0.5 = 0.75 instead of 0.5.
  const Point bent[] = {{1, 1}, {7, 1}, {7, 7}, {1, 7}};
  graphics->line(bent);
  for (int x = 1; x < 8; x++) expectColor(x, 0, {0.5f, 0.5f, 0.5f, 0.5f}, "line");
  for (int y = 1; y < 8; y++) expectColor(7, y, {0.5f, 0.5f, 0.5f, 0.5f}, "line");

  onCanvas(64, 64);
  graphics->setColor(white);
  graphics->ellipse(Shape::fill, {32, 32}, 20, 10);
  int covered = 0;
  for (const std::string& row : drawn()) covered += int(std::ranges::count(row, 'w'));
  // The area is about 628 pixels. Fully white ones alone are counted, and 12 may be missing or too
  // many along the rim.
  EXPECT_NEAR(covered, std::numbers::pi * 20 * 10, 12);
}

TEST_F(Drawing, ShadersSeeThePictureAndTheirInputs) {
  // Small pictures lie on a shared page: the shader must not notice.
  const auto image = std::make_shared<Image>(picture({"wwww", "w..w"}));
  const auto colors = std::make_shared<Image>(picture({"rgb"}));
  const auto shader = std::make_shared<Shader>("test", R"(
uniform sampler2D colors;
uniform mat2 turn;
uniform vec2 shift[2];
uniform float unused;
vec4 pixel(vec2 uv, vec4 color) {
  if (texture(picture, uv).a == 0.0) discard;
  vec2 place = turn * vec2(uv.x, 0) + shift[1];
  return texture(colors, place) * color;
})");
  shader->send("colors", colors);
  // GLSL fills a matrix column by column, so these are the columns (0, 1) and (1, 0).
  shader->send("turn", std::array{0.f, 1.f, 1.f, 0.f});       // (x, 0) becomes (0, x)
  // The two nines belong to shift[0], which the shader doesn't read: they would show if the array
  // were sent out of step. The third of three pixels has its centre at 2.5 / 3 = 5/6.
  shader->send("shift", std::array{9.f, 9.f, 5 / 6.f, 0.f});  // the blue pixel
  // A driver may drop an input that the shader doesn't use. Sending it still has to work.
  shader->send("unused", std::array{1.f});
  graphics->setShader(shader);
  graphics->draw(image);
  // The first picture may still be waiting to be drawn. It has to keep the old inputs and stay
  // blue.
  shader->send("turn", std::array{1.f, 0.f, 0.f, 1.f});
  // The four columns have their centres at 0.125, 0.375, 0.625 and 0.875. Moved by -0.1 they read
  // red, red, green and blue, which also shows that uv spans the picture from 0 to 1 and not the
  // page it lies on.
  shader->send("shift", std::array{9.f, 9.f, -0.1f, 0.f});
  graphics->draw(image, Transform::placed(4, 0));
  graphics->setShader(nullptr);
  graphics->draw(image, Transform::placed(0, 3));
  EXPECT_EQ(drawn(),
            (Rows{"bbbbrrgb", "b..br..b", "........", "wwww....", "w..w....", "........", "........", "........"}));
}

// Only the used part of a canvas is copied and cleared: nobody may see a difference.
TEST_F(Drawing, CanvasesAreCopiedAndClearedWhole) {
  const CanvasRef target = graphics->canvas(), canvas = std::make_shared<Canvas>(32, 32);
  // This does what drawing without a shader does, but a shader of one's own could treat
  // transparent pixels in its own way. It therefore gives the full picture to compare with.
  const auto copy =
      std::make_shared<Shader>("copy", "vec4 pixel(vec2 uv, vec4 color) { return texture(picture, uv) * color; }");
  graphics->setCanvas(canvas);
  graphics->setColor(red);
  graphics->rectangle(Shape::fill, {9, 11, 5, 3});
  graphics->setColor(white);
  for (const Filter filter : {Filter::nearest, Filter::linear}) {
    canvas->setFilter(filter);
    for (const Transform& place : {Transform::placed(0, 0), Transform::placed(40.2, 3.2, 0, -1.5, 1.5),
                                   Transform::placed(20.3, 4.6, 0.7, 1.3, 0.8)}) {
      Rows pictures[2];
      for (const bool whole : {false, true}) {
        onCanvas(48, 48);
        graphics->setShader(whole ? copy : nullptr);
        graphics->draw(canvas, place);
        // This part cuts through the red rectangle: columns 10 to 13 of row 11 are all that it
        // holds of it.
        graphics->draw(canvas, {10, 0, 20, 12}, place);
        graphics->setShader(nullptr);
        pictures[whole] = drawn();
      }
      EXPECT_EQ(pictures[0], pictures[1]);
      // Two empty pictures would be equal as well.
      EXPECT_NE(pictures[0], Rows(48, std::string(48, '.')));
    }
  }

  graphics->setCanvas(canvas);
  // The scissor lets the clear reach columns 0 to 9, so red stays in columns 10 to 13. The canvas
  // must still count them as used afterwards, or the later full clear would leave them behind.
  graphics->setScissor(Rect{0, 0, 10, 32});
  graphics->clear();
  graphics->setScissor({});
  EXPECT_EQ(drawn()[12].substr(8, 7), "..rrrr.");
  graphics->setColor(blue);
  // The rectangle hangs over the edge of the 32 by 32 canvas, so the used part has to end at the
  // edge.
  graphics->rectangle(Shape::fill, {30, 30, 9, 9});
  graphics->clear();
  EXPECT_EQ(drawn(), Rows(32, std::string(32, '.')));
  // Clearing with a colour uses every pixel, so the next clear has to reach them all.
  graphics->clear(green);
  graphics->clear();
  EXPECT_EQ(drawn(), Rows(32, std::string(32, '.')));
  graphics->setCanvas(target);
}

// The text for success is returned like a message, so a check for certain words fails and doesn't
// pass unnoticed.
std::string errorOf(const std::function<void()>& run) {
  try {
    run();
  } catch (const std::exception& error) {
    return error.what();
  }
  return "no error";
}

TEST_F(Drawing, TransparentBordersAreSkippedOnlyWhereTheyDoNothing) {
  const auto image = std::make_shared<Image>(picture({".....", "....r"}));
  onCanvas(5, 2);
  graphics->clear(blue);
  graphics->draw(image);
  EXPECT_EQ(drawn(), (Rows{"bbbbb", "bbbbr"}));
  // The new picture has its visible pixel in another corner, so the borders have to be worked out
  // afresh.
  image->replace(picture({"g....", "....."}));
  graphics->draw(image);
  EXPECT_EQ(drawn(), (Rows{"gbbbb", "bbbbr"}));
  // When replacing, a transparent pixel does something: it wipes out what was there. The borders
  // have to be drawn after all.
  graphics->setBlend(Blend::replace);
  graphics->draw(image);
  graphics->setBlend(Blend::alpha);
  EXPECT_EQ(drawn(), (Rows{"g....", "....."}));
}

// One by one, nothing is left out. No edge of a picture's pixel lies on the centre of one of the canvas.
TEST_F(Drawing, ACrowdLooksTheSameAsOneByOne) {
  // The three pictures differ in ways that matter for drawing many at once: one has a
  // half-transparent pixel, one is fully opaque, and one is too wide for an atlas page.
  Pixels veiled = picture({"rg.b", ".wwk", "b.gr"}), large(AtlasPage::largest + 1, 2);
  veiled.set(1, 1, {1, 1, 0, 0.5f});
  for (int x = 0; x < large.width(); x += 3) large.set(x, x % 2, green);
  const TextureRef images[] = {std::make_shared<Image>(veiled), std::make_shared<Image>(picture({"rb", "kw"})),
                               std::make_shared<Image>(large)};
  const auto crowd = [&](unsigned seed, bool one_by_one) {
    std::mt19937 random(seed);
    // Both ends can come up. The same seed gives the same rolls in the same order, so both runs
    // draw the same 600 things.
    const auto roll = [&](int from, int to) { return from + int(random() % unsigned(to - from + 1)); };
    onCanvas(150, 70);
    for (int i = 0; i < 600; i++) {
      if (i % 50 == 0) graphics->setScissor(roll(0, 1) ? std::optional(Rect{33, 5, 100, 50}) : std::nullopt);
      graphics->setColor({1, float(roll(0, 1)), 1, roll(0, 4) ? 1 : 0.5f});
      const double x = roll(-20, 150) + 0.25, y = roll(-20, 70) + 0.75, turn = roll(0, 9) ? 0 : 0.3;
      // A negative size mirrors a picture. A rectangle adds 10 below, so its sides are at least 1.
      const double wide = roll(-9, 14), high = roll(-9, 14);
      if (const int kind = roll(0, 3); kind < 3)
        graphics->draw(images[kind], Transform::placed(x, y, turn, wide, high));
      else
        graphics->rectangle(Shape::fill, {x, y, wide + 10, high + 10});
      if (one_by_one) graphics->flush();
    }
    graphics->setScissor({});
    return graphics->read().png();
  };
  // The images are compared inside EXPECT_TRUE, so a failure prints the seed and not the bytes of
  // two files.
  for (unsigned seed = 1; seed <= 6; seed++) EXPECT_TRUE(crowd(seed, false) == crowd(seed, true)) << seed;
}

TEST_F(Drawing, ACoverKeepsOnlyWhatIsSeen) {
  const auto box = [](float left, float top, float right, float bottom) {
    const auto at = [](float x, float y) {
      return Vertex{x, y, 1.5f / AtlasPage::size, 1.5f / AtlasPage::size, bytes(white)};  // every page is white there
    };
    return Corners{at(left, top), at(right, top), at(right, bottom), at(left, bottom)};
  };
  // The quads come from the top down. The second is hidden by the first, and of the third, cut to
  // 200 by 200, a rim of 40000 - 38416 = 1584 pixels is seen. Without spare pieces it may be kept
  // whole, 78416 pixels together, under the limit of 80000. With 100 to spare it has to be cut up,
  // to stay within 44000.
  for (const size_t spare : {0, 100}) {
    Cover cover(200, 200, spare);
    for (const Corners& quad : {box(2, 2, 198, 198), box(50, 50, 90, 90), box(-9, -9, 300, 300)})
      cover.layBeneath(quad, {0, 0, 200, 200}, AtlasPage::newest().get());
    double filled = 0;
    // Corners 0 and 2 lie opposite each other, so they give the area of an upright piece.
    for (const Corners& piece : cover.kept()) filled += (piece[2].x - piece[0].x) * (piece[2].y - piece[0].y);
    EXPECT_LE(cover.kept().size(), 2 + spare);
    EXPECT_LE(filled, 200 * 200 * (spare ? 1.1 : 2));
  }
}

TEST_F(Drawing, ErrorsTellWhereAndWhat) {
  const auto compile = [](const std::string& source) { return errorOf([&] { Shader("glow", source); }); };
  // The line is counted in the script's own source, whatever the renderer puts in front of it.
  EXPECT_NE(compile("vec4 pixel(vec2 uv, vec4 color) {\n  return colour;\n}").find("glow:2:"), std::string::npos);
  const std::string typo = compile("vec4 pixel(vec2 uv, vec4 color) {\n  return colr * 2.0;\n}");
  // The misspelt name has to stand in the first line of the message.
  EXPECT_TRUE(typo.starts_with("glow:2: ") && typo.find("colr") < typo.find('\n')) << typo;
  EXPECT_NE(compile("vec4 effect() { return vec4(1); }").find("vec4 pixel(vec2 uv, vec4 color)"), std::string::npos);
  Shader shader("glow",
                "uniform float amount, size;\nvec4 pixel(vec2 uv, vec4 color) { return color * amount * size; }");
  EXPECT_NE(errorOf([&] { shader.send("amuont", std::array{1.f}); }).find("it has amount, size"), std::string::npos);
  EXPECT_NE(errorOf([&] {
              shader.send("amount", std::array{1.f, 2.f});
            }).find("takes 1 numbers, not 2"),
            std::string::npos);
  EXPECT_NE(errorOf([] { Pixels::decode("no picture", "ui/heart.png"); }).find("ui/heart.png"), std::string::npos);
  EXPECT_NE(errorOf([] { graphics->draw(graphics->canvas()); }).find("into itself"), std::string::npos);
}

// A glyph of an image font is as wide as its letter's place in the alphabet.
FontRef steps() { return Font::image(picture({"kwkwwkwwwkwkw", "kwkwwkwwwkwk.", "kwkwwkwwwkwkw"}), "abc \u4f60"); }

TEST_F(Drawing, TextIsMeasuredAndWrapped) {
  // The black columns part the glyphs. The white ones between them make a 1 wide, b 2 and c 3, and
  // the space and the Chinese character 1 each. So abc measures 6, and a text of several lines is
  // as wide as its widest.
  const FontRef font = steps();
  EXPECT_EQ(font->width("abc"), 6);
  EXPECT_EQ(font->width("a\nccc\nb"), 9);
  // A line may fill its limit exactly: cc cc takes 6 + 1 + 6 = 13. Spaces at a break are dropped.
  // A word of five c is cut after every second one, since three would take 9 of the 7 allowed, and
  // its rest shares a line with the next word. A byte that isn't UTF-8 becomes the replacement
  // character.
  const struct {
    const char* text;
    double limit;
    Rows want;
  } cases[] = {
      {"cc cc cc", 13, {"cc cc", "cc"}},
      {"cc   cc", 8, {"cc", "cc"}},
      {"a\n\nb", 100, {"a", "", "b"}},
      {"ccccc aa", 7, {"cc", "cc", "c aa"}},                        // a word wider than the line
      {"c", 1, {"c"}},                                              // and a letter
      {"cc \u4f60\u4f60\u4f60", 8, {"cc \u4f60", "\u4f60\u4f60"}},  // no spaces needed between Chinese characters
      {"a\xff"
       "b",
       100,
       {"a\uFFFD"
        "b"}},
  };
  for (const auto& one : cases) EXPECT_EQ(font->wrap(one.text, one.limit), one.want) << one.text;
}

TEST_F(Drawing, TextIsPrintedInItsColorsAndAlignment) {
  graphics->setFont(steps());
  graphics->setColor({1, 1, 1, 1});
  // Alignment goes by the whole line, not by the coloured pieces: a and the Chinese character take
  // 2 of 7, so the line starts at column 5.
  graphics->printf({{"a", red}, {"\u4f60\n", white}, {"b", green}}, 7, Align::right);
  EXPECT_EQ(drawn(),
            (Rows{".....rw.", ".....r..", ".....rw.", ".....gg.", ".....gg.", ".....gg.", "........", "........"}));
}

TEST_F(Drawing, FallbacksStandOnTheSameLine) {
  const char* descriptor =
      "info face=\"two words\" size=4\ncommon lineHeight=4 base=3 scaleW=4 scaleH=4 pages=1\n"
      "page id=0 file=\"page 1.png\"\nchars count=1\n"
      "char id=120 x=1 y=0 width=2 height=1 xoffset=0 yoffset=2 xadvance=3 page=0 chnl=15\n";
  std::string asked;
  const FontRef font = Font::bitmap(descriptor, [&](const std::string& file) {
    asked = file;
    return picture({"rgbr"});
  });
  // The file name holds a space and was in quotes, so the line can't simply be split at its
  // spaces.
  EXPECT_EQ(asked, "page 1.png");
  EXPECT_FALSE(font->has('a'));
  font->setFallbacks({steps()});
  EXPECT_TRUE(font->has('a'));
  graphics->setFont(font);
  // The x covers row 2 and moves on by 3. The a comes from the other font, is 3 high and has to
  // end on the same base line, so it fills rows 0 to 2 of column 3.
  graphics->print({{"xax", white}});
  EXPECT_EQ(drawn(),
            (Rows{"...w....", "...w....", "gb.wgb..", "........", "........", "........", "........", "........"}));
}

TEST_F(Drawing, BitmapFontsBearAbsurdLines) {
  const std::string descriptor =
      "info face=" + std::string(500'000, 'a') + " x=\"\ncommon lineHeight=4 base=\npage id=0 file=a\n" +
      "char id=120 x=2147483647 y=1 width=2147483647 height=99999999999999999999 xadvance=3\n" +
      "char id=121 x=1 width=2147483647 height=1 yoffset=-2147483648 xadvance=2\n";
  // Missing values, numbers too large for an int and a very long line must neither throw nor
  // overflow. The advances still count: 3 + 2 = 5.
  const FontRef font = Font::bitmap(descriptor, [&](const std::string&) { return picture({"rgbr"}); });
  EXPECT_EQ(font->width("xy"), 5);
  // From column 1 on, three of the four columns are left, however many are asked for.
  EXPECT_EQ(picture({"rgbr"}).part(1, 0, INT32_MAX, INT32_MAX).width(), 3);
}

TEST_F(Drawing, ShadersDeclareInputsInAnyWay) {
  // Inputs inside comments must not be counted, while arrays, precision words, several names in
  // one declaration and long gaps must be understood.
  Shader shader("long",
                "// uniform float no;\nuniform highp float a[2], b" + std::string(500'000, ' ') +
                    ";\n/* uniform\nint none; */ uniform vec2 c;\nvec4 pixel(in vec2 uv, vec4 k) { return k; }");
  EXPECT_TRUE(errorOf([&] { shader.send("d", std::array{1.f}); }).ends_with("it has a, b, c"));
}

TEST_F(Drawing, TrueTypeGlyphsAreAllOrNothing) {
  std::ifstream file("assets/fonts/unifont.ttf", std::ios::binary);
  ASSERT_TRUE(file) << "run this from the repository";
  std::stringstream bytes;
  bytes << file.rdbuf();
  const FontRef font = Font::trueType(std::make_shared<std::string>(bytes.str()), 16);
  EXPECT_EQ(font->height(), 16);
  // At size 16 the Latin letters are 8 wide and the Chinese one 16.
  EXPECT_EQ(font->width("ab\u4f60"), 32);
  onCanvas(32, 16);
  graphics->setFont(font);
  graphics->print({{"H\u4f60", white}});
  const Rows rows = drawn();
  EXPECT_EQ(rows[5].substr(0, 8), ".w....w.") << "H";
  // Smoothed edges would show up as question marks.
  for (const std::string& row : rows) EXPECT_EQ(row.find_first_not_of(".w"), std::string::npos) << row;
}

TEST_F(Drawing, PicturesSurviveAsFiles) {
  const Pixels pixels = picture({"rgb.", "kw.r"});
  EXPECT_EQ(letters(Pixels::decode(pixels.png(), "test")), letters(pixels));
}

TEST(Pictures, OneOfTheirGreysMayBeTransparent) {
  // Four greys of two bits each; white is the transparent one.
  const std::string_view file(
      "\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR\0\0\0\4\0\0\0\1\2\0\0\0\0\x96\xe7\x48\xb0\0\0\0\2tRNS\0\3\xef\x9a\x9c\x82"
      "\0\0\0\x0aIDAT\x78\xda\x63\x90\x06\0\0\x1d\0\x1c\x23\x7c\x8f\xac\0\0\0\0IEND\xae\x42\x60\x82",
      81);
  const Pixels pixels = Pixels::decode(file, "greys");
  ASSERT_EQ(pixels.width(), 4);
  // Two bits hold 0 to 3, so a grey is its value divided by 3. The first three have to stay
  // opaque.
  for (int x : {0, 1, 2}) EXPECT_EQ(pixels.get(x, 0), (Color{x / 3.f, x / 3.f, x / 3.f, 1})) << x;
  EXPECT_EQ(pixels.get(3, 0).a, 0);
}

TEST(Transforms, StepsActNewestFirst) {
  Transform transform;
  // Each step works within the ones before it, so the step added last is the first to touch a
  // point.
  transform.translate(10, 20).rotate(std::numbers::pi / 2).scale(2, 3).shear(1, 0);
  const Point mapped = transform.map({1, 1});  // sheared (2, 1), scaled (4, 3), turned (-3, 4), moved (7, 24)
  EXPECT_NEAR(mapped.x, 7, 1e-9);
  EXPECT_NEAR(mapped.y, 24, 1e-9);
  const Point back = transform.unmap(mapped);
  EXPECT_NEAR(back.x, 1, 1e-9);
  EXPECT_NEAR(back.y, 1, 1e-9);
  // The arguments are position, turn, scale, origin and shear. The origin is taken off first, so
  // the point (3, 4) lands exactly on (5, 6).
  const Transform placed = Transform::placed(5, 6, 0.7, 2, -1, 3, 4, 0.1, 0.2);
  Transform steps;
  steps.translate(5, 6).rotate(0.7).scale(2, -1).shear(0.1, 0.2).translate(-3, -4);
  for (Point point : {Point{0, 0}, Point{3, 4}, Point{-7, 2}}) {
    EXPECT_NEAR(placed.map(point).x, steps.map(point).x, 1e-9);
    EXPECT_NEAR(placed.map(point).y, steps.map(point).y, 1e-9);
  }
}

// Scripts may hold pictures until the very end, and the error screen may open a window again.
TEST(Windows, PicturesMayOutliveTheWindow) {
  // Declared outside the loop, the picture outlives the first window and its renderer.
  std::shared_ptr<Image> image;
  for (int round = 0; round < 2; round++) {
    Window window("test", {.width = 32, .height = 32});
    Graphics graphics(window);
    // In the second round this lets go of the first picture, whose window is gone while another
    // one is open.
    image = std::make_shared<Image>(picture({"r"}));
    graphics.setCanvas(std::make_shared<Canvas>(2, 1));
    graphics.clear();
    graphics.draw(image);
    EXPECT_EQ(letters(graphics.read()), Rows{"r."});
    window.setMode({.width = 48, .height = 40, .fullscreen = false, .vsync = false});
    EXPECT_EQ(window.width(), 48);
    EXPECT_EQ(letters(graphics.read()), Rows{"r."}) << "a canvas keeps its picture when the window changes";
  }
}

}  // namespace
