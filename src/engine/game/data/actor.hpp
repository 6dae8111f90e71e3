// How a character looks and sounds: size, sprites, animations, portraits, voice. Whatever shows a character asks its
// actor, through the getters. Content derives a class for each and sets its fields.
//
// Tables by sprite name take the name of a single picture ("walk/down_1"), of its frames ("walk/down"), or of all
// directions ("walk").
#pragma once

#include "script/script.hpp"

class ActorSprite;

class Actor : public script::Instance {
 public:
  using Any = script::Any;
  using Text = std::optional<std::string>;
  using Number = std::optional<double>;
  using Pair = std::tuple<double, double>;
  using Four = std::tuple<double, double, double, double>;

  Text id, name;
  Number width = 0, height = 0;
  script::Value hitbox{this};  // {x, y, width, height} in the overworld; else the whole size
  script::Value soul_offset{this}, color{this};
  Text flip;  // "right" or "left": the facing in which its sprites are mirrored

  Text path = "";
  Text default_sprite, default_anim;  // where it isn't either of them: the script's field `default`

  Text voice, font, indent_string;
  Number speech_bubble_font_size;
  Text portrait_path, miniface;
  script::Value portrait_offset{this}, miniface_offset{this};
  bool can_blush = false;

  script::Value talk_sprites{this};  // sprite to seconds a frame while it talks
  script::Value flip_sprites{this};  // sprite to the facing in which it is mirrored
  script::Value mirror_sprites{this};  // sprite to what a mirror shows
  script::Value animations{this};      // name to an animation, as Sprite has them; with `temp` what was shown comes back
  script::Value offsets{this};         // sprite to {x, y}, in its pixels

  METHOD(init) void init_();

  static Actor* from(const Any& actor_or_id);  // null for nil

  // The first argument is the overworld's character, the battler, the text or the sprite. Where a hook that begins with
  // `pre` answers true, the sprite does nothing itself.
  HOOK(onWorldUpdate) HOOK(onWorldDraw) HOOK(onBattleUpdate) HOOK(onBattleDraw)
  HOOK(onTalkStart) HOOK(onTalkEnd)                  // (text, sprite)
  HOOK(onSpriteInit)                                 // (sprite)
  HOOK(preSet) HOOK(onSet)                           // (sprite, name, callback)
  HOOK(preSetSprite) HOOK(onSetSprite)               // (sprite, texture, keep_anim)
  HOOK(preSetAnimation) HOOK(onSetAnimation)         // (sprite, animation, callback)
  HOOK(preResetSprite) HOOK(onResetSprite)           // (sprite)
  HOOK(preSpriteUpdate) HOOK(onSpriteUpdate)         // (sprite)
  HOOK(preSpriteDraw) HOOK(onSpriteDraw)             // (sprite)
  HOOK(onTextSound)                                  // (node, state): true plays no sound for that letter

  METHOD(getName) virtual Text getName_() { return name ? name : id; }
  METHOD(getWidth) virtual Number getWidth_() { return width; }
  METHOD(getHeight) virtual Number getHeight_() { return height; }
  METHOD(getSize) virtual std::tuple<Number, Number> getSize_();
  METHOD(getHitbox) virtual Four getHitbox_();
  METHOD(getSoulOffset) virtual Pair getSoulOffset_();
  METHOD(getColor) virtual Four getColor_();
  METHOD(getSpritePath) virtual std::string getSpritePath_() { return path.value_or(""); }
  METHOD(getDefaultSprite) virtual Text getDefaultSprite_() { return default_sprite; }
  METHOD(getDefaultAnim) virtual Text getDefaultAnim_() { return default_anim; }
  METHOD(getDefault) virtual std::string getDefault_();
  METHOD(getVoice) virtual Text getVoice_() { return voice; }
  METHOD(getFont) virtual Text getFont_() { return font; }
  METHOD(getSpeechBubbleFontSize) virtual Number getSpeechBubbleFontSize_() { return speech_bubble_font_size; }
  METHOD(getIndentString) virtual Text getIndentString_() { return indent_string; }
  METHOD(getPortraitPath) virtual Text getPortraitPath_() { return portrait_path; }
  METHOD(getPortraitOffset) virtual Pair getPortraitOffset_();
  METHOD(getMiniface) virtual Text getMiniface_() { return miniface; }
  METHOD(getMinifaceOffset) virtual Pair getMinifaceOffset_();
  METHOD(getFlipDirection) virtual Any getFlipDirection_(Any sprite);
  METHOD(hasTalkSprite) virtual bool hasTalkSprite_(Any sprite);
  METHOD(getTalkSpeed) virtual double getTalkSpeed_(Any sprite);
  METHOD(getAnimation) virtual Any getAnimation_(Any name);
  METHOD(getMirrorSprites) virtual Any getMirrorSprites_() { return mirror_sprites; }
  METHOD(getMirrorSprite) virtual Any getMirrorSprite_(Any sprite);
  METHOD(hasOffset) virtual bool hasOffset_(Any sprite);
  METHOD(getOffset) virtual Pair getOffset_(Any sprite);

  METHOD(createSprite) virtual ActorSprite* createSprite_();
  // The names under which the tables may have a picture, the most exact one first. Outside the actor's folder: "".
  METHOD(parseSpriteOptions)
  virtual std::vector<std::string> parseSpriteOptions_(std::string full_sprite, bool ignore_frames = false);
};
