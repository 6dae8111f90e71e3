// The words by which scripts choose one of the machine's values: Graphics.setBlendMode("add").
#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "script/script.hpp"

template <class T>
using Names = std::vector<std::pair<std::string, T>>;

// `what` says in the error what the name should have been.
template <class T>
T named(const Names<T>& names, const std::string& name, const char* what = nullptr) {
  for (const auto& [other, value] : names)
    if (other == name) return value;
  std::string known;
  for (const auto& [other, value] : names) known += (known.empty() ? "\"" : ", \"") + other + '"';
  script::fail('"' + name + (what ? std::string("\" is no ") + what + ": there are " : "\" isn't one of ") + known);
}

template <class T>
std::string nameOf(const Names<T>& names, T value) {
  return std::ranges::find(names, value, &std::pair<std::string, T>::second)->first;
}
