// The system around the program.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace platform::system {

std::string name();       // "Linux", "Windows", "OS X", "Android", "iOS"
std::string processor();  // "x64", "arm64"
bool hasDisplay();        // else the window is there, but nobody sees it

std::string clipboard();
void setClipboard(const std::string& text);
void showCursor(bool visible);
void vibrate(double seconds);  // the device itself: phones

// Both refuse anything else, and answer whether there was something to open.
bool openAddress(const std::string& address);          // a web page: http or https
bool openFolder(const std::filesystem::path& folder);  // one that exists, in the system's file browser

void tell(const std::string& title, const std::string& text);  // a problem, in a window of its own if there can be one

// Waits until the player has chosen, and gives the button's place from 0. Enter is the first one, Escape the second,
// which is also the answer where nobody can see the question.
int ask(const std::string& title, const std::string& text, const std::vector<std::string>& buttons);

std::optional<std::string> variable(const std::string& name);  // of the environment

std::filesystem::path programFolder();
[[noreturn]] void restart(char** arguments);  // the program afresh, in this one's place

}  // namespace platform::system
