// A shop, which fills the screen: the keeper before a backdrop above, menus and the keeper's words below. Content
// derives a class for each shop, and sets its texts, goods, topics and keeper in `init`.
//
// Game:enterShop makes a new one for each visit, calls postInit, adds it to the stage and calls onEnter. Only its flags
// outlast the visit. Every text may hold [emote:name], which changes the keeper's look when the typing gets there.
#pragma once

#include "engine/game/common/menudrawing.hpp"
#include "engine/game/shop/shoprecords.hpp"
#include "engine/objects/object.hpp"

class DialogueText;
class Font;
class MusicHandler;
class PartyMember;
class Rectangle;
class Shopkeeper;
class Sprite;
class Texture;
class Timer;
class UIBox;
struct Storage;

class Shop : public Object {
  SCRIPT_MEMBERS(Shop)

 public:
  using Name = std::optional<std::string>;
  // A shop may make up more, and then handles them in its own onStateChange, onKeyPressed and draw.
  ENUM(State, NONE, MAINMENU, BUYMENU, SELLMENU, SELLING, TALKMENU, DIALOGUE, LEAVE, LEAVING)

  // --- what a definition sets (shop.cpp)

  FIELD(Name, id);

  // On the left
  FIELD(std::string, encounter_text) = "* Encounter text";
  FIELD(std::string, shop_text) = "* Shop text";  // back in the main menu
  FIELD(std::string, leaving_text) = "* Leaving text";
  // On the right. In a confirmation, which knows no commands, %s is the price.
  FIELD(std::string, buy_menu_text) = "Purchase\ntext";
  FIELD(std::string, buy_confirmation_text) = "Buy it for\n%s ?";
  FIELD(std::string, buy_refuse_text) = "Buy\nrefused\ntext";
  FIELD(std::string, buy_text) = "Buy text";
  FIELD(std::string, buy_storage_text) = unset_storage_text;  // it went to the storage; buy_text unless this is set
  FIELD(std::string, buy_too_expensive_text) = "Not\nenough\nmoney.";
  FIELD(std::string, buy_no_space_text) = "You're\ncarrying\ntoo much.";
  FIELD(std::string, sell_menu_text) = "Sell\nmenu\ntext";
  FIELD(Held<Table>, sell_options_text){this};  // by storage, when its items are listed
  FIELD(std::string, sell_no_storage_text) = "Empty\ninventory\ntext";
  FIELD(std::string, sell_no_price_text) = "No\nprice\ntext";
  FIELD(std::string, sell_nothing_text) = "Sell\nnothing\nattempt";  // an empty slot was chosen
  FIELD(std::string, sell_confirmation_text) = "Sell it for\n%s ?";
  FIELD(std::string, sell_refuse_text) = "Sell\nrefuse\ntext";
  FIELD(std::string, sell_text) = "Sell\ntext";
  FIELD(std::string, sell_everything_text) = "Sold\neverything\ntext";
  FIELD(std::string, talk_text) = "Talk\ntext";

  FIELD(std::string, currency_text) = "$%d";
  FIELD(bool, hide_price) = false;         // in the list; the confirmation still tells it
  FIELD(bool, hide_storage_text) = false;  // how much room the player has
  FIELD(List<ShopOption>, menu_options){this};
  FIELD(List<ShopOption>, sell_options){this};
  FIELD(Held<LeaveOptions>, leave_options){this};  // unless the game enters the shop with others

  FIELD(Name, background) = "ui/shop/bg_grommet";
  FIELD(Name, shop_music) = "";  // empty is silence; with none the world's music goes on
  FIELD(Name, voice);            // the keeper's actor's, unless given
  FIELD(Ref<MusicHandler>, music){this};
  FIELD(Ref<Shopkeeper>, shopkeeper){this};
  FIELD(Held<Table>, stat_icons){this};  // textures: attack, magic, defense_1, defense_2
  FIELD(Ref<Timer>, timer){this};        // for the definition's own use

