// The catalogue of content definitions, by kind and id. It is written in Lua (registry.lua), since all that it does is
// run scripts and keep what they return; here stands what native code asks of it:
//
//   Actor* actor = Registry->createActor(id).object<Actor>();
#pragma once

#include "script/script.hpp"

class Registry : public script::Instance {
  SCRIPT_MEMBERS(Registry)

 public:
  static constexpr bool service = true;

  HOOK(initialize)

  HOOK(getObject)
  HOOK(createObject)
  HOOK(getDrawFX)
  HOOK(createDrawFX)
  HOOK(getActor)
  HOOK(createActor)
  HOOK(getItem)
  HOOK(createItem)
  HOOK(getSpell)
  HOOK(createSpell)
  HOOK(getPartyMember)
  HOOK(createPartyMember)
  HOOK(getRecruit)
  HOOK(createRecruit)
  HOOK(getEncounter)
  HOOK(createEncounter)
  HOOK(getEnemy)
  HOOK(createEnemy)
  HOOK(getWave)
  HOOK(createWave)
  HOOK(getBullet)
  HOOK(createBullet)
  HOOK(getWorldBullet)
  HOOK(createWorldBullet)
  HOOK(getEvent)
  HOOK(createEvent)
  HOOK(getController)
  HOOK(createController)
  HOOK(getShop)
  HOOK(createShop)
  HOOK(getEventScript)
  HOOK(getMap)
  HOOK(getMapData)
  HOOK(createMap)
  HOOK(getTileset)
  HOOK(createBorder)

  METHOD(readBaseScripts) void readBaseScripts_();  // the engine's own definitions, from the folder "data"
  // For the error about an id that isn't among the known ones of that folder.
  METHOD(adviseOnMissing) std::string adviseOnMissing_(std::string id, std::string folder, script::Table known);
  // The same for a name that isn't among those keys, if one is near. What a table in there holds is "key.name".
  METHOD(adviseOnName) std::string adviseOnName_(std::string name, script::Table known);
  METHOD(placeOfText) std::string placeOfText_(std::string text);  // in the running mod's files, for a warning
  // The same for an error about an id that doesn't exist. Empty while a line of the mod runs: the error names that one.
  METHOD(placeOfMissing) std::string placeOfMissing_(std::string id);
};
SERVICE(Registry)
