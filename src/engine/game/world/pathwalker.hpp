// What NPCs and chasers have in common: they walk a path of the map, round and round, or to and fro on an open one.
//
// Scripts don't see this class. To them both derive from Character, and have these fields themselves.
#pragma once

#include "engine/game/world/character.hpp"

struct MapPath;
struct Properties;

class PathWalker : public Character {
  SCRIPT_MEMBERS(PathWalker)

 public:
  FIELD(Text, path);            // on one without length it stands still
  FIELD(double, speed) = 6;     // pixels a frame
  FIELD(double, progress) = 0;  // from 0 to 1
  FIELD(bool, reverse_progress) = false;

  METHOD(isActive) virtual bool isActive_();  // whether it walks: not in cutscenes, menus and battles
  METHOD(snapToPath) virtual void snapToPath_();

 protected:
  void readPath(const Properties& properties);
  std::optional<MapPath> findPath();
  void followPath(const MapPath& route);  // for one tick

 private:
  Pair easedFromDrop(Pair goal);
};
