-- Texts join with +, repeat with * and give their n-th byte at [n], where they don't read as numbers.
local behaviour, string = getmetatable(""), string

-- A number in a text shows no point where it is whole.
local function textOf(value)
  return math.type(value) == "float" and ("%.14g"):format(value) or tostring(value)
end

local function arithmetic(convenience, operation)
  return function(left, right)
    local a, b = tonumber(left), tonumber(right)
    if a and b then return operation(a, b) end
    return convenience(left, right)
  end
end

behaviour.__add = arithmetic(function(left, right) return textOf(left) .. textOf(right) end,
  function(a, b) return a + b end)
behaviour.__mul = arithmetic(function(text, count)
  if type(text) == "number" then text, count = count, text end
  local times = tonumber(count) or error("a text can be repeated only by a number", 2)
  return string.rep(text, math.floor(math.max(times, 0)))
end, function(a, b) return a * b end)
behaviour.__index = function(text, key)
  if type(key) ~= "number" then return string[key] end
  return key == 0 and "" or text:sub(key, key)
end
