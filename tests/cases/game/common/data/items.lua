local content = dofile("tests/helpers/content.lua")

return {
  state = "game",
  {name = "a fresh item, and what its getters make of the fields", run = function(t)
    content.startBare()
    local item = Item()
    t.eq({item:getName(), item:getUseName(), item:getTypeName(), item:getShopDescription()},
      {"Test Item", "TEST ITEM", "ITEM", "ITEM\n"})
    t.eq(item.bonus_color, {1, 160 / 255, 64 / 255, 1})
    item.name, item.price = "Tea 茶", 5
    t.eq(item:getUseName(), "TEA 茶")
    t.eq({item:getBuyPrice(), item:getSellPrice()}, {5, 3})
    item.sell_price = 0
    t.eq(item:getSellPrice(), 0)
    local user = {chara = {getName = function() return "Tolan" end}}
    t.eq(item:getBattleText(user), "* Tolan 使用了 TEA 茶!")
    t.eq(item:getFlag("lit", 5), 5)
    item:setFlag("lit", false)
    t.eq(item:getFlag("lit", 5), false)
    t.eq({item:addFlag("count"), item:addFlag("count", 2)}, {1, 3})
  end},

  {name = "who may wear an item, and who says what", run = function(t)
    content.startBare()
    local mira, tolan = {id = "mira"}, {id = "tolan"}
    for _, row in ipairs({{"armor", nil, true}, {"armor", false, false}, {"weapon", nil, false}, {"weapon", true, true}}) do
      local item = Item()
      item.type, item.can_equip.mira = row[1], row[2]
      t.eq(item:canEquip(mira, row[1], 1), row[3], row[1] .. " " .. tostring(row[2]))
      t.eq(item:canEquip(tolan, row[1], 1), row[1] == "armor", "others")
    end
    local item = Item()
    item.reactions = {mira = "Mine!", tolan = {mira = "His."}}
    t.eq(item:getReaction("mira", "mira"), "Mine!")
    t.eq(item:getReaction("mira", "tolan"), nil)
    t.eq(item:getReaction("tolan", "mira"), "His.")
    t.eq(item:getReaction("tolan", "tolan"), nil)
    t.eq(item:getReaction("nobody", "mira"), nil)
  end},

  {name = "checking an item shows its text in as many boxes as it has", run = function(t)
    content.startBare()
    local item = Item()
    for _, check in ipairs({"Fine.", {"Fine."}, {"Fine.", "Warm.", "Old."}, {}}) do
      item.check = check
      item:onCheck()
    end
    t.eq(content.shown, {'* "Test Item" - Fine.', {'* "Test Item" - Fine.'}, {'* "Test Item" - Fine.', {"Warm.", "Old."}},
      {'* "Test Item" - '}})
    content.shown = {}
    t.eq(item:onToss(), true)
    t.eq(#content.shown, 0, "in the dark world it goes in silence")
    Game.light = true
    t.eq(item:onToss(), true)
    t.ok(content.shown[1]:find("Test Item", 1, true))
  end},

  {name = "a link to the other world, and the record that keeps it", run = function(t)
    content.startBare()
    content.item("sword", {type = "weapon", light_item = "light/pencil"})
    local sword, pencil = Registry.createItem("sword"), Registry.createItem("light/pencil")
    t.eq(sword:convertToLight(), "light/pencil")
    t.eq(sword:convertToDark(), false)
    sword.light_location = {storage = "box_a", index = 3}
    t.eq(sword:convertToLightEquip(), "light/pencil", "a place means nothing without an inventory")
    local light = LightInventory()
    t.eq(sword:convertToLight(light), true)
    t.eq(light:getItem("box_a", 1).id, "light/pencil", "a list has no gaps")

    sword:setFlag("notches", 3)
    pencil.dark_item = sword
    local loaded = Registry.createItem("light/pencil")
    loaded:load(content.throughFile(pencil:save()))
    t.eq(loaded.dark_item.id, "sword")
    t.eq(loaded.dark_item:getFlag("notches"), 3)
    t.eq(loaded.dark_item.light_location, {storage = "box_a", index = 3})

    local bare = Registry.createItem("light/pencil")
    bare:load({id = "light/pencil"})
    t.eq(bare.dark_item, "wood_blade", "what the record doesn't have stays")
    bare:load({dark_item = {id = "gone"}})
    t.eq(bare.dark_item, "wood_blade")
    t.eq(t.log()[#t.log()], '[ERROR] Could not load item "gone"')

    sword.light_item = pencil
    t.eq(pencil:save().dark_item.light_item, nil, "items that stand for each other have an end")
  end},

  {name = "healing takes what is set for the place, then for everywhere", run = function(t)
    content.startBare()
    local item = HealItem()
    item.heal_amount, item.world_heal_amount, item.heal_amounts = 40, 20, {mira = 60}
    item.battle_heal_amounts = {frail = 0}
    t.eq({item:getWorldHealAmount("mira"), item:getBattleHealAmount("mira")}, {20, 60})
    t.eq({item:getWorldHealAmount("tolan"), item:getBattleHealAmount("tolan")}, {20, 40})
    t.eq(item:getBattleHealAmount("frail"), 0)

    local mira, tolan = {id = "mira"}, {id = "tolan"}
    item.target = "ally"
    t.eq(item:onWorldUse(tolan), true)
    t.eq(item:onWorldUse({mira, tolan}), true, "the light world's menu names the party: its leader is meant")
    item.target = "party"
    t.eq(item:onWorldUse({mira, tolan}), true)
    t.eq(content.healed, {"tolan20", "mira20", "mira20", "tolan20"})
    for _, target in ipairs({"none", "enemy"}) do
      item.target = target
      t.eq(item:onWorldUse({mira}), false)
    end

    local given = {}
    local function battler(fields)
      fields.heal = function(_, amount) table.insert(given, amount) end
      return fields
    end
    item.target = "ally" item:onBattleUse({}, battler({chara = mira}))
    item.target = "party" item:onBattleUse({}, {battler({chara = mira}), battler({chara = tolan})})
    item.target = "enemies" item:onBattleUse({}, {battler({id = "frail"})})
    item.target = "none" t.eq(item:onBattleUse({}), nil)
    t.eq(given, {60, 60, 40, 0})
  end},

  {name = "tension comes when the item is chosen, and goes when it isn't after all", run = function(t)
    content.startBare()
    local item, done = TensionItem(), {}
    local user = {flash = function() table.insert(done, "flash") end, sparkle = function() table.insert(done, "sparkle") end}
    item.tp_amount, Game.tension = 32, 90
    t.eq(item:onBattleSelect(user), nil)
    t.eq({Game.tension, item.tension_given}, {100, 10})
    item:onBattleDeselect(user)
    t.eq(Game.tension, 90)
    t.eq(done, {"flash", "sparkle"})
    t.eq(item:onWorldUse({}), false)
    t.eq(content.shown, {{"* (You felt tense.)", "* (... try using it in battle.)"}})
  end},

  {name = "light equipment changes places with what the leader wears", run = function(t)
    content.startBare()
    content.member("tolan")
    local leader, calls = Registry.createPartyMember("tolan"), {}
    Game.party, Game.inventory = {leader}, LightInventory()
    content.item("light/ruler", {name = "Ruler", type = "weapon", light = true}, LightEquipItem)
    local ruler = Game.inventory:addItem("light/ruler")
    Game.inventory:addItem("light/pencil")
    function ruler:onUnequip(_, with) table.insert(calls, "off for " .. with.id) end
    function leader:onUnequip(old, new) table.insert(calls, (old and old.id or "none") .. " to " .. new.id) end
    t.eq(ruler:onWorldUse(), true)
    Game.inventory:removeItem(ruler)
    t.eq(Game.inventory:getItem("items", 1):onWorldUse(), false)
    t.eq({leader:getWeapon().id, Game.inventory:getItem("items", 1).id}, {"light/pencil", "light/ruler"})
    t.eq(calls, {"none to light/ruler", "off for light/pencil", "light/ruler to light/pencil"})
    t.eq(content.shown, {"* You equipped the Ruler.", "* You equipped the Pencil."})
    ruler.type = "item"
    t.fails(function() ruler:onWorldUse() end, "LightEquipItem light/ruler invalid type: item")
  end},

  {name = "a light armour stands for two dark ones", run = function(t)
    content.startBare()
    content.item("mail", {type = "armor"})
    content.item("ring", {type = "armor"})
    local bandage = Registry.createItem("light/bandage")
    bandage.dark_item = "mail"
    t.eq(bandage:setArmor(2, "ring"), nil)
    t.eq(bandage:getFlag("dark_armors")["1"].id, "mail")
    t.eq(bandage:setArmor(1).id, "mail")
    t.eq(bandage:createArmorItems()[1], nil)
    t.eq(bandage:createArmorItems()[2].id, "ring")
    bandage:setFlag("dark_armors", {["1"] = {id = "gone"}, ["2"] = {id = "ring"}})
    t.eq(bandage:createArmorItems()[1], nil)

    local dark = DarkInventory()
    bandage:setFlag("dark_armors", {["1"] = {id = "mail"}, ["2"] = {id = "ring"}})
    dark:getStorage("armors").max = 1
    t.eq(bandage:convertToDark(dark), false, "one armour would be lost")
    t.eq(dark:getItemCount("armors"), 0)
    dark:getStorage("armors").max = 2
    t.eq(bandage:convertToDark(dark), true)
    t.eq(dark:getItemCount("armors"), 2)
    bandage:setFlag("dark_armors", {})
    t.eq(bandage:convertToDark(dark), true)
    bandage.dark_item = nil
    t.eq(bandage:convertToDark(dark), false)
  end},
}
