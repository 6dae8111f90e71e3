// An object that shows a picture, or one of a list of frames, and animates it.
//
// Names of pictures are ids of the folder sprites; those given to setSprite are relative to the sprite's `path`. An
// animation is a routine that sets a frame, waits, and sets the next: the engine's own for a list of frames with a
// delay, or a script's.
#pragma once

#include "engine/assets/media.hpp"
#include "engine/objects/object.hpp"

class Sprite : public Object {
  SCRIPT_MEMBERS(Sprite)

 public:
  FIELD(script::Ref<Texture>, texture){this};
  FIELD(std::optional<std::string>, texture_path);  // the id that was asked for, also if there is no such picture
  FIELD(script::Value, frames){this};               // a list of textures; nil for a single one
  FIELD(double, frame) = 1;
  FIELD(std::string, path);
  FIELD(bool, use_texture_size) = true;  // width and height follow the picture
  FIELD(bool, wrap_texture_x) = false;
  FIELD(bool, wrap_texture_y) = false;

  METHOD(init)
  void init_(Any texture = {}, Number x = {}, Number y = {}, Number width = {}, Number height = {},
             std::optional<std::string> path = {});
  METHOD(setWrap) virtual void setWrap_(bool x = false, std::optional<bool> y = {});
  METHOD(updateTexture) virtual void updateTexture_();
  METHOD(getTexture) virtual Texture* getTexture_();
  METHOD(setProgress) virtual void setProgress_(double progress);
  METHOD(getPath) virtual std::string getPath_(std::string name);
  METHOD(hasSprite) virtual bool hasSprite_(std::string name);
  METHOD(isSprite) virtual bool isSprite_(std::string name);
  // Only an actor's sprite heeds `callback` and `ignore_actor`, here and in setAnimation.
  METHOD(set) virtual void set_(Any sprite_or_animation = {}, Any callback = {}, bool ignore_actor = false);
  METHOD(setSprite) virtual void setSprite_(Any sprite = {}, bool keep_anim = false, bool ignore_actor = false);
  METHOD(setTexture) virtual void setTexture_(Any texture = {}, bool keep_anim = false);
  METHOD(setTextureExact) virtual void setTextureExact_(Any texture = {});
  METHOD(setFrame) virtual void setFrame_(double frame);
  METHOD(setFrames) virtual void setFrames_(Any frames = {}, bool keep_anim = false);

  // --- animation (spriteanimation.cpp)

  // {sprite or frames, delay, loop}, {sprite or frames, routine} or {routine}, with any of these keys. A routine is
  // called with the sprite and wait(seconds).
  struct Animation : Table {
    KEY(double, duration, -1)
    KEY(Function, callback)
    KEY(Any, frames)  // their order: see parseFrames
    KEY(Any, next)    // what the sprite shows afterwards, or a list to choose from
    KEY(bool, temp)   // an actor's sprite goes back to what it showed

    static Animation of(const Any& shown, const Any& delay_or_routine = {}, bool loop = false);
  };

  FIELD(Value, anim_sprite){this};
  FIELD(double, anim_delay) = 0;  // seconds a frame
  FIELD(bool, loop) = false;
  FIELD(bool, playing) = false;
  FIELD(double, anim_speed) = 1;
  FIELD(double, anim_waiting) = 0;            // seconds until the routine goes on
  FIELD(double, anim_duration) = -1;          // seconds until the animation ends; -1 is for ever
  FIELD(script::Value, anim_callback){this};  // called with the sprite once the animation is over
  FIELD(script::Value, anim_frames){this};
  FIELD(script::Value, anim_routine_func){this};
  FIELD(script::Value, anim_routine){this};
  FIELD(Held<Function>, anim_wait_func){this};

  // An Animation, or a routine alone; the first frame shows at once. An actor's sprite also takes a name, and answers
  // whether there is such an animation.
  METHOD(setAnimation)
  virtual std::optional<bool> setAnimation_(Any animation = {}, Any callback = {}, bool ignore_actor = false);
  // {1, "3-5", "2*2"} plays the frames 1, 3, 4, 5, 2, 2.
  METHOD(parseFrames) virtual std::optional<std::vector<double>> parseFrames_(Any frames = {});
  METHOD(play) virtual void play_(Any delay = {}, std::optional<bool> loop = {}, Function on_finished = {});
  METHOD(resume) virtual void resume_();
  METHOD(stop) virtual void stop_(bool keep_frame = false);
  METHOD(pause) virtual void pause_();
  METHOD(flash) virtual Object* flash_(Number offset_x = {}, Number offset_y = {}, Number layer = {});

  // --- fading to another picture

  FIELD(double, crossfade_alpha) = 0;
  FIELD(double, crossfade_speed) = 0;
  FIELD(script::Ref<Texture>, crossfade_texture){this};
  FIELD(std::optional<std::string>, crossfade_texture_path);
  FIELD(bool, crossfade_out) = false;  // the old picture fades out meanwhile
  FIELD(script::Value, crossfade_after){this};

  METHOD(setCrossFadeTexture) virtual void setCrossFadeTexture_(Any texture = {});
  METHOD(resetCrossFade) virtual void resetCrossFade_();
  METHOD(crossFadeTo)
  virtual void crossFadeTo_(Any texture, Number time = {}, bool fade_out = false, Function after = {});
  METHOD(crossFadeToSpeed)
  virtual void crossFadeToSpeed_(Any texture, Number speed = {}, bool fade_out = false, Function after = {});

  void update_() override;
  void draw_() override;
  bool canDebugSelect_() override;
  void onClone_(Object& source) override;

 protected:
  virtual void warnOfTexture(const Any& missing);

 private:
  Any idOf(const Any& texture);  // a name with the sprite's path before it
  Any readAnimation(const Animation& animation);
  void startRoutine();
  void continueRoutine();
  lua_Integer frameCount() const;
  bool animates() const;
  void updateAnimation();
  void updateDuration();
};
