/*
 * Runs the bar as a small state machine. In MAIN the keys move along the buttons; confirming one
 * takes over its state and calls its callback, which puts a page into `box`. A page that needs a
 * target calls partySelect, which remembers the current state, marks boxes on the health bar and
 * hands the answer to a callback once the old state is back. Positions of buttons and party
 * members count from 1. Closing goes through transitionOut, after which update slides the bar away
 * and removes the menu.
 */
#include "engine/game/world/ui/dark/darkmenu.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/ui/barslide.hpp"
#include "engine/game/world/ui/dark/darkconfigmenu.hpp"
#include "engine/game/world/ui/dark/darkequipmenu.hpp"
#include "engine/game/world/ui/dark/darkitemmenu.hpp"
#include "engine/game/world/ui/dark/darkpowermenu.hpp"
#include "engine/game/world/ui/healthbar.hpp"
#include "engine/game/world/world.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/text/text.hpp"
#include "utils/texts.hpp"

using namespace menus;

namespace menu_bar {

constexpr Rect bar{0, 0, 640, 80};
constexpr Point caption{20, 24};
constexpr Point first_button{120, 20};
constexpr double button_spacing = 100;
constexpr int roomy_buttons = 4;  // more move closer together
constexpr Point heart_on_button{15, 25};
constexpr Point money{520, 20};
constexpr Rect description_text{20, 10, 620, 64};
constexpr double description_layer = 10;

}  // namespace menu_bar

void DarkMenu::init_() {
  using namespace menu_bar;
  // The panel starts one bar height above the screen, at y -80, and update slides it in.
  beginPanel({0, -bar.height, 0, 0});
  layer = worldLayer("ui");
  setParallax(0, 0);
  heart_sprite = Assets->getTexture("player/heart_menu_small");

  description_box = script::make<Rectangle>(bar.x, bar.y, bar.width, bar.height);
  description_box->setColor(0, 0, 0);
  description_box->visible = false;
  description_box->layer = description_layer;
  addChild(*description_box);
  description =
      script::make<Text>("", description_text.x, description_text.y, description_text.width, description_text.height);
  description_box->addChild(*description);

  addButtons();
  // The default buttons are already in the list, so a listener can change them in place or answer
  // with a list that replaces them.
  if (const Any own = callEvent("getDarkMenuButtons", buttons, this).first())
    buttons = own.to<Array<Button>>("what getDarkMenuButtons answers");
  if (buttons.empty()) script::fail("the dark menu needs at least one button: getDarkMenuButtons left it none");
}

void DarkMenu::onAdd_(Object* to) {
  BASE(Object, onAdd)(to);
  game().world->showHealthBars();
  callEvent("onDarkMenuOpen", this);
}

void DarkMenu::transitionOut_() {
  // Another menu may have taken this place already; only the menu's own entry is cleared.
  if (game().world->menu == this) game().world->menu = nullptr;
  bar_slide::begin(*this, true);
  // The state must be MAIN before the boxes are updated, or they would be marked again. Without a
  // running selection the marks are left alone.
  const bool selecting = std::exchange(state, State::MAIN) == State::PARTYSELECT;
  if (selecting) updateSelectedBoxes();
  if (box) box->remove();
}

// --- buttons and pages

template <class Page>
void DarkMenu::addPageButton(State page_state, const std::string& picture, double page_layer) {
  // Runs at each press of the button, so a page is made anew whenever it opens and keeps nothing
  // from the last time.
  const auto open = [this](double on_layer) {
    box = script::make<Page>();
    box->layer = on_layer;
    addChild(*box);
    restart(ui_select);
  };
  addButton(Button()
                .state(page_state)
                .sprite(Assets->getTexture("ui/menu/btn/" + picture))
                .hovered_sprite(Assets->getTexture("ui/menu/btn/" + picture + "_h"))
                .desc_sprite(Assets->getTexture("ui/menu/desc/" + picture))
                .callback(closure(open, page_layer)));
}

void DarkMenu::addButtons_() {
  addPageButton<DarkItemMenu>(State::ITEMMENU, "item", 1);
  addPageButton<DarkEquipMenu>(State::EQUIPMENU, "equip", 1);
  addPageButton<DarkPowerMenu>(State::POWERMENU, "power", 1);
  addPageButton<DarkConfigMenu>(State::CONFIGMENU, "config", -1);
}

// Without an index the button goes to the end: with 4 buttons it is inserted at 5.
void DarkMenu::addButton_(Button button, std::optional<int> index) {
  buttons.insert(index.value_or(buttons.size() + 1), button);
}

std::optional<DarkMenu::Button> DarkMenu::getButton_(Any id) {
  // An absent id matches nothing, not even a button that has no id itself.
  for (const Button& button : buttons)
    if (!id.absent() && button.id() == id) return button;
  return {};
}

// Gives nothing outside 1 to the number of buttons, so callers can pass a selected_submenu that no
// longer fits a changed list.
std::optional<DarkMenu::Button> DarkMenu::buttonAt(int index) {
  if (index < 1 || index > buttons.size()) return {};
  return buttons[index];
}

double DarkMenu::getButtonSpacing_() {
  const double count = double(buttons.size());
  // Up to 4 buttons stand 100 apart. Beyond that the square of their number is taken off: 5 stand
  // 75 apart, 6 stand 64 apart, and at 10 nothing is left.
  return menu_bar::button_spacing - (count > menu_bar::roomy_buttons ? count * count : 0);
}

void DarkMenu::onButtonSelect_(int index) {
  const std::optional<Button> button = buttonAt(index);
  if (!button || !button->callback()) return;
  // The state is set before the callback, so a page already finds it in place while it is being
  // made.
  state = button->state();
  Input->clear("confirm");
  button->callback()();
  if (!box) return;
  // The offset is added to the place the page chose for itself, so this has to follow the
  // callback.
  box->x += box_offset_x;
  box->y += box_offset_y;
}

