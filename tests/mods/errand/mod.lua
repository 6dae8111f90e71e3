-- Three rooms in a row: a hall, a pantry, and a porch in the light world. L goes back to the last save.
function Mod:onKeyPressed(key)
  if key == "l" then Vantora.loadGame() end
end
