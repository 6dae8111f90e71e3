/*
 * Checks the marker's type when the area is made, and passes the marker on at each entry.
 */
#include "engine/game/world/events/quicksaveevent.hpp"

#include "engine/game/game.hpp"

void QuicksaveEvent::init_(Any at_x, Any at_y, Any shape, Any marker_name) {
  BASE(Event, init)(at_x, at_y, shape);
  marker = Properties::check<Text>("marker", marker_name);
}

void QuicksaveEvent::onEnter_() { game().saveQuick(marker); }

SCRIPT_CLASS(QuicksaveEvent, Event) {}
