-- The window's size can't change without a display, so these look at what it would be.
return {
  {name = "borders widen the window and move the picture", run = function(t)
    local function sizes()
      local w, h = Vantora.getBorderSize()
      local more_w, more_h = Vantora.getRelativeBorderSize()
      return {w, h, more_w, more_h}
    end
    Vantora.Config.windowScale = 2
    t.eq(sizes(), {0, 0, 0, 0})
    Vantora.Config.borders = "simple"
    t.eq(sizes(), {1920, 1080, 640, 120})
    t.near(Vantora.getGameScale(), 640 / 960, 1e-9)
    Vantora.Config.borders, Vantora.Config.windowScale = "off", 1
    t.eq(Vantora.getGameScale(), 1)
    t.eq({Vantora.getSideOffsets()}, {0, 0})
  end},
  {name = "the border follows the setting", run = function(t)
    local registry_loaded = REGISTRY_LOADED
    REGISTRY_LOADED = true
    Vantora.Config.borders = "simple"
    t.eq(Vantora.getBorder(), "simple")
    t.eq(Vantora.getBorderName(), "Simple")
    Vantora.Config.borders = "nonsense"
    t.eq(Vantora.getBorderName(), "OFF")
    Vantora.Config.borders = "dynamic"
    t.eq(Vantora.getBorder(), nil)
    USING_CONSOLE = true
    t.eq(#Vantora.getBorderTypes(), 3)
    USING_CONSOLE = false
    Vantora.Config.borders, REGISTRY_LOADED = "off", registry_loaded
  end},
  {name = "a border draws itself around the picture, also in a window that is too high for it", run = function(t)
    local border, registry_loaded = Border(), REGISTRY_LOADED
    local left, top, seen
    function border:draw() left, top = Graphics.transformPoint(0, 0) end
    border.id = "mine"
    Mod.onBorderDraw = function(_, ...) seen = {...} end
    REGISTRY_LOADED, LAST_BORDER, Vantora.Config.borders = true, border, "dynamic"
    Vantora.hideBorder(1, true)
    t.ticks(1)
    Vantora.Config.borders, REGISTRY_LOADED, BORDER_FADE_FROM = "off", registry_loaded, nil
    t.near(left, 0, 1e-9)
    t.near(top, (480 - 540 * 640 / 960) / 2, 1e-9)
    t.eq(seen, {"mine"})
    t.ok(LAST_BORDER == border)
  end},
  {name = "on a console a border that is off is the dynamic one", state = "game", run = function(t)
    local border, drawn = Border(), false
    function border:draw() drawn = true end
    function Game:getBorder() return border end
    USING_CONSOLE = true
    t.ticks(1)
    USING_CONSOLE = false
    t.ok(drawn)
  end},
  {name = "a transition fades the old border out and the new one in", run = function(t)
    LAST_BORDER, BORDER_ALPHA, BORDER_FADING = "castle", 1, "IN"
    Vantora.transitionBorder(1)
    t.eq({BORDER_FADING, BORDER_FADE_TIME, BORDER_FADE_FROM}, {"OUT", 0.5, "castle"})
    t.ticks(14)
    t.eq(BORDER_FADE_FROM, "castle")
    t.ticks(2)
    t.eq({BORDER_FADING, BORDER_FADE_FROM}, {"IN"})
    t.ticks(16)
    t.eq(BORDER_ALPHA, 1)
    Vantora.hideBorder(0)
    t.ticks(1)
    t.eq(BORDER_ALPHA, 0)
  end},
  {name = "a mod brands the window as its manifest says", run = function(t)
    local cases = {
      {target = false, manifest = {}, title = "Vantora"},
      {target = false, manifest = {setWindowTitle = true}, title = "Mine"},
      {target = true, manifest = {}, title = "Mine"},
      {target = true, manifest = {setWindowTitleAndIcon = false}, title = "Vantora"},
      {target = true, manifest = {setWindowTitleAndIcon = false, setWindowTitle = true}, title = "Mine"},
    }
    for i, case in ipairs(cases) do
      case.manifest.id, case.manifest.name = "mine", "Mine"
      Mod = {info = case.manifest, libs = {}}
      TARGET_MOD = case.target and "mine" or nil
      t.eq(Vantora.getDesiredWindowTitle(), case.title, "case " .. i)
    end
    TARGET_MOD, Mod = nil, nil
  end},
}
