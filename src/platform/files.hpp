// The files that the engine sees: the user's save folder over the game's own folder, under the same paths.
//
// Paths are relative, with "/", and nothing outside the two folders can be reached. Only the save folder is ever
// written. What fails throws std::runtime_error with the file and the reason. Any thread may call.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace platform::files {

// Opens the two folders for as long as it lives. There is one at a time. Where no save folder can be made, the game's
// is there alone, and every write fails.
class Roots {
 public:
  Roots(const std::filesystem::path& game, const std::filesystem::path& save);
  ~Roots();
  Roots(const Roots&) = delete;
};

// Where this system keeps a program's files for its user; empty if it can't make that place.
std::filesystem::path saveFolder(const std::string& program);

struct Info {
  bool folder;
  int64_t size;
  int64_t modified;  // seconds since 1970; 0 for a mounted archive's own folder
};
std::optional<Info> info(const std::string& path);  // nothing for what isn't there
bool exists(const std::string& path);
std::vector<std::string> list(const std::string& folder);  // names in order; none if there is no such folder

// What a system leaves among other files: hidden ones, and the notes that a Mac packs into each archive.
bool isLeftover(std::string_view name);

// All that lies below a folder but for leftovers, each folder before what it holds. It always comes to an end: a link
// that leads back to a folder on its own way is passed over, and what lies absurdly deep or is too much is refused.
struct Tree {
  struct Entry {
    std::string path;  // from the folder
    bool folder;
  };
  std::vector<Entry> entries;
  std::vector<std::string> refused;  // a sentence for each kind of trouble, which names the first place of it
};
Tree below(const std::string& folder);

// Archives may claim any size, so reading stops at a limit.
constexpr int64_t largest = 512 << 20;
std::string read(const std::string& path, int64_t limit = largest);

// These make the folders on their way. A write replaces the file at once or, when it fails, not at all.
void write(const std::string& path, std::string_view bytes);
constexpr const char* unfinished = ".new";  // ends the name of what a write leaves behind if the power fails
void append(const std::string& path, std::string_view bytes);
void createFolder(const std::string& path);
bool remove(const std::string& path);  // a file or an empty folder; false if there was nothing to remove

// Shows a zip archive as a folder. Mounting it again brings in what changed since. If there is such a folder, its files
// come before the archive's; if one of them is among the `signs`, it stays alone, and the answer is false. An archive
// that would take far more time or memory than its size lets expect is refused.
struct TooLarge : std::runtime_error {
  using std::runtime_error::runtime_error;
};
using Names = std::vector<std::string>;
bool mount(const std::string& archive, const std::string& folder, const Names& signs = {});
bool unmount(const std::string& archive);
void unmountOutdated();  // those that were deleted or changed since, or whose folder stays alone now

// The place on disk, for other programs. For something inside an archive, the place where it would be.
std::filesystem::path real(const std::string& path);

// Makes one part of a path from any text that comes from outside, such as an id in a manifest. Different texts
// give different names; usual ones stay as they are.
std::string safeName(std::string_view text);
// The same for each part between slashes: a path that can't climb.
std::string safePath(std::string_view text);

}  // namespace platform::files
