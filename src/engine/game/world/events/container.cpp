/*
 * Turns map properties into a container that can be emptied, and carries out the opening. A
 * subclass calls build() once with its picture, and onAdd_ then restores the open picture from the
 * saved flag. An interaction plays the sound, shows the open frame and leaves the outcome to
 * giveContents, which decides whether "opened" is set. The subclass supplies the sound and the
 * pages of text.
 */
#include "engine/game/world/events/container.hpp"

#include "engine/assets/assets.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/events/story.hpp"
#include "engine/game/world/world.hpp"
#include "engine/mods/registry.hpp"
#include "engine/objects/debuglines.hpp"
#include "engine/objects/sprite.hpp"
#include "script/answered.hpp"

void Container::build(Any at_x, Any at_y, const Properties& properties, const char* picture, platform::Rect foot) {
  struct Options : story::Options {
    PROPERTY(Text, item)
    PROPERTY(Number, money)
  };
  BASE(Event, init)(at_x, at_y);
  const Options options{{properties}};
  // An item object in the properties is kept as it is; anything else is read as text.
  item = properties["item"].object<Item>() ? properties["item"] : Any::of(options.item());
  money = options.money();
  set_flag = options.setflag();
  set_value = options.setvalue();

  solid = true;
  setScale(2);
  sprite = script::make<Sprite>(picture);
  addChild(*sprite);
  setSize(sprite->width, sprite->height);
  setHitbox(foot.x, foot.y, foot.width, foot.height);
}

void Container::onAdd_(Object* new_parent) {
  BASE(Event, onAdd)(new_parent);
  if (getFlag("opened")) sprite->setFrame(open_frame);
}

bool Container::onInteract_(Object*, Text) {
  if (getFlag("opened")) {
    home().showText(Any::of(emptyText()));
    return true;
  }
  Assets->playSound(openingSound());
  sprite->setFrame(open_frame);
  giveContents();
  return true;
}

void Container::giveContents() {
  Pages pages = emptyText();
  bool taken = true;
  // An item goes before money, which is then not given. With neither, `taken` stays true, so an
  // empty container counts as opened too.
  if (item) {
    // The field keeps its id, so another try after a refusal creates a new item.
    const Any given = item.get().isText() ? Any(Registry->createItem(item)) : item.get();
    std::optional<std::string> result;
    std::tie(taken, result) = game().inventory->tryGiveItem(given);
    pages = foundText(given.need<Item>().getName());
    pages.push_back(script::answered(result, "tryGiveItem"));
  } else if (money) {
    const std::string name = nameFrom(*money) + " " + nameFrom(game().getConfig("darkCurrency"));
    game().money += *money;
    pages = foundText(name);
    pages.push_back("* ([color:yellow]" + name +
                    "[color:reset] was added to your [color:yellow]MONEY HOLE[color:reset].)");
  }
  // A refused item leaves the flag false, so the next interaction comes here again. Only then does
  // the end of the text call closeAgain.
  setFlag("opened", taken);
  home().showText(Any::of(pages), taken ? Function() : closure([this] { closeAgain(); }));
  if (taken) story::setFlag(set_flag, set_value);
}

std::vector<std::string> Container::getDebugInfo_() {
  const auto rule = [](const char* name) { return nameFrom(game().getConfig(name)); };
  DebugLines lines{BASE(Event, getDebugInfo)()};
  lines.add("Item", story::shown(item.get().isTable() ? item.get()["id"] : item.get()));
  if (money && game().isLight()) lines.add(rule("lightCurrency"), rule("lightCurrencyShort") + " " + nameFrom(*money));
  if (money && !game().isLight()) lines.add("Money", rule("darkCurrencyShort") + " " + nameFrom(*money));
  lines.add("Opened", bool(getFlag("opened")));
  return lines;
}
