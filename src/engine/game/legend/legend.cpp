/*
 * Runs a slide show from its first moment on the stage to the fade back into the world. Going on
 * the stage starts the music and the script, which calls back for slides. Each tick moves the
 * script first, then looks for a skip, then fades the slides. A skip goes through onFinish once
 * the screen is black, as the script's own end does.
 */
#include "engine/game/legend/legend.hpp"

#include "engine/assets/music.hpp"
#include "engine/core/state.hpp"
#include "engine/game/game.hpp"
#include "engine/game/legend/legendcutscene.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/fader.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/stage.hpp"

namespace {

constexpr double skip_fade_time = 1;
constexpr double world_return_time = 2;
constexpr double slide_fade_rate = 0.05;
constexpr double slide_alpha_step = 0.25;

// What a legend keeps on the sprite of a slide.
struct SlideFade : script::Table {
  // A view of the sprite's own table, not a copy: updateSlide reads the timer that addSlide_ wrote
  // through another SlideFade.
  static SlideFade of(Sprite& slide) { return script::Any(&slide).to<SlideFade>(); }
  KEY(double, timer, 0)
  KEY(bool, fading_out)
};

}  // namespace

void Legend::init_(Any scene, Options options) {
  BASE(Object, init)(0, 0);
  cutscene = scene;
  can_skip = options.can_skip();
  music = newMusic(options.music(), options.music_volume(), options.music_pitch());

  // The slides at 5 lie behind the cover at 10. The black that startLegend may add goes to 0 - 1 =
  // -1, behind the background.
  layers = Layers().background(0).panel(5).cover(10).text(15).fader(20);
  background = addPicture("intro/background", layers->background());
  cover = addPicture("intro/cover", layers->cover());
  fader = script::make<Fader>();
  fader->layer = layers->fader();
  fader->music = music;
  addChild(*fader);
}

Sprite* Legend::addPicture(const Any& texture, double on_layer) {
  Sprite* picture = script::make<Sprite>(texture, 0, 0);
  picture->layer = on_layer;
  addChild(*picture);
  return picture;
}

void Legend::onAddToStage_(Stage* entered) {
  BASE(Object, onAddToStage)(entered);
  music->play();
  // The script may reach for game().legend at once, so that has to be set before the legend goes
  // on the stage, as startLegend does.
  cutscene = script::make<LegendCutscene>(cutscene.get(), can_skip);
}

void Legend::onRemove_(Object* from) {
  BASE(Object, onRemove)(from);
  if (music) music->remove();
}

void Legend::onFinish_(bool) {
  World& map = *game().world;
  // Asked before remove() and settleState(), while the state on top can still be the legend's.
  const bool was_seen = map.active || game().stateOnTop() == GameState::State::LEGEND;  // no shop has begun over it
  remove();
  game().settleState();
  game().leaves_legend = true;
  map.fader->fadeIn();  // a fade into the legend has left it black
  if (was_seen)
    game().activeFader().fadeIn(script::Any(), Fader::Options().alpha(1).speed(world_return_time).music(true));
}

// --- slides

Sprite* Legend::addSlide_(Any texture) {
  Sprite* slide = addPicture(texture, layers->panel());
  slide->alpha = 0;
  SlideFade::of(*slide).timer(0);
  slides.add(slide);
  return slide;
}

// Marks them for updateSlide, which fades and removes them over the next ticks. A slide added
// afterwards isn't marked and comes while these go.
void Legend::removeSlides_() {
  for (Sprite* slide : slides) SlideFade::of(*slide).fading_out(true);
}

// One that leaves is a step ahead of one that comes, so that two pictures are hardly ever seen through each other.
void Legend::updateSlide(Sprite& slide) {
  SlideFade fade = SlideFade::of(slide);
  const bool leaving = fade.fading_out();
  fade.timer(utils::approach(fade.timer(), leaving ? 0 : 1, slide_fade_rate * DTMULT));
  // At a timer of 0.6 a coming slide is drawn at 0.5, a leaving one at 0.25, since 0.6 - 0.25 =
  // 0.35 is rounded down to a quarter.
  slide.alpha = utils::floor(fade.timer() - (leaving ? slide_alpha_step : 0), slide_alpha_step);
  if (!leaving || fade.timer() > 0) return;
  slide.remove();
  slides.remove(&slide);
}

// --- every tick

void Legend::update_() {
  elapsed += DT;
  updateCutscene();
  if (!stage) return;  // the script has finished it
  if (can_skip && Input->take("confirm")) {
    fader->fadeOut(closure([this] { onFinish(true); }), Fader::Options().speed(skip_fade_time).music(true));
    fader->secure();
  }
  // A copy, because updateSlide takes slides that have faded out from the list.
  for (Sprite* slide : slides.copy()) updateSlide(*slide);
  BASE(Object, update)();
}

void Legend::updateCutscene() {
  // Before the stage this field holds what names the script, and after the end nothing; neither is
  // a Cutscene to update.
  auto* const scene = cutscene.get().object<Cutscene>();
  if (!scene) return;
  if (scene->ended)
    cutscene = nullptr;
  else
    scene->update();
}

SCRIPT_CLASS(Legend, Object) { script::Any::global("Legend").set("id", "legend"); }
