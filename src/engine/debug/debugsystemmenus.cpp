// The debug menus: how they are registered, searched, steered and drawn.
#include "engine/assets/assets.hpp"
#include "engine/core/events.hpp"
#include "engine/debug/console.hpp"
#include "engine/debug/debuglook.hpp"
#include "engine/debug/debugsystem.hpp"
#include "engine/game/game.hpp"
#include "engine/input/input.hpp"
#include "engine/input/textinput.hpp"
#include "script/resolve.hpp"
#include "utils/texts.hpp"

namespace menu_look {
// drawMenu starts the rows this much lower in a search menu, and updateBounds takes the same
// amount off the scroll window, so the heart and the rows stay level.
constexpr double search_room = 64;  // above the rows
constexpr double field_x = 160, field_y = 64, field_width = 320;
constexpr double field_heart_x = 141, field_heart_y = 83;
constexpr double scroll_window = 320;  // the heart stays this near the first row that shows
constexpr double description_width = 580;
}  // namespace menu_look

// Whatever "down" is bound to may be a letter that somebody wants to type.
constexpr const char* keys_out_of_search[] = {"down", "gamepad:lsdown", "gamepad:dpdown"};

// --- registering

void DebugSystem::refresh_() {
  // Rebuilds every menu from nothing. The order matters: "main" has to be registered before
  // registerDefaults adds options to it, because menuNamed fails on an unknown id, and the event
  // comes after the built-in menus so that its listeners can add to those too.
  endTyping();
  // registerOption only appends, so without new tables a second refresh would list each option
  // twice.
  menus = Table();
  exclusive_menus = Table();
  addToExclusiveMenu("OVERWORLD", Array<std::string>{"encounter_select", "select_shop", "select_map", "cutscene_select",
                                                     "legend_select"});
  addToExclusiveMenu("LEGEND", "legend_select");
  addToExclusiveMenu("BATTLE", "wave_select");
  registerMenu("main", "~ VANTORA DEBUG ~");
  current_menu = "main";
  menu_history.clear();
  registerDefaults();
  registerSubMenus();
  callEvent("registerDebugOptions", this);
  setFlagFilterDefaults();
}

// Fails on an unknown id rather than answering an empty menu, so a menu has to be registered
// before it gets options or is entered.
DebugSystem::Menu DebugSystem::menuNamed(const std::string& id) const {
  if (const std::optional<Menu> found = menus[id]) return *found;
  script::fail("there is no debug menu \"" + id + "\": registerMenu makes one");
}

// Registering an id again puts an empty menu in place of the old one, and the options it had are
// gone.
void DebugSystem::registerMenu_(std::string id, std::string name, MenuType type) {
  menus.set(id, Menu().name(name).type(type).options({}));
}

// The name and the description may be functions, which drawMenu resolves each time it draws. The
// same goes for visible_func, which getValidOptions asks on each listing; without one the option
// always shows.
void DebugSystem::registerOption_(std::string menu, Any name, Any description, Function func, Function visible_func) {
  Array<Option> options = menuNamed(menu).options();
  options.add(Option().name(name).description(description).func(func).visible_func(visible_func));
}

void DebugSystem::registerConfigOption_(std::string menu, Any name, std::string description, std::string setting,
                                        Function callback) {
  // Bound as a function instead of a finished text, so that the (ON) or (OFF) follows the setting
  // while the menu is open.
  const auto describe = [this](std::string description, std::string setting) {
    return appendBool(description, bool(Vantora->setting(setting.c_str())));
  };
  // The setting is inverted before the callback runs, so a callback that reads it, like the one of
  // VSync, finds the new value.
  const auto flip = [](std::string setting, Any callback) {
    Vantora->field("Config").set(setting, !Vantora->setting(setting.c_str()));
    if (callback) callback.call();
  };
  registerOption(menu, name, closure(describe, description, setting), closure(flip, setting, callback));
}

std::string DebugSystem::appendBool_(std::string description, bool on) {
  return description + (on ? " (ON)" : " (OFF)");
}

