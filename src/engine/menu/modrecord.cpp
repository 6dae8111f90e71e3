/*
 * Turns the loose values of a manifest into answers that the menu can use, with a fallback where a
 * value is absent or of the wrong kind. For versions, engineVersions() first reads what the
 * manifest names, and compatibilityOf() then judges that list against the running engine.
 */
#include "engine/menu/modrecord.hpp"

#include <fmt/format.h>

#include "engine/assets/media.hpp"
#include "engine/core/report.hpp"
#include "engine/core/vantora.hpp"
#include "engine/core/version.hpp"
#include "engine/input/input.hpp"
#include "engine/objects/easingsoul.hpp"
#include "utils/texts.hpp"

using script::Any;

Texture* ModRecord::logo() const { return (*this)["logo"].object<Texture>(); }

Color ModRecord::soulColor() const {
  const Any own = (*this)["soulColor"];
  // One component that is no number discards the whole colour, rather than mixing it with
  // defaults.
  if (!own.isTable() || !own[1].isNumber() || !own[2].isNumber() || !own[3].isNumber()) return menuHeartColor();
  return {own.get(1, 1.0), own.get(2, 1.0), own.get(3, 1.0)};
}

bool ModRecord::showsKeybinds() const { return Input->mod_keybinds[id()] && !(*this)["hideKeybinds"]; }

ModRecord::MusicOptions ModRecord::previewMusicOptions() const {
  return MusicOptions()
      .volume(get("previewVolume", 1.0))
      .sync(get("previewMusicSync", false))
      .pause(get("previewMusicPause", false))
      .loop(get("previewMusicLoop", true));
}

// --- how it is started

bool ModRecord::usesSaves() const {
  const Any wish = (*this)["useSaves"];
  // When the manifest is silent, a mod that names an "encounter" goes without saves and the others
  // use them.
  if (wish.absent()) return !(*this)["encounter"];
  return wish == "has_saves" ? Vantora->hasAnySaves(id()) : bool(wish);
}

bool ModRecord::asksForName() const {
  const Any wish = (*this)["nameInput"];
  if (wish == "none" || wish == false) return false;
  // A forced name is asked for even if the player's settings skip the question.
  return forcesName() || !Vantora->setting("skipNameEntry");
}

std::string ModRecord::defaultName() const {
  const std::string name = utils::valid(Vantora->setting("defaultName").as<std::string>(""));
  return std::string(utils::slice(name, 1, nameLimit()));
}

// --- versions

VersionNumber& engineVersion() { return Vantora->field("Version").need<VersionNumber>(); }

ModRecord::Versions ModRecord::engineVersions() const {
  const Any named = (*this)["engineVer"];
  // Naming no version counts as being made for the running one, which canBePlayed() accepts.
  if (!named.isText() && !named.isTable()) return {&engineVersion()};
  Versions versions;
  for (const Any& entry : named.as(script::Array<Any>{named})) {
    if (VersionNumber* version = VersionNumber::read(entry.as<std::string>("")))
      versions.add(version);
    else
      warn(fmt::format("{}/mod.json: \"engineVer\" must be a version such as \"v{}\", not {}", path(),
                       engineVersion().text(), utils::dump(entry)));
  }
  return versions;
}

// Before 1.0.0 anything may change. From then on, only another major version takes something away.
static bool canBePlayed(VersionNumber& made_for) {
  VersionNumber& engine = engineVersion();
  // On an engine 1.4, a mod for 1.2 can be played, but not one for 1.5 or 2.0. A mod for 0.9 needs
  // exactly that version.
  if (made_for.major == 0) return made_for.compare(engine) == 0;
  return made_for.major == engine.major && made_for.minor <= engine.minor;
}

// One playable version is enough, while the highest is sought among all, playable or not. An empty
// list gives false and null.
Compatibility compatibilityOf(const ModRecord::Versions& versions) {
  bool compatible = false;
  VersionNumber* highest = nullptr;
  for (VersionNumber* version : versions) {
    compatible = compatible || canBePlayed(*version);
    if (!highest || version->compare(*highest) > 0) highest = version;
  }
  return {compatible, highest};
}
