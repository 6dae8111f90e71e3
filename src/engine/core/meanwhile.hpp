// Gives a variable another value until the block ends, also when an error ends it.
#pragma once

#include <utility>

template <class T>
class Meanwhile {
 public:
  Meanwhile(T& variable, T value) : variable_(variable), before_(std::exchange(variable, std::move(value))) {}
  ~Meanwhile() { variable_ = std::move(before_); }
  Meanwhile(const Meanwhile&) = delete;

 private:
  T& variable_;
  T before_;
};
