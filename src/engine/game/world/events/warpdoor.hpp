// A door for fast travel, which offers a choice of maps. Its position is the middle of its lower edge.
#pragma once

#include "engine/game/world/event.hpp"

class WorldCutscene;

class WarpDoor : public Event {
  SCRIPT_MEMBERS(WarpDoor)

 public:
  FIELD(bool, open) = true;
  FIELD(Text, open_flag);           // read when it is made, and by updateOpen
  FIELD(Ref<Sprite>, light){this};  // while it is open

  // Its destinations. It offers them all at once where they fit into the box of choices.
  FIELD(List<std::string>, names){this};
  FIELD(Lookup<std::string>, flags){this};  // by number: one with a flag is offered only while that is set
  // by name
  FIELD(Lookup<std::string>, maps){this};
  FIELD(Lookup<std::string>, markers){this};

  METHOD(init) void init_(Any x = {}, Any y = {}, Properties properties = {});
  METHOD(onInteract) virtual bool onInteract_(Object* player = nullptr, Text facing = {});
  METHOD(updateOpen) virtual void updateOpen_();  // for content to call after it has changed the flag

 private:
  void readDestinations(const Properties& properties);
  void showState();
  void putOutLight();
  std::vector<std::string> openDestinations();
  script::Wait offerDestinations(WorldCutscene& scene, size_t first = 0);
  script::Wait travel(WorldCutscene& scene, const std::string& name);
  void shutBehind();
  void arrive(WorldCutscene& scene, const std::string& name);
};
