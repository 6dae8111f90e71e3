-- A whole mod as a player meets it: two people talk, ask, wait and act, and every answer comes from a key.
local function waitFor(t, what, condition)
  for _ = 1, 300 do
    if condition() then return end
    t.ticks()
  end
  error("no " .. what, 2)
end

local function box(class) return Game.stage:getObjects(class)[1] end

-- Lets so many pages be typed, and turns them.
local function read(t, pages)
  for _ = 1, pages do
    waitFor(t, "text", function() return box(Textbox) end)
    t.ticks(2)
    t.tap("cancel")
    t.ok(not box(Textbox):isTyping(), "the rest of the page at once")
    t.tap("confirm")
  end
end

local function begin(t)
  read(t, 3)
  waitFor(t, "question", function() return not box(TextChoicebox):isTyping() end)
end

return {
  mod = "teahouse",
  state = "game",
  {name = "a cup of tea", run = function(t)
    begin(t)
    t.tap("confirm")
    waitFor(t, "choice", function() return box(Choicebox) end)
    t.tap("confirm")
    t.ok(box(Choicebox), "nothing is chosen yet")
    t.tap("right")
    t.tap("confirm")
    read(t, 3)
    waitFor(t, "end", function() return Mod.scene.ended end)
    t.eq({Mod.guest.health, Mod.guest:saveSpells(), #Game.stage:getObjects(Textbox)}, {55, {"steam"}, 0})
    t.eq({Game.inventory:hasItem("teas/plum"), Game.inventory:getItem("items", 1).name}, {false, "Empty Cup"})
  end},

  {name = "no tea", run = function(t)
    begin(t)
    t.tap("left")
    t.tap("confirm")
    read(t, 1)
    waitFor(t, "end", function() return Mod.scene.ended end)
    t.eq({Mod.guest.health, Game.inventory:getItemCount("items")}, {35, 0})
  end},
}
