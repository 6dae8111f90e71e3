-- A cutscene that notes what happens. Its owner is the case, which calls update.
local function play(script, ...)
  local notes = {}
  local function note(text) table.insert(notes, text) end
  local scene = Cutscene(function(cutscene, ...) return script(cutscene, note, ...) end, ...)
  local function take()
    local text = table.concat(notes, " ")
    for i = #notes, 1, -1 do notes[i] = nil end
    return text
  end
  local function run(ticks)
    for _ = 1, ticks or 1 do scene:update() end
    return take()
  end
  return scene, run, take, note
end

return {
  {name = "a script runs at once up to its first wait, and each wait is as long as it says", run = function(t)
    local scene, run, take = play(function(cutscene, note, name)
      note(name)
      cutscene:wait(0.1) note("timed")
      cutscene:wait() note("next")
      cutscene:wait(0) note("zero")
      note("paused " .. cutscene:pause())
    end, "hello")
    t.eq(take(), "hello")
    t.eq({run(2), run(1), run(1), run(1), run(3)}, {"", "timed", "next", "zero", ""})
    t.eq(scene:tryResume(), false)
    scene:resume("no more")
    t.eq(take(), "paused no more")
    scene:resume()
    t.eq({scene:tryResume(), scene.ended}, {false, false}, "whoever asks too late finds nothing to do")
    run()
    t.eq(scene.ended, true)
  end},

  {name = "conditions hand on what they answer, in the tick in which they hold", run = function(t)
    local answer
    local scene, run, take = play(function(cutscene, note)
      note(table.concat({cutscene:wait(function(self) return answer == self, 3, "text" end)}, " "))
      cutscene:wait(function() return answer end)
      note("again")
    end)
    t.eq(run(3), "")
    scene:during(function() answer = scene end)
    t.eq(run(), "3 text")
    t.eq(scene:tryResume(), true)
    t.eq(take(), "again")
  end},

  {name = "what fails in an update isn't called again", run = function(t)
    local function fail() error("broken") end
    local scene, run, take, note = play(function(cutscene, note)
      cutscene:wait() note("on")
      cutscene:wait(fail) note("never")
    end)
    scene:during(fail)
    scene:during(function() note("during") end)
    t.fails(run, "broken")
    t.eq(run(), "during on")
    t.fails(run, "broken", "the condition")
    t.eq({take(), run(), scene.ended}, {"during", "during", true}, "its script has failed too")
  end},

  {name = "callbacks of every tick, until one answers false", run = function(t)
    local scene, run, _, note = play(function(cutscene, note)
      cutscene:pause()
      cutscene:wait()
      cutscene:wait()
      note("never")
    end)
    scene:during(function() note("first") end)
    scene:during(function() note("once") return false end)
    t.eq(run(2), "", "none while it is paused")
    scene:resume()
    t.eq(run(), "first once")
    scene:during(function() note("last") scene:endCutscene() end, true)
    t.eq(run(3), "last", "its script isn't resumed any more")
    scene:during(note)
    t.eq(#scene.during_stack, 1)
  end},

  {name = "the end calls back, also those who come late", run = function(t)
    local scene, run, take, note = play(function() end)
    local function noting(what) return function(cutscene) note(what .. tostring(cutscene == scene)) end end
    t.eq(scene:after(noting("a")):after(noting("b")), scene)
    t.eq(run(), "atrue btrue")
    t.eq(scene:after(noting("late")), nil)
    scene:after(noting("replaced"), true)
    scene:after(noting("never"))
    t.eq(take(), "latetrue replacedtrue")

    scene, run, take, note = play(function() end)
    scene:after(noting("a")):after(noting("b"), true)
    function scene:canEnd() return self.free end
    t.eq(run(2), "")
    scene.free = true
    t.eq(run(), "btrue")
  end},

  {name = "a script may end its own cutscene and run on to its next wait", run = function(t)
    local scene, run = play(function(cutscene, note)
      cutscene:wait()
      cutscene:endCutscene()
      note("on")
      cutscene:wait()
      note("never")
    end)
    t.eq({run(), run(3), scene.ended}, {"on", "", true})
  end},

  {name = "scripts are found by name", run = function(t)
    local calls = {}
    local function script(name) return function(_, ...) table.insert(calls, {name, ...}) return name end end
    local groups = {town = {meet = script("meet"), leave = script("leave")}, intro = script("intro")}
    local function getter(group, id)
      local found = groups[group]
      if type(found) == "table" then return found[id], true end
      return found, false
    end
    local Scene, super = Class(Cutscene)
    function Scene:init(cutscene, id, ...)
      local found, arguments = self:parseFromGetter(getter, cutscene, id, ...)
      super.init(self, found, Utils.unpack(arguments))
    end
    -- arguments, the id and what the script gets
    for _, row in ipairs({
      {{"town.meet", 1, 2}, "town.meet", {"meet", 1, 2}}, {{"town.meet.twice", 1}, "town.meet.twice", {"meet", 1}},
      {{"town", "meet", 1}, "town.meet", {"meet", 1}}, {{"intro", "a", 1}, "intro", {"intro", "a", 1}},
      {{script("own"), "a", 1}, "<function>", {"own", "a", 1}},
    }) do
      t.eq(Scene(table.unpack(row[1])).id, row[2])
      t.eq(table.remove(calls), row[3])
    end
    for _, row in ipairs({
      {{"town.gone"}, "No cutscene found: town.gone"}, {{"town", "gone"}, "No cutscene found: town.gone"},
      {{"gone", 3}, "No cutscene found: gone"}, {{}, "Attempt to start nil cutscene"},
    }) do t.eq(t.fails(function() Scene(table.unpack(row[1])) end), row[2]) end

    local answer
    local scene = Scene(function(cutscene)
      cutscene:wait()
      answer = cutscene:gotoCutscene("town", "leave", 5)
      cutscene:wait()
    end)
    scene:update()
    t.eq({answer, scene.id, table.remove(calls)}, {"leave", "town.leave", {"leave", 5}})
  end},

  {name = "mistakes are told where they are", run = function(t)
    local scene = play(function(cutscene)
      cutscene:wait()
      local nothing
      nothing.field = 1
    end)
    t.fails(function() scene:update() end, "cutscene.lua")
    t.ok(COROUTINE_TRACEBACK:find("cutscene.lua", 1, true), "the script's own way there is kept")
    COROUTINE_TRACEBACK = nil
    scene:update()
    t.eq(scene.ended, true)
    t.fails(function() scene:wait(1) end, "only a cutscene's own script can wait")
    t.fails(function() play(function(cutscene) cutscene:wait("1") end) end, 'a cutscene waits for seconds or a function, not "1"')
    COROUTINE_TRACEBACK = nil
  end},

  {name = "a sound is over when it no longer plays", run = function(t)
    local scene = Cutscene(function() end)
    t.eq(scene:playSound("no such sound")(), true)
    local over = scene:playSound("item")
    t.eq(over(), false)
    for _ = 1, 90 do
      if over() then break end
      t.ticks(1)
    end
    t.eq(over(), true)
  end},
}
