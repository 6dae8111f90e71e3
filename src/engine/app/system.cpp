/*
 * Passes a script's questions and wishes on to the platform layer and keeps nothing itself; title
 * and icon go to whichever window is current.
 */
#include "engine/app/system.hpp"

#include "engine/assets/media.hpp"
#include "platform/system.hpp"
#include "platform/window.hpp"

std::string System::getName_() { return platform::system::name(); }

void System::setWindowTitle_(std::string title) { platform::Window::current().setTitle(title); }

void System::setWindowIcon_(PictureData& icon) { platform::Window::current().setIcon(*icon.get()); }

bool System::openAddress_(std::string address) { return platform::system::openAddress(address); }

SCRIPT_CLASS(System) {}
