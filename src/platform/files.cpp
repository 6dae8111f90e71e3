/*
 * Reads go through PhysFS, which searches the save folder first, then the game folder, then
 * mounted archives; writes go straight to the disk below the save folder. A `Roots` must live
 * around all this, as it starts the library and sets both folders. `mount` keeps a table of open
 * archives, so that outdated ones can be noticed and let go together with those inside them. One
 * lock guards the table, another the names that the library lends; code that holds the first may
 * take the second.
 */
#include "platform/files.hpp"

#include <fmt/format.h>
#include <physfs.h>
#include <unistd.h>

#include <SDL.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <map>
#include <memory>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "platform/zipindex.hpp"

namespace fs = std::filesystem;

namespace platform::files {
namespace {

struct Archive {
  std::string folder;
  Names signs;       // see mount
  std::string name;  // as the library calls it
  int64_t modified;
  int64_t size;
  // Held by pointer because the library reads these bytes in place: their address must stay the
  // same when the record moves into the table, and they must outlive the mount.
  std::unique_ptr<const std::string> bytes;  // of one that lies inside another
  std::string outer;                         // the `name` of that other one
};
std::mutex archives_lock;
std::map<std::string, Archive> archives;
std::mutex names_lock;  // the library frees an archive's name together with the archive

[[noreturn]] void fail(const char* task, const std::string& path, const std::string& reason) {
  throw std::runtime_error(fmt::format("can't {} \"{}\": {}", task, path, reason));
}
// Belongs right after the call that failed: a later one may replace the error, and asking for it
// clears it.
std::string reason() { return PHYSFS_getErrorByCode(PHYSFS_getLastErrorCode()); }

// A zero byte would cut the path there, which is then another file's. The library finds nothing at ":".
const char* textOf(const std::string& path) { return path.find('\0') == path.npos ? path.c_str() : ":"; }

// The folder or archive that holds it, or nothing.
std::string rootOf(const std::string& path) {
  const std::lock_guard guard(names_lock);
  const char* root = PHYSFS_getRealDir(textOf(path));
  return root ? root : "";
}

using Handle = std::unique_ptr<PHYSFS_File, decltype(&PHYSFS_close)>;

// What stands between the slashes: nothing between two in a row.
std::vector<std::string_view> partsOf(std::string_view path) {
  std::vector<std::string_view> parts;
  // What follows the last slash counts even if empty: "a/" gives "a" and "", an empty path gives
  // one empty part. `placeFor` relies on this to refuse both. The views point into the caller's
  // text.
  for (size_t at = 0; at <= path.size(); at += parts.back().size() + 1) {
    parts.push_back(path.substr(at, path.find('/', at) - at));
  }
  return parts;
}

// A place in the save folder, whose folder exists then.
fs::path placeFor(const char* task, const std::string& path) {
  if (!PHYSFS_getWriteDir()) fail(task, path, "there is no save folder");
  for (const std::string_view part : partsOf(path)) {
    // The length is given because the zero byte would otherwise end the list. Refusing empty parts
    // also stops a path with a leading slash, which would replace the save folder when the two are
    // joined.
    constexpr std::string_view refused("\\:\0", 3);
    if (part.empty() || part == "." || part == ".." || part.find_first_of(refused) != part.npos) {
      fail(task, path, "not a path below the save folder");
    }
  }
  const fs::path place = fs::path(PHYSFS_getWriteDir()) / path;
  std::error_code error;
  fs::create_directories(place.parent_path(), error);
  if (error) fail(task, path, error.message());
  return place;
}

// True once the bytes are on the disk; else errno tells why not.
bool store(const fs::path& place, const char* mode, std::string_view bytes) {
  const std::unique_ptr<FILE, decltype(&std::fclose)> file(std::fopen(place.c_str(), mode), std::fclose);
  // `fflush` hands the C library's buffer to the system and `fsync` brings it to the disk, so the
  // order matters.
  return file && std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size() &&
         std::fflush(file.get()) == 0 && fsync(fileno(file.get())) == 0;
}

// The library reads through a link but doesn't list it.
std::vector<std::string> listLinked(const fs::path& link) {
  std::vector<std::string> found;
  std::error_code gone;
  for (const auto& entry : fs::directory_iterator(link, gone)) found.push_back(entry.path().filename());
  std::sort(found.begin(), found.end());
  return found;
}

// The library reads a dozen other kinds, none of which anybody has checked for us.
void forgetAllButZip() {
  // The names are copied first, since removing a kind changes the list being walked.
  std::vector<std::string> others;
  for (const PHYSFS_ArchiveInfo** kind = PHYSFS_supportedArchiveTypes(); *kind; ++kind)
    if (std::string_view((*kind)->extension) != "ZIP") others.push_back((*kind)->extension);
  for (const std::string& extension : others) PHYSFS_deregisterArchiver(extension.c_str());
}

// Archives inside another one are kept in memory. They hardly shrink by being packed again, so together they may have a
// few times its size. Gives what is left of that.
int64_t roomInside(const std::string& outer) {
  // With an outer archive of 10 MiB and 30 MiB already open inside it, 16 + 8 * 10 - 30 leaves 66
  // MiB. An outer one that isn't in the table, such as a game that is itself an archive, gives
  // just the 16.
  constexpr int64_t in_any_case = 16 << 20, times = 8;
  int64_t room = in_any_case;
  for (const auto& [path, archive] : archives) {
    if (archive.name == outer) room += times * archive.size;
    if (archive.outer == outer) room -= archive.size;
  }
  return room;
}

// Whether one of these files is in the folder without that archive.
bool standsAlone(const std::string& folder, const Names& signs, const std::string& archive = "") {
  // The library names the first place in its search order. Mounted archives come last there, so a
  // file in the save or game folder hides the archive's own and is noticed.
  return std::ranges::any_of(signs, [&](const std::string& sign) {
    const std::string root = rootOf(folder + "/" + sign);
    return !root.empty() && root != archive;
  });
}

// A sign that turns up outside the archive counts too: the folder then stands by itself and the
// archive has to give way.
bool isOutdated(const std::string& archive) {
  const Archive& known = archives.at(archive);
  const auto about = info(archive);
  return !about || about->modified != known.modified || about->size != known.size ||
         standsAlone(known.folder, known.signs, known.name);
}

// Together with those that lie inside it. False while something is being read from one of them.
bool release(const std::string& archive) {
  const std::string name = archives.at(archive).name;
  std::vector<std::string> inner;
  for (const auto& [path, other] : archives)
    if (other.outer == name) inner.push_back(path);
  // Inner archives go first, and the names lock is taken only afterwards, because each inner call
  // takes it itself. If one is in use, those released before it stay closed and this one stays
  // open.
  if (!std::ranges::all_of(inner, release)) return false;
  const std::lock_guard guard(names_lock);
  return PHYSFS_unmount(name.c_str()) && archives.erase(archive);
}

void checkIndex(const std::string& archive, std::istream&& bytes) {
  try {
    checkZipIndex(bytes);
  } catch (const std::runtime_error& problem) {
    throw TooLarge(fmt::format("\"{}\" is refused: {}", archive, problem.what()));
  }
}

// The constructor does the whole walk and leaves the result in `tree`, each folder before what it
// holds, with paths relative to the top. Reaching a limit adds one sentence to `refused` and
// throws nothing.
class Walk {
 public:
  explicit Walk(const std::string& top) : top_(top) { enter(top, ""); }
  Tree tree;

