// A plain value: what travels between threads, and what a JSON text holds.
#pragma once

#include <any>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace platform {

class Plain {
 public:
  using List = std::vector<Plain>;
  using Record = std::vector<std::pair<std::string, Plain>>;  // in the order of writing
  using Decoded = std::any;                                   // a picture, a sound: std::shared_ptr<const SoundData>

  Plain() = default;
  Plain(bool flag) : value_(flag) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) Plain(T number) : value_(static_cast<int64_t>(number)) {}
  Plain(double number) : value_(number) {}
  Plain(std::string text) : value_(std::move(text)) {}
  Plain(std::string_view text) : value_(std::string(text)) {}
  Plain(const char* text) : value_(std::string(text)) {}
  Plain(List list) : value_(std::move(list)) {}
  Plain(Record record) : value_(std::move(record)) {}
  template <class T>
  static Plain decoded(T object) {
    Plain made;
    made.value_ = Decoded(std::move(object));
    return made;
  }

  // The content if it is of that kind, else null: value.as<std::string>().
  template <class T>
  const T* as() const {
    return std::get_if<T>(&value_);
  }
  template <class T>
  T* as() {
    return std::get_if<T>(&value_);
  }
  bool absent() const { return value_.index() == 0; }

  // A record's field, or a list's position from 0. Absent where there is none.
  const Plain& operator[](std::string_view key) const;
  const Plain& operator[](size_t position) const;
  Plain& set(std::string key, Plain value);  // makes a record of an absent value; gives this value back

  std::string text(std::string otherwise = {}) const;
  int64_t whole(int64_t otherwise = 0) const;
  const List& list() const;      // empty where it is none
  const Record& record() const;  // the same

  template <class Visitor>
  decltype(auto) visit(Visitor&& visitor) const {
    return std::visit(std::forward<Visitor>(visitor), value_);
  }

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, List, Record, Decoded> value_;
};

}  // namespace platform
