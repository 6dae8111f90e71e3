/*
 * Shows a text that rises by 5 pixels a frame, waits 8 frames and then fades by 1/8 a frame, so
 * that it is gone after about 16 frames and 80 pixels.
 */
#include "engine/objects/hptext.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/timer.hpp"

void HPText::init_(Any shown, Number at_x, Number at_y) {
  BASE(Object, init)(at_x, at_y);
  text = shown;
  font = Assets->getFont("main");
  setColor(0, 1, 0);
  setParallax(0, 0);  // it stays where it appeared on the screen
  physics->speed_y = -5;
  timer = script::make<Timer>();
  addChild(*timer);
  fadeLater();
}

void HPText::fadeLater() {
  timer->after(8.0 / 30, closure([this] { fadeOutSpeedAndRemove(1.0 / 8); }));
}

void HPText::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  timer->clear();  // it would fade the source
  // The copy waits its full 8 frames again, however far the source had come.
  fadeLater();
}

void HPText::draw_() {
  Graphics->setFont(*font);
  Graphics->print(text.get().to<Words>("what an HPText shows"), 0, 0);
  Draw->setColor();
  BASE(Object, draw)();
}

SCRIPT_CLASS(HPText, Object) {}
