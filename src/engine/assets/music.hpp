// Music plays through handlers. Each streams at most one track and owns its volume, pitch, looping and fade; whoever
// wants music makes one and keeps it:
//
//   music = newMusic("town");  // a script writes Music("town")
//   music->fade(0, 1);
//
// The global Music keeps them all going, and forgets them when a mod is left.
#pragma once

#include "engine/assets/media.hpp"
#include "script/answered.hpp"

class MusicHandler : public Resource {
  SCRIPT_MEMBERS(MusicHandler)

 public:
  FIELD(double, volume) = 1;
  FIELD(double, pitch) = 1;
  FIELD(bool, looping) = true;
  FIELD(bool, started) = false;
  FIELD(bool, removed) = false;
  bool hushed = false;  // a fade of the screen took it along: until the picture comes back, or somebody plays something
  // seconds for each unit of volume; 0: no fade runs
  FIELD(double, target_volume) = 0;
  FIELD(double, fade_speed) = 0;
  FIELD(script::Value, fade_callback){this};
  FIELD(std::optional<std::string>, current);  // the track's id, or the path of one that was played by path
  FIELD(script::Ref<Sound>, source){this};

  METHOD(init) void init_();
  METHOD(fade) void fade_(Number to = {}, Number speed = {}, Any callback = {});  // to silence, in 1/3 s
  METHOD(getVolume) double getVolume_();  // as it is heard: with the factors for all music and for this track
  METHOD(getPitch) double getPitch_();
  METHOD(setVolume) void setVolume_(double volume);
  METHOD(setPitch) void setPitch_(double pitch);
  METHOD(setLooping) void setLooping_(bool looping);

  METHOD(play) void play_(std::optional<std::string> music = {}, Number volume = {}, Number pitch = {});
  METHOD(playFile)
  void playFile_(std::optional<std::string> path = {}, Number volume = {}, Number pitch = {},
                 std::optional<std::string> name = {});
  METHOD(seek) void seek_(double seconds) { source->seek(seconds); }
  METHOD(tell) double tell_() { return source->tell(); }
  METHOD(stop) void stop_();
  METHOD(pause) void pause_();
  METHOD(resume) void resume_();
  METHOD(isPlaying) bool isPlaying_() { return source && source->isPlaying(); }
  METHOD(canResume) bool canResume_() { return source && !source->isPlaying(); }
  METHOD(remove) void remove_();

  void endFade();                   // where it was going, or, if that is silence, where it began
  METHOD(advance) void advance_();  // each tick: the fade, and what changed of the factors

 private:
  double volume_before_fade_ = 1;

  bool fallsSilent() const { return fade_speed != 0 && target_volume == 0; }
  void startTrack(const std::string& path, const std::string& name, Number pitch);
  void apply();
};

// Every handler that lives, in the order in which they were made. Music.lib holds what all of them can do.
class Music : public script::Instance {
  SCRIPT_MEMBERS(Music)

 public:
  static constexpr bool service = true;
  List<MusicHandler> handlers{this};

  METHOD(update) void update_();
  METHOD(stop) void stop_();  // silences them, and they can play again
  METHOD(clear) void clear_();
  METHOD(getAll) Any getAll_() { return Any::of(handlers); }
  METHOD(getPlaying) std::vector<MusicHandler*> getPlaying_();
};
SERVICE(Music)

// A handler as Music.new makes it now, with what mods hooked onto that.
template <class... A>
MusicHandler* newMusic(const A&... arguments) {
  return &script::answered(script::Any::global("Music")["new"].call<MusicHandler*>(arguments...), "Music.new");
}
