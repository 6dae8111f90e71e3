// A game folder and a save folder for one test, gone after it.
#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "platform/files.hpp"

// The order of the members matters: root_ is made first, because roots_ is built from paths inside
// it. The destructor's body deletes the tree before roots_ itself ends.
class Folders {
 public:
  Folders() { std::filesystem::create_directories(game()); }
  ~Folders() { std::filesystem::remove_all(root_); }

  std::filesystem::path game() const { return root_ / "game"; }
  std::filesystem::path save() const { return root_ / "save"; }
  // Missing folders are made and an old file is replaced. The stream closes at the end of its
  // statement, so the bytes can be read as soon as this returns.
  static void put(const std::filesystem::path& place, const std::string& bytes) {
    std::filesystem::create_directories(place.parent_path());
    std::ofstream(place, std::ios::binary) << bytes;
  }
  static std::string get(const std::filesystem::path& place) {
    std::ifstream file(place, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
  }

 private:
  static std::filesystem::path make() {
    // mkdtemp writes the unique name over the six X in place, so it needs a string of its own that
    // it may change.
    std::string name = (std::filesystem::temp_directory_path() / "vantora-XXXXXX").string();
    return mkdtemp(name.data());
  }
  std::filesystem::path root_ = make();
  // The comma makes the game folder before Roots is built.
  platform::files::Roots roots_{(std::filesystem::create_directories(game()), game()), save()};
};

inline std::string repeated(const std::string& text, int times) {
  std::string all;
  while (times-- > 0) all += text;
  return all;
}

// A zip archive with its files stored as they are, or claiming to be packed from that many bytes each.
inline std::string zip(const std::vector<std::pair<std::string, std::string>>& files, size_t claimed = 0) {
  // The lowest byte comes first: number(20, 2) gives the bytes 20 and 0.
  const auto number = [](uint64_t value, int bytes) {
    std::string text;
    for (; bytes > 0; --bytes, value >>= 8) text += static_cast<char>(value & 0xff);
    return text;
  };
  // The CRC-32 that zip files carry, worked out bit by bit. An empty file gives 0.
  const auto checksum = [](const std::string& bytes) {
    uint32_t sum = ~0u;
    for (const unsigned char byte : bytes) {
      sum ^= byte;
      for (int bit = 0; bit < 8; ++bit) sum = sum >> 1 ^ (sum & 1 ? 0xedb88320 : 0);
    }
    return ~sum;
  };
  std::string body, index;
  for (const auto& [name, bytes] : files) {
    // These 26 bytes stand alike in a file's own header and in its index entry. A claimed size
    // also sets method 8, deflate, though the bytes stay as they are.
    const std::string about = number(20, 2) + number(0, 2) + number(claimed ? 8 : 0, 2) + number(0x58210000, 4) +
                              number(checksum(bytes), 4) + number(bytes.size(), 4) +
                              number(claimed ? claimed : bytes.size(), 4) + number(name.size(), 2) + number(0, 2);
    // The index needs the place where this file's header starts, which is the body's size before
    // the file is added. Swapping these two lines would point each entry behind its file.
    index += "PK\1\2" + number(20, 2) + about + number(0, 2 + 2 + 2 + 4) + number(body.size(), 4) + name;
    body += "PK\3\4" + about + name + bytes;
  }
  return body + index + "PK\5\6" + number(0, 4) + number(files.size(), 2) + number(files.size(), 2) +
         number(index.size(), 4) + number(body.size(), 4) + number(0, 2);
}
