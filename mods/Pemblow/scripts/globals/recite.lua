-- Somebody speaks in a world cutscene, one box for each {portrait, line, options}.
return function(cutscene, speaker, lines)
  cutscene:setSpeaker(speaker)
  for _, line in ipairs(lines) do cutscene:text("* " .. line[2], line[1], line[3]) end
end
