-- The Knight walks Tolan to the fountain, and would rather not fight. It needs a map that gives shadows.

-- Until the first of the characters' shadows is fainter than `limit`.
local function fadeShadows(cutscene, characters, limit)
  cutscene:wait(function()
    for _, character in ipairs(characters) do
      local shadow = character:getFX("shadow")
      shadow.alpha = shadow.alpha - 0.01
      if shadow.alpha < limit then return true end
    end
  end)
end

local function plead(cutscene, knight, tolan)
  recite(cutscene, knight, {
    {"neutral", "So it has come to this."},
    {"neutral", "I knew when you left your cup full."},
    {"neutral", "Do you remember our rounds? You carried the bucket."},
    {"neutral", "We fished the leaves out of every fountain from here to the sea."},
    {"neutral", "We could do that again,[wait:4] Tolan.[wait:8] We could start tonight."},
  })
  tolan:shake(1)
  recite(cutscene, knight, {
    {"neutral", "Nobody has to win anything."},
    {"neutral", "I kept the bucket. I had the hole mended."},
    {"worried", "Your hand is shaking. Let me hold that for you."},
  })
  tolan:shake(2)
  recite(cutscene, knight, {{"neutral", "Come. I'll put myself on to boil."}})
end

return function(cutscene)
  local tolan = cutscene:getCharacter("tolan")
  tolan.y = 460
  local knight = cutscene:spawnNPC("knight", tolan.x + 32, 440)
  tolan.x = tolan.x - 32
  cutscene:walkTo(tolan, tolan.x, tolan.y - 96, 3)
  cutscene:walkTo(knight, knight.x, knight.y - 96, 3)
  cutscene:fadeIn(2)
  cutscene:wait(3)

  local characters = Game.stage:getObjects(Character)
  fadeShadows(cutscene, characters, 0.5)
  cutscene:wait(1)
  plead(cutscene, knight, tolan)

  Assets.playSound("laz_c")
  tolan:setAnimation("battle/attack")
  knight:slideTo(knight.x + 48, knight.y, 0.25, "out-sine")
  knight:setFacing("left")
  knight:shake(2)
  fadeShadows(cutscene, characters, 0)
  recite(cutscene, knight, {
    {"worried", "Ah.[wait:8] That will leave a chip."},
    {"neutral", "I'm sorry. I went on talking after you had answered."},
    {"neutral", "Very well. On guard, old friend."},
  })
  cutscene:startEncounter("knight", true, knight)
  tolan:resetSprite()
end
