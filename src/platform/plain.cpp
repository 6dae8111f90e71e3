/*
 * Looks up what a Plain holds and sets fields of records. Reading raises no error for a wrong
 * kind, an unknown key or a position past the end: it gives an absent value, an empty container or
 * the caller's default, so lookups can be chained.
 */
#include "platform/plain.hpp"

#include <algorithm>

namespace platform {
namespace {

const Plain nothing;

}  // namespace

const Plain& Plain::operator[](std::string_view key) const {
  const Record* record = as<Record>();
  if (!record) return nothing;
  // Searched from the back, so that the last of several equal keys counts.
  const auto found =
      std::find_if(record->rbegin(), record->rend(), [&](const auto& field) { return field.first == key; });
  return found == record->rend() ? nothing : found->second;
}

const Plain& Plain::operator[](size_t position) const {
  const List* list = as<List>();
  return list && position < list->size() ? (*list)[position] : nothing;
}

Plain& Plain::set(std::string key, Plain value) {
  // Content of any other kind is dropped here, not just an absent one.
  if (!as<Record>()) value_ = Record();
  Record& record = *as<Record>();
  const auto found = std::find_if(record.begin(), record.end(), [&](const auto& field) { return field.first == key; });
  if (found == record.end())
    record.emplace_back(std::move(key), std::move(value));
  else
    found->second = std::move(value);
  return *this;
}

std::string Plain::text(std::string otherwise) const {
  const std::string* held = as<std::string>();
  return held ? *held : otherwise;
}

int64_t Plain::whole(int64_t otherwise) const {
  // A double is not converted, so even 3.0 gives `otherwise`.
  const int64_t* held = as<int64_t>();
  return held ? *held : otherwise;
}

const Plain::List& Plain::list() const {
  static const List none;
  const List* held = as<List>();
  return held ? *held : none;
}

const Plain::Record& Plain::record() const {
  static const Record none;
  const Record* held = as<Record>();
  return held ? *held : none;
}

}  // namespace platform