  FIELD(List<Good>, items){this};
  FIELD(List<Topic>, talks){this};
  FIELD(List<TopicReplacement>, talk_replacements){this};

  METHOD(init) void init_();

  // An item or its id. False without one, or where the position would leave a gap. A stock that was stored wins.
  METHOD(registerItem) virtual bool registerItem_(Any item = {}, GoodOptions options = {});
  METHOD(replaceItem) virtual bool replaceItem_(int index, Any item = {}, GoodOptions options = {});

  METHOD(registerTalk) virtual void registerTalk_(std::string talk, std::optional<Color> color = {});  // white
  METHOD(replaceTalk) virtual bool replaceTalk_(std::string talk, int index, std::optional<Color> color = {});
  // Takes that position, in yellow, once the flag ("talk_<index>") has the value (true). The last that holds wins.
  METHOD(registerTalkAfter)
  virtual void registerTalkAfter_(std::string talk, int index, Name flag = {}, Any value = {},
                                  std::optional<Color> color = {});
  METHOD(processReplacements) virtual void processReplacements_();
  EMPTY_HOOK(onTalk)     // the topics are listed
  EMPTY_HOOK(startTalk)  // (topic): one was chosen, and "talk_<index>" is true now. Answer with startDialogue

  METHOD(setFlag) virtual void setFlag_(std::string name, Any value = {});  // saved with the game
  METHOD(getFlag) virtual Any getFlag_(std::string name, Any otherwise = {});

  // All money goes through these two: a shop with a currency of its own replaces them.
  METHOD(getMoney) virtual double getMoney_();
  METHOD(setMoney) virtual void setMoney_(double amount);
  METHOD(addMoney) virtual void addMoney_(double amount);
  METHOD(removeMoney) virtual void removeMoney_(double amount);

  // --- the screen, its states and the keeper's words (shopstates.cpp)

  FIELD(State, state) = State::NONE;
  FIELD(Value, state_reason){this};  // in SELLING, the sell option
  FIELD(Ref<Sprite>, background_sprite){this};
  FIELD(Ref<Rectangle>, bg_cover){this};
  FIELD(Ref<UIBox>, large_box){this};
  FIELD(Ref<UIBox>, left_box){this};
  FIELD(Ref<UIBox>, right_box){this};
  FIELD(Ref<UIBox>, info_box){this};  // tells of the good under the cursor
  FIELD(Ref<DialogueText>, dialogue_text){this};
  FIELD(Ref<DialogueText>, right_text){this};
  FIELD(List<DialogueText>, talk_dialogue){this};  // the texts that move the keeper's mouth

  FIELD(bool, fading_out) = false;
  FIELD(double, fade_alpha) = 0;
  // How the info box gets from one height to another
  FIELD(double, box_ease_timer) = 0;  // from 0 to 1
  FIELD(double, box_ease_beginning) = shut_height;
  FIELD(double, box_ease_top) = open_height;
  FIELD(std::string, box_ease_method) = "outExpo";
  FIELD(double, box_ease_multiplier) = 1;  // progress a second

  METHOD(postInit) virtual void postInit_();  // makes backdrop, boxes and texts, for the keeper as it is now
  METHOD(onEnter) virtual void onEnter_();
  METHOD(setState) virtual void setState_(State state, Any reason = {});
  METHOD(getState) virtual State getState_() { return state; }
  METHOD(onStateChange) virtual void onStateChange_(State old, State next);

  METHOD(getVoice) virtual Name getVoice_();
  METHOD(getFont) virtual Name getFont_();
  METHOD(getIndentString) virtual Name getIndentString_();
  // A text here is one, or a list of pages.
  METHOD(getVoicedText) virtual Any getVoicedText_(Any text);
  METHOD(setDialogueText) virtual void setDialogueText_(Any text, bool no_voice = false);
  METHOD(setRightText) virtual void setRightText_(Any text, bool no_voice = false);
  // Across the whole width. Then the shop goes back to the topics or the main menu; or to the state that the callback
  // names. A function is called first, and answers true if it has seen to what comes next.
  METHOD(startDialogue) virtual void startDialogue_(Any text, Any callback = {});
  METHOD(onEmote) virtual void onEmote_(Any emote = {});

