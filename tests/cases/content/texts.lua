-- Every text of the built-in content fits the place where a menu shows it.
local builtin = dofile("tests/helpers/builtin.lua")

-- Width in pixels, and lines.
local name, effect, description, shop, ability, reaction = {196, 1}, {138, 3}, {604, 2}, {180, 6}, {170, 1}, {2 * 208, 1}
local equipment_name, spell_name, title, above_preview = {166, 1}, {182, 1}, {252, 3}, {180, 3}

local function check(misfits, text, box)
  if not text then return end
  local lines = Utils.split(text, "\n")
  for _, line in ipairs(lines) do
    local width = Text(line, 0, 0, 2000, 40):getTextWidth()
    if width > box[1] or #lines > box[2] or line:find("%d%.0") then misfits[line .. " (" .. width .. ">" .. box[1] .. ")"] = true end
  end
end

return {
  state = "game", blind = true,

  {name = "names, descriptions and reactions fit", run = function(t)
    local misfits = {}
    for chapter = 1, 2 do
      builtin.newFile(t, chapter)
      Game:setFlag("shadow_crystals", 12)
      for _, id in ipairs(builtin.items()) do
        local item = Registry.createItem(id)
        check(misfits, item:getName(), item.icon and equipment_name or name)
        check(misfits, item:getBattleDescription(), effect)
        check(misfits, item:getDescription(), description)
        check(misfits, item:getShopDescription(), item.type == "item" and shop or above_preview)
        check(misfits, item:getBonusName(), ability)
        for _, user in ipairs(builtin.members) do
          for _, reactor in ipairs(builtin.members) do check(misfits, item:getReaction(user, reactor), reaction) end
        end
        t.ok(not item.icon or Assets.getTexture(item.icon), id)
        t.ok(not item.bonus_icon or Assets.getTexture(item.bonus_icon), id)
      end
      for id in pairs(Registry.spells) do
        local spell = Registry.createSpell(id)
        check(misfits, spell:getName(), spell_name)
        check(misfits, spell:getBattleDescription(), {effect[1], 2})
        check(misfits, spell:getDescription(), description)
      end
      for _, id in ipairs(builtin.members) do
        local member = Game:getPartyMember(id)
        for _, weapon in ipairs({"wood_blade", "ragger", "daintyscarf", "thornring"}) do
          member:setWeapon(weapon)
          check(misfits, member:getTitle(), title)
          member:setFlag("iceshocks_used", 1)
        end
      end
    end
    t.eq(Utils.getKeys(misfits), {})
  end},
}
