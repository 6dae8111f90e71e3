// What a map places in the overworld: something with a place, a collider, perhaps a picture, and flags of its own that
// are saved. A mod's events, in scripts/world/events, are made with the editor's record of the object.
//
// The four hooks are absent here, and their presence counts: an event without onCollide, onEnter and onExit is never
// tested for contact, one without onInteract is never asked. A native subclass declares them as METHODs.
#pragma once

#include "engine/game/world/mapdata.hpp"
#include "engine/game/world/resident.hpp"

class Event : public Resident {
  SCRIPT_MEMBERS(Event)

 public:
  FIELD(bool, solid) = false;          // it blocks characters, and is then not tested for contact
  FIELD(Held<MapObject>, data){this};  // the editor's record, given by the map's loader
  FIELD(Ref<Sprite>, sprite){this};
  FIELD(Ref<Collider>, _default_collider){this};  // the box that it began with: setSprite replaces only this one
  FIELD(Number, interact_buffer) = 5.0 / 30;      // seconds in which the player can't interact again after this one

  // (x, y, {width, height, polygon}), (x, y, width, height) or (the editor's record)
  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Any height = {});

  HOOK(onInteract)  // (player, facing): true ends the search for something to interact with
  HOOK(onCollide)   // (character, DT) in each update of a contact; (character) when one bumps into a solid event
  HOOK(onEnter)     // (character): a contact begins, with any character
  HOOK(onExit)      // (character)

  METHOD(onLoad) virtual void onLoad_();      // all objects of the map are there
  METHOD(postLoad) virtual void postLoad_();  // and so is the party
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;  // it forgets its `world`

  METHOD(addFlag) virtual Number addFlag_(std::string flag, Number amount = {});

  // At scale 2, playing at `speed` seconds a frame. The event takes its size, unless `use_size` is false.
  METHOD(setSprite) virtual void setSprite_(Any texture = {}, Number speed = {}, std::optional<bool> use_size = {});

  void draw_() override;
  void onClone_(Object& source) override;

 protected:
  Sprite* ownSprite() override { return sprite; }
};
