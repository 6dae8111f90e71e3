/*
 * Holds the game's assets by id and turns what the loader read into textures, fonts, sounds and
 * shaders. loadData() adds a batch to the collections in "data", and parseData() then makes the
 * objects of that batch. TrueType fonts and quads are made only when first asked for, and are kept
 * from then on. clear() creates the tables that the other methods read and write, so it has to run
 * before the first load. saveData() and restoreData() go back to an earlier set of assets, and
 * update() drops sounds that have ended.
 */
#include "engine/assets/assets.hpp"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "platform/files.hpp"
#include "script/answered.hpp"

namespace files = platform::files;
using script::Any;

namespace {

// clear() makes a table for each of these, and loadData() writes into it. A new kind of asset has
// to be named here, or it has no table to go into.
constexpr const char* collections[] = {"texture",       "texture_data", "frame_ids",        "frames",
                                       "fonts",         "font_data",    "font_bmfont_data", "font_image_data",
                                       "font_settings", "sound_data",   "sounds",           "music",
                                       "videos",        "shaders",      "shader_paths",     "bubble_settings"};
// The tables that a snapshot copies. Running sound instances and quads aren't among them and start
// empty after a restore.
constexpr const char* saved[] = {"data", "frames_for", "texture_ids", "sounds"};

constexpr double default_font_size = 12;

Any utils(const char* name) { return Any::global("Utils")[name]; }
Any deepCopy(const Any& value) { return utils("copy").call<Any>(value, true); }

// The empty table is new and belongs to nobody, so whatever is written into it is lost unless the
// caller stores it.
Any orEmpty(const Any& record) { return record ? record : Any::table(); }

// What was made of one file: the error names the file, whatever went wrong.
template <class Make>
auto made(const char* kind, const std::string& id, Make&& make) {
  // The result passes through unchanged. A failure in the font "main" reads: Font "main": and then
  // the reason.
  try {
    return make();
  } catch (const std::runtime_error& error) {
    throw std::runtime_error(fmt::format("{} \"{}\": {}", kind, id, error.what()));
  }
}

platform::ShaderRef compile(const std::string& path) {
  return std::make_shared<platform::Shader>(path, files::read(path));
}

platform::FontRef bitmapFont(const std::string& descriptor) {
  // The pages lie beside the descriptor: "fonts/big.fnt" gives "fonts/". Without a slash, rfind
  // answers npos, npos + 1 wraps to 0, and the folder is empty.
  const std::string folder = descriptor.substr(0, descriptor.rfind('/') + 1);
  return platform::Font::bitmap(files::read(descriptor),
                                [&](const std::string& page) { return platform::Pixels::read(folder + page); });
}

// A TrueType font is a table of its sizes; the other kinds have one.
bool isTrueType(const Any& entry) { return entry && !entry.object<Font>(); }

platform::Hinting hinting(const std::string& name) {
  if (name == "mono") return platform::Hinting::mono;
  if (name == "normal") return platform::Hinting::normal;
  if (name == "light") return platform::Hinting::light;
  if (name == "none") return platform::Hinting::none;
  // makeFont() calls this inside made(), so the message also names the font.
  throw std::runtime_error("\"hinting\" must be \"mono\", \"normal\", \"light\" or \"none\"");
}

}  // namespace

// --- loading

// Pushes what a collection holds under the id.
void Assets::pushFound(const char* collection, const Any& id) const {
  // Three values stay on the stack beneath the result, so callers hold a script::Balance. Reading
  // with a nil id is allowed in Lua and finds nil.
  script::push(this);
  lua_getfield(script::L, -1, "data");
  lua_getfield(script::L, -1, collection);
  id.push();
  lua_gettable(script::L, -2);
}
Any Assets::find(const char* collection, const Any& id) const {
  const script::Balance balance;
  pushFound(collection, id);
  return Any::at(-1);
}
template <class T>
T* Assets::findObject(const char* collection, const Any& id) const {
  const script::Balance balance;
  pushFound(collection, id);
  return script::at<T>(-1);
}

void Assets::clear_() {
  const Any self = Any::of(this), data = Any::table();
  for (const char* name : collections) data.set(name, Any::table());
  // The old tables are replaced, not emptied, so whoever still holds one keeps its contents.
  self.set("data", data);
  self.set("loaded", false);
  for (const char* name : {"frames_for", "texture_ids", "sounds", "sound_instances", "quads"})
    self.set(name, Any::table());
  // These places point into the "quads" table, so the two must be emptied together. Otherwise
  // known keys would lead to empty or wrong slots.
  quads_.clear();
}

