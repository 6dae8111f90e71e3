-- The carousel's bolt: it comes without flash or thunder, and its wave lets it grow.
local CarouselBolt, super = Class("eternal orvessa/bolt", "eternal orvessa/cbolt")

function CarouselBolt:init(x, y, rot)
  super.init(self, x, y, rot)
end

function CarouselBolt:appear() end

return CarouselBolt