 private:
  void enter(const std::string& folder, const std::string& prefix) {
    std::error_code in_archive;
    // On disk, a link back to a folder on the current way would recurse without end. Only that way
    // is compared, so two links side by side to one folder are both followed. Inside an archive
    // `canonical` fails and the test is passed over.
    const fs::path place = fs::canonical(real(folder), in_archive);
    if (!in_archive && std::find(way_.begin(), way_.end(), place) != way_.end()) return;
    // The top is entered with an empty way, so a folder exactly `deepest_folder` below it is still
    // listed.
    if (way_.size() > deepest_folder)
      return refuse(too_deep_,
                    fmt::format("\"{}\" is left out: it lies more than {} folders deep", folder, deepest_folder));
    way_.push_back(place);
    for (const std::string& name : list(folder)) {
      if (isLeftover(name)) continue;
      if (tree.entries.size() == most_entries) {
        refuse(too_many_,
               fmt::format("\"{}\" holds more than {} files and folders: the rest is left out", top_, most_entries));
        break;
      }
      const std::string path = folder + "/" + name;
      const std::optional<Info> about = info(path);
      if (!about) continue;
      tree.entries.push_back({prefix + name, about->folder});
      if (about->folder) enter(path, prefix + name + "/");
    }
    way_.pop_back();
  }

