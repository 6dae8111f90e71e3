-- Routines that the engine resumes from tick to tick.

-- Resumes a routine and answers what it passes. If it fails, its error goes on here; where it happened is remembered
-- for the error screen.
function coroutine.continue(routine, ...)
  local function passOn(fine, problem, ...)
    if fine then return problem, ... end
    local trace = debug.traceback(routine)
    COROUTINE_TRACEBACK = COROUTINE_TRACEBACK and COROUTINE_TRACEBACK .. "\n" .. trace or trace
    error(problem, 0)
  end
  return passOn(coroutine.resume(routine, ...))
end

-- The same for a routine that the game can do without: if it fails, the console shows where, and it has ended.
function coroutine.try(routine, ...)
  local fine, problem = coroutine.resume(routine, ...)
  if fine then return end
  local message = type(problem) == "table" and problem.msg or tostring(problem)
  local text = message .. "\n" .. debug.traceback(routine)
  if Vantora and Vantora.Console then Vantora.Console:error(text) else print("[ERROR] " .. text) end
end
