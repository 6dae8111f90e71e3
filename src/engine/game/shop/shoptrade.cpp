// What the keys do in each of a shop's menus, and the trade itself.
#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/storage.hpp"
#include "engine/game/common/menukeys.hpp"
#include "engine/game/game.hpp"
#include "engine/game/shop/shop.hpp"
#include "engine/text/dialoguetext.hpp"
#include "utils/utility.hpp"

using script::Any;

namespace {

constexpr int answer_yes = 1;
constexpr int answer_no = 2;
constexpr const char* trade_sound = "locker";

}  // namespace

// Only the selling list learns whether a key is a repeat. The other menus treat a repeat just like
// a first press.
void Shop::onKeyPressed_(std::string key, bool is_repeat) {
  switch (state) {
    case State::MAINMENU:
      return mainMenuKey(key);
    case State::TALKMENU:
      return talkMenuKey(key);
    case State::BUYMENU:
      return buyMenuKey(key);
    case State::SELLMENU:
      return sellMenuKey(key);
    case State::SELLING:
      return sellingKey(key, is_repeat);
    default:
      return;  // a dialogue reads the keys by itself
  }
}

void Shop::mainMenuKey(const std::string& key) {
  menus::moveAround(main_current_selecting, menus::verticalStep(key), menu_options.size());
  if (!menus::means(key, "confirm")) return;
  const ShopOption option = menu_options[main_current_selecting];
  // The target decides what confirming does: text names the state to enter, a function is called
  // as it is, and anything else is an error that shows the option's label.
  if (option.target().isText())
    setState(option.target().to<State>());
  else if (option.target().isFunction())
    option.target().call();
  else
    script::fail("the shop's option \"" + option.label() + "\" needs a state's name or a function behind its label");
}

void Shop::talkMenuKey(const std::string& key) {
  const int exit_row = exitRowAfter(talks.size());
  const bool confirms = menus::means(key, "confirm");
  // Confirm leaves only from the exit row, while cancel leaves from any row.
  if (confirms ? current_selecting == exit_row : menus::means(key, "cancel")) return setState(State::MAINMENU);
  menus::moveAround(current_selecting, menus::verticalStep(key), exit_row);
  // Rows past the last talk hold nothing to start, so confirming there does nothing.
  if (!confirms || current_selecting > talks.size()) return;
  // The flag is set before the talk begins, so whatever the talk runs already finds it set.
  setFlag(talkFlag(current_selecting), true);
  startTalk(talks[current_selecting].name());
}

// --- yes or no

void Shop::ask(bool& confirming) {
  // `confirming` is the calling menu's own flag, and while it is true that menu sends its keys to
  // isAgreed. Each question starts on yes, whatever was chosen last time.
  confirming = true;
  current_selecting_choice = answer_yes;
  clearText(*right_text);
}

// A key while the question stands. Any answer closes it.
bool Shop::isAgreed(const std::string& key, bool& confirming, const std::string& refusal) {
  // False means either that the question still stands or that it was refused; a caller that must
  // tell these apart looks at `confirming` afterwards.
  const bool confirms = menus::means(key, "confirm");
  if (!confirms && !menus::means(key, "cancel")) {
    // There are just two answers, so up and down both switch to the other one.
    if (menus::verticalStep(key))
      current_selecting_choice = current_selecting_choice == answer_yes ? answer_no : answer_yes;
    return false;
  }
  confirming = false;
  // Cancel counts as no, even with the cursor on yes.
  const int answer = confirms ? current_selecting_choice : answer_no;
  if (answer == answer_yes) return true;
  // The odd line appears only if the choice holds something other than 1 or 2, which the switching
  // above never produces.
  setRightText(answer == answer_no ? refusal : "What?????[wait:5]\ndid you\ndo????");
  return false;
}

// --- buying

void Shop::buyMenuKey(const std::string& key) {
  // This is the good under the cursor before the key moves it. The end of the method compares it
  // with the row reached.
  const std::optional<Good> good = goodAt(current_selecting);
  if (buy_confirming) {
    // isAgreed stands first because it also handles the key and closes the question, even when
    // there is no good to buy.
    if (isAgreed(key, buy_confirming, buy_refuse_text) && good) buyItem(*good);
    return;
  }
  const int exit_row = exitRowAfter(items.size());
  const bool confirms = menus::means(key, "confirm");
  if (confirms ? current_selecting == exit_row : menus::means(key, "cancel")) {
    setState(State::MAINMENU);
  } else if (confirms) {
    if (good && !good->options().isSoldOut()) ask(buy_confirming);
  } else if (menus::moveAround(current_selecting, menus::verticalStep(key), exit_row)) {
    const bool on_good = goodAt(current_selecting).has_value();
    // The info box eases when the old row or the new one has no good. From one good to the next it
    // stays; from the last good to the exit row it gets false, and true on the way back.
    if (!on_good || !good) easeInfoBox(on_good);
  }
}

