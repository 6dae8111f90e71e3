-- Sandbags are thrown at Selkira, until her balloon has had enough.

local function slap(bag)
  local effect = Stagecraft.centred("effects/attack/slap", bag.x + 16, bag.y)
  effect:setScale(2)
  effect:play(0.05, false, function() effect:remove() end)
  Game.battle:addChild(effect)
end

local function windUp(battler)
  battler:setAnimation("battle/attack")
  Assets.playSound("grab")
end

-- Tolan flies highest, and so throws the flattest.
local function isFlatThrower(battler) return battler.chara.id == "tolan" end

local function throw(battler)
  local bag = Sprite("battle/bag", battler.x, battler.y - 64)
  bag:setScale(2)
  bag.physics.speed_x, bag.physics.speed_y = 18, isFlatThrower(battler) and -10 or -15
  bag.physics.gravity = 0.6
  return Game.battle:addChild(bag)
end

local function jolt(selkira)
  Assets.playSound("damage")
  Assets.playSound("voice/selkira")
  selkira:setSprite("shock")
  selkira:shake(12)
  for _, part in ipairs(selkira.parts) do part:shake(8, 0) end
end

local function hit(selkira, bag, mercy)
  slap(bag)
  jolt(selkira)
  selkira:addMercy(mercy)
end

return {
  overthrow = function(cutscene, battler, selkira)
    windUp(battler)
    local bag = throw(battler)
    slap(bag)
    cutscene:wait(isFlatThrower(battler) and 0.72 or 0.62)
    hit(selkira, bag, 50)
    cutscene:wait(1)
    bag:remove()
    selkira:setAnimation("battle/idle")
  end,

  overthrowX = function(cutscene, _, selkira)
    local bags = {}
    for i, battler in ipairs(Game.battle.party) do
      windUp(battler)
      cutscene:wait(0.2)
      bags[i] = throw(battler)
    end
    cutscene:wait(0.4)

    local hits = {bags[1], bags[2]}  -- a third one misses
    for _, bag in ipairs(hits) do
      hit(selkira, bag, 6)
      cutscene:wait(0.1)
    end
    cutscene:wait(1)
    for _, bag in ipairs(hits) do bag:remove() end
    selkira:setAnimation("battle/idle")
  end,

  ending = function(cutscene, selkira)
    local battle = Game.battle
    cutscene:closeText()  -- of a SPARE: reading it would let the turn go on
    battle.music:stop()
    for _, battler in ipairs(battle.party) do
      battler:setAnimation("battle/idle")
      battle:clearActionIcon(battler)  -- of a choice that never came to it
    end
    cutscene:wait(1.25)
    jolt(selkira)
    cutscene:wait(0.5)
    cutscene:battlerText(selkira, "EEEEK!!\nwhat's that\nhissing?! O_O")
    cutscene:battlerText(selkira, "um. everyone.\nthe pony is\ngoing down now ;_;")
    selkira:slideTo(900, 900, 3.5)
    cutscene:wait(3)
    cutscene:after(function()
      battle:setState("TRANSITIONOUT")
      battle.encounter:onBattleEnd()
    end)
  end,
}
