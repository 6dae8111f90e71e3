// 10,000 moving sprites from one image, by the engine's renderer and by SDL's own, on the same driver.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <cmath>

#include "platform/gl.hpp"
#include "platform/graphics.hpp"

using namespace platform;

static constexpr int sprites = 10000;

// A disc on a transparent ground, measured from the middle at 7.5: the corner lies about 10.6 away
// and gets alpha 0, pixel (7, 0) about 7.5 away and gets alpha 1.
static Pixels picture() {
  Pixels pixels(16, 16);
  for (int y = 0; y < 16; y++) {
    for (int x = 0; x < 16; x++)
      pixels.set(x, y, {x / 15.f, y / 15.f, 0.5f, std::hypot(x - 7.5, y - 7.5) < 8 ? 1.f : 0.f});
  }
  return pixels;
}

// Shared by both renderers, so they draw the same places. Sprite 20 in frame 17 stands at 740 %
// 624 + 1 = 117, 1220 % 464 + 1 = 293; the shift starts over every 16 frames.
static Point placeOf(int sprite, int frame) {
  return {double(sprite * 37 % 624 + frame % 16), double(sprite * 61 % 464 + frame % 16)};
}

// Argument 1: the sprites turn, too.
static void spritesByEngine(benchmark::State& state) {
  // Locals go in reverse order: the image and canvas pointers first, then the graphics, the window
  // last.
  Window window("bench", {.vsync = false});
  Graphics graphics(window);
  const auto canvas = std::make_shared<Canvas>(640, 480);
  const auto image = std::make_shared<Image>(picture());
  int frame = 0;
  for (auto _ : state) {
    frame++;
    graphics.setCanvas(canvas);
    graphics.clear({0, 0, 0, 1});
    for (int i = 0; i < sprites; i++) {
      const Point at = placeOf(i, frame);
      graphics.draw(image, Transform::placed(at.x, at.y, state.range(0) * frame * 0.01));
    }
    graphics.setCanvas(nullptr);
    graphics.draw(canvas);
    graphics.present();
    // Waits until the driver has carried out the frame; without it the time would cover little
    // more than handing over the commands.
    glFinish();
  }
}
BENCHMARK(spritesByEngine)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

static void spritesBySdl(benchmark::State& state) {
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  // Has to be set before SDL_CreateRenderer, which reads it.
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_Window* window = SDL_CreateWindow("bench", 0, 0, 640, 480, SDL_WINDOW_OPENGL);
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE);
  SDL_Texture* canvas = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, 640, 480);
  Pixels pixels = picture();
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 16, 16);
  // The pitch is 64 bytes, 16 pixels of 4 bytes, and all rows are read on from the first, so they
  // have to lie in one block.
  SDL_UpdateTexture(texture, nullptr, pixels.row(0), 16 * 4);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  int frame = 0;
  for (auto _ : state) {
    frame++;
    SDL_SetRenderTarget(renderer, canvas);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (int i = 0; i < sprites; i++) {
      const Point at = placeOf(i, frame);
      const SDL_FRect target{float(at.x), float(at.y), 16, 16};
      // Turns about the upper left corner; with a null pointer SDL would turn about the middle.
      const SDL_FPoint corner{0, 0};
      // SDL wants degrees where the engine's renderer gets radians: frame 100 gives 1 radian,
      // about 57.3 degrees.
      const double degrees = state.range(0) * frame * 0.01 * 180 / M_PI;
      if (degrees == 0) SDL_RenderCopyF(renderer, texture, nullptr, &target);
      if (degrees != 0) SDL_RenderCopyExF(renderer, texture, nullptr, &target, degrees, &corner, SDL_FLIP_NONE);
    }
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_RenderCopy(renderer, canvas, nullptr, nullptr);
    SDL_RenderPresent(renderer);
    glFinish();
  }
  // Frees the textures made from it as well, so they need no calls of their own.
  SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
BENCHMARK(spritesBySdl)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();
