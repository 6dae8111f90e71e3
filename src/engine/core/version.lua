-- Versions as programs count them: Version("v1.2-beta") is 1.2.0-beta. They compare, and print as they read.
local functions = {}
local kind = {__index = functions}

local function readNumbers(text)
  local numbers, rest = {}, text
  repeat
    local number, after = rest:match("^%.?(%d+)(.*)$")
    if not number then break end
    numbers[#numbers + 1], rest = math.tointeger(tonumber(number)) or 0, after
  until #numbers == 3 or rest:sub(1, 1) ~= "."
  return numbers, rest
end

-- nil for a text that is no version.
function Version(text)
  local numbers, rest = readNumbers((tostring(text):gsub("^%s*v?", ""):gsub("%s+$", "")))
  local before, build = rest:match("^%-([^+]+)%+?(.*)$")
  if not before then build = rest:match("^%+(.+)$") end
  if #numbers == 0 or rest ~= "" and not before and not build then return nil end
  return setmetatable({major = numbers[1], minor = numbers[2] or 0, patch = numbers[3] or 0, prerelease = before,
    build = build ~= "" and build or nil}, kind)
end

-- Parts between points, one after another: numbers by value and below words, a list that ends first below the longer.
local function comparePrereleases(a, b)
  if a == b then return 0 end
  if not a or not b then return a and -1 or 1 end
  local mine, theirs = a:gmatch("[^.]+"), b:gmatch("[^.]+")
  while true do
    local x, y = mine(), theirs()
    if not x or not y then return x and 1 or y and -1 or 0 end
    local n, m = tonumber(x), tonumber(y)
    if x ~= y and not (n and n == m) then
      if n and m then return n < m and -1 or 1 end
      if n or m then return n and -1 or 1 end
      return x < y and -1 or 1
    end
  end
end

-- -1, 0 or 1. Builds don't count.
function functions:compare(other)
  for _, part in ipairs({"major", "minor", "patch"}) do
    if self[part] ~= other[part] then return self[part] < other[part] and -1 or 1 end
  end
  return comparePrereleases(self.prerelease, other.prerelease)
end

function kind.__eq(a, b) return a:compare(b) == 0 end
function kind.__lt(a, b) return a:compare(b) < 0 end
function kind.__le(a, b) return a:compare(b) <= 0 end

function kind:__tostring()
  local text = ("%d.%d.%d"):format(self.major, self.minor, self.patch)
  if self.prerelease then text = text .. "-" .. self.prerelease end
  if self.build then text = text .. "+" .. self.build end
  return text
end
