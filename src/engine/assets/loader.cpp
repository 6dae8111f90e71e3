/*
 * Turns the files of the asset folders into plain data, away from the main thread. runLoader()
 * wraps each request in a Request of its own, whose serve() works in three steps: walking the
 * paths fills files_, loadAll() decodes those files on a few threads, and answer() sorts the
 * results by collection and id. The steps have to keep that order, since each works on what the
 * one before left in files_ and found_. Only decoding is shared between threads, and there each
 * thread writes to nothing but the File that it took.
 */
#include "engine/assets/loader.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <memory>
#include <set>
#include <stdexcept>
#include <thread>

#include "platform/files.hpp"
#include "platform/pixels.hpp"
#include "platform/sound.hpp"
#include "platform/thread.hpp"
#include "script/json.hpp"

namespace files = platform::files;
using platform::Plain;

namespace {

Plain picture(const std::string& file) {
  return Plain::decoded(std::make_shared<const platform::Pixels>(platform::Pixels::read(file)));
}
Plain sound(const std::string& file) { return Plain::decoded(platform::decodeSound(files::read(file))); }
Plain contents(const std::string& file) {
  return Plain::decoded(std::make_shared<const std::string>(files::read(file)));
}
Plain record(const std::string& file) {
  constexpr int64_t longest = 1 << 20;  // parsed, it takes forty times as much
  Plain settings = script::parseJson(files::read(file, longest));
  // A list or a bare number is valid JSON and gets this far; the exception reaches load(), which
  // puts its text behind the complaint of the file's type.
  if (!settings.as<Plain::Record>()) throw std::runtime_error("it must hold an object: { ... }");
  return settings;
}
// The content is the path itself. The file isn't opened here, so a broken one shows only when
// something uses it.
Plain place(const std::string& file) { return file; }
// Throws for each file, so that a video of an unsupported format is named among the problems
// instead of being passed over like an unknown extension.
Plain nothing(const std::string&) { throw std::runtime_error("convert it first"); }

struct FileType {
  std::vector<const char*> extensions;
  const char* collection;  // of the answer's assets
  Plain (*load)(const std::string& file);
  // A fmt pattern with one {} for the path below the kind's folder. load() formats it at run time,
  // so the compiler doesn't check it.
  const char* complaint = "\"{}\" can't be read!";
};
struct Kind {
  const char* name;
  const char* folder;
  std::vector<FileType> types;
};

// Extensions are written in lower case here and below, because hasExtension() lowers only the
// path's letters.
const std::vector<const char*> music_files = {
    "mp3",  "wav", "ogg",                                                                           // recorded
    "mod",  "s3m", "xm",  "it",  "669", "amf", "ams", "dbm", "dmf", "dsm", "far",  "mdl",  "med",   // trackers'
    "mtm",  "okt", "ptm", "stm", "ult", "umx", "mt2", "psm",                                        //
    "mdz",  "s3z", "xmz", "itz", "zip", "mdr", "s3r", "xmr", "itr", "rar", "mdgz", "s3gz", "xmgz",  // and packed
    "itgz", "gz"};

// Request keeps pointers to these kinds and their types and compares them by address, so the table
// must not change while the worker runs. An extension may appear under several kinds: a png is a
// sprite or a font's image, depending on the folder that it lies in.
const std::vector<Kind> kinds = {
    {"sprites", "assets/sprites", {{{"png", "jpg"}, "texture_data", picture, "Image \"{}\" is invalid or corrupted!"}}},
    {"fonts",
     "assets/fonts",
     {{{"ttf"}, "font_data", contents},
      {{"fnt"}, "font_bmfont_data", place},
      {{"png"}, "font_image_data", picture, "Font image \"{}\" is invalid or corrupted!"},
      {{"json"}, "font_settings", record, "Font \"{}\" has an invalid json file!"}}},
    {"sounds", "assets/sounds", {{{"wav", "ogg"}, "sound_data", sound, "Sound \"{}\" is invalid or corrupted!"}}},
    {"music", "assets/music", {{music_files, "music", place}}},
    {"shaders", "assets/shaders", {{{"glsl"}, "shader_paths", place}}},
    {"videos",
     "assets/videos",
     {{{"ogg", "ogv"}, "videos", place},
      {{"mp4", "mov", "wmv", "flv", "avi", "webm", "mkv"},
       "videos",
       nothing,
       "\"{}\" unsupported - must use Ogg Theora videos."}}},
    {"bubbles", "assets/bubbles", {{{"json"}, "bubble_settings", record, "Bubble \"{}\" has an invalid json file!"}}},
};
// It stands outside `kinds`, so "all" doesn't scan the mods. Without types, typeOf() finds nothing
// for it, and the code knows it by its address.
const Kind mods = {"mods", "mods", {}};

// An empty side adds no slash, and one that is there isn't doubled: "" and "a.png" give "a.png",
// "x/" and "a.png" give "x/a.png".
std::string join(const std::string& folder, const std::string& path) {
  return folder.empty() || path.empty() || folder.ends_with('/') ? folder + path : folder + "/" + path;
}

// One request on its way to an answer.
class Request {
 public:
  Request(const Plain& message, bool verbose) : message_(message), verbose_(verbose) {}

