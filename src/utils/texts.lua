-- Texts: those of the functions that take more than texts, or are short here.
local ipairs = __native.ipairs
local check, refuse = __native.check, __native.refuse
local sub, find = string.sub, string.find

-- As it joins with another text: a whole number shows no point.
local function textOf(value) return "" + value end

-- The non-empty pieces between occurrences of one character.
function Utils.splitFast(text, separator) return Utils.split(text, separator, true) end

-- Whether a list has the values of another from a position on, and what remains of it without them.
local function cutList(value, affix, start)
  if #value < #affix then return false, value end
  for i = 1, #affix do
    if value[start + i] ~= affix[i] then return false, value end
  end
  local rest = Utils.copy(value)
  for _ = 1, #affix do table.remove(rest, start + 1) end
  return true, rest
end

-- Of a text or a list: whether it begins with a prefix, and the rest.
function Utils.startsWith(value, prefix)
  if type(value) == "string" and type(prefix) == "string" then
    if sub(value, 1, #prefix) ~= prefix then return false, value end
    return true, sub(value, #prefix + 1)
  end
  if type(value) ~= "table" or type(prefix) ~= "table" then return false, value end
  return cutList(value, prefix, 0)
end

function Utils.endsWith(value, suffix)
  if type(value) == "string" and type(suffix) == "string" then
    if #suffix > #value or sub(value, #value - #suffix + 1) ~= suffix then return false, value end
    return true, sub(value, 1, #value - #suffix)
  end
  if type(value) ~= "table" or type(suffix) ~= "table" then return false, value end
  return cutList(value, suffix, #value - #suffix)
end

local function replace(text, placeholder, value, once)
  local parts, from = {}, 1
  local at, last = find(text, placeholder, 1, true)
  while at do
    parts[#parts + 1] = sub(text, from, at - 1) .. value
    from = last + 1
    at, last = find(text, placeholder, from, true)
    if once then break end
  end
  return table.concat(parts) .. sub(text, from)
end

-- Utils.format("{2} of {name}, {}", {"first", "second", name = "Orvessa"})
function Utils.format(text, values)
  check(text, "the format", "string")
  local count = 0
  for i, value in ipairs(values) do
    local placeholder = "{" .. i .. "}"
    if find(text, placeholder, 1, true) then text = replace(text, placeholder, textOf(value))
    else text = replace(text, "{}", textOf(value), true) end
    count = i
  end
  for key, value in pairs(values) do
    if not (math.type(key) == "integer" and key >= 1 and key <= count) then
      text = replace(text, "{" .. textOf(key) .. "}", textOf(value))
    end
  end
  return text
end

-- Up to a length in bytes.
function Utils.padString(text, length, beginning, with)
  check(text, "the text", "string")
  check(length, "the length", "number")
  with = with or " "
  if with == "" then refuse("there is nothing to pad with") end
  local padding = string.rep(with, math.ceil((length - #text) / #with))
  return beginning and padding .. text or text .. padding
end

-- Fits a text into a width: the scale shrinks down to min_scale, then the text is cut. Gives the text and its scale.
function Utils.squishAndTrunc(text, font, max_width, def_scale, min_scale, trunc_affix)
  check(text, "the text", "string")
  check(font, "the font", "table")
  check(max_width, "the width", "number")
  local scale = def_scale or 1
  local width = font:getWidth(text) * scale
  if width <= max_width then return text, scale end
  scale = max_width / width * scale
  if not min_scale or scale >= min_scale then return text, scale end

  local affix = trunc_affix == nil and "..." or trunc_affix or ""
  local room = max_width - font:getWidth(affix) * min_scale
  local count = 1
  while font:getWidth(Utils.sub(text, 1, count)) * min_scale <= room do count = count + 1 end
  return Utils.sub(text, 1, count - 1) .. affix, min_scale
end

-- The pattern may be what somebody is just typing. One that isn't complete is searched as it stands.
function Utils.contains(text, pattern)
  check(text, "the text", "string")
  check(pattern, "the pattern", "string")
  local valid, found = pcall(find, text, pattern)
  if not valid then found = find(text, pattern, 1, true) end
  return found ~= nil
end

-- The texts of a list that also holds colours.
function Utils.getCombinedText(text)
  if type(text) ~= "table" then return textOf(text) end
  local parts = {}
  for _, part in ipairs(text) do
    if type(part) == "string" then parts[#parts + 1] = part end
  end
  return table.concat(parts)
end

function Utils.stringInsert(text, inserted, position)
  check(text, "the text", "string")
  check(inserted, "what is inserted", "string")
  check(position, "the position", "number")
  position = math.max(position, 0)
  return sub(text, 1, position) .. inserted .. sub(text, position + 1)
end

local function dumpKey(key, inside)
  if type(key) == "table" then return "(" .. tostring(key) .. ")" end
  if type(key) == "string" and key:match("^[%a_][%w_]*$") then return key end
  return "[" .. Utils.dump(key, inside) .. "]"
end

-- Any value as one line for people to read. `inside` holds the tables around it.
function Utils.dump(value, inside)
  if type(value) == "string" then return '"' .. value .. '"' end
  if type(value) ~= "table" then return textOf(value) end
  if isClass(value) then return type(value.__index) == "table" and Utils.getClassName(value) or "<unknown class>" end
  inside = inside or {}
  if inside[value] then return "{...}" end
  inside[value] = true
  local parts = {}
  if Utils.isArray(value) then
    for _, item in ipairs(value) do parts[#parts + 1] = Utils.dump(item, inside) end
  else
    for key, field in pairs(value) do parts[#parts + 1] = dumpKey(key, inside) .. " = " .. Utils.dump(field, inside) end
  end
  inside[value] = nil
  return "{" .. table.concat(parts, ", ") .. "}"
end
