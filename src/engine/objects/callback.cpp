/*
 * Hangs up to four functions around an object's own update and draw, each called with the object.
 * The base step between them reaches the children, so a function before runs ahead of them and one
 * after follows them.
 */
#include "engine/objects/callback.hpp"

void Callback::init_(Any options) {
  BASE(Object, init)();
  if (!options) return;
  // The short name counts only where the long one is missing.
  const auto either = [&](const char* name, const char* otherwise) {
    return options[name] ? options[name] : options[otherwise];
  };
  update_func_before = options["update_before"];
  update_func_after = either("update_after", "update");
  draw_func_before = options["draw_before"];
  draw_func_after = either("draw_after", "draw");
}

void Callback::setUpdate_(Any func, bool before) { (before ? update_func_before : update_func_after) = func; }
void Callback::setDraw_(Any func, bool before) { (before ? draw_func_before : draw_func_after) = func; }

void Callback::update_() {
  if (update_func_before) update_func_before.call(this);
  BASE(Object, update)();
  if (update_func_after) update_func_after.call(this);
}

void Callback::draw_() {
  if (draw_func_before) draw_func_before.call(this);
  BASE(Object, draw)();
  if (draw_func_after) draw_func_after.call(this);
}

SCRIPT_CLASS(Callback, Object) {}
