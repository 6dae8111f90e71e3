-- One press does one thing, whatever the thing that it opens could do with it. But scripts hear each press.
local menus = dofile("tests/helpers/menus.lua")
local onPhone = dofile("tests/helpers/phone.lua")

local keys = {
  keyboard = {cancel = "x", confirm = "z"},
  gamepad = {cancel = "gamepad:b", confirm = "gamepad:a"},
}
local fingers = {cancel = {1, 400, 270}, confirm = {2, 300, 330}}

-- Holds an action on that device, until the function is called that this answers.
local function hold(t, device, action)
  local key = keys[device] and keys[device][action]
  if key then
    t.press(key)
    return function() t.release(key) end
  end
  t.touch(table.unpack(fingers[action]))
  return function() t.lift(fingers[action][1]) end
end

local function ask(note)
  Game.world:startCutscene(function(cutscene) note(cutscene:textChoicer("Again?", {"Yes", "No"})) end)
end

-- What stands there, and what the press would do to what it opens. Each is prepared up to the press, and notes by a word
-- what happens.
local openers = {
  {"a text, then a question", "read", function(_, note)
    Game.world:startCutscene(function(cutscene)
      cutscene:text("Well.")
      note("read")
      note(cutscene:textChoicer("Again?", {"Yes", "No"}))
    end)
  end},
  {"a question, then the next", "1", function(_, note)
    Game.world:startCutscene(function(cutscene)
      for _ = 1, 3 do note(cutscene:textChoicer("[instant]Again?", {"Yes", "No"})) end
    end)
  end},
  {"a text, then what polls the key", "read", function(_, note)
    Game.world:startCutscene(function(cutscene)
      cutscene:text("Well.")
      note("read")
      cutscene:wait(function() return Input.pressed("confirm") end)
      note("heard")
    end)
  end},
  {"a text, then a script's menu", "read", function(_, note)
    Game.world:startCutscene(function(cutscene)
      cutscene:text("Well.")
      note("read")
      local menu = Game.world:addChild(Object())
      function menu:update() if Input.pressed("confirm") then note("chosen") end end
    end)
  end},
  {"a text, then a legend", "read", function(_, note)
    Game.world:startCutscene(function(cutscene)
      cutscene:text("Long ago...")
      note("read")
      Game:startLegend(function(legend) legend:pause() end, {can_skip = true})
      Utils.hook(Game.legend.fader, "fadeOut", function() note("skipped") end)
    end)
  end},
  {"an item, then a question", "used", function(t, note)
    menus.openOnItem(t, function()
      note("used")
      ask(note)
    end)
  end},
  {"an item, then a save menu", "used", function(t, note)
    Utils.hook(Vantora, "saveGame", function() note("saved") end)
    menus.openOnItem(t, function()
      note("used")
      Game.world:openMenu(SimpleSaveMenu())
    end)
  end},
  {"an item, then a scene that polls the key", "used", function(t, note)
    menus.openOnItem(t, function()
      note("used")
      Game.world:startCutscene(function(cutscene)
        cutscene:wait(function() return Input.pressed("confirm") end)
        note("heard")
      end)
    end)
  end},
  {"a script's own key, then a question", "begun", function(_, note)
    local poller = Game.world:addChild(Object())
    function poller:update()
      if not Input.pressed("confirm") then return end
      note("begun")
      ask(note)
      self:remove()
    end
  end},
}

local openers_in_light = {
  {"an item, then a question", "used", openers[6][3]},
  {"a phone's call, then a question", "called", function(t, note)
    Game:setFlag("has_cell_phone", true)
    Game.world:registerCall("Home", function(cutscene)
      note("called")
      note(cutscene:textChoicer("Hello?", {"Yes", "No"}))
    end)
    menus.open(t)
    menus.tap(t, "down*2 confirm")
  end},
}

-- One press each, while "cancel" is held to hurry the texts.
local function pressOnce(t, device)
  local light = Game.light
  for _, row in ipairs(light and openers_in_light or openers) do
    local name, want, prepare = table.unpack(row)
    local happened = {}
    local rest = hold(t, device, "cancel")
    t.ticks()
    prepare(t, function(what) table.insert(happened, tostring(what)) end)
    t.ticks(20)
    local release = hold(t, device, "confirm")
    t.ticks(2)
    release()
    t.ticks()
    rest()
    t.eq(table.concat(happened, " "), want, name)
    Game:load()
    Game:setLight(light)
    t.ticks()
  end
end

-- Situations in which the engine acts on a key, or would hide it from its own menus. `ask` is to be called in each tick.
local function listen(parent, ask)
  local listener = parent:addChild(Object())
  function listener:update() ask() end
  return listener
