/*
 * Reaches through SDL and the operating system for what surrounds the program: clipboard, cursor,
 * message boxes, browser, environment and its own executable. Opening addresses and asking
 * questions depend on the running video driver having a visible screen. The two openers check
 * their input in their own ways, then share one helper that hands the address to SDL.
 */
#include "platform/system.hpp"

#include <fmt/format.h>
#include <unistd.h>

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <stdexcept>

namespace fs = std::filesystem;

namespace platform::system {
namespace {

using Text = std::unique_ptr<char, decltype(&SDL_free)>;

// Null, which SDL gives while no video driver runs, counts as unseen too.
bool seen(const char* driver) {
  return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

bool open(const std::string& address) { return hasDisplay() && SDL_OpenURL(address.c_str()) == 0; }

}  // namespace

std::string name() {
  const std::string name = SDL_GetPlatform();
  return name == "Mac OS X" ? "OS X" : name;
}

std::string processor() {
#if defined(__x86_64__) || defined(_M_X64)
  return "x64";
#elif defined(__aarch64__) || defined(_M_ARM64)
  return "arm64";
#elif defined(__i386__) || defined(_M_IX86)
  return "x86";
#else
  return "arm";
#endif
}

bool hasDisplay() { return seen(SDL_GetCurrentVideoDriver()); }

std::string clipboard() {
  // SDL allocates this text, so SDL_free must release it; the returned string is a copy made
  // before that.
  const Text text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void setClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void showCursor(bool visible) { SDL_ShowCursor(visible ? SDL_ENABLE : SDL_DISABLE); }

void vibrate(double seconds) {
  const std::string system = name();
  if (system != "Android" && system != "iOS") return;
  if (SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return;
  // Opened once and kept. A failed opening is kept as well, as null, so later calls do nothing.
  static SDL_Haptic* device = SDL_HapticOpen(0);
  if (device && SDL_HapticRumbleInit(device) == 0)
    SDL_HapticRumblePlay(device, 1, static_cast<uint32_t>(seconds * 1000));
}

bool openAddress(const std::string& address) {
  const bool web = address.starts_with("https://") || address.starts_with("http://");
  // Spaces, control characters and 0x7f are refused. Taken as unsigned, bytes from 0x80 up pass.
  const bool plain = std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' ' && c != 0x7f; });
  return web && plain && open(address);
}

bool openFolder(const fs::path& folder) {
  std::error_code error;
  // Resolves links and `..` to an absolute path, and reports an error if nothing is there.
  const fs::path place = fs::canonical(folder, error);
  if (error || !fs::is_directory(place, error)) return false;
  std::string address = "file://";
  for (const unsigned char c : place.generic_string()) {
    const bool plain = std::isalnum(c) || c == '/' || c == '.' || c == '-' || c == '_' || c == '~';
    plain ? address += static_cast<char>(c) : address += fmt::format("%{:02X}", c);
  }
  return open(address);
}

void tell(const std::string& title, const std::string& text) {
  // Goes by the driver that was wished for, not the one that runs, since SDL can show this box
  // before video has started. No wish counts as visible.
  const char* wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  if (!wanted || seen(wanted)) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

int ask(const std::string& title, const std::string& text, const std::vector<std::string>& buttons) {
  std::vector<SDL_MessageBoxButtonData> shown;
  for (const std::string& button : buttons) {
    const int place = static_cast<int>(shown.size());
    const uint32_t keys[] = {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0};
    // From the third button on, the index stays at 2, whose 0 binds no key. The label pointers
    // borrow from `buttons`, which outlives the box.
    shown.push_back({keys[std::min(place, 2)], place, button.c_str()});
  }
  const SDL_MessageBoxData box = {SDL_MESSAGEBOX_INFORMATION,     SDL_GetKeyboardFocus(), title.c_str(), text.c_str(),
                                  static_cast<int>(shown.size()), shown.data(),           nullptr};
  int chosen = 1;
  // A box that fails, or is closed without a button and leaves a negative number, counts as the
  // second button.
  const bool answered = hasDisplay() && SDL_ShowMessageBox(&box, &chosen) == 0 && chosen >= 0;
  return answered ? chosen : 1;
}

std::optional<std::string> variable(const std::string& name) {
  const char* value = std::getenv(name.c_str());
  return value ? std::optional<std::string>(value) : std::nullopt;
}

fs::path programFolder() {
  const Text place(SDL_GetBasePath(), SDL_free);
  // So parent_path only takes the separator off: "/opt/game/" becomes "/opt/game".
  return place ? fs::path(place.get()).parent_path() : fs::current_path();  // it ends with a separator
}

void restart(char** arguments) {
  std::error_code none;
  std::string program = fs::read_symlink("/proc/self/exe", none);
  constexpr std::string_view replaced = " (deleted)";  // by a newer one, which is the one to start
  if (program.ends_with(replaced)) program.resize(program.size() - replaced.size());
  // If the link couldn't be read, the name the program was called by has to do. execv returns only
  // when it fails, so the throw below is reached in no other case.
  execv(none ? arguments[0] : program.c_str(), arguments);
  throw std::runtime_error("can't start the program again");
}

}  // namespace platform::system
