-- Slips of a mod that the walk found to end the program. Each is an error with a message.

-- By the method whose hook forgets its `return`: who has it, and what then needs the answer.
local function forgotten()
  local function place() return Object():addChild(Object()):getScreenPos() end
  return {
    {Object, "createTransform", place},
    {Object, "getTransform", place},
    {Object, "getFullTransform", place},
    {Actor, "createSprite", function() FrozenEnemy(Actor()) end},
    {Actor, "createSprite", function() Shopkeeper():setActor(Actor()) end},
    {Sound, "clone", function() Assets.playSound("ui_select") end},
    {DarkInventory, "getLightInventory", function() Game.inventory:convertToLight() end},
    {Graphics, "newCanvas", function() Draw.pushCanvas(123, 45) end},
    {Canvas, "getData", function() GameOver(0, 0) end},
    {Assets, "newSound", function() TensionItem():onBattleSelect({flash = function() end}) end},
    {Music, "new", function() Shop() end},
  }
end

return {
  state = "game",
  {name = "a hook that forgets to answer is an error that names its method", run = function(t)
    for _, row in ipairs(forgotten()) do
      local owner, name, use = table.unpack(row)
      Utils.hook(owner, name, function(orig, ...) orig(...) end)
      t.fails(use, name .. " must answer", name)
      Utils.undoHooks()
    end
  end},

  {name = "what the engine relies on is missing", run = function(t)
    local text = Text("a")
    text.nodes_to_draw = {{{type = "character", character = "a"}}}
    text.draw_every_frame = true
    t.fails(function() text:draw() end, "TextState is needed")
    text:addFX(MaskFX())
    t.fails(function() text:processDrawFX(nil) end, "needs a canvas")
    local stage = Stage()
    stage.objects_by_class = 7
    t.fails(function() stage:getObjects(Sprite) end, "objects_by_class must stay a table")
  end},

  {name = "what is missing and can be done without", run = function(t)
    local player = Game.world.player
    Game.world:spawnParty("spawn", {nil, "marvi"})
    t.eq(Game.world.player, player, "a party ends at its first gap")

    local source, copy = Object(), Object()
    source:addChild(Object())
    copy.children = {7}
    copy:onClone(source)

    local text = Text("a")
    text.state.line_lengths = {}
    text:processNode({type = "character", character = "a"}, true)

    Vantora.setState("MainMenu")
    MainMenu.mod_list.music[1] = Music()  -- under no mod's id
    MainMenu.mod_list:buildModList()
  end},

  {name = "a mod that spoils a performance test doesn't end the engine's own sections", run = function(t)
    Utils.hook(Object, "applyTransformTo", function() t.fails(function() while true do Utils.popPerformance() end end) end)
    PERFORMANCE_TEST = {["Object#createTransform"] = 7}
    Object():createTransform()
    local durations = PERFORMANCE_TEST
    PERFORMANCE_TEST = nil
    t.eq(#durations["Object#createTransform"], 1)
  end},

  {name = "a collidableCheck that lets everything pass doesn't make nothing collide", run = function(t)
    for _, collider in ipairs({Hitbox(nil, 0, 0, 10, 10), ColliderGroup(nil, {Hitbox(nil, 0, 0, 10, 10)})}) do
      function collider:collidableCheck() return true end
      t.eq(collider:collidesWith(Object()), false)
    end
  end},
}