void DarkMenu::closeBox_() {
  state = State::MAIN;
  if (box) box->remove();
  box = nullptr;
}

void DarkMenu::setDescription_(Any text, std::optional<bool> shown) {
  description->setText(text);
  // Without `shown` only the text changes, and the box stays as visible as it was.
  if (shown) description_box->visible = *shown;
}

// --- choosing party members

void DarkMenu::partySelect_(std::optional<Selection> mode, Function after) {
  // A call during a running selection replaces its mode and callback but keeps the first reason.
  // Otherwise PARTYSELECT would be stored as the state to go back to, and the selection would
  // never end.
  if (state != State::PARTYSELECT) state_reason = state;
  state = State::PARTYSELECT;
  party_select_mode = mode.value_or(Selection::SINGLE);
  after_party_select = after;
  updateSelectedBoxes();
}

void DarkMenu::updateSelectedBoxes_() {
  int index = 0;
  for (OverworldActionBox* each : HealthBar::shownBoxes()) {
    ++index;
    // The box's place on the health bar is taken as the member's position in the party. Outside
    // PARTYSELECT this clears the mark of every shown box.
    each->selected = state == State::PARTYSELECT && (party_select_mode == Selection::ALL || index == selected_party);
    each->setHeadIcon(each->selected ? "heart" : "head");
  }
}

void DarkMenu::handlePartySelectKey(const std::string& key) {
  if (means(key, "cancel")) {
    Input->clear("cancel");
    restart(ui_cancel_small);
    return endPartySelect(false);
  }
  // With the whole party chosen there is nobody to move to, so left and right count as no step.
  const int step = party_select_mode == Selection::SINGLE ? horizontalStep(key) : 0;
  if (step != 0) restart(ui_move);
  // Runs for a step of 0 too, which brings a position beyond the end of a smaller party back into
  // range.
  if (moveAround(selected_party, step, game().party.size())) updateSelectedBoxes();
  if (!means(key, "confirm")) return;
  Input->clear("confirm");
  endPartySelect(true);
}

// The state comes back before the callback runs, which may begin the next selection.
void DarkMenu::endPartySelect(bool confirmed) {
  // Emptying state_reason lets a selection begun in the callback store its own. From the item page
  // the state goes ITEMMENU, PARTYSELECT, ITEMMENU, and a next selection again remembers ITEMMENU.
  state = std::exchange(state_reason, {}).value_or(State::MAIN);
  // A copy, because the callback may call partySelect and so replace the field while it is still
  // running.
  if (const Function after = *after_party_select) {
    if (!confirmed)
      after(false);
    else if (party_select_mode == Selection::SINGLE)
      after(true, game().party[selected_party]);
    else
      after(true, game().party);
  }
  // Comes last so that the marks fit the state the callback leaves: cleared, or set for the next
  // selection.
  updateSelectedBoxes();
}

// --- keys, ticks and drawing

void DarkMenu::onKeyPressed_(std::string key) {
  if (OVERLAY_OPEN) return;
  callState(box, "onKeyPressed", key);
  // Stands before the check of animation_done, so the menu can be closed while it is still sliding
  // in.
  if (state == State::MAIN && (means(key, "menu") || means(key, "cancel"))) return game().world->closeMenu();
  if (!animation_done) return;

  if (state == State::PARTYSELECT) {
    handlePartySelectKey(key);
  } else if (state == State::MAIN) {
    if (moveAround(selected_submenu, horizontalStep(key), buttons.size())) restart(ui_move);
    if (means(key, "confirm")) onButtonSelect(selected_submenu);
  }
}

void DarkMenu::update_() {
  const bool gone = bar_slide::countTime(*this);
  // Returns at once: a removed menu neither moves nor updates its children.
  if (gone) return remove();
  y = bar_slide::nextOffset(y, -menu_bar::bar.height, animate_out);
  BASE(Object, update)();
}

void DarkMenu::draw_() {
  using namespace menu_bar;
  usePalette("world_fill");
  fill(bar);
  Draw->setColor();
  if (const auto highlighted = buttonAt(selected_submenu))
    drawDoubled(highlighted->desc_sprite(), caption.x, caption.y);

  const Spacing columns{first_button.x, getButtonSpacing()};
  const lua_Integer count = buttons.size();
  for (int index = 1; index <= count; ++index) drawButton(index, columns.at(index), first_button.y);

  Draw->setColor();
  useFont();
  print(game().getConfig("darkCurrencyShort").as<std::string>("") + " " + utils::numberText(game().money), money);
  // The children are drawn after the bar, which lets the visible description box cover it.
  BASE(Object, draw)();
}

void DarkMenu::drawButton_(int index, double left, double top) {
  const std::optional<Button> button = buttonAt(index);
  if (!button) return;
  const bool highlighted = index == selected_submenu;
  Draw->setColor();
  drawDoubled(highlighted && button->hovered_sprite() ? button->hovered_sprite() : button->sprite(), left, top);
  // While a page is open its button stays highlighted, but the heart is left out.
  if (!highlighted || state != State::MAIN || !heart_sprite) return;
  // The heart is drawn at double size, so its plain width is half of what shows. For a button at x
  // 120 the middle is 135, and a picture 9 wide covers 126 to 144.
  const Point middle{left + menu_bar::heart_on_button.x, top + menu_bar::heart_on_button.y};
  drawHeart(middle.x - heart_sprite->getWidth(), middle.y - heart_sprite->getHeight(), 2);
}

SCRIPT_CLASS(DarkMenu, Object) {}
