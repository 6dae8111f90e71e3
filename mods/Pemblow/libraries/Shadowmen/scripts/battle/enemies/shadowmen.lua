-- His numbers and words are the library's options, in lib.json.
local Shadowmen, super = Class(EnemyBattler)

local function option(key) return Vantora.getLibConfig("shadowmen", key) end

-- The option as the mod set it under either of its names, else the library's own.
local function optionOrAlias(key, alias)
  local own = Mod.info.config and Mod.info.config.shadowmen or {}
  return own[key] or own[alias] or option(key) or option(alias)
end

function Shadowmen:init()
  super.init(self, "shadowmen")
  self.name, self.check = option("name"), option("check")
  self.max_health = optionOrAlias("health", "hp")
  self.health = self.max_health
  self.attack, self.spare_points = option("attack"), option("spare_points")
  self.gold = optionOrAlias("gold", "money")
  self.money = self.gold or 0
  self.text, self.low_health_text = option("text"), option("low_health_text")
  self.waves = {"shadowmen/saxophone", "shadowmen/gunfight"}

  self:registerAct(option("act_name"))
  self:registerAct(option("act_name") .. "X", "", "all")
  self:createSocks()
end

-- They stay bright while the group's act darkens the rest of him, and count the hearts that hit.
function Shadowmen:createSocks()
  self.socks = self:addChild(Sprite("npcs/shadowmen/socks", self.width / 2, self.height / 2))
  self.socks:setOrigin(0.5, 0.5)
  self.socks.visible = false
  self.socks.hit = 0
  function self.socks.update(socks)
    Sprite.update(socks)
    socks:setFrame(self.sprite.frame)
  end
end

function Shadowmen:getXAction() return option("act_name") end

function Shadowmen:onActStart(battler, name)
  if name == option("act_name") .. "X" then return Game.battle:startActCutscene("shadowmen", "point_hearts_x") end
  return super.onActStart(self, battler, name)
end

function Shadowmen:onAct(battler, name)
  if name ~= option("act_name") then return super.onAct(self, battler, name) end
  self:addMercy(50)
  return (option("act_text"):gsub("<name>", {["<name>"] = battler.chara:getName()}))
end

function Shadowmen:getEnemyDialogue()
  return Utils.pick(self.mercy >= 100 and option("full_mercy") or option("dialogue"))
end

return Shadowmen
