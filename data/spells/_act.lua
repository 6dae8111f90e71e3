-- Never cast: the power menu lists it first for a member who can ACT, to tell what that is.
local Act, super = Class(Spell, "_act")

function Act:init()
  super.init(self)
  self.name = "行动"
  self.effect = ""
  if Game.chapter == 1 then
    self.description = "Talk, wave, offer a biscuit.\nNot magic, but it often works."
  else
    self.description = "搭句话，招招手，递块饼干。\n不是魔法，却常常管用。"
  end

  self.cost = 0
  self.target = "enemy"
  self.tags = {}
end

return Act
