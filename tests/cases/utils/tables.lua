-- Lists and records.
local play = dofile("tests/helpers/common.lua").calls
local function even(n) return n % 2 == 0 end

return {
  {name = "searching", run = function(t)
    local record = {a = 1, b = "x", [7] = false}
    play(t, {
      {"all", {{2, 4}, even}, true}, {"all", {{2, 3}, even}, false}, {"all", {{}}, true}, {"all", {{1, false}}, false},
      {"any", {{1, 3}, even}, false}, {"any", {{false, 3}}, true}, {"any", {{}}, false}, {"isArray", {{1, 2}}, true}, {"isArray", {record}, false},
      {"containsValue", {record, "x"}, true}, {"containsValue", {record, "a"}, false}, {"getIndex", {{"a", "b", "b"}, "b"}, 2},
      {"getIndex", {{"a"}, "b"}, nil}, {"getKey", {record, "x"}, "b"}, {"getAnyCase", {{Foo = 3}, "fOO"}, 3}, {"tableLength", {record}, 3},
    })
    for i, key in ipairs(Utils.getKeys(record)) do
      t.ok(Utils.keyFromNumber(record, i) == key and Utils.numberFromKey(record, key) == i, "position " .. i)
    end
    t.eq(select("#", Utils.unpack({1, [3] = 3})), 3, "gaps are results")
  end},

  {name = "comparing and merging", run = function(t)
    local same = {}
    play(t, {
      {"equal", {{{1}}, {{1}}}, false}, {"equal", {{{1}}, {{1}}, true}, true}, {"equal", {{same}, {same}}, true}, {"equal", {{}, 5}, false},
      {"equal", {{1}, {1, 2}}, false}, {"equal", {{1, 2}, {1}}, false}, {"equal", {0 / 0, 0 / 0}, false},
      {"merge", {{x = 1, 5}, {6, 7}}, {x = 1, 5, 6, 7}}, {"merge", {{a = {1, 2}}, {a = {3}}, true}, {a = {1, 2, 3}}},
      {"merge", {{a = {1, 2}}, {a = {3}}}, {a = {3}}}, {"mergeMultiple", {{1}, {}, {2, 3}, {x = 4}}, {1, 2, 3, x = 4}},
      {"removeDuplicates", {{"x", "y", "x"}}, {"x", "y"}}, {"removeDuplicates", {{{1, 1}, {1}, {2}}, true}, {{1}, {2}}},
      {"removeDuplicates", {{{1}, {1}, {1}}}, {{1}}}, {"removeDuplicates", {{{1, 1}, {1}}}, {{1, 1}, {1}}},
    })
    local kept = Utils.removeDuplicates({a = same, b = same, c = {}})
    t.eq(Utils.tableLength(kept), 2)
    local function ring(name) local record = {name = name} record.next = {back = record} return record end
    t.eq(#Utils.removeDuplicates({ring("a"), ring("a"), ring("b")}), 2, "records that lead back to themselves")
  end},

  {name = "in the order of the keys", run = function(t)
    local record, order = {b = 2, a = 1, c = 3}, {}
    for key, value in Utils.orderedPairs(record) do order[#order + 1] = key .. value end
    t.eq(order, {"a1", "b2", "c3"})
    t.eq(record.__ordidx, nil)
    t.fails(function() for _ in Utils.orderedPairs({1, a = 2}) do end end, "Utils.orderedNext: only keys that are all")
    for _ in Utils.orderedPairs({}) do t.ok(false) end
  end},

  {name = "changing in place", run = function(t)
    local list = {1, 2, 3, 4, 6}
    Utils.filterInPlace(list, even)
    t.eq(list, {2, 4, 6})
    t.eq(Utils.removeFromTable(list, 4), 4)
    t.eq(Utils.removeFromTable(list, 9), nil)
    t.eq(list, {2, 6})
    t.fails(function() Utils.filterInPlace(list, function(n) return n.x.y end) end)
    t.eq(list, {2, 6}, "after a filter that failed")
    list.x = 1
    Utils.clear(list)
    t.eq(next(list), nil)
  end},

  {name = "new shapes", run = function(t)
    local object = Class()()
    object[1] = 9
    play(t, {
      {"filter", {{1, 2, 3, 4}, even}, {2, 4}}, {"group", {{1, 2, 3, 4, 5}, 2}, {{1, 2}, {3, 4}, {5}}}, {"group", {{}, 2}, {}},
      {"reverse", {{1, 2, 3}}, {3, 2, 1}}, {"reverse", {{1, 2, 3, 4, 5}, 2}, {5, 3, 4, 1, 2}},
      {"flatten", {{1, {2, {3}}, object}}, {1, 2, {3}, object}}, {"flatten", {{1, {2, {3}}}, true}, {1, 2, 3}},
      {"rotateTable", {{{1, 2}, {3, 4}}}, {{3, 1}, {4, 2}}}, {"rotateTable", {{{1, 2}, {3, 4}}, true}, {{2, 4}, {1, 3}}},
      {"flipTable", {{{1, 2}, {3, 4}}}, {{1, 3}, {2, 4}}}, {"flipTable", {{{1}, {2, 3}}}, {{1, 2}, {nil, 3}}},
    })
    t.fails(function() Utils.flipTable({{1}, 5}) end, "table contains non-table value: 5")
    t.fails(function() Utils.group({1}, 0) end, "Utils.group")
  end},
}
