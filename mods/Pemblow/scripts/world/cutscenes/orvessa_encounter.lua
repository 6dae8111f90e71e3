-- The meeting in the grove, the first fight, and what the three make of it. After a game over the talk is left out.
local function getParty(cutscene)
  return cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi"), cutscene:getCharacter("pellam")
end

local function say(cutscene, speaker, face, ...)
  cutscene:setSpeaker(speaker)
  for _, line in ipairs({...}) do cutscene:text("* " .. line, face) end
end

local function takePlaces(cutscene)
  local tolan, marvi, pellam = getParty(cutscene)
  cutscene:detachFollowers()
  cutscene:detachCamera()
  cutscene:setTextboxTop(false)

  local orvessa = cutscene:spawnNPC("orvessa", 1140, 310)
  orvessa:setSprite("cloth")

  local height = tolan.actor:getHeight()
  cutscene:panTo(940, 335, 1)
  cutscene:walkTo(tolan, 688, 386 - 4 * height, 1, "right", true)
  cutscene:walkTo(marvi, 684, 374 - 2 * height, 1, "right", true)
  cutscene:walkTo(pellam, 680, 390 - height, 1, "right", true)
  cutscene:wait(1.75)
  return orvessa
end

local function wonder(cutscene)
  local _, marvi, pellam = getParty(cutscene)
  say(cutscene, marvi, "suspicious", "喂,[wait:4] Tolan。\n怎么不走了?", "前面啥也没有。[wait:8]\n你盯着空气看什么呢?")
  say(cutscene, pellam, "frown_b", "那个...[wait:6] 你的脸色,\n像灯快没油了似的。")
end

local function unveil(cutscene, orvessa)
  Assets.playSound("ghostappear", 1, 1.5)
  orvessa:shake(2)
  orvessa:setAnimation("appear")
  cutscene:wait(0.75)
end

local function takePicture(cutscene, orvessa)
  local tolan = cutscene:getCharacter("tolan")
  cutscene:walkTo(orvessa, tolan.x + 160, tolan.y + 20, 0.5)
  cutscene:wait(0.5)
  orvessa:setAnimation("on")
  cutscene:wait(0.75)

  Assets.playSound("camera")
  local sparkle = orvessa:addChild(Sprite("effects/sparkle", 6, 6))
  Game.world.timer:tween(0.5, sparkle, {x = -2, alpha = 0}, "out-sine", function() sparkle:remove() end)
  cutscene:wait(0.75)
  orvessa:setAnimation("world_off")
  cutscene:wait(0.5)
end

-- For the length of one line the show stops.
local function falter(cutscene, orvessa, line)
  Game.world.music:pause()
  orvessa:setSprite("sad")
  say(cutscene, orvessa, nil, line)
  Game.world.music:resume()
  orvessa:setSprite("idle")
end

local function fireAtNothing(cutscene, orvessa)
  local marvi = cutscene:getCharacter("marvi")
  Game.world.music:stop()
  cutscene:wait(0.25)
  marvi:setAnimation("battle/gruff_cannon")
  local beam = GruffCannonBeam(false, marvi.x, marvi.y - marvi.height / 2, orvessa.x, orvessa.y - orvessa.height)
  Game.world:spawnObject(beam, "above_events")
  cutscene:wait(0.42)
  orvessa:shake(8)
  orvessa:setAnimation("hurt")
  cutscene:wait(1)
  orvessa:setAnimation("idle")
end

local function meet(cutscene, orvessa)
  local marvi = cutscene:getCharacter("marvi")
  local function patter(...) say(cutscene, orvessa, nil, ...) end
  local x, y = orvessa.x, orvessa.y

  Game.world.music:play("orvessa", 1)
  patter("各位观众![wait:6]\n各位树木![wait:6] 各位空座位!",
    "阔别多年,[wait:4] 隆重返场,[wait:4]\n伟大的Orvessa!",
    "哎呀,[wait:4] 第一排这位嘶随?[wait:8]\n这不嘶我的TOLANSSS吗!",
    "都长这么高啦![wait:6]\n别动,[wait:4] 别动...[wait:6] 看小鸟!")
  takePicture(cutscene, orvessa)
  patter("哈![wait:6] 瞧这张造片![wait:4]\n嘴张得能塞下一颗橡子!", "这表情缩的嘶:[wait:6]\n\"这位漂亮的女士嘶随?\"")
  cutscene:walkTo(orvessa, x, y, 0.5)
  cutscene:wait(0.5)

  patter("演得真像。[wait:8]\n好啦,[wait:4] 可以不演了。",
    "这两位,[wait:4] 就嘶你去叫的人吧?",
    "一块长苔的石头,[wait:4] 一只扑灯蛾。[wait:6]\n挑了这么久,[wait:4] 眼光还不错!",
    "你缩\"等一下\",[wait:6]\n我就等了一下。")
  falter(cutscene, orvessa, "...好长的一下。")
  patter("灯光![wait:4] 随把灯光调暗了?[wait:6]\n这里没有伤心的戏!",
    "他们看不见我?[wait:6] 那当然。[wait:6]\n我只卖出过一张票。",
    "来,[wait:4] TOLANSSS,[wait:4] 告诉他们,[wait:4]\n我们嘶在哪儿认识的!")
  falter(cutscene, orvessa, "...[wait:8]你不资道。")
  patter("没关系![wait:6] 忘词嘶常有的!", "我过来提醒你。[wait:6]\n近一点,[wait:4] 再近一点...")

  say(cutscene, marvi, "shy", "啧。[wait:6] Tolan,[wait:4] 你在发抖。[wait:6]\n那边有东西,[wait:4] 对吧?")
  say(cutscene, marvi, "surprise", "哦,[wait:4] 还挡着路?[wait:8]\n看不见的也得交钱!")
  fireAtNothing(cutscene, orvessa)
  patter("嘶...![wait:6]\n演出期间,[wait:4] 禁止向台上扔东西!",
    "好,[wait:4] 好。[wait:6] 既然想不起来,[wait:4]\n那就从第一幕重演。",
    "各位观众,[wait:8] 开幕!")
