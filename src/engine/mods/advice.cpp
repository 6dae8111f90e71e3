/*
 * Turns a failure or a likely slip in a mod into a hint for its author. Messages are matched
 * against known endings, names against known names, and the running mod's manifest and scripts are
 * searched for the line that matters. Those searches go through findLine, which reads the files
 * anew at each call and stops at the first line that passes the test it was given. isUsed keeps
 * its answers in names_in_use until forgetUses empties it.
 */
#include "engine/mods/advice.hpp"

#include <algorithm>
#include <functional>
#include <map>
#include <sstream>

#include "engine/core/report.hpp"
#include "platform/files.hpp"
#include "script/trace.hpp"
#include "utils/typos.hpp"

using script::Any;

namespace {

// onMessage tries these from the top and takes the first that the message ends with, so a longer
// ending must stand before a shorter one that it contains.
constexpr std::pair<std::string_view, const char*> usual_causes[] = {
    {"(global 'self')", "Is the function defined with a dot where a colon belongs?"},
    {"a function value (local 'self')", "A hook gets the function that it replaces first, and self behind it"},
    {"index a nil value (field 'world')",
     "Game.world is there from Mod:load on, an object's own world once it is on the map"},
    {"index a nil value (field 'battle')", "Game.battle is there while a battle runs"},
    {"index a nil value (field 'arena')", "The arena is there while waves run, from their onStart on"},
    {"index a nil value (field 'soul')", "The soul is there while waves run, from their onStart on"},
    {"table index is nil", "Does a name lack its quotes?"},
    {"(global 'super')", "Begin the file with: local Name, super = Class(...)"},
    {"must be a list of PartyMember, not a list of texts", "Game:setPartyMembers(\"tolan\", \"marvi\") takes ids"},
};

// Empty while no mod runs or its info has no path; findLine then finds nothing.
std::string folderOfRunningMod() {
  const Any mod = Any::global("Mod");
  return mod.isTable() && mod["info"].isTable() ? mod["info"].get<std::string>("path", "") : "";
}

struct Line {
  std::string text;   // without its comment
  std::string place;  // "mods/abc/mod.lua:3: "
  bool exported;      // by the map editor
};

// The place of the first line in the running mod's manifest and scripts, and those of its libraries, that passes the
// test; or nothing.
std::string findLine(const std::function<bool(const Line&)>& test) {
  const std::string folder = folderOfRunningMod();
  if (folder.empty()) return {};
  for (const auto& [path, is_folder] : platform::files::below(folder).entries) {
    if (is_folder || !(path == "mod.json" || path.ends_with(".lua"))) continue;
    const std::string text = platform::files::read(folder + "/" + path);
    // Looked for in the whole file, so lines above the marker count as exported too.
    const bool exported = text.find("luaversion = ") != text.npos;
    std::istringstream lines(text);
    int number = 1;
    for (std::string line; std::getline(lines, line); ++number) {
      // Without a comment, find gives npos; the smaller of the two sizes then leaves the line as
      // it is. `x = 1 -- speed` becomes `x = 1 `.
      line.resize(std::min(line.find(path == "mod.json" ? "//" : "--"), line.size()));
      const Line found{std::move(line), folder + "/" + path + ":" + std::to_string(number) + ": ", exported};
      if (test(found)) return found.place;
    }
  }
  return {};
}

// The id that a file gives to its definition, in quotes.
std::string idFrom(const std::string& file, const Any& known) {
  // Stays so if no known definition has an `init` from that file.
  std::string found = "another id";
  known.each([&](const Any& id, const Any& definition) {
    if (definition.isTable() && script::lineOfMethod(definition, "init").starts_with(file + ":"))
      found = '"' + id.as<std::string>("") + '"';
  });
  return found;
}

// The cast matters: std::isalnum is undefined for negative values, which the bytes of UTF-8
// letters have where char is signed.
bool isPartOfName(char letter) { return std::isalnum(uint8_t(letter)) || letter == '_'; }

// Whether a line of a script uses the name. Its definition doesn't, nor does a call of the base's version.
bool codeHas(const std::string& line, const std::string& name) {
  // Goes on after a match that doesn't count, since the same line may use the name further right.
  for (size_t at = line.find(name); at != line.npos; at = line.find(name, at + 1)) {
    const size_t behind = at + name.size();
    if ((at > 0 && isPartOfName(line[at - 1])) || (behind < line.size() && isPartOfName(line[behind]))) continue;
    const std::string_view before = std::string_view(line).substr(0, at);
    const size_t definition = before.rfind("function ");
    // An open bracket between "function " and the name means that the name stands in the body.
    // `function Wave:onStart()` defines onStart, while `function go() self:onStart()` uses it.
    const bool defines = definition != before.npos && before.find('(', definition) == before.npos;
    if (!defines && !before.ends_with("super.")) return true;
  }
  return false;
}

// Whether the name may be put together there, as in self["on" .. what] or ("on%s"):format(what).
bool codeBegins(const std::string& line, const std::string& name) {
  for (size_t quote = line.find_first_of("\"'"); quote != line.npos; quote = line.find_first_of("\"'", quote + 1)) {
    const std::string_view word = std::string_view(line).substr(quote + 1);
    // How many letters the name shares with the text behind the quote. For "onStart" and
    // `self["on" .. what]` that is 2, and the quote that follows ends the piece, so the line
    // counts. One shared letter is too little, and the full name is left to codeHas.
    const size_t length = size_t(std::ranges::mismatch(name, word).in1 - name.begin());
    const bool ends = length < word.size() && std::string_view("\"'%").find(word[length]) != word.npos;
    if (ends && length > 1 && length < name.size()) return true;
  }
  return false;
}

}  // namespace

