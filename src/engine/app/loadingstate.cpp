/*
 * Plays the intro while the engine's assets and the list of mods load, then starts what comes
 * next. The intro advances in draw_(), through three phases: the logo assembles, rests and bursts.
 * Loading begins when the first phase ends or a key is pressed, and its callback sets
 * load_complete. update_() waits for the load, for the intro or its fade to end and for key_check,
 * and then calls handOver() once.
 */
#include "engine/app/loadingstate.hpp"

#include <cmath>

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/vantora.hpp"
#include "engine/debug/console.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/stage.hpp"

using script::Any;

// The intro is drawn on a canvas of this size and shown doubled, at 640 by 480.
static constexpr double intro_width = 320, intro_height = 240;

void LoadingState::init_() {
  logo = Assets->readTexture("assets/sprites/vantora/title_logo.png");
  logo_heart = Assets->readTexture("assets/sprites/vantora/title_logo_heart.png");
}

void LoadingState::enter_() {
  Any::setGlobal("Mod", {});
  w = logo->getWidth();
  h = logo->getHeight();
  x = (intro_width - w) / 2;
  y = (intro_height - h) / 2 - 10;
  loading = load_complete = animation_done = skipped = done_loading = false;
  animation_phase = animation_phase_plus = 0;
  animation_phase_timer = siner = factor2 = fader_alpha = 0;
  factor = logo_alpha = logo_alpha_2 = 1;
  // With the argument "wait", the hand-over is held back until a key is pressed.
  key_check = !Vantora->field("Args")["wait"];
  // Returns before the sounds are read; draw_() leaves early under the same setting and so never
  // reaches them.
  if (Vantora->setting("skipIntro")) return beginLoad();
  intro_sound = Assets->readSound("assets/sounds/vantora_intro.ogg");
  end_sound = Assets->readSound("assets/sounds/vantora_intro_end.ogg");
  intro_sound->play();
}

// The loader answers in order: when the mods are there, the assets are the engine's own and complete.
void LoadingState::beginLoad_() {
  Vantora->clearAssets(true);
  // Set before the requests go out, so that ensureLoad() doesn't start a second load meanwhile.
  loading = true;
  load_complete = false;
  Vantora->loadAssets("", "all", "");
  Vantora->loadAssets("", "mods", "", closure([this] {
                        loading = false;
                        load_complete = true;
                        Assets->saveData();
                        Vantora->setDesiredWindowTitleAndIcon();
                      }));
}

void LoadingState::ensureLoad() {
  if (!loading && !load_complete) beginLoad();
}

void LoadingState::onKeyPressed_() {
  // Also ends the waiting that "wait" asked for. The intro isn't cut off: skipped makes draw_()
  // lay a fade over it.
  key_check = skipped = true;
  ensureLoad();
}

void LoadingState::update_() {
  // done_loading keeps a later update from handing over again.
  if (done_loading || !load_complete || !key_check) return;
  if (animation_done || Vantora->setting("skipIntro")) handOver();
}

void LoadingState::handOver_() {
  done_loading = true;
  Stage& stage = Vantora->field("Stage").need<Stage>();
  // Console and DebugSystem are put in place before a state or mod starts, so that it finds them
  // there.
  Any(Vantora).set("Console", stage.addChild(*script::make<Console>()));
  Any(Vantora).set("DebugSystem", stage.addChild(*script::make<DebugSystem>()));
  REGISTRY_LOADED = true;
  if (Vantora->field("Args")["test"])
    Vantora->setState("Testing", Rest());
  else if (AUTO_MOD_START && *TARGET_MOD)
    Vantora->startMod(*TARGET_MOD);
  else
    Vantora->setState("MainMenu", Rest());
}

// --- the intro

void LoadingState::drawAroundLogo(Texture& picture, double alpha, double dx, double dy) {
  // Centres the picture on the logo, whatever its size: on a logo 100 wide, one of 20 starts at x
  // + 40. Rounding down keeps it on whole pixels.
  Draw->setColor(1, 1, 1, alpha);
  Draw->draw(&picture, std::floor(x + dx + (w - picture.getWidth()) / 2),
             std::floor(y + dy + (h - picture.getHeight()) / 2));
}