void Assets::loadData_(Any data) {
  const Any merge = utils("merge");
  data.each([&](const Any& collection, const Any& entries) {
    const Any held = field("data")[collection];
    const std::string name = collection.as<std::string>("");
    // Settings for an id that is already there are merged into the old ones, so that a later batch
    // can change one value and keep the rest. In the other collections the later entry replaces
    // the earlier.
    const bool settings = name == "font_settings" || name == "bubble_settings";
    entries.each([&](const Any& id, const Any& value) {
      if (settings && held[id])
        merge.call(held[id], value, true);
      else
        held.set(id, value);
    });
  });
  // Only the new batch is passed on, so objects made from earlier batches stay as they are.
  parseData(data);
  Any::of(this).set("loaded", true);
}

void Assets::parseData_(Any data) {
  const Any textures = field("data")["texture"], shaders = field("data")["shaders"];
  const Any texture_ids = field("texture_ids"), sounds = field("sounds");
  orEmpty(data["texture_data"]).each([&](const Any& id, const Any& picture) {
    Texture* texture = wrap<Texture>(picture.need<PictureData>().get());
    textures.set(id, texture);
    // The way back from the object to its id, for getTextureID().
    texture_ids.set(texture, id);
  });
  // This needs the textures above, because frames take them from the store by id. They may also
  // come from an earlier batch.
  keepFrames(orEmpty(data["frame_ids"]));
  keepFonts(data);
  orEmpty(data["sound_data"]).each([&](const Any& id, const Any& sound) {
    using Samples = std::shared_ptr<const platform::SoundData>;
    // The samples were decoded by the loader, and here they only get a source around them.
    sounds.set(id, wrap<Sound>(platform::Source::fromSound(sound.need<FileData>().get<Samples>())));
  });
  orEmpty(data["shader_paths"]).each([&](const Any& id, const Any& path) {
    // Compiled while loading, so a faulty shader shows up now and not at its first use.
    shaders.set(id, wrap<Shader>(compile(path.as<std::string>(""))));
  });
}

// Builds both directions. A set "walk" with the ids "walk_1" and "walk_2" gives a list of two
// textures, and frames_for["walk_2"] becomes {"walk", 2}. An id used in several sets keeps the
// place visited last.
void Assets::keepFrames(const Any& frame_ids) {
  const Any textures = field("data")["texture"], sets = field("data")["frames"], frames_for = field("frames_for");
  frame_ids.each([&](const Any& set, const Any& ids) {
    const Any frames = Any::table();
    ids.each([&](const Any& number, const Any& id) {
      frames.set(number, textures[id]);
      const Any place = Any::table();
      place.set(1, set);
      place.set(2, number);
      frames_for.set(id, place);
    });
    sets.set(set, frames);
  });
}

void Assets::saveData_() {
  const Any snapshot = Any::table();
  // Copied, so that changes made to the live tables afterwards don't reach the snapshot.
  for (const char* name : saved) snapshot.set(name, deepCopy(field(name)));
  Any::of(this).set("saved_data", snapshot);
}

bool Assets::restoreData_() {
  const Any snapshot = field("saved_data");
  // Nothing was saved, so the present assets stay untouched and the caller learns of it.
  if (!snapshot) return false;
  clear();
  // Copied once more, so that the same snapshot can be restored again later.
  for (const char* name : saved) Any::of(this).set(name, deepCopy(snapshot[name]));
  Any::of(this).set("loaded", true);

  // Sounds and textures are the same ones, with what a mod set on them.
  const Any pictures = field("data")["texture_data"];
  field("sounds").each([](const Any&, const Any& sound) { sound.need<Sound>().forgetSettings(); });
  field("data")["texture"].each([&](const Any& id, const Any& texture) {
    // Each texture gets its loaded picture back along with its first settings.
    texture.need<Texture>().forgetSettings(pictures[id].need<PictureData>().get());
  });
  return true;
}

// --- pictures

Texture* Assets::getTexture_(Any id) { return findObject<Texture>("texture", id); }
PictureData* Assets::getTextureData_(Any id) { return findObject<PictureData>("texture_data", id); }
// Anything that isn't a table counts as an id already and comes back unchanged.
Any Assets::getTextureID_(Any texture) { return texture.isTable() ? field("texture_ids")[texture] : texture; }
Any Assets::getFrames_(Any id) { return find("frames", id); }
Any Assets::getFrameIds_(Any id) { return find("frame_ids", id); }

