/*
 * Gives the overworld's menus their common start, their way out and their handling of items. One
 * of the begin methods has to run before anything is drawn, since useFont and drawHeart rely on
 * the font and texture that beginPanel loads. A menu that the world opened ends through
 * returnToWorld, while a page inside such a menu ends through leave.
 */
#include "engine/game/world/ui/menupanel.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/state.hpp"
#include "engine/game/common/data/inventory.hpp"
#include "engine/game/common/data/partymember.hpp"
#include "engine/game/common/menudrawing.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/world.hpp"
#include "engine/objects/sprite.hpp"

void MenuPanel::beginPanel(platform::Rect area) {
  BASE(Object, init)(area.x, area.y, area.width, area.height);
  font = Assets->getFont("main");
  heart_sprite = Assets->getTexture("player/heart");
  ui_move = Assets->newSound("ui_move");
  ui_select = Assets->newSound("ui_select");
  ui_cant_select = Assets->newSound("ui_cant_select");
  ui_cancel_small = Assets->newSound("ui_cancel_small");
}

void MenuPanel::beginPage(platform::Rect area) {
  beginPanel(area);
  // Children on layers below 0 are drawn before the page's own texts, which is why addFrame puts
  // its box on layer -1.
  draw_children_below = 0;
  bg = addFrame({0, 0, width, height});
  bg->debug_select = false;
}

void MenuPanel::beginScreen() {
  beginPanel({0, 0, SCREEN_WIDTH, SCREEN_HEIGHT});
  draw_children_below = 0;
  setParallax(0, 0);
}

UIBox* MenuPanel::addFrame(platform::Rect inside) {
  auto* frame = script::make<UIBox>(inside.x, inside.y, inside.width, inside.height);
  frame->layer = -1;
  addChild(*frame);
  return frame;
}

void MenuPanel::useFont() { Graphics->setFont(*font); }

void MenuPanel::returnToWorld() {
  remove();
  game().world->closeMenu();
}

script::Any MenuPanel::openedMenu() { return game().world ? Any(game().world->menu) : Any(); }

void MenuPanel::leave() {
  const Any menu = openedMenu();
  if (menu == Any(this)) return returnToWorld();  // a mod has opened this page by itself
  // Here the menu stays open and closes just its box. Without a menu or a parent nothing happens.
  if (menu && parent) script::invoke(menu, "closeBox");
}

// --- the heart

void MenuPanel::drawHeart(double left, double top, double scale) { menus::drawSoul(heart_sprite, left, top, scale); }

Sprite* MenuPanel::addHeart(const char* picture, platform::Point middle) {
  constexpr double above_all = 100;
  auto* heart = script::make<Sprite>(picture, middle.x, middle.y);
  heart->setOrigin(0.5, 0.5);
  heart->setColor(game().getSoulColor());
  heart->layer = above_all;
  addChild(*heart);
  return heart;
}

// Goes half of the remaining way at a DTMULT of 1, so 100 away becomes 50, then 25, and the last 2
// are taken at once. The cap of 1 keeps a long frame from overshooting the target.
void MenuPanel::glide(Object& heart, platform::Point target) {
  constexpr double snap = 2;
  const auto towards = [](double from, double to) {
    return std::abs(to - from) <= snap ? to : from + (to - from) * std::min(DTMULT / 2, 1.0);
  };
  heart.x = towards(heart.x, target.x);
  heart.y = towards(heart.y, target.y);
}

// --- the party and its items

PartyMember& MenuPanel::leader() {
  PartyMember* first = game().party[1];
  if (!first) script::fail("this menu needs somebody in the party");
  return *first;
}

std::vector<Item*> MenuPanel::itemsOf(const Any& storage) {
  return storage ? storage.to<std::vector<Item*>>("a storage") : std::vector<Item*>();
}

bool MenuPanel::isUsableInWorld(const Item& item) { return item.usable_in == "world" || item.usable_in == "all"; }

void MenuPanel::useUp(Item& item) {
  if (item.hasResultItem())
    game().inventory->replaceItem(&item, item.createResultItem());
  else
    game().inventory->removeItem(&item);
}

void MenuPanel::toss(Item& item) {
  // Only a plain false refuses; an onToss that returns nothing lets the item go.
  if (item.onToss() == Any(false)) return;
  game().inventory->removeItem(&item);
  item.giveBack();
}
