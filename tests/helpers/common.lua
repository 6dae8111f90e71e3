-- What cases of several areas share.
local common = {}

-- Calls functions of Utils. A row is a function's name, its arguments and all its results; `compare` is like t.eq.
function common.calls(t, rows, compare)
  for _, row in ipairs(rows) do
    local name, arguments = row[1], row[2]
    local results = table.pack(Utils[name](table.unpack(arguments, 1, arguments.n or #arguments)))
    for i = 3, #row do (compare or t.eq)(results[i - 2], row[i], name .. Utils.dump(arguments) .. " result " .. i - 2) end
    t.ok(results.n <= math.max(#row - 2, 1), name .. " has more results")
  end
end

-- Loads assets, and waits for them.
function common.load(t, folder, kind, paths)
  local done = false
  Vantora.loadAssets(folder, kind, paths, function() done = true end)
  t.waitForLoader(function() return done end)
end

-- Ticks that a stage of the case's own sees too.
function common.pass(t, stage, ticks)
  for _ = 1, ticks do
    t.ticks()
    stage:fullUpdate()
  end
end

-- What `read` answers after each of so many ticks.
function common.follow(t, ticks, read)
  local values = {}
  for i = 1, ticks do
    t.ticks()
    values[i] = read()
  end
  return values
end

-- The letters that a text shows now.
function common.written(text)
  local letters = {}
  for i, letter in ipairs(text.nodes_to_draw) do letters[i] = letter[1].character end
  return table.concat(letters)
end

return common
