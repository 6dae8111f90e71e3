return {
  {name = "settings survive, with keys that the engine doesn't know", run = function(t)
    t.eq(Vantora.Config.masterVolume, 0.6)
    Vantora.Config.favorites = {"a", "b"}
    Vantora.Config.ours = {deep = 3.5}
    Vantora.saveConfig()
    local config = Vantora.loadConfig()
    t.eq(config.favorites, {"a", "b"})
    t.eq(config.ours, {deep = 3.5})
    t.eq(config.borders, "off")
    t.eq(tostring(config.fps), "30")
  end},
  {name = "data files stay inside their folder", mod = false, run = function(t)
    Vantora.saveData("notes", {one = 1, two = false}, "../../climb")
    t.eq(Vantora.loadData("notes", "../../climb"), {one = 1, two = false})
    t.ok(Vantora.hasAnySaves("../../climb"))
    Vantora.eraseData("notes", "../../climb")
    t.eq(Vantora.loadData("notes", "../../climb"), nil)
    Vantora.eraseData("notes", "../../climb")
    Vantora.saveData("empty", nil, "there")
    t.eq(Vantora.loadData("empty", "there"), {})
    t.fails(function() Vantora.saveData("notes", {}) end, "no mod runs")
  end},
  {name = "volume is kept between silent and full", run = function(t)
    for given, kept in pairs({[1.5] = 1, [-0.02] = 0, [0.25] = 0.25}) do
      Vantora.setVolume(given)
      t.eq(Vantora.getVolume(), kept)
    end
  end},
}