  Plain serve(std::stop_token stop) {
    const std::string loader = message_["loader"].text();
    try {
      for (const Kind* kind : kindsOf(loader)) {
        for (const std::string& path : paths()) visit(*kind, path);
      }
      loadAll(stop);
    } catch (const std::exception& error) {
      // An unknown kind ends up here, for one. The request still gets its answer, with this line
      // among the problems.
      found_.problems.push_back(fmt::format("Loading {} stopped: {}", loader, error.what()));
    }
    return answer();
  }

 private:
  // For sprites in the folder "base", player/walk_2.png has the path "player/walk_2.png", the
  // place "base/assets/sprites/player/walk_2.png" and the id "player/walk_2".
  struct File {
    const Kind* kind;
    const FileType* type;
    std::string path;  // below the kind's folder
    std::string place;
    std::string id;
    Plain content = {};
    // Set by load() when reading threw; assets() takes the content only while this is empty.
    std::string problem = {};
  };

  static std::vector<const Kind*> kindsOf(const std::string& loader) {
    if (loader == mods.name) return {&mods};
    std::vector<const Kind*> wanted;
    for (const Kind& kind : kinds) {
      if (loader == "all" || loader == kind.name) wanted.push_back(&kind);
    }
    if (wanted.empty()) throw std::runtime_error("there is no such kind of assets");
    return wanted;
  }

  // A single text counts as a list of one. An empty path stands for the kind's whole folder, while
  // an empty list loads nothing.
  std::vector<std::string> paths() const {
    const Plain::List* list = message_["paths"].as<Plain::List>();
    if (!list) return {message_["paths"].text()};
    std::vector<std::string> paths;
    for (const Plain& path : *list) paths.push_back(path.text());
    return paths;
  }

  // Loads a file, or what lies below a folder: all of it, or what begins with the prefix.
  void visit(const Kind& kind, const std::string& path, const std::string& prefix = "") {
    if (!visited_.emplace(&kind, path).second) return;
    if (!typeOf(kind, path)) announce(kind, path);  // files when their turn comes
    if (path.ends_with('*')) {                      // player/walk*
      // "player/walk*" becomes the folder "player" with the prefix "walk"; "walk*" has no slash
      // and becomes the kind's own folder with the same prefix.
      const size_t slash = path.rfind('/');
      const std::string folder = slash == path.npos ? "" : path.substr(0, slash);
      const std::string name = path.substr(slash == path.npos ? 0 : slash + 1);
      return visit(kind, folder, name.substr(0, name.size() - 1));
    }
    std::string place = join(join(message_["dir"].text(), kind.folder), path);
    if (place.ends_with('/')) place.pop_back();
    const auto about = files::info(place);
    // What doesn't exist is no problem: a mod needn't have a folder for each kind.
    if (!about) return;
    // A mod is taken whole, be it a folder or an archive. Only the empty path, the mods folder
    // itself, goes on to the listing below.
    if (!about->folder || (&kind == &mods && !path.empty())) return take(kind, path, place);
    if (&kind != &mods) return visitFiles(kind, path, place, prefix);
    files::unmountOutdated();
    for (const std::string& entry : entriesOf(place)) {
      if (entry.starts_with(prefix)) visit(kind, entry);
    }
  }

  void visitFiles(const Kind& kind, const std::string& path, const std::string& place, const std::string& prefix) {
    const files::Tree tree = files::below(place);
    found_.problems.insert(found_.problems.end(), tree.refused.begin(), tree.refused.end());
    for (const files::Tree::Entry& entry : tree.entries) {
      const std::string below = join(path, entry.path);
      // The prefix is held against the path below the visited folder, so "walk" matches walk_1.png
      // and also whatever lies in walk/.
      if (!entry.path.starts_with(prefix) || !visited_.emplace(&kind, below).second) continue;
      if (!typeOf(kind, below)) announce(kind, below);
      if (!entry.folder) take(kind, below, join(place, entry.path));
    }
  }

  void take(const Kind& kind, const std::string& path, const std::string& place) {
    // Cuts the entry and its slash off again: "mods/foo" with the path "foo" gives 8 - 3 - 1 = 4
    // characters, "mods".
    if (&kind == &mods) return found_.scan(place.substr(0, place.size() - path.size() - 1), path);
    // Files of unknown extension are left out silently. The id ends before the last point, so
    // "a.b.png" becomes "a.b".
    if (const FileType* type = typeOf(kind, path))
      files_.push_back({&kind, type, path, place, path.substr(0, path.rfind('.'))});
  }

  static const FileType* typeOf(const Kind& kind, const std::string& path) {
    for (const FileType& type : kind.types) {
      for (const char* extension : type.extensions)
        if (hasExtension(path, extension)) return &type;
    }
    return nullptr;
  }

