-- Maps for cases, written as the editor exports them, and a player's legs to walk them with.
local rooms = {}

local last_id = 0

-- rooms.object("chest", 80, 40, {money = 5}): a rectangle of 40 x 40, unless the further fields say otherwise.
function rooms.object(name, x, y, properties, fields)
  last_id = last_id + 1
  local object = {id = last_id, name = name, type = "", shape = "rectangle", x = x, y = y, width = 40, height = 40,
    properties = properties or {}}
  return Utils.merge(object, fields or {})
end

function rooms.marker(name, x, y) return rooms.object(name, x, y, {}, {shape = "point", width = 0, height = 0}) end

function rooms.layer(name, objects, fields)
  return Utils.merge({type = "objectgroup", name = name, objects = objects or {}, properties = {}}, fields or {})
end

function rooms.register(id, layers, fields)
  Registry.registerMapData(id, Utils.merge({id = id, layers = layers}, fields or {}))
end

function rooms.load(id, layers, fields)
  rooms.register(id, layers, fields)
  Game.world:loadMap(id)
  return Game.world.map
end

-- A map "room" with these objects. The party stands at (320, 240). Answers what the objects became.
function rooms.enter(objects, more_layers)
  local layers = {rooms.layer("objects", objects), rooms.layer("markers", {rooms.marker("spawn", 320, 240)})}
  local map = rooms.load("room", Utils.merge(layers, more_layers or {}))
  local made = {}
  for i, object in ipairs(objects) do made[i] = map:getEvent(object.id) end
  return table.unpack(made, 1, #objects)
end

-- Holds a key until the player has come to that x or y.
function rooms.walk(t, direction, goal)
  local axis = (direction == "left" or direction == "right") and "x" or "y"
  local sign = (direction == "right" or direction == "down") and 1 or -1
  t.press(direction)
  t.waitFor(function() return (Game.world.player[axis] - goal) * sign >= 0 end, "walking " .. direction .. " to " .. goal)
  t.release(direction)
  t.ticks()
end

-- Turns the pages until the cutscene is over or asks something, and answers them.
function rooms.read(t)
  local pages = {}
  t.waitFor(function()
    local scene = Game.world.cutscene
    if not scene or scene.choicebox and not scene.choicebox:isRemoved() then return true end
    local box = scene.textbox
    if box and not box:isRemoved() then
      t.waitFor(function() return not box:isTyping() end, "the end of a page", "cancel")
      table.insert(pages, (box.text.text:gsub("^%[voice:%w+%]", "")))
      t.tap("confirm")
    end
  end, "the end of a text")
  return pages
end

-- Speaks to what stands before the player.
function rooms.talk(t)
  t.ticks(6)
  t.tap("confirm")
  return rooms.read(t)
end

-- A character whose hitbox is the square of 20 pixels with its upper left corner at the character's x and y.
function rooms.square(x, y)
  local character = Game.world:spawnObject(Character("tolan", x, y))
  character:setHitbox(character.width / 2, character.height, 10, 10)
  character.noclip = false
  return character
end

return rooms
