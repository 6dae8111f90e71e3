/*
 * Stacks entries in a container, keeps one selected and scrolls so that it stays in view. The
 * moving methods end in select, which tells the old and the new entry and then has setScroll
 * correct the target. Each tick the visible scroll glides towards that target and the container is
 * shifted by it. Positions count from 1, and 0 means that nothing is selected.
 */
#include "engine/menu/objects/modlist.hpp"

#include "engine/core/vantora.hpp"
#include "engine/objects/easingsoul.hpp"

using namespace mainmenu;

namespace {

constexpr double entry_margin = 4;  // around each entry: its frame
constexpr int entries_on_page = 5;
// Equals entries_on_page entries of 70 pixels, margins included. Paging keeps the heart in place
// only while these agree.
constexpr double list_page_height = 350;

}  // namespace

void ModList::init_(Number left, Number top, Number wide, Number high) {
  BASE(Object, init)(left, top, wide, high);
  mod_container = addChild(*script::make<Object>());
}

void ModList::addMod_(Object& entry) {
  mods.add(&entry);
  mod_container->addChild(entry);
  // An entry 62 high lands at y 4 and adds 70, so the next one lands at 74.
  entry.setPosition(entry_margin, mod_list_height + entry_margin);
  mod_list_height += entry.height + 2 * entry_margin;
  // Only the first entry of an empty list goes on. It is selected without select, so no sound
  // plays and no other entry is told.
  if (selected != 0 || count() != 1) return;
  selected = 1;
  callState(entry, "onSelect");
}

void ModList::clearMods_() {
  for (Object* entry : mods) mod_container->removeChild(*entry);
  mods.clear();
  selected = 0;
  mod_list_height = 0;
  // Comes after the reset, since a selected entry or the old height would limit the target.
  setScroll(0);
}

// --- what is selected

ModButton* ModList::selectedModButton() { return script::castTo<ModButton>(getSelected()); }

std::optional<ModRecord> ModList::getSelectedMod_() {
  const Any entry = getSelected();
  return entry ? entry["mod"].as<ModRecord>() : std::nullopt;
}

std::optional<std::string> ModList::getSelectedId_() {
  const Any entry = getSelected();
  return entry ? entry["id"].as<std::string>() : std::nullopt;
}

std::tuple<Object*, std::optional<int>> ModList::getById_(std::optional<std::string> id) {
  for (int position = 1; id && position <= count(); ++position)
    if (Object* entry = mods[position]; Any(entry)["id"] == Any(id)) return {entry, position};
  return {};
}

// --- moving

bool ModList::select_(int position, bool mute) {
  // Stored before the hooks run, so that they already see the new selection.
  const int before = std::exchange(selected, position);
  if (position != before) {
    if (!mute) play("ui_move");
    callState(mods[before], "onDeselect");
    callState(mods[position], "onSelect");
  }
  setScroll();
  return position != before;
}

void ModList::selectUp_(bool no_wrap) {
  if (!isOnEntry())
    select(1);
  else if (selected > 1)
    select(selected - 1);
  else if (!no_wrap)
    select(count());
}

void ModList::selectDown_(bool no_wrap) {
  if (!isOnEntry())
    select(1);
  else if (selected < count())
    select(selected + 1);
  else if (!no_wrap)
    select(1);
}

// The heart keeps its place on the screen.
void ModList::turnPage(int step) {
  // Saved first, because select moves the target itself to bring the new entry into view.
  const double scroll_before = scroll_target;
  select(selected + step * entries_on_page);
  setScroll(scroll_before + step * list_page_height);
}

// With 12 entries, going up from 12 leads to 8, 3, 1 and then around to 12. The first step stops
// at the top of the last page.
void ModList::pageUp_(bool no_wrap) {
  if (!isOnEntry())
    select(1);
  else if (selected == count())
    select(std::max(1, count() - entries_on_page + 1));
  else if (selected > entries_on_page)
    turnPage(-1);
  else if (selected > 1)
    select(1);
  else if (!no_wrap)
    select(count());
}

// With 12 entries, going down from 1 leads to 6, 11, 12 and then around to 1.
void ModList::pageDown_(bool no_wrap) {
  if (!isOnEntry())
    select(1);
  else if (selected + entries_on_page <= count())
    turnPage(1);
  else if (selected < count())
    select(count());
  else if (!no_wrap)
    select(1);
}

// Without an argument the present target is only corrected. In a view 350 high, an entry at y 354
// and 62 high needs a target of at least 70 to show its lower margin. If an entry is too tall for
// both limits, `least` wins and its bottom is shown.
void ModList::setScroll_(Number wanted) {
  double least = 0;
  double most = std::max(mod_list_height - height, 0.0);
  if (const Object* entry = getSelected()) {
    least = std::max(entry->y + entry->height + entry_margin - height, 0.0);
    most = std::min(entry->y - entry_margin, most);
  }
  scroll_target = std::max(least, std::min(most, wanted.value_or(scroll_target)));
}

// --- each tick

void ModList::update_() {
  if (selected > count()) select(count());
  scroll = glide(scroll, scroll_target);
  mod_container->y = -scroll;
  for (Object* entry : mods)  // there may be hundreds
    entry->visible = entry->y + entry->height + entry_margin > scroll && entry->y - entry_margin < scroll + height;
  BASE(Object, update)();
}

void ModList::draw_() {
  // Drawn outside the clipping, since the bar stands to the right of the list's own area.
  drawScrollBar({width + 2, 0, 4, height}, black.faded(0.5), height, mod_list_height, scroll);
  drawClipped({0, 0, width, height}, [this] { BASE(Object, draw)(); });
}

SCRIPT_CLASS(ModList, Object) {}