end
local listeners = {
  {"beside a text of several pages", "confirm", function(_, ask)
    Game.stage:addChild(DialogueText({"[instant]a", "[instant]b", "[instant]c", "[instant]d"}))
    listen(Game.stage, ask)
  end},
  {"in a scene, beside a text", "confirm", function(_, ask)
    Game.world:startCutscene(function(cutscene)
      cutscene:text("[instant]Press it.", {wait = false})
      cutscene:during(ask)
      cutscene:wait(100)
    end)
  end},
  {"on a page of the menu, after its own update", "right", function(t, ask)
    local page, super = menus.open(t, "item"), DarkItemMenu
    function page:update()
      super.update(self)
      ask()
    end
  end},
  {"on the map behind a battle", "confirm", function(t, ask)
    listen(Game.world, ask)
    local encounter = Encounter()
    encounter.background = false
    encounter:addEnemy(EnemyBattler("tolan"))
    Game:encounter(encounter, "ACTIONSELECT")
    t.ticks(2)
  end},
  {"taken away and added again in each tick", "confirm", function(_, ask)
    local listener = listen(Game.stage, ask)
    function Mod:preUpdate()
      listener:remove()
      Game.stage:addChild(listener)
    end
  end},
}

-- Menus that "cancel" closes: the engine's, and those that a mod may write.
local new_menus = {
  usual = function() end,
  save = SimpleSaveMenu,
  components = function()
    local menu = BasicMenuComponent(FixedSizing(200, 100))
    menu:addChild(TextMenuItemComponent("Tea", function() end))
    menu:setCancelCallback(function() menu:close() end)
    menu:setFocused()
    return menu
  end,
  own = function()
    local menu = Object()
    menu.close = menu.remove
    function menu:onKeyPressed(key) if Input.is("cancel", key) then Game.world:closeMenu() end end
    return menu
  end,
}