void DebugSystem::addToExclusiveMenu_(std::string game_state, Any id) {
  Array<std::string> ids = exclusive_menus[game_state].value_or(Array<std::string>());
  // The list is stored before it is filled, and both branches below add to that same list, whether
  // it is new or was there already.
  exclusive_menus.set(game_state, ids);
  if (!id.isTable()) return ids.add(id.to<std::string>("the id of a menu"));
  for (const std::string& one : id.to<std::vector<std::string>>()) ids.add(one);
}

// A menu may belong to several game states, and one match is enough to stay. "legend_select" is
// listed for OVERWORLD and LEGEND: during LEGEND the OVERWORLD entry marks it misplaced, but the
// LEGEND entry returns before that counts. During BATTLE neither matches, and refresh goes back to
// "main". A menu that is in no list is never left.
void DebugSystem::leaveMisplacedMenu() {
  const std::string now = Any(game().state).to<std::string>();
  bool misplaced = false;
  for (const std::string& game_state : exclusive_menus.keys()) {
    const Array<std::string> ids = *exclusive_menus[game_state];
    for (const std::string& id : ids) {
      if (id != current_menu) continue;
      if (game_state == now) return;
      misplaced = true;
    }
  }
  if (misplaced) refresh();
}

// --- from menu to menu

// It is mostly opened from the console, which would keep the keys, and give them to the game when it closes.
void DebugSystem::openMenu_() {
  if (Console* console = Vantora->field("Console").object<Console>(); console && console->is_open) console->close();
  Assets->playSound("ui_select");
  setState(State::MENU);
}

void DebugSystem::closeMenu_() { setState(State::IDLE); }

// The flag states keep current_menu as it was, so the type of that menu says nothing about them
// and they are ruled out first.
bool DebugSystem::isSearching() const {
  return state != State::FLAGS && state != State::FLAG_FILTERS && menuNamed(current_menu).type() == MenuType::search;
}

void DebugSystem::enterMenu_(std::string id, std::optional<int> row, bool skip_history) {
  // Looked up before anything changes, so an unknown id fails with the history and the current
  // menu intact.
  const Menu entered = menuNamed(id);
  // Keeps the row and the scroll of the menu that is being left, so it has to come before both are
  // overwritten.
  if (!skip_history) menu_history.add(Visit().name(current_menu).soul(current_selecting).target_y(menu_target_y));
  current_menu = id;
  current_selecting = row.value_or(1);
  endTyping();
  if (entered.type() != MenuType::search) return;
  // A new line for each entry, so a search menu opens unfiltered. It has to be set before
  // startTextInput, which attaches it.
  search = {""};
  startTextInput();
}

void DebugSystem::returnMenu_() {
  Input->clear("confirm");
  Input->clear("cancel");
  // The counterpart of the fade that the Sound Test option starts on its way in. It runs on the
  // way back from other menus as well.
  fadeMusicIn();
  if (menu_history.empty()) return closeMenu();
  const Visit last = menu_history[menu_history.size()];
  menu_target_y = last.target_y();
  // The last argument keeps this step out of the history. Otherwise, coming back from
  // "engine_options" to "main", enterMenu would add a visit, the removal below would take that one
  // away, and "main" would stay on the list: cancelling there would enter "main" again instead of
  // closing.
  enterMenu(last.name(), last.soul(), true);
  menu_history.removeAt(menu_history.size());
}

// --- what is listed

script::Array<DebugSystem::Option> DebugSystem::getValidOptions_() {
  // Besides listing, this corrects current_selecting and aims the heart and the scroll through
  // updateBounds. Callers that throw the result away want just that.
  const Menu menu = menuNamed(current_menu);
  Array<Option> listed;
  for (const Option& option : menu.options())
    if (!option.visible_func() || option.visible_func()()) listed.add(option);
  if (menu.type() == MenuType::search) sortMenuOptions(listed, search[1]);
  updateBounds(listed);
  return listed;
}

