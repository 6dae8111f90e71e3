local Keeper, super = Class(Actor)
function Keeper:init()
  super.init(self)
  self.name = "Keeper"
  self.width, self.height = 23, 40
  self.path, self.default = "party/pellam/dark", "walk"
  self.voice, self.portrait_path = "pellam", "face/pellam"
  self.animations = {
    pour = {"battle/item", 1 / 15, false, temp = true},
    laugh = {"laugh", 0.15, true},
  }
  self.offsets = {["battle/item"] = {-8, -14}}  -- a larger picture, with her feet further down
end
return Keeper
