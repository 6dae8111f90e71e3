/*
 * Lets the player pick a destination and carries them there. The set-up reads numbered properties
 * into lists and settles whether the door is open, which showState turns into a sprite and a
 * light. Interacting with an open door starts a cutscene: a greeting, then pages of choices, then
 * the journey. The stages are chained through the waits they return, so that each begins when the
 * one before it has ended.
 */
#include "engine/game/world/events/warpdoor.hpp"

#include "engine/assets/assets.hpp"
#include "engine/assets/music.hpp"
#include "engine/game/game.hpp"
#include "engine/game/world/map.hpp"
#include "engine/game/world/world.hpp"
#include "engine/game/world/worldcutscene.hpp"
#include "utils/texts.hpp"

namespace {

constexpr platform::Rect door_foot{0, 58, 72, 40};
constexpr platform::Point door_light{8, 96};
constexpr size_t choice_places = 4;
// seconds
constexpr double door_stays_open = 0.2, door_darkness = 1, door_fade_in = 0.25;

}  // namespace

void WarpDoor::init_(Any at_x, Any at_y, Properties properties) {
  struct Options : Properties {
    PROPERTY(bool, open, true)
    PROPERTY(Text, openflag)
  };
  BASE(Event, init)(at_x, at_y);
  const Options options{properties};
  open_flag = options.openflag();
  // Where a flag is named, the open property isn't looked at.
  open = open_flag ? bool(game().getFlag(*open_flag)) : options.open();
  readDestinations(properties);

  solid = true;
  setOrigin(0.5, 1);
  setHitbox(door_foot.x, door_foot.y, door_foot.width, door_foot.height);
  showState();
}

void WarpDoor::readDestinations(const Properties& properties) {
  // Counting stops at the first number without a map: with map1 and map3 but no map2, only map1 is
  // read.
  for (int number = 1;; ++number) {
    const auto property = [&](const char* name) { return properties.read<Text>(name + std::to_string(number)); };
    const Text map = property("map");
    if (!map) return;
    const std::string name = property("name").value_or(utils::titleCase(*map));
    // Names have to differ, since map and marker are found by name; flags go by number.
    names.add(name);
    flags.set(number, property("flag"));
    maps.set(name, *map);
    markers.set(name, property("marker"));
  }
}

void WarpDoor::updateOpen_() {
  // Without an open_flag this closes the door, whatever the open property said.
  open = open_flag && game().getFlag(*open_flag);
  showState();
}

void WarpDoor::showState() {
  setSprite(open ? "world/events/shortcut_door" : "world/events/shortcut_door_off");
  if (!open) return putOutLight();
  // This can run again while the door is open, so a light that is already there is kept and no
  // second one is added.
  if (light) return;
  light = script::make<Sprite>("world/events/shortcut_light", door_light.x, door_light.y);
  light->setScale(2);
  light->play(0.25, true);
  addChild(*light);
}

void WarpDoor::putOutLight() {
  if (light) light->remove();
  light = nullptr;
}

bool WarpDoor::onInteract_(Object*, Text) {
  const auto greet = [this](WorldCutscene& scene) {
    return scene.text("* (It's a door.)[wait:5]\n* (Where will you go?)")
        .then(closure([this](WorldCutscene& scene) { return offerDestinations(scene); }, scene));
  };
  if (open)
    home().startCutscene(closure(greet));
  else
    home().showText(
        "* (It's a lone doorframe.)[wait:5]\n* (But for some reason,[wait:5] you can't\nsee through it...)");
  return true;
}

std::vector<std::string> WarpDoor::openDestinations() {
  std::vector<std::string> known;
  for (lua_Integer number = 1; number <= names.size(); ++number) {
    const Text flag = flags[number];
    if (!flag || game().getFlag(*flag)) known.push_back(names[number]);
  }
  return known;
}

// Where there are more than fit beside "Cancel", it offers some of them, and leads on to the next and round again.
script::Wait WarpDoor::offerDestinations(WorldCutscene& scene, size_t first) {
  const std::vector<std::string> known = openDestinations();
  // Up to three destinations fit into the four places with "Cancel". Beyond that a page holds two,
  // beside "Elsewhere" and "Cancel": five known ones make pages that start at 0, 2 and 4, and the
  // last leads back to 0.
  const bool all_fit = known.size() < choice_places;
  const size_t last = all_fit ? known.size() : std::min(first + choice_places - 2, known.size());
  Array<std::string> choices;
  for (size_t i = first; i < last; ++i) choices.add(known[i]);
  if (!all_fit) choices.add("Elsewhere");
  choices.add("Cancel");

  const auto answer = [this](WorldCutscene& scene, Array<std::string> choices, size_t next, bool all_fit,
                             std::optional<int> answered) {
    const int chosen = answered.value_or(0);
    if (chosen == 0) return script::Wait::fromResultCount(0);  // the map has changed, and the box is gone
    // Answers count from 1, so "Cancel" equals the size of the list, and "Elsewhere", if it was
    // offered, is the one before it.
    if (chosen == choices.size()) return scene.text("* (You doorn't.)");
    if (!all_fit && chosen == choices.size() - 1) return offerDestinations(scene, next);
    return travel(scene, choices[chosen]);
  };
  return scene.choicer(choices).then(closure(answer, scene, choices, last < known.size() ? last : 0, all_fit));
}

script::Wait WarpDoor::travel(WorldCutscene& scene, const std::string& name) {
  if (maps[name] == home().map->id) return scene.text("* (Amazingly,[wait:5] you are already there.)");
  Assets->playSound("dooropen");
  sprite->setFrame(2);
  putOutLight();

  const auto wait = [](WorldCutscene& scene, double seconds) { return scene.wait(seconds); };
  const auto end = [this](WorldCutscene& scene, std::string name) { arrive(scene, name); };
  // The door stands open for 0.2 seconds; after shutBehind a full second passes before the new map
  // is loaded.
  const Function journey = steps(
      closure(wait, scene, door_stays_open), [this] { shutBehind(); }, closure(wait, scene, door_darkness),
      closure(end, scene, name));
  return scene.text("* (The door opened...)").then(journey);
}

void WarpDoor::shutBehind() {
  // The keys are gathered before the loop, so that stopping a sound can't disturb a walk through
  // the table itself. The closing sound has to come after the loop, or it would be cut off with
  // the rest.
  for (const Any& sound : utils::call<std::vector<Any>>("getKeys", Any::of(Assets)["sound_instances"]))
    Assets->stopSound(sound, true);
  Assets->playSound("doorclose");
  home().music->stop();
  home().fader->fadeOut(Any(), Fader::Options().speed(0).alpha(1));
}

void WarpDoor::arrive(WorldCutscene& scene, const std::string& name) {
  const Function opened = closure([] { Assets->playSound("dooropen"); });
  scene.loadMap(maps[name], Rest{markers[name].value_or("spawn"), "down", opened});
  home().fader->fadeIn(Any(), Fader::Options().speed(door_fade_in));
}

SCRIPT_CLASS(WarpDoor, Event) { script::Any::global("WarpDoor").set("id", "warpdoor"); }