std::tuple<Any, Any> Assets::getFramesFor_(Any id) {
  // An absent id is caught first. An id that belongs to no set gives two empty values as well.
  const Any place = id.absent() ? Any() : field("frames_for")[id];
  if (!place) return {};
  return {place[1], place[2]};
}

Any Assets::getFramesOrTexture_(Any id) {
  Texture* texture = getTexture(id);
  // A texture wins over a set of frames with the same id and comes as a list of one, so callers
  // can treat both alike.
  if (!texture) return getFrames(id);
  const Any list = Any::table();
  list.append(texture);
  return list;
}

Quad* Assets::getQuad_(double x, double y, double w, double h, double sw, double sh) {
  const script::Balance balance;
  // One quad for each set of six numbers, shared by all who ask for it: a change to it shows
  // everywhere. quads_ knows only the place, while the script table "quads" holds the object and
  // keeps it from being collected.
  script::push(this);
  lua_getfield(script::L, -1, "quads");
  // The count is taken before the insertion, so the first quad gets place 1 and the next 2. For
  // known numbers emplace changes nothing and gives the old place.
  const auto [place, fresh] = quads_.emplace(std::array{x, y, w, h, sw, sh}, lua_Integer(quads_.size()) + 1);
  lua_geti(script::L, -1, place->second);
  if (Quad* known = script::at<Quad>(-1)) return known;
  Quad* quad = script::make<Quad>();
  quad->part = {x, y, w, h};
  quad->texture_width = sw;
  quad->texture_height = sh;
  script::push(quad);
  // From the top of the stack lie the new quad, the empty slot that was read, and the "quads"
  // table, hence -3.
  lua_seti(script::L, -3, place->second);
  return quad;
}

// --- fonts

void Assets::keepFonts(const Any& data) {
  const Any fonts = field("data")["fonts"];
  const Any settings = orEmpty(data["font_settings"]);
  const auto scalesByDefault = [&](const Any& id) {  // the store sees it only if this record is its own
    if (!settings[id]) settings.set(id, Any::table());
    // Only an absent value is filled in, so an explicit false stands.
    if (settings[id]["autoScale"].absent()) settings[id].set("autoScale", true);
  };
  orEmpty(data["font_data"]).each([&](const Any& id, const Any&) {
    // A TrueType font starts as a table with just its usual size. getFont() adds a font for each
    // size asked for.
    const Any sizes = Any::table();
    sizes.set("default", orEmpty(settings[id]).get("defaultSize", default_font_size));
    fonts.set(id, sizes);
  });
  const Any bitmap_fonts = orEmpty(data["font_bmfont_data"]), image_fonts = orEmpty(data["font_image_data"]);
  bitmap_fonts.each([&](const Any& id, const Any& path) {
    scalesByDefault(id);
    const std::string file = path.as<std::string>("");
    fonts.set(id, wrap<Font>(made("Font", file, [&] { return bitmapFont(file); })));
  });
  // A second pass, since a font may fall back on one that comes later in the same batch. All of
  // them must exist first.
  bitmap_fonts.each([&](const Any& id, const Any&) { keepFallbacks(settings[id], id.as<std::string>(""), false); });
  image_fonts.each([&](const Any& id, const Any& picture) {
    scalesByDefault(id);
    // The characters that the picture shows. The same setting tells keepFallbacks() that a font is
    // an image font.
    const std::string glyphs = settings[id].get<std::string>("glyphs", "");
    fonts.set(id, wrap<Font>(made("Font", id.as<std::string>(""),
                                  [&] { return platform::Font::image(*picture.need<PictureData>().get(), glyphs); })));
  });
  image_fonts.each([&](const Any& id, const Any&) { keepFallbacks(settings[id], id.as<std::string>(""), true); });
}

