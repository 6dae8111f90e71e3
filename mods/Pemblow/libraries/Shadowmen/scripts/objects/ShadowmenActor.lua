-- The sprite of a Shadowman. His actor shows the `gun` behind him while he shoots.
local ShadowmenActor, super = Class(ActorSprite)

function ShadowmenActor:init(actor)
  super.init(self, actor)
  self.gun = Sprite("npcs/shadowmen/gun", -22, 24)
  self.gun.visible = false
  self.gun.layer = self.layer - 4
  self.gun:setRotationOrigin(0.5, 0.5)
  self:addChild(self.gun)
  self.draw_children_below, self.draw_children_above = 0, 1
end

return ShadowmenActor
