-- A tween that its owner advances by hand: local tween = newTween(1, shield, {rotation = 3}, "outQuad")
return function(duration, subject, targets, easing)
  easing = easing or "linear"
  local curve = not tostring(easing):find("-", 1, true) and Ease[easing]
  if not curve then error(('There is no easing "%s": their names look like "outQuad"'):format(easing), 2) end

  local tween, starts = {clock = 0}, {}
  -- Answers whether it is over. The fields are then exactly at their targets.
  function tween:update(step)
    self.clock = self.clock + step
    local over = self.clock >= duration
    for name, target in pairs(targets) do
      starts[name] = starts[name] or subject[name]
      subject[name] = over and target or curve(self.clock, starts[name], target - starts[name], duration)
    end
    return over
  end
  return tween
end
