-- A musician made of shadow, but for his socks.
local Shadowmen, super = Class(Actor, "shadowmen")

function Shadowmen:init()
  super.init(self)
  self.name = Vantora.getLibConfig("shadowmen", "name")
  self.width, self.height = 54, 56
  self.hitbox = {13.5, 42, 27, 14}
  self.path = "npcs/shadowmen"
  self.default = "idle"
  self.animations = {
    ["idle"] = {"shadowmen", 0.15, true},
    ["hurt"] = {"hurt", 0.5, true},
    ["play"] = {"play", 0.075, true},
    ["shoots"] = {"shoots", 0.5, true},
    ["prepare"] = {"prepare", 0.2, true},
    ["pullsocks"] = {"pullsocks", 0.2, true},
    ["scream"] = {"scream", 0.2, true},
    ["spared"] = {"spared", 0, false},
  }
  self.offsets = {play = {-18, 0}, prepare = {0, -8}, scream = {9, -7}, hurt = {9, -7}}
end

function Shadowmen:createSprite() return ShadowmenActor(self) end

function Shadowmen:preSetAnimation(sprite, animation)
  if animation == "scream" then
    Assets.playSound("shadowmen_scream")
  elseif sprite.gun then  -- there is none yet while the sprite is made
    sprite.gun.visible = animation == "shoots"
  end
end

return Shadowmen
