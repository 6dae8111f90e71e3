// The state "Testing" (--test): one sentence printed as it is and once as a Text, to compare how they look.
#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/drawing/draw.hpp"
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

void TestingState::draw_() {
  Draw->setColor(1, 1, 1);
  if (state == "MAIN") {
    Graphics->setFont(*font);
    Graphics->printf("~ テスティング ~", 0, 16, *SCREEN_WIDTH, "center");
    Graphics->printf(test_sentence, 0, 240, *SCREEN_WIDTH, "center");
  }
  if (Texture* mascot = Assets->getTexture("vantora/tollick/wave_9"))
    Draw->draw(mascot, SCREEN_WIDTH / 2, *SCREEN_HEIGHT, 0, 2, 2, mascot->getWidth() / 2.0, mascot->getHeight());
  stage->draw();
}

SCRIPT_CLASS(TestingState) {}
