-- Orvessa performs her old show, with Tolan's old toys. Tricks in return win her over.
local Orvessa, super = Class(EnemyBattler)

local trick, grand_trick = "变戏法", "变戏法X"

function Orvessa:init()
  super.init(self)
  self.name = "Orvessa"
  self:setActor("orvessa")
  self.check = "一个虚幻的存在。"

  self.max_health, self.health = 960, 960
  self.attack = 11
  self.money = 50
  self.spare_points = 5
  self.waves = {"orvessa/ball", "orvessa/flash", "orvessa/trains", "orvessa/doll", "orvessa/jackbox"}

  self.text = {
    "* Orvessa向不存在的二楼包厢鞠躬。",
    "* 空气里有股旧胶卷的味道。",
    "* Marvi正恶狠狠地瞪着一棵\n无辜的树。",
    "* Pellam朝着大概的方向,\n礼貌地鼓了鼓掌。",
    "* 这些玩具的底下,\n都歪歪扭扭地写着你的名字。",
  }

  self.dialogue = 0  -- the turns on which she has spoken
  self.dialogue_text = {
    {"各位观众![wait:2]\n请入座!", "看不见我的两位,\n请面朝有风的地方。"},
    {"还记得这个吗,\nTOLANSSS?", "你从前每次都缩:\n再来一遍!"},
    {"你的新朋友\n会变森么?", "只会一直陪着你?\n...好厉害的戏法。"},
    {"节目单就到这里。", "往常这个丝候,\n你就该回家了。", "所以今天加演!\n一直加演!"},
  }
  self.random_dialogue_text = {
    "抽一张牌!\n哎呀, 又嘶\n\"等一下\"。",
    "水晶球缩,\n你马上就回来。\n它每天都这么缩。",
    "玩具我都留着呢,\n一件也没落灰!",
    {"看小鸟!\n别动, 别动...", "唉, 又造糊了。\n你总嘶在动。"},
    {"祖传蛇油!\n包治百病!", "健忘除外。\n我试过了。"},
  }

  self:registerAct(trick, "是魔法")
  self:registerAct(grand_trick, "是\n超级魔法", "all", 25)
  self:registerActFor("pellam", trick)
  self:registerActFor("marvi", trick)
end

-- --- her turn

Orvessa.selectWave = selectFreshWave

function Orvessa:getEnemyDialogue()
  self.dialogue = self.dialogue + 1
  return self.dialogue_text[self.dialogue] or Utils.pick(self.random_dialogue_text)
end

function Orvessa:cam_flash()
  Assets.playSound("camera")
  local sparkle = self:addChild(Sprite("effects/sparkle", self.width / 2 + 6, self.height / 2))
  sparkle:setOrigin(1, 1)
  sparkle:setScale(2)
  sparkle:fadeOutAndRemove(0.5)
  local goal = {scale_x = 3, scale_y = 3, x = sparkle.x - 4, y = sparkle.y - 4}
  sparkle:addChild(Timer()):tween(0.5, sparkle, goal, "out-sine")
end

-- --- acts

-- The pose stands on the member's feet, whatever its height. Not everybody has one.
local function strikePose(member)
  local actor = member.actor
  local id = actor:getSpritePath() .. "/trick"
  local pose = Assets.getTexture(id)
  if pose then member:setActSprite(id, 0, actor:getHeight() - pose:getHeight()) end
end

function Orvessa:getXAction(battler) return trick end

function Orvessa:onAct(battler, name)
  if name == trick then
    self:addMercy(7)
    return "* 你向Orvessa变了一出炫酷的戏法!"
  elseif name == grand_trick then
    for _, member in ipairs(Game.battle.party) do strikePose(member) end
    self:addMercy(25)
    return "* 所有人都向Orvessa变了炫酷的戏法!"
  end
  return super.onAct(self, battler, name)
end

-- --- leaving

-- Nobody grows stronger by beating an illusion.
function Orvessa:onDefeatRun(damage, battler)
  self.hurt_timer = -1
  self.defeated = true
  Game.battle.timer:after(1, function()
    local sprite = self:getActiveSprite()
    sprite:setAnimation("defeat")
    NotFatalEffect.dissolve(self, sprite)
    Assets.playSound("orvessa dislike")
    Assets.playSound("deathnoise", 1, 0.5)
  end)
  self:defeat("VIOLENCED", true)
  Game.battle.used_violence = false
end

-- She stays for the applause.
function Orvessa:spare(pacify)
  Game.battle.spare_sound:stop()
  Game.battle.spare_sound:play()
  Assets.playSound("orvessa huh")
  self:defeat(pacify and "PACIFIED" or "SPARED", false)
  self:onSpared()
end

return Orvessa
