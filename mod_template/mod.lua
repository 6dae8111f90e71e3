-- This script runs first. The engine calls the functions that you put on `Mod` when something happens:
-- docs/scripting.md lists these events.
--
-- Everything else is found by its folder, and goes by the name of its file:
--
--   scripts/world/maps, tilesets   rooms: open the .tmx in the map editor, and export it as .lua beside it
--   scripts/world/events           things that you place in a room
--   scripts/world/cutscenes        what happens there, step by step
--   scripts/data                   actors (how somebody looks), items, party members, spells
--   scripts/battle                 encounters, their enemies, and the waves of bullets that those send
--   assets                         pictures, sounds and music
--
-- Change something, press Ctrl+R in the running game, and see what it does.
-- The engine's folder data_templates has more definitions to copy.

-- The game is entered: before a save file is loaded, or a new one begun.
function Mod:init()
  print("Loaded " .. self.info.name .. "!")
end