// Narrows and orders the given list in place. Case doesn't matter for the match, and names that
// begin with the filter come first: for "key", "Key Card" goes before "Box Key", though B sorts
// before K. An empty filter is found at place 0 in every name, so all options stay, sorted by
// name.
void DebugSystem::sortMenuOptions_(Array<Option> options, Text filter) {
  struct Found {
    bool further_in;
    std::string name;
    Option option;
  };
  const std::string query = debuglook::lowered(filter.value_or(""));
  std::vector<Found> found;
  for (const Option& option : options) {
    const std::string name = option.name().to<std::string>("the name of an option in a search menu");
    const size_t place = debuglook::lowered(name).find(query);
    if (place != std::string::npos) found.push_back({place > 0, name, option});
  }
  // false sorts before true, so matches at the very start lead, and names decide within each
  // group. Options with equal names keep the order they were registered in.
  std::ranges::stable_sort(found, {}, [](const Found& one) { return std::tie(one.further_in, one.name); });
  while (options.size() > std::ssize(found)) options.removeAt(options.size());
  // At most as many are found as were given, so trimming the end and overwriting the rest is
  // enough. The script's lists count from 1.
  for (size_t i = 0; i < found.size(); ++i) options.set(lua_Integer(i) + 1, found[i].option);
}

void DebugSystem::updateBounds_(Any options) {
  using namespace debuglook;
  using namespace menu_look;
  // Takes the list itself or only its length.
  const int last = options.isTable() ? int(options.size()) : options.to<int>("the number of options");
  const bool searching = isSearching();
  // Row 0 is the search field. With five options, going up from the first row of an ordinary menu
  // gives 0, which becomes 5, and going down from 5 gives 6, which becomes 1. In a search menu -1
  // becomes 5 and 6 becomes 0.
  const int first = searching ? 0 : 1;
  if (current_selecting < first) current_selecting = last;
  if (current_selecting > last) current_selecting = first;
  if (state != State::MENU && state != State::FLAGS && state != State::FLAG_FILTERS) return;

  if (searching && current_selecting == 0) {
    heart_target_x = field_heart_x;
    heart_target_y = field_heart_y;
    menu_target_y = 0;
    return;
  }
  const double above = searching ? search_room : 0;
  const double row_y = (current_selecting - 1.0) * row_height;
  // Scrolls no further than needed to keep the chosen row inside the window. A row 400 below the
  // first, with the target at 0, has the bounds -400 and -80 in an ordinary menu, so the target
  // becomes -80 and the row lies at 320. In a search menu the upper bound is -144, and it lies at
  // 256.
  menu_target_y = std::clamp(menu_target_y, -row_y, scroll_window - above - row_y);
  heart_target_x = heart_x;
  heart_target_y = heart_y + above + row_y + menu_target_y;
}

// --- keys

void DebugSystem::pressInMenu(const std::string& key, bool is_repeat) {
  const Array<Option> options = getValidOptions();
  // The row may be 0, the search field, or point at nothing when no option is visible, so the list
  // mustn't be read without this check.
  const bool on_option = current_selecting >= 1 && current_selecting <= options.size();
  // Reload asks for shift to be held, which is also a key for "cancel".
  const bool on_reload = on_option && options[current_selecting].func() == reload_;
  if (on_reload && (key == "lshift" || key == "rshift")) return;
  if (Input->isCancel(key)) {
    Assets->playSound("ui_move");
    return returnMenu();
  }
  if (Input->isConfirm(key) && on_option) {
    if (current_menu != "sound_test") Assets->playSound("ui_select");
    // What was chosen may enter another menu or change the state, which is why the lines below ask
    // isSearching anew instead of keeping an earlier answer.
    if (const Function chosen = options[current_selecting].func()) chosen();
  }
  moveRow(key, is_repeat, isSearching() ? 0 : 1, int(options.size()));
  std::ignore = getValidOptions();  // brings the row back among those of the menu that shows now
  // Moving up from the list onto the field starts typing again, on the same search line. If the
  // chosen option has just entered a search menu, typing is on already.
  if (state == State::MENU && isSearching() && current_selecting == 0 && !TextInput->active) startTextInput();
}

// A held key stops at the ends; a fresh press goes beyond them, and updateBounds wraps it.
void DebugSystem::moveRow(const std::string& key, bool is_repeat, int first, int last) {
  // With last at 5, a held "down" rests on 5, while a fresh press makes it 6.
  const bool down = Input->is("down", key) && (!is_repeat || current_selecting < last);
  const bool up = Input->is("up", key) && (!is_repeat || current_selecting > first);
  if (!down && !up) return;
  Assets->playSound("ui_move");
  current_selecting += down ? 1 : -1;
}

