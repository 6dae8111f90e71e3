local menus = dofile("tests/helpers/menus.lua")
local follow = dofile("tests/helpers/common.lua").follow

return {
  state = "game", blind = true,
  {name = "menu and health bar slide in and out together", run = function(t)
    local menu = Game.world:openMenu()
    local bar = Game.world.healthbar
    t.eq(follow(t, 8, function() return menu.y .. "/" .. bar.y end),
      {"-50/450", "-20/436", "-12/428", "-7/423", "-4/420", "-2/418", "-1/417", "0/417"})
    t.tap("confirm")
    t.eq(menu.state, "MAIN", "too early")
    Game.world:closeMenu()
    t.eq({Game.world.menu, Game.world.state}, {nil, "GAMEPLAY"})
    t.eq(follow(t, 5, function() return menu.parent and menu.y or "gone" end), {-30, -60, -90, -80, "gone"})
    t.eq({bar.parent, Game.world.healthbar}, {})
  end},
  {name = "a hurt party's bar stays two seconds, also one that was leaving", run = function(t)
    Game.world:hurtParty(1)
    local bar = Game.world.healthbar
    local function leaves() return bar.animate_out end
    t.eq(t.waitFor(leaves), 61)
    t.ticks()
    Game.world:hurtParty(1)
    t.eq(t.waitFor(leaves), 61)
    t.eq(Game.world.healthbar, bar)
  end},
  {name = "boxes stand by the size of the party, and react", run = function(t)
    for _, row in ipairs({{2, {213}, "tolan"}, {2, {108, 322}, "tolan", "marvi"}, {1, {105, 325}, "tolan", "marvi"},
      {2, {0, 213, 426}, "tolan", "marvi", "pellam"}}) do
      Game.chapter = row[1]
      Game:setPartyMembers(table.unpack(row, 3))
      local places = {}
      for i, box in ipairs(HealthBar().action_boxes) do places[i] = box.x end
      t.eq(places, row[2])
    end
    Game.world:showHealthBars()
    Game.world.healthbar:react("carrow", "Not here.")
    Game.world.healthbar:react("marvi", "Hm.")
    Game.world:partyReact("pellam", "Oh!", 2)
    local boxes = Game.world.healthbar.action_boxes
    t.eq({boxes[1].reaction_alpha, boxes[2].reaction_alpha, boxes[3].reaction_alpha}, {0, 50, 60})
    t.ok(menus.printed(t)["Oh!"])
  end},
  {name = "the health bar moves aside to show a fourth member who is chosen", run = function(t)
    Game:setPartyMembers("tolan", "marvi", "pellam", "carrow")
    local menu = menus.open(t)
    menu:partySelect("SINGLE")
    for _, step in ipairs({{"right*2", 0}, {"right", -213}, {"left*2", -213}, {"left", 0}, {"left", -213}, {"confirm", -213}}) do
      menus.tap(t, step[1])
      t.ticks(3)
      t.eq(Game.world.healthbar.x, step[2], step[1])
    end
  end},

  {name = "a mod adds a button, whose page hears keys first and is left one level at a time", run = function(t)
    local keys = {}
    function Mod:getDarkMenuButtons(buttons, menu)
      menu.box_offset_x = 20
      menu:addButton({id = "notes", state = "NOTES", callback = function()
        menu.box = menu:addChild(Object(100, 100))
        function menu.box:onKeyPressed(key) table.insert(keys, key) end
      end})
    end
    local menu = menus.open(t)
    t.eq({menu:getButtonSpacing(), menu:getButton("notes").state, menu:getButton("item")}, {75, "NOTES"})
    menus.tap(t, "left confirm menu")
    t.eq({menu.state, menu.box.x, keys}, {"NOTES", 120, {"c"}})
    menu:closeBox()
    menus.tap(t, "right")
    t.eq(menu.selected_submenu, 1)
    menus.tap(t, "cancel")
    t.eq(Game.world.menu, nil)
    function Mod:getDarkMenuButtons() return {} end
    t.fails(DarkMenu, "at least one button")
  end},
  {name = "a party selection answers once, remembers its place, and may begin again", run = function(t)
    local page, menu = menus.open(t, "item")
    local answers = {}
    local function note(confirmed, target) table.insert(answers, confirmed and (target.id or #target)) end
    menu:partySelect("SINGLE", function(...)
      note(...)
      menu:partySelect("ALL", note)
    end)
    menus.tap(t, "left")
    t.eq(menus.marks(), "--x")
    t.eq(Game.world.healthbar.action_boxes[3].head_sprite.texture_path, "party/pellam/icon/heart")
    menus.tap(t, "confirm left")
    t.eq(menus.marks(), "xxx")
    menus.tap(t, "confirm")
    menu:partySelect(nil, note)
    t.eq(menus.marks(), "--x")
    menus.tap(t, "cancel")
    t.eq({answers, menu.state, menu.box, page.state, menus.marks()}, {{"pellam", 3, false}, "ITEMMENU", page, "MENU", "---"})
  end},
  {name = "the manual's page works as it stands there", run = function(t)
    local manual <close> = assert(io.open("docs/menus.md"))
    assert(load(manual:read("a"):match("```lua\n(.-)```")))()
    Game.party[2]:setHealth(1)
    menus.open(t)
    menus.tap(t, "left confirm confirm right confirm")
    t.picture("manual")
    menus.tap(t, "cancel cancel")
    t.eq({Game.party[2]:getHealth(), Game.world.menu}, {11})
  end},
  {name = "a developer's window holds the keys", run = function(t)
    local page, menu = menus.open(t, "equip")
    OVERLAY_OPEN = true
    menus.tap(t, "right confirm cancel cancel")
    OVERLAY_OPEN = false
    t.eq({page.state, page.party.selected_party, menu.box}, {"PARTY", 1, page})
  end},
  {name = "a change of maps under the menu leaves none behind", run = function(t)
    menus.open(t, "item")
    Game.world:loadMap("empty")
    t.eq({Game.world.menu, Game.world.state}, {nil, "GAMEPLAY"})
  end},
}
