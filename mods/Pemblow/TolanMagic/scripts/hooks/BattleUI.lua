-- A sketch of a row "T-Magic" below the list of enemies. The engine loads nothing from this folder: to try it, move
-- the folder into libraries and give it a lib.json.
local BattleUI, super = Utils.hookScript("BattleUI")

local ROWS, NAME_X, FIRST_ROW_Y, ROW_HEIGHT = 3, 80, 50, 30

function BattleUI:drawState()
  super.drawState(self)
  local battle = Game.battle
  if battle.state ~= "ENEMYSELECT" and battle.state ~= "XACTENEMYSELECT" then return end

  local on_earlier_pages = (battle.current_menu_y - 1) // ROWS * ROWS
  local on_this_page = math.min(#battle.enemies_index - on_earlier_pages, ROWS)
  Draw.setColor(battle.party[battle.current_selecting].chara:getXActColor())
  Graphics.print("T-Magic", NAME_X, FIRST_ROW_Y + ROW_HEIGHT * on_this_page)
end

return BattleUI
