-- The tools that cases get.
return {
  {name = "tables that hold themselves can be compared", run = function(t)
    local function ring(value)
      local made = {value = value}
      made.next = {next = made}
      return made
    end
    t.eq(ring(1), ring(1))
    t.fails(function() t.eq(ring(1), ring(2)) end, "(itself)")
  end},
  {name = "a case may end with a key held", run = function(t) t.press("escape") end},
  {name = "the next one has let go of it", run = function(t)
    t.ticks(90)  -- Escape, held for so long, ends the mod
    t.ok(Mod)
  end},
  {name = "a blind case leaves nothing on a canvas for the next one", run = function(t)
    local canvas = Draw.pushCanvas(8, 8)
    Draw.setColor()
    Draw.rectangle("fill", 0, 0, 8, 8)
    for _, blind in ipairs({true, false}) do
      Cases.setBlind(blind)
      Graphics.clear()
    end
    Draw.popCanvas()
    t.eq(select(4, canvas:getData():getPixel(4, 4)), 0)
  end},
}
