// The system around the program.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace platform::system {

std::string name();       // "Linux", "Windows", "OS X", "Android", "iOS"
std::string processor();  // "x86_64", "arm64"

std::string clipboard();
void setClipboard(const std::string& text);
void showCursor(bool visible);
void vibrate(double seconds);  // the device itself: phones

// Both refuse anything else, and answer whether there was something to open.
bool openAddress(const std::string& address);          // a web page: http or https
bool openFolder(const std::filesystem::path& folder);  // one that exists, in the system's file browser

std::optional<std::string> variable(const std::string& name);  // of the environment

std::filesystem::path programFolder();
[[noreturn]] void restart(char** arguments);  // the program afresh, in this one's place

}  // namespace platform::system
