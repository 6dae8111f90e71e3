-- Fourteen pages over black, then the title. Holding confirm skips them.

local function heading(text) return "[color:999999]" .. text .. "[color:reset]" end

local function getPages()
  return {
    {Mod.info.name, "（Orvessa战）", "", "by Vantora 团队"},
    {heading("音效"), "杯子与碟子", "一把烧水壶", "一抽屉刀叉", "八音盒 (发条已松)", "快门 (始终没关)", "以上均为合成 (NumPy, SciPy)"},
    {heading("程序"), "引擎组", "脚本组 (兼管小鸟)"},
    {"本作由 Vantora 引擎驱动", "", "Vantora 团队 制作"},
    {heading("像素画"), "角色组", "场景组"},
    {heading("像素画: 字体"), "Vantora 字母", "Fusion Pixel (汉字)", "GNU Unifont (其余的字)"},
    {heading("音乐"), "序幕", "(Find Her, Darkroom)", "林间", "(Orvessa, Shenanigans)", "剧院", "(Grand Illusions)"},
    {heading("测试"), "一位从不眨眼的脚本玩家", "还有你"},
    {heading("特别感谢"), "Tolan", "Marvi", "Pellam", "Orvessa"},
    {heading("特别感谢"), "Lua", "SDL", "OpenAL Soft", "FreeType"},
    {heading("特别感谢"), "Ogg Vorbis, Theora", "libsndfile, libpng", "PhysicsFS, libepoxy", "RapidJSON, fmt"},
    {heading("Mirethorn 系列"), "空座位剧团"},
    {heading("简体中文"), "文案组", "", heading("触屏操作"), "引擎组"},
    {Mod.VIDEO_MODE and "感谢观看。现在可以动了。" or "感谢游玩。现在可以动了。"},
  }
end

local fading_out, fading_in = 6, 13  -- the two pages that don't come and go at once

local function showHint(layer)
  local hint, timer = Text("按 [确认键] 跳过...", 6, 6), Game.world.timer
  hint:setScale(0.5)
  hint.alpha = 0
  Game.world:spawnObject(hint, layer)
  timer:tween(1, hint, {alpha = 1}, "linear", function()
    timer:after(3, function() hint:fadeOutAndRemove(1.5) end)
  end)
end

-- Blank lines put the page a little above the middle of the screen.
local function showPage(lines, layer)
  local text = ("\n"):rep((14 - #lines) // 2) .. table.concat(lines, "\n")
  return Game.world:spawnObject(Text(text, 0, 0, SCREEN_WIDTH, SCREEN_HEIGHT, {align = "center"}), layer)
end

local function backToTitle(cutscene)
  cutscene:endCutscene()
  Game.world:loadMap("splash")
end

return function(cutscene)
  local layer = Game.world:addChild(BlackCover()).layer + 1
  showHint(layer)
  local skips = false  -- the press that turned the last page before doesn't, however long it's held
  cutscene:during(function() skips = Input.pressed("confirm") or skips and Input.down("confirm") end)
  cutscene:wait(1)

  local track = Assets.playSound("realization")
  local function isRunning() return Game.world.cutscene == cutscene end
  local watcher = Game.world.timer:script(function(wait)
    while isRunning() and not skips do wait() end
    track:stop()
    if isRunning() then backToTitle(cutscene) end
  end)

  local page
  for number, lines in ipairs(getPages()) do
    if cutscene.ended then return end  -- skipped in the first second
    if page then page:remove() end
    page = showPage(lines, layer)
    if number == fading_in then
      page.alpha = 0
      page:fadeTo(1, 2)
    end
    if number == fading_out then
      cutscene:wait(2)
      page:fadeOutAndRemove(2)
      cutscene:wait(2.5)
    else
      cutscene:wait(4)
    end
  end

  cutscene:wait(1)
  page:fadeOutAndRemove(3)
  cutscene:wait(5)
  Game.world.timer:cancel(watcher)
  backToTitle(cutscene)
end
