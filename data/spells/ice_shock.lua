-- Ice on one enemy. One that it defeats is frozen.
local IceShock, super = Class(Spell, "ice_shock")

function IceShock:init()
  super.init(self)
  self.name = "Cold Snap"
  self.effect = "Icy\ndamage"
  self.description = "A whole winter morning, all at once,\ndown the collar of one enemy."

  self.cost = 16
  self.target = "enemy"
  self.tags = {"ice", "damage"}
end

function IceShock:getTPCost(member)
  local cost = super.getTPCost(self, member)
  return member and member:checkWeapon("thornring") and Utils.round(cost / 2) or cost
end

function IceShock:getDamage(user, target)
  local strength = Utils.clamp(user.chara:getStat("magic") - 10, 1, 999)
  return math.ceil(30 * strength + 90 + Utils.random(10))
end

local function addCrystal(x, y)
  local crystal = Sprite("effects/icespell/snowflake", x, y)
  crystal:setOrigin(0.5, 0.5)
  crystal:setScale(1.5)
  crystal.layer = BATTLE_LAYERS["above_battlers"]
  return Game.battle:addChild(crystal)
end

local function scatterFlakes(crystal)
  for degrees = 0, 300, 60 do
    local flake = IceSpellEffect(crystal.x, crystal.y)
    flake:setScale(0.75)
    flake.physics.direction = math.rad(degrees)
    flake.physics.speed = 8
    flake.physics.friction = 0.2
    flake.layer = BATTLE_LAYERS["above_battlers"] - 1
    Game.battle:addChild(flake)
  end
end

function IceShock:onCast(user, target)
  user.chara:addFlag("iceshocks_used", 1)
  local battle = Game.battle  -- an enemy's end may be the battle's
  local x, y = target:getRelativePos(target.width / 2, target.height / 2, battle)

  battle.timer:script(function(wait)
    wait(1 / 30)
    Assets.playSound("icespell")
    local crystals = {}
    for _, offset in ipairs({{-25, -20}, {25, -20}, {0, 20}}) do
      table.insert(crystals, addCrystal(x + offset[1], y + offset[2]))
      wait(3 / 30)
    end

    battle:addChild(IceSpellBurst(x, y))
    for _, crystal in ipairs(crystals) do scatterFlakes(crystal) end
    wait(1 / 30)
    for _, crystal in ipairs(crystals) do crystal:remove() end
    wait(4 / 30)

    target:hurt(self:getDamage(user, target), user, function() target:freeze() end)
    battle:finishActionBy(user)
  end)
  return false
end

return IceShock
