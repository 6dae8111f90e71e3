-- The player's hands in the overworld's menus, and things to find there.
local content = dofile("tests/helpers/content.lua")
local menus = {}

-- menus.tap(t, "right confirm down*3")
function menus.tap(t, keys)
  for key, times in keys:gmatch("([^%s*]+)%*?(%d*)") do
    for _ = 1, tonumber(times) or 1 do t.tap(key) end
  end
end

local buttons = {item = 0, equip = 1, power = 2, config = 3}

-- The menu key, and in the dark world the page if one is named. Answers the page, or else the menu.
function menus.open(t, page)
  t.tap("menu")
  local menu = Game.world.menu
  if not Game.light then t.waitFor(function() return menu.animation_done end, "the bar is in") end
  if not page then return menu end
  menus.tap(t, "right*" .. buttons[page] .. " confirm")
  return menu.box, menu
end

-- Opens the item page with the cursor on an item that does this when it is used. There are two more like it.
function menus.openOnItem(t, use)
  content.item("opener", {light = Game.light, usable_in = "world"}).onWorldUse = use
  menus.fill("items", {"opener", "opener", "opener"})
  menus.open(t, "item")
  menus.tap(t, "confirm")
end

-- A menu that a mod wrote itself, open in the world with that page in it. The function tells which of its methods were
-- called since it was last asked.
function menus.openOwn(t, page_class, fields)
  local called = {}
  local menu = Utils.merge(Object(), fields or {})
  for _, method in ipairs({"closeBox", "setDescription", "partySelect", "updateSelectedBoxes"}) do
    menu[method] = function(self) if self == menu then table.insert(called, method) end end
  end
  menu.close = menu.remove
  Game.world:openMenu(menu)
  Game.world:showHealthBars()
  local page = menu:addChild(_G[page_class]())
  t.ticks()
  return function()
    local names = table.concat(called, " ")
    called = {}
    return names
  end, page, menu
end

function menus.fill(storage, ids)
  for index = Game.inventory:getStorage(storage).max, 1, -1 do Game.inventory:setItem(storage, index, nil) end
  for index, id in pairs(ids) do Game.inventory:setItem(storage, index, id) end
end

function menus.ids(storage)
  local ids, listed = {}, Game.inventory:getStorage(storage)
  for index = 1, listed.max do ids[index] = listed[index] and listed[index].id end
  return ids
end

-- Which boxes of the health bar are marked: "x--".
function menus.marks()
  local marks = ""
  for _, box in ipairs(Game.world.healthbar.action_boxes) do marks = marks .. (box.selected and "x" or "-") end
  return marks
end

-- A function that notes a sound, and one that answers those noted since it was last asked.
function menus.record()
  local heard = {}
  local function note(id) table.insert(heard, id) end
  return note, function()
    local text = table.concat(heard, " ")
    heard = {}
    return text
  end
end

-- A function that answers the sounds of menus made from now on, since it was last asked.
function menus.listen()
  local note, heard = menus.record()
  Utils.hook(Assets, "newSound", function(orig, id)
    local sound = orig(id)
    function sound.play() note(id) end
    return sound
  end)
  return heard
end

-- What the next tick prints: each text with its colour.
function menus.printed(t)
  local texts, print = {}, Graphics.print
  function Graphics.print(text, ...)
    texts[text] = {Graphics.getColor()}
    return print(text, ...)
  end
  t.ticks()
  Graphics.print = print
  return texts
end

function menus.setRule(name, value)
  Utils.hook(Game, "getConfig", function(orig, self, key, ...)
    if key == name then return value end
    return orig(self, key, ...)
  end)
end

-- So many recruits; every third has only begun to join.
function menus.addRecruits(count, fields)
  for index = 1, count do
    local recruit = Recruit()
    recruit.id, recruit.name, recruit.index = "recruit" .. index, "Recruit " .. index, index
    recruit.recruit_amount, recruit.recruited = 5, index % 3 ~= 0 or 2
    recruit.box_sprite = {"vantora/tollick/wave", 0, 0, 0.1}
    for name, value in pairs(fields and fields[index] or {}) do recruit[name] = value end
    Game.recruits_data[recruit.id] = recruit
  end
end

return menus