// --- the search field

void DebugSystem::startTextInput_(std::optional<Array<std::string>> line) {
  // Without an argument the line of the current search menu is edited, the one that
  // getValidOptions filters by, so the rows narrow as it changes.
  TextInput->attachInput(line.value_or(search), TextInput::oneLine());
  TextInput->submit_callback = closure([this] { submitSearch(); });
  TextInput->cancel_callback = closure([this] { cancelSearch(); });
  TextInput->pressed_callback = closure([this](std::string key) { leaveSearch(key); });
  for (const char* key : keys_out_of_search) Input->clear(key);  // the press that led here mustn't lead out again
}

void DebugSystem::submitSearch() {
  Assets->playSound("ui_select");
  ++current_selecting;
  TextInput->endInput();
  // The row serves as its own count here, so it stays where it is and only the heart is aimed.
  if (state == State::FLAG_FILTERS) return updateBounds(current_selecting);
  // Without a match the last row is 0, so row 1 wraps to 0. With one or more it stays on the first
  // match.
  std::ignore = getValidOptions();
  if (current_selecting == 0) returnMenu();  // nothing was found
}

void DebugSystem::cancelSearch() {
  Assets->playSound("ui_move");
  // Among the flag filters only the typing ends. In a search menu, cancelling leaves the whole
  // menu.
  if (state == State::FLAG_FILTERS) return TextInput->endInput();
  returnMenu();
}

void DebugSystem::leaveSearch(const std::string& key) {
  if (std::ranges::count(keys_out_of_search, key) == 0 || !Input->keyPressed(key)) return;
  TextInput->endInput();
  // If nothing is listed, 0 >= 0 holds and the row stays on the field.
  if (current_selecting >= getValidOptions().size()) return;
  Assets->playSound("ui_move");
  ++current_selecting;
}

// --- drawing

void DebugSystem::clipRows(double top, double tall) {
  // The caller has to pop the scissor, as drawMenu does before the footer, which would be cut off
  // otherwise.
  Draw->pushScissor();
  Draw->scissor(debuglook::list_x, top, *SCREEN_WIDTH, tall);
}

void DebugSystem::drawMenu(const Frame& now) {
  using namespace debuglook;
  dimScreen();
  // Fetched on each draw, so options that appear or vanish with the game's state are counted
  // before the row is used below.
  const Array<Option> options = getValidOptions();
  const double above = isSearching() ? menu_look::search_room : 0;
  if (isSearching()) drawSearchField(now);

  const double top = list_y + above + now.slide;
  clipRows(top, list_height - above);
  for (lua_Integer row = 1; row <= options.size(); ++row) {
    const double row_y = top + double(row - 1) * row_height + menu_y;
    // Rows off the screen are skipped before their names are resolved, so functions that make
    // names run only for rows that may show.
    if (row_y < 0 || row_y > SCREEN_HEIGHT) continue;
    printShadow(script::resolve(options[row].name()).to<std::string>("the name of a debug option"), list_x, row_y);
  }
  Draw->popScissor();

  if (current_selecting < 1 || current_selecting > options.size()) return;
  if (const Any description = script::resolve(options[current_selecting].description())) {
    const std::string words = description.to<std::string>("the description of a debug option");
    // getWrap answers a width and the wrapped lines; the footer takes the lines.
    printFooter(std::get<1>(font->getWrap(words, menu_look::description_width)));
  }
}

void DebugSystem::drawSearchField(const Frame& now) {
  using namespace menu_look;
  const double top = field_y + now.slide;
  debuglook::drawUnderline(field_x, top + debuglook::row_height, field_width);
  // While the field isn't being edited its text is printed plainly. During editing TextInput draws
  // it, but through printShadow, so both look alike.
  if (!TextInput->edits(search)) return printShadow(search[1], field_x, top);
  const Function print = closure([this](std::string text, double at_x, double at_y) { printShadow(text, at_x, at_y); });
  TextInput->draw(TextInput::DrawOptions().x(field_x).y(top).font(font).print(print));
}
