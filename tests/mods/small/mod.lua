function Mod:init() self.heard = {} end

function Mod:postInit(is_new_file) table.insert(self.heard, is_new_file and "new file" or "old file") end

function Mod:unload() LEFT_BY = self.info.id end

Utils.hook(Vantora, "getTime", function(getTime) return -getTime() end)
leaked = "a global that nobody cleans up"

function Object:leak() return "written into a class of the engine" end
function Object:setScale() self.scale_x = 0 end
Text.COLORS.mine, Registry.paths.shops, Vantora.States.Mine = {1, 1, 1, 1}, "markets", {}
Utils.kept = Utils.kept or {}
function MainMenu:enter() error("another mod's menu") end
local setColor = Draw.setColor
function Draw.setColor(...) return setColor(...) end
function string:shout() return self:upper() .. "!" end
Vantora.Stage:addChild(Object())
Vantora.Stage.timer:after(0.5, function() Mod.heard = nil end)
