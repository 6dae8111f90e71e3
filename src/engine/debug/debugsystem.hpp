// The developer's overlay: menus, the object selection, a portrait viewer and a flag editor. There is one, as
// Vantora.DebugSystem, from the end of loading on. It lives on the engine's stage, and works on the current state's.
//
// It is made before any mod is loaded, so nothing here may count on a running game.
#pragma once

#include "engine/objects/object.hpp"
#include "script/keyed.hpp"

class ColorMaskFX;
class ContextMenu;
class DebugWindow;
class Font;
class Sound;
class Sprite;

class DebugSystem : public Object {
  SCRIPT_MEMBERS(DebugSystem)

 public:
  using Text = std::optional<std::string>;
  using Line = List<std::string>;  // one text in a list, as TextInput edits it
  ENUM(State, IDLE, MENU, SELECTION, FACES, FLAGS, FLAG_FILTERS)

  // --- states, events and the frame (debugsystem.cpp)

  FIELD(State, state) = State::IDLE;
  FIELD(State, old_state) = State::IDLE;
  FIELD(Value, state_reason){this};  // FACES: the text box whose portrait is being changed
  FIELD(std::string, font_name) = "main";
  FIELD(double, font_size) = 32;
  FIELD(Ref<Font>, font){this};
  FIELD(Ref<Sprite>, heart){this};
  FIELD(double, heart_target_x) = 0;
  FIELD(double, heart_target_y) = 0;
  // of the overlay's coming and going, and of the rings around the cursor: each grows by 1 in half a second
  FIELD(double, menu_anim_timer) = 1;
  FIELD(double, circle_anim_timer) = 1;
  FIELD(Ref<ContextMenu>, context){this};       // the open one gets the mouse first
  FIELD(Ref<ContextMenu>, last_context){this};  // an object's, until it has faded
  FIELD(Ref<DebugWindow>, window){this};        // the open one alone gets the mouse
  FIELD(bool, mouse_clicked) = false;           // since the last frame
  FIELD(double, old_music_volume) = 1;
  FIELD(bool, music_needs_reset) = false;

  METHOD(init) void init_();
  METHOD(setState) virtual void setState_(State state, Any reason = {});  // the same state is entered again
  METHOD(onStateChange) virtual void onStateChange_(State old, State next);
  METHOD(onMousePressed) virtual void onMousePressed_(double x, double y, int button, Rest more = {});
  METHOD(onMouseReleased) virtual void onMouseReleased_(double x, double y, int button, Rest more = {});
  METHOD(onKeyPressed) virtual void onKeyPressed_(std::string key, bool is_repeat = false);
  METHOD(onKeyReleased) virtual void onKeyReleased_(std::string key);
  METHOD(onWheelMoved) virtual void onWheelMoved_(double x, double y);
  METHOD(fadeMusicOut) virtual void fadeMusicOut_();  // the game's, for the sound test
  METHOD(fadeMusicIn) virtual void fadeMusicIn_();
  METHOD(printShadow)
  virtual void printShadow_(std::string text, double x, double y, std::optional<Color> color = {}, Text align = {},
                            Number limit = {}, Number sx = {}, Number sy = {});

  Object* getStage_() override;  // of the engine's current state
  void update_() override;
  void draw_() override;

  // --- menus (debugsystemmenus.cpp). Mods add theirs in the event registerDebugOptions(debug_system).

  ENUM(MenuType, menu, search)  // the second has a field that filters its options, and sorts them
  struct Option : Table {
    KEY(Any, name)  // this and the next may be functions, which are asked each time
    KEY(Any, description)
    KEY(Function, func)
    KEY(Function, visible_func)  // whether it is listed now
  };
  struct Menu : Table {
    KEY(std::string, name)
    KEY(MenuType, type)
    KEY(Array<Option>, options)
  };
  struct Visit : Table {
    KEY(std::string, name)  // the menu's id
    KEY(int, soul)          // its row
    KEY(double, target_y)
  };
  using Menus = script::Keyed<std::optional<Menu>>;
  using MenuIds = script::Keyed<std::optional<Array<std::string>>>;

