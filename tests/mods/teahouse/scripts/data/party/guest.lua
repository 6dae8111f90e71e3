local Guest, super = Class(PartyMember)
function Guest:init()
  super.init(self)
  self.name, self.title = "Guest", "Soaked Wanderer"
  self.stats = {health = 90, attack = 8, defense = 2, magic = 6}
  self.health = 35
  self.has_spells, self.color = true, {0.5, 0.8, 1}
  self:setActor("guest")
end
return Guest
