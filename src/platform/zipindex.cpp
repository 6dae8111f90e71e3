#include "platform/zipindex.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <unordered_set>

namespace platform::files {
namespace {

constexpr size_t most_entries = 32'767;

// An archive ends with its index, a record that holds the size of the index, and perhaps a comment.
struct EndRecord {
  const char* mark;
  size_t size_at, size_bytes;
};
constexpr EndRecord end_records[] = {{"PK\6\6", 40, 8}, {"PK\5\6", 12, 4}};  // large archives have both
constexpr int64_t longest_ending = 66'000;

// An entry of the index is this head, then its name, further fields and a comment, whose lengths stand in the head.
constexpr const char* entry_mark = "PK\1\2";
constexpr size_t entry_head = 46, lengths_at = 28;

uint64_t numberAt(const std::string& bytes, size_t at, size_t length) {
  uint64_t number = 0;
  for (size_t i = length; i-- > 0;) number = number << 8 | static_cast<unsigned char>(bytes[at + i]);
  return number;
}

std::string nextBytes(std::istream& from, size_t count) {
  std::string bytes(count, '\0');
  from.read(bytes.data(), std::streamsize(count));
  bytes.resize(size_t(from.gcount()));
  return bytes;
}

std::optional<int64_t> startOfIndex(std::istream& archive) {
  const int64_t size = archive.seekg(0, std::ios::end).tellg();
  if (size < 0) return {};
  const int64_t from = std::max<int64_t>(size - longest_ending, 0);
  const std::string ending = nextBytes(archive.seekg(from), size_t(size - from));
  for (const EndRecord& record : end_records) {
    const size_t at = ending.rfind(record.mark);
    if (at == ending.npos || at + record.size_at + record.size_bytes > ending.size()) continue;
    const uint64_t index_size = numberAt(ending, at + record.size_at, record.size_bytes);
    if (index_size <= from + at) return int64_t(from + at - index_size);
  }
  return {};
}

}  // namespace

void checkZipIndex(std::istream& archive) {
  const std::optional<int64_t> start = startOfIndex(archive);
  if (!start) return;
  archive.seekg(*start);
  std::unordered_set<size_t> paths;  // of files, and of the folders on their way, as hashes
  for (std::string head;
       (head = nextBytes(archive, entry_head)).size() == entry_head && head.starts_with(entry_mark);) {
    const std::string name = nextBytes(archive, numberAt(head, lengths_at, 2));
    archive.ignore(std::streamsize(numberAt(head, lengths_at + 2, 2) + numberAt(head, lengths_at + 4, 2)));
    if (std::count(name.begin(), name.end(), '/') > deepest_folder)
      throw std::runtime_error(fmt::format("it has more than {} folders in each other", deepest_folder));
    for (size_t end = name.size(); end != 0 && end != name.npos; end = name.rfind('/', end - 1))
      paths.insert(std::hash<std::string_view>()(std::string_view(name).substr(0, end)));
    if (paths.size() > most_entries)
      throw std::runtime_error(fmt::format("it holds more than {} files and folders", most_entries));
  }
}

}  // namespace platform::files