  FIELD(Menus, menus){this};
  FIELD(MenuIds, exclusive_menus){this};  // by the game's state: those that are left when the game leaves it
  FIELD(std::string, current_menu) = "main";
  FIELD(int, current_selecting) = 1;  // the row, also of the flag editor; 0 is the field of a search menu
  FIELD(List<Visit>, menu_history){this};
  FIELD(Line, search){this};
  // how far the rows are scrolled: 0 or less
  FIELD(double, menu_y) = 0;
  FIELD(double, menu_target_y) = 0;

  METHOD(refresh) virtual void refresh_();        // all menus anew: after each load, and when a mod is left
  METHOD(forgetGame) virtual void forgetGame_();  // when a mod is left: its objects and its menus go with it
  METHOD(registerMenu) virtual void registerMenu_(std::string id, std::string name, MenuType type = MenuType::menu);
  METHOD(registerOption)
  virtual void registerOption_(std::string menu, Any name, Any description = {}, Function func = {},
                               Function visible_func = {});
  METHOD(registerConfigOption)  // flips the setting of that name
  virtual void registerConfigOption_(std::string menu, Any name, std::string description, std::string setting,
                                     Function callback = {});
  METHOD(appendBool) virtual std::string appendBool_(std::string description, bool on = false);  // " (ON)", " (OFF)"
  METHOD(addToExclusiveMenu) virtual void addToExclusiveMenu_(std::string state, Any id);        // or a list of ids

  METHOD(openMenu) virtual void openMenu_();  // no key does that
  METHOD(closeMenu) virtual void closeMenu_();
  METHOD(isMenuOpen) virtual bool isMenuOpen_() { return state == State::MENU; }
  METHOD(enterMenu) virtual void enterMenu_(std::string menu, std::optional<int> row = {}, bool skip_history = false);
  METHOD(returnMenu) virtual void returnMenu_();
  METHOD(getValidOptions) virtual Array<Option> getValidOptions_();  // as they are shown now
  // By name; with a filter those that begin with it, then those that hold it. In place.
  METHOD(sortMenuOptions) virtual void sortMenuOptions_(Array<Option> options, Text filter = {});
  METHOD(updateBounds) virtual void updateBounds_(Any options);  // or their number: wraps the row, and scrolls to it
  METHOD(startTextInput) virtual void startTextInput_(std::optional<Array<std::string>> line = {});  // `search`

  // --- the engine's own menus (debugsystemoptions.cpp, debugsystemlists.cpp)

  FIELD(Ref<Sound>, playing_sound){this};  // the sound test's

  METHOD(registerDefaults) virtual void registerDefaults_();
  METHOD(registerSubMenus) virtual void registerSubMenus_();

  // --- the object selection (debugsystemselection.cpp, debugsystemselectionview.cpp). Mods add to its context menus in
  // the event registerDebugContext(context, object).

  ENUM(Side, left, right)

  FIELD(Ref<Object>, object){this};       // the selected one
  FIELD(Ref<Object>, last_object){this};  // the same, for as long as its text fades
  FIELD(Ref<ColorMaskFX>, flash_fx){this};
  FIELD(bool, grabbing) = false;
  // of the cursor from the dragged object
  FIELD(double, grab_offset_x) = 0;
  FIELD(double, grab_offset_y) = 0;
  FIELD(double, release_timer) = 0;  // the game's seconds since it was dropped
  FIELD(Ref<Object>, last_hovered){this};
  FIELD(double, hover_alpha) = 0;
  FIELD(double, selected_alpha) = 0;
  FIELD(Side, current_text_align) = Side::left;
  FIELD(Ref<Object>, copied_object){this};
  FIELD(Ref<Object>, copied_object_parent){this};
  FIELD(bool, copied_object_temp) = false;  // it was cut: it is pasted itself, and once

  METHOD(openSelection) virtual void openSelection_();
  METHOD(closeSelection) virtual void closeSelection_();
  METHOD(selectionOpen) virtual bool selectionOpen_() { return state == State::SELECTION; }
  // The deepest in the tree at that point of the screen; of those the smallest, and then the oldest.
  METHOD(detectObject) virtual Object* detectObject_(double x, double y);
  METHOD(selectObject) virtual void selectObject_(Object& object);
  METHOD(unselectObject) virtual void unselectObject_();
  METHOD(openObjectContext) virtual void openObjectContext_(Object& object);
  METHOD(copyObject) virtual void copyObject_(Object& object);
  METHOD(cutObject) virtual void cutObject_(Object& object);
  METHOD(pasteObject) virtual void pasteObject_(Object* target = nullptr);  // else where it came from

