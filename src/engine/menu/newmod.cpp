/*
 * Makes a new mod's folder out of the template. write() checks the id, creates the folder, copies
 * the template with its placeholders filled in, and adds the folders that the template lacks. A
 * std::exception on the way removes what was made and is then passed on to the caller.
 */
#include "engine/menu/newmod.hpp"

#include <ranges>

#include "engine/core/jsonfiles.hpp"
#include "engine/core/version.hpp"
#include "engine/game/common/data/capitals.hpp"
#include "engine/menu/modrecord.hpp"
#include "engine/mods/mods.hpp"
#include "platform/files.hpp"
#include "utils/paths.hpp"

namespace {

constexpr const char* template_folder = "mod_template";
// The space isn't among these, since idFrom() keeps it as an underscore.
constexpr std::string_view not_in_ids = R"(/\*.?:"<>|)";

// Version control keeps no empty folders, so the template can't show where these things belong.
constexpr const char* empty_folders[] = {"libraries",
                                         "preview",
                                         "scripts/objects",
                                         "scripts/shops",
                                         "scripts/world/bullets",
                                         "scripts/world/scripts",
                                         "scripts/data/party",
                                         "scripts/data/spells",
                                         "scripts/data/recruits",
                                         "assets/music",
                                         "assets/sprites/party",
                                         "assets/sprites/shopkeepers",
                                         "assets/sprites/ui"};

using Placeholders = std::vector<std::pair<std::string, std::string>>;

// In one pass: what a value holds is never taken for a placeholder.
std::string filledIn(std::string_view pattern, const Placeholders& placeholders) {
  std::string text;
  while (!pattern.empty()) {
    // At each place the first placeholder that fits is filled in, and anything else is copied byte
    // by byte, unknown braces included. A placeholder must not be empty, or the pattern would stop
    // getting shorter.
    const auto found =
        std::ranges::find_if(placeholders, [&](const auto& one) { return pattern.starts_with(one.first); });
    text += found == placeholders.end() ? pattern.substr(0, 1) : std::string_view(found->second);
    pattern.remove_prefix(found == placeholders.end() ? 1 : found->first.size());
  }
  return text;
}

// As it stands between the quotes of a JSON text.
std::string escapedForJson(const std::string& text) {
  // The name A "B" is quoted as "A \"B\"", and without the outer quotes A \"B\" remains, since the
  // template has quotes of its own.
  const std::string quoted = jsonText(text);
  return quoted.substr(1, quoted.size() - 2);
}

void removeNewFolder(const std::string& folder) {
  const std::vector<std::string> paths = utils::findFiles(folder);
  // Backwards, so that what is listed after its folder is removed before it. The mod's folder
  // itself goes last.
  for (const std::string& path : std::views::reverse(paths)) platform::files::remove(folder + "/" + path);
  platform::files::remove(folder);
}

}  // namespace

// "My Mod: 2" becomes "my mod: 2", loses the colon, and ends as "my_mod_2". A text made only of
// forbidden characters gives an empty id, which write() refuses.
std::string NewMod::idFrom(const std::string& text) {
  std::string id = smallLetters(text);
  std::erase_if(id, [](unsigned char byte) { return byte < ' ' || not_in_ids.find(char(byte)) != not_in_ids.npos; });
  std::ranges::replace(id, ' ', '_');
  return id;
}

// Windows keeps these names for devices, in large or small letters. COM1 to COM9 and LPT1 to LPT9
// are reserved, but COM0 and COM10 pass.
bool NewMod::isReservedName(const std::string& text) {
  const std::string name = capitals(text);
  if (name == "CON" || name == "PRN" || name == "AUX" || name == "NUL") return true;
  return name.size() == 4 && (name.starts_with("COM") || name.starts_with("LPT")) && name[3] >= '1' && name[3] <= '9';
}

bool NewMod::isTaken() const {
  const std::optional<ModRecord> other = Mods->getMod(id).as<ModRecord>();
  return platform::files::exists(folder()) || (other && other->id() == id);
}

void NewMod::write() const {
  // All checks come before the folder is created. The clean-up below therefore doesn't touch a mod
  // that isTaken() has found. Comparing the id with idFrom() of itself refuses one that was not
  // brought into shape first.
  if (id.empty() || id != idFrom(id) || isReservedName(id))
    throw std::runtime_error('"' + id + "\" can't be the name of a folder");
  if (isTaken()) throw std::runtime_error("there is a mod \"" + id + "\" already");
  if (!platform::files::exists(std::string(template_folder) + "/mod.json"))
    throw std::runtime_error(std::string("the engine's folder \"") + template_folder + "\" is missing");
  platform::files::createFolder(folder());
  try {
    copyTemplate();
    for (const char* path : empty_folders) platform::files::createFolder(folder() + "/" + path);
  } catch (const std::exception&) {
    removeNewFolder(folder());
    throw;
  }
}

void NewMod::copyTemplate() const {
  for (const std::string& path : utils::findFiles(template_folder)) {
    const std::string source = std::string(template_folder) + "/" + path;
    // Paths know just one placeholder: with the id "my_mod", "scripts/modid.lua" is copied to
    // "mods/my_mod/scripts/my_mod.lua". Inside files, only the top folder's mod.json is filled in.
    const std::string copy = folder() + "/" + filledIn(path, {{"modid", id}});
    const std::optional<platform::files::Info> info = platform::files::info(source);
    if (!info) continue;
    if (info->folder)
      platform::files::createFolder(copy);
    else if (path == "mod.json")
      platform::files::write(copy, manifestFrom(platform::files::read(source)));
    else
      platform::files::write(copy, platform::files::read(source));
  }
}

std::string NewMod::manifestFrom(const std::string& pattern) const {
  // Id and name stand between quotes and must be escaped. The config goes in unchanged, because it
  // is lines of the manifest already.
  return filledIn(pattern, {{"{id}", escapedForJson(id)},
                            {"{name}", escapedForJson(name)},
                            {"{engineVer}", "v" + engineVersion().text()},
                            {"{chapter}", std::to_string(chapter)},
                            {"{config}", config}});
}
