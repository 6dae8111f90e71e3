// What a shop is made of: its defaults, goods, topics, flags and money.
#include "engine/game/shop/shop.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/core/constants.hpp"
#include "engine/game/common/boxes/uibox.hpp"
#include "engine/game/common/contentflags.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/game.hpp"
#include "engine/game/shop/shopkeeper.hpp"
#include "engine/objects/rectangle.hpp"
#include "engine/objects/sprite.hpp"
#include "engine/objects/timer.hpp"
#include "engine/text/dialoguetext.hpp"

using script::Any;

void Shop::init_() {
  BASE(Object, init)();
  menu_options = Array<ShopOption>{ShopOption::of("Buy", "BUYMENU"), ShopOption::of("Sell", "SELLMENU"),
                                   ShopOption::of("Talk", "TALKMENU"), ShopOption::of("Exit", "LEAVE")};
  sell_options = Array<ShopOption>{ShopOption::of("Sell Items", "items"), ShopOption::of("Sell Weapons", "weapons"),
                                   ShopOption::of("Sell Armor", "armors")};
  // Decided once, when the shop is made: if the storage is enabled later, this entry has to be
  // added by hand.
  if (game().inventory && game().inventory->storage_enabled)
    sell_options.add(ShopOption::of("Sell Pocket Items", "storage"));
  // The keys are the second values of the sell options above, "storage" included even when its
  // option isn't offered.
  sell_options_text = script::table("items", "Item text", "weapons", "Weapon\ntext", "armors", "Armor text", "storage",
                                    "Storage\ntext");
  leave_options = LeaveOptions();

  music = newMusic();
  font = Assets->getFont("main");
  plain_font = Assets->getFont("plain");
  heart_sprite = Assets->getTexture("player/heart");
  arrow_sprite = Assets->getTexture("ui/page_arrow_down");
  stat_icons = Table();
  // The stat is both the key and the end of the texture's name: "attack" finds
  // "ui/shop/icon_attack".
  for (const std::string stat : {"attack", "magic", "defense_1", "defense_2"})
    stat_icons->set(stat, Assets->getTexture("ui/shop/icon_" + stat));

  timer = script::make<Timer>();
  addChild(*timer);
  shopkeeper = script::make<Shopkeeper>();
  shopkeeper->setPosition(SCREEN_WIDTH / 2, SCREEN_HEIGHT / 2);
  addOnLayer(*shopkeeper, "shopkeeper");
  // Begins halfway down and is as high as the whole screen, so it covers the lower half and
  // reaches past the edge.
  bg_cover = script::make<Rectangle>(0, SCREEN_HEIGHT / 2, *SCREEN_WIDTH, *SCREEN_HEIGHT);
  bg_cover->setColor(0, 0, 0);
  addOnLayer(*bg_cover, "cover");
}

void Shop::addOnLayer(Object& child, const char* name) {
  child.layer = ::layer("SHOP_LAYERS", name);
  addChild(child);
}

// --- goods

bool Shop::registerItem_(Any item, GoodOptions options) { return replaceItem(int(items.size()) + 1, item, options); }

// An index one past the end appends, which is how registerItem_ works: with 3 goods it asks for
// index 4. An unknown item or an index outside that range changes nothing and returns false.
// Options that were given are kept, and the gaps are filled from the item.
bool Shop::replaceItem_(int index, Any wanted, GoodOptions options) {
  Item* const item = Item::from(wanted);
  if (!item || index < 1 || index > items.size() + 1) return false;
  if (!options.name()) options.name(item->getName());
  if (!options.description()) options.description(item->getShopDescription());
  if (!options.price()) options.price(item->getBuyPrice());
  if (!options.bonuses()) options.bonuses(item->getStatBonuses().as<Table>());
  if (!options.color()) options.color(Color());
  // Index and id are both in the name: an item "tonic" in place 2 gets "stock_2_tonic". Moved to
  // another place, it would begin with a fresh stock unless the flag is given in the options.
  if (!options.flag()) options.flag("stock_" + std::to_string(index) + "_" + item->id.value_or(""));
  // A stock kept in the flag goes before the one in the options: if 5 are offered but the flag
  // says 2, there are 2. The flag's name must be settled by now.
  options.stock(getFlag(*options.flag(), Any(options.stock())).to<Number>("the flag that keeps a good's stock"));
  items.set(index, Good().item(*item).options(options));
  return true;
}

// Rows count from 1. A row outside the goods gives an empty result instead of an error.
std::optional<Good> Shop::goodAt(int row) const {
  if (row < 1 || row > items.size()) return {};
  return items[row];
}

// --- topics

void Shop::registerTalk_(std::string talk, std::optional<Color> shade) {
  talks.add(Topic::of(talk, shade.value_or(Color())));
}

// Like goods, topics can be appended with an index one past the end. Without a colour the new
// topic is yellow, unlike one from registerTalk, so it stands out.
bool Shop::replaceTalk_(std::string talk, int index, std::optional<Color> shade) {
  if (index < 1 || index > talks.size() + 1) return false;
  talks.set(index, Topic::of(talk, shade.value_or(namedColor("yellow"))));
  return true;
}

// Only notes the replacement; the topic stays until processReplacements finds the flag at its
// value. Without a flag of its own it waits for the one that talkFlag names for this index.
void Shop::registerTalkAfter_(std::string talk, int index, Name flag, Any value, std::optional<Color> shade) {
  TopicReplacement::Successor successor;
  successor.name(talk).flag(flag.value_or(talkFlag(index))).value(value).color(shade.value_or(namedColor("yellow")));
  talk_replacements.add(TopicReplacement::of(index, successor));
}

void Shop::processReplacements_() {
  // In the order they were registered, so if two for the same position are due, the later one
  // stays. The list is kept, and a second pass gives the same topics for the same flags.
  for (const TopicReplacement replacement : talk_replacements) {
    const TopicReplacement::Successor next = replacement.successor();
    const Any awaited = next.value() ? next.value() : Any(true);
    // Stricter than replaceTalk, which would also take size + 1: a replacement needs a topic to
    // replace and never adds one.
    if (replacement.position() <= talks.size() && getFlag(next.flag()) == awaited)
      replaceTalk(next.name(), replacement.position(), next.color());
  }
}

// --- flags and money

void Shop::setFlag_(std::string name, Any value) { ContentFlags("shop", id).set(name, value); }
// Kept under the shop's id, so the id must be set before goods are registered, as replaceItem_
// already reads the stock from here.
Any Shop::getFlag_(std::string name, Any otherwise) { return ContentFlags("shop", id).get(name, otherwise); }

double Shop::getMoney_() { return game().money; }
void Shop::setMoney_(double amount) { game().money = amount; }
// Goes through getMoney and setMoney, so a shop that replaces those two with another currency
// needn't replace this.
void Shop::addMoney_(double amount) { setMoney(getMoney() + amount); }
// Doesn't stop at zero: the price has to be compared with getMoney() beforehand.
void Shop::removeMoney_(double amount) { setMoney(getMoney() - amount); }

// The id of a shop that sets none. Such shops share their flags, and with them the stock of equal
// goods in equal places.
SCRIPT_CLASS(Shop, Object) { Any::global("Shop").set("id", "shop"); }
