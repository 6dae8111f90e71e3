-- Menus made of components, opened in the overworld and steered with keys.
local function column(component, ...)
  component:setLayout(VerticalLayout())
  for _, child in ipairs({...}) do component:addChild(child) end
  return component
end

local function open(t, menu)
  local root = column(Component(FixedSizing(640, 480)), menu)
  root:setParallax(0)
  menu:setCancelCallback(function() menu:close() end)
  menu:setFocused()
  Game.world:openMenu(root)
  t.ticks(2)
  return menu, root
end

local function openWith(t, ...) return open(t, column(BasicMenuComponent(FixedSizing(400, 300)), ...)) end

local function texts(count, callback)
  local items = {}
  for i = 1, count do items[i] = TextMenuItemComponent("Item " .. i, callback) end
  return table.unpack(items)
end

local function tap(t, keys)
  for key in keys:gmatch("%S+") do t.tap(key) end
end

local function recorder()
  local got = {}
  return got, function(value) table.insert(got, value) end
end

return {
  state = "game", blind = true,

  {name = "the selection wraps, confirm chooses and cancel gives the world back", run = function(t)
    local chosen, choose = recorder()
    local menu = openWith(t, SeparatorComponent(), texts(3, choose))
    local sounds, hear = recorder()
    Utils.hook(Assets, "playSound", function(_, id) hear(id) end)
    tap(t, "left up confirm down confirm")
    local items = menu:getMenuItems()
    t.eq(chosen, {items[3], items[1]})
    t.eq({items[1].text.color[3], items[3].text.color[3]}, {0, 1}, "yellow under the cursor")
    t.tap("cancel")
    t.eq(sounds, {"ui_move", "ui_select", "ui_move", "ui_select", "ui_move"})
    t.eq({Game.world.state, Game.world.menu, menu.stage, Input.component_stack}, {"GAMEPLAY", nil, nil, {}})
    t.fails(function() Game.world:addChild(BasicMenuComponent()) end, "at least one item")
  end},

  {name = "the world closes a menu inside a root, and the root", run = function(t)
    local menu, root = openWith(t, TextInputMenuItemComponent())
    t.tap("confirm")
    t.ok(TextInput.active)
    Game.world:closeMenu()
    t.eq({menu.stage, root.stage, Input.component_stack, TextInput.active}, {nil, nil, {}, false})
  end},

  {name = "a menu in a box in a root gives the world back, and only its own", run = function(t)
    local function framed()
      local menu = BasicMenuComponent(FitSizing())
      menu:addChild(TextMenuItemComponent("Done"))
      local root = column(Component(FixedSizing(640, 480)), column(BoxComponent(FitSizing()), menu))
      menu:setFocused()
      Game.world:openMenu(root)
      return menu, root
    end
    local first, first_root = framed()
    first:close()
    t.eq({Game.world.state, Game.world.menu, first_root.stage, Input.component_stack}, {"GAMEPLAY", nil, nil, {}})

    first = framed()
    local second, second_root = framed()
    first:close()
    t.ok(Game.world.state == "MENU" and Game.world.menu == second_root)
    second:close()
    t.eq(Game.world.state, "GAMEPLAY")
  end},

  {name = "a menu that is refused leaves the keys to the one that is there", run = function(t)
    local chosen, choose = recorder()
    local menu = openWith(t, TextMenuItemComponent("Here", choose))
    Game.world.can_open_menu = false
    local refused = openWith(t, TextMenuItemComponent("Refused"))
    t.tap("confirm")
    t.eq(#chosen, 1)
    t.tap("cancel")
    t.eq({menu.stage, Game.world.state}, {nil, "GAMEPLAY"})
    refused:setUnfocused()
    t.eq(Input.component_stack, {})
  end},

  {name = "a menu that takes the focus before it is there keeps the keys from the one behind it", run = function(t)
    local chosen, choose = recorder()
    local menu = openWith(t, TextMenuItemComponent("Behind", choose))
    local next_menu = column(BasicMenuComponent(FixedSizing(400, 300)), TextMenuItemComponent("Slides in later"))
    next_menu:setFocused()
    t.tap("confirm")
    t.eq({#chosen, menu:isFocused()}, {0, false})
    next_menu:setUnfocused()
    t.tap("confirm")
    t.eq(#chosen, 1)
  end},

  {name = "the player stands still while another menu is in the place of the one that was opened", run = function(t)
    local player, inner = Game.world.player, column(BasicMenuComponent(FixedSizing(400, 300)), texts(2))
    inner:setCancelCallback(function() inner:remove() end)
    local menu = column(BasicMenuComponent(FixedSizing(400, 300)), TextMenuItemComponent("More", function()
      Game.world.menu:remove()
      Game.world:addChild(inner)
      inner:setFocused()
    end))
    menu:setFocused()
    Game.world:openMenu(menu)
    t.ticks()
    t.tap("confirm")
    local y = player.y
    t.press("down")
    t.ticks(3)
    t.release("down")
    t.eq({Game.world.state, player.y, inner.selected_item}, {"MENU", y, 2})
    t.tap("cancel")
    t.ticks()
    t.eq(Game.world.state, "GAMEPLAY")
  end},

  {name = "labels and values stand apart in a menu that fits them, and at the ends of a padded row", run = function(t)
    local rows = {}
    for i, label in ipairs({"Hints", "Difficulty", "Name"}) do
      local value = i == 3 and TextInputMenuItemComponent() or BooleanMenuItemComponent(true)
      rows[i] = LabelMenuItemComponent(label, value)
    end
    rows[1]:setPadding(16, 4)
    local menu = open(t, column(BasicMenuComponent(FitSizing()), table.unpack(rows)))
    for _, row in ipairs(rows) do
      t.eq(row.width, menu.width)
      t.eq(row.child.x + row.child.width, menu.width - row.padding[3], "at the right end")
      t.ok(row.child.x >= row.text.x + row.text:getScaledSize() + 16)
    end
    t.ok(rows[3].child.width > 100, "there is a line to type on")
  end},

  {name = "a text that is longer than its field is squeezed into it", run = function(t)
    Cases.setBlind(false)
    local field = TextInputMenuItemComponent({starting = ("long"):rep(20)})
    local menu = open(t, column(BasicMenuComponent(FixedSizing(200)), field))
    local function inkBetween(left, right)
      local data, ink = SCREEN_CANVAS:getData(), 0
      for i = 0, (right - left) * 24 - 1 do ink = ink + data:getPixel(left + i // 24, 4 + i % 24) end
      return ink
    end
    for _, state in ipairs({"shown", "edited"}) do
      t.ok(inkBetween(160, 198) > 0, state)
      t.eq(inkBetween(202, 300), 0, state)
      t.tap("confirm")
    end
    TextInput.endInput()
    Game.world:closeMenu()
  end},

  {name = "held keys repeat where the menu says so, and it scrolls after the selection", run = function(t)
    for _, row in ipairs({{"scroll", 30 * 5 - 100}, {"paged", 100}}) do
      local menu = column(BasicMenuComponent(FixedSizing(0, 100), nil, {hold = true}))
      for _ = 1, 9 do menu:addChild(AbstractMenuItemComponent(FixedSizing(0, 30))) end
      menu:setOverflow("scroll")
      menu:setScrollType(row[1])
      open(t, menu)
      t.press("down")
      t.waitFor(function() return menu.selected_item == 5 end)
      t.release("down")
      t.ticks(3)
      t.eq({menu.scroll_x, menu.scroll_y}, {0, row[2]}, row[1])
      Game.world:closeMenu()
    end
  end},

  {name = "switches and choices report their values, and one confirm ends an edit", run = function(t)
    local got, report = recorder()
    local switch = BooleanMenuItemComponent(function() return true end, report)
    local list = ListMenuItemComponent({"a", "b"}, 2, report, {prefix = "<", wrap = false})
    local number = ArrowIntegerMenuItemComponent(5, 7, 7, report)
    local menu = openWith(t, switch, list, LabelMenuItemComponent("Volume", number))
    tap(t, "confirm down confirm right down left confirm down confirm right cancel")
    t.eq(got, {false, 1, 5})
    t.eq({switch.text.text, list.text.text, number.text.text, menu:isFocused()}, {"OFF", "<a", "5", true})
    t.eq(number.x + number.width, 400, "at the row's right end")
    t.fails(function() ListMenuItemComponent({"a"}, 2) end, "has no entry 2")
    local beyond = ListMenuItemComponent({"a", "b"}, 1, nil, {wrap = false})
    beyond.value = math.huge
    beyond:next()
    t.eq(beyond.value, 2, "counting on from the largest number doesn't turn it negative")
  end},

  {name = "a held direction runs through the numbers", run = function(t)
    for _, row in ipairs({{1, 9}, {0.25, 3}}) do
      local number = IntegerMenuItemComponent(0, 99, "none", nil, {hold = true, step = row[1]})
      openWith(t, number)
      t.tap("confirm")
      t.tap("right", 8)
      t.eq(number.list[number.value], row[2])
      Game.world:closeMenu()
    end
  end},

  {name = "a text field keeps what is typed, and its Return chooses nothing", run = function(t)
    local field = TextInputMenuItemComponent({starting = "Hi"})
    local menu = openWith(t, field)
    t.tap("confirm")
    t.ticks(3)
    t.type(" zx")
    t.ticks()
    t.tap("return")
    t.eq({field.input, menu:isFocused(), TextInput.active}, {{"Hi zx"}, true, false})
  end},

  {name = "every device gets out of a text field, also of one with its own way to submit", run = function(t)
    for _, key in ipairs({"escape", "gamepad:b", "gamepad:a", "return"}) do
      local submitted = 0
      for _, callback in ipairs({false, function() submitted = submitted + 1 end}) do
        local menu = openWith(t, TextInputMenuItemComponent({submit_callback = callback or nil}))
        local submits = key == "gamepad:a" or key == "return"
        t.tap("confirm")
        t.ticks(3)
        t.tap(key)
        t.eq({menu:isFocused(), TextInput.active, Game.world.state}, {not (submits and callback), submits and callback and true or false, "MENU"}, key)
        Game.world:closeMenu()
        t.ticks()
      end
      t.eq(submitted, (key == "gamepad:a" or key == "return") and 1 or 0, key)
    end
  end},

  {name = "only a menu that scrolls does so, and a larger item than itself shows its beginning", run = function(t)
    for _, Menu in ipairs({BasicMenuComponent, EasingSoulMenuComponent}) do
      for _, overflow in ipairs({"visible", "hidden", "scroll"}) do
        local menu = column(Menu(FixedSizing(100, 50)), AbstractMenuItemComponent(FixedSizing(90, 30)), AbstractMenuItemComponent(FixedSizing(300, 70)))
        menu:setOverflow(overflow)
        menu:setSelected(2)
        open(t, menu)
        t.ticks(10)
        for _ = 1, 2 do
          t.eq({menu.scroll_x, menu.scroll_y}, {0, overflow == "scroll" and 30 or 0}, overflow)
          if menu.soul_sprite then t.eq(menu.soul_sprite.y, menu:getMenuItems()[2].y + 10, "the heart is beside the item") end
          t.ticks()
        end
        Game.world:closeMenu()
      end
    end
  end},

  {name = "a menu that fills a box scrolls in the room that a title leaves", run = function(t)
    local menu = column(BasicMenuComponent(FillSizing()), texts(9))
    menu:setOverflow("scroll")
    menu:setScrollbar(ScrollbarComponent({width = 10}))
    menu:setSelected(9)
    Game.world:openMenu(column(Component(FixedSizing(300, 200)), Object(0, 0, 100, 80), menu))
    t.ticks(2)
    t.eq({menu.y, menu:getSize()}, {80, 290, 120})
    t.eq(menu:getMenuItems()[9].y, 88, "the last item shows")
  end},

  {name = "the heart glides to the item, and arrives in fast-forward too", run = function(t)
    local menu = column(EasingSoulMenuComponent(FitSizing()))
    for _ = 1, 4 do menu:addChild(SoulMenuItemComponent(Object(0, 0, 50, 30))) end
    open(t, menu):setSelected(4)
    t.ticks()
    t.eq({menu.soul_sprite.y, menu.width, menu.height}, {55, 78, 120})
    DTMULT = 10
    menu:update()
    t.eq(menu.soul_sprite.y, 100)
    Game.world:closeMenu()

    local soul = Game.stage:addChild(EasingSoul(0, 0))
    soul.use_parent = true
    menu = column(EasingSoulMenuComponent(FitSizing(), nil, {soul = soul}), texts(2))
    menu:setMargins(100, 50)
    open(t, menu)
    t.ticks(10)
    t.eq({soul.x, soul.y}, {100, 60})
    Game.world:closeMenu()
  end},

  {name = "while the console is open, its keys are not the menu's", run = function(t)
    local chosen, choose = recorder()
    local list = ArrowListMenuItemComponent({"Slow", "Fast"}, 1)
    local menu = openWith(t, list, texts(1, choose))
    local function typeIntoConsole(keys)
      Vantora.Console:open()
      tap(t, keys)
      Vantora.Console:close()
    end
    typeIntoConsole("down confirm cancel")
    t.eq({menu.selected_item, chosen, Game.world.state}, {1, {}, "MENU"})
    t.tap("confirm")
    typeIntoConsole("right confirm")
    t.eq({list.value, list:isFocused()}, {1, true})
  end},

  {name = "every component draws, also with nothing in it", run = function(t)
    local function scrolling(options, count)
      local menu = column(BasicMenuComponent(FixedSizing(100, 130)), texts(count))
      menu:setOverflow("scroll")
      menu:setScrollbar(ScrollbarComponent(options))
      menu:setSelected(count // 2 + 1)
      return menu
    end
    local empty = MainMenuBoxComponent(FixedSizing(60, 130))
    empty:setScrollbar(ScrollbarComponent({margins = {8, 0}}))
    local row = Component(FitSizing())
    row:setLayout(HorizontalLayout({gap = 12}))
    row:setMargins(16, 8)
    for _, child in ipairs({scrolling({}, 12), scrolling({gutter = "dotted", arrows = true}, 5), SeparatorComponent({vertical = true}),
      BarComponent(function() return 0.3 end, FixedSizing(20, 130), nil, {vertical = true}), empty,
      column(BasicMenuComponent(FitSizing()), SoulMenuItemComponent(Text("Soul")))}) do row:addChild(child) end

    local menu = column(EasingSoulMenuComponent(FixedSizing(480, 230)), TextMenuItemComponent("Text"),
      LabelMenuItemComponent("Switch", BooleanMenuItemComponent(true)),
      LabelMenuItemComponent("Speed", ArrowListMenuItemComponent({"Slow", "Fast"}, 1)), SeparatorComponent(),
      TextInputMenuItemComponent({starting = "Name"}), BarComponent(0.7, FillSizing(), FixedSizing(16)))
    menu.layout.gap = 8
    local root = column(Component(FixedSizing(640, 480)), column(BoxComponent(FitSizing()), menu), row)
    root:setPadding(8)
    Game.world:openMenu(root)
    row.children[6]:setFocused()
    t.ticks(5)
    t.picture("toolkit_soul")
    menu:setFocused()
    tap(t, "down down confirm right")
    t.ticks(5)
    t.picture("toolkit")
    DEBUG_RENDER = true
    t.ticks()
    t.picture("toolkit_debug")
    DEBUG_RENDER = false
    Game.world:closeMenu()
    t.eq(Input.component_stack, {})
  end},
}
