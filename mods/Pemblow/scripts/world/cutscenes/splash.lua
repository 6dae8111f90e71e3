-- How the game opens: the maker's splash, a warning, and the title menu.
local cover, sound  -- the latest of each

local function spawnCover() cover = Game.world:addChild(BlackCover()) end

local function changeSound(id)
  if sound then sound:stop() end
  sound = id and Assets.stopAndPlaySound(id)
end

-- A picture that is still transparent, and a timer that goes with it.
local function spawnCard(picture, x, y)
  local card = Game.world:spawnObject(Sprite(picture, x, y), "ui")
  card.alpha = 0
  return card, card:addChild(Timer())
end

-- Lets the card sink away after a while, unless the player is quicker. A press that came before it doesn't count.
local function holdCard(cutscene, card, timer, hold, drop, time)
  local done = false
  timer:after(hold, function()
    timer:tween(time, card, {y = card.y + drop, alpha = 0}, "in-sine", function() done = true end)
  end)
  cutscene:wait()
  cutscene:wait(function() return done or Input.pressed("confirm") end)
  card:remove()
end

local function addRisingBadge(card, timer, hold)
  local badge = card:addChild(DonationBadge(0, 432))
  badge.x = (card.width - 2 * badge.width) / 2
  badge.rotation = math.rad(42)
  timer:tween(1.5, badge, {y = badge.y - 160}, "in-out-sine")
  timer:tween(1, badge, {rotation = 0}, "in-bounce")
  timer:after(hold, function() timer:tween(1, badge, {y = badge.y - 36.4}, "in-sine") end)
end

-- --- what the title's rows lead to, once it has faded

local function walkInto(map)
  Game.world:loadMap(map)
  cover:remove()
  Mod:_getItems()
end

local function fightAtOnce(cutscene, map, encounter)
  Mod:_getItems()
  cover:remove()
  cutscene:loadMap(map)
  cutscene:startEncounter(encounter, true, nil, {wait = false})
end

local function firstBoss(cutscene)
  if not Mod:_readOptionEntry("Instant") then return walkInto("hearthgrove_orvessa") end
  fightAtOnce(cutscene, "arena", "orvessa")
end

local function hiddenBoss(cutscene)
  if not Mod:_readOptionEntry("Instant") then return walkInto("abandoned_scene") end
  fightAtOnce(cutscene, "eternal orvessa arena", "eternal orvessa")
end

local function credits(cutscene)
  cover:remove()
  cutscene:endCutscene()
  Game.world:startCutscene("credits")
end

local function quit(title)
  title.can_confirm = false
  Game.fader:fadeOut(function() Vantora.returnToMenu() end, {speed = 0.5, music = 10/30})
  Vantora.hideBorder(0.5)
  Game.state = "EXIT"
end

local function addTitleRows(title)
  local function leaveFor(road) title:leave(function() title.road = road end) end
  title:clearRows()
  Game:setPartyMembers(table.unpack(Mod.info.party))  -- some rooms send members away
  Mod:_healParty()  -- the next road saves at its entrance, before it hands out the kit
  Game:saveQuick()  -- a retry after a fight that began here comes back here

  title:addRow(Text("遭遇战"), function()
    if Mod:_readOptionEntry("Instant") then
      for _ = 1, 2 do Assets.playSound("orvessa battle start") end
    end
    leaveFor(firstBoss)
  end)
  title:addRow(Text("隐藏BOSS战"), function()
    if Mod:_readOptionEntry("Instant") then
      for _, pitch in ipairs({0.5, 1, 1.3}) do Assets.playSound("eternal orvessa laugh", 0.5, pitch) end
    end
    leaveFor(hiddenBoss)
  end)
  title:addRow(Text("设置"), function() SettingsScreen(title, function() addTitleRows(title) end) end)
  title:addRow(Text("制作人员"), function() leaveFor(credits) end)
  title:addRow(Text("退出游戏"), function() quit(title) end)
  local badge = DonationBadge(0, 12)
  title:addRow(badge, function() badge:open() end)
end

return {
  splash = function(cutscene)
    spawnCover()
    if Mod.VIDEO_MODE then cutscene:wait(0.5) end
    local hold = Mod.VIDEO_MODE and 3.5 or 3
    changeSound("ondrapel")

    local card, timer = spawnCard("other/ondrapel", 26, -45.5)
    timer:tween(1.5, card, {y = card.y + 182, alpha = 1}, "in-out-sine")
    if Mod.VIDEO_MODE then addRisingBadge(card, timer, hold) end
    holdCard(cutscene, card, timer, hold, 91, 1)
    cutscene:gotoCutscene("splash", "warning")
  end,

  warning = function(cutscene)
    changeSound("dont_forget_warning")
    local card, timer = spawnCard("other/warning", 0, -24)
    timer:tween(1, card, {y = 0, alpha = 1}, "out-sine")
    holdCard(cutscene, card, timer, 5, 48, 2)

    if not Mod.VIDEO_MODE then return cutscene:gotoCutscene("splash", "menu") end
    cutscene:wait(2)
    walkInto("hearthgrove_orvessa")
  end,

  menu = function(cutscene)
    changeSound(nil)
    spawnCover()
    Game.world.music:play("findher", 1)

    local title = Game.world:addChild(TitleScreen())
    addTitleRows(title)
    title:appear(0)
    cutscene:wait(1)
    while not title.road do
      title:readInput()
      cutscene:wait()
    end
    title.road(cutscene)
  end,
}
