local menus = dofile("tests/helpers/menus.lua")
local content = dofile("tests/helpers/content.lua")

local function readOn(t) t.waitFor(function() return Game.world.state == "GAMEPLAY" end, "the menu closes", "confirm") end

return {
  state = "light", blind = true,
  {name = "entries without anything behind them stay shut, and the cursor is remembered", run = function(t)
    menus.fill("items", {})
    local menu = menus.open(t)
    menus.tap(t, "up confirm down*3 confirm")
    t.eq({menu.state, menu.current_selecting}, {"MAIN", 3})
    menus.tap(t, "menu")
    Game:setFlag("has_cell_phone", false)
    menu = menus.open(t)
    t.eq({menu.current_selecting, menus.printed(t)["CELL"]}, {2})
    menus.tap(t, "confirm menu")
    local printed = menus.printed(t)
    t.ok(printed["$   2"] and printed["MONEY: 2"] and printed["NEXT: 10"])
    menus.tap(t, "cancel")
    t.eq({menu.state, Game.world.menu}, {"MAIN", menu})
  end},
  {name = "a mod's own menu hears what its boxes say", run = function(t)
    for _, class in ipairs({"LightItemMenu", "LightStatMenu", "LightCellMenu"}) do
      local called, page = menus.openOwn(t, class, {storage = "key_items"})
      t.eq(page.storage, class == "LightItemMenu" and "key_items" or nil)
      t.tap("cancel")
      t.eq(called(), "closeBox", class)
      Game.world:closeMenu()
    end
    local called, page, menu = menus.openOwn(t, "LightCellMenu")
    page:runCall({"Home", function() end})
    t.eq({called(), menu.state}, {"closeBox", "TEXT"})
  end},
  {name = "the info box follows the leader down", run = function(t)
    local menu = menus.open(t)
    for y, want in pairs({[260] = 76, [261] = 346}) do
      Game.world.player:setScreenPos(320, y)
      t.ticks()
      t.eq(menu.info_box.y, want)
    end
  end},
  {name = "calls count, and their end closes the menu", run = function(t)
    local counts = {}
    Registry.registerWorldCutscene("home", function(cutscene)
      table.insert(counts, Game.world:getCellFlag("home"))
      if #counts < 3 then cutscene:text("* Hello?") end
    end)
    Game.world:registerCall("Nobody", "none")
    Game.world:registerCall("Home", "home")
    for _ = 1, 3 do
      menus.open(t)
      menus.tap(t, "down*2 confirm down*2 confirm")
      readOn(t)
    end
    t.eq({counts, Game.world.menu}, {{0, 1, 2}})
  end},
  {name = "using, checking and dropping end with a text", run = function(t)
    local leader = Game.party[1]
    menus.fill("items", {"light/eraser", "light/hot_chocolate", "light/bouquet"})
    local worn = leader:getWeapon().id
    for _, step in ipairs({{"confirm", {worn, "light/hot_chocolate", "light/bouquet"}},
      {"down confirm right", {worn, "light/hot_chocolate", "light/bouquet"}}, {"confirm right*2", {"light/hot_chocolate", "light/bouquet"}}}) do
      local menu = menus.open(t)
      menus.tap(t, "confirm " .. step[1] .. " confirm")
      t.eq({menu.state, menus.ids("items")}, {"TEXT", step[2]})
      readOn(t)
    end
    t.eq(leader:getWeapon().id, "light/eraser")
  end},
  {name = "silent items: their targets, what remains, and the empty row", run = function(t)
    local targets = {}
    local function use(_, target) return table.insert(targets, target.id or #target) or true end
    content.item("cone", {light = true, target = "ally", result_item = "wafer"}).onWorldUse = use
    content.item("wafer", {light = true, target = "party", usable_in = "none"}).onWorldUse = use
    menus.fill("items", {"cone"})
    local menu = menus.open(t)
    menus.tap(t, "confirm*3")
    t.eq(menus.ids("items"), {"wafer"})
    menus.tap(t, "confirm*2 right confirm right confirm cancel down cancel")
    t.eq({targets, menus.ids("items"), menu.state}, {{"tolan", #Game.party}, {}, "MAIN"})
  end},
}
