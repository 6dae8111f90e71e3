// The kinds of objects and controllers that the engine itself knows. docs/maps.md lists them for map makers.
#pragma once

#include "engine/game/world/mapdata.hpp"

class Map;
class Object;

// The kind is in lower case. None for one that the engine doesn't know.
Object* makeBuiltInObject(Map& map, const std::string& kind, const MapObject& record);
Object* makeBuiltInController(const std::string& kind, const MapObject& record);
bool isObjectKind(const std::string& kind);  // of the engine's, or an event of the mod's
// What an object of no known kind was probably meant to be, from the full stop on, or nothing.
std::string guessKind(const std::string& kind, bool controller);

// Tells of properties that nobody reads, and that are nearly one that was looked for in vain.
void warnOfUnreadProperties(const std::string& owner, const Properties& properties,
                            const std::set<std::string>& asked_for);

// Tells of every marker, path, map, item, cutscene or script that one of them names in vain. It does so when the map
// has loaded, so that a map maker needn't walk up to each object to learn of a typo.
void warnOfMissingNames(Map& map);
