// What the machine made of files, as scripts hold it: pictures, fonts, sounds, shaders, videos.
//
// All of them are shared: a deep copy of what refers to one refers to the same one. Native code reaches what the
// machine knows through get().
#pragma once

#include <any>
#include <memory>
#include <string>

#include "platform/audio.hpp"
#include "platform/font.hpp"
#include "platform/image.hpp"
#include "platform/shader.hpp"
#include "platform/video.hpp"
#include "script/script.hpp"

class Resource : public script::Instance {
  SCRIPT_MEMBERS(Resource)

 public:
  METHOD(canDeepCopy) bool canDeepCopy_() { return false; }
};

template <>
std::string script::wordFor<Resource>();

// Wraps what the machine made: wrap<Texture>(canvas).
template <class T, class Made>
T* wrap(Made made) {
  T* resource = script::make<T>();
  resource->set(std::move(made));
  return resource;
}

// A picture that can be drawn: an image, or a canvas. An image goes to the graphics device when it is needed, and
// leaves it when it hasn't been for a while: else the device would fill with all that a long game has ever shown.
class Texture : public Resource {
  SCRIPT_MEMBERS(Texture)

 public:
  void set(platform::TextureRef texture) { texture_ = std::move(texture); }
  void set(std::shared_ptr<const platform::Pixels> pixels);
  const platform::TextureRef& get();
  static void unloadIdle(double seconds_passed);
  void forgetSettings(const std::shared_ptr<const platform::Pixels>& pixels);  // it is made of those

  METHOD(getWidth) int getWidth_();
  METHOD(getHeight) int getHeight_();
  METHOD(getDimensions) std::tuple<int, int> getDimensions_() { return {getWidth_(), getHeight_()}; }
  METHOD(setFilter) void setFilter_(std::string filter);                            // "nearest" or "linear"
  METHOD(setWrap) void setWrap_(std::string x, std::optional<std::string> y = {});  // "clamp", "repeat" or "mirror"

 private:
  struct Loadable;
  const platform::TextureRef& keepLoaded();  // for settings, which only the device knows

  static std::vector<std::weak_ptr<Loadable>> loaded_;
  platform::TextureRef texture_;  // either of the two
  std::shared_ptr<Loadable> loadable_;
};

// A decoded picture.
class PictureData : public Resource {
  SCRIPT_MEMBERS(PictureData)

 public:
  void set(std::shared_ptr<const platform::Pixels> pixels) { pixels_ = std::move(pixels); }
  const std::shared_ptr<const platform::Pixels>& get() { return pixels_; }

  METHOD(getWidth) int getWidth_() { return pixels_->width(); }
  METHOD(getHeight) int getHeight_() { return pixels_->height(); }
  METHOD(getPixel) std::tuple<double, double, double, double> getPixel_(int x, int y);  // from 0; transparent outside

 private:
  std::shared_ptr<const platform::Pixels> pixels_ = std::make_shared<platform::Pixels>();
};

// Anything else that was read or decoded, kept for the engine: a font's file, a sound's samples.
class FileData : public Resource {
 public:
  void set(std::any content) { content_ = std::move(content); }
  template <class T>
  T get() const {
    const T* held = std::any_cast<T>(&content_);
    if (!held) script::fail("this data is of another kind");
    return *held;
  }

 private:
  std::any content_;
};

// A rectangle of a texture that is so large.
class Quad : public Resource {
  SCRIPT_MEMBERS(Quad)

 public:
  platform::Rect part;
  double texture_width = 0, texture_height = 0;

  METHOD(getViewport) std::tuple<double, double, double, double> getViewport_() {
    return {part.x, part.y, part.width, part.height};
  }
};

class Font : public Resource {
  SCRIPT_MEMBERS(Font)

 public:
  void set(platform::FontRef font) { font_ = std::move(font); }
  const platform::FontRef& get();

  METHOD(getWidth) double getWidth_(std::string text) { return get()->width(text); }
  METHOD(getHeight) double getHeight_() { return get()->height(); }
  METHOD(getWrap) std::tuple<double, std::vector<std::string>> getWrap_(std::string text, double limit);

 private:
  platform::FontRef font_;
};

// Something that plays: a sound, or music that is read while it plays.
class Sound : public Resource {
  SCRIPT_MEMBERS(Sound)

 public:
  void set(std::shared_ptr<platform::Source> source) { source_ = std::move(source); }
  platform::Source& get();
  void forgetSettings();

  METHOD(clone) Sound* clone_() { return wrap<Sound>(get().copy()); }  // silent, with the same settings
  METHOD(play) bool play_() { return get().play(); }
  METHOD(pause) void pause_() { get().pause(); }
  METHOD(stop) void stop_() { get().stop(); }
  METHOD(isPlaying) bool isPlaying_() { return get().playing(); }
  METHOD(setVolume) void setVolume_(double volume) { get().setVolume(volume); }
  METHOD(getVolume) double getVolume_() { return get().volume(); }
  METHOD(setPitch) void setPitch_(double pitch) { get().setPitch(pitch); }
  METHOD(getPitch) double getPitch_() { return get().pitch(); }
  METHOD(setLooping) void setLooping_(bool looping) { get().setLooping(looping); }
  METHOD(isLooping) bool isLooping_() { return get().looping(); }
  METHOD(seek) void seek_(double seconds) { get().seek(seconds); }
  METHOD(tell) double tell_() { return get().tell(); }
  METHOD(getDuration) double getDuration_() { return get().seconds(); }

 private:
  std::shared_ptr<platform::Source> source_;
};

class Shader : public Resource {
  SCRIPT_MEMBERS(Shader)

 public:
  void set(platform::ShaderRef shader) { shader_ = std::move(shader); }
  const platform::ShaderRef& get();

  // (input, numbers), (input, list of numbers or of lists), (input, texture)
  METHOD(send) void send_(std::string input, script::Rest values);
  METHOD(hasInput) bool hasInput_(std::string input) { return get()->has(input); }

 private:
  platform::ShaderRef shader_;
};

class VideoStream : public Resource {
  SCRIPT_MEMBERS(VideoStream)

 public:
  void set(std::shared_ptr<platform::Video> video) { video_ = std::move(video); }
  platform::Video& get();
  const platform::TextureRef& picture() { return get().texture(); }  // the one that is due

  METHOD(play) void play_() { get().play(); }
  METHOD(pause) void pause_() { get().pause(); }
  METHOD(rewind) void rewind_() { get().rewind(); }
  METHOD(isPlaying) bool isPlaying_() { return get().playing(); }
  METHOD(seek) void seek_(double seconds) { get().seek(seconds); }
  METHOD(tell) double tell_() { return get().tell(); }
  METHOD(getWidth) int getWidth_() { return get().width(); }
  METHOD(getHeight) int getHeight_() { return get().height(); }
  METHOD(getSound) Sound* getSound_();  // nil without one

 private:
  std::shared_ptr<platform::Video> video_;
};
