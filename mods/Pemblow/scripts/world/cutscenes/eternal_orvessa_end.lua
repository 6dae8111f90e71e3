-- After the hidden fight: Tolan wakes on the theatre's floor, and finds what Orvessa left behind.

local function wakeUp(cutscene)
  cutscene:loadMap("abandoned_scene")
  local black = Game.world:spawnObject(Rectangle(0, 0, SCREEN_WIDTH, SCREEN_HEIGHT), 500)
  black:setColor(0, 0, 0)
  cutscene:wait(2)

  local tolan, marvi, pellam = cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi"), cutscene:getCharacter("pellam")
  marvi:setFacing("down")
  pellam:setFacing("down")
  cutscene:detachFollowers()
  cutscene:setTextboxTop(false)
  cutscene:text("* 喂, Tolan。[wait:12]\n* 你该不会是睡着了吧?", nil, marvi)
  cutscene:wait(0.5)

  local orvessa = cutscene:getCharacter("orvessa")
  tolan:setPosition(orvessa.x + 12, orvessa.y - 9)
  tolan:setSprite("fell")
  pellam:setPosition(550, 690)
  marvi:setPosition(450, 720)
  orvessa:remove()
  black:fadeOutAndRemove(2)
  Assets.playSound("noise")
  cutscene:wait(2)

  Assets.playSound("wing")
  tolan:setSprite("sit")
  tolan:shake(4)
  cutscene:wait(0.5)
  tolan:resetSprite()
  tolan:setFacing("up")
  cutscene:wait(0.5)

  cutscene:text("* 总算醒了。[wait:8]\n* 走着走着就躺下,\n怎么回事啊你?", "sincere_smile", marvi)
  cutscene:text("* 那个, Tolan...[wait:4]\n睡得还好吗?", "surprise_smile", pellam)
  return tolan, marvi, pellam
end

local function leave(cutscene, tolan, marvi, keepsake)
  marvi:setSprite("away")
  cutscene:text("* ...", "shy_down", marvi)
  cutscene:text("* 不骗你们,[wait:6]\n这地方怪怪的。\n像刚散场似的。", "shy_down", marvi)
  cutscene:text("* 啧, 先走吧。\n* 一个都不许落下。", "annoyed_down", marvi)
  marvi:resetSprite()

  cutscene:interpolateFollowers()
  cutscene:attachCamera(0.8)
  cutscene:attachFollowers()
  tolan:setFacing("down")

  cutscene:text("* (你感觉你的口袋里\n有一个黑暗的物件。)")
  Assets.playSound("item")
  cutscene:text("* (你获得了" .. keepsake .. "。)")
  cutscene:wait(0.1)
  Assets.playSound("shadowcrystal")
  cutscene:text("* (你获得了暗影水晶。)")

  cutscene:fadeOut(2, {music = true})
  cutscene:wait(2.5)
  cutscene:loadMap("arena")
  cutscene:endCutscene()
  Game.world:startCutscene("credits")
  cutscene:fadeIn(1)
end

return {
  mercy = function(cutscene)
    local tolan, marvi, pellam = wakeUp(cutscene)
    if cutscene:choicer({"是一场\n噩梦", "..."}) == 1 then
      cutscene:text("* 啊...", "frown", pellam)
      cutscene:text("* 没事了,[wait:4] 没事了。[wait:4]\n* 我的灯一直给你\n留着呢。", "small_smile_side", pellam)
    end
    leave(cutscene, tolan, marvi, "魔法斗篷")
  end,

  fight = function(cutscene)
    local tolan, marvi, pellam = wakeUp(cutscene)
    cutscene:choicer({"挺好的", "挺好的"})
    cutscene:text("* 真的吗?[wait:6]\n* 可你看起来...\n有点不耐烦呢。", "surprise_neutral", pellam)
    leave(cutscene, tolan, marvi, "鬼影相机")
  end,
}
