-- Tolan leaps and cuts through the SPARE button. The screen goes white, then black, and then all is as it was.

local function afterimage(battler) return battler:addChild(AfterImage(battler:getActiveSprite(), 0.5)) end

local function shatter(button)
  for _, left in ipairs({0, 15}) do
    for _, top in ipairs({0, 16}) do
      local piece = Sprite(button.texture, 339, 335)
      piece:setCutout(left, top, 15 - left, 16 - top)
      piece.physics.speed_x = left == 0 and -4 or 4
      piece.physics.speed_y = top == 0 and -8 or -4
      piece.physics.gravity = 0.5
      piece.layer = BATTLE_LAYERS.top
      Game.battle:addChild(piece)
    end
  end
  button:remove()
end

local function breakSpareButton(box)
  for i, button in ipairs(box.buttons) do
    if button.type == "spare" then
      shatter(table.remove(box.buttons, i))
      if box.selected_button > i then box.selected_button = box.selected_button - 1 end
      return
    end
  end
end

local function leap(cutscene, tolan)
  afterimage(tolan)
  Assets.playSound("tensionhorn")
  cutscene:setAnimation(tolan, "sword_jump_settle")
  cutscene:wait(0.4)
  afterimage(tolan)
  tolan:slideTo(352, tolan.y, 0.5, "out-sine")
  cutscene:wait(0.5)

  cutscene:setAnimation(tolan, "fall_sword")
  tolan:setLayer(BATTLE_LAYERS.top)
  afterimage(tolan)
  Assets.playSound("bigcut")
  tolan:slideTo(tolan.x, tolan.y + 480, 1)
  cutscene:wait(0.1)
end

-- Answers the timer that keeps the cut ringing.
local function cut(cutscene, tolan, glare)
  cutscene:shakeCamera(6, 6)
  local ghost = afterimage(tolan)
  Assets.playSound("scytheburst")
  breakSpareButton(Game.battle.battle_ui.action_boxes[1])

  local timer = Game.battle:addChild(Timer())
  timer:tween(2, ghost, {scale_x = 8, scale_y = 8})
  timer:tween(0.5, glare, {alpha = 1})
  local echoes = 4
  timer:every(0.1, function()
    afterimage(tolan)
    if echoes > 0 then Assets.playSound("scytheburst", 0.1 * echoes, 0.3 * echoes) end
    echoes = echoes - 1
  end)
  return timer
end

return {
  no_mercy = function(cutscene)
    local tolan = cutscene:getCharacter("tolan")
    if not tolan then return end
    local x, y, layer = tolan.x, tolan.y, tolan.layer
    local glare = Rectangle(-64, -64, SCREEN_WIDTH + 64, SCREEN_HEIGHT + 64)
    glare.alpha, glare.layer = 0, BATTLE_LAYERS.top - 1
    Game.battle:addChild(glare)
    Game.battle.battle_ui:clearEncounterText()

    leap(cutscene, tolan)
    local ringing = cut(cutscene, tolan, glare)
    cutscene:wait(2.5)
    Game.fader:fadeOut({speed = 1})
    cutscene:wait(4)

    ringing:remove()
    glare:remove()
    cutscene:resetSprites()
    tolan:setPosition(x, y)
    tolan:setLayer(layer)
    Game.fader:fadeIn({speed = 1})
    cutscene:wait(1)
  end,
}
