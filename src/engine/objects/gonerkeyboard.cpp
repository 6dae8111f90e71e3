/*
 * Builds a grid of keys from a layout, hands it to a GonerChoice child and turns the cells chosen
 * there into edits of the text. The choicer reports each key through closures, which lead to
 * onSelect and from there to typing, undoing or finishing. finish() only starts the end: the
 * choicer closes first, and its on_complete then brings the text to the callback and removes the
 * keyboard.
 */
#include "engine/objects/gonerkeyboard.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/drawing/draw.hpp"
#include "utils/texts.hpp"

using script::Any;

void GonerKeyboard::init_(Number most, Any layout, Function completed, Function pressed) {
  BASE(Object, init)(0, 0, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  limit = most.value_or(-1);
  callback = completed;
  key_callback = pressed;

  choicer = script::make<GonerChoice>(0, 0);
  choicer->setSoulOffset(0, -4);
  choicer->setWrap(true);
  choicer->soul->alpha = 0.5;
  choicer->soul_speed = 0.5;
  choicer->teleport = choicer->cancel_repeat = true;
  listenToChoicer();
  addChild(*choicer);

  setMode(layout ? layout : "default");
  // Only after setMode, which gives the choicer its cells: the heart shall start on a key instead
  // of gliding there.
  choicer->resetSoulPosition();
  font = Assets->getFont("main");
}

// Needed once for each keyboard, copies included, as the closures hold the keyboard they were made
// for.
void GonerKeyboard::listenToChoicer() {
  choicer->on_select = closure([this](std::string key, Number column, Number row) {
    onSelect(key, column, row);
    // False keeps the choicer from taking the key as its final choice, so that typing goes on.
    return false;
  });
  choicer->on_cancel = closure([this] { undoCharacter(); });
  choicer->on_complete = closure([this] { onComplete(text); });
}

// The copied closures would type on the original.
void GonerKeyboard::onClone_(Object& source) {
  BASE(Object, onClone)(source);
  listenToChoicer();
}

void GonerKeyboard::setMode_(Any layout) {
  const Any known = Any(this)["MODES"];
  const Any given = layout.isTable() ? layout : known[layout];
  if (!given) script::fail("there is no keyboard \"" + utils::show(layout) + "\" in GonerKeyboard.MODES");
  // The copy takes the merge, so that a layout with only some of the keys doesn't change "default"
  // for later keyboards.
  mode = utils::call<Any>("merge", utils::call<Any>("copy", known["default"]), given);
  mode->name_y();  // a mistake in it shall show here, not in each frame
  choicer->setChoices(createKeyboardChoices(*mode));
  choicer->resetSoulTarget();
}

// The sizes count what is already added, so the first key lies at x, y itself. In the default
// layout BACK has six keys before it: 136 + 6 * 40 = 376. A "<<" takes up a place too, which puts
// END at 456.
GonerChoice::Rows GonerKeyboard::createKeyboardChoices_(Mode layout) {
  GonerChoice::Rows rows;
  for (const Array<std::string>& keys : layout.keyboard()) {
    GonerChoice::Row row;
    for (const std::string& key : keys)
      row.add(GonerChoice::Cell::of(key, layout.x() + double(row.size()) * layout.step_x(),
                                    layout.y() + double(rows.size()) * layout.step_y()));
    rows.add(row);
  }
  return rows;
}

// --- keys

void GonerKeyboard::onSelect_(std::string key, Number column, Number row) {
  if (key_callback && key_callback.call<bool>(key, column, row, this)) return;
  if (key == "BACK")
    undoCharacter();
  else if (key == "END")
    finish();
  else if (key.size() > 1)
    warn("Unknown command: " + key);
  else
    addCharacter(key);
}

// A negative limit is none; a limit of 0 lets nothing be typed.
bool GonerKeyboard::isFull() const { return limit >= 0 && double(utils::length(text)) >= limit; }

void GonerKeyboard::addCharacter_(std::string key) {
  if (!isFull()) text += key;
}

// A character may have several bytes, so the text is shortened by the byte size of its last
// character.
void GonerKeyboard::undoCharacter_() { text.resize(text.size() - utils::slice(text, -1).size()); }

// An empty text is refused unless allow_empty is set, and fade_out keeps a second END from
// finishing again.
void GonerKeyboard::finish_() {
  if (fade_out || (text.empty() && !allow_empty)) return;
  fade_out = true;
  choicer->finish();
}

void GonerKeyboard::onComplete_(std::string name) {
  if (callback) callback.call(name, this);
  done = true;
  remove();
}

void GonerKeyboard::update_() {
  BASE(Object, update)();
  // After the children's update, so the text fades in step with the keys.
  alpha = choicer->alpha;
}

void GonerKeyboard::draw_() {
  BASE(Object, draw)();
  Graphics->setFont(*font);
  // Without blue the white text turns yellow: no more characters fit.
  Draw->setColor(1, 1, isFull() ? 0 : 1, alpha);
  Graphics->print(text, SCREEN_WIDTH / 2 - font->getWidth(text) / 2, mode->name_y());
}

static GonerKeyboard::Mode keyboardOf(std::initializer_list<const char*> rows) {
  script::Array<script::Array<std::string>> keys;
  for (const char* row : rows) keys.add(Any::of(utils::split_(row, " ")).to<script::Array<std::string>>());
  return GonerKeyboard::Mode().x(136).y(140).step_x(40).step_y(40).name_y(80).keyboard(keys);
}

SCRIPT_CLASS(GonerKeyboard, Object) {
  const Any modes = Any::table();
  modes.set("default", keyboardOf({"A B C D E F G H I J", "K L M N O P Q R S T", "U V W X Y Z BACK << END <<"}));
  modes.set("lowercase", keyboardOf({"A B C D E F G H I J", "K L M N O P Q R S T", "U V W X Y Z << << << <<",
                                     "a b c d e f g h i j", "k l m n o p q r s t", "u v w x y z BACK << END <<"}));
  Any::global("GonerKeyboard").set("MODES", modes);
}
