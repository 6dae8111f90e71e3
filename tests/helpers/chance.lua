-- What the players who press keys at random share.
local chance = {}

-- Dice of a case's own, which the game's use of Random doesn't disturb: roll(6), roll({"a", "b"}).
function chance.dice(seed)
  local state = seed
  return function(choices)
    state = state * 6364136223846793005 + 1442695040888963407
    local is_list = type(choices) == "table"
    local number = (state >> 33) % (is_list and #choices or choices) + 1
    return is_list and choices[number] or number
  end
end

-- Hands on the keys of a list, in which a key may stand several times. They mostly tap, sometimes hold on, and now and
-- then hit several keys at once.
--
--   hands.play()   -- for one tick
--   hands.hold({"up"})  -- for one tick, these keys and no others
--   hands.letGo()
--   hands.pace     -- presses a second, as many as there are ticks at most
--   hands.holds    -- of a hundred presses, how many are long
function chance.hands(t, roll, keys)
  local hands, ticks_left = {keys = keys, pace = 30, holds = 5}, {}

  local function release(is_due)
    for key, left in Utils.orderedPairs(Utils.copy(ticks_left)) do
      ticks_left[key] = left - 1
      if is_due(left - 1, key) then
        t.release(key)
        ticks_left[key] = nil
      end
    end
  end

  local function press(key)
    if ticks_left[key] then return end
    t.press(key)
    ticks_left[key] = roll(100) <= hands.holds and roll(t.rate) or roll(2)
  end

  function hands.play()
    release(function(left) return left <= 0 end)
    if roll(t.rate) <= hands.pace then
      for _ = 1, roll(8) == 1 and 3 or 1 do press(roll(hands.keys)) end
    end
    t.ticks()
  end

  function hands.hold(wanted)
    release(function(_, key) return not Utils.containsValue(wanted, key) end)
    for _, key in ipairs(wanted) do
      press(key)
      ticks_left[key] = 1
    end
    t.ticks()
  end

  function hands.letGo() release(function() return true end) end

  return hands
end

return chance
