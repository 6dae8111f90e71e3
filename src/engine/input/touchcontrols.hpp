// The stick and the three buttons that phones show above the game. A touch on them is a press of a key, which takes the
// way of every key. There is one, the global MobileControls.
//
// Positions are in the window's pixels divided by the game's scale, from the window's corner: the controls may lie
// beside the game's picture.
#pragma once

#include "engine/assets/media.hpp"
#include "script/keyed.hpp"

class TouchControls : public script::Instance {
  SCRIPT_MEMBERS(TouchControls)

 public:
  using Key = std::optional<std::string>;

  struct Config : Table {
    KEY(bool, enabled)
    KEY(double, btn_size)
    KEY(double, stick_radius)  // also how far the handle goes
    KEY(double, stick_handle)  // its radius
    KEY(double, threshold)     // of the radius, on one axis: from there on a direction is held
    KEY(double, safe_margin)   // to the window's edges
    KEY(double, opacity)
    KEY(double, screen_w)
    KEY(double, screen_h)
  };
  struct Stick : Table {
    KEY(bool, active)
    KEY(Any, touch_id)
    KEY(double, base_x)
    KEY(double, base_y)
    KEY(double, handle_x)
    KEY(double, handle_y)
    KEY(double, dx)  // from -1 to 1
    KEY(double, dy)
  };
  struct Button : Table {
    KEY(std::string, name)
    KEY(std::string, key)
    KEY(double, x)
    KEY(double, y)
    KEY(double, size)
    KEY(Any, img)  // released and pressed
  };

  FIELD(Held<Config>, CONFIG){this};
  FIELD(Held<Stick>, joystick){this};
  FIELD(List<Button>, buttons){this};
  FIELD(script::Keyed<Any>, images){this};
  FIELD(script::Keyed<Key>, active_buttons){this};  // the key that each touch holds
  FIELD(List<std::string>, active_dirs){this};      // where the stick points
  FIELD(List<std::string>, last_dirs){this};        // the directions whose keys it holds

  METHOD(init) void init_();
  METHOD(isPhone) bool isPhone_();
  METHOD(load) void load_();  // on a phone, they appear
  METHOD(load_images) void load_images_();
  METHOD(validate_button_positions) void validate_button_positions_();  // a small window keeps all of them in sight
  METHOD(register_touch_callbacks) void register_touch_callbacks_();
  METHOD(update) void update_();  // forgets what was pressed and released; Input.update does so by itself
  METHOD(draw) void draw_();

  METHOD(is_in_stick_area) bool is_in_stick_area_(double x, double y);
  METHOD(is_in_button_area) bool is_in_button_area_(double x, double y, Button button);
  METHOD(update_stick) void update_stick_(double x, double y);
  METHOD(sync_directions) void sync_directions_();  // lets go of the old ones before it presses the new ones
  METHOD(reset_stick) void reset_stick_();

  METHOD(has_value) bool has_value_(Any list = {}, Any value = {});
  METHOD(dir_to_key) Key dir_to_key_(Any direction = {});
  METHOD(simulate_keypress) void simulate_keypress_(Key key = {});
  METHOD(simulate_keyrelease) void simulate_keyrelease_(Key key = {});

 private:
  void place();
  void onTouch(const std::string& event, const Any& id, double x, double y);
};
