-- From the theatre into the hidden fight: Orvessa's welcome, the puppet's coming, and the one lesson about the shield.
-- `cast` holds the characters by their ids, and the puppet as `boss`. In the void, places are those on the screen.

local VOID, DIMMING, LIT, TRAILS, CURTAIN, FLASH = 550, 1000, 1001, 1005, 1009, 1500  -- layers

local WELCOME = {
  "* 欢迎光临, 各位观众。\n* 随便坐, 哪儿都空着。",
  "* ...",
  "* 小心第三块地板。[wait:6]\n* 你以前总在那儿绊倒。",
  "* 这座戏院早就关门了。\n* 可嘶有个小孩不识字,\n看不懂门上的告示。",
  "* 小孩坐在第一排,[wait:6]\n对着空台子鼓掌。",
  "* 鼓着鼓着,[wait:8]\n台上就有了我。",
  "* 我们一天演三场。\n* 场场满座。[wait:6]\n* 一个人也嘶满座。",
  "* 后来有天傍晚,\n我想给我们俩造张相。",
  "* 快门都打开了, 你缩:[wait:6]\n\"等一下, 我去叫人。\"",
  "* 好啊, 我缩。[wait:8]\n* 我等一下。",
  "* 你想起来了吧,[wait:4]\nTOLANSSS?\n* 不然你不会认得路。",
  "* 看见这台相机了吗?[wait:6]\n* 快门到现在还开着。",
  "* 十年的光, 全落在\n同一张造片上。\n* 你猜它造出了森么?",
  "* 那么,[wait:8] 第一排的观众。[wait:8]\n* 准备好面对真相了吗?",
}

local function shakeAll(cast, ...)
  for _, character in pairs(cast) do character:shake(...) end
end

local function cover(color, alpha, layer)
  return Game.world:addChild(Stagecraft.cover(color, alpha, layer))
end

local function fix(object, layer)
  object:setParallax(0, 0)
  object:setLayer(layer)
  return object
end

local function knockOver(cast)
  cast.tolan:setSprite("fell")
  cast.marvi:setSprite("shock_right")
  cast.pellam:setSprite("fall")
end

-- --- in the theatre

local function meet(cutscene, cast)
  local orvessa = cast.orvessa
  cutscene:detachFollowers()
  cutscene:detachCamera()
  cutscene:setTextboxTop(false)
  cutscene:panTo(orvessa, 1)
  for id, place in pairs({marvi = {240, 692}, pellam = {320, 662}, tolan = {400, 687}}) do
    cast[id]:setFacing("down")
    cutscene:walkTo(cast[id], place[1], place[2], 1.5, "down", true)
  end
  cutscene:wait(1.75)

  for _, line in ipairs(WELCOME) do cutscene:text(line, nil, orvessa) end
  local ready = cutscene:choicer({"是的", "没有"}) == 1
  orvessa:setSprite("idle")
  Game.world.music:stop()
  if ready then
    cutscene:text("* 很好。[wait:6]\n* 剩下的, 都交给雾吧。", nil, orvessa)
  else
    cutscene:text("* 没关系。\n* 那天我也没准备好。", nil, orvessa)
    cutscene:text("* 剩下的, 都交给雾吧。", nil, orvessa)
  end

  Assets.playSound("smog")
  Assets.playSound("wing")
  cast.tolan:setSprite("fell")
  cast.tolan:shake(4)
  cutscene:wait(0.1)
  knockOver(cast)
  cast.marvi:shake(4)
  cast.pellam:shake(4)
  cutscene:fadeOut(2, {color = {0.75, 0.75, 0.75}})
  cutscene:wait(2)
end

local function enterVoid(cutscene, cast)
  cover(COLORS.black, 1, VOID)
  for id, y in pairs({tolan = 152, marvi = 252, pellam = 352}) do fix(cast[id], VOID + 1):setPosition(96, y) end
  cast.orvessa = fix(cutscene:spawnNPC("orvessa", 560, 288), VOID + 1)
  cast.orvessa:setSprite("dark")
  cast.boss = fix(cutscene:spawnNPC("eternal_orvessa", 464, 260), VOID + 2)
  cast.boss.sprite.parts.body.visible = false

  cutscene:text("* 喂! 怎么回事!?\n* 谁把地板收走了!?", nil, cast.marvi)
  cutscene:text("* Tolan![wait:4] 醒醒呀!\n* 我的灯照不到你了!", nil, cast.pellam)
  cutscene:wait(0.5)
  cutscene:fadeIn(1)
  cutscene:wait(1)
end

-- --- the puppet gathers herself from splinters

