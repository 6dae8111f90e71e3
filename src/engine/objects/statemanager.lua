function StateManager:init(default_state, master, update_master_state)
  self.default_state, self.master, self.state = default_state, master, default_state
  self.update_master_state = update_master_state
  if update_master_state then master.state = default_state end

  self.state_events = {}       -- by event, then by state
  self.state_handler = {}      -- the StateClass that a state was added with
  self.state_initialized = {}
  self.has_state = {}
  self.args = {}               -- what the current state was entered with

  self.routine, self.routine_wait = nil, 0
  self.state_stack, self.args_stack, self.routine_stack = {}, {}, {}
end

-- --- states and their events

function StateManager:addState(state, events)
  if isClass(events) then
    local handler = events
    self.state_handler[state], handler.parent = handler, self
    if not handler.registered_events then handler:registerEvents(self.master) end
    events = handler.registered_events
  end
  for event, func in pairs(events or {}) do self:addEvent(event, {[state] = func}) end
  self.has_state[state] = true
end

function StateManager:removeState(state)
  for _, callbacks in pairs(self.state_events) do callbacks[state] = nil end
  self.has_state[state], self.state_handler[state] = nil, nil
end

function StateManager:hasState(state) return self.has_state[state] or false end
function StateManager:getHandler(state) return self.state_handler[state] end

function StateManager:addEvent(event, state_callbacks)
  event = event:lower()
  self.state_events[event] = self.state_events[event] or {}
  for state, func in pairs(state_callbacks) do self.state_events[event][state] = func end
end

function StateManager:removeEvent(event) self.state_events[event:lower()] = nil end

function StateManager:hasEvent(event, state)
  if state == nil then state = self.state end
  return self.state_events[event] and self.state_events[event][state]
end

function StateManager:callOn(state, event, ...)
  local func = self:hasEvent(event, state)
  if not func then return end
  if self.master then return func(self.master, ...) end
  return func(...)
end

function StateManager:call(event, ...) return self:callOn(self.state, event, ...) end

function StateManager:doIf(first, ...)
  local choices = {first, ...}
  if type(first) == "table" and select("#", ...) == 0 then
    if first[self.state] then first[self.state](self.master) end
    return
  end
  for i = 1, #choices, 2 do
    if choices[i] == self.state then
      choices[i + 1](self.master)
      return
    end
  end
end

function StateManager:hook(state, event, func)
  local before = self:hasEvent(event, state) or function() end
  self.state_events[event] = self.state_events[event] or {}
  self.state_events[event][state] = function(...) return func(before, ...) end
end

-- --- changes. A handler may answer another state, and a list of arguments, to go on to.

local function tellMaster(self, state)
  if self.update_master_state then self.master.state = state end
end

local function redirect(self, state, arguments)
  if state then self:setState(state, table.unpack(arguments or {})) end
end

local function prepare(self, state)
  self.state = state
  if self.state_initialized[state] then return end
  self.state_initialized[state] = true
  self:call("init")
end

local function announce(self, before, state, ...)
  if self.on_state_change then self.on_state_change(before, state, ...) end
  if self.master and self.master.onStateChange then self.master:onStateChange(before, state, ...) end
end

-- The routine of the current state, if it has one. It begins with the next update.
local function newRoutine(self, ...)
  local state, arguments = self.state, table.pack(...)
  self.routine_wait = 0
  if not self:hasEvent("coroutine") then return end
  local function wait(seconds)
    if coroutine.running() == self.routine then self.routine_wait = seconds or 0 end
    coroutine.yield()
  end
  return coroutine.create(function()
    self:callOn(state, "coroutine", wait, table.unpack(arguments, 1, arguments.n))
  end)
end

function StateManager:setState(state, ...)
  if state == self.state then return end
  local before, master = self.state, self.master
  local refused = master and master.beforeStateChange and master:beforeStateChange(before, state)
  tellMaster(self, state)
  if refused then return end

  local next, next_arguments = self:call("leave", state, ...)
  if next and next ~= state then return redirect(self, next, next_arguments) end
  prepare(self, state)
  self.args = {...}
  next, next_arguments = self:call("enter", before, ...)
  announce(self, before, state, ...)
  redirect(self, next, next_arguments)
  self.routine = newRoutine(self, ...)
end

-- Covers the current state with another until popState.
function StateManager:pushState(state, ...)
  if state == self.state then return end
  local before = self.state
  tellMaster(self, state)
  self:call("pause", state, ...)
  table.insert(self.state_stack, before)
  table.insert(self.args_stack, self.args)
  table.insert(self.routine_stack, self.routine or false)
  self.routine, self.args = nil, {...}

  prepare(self, state)
  local next, next_arguments = self:call("enter", before, ...)
  announce(self, before, state, ...)
  redirect(self, next, next_arguments)
  self.routine = newRoutine(self, ...) or self.routine
end

function StateManager:popState(...)
  if #self.state_stack == 0 then return self:setState(self.default_state) end
  local before, state, arguments = self.state, table.remove(self.state_stack), table.remove(self.args_stack)
  local routine = table.remove(self.routine_stack) or nil
  tellMaster(self, state)
  self:call("leave", state, ...)
  self.state, self.args, self.routine = state, arguments, routine
  local next, next_arguments = self:call("resume", before, ...)
  announce(self, before, state, ...)
  redirect(self, next, next_arguments)
  self.routine_wait = 0
end

-- --- every tick

function StateManager:update()
  if self.update_master_state and self.master.state ~= self.state then self:setState(self.master.state) end
  local routine = self.routine
  if routine and coroutine.status(routine) == "suspended" then
    self.routine_wait = Utils.approach(self.routine_wait, 0, DT)
    if self.routine_wait == 0 then coroutine.try(routine) end
  end
  if self.routine and coroutine.status(self.routine) == "dead" then self.routine = nil end
  self:call("update")
end

function StateManager:draw() self:call("draw") end

-- A routine that has begun can't be copied: the copy's begins anew.
function StateManager:onClone(source)
  StateManager.__super.onClone(self, source)
  if self.routine then self.routine = newRoutine(self, table.unpack(self.args)) end
end
