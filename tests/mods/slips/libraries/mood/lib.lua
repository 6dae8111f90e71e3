-- All of this is right, though each is nearly something else.
local pages = {}
function pages.load(data) pages.read = data.pages end

Utils.hook(PartyMember, "getStatus", function(_, self) return Game:getConfig("speechBubbles") and self.mood end)
Utils.hook(Vantora, "loadGame", function(loadGame, ...)
  pcall(pages.load, {})
  return loadGame(...)
end)
