// The state "Testing" (--test): one sentence printed as it is and once as a Text, to compare how they look.
// Vantora.getState().state = "GAMEPAD" in the console shows what a pad does instead.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/stage.hpp"
#include "engine/text/text.hpp"

class TestingState : public script::Instance {
  SCRIPT_MEMBERS(TestingState)

 public:
  FIELD(Ref<Stage>, stage){this};
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Text>, text){this};
  FIELD(std::string, state) = "MAIN";

  METHOD(enter) void enter_();
  METHOD(update) void update_() { stage->update(); }
  METHOD(draw) void draw_();
};

static constexpr const char* test_sentence = "The quick brown fox jumps over the lazy dog.";

void TestingState::enter_() {
  stage = script::make<Stage>();
  font = Assets->getFont("main");
  state = "MAIN";
  text = script::make<Text>(test_sentence, 0, 272, *SCREEN_WIDTH, *SCREEN_HEIGHT, script::table("align", "center"));
  stage->addChild(*text);
}

// The left stick as it is, in white, and past its dead zone, in red.
static void drawTestedStick() {
  constexpr double x = 120, y = 418, radius = 40;
  Draw->setColor(namedColor("ltgray"));
  Graphics->circle("line", x, y, radius);
  for (const bool raw : {true, false}) {
    const auto [across, down] = Input->getThumbstick("left", raw);
    Draw->setColor(namedColor(raw ? "white" : "red"));
    Graphics->circle("line", x + across * radius, y + down * radius, 10);
  }
}

// The pad's cross around the stick, and the four actions on the other side.
static void drawTestedDirections() {
  const struct {
    std::string name, mark;
    double x, y;
  } directions[] = {
      {"left", "[<]", 64, 400}, {"down", "[V]", 104, 426}, {"right", "[>]", 144, 400}, {"up", "[^]", 104, 374}};
  for (const auto& [name, mark, x, y] : directions) {
    Draw->setColor(namedColor(Input->keyDown("gamepad:dp" + name) ? "white" : "gray"));
    Graphics->print(mark, x, y);
    Draw->setColor(namedColor(Input->down(name) ? "white" : "gray"));
    Graphics->print(mark, x + 402, y);
  }
}

void TestingState::draw_() {
  Draw->setColor(1, 1, 1);
  Graphics->setFont(*font);
  if (state == "MAIN") {
    Graphics->printf("~ テスティング ~", 0, 16, *SCREEN_WIDTH, "center");
    Graphics->printf(test_sentence, 0, 240, *SCREEN_WIDTH, "center");
  } else if (state == "GAMEPAD") {
    Graphics->printf("~ コントローラーテスト ~", 0, 16, *SCREEN_WIDTH, "center");
    drawTestedStick();
    drawTestedDirections();
  }
  Draw->setColor(1, 1, 1);
  if (Texture* mascot = Assets->getTexture("vantora/tollick/wave_9"))
    Draw->draw(mascot, SCREEN_WIDTH / 2, *SCREEN_HEIGHT, 0, 2, 2, mascot->getWidth() / 2.0, mascot->getHeight());
  stage->draw();
}

SCRIPT_CLASS(TestingState) {}
