-- Selkira is brought down with sandbags: at full mercy her balloon gives in, and the battle ends with it.
local Selkira, super = Class(EnemyBattler)

local speeches = {
  "pleeease go home\ni'm live right\nnow >_<",
  {"u wouldn't hit\na baby seal\nwould u? ;w;", "(i'm twenty-six\nin seal years)"},
  {"careful with\nthe pony!!\no_o", "he's mostly air\nand the rest\nis feelings"},
  "ur rabbit is FINE\nhe has a towel\nand everything :3",
  "my bath is\ngetting cold\nbecause of u T_T",
  {"ok ok what if\nwe call it\na draw ^_^", "and i win\nthe draw <3"},
}
local closing_lines = {"pretty please\nwith bubbles\non top? uwu", "the pony says\nstop it too\n>:3"}
local cutscenes = {Overthrow = "overthrow", OverthrowX = "overthrowX"}

function Selkira:init()
  super.init(self, "selkira")
  self.name = "Selkira"
  self.check = "Beware of Gamer girls!"
  self.sprite:setAnimation("battle/idle")

  self.max_health, self.health = 200, 200
  self.attack = 5
  self.money = 50
  self.spare_points = 5
  self.waves = {"selkira/bedjump", "selkira/rainbow", "selkira/twitter"}
  self.text = {}
  self.dialogue = 0  -- the turns on which she has spoken
  self.parts = {}    -- balloon, basket and strings, from the encounter

  self:registerAct("Overthrow", "")
  self:registerAct("OverthrowX", "", "all")
end

Selkira.selectWave = selectFreshWave

function Selkira:getEnemyDialogue()
  self.dialogue = self.dialogue + 1
  return speeches[self.dialogue] or Utils.pick(closing_lines)
end

function Selkira:onAct(battler, name)
  if not cutscenes[name] then return super.onAct(self, battler, name) end
  Game.battle:startActCutscene("selkira", cutscenes[name])
end

-- In place of the act's scene, if one runs: that one is never woken again.
function Selkira:onSpareable() Game.battle.cutscene = BattleCutscene("selkira", "ending", self) end

return Selkira