std::string advice::onMissingId(const std::string& id, const std::string& folder, const Any& known) {
  const std::string file = "scripts/" + folder + "/" + id;
  if (platform::files::exists(folderOfRunningMod() + "/" + file + ".tmx"))
    return ". Export " + file + ".tmx as a Lua file beside it.";
  if (platform::files::exists(folderOfRunningMod() + "/" + file + ".lua"))
    return ". " + file + ".lua defines " + idFrom(folderOfRunningMod() + "/" + file + ".lua", known) + ": " +
           "either change that id in its Class(...), or ask for it.";
  // Comes after the files: if one bears the very id, the author didn't mistype it.
  if (std::string guess = utils::didYouMean(id, known); !guess.empty()) return guess;
  return ". No file in scripts/" + folder + " has that id.";
}

Any advice::namesOfScripts(const Any& files) {
  const Any names = Any::table();
  files.each([&](const Any& file, const Any& content) {
    // A file that gives no table is one script under the file's own name. With a table, its keys
    // are the scripts: `hello` in the file "town" becomes "town.hello", and "town" alone isn't
    // listed.
    if (!content.isTable()) return names.set(file, true);
    content.each([&](const Any& name, const Any&) {
      names.set(file.as<std::string>("") + "." + name.as<std::string>(""), true);
    });
  });
  return names;
}

static std::map<std::string, bool> names_in_use;  // of those that were asked for, as each object of a map may do
void advice::forgetUses() { names_in_use.clear(); }

bool advice::isUsed(const std::string& name, const std::set<std::string>& except) {
  // emplace leaves an existing entry alone, so the files are searched at the first question about
  // a name and not again for later ones.
  const auto [known, is_new] = names_in_use.emplace(name, false);
  const auto uses = [&](const Line& line) {
    // Of `["cutscene"] = "town.hello"` this leaves `"] = "town.hello"`, so a property's key is no
    // use of a name. Exported lines without such a property are passed over.
    const size_t start = line.exported ? line.text.find("\"] = ") : 0;  // of a map, only what its properties hold
    if (start == line.text.npos) return false;
    const std::string code = line.text.substr(start);
    // `except` takes back a plain mention, but not a line that may put the name together.
    return (codeHas(code, name) && !except.contains(line.place)) || codeBegins(code, name);
  };
  if (is_new) known->second = !findLine(uses).empty();
  return known->second;
}

std::string advice::placeOfText(const std::string& text) {
  // A command stands amid other text, so it is sought without quotes around it.
  const std::string wanted = text.starts_with('[') ? text : '"' + text + '"';
  return findLine([&](const Line& line) { return line.text.find(wanted) != line.text.npos; });
}

