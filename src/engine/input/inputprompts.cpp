// The part of Input that shows an action to the player, as a text or as a picture.
#include "engine/assets/assets.hpp"
#include "engine/input/input.hpp"

static const std::string button_folder = "vantora/buttons/";

void Input::listButtonSprites() {
  // Makes names such as "lsleft" for "common/left_stick_left", the same names that pad_axes gives
  // to a pushed stick. These pictures serve all types of controller.
  for (const std::string stick : {"left", "right"})
    for (const std::string way : {"left", "right", "up", "down"})
      button_sprites.set(stick.substr(0, 1) + "s" + way, "common/" + stick + "_stick_" + way);

  const struct {
    std::string button, on_switch, on_ps4, on_xbox;
  } by_type[] = {
      {"dpleft", "left", "dpad_left", "left"},
      {"dpright", "right", "dpad_right", "right"},
      {"dpup", "up", "dpad_up", "up"},
      {"dpdown", "down", "dpad_down", "down"},
      {"a", "a", "cross", "a"},
      {"b", "b", "circle", "b"},
      {"x", "x", "square", "x"},
      {"y", "y", "triangle", "y"},
      {"start", "plus", "options", "menu"},
      {"back", "minus", "share", "view"},
      {"guide", "home", "ps", "xbox"},
      {"leftshoulder", "l", "l1", "left_bumper"},
      {"rightshoulder", "r", "r1", "right_bumper"},
      {"lefttrigger", "zl", "l2", "left_trigger"},
      {"righttrigger", "zr", "r2", "right_trigger"},
      {"leftstick", "lStickClick", "l3", "left_stick"},
      {"rightstick", "rStickClick", "r3", "right_stick"},
  };
  // The three keys have to match the answers of getControllerType, by which getButtonSprite picks.
  for (const auto& row : by_type)
    button_sprites.set(row.button, script::table("switch", "switch/" + row.on_switch, "ps4", "ps4/" + row.on_ps4,
                                                 "xbox", "xbox/" + row.on_xbox));
}

std::string Input::getButtonSprite_(std::string key) {
  // A button is found with or without its prefix.
  Any sprite = button_sprites[std::get<Any>(isGamepad(key))];
  // A stick's entry is a plain text and needs no type. Without a pad, the "xbox" pictures are
  // shown.
  if (sprite.isTable()) sprite = sprite[getControllerType().value_or("xbox")];
  return sprite.as<std::string>("unknown");
}

Texture* Input::getButtonTexture_(std::string key) { return Assets->getTexture(button_folder + getButtonSprite(key)); }

KeyEntry Input::shownEntry(const Name& alias, std::optional<bool> gamepad) {
  // A group is shown by its first key, whatever `gamepad` asks for; arrays count from 1 here.
  if (const auto group = key_groups[alias]) return (*group)[1];
  return getPrimaryBind(alias, gamepad).as(KeyEntry("unbound"));
}

std::string Input::getText_(Name alias, std::optional<bool> gamepad) {
  const KeyEntry entry = shownEntry(alias, gamepad);
  std::string text = entry.text();
  // A button's name stays as it is, as in "[button:a]". A key is written in capitals, "z" as
  // "[Z]", and an alias without a bind as "[UNBOUND]".
  if (entry.isButton()) return "[button:" + text.substr(button_prefix.size()) + "]";
  for (char& letter : text) letter = char(std::toupper(static_cast<unsigned char>(letter)));
  return "[" + text + "]";
}

Texture* Input::getTexture_(Name alias, std::optional<bool> gamepad) {
  const KeyEntry entry = shownEntry(alias, gamepad);
  // Only buttons have pictures: a key of the keyboard gets the one for unknown.
  return entry.isButton() ? getButtonTexture(entry.text()) : Assets->getTexture(button_folder + "unknown");
}
