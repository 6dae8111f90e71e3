-- On the pier, Tolan goes into the water and Marvi takes the lead.
local WATER_Y = 400

local function knockAway(tolan, marvi, on_peak)
  marvi:setSprite("playful_punch_2")
  marvi:shake(2)
  Assets.playSound("impact")

  tolan.flip_x, tolan.collidable = true, false
  tolan:setSprite("ball")
  tolan:play(1 / 15, true)
  local timer = Game.world.timer
  timer:tween(1, tolan, {x = tolan.x - 128}, "out-quad")
  timer:tween(1, tolan, {y = tolan.y - 128}, "out-cubic")
  timer:after(1, on_peak)
end

local function splash(cutscene, x, layer)
  local timer = Game.world.timer
  Assets.playSound("splash", 1, 0.8)
  local shadow = Game.world:spawnObject(Ellipse(x, WATER_Y, 32, 0))
  shadow:setColor(0.8, 1, 1, 0.5)
  local ripple = Game.world:spawnObject(Ellipse(x, WATER_Y, 0, 0), layer + 10)

  timer:tween(0.2, shadow, {height = 2 * 16})
  timer:tween(0.1, ripple, {width = 2 * 48, height = 2 * 4})
  cutscene:wait(0.1)
  timer:tween(0.1, ripple, {height = 0}, "linear", function() ripple:remove() end)
  cutscene:wait(0.9)
  timer:tween(1, shadow, {height = 0}, "linear", function() shadow:remove() end)
  cutscene:wait(1)
end

local function sink(cutscene, tolan)
  tolan.physics.gravity = 0.3
  cutscene:wait(function() return tolan.y > WATER_Y end)
  Game.world.timer:doWhile(function() return tolan.stage ~= nil end, function() tolan.cutout_bottom = (tolan.y - WATER_Y) / 2 end)
  splash(cutscene, tolan.x + 12, tolan.layer)
end

return function(cutscene)
  local tolan, marvi, pellam = cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi"), cutscene:getCharacter("pellam")
  if not (tolan and marvi and pellam) then return end  -- the key I may have blown somebody up
  cutscene:detachFollowers()
  cutscene:setSpeaker("marvi")
  cutscene:text("* Hold still.[wait:5] You've got a gnat on you.", "neutral_side")
  cutscene:wait(cutscene:walkTo(marvi, tolan.x + 40, marvi.y, 1.5))
  marvi:setSprite("playful_punch_1")

  local at_peak = false
  local function punch() knockAway(tolan, marvi, function() at_peak = true end) end
  cutscene:text("* I'll just give it a little [func:punch][face:teeth]TAP[wait:10][face:smirk].", "smirk", {auto = true, functions = {punch = punch}})
  marvi:setSprite("shock_left")
  cutscene:text("* ...Huh.", "shock")
  cutscene:wait(function() return at_peak end)
  cutscene:wait(0.5)
  sink(cutscene, tolan)

  cutscene:setTextboxTop(false)
  cutscene:text("* So.[wait:5] Tolan's lighter than I had reckoned.", "shock_down")
  cutscene:text("* Got the gnat,[wait:5] though.[wait:5] Follow me,[wait:5] I suppose.", "shock_nervous")

  Game:removePartyMember("tolan")
  tolan:convertToCharacter()
  marvi = marvi:convertToPlayer()
  pellam:updateIndex()
  cutscene:interpolateFollowers()
  cutscene:alignFollowers("left")
  cutscene:wait(cutscene:attachFollowers(3))
  marvi:setSprite("walk")
end