void advice::warnOfNearKeys(const Any& given, const Any& known, const std::string& whose) {
  if (!given.isTable()) return;
  given.each([&](const Any& key, const Any&) {
    // Keys that aren't texts, such as the numbers of a list, can't be misspelt, and a known key is
    // right.
    if (!key.isText() || !known[key].absent()) return;
    const auto name = key.to<std::string>();
    const std::string guess = utils::didYouMean(name, known);
    if (guess.empty()) return;
    const std::string place = placeOfText(name);
    // The line that sets the key would otherwise count as a use of it and silence the warning. A
    // use elsewhere shows that the key is the mod's own.
    if (!isUsed(name, {place})) warn(place + whose + " has no \"" + name + '"' + guess);
  });
}

std::string advice::afterLoading() {
  return ", since the game is loaded after that. Do it in \"function Mod:load(data, is_new_file)\", if is_new_file is "
         "true.";
}

void advice::warnOfWord(const Any& owner, const std::string& field, const std::optional<std::string>& word,
                        const std::vector<std::string>& known) {
  if (!word || std::ranges::find(known, *word) != known.end()) return;
  // The known words become keys, the same form in which didYouMean gets its names.
  const Any words = Any::table();
  for (const std::string& each : known) words.set(each, true);
  const std::string guess = utils::ifMisspelt(*word, words);
  if (guess.empty()) return;
  warnOfContent(script::lineOfMethod(owner, "init") + '"' + owner.get<std::string>("id", "?") + "\" has " + field +
                " = \"" + *word + '"' + guess);
}

// Where a script of the mod writes over a global variable, or nothing.
static std::string placeOfGlobal(const std::string& name) {
  return findLine([&](const Line& line) {
    // The name must be the first thing on the line, with a single "=" behind it. `Text = 1`
    // passes; `local Text = 1`, `Text.size = 1`, `TextBox = 1` and `Text == 1` don't.
    const size_t start = line.text.find_first_not_of(" \t");
    if (start == line.text.npos || line.text.compare(start, name.size(), name) != 0) return false;
    const size_t equals = line.text.find_first_not_of(" \t", start + name.size());
    return equals != line.text.npos && line.text[equals] == '=' && line.text.compare(equals, 2, "==") != 0;
  });
}

std::string advice::onLostClass() {
  const std::vector<std::string> lost = script::lostClasses();
  if (lost.empty()) return {};
  // Names the first lost class alone, even if there are several.
  return placeOfGlobal(lost[0]) + "this replaces " + lost[0] +
         ", a class of the engine. Write \"local\" before it, or take another name";
}

// Whether that line, "mods/abc/shop.lua:7", is in an `init` that hasn't called the base's yet.
static bool comesBeforeSuperInit(const std::string& place) {
  const size_t colon = place.find(':');
  std::istringstream lines(platform::files::read(place.substr(0, colon)));
  bool has_base = false, unprepared = false;  // Mod and libraries have an init too, and no base
  int left = std::atoi(place.c_str() + colon + 1);
  for (std::string line; left > 0 && std::getline(lines, line); --left) {
    if (line.find("super =") != line.npos) has_base = true;
    // A function that begins at the left edge starts the state afresh, so a missing call in one
    // `init` says nothing about the methods below it.
    if (line.starts_with("function ")) unprepared = has_base && line.find(":init(") != line.npos;
    if (line.find("super.init(") != line.npos) unprepared = false;
    if (left == 1 && line.find("self.") == line.npos) return false;  // it is about something else
  }
  return unprepared;
}

std::string advice::onMessage(const std::string& message, const std::string& place) {
  for (const auto& [sign, cause] : usual_causes) {
    // The whole ending must fit: "attempt to index a nil value (field 'soul')" does, but not with
    // more text behind it.
    if (message.ends_with(sign)) return cause;
  }
  if (message.find(", cond:1: attempt to ") != message.npos && message.find("nil") != message.npos)
    return "A flag that was never set is nil: write \"(plot or 0) > 2\"";
  // The file is read last, after the cheap tests on the message and the place have passed.
  if (message.find(" nil value (field '") != message.npos && place.starts_with("mods/") && comesBeforeSuperInit(place))
    return "Is super.init(self) missing above this line?";
  return {};
}
