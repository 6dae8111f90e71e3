/*
 * Shows an item's words and, when the hover changes, gives them either the item's own colour or
 * `selected_color`; with `highlight` off it is `selected_color` both times.
 */
#include "engine/ui/components/textmenuitemcomponent.hpp"

#include "engine/text/text.hpp"

void TextMenuItemComponent::init_(Any words, Function on_chosen, Options options) {
  initFitting(on_chosen, options);
  text = addText(words);
  highlight = options.highlight();
  selected_color = options.selected_color();
  setColor(options.color());
}

void TextMenuItemComponent::onHovered_(bool hovered, bool from_focused) {
  BASE(AbstractMenuItemComponent, onHovered)(hovered, from_focused);
  text->setColor(highlight && hovered ? getColor() : *selected_color);
}

SCRIPT_CLASS(TextMenuItemComponent, AbstractMenuItemComponent) {}
