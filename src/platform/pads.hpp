// Gamepads, by the number that events call them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform::pads {

// Lines of a mapping database. Those for other systems and broken ones are passed over; gives how many were taken.
int addMappings(std::string_view database);

std::vector<int64_t> connected();  // the oldest first
std::string name(int64_t pad);     // as the device calls itself
bool pressed(int64_t pad, const std::string& button);
double axis(int64_t pad, const std::string& axis);                     // -1 to 1, triggers 0 to 1
bool vibrate(int64_t pad, double left, double right, double seconds);  // strengths 0 to 1; false if it can't
void stopVibration();                                                  // of every pad

// For the event queue, which learns of pads first.
std::optional<int64_t> open(int place);
bool close(int64_t pad);
void closeAll();
double share(int16_t value);  // -1 to 1

}  // namespace platform::pads
