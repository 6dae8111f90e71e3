-- The game is entered: before a save file is loaded, or a new one begun.
function Mod:init()
  print("Loaded " .. self.info.name .. "!")
end
