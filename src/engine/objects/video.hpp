// Plays a video, scaled to the object's size. It plays only while the object is on a stage.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/objects/object.hpp"

class Video : public Object {
  SCRIPT_MEMBERS(Video)

 public:
  FIELD(script::Ref<VideoStream>, video){this};
  FIELD(double, video_width) = 0;
  FIELD(double, video_height) = 0;
  FIELD(bool, queued_play) = false;  // until it is on a stage
  FIELD(bool, looping) = false;
  FIELD(bool, was_playing) = false;

  METHOD(init)
  void init_(std::string video, bool load_audio = false, Number x = {}, Number y = {}, Number width = {},
             Number height = {});
  METHOD(play) virtual void play_();
  METHOD(stop) virtual void stop_();
  METHOD(pause) virtual void pause_();
  METHOD(rewind) virtual void rewind_();
  METHOD(seek) virtual void seek_(double seconds);
  METHOD(tell) virtual double tell_();
  METHOD(isPlaying) virtual bool isPlaying_();
  METHOD(setLooping) virtual void setLooping_(bool loop = false);

  void onRemoveFromStage_(Stage* stage) override;
  void update_() override;
  void draw_() override;
};
