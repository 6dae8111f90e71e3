/*
 * Shows a line of text that becomes an editor once it is chosen. onSelected takes the focus and
 * connects `input` and the callbacks to the shared TextInput; endEditing undoes the focus and the
 * connection. While it is edited, TextInput draws the text, and otherwise the field prints it
 * itself.
 */
#include "engine/ui/components/textinputmenuitemcomponent.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "engine/objects/stage.hpp"
#include "engine/ui/sizing/fillsizing.hpp"
#include "engine/ui/sizing/fixedsizing.hpp"

constexpr double field_width = 128;

void TextInputMenuItemComponent::init_(Options given) {
  Sizing* down = script::make<FixedSizing>(given.height());
  BASE(AbstractMenuItemComponent, init)(script::make<FillSizing>(), down, Function(), given);
  input = {given.starting()};
  // Kept whole, as the callbacks are read at each choice and the font at each draw.
  options = given;
}

void TextInputMenuItemComponent::onSelected_() {
  Assets->playSound("ui_select");
  setFocused();
  const Options given = *options;
  TextInput->attachInput(input, given.input_settings().value_or(TextInput::oneLine()));
  // A given submit callback replaces the default one, so submitting doesn't call endEditing from
  // here then.
  TextInput->submit_callback = given.submit_callback() ? given.submit_callback() : closure([this] { endEditing(); });
  TextInput->cancel_callback = closure([this] { endEditing(); });
  // These are set even when empty, so that none stays behind from a field edited earlier.
  TextInput->up_limit_callback = given.up_limit_callback();
  TextInput->down_limit_callback = given.down_limit_callback();
  TextInput->pressed_callback = given.pressed_callback();
  TextInput->text_callback = given.text_callback();
}

void TextInputMenuItemComponent::endEditing() {
  setUnfocused();
  TextInput->endInput();
  Input->clear("return");  // or a script's menu would choose the field again
  Assets->playSound("ui_select");
}

double TextInputMenuItemComponent::spareAlong(Axis axis) { return axis == Axis::across ? field_width : 0; }

// An editor that stayed attached would keep every key from the game.
void TextInputMenuItemComponent::onRemoveFromStage_(Stage* left) {
  BASE(AbstractMenuItemComponent, onRemoveFromStage)(left);
  // Another field may be the one being edited, and its input must go on.
  if (TextInput->edits(input)) TextInput->endInput();
}

void TextInputMenuItemComponent::draw_() {
  BASE(AbstractMenuItemComponent, draw)();
  const LineWidth underline(2);
  Draw->setColor(Color());
  Graphics->line(Rest{0, height, width, height});
  Font* font = Assets->getFont(options->font());
  if (!font) script::fail("there is no font \"" + options->font() + "\" for this text field");
  Graphics->setFont(*font);
  const bool editing = isFocused();
  // The cursor's width counts while editing, so that it fits in too.
  const double length = font->getWidth(input[1] + (editing ? "_" : ""));
  const SavedTransform saved;
  // A text 256 long in a field of 128 is drawn at half its width. The underline comes before this
  // and keeps its full length.
  if (length > width) Graphics->scale(width / length, 1);  // in narrower letters
  if (editing)
    TextInput->draw(TextInput::DrawOptions().font(font));
  else
    Graphics->print(input[1], 0, 0);
}

SCRIPT_CLASS(TextInputMenuItemComponent, AbstractMenuItemComponent) {}
