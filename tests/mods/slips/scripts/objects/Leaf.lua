local Leaf, super = Class(Object)
Leaf:include(Sway)

function Leaf:udpate()
  super.udpate(self)
end

function Leaf:onAdd(parent)
  super.onAdd(self, parent)
  if not self:onRemvoe() then self:onadd() end
end

function Leaf:onadd() self.parsed = true end
function Leaf:getItem() return self.parsed end
function Leaf:updateUI() end

return Leaf
