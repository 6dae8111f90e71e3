// Reads the manifests and preview pictures of one mod. They come from strangers: a damaged one ends up among the failed
// mods, with the reason, and nothing in one can name a file outside the mod's own folder. Every
// installed mod is read at each start, so each gets only so much memory and time.
#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <set>
#include <stdexcept>

#include "engine/assets/loader.hpp"
#include "platform/files.hpp"
#include "platform/pixels.hpp"
#include "script/json.hpp"

namespace files = platform::files;
using platform::Plain;

namespace {

constexpr const char* template_marker = "_GENERATED_FROM_MOD_TEMPLATE";

constexpr size_t most_libraries = 256;

// What one mod may still take, in bytes, and what is left out of it.
struct Allowance {
  int64_t manifests = 1 << 20;           // its own and those of its libraries
  int64_t pictures = 160 << 20;          // their files and their pixels
  std::vector<std::string> refused;      // the reasons for pictures that the menu does without
  std::vector<std::string> passed_over;  // a sentence for each library
};

// Where reading the mod ended.
struct BrokenLibrary : std::runtime_error {
  using std::runtime_error::runtime_error;
};
struct Unreadable : std::runtime_error {
  using std::runtime_error::runtime_error;
};
struct MissingLibrary : std::runtime_error {
  using std::runtime_error::runtime_error;
};

std::string withoutZip(const std::string& entry) {
  return hasExtension(entry, "zip") ? entry.substr(0, entry.size() - 4) : entry;
}

// Shows an archive as a folder beside it, under its name without "zip". If one of the `signs` lies in such a folder
// already, that counts alone, and the answer is a sentence about the archive.
std::string openArchive(const std::string& folder, const std::string& entry, const files::Names& signs) {
  const std::string name = withoutZip(entry), archive = folder + "/" + entry;
  if (name == entry) return {};
  try {
    if (files::mount(archive, folder + "/" + name, signs)) return {};
    return fmt::format("\"{}\" is left out: there is a folder \"{}\" beside it", archive, withoutZip(archive));
  } catch (const files::TooLarge& error) {
    throw Unreadable(error.what());
  } catch (const std::exception& error) {
    throw Unreadable(fmt::format("{} is no zip archive, or a damaged one ({})", entry, error.what()));
  }
}

// Code hosts pack a folder, not what it holds, and players unpack that into one of the same name. Gives the name of the
// one with the manifest, or nothing. In any other folder, somebody put it away.
std::string folderWith(const std::string& manifest, const std::string& folder, const std::string& entry) {
  const std::string name = withoutZip(entry);
  for (const std::string& inner : entriesOf(folder + "/" + name))
    if ((name != entry || name == inner) && files::exists(folder + "/" + name + "/" + inner + "/" + manifest))
      return inner;
  return {};
}

std::string inFolder(const std::string& archive, const char* what, const std::string& folder) {
  constexpr const char* message = "{} holds the {} in a folder \"{}\": take it out, or pack only what it holds";
  return fmt::format(message, archive, what, folder);
}

const char* kindOf(const Plain& value) {
  if (value.as<std::string>()) return "a text";
  if (value.as<bool>()) return "true or false";
  if (value.as<Plain::List>()) return "a list";
  if (value.as<Plain::Record>()) return "an object";
  return value.absent() ? "nothing" : "a number";
}

// The engine relies on these being of their kind, in either manifest.
void checkKind(const std::string& key, const Plain& value, std::string_view kind) {
  const std::string_view given = kindOf(value);
  if (!value.absent() && given != kind)
    throw std::runtime_error(fmt::format("\"{}\" must be {}, not {}", key, kind, given));
}

void check(const Plain& manifest, const char* key, std::string_view kind) { checkKind(key, manifest[key], kind); }

void checkIds(const Plain& manifest, const char* key) {
  check(manifest, key, "a list");
  if (manifest[key].list().size() > most_libraries)
    throw std::runtime_error(fmt::format("\"{}\" lists more than {} libraries", key, most_libraries));
  for (const Plain& id : manifest[key].list()) {
    if (!id.as<std::string>())
      throw std::runtime_error(fmt::format("\"{}\" must list library ids, not {}", key, kindOf(id)));
  }
}

// Without what only the engine may say about a mod.
Plain readManifest(const std::string& folder, const char* file, Allowance& left) {
  const std::string text = files::read(folder + "/" + file, left.manifests);
  left.manifests -= int64_t(text.size());
  Plain manifest = script::parseJson(text);
  Plain::Record* fields = manifest.as<Plain::Record>();
  if (!fields) throw std::runtime_error(fmt::format("it must hold an object {{ ... }}, not {}", kindOf(manifest)));
  for (const char* own :
       {"folder", "path", "libs", "script_chunks", "loaded_scripts", "preview_script_path", "preview_music_path",
        "preview_data", "icon_data", "window_icon_data", "logo_data", "preview", "icon", "logo"})
    std::erase_if(*fields, [&](const auto& field) { return field.first == own; });
  for (const char* text : {"id", "name"}) check(manifest, text, "a text");
  check(manifest, "chapter", "a number");
  check(manifest, "config", "an object");
  for (const char* ids : {"lib_order", "dependencies", "optionalDependencies"}) checkIds(manifest, ids);
  return manifest;
}

Plain previewPicture(const std::string& file, Allowance& left) {
  constexpr int64_t longest_side = 4096, least_cost = 256 << 10, bytes_of_pixel = 4;
  if (left.pictures <= 0) return {};
  try {
    const std::string bytes = files::read(file, left.pictures);
    const int64_t room = left.pictures - int64_t(bytes.size());
    left.pictures = room - least_cost;
    const auto picture = std::make_shared<const platform::Pixels>(
        platform::Pixels::decode(bytes, file, {longest_side, room / bytes_of_pixel}));
    left.pictures -= bytes_of_pixel * picture->width() * picture->height();
    if (left.pictures <= 0) left.refused.push_back(fmt::format("there is no room for pictures after \"{}\"", file));
    return Plain::decoded(picture);
  } catch (const std::exception& error) {
    left.pictures -= left.pictures / 8 + least_cost;  // nobody knows how far it got
    left.refused.push_back(error.what());
    return {};
  }
}

// Numbered pictures stand at their number, others before all that is there.
void addFrame(Plain& mod, const char* key, const std::string& name, Plain picture) {
  Plain::List frames = mod[key].list();
  const auto frame = frameName(name);
  if (!frame)
    frames.insert(frames.begin(), std::move(picture));
  else if (frame->number > 0) {
    frames.resize(std::max<size_t>(frames.size(), frame->number));
    frames[frame->number - 1] = std::move(picture);
  }
  mod.set(key, std::move(frames));
}

void takePreviewFile(Plain& mod, const std::string& place, const std::string& name, Allowance& left) {
  if (name == "preview.lua") mod.set("preview_script_path", place);
  if (name == "preview.ogg" || name == "preview.mp3" || name == "preview.wav") mod.set("preview_music_path", place);
  if (!name.ends_with(".png")) return;
  Plain shown = previewPicture(place, left);
  if (shown.absent()) return;
  const std::string id = name.substr(0, name.size() - 4);
  if (id.starts_with("bg"))
    addFrame(mod, "preview_data", id, std::move(shown));
  else if (id.starts_with("icon"))
    addFrame(mod, "icon_data", id, std::move(shown));
  else if (id.starts_with("logo"))
    mod.set("logo_data", std::move(shown));
}

// What the main menu shows of the mod: from its folder, then from its folder "preview".
void readPreview(Plain& mod, const std::string& folder, Allowance& left) {
  const auto place = [&](const std::string& name) { return folder + "/" + name; };
  for (const auto& [name, key] : {std::pair{"bg.png", "preview_data"}, std::pair{"icon.png", "icon_data"}}) {
    Plain shown = files::exists(place(name)) ? previewPicture(place(name), left) : Plain();
    if (!shown.absent()) mod.set(key, Plain::List{std::move(shown)});
  }
  for (const auto& [name, key] :
       {std::pair{"window_icon.png", "window_icon_data"}, std::pair{"logo.png", "logo_data"}}) {
    if (files::exists(place(name))) mod.set(key, previewPicture(place(name), left));
  }
  if (files::exists(place("preview.lua"))) mod.set("preview_script_path", place("preview.lua"));
  for (const char* music : {"preview.wav", "preview.ogg", "preview.mp3"}) {  // the last one counts
    if (files::exists(place(music))) mod.set("preview_music_path", place(music));
  }
  if (!files::exists(place("preview"))) return;
  for (const std::string& name : entriesOf(place("preview")))
    takePreviewFile(mod, place("preview/" + name), name, left);
}

Plain readLibraries(const std::string& folder, Allowance& left) {
  Plain libraries = Plain::Record();
  if (!files::exists(folder)) return libraries;
  const std::vector<std::string> entries = entriesOf(folder);
  if (entries.size() > most_libraries) throw Unreadable(fmt::format("it has more than {} libraries", most_libraries));
  for (const std::string& entry : entries) {
    if (const std::string problem = openArchive(folder, entry, {"lib.json", "lib.lua"}); !problem.empty())
      left.passed_over.push_back(problem);
    const std::string name = withoutZip(entry), place = folder + "/" + name;
    Plain library = Plain::Record();
    try {
      if (files::exists(place + "/lib.json"))
        library = readManifest(place, "lib.json", left);
      else if (const std::string inner = folderWith("lib.json", folder, entry); !inner.empty())
        left.passed_over.push_back(inFolder(folder + "/" + entry, "library", inner));
    } catch (const std::exception& error) {
      throw BrokenLibrary(fmt::format("libraries/{}/lib.json: {}", name, error.what()));
    }
    const std::string id = library["id"].text(name);
    library.set("id", id).set("folder", name).set("path", place);
    libraries.set(id, std::move(library));
  }
  return libraries;
}

void checkDependencies(const Plain& libraries) {
  for (const auto& [id, library] : libraries.record()) {
    for (const Plain& other : library["dependencies"].list()) {
      if (libraries[other.text()].absent())
        throw MissingLibrary(
            fmt::format("Library '{}' depends on library '{}' but it could not be found.", id, other.text()));
    }
  }
}

Plain readMod(const std::string& folder, const std::string& name, Allowance& left) {
  const std::string own = folder + "/" + name;
  Plain mod = readManifest(own, "mod.json", left);
  for (const auto& [library, values] : mod["config"].record()) checkKind(library, values, "an object");
  const std::string place = files::exists(own + "/" + template_marker) ? "mod_template" : own;
  mod.set("id", mod["id"].text(name)).set("folder", name).set("path", place);
  readPreview(mod, place, left);
  Plain libraries = readLibraries(place + "/libraries", left);
  checkDependencies(libraries);
  mod.set("libs", std::move(libraries));
  return mod;
}

}  // namespace

