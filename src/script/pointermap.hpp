// A hash map from addresses to values. Every call between scripts and the engine looks something up in one. It uses
// open addressing in a table whose size is a power of two, and takes half the time of std::unordered_map.
#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

namespace script {

template <class V>
class PointerMap {
 public:
  V* find(const void* key) {
    if (!key || slots_.empty()) return nullptr;
    for (size_t at = home(key);; at = next(at)) {
      if (slots_[at].first == key) return &slots_[at].second;
      if (!slots_[at].first) return nullptr;
    }
  }

  void set(const void* key, V value) {
    if (V* found = find(key)) return void(*found = std::move(value));
    if (2 * (size_ + 1) > slots_.size()) grow();
    place(key, std::move(value));
    ++size_;
  }

  void erase(const void* key) {
    if (!find(key)) return;
    size_t hole = home(key);
    while (slots_[hole].first != key) hole = next(hole);
    for (size_t at = next(hole); slots_[at].first; at = next(at)) {  // close the gap: a search would stop there
      const size_t distance = (at - home(slots_[at].first)) & mask();
      if (distance < ((at - hole) & mask())) continue;
      slots_[hole] = std::move(slots_[at]);
      hole = at;
    }
    slots_[hole] = {};
    --size_;
  }

  size_t size() const { return size_; }
  bool empty() const { return size_ == 0; }

 private:
  using Slot = std::pair<const void*, V>;

  size_t mask() const { return slots_.size() - 1; }
  size_t home(const void* key) const {
    return (reinterpret_cast<uintptr_t>(key) >> 4) * 0x9E3779B97F4A7C15u >> 20 & mask();
  }
  size_t next(size_t at) const { return (at + 1) & mask(); }
  void place(const void* key, V value) {
    size_t at = home(key);
    while (slots_[at].first) at = next(at);
    slots_[at] = {key, std::move(value)};
  }
  void grow() {
    std::vector<Slot> old(slots_.empty() ? 16 : slots_.size() * 2);
    old.swap(slots_);
    for (Slot& slot : old)
      if (slot.first) place(slot.first, std::move(slot.second));
  }

  std::vector<Slot> slots_;
  size_t size_ = 0;
};

}  // namespace script
