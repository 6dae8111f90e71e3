// What a chat service shows its users about this player, where the optional module "presence" is installed.
#pragma once

#include <cstdint>
#include <string>

namespace platform::presence {

struct Record {
  std::string state;  // up to 127 bytes are shown, as of details and largeImageText
  std::string details;
  std::string largeImageKey;  // up to 4095
  std::string largeImageText;
  int64_t startTimestamp = 0;  // seconds since 1970
  int8_t instance = 0;
};

bool available();
void start(const std::string& application, bool register_program);
void update(const Record& record);
void stop();

}  // namespace platform::presence
