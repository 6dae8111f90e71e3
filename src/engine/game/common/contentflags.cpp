/*
 * Puts a prefix made of kind and id before each flag's name. Without an id, set does nothing, get
 * answers the fallback, and add answers the amount alone, as if counting from 0.
 */
#include "engine/game/common/contentflags.hpp"

#include "engine/game/game.hpp"

ContentFlags::ContentFlags(const std::string& kind, const std::optional<std::string>& id) {
  if (id) prefix_ = kind + "#" + *id + ":";
}

void ContentFlags::set(const std::string& name, const script::Any& value) const {
  if (prefix_) game().setFlag(*prefix_ + name, value);
}

script::Any ContentFlags::get(const std::string& name, const script::Any& otherwise) const {
  return prefix_ ? game().getFlag(*prefix_ + name, otherwise) : otherwise;
}

double ContentFlags::add(const std::string& name, std::optional<double> amount) const {
  return prefix_ ? game().addFlag(*prefix_ + name, amount.value_or(1)) : amount.value_or(1);
}
