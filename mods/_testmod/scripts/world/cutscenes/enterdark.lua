-- Through the school's door, and down into the alley.
local LANDING_Y = 280

local function setPartyVisible(visible)
  for _, member in ipairs(Game.party) do
    local character = Game.world:getPartyCharacter(member)
    if character then character.visible = visible end
  end
end

return function(cutscene)
  cutscene:detachCamera()
  cutscene:detachFollowers()
  cutscene:slideTo(cutscene:getCharacter("tolan_lw"), 590, 280, 0.25)
  cutscene:slideTo(cutscene:getCharacter("marvi_lw"), 650, 280, 0.25)
  cutscene:panTo(620, 245, 0.25)
  cutscene:wait(0.25)
  setPartyVisible(false)

  local fall, landed = DarkTransition(LANDING_Y), nil
  fall.layer = 99999
  function fall.loading_callback()
    Game.world:loadMap("alley")
    Game.world.music:stop()
    setPartyVisible(false)
  end
  function fall.end_callback(_, copies) landed = copies end
  Game.world:addChild(fall)
  cutscene:wait(function() return landed end)

  if not Game:hasPartyMember("pellam") then Game:addPartyMember("pellam") end
  for _, copy in ipairs(landed) do
    local character = Game.world:getPartyCharacter(copy.party)
    local x = copy.sprite_1:localToScreenPos(copy.sprite_1.width / 2, 0)
    character:setScreenPos(x, fall.final_y)
    character.visible = true
    character:setFacing("down")
  end
  cutscene:interpolateFollowers()
  cutscene:attachCamera()
  cutscene:attachFollowers()
end
