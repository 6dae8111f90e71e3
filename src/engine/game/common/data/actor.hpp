// How a character looks and sounds: size, sprites, animations, portraits, voice. Whatever shows a character asks its
// actor, through the getters. Content derives a class for each and sets its fields.
//
// Tables by sprite name take the name of a single picture ("walk/down_1"), of its frames ("walk/down"), or of all
// directions ("walk").
#pragma once

#include "utils/colors.hpp"

class ActorSprite;

class Actor : public script::Instance {
  SCRIPT_MEMBERS(Actor)

 public:
  using Text = std::optional<std::string>;
  using Pair = std::tuple<double, double>;
  using Four = std::tuple<double, double, double, double>;

  FIELD(Text, id);
  FIELD(Text, name);
  FIELD(Number, width) = 0;
  FIELD(Number, height) = 0;
  FIELD(script::Value, hitbox){this};  // {x, y, width, height} in the overworld; else the whole size
  FIELD(script::Value, soul_offset){this};
  FIELD(script::Value, color){this};
  FIELD(Text, flip);  // "right" or "left": the facing in which its sprites are mirrored

  FIELD(Text, path) = "";
  // where it isn't either of them: the script's field `default`
  FIELD(Text, default_sprite);
  FIELD(Text, default_anim);

  FIELD(Text, voice);
  FIELD(Text, font);
  FIELD(Text, indent_string);
  FIELD(Number, speech_bubble_font_size);
  FIELD(Text, portrait_path);
  FIELD(Text, miniface);
  FIELD(script::Value, portrait_offset){this};
  FIELD(script::Value, miniface_offset){this};
  FIELD(bool, can_blush) = false;

  FIELD(script::Value, talk_sprites){this};    // sprite to seconds a frame while it talks
  FIELD(script::Value, flip_sprites){this};    // sprite to the facing in which it is mirrored
  FIELD(script::Value, mirror_sprites){this};  // sprite to what a mirror shows
  // name to an animation, as Sprite has them; with `temp` what was shown comes back
  FIELD(script::Value, animations){this};
  FIELD(script::Value, offsets){this};  // sprite to {x, y}, in its pixels

  METHOD(init) void init_();

  static Actor* from(const Any& actor_or_id);  // null for nil

  // The first argument is the overworld's character, the battler, the text or the sprite. Where a hook that begins with
  // `pre` answers true, the sprite does nothing itself.
  EMPTY_HOOK(onWorldUpdate)
  EMPTY_HOOK(onWorldDraw)
  EMPTY_HOOK(onBattleUpdate)
  EMPTY_HOOK(onBattleDraw)
  EMPTY_HOOK(onTalkStart)
  EMPTY_HOOK(onTalkEnd)     // (text, sprite)
  EMPTY_HOOK(onSpriteInit)  // (sprite)
  EMPTY_HOOK(preSet)
  EMPTY_HOOK(onSet)  // (sprite, name, callback)
  EMPTY_HOOK(preSetSprite)
  EMPTY_HOOK(onSetSprite)  // (sprite, texture, keep_anim)
  EMPTY_HOOK(preSetAnimation)
  EMPTY_HOOK(onSetAnimation)  // (sprite, animation, callback)
  EMPTY_HOOK(preResetSprite)
  EMPTY_HOOK(onResetSprite)  // (sprite)
  EMPTY_HOOK(preSpriteUpdate)
  EMPTY_HOOK(onSpriteUpdate)  // (sprite)
  EMPTY_HOOK(preSpriteDraw)
  EMPTY_HOOK(onSpriteDraw)  // (sprite)
  EMPTY_HOOK(onTextSound)   // (node, state): true plays no sound for that letter

  METHOD(getName) virtual Text getName_() { return name ? name : id; }
  METHOD(getWidth) virtual Number getWidth_() { return width; }
  METHOD(getHeight) virtual Number getHeight_() { return height; }
  METHOD(getSize) virtual std::tuple<Number, Number> getSize_();
  METHOD(getHitbox) virtual Four getHitbox_();
  METHOD(getSoulOffset) virtual Pair getSoulOffset_();
  METHOD(getColor) virtual Color getColor_();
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
  virtual Array<std::string> parseSpriteOptions_(std::string full_sprite, bool ignore_frames = false);
};
