-- Runs a case as on a phone: with a stick and buttons on the screen. "z" is at (300, 330).
return function(run)
  return function(t)
    local handlers = Utils.copy(Input.handlers)
    MobileControls.isPhone = function() return true end
    MobileControls:load()
    local fine, problem = pcall(run, t)
    MobileControls.isPhone, MobileControls.CONFIG.enabled, Input.handlers = nil, false, handlers
    if not fine then error(problem, 0) end
  end
end
