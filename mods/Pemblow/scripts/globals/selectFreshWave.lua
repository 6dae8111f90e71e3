-- An enemy's `selectWave` that never takes the same wave twice in a row, unless there is no other.
return function(enemy)
  local waves = enemy:getNextWaves()
  if not waves or #waves == 0 then return end
  local fresh = Utils.filter(waves, function(wave) return wave ~= enemy.prev_wave end)
  enemy.selected_wave = Utils.pick(#fresh > 0 and fresh or waves)
  enemy.prev_wave = enemy.selected_wave
  return enemy.selected_wave
end
