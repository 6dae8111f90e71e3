local Steam, super = Class(Spell)
function Steam:init()
  super.init(self)
  self.name, self.effect, self.description = "Warm Steam", "Heal\nally", "Heals one ally by your magic."
  self.cost, self.target = 24, "ally"
end
function Steam:onCast(user, target) target:heal(user.chara:getStat("magic") * 5) end
return Steam
