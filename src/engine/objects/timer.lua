-- A job is a table with `run(job)`, which answers true once it is done. What changes lies in the job, so that a copy of
-- the timer goes its own way.
local super = Timer.__super

-- Thirty ticks of 1/30 s make a second, whatever their sum is.
local tolerance = 1e-9

-- Mistakes are found where a job begins, not when it is due.
local function check(time, func)
  if type(time) ~= "number" then error("a time in seconds is needed, not " .. Utils.dump(time), 3) end
  if type(func) ~= "function" and not isClass(func) then error("a function is needed, not " .. Utils.dump(func), 3) end
end

local function add(timer, job)
  table.insert(timer.timer, job)
  return job
end

function Timer:init(active)
  super.init(self)
  self.timer = {}
  if active ~= nil then self.active = active end
end

-- Jobs that begin meanwhile have their first turn in the next update.
function Timer:_runJobs()
  local jobs, kept = self.timer, 0
  for i = 1, #jobs do
    local job = jobs[i]
    if not job.done and not job.paused and job:run() then job.done = true end
  end
  for i = 1, #jobs do
    local job = jobs[i]
    jobs[i] = nil
    if not job.done then
      kept = kept + 1
      jobs[kept] = job
    end
  end
end

local function runAfter(job)
  job.left = job.left - DT
  if job.left > tolerance then return end
  job.func()
  return true
end
function Timer:after(delay, func)
  check(delay, func)
  return add(self, {left = delay, func = func, run = runAfter})
end

local function runEvery(job)
  job.time = job.time + DT
  if job.time < job.delay - tolerance then return end
  job.time = math.min(job.time - job.delay, job.delay)  -- once an update, however long it is
  job.count = job.count - 1
  return job.func() == false or job.count <= 0
end
function Timer:every(delay, func, count)
  check(delay, func)
  return add(self, {time = 0, delay = delay, func = func, count = count or math.huge, run = runEvery})
end

function Timer:everyInstant(delay, func, count)
  check(delay, func)
  func()
  if count and count <= 1 then return {} end
  return self:every(delay, func, (count or math.huge) - 1)
end

local function runDuring(job)
  job.left = job.left - DT
  if job.func() == false then return true end
  if job.left > tolerance then return end
  if job.after then job.after() end
  return true
end
function Timer:during(delay, func, after)
  check(delay, func)
  return add(self, {left = delay, func = func, after = after, run = runDuring})
end

function Timer:doWhile(condition, func, after)
  check(0, condition)
  check(0, func)
  return self:during(math.huge, function()
    if condition() then func() return end
    if after then after() end
    return false
  end)
end

function Timer:afterCond(condition, func)
  check(0, condition)
  check(0, func)
  return self:during(math.huge, function()
    if not condition() then return end
    func()
    return false
  end)
end

local function runApproach(job)
  job.left = job.left - DT
  local arrived = job.left <= tolerance
  job.func(Utils.ease(job.from, job.to, arrived and 1 or 1 - job.left / job.time, job.easing))
  if arrived and job.after then job.after() end
  return arrived
end
function Timer:approach(time, from, to, callback, easing, after)
  check(time, callback)
  callback(from)
  return add(self, {time = time, left = time, from = from, to = to, func = callback, easing = easing or "linear",
    after = after, run = runApproach})
end

-- --- tweens

-- Finds the numbers that a tween moves, also in tables within tables.
local function collect(moves, subject, target, depth)
  for name, goal in pairs(target) do
    local now = subject[name]
    if type(now) == "table" and type(goal) == "table" then collect(moves, now, goal, depth + 1)
    elseif type(now) == "number" and type(goal) == "number" then
      table.insert(moves, {subject = subject, name = name, from = now, to = goal, last = now})
    else
      error(("a tween can't move %s from %s to %s"):format(name, Utils.dump(now), Utils.dump(goal)), depth + 3)
    end
  end
  return moves
end

-- A tween adds its steps to whatever else moves the field. Where nothing does, it ends exactly on its target.
local function runTween(job)
  job.left = job.left - DT
  local arrived = job.left <= tolerance
  local share = arrived and 1 or job.ease(job.time - job.left, 0, 1, job.time)
  for _, move in ipairs(job.moves) do
    local subject, name = move.subject, move.name
    local now, next = subject[name], arrived and move.to or move.from + (move.to - move.from) * share
    subject[name] = now == move.last and next or now + next - move.last
    move.last = next
  end
  if arrived and job.after then job.after() end
  return arrived
end

function Timer:tween(duration, subject, target, method, after)
  method = method or "linear"
  local ease = Ease[method] or type(method) == "string" and Ease["in-" .. method]
  if not ease then error(Utils.dump(method) .. " is not a valid easing method", 2) end
  check(duration, after or ease)
  return add(self, {time = duration, left = duration, ease = ease, moves = collect({}, subject, target, 0), after = after,
    run = runTween})
end

-- --- scripts

local function runScript(job)
  job.left = job.left - DT
  if job.left > tolerance then return end
  coroutine.continue(job.routine)
  return coroutine.status(job.routine) == "dead"
end

function Timer:script(func)
  check(0, func)
  local job = {left = 0, routine = coroutine.create(func), run = runScript}
  coroutine.continue(job.routine, function(seconds)
    job.left = seconds or 0
    coroutine.yield()
  end)
  job.done = coroutine.status(job.routine) == "dead"
  return job.done and job or add(self, job)
end

-- --- all jobs

function Timer:cancel(job)
  if job then job.done = true end
end
function Timer:pause(job) job.paused = true end
function Timer:unpause(job) job.paused = false end

function Timer:clear()
  for _, job in ipairs(self.timer) do job.done = true end
end

-- A script that has begun can't be copied.
function Timer:onClone(source)
  super.onClone(self, source)
  for _, job in ipairs(self.timer) do job.done = job.done or job.routine ~= nil end
end
