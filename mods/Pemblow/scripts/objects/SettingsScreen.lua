-- Turns a TitleScreen into the list of Mod.OPTIONS. Nothing is kept before the row "返回", which then calls `after`.
local SettingsScreen, super = Class(Object)

local label_x, value_x = 32, 416
local most = 99
local legend = "按下 [左/右] 改变数量\n按下 [确认键] 保存更改\n按下 [菜单键] 恢复默认值\n按下 [取消键] 或其他按键撤销修改"

local function describe(value)
  if type(value) == "boolean" then return value and "是" or "否" end
  return tostring(value)
end

function SettingsScreen:init(title, after)
  super.init(self)
  self.title = title
  title:addPart(self, title.menu)
  title.logo.visible = false
  title:appear(-96)
  title:clearRows()

  self.category = title:addPart(Text("类型：物品", -16, -48), self)
  self.category.alpha = 0.75
  self.explanation = title:addPart(Text("", -26, -96), self)
  self.explanation:setScale(1.05)
  title:addPart(Text(legend, -32, 272), self):setScale(0.5)

  self.values = {}  -- the texts of the right column, each with its `value` and `default`
  for i, option in ipairs(Mod.OPTIONS) do self:addOption(option, Mod._options.values[i], Mod._options.default[i]) end
  title:addRow(Text("返回", label_x, 0), function() self:close(after) end, function() self:explain("", "返回菜单") end)
end

function SettingsScreen:addOption(option, stored, default)
  local shown = self.title:addPart(Text("", value_x, 0), self)
  shown.default = default
  if stored == "nil" then shown.value = default
  elseif option.item then shown.value = tonumber(stored) or default
  else shown.value = stored == "true" end
  shown:setText(describe(shown.value))
  table.insert(self.values, shown)

  shown.y = self.title:addRow(Text(option.label or option.name, label_x, 0), function() self:edit(shown) end, function()
    self:explain(option.item and "类型：物品" or "类型：其他", option.help .. "(默认值: " .. describe(default) .. ")")
  end)
end

function SettingsScreen:explain(category, explanation)
  self.category:setText(category)
  self.explanation:setText(explanation)
end

local function change(shown)
  local step = Input.pressed("right") and 1 or Input.pressed("left") and -1
  if step then
    Assets.playSound("noise")
    if type(shown.value) == "boolean" then shown.value = not shown.value
    else shown.value = Utils.clamp(shown.value + step, 0, most) end
  elseif Input.pressed("menu") then
    Assets.playSound("ui_cancel_small")
    shown.value = shown.default
  end
end

function SettingsScreen:edit(shown)
  local before = shown.value
  shown:setColor(1, 1, 0)
  self.title:pointAtValue(true)

  function self.title.editor()
    change(shown)
    local kept = Input.pressed("confirm")
    local over = kept or Input.pressed("cancel") or Input.pressed("down") or Input.pressed("up")
    if over then
      Assets.playSound(kept and "ui_select" or "ui_cancel_small")
      if not kept then shown.value = before end
      shown:setColor(1, 1, 1)
      self.title:pointAtValue(false)
    end
    if shown.text ~= describe(shown.value) then shown:setText(describe(shown.value)) end
    return over
  end
end

function SettingsScreen:close(after)
  for i, shown in ipairs(self.values) do
    Mod._options.values[i] = shown.value == shown.default and "nil" or tostring(shown.value)
    print(("Option %d: default %s, stored %s"):format(i, shown.default, Mod._options.values[i]))
  end
  Mod:_saveOptions()

  self:remove()
  self.title.index = 0
  self.title.logo.visible = true
  self.title:appear(0)
  after()
end

return SettingsScreen
