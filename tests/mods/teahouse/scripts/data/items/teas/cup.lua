local Cup, super = Class(Item)
function Cup:init()
  super.init(self)
  self.name, self.description, self.usable_in = "Empty Cup", "It still smells of tea.", "none"
end
function Cup:onToss() return false end  -- it is borrowed
return Cup