// Three waves of its rows, which calm down.
void LoadingState::drawAssembling(double step) {
  siner += step;
  // Falls faster the longer it runs and reaches 0 after about 40 steps, under three seconds.
  factor -= (0.003 + siner / 900) * step;
  if (factor < 0) {
    factor = 0;
    animation_phase = 1;
    ensureLoad();
  }
  Draw->setColor(1, 1, 1, (1 - factor) / 2);
  for (int row = 0; row < logo->getHeight(); ++row) {
    for (int wave = 0; wave < 3; ++wave) {
      const double left = x + 40 * std::sin(siner / 5 + row / 3.0 + 0.6 * wave) * factor;
      // Strips are two rows high and overlap; the last is cut to the one row that is left.
      Draw->drawPart(logo, std::max(std::floor(left), 0.0), std::max(std::floor(y + row), 0.0), 0, row, w,
                     std::min(2.0, h - row));
    }
  }
}

void LoadingState::drawAtRest(double step) {
  drawAroundLogo(*logo, logo_alpha);
  animation_phase_timer += step;
  // Rests for at least 30 steps, two seconds, and for as long as the load takes.
  if (animation_phase_timer < 30 || !load_complete) return;
  // The burst counts siner from 0 again.
  siner = factor = 0;
  animation_phase = 2;
  end_sound->play();
}

void LoadingState::drawBurst(double step) {
  if (animation_phase_plus == 0) {
    // Takes 40 steps to reach 20, and then the fading starts.
    siner += 0.5 * step;
    if (siner >= 20) animation_phase_plus = 1;
  }
  if (animation_phase_plus == 1) {
    siner += 0.5 * step;
    logo_alpha -= 0.02 * step;
    logo_alpha_2 -= 0.08 * step;
  }

  drawAroundLogo(*logo, logo_alpha_2);
  // The copies stay faint, 0.14 at most, and fade with the heart.
  const double alpha = std::min(siner / 30, 0.14) * logo_alpha;
  factor2 += 0.05 * step;
  for (int i = 0; i < 10; ++i) {
    const double angle = siner / 8 + i / 2.0, distance = i * factor2;
    // Each i gives four mirrored copies, which factor2 drives apart; those of i = 0 stay in the
    // middle.
    for (const int down : {-1, 1})
      for (const int across : {-1, 1})
        drawAroundLogo(*logo, alpha, across * std::sin(angle) * distance, down * std::cos(angle) * distance);
  }
  drawAroundLogo(*logo_heart, logo_alpha);
  // Runs on below 0, which leaves the canvas empty for 25 steps. After a skip, drawFade() ends the
  // intro instead.
  if (logo_alpha <= -0.5 && !skipped) animation_done = true;
}

void LoadingState::drawFade(double step) {
  Draw->setColor(0, 0, 0, fader_alpha);
  Graphics->rectangle("fill", 0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  // Taken before the fade grows, so a fully black frame has been drawn by the time the intro
  // counts as done.
  const bool over = fader_alpha > 1;
  animation_done |= over;
  fader_alpha = std::max(fader_alpha + 0.04 * step, 0.0);
  for (Sound* sound : {&*intro_sound, &*end_sound}) {
    if (over) sound->stop();
    sound->setVolume(std::max(0.0, 1 - fader_alpha));
  }
}

void LoadingState::draw_() {
  Draw->setColor(1, 1, 1);
  // A logo of double size, centred on 640 by 480: (640 - 2w) / 2 is 320 - w.
  if (Vantora->setting("skipIntro")) return Draw->draw(logo, intro_width - w, intro_height - h, 0, 2, 2);

  // The intro counts in steps, 15 to a second.
  const double step = DT * 15;
  Canvas* canvas = Draw->pushCanvas(intro_width, intro_height);
  if (animation_phase == 0) drawAssembling(step);  // a phase that ends hands over within the frame
  if (animation_phase == 1) drawAtRest(step);
  if (animation_phase == 2) drawBurst(step);
  Draw->popCanvas();
  Draw->setColor(1, 1, 1);
  Draw->drawCanvas(canvas, 0, 0, 0, 2, 2);
  if (skipped) drawFade(step);
  Draw->setColor(1, 1, 1);
}

SCRIPT_CLASS(LoadingState) {}
