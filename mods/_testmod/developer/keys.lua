-- The test mod's keys. A function that answers true keeps its key from the game.
local keys = {}

local function activateDog()
  Mod.dog_activated = true
  for _, box in ipairs(Game.battle.battle_ui.action_boxes) do box:createButtons() end
end

local function openComponentMenu()
  local screen = Component(FixedSizing(SCREEN_WIDTH, SCREEN_HEIGHT))
  screen:setLayout(VerticalLayout({gap = 0, align = "center"}))
  screen:setParallax(0, 0)
  screen:setPadding(40)

  local menu = screen:addChild(BasicMenuComponent(FitSizing()))
  menu:setLayout(VerticalLayout({gap = 0, align = "start"}))
  for i = 1, 5 do
    local label = "Option " .. i
    menu:addChild(TextMenuItemComponent(label, function() print(label .. " was selected!") end))
  end
  menu:setCancelCallback(function() Game.world:closeMenu() end)
  if Game.world:openMenu(screen) then menu:setFocused() end
end

local function explodeWhatTouches(collider, objects)
  for _, object in ipairs(objects) do
    if object:collidesWith(collider) then object:explode() end
  end
end

-- In the light world nobody has a weapon to swing.
local function canAttack(player)
  local is_sideways = player.facing == "left" or player.facing == "right"
  return is_sideways and Assets.getFrames(player.sprite:getPath("battle/attack"))
end

local function attack(player)
  local flip_before = player.flip_x
  Game.lock_movement = true
  player.flip_x = player.facing == "left"
  player:setSprite("battle/attack")
  player:play(1 / 15, false, function()
    player:resetSprite()
    player.flip_x = flip_before
    Game.lock_movement = false
  end)
  Assets.playSound("laz_c")

  local reach = Hitbox(player, 13, -4, 25, 47)  -- it flips with the player
  explodeWhatTouches(reach, Utils.filter(Game.world.children, function(child) return child:includes(Event) end))
  explodeWhatTouches(reach, Utils.copy(Game.world.followers))
end

-- While the player may move.
local free_keys = {
  e = function()
    if Game.state ~= "OVERWORLD" then return end
    Input.clear(nil, true)
    Game:encounter("bugglebyte", true)
  end,
  r = function()
    if Game.state == "OVERWORLD" then Game:encounter("bugglebyte", false) end
  end,
  t = function(player)
    if player then player:shake(4, 0) end
  end,
  y = openComponentMenu,
  u = function(player)
    if not player then return end
    player:explode()
    Game.world.player = nil
    return true
  end,
  i = function(player)
    if not player or not canAttack(player) then return end
    attack(player)
    return true
  end,
}

function keys.press(key)
  if key == "p" then Game:fadeIntoLegend("legend", {music = "determination"}) end
  if not Vantora.Config.debug or Input.ctrl() then return end

  if key == "5" and Game.battle and Game.battle.state == "ACTIONSELECT" then activateDog() end
  if free_keys[key] and not Game.lock_movement then return free_keys[key](Game.world.player) end
end

return keys
