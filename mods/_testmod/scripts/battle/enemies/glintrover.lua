-- An enemy with a script of six turns. It drifts about, and can hardly be spared.
local Glintrover, super = Class(EnemyBattler)

local SCRIPT = {"starwings", "starwingsfaster", "staract", "starwings", "starwingsfaster", "starup"}
local TRICK_TURN = 3  -- in which the soul turns blue, for good

-- Where it wants to be after so many frames, by mode.
local PATHS = {
  normal = function(t) return 530 + 20 * math.sin(0.08 * t), 238 + 10 * math.sin(0.04 * t) end,
  shoot = function(t) return 490 + 10 * math.sin(0.08 * t), 188 + 40 * math.sin(0.04 * t) end,
  still = function() return 490, 188 end,
}

local LINES = {"woof", "glint", "rover", "good   boy", "sit", "no   you", "[style:dark_menu][color:yellow]twinkle"}
local FRIENDLY_LINES = {"oh", "walkies?"}
local X_ACTIONS = {pellam = "* Pellam offered a biscuit.", marvi = "* Marvi threw a stick."}

function Glintrover:init()
  super.init(self)
  self.name = "Glintrover"
  self:setActor("glintrover")
  self:setAnimation("wings")

  self.max_health, self.health = 2400, 2400
  self.attack, self.defense = 1, 0
  self.money = 123456
  self.spare_points = 0
  self.waves = {"starwingsfaster"}  -- after the script

  self.check = "AT 1 DF 1 Yes, [sound:vine_boom][offset:0,-16][font:main_mono,64]1[offset:0,16][font:reset][wait:10]."
    .. "\n* But,[wait:5] oh,[wait:5] so often."
  self.text = {
    "* Glintrover is      [color:yellow]shedding",
    "* The dog is      [color:yellow]overhead",
    "* Smells of wet      [color:yellow]starlight",
    "* Somebody      let it off the   [color:yellow]lead",
  }
  self.low_health_text = "* Glintrover is      flickering"
  self.text_override = nil  -- what it says next, once

  self.progress = 0  -- turns that are over
  self.blue = false  -- the encounter makes a BlueSoul
  self.mode, self.timer = "normal", 0
  self.ease, self.ease_timer = false, 0  -- from the old place onto the mode's path
  self.old_x, self.old_y = self.x, self.y

  self:registerAct("Glint rover", "")
  self:registerAct("Scarlet Cannon", "Red\nDamage", {"marvi"}, 60)
  self:registerAct("DualHeal", "Heals\neveryone", {"pellam"}, 50)
end

-- --- movement

function Glintrover:setMode(mode)
  self.mode = mode
  self.old_x, self.old_y = self.x, self.y
  self.ease, self.ease_timer = true, 0
end

function Glintrover:drift()
  self.timer = self.timer + DTMULT
  local x, y = self.old_x, self.old_y
  if PATHS[self.mode] then x, y = PATHS[self.mode](self.timer) end
  if self.ease then
    self.ease_timer = math.min(self.ease_timer + 0.05 * DTMULT, 1)
    self.ease = self.ease_timer < 1
    x, y = Utils.ease(self.old_x, x, self.ease_timer, "out-quad"), Utils.ease(self.old_y, y, self.ease_timer, "out-quad")
  end
  self:setPosition(x, y)
end

function Glintrover:update()
  super.update(self)
  if not self.done_state and Game.battle.state ~= "TRANSITION" then self:drift() end
  for _, character in pairs(Game.battle.enemy_world_characters) do character:remove() end
end

-- --- turns

function Glintrover:onTurnEnd() self.progress = self.progress + 1 end

function Glintrover:getEncounterText()
  if self.progress + 1 ~= TRICK_TURN then return super.getEncounterText(self) end
  return "* Glintrover has learnt a new\n[color:blue]trick[offset:0,-8][color:red][font:main_mono,48]!!"
end

function Glintrover:getNextWaves()
  local turn = self.progress + 1
  if not SCRIPT[turn] then return super.getNextWaves(self) end
  if turn > TRICK_TURN then self.blue = true end
  return {SCRIPT[turn]}
end

function Glintrover:getEnemyDialogue()
  local line = self.text_override
  self.text_override = nil
  return line or Utils.pick(self.mercy >= 100 and FRIENDLY_LINES or LINES)
end

-- For its waves. A star hurts in every frame of a touch.
function Glintrover:spawnStar(wave, x, y, direction, speed, parent)
  local star = wave:spawnBulletTo(parent, "bullets/star", x, y)
  star.physics.direction, star.physics.speed = direction, speed
  star.inv_timer, star.destroy_on_hit = 1 / 30, false
  return star
end

-- --- acts

function Glintrover:isXActionShort(battler) return true end

function Glintrover:onAct(battler, name)
  if name == "DualHeal" then
    Game.battle:powerAct("dual_heal", battler, "pellam")
  elseif name == "Scarlet Cannon" then
    Game.battle:powerAct("scarlet_cannon", battler, "marvi", self)
  elseif name == "Glint rover" then
    self:addMercy(0.01)
    return "* It      swallowed your ACT"
  elseif name == "Standard" then
    self:addMercy(0.01)
    local line = X_ACTIONS[battler.chara.id]
    return line and line .. " [color:yellow]Swallowed" or "* " .. battler.chara:getName() .. " said \"good dog\"."
  else
    return super.onAct(self, battler, name)
  end
end

function Glintrover:onShortAct(battler, name)
  if name ~= "Standard" then return end
  self:addMercy(0.1)
  return X_ACTIONS[battler.chara.id]
end

function Glintrover:onSpared()
  super.onSpared(self)
  self.sprite:resetSprite()
  Game.battle.music:stop()
end

return Glintrover
