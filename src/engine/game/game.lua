-- A rule of the game: as the mod says, else as its chapter has it.
function GameState:getConfig(key, merge, deep_merge)
  local chapters = Vantora.ChapterConfigs
  local rules = chapters[Utils.clamp(self.chapter, 1, #chapters)]
  if not Mod then return rules[key] end
  local answer = Vantora.callEvent(VANTORA_EVENT.getConfig, key)
  if answer ~= nil then return answer end
  return Vantora.chooseOption(rules, Vantora.getModOptions("vantora"), key, merge, deep_merge)
end