std::vector<std::string> entriesOf(const std::string& folder) {
  std::vector<std::string> entries = files::list(folder);
  std::erase_if(entries, files::isLeftover);
  std::set<std::string> packed;
  for (const std::string& name : entries)
    if (hasExtension(name, "zip")) packed.insert(withoutZip(name));
  std::erase_if(entries, [&](const std::string& name) { return packed.contains(name); });
  return entries;
}

void FoundMods::fail(const std::string& name, const std::string& file, const std::string& reason) {
  Plain record;
  record.set("path", name).set("error", reason).set("file", file);
  failed.push_back(std::move(record));
}

void FoundMods::scan(const std::string& folder, const std::string& entry) {
  const std::string name = withoutZip(entry);
  try {
    if (const std::string problem = openArchive(folder, entry, {"mod.json"}); !problem.empty())
      problems.push_back(problem);
    const std::string place = folder + "/" + name;
    if (!files::exists(place + "/mod.json")) {
      const std::string inner = folderWith("mod.json", folder, entry);
      if (!inner.empty() && name != entry) throw Unreadable(inFolder(entry, "mod", inner));
      if (!inner.empty()) return problems.push_back(inFolder(place, "mod", inner));
      if (name == entry && !files::exists(place + "/mod.lua")) return;  // nobody calls this folder a mod
      return problems.push_back(fmt::format("\"{}\" has no mod.json at its top: it can't be played", entry));
    }
    Allowance left;
    Plain mod = readMod(folder, name, left);
    for (const std::string& reason : left.refused)
      problems.push_back(fmt::format("Mod \"{}\" is shown without a picture: {}", name, reason));
    problems.insert(problems.end(), left.passed_over.begin(), left.passed_over.end());
    const std::string id = mod["id"].text();
    const auto other = mods.find(id);
    if (other != mods.end() && other->second["folder"].text() != name) {  // a copy of a mod's folder, mostly
      problems.push_back(fmt::format("Mods \"{}\" and \"{}\" both have the id \"{}\": only \"{}\" can be played",
                                     other->second["folder"].text(), name, id, name));
    }
    mods[id] = std::move(mod);
  } catch (const MissingLibrary& error) {
    fail(name, "lib.json", error.what());
    problems.push_back(fmt::format("Issue loading mod \"{}\" - {}", name, error.what()));
  } catch (const Unreadable& error) {
    fail(name, "mod.json", error.what());
    problems.push_back(fmt::format("Mod \"{}\" can't be opened! {}", name, error.what()));
  } catch (const BrokenLibrary& error) {
    fail(name, "lib.json", error.what());
    problems.push_back(fmt::format("Mod \"{}\" has a library with an invalid lib.json! {}", name, error.what()));
  } catch (const std::exception& error) {
    fail(name, "mod.json", error.what());
    problems.push_back(fmt::format("Mod \"{}\" has an invalid mod.json! {}", name, error.what()));
  }
}