end

-- The grove goes dark for a moment, but for the four of them.
local function dimTheLights(cutscene, orvessa)
  local tolan, marvi, pellam = getParty(cutscene)
  Assets.playSound("orvessa battle start", 2)
  local layer, timer = WORLD_LAYERS.ui + 1, Game.world.timer
  for _, character in ipairs({tolan, marvi, pellam, orvessa}) do character:setLayer(layer) end

  local dark = Game.world:spawnObject(Rectangle(320, 0, Game.world.width, Game.world.height), layer - 0.001)
  dark:setColor(0, 0, 0, 0)
  timer:tween(0.75, dark, {alpha = 0.75}, "out-sine")
  cutscene:wait(1)
  timer:tween(0.75, dark, {alpha = 0}, "out-sine", function() dark:remove() end)
end

local function takeBow(cutscene, orvessa)
  say(cutscene, orvessa, nil, "谢谢![wait:4] 谢谢大家![wait:6]\n原来有人接戏嘶这种感觉。",
    "不过,[wait:4] 这只嘶暖场。[wait:8]\n那张造片还没拍完呢。",
    "老地方见,[wait:4] TOLANSSS。[wait:8]\n你的脚资道怎么走。")
  Assets.playSound("orvessa laugh")
  orvessa:setAnimation("laugh")
  cutscene:wait(0.1)
  Assets.playSound("deathnoise", 1, 0.5)
  NotFatalEffect.dissolve(orvessa, orvessa.sprite)
  cutscene:wait(2.25)
end

local function talkItOver(cutscene)
  local tolan, marvi, pellam = getParty(cutscene)
  marvi:resetSprite()
  say(cutscene, marvi, "suspicious", "...[wait:6]完了?[wait:6] 走了?")
  marvi:shake(4)
  marvi:setSprite("exasperated_right")
  say(cutscene, marvi, "teeth_b", "我刚才被一列\n玩具火车撞了!")
  marvi:shake(2)
  say(cutscene, marvi, "teeth", "它从我身上过去,[wait:4]\n一个子儿都没给!")

  pellam:setFacing("up")
  say(cutscene, pellam, "small_smile_side_b", "那个...[wait:6] 我倒觉得,\n演得挺用心的呢。")
  marvi:resetSprite()
  marvi:setFacing("down")
  say(cutscene, marvi, "smirk", "你鼓掌的那个方向,[wait:4]\n是个壁炉。")
  say(cutscene, pellam, "frown", "可是那些玩具都好旧,[wait:4]\n又都擦得好干净。")
  say(cutscene, pellam, "pensive", "灯照不到,[wait:4]\n不等于没有呀。[wait:8]\n那位等了很久吧。")
  say(cutscene, marvi, "nervous", "...别说了,[wait:4]\n我青苔都竖起来了。")

  marvi:setFacing("up")
  tolan:setFacing("down")
  say(cutscene, marvi, "smile", "Tolan。[wait:6] 不想说就不说。[wait:6]\n要去哪儿,[wait:4] 带上我们。")
  say(cutscene, marvi, "smirk", "敢一个人偷偷去,[wait:4]\n过路费翻倍。")
end

local function leaveGrove(cutscene)
  local tolan = cutscene:getCharacter("tolan")
  cutscene:panTo(tolan, 1)
  cutscene:wait(1)
  cutscene:fadeOut(1, {music = true})
  cutscene:wait(1.5)

  Mod.flags.encounter = false
  cutscene:endCutscene()  -- the next map may begin one of its own
  cutscene:interpolateFollowers()
  cutscene:attachCameraImmediate()
  cutscene:attachFollowers()
  cutscene:loadMap(Mod.VIDEO_MODE and "abandoned_scene" or "splash")
  cutscene:fadeIn(1)
end

return function(cutscene)
  local first_time = not Mod.flags.encounter
  local orvessa = takePlaces(cutscene)
  if first_time then wonder(cutscene) end
  unveil(cutscene, orvessa)
  if first_time then meet(cutscene, orvessa) end
  dimTheLights(cutscene, orvessa)

  Mod.flags.encounter = true
  local encounter = cutscene:startEncounter("orvessa", true, orvessa)
  if encounter:getDefeatedEnemies()[1].done_state ~= "VIOLENCED" then takeBow(cutscene, orvessa) end
  talkItOver(cutscene)
  leaveGrove(cutscene)
end
