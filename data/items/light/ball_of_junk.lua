-- The whole dark inventory, as it looks in the light world. To throw it away is to lose what is in it.
local BallOfJunk, super = Class(Item, "light/ball_of_junk")

function BallOfJunk:init()
  super.init(self)
  self.name = "Ball of Junk"
  self.type = "item"
  self.light = true

  self.description = "Everything from your other pockets."
  self.check = "String,\nbuttons and lint, wound tight.\nIt is heavier than it looks."
  self.can_sell = false
  self.usable_in = "all"
end

function BallOfJunk:getCheck()
  if Game.chapter == 1 then return "Pocket lint,\nwith ambitions." end
  return super.getCheck(self)
end

function BallOfJunk:onWorldUse(party)
  Game.world:showText("* You rolled it from hand to hand.[wait:5]\n* Something inside rolled back.")
  return false
end

function BallOfJunk:onCheck()
  Game.world:startCutscene(function(cutscene)
    cutscene:text('* "' .. self:getName() .. '" - ' .. self:getCheck())
    local comment
    if Game.inventory:getDarkInventory():hasItem("dark_candy") then comment = "* It smells faintly of toffee." end
    comment = Vantora.callEvent(VANTORA_EVENT.onJunkCheck, self, comment) or comment
    if comment then cutscene:text(comment) end
  end)
end

-- Key items and the storage are safe.
local function loseDarkItems()
  local dark = Game.inventory:getDarkInventory()
  for id, storage in pairs(dark.storages) do
    if id ~= "key_items" and id ~= "storage" then
      for slot = storage.max, 1, -1 do dark:removeItemFrom(id, slot) end
    end
  end
end

local function askToDrop(cutscene)
  if Game.chapter == 1 then
    cutscene:text("* Your hand doesn't want to let go.")
  else
    cutscene:text("* It took you all day to wind this.[wait:5]\n* What is in it[wait:5] [color:yellow]won't come back[color:reset].")
  end
  cutscene:text("* Throw it away anyway?")
  local choices = Game.chapter == 1 and {"No", "Yes"} or {"Yes", "No"}
  return choices[cutscene:choicer(choices)] == "Yes"
end

function BallOfJunk:onToss()
  Game.world:startCutscene(function(cutscene)
    if not askToDrop(cutscene) then
      cutscene:text("* It settles back into your pocket.")
      return
    end
    loseDarkItems()
    Game.inventory:removeItem(self)
    Assets.playSound("bageldefeat")
    cutscene:text("* It bounced once, and came undone.")
    cutscene:text("* A button rolled on a long way.")
    cutscene:text("* Your pocket feels much too tidy.")
  end)
  return false
end

return BallOfJunk