  void refuse(bool& told, std::string sentence) {
    if (!std::exchange(told, true)) tree.refused.push_back(std::move(sentence));
  }

  static constexpr size_t most_entries = 250'000;

  std::string top_;
  std::vector<fs::path> way_;  // the folders around the one that is being listed
  bool too_deep_ = false, too_many_ = false;
};

// Names that a device of Windows has, whatever follows a point.
bool isDevice(std::string name) {
  // "Con.txt" counts as "con"; "com1" is a device, "com10" is too long to be one.
  name = name.substr(0, name.find('.'));
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  if (name.size() == 4 && std::isdigit(static_cast<unsigned char>(name[3]))) {
    return name.starts_with("com") || name.starts_with("lpt");
  }
  return name == "con" || name == "prn" || name == "aux" || name == "nul";
}

}  // namespace

Roots::Roots(const fs::path& game, const fs::path& save) {
  if (!PHYSFS_init(nullptr)) throw std::runtime_error("can't open the game's files: " + reason());
  // A link that a player put there, say from "mods" to where they work on one, is meant.
  PHYSFS_permitSymbolicLinks(1);
  forgetAllButZip();
  std::error_code told_at_each_write;
  fs::create_directories(save, told_at_each_write);
  // The 0 puts it in front of the game folder, so a saved file hides the game's at the same path.
  // If this fails the game still starts, and `placeFor` complains at each write.
  if (!save.empty() && PHYSFS_mount(save.c_str(), nullptr, 0)) PHYSFS_setWriteDir(save.c_str());
  if (PHYSFS_mount(game.c_str(), nullptr, 1)) return;
  // Read before the library shuts down. That happens here because no destructor runs after a
  // constructor throws.
  const std::string problem = reason();
  PHYSFS_deinit();
  fail("open the game folder", game, problem);
}

Roots::~Roots() {
  const std::scoped_lock guard(archives_lock, names_lock);
  // The library still reads the bytes of inner archives, so it closes before they are freed.
  PHYSFS_deinit();
  archives.clear();
}

fs::path saveFolder(const std::string& program) {
#ifdef __ANDROID__
  if (const char* card = SDL_AndroidGetExternalStoragePath()) return fs::path(card) / program;
#endif
  const std::unique_ptr<char, decltype(&SDL_free)> place(SDL_GetPrefPath("", program.c_str()), SDL_free);
  return place ? place.get() : "";
}

std::optional<Info> info(const std::string& path) {
  PHYSFS_Stat stat;
  if (!PHYSFS_isInit() || !PHYSFS_stat(textOf(path), &stat)) return {};
  if (stat.filetype == PHYSFS_FILETYPE_SYMLINK) {
    std::error_code gone;
    const fs::path place = fs::canonical(real(path), gone);
    if (gone) return {};
    // The two clocks may count from different starts, so the time is carried over as an age: 60
    // seconds old on one becomes now less 60 on the other.
    const auto age = fs::file_time_type::clock::now() - fs::last_write_time(place, gone);
    const auto modified = std::chrono::system_clock::now() - age;
    const bool folder = fs::is_directory(place, gone);
    const auto size = folder ? 0 : static_cast<int64_t>(fs::file_size(place, gone));
    if (gone) return {};  // a link to a device, say
    return Info{folder, size, std::chrono::duration_cast<std::chrono::seconds>(modified.time_since_epoch()).count()};
  }
  // PhysFS gives -1 for a size or time it doesn't know; callers get 0.
  return Info{stat.filetype == PHYSFS_FILETYPE_DIRECTORY, std::max<int64_t>(stat.filesize, 0),
              std::max<int64_t>(stat.modtime, 0)};
}

bool exists(const std::string& path) { return PHYSFS_exists(textOf(path)); }

std::vector<std::string> list(const std::string& folder) {
  if (PHYSFS_Stat stat; PHYSFS_stat(textOf(folder), &stat) && stat.filetype == PHYSFS_FILETYPE_SYMLINK) {
    return listLinked(real(folder));
  }
  char** names = PHYSFS_enumerateFiles(textOf(folder));
  if (!names) fail("list", folder, reason());
  std::vector<std::string> found;
  for (char** name = names; *name; ++name) {
    const std::string_view text = *name;  // an archive may hold names that climb, or lead nowhere
    if (!text.empty() && text != "." && text != "..") found.emplace_back(text);
  }
  PHYSFS_freeList(names);
  return found;
}

bool isLeftover(std::string_view name) { return name.starts_with('.') || name == "__MACOSX"; }

Tree below(const std::string& folder) { return Walk(folder).tree; }

std::string read(const std::string& path, int64_t limit) {
  const Handle file(PHYSFS_openRead(textOf(path)), PHYSFS_close);
  const int64_t size = file ? PHYSFS_fileLength(file.get()) : -1;
  // Checked before memory is taken for the bytes.
  if (size > limit) fail("read", path, fmt::format("it is larger than {} bytes", limit));
  std::string bytes(std::max<int64_t>(size, 0), '\0');
  if (size >= 0 && PHYSFS_readBytes(file.get(), bytes.data(), bytes.size()) == size) return bytes;
  // Kept now, because `info` calls the library again and may replace the error.
  const std::string problem = reason();
  const auto about = info(path);
  fail("read", path, !about ? "it doesn't exist" : about->folder ? "it is a folder" : problem);
}

void write(const std::string& path, std::string_view bytes) {
  const fs::path place = placeFor("write", path);
  const fs::path beside = place.string() + unfinished;
  std::error_code error;
  // The bytes reach the disk before the rename puts the new file in the old one's place, so a
  // write that breaks off leaves the old one whole. The clean-up has its own error, so that the
  // first cause is told.
  if (!store(beside, "wb", bytes)) error.assign(errno, std::generic_category());
  if (!error) fs::rename(beside, place, error);
  if (!error) return;
  std::error_code ignored;
  fs::remove(beside, ignored);
  fail("write", path, error.message());
}

void append(const std::string& path, std::string_view bytes) {
  if (!store(placeFor("write", path), "ab", bytes)) fail("write", path, std::strerror(errno));
}

void createFolder(const std::string& path) {
  std::error_code error;
  fs::create_directories(placeFor("create the folder", path), error);
  if (error) fail("create the folder", path, error.message());
}

bool remove(const std::string& path) {
  if (PHYSFS_delete(textOf(path))) return true;
  // PhysFS deletes in the save folder alone, so a path that only the game has counts as not found.
  if (PHYSFS_getLastErrorCode() == PHYSFS_ERR_NOT_FOUND) return false;
  fail("remove", path, reason());
}

bool mount(const std::string& archive, const std::string& folder, const Names& signs) {
  const auto about = info(archive);
  if (!about || about->folder) fail("open the archive", archive, "it doesn't exist");
  const std::lock_guard guard(archives_lock);
  if (const auto old = archives.find(archive); old != archives.end()) {
    // Mounting again with nothing changed ends here. An archive that is outdated or meant for
    // another folder is let go first, then mounted anew.
    if (old->second.folder == folder && !isOutdated(archive)) return true;
    if (!release(archive)) fail("open the archive", archive, "it changed while it was being read");
  }
  if (standsAlone(folder, signs)) return false;
  const fs::path place = real(archive);
  std::unique_ptr<const std::string> bytes;
  std::string outer;
  // For a file inside an archive `real` gives a path through that archive, which the disk doesn't
  // know. Such a file is read into memory, once its size fits the room left.
  if (fs::is_regular_file(place)) {
    checkIndex(archive, std::ifstream(place, std::ios::binary));
  } else {
    outer = rootOf(archive);
    if (about->size > roomInside(outer))
      throw TooLarge(
          fmt::format("\"{}\" takes too much memory inside another archive: put it there as a folder", archive));
    bytes = std::make_unique<const std::string>(read(archive));
    checkIndex(archive, std::istringstream(*bytes));
  }
  const bool mounted = bytes
                           ? PHYSFS_mountMemory(bytes->data(), bytes->size(), nullptr, place.c_str(), folder.c_str(), 1)
                           : PHYSFS_mount(place.c_str(), folder.c_str(), 1);
  if (!mounted) fail("open the archive", archive, reason());
  // `name` must be the string given at mounting: unmounting goes by it, and so does the comparison
  // with `rootOf`.
  archives[archive] = {folder, signs, place, about->modified, about->size, std::move(bytes), outer};
  return true;
}

bool unmount(const std::string& archive) {
  const std::lock_guard guard(archives_lock);
  if (!archives.contains(archive)) return false;
  if (!release(archive)) fail("close the archive", archive, "it is being read");
  return true;
}

void unmountOutdated() {
  const std::lock_guard guard(archives_lock);
  // Gathered first, since releasing erases from the table. An inner archive may be gone with its
  // outer one by the time its turn comes.
  std::vector<std::string> outdated;
  for (const auto& [archive, known] : archives)
    if (isOutdated(archive)) outdated.push_back(archive);
  for (const std::string& archive : outdated)
    if (archives.contains(archive)) release(archive);  // or the next time
}

fs::path real(const std::string& path) {
  // What is found nowhere gets its place in the save folder. For an archive's contents the result
  // doesn't exist on disk, and `Walk` and `mount` rely on that.
  if (const std::string root = rootOf(path); !root.empty()) return fs::path(root) / path;
  const char* save = PHYSFS_getWriteDir();
  return fs::path(save ? save : "") / path;
}

std::string safeName(std::string_view text) {
  constexpr std::string_view refused = "/\\:*?\"<>|\x7f";
  const auto isHex = [&](size_t at) { return at < text.size() && std::isxdigit(static_cast<unsigned char>(text[at])); };
  const bool device = isDevice(std::string(text));
  std::string name;
  for (size_t at = 0; at < text.size(); ++at) {
    // Unsigned, or where `char` is signed the bytes of a UTF-8 letter would be negative and count
    // as control characters.
    const unsigned char c = text[at];
    const bool last = at + 1 == text.size();
    // "a:b" becomes "a%3Ab", "end." becomes "end%2E" and "con.txt" becomes "%63on.txt". A percent
    // sign is escaped just where two hex digits follow: "%41" becomes "%2541", so it isn't taken
    // for an escaped A, while "100%" stays.
    const bool escape = c < ' ' || refused.find(c) != refused.npos || (c == '%' && isHex(at + 1) && isHex(at + 2)) ||
                        (last && (c == '.' || c == ' ')) || (device && at == 0);
    if (escape)
      name += fmt::format("%{:02X}", c);
    else
      name += c;
  }
  return name.empty() ? "%" : name;
}

std::string safePath(std::string_view text) {
  std::string path;
  for (const std::string_view part : partsOf(text)) {
    // Empty parts vanish and the others are escaped one by one: "/a//.." becomes "a/.%2E", which
    // no longer climbs and which `placeFor` accepts.
    if (!part.empty()) path += (path.empty() ? "" : "/") + safeName(part);
  }
  return path.empty() ? "%" : path;
}

}  // namespace platform::files
