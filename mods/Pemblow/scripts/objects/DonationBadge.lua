-- The badge that leads to the page which mod.json names as "donationPage".
local DonationBadge, super = Class(Sprite)

function DonationBadge:init(x, y)
  super.init(self, "other/cofferly", x, y)
  self:setScale(2)
  self:setRotationOrigin(0.5, 0.5)
  self.inherit_color = true
  self.timer = self:addChild(Timer())
end

function DonationBadge:open()
  self.rotation = math.rad(Random.whole(-8, 8))
  if self.settling then self.timer:cancel(self.settling) end
  self.settling = self.timer:tween(0.5, self, {rotation = 0}, "in-bounce")

  local page = Mod.info.donationPage
  if page and page ~= "" then System.openAddress(page) end
end

return DonationBadge
