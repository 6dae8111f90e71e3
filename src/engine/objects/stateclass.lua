-- In Lua, so that a handler may sleep.
function StateClass:registerEvent(event, func)
  func = func or self[event]
  if not func then
    for name, member in Utils.iterClass(self) do
      local lower = type(name) == "string" and name:lower()
      if type(member) == "function" and (lower == event or lower == "on" .. event) then func = member end
    end
  end
  if not func then return end
  self.registered_events = self.registered_events or {}
  self.registered_events[event] = function(...)
    if self.parent.master then return func(self, select(2, ...)) end
    return func(self, ...)
  end
end
