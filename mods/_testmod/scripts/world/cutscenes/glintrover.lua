-- The dog in alley2. It takes all your money; come again and it fights; come with none and it takes one more.

-- In the order in which they get up again.
local FALLEN = {{"carrow", "collapsed", mirrored = true}, {"pellam", "splat"}, {"marvi", "fell"}, {"tolan", "fell"}}
local VIOLENT_ENDS = {VIOLENCED = true, KILLED = true, FROZEN = true}

local function eachFallen(cutscene, visit)
  for _, pose in ipairs(FALLEN) do
    local character = cutscene:getCharacter(pose[1])
    if character then visit(character, pose) end
  end
end

local function overdraw(cutscene)
  Game.money = Game.money - 1
  Assets.playSound("locker")
  local box = cutscene.shopbox
  local tint = box:addFX(ColorMaskFX({1, 1, 0}, 0.5))
  Game.stage.timer:tween(1, tint, {amount = 0}, "out-quad", function() box:removeFX(tint) end)
  Game.world.fader:fadeIn(nil, {color = {1, 1, 1}, alpha = 1, speed = 0.8})
  eachFallen(cutscene, function(character, pose)
    character:setSprite(pose[2])
    if pose.mirrored then character.flip_x = true end
  end)
end

local function takeOneMore(cutscene, dog)
  cutscene:showShop()
  Game.world.music:pause()
  cutscene:setSpeaker(dog)
  cutscene:text("* No money? I also take\n     [color:yellow]credit[noskip][func:remove][wait:1.2s]", {
    functions = {remove = function() overdraw(cutscene) end},
  })
  cutscene:hideShop()

  eachFallen(cutscene, function(character, pose)
    cutscene:wait(0.5)
    if pose.mirrored then character.flip_x = false end
    character:resetSprite()
    character:shake(4)
    Assets.playSound("wing")
  end)
  cutscene:wait(0.1)
  Game.world.music:resume()
  cutscene:wait(0.4)
end

local function takeAll(cutscene, dog)
  dog.interacted = true
  cutscene:showShop()
  cutscene:setSpeaker(dog)
  cutscene:text("* I will [color:yellow]fetch[color:reset] your      [color:yellow]wallet")
  while Game.money > 0 do
    Game.money = math.floor(Game.money * 0.67)
    cutscene:wait(1 / 30)
  end

  cutscene:text("* Good      [color:yellow]Glintrover[talk:false][react:1][wait:5][react:2][wait:5][react:3][wait:5][react:sussy]", {
    reactions = {
      {"BottomLeft", "left", "bottom", "surprise", "marvi"},
      {"RightTop", "right", "top", "blush", "pellam"},
      {"MidMid", "mid", "mid", "smile", "carrow"},
      sussy = {"Right BottomMid", "right", "bottommid", "surprise", "marvi"},
    },
  })
  cutscene:setSpeaker()
  cutscene:hideShop()
  cutscene:wait(0.25)
  Assets.playSound("save")
  cutscene:wait(0.5)
  Game:saveQuick(Game.world.player:getPosition())
  cutscene:text("* (Glintrover saved your game,[wait:5] so that it stays that way.)")
end

local function spreadWings(dog)
  Assets.playSound("boost")
  dog:setAnimation("wings")
  local offset = dog.sprite:getOffset()
  local x, y = dog.x - (dog.actor.width / 2 - offset[1]) * 2, dog.y - (dog.actor.height - offset[2]) * 2
  local flash = FlashFade("npcs/glintrover/glintrover_wings", x, y)
  flash.flash_speed, flash.layer = 0.5, dog.layer + 1
  flash:setScale(2)
  dog.parent:addChild(flash)
end

local function regret(cutscene, marvi, tolan)
  cutscene:wait(1)
  cutscene:text("* There.[wait:5] That's the end of that.", "neutral", "marvi")
  cutscene:text("* ...It didn't even have the wallet on it.", "annoyed_down", "marvi")
  cutscene:look(marvi, "up")
  cutscene:text("* Were there always so few stars?", "neutral", "marvi")
  cutscene:text("* Never mind.[wait:5] Walk.", "annoyed_down", "marvi")
  Assets.playSound("ominous")
  cutscene:wait(1.5)
  Game.world.music:play("wirevale_alt")
  if tolan then cutscene:look(tolan, "down") end
end

local function fight(cutscene, dog, facing)
  local tolan, marvi = cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi")
  Game.world.music:stop()
  cutscene:text("* I buried      it", nil, dog)
  cutscene:text("* It...[wait:5] buried our money.", "sus_nervous", "marvi")
  cutscene:text("* Taking coins off passers-by is MY line of work.", "annoyed", "marvi")
  cutscene:text("* Let a professional through.", "smirk", "marvi")

  local swagger = Music("brassbeat")
  cutscene:detachFollowers()
  local x, y
  if tolan then
    x, y = tolan:getPosition()
    cutscene:walkTo(tolan, x, y - 40, 1, "down", true)
    cutscene:wait(cutscene:walkTo(marvi, x, y, 1, facing))
  end
  cutscene:text("* Now then,[wait:5] pup.", "smirk", "marvi")
  cutscene:text("* You're knee high,[wait:5] and you've nowhere to run.", "smirk", "marvi")
  cutscene:text("* Unless[wait:10] you[wait:10] can[wait:10] fly.", "smile", "marvi")
  swagger:remove()

  spreadWings(dog)
  cutscene:wait(1)
  cutscene:text("* Oh,[wait:5] come ON", "shock", "marvi", {auto = true})
  local encounter = cutscene:startEncounter("glintrover", true, {{"glintrover", dog}})
  local beaten = encounter:getDefeatedEnemies()[1]
  if beaten and VIOLENT_ENDS[beaten.done_state] then regret(cutscene, marvi, tolan) end

  dog:resetSprite()
  if tolan then cutscene:wait(cutscene:walkTo(tolan, x, y, 0.5)) end  -- a bench may hold him where he stepped aside
  cutscene:interpolateFollowers()
  cutscene:attachFollowers()
  dog.interacted = false
end

return function(cutscene, dog, player, facing)
  if dog.interacted and cutscene:getCharacter("marvi") then  -- the key I may have blown her up
    fight(cutscene, dog, facing)
  elseif Game.money > 0 then
    takeAll(cutscene, dog)
  else
    takeOneMore(cutscene, dog)
  end
end
