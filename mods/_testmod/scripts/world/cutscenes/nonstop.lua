-- Marvi reads out a source file: a text box for each line.
local FILE = "data/actors/carrow_lw.lua"
local WIDTH = 24  -- bytes

local function linesOf(text)
  local lines = Utils.split(text, "\r\n", true)
  return #lines > 1 and lines or Utils.split(text, "\n", true)
end

-- A piece ends early rather than in the middle of a character. Brackets are shown, not obeyed.
local function wrap(line)
  local pieces, first = {}, 1
  while first <= #line do
    local following = first + WIDTH > #line and #line + 1 or utf8.offset(line, 0, first + WIDTH)
    table.insert(pieces, (line:sub(first, following - 1):gsub("[%[%]\\]", "\\%0")))
    first = following
  end
  return "* " .. table.concat(pieces, "\n")
end

return function(cutscene)
  cutscene:setSpeaker("marvi")
  for _, line in ipairs(linesOf(Utils.readFile(FILE))) do cutscene:text(wrap(line), "glasses") end
end
