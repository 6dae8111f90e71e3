#include "engine/input/textinput.hpp"

#include <utf8.h>

#include <iterator>

#include "platform/events.hpp"
#include "platform/system.hpp"

void TextInput::listen_(bool on) {
  platform::events::setTextInput(on);
  platform::events::setKeyRepeat(on);
}

// Other programs may have put anything there. The editor counts characters.
std::string TextInput::getClipboard_() {
  const std::string text = platform::system::clipboard();
  std::string valid;
  utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(valid));
  return valid;
}

void TextInput::setClipboard_(std::string text) { platform::system::setClipboard(text); }

SCRIPT_CLASS(TextInput) {
  METHODS(TextInput, listen, getClipboard, setClipboard)
  script::runEmbedded("src/engine/input/textinput.lua");
}