  // --- the portrait viewer (debugsystemportraits.cpp)

  FIELD(double, faces_y) = 0;
  FIELD(Text, clicked_name);  // the portrait whose name was just copied

  // --- the flag editor (debugsystemflags.cpp)

  FIELD(std::string, flag_type) = "any";  // or a kind of value, as `type` names it
  FIELD(Line, flag_query){this};
  FIELD(std::string, flag_filter_mode) = "pattern";  // or "startsWith"; either may follow "invert_"
  // the same on the filter's page, until it is saved
  FIELD(Text, temp_flag_type);
  FIELD(Line, temp_flag_query){this};
  FIELD(Text, temp_flag_filter_mode);
  FIELD(List<Any>, filtered_flags_list){this};
  FIELD(std::optional<int>, current_subselecting);  // the menu's row, to go back to

  METHOD(setFlagFilterDefaults) virtual void setFlagFilterDefaults_();  // as the mod's manifest has them

 private:
  struct Frame {
    double opacity, slide;
  };
  void enterState(State old, State next);
  void endTyping();
  void showAtCursor(Object& popup);
  void ask(const std::string& title, const std::string& question, const Function& on_answer,
           const std::string& proposal = "");
  static Any numberIn(const std::string& answer);  // absent where it is none
  Frame frame() const;
  std::string drawView(const Frame& frame);  // answers the header
  void printFooter(const std::vector<std::string>& lines);

  Menu menuNamed(const std::string& id) const;
  bool isSearching() const;
  void pressInMenu(const std::string& key, bool is_repeat);
  void moveRow(const std::string& key, bool is_repeat, int first, int last);
  void submitSearch();
  void cancelSearch();
  void leaveSearch(const std::string& key);
  void leaveMisplacedMenu();
  void drawMenu(const Frame& frame);
  void drawSearchField(const Frame& frame);
  static void clipRows(double top, double height);

  Held<Function> reload_{this};  // what the option "Reload" calls
  Function entering(const std::string& menu, int row);
  void registerBack(const std::string& menu);
  void registerEngineOptions();
  void registerFrameRates();
  void registerSpeeds();
  void registerGameOptions();
  void registerList(const std::string& id, const std::string& title, const Function& fill,
                    MenuType type = MenuType::search);
  void registerJump(const std::string& menu, const std::string& name, const char* description, const Function& jump);
  void listItems();
  void listMaps();
  void listEncounters();
  void listShops();
  void listCutscenes();
  void listLegends();
  void listWaves();
  void listSounds();
  void listMembers();
  void listBorders();

  Stage* currentStage();
  static std::string classNameOf(const Object& object);
  void toggleSelection();
  void pick(double x, double y, bool drags);
  void clickInSelection(double x, double y, int button);
  void pressInSelection(const std::string& key);
  void openEmptyContext();
  void teleportPlayer();
  void spawnPlayerAtCursor();
  void selectByName(const std::string& name);
  void updateSelection();
  void updateStageSpeed();
  void drawSelection(const Frame& frame);
  void drawRings(double x, double y);
  void drawHover(double x, double y);
  void drawHoverLabel(const std::string& label, double x, double y);
  void drawInformation();

  void pressInFaces(const std::string& key);
  void chooseFace(const std::string& id);
  void drawFaces();

  void enterFlags(State old);
  void enterFilters();
  bool passesFilter(const Any& name, const Any& value) const;
  void pressInFlags(const std::string& key, bool is_repeat);
  void editFlag(const Any& name);
  void pressInFilters(const std::string& key, bool is_repeat);
  void confirmInFilters();
  std::vector<std::string> filterHint() const;
  void drawFlags(const Frame& frame);
  void drawFilters(const Frame& frame);
  void printSqueezed(const std::string& text, double x, double y, double width, double least = 0.6);
};

DebugSystem* debugSystem();  // null while the engine loads
