-- A library that hooks an engine class: whoever keeps running gets faster and faster, and had better miss the walls.
local lib = {}

local suffix = libRequire("speeb", "reqtest")

local USUAL_SPEED, PAINFUL_SPEED, FATAL_SPEED = 4, 10, 16
local WARM_UP = 60  -- frames of running before the speed grows

-- There is no heart left to break, so it begins at the title.
local function gameOver()
  Game:gameOver(0, 0)
  local sequence = Game.gameover
  sequence.soul:remove()
  sequence.soul, sequence.screenshot = nil, nil
  sequence.timer, sequence.current_stage = 150, 4
end

local function crash(player)
  player:explode()
  Game.world.music:stop()
  Game.stage.timer:after(2, function()
    local curtain = Rectangle(0, 0, SCREEN_WIDTH, SCREEN_HEIGHT)
    curtain:setColor(0, 0, 0, 0)
    curtain.layer = 100000
    Game.stage:addChild(curtain)
    Game.stage.timer:tween(2, curtain, {alpha = 1}, "linear", function()
      curtain:remove()
      gameOver()
    end)
  end)
end

local function updatePlayer(update, player)
  if Input.down("superfast") then player.walk_speed, player.run_timer = FATAL_SPEED, 999 end
  if player.run_timer > WARM_UP then
    player.walk_speed = player.walk_speed + DT
  elseif player.walk_speed > USUAL_SPEED then
    player.walk_speed = USUAL_SPEED
  end

  update(player)

  if not (player.last_collided_x or player.last_collided_y) then return end
  if player.walk_speed >= FATAL_SPEED then
    crash(player)
  elseif player.walk_speed >= PAINFUL_SPEED then
    Game.world:hurtParty(20)
  end
end

function lib:init()
  print("Loaded speeb library" .. suffix)
  if self.hooked then return end  -- every load of a file comes here, and a second hook would double the growth
  self.hooked = true
  Utils.hook(Player, "update", updatePlayer)
end

return lib
