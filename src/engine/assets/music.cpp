/*
 * Plays music through handlers, each with at most one source, and fades them as Music::update_()
 * advances them. A handler keeps the volume and pitch that were asked for; apply() multiplies them
 * with the general and the track's own factors and passes the result to the source. play_() turns
 * an id into a path, playFile_() decides between going on and starting anew, and startTrack()
 * replaces the source. Stopping or pausing keeps the source for later, while removing drops it and
 * makes playFile_() do nothing until init_() runs again.
 */
#include "engine/assets/music.hpp"

#include "engine/assets/assets.hpp"
#include "engine/core/constants.hpp"
#include "engine/core/report.hpp"
#include "engine/core/state.hpp"
#include "utils/maths.hpp"

namespace {

// What a mod, or the engine, wants for a single track.
double factor(const char* table, const std::optional<std::string>& track) {
  // Without a track or an entry for it the factor is 1, which changes nothing.
  return track ? script::Any::global(table).get<double>(*track, 1) : 1;
}

}  // namespace

void MusicHandler::init_() {
  if (source) source->stop();  // nobody could afterwards
  source = nullptr;
  current.reset();
  volume = pitch = 1;
  target_volume = fade_speed = 0;
  fade_callback = nullptr;
  looping = true;
  started = removed = false;
}

void MusicHandler::fade_(Number to, Number speed, Any callback) {
  // During a fade to silence the volume is already on its way down, so the one remembered before
  // it is kept.
  if (!fallsSilent()) volume_before_fade_ = volume;
  target_volume = to.value_or(0);
  fade_speed = speed.value_or(10.0 / 30);
  fade_callback = callback;
}

// What is heard next isn't to be as quiet as a fade that was cut short.
void MusicHandler::endFade() {
  // A fade from 0.8 to silence that is cut at 0.3 goes back to 0.8; one from 0.2 to 1 jumps to 1.
  // The callback of a fade that was cut isn't called.
  if (fade_speed != 0) volume = fallsSilent() ? volume_before_fade_ : target_volume;
  fade_speed = 0;
  hushed = false;
}

double MusicHandler::getVolume_() { return volume * MUSIC_VOLUME * factor("MUSIC_VOLUMES", current); }
double MusicHandler::getPitch_() { return pitch * factor("MUSIC_PITCHES", current); }

// advance_() calls this on each update, so a change of the factors reaches the source without a
// setter. Equal values aren't set again.
void MusicHandler::apply() {
  if (!source) return;
  const double heard = getVolume(), speed = getPitch();
  if (source->getVolume() != heard) source->setVolume(heard);
  if (source->getPitch() != speed) source->setPitch(speed);
}

void MusicHandler::setVolume_(double value) {
  volume = value;
  apply();
}
void MusicHandler::setPitch_(double value) {
  pitch = value;
  apply();
}
void MusicHandler::setLooping_(bool value) {
  looping = value;
  if (source) source->setLooping(looping);
}

void MusicHandler::play_(std::optional<std::string> music, Number volume, Number pitch) {
  // Without a name the present source plays on or again.
  if (!music) return playFile(music, volume, pitch);
  const auto path = Assets->getMusicPath(*music).as<std::string>();
  if (path)
    playFile(*path, volume, pitch, *music);
  else
    warnOfName("There is no music \"" + *music + "\"", *music, Any::of(Assets)["data"]["music"]);
}

void MusicHandler::playFile_(std::optional<std::string> path, Number new_volume, Number new_pitch,
                             std::optional<std::string> name) {
  if (removed) return;
  // Before the new volume is set, since ending a fade writes to `volume` too.
  endFade();
  if (!path && !source) return;
  if (new_volume) volume = *new_volume;
  // The name is compared, not the path. Asking for "boss" at 0.5 while it plays only changes its
  // volume; if it was stopped, it starts from a new source.
  if (path && (name.value_or(*path) != current || !isPlaying()))
    return startTrack(*path, name.value_or(*path), new_pitch);
  if (new_pitch) pitch = *new_pitch;
  apply();
  if (path) return;  // it plays already
  source->play();
  started = true;
}

void MusicHandler::startTrack(const std::string& path, const std::string& name, Number new_pitch) {
  if (source) source->stop();
  // Must be set before apply(), which looks up the track's factors by it.
  current = name;
  // The pitch goes back to 1 for a new track, while the volume stays as it was unless a new one is
  // given.
  pitch = new_pitch.value_or(1);
  source = wrap<Sound>(platform::Source::fromFile(path));
  apply();
  source->setLooping(looping);
  source->play();
  started = true;
}

void MusicHandler::stop_() {
  endFade();
  if (source) source->stop();
  started = false;
}
// Unlike stop_() this leaves a fade alone, and advance_() carries it on during the pause.
void MusicHandler::pause_() {
  if (source) source->pause();
  started = false;
}
void MusicHandler::resume_() {
  hushed = false;
  if (source) source->play();
  started = true;
}

void MusicHandler::remove_() {
  if (source) source->stop();
  source = nullptr;
  started = false;
  removed = true;
  Music->handlers.remove(this);
}

void MusicHandler::advance_() {
  if (fade_speed != 0 && volume != target_volume) {
    // The step is DT / fade_speed, so a larger value fades more slowly: 2 takes steps half as
    // large as 1.
    volume = utils::approach(volume, target_volume, DT / fade_speed);
    if (volume == target_volume) {
      // Cleared before the callback, which may start another fade that this would otherwise end.
      // It may also remove the handler; apply() then finds no source and returns.
      fade_speed = 0;
      if (fade_callback) fade_callback.call(this);
    }
  }
  apply();
}

SCRIPT_CLASS(MusicHandler, Resource) {}

// --- all of them

void Music::update_() {
  for (MusicHandler* handler : handlers.copy()) handler->advance();  // a fade's callback may remove one
}

void Music::stop_() {
  for (MusicHandler* handler : getPlaying()) handler->source->stop();
}

void Music::clear_() {
  for (MusicHandler* handler : handlers)
    if (handler->source) handler->source->stop();
  handlers.clear();
}

std::vector<MusicHandler*> Music::getPlaying_() {
  // A copy, so that erasing from it leaves the list of handlers whole.
  std::vector<MusicHandler*> playing = handlers.copy();
  std::erase_if(playing, [](MusicHandler* handler) { return !handler->isPlaying(); });
  return playing;
}

static MusicHandler* makeHandler(std::optional<std::string> music, std::optional<double> volume,
                                 std::optional<double> pitch) {
  MusicHandler* handler = script::make<MusicHandler>();
  Music->handlers.add(handler);
  if (!music) return handler;
  // Set here as well, so that the handler has them even if play() finds no such music and only
  // warns. The track still starts, as it isn't playing yet.
  handler->current = music;
  handler->volume = volume.value_or(1);
  handler->pitch = pitch.value_or(1);
  handler->play(music, volume, pitch);
  return handler;
}

SCRIPT_CLASS(Music) {
  using script::Any;
  using Number = std::optional<double>;
  const auto make = [](std::optional<std::string> music, Number volume, Number pitch) {
    return makeHandler(music, volume, pitch);
  };
  Any::global("Music").set("new", script::closure(make));
  Any::global("Music").set("lib", Any::global("MusicHandler"));
  // Makes Music(...) work like newMusic(...); the first argument, the called object itself, is
  // dropped.
  script::setOperator(*script::native<class Music>, "__call",
                      script::closure([](Any, script::Rest arguments) { return newMusic(arguments); }));
}
