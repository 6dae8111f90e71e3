local content = dofile("tests/helpers/content.lua")

-- An inventory with a list of 4 places that overflows into 3 slots. Items have one letter as their id.
local function small(...)
  local inventory = Inventory()
  inventory.storage_for_type = {item = "list"}
  inventory.storages.list = {id = "list", max = 4, sorted = true, name = "LIST", fallback = "slots"}
  inventory.storages.slots = {id = "slots", max = 3, sorted = false, name = "SLOTS"}
  for _, id in ipairs({"a", "b", "c", "d", "e", "f", "g", "h"}) do content.item(id, {name = id}) end
  for _, id in ipairs({...}) do inventory:addItemTo("list", id, false) end
  return inventory
end

local function contents(inventory, storage)
  storage = inventory:getStorage(storage)
  local text = ""
  for i = 1, storage.max do text = text .. (storage[i] and storage[i].id or ".") end
  return text
end

-- The index holds every item at its place, and nothing else.
local function check(t, inventory, what)
  local count = 0
  for id, storage in pairs(inventory.storages) do
    local gap = false
    for i = 1, storage.max do
      local item = storage[i]
      if item then
        count = count + 1
        t.eq(inventory.stored_items[item], {storage = id, index = i}, what)
        t.ok(not (storage.sorted and gap), what)
      end
      gap = gap or not item
    end
    t.eq(storage[storage.max + 1], nil, what)
  end
  for _ in pairs(inventory.stored_items) do count = count - 1 end
  t.eq(count, 0, what)
end

