-- Lists and records: searching, comparing, merging and reshaping them, and choosing from them at random.
--
-- Where a table is missing, the first three say so in the line that called.
local pairs, ipairs, size = __native.pairs, __native.ipairs, __native.size
local check, refuse = __native.check, __native.refuse
local whole = Random.whole

-- --- searching

function Utils.all(list, test)
  for i = 1, size(list) do
    local value = list[i]
    if test then value = test(value) end
    if not value then return false end
  end
  return true
end

function Utils.any(list, test)
  for i = 1, size(list) do
    local value = list[i]
    if test then value = test(value) end
    if value then return true end
  end
  return false
end

function Utils.containsValue(record, value)
  for _, field in pairs(record) do
    if field == value then return true end
  end
  return false
end

function Utils.getIndex(list, value)
  for i, item in ipairs(list) do
    if item == value then return i end
  end
end

function Utils.getKey(record, value)
  for key, field in pairs(record) do
    if field == value then return key end
  end
end

function Utils.getKeys(record)
  local keys = {}
  for key in pairs(record) do keys[#keys + 1] = key end
  return keys
end

-- The field whose name differs in nothing but capitals.
function Utils.getAnyCase(record, name)
  check(name, "the name", "string")
  local exact = nil
  if type(record) == "table" then exact = rawget(record, name) end
  if exact ~= nil then return exact end  -- as it mostly is: the game's rules are read in every frame
  name = name:lower()
  for key, field in pairs(record) do
    if type(key) == "string" and key:lower() == name then return field end
  end
end

function Utils.tableLength(record)
  local count = 0
  for _ in pairs(record) do count = count + 1 end
  return count
end

function Utils.keyFromNumber(record, number)
  check(number, "the position", "number")
  for key in pairs(record) do
    number = number - 1
    if number == 0 then return key end
  end
end

function Utils.numberFromKey(record, wanted)
  local number = 0
  for key in pairs(record) do
    number = number + 1
    if key == wanted then return number end
  end
end

function Utils.isArray(record)
  for key in pairs(record) do
    if type(key) ~= "number" then return false end
  end
  return true
end

-- Gaps in the list are results too.
function Utils.unpack(list)
  local last = 0
  for key in pairs(list) do
    if type(key) == "number" and key > last then last = key end
  end
  return table.unpack(list, 1, last)
end

-- --- comparing and merging

-- `met` holds the pairs that are being compared or were found equal: records may lead back to themselves.
function Utils.equal(a, b, deep, met)
  if a == b then return true end
  if type(a) ~= "table" or type(b) ~= "table" then return false end
  if deep then
    met = met or {}
    met[a] = met[a] or {}
    if met[a][b] then return true end
    met[a][b] = true
  end
  for key, value in pairs(a) do
    local other = b[key]
    if other == nil or value ~= other and not (deep and Utils.equal(value, other, true, met)) then return false end
  end
  for key in pairs(b) do
    if a[key] == nil then return false end
  end
  return true
end

-- A list is appended to the target, the fields of any other record are set there.
function Utils.merge(target, other, deep)
  check(target, "what is merged into", "table")
  if Utils.isArray(other) then
    if other == target then other = Utils.copy(other) end  -- else it would grow without end
    for _, value in ipairs(other) do target[#target + 1] = value end
    return target
  end
  for key, value in pairs(other) do
    if deep and type(value) == "table" and type(target[key]) == "table" then Utils.merge(target[key], value, true)
    else target[key] = value end
  end
  return target
end

function Utils.mergeMultiple(...)
  local merged = {}
  for i = 1, select("#", ...) do Utils.merge(merged, (select(i, ...))) end
  return merged
end

-- In a list, records that are deeply equal count as one. With `deep`, they lose their own duplicates first.
function Utils.removeDuplicates(record, deep, seen)
  local result, met = {}, {}
  seen = seen or {}
  seen[record] = result
  local is_list = Utils.isArray(record)
  for key, value in (is_list and ipairs or pairs)(record) do
    if value ~= value or not met[value] then
      if value == value then met[value] = true end
      if deep and type(value) == "table" then value = seen[value] or Utils.removeDuplicates(value, true, seen) end
      if not is_list then result[key] = value
      elseif type(value) ~= "table" or not Utils.any(result, function(kept) return Utils.equal(kept, value, true) end) then
        result[#result + 1] = value
      end
    end
  end
  return result
end

-- --- in the order of the keys

-- The sorted keys lie in the record itself while the walk lasts.
function Utils.orderedNext(record, key)
  if key == nil then
    record.__ordidx = nil
    local keys = Utils.getKeys(record)
    for _, other in ipairs(keys) do
      if type(other) ~= type(keys[1]) or type(other) ~= "number" and type(other) ~= "string" then
        refuse("only keys that are all numbers or all texts have an order")
      end
    end
    table.sort(keys)
    record.__ordidx = keys
  end
  local keys = record.__ordidx
  local low, high = 1, #keys + 1
  while key ~= nil and low < high do
    local middle = (low + high) // 2
    if keys[middle] <= key then low = middle + 1 else high = middle end
  end
  if keys[low] ~= nil then return keys[low], record[keys[low]] end
  record.__ordidx = nil
end

function Utils.orderedPairs(record)
  check(record, "the record", "table")
  return Utils.orderedNext, record
end

-- --- changing in place

function Utils.clear(record)
  for _, key in ipairs(Utils.getKeys(record)) do record[key] = nil end
end

function Utils.removeFromTable(list, value)
  local index = Utils.getIndex(list, value)
  if index then return table.remove(list, index) end
end

function Utils.filterInPlace(list, test)
  local kept = Utils.filter(list, test)
  for i = 1, #list do list[i] = kept[i] end
end

-- --- new lists

function Utils.filter(list, test)
  check(test, "what says which to keep", "function")
  local kept = {}
  for _, value in ipairs(list) do
    if test(value) then kept[#kept + 1] = value end
  end
  return kept
end

function Utils.group(list, count)
  check(count, "the size of a group", "number")
  if not (count >= 1) then refuse("a group needs a size of 1 or more, not " .. tostring(count)) end
  local groups = {}
  for i, value in ipairs(list) do
    if (i - 1) % count == 0 then groups[#groups + 1] = {} end
    table.insert(groups[#groups], value)
  end
  return groups
end

-- In groups, each keeps its inner order.
function Utils.reverse(list, group)
  if group then return Utils.flatten(Utils.reverse(Utils.group(list, group))) end
  local reversed = {}
  for i = size(list), 1, -1 do reversed[#reversed + 1] = list[i] end
  return reversed
end

function Utils.flatten(list, deep)
  local flat = {}
  for _, value in ipairs(list) do
    if type(value) ~= "table" or isClass(value) then flat[#flat + 1] = value
    else
      for _, inner in ipairs(deep and Utils.flatten(value, true) or value) do flat[#flat + 1] = inner end
    end
  end
  return flat
end

-- A new grid as high as the longest row is long, filled by value(row, column).
local function newGrid(grid, value)
  local longest = 0
  for _, row in ipairs(grid) do
    if type(row) ~= "table" then refuse("table contains non-table value: " .. tostring(row)) end
    longest = math.max(longest, #row)
  end
  local made = {}
  for i = 1, longest do
    made[i] = {}
    for j = 1, #grid do made[i][j] = value(i, j) end
  end
  return made
end

function Utils.flipTable(grid)
  return newGrid(grid, function(i, j) return grid[j][i] end)
end

-- A quarter turn clockwise, or counter-clockwise.
function Utils.rotateTable(grid, ccw)
  if ccw then return Utils.reverse(Utils.flipTable(grid)) end
  return newGrid(grid, function(i, j) return grid[#grid + 1 - j][i] end)
end

-- --- at random

-- The positions whose values a test accepts.
local function candidates(list, test)
  local positions = {}
  for i = 1, size(list) do
    if not test or test(list[i]) then positions[#positions + 1] = i end
  end
  return positions
end

function Utils.pick(list, sort, remove)
  local positions = sort and candidates(list, sort)
  local count = size(positions or list)
  if count == 0 then return end
  local position = whole(1, count)
  if positions then position = positions[position] end
  if remove then return table.remove(list, position) end
  return list[position]
end

function Utils.pickMultiple(list, amount, sort, remove)
  check(amount, "the amount", "number")
  local left, picked, removed = candidates(list, sort), {}, {}
  for i = 1, math.min(amount, #left) do
    local drawn = whole(1, #left)
    local position = left[drawn]
    left[drawn] = left[#left]
    left[#left] = nil
    picked[i], removed[position] = list[position], true
  end
  if remove then
    local position = 0
    Utils.filterInPlace(list, function()
      position = position + 1
      return not removed[position]
    end)
  end
  return picked
end

function Utils.shuffle(list) return Utils.pickMultiple(list, size(list)) end