// Money and room are both checked before stock or money changes, so a refused trade costs nothing.
// The price is read once, so the sum checked is the sum taken.
void Shop::buyItem_(Good good) {
  const double price = good.price();
  if (price > getMoney()) return setRightText(buy_too_expensive_text);

  Inventory& inventory = *game().inventory;
  // The customer gets a new item built from a copy of the good's saved data; the good keeps its
  // own.
  Item* const bought = Item::saved(utils::call<Any>("copy", good.item().save(), true));  // with flags of its own
  if (!inventory.addItem(bought)) return setRightText(buy_no_space_text);

  GoodOptions options = good.options();
  // A good without a stock number is not counted down. With a stock of 3, it drops to 2 and the
  // flag, if there is one, receives 2.
  if (options.stock()) {
    options.stock(*options.stock() - 1);
    if (options.flag()) setFlag(*options.flag(), Any(options.stock()));
  }
  // This only picks the words: an item that landed outside its default storage gets the storage
  // text, provided the shop has set one.
  const Any landed_in = std::get<0>(inventory.getItemIndex(bought));
  const bool overflowed = landed_in && inventory.getStorage(landed_in) != inventory.getDefaultStorage(bought);
  Assets->playSound(trade_sound);
  setRightText(overflowed && buy_storage_text != unset_storage_text ? buy_storage_text : buy_text);
  removeMoney(price);
}

// --- selling

void Shop::sellMenuKey(const std::string& key) {
  // Rows count from 1, so three options put the return row at 4.
  const lua_Integer return_row = sell_options.size() + 1;
  const bool confirms = menus::means(key, "confirm");
  if (confirms ? sell_current_selecting >= return_row : menus::means(key, "cancel"))
    setState(State::MAINMENU);
  else if (confirms)
    enterSellMenu(sell_options[sell_current_selecting]);
  else
    menus::moveAround(sell_current_selecting, menus::verticalStep(key), return_row);
}

void Shop::enterSellMenu_(std::optional<ShopOption> option) {
  // The option travels along as the reason of the new state, where soldStorage finds it again.
  if (option && game().inventory->getItemCount(option->target(), false) > 0)
    setState(State::SELLING, *option);
  else
    setRightText(sell_no_storage_text);
}

Storage Shop::soldStorage() const {
  const auto option = state_reason.get().as<ShopOption>();
  return Storage(option ? game().inventory->getStorage(option->target()) : Any());
}

// A sorted storage shows a row for each item, another one a row for each slot. With 3 items in 12
// slots that is 3 rows or 12, and an empty slot gives offerItem no item.
int Shop::rowsOf(const Storage& storage) { return int(storage.sorted() ? storage.count() : storage.max()); }

// A held key runs through the list, but neither opens nor answers a question.
void Shop::sellingKey(const std::string& key, bool is_repeat) {
  const Storage storage = soldStorage();
  if (!storage) {
    if (menus::means(key, "confirm") || menus::means(key, "cancel")) setState(State::MAINMENU);
  } else if (sell_confirming) {
    const bool agreed = isAgreed(key, sell_confirming, sell_refuse_text);
    // Key repeat stays off while the question stands and returns with the answer.
    game().key_repeat = !sell_confirming;
    if (agreed) sellChosenItem(storage);
  } else if (menus::means(key, "confirm")) {
    // After an answer the confirm key may still be held, and its repeats must not open the next
    // question.
    if (!is_repeat) offerItem(game().inventory->getItem(storage, item_current_selecting));
  } else if (menus::means(key, "cancel")) {
    if (!is_repeat) setState(State::SELLMENU);
  } else {
    menus::moveWithin(item_current_selecting, menus::verticalStep(key), rowsOf(storage));
  }
}

void Shop::offerItem(Item* item) {
  if (!item) return setRightText(sell_nothing_text);
  if (!item->isSellable()) return setRightText(sell_no_price_text);
  ask(sell_confirming);
  game().key_repeat = false;
}

void Shop::sellChosenItem(const Storage& storage) {
  if (Item* item = game().inventory->getItem(storage, item_current_selecting)) sellItem(*item);
  // A step of 0 only brings the cursor back into a list that may have become shorter: from row 3
  // of 3 to row 2 of 2.
  menus::moveWithin(item_current_selecting, 0, rowsOf(storage));
  if (storage.count() > 0) return;
  setRightText(sell_everything_text);
  setState(State::SELLMENU, true);  // with a reason the words stay
}

void Shop::sellItem_(Item& item) {
  addMoney(item.getSellPrice());
  // The inventory lets go of the item before it is given back, so no slot still holds it by then.
  game().inventory->removeItem(&item);
  item.giveBack();
  Assets->playSound(trade_sound);
  setRightText(sell_text);
}
