-- What the benchmarks share that need the whole engine, and so are played as cases. build/bench plays all of them and
-- ends with the table of what they report. Times are by the clock on the wall, as a player has them: the processor's own
-- would add up the driver's threads. So they need a quiet machine.
local aims = {}

-- A row of that table: `value` should be at most `most`.
function aims.report(what, value, most) print(("AIM\t%s\t%.3f\t%.3g"):format(what, value, most)) end

function aims.ofATick(milliseconds) return milliseconds * 30 / 1000 end

-- A busy machine disturbs it least.
function aims.median(times)
  table.sort(times)
  return times[(#times + 1) // 2]
end

-- The median share of a tick that a call of `work` takes.
function aims.time(work, rounds)
  local times = {}
  for i = 1, rounds do
    local began = Cases.realSeconds()
    work()
    times[i] = (Cases.realSeconds() - began) * 1000
  end
  return aims.ofATick(aims.median(times))
end

-- Whether the game keeps its pace: the share of a second that the slowest thirty ticks in a row take.
-- Ticks pass until `isOver(ticks so far)`.
function aims.worstSecond(t, isOver)
  local ends, worst = {[0] = Cases.realSeconds()}, 0
  while not isOver(#ends) or #ends < 30 do
    t.ticks()
    table.insert(ends, Cases.realSeconds())
    if #ends >= 30 then worst = math.max(worst, ends[#ends] - ends[#ends - 30]) end
  end
  return worst
end

-- The median shares that the update and the draw of a state take, the game unless one is given, over so many ticks.
function aims.timeState(t, ticks, state)
  state = state or Game
  local samples, before = {update = {}, draw = {}}, {}
  for name, times in pairs(samples) do
    local method = state[name]
    before[name] = rawget(state, name)
    state[name] = function(...)
      local began = Cases.realSeconds()
      method(...)
      table.insert(times, (Cases.realSeconds() - began) * 1000)
    end
  end
  t.ticks(ticks)
  for name in pairs(samples) do state[name] = before[name] end
  return aims.ofATick(aims.median(samples.update)), aims.ofATick(aims.median(samples.draw))
end

return aims
