// Versions as programs count them: to scripts Version("v1.2-beta") is 1.2.0-beta, and nil for a text that is no
// version. They compare, and print as they read.
#pragma once

#include "script/script.hpp"

class VersionNumber : public script::Instance {
  SCRIPT_MEMBERS(VersionNumber)

 public:
  FIELD(int64_t, major) = 0;
  FIELD(int64_t, minor) = 0;
  FIELD(int64_t, patch) = 0;
  FIELD(std::optional<std::string>, prerelease);
  FIELD(std::optional<std::string>, build);

  static VersionNumber* read(std::string_view text);   // null for a text that is no version
  METHOD(compare) int compare_(VersionNumber& other);  // -1, 0 or 1; builds don't count
  std::string text() const;
};