local function drawInShard(cast)
  local boss = cast.boss
  local size = boss.sprite.parts.body.scale_x
  local shard = boss:addChild(Sprite("effects/eternal orvessa/shard", Random.whole(-32, 96), Random.whole(-32, 96)))
  shard:play(2 / 30, true)
  shard:setScale(0.5)
  shard.alpha, shard.layer = 0, boss.layer + 1
  local missing = math.abs(1 - size)
  local arrived = {x = 8 + 16 * missing, y = 8 + 52 * missing, alpha = 1, scale_x = size + 1, scale_y = size + 1}
  Stagecraft.vanish(shard, 0.75, arrived, "in-cubic")
  shakeAll(cast, 2 * size * Random.whole(-1, 1), 2 * size * Random.whole(-1, 1), 0.5)
end

local function assemble(cutscene, cast)
  local boss, fader = cast.boss, Game.world.fader
  local body = boss.sprite.parts.body
  Assets.playSound("eternal orvessa appear")
  function boss.sprite.timer:update() end

  local white = body:addFX(ColorMaskFX({1, 1, 1}, 1))
  body:setScale(0)
  body:setScaleOrigin(1, 1)
  body.visible = true

  local timer = boss:addChild(Timer())
  timer:every(0.1, function() drawInShard(cast) end)
  timer:tween(3, body, {scale_x = 1, scale_y = 1}, "in-out-cubic", function()
    Stagecraft.shatterSound()
    shakeAll(cast, 9, 9, 0.5)
    fader:setLayer(boss.layer + 25)
    fader:transition(function() body:removeFX(white) end, nil, {color = COLORS.white, speed = 0.15})
    Stagecraft.shardBurst(boss)
    timer:remove()
  end)
  cutscene:wait(5)
  fader:setLayer(WORLD_LAYERS.above_ui)
end

-- --- she gathers light in her mouth

local function sparkle(parent, x, y, layer)
  local sprite = parent:addChild(Stagecraft.centred("effects/sparkle", x, y))
  sprite:setScale(0)
  sprite.alpha, sprite.layer = 0, layer or 0
  return sprite
end

-- Answers the sparkles that are left hanging, their core among them.
local function charge(cutscene, boss)
  boss.sprite:setHeadAnimation("open_mouth", 0.08, false)
  Assets.playSound("eternal orvessa charge")
  local timer, core = boss:addChild(Timer()), sparkle(boss, 4, 4, boss.layer + 1)
  local sparkles = {core}

  timer:every(0.05, function()
    local radius, angle, size = Random.whole(64, 96), math.rad(Random.whole(0, 360)), 0.5 + Random.real()
    local flying = sparkle(boss, radius * math.cos(angle), radius * math.sin(angle), boss.layer + 1)
    table.insert(sparkles, flying)
    timer:tween(0.8, flying, {x = 4, y = 4, alpha = 0.5, scale_x = size, scale_y = size}, "in-out-circ", function()
      Utils.removeFromTable(sparkles, flying)
      flying:remove()
    end)
  end)

  timer:tween(3, core, {scale_x = 3, scale_y = 3, alpha = 0.5}, "in-out-circ")
  timer:tween(3, sparkle(core, 6, 6), {scale_x = 2, scale_y = 2, alpha = 0.5}, "in-out-cubic")
  timer:after(1.5, function()
    local ring = core:addChild(Ellipse(6, 6, 0))
    ring.line, ring.line_width, ring.alpha = true, 6, 0.25
    Stagecraft.vanish(ring, 1, {width = 32, height = 32, line_width = 0, alpha = 0.75}, "in-out-sine")
  end)

  cutscene:wait(3.25)
  timer:remove()
  return sparkles
end

-- --- the lesson

local function turnGreen(cutscene, cast)
  local heart = Sprite("player/heart_dodge", cast.tolan.x + 150, cast.orvessa.y - cast.orvessa.height - 109)
  heart:setColor(1, 0, 0)
  heart:addChild(FlashFade("player/heart_dodge", 0, 0))
  Game.world:addChild(fix(heart, LIT))
  cutscene:wait(0.5)

  Assets.playSound("greatshine", 1, 0.8)
  Assets.playSound("greatshine", 1, 1)
  Assets.playSound("closetimpact", 1, 1.5)
  heart:setColor(0, 192 / 255, 0)
  heart:addChild(FlashFade("player/heart_dodge", 0, 0))
  for _, flash in ipairs(Stagecraft.flashSoul(heart)) do flash:setScaleOrigin(0.5, 0.5) end
  shakeAll(cast, 6)
  cutscene:wait(1)
  return heart
end

