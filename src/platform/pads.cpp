/*
 * Keeps the open game controllers in a map from SDL's instance number to the handle, filled by
 * open() and emptied by close() and closeAll(). The other functions look the number up at each
 * call, so a pad that has gone gives false, 0 or an empty name. Only open() takes a place in SDL's
 * list of joysticks, which changes as pads come and go.
 */
#include "platform/pads.hpp"

#include <SDL.h>

#include <algorithm>
#include <map>

namespace platform::pads {
namespace {

std::map<int64_t, SDL_GameController*> pads;  // the system counts upwards

SDL_GameController* find(int64_t pad) {
  const auto found = pads.find(pad);
  return found == pads.end() ? nullptr : found->second;
}

}  // namespace

int addMappings(std::string_view database) {
  SDL_RWops* text = SDL_RWFromConstMem(database.data(), static_cast<int>(database.size()));
  // The 1 has SDL close the stream. A failure gives -1, which the end of the function turns into
  // 0.
  const int added = text ? SDL_GameControllerAddMappingsFromRW(text, 1) : 0;
  // The system tells of a pad once, when it is plugged in, and only if it knows it by then.
  for (int place = 0; added > 0 && place < SDL_NumJoysticks(); ++place) {
    // So the event is made here for each pad that SDL can use now. One that is open already gets
    // it too, and open() turns it away.
    SDL_Event event{};
    event.type = SDL_CONTROLLERDEVICEADDED;
    event.cdevice.which = place;
    if (SDL_IsGameController(place)) SDL_PushEvent(&event);
  }
  return std::max(0, added);
}

std::vector<int64_t> connected() {
  std::vector<int64_t> found;
  for (const auto& [pad, handle] : pads) found.push_back(pad);
  return found;
}

std::string name(int64_t pad) {
  const char* name = SDL_GameControllerName(find(pad));
  // Null comes for an unknown pad as well as for one without a name, and a std::string can't be
  // made from it.
  return name ? name : "";
}

bool pressed(int64_t pad, const std::string& button) {
  SDL_GameController* handle = find(pad);
  // A button name that SDL doesn't know becomes its invalid button, which counts as not pressed.
  return handle && SDL_GameControllerGetButton(handle, SDL_GameControllerGetButtonFromString(button.c_str()));
}

double axis(int64_t pad, const std::string& axis) {
  SDL_GameController* handle = find(pad);
  return handle ? share(SDL_GameControllerGetAxis(handle, SDL_GameControllerGetAxisFromString(axis.c_str()))) : 0;
}

bool vibrate(int64_t pad, double left, double right, double seconds) {
  SDL_GameController* handle = find(pad);
  // Clamped first, as a value beyond the integer's range must not be converted: 0.5 gives 32767,
  // and 3 gives 65535. The time is in milliseconds, an hour at most.
  const auto strength = [](double share) { return static_cast<uint16_t>(std::clamp(share, 0., 1.) * 0xffff); };
  const auto time = static_cast<uint32_t>(std::clamp(seconds, 0., 3600.) * 1000);
  return handle && SDL_GameControllerRumble(handle, strength(left), strength(right), time) == 0;
}

void stopVibration() {
  for (const auto& [pad, handle] : pads) SDL_GameControllerRumble(handle, 0, 0, 0);
}

std::optional<int64_t> open(int place) {
  SDL_GameController* handle = SDL_GameControllerOpen(place);
  if (!handle) return {};
  const int64_t pad = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(handle));
  // SDL counts how often a controller is opened and answers with the same handle. Closing it once
  // below takes back only this opening, and the one in the map stays valid.
  if (pads.try_emplace(pad, handle).second) return pad;
  SDL_GameControllerClose(handle);  // it was open already
  return {};
}

bool close(int64_t pad) {
  SDL_GameController* handle = find(pad);
  if (!handle) return false;
  SDL_GameControllerClose(handle);
  pads.erase(pad);
  return true;
}

void closeAll() {
  for (const auto& [pad, handle] : pads) SDL_GameControllerClose(handle);
  pads.clear();
}

// The range is uneven: 32767 gives exactly 1, but -32768 would give a little less than -1 and is
// cut off there.
double share(int16_t value) { return std::max(value / 32767., -1.); }

}  // namespace platform::pads
