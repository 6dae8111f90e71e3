function Cutscene:init(script, ...)
  if type(script) ~= "function" then error("Attempt to start nil cutscene", 2) end
  self.wait_timer, self.wait_func, self.paused = 0, nil, false
  self.ended, self.finished_callback, self.replaced_callback = false, nil, false
  self.during_stack = {}
  self.coroutine = coroutine.create(script)
  -- If it fails before its first wait, nobody else can end it. That failure is the one to tell.
  local has_begun = false
  local _ <close> = setmetatable({}, {__close = function()
    if not has_begun then pcall(self.endCutscene, self) end
  end})
  self:resume(self, ...)
  has_begun = true
end

-- --- which script runs

local function notFound(getter, name)
  local files = getter == Registry.getWorldCutscene and Registry.world_cutscenes
    or getter == Registry.getBattleCutscene and Registry.battle_cutscenes
    or getter == Registry.getLegendCutscene and Registry.legend_cutscenes
  local advice = Registry.adviseOnName(name, files or {})
  error(Registry.placeOfMissing(name) .. "No cutscene found: " .. name .. advice, 0)
end

-- Finds the script that is meant: a function, "group.name", or a group and a name. Answers it and its arguments.
function Cutscene:parseFromGetter(getter, cutscene, id, ...)
  self.getter = getter
  if type(cutscene) == "function" then
    self.id = "<function>"
    return cutscene, {id, ...}
  end
  if type(cutscene) ~= "string" then error("Attempt to start nil cutscene", 0) end

  local group, name = cutscene:match("^([^.]*)%.([^.]*)")
  if group then
    self.id = cutscene
    return getter(group, name) or notFound(getter, cutscene), {id, ...}
  end
  local script, grouped = getter(cutscene, id)
  local full_name = type(id) == "string" and cutscene .. "." .. id or cutscene
  if not script then notFound(getter, full_name) end
  self.id = grouped and full_name or cutscene
  if grouped then return script, {...} end
  return script, {id, ...}
end

-- Runs another script inside the one that calls this.
function Cutscene:gotoCutscene(cutscene, ...)
  if not self.getter then
    if type(cutscene) ~= "function" then error("this cutscene can only go to a function, not " .. Utils.dump(cutscene), 2) end
    return cutscene(self, ...)
  end
  local script, arguments = self:parseFromGetter(self.getter, cutscene, ...)
  return script(self, Utils.unpack(arguments))
end

-- --- waiting

local function called(cutscene, ...)
  cutscene.calling = nil
  return ...
end

-- Calls what the script wants to be called in each update.
local function call(cutscene, callback, ...)
  cutscene.calling = callback
  return called(cutscene, callback(...))
end

-- What failed in the last update isn't called again. A script whose condition failed has failed too.
local function dropFailed(cutscene)
  local failed = cutscene.calling
  if not failed then return end
  cutscene.calling = nil
  if failed == cutscene.wait_func then coroutine.close(cutscene.coroutine) end
  Utils.removeFromTable(cutscene.during_stack, failed)
end

local function sleep(cutscene, what)
  if coroutine.running() ~= cutscene.coroutine then error("only a cutscene's own script can " .. what, 3) end
  return coroutine.yield()
end

function Cutscene:wait(time)
  if type(time) == "function" then self.wait_func = time
  elseif time == nil or type(time) == "number" then self.wait_timer = time or 0
  else error("a cutscene waits for seconds or a function, not " .. Utils.dump(time), 2) end
  return sleep(self, "wait")
end

function Cutscene:pause()
  self.paused = true
  return sleep(self, "pause")
end

-- Whether it may go on, and what the script then gets.
function Cutscene:canResume()
  if self.wait_timer > 0 or self.paused then return false end
  if self.wait_func then return call(self, self.wait_func, self) end
  return true
end

local function isWaiting(cutscene)
  return not cutscene.ended and coroutine.status(cutscene.coroutine) == "suspended"
end

local function resumeIf(cutscene, allowed, ...)
  if not allowed or not isWaiting(cutscene) then return false end
  cutscene:resume(...)
  return true
end

function Cutscene:tryResume()
  return isWaiting(self) and resumeIf(self, self:canResume())
end

-- A box may ask for this when the script is over.
function Cutscene:resume(...)
  if not isWaiting(self) then return end
  self.paused, self.wait_func, self.went_on_at = false, nil, RUNTIME
  coroutine.continue(self.coroutine, ...)
end

function Cutscene:playSound(sound, volume, pitch)
  local instance = Assets.playSound(sound, volume, pitch)
  return function()
    return not instance or not Utils.containsValue(Assets.sound_instances[sound] or {}, instance)
  end
end

-- --- every tick

local function runDuring(cutscene)
  local finished = {}
  for _, callback in ipairs(cutscene.during_stack) do
    if call(cutscene, callback) == false then finished[callback] = true end
  end
  if not next(finished) then return end
  cutscene.during_stack = Utils.filter(cutscene.during_stack, function(callback) return not finished[callback] end)
end

function Cutscene:update()
  if self.ended then return end
  dropFailed(self)
  self.wait_timer = Utils.approach(self.wait_timer, 0, DT)
  if not self.paused then runDuring(self) end
  if self.ended then return end
  if coroutine.status(self.coroutine) == "dead" then
    if self:canEnd() then self:endCutscene() end
  elseif not (self.wait_func and self.went_on_at == RUNTIME) then  -- the press that has just led it on isn't meant
    self:tryResume()
  end
  self.went_on_at = nil
end

function Cutscene:during(callback, replace)
  if self.ended then return end
  if replace then self.during_stack = {} end
  table.insert(self.during_stack, callback)
end

-- --- the end

function Cutscene:canEnd() return true end

function Cutscene:endCutscene()
  if self.ended then return end
  self.ended = true
  self:onEnd()
end

function Cutscene:onEnd()
  if self.finished_callback then self.finished_callback(self) end
end

-- Calls back when the cutscene ends, or at once if it has: unless a callback was set to replace all others.
function Cutscene:after(callback, replace)
  local before = self.finished_callback
  if self.ended then
    if callback and (replace or not self.replaced_callback) then callback(self) end
  elseif replace or not before then
    self.finished_callback = callback
  elseif callback then
    self.finished_callback = function(cutscene)
      before(cutscene)
      callback(cutscene)
    end
  end
  self.replaced_callback = self.replaced_callback or replace or false
  if not self.ended then return self end
end
