-- What maps say, paths and folders, timings, and the commit that the engine runs from.
return {
  {name = "lists and flags in properties", run = function(t)
    local list, lists = Utils.parsePropertyList, Utils.parsePropertyMultiList
    t.eq(list("marker", {marker = "A", marker1 = "B"}), {"A"})
    t.eq(list("marker", {marker1 = 1, marker2 = 2, marker4 = 4}), {1, 2})
    t.eq(list("marker", {marker1 = false, marker2 = 2}), {})
    t.eq(list("marker"), {})
    t.eq(lists("text", {text1 = "X", text2 = "Y"}), {{"X", "Y"}})
    t.eq(lists("text", {text1_1 = "a", text1_2 = "b", text2_1 = "c", text4_1 = "d"}), {{"a", "b"}, {"c"}})
    local function flag(properties) return {Utils.parseFlagProperties("flag", "inverted", "value", nil, properties)} end
    t.eq(flag({flag = "!door"}), {"door", true})
    t.eq(flag({flag = "!door", inverted = true, value = 3}), {"door", false, 3})
    t.eq(flag({flag = "door", value = false}), {"door", false})
    t.eq({Utils.parseFlagProperties("flag", "inverted", "value", 7)}, {nil, false, 7})
  end},

  {name = "tiles carry their flips", run = function(t)
    for id, parts in pairs({[0x80000005] = {5, true, false, false}, [0xE0000001] = {1, true, true, true}, [0x10000003] = {3, false, false, false}}) do
      t.eq({Utils.parseTileGid(id)}, parts)
    end
  end},

  {name = "shapes of the map editor become colliders", run = function(t)
    local parent = Object()
    local function collider(shape, properties) return Utils.colliderFromShape(parent, shape, 32, 48, properties) end
    local points = {{x = 0, y = 0}, {x = 9, y = 0}, {x = 9, y = 5}}
    local box = collider({shape = "rectangle", width = 40, height = 20}, {outside = true})
    t.eq({box.x, box.y, box.width, box.height, box.invert, box.inside}, {32, 48, 40, 20, true, true})
    local lines = collider({shape = "polyline", polyline = points}, {inverted = true})
    t.ok(#lines.colliders == 2 and not lines.invert and lines.colliders[2].invert)
    t.eq({lines.colliders[2].x, lines.colliders[2].y, lines.colliders[2].x2, lines.colliders[2].y2}, {41, 48, 41, 53})
    local polygon = collider({shape = "polygon", polygon = points}, {enabled = false})
    t.ok(polygon.parent == parent and not polygon.collidable)
    t.eq(polygon.points, {{32, 48}, {41, 48}, {41, 53}})
    t.eq(collider({shape = "ellipse", width = 4, height = 4}, {enabled = false}), nil)
  end},

  {name = "paths of the map editor name assets", run = function(t)
    local place = Mod
    Mod = {info = {path = "mods/m"}}
    for image, id in pairs({
      ["../../../assets/sprites/bg/castle.png"] = "bg/castle", ["../../../libraries/lib/assets/sprites/bg/castle.png"] = "bg/castle",
      ["../../../../x.png"] = false, ["../../../assets/sprites/bg.old/castle"] = "bg", ["../../../../../../../x.png"] = false,
    }) do
      t.eq(Utils.absoluteToLocalPath("assets/sprites/", image, "mods/m/scripts/world/maps") or false, id, image)
    end
    Mod = place
    for path, folder in pairs({["a/b/c.png"] = "a/b", ["a//b"] = "a", ["/file"] = "/", ["dir/"] = "dir", name = ""}) do
      t.eq(Utils.getDirname(path), folder, path)
    end
  end},

  {name = "files below a folder", run = function(t)
    t.eq(Utils.getFilesRecursive("no such folder"), {})
    local all = Utils.getFilesRecursive("tests/cases")
    t.ok(Utils.containsValue(all, "utils/maps.lua") and not Utils.containsValue(all, "utils"))
    t.ok(Utils.containsValue(Utils.getFilesRecursive("tests/cases", ".lua"), "utils/maps"))
    t.eq(Utils.getFilesRecursive("tests/cases", ".png"), {})
    local found = Utils.findFiles("tests/cases")
    t.ok(Utils.getIndex(found, "utils") < Utils.getIndex(found, "utils/maps.lua"), "a folder comes before its files")
  end},

  {name = "sections are timed while a test runs", run = function(t)
    Utils.pushPerformance("idle")
    Utils.popPerformance()
    t.eq(PERFORMANCE_TEST, nil)
    PERFORMANCE_TEST = {}
    for _, name in ipairs({"Total", "inner"}) do Utils.pushPerformance(name) end
    Utils.popPerformance()
    Utils.popPerformance()
    t.ok(PERFORMANCE_TEST.inner[1] <= PERFORMANCE_TEST.Total[1] and #PERFORMANCE_TEST.inner == 1)
    PERFORMANCE_TEST, PERFORMANCE_TEST_STAGE = {["World#sortChildren"] = {0.001, 0.002}, Total = {0.5}}, "DRAW"
    Utils.printPerformance()
    PERFORMANCE_TEST = nil
    local log = table.concat(t.log(), "\n"):gsub("%[CONSOLE%] ", "")
    t.ok(log:find("[DRAW] World#sortChildren | 2 calls | 0.0015 | Total: 0.003\n[DRAW] Total: 0.5", 1, true), log)
  end},
}