return {
  state = "game", blind = true,

  {name = "whoever merely asks hears each press, that a key is held, and that it is let go", run = function(t)
    for _, row in ipairs(listeners) do
      local name, key, prepare = table.unpack(row)
      local heard = {0, 0, 0}
      prepare(t, function()
        for i, question in ipairs({"pressed", "down", "released"}) do
          if Input[question](key) then heard[i] = heard[i] + 1 end
        end
      end)
      t.ticks(3)
      for _ = 1, 3 do t.tap(key) end
      t.eq(heard, {3, 3, 3}, name)
      Mod.preUpdate = nil
      Game:load()
      t.ticks()
    end
  end},
  {name = "a scene hears the press that turns the text beside it", run = function(t)
    local heard
    Game.world:startCutscene(function(cutscene)
      cutscene:text("[instant]Press it.", {wait = false})
      cutscene:wait(function() return Input.pressed("confirm") end)
      heard = true
    end)
    t.ticks(3)
    t.tap("confirm")
    t.eq(heard, true)
  end},

  {name = "a press of a key does one thing", run = function(t) pressOnce(t, "keyboard") end},
  {name = "a press of a button does one thing", run = function(t) pressOnce(t, "gamepad") end},
  {name = "a touch does one thing", run = onPhone(function(t) pressOnce(t, "touch") end)},

  {name = "so it is in the light world", state = "light", run = onPhone(function(t)
    for _, device in ipairs({"keyboard", "gamepad", "touch"}) do pressOnce(t, device) end
  end)},

  {name = "a scene's own menu hears the keys", run = function(t)
    local chosen
    Game.world:startCutscene(function(cutscene)
      local menu = BasicMenuComponent(FixedSizing(200, 100))
      menu:addChild(TextMenuItemComponent("Tea", function() chosen = "tea" end))
      Game.world:addChild(menu)
      menu:setFocused()
      cutscene:wait(function() return chosen end)
      menu:close()
    end)
    t.ticks()
    t.tap("confirm")
    t.eq(chosen, "tea")
  end},
  {name = "a scene may begin with a menu, and wait for it", run = function(t)
    for name, newMenu in pairs(new_menus) do
      local over
      Game.world:startCutscene(function(cutscene)
        Game.world:openMenu(newMenu())
        cutscene:wait(function() return not Game.world.menu end)
        over = true
      end)
      t.ticks(2)
      t.tap("cancel")
      t.ticks(2)
      t.eq(over, true, name)
    end
  end},
  {name = "a scene may speak, and wait for a menu that was opened right before it", state = "light", run = function(t)
    for name, newMenu in pairs(new_menus) do
      local menu, over
      function Mod:onKeyPressed()
        Mod.onKeyPressed = nil
        menu = Game.world:openMenu(newMenu())
        Game.world:startCutscene(function(cutscene)
          cutscene:text("[instant]* Well?")
          cutscene:text("[instant]* Choose.", {advance = false})
          cutscene:wait(function() return not Game.world.menu end)
          over = true
        end)
      end
      t.tap("a")
      t.ticks(2)
      t.tap("cancel")
      t.eq(Game.world.menu, menu, name)
      t.tap("confirm")
      t.tap("cancel")
      t.ticks(2)
      t.eq({Game.world.menu, over}, {nil, true}, name)
    end
  end},
  {name = "what a scene says is in front of the menu that it has opened", run = function(t)
    local chosen, read = 0, false
    Game.world:startCutscene(function(cutscene)
      local menu = BasicMenuComponent(FixedSizing(200, 100))
      menu:addChild(TextMenuItemComponent("Tea", function() chosen = chosen + 1 end))
      menu:setFocused()
      Game.world:openMenu(menu)
      cutscene:wait(function() return chosen > 0 end)
      cutscene:text("[instant]A good choice.")
      read = true
      menu:close()
    end)
    t.ticks(2)
    t.tap("confirm")
    t.ticks(2)
    t.tap("confirm")
    t.ticks(2)
    t.eq({chosen, read}, {1, true})
  end},
  {name = "a menu hears the keys under a fade that is part of the picture", run = function(t)
    local dusk = {0, 0, 0.2, 0.4}
    local function slowDusk()
      Game.world.fader:fadeOut(function() Game:setFlag("night", true) end, {color = dusk, speed = 60})
    end
    local function open() t.tap("menu") end
    for name, steps in pairs({
      ["a dusk"] = {function() Game.world.fader:fadeOut({color = dusk, speed = 0}) end, open},
      ["the whole screen's dusk"] = {function() Game.fader:fadeOut({color = dusk, speed = 0}) end, open},
      ["a dark room"] = {function() Game.world.fader:fadeOut({speed = 0}) end, open},
      ["a slow fade, which goes on"] = {open, function()
        Game.world.fader:fadeOut(function() Game.world.fader:fadeIn() end, {speed = 60})
      end},
      ["a slow dusk, which the script notes"] = {open, slowDusk},
      ["a scene's slow fade"] = {function()
        Game.world:startCutscene(function(cutscene) cutscene:fadeOut(60) end)
      end, open},
    }) do
      for _, step in ipairs(steps) do
        step()
        t.ticks(2)
      end
      t.ok(Game.world.menu, name)
      t.tap("cancel")
      t.eq({Game.world.menu, Game.world.state}, {nil, "GAMEPLAY"}, name)
      for _, fader in ipairs({Game.fader, Game.world.fader}) do fader:fadeIn({speed = 0}) end
      t.ticks(12)
    end
  end},
  {name = "a script's menu doesn't hear the press that turns the text before it", state = "light", run = function(t)
    local chosen, menu = 0, Object()
    function menu:update()
      if not Input.pressed("confirm") then return end
      chosen = chosen + 1
      Game.world:showText("[instant]You have it.")
    end
    Game.world:openMenu(menu)
    t.ticks(2)
    for _ = 1, 3 do
      t.tap("confirm")
      t.ticks(2)
    end
    t.eq({chosen, Game.world:hasCutscene()}, {2, true})
  end},
  {name = "what is typed into the console reaches neither legends nor scenes", run = function(t)
    local heard = false
    Game.world:startCutscene(function(cutscene)
      cutscene:wait(function() return Input.pressed("confirm") end)
      heard = true
    end)
    t.ticks()
    for _, type in ipairs({true, false}) do
      if type then Vantora.Console:open() end
      t.tap("confirm")
      t.eq(heard, not type)
      if type then Vantora.Console:close() end
    end
    Game:startLegend(function(legend) legend:pause() end, {can_skip = true})
    t.ticks(2)
    Vantora.Console:open()
    t.type("z")
    t.ticks()
    t.eq(Game.legend.fader.state, "NONE")
    Vantora.Console:close()
    t.tap("confirm")
    t.eq(Game.legend.fader.state, "FADEOUT")
  end},
  {name = "a press in a shop doesn't skip the legend beneath it", run = function(t)
    Registry.registerShop("stall", (Class(Shop, "stall")))
    Game:startLegend(function(legend) legend:pause() end, {can_skip = true})
    Game:enterShop("stall")
    t.ticks(2)
    t.tap("confirm")
    t.eq({Game.shop.state, Game.legend.fader.state}, {"BUYMENU", "NONE"})
  end},
  {name = "a mod's own window reads the keys that it keeps from the game", run = function(t)
    for _, place in ipairs({Game.stage, Game.world}) do
      local window = place:addChild(Object())
      function window:update()
        if Input.pressed("cancel") then OVERLAY_OPEN = false self:remove() end
      end
      OVERLAY_OPEN = true
      t.ticks()
      t.tap("cancel")
      t.eq({OVERLAY_OPEN, window.stage}, {false, nil})
    end
  end},
  {name = "one press turns the pages of all bubbles that stand together", run = function(t)
    local texts = {}
    for i = 1, 3 do texts[i] = Game.stage:addChild(DialogueText({"[instant]a", "[instant]b", "c"})) end
    t.ticks(2)
    t.tap("confirm")
    for i = 1, 3 do t.eq(texts[i].line_index, 2, i) end
  end},
}
