-- What scripts may put into the engine's fields and records, and what becomes of it.
return {
  state = "game",

  {name = "false stands for nothing where nil would do and false means nothing else", run = function(t)
    local object, text, sprite = Object(), Text("a"), ActorSprite("tolan")
    for _, row in ipairs({
      {"a number", function() text.font_size = false return text.font_size end},
      {"an object", function() object.parent = false return object.parent end},
      {"a list", function() text.sprites = false return text.sprites[1] end},
      {"a record's field", function() object.physics = {speed = false} return object.physics.speed end},
      {"a global", function() TARGET_MOD = false return TARGET_MOD end},
      {"an answer", function()
        function sprite.actor:getDefaultAnim() return false end
        sprite:resetSprite()
      end},
      {"one of several answers", function()
        function sprite:isDirectional() return nil, false end
        sprite:setSprite("fell")
      end},
      {"a member's equipment", function()
        Game.party[1]:setWeapon(false)
        return Game.party[1]:getWeapon()
      end},
      {"a utility's argument", function() return #Utils.getFilesRecursive("mods/nowhere", false) > 0 or nil end},
    }) do
      t.eq({pcall(row[2])}, {true}, row[1])
    end
    t.fails(function() object.x = false end, "Object.x must be a number, not false")
  end},

  {name = "also in the keys of a record, and for a default", state = "battle", run = function(t)
    t.eq(Game:addFlag("visits", false), 1)
    Game.battle:pushAction("DEFEND", nil, {name = false, tp = false, party = false})
    local entry = Game.battle:addMenuItem({name = false, tp = false, party = false, color = false})
    t.eq({entry.name, entry.tp, entry.party, entry.color}, {"", 0, {}, {1, 1, 1, 1}})
  end},

  {name = "a list is the engine's own, and can be edited in place", run = function(t)
    local sprite, box, text = ActorSprite("tolan"), UIBox(0, 0, 10, 10), Text("a\nb", 0, 0, 100, 50, {align = "right"})
    local choices = TextChoicebox(0, 0, 100, 50)
    Vantora.setState("MainMenu")
    for _, row in ipairs({
      {sprite, "sprite_options", "mine"}, {box, "corners", {0.5, 0.5}}, {text, "alignment_offset", 7},
      {text.state, "line_lengths", 7}, {choices, "choice_places", {1, 2}}, {MainMenu.mod_list, "last_loaded", "mine"},
    }) do
      local object, field, entry = table.unpack(row)
      local size = #object[field]
      table.insert(object[field], entry)
      t.eq({#object[field], object[field][size + 1]}, {size + 1, entry}, field)
    end
    t.ok(sprite:isSprite("mine"))
  end},

  {name = "a text goes on with the lengths of lines that a command has changed", run = function(t)
    local seen
    local text = Text("", 0, 0, 400, 100)
    text:registerCommand("note", function(text)
      seen = text.state.line_lengths
      seen[1] = 5
    end)
    text:setText("ab[note]\nc")
    Game.stage:addChild(text)
    t.eq({#seen, seen == text.state.line_lengths, seen[2] == text.state.current_x}, {2, true, true})
  end},

  {name = "an event without an interact_buffer has none, and a push block's nil isn't false", run = function(t)
    local player = Game.world.player
    local event = Event(player.x - 20, player.y, {40, 40})
    function event:onInteract() return true end
    event.interact_buffer = nil
    Game.world:addChild(event)
    player.facing = "down"
    t.eq({player:interact(), player.interact_buffer}, {true, 0})

    local block, button = PushBlock(100, 100, {40, 40}, {}), TileButton(100, 100, {40, 40}, {blocks = true})
    block.press_buttons = nil
    Game.world:addChild(block)
    Game.world:addChild(button)
    t.ticks()
    t.eq(button.pressed, true)
    block.press_buttons = false
    t.ticks()
    t.eq(button.pressed, false)
  end},
}
