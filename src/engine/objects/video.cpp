/*
 * Ties the playback of a video stream to the object's time on a stage. A play without a stage is
 * only queued, and the next update carries it out. Update also restarts a looping video, which it
 * finds by comparing whether the stream ran at the last update with whether it runs now.
 */
#include "engine/objects/video.hpp"

#include "engine/assets/assets.hpp"
#include "engine/drawing/draw.hpp"
#include "engine/objects/stage.hpp"

void Video::init_(std::string id, bool load_audio, Number x, Number y, Number wide, Number high) {
  video = Assets->newVideo(id, load_audio);
  video_width = video->getWidth();
  video_height = video->getHeight();
  // The stream's own size is taken only if both are absent; with one given, the other goes on to
  // Object as it is.
  if (!wide && !high) {
    wide = video_width;
    high = video_height;
  }
  BASE(Object, init)(x, y, wide, high);
}

void Video::play_() {
  if (!stage) {
    queued_play = true;
    return;
  }
  video->play();
  was_playing = true;
}

void Video::pause_() {
  // Clearing was_playing tells update that this halt is wanted; otherwise a looping video would
  // start again.
  queued_play = was_playing = false;
  video->pause();
}

void Video::stop_() {
  pause();
  rewind();
}

void Video::rewind_() { video->rewind(); }
void Video::seek_(double seconds) { video->seek(seconds); }
double Video::tell_() { return video->tell(); }
bool Video::isPlaying_() { return video->isPlaying(); }
void Video::setLooping_(bool loop) { looping = loop; }

void Video::onRemoveFromStage_(Stage* stage) {
  BASE(Object, onRemoveFromStage)(stage);
  if (isPlaying()) video->pause();
}

void Video::update_() {
  const bool playing = isPlaying();  // asked once: it may end at any moment
  // A queued play comes first and doesn't rewind, so it goes on from the present place. A loop
  // starts over only if the video ran at the last update and no longer does.
  const bool starts = queued_play ? !playing : looping && was_playing && !playing;
  if (starts && !queued_play) rewind();
  if (starts) video->play();
  queued_play = false;
  was_playing = playing || starts;
  BASE(Object, update)();
}

void Video::draw_() {
  // A video 320 wide in an object 640 wide is drawn at a scale of 2.
  Draw->draw(video, 0, 0, 0, width / video_width, height / video_height);
  BASE(Object, draw)();
}

SCRIPT_CLASS(Video, Object) {}