  METHOD(onLeave) virtual void onLeave_();  // the player wants to go: says leaving_text, then comes LEAVING
  METHOD(leave) virtual void leave_();      // fades to black, and then:
  METHOD(leaveImmediate) virtual void leaveImmediate_();

  void update_() override;
  void onRemove_(Object* parent) override;

  // --- keys, buying and selling (shoptrade.cpp)

  FIELD(int, main_current_selecting) = 1;
  FIELD(int, current_selecting) = 1;  // among goods or topics
  FIELD(int, sell_current_selecting) = 1;
  FIELD(int, item_current_selecting) = 1;    // among the player's items
  FIELD(int, current_selecting_choice) = 1;  // 1 is Yes, 2 is No
  FIELD(int, item_offset) = 0;               // rows that have scrolled away above; drawing keeps it up
  FIELD(bool, buy_confirming) = false;
  FIELD(bool, sell_confirming) = false;

  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(buyItem) virtual void buyItem_(Good good);  // if money and room allow it
  METHOD(enterSellMenu) virtual void enterSellMenu_(std::optional<ShopOption> option = {});
  METHOD(sellItem) virtual void sellItem_(Item& item);

  // --- drawing (shopdrawing.cpp)

  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Font>, plain_font){this};
  FIELD(Ref<Texture>, heart_sprite){this};
  FIELD(Ref<Texture>, arrow_sprite){this};

  METHOD(drawBackground) virtual void drawBackground_();  // below all children
  // What a member would gain or lose in one stat, by changing the old item for one with these bonuses.
  METHOD(drawBonuses)
  virtual void drawBonuses_(PartyMember* member, Item* old_item, Table bonuses, std::string stat, double x, double y);
  void draw_() override;

 private:
  static constexpr const char* unset_storage_text = "Storage\nbuy text";
  static constexpr double shut_height = -8;
  static constexpr double open_height = 172;
  static constexpr int least_rows = 4;  // lists of goods and topics are filled up with dashes

  static std::string talkFlag(int index) { return "talk_" + std::to_string(index); }
  static int exitRowAfter(lua_Integer entries) { return std::max(int(entries), least_rows) + 1; }
  std::optional<Good> goodAt(int row) const;
  Storage soldStorage() const;  // the one that SELLING lists; false where there is none
  static int rowsOf(const Storage& storage);

  void addOnLayer(Object& child, const char* name);
  void addBoxes();
  DialogueText* addTextArea(const platform::Rect& place);
  void showMenuBoxes();
  void showList(const Name& remark);
  void showLargeBox();
  void clearText(DialogueText& area);
  std::string sellingText() const;
  void easeInfoBox(bool open);
  void slideKeeper();
  void followLeaveOptions();

  void mainMenuKey(const std::string& key);
  void talkMenuKey(const std::string& key);
  void buyMenuKey(const std::string& key);
  void sellMenuKey(const std::string& key);
  void sellingKey(const std::string& key, bool is_repeat);
  void ask(bool& confirming);
  bool isAgreed(const std::string& key, bool& confirming, const std::string& refusal);
  void offerItem(Item* item);
  void sellChosenItem(const Storage& storage);

  std::string moneyText(double amount) const;
  void drawMenu();
  void drawHeart(double x, double y);
  void drawOptions(const Array<ShopOption>& options, double x, menus::Spacing rows, int chosen);
  void scrollTo(int cursor, int rows);
  void drawTopics();
  void drawGoods();
  void drawGood(const Good& good, double y);
  void drawConfirmation(const std::string& question, double price);
  void drawInfo(const Good& good);
  void drawPreview(PartyMember& member, const Good& good, double x, double y);
  void drawFreeSpace(Item& item);
  void drawSelling();
  void drawScrollBar(const Storage& storage);
};
