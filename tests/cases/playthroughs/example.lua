-- The example mod's shop, played with keys. Its rooms and its battle are the template's.
local walks = dofile("tests/helpers/walks.lua")

local function isIn(state) return Game.shop ~= nil and Game.shop.state == state end

local function enter(t)
  walks.along(t, {{420, 170}})
  t.press("up")
  t.waitFor(function() return isIn("MAINMENU") end, "the shop")
  t.release("up")
  t.ticks(100)
end

-- A row of the first menu: Buy, Sell, Talk, Exit.
local function open(t, row)
  while Game.shop.main_current_selecting ~= row do t.tap("down") end
  t.tap("confirm")
  t.ticks(30)
end

local function topics() return {Game.shop.talks[1][1], Game.shop.talks[2][1]} end

-- Answers the pictures of Amelia that were seen, in order.
local function talk(t, row)
  while Game.shop.current_selecting ~= row do t.tap("down") end
  local name, seen = topics()[row], {}
  t.tap("confirm")
  for page = 1, 3 do
    if not isIn("DIALOGUE") then break end
    local text = Game.shop.dialogue_text
    t.ticks(3)
    table.insert(seen, Game.shop.shopkeeper.sprite.sprite)
    t.waitFor(function() return not text:isTyping() end, "her words")
    t.ticks(20)
    t.ok(text.state.current_line <= 5, "the box holds " .. text.text)
    t.picture(name .. page)
    table.insert(seen, Game.shop.shopkeeper.sprite.sprite)
    t.tap("confirm")
  end
  t.ok(isIn("TALKMENU"))
  return table.concat(seen, " ")
end

local function leave(t)
  open(t, 4)
  t.waitFor(function() return Game.state == "OVERWORLD" end, "the way out", "confirm")
  t.ticks(30)
end

return {
  mod = "example", state = "game", blind = true,

  {name = "through the mouse hole, buying and selling, and out again", run = function(t)
    enter(t)
    t.picture("shop")
    open(t, 1)
    t.picture("shop_buy")
    for _, money in ipairs({150, 50, 50}) do
      t.tap("confirm")
      t.tap("confirm")
      t.eq(Game.money, money)
    end
    t.ok(Game.shop.right_text.text:find("Not\nenough\nmoney."))
    t.tap("cancel")
    open(t, 2)
    t.tap("confirm")
    t.ticks(30)
    t.picture("shop_sell")
    t.tap("confirm")
    t.tap("confirm")
    t.ticks(40)
    t.picture("shop_sold")
    t.eq({Game.money, Game.inventory:getItemCount("items")}, {63, 4})
    t.tap("cancel")
    t.tap("cancel")
    leave(t)
    t.eq({Game.world.player.x, Game.world.player.y, Game.world.player.facing}, {420, 170, "down"})
  end},

  {name = "one topic leads to the next", run = function(t)
    enter(t)
    open(t, 3)
    t.eq(topics(), {"About Yourself", "About Wall Guardian"})
    t.eq(talk(t, 1), "talk idle explaining_talk explaining happy_talk happy")
    t.eq(talk(t, 2), "left_talk left")
    t.eq(topics(), {"Cheese?", "Picture Frame"})
    talk(t, 1)
    talk(t, 2)
    talk(t, 2)
    t.eq(topics(), {"Cheese?", "Together"})
    t.tap("cancel")
    leave(t)
    enter(t)
    t.eq(topics(), {"Cheese?", "About Wall Guardian"})
  end},
}
