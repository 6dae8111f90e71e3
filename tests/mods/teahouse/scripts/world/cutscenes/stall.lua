local function stand(stage, actor, x, y)
  local sprite = stage:addChild(actor:createSprite())
  sprite:setOrigin(0.5, 1)
  sprite:setScale(2)
  sprite:setPosition(x, y)
  return sprite
end

local function walk(cutscene, sprite, facing, x, y)
  sprite:setFacing(facing)
  sprite.walking = true
  sprite:slideTo(x, y, 2)
  cutscene:wait(2)
  sprite.walking = false
end

return {
  order = function(cutscene, guest)
    local stage = cutscene.stage
    stage:addChild(Stall())
    local keeper = stand(stage, Registry.createActor("keeper"), 300, 220)
    stage:addChild(Counter(180, 208)).layer = 1
    local visitor = stand(stage, guest:getActor(), -30, 296)
    visitor.layer = 2
    local fader = stage:addChild(Fader())
    fader.layer = 100
    fader:fadeIn(nil, {alpha = 1, speed = 1})

    walk(cutscene, visitor, "right", 300, 296)
    visitor:setFacing("up")
    cutscene:wait(0.5)
    cutscene:text("* Oh![wait:10] You are dripping\non my mushrooms.", "keeper", "surprise")
    cutscene:text({"* Sorry.[wait:5] Is this the\n[color:yellow]teahouse[color:reset]?", "* It looked bigger\non the map."}, "guest", "nervous")
    if cutscene:ask("* A cup to warm you up?", {"Yes", "No"}, "keeper", "smile") == 2 then
      return cutscene:gotoCutscene("stall.leave", visitor)
    end

    local tea = Registry.createItem(({"teas/ginger", "teas/plum"})[cutscene:choose({"Ginger", "Plum"})])
    keeper:set("pour")
    cutscene:wait(cutscene:playSound("item"))
    local _, text = Game.inventory:tryGiveItem(tea)
    cutscene:text(text)

    local amount = tea:getWorldHealAmount(guest.id)
    guest:heal(amount)
    stage:addChild(HPText("+" .. amount, 330, 232)).layer = 5
    Game.inventory:replaceItem(tea, tea:createResultItem())
    cutscene:wait(1)
    keeper:set("laugh")
    cutscene:text("* Slowly![wait:5][react:hot]", "keeper", "laugh")
    guest:addSpell("steam")
    cutscene:text("* (You learned [color:yellow]" .. guest:getSpells()[1]:getName() .. "[color:reset].)")
  end,

  leave = function(cutscene, visitor)
    cutscene:text("* Then mind the puddles.", "keeper", "sad")
    walk(cutscene, visitor, "left", -30, 296)
  end,
}
