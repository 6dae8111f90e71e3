// Texts: what the main thread spends on letters that move, and on a new page. "ticks" is the share of a tick at 30 a
// second; both have to stay below 0.033. Compare: the same letters, printed in one piece.
#include <benchmark/benchmark.h>

#include <fstream>

#include "bench.hpp"
#include "engine/assets/assets.hpp"
#include "engine/text/text.hpp"

namespace {

using script::Any;

struct Screen {
  platform::Window window{"bench", {.vsync = false}};
  platform::Graphics graphics{window};
  Screen() {
    std::ifstream file("assets/fonts/main.ttf", std::ios::binary);
    const auto bytes =
        std::make_shared<const std::string>(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
    runScript("Assets.clear()");
    const Any fonts = Any::of(Assets)["data"]["fonts"];
    for (const char* id : {"main", "main_mono"}) fonts.set(id, wrap<Font>(platform::Font::trueType(bytes, 32)));
  }
};

std::string words(int letters) {
  std::string text;
  while (int(text.size()) < letters) text += "steer the heart ";
  return text.substr(0, letters);
}

void movingLetters(benchmark::State& state, const std::string& style) {
  Screen screen;
  runScript("stage = Stage() text = stage:addChild(Text('', 0, 0, 640, 480))");
  Text& text = *Any::global("text").object<Text>();
  text.setText("[style:" + style + "][shake:2][wave:3]" + words(300));
  for (auto _ : state) {
    text.update();
    text.draw();
    state.PauseTiming();  // the driver's threads
    screen.graphics.present();
    state.ResumeTiming();
  }
  countTicks(state);
}
BENCHMARK_CAPTURE(movingLetters, plain, "none");
BENCHMARK_CAPTURE(movingLetters, dark, "dark");

void printedLetters(benchmark::State& state) {
  Screen screen;
  screen.graphics.setFont(Assets->getFont("main")->get());
  const platform::TextRuns text = {{words(300), {}}};
  for (auto _ : state) {
    screen.graphics.printf(text, 640, platform::Align::left);
    state.PauseTiming();
    screen.graphics.present();
    state.ResumeTiming();
  }
  countTicks(state);
}
BENCHMARK(printedLetters);

// `drawn`: also what the letters take until the driver has them.
void newPage(benchmark::State& state, bool drawn) {
  Screen screen;
  runScript("stage = Stage() text = stage:addChild(Text('', 0, 0, 640, 480))");
  Text& text = *Any::global("text").object<Text>();
  const std::string page = "* " + words(250) + "[color:yellow]" + words(250);
  for (auto _ : state) {
    drawn ? text.setText(page) : void(text.textToNodes(page));
    state.PauseTiming();
    screen.graphics.present();
    script::collect();
    state.ResumeTiming();
  }
  countTicks(state);
}
BENCHMARK_CAPTURE(newPage, laid_out, false);
BENCHMARK_CAPTURE(newPage, drawn, true);

}  // namespace
