// What the overworld's menus and their pages have in common: a font, the heart, sounds of their own, a frame. To
// scripts each of them derives from Object, and has these fields itself.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/game/common/boxes/uibox.hpp"

class Item;
class PartyMember;
class Sprite;

class MenuPanel : public Object {
  SCRIPT_MEMBERS(MenuPanel)

 public:
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Texture>, heart_sprite){this};
  FIELD(Ref<UIBox>, bg){this};  // of a page
  FIELD(Ref<Sound>, ui_move){this};
  FIELD(Ref<Sound>, ui_select){this};
  FIELD(Ref<Sound>, ui_cant_select){this};
  FIELD(Ref<Sound>, ui_cancel_small){this};

  // The world's closeMenu calls it, as when a cutscene begins, unless the menu has a transitionOut.
  METHOD(close) virtual void close_() { remove(); }

 protected:
  // One of these begins each `init`.
  void beginPanel(platform::Rect area);
  void beginPage(platform::Rect area);  // with `bg` around it
  void beginScreen();                   // all of it, whatever the camera does

  UIBox* addFrame(platform::Rect inside);  // beneath what the panel draws itself
  void useFont();
  void drawHeart(double left, double top, double scale = 1);
  void returnToWorld();  // for a menu that the world opened

  // For a page of such a menu. A mod may have made the menu, so pages call it by the names that scripts know.
  static Any openedMenu();  // or nothing
  void leave();             // back to what the menu offers

  // A heart that is a child, and glides after the cursor.
  Sprite* addHeart(const char* picture, platform::Point middle);
  static void glide(Object& heart, platform::Point target);

  static PartyMember& leader();
  static std::vector<Item*> itemsOf(const Any& storage);  // up to its first gap
  static bool isUsableInWorld(const Item& item);
  static void useUp(Item& item);  // what remains of it takes its place
  static void toss(Item& item);   // unless it refuses
};
