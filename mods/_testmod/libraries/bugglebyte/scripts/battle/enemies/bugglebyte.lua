-- An enemy whose acts depend on the library's options.
local Bugglebyte, super = Class(EnemyBattler)

local SICK_LINES = {"Ah... ah...\nATTACHMENT!", "Open me, I'm\nan invoice.", "I got this\noff a forward.", "Is it warm, or\nis that my fan?"}
local CURED_LINES = {"Scan complete.\nI feel fine!", "Careful. Being\nnice spreads."}
local SHORT_X_ACTIONS = {
  carrow = "* Carrow held out a cold cloth.",
  marvi = "* Marvi egged it on.",
  pellam = "* Pellam suggested honest work.",
}

local function option(name, merge) return Vantora.getLibConfig("bugglebyte", name, merge) end

function Bugglebyte:init()
  super.init(self)
  self.name = "Bugglebyte"
  self:setActor("bugglebyte")

  self.max_health, self.health = 240, 240
  self.attack, self.defense = 8, 0
  self.money = 84
  self.spare_points = 20
  self.waves = {"bugglebyte/needle", "bugglebyte/invader"}

  self.check = "A small program\nthat went out without a coat."
  self.text = {
    "* Bugglebyte sneezes in binary.",
    "* Bugglebyte wipes its nose on a spare cable.",
    "* Bugglebyte would like to make changes to your device.",
    "* Bugglebyte is running a temperature,[wait:5] in the background.",
  }
  self.tired_text = "* Bugglebyte's screen saver has come on."
  self.text_override = nil  -- what it says next, once

  self:registerAct("TakeCare")
  self:registerAct("TakeCareX", "", "all")
  if option("enable_cook") then self:registerCooking() end
  if option("enable_quarantine") then self:registerShortAct("Quarantine", "Make\nenemy\nTIRED") end
end

function Bugglebyte:registerCooking()
  self:registerActFor("pellam", "Cook")
  self:registerActFor("marvi", "Cook")
  local leader = Game:getActLeader()
  if not leader then return end
  self:registerActFor(leader.id, "P-Cook", "", {"pellam"})
  self:registerActFor(leader.id, "M-Cook", "", {"marvi"})
end

function Bugglebyte:isXActionShort(battler) return true end

local function dressAsNurse(battler)
  local id = battler.chara.id
  local sprite = option("take_care_sprites", true)[id] or "enemies/bugglebyte/take_care/" .. id
  local offset = option("take_care_offsets", true)[id] or {0, 0}
  battler:setActSprite(type(sprite) == "table" and Utils.pick(sprite) or sprite, offset[1], offset[2])
end

function Bugglebyte:onActStart(battler, name)
  if name == "TakeCare" then
    dressAsNurse(battler)
  elseif name == "TakeCareX" then
    for _, member in ipairs(Game.battle.party) do dressAsNurse(member) end
  else
    super.onActStart(self, battler, name)
  end
end

function Bugglebyte:onAct(battler, name)
  if name == "TakeCare" then
    self:addMercy(100)
    return "* You brought Bugglebyte tea and\ntucked in its cables.\n* It isn't catching any more."
  elseif name == "TakeCareX" then
    for _, enemy in ipairs(Game.battle:getActiveEnemies()) do enemy:addMercy(enemy.id == "bugglebyte" and 100 or 50) end
    return "* Everybody went round with tea\nand hot-water bottles.\n* The enemies all feel splendid."
  elseif name == "Quarantine" then
    self:setTired(true)
    self.text_override = "Fine..."
    return "* You sent Bugglebyte home to bed.\n* Bugglebyte became [color:blue]TIRED[color:reset]..."
  elseif name == "P-Cook" or name == "M-Cook" or name == "Cook" then
    local cook = name == "P-Cook" and "pellam" or name == "M-Cook" and "marvi" or battler.chara.id
    Game.battle:startActCutscene("bugglebyte", "cook_" .. cook)
    return
  elseif name == "Standard" then
    return self:onXAction(battler)
  end
  return super.onAct(self, battler, name)
end

local x_action_scenes = {
  marvi = function(cutscene)
    cutscene:text("* Marvi sat down by the patient,[wait:5] and grumbled along.")
    cutscene:text("* So nobody wants you crossing into their stuff.", "smile", "marvi")
    cutscene:text("* Ever thought of charging THEM?", "smile", "marvi")
  end,
  pellam = function(cutscene)
    cutscene:text("* Pellam had a word with it about its future.")
    cutscene:text("* You're so good at getting into every house...", "smile", "pellam")
    cutscene:text("* You'd make a lovely postman!", "blush_smile", "pellam")
  end,
}

-- The X-action, where it is the turn's only short act.
function Bugglebyte:onXAction(battler)
  local member = battler.chara
  self:addMercy(50)
  if x_action_scenes[member.id] then
    Game.battle:startActCutscene(x_action_scenes[member.id])
    return
  end
  return SHORT_X_ACTIONS[member.id] or "* " .. member:getName() .. " said \"bless you\"."
end

function Bugglebyte:onShortAct(battler, name)
  if name == "Quarantine" then
    local who = battler.chara.id == "tolan" and "You" or battler.chara:getName()
    return "* " .. who .. " sent it home to bed."
  elseif name == "Standard" then
    self:addMercy(50)
    return SHORT_X_ACTIONS[battler.chara.id]
  end
end

function Bugglebyte:getEnemyDialogue()
  local line = self.text_override
  self.text_override = nil
  return line or Utils.pick(self.mercy >= 100 and CURED_LINES or SICK_LINES)
end

return Bugglebyte