  // The decoding threads call this too, so it reads no member but verbose_.
  void announce(const Kind& kind, const std::string& path) const {
    if (!verbose_) return;
    Plain progress;
    progress.set("status", "loading").set("loader", kind.name).set("path", path);
    platform::channel("load_out").push(std::move(progress));
  }

  // Runs on several threads at once. The failure is kept in the file, since found_ has no lock,
  // and it must be caught here: an exception that leaves a thread's function ends the program.
  void load(File& file) const {
    announce(*file.kind, file.path);
    try {
      file.content = file.type->load(file.place);
    } catch (const std::exception& error) {
      file.problem = fmt::format(fmt::runtime(file.type->complaint), file.path);
      const std::string reason = error.what();
      // The place is added only if the reason doesn't name it already.
      file.problem += reason.find(file.place) == reason.npos ? " " + file.place + ": " + reason : " " + reason;
    }
  }

  // Decoding takes nearly all of the time, and no file needs another.
  void loadAll(std::stop_token stop) {
    std::atomic<size_t> next = 0;
    const auto work = [&] {
      // The atomic counter hands out each index once, so no two threads get the same file.
      for (size_t i = next++; i < files_.size() && !stop.stop_requested(); i = next++) load(files_[i]);
    };
    // This thread works too, so the loop starts one fewer than the number: 100 files on 8 hardware
    // threads give min(4, 6, 4) = 4, three of them new. Below 32 files, or when the hardware's
    // count is unknown and 0, this thread works alone.
    const size_t helpers = std::min<size_t>({std::thread::hardware_concurrency() / 2, files_.size() / 16, 4});
    // Declared after `next` and `work`, so it is destroyed before them: its destructor joins the
    // threads while what they refer to still exists, and before assets() reads the files.
    std::vector<std::jthread> threads;
    for (size_t i = 1; i < helpers; ++i) threads.emplace_back(work);
    work();
  }

  Plain assets() {
    std::map<std::string, std::map<std::string, Plain>> collections;
    for (File& file : files_) {
      if (!file.problem.empty()) {
        found_.problems.push_back(file.problem);
        continue;
      }
      if (std::string_view(file.type->collection) == "texture_data") {
        // "player/walk_2" is entered in the set "player/walk" under the key "2", which is a text.
        if (const auto frame = frameName(file.id))
          collections["frame_ids"][frame->set].set(std::to_string(frame->number), file.id);
      }
      // Two files with the same id in one collection, such as hit.ogg and hit.wav, leave only the
      // one that comes later in files_.
      collections[file.type->collection][file.id] = std::move(file.content);
    }
    Plain::Record assets;
    for (auto& [name, collection] : collections)
      assets.emplace_back(
          name, Plain::Record(std::make_move_iterator(collection.begin()), std::make_move_iterator(collection.end())));
    return assets;
  }

  Plain answer() {
    Plain data;
    // Has to come before the problems are copied below, because assets() adds those of the single
    // files.
    data.set("assets", assets());
    data.set("mods", Plain::Record(found_.mods.begin(), found_.mods.end()));
    data.set("failed_mods", std::move(found_.failed));
    data.set("problems", Plain::List(found_.problems.begin(), found_.problems.end()));
    Plain answer;
    answer.set("key", message_["key"].whole()).set("status", "finished").set("data", std::move(data));
    return answer;
  }

  // Only a reference: the message must outlive the request, as it does in runLoader().
  const Plain& message_;
  const bool verbose_;
  // The kind belongs to the key because the same path may exist below sprites and below fonts.
  std::set<std::pair<const Kind*, std::string>> visited_;
  // Complete before loadAll() starts; growing it later would move the files away under the
  // threads.
  std::vector<File> files_;
  FoundMods found_;
};

}  // namespace

bool hasExtension(const std::string& path, const std::string& extension) {
  // Wraps around when the path is too short, but the comparison of sizes comes first and then
  // keeps it from being used.
  const size_t point = path.size() - extension.size() - 1;
  return path.size() > extension.size() && path[point] == '.' &&
         std::equal(extension.begin(), extension.end(), path.begin() + point + 1,
                    [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); });
}

std::optional<FrameName> frameName(const std::string& id) {
  // With digits only, npos + 1 is 0 and the whole id counts. At most three digits are taken, which
  // keeps stoi in range: "walk_1234" is 234 of "walk_1".
  const size_t digits = std::min<size_t>(id.size() - (id.find_last_not_of("0123456789") + 1), 3);
  if (digits == 0) return {};
  std::string set = id.substr(0, id.size() - digits);
  if (set.ends_with('_')) set.pop_back();
  return FrameName{set, std::stoi(id.substr(id.size() - digits))};
}

void runLoader(std::stop_token stop) {
  platform::Channel& requests = platform::channel("load_in");
  // Kept outside the loop, so it holds for all requests after the word.
  bool verbose = false;
  while (const std::optional<Plain> message = requests.demand(stop)) {
    if (message->text() == "stop") return;
    if (message->text() == "verbose")
      verbose = true;
    else
      platform::channel("load_out").push(Request(*message, verbose).serve(stop));
  }
}
