// Who stands behind the counter of a Shop: one sprite, an actor's or a plain one, at twice its size. The keeper's
// position is the middle of the sprite's lower edge.
#pragma once

#include "engine/objects/object.hpp"

class Actor;
class Sprite;

class Shopkeeper : public Object {
  SCRIPT_MEMBERS(Shopkeeper)

 public:
  FIELD(bool, slide) = false;       // moves aside while the goods are listed
  FIELD(bool, talk_sprite) = true;  // the sprite moves while the shop's texts are typed
  FIELD(Ref<Actor>, actor){this};   // for a keeper with a plain sprite, or none, who shall have an actor's voice
  FIELD(Ref<Sprite>, sprite){this};

  METHOD(init) void init_();
  METHOD(getActor) virtual Actor* getActor_();            // the field's, else the sprite's
  METHOD(setActor) virtual Sprite* setActor_(Any actor);  // or its id: a new sprite takes the old one's place
  METHOD(setSprite) virtual Sprite* setSprite_(Any sprite = {});
  METHOD(setAnimation) virtual void setAnimation_(Any animation = {});
  METHOD(onEmote) virtual void onEmote_(Any emote = {});  // for [emote:name]: shows that animation or sprite

 private:
  Sprite* show(Sprite* made);
};