// Of a bitmap or image font: fonts of the same kind that have what it lacks.
void Assets::keepFallbacks(const Any& settings, const std::string& id, bool image_font) {
  if (!settings["fallbacks"]) return;
  std::vector<platform::FontRef> fallbacks;
  settings["fallbacks"].each([&](const Any&, const Any& fallback) {
    const Any other = fallback["font"];
    const Any entry = find("fonts", other);
    // Both kinds are plain Font objects by now, so the "glyphs" setting has to tell them apart.
    const bool has_glyphs = !orEmpty(find("font_settings", other))["glyphs"].absent();
    if (isTrueType(entry) || has_glyphs != image_font) {
      throw std::runtime_error(
          fmt::format(fmt::runtime(image_font ? "Attempt to use TTF or BMFont fallback on image font: {}"
                                              : "Attempt to use TTF or image fallback on BMFont font: {}"),
                      id));
    }
    // A fallback that passed the check but has no font is left out.
    if (entry) fallbacks.push_back(entry.need<Font>().get());
  });
  find("fonts", id).need<Font>().get()->setFallbacks(fallbacks);
}

Font* Assets::getFont_(Any id, std::optional<double> size) {
  const Any sizes = find("fonts", id);
  // Bitmap and image fonts have one size, so the size asked for plays no part here.
  if (!isTrueType(sizes)) return sizes.object<Font>();
  const double usual = sizes.get("default", default_font_size);
  // With autoScale the font is always made at its usual size, and getFontScale() gives the factor
  // for drawing. With a defaultSize of 12 and a wish for 24, the font has size 12 and the factor
  // is 2.
  const double wanted = getFontData(id)["autoScale"] ? usual : size.value_or(usual);
  if (Font* font = sizes[wanted].object<Font>()) return font;
  return makeFont(id.as<std::string>(""), wanted, sizes);
}

Font* Assets::makeFont(const std::string& id, double size, const Any& sizes) {
  using Contents = std::shared_ptr<const std::string>;
  // Fallbacks lead back here through getFont(). Two fonts that name each other with a growing
  // ratio would ask for ever new sizes, and this limit ends that with a message.
  const script::Level level("fonts that fall back on each other without end");
  const Any settings = getFontData(id);
  Font* font = wrap<Font>(made("Font", id, [&] {
    return platform::Font::trueType(find("font_data", id).need<FileData>().get<Contents>(), size,
                                    hinting(settings.get<std::string>("hinting", "mono")));
  }));
  // Stored before its fallbacks are looked up, so a circle that comes back to the same size finds
  // this font instead of making it again.
  sizes.set(size, font);
  std::vector<platform::FontRef> fallbacks;
  orEmpty(settings["fallbacks"]).each([&](const Any&, const Any& fallback) {
    const Any other = find("fonts", fallback["font"]);
    if (!isTrueType(other)) {
      // Taken out again, or the next request would find a font without its fallbacks and hide the
      // error.
      sizes.set(size, nullptr);
      throw std::runtime_error("Attempt to use image or BMFont fallback on TTF font: " + id);
    }
    // Keeps the proportion of the two fonts at every size. A fallback size of 24 beside a default
    // of 12 gives 2, so a font made at 16 asks for its fallback at 32. Without a "size", the
    // fallback's own default counts.
    const double ratio =
        fallback.get("size", other.get("default", default_font_size)) / sizes.get("default", default_font_size);
    if (Font* found = getFont(fallback["font"], size * ratio)) fallbacks.push_back(found->get());
  });
  font->get()->setFallbacks(fallbacks);
  return font;
}

Any Assets::getFontData_(Any id) { return orEmpty(find("font_settings", id)); }

double Assets::getFontScale_(Any id, std::optional<double> size) {
  const Any settings = getFontData(id);
  // Without autoScale the font was made at the wanted size, so it is drawn as it is.
  return settings["autoScale"] ? size.value_or(1) / settings.get<double>("defaultSize", 1) : 1;
}

// --- files by path

Texture* Assets::readTexture_(std::string path) {
  // The file is read at each call and nothing is kept under an id, so a caller who needs it again
  // should hold on to the result.
  return wrap<Texture>(std::make_shared<const platform::Pixels>(platform::Pixels::read(path)));
}
Sound* Assets::readSound_(std::string path) {
  return wrap<Sound>(platform::Source::fromSound(platform::decodeSound(files::read(path))));
}

// --- files by id

Any Assets::getBubbleData_(Any id) { return orEmpty(find("bubble_settings", id)); }
Any Assets::getMusicPath_(Any id) { return find("music", id); }
Any Assets::getVideoPath_(Any id) { return find("videos", id); }

VideoStream* Assets::newVideo_(std::string id, bool load_audio) {
  const Any path = getVideoPath(id);
  if (!path) script::fail("No video found: " + id);
  // Each call opens a stream of its own.
  return wrap<VideoStream>(std::make_shared<platform::Video>(path.as<std::string>(""), load_audio));
}

