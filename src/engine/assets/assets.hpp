// Everything that was loaded from the asset folders, by id: the path below the folder of its kind, without extension.
// A later load of the same id replaces the earlier one, and the engine's own come back when a mod is left.
//
//   Texture* heart = Assets->getTexture("player/heart");  // null if there is none
#pragma once

#include <array>
#include <map>

#include "engine/assets/media.hpp"

class Assets : public script::Instance {
  SCRIPT_MEMBERS(Assets)

 public:
  static constexpr bool service = true;

  // `data` is what the loader thread answered: collections of assets by id.
  METHOD(clear) void clear_();
  METHOD(loadData) void loadData_(Any data);
  METHOD(parseData) void parseData_(Any data);
  METHOD(saveData) void saveData_();
  METHOD(restoreData) bool restoreData_();
  METHOD(update) void update_();

  METHOD(getTexture) Texture* getTexture_(Any id);
  METHOD(getTextureData) PictureData* getTextureData_(Any id);
  METHOD(getTextureID) Any getTextureID_(Any texture);  // a text stays itself
  METHOD(getFrames) Any getFrames_(Any id);             // textures by their number, which may start at 0
  METHOD(getFrameIds) Any getFrameIds_(Any id);
  METHOD(getFramesFor) std::tuple<Any, Any> getFramesFor_(Any id);  // the animation that the sprite is in, and where
  METHOD(getFramesOrTexture) Any getFramesOrTexture_(Any id);
  METHOD(getQuad) Quad* getQuad_(double x, double y, double w, double h, double sw, double sh);

  METHOD(getFont) Font* getFont_(Any id, std::optional<double> size = {});
  METHOD(getFontData) Any getFontData_(Any id);
  METHOD(getFontScale) double getFontScale_(Any id, std::optional<double> size = {});

  // Files that show or sound before anything is loaded, by path; nobody keeps them.
  METHOD(readTexture) Texture* readTexture_(std::string path);
  METHOD(readSound) Sound* readSound_(std::string path);

  METHOD(getBubbleData) Any getBubbleData_(Any id);
  METHOD(getMusicPath) Any getMusicPath_(Any id);
  METHOD(getVideoPath) Any getVideoPath_(Any id);
  METHOD(newVideo) VideoStream* newVideo_(std::string id, bool load_audio = false);
  METHOD(getShader) Shader* getShader_(Any id);
  METHOD(newShader) Shader* newShader_(std::string id);

  METHOD(getSound) Sound* getSound_(Any id);
  METHOD(newSound) Sound* newSound_(std::string id);
  METHOD(startSound) Sound* startSound_(Any id);
  METHOD(playSound) Sound* playSound_(Any id, std::optional<double> volume = {}, std::optional<double> pitch = {});
  METHOD(stopSound) void stopSound_(Any id, bool actually_stop = false);
  METHOD(stopAndPlaySound)
  Sound* stopAndPlaySound_(Any id, std::optional<double> volume = {}, std::optional<double> pitch = {},
                           bool actually_stop = false);

 private:
  Any field(const char* name) const { return Any::of(this)[name]; }
  void pushFound(const char* collection, const Any& id) const;
  Any find(const char* collection, const Any& id) const;
  template <class T>
  T* findObject(const char* collection, const Any& id) const;
  void keepFrames(const Any& frame_ids);
  void keepFonts(const Any& data);
  void keepFallbacks(const Any& settings, const std::string& id, bool image_font);
  Font* makeFont(const std::string& id, double size, const Any& sizes);

  std::map<std::array<double, 6>, lua_Integer> quads_;  // their places in the list `quads`
};
SERVICE(Assets)
