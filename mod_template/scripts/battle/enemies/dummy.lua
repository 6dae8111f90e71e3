-- An enemy: its numbers, what it says, and what the party can do with it besides fighting.
local Dummy, super = Class(EnemyBattler)

function Dummy:init()
  super.init(self)

  self.name = "Dummy"
  -- How it looks: a file of scripts/data/actors.
  self:setActor("dummy")

  self.max_health = 450
  self.health = 450
  -- Each of its bullets does five times this damage, before the defence of whoever is hit.
  self.attack = 4
  self.defense = 0
  -- Paid after the battle, whether it was beaten or spared.
  self.money = 100
  -- At 100 mercy it can be spared. A SPARE that comes too early adds this much.
  self.spare_points = 20

  -- Each turn one of these is picked: a file of scripts/battle/waves...
  self.waves = {"basic", "aiming", "movingarena"}
  -- ...a line for its speech bubble...
  self.dialogue = {"..."}
  -- ...and a text for the panel. "\n" begins a new line.
  self.text = {
    "* The dummy stands its ground.\n* It has no other option.",
    "* The dummy's saucepan slips a little.",
    "* Smells like clean straw.",
  }
  -- In the panel instead, once half of its health is gone.
  self.low_health_text = "* The dummy is leaning more than a dummy should."

  -- What the act "Check" tells. Every enemy has that act.
  self.check = "AT 4 DF 0\n* A flour sack with a calling.\n* Glad to be of use."

  -- Further acts: a name, then perhaps a description, and who has to join in.
  self:registerAct("Smile")
  self:registerAct("Tell Story", "", {"pellam"})
end

-- `battler` has chosen the act `name`. Answer what the panel shall tell: a text, or a list with one for each page.
function Dummy:onAct(battler, name)
  if name == "Smile" then
    self:addMercy(100)
    self.dialogue_override = "... ^^"  -- for this turn only
    return {
      "* You smile.[wait:5]\n* The dummy smiles back.",
      "* That is all it ever wanted:[wait:5]\nto see you happy.",
    }
  elseif name == "Tell Story" then
    -- Pellam's sleep spell spares an enemy that is tired.
    for _, enemy in ipairs(Game.battle.enemies) do enemy:setTired(true) end
    return "* You and Pellam told the dummy\na bedtime story.\n* The enemies became [color:blue]TIRED[color:reset]..."
  elseif name == "Standard" then
    return self:onXAction(battler)
  end

  -- Whatever you don't answer yourself, leave to the engine: here that is "Check".
  return super.onAct(self, battler, name)
end

-- Members who cast spells have one act of their own among them, the X-action. It arrives above as "Standard".
function Dummy:onXAction(battler)
  self:addMercy(50)
  if battler.chara.id == "pellam" then
    return "* Pellam bowed politely.\n* The dummy bowed back,[wait:5] in spirit."
  elseif battler.chara.id == "marvi" then
    -- No text this time: the act is over when the cutscene is. See scripts/battle/cutscenes/dummy.lua.
    Game.battle:startActCutscene("dummy", "marvi_punch")
    return
  end
  return "* " .. battler.chara:getName() .. " straightened the\ndummy's hat."
end

return Dummy
