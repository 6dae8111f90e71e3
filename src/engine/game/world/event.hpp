// What a map places in the overworld: something with a place, a collider, perhaps a picture, and flags of its own that
// are saved. A mod's events, in scripts/world/events, are made with the editor's record of the object.
//
// The four hooks are absent here, and their presence counts: an event without onCollide, onEnter and onExit is never
// tested for contact, one without onInteract is never asked. A native subclass declares them as METHODs.
#pragma once

#include "engine/game/world/mapdata.hpp"
#include "engine/objects/object.hpp"

class Map;
class Sprite;
class World;

class Event : public Object {
  SCRIPT_MEMBERS(Event)

 public:
  using Text = std::optional<std::string>;

  FIELD(bool, solid) = false;  // it blocks characters, and is then not tested for contact
  // given by the map's loader
  FIELD(Number, object_id);
  FIELD(Value, unique_id){this};  // the property "uid": its flags go by that name in whichever map
  FIELD(Held<MapObject>, data){this};

  FIELD(Ref<World>, world){this};  // while it is in one
  FIELD(Ref<Sprite>, sprite){this};
  FIELD(Ref<Collider>, _default_collider){this};  // the box that it began with: setSprite replaces only this one
  FIELD(double, interact_buffer) = 5.0 / 30;      // seconds in which the player can't interact again after this one

  // (x, y, {width, height, polygon}), (x, y, width, height) or (the editor's record)
  METHOD(init) void init_(Any x = {}, Any y = {}, Any shape = {}, Any height = {});

  HOOK(onInteract)  // (player, facing): true ends the search for something to interact with
  HOOK(onCollide)   // (character, DT) in each update of a contact; (character) when one bumps into a solid event
  HOOK(onEnter)     // (character): a contact begins, with any character
  HOOK(onExit)      // (character)

  METHOD(onLoad) virtual void onLoad_();      // all objects of the map are there
  METHOD(postLoad) virtual void postLoad_();  // and so is the party
  void onAdd_(Object* parent) override;
  void onRemove_(Object* parent) override;

  // Without an id it remembers nothing.
  METHOD(getUniqueID) virtual Text getUniqueID_();
  METHOD(setFlag) virtual void setFlag_(std::string flag, Any value = {});
  METHOD(getFlag) virtual Any getFlag_(std::string flag, Any otherwise = {});
  METHOD(addFlag) virtual Number addFlag_(std::string flag, Number amount = {});

  // At scale 2, playing at `speed` seconds a frame. The event takes its size, unless `use_size` is false.
  METHOD(setSprite) virtual void setSprite_(Any texture = {}, Number speed = {}, std::optional<bool> use_size = {});
  // shake and stopShake act on the sprite, if there is one; these two on the whole event.
  METHOD(shakeSelf) virtual void shakeSelf_(Number x = {}, Number y = {}, Number friction = {}, Number delay = {});
  METHOD(stopShakeSelf) virtual void stopShakeSelf_();
  void shake_(Number x = {}, Number y = {}, Number friction = {}, Number delay = {}) override;
  void stopShake_() override;
  METHOD(flash)
  virtual Object* flash_(Sprite* sprite = nullptr, Number offset_x = {}, Number offset_y = {}, Number layer = {});

  void draw_() override;
  void onClone_(Object& source) override;

 protected:
  World& home();  // its world, or the running game's while it is in none

 private:
  // The map that loaded it. Its flags stay that map's, also when a cutscene that it starts loads another at once.
  Ref<Map> origin_{this};
};
