-- A rule of the game: as the mod says, else as its chapter has it.
function GameState:getConfig(key, merge, deep_merge)
  local chapters = Vantora.ChapterConfigs
  local rules = chapters[Utils.clamp(self.chapter, 1, #chapters)]
  if not Mod then return rules[key] end
  local answer = Vantora.callEvent(VANTORA_EVENT.getConfig, key)
  if answer ~= nil then return answer end
  return Vantora.chooseOption(rules, Vantora.getModOptions("vantora"), key, merge, deep_merge)
end

function GameState:init() self.party, self.flags = {}, {} end

-- What fades fade by themselves.
function GameState:getActiveMusic() return self.music end

-- Goes through setFlag, where mods hear of every change.
function GameState:addFlag(flag, amount)
  self:setFlag(flag, self:getFlag(flag, 0) + (amount or 1))
  return self:getFlag(flag)
end

-- --- the soul

-- Who carries the soul: the first of those that want to most.
function GameState:getSoulPartyMember()
  local carrier
  for _, member in ipairs(self.party) do
    if not carrier or member:getSoulPriority() > carrier:getSoulPriority() then carrier = member end
  end
  return carrier
end

function GameState:getSoulColor()
  local r, g, b, a = Vantora.callEvent(VANTORA_EVENT.getSoulColor)
  local carrier = self:getSoulPartyMember()
  if not r and carrier and carrier:getSoulPriority() >= 0 then r, g, b, a = carrier:getSoulColor() end
  if not r then return 1, 0, 0, 1 end
  return r, g, b, a or 1
end