-- Time stands still until the player turns the shield towards her.
local function teach(cutscene, heart)
  Assets.playSound("spearappear")
  local soul = heart:addChild(GreenSoul(heart.width / 2, heart.height / 2))
  soul:setScale(0)
  soul.sprite:remove()
  soul.can_defend = false

  local timer, hint = heart:addChild(Timer()), SimpleText("按 [右键]", -32, -48)
  timer:tween(0.5, soul, {scale_x = 1, scale_y = 1}, "out-sine", function() soul.can_defend = true end)
  timer:after(1.5, function()
    heart:addChild(hint):setScale(0.5)
    hint.alpha = 0
    timer:tween(0.25, hint, {alpha = 0.5}, "out-sine")
  end)

  cutscene:wait(function() return Input.down("right") end)
  timer:remove()
  hint:remove()
  soul.can_defend = false
  return soul
end

local function fire(cast, heart)
  Assets.playSound("eternal orvessa laser")
  Stagecraft.vanish(cover(COLORS.white, 0.5, FLASH), 0.25, {alpha = 0})
  local beam = Game.world:addChild(fix(Sprite("effects/eternal orvessa/laser", heart.x + 36, heart.y - 2), cast.boss.layer + 4))
  beam:setOrigin(0, 0.5)
  beam:setScale(1, 1.1)
  Stagecraft.vanish(beam, 0.36, {scale_y = 0}, "out-cubic")
  shakeAll(cast, 9)
  beam:shake(-9)
  heart:shake(9)
end

local SoulTrail, super = Class(Sprite)

function SoulTrail:init(heart)
  super.init(self, "player/heart", heart.x, heart.y)
  self:setScale(heart.scale_x)
  self.color, self.alpha = heart.color, 0.6
  Game.world:addChild(fix(self, TRAILS))
end

function SoulTrail:update()
  self.alpha = self.alpha - 0.08
  if self.alpha < 0 then self:remove() end
end

local function returnHeart(tolan, heart, soul)
  Assets.playSound("spearappear")
  heart:setLayer(tolan.layer + 1)
  local timer = heart:addChild(Timer())
  timer:tween(1, heart, {x = tolan.x, y = tolan.y - tolan.height, scale_x = 0, scale_y = 0}, "out-sine")
  timer:tween(0.5, soul, {scale_x = 0, scale_y = 0}, "in-out-circ", function() soul:remove() end)
  timer:every(0.05, function()
    if not soul.parent then return false end
    SoulTrail(heart)
  end)
end

local function lesson(cutscene, cast, sparkles)
  Assets.playSound("noise")
  for _, id in ipairs({"tolan", "boss", "orvessa"}) do cast[id]:setLayer(LIT) end
  local dimming = cover(COLORS.black, 0.75, DIMMING)

  local heart = turnGreen(cutscene, cast)
  local soul = teach(cutscene, heart)
  for _, left in ipairs(sparkles) do left:remove() end
  dimming:remove()
  Assets.playSound("noise")
  cutscene:wait(0.1)

  fire(cast, heart)
  cutscene:wait(0.75)
  returnHeart(cast.tolan, heart, soul)
end

-- --- on with the show

local function standUp(cutscene, cast)
  local function faceHer(character)
    character:resetSprite()
    character:setFacing("right")
  end
  Assets.playSound("wing")
  cast.tolan:setSprite("sit")
  cast.tolan:shake(4)
  faceHer(cast.marvi)
  cast.marvi:shake(4)
  faceHer(cast.pellam)
  cutscene:wait(0.5)
  cast.boss.sprite:restHead("close_mouth")
  faceHer(cast.tolan)
  cutscene:wait(0.5)
end

local function announce(cutscene, cast)
  cutscene:text("* 哎呀, 灵魂护着自己的\n花样可真多。\n* 好, 就这样, 别动。", nil, cast.orvessa)
  cutscene:text("* 不过往后随也不会来救你。\n* 因为你会让他们每一个,\n都等在某个门口。", nil, cast.orvessa)
  cutscene:text("* 别怪我。\n* 造片里有森么,\n都嘶你自己摆进去的。", nil, cast.orvessa)
  cutscene:text("* 各位观众![wait:6]\n* 盛大的幻术, 现在开演!", nil, cast.orvessa)

  cast.boss.sprite:setHeadAnimation("talk")
  shakeAll(cast, 6, 6)
  for _, pitch in ipairs({0.5, 1, 1.3}) do Assets.playSound("eternal orvessa laugh", 1, pitch) end
  cutscene:wait(1)
  cover(COLORS.black, 0, CURTAIN):fadeTo(1, 0.5)
  cutscene:wait(1.5)
end

return function(cutscene)
  local cast = {}
  for _, id in ipairs({"tolan", "marvi", "pellam", "orvessa"}) do cast[id] = cutscene:getCharacter(id) end

  meet(cutscene, cast)
  enterVoid(cutscene, cast)
  assemble(cutscene, cast)
  lesson(cutscene, cast, charge(cutscene, cast.boss))
  standUp(cutscene, cast)
  announce(cutscene, cast)

  cutscene:endCutscene()
  Game.world:loadMap("eternal orvessa arena")
  Game:encounter("eternal orvessa", true)
end
