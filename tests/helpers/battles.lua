-- How the cases of battles play: as a player does, with keys alone.
local chance = dofile("tests/helpers/chance.lua")
local battles = {}

function battles.isIn(state) return Game.battle ~= nil and Game.battle.state == state end

-- Lets the battle run until it is in a state, reading whatever text comes up.
function battles.reach(t, state)
  for _ = 1, 30 * 60 do
    if battles.isIn(state) then return end
    if battles.isIn("BATTLETEXT") or battles.isIn("SHORTACTTEXT") then t.tap("confirm") else t.ticks() end
  end
  error("the battle didn't reach " .. state .. "; it is in " .. tostring(Game.battle and Game.battle.state), 2)
end

local function moveTo(t, key, arrived, what)
  for _ = 1, 12 do
    if arrived() then return t.tap("confirm") end
    t.tap(key)
  end
  error("there is no " .. what .. " to choose", 3)
end

-- The choosing member's button, then names of menu entries and rows of lists: choose(t, "act", 1, "Praise").
function battles.choose(t, button, ...)
  local battle = Game.battle
  local box = battle.battle_ui.action_boxes[battle.current_selecting]
  moveTo(t, "right", function() return box.buttons[box.selected_button].type == button end, button)
  for _, step in ipairs({...}) do
    local row = step
    if type(step) == "string" then
      local index = Utils.getIndex(battles.menu(), step) or error("the menu has no " .. step, 2)
      if index % 2 == 0 then t.tap("right") end
      row = (index + 1) // 2
      if index % 2 == 0 and battle.current_menu_x == 1 then error("the second column can't be reached", 2) end
    end
    moveTo(t, "down", function() return battle.current_menu_y == row end, "row " .. row)
  end
end

-- Everybody who is still to choose defends.
function battles.defend(t)
  while battles.isIn("ACTIONSELECT") do battles.choose(t, "defend") end
end

-- Hits every bolt in its slot.
function battles.strike(t)
  battles.reach(t, "ATTACKING")
  while battles.isIn("ATTACKING") do
    local due = Utils.any(Game.battle.battle_ui.attack_boxes, function(box) return not box.attacked and box:getClose() <= 0.25 end)
    if due then t.press("confirm") end
    t.ticks()
    if due then t.release("confirm") end
  end
end

function battles.menu()
  local names = {}
  for i, item in ipairs(Game.battle.menu_items) do names[i] = item.name end
  return names
end

-- The page that stands in the panel, with its markup.
function battles.text() return Game.battle.battle_ui.encounter_text.text.text end

-- From the game over back to the last save: the left answer is to go on.
function battles.goOn(t)
  for _ = 1, 30 * 60 do
    if Game.state == "OVERWORLD" then return end
    t.tap("left")
    t.tap("confirm")
  end
  error("the game over didn't end", 2)
end

-- Plays so many turns with keys at random, battle after battle, won or lost. It fails where nothing moves on for three minutes.
function battles.mash(t, roll, turns, beginBattle)
  local keys = {"confirm", "confirm", "confirm", "confirm", "cancel", "menu", "up", "down", "left", "right", "right"}
  local hands, seen, played, idle = chance.hands(t, roll, keys), {}, 0, 0
  local battle, turn
  while played < turns do
    if Game.state == "GAMEOVER" then
      hands.letGo()
      seen.GAMEOVER = true
      battles.goOn(t)
    end
    if not Game.battle then beginBattle() end
    hands.play()
    idle = idle + 1
    if Game.battle and (Game.battle ~= battle or Game.battle.turn_count ~= turn) then
      battle, turn, played, idle = Game.battle, Game.battle.turn_count, played + 1, 0
    end
    seen[battle.state] = true
    t.ok(idle < t.rate * 180, "the battle moves on from " .. battle.state)
  end
  return seen
end

return battles
