/*
 * Gives access to what the resources hold, and raises a script error through made() where one is
 * empty. Most of the code manages images on the graphics device: a Texture made of pixels uploads
 * them at the first get(), and unloadIdle(), which needs calling regularly, drops images that no
 * get() has asked for lately. The pixels stay in memory, so the next get() can upload them again.
 * Setting a filter or wrap ends this for a texture and fixes its image on the device.
 */
#include "engine/assets/media.hpp"

#include <utility>

#include "engine/core/names.hpp"

namespace {

template <class T>
T& made(const std::shared_ptr<T>& held, const char* kind) {
  if (!held) script::fail(std::string("this ") + kind + " is empty: get one from Assets");
  return *held;
}

// Flattens nested lists in order: {1, {2, true}} gives 1, 2, 1.
void collectNumbers(const script::Any& value, std::vector<float>& numbers) {
  if (value.isTable()) {
    const script::Level level("a list that holds itself");
    for (lua_Integer i = 1; i <= value.size(); ++i) collectNumbers(value[i], numbers);
  } else if (value.isNumber())
    numbers.push_back(*value.as<float>());
  else if (value == script::Any::of(true) || value == script::Any::of(false))
    numbers.push_back(bool(value));
  else
    script::fail("a shader takes numbers, lists of numbers and textures, not " + value.kind());
}

}  // namespace

// The texture owns it and loaded_ knows it only weakly, so a texture that is gone leaves just an
// expired entry for the next look to remove.
struct Texture::Loadable {
  std::shared_ptr<const platform::Pixels> pixels;
  platform::TextureRef image;  // while the device has it
  bool needed = false;         // since the last look
};

std::vector<std::weak_ptr<Texture::Loadable>> Texture::loaded_;

void Texture::set(std::shared_ptr<const platform::Pixels> pixels) {
  loadable_ = std::make_shared<Loadable>();
  loadable_->pixels = std::move(pixels);
}

// Whoever needs the image for longer must copy the reference: the copy raises the use count, which
// keeps unloadIdle() from dropping it.
const platform::TextureRef& Texture::get() {
  if (!loadable_) {
    made(texture_, "texture");
    return texture_;
  }
  if (!loadable_->image) {
    loadable_->image = std::make_shared<platform::Image>(*loadable_->pixels);
    // Entered only on upload and erased when the image is dropped, so a loadable isn't listed
    // twice.
    loaded_.push_back(loadable_);
  }
  loadable_->needed = true;
  return loadable_->image;
}

const platform::TextureRef& Texture::keepLoaded() {
  // The image must be taken before loadable_ goes. Without a loadable, unloadIdle() no longer
  // finds the texture; a fresh upload would lose the settings.
  texture_ = get();
  loadable_.reset();
  return texture_;
}

// An image survives the first look after its last use, which only clears the mark, and goes at the
// second: some 10 to 20 seconds later.
void Texture::unloadIdle(double seconds_passed) {
  constexpr double between_looks = 10;
  static double waited = 0;
  waited += seconds_passed;
  if (waited < between_looks) return;
  waited = 0;
  std::erase_if(loaded_, [](const std::weak_ptr<Loadable>& known) {
    const std::shared_ptr<Loadable> loadable = known.lock();
    if (!loadable) return true;
    const bool held_elsewhere = loadable->image.use_count() > 1;  // as by a shader
    // The exchange stands first so that the mark is cleared even when someone else holds the
    // image.
    if (std::exchange(loadable->needed, false) || held_elsewhere) return false;
    loadable->image.reset();
    return true;
  });
}

// Does something only after keepLoaded(), which gave up the pixels; hence the caller passes them
// in. The next get() uploads a new image without the old settings.
void Texture::forgetSettings(const std::shared_ptr<const platform::Pixels>& pixels) {
  if (loadable_) return;
  set(pixels);
  texture_.reset();
}

// Asks the pixels where it can, so that measuring neither uploads the image nor marks it as
// needed.
int Texture::getWidth_() { return loadable_ ? loadable_->pixels->width() : get()->width(); }
int Texture::getHeight_() { return loadable_ ? loadable_->pixels->height() : get()->height(); }

void Texture::setFilter_(std::string filter) {
  static const Names<platform::Filter> filters = {{"linear", platform::Filter::linear},
                                                  {"nearest", platform::Filter::nearest}};
  keepLoaded()->setFilter(named(filters, filter));
}

void Texture::setWrap_(std::string x, std::optional<std::string> y) {
  static const Names<platform::Wrap> wraps = {
      {"clamp", platform::Wrap::clamp}, {"mirror", platform::Wrap::mirror}, {"repeat", platform::Wrap::repeat}};
  keepLoaded()->setWrap(named(wraps, x), named(wraps, y.value_or(x)));
}

std::tuple<double, double, double, double> PictureData::getPixel_(int x, int y) {
  if (x < 0 || y < 0 || x >= pixels_->width() || y >= pixels_->height()) return {0, 0, 0, 0};
  const platform::Color color = pixels_->get(x, y);
  return {color.r, color.g, color.b, color.a};
}

const platform::FontRef& Font::get() {
  made(font_, "font");
  return font_;
}

std::tuple<double, std::vector<std::string>> Font::getWrap_(std::string text, double limit) {
  // get() also makes sure that font_ isn't null for the loop below.
  const std::vector<std::string> lines = get()->wrap(text, limit);
  double width = 0;
  for (const std::string& line : lines) width = std::max(width, font_->width(line));
  return {width, lines};
}

platform::Source& Sound::get() { return made(source_, "sound"); }

void Sound::forgetSettings() {
  get().setVolume(1);
  get().setPitch(1);
  get().setLooping(false);
}

const platform::ShaderRef& Shader::get() {
  made(shader_, "shader");
  return shader_;
}

void Shader::send_(std::string input, script::Rest values) {
  // Only the first value is tested: after a texture, further values are ignored.
  if (Texture* texture = values.first().object<Texture>()) return get()->send(input, texture->get());
  std::vector<float> numbers;
  for (const script::Any& value : values) collectNumbers(value, numbers);
  get()->send(input, numbers);
}

platform::Video& VideoStream::get() { return made(video_, "video"); }

// Each call makes a new script object around the sound that the video hands out.
Sound* VideoStream::getSound_() {
  const auto sound = get().sound();
  return sound ? wrap<Sound>(sound) : nullptr;
}

template <>
std::string script::wordFor<Resource>() {
  return "a picture (of Assets.getTexture)";
}

SCRIPT_CLASS(Resource) {}
SCRIPT_CLASS(Texture, Resource) {}
SCRIPT_CLASS(PictureData, Resource) {}
SCRIPT_CLASS(FileData, Resource) {}
SCRIPT_CLASS(Quad, Resource) {}
SCRIPT_CLASS(Font, Resource) {}
SCRIPT_CLASS(Sound, Resource) {}
SCRIPT_CLASS(Shader, Resource) {}
SCRIPT_CLASS(VideoStream, Resource) {}