return {
  state = "game",
  {name = "adding at a place", run = function(t)
    content.startBare()
    -- what is in the list, index, fallback, the list and the slots afterwards
    for _, row in ipairs({
      {"abc", 4, nil, "abch", "..."}, {"ab", 4, nil, "abh.", "..."}, {"abc", 1, nil, "habc", "..."},
      {"abcd", 2, true, "ahbc", "d.."}, {"abcd", 4, true, "abch", "d.."}, {"abcd", 2, false, "abcd", "..."},
      {"abc", 0, nil, "abc.", "..."}, {"abc", 5, nil, "abc.", "..."}, {"abcd", nil, true, "abcd", "h.."},
      {"abcd", nil, false, "abcd", "..."},
    }) do
      local ids = {}
      for letter in row[1]:gmatch(".") do table.insert(ids, letter) end
      local inventory, added = small(table.unpack(ids))
      if row[2] then added = inventory:addItemTo("list", row[2], "h", row[3])
      else added = inventory:addItemTo("list", "h", row[3]) end
      local what = Utils.dump(row)
      t.eq(contents(inventory, "list") .. contents(inventory, "slots"), row[4] .. row[5], what)
      t.eq(added and added.id, (row[4] .. row[5]):find("h") and "h" or nil, what)
      check(t, inventory, what)
    end
    local inventory = small()
    inventory:addItemTo("slots", 2, "a")
    t.eq(inventory:addItemTo("slots", 2, "b"), nil, "the slot is taken")
    t.eq(inventory:addItemTo("nowhere", "b"), nil)
    t.eq({inventory:getNextIndex("slots", 2)}, {"slots", 3})
    t.fails(function() inventory:addItem("gone") end, 'Attempt to create non existent item "gone"')
  end},

  {name = "setting, removing and replacing", run = function(t)
    content.startBare()
    local inventory = small("a", "b", "c", "d")
    inventory:setItem("list", 2, nil)
    t.eq(contents(inventory, "list"), "acd.")
    inventory:setItem("list", 4, "e")
    inventory:setItem(inventory.storages.list, 1, "f")
    t.eq(contents(inventory, "list"), "fcde")
    t.eq(inventory:setItem("list", 5, "a"), nil)
    local c = inventory:getItemByID("c")
    t.eq(inventory:replaceItem(c, "g").id, "g")
    t.eq({inventory:hasItem(c)}, {false, c})
    t.eq({inventory:hasItem("g")}, {true, inventory:getItem("list", 2)})
    t.eq(inventory:replaceItem("g"), nil)
    t.eq({inventory:removeItem("g").id, inventory:removeItem("g")}, {"g"})
    t.eq({inventory:getItemIndex("e")}, {"list", 3})
    t.eq(inventory:removeItemFrom("slots", 1), nil)
    t.eq({inventory:isFull("nowhere"), inventory:getItemCount("nowhere"), inventory:getFreeSpace("nowhere")}, {true, 0, 0})
    t.eq({inventory:getItemCount("list"), inventory:getFreeSpace("list"), inventory:getFreeSpace("list", false)}, {3, 4, 1})
    check(t, inventory)
    inventory.storages.slots.fallback = "list"
    t.fails(function() inventory:getFreeSpace("list") end, "storages fall back on each other without end")
  end},

  {name = "an item that is carried already moves, and is in one place", run = function(t)
    content.startBare()
    -- The method, its arguments but the item "b", the list and the slots afterwards.
    for _, row in ipairs({
      {"setItem", {"list", 4}, "acb.", "e.."}, {"setItem", {"list", 1}, "bcd.", "e.."}, {"setItem", {"list", 2}, "abcd", "e.."},
      {"setItem", {"slots", 3}, "acd.", "e.b"}, {"setItem", {"slots", 1}, "acd.", "b.."}, {"addItemTo", {"list", 4}, "acdb", "e.."},
      {"addItemTo", {"list", 1}, "bacd", "e.."}, {"addItemTo", {"slots", 1}, "abcd", "e.."}, {"addItemTo", {"slots", 2}, "acd.", "eb."},
      {"addItemTo", {"slots"}, "acd.", "eb."}, {"addItem", {}, "acdb", "e.."}, {"tryGiveItem", {}, "acdb", "e.."},
      {"replaceItem", {"a"}, "bcd.", "e.."}, {"replaceItem", {"e"}, "acd.", "b.."}, {"replaceItem", {"b"}, "abcd", "e.."},
    }) do
      local inventory, what = small("a", "b", "c", "d"), Utils.dump(row)
      inventory:addItemTo("slots", 1, "e")
      local b = inventory:getItemByID("b")
      inventory[row[1]](inventory, table.unpack(Utils.merge(Utils.copy(row[2]), {b})))
      inventory:save()
      t.eq(contents(inventory, "list") .. contents(inventory, "slots"), row[3] .. row[4], what)
      check(t, inventory, what)
    end

    -- Not in both worlds' pockets either. What a script fills for a dream is no pocket.
    local potion, dream = Game.inventory:addItem("potion"), DarkInventory()
    dream:addItem(potion)
    t.eq({(dream:hasItem(potion)), (Game.inventory:hasItem(potion))}, {true, true})
    Game.light_inventory:addItem(potion, true)
    t.eq({(Game.inventory:hasItem(potion)), (Game.light_inventory:hasItem(potion))}, {false, true})
    for _, id in ipairs({"a", "b"}) do Game.inventory:addItem(id) end
    Game.inventory:setItem("items", 1, potion)
    Game.light_inventory:setItem("items", 1, Game.inventory:getItem("items", 2))
    Game.inventory:addItem("c")
    t.ticks()
    t.eq({contents(Game.inventory, "items"), contents(Game.light_inventory, "items")}, {"potionc..........", "b......."})
    -- Nor does anything vanish where a script has emptied a storage by hand.
    local inventory = small("a", "b", "c")
    local a = table.remove(inventory.storages.list, 1)
    inventory:addItem(a)
    t.eq(contents(inventory, "list"), "bca.")
  end},

  {name = "scripts rearrange items with one setItem after the other", run = function(t)
    content.startBare()
    -- What is done to "abc.", and what is there afterwards in a list and in slots.
    for what, row in pairs({
      swap = {function(get, set) local a, b = get(1), get(2) set(1, b) set(2, a) end, "bac.", "bac."},
      ["swap by a variable"] = {function(get, set) local c = get(3) set(3, get(1)) set(1, c) end, "cba.", "cba."},
      ["bubble sort"] = {function(get, set)
        for last = 2, 1, -1 do
          for i = 1, last do
            local one, next = get(i), get(i + 1)
            if one.id < next.id then set(i, next) set(i + 1, one) end
          end
        end
      end, "cba.", "cba."},
      ["sorted list"] = {function(get, set) for i, item in ipairs({get(2), get(3), get(1)}) do set(i, item) end end, "bca.", "bca."},
      ["insert in front"] = {function(get, set) for i = 3, 1, -1 do set(i + 1, get(i)) end set(1, "h") end, "habc", "habc"},
      ["close a gap"] = {function(get, set) for i = 1, 3 do set(i, get(i + 1)) end end, "bc..", "bc.."},
      ["close it in part"] = {function(get, set) for i = 1, 2 do set(i, get(i + 1)) end end, "bc..", "bc.."},
      ["move to an empty place"] = {function(get, set) set(4, get(1)) end, "bca.", ".bca"},
      ["move two"] = {function(get, set) set(4, get(3)) set(3, get(1)) end, "bac.", ".bac"},
      ["one item into two places"] = {function(get, set) local c = get(3) set(1, c) set(2, c) end, "c...", ".c.."},
      ["replace it again"] = {function(get, set) set(4, get(1)) set(4, "h") end, "bch.", ".bch"},
      ["write the last ones first"] = {function(get, set) local a, b, c = get(1), get(2), get(3) set(1, c) set(3, a) set(2, b) end, "cba.", "cba."},
    }) do
      for column, sorted in ipairs({true, false}) do
        local inventory = small("a", "b", "c")
        inventory.storages.list.sorted = sorted
        Game.inventory = inventory
        row[1](function(i) return inventory:getItem("list", i) end, function(i, item) inventory:setItem("list", i, item) end)
        t.ticks()
        t.eq(contents(inventory, "list"), row[column + 1], what .. (sorted and ", sorted" or ""))
        check(t, inventory, what)
      end
    end
  end},

  {name = "scripts put items away, each in its own way", run = function(t)
    content.startBare()
    -- What is done to the list "abcd", and what is there afterwards in the list and in the slots.
    for what, row in pairs({
      ["take one out of its old place too"] = {function(bag, get, store) if store(get(1)) then bag:removeItemFrom("list", 1) end end, "bcd.a.."},
      ["take one out by itself"] = {function(bag, get, store) local a = get(1) if store(a) then bag:removeItem(a) end end, "bcd...."},
      ["put another in its place"] = {function(bag, get, store) store(get(1)) bag:setItem("list", 1, "h") end, "hbcda.."},
      ["one position after the other"] = {function(_, get, store) for i = 1, 3 do store(get(i)) end end, "d...abc"},
      ["each of a list"] = {function(bag, _, store) for _, item in ipairs(bag.storages.list) do store(item) end end, "d...abc"},
      ["always the first"] = {function(_, get, store) for _ = 1, 3 do store(get(1)) end end, "d...abc"},
      ["until few are left"] = {function(bag, get, store) while bag:getItemCount("list", false) > 2 do store(get(1)) end end, "cd..ab."},
      ["the same by the storage's table"] = {function(bag, _, store)
        local list = bag:getStorage("list")
        while bag:getItemCount(list, false) > 2 do store(list[1]) end
      end, "cd..ab."},
      ["until its table has few"] = {function(bag, _, store) while #bag.storages.list > 2 do store(bag.storages.list[1]) end end, "cd..ab."},
      ["until its table has none"] = {function(bag, _, store)
        bag:removeItem("d")
        while #bag.storages.list > 0 do store(bag.storages.list[1]) end
      end, "....abc"},
      ["and the last one of its table first"] = {function(bag, _, store)
        for i = #bag.storages.list, 2, -1 do store(bag.storages.list[i]) end
      end, "a...dcb"},
      ["ask for the others meanwhile"] = {function(bag, get, store) for i = 1, 3 do if bag:hasItem("d") then store(get(i)) end end end, "d...abc"},
      ["replace what its table names"] = {function(bag, get, store)
        store(get(2))
        for _, item in ipairs(bag.storages.list) do bag:replaceItem(item, item.id == "a" and "h" or "g") end
      end, "hgg.b.."},
      ["sort its table, and take one out"] = {function(bag, get, store)
        store(get(1))
        table.sort(bag.storages.list, function(one, other) return one.id > other.id end)
        bag:removeItem("d")
      end, "cb..a.."},
      ["pay with the first two"] = {function(bag, get, store)
        store(get(4))
        bag:removeItemFrom("list", 1)
        bag:setItem("list", 1, nil)
      end, "c...d.."},
      ["the first one to the end"] = {function(bag, get)
        local a = get(1)
        for i = 1, 3 do bag:setItem("list", i, get(i + 1)) end
        bag:setItem("list", bag:getItemCount("list", false), a)
      end, "bcda..."},
      ["move up what lies behind one"] = {function(bag, get)
        local i = 2
        while get(i) do
          bag:setItem("list", i, get(i + 1))
          i = i + 1
        end
      end, "acd...."},
      ["take out what was replaced, and add it again"] = {function(bag, get)
        local a = get(1)
        bag:setItem("list", 1, get(2))
        bag:removeItem(a)
        bag:addItemTo("list", 1, a)
      end, "abcd..."},
      ["save while the last one moves up"] = {function(bag, get)
        bag:setItem("list", 1, get(4))
        bag:loadStorage("list", bag:save().storages.list)
      end, "dbc...."},
      ["take one out where it was before a count"] = {function(bag, get, store)
        local c = get(3)
        store(get(1))
        local _, i = bag:getItemIndex(c)
        if bag:getItemCount("list", false) == 3 then bag:removeItemFrom("list", i) end
      end, "bd..a.."},
      ["take out the only one left"] = {function(bag, get, store)
        for i = 1, 3 do store(get(i)) end
        bag:removeItemFrom("list", 4)
      end, "....abc"},
      ["remove one of them meanwhile"] = {function(bag, get, store)
        for i = 1, 3 do
          if i == 2 then bag:removeItem(get(i)) else store(get(i)) end
        end
      end, "d...ac."},
      ["into a full storage"] = {function(bag, get, store) for i = 1, 4 do store(get(i)) end end, "d...abc"},
      ["to a place that isn't there"] = {function(bag, get, store) store(get(1)) bag:addItemTo("list", 9, get(2)) end, "bcd.a.."},
      ["count what is left"] = {function(bag, get, store)
        store(get(1))
        bag:setItem("list", bag:getItemCount("list", false) + 1, "h")
        store(get(bag:getItemCount("list", false)))
      end, "bcd.ah."},
      ["replace the last one"] = {function(bag, get, store)
        local d = get(4)
        store(get(1))
        bag:replaceItem(d, "h")
      end, "bch.a.."},
      ["take out what its table names"] = {function(bag, get, store)
        store(get(1))
        for i, item in ipairs(bag.storages.list) do
          if item.id == "c" then bag:removeItemFrom("list", i) break end
        end
      end, "bd..a.."},
      ["exchange the two behind it"] = {function(bag, get, store)
        store(get(1))
        local b, c = get(2), get(3)
        bag:setItem("list", 2, c)
        bag:setItem("list", 3, b)
      end, "cbd.a.."},
      ["take it out of its new place"] = {function(bag, get, store) bag:removeItemFrom(bag:getItemIndex(store(get(1)))) end, "bcd...."},
      ["replace it there"] = {function(bag, get, store) bag:replaceItem(store(get(1)), "h") end, "bcd.h.."},
      ["all but one"] = {function(_, get, store)
        local i = 1
        while get(i) do
          if get(i).id == "b" then i = i + 1 else store(get(i)) end
        end
      end, "b...acd"},
      ["make room"] = {function(bag, get, store) store(get(1)) bag:addItemTo("list", "h", false) end, "bcdha.."},
      ["and lose one of them"] = {function(bag, get, store) for i = 1, 3 do store(get(i)) end bag:removeItem("b") end, "d...a.c"},
      ["and back"] = {function(bag, get, store)
        local a = get(1)
        store(a)
        if bag:addItemTo("list", 1, a) then bag:removeItemFrom("slots", 1) end
      end, "abcd..."},
    }) do
      local inventory = small("a", "b", "c", "d")
      Game.inventory = inventory
      row[1](inventory, function(i) return inventory:getItem("list", i) end, function(item) return inventory:addItemTo("slots", item) end)
      t.ticks()
      t.eq(contents(inventory, "list") .. contents(inventory, "slots"), row[2], what)
      check(t, inventory, what)
    end
  end},

  {name = "a list keeps its positions as long as a scene goes through it", run = function(t)
    content.startBare()
    local inventory = small("a", "b", "c", "d")
    Game.inventory = inventory
    Game.world:startCutscene(function(cutscene)
      for i = 1, 3 do
        inventory:addItemTo("slots", inventory:getItem("list", i))
        cutscene:wait(0.1)
      end
    end)
    t.ticks(20)
    t.eq(contents(inventory, "list") .. contents(inventory, "slots"), "d...abc")
    check(t, inventory)

    inventory = small("a", "b", "c", "d")
    Game.inventory = inventory
    local a, replaced = inventory:getItem("list", 1), nil
    Game.world:startCutscene(function(cutscene)
      inventory:setItem("list", 1, inventory:getItem("list", 2))
      cutscene:wait(0.1)
      replaced = not inventory:hasItem(a)
      inventory:setItem("list", 2, a)
    end)
    t.ticks(20)
    t.eq({replaced, contents(inventory, "list")}, {true, "bacd"})
  end},

  {name = "a list with gaps is copied as any other, also with its inventory", run = function(t)
    content.startBare()
    local inventory = small("a", "b", "c", "d")
    local function store() inventory:addItemTo("slots", inventory:getItem("list", 1)) end
    store()
    t.eq(#Utils.copy(inventory:getStorage("list"), true), 3)
    store()
    local clone = inventory:clone()
    clone:removeItem("c")
    t.eq(contents(clone, "list") .. contents(inventory, "list"), "d...cd..")

    inventory = small("a", "b", "c")
    for _, item in ipairs(inventory:getStorage("list")) do
      clone = inventory:clone()
      inventory:addItemTo("slots", item)
    end
    t.eq(contents(inventory, "list"), "....", "a copy doesn't disturb who goes through the list")
    clone:addItemTo("slots", clone:getItem("list", 1))
    t.eq(contents(clone, "list"), "....", "what is moved in a clone leaves its place there")
  end},

  {name = "of several with the same id, the one in the storage of its type is meant", run = function(t)
    content.startBare()
    for _, first in ipairs({"list", "slots"}) do
      local inventory = small()
      function inventory:getDefaultStorage(...)  -- a mod's own may ask for an item
        self:hasItem("a")
        return Inventory.getDefaultStorage(self, ...)
      end
      for _, storage in ipairs({first, first == "list" and "slots" or "list"}) do inventory:addItemTo(storage, "a") end
      inventory:removeItem("a")
      t.eq(contents(inventory, "list") .. contents(inventory, "slots"), "....a..", first)
    end
  end},

  {name = "a mod's own chest closes up too, and a table of its own kind stays one", run = function(t)
    content.startBare()
    local chest = small("a", "b", "c")
    local own = setmetatable(chest.storages.list, {__index = {colour = "red"}})
    chest:addItemTo("slots", chest:getItem("list", 1))
    t.eq(own.colour, "red")
    t.eq(contents(chest, "list") .. contents(chest, "slots"), "bc..a..")

    chest = small("a", "b", "c")
    chest:addItemTo("slots", chest:getItem("list", 1))
    t.eq(chest:getItem("list", 2).id, "b")
    t.ticks()
    t.eq(chest:getItem("list", 2).id, "c")
    check(t, chest)
  end},

  {name = "an item is found in a storage that has no id of its own", run = function(t)
    local inventory = small("a")
    inventory.storages.spare = {max = 2, sorted = true}
    inventory:addItemTo("list", inventory:addItemTo("spare", 1, "h"))
    t.eq(contents(inventory, "list") .. contents(inventory, "spare"), "ah....")
    check(t, inventory)
  end},

  {name = "swapping", run = function(t)
    content.startBare()
    for _, row in ipairs({
      {"list", 1, "list", 3, "cba.", "..."}, {"list", 2, "list", 4, "acb.", "..."}, {"list", 4, "list", 2, "acb.", "..."},
      {"list", 2, "slots", 3, "ac..", "..b"}, {"slots", 3, "list", 2, "ac..", "..b"}, {"list", 1, "slots", 4, "abc.", "..."},
      {"list", 4, "slots", 1, "abc.", "..."},
    }) do
      local inventory = small("a", "b", "c")
      inventory:swapItems(row[1], row[2], row[3], row[4])
      t.eq(contents(inventory, "list") .. contents(inventory, "slots"), row[5] .. row[6], Utils.dump(row))
      check(t, inventory)
    end
  end},

  {name = "the player hears where an item went, or what is full", run = function(t)
    content.startBare()
    local inventory = small("a", "b", "c", "d")
    t.eq({inventory:tryGiveItem("e")}, {true,
      "* ([color:yellow]e[color:reset] was added to your [color:yellow]SLOTS[color:reset].)"})
    inventory.storage_enabled = false
    t.eq({inventory:tryGiveItem("f")}, {false,
      "* (You have too many [color:yellow]LIST[color:reset] to take [color:yellow]f[color:reset].)"})

    local dark = Game.inventory
    t.eq({dark:tryGiveItem("light/pencil")}, {true,
      "* ([color:yellow]Pencil[color:reset] was added to your [color:yellow]LIGHT ITEMs[color:reset].)"})
    t.eq(Game.light_inventory:getItem("items", 1).id, "light/pencil")
    local light = LightInventory()
    t.eq({light:tryGiveItem("potion")}, {true,
      "* ([color:yellow]Potion[color:reset] was added to your [color:yellow]BALL OF JUNK[color:reset].)"})
    t.eq({light:getItem("items", 1).id, Game.dark_inventory:getItem("items", 1).id}, {"light/ball_of_junk", "potion"})
    for _ = 1, 35 do Game.dark_inventory:addItem("potion") end
    t.eq({light:tryGiveItem("potion")}, {false,
      "* (Your [color:yellow]BALL OF JUNK[color:reset] is too big to take [color:yellow]Potion[color:reset].)"})
  end},

  {name = "an inventory comes back from its record as it was", run = function(t)
    content.startBare()
    local inventory = small("a", "b", "c", "d")
    inventory:addItemTo("slots", 3, "e"):setFlag("lit", false)
    inventory.storage_enabled = false
    inventory.storages.slots.max = 5
    local record = content.throughFile(inventory:save())
    local other = small()
    function other:clear() end
    Registry.registerItem("b", nil)
    other:load(record)
    t.eq(contents(other, "list") .. contents(other, "slots"), "acd." .. "..e..")
    t.eq(other:getItem("slots", 3):getFlag("lit", true), false)
    t.eq(other.storage_enabled, false)
    check(t, other)
    t.eq(t.log(), {'[ERROR] Could not load item "b"'})
    other.storage_enabled = true
    other:load({})
    t.eq(other.storage_enabled, true)
  end},

  {name = "mods shape the storages whenever they are made", run = function(t)
    content.startBare()
    function Mod:createDarkInventory(inventory) inventory.storages.storage.max = 30 end
    local dark = DarkInventory()
    t.eq(dark.storages.storage.max, 30)
    t.eq({dark:getFreeSpace("items", false), dark:getFreeSpace("weapons")}, {12, 48})
    t.eq(dark.storage_enabled, true)
    dark:load({storages = {items = {max = 3, items = {}}}})
    t.eq({dark.storages.storage.max, dark.storages.items.max}, {30, 3})
    Mod.createDarkInventory = nil
  end},

  {name = "items cross over, each once and where there is room", run = function(t)
    content.startBare()
    content.item("seed", {light_item = "light/leaf"})
    content.item("light/leaf", {light = true})
    local dark = Game.inventory
    for _ = 1, 27 do dark:addItem("seed") end
    dark:setItem("storage", 24, dark:getItem("items", 1))
    content.cross()
    t.eq({Game.inventory:getItemCount("items"), Game.inventory:getItemCount("items", true)}, {8, 28})
    t.eq(Game.inventory:getItem("items", 1).id, "light/ball_of_junk")
    t.eq({Game.dark_inventory == dark, dark:getItemCount("items", true)}, {true, 0})
    t.eq(Game.inventory.storage_enabled, false)

    -- One that finds no room stays; so does one whose second counterpart doesn't.
    content.startBare()
    local pair = content.item("pair")
    function pair:convertToLight() return {"light/leaf", "light/leaf"} end
    for _ = 1, 14 do Game.inventory:addItem("pair") end
    Game.inventory:addItem("seed")
    content.cross()
    t.eq(Game.inventory:getItemCount("items", true), 28, "the ball, 13 pairs and the seed's leaf")
    t.eq(Game.dark_inventory:getItemCount("items", true), 1)

    -- A conversion may take its item out itself, and still say what it becomes.
    content.startBare()
    local husk = content.item("husk")
    function husk:convertToLight() Game.inventory:removeItem(self) return "light/leaf" end
    Game.inventory:addItem("husk")
    content.cross()
    t.ok(Game.inventory:hasItem("light/leaf"))

    -- A class is no item: the author hears of it, and nothing vanishes.
    content.startBare()
    local mistake = content.item("mistake")
    function mistake:convertToLight() return Registry.getItem("light/leaf") end
    Game.inventory:addItem("mistake")
    local before = Game.inventory
    t.fails(content.cross, "convertToLight of Test Item must answer an item, an id or a list of them")
    t.ok(before:hasItem("mistake"))

    -- A counterpart that belongs to the world that is left isn't lost with the inventory that was kept there.
    content.startBare()
    local rust = content.item("rust")
    function rust:convertToLight() return "potion" end
    Game.inventory:addItem("rust")
    content.cross()
    t.eq(Game.dark_inventory:getItem("items", 1).id, "potion")
    Game.inventory:addItem("light/leaf")
    local leaf = Game.inventory:getItemByID("light/leaf")
    leaf.dark_item = "light/leaf"
    content.cross()
    t.ok(Game.light_inventory:hasItem("light/leaf"))
    t.eq(Game.inventory:getItem("items", 1).id, "potion")
  end},

  {name = "a storage without a limit takes items, and is saved and loaded", run = function(t)
    local inventory = small()
    inventory.storages.list.max, inventory.storages.slots.max = math.huge, math.huge
    for _, id in ipairs({"a", "b", "c", "d", "e"}) do inventory:addItem(id) end
    inventory:setItem("slots", 500000000, "f")
    t.eq({inventory:isFull("list"), inventory:getItemCount("list")}, {false, 6})
    t.ok(inventory:getFreeSpace("list") > 1e9)
    local saved = inventory:save()
    inventory:removeItem("a")
    inventory:addItemTo("slots", "g")
    for id, storage in pairs(inventory.storages) do inventory:loadStorage(storage, saved.storages[id]) end
    t.eq({inventory:getItemIndex("e")}, {"list", 5})
    t.eq({inventory:getItemIndex("f")}, {"slots", 500000000})
    t.eq(inventory:hasItem("g"), false)
  end},
}
