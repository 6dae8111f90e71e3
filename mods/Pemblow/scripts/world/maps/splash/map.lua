-- The empty map behind the title screen. Every way out of a fight leads back here.
local Splash, super = Class(Map)

function Splash:onEnter()
  super.onEnter(self)
  Game:setBorder("simple")
  self.world:startCutscene("splash", Mod.flags.splash and "splash" or "menu")
  Mod.flags.splash = false
end

return Splash
