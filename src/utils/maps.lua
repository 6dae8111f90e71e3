-- Reads what maps say about their objects: properties, shapes, and paths that start at the map's own folder.
local ipairs, check = __native.ipairs, __native.check

-- The values of name1, name2... up to the first that is missing.
local function numbered(name, properties)
  local values = {}
  while properties[name .. #values + 1] do values[#values + 1] = properties[name .. #values + 1] end
  return values
end

-- One property "marker", or "marker1", "marker2"...
function Utils.parsePropertyList(id, properties)
  check(id, "the property's name", "string")
  if not properties then return {} end
  if properties[id] then return {properties[id]} end
  return numbered(id, properties)
end

-- The same, or lists of them: "text1_1", "text1_2", "text2_1"...
function Utils.parsePropertyMultiList(id, properties)
  local single = Utils.parsePropertyList(id, properties)
  if #single > 0 then return {single} end
  check(properties, "the properties", "table")
  local lists = {}
  while properties[id .. #lists + 1 .. "_1"] do
    lists[#lists + 1] = numbered(id .. #lists + 1 .. "_", properties)
  end
  return lists
end

-- A flag's name, whether the test is turned round ("!name", or the property), and the value to compare with.
function Utils.parseFlagProperties(flag, inverted, value, default_value, properties)
  properties = properties or {}
  local name, inverts = properties[flag] or nil, false
  if type(name) == "string" and name:sub(1, 1) == "!" then name, inverts = name:sub(2), true end
  if properties[inverted] then inverts = not inverts end
  return name, inverts, properties[value] or default_value
end

local shapes = {}
function shapes.rectangle(parent, data, x, y, mode) return Hitbox(parent, x, y, data.width, data.height, mode) end
function shapes.polyline(parent, data, x, y, mode)
  local lines, points = {}, data.polyline
  for i = 1, #points - 1 do
    local from, to = points[i], points[i + 1]
    lines[i] = LineCollider(parent, x + from.x, y + from.y, x + to.x, y + to.y, mode)
  end
  return ColliderGroup(parent, lines)
end
function shapes.polygon(parent, data, x, y, mode)
  local points = {}
  for i, point in ipairs(data.polygon) do points[i] = {x + point.x, y + point.y} end
  return PolygonCollider(parent, points, mode)
end

-- Nothing for a shape without an inside or a line: an ellipse, a point, a text.
function Utils.colliderFromShape(parent, data, x, y, properties)
  check(data, "the shape", "table")
  properties = properties or {}
  local make = shapes[data.shape]
  if not make then return end
  local outside = properties.outside and true or false
  local mode = {invert = outside or properties.inverted and true or false, inside = outside or properties.inside and true or false}
  local collider = make(parent, data, x or 0, y or 0, mode)
  if properties.enabled == false then collider.collidable = false end
  return collider
end

-- The asset that a map or tileset in the folder `path` means by "../../../assets/sprites/bg/castle.png". What lies in a
-- library has the same id in the mod.
function Utils.absoluteToLocalPath(prefix, image, path)
  check(prefix, "the folder of the assets", "string")
  prefix = Mod.info.path .. "/" .. prefix
  local folders, parts, climbed = Utils.split(path, "/"), Utils.split(image, "/"), 0
  while parts[1] == ".." do
    climbed = climbed + 1
    table.remove(parts, 1)
    table.remove(folders)
  end
  if parts[1] == "libraries" then
    for _ = 2, climbed do table.remove(parts, 1) end
  end
  local inside, id = Utils.startsWith(table.concat(Utils.mergeMultiple(folders, parts), "/"), prefix)
  if inside then return (id:gsub("%.[^.]*$", "")) end
end
