// The flags that a piece of content keeps among the game's, under keys such as "enemy#moth:met". Content without an id
// keeps none. For the length of one call: ContentFlags("enemy", id).add(name, amount).
#pragma once

#include "script/script.hpp"

class ContentFlags {
 public:
  ContentFlags(const std::string& kind, const std::optional<std::string>& id);

  void set(const std::string& name, const script::Any& value) const;
  script::Any get(const std::string& name, const script::Any& otherwise) const;
  double add(const std::string& name, std::optional<double> amount) const;  // 1 unless given; answers the sum

 private:
  std::optional<std::string> prefix_;
};
