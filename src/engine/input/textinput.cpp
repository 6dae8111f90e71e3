#include "engine/input/textinput.hpp"

#include "platform/events.hpp"
#include "platform/system.hpp"
#include "utils/texts.hpp"

void TextInput::listen_(bool on) {
  platform::events::setTextInput(on);
  platform::events::setKeyRepeat(on);
}

// Other programs may have put anything there. The editor counts characters.
std::string TextInput::getClipboard_() { return utils::valid(platform::system::clipboard()); }

void TextInput::setClipboard_(std::string text) { platform::system::setClipboard(text); }

SCRIPT_CLASS(TextInput) { script::runEmbedded("src/engine/input/textinput.lua"); }
