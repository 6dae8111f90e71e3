-- Numbers, angles, easing and random choice.
local common = dofile("tests/helpers/common.lua")
local pi, nan = math.pi, 0 / 0

-- Compares numbers to 12 digits.
local function play(t, rows)
  common.calls(t, rows, function(got, want, what)
    if type(want) == "number" then t.near(got, want, 1e-12 * math.max(1, math.abs(want)), what)
    else t.eq(got, want, what) end
  end)
end

return {
  {name = "rounding, limits and comparisons", run = function(t)
    play(t, {
      {"round", {2.5}, 3}, {"round", {-2.5}, -2}, {"round", {7.5, 5}, 10}, {"round", {7.4, 5}, 5}, {"round", {7, 0}, 0},
      {"floor", {-1.5}, -2}, {"floor", {7, 0}, 0}, {"floor", {-7, 5}, -10}, {"ceil", {1.2}, 2}, {"ceil", {7, 0}, 0},
      {"ceil", {11, 5}, 15}, {"roundToZero", {-1.5}, -1}, {"roundFromZero", {-1.5}, -2}, {"roundFromZero", {0}, 0},
      {"roughEqual", {1, 1.0099}, true}, {"roughEqual", {1, 1.01}, false}, {"clamp", {5, 3, 1}, 3}, {"clamp", {0, 1, 3}, 1},
      {"absClamp", {-0.5, 1, 4}, -1}, {"absClamp", {-9, 1, 4}, -4}, {"absClamp", {0, 1, 5}, 1}, {"absMin", {-2, 2}, -2},
      {"absMax", {2, -2}, 2}, {"absMax", {2, -3}, -3}, {"sign", {-0.1}, -1}, {"sign", {nan}, 0}, {"between", {2, 3, 1}, true},
      {"between", {3, 3, 1}, false}, {"between", {3, 3, 1, true}, true}, {"clampWrap", {4, 3}, 1}, {"clampWrap", {0, 3}, 3},
      {"clampWrap", {4, 1, 3}, 1}, {"clampWrap", {-1, 1, 3}, 2}, {"clampWrap", {1, 0}, 1},
      {"isNaN", {nan}, true}, {"isNaN", {"x"}, false}, {"xor", {true, false, true}, false}, {"xor", {n = 2, nil, 1}, true}, {"xor", {}, false},
    })
  end},

  {name = "steps towards a target, mixing and mapping", run = function(t)
    play(t, {
      {"approach", {10, 4, 20}, 4}, {"approach", {4, 4, 1}, 4}, {"approach", {1, 4, 2}, 3}, {"approach", {5, 4, 0.25}, 4.75},
      {"approachAngle", {0.1, 6.2, 0.5}, 6.2 - 2 * pi}, {"approachAngle", {0, pi, 1}, -1}, {"lerp", {0, 10, 1.5}, 10},
      {"lerp", {0, 10, 1.5, true}, 15}, {"lerp", {{0, 0, 0}, {1, 1}, 0.5}, {0.5, 0.5, 0}},
      {"lerp", {{1, {2, 4}}, {3, {4, 8}, 9}, 0.5}, {2, {3, 6}}}, {"lerpPoint", {0, 10, 10, 20, 0.5}, 5, 15},
      {"clampMap", {5, 10, 0, 0, 100}, 50}, {"clampMap", {15, 0, 10, 0, 100}, 100}, {"clampMap", {2, 10, 0, 100, 0}, 20},
      {"clampMap", {5, 0, 10, 0, 100, "inQuad"}, 25}, {"wave", {0}, 0}, {"wave", {pi / 2, 10, 20}, 20},
    })
    t.eq(tostring(Utils.approach(1.5, 4, 0.5)), "2", "a whole number shows no point")
  end},

  {name = "angles and facings", run = function(t)
    play(t, {
      {"angle", {0, 0, 0, 5}, pi / 2}, {"dist", {1, 1, 4, 5}, 5}, {"angleDiff", {pi, 0}, -pi},
      {"angleDiff", {0.1, 6.2}, 0.1 - 6.2 + 2 * pi}, {"getFacingVector", {"up"}, 0, -1}, {"getFacingVector", {{}}, 0, 0},
      {"facingFromAngle", {math.rad(-90)}, "up"}, {"facingFromAngle", {nan}, "right"}, {"isFacingAngle", {"north", 0}, false},
    })
    for degrees, names in pairs({[45] = {"right", "down"}, [135] = {"down", "left"}, [225] = {"left", "up"}, [315] = {"right", "up"}}) do
      local angle = math.rad(degrees)
      t.eq(Utils.facingFromAngle(angle), names[1], degrees .. " degrees")
      t.ok(Utils.isFacingAngle(names[1], angle) and Utils.isFacingAngle(names[2], angle), degrees .. " lies in both quarters")
    end
  end},

  {name = "every easing name has a curve from start to end", run = function(t)
    local names = 0
    for name, curve in pairs(Ease) do
      names = names + 1
      t.eq(Utils.ease(3, 8, -1, name), 3, name .. " before the start")
      t.eq(curve(12, 3, 5, 12), 8, name .. " at its end")
      t.near(curve(1e-9, 0, 1, 1), 0, 0.001, name .. " jumps at the start")
      t.near(curve(1 - 1e-9, 0, 1, 1), 1, 0.001, name .. " jumps at the end")
      local hyphened = name:gsub("%u", function(letter) return "-" .. letter:lower() end)
      if not name:find("outIn") then t.eq(Ease[hyphened](0.3, 0, 1, 1), curve(0.3, 0, 1, 1), hyphened) end
    end
    t.eq(names, 71)
    for name, half in pairs({outQuad = 0.75, inCubic = 0.125, inOutSine = 0.5, inBounce = 0.234375, outExpo = 0.96875}) do
      t.near(Utils.ease(0, 1, 0.5, name), half, 1e-12, name)
    end
    for name, quarter in pairs({inOutBack = -0.09968, inOutElastic = 0.01197, inBack = -0.06414, inElastic = -0.00552}) do
      t.near(Utils.ease(0, 1, 0.25, name), quarter, 1e-5, name)
    end
    t.eq({Utils.round(2.5, false), Utils.clampMap(5, 0, 10, 0, 2, false)}, {3, 1}, "false for what is optional")
    t.eq(Utils.ease(3, 8, 1.2, "no such curve"), 8)
    t.fails(function() Utils.ease(3, 8, 0.5, "outQaud") end, '"outQaud" is not a valid easing method')
    t.fails(function() Utils.ease(3, 8, 0.5) end, '"nil" is not a valid easing method')
    Ease.mine = function(time, start, change) return start + change * time * 2 end
    t.eq(Utils.ease(0, 10, 0.25, "mine"), 5, "a curve of a mod")
    Ease.mine = nil
  end},

  {name = "random numbers stay in their range and repeat with a seed", run = function(t)
    t.eq(Utils.random(0), 0)
    t.eq(Utils.random(5, 5), 5)
    local met, axes = {}, {}
    for _ = 1, 2000 do
      local free, up_to, between = Utils.random(), Utils.random(3), Utils.random(-4, -2)
      t.ok(free >= 0 and free < 1 and up_to >= 0 and up_to < 3 and between >= -4 and between < -2)
      met[Utils.random(0, 1, 1)] = true
      met["sign" .. Utils.randomSign()] = true
      met["whole" .. Random.whole(3.9, 6)] = true
      local reversed = Random.whole(-80, -240)
      t.ok(reversed >= -239 and reversed <= -80)
      axes[Utils.dump(Utils.randomAxis())] = true
      local x, y = Utils.randomPointOnBorder(10, 20, 4, 3)
      t.ok(x >= 10 and x <= 14 and y >= 20 and y <= 23 and (x == 10 or x == 14 or y == 20 or y == 23), "on the border")
    end
    for _, result in ipairs({0, 1, "sign1", "sign-1", "whole3.9", "whole4.9", "whole5.9", "whole6.9"}) do
      t.ok(met[result], result .. " never came")
    end
    t.eq(Utils.tableLength(axes), 4)
    Random.seed(7)
    local first = {Utils.random(), Random.whole(1, 1000), Utils.pick({1, 2, 3, 4, 5, 6})}
    Random.seed(7)
    t.eq({Utils.random(), Random.whole(1, 1000), Utils.pick({1, 2, 3, 4, 5, 6})}, first)
  end},

  {name = "choices at random", run = function(t)
    local function odd(n) return n % 2 == 1 end
    local list = {1, 2, 3, 4, 5}
    t.eq(Utils.pick({}), nil)
    t.eq(Utils.pick(list, function() return false end, true), nil)
    t.eq(#list, 5, "nothing was removed")
    t.ok(odd(Utils.pick(list, odd)))
    local picked = Utils.pickMultiple(list, 2, odd, true)
    t.ok(#picked == 2 and odd(picked[1]) and odd(picked[2]) and picked[1] ~= picked[2])
    t.ok(#list == 3 and list[1] < list[2] and list[2] < list[3], "the others keep their order")
    t.eq(Utils.pickMultiple({1, 2}, 0), {})
    local all = Utils.pickMultiple({1, 2, 3}, 5)
    table.sort(all)
    t.eq(all, {1, 2, 3})

    local orders, source = {}, {1, 2, 3}
    for _ = 1, 6000 do
      local order = table.concat(Utils.shuffle(source))
      orders[order] = (orders[order] or 0) + 1
    end
    t.eq(source, {1, 2, 3})
    for order, times in pairs(orders) do t.near(times, 1000, 200, order) end
    t.eq(Utils.tableLength(orders), 6)
  end},

  {name = "wrong arguments are an error of the line that gave them", run = function(t)
    for message, call in pairs({
      ["Utils.clamp: argument 2 must be a number, not nil"] = function() Utils.clamp(1, nil, 2) end,
      ["Utils.clamp: argument 1 must be a number, not a table"] = function() Utils:clamp(1, 2) end,
      ["Utils.lerp: both values must be numbers, or both lists, not a table and a number"] = function() Utils.lerp({1}, 2, 0.5) end,
      ["Utils.filter: needs a table, not nil"] = function() Utils.filter(nil, print) end,
      ["Utils.shuffle: needs a table, not nil"] = function() Utils.shuffle() end,
      ["Utils.split: argument 1 must be a text, not nil"] = function() Utils.split(nil, ",") end,
      ["Utils.padString: the length must be a number, not a text"] = function() Utils.padString("a", "b") end,
      ["Utils.colliderFromShape: the shape must be a table, not nil"] = function() Utils.colliderFromShape(Object()) end,
      ['Utils.readFile: can\'t read "mods/gone": it doesn\'t exist'] = function() Utils.readFile("mods/gone") end,
      ['Utils.readFile: can\'t read "mods": it is a folder'] = function() Utils.readFile("mods") end,
    }) do
      t.fails(call, message)
      t.fails(call, "maths.lua:" .. debug.getinfo(call, "S").linedefined)
      t.fails(coroutine.wrap(call), message)
    end
  end},

  {name = "what a mod hooks holds for the other functions too", run = function(t)
    Mod = Mod or {}
    Utils.hook(Utils, "isArray", function(isArray, record) return not record.is_map and isArray(record) end)
    t.eq(Utils.merge({1}, {2}), {1, 2})
    t.eq(Utils.merge({1}, {is_map = true, [1] = 3}), {3, is_map = true})
  end},
}