Shader* Assets::getShader_(Any id) { return findObject<Shader>("shaders", id); }

Shader* Assets::newShader_(std::string id) {
  const Any path = find("shader_paths", id);
  if (!path) script::fail("No shader found: " + id);
  // Compiled anew, so the caller gets a separate object and not the one that getShader() shares.
  return wrap<Shader>(compile(path.as<std::string>("")));
}

// --- sounds

Sound* Assets::getSound_(Any id) { return id.absent() ? nullptr : field("sounds")[id].object<Sound>(); }

Sound* Assets::newSound_(std::string id) {
  Sound* sound = getSound(id);
  if (!sound) script::fail("No sound found: " + id);
  // A copy for the caller alone, so settings made on it leave the shared sound as it was.
  return sound->clone();
}

Sound* Assets::startSound_(Any id) {
  Sound* sound = getSound(id);
  if (sound) {
    // This plays the shared sound itself, so a second call starts it over. playSound() makes
    // copies, which can overlap.
    sound->stop();
    sound->play();
  }
  return sound;
}

// Louder than recorded: as many instances as it takes.
Sound* Assets::playSound_(Any id, std::optional<double> volume, std::optional<double> pitch) {
  Sound* sound = getSound(id);
  // Only an id given as text is worth a warning. Without a sound the answer is empty, not an
  // error.
  if (!sound && id.isText())
    warnOfName("There is no sound \"" + *id.as<std::string>() + "\"", *id.as<std::string>(), field("sounds"));
  if (!sound) return nullptr;
  const Any all = field("sound_instances");
  if (!all[id]) all.set(id, Any::table());
  const Any instances = all[id];
  Sound* last = nullptr;
  const auto start = [&](std::optional<double> share) {
    last = &script::answered(sound->clone(), "clone");
    // Without a volume or pitch, the copy keeps what it took from the shared sound.
    if (share) last->setVolume(*share);
    if (pitch) last->setPitch(*pitch);
    last->play();
    instances.append(last);
  };
  constexpr double loudest = 16;
  // Volume 2.5 starts three instances at 1, 1 and 0.5. The limit of 16 means 16 instances at most.
  // A volume of 1 or less, or none, needs just one.
  double left = std::min(volume.value_or(1), loudest);
  if (left <= 1)
    start(volume);
  else
    for (; left > 0; --left) start(std::min<double>(left, 1));
  // Only the last instance is handed out, which for 2.5 is the one at 0.5. stopSound() reaches
  // them all.
  return last;
}

void Assets::stopSound_(Any id, bool actually_stop) {
  const Any instances = id.absent() ? Any() : field("sound_instances")[id];
  if (!instances) return;
  instances.each([&](const Any&, const Any& instance) {
    Sound& sound = instance.need<Sound>();
    if (actually_stop) return sound.stop();
    // Without a real stop the sound runs on in silence. With looping off it comes to its end, and
    // update() then removes it.
    sound.setVolume(0);
    sound.setLooping(false);
  });
  // The instances are stopped, so the list starts afresh. In the silent case they stay listed
  // until they end.
  if (actually_stop) field("sound_instances").set(id, Any::table());
}

Sound* Assets::stopAndPlaySound_(Any id, std::optional<double> volume, std::optional<double> pitch,
                                 bool actually_stop) {
  // Reaches only instances started through playSound(); those from newSound() aren't in the list.
  stopSound(id, actually_stop);
  return playSound(id, volume, pitch);
}

void Assets::update_() {
  Texture::unloadIdle(DT);
  field("sound_instances").each([](const Any&, const Any& instances) {
    // Moves the playing instances to the front in their order. If the second of four has ended,
    // the third goes to place 2, the fourth to 3, and place 4 is cleared.
    lua_Integer kept = 0;
    const lua_Integer count = instances.size();
    for (lua_Integer i = 1; i <= count; ++i) {
      const Any instance = instances[i];
      Sound* sound = instance.object<Sound>();
      const bool playing = sound && sound->isPlaying();
      // The count rises only for a playing sound, and nothing is written while no gap has
      // appeared.
      if (playing && ++kept != i) instances.set(kept, instance);
    }
    // Cleared from the end backwards, so the list never has a hole and its size stays reliable.
    for (lua_Integer i = count; i > kept; --i) instances.set(i, nullptr);
  });
}

SCRIPT_CLASS(Assets) {}
