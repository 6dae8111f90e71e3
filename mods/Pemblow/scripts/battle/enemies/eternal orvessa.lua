-- The hidden boss. She never leaves the battle: beaten or spared, a scene takes over and ends it.
local Eternal, super = Class(EnemyBattler)

local FASTEST_SPIN = 0.32  -- of the map's film strip

function Eternal:init()
  super.init(self)
  self.name, self.check = "永恒的Orvessa", "你的心跳加速。"
  self:setActor("eternal_orvessa")
  self.max_health, self.health, self.attack = 5250, 5250, 13
  self.spare_points, self.auto_spare, self.exit_on_defeat, self.tired_percentage = 0, true, false, 0

  -- She speaks in pictures; the words and the turns' texts are her companion's.
  self.text = {}
  self.dialogue = {
    "\n[image:text/static, 0, 0, 2, 2, 0.1]\n\n",
    "\n[image:text/break_heart, 0, 0, 2, 2, 0.075]\n\n",
    "\n[image:text/eternal_orvessa_laugh, 0, 0, 2, 2, 0.075]\n\n",
  }
  self.dialogue_offset = {0, -36}

  -- Once in this order, then at random.
  self.waves = {
    "eternal_orvessa/beginning",
    "eternal_orvessa/carousel",
    "eternal_orvessa/mirrors",
    "eternal_orvessa/diamonds",
    "eternal_orvessa/bounce",
    "eternal_orvessa/beginning_hard",
    "eternal_orvessa/carousel_hard",
    "eternal_orvessa/mirrors_hard",
    "eternal_orvessa/diamonds_hard",
    "eternal_orvessa/bounce_hard",
    "eternal_orvessa/prefinal",
    "eternal_orvessa/final",
    "eternal_orvessa/charges",
  }
  self.random_waves, self.wave_count = self.waves, 0

  self:registerAct("曝光")
  self:registerAct("曝光X", nil, "all")
  self:registerAct("信任", "双重\n治疗", "all", 32)
end

-- --- acts

function Eternal:onAct(battler, name)
  if name == "曝光" then
    self:expose(true)
    self:addMercy(2)
    return "* 你尝试给Orvessa曝光!"
  elseif name == "曝光X" then
    self:expose(false)
    self:addMercy(9)
    return "* 所有人都尝试给Orvessa曝光!"
  elseif name == "信任" then
    for _, member in ipairs(Game.battle.party) do member:heal(Random.whole(40, 80)) end
    return Utils.pick({"* 你信任着你自己和你的朋友。\n[wait:8]这温暖了你的灵魂。", "* 你绝不让Orvessa的乌光蒙蔽双眼。"})
  elseif name == "护盾支持" then
    Assets.playSound("supportshield")
    GreenSoul.hasSecondShield = true
    return "* 你创造了第二面盾牌!"
  elseif name == "危机自毁" then
    Assets.playSound("postdestruct")
    GreenSoul.isExplosive = true
    return "* 你的灵魂现在变得易爆了!"
  end
  return super.onAct(self, battler, name)
end

function Eternal:onCheck(battler)
  self:getActiveSprite():setHeadAnimation("check", nil, false)
  return super.onCheck(self, battler)
end

-- Light falls on the film: for a moment nothing is left of her.
function Eternal:expose(fast)
  Assets.playSound("o_expose", 0.5, 1.1)
  if not fast then Assets.playSound("o_expose", 0.5, 0.9) end
  self:getActiveSprite():setHeadAnimation("hurt", nil, false)

  local time, timer = fast and 0.225 or 0.32, self:addChild(Timer())
  timer.pxSize = {0, 0}
  local tint = self:addFX(RecolorFX(1, 1, 1, 1, 1))
  local exposure = self:addFX(ShaderFX("exposure", {pxSize = function() return timer.pxSize end}, true))

  timer:tween(time, timer.pxSize, {9999, 9999})
  timer:tween(time, tint.color, {0, 0, 0.5, 0.5}, "linear", function()
    timer:tween(time, timer.pxSize, {0, 0})
    timer:tween(time + 0.1, tint.color, {1, 1, 1, 1}, "linear", function()
      self:removeFX(exposure)
      self:removeFX(tint)
      timer:remove()
    end)
  end)
  if not fast then self:shake(4, 2, 0.5, 1 / 15) end
end

function Eternal:onHurt(damage, battler)
  self:expose(true)
  return super.onHurt(self, damage, battler)
end

function Eternal:cam_flash()
  local sparkle = self:addChild(Sprite("effects/sparkle", self.width / 2 + 6, self.height / 2 - 15))
  sparkle:setOrigin(1, 1)
  sparkle:setScale(2)
  sparkle:fadeOutAndRemove(0.5)
  local target = {scale_x = 3, scale_y = 3, x = sparkle.x - 4, y = sparkle.y - 4}
  sparkle:addChild(Timer()):tween(0.5, sparkle, target, "out-sine")
  Assets.playSound("camera")
end

-- --- her turn

function Eternal:onTurnStart()
  local sprite = self:getActiveSprite()
  if sprite.setHeadAnimation then sprite:setHeadAnimation() end
  return super.onTurnStart(self)
end

function Eternal:getEnemyDialogue()
  return Utils.pick(self.dialogue)
end

function Eternal:onBubbleSpawn(bubble)
  Assets.playSound("eternal orvessa dislike", 0.9, 0.5 + Random.real())
  self:getActiveSprite():setHeadAnimation("talk", 0.1)
  return super.onBubbleSpawn(self, bubble)
end

function Eternal:selectWave()
  self:getActiveSprite():setHeadAnimation()

  local map = Game.world and Game.world.map
  if map and map.spin_speed and map.spin_speed < FASTEST_SPIN then
    map.timer:tween(0.5, map, {spin_speed = Utils.round(map.spin_speed + 0.01, 0.01)}, "in-sine")
  end

  self.wave_count = self.wave_count + 1
  if #self.waves == 0 then return end
  self.selected_wave = self.waves[self.wave_count] or Utils.pick(self.random_waves)
  return self.selected_wave
end

-- --- her two ends

-- The first end counts: the blows and acts that were under way beside it begin no second one.
function Eternal:beginEnding(name)
  if self.ending then return end
  self.ending = name
  Game.battle:startCutscene("eternal_orvessa", name, self)
  Game.battle:resetAttackers()
end

function Eternal:onDefeat()
  self:beginEnding("fight")
  local panel = Game.battle.battle_ui
  if panel.attacking then panel:endAttack() end
end

-- A spell that would freeze her is a blow like any other.
function Eternal:freeze()
  self:onDefeat()
end

function Eternal:onSpared()
  self:beginEnding("mercy")
end

return Eternal
