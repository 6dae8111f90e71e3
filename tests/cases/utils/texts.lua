-- Texts.
local play = dofile("tests/helpers/common.lua").calls

local font = {getWidth = function(_, text) return 10 * utf8.len(text) end}

return {
  {name = "cutting counts characters", run = function(t)
    play(t, {
      {"sub", {"héllo", 2, 3}, "él"}, {"sub", {"héllo", -1}, "o"}, {"sub", {"héllo", -2}, "lo"}, {"sub", {"héllo", 3, -3}, "l"},
      {"sub", {"héllo", 4, 2}, ""}, {"sub", {"héllo", 1, 0}, ""}, {"sub", {"héllo", 0, 2}, "hé"}, {"sub", {"héllo", 1, -9}, ""},
      {"sub", {"héllo", 1, 99}, "héllo"}, {"sub", {"héllo", 6}, ""}, {"sub", {"héllo", 1, 2.9}, "hé"}, {"sub", {"héllo"}, "héllo"}, {"sub", {"你好吗", 2, 2}, "好"},
      {"sub", {"\xff\xfe", 1, 1}, "\xff"},
    })
    t.fails(function() Utils.sub("\xff\xfe") end, "Invalid UTF-8 string.")
  end},

  {name = "splitting and joining", run = function(t)
    play(t, {
      {"split", {"a,,b", ","}, {"a", "", "b"}}, {"split", {"a,,b", ",", true}, {"a", "b"}}, {"split", {"", ","}, {""}},
      {"split", {"", ",", true}, {}}, {"split", {"你，好", "，"}, {"你", "好"}}, {"split", {"a->b->", "->"}, {"a", "b", ""}},
      {"splitFast", {"a//b/", "/"}, {"a", "b"}}, {"getCombinedText", {{"a", {1, 0, 0}, "b"}}, "ab"}, {"getCombinedText", {5.0}, "5"},
      {"stringInsert", {"abcd", "-", 2}, "ab-cd"}, {"stringInsert", {"ab", "-", 0}, "-ab"}, {"stringInsert", {"ab", "-", 9}, "ab-"},
    })
    t.fails(function() Utils.split("ab", "") end, "Utils.split: the separator is empty")
  end},

  {name = "beginnings and ends of texts and lists", run = function(t)
    local list = {1, 2, 3}
    play(t, {
      {"startsWith", {"gamepad:a", "gamepad:"}, true, "a"}, {"startsWith", {"z", "gamepad:"}, false, "z"},
      {"endsWith", {"walk_down", "_down"}, true, "walk"}, {"endsWith", {"abc", ""}, true, "abc"}, {"endsWith", {"b", "ab"}, false, "b"},
      {"startsWith", {list, {1}}, true, {2, 3}}, {"endsWith", {list, {2, 3}}, true, {1}}, {"endsWith", {list, {1, 2}}, false, list},
      {"startsWith", {5, "5"}, false, 5},
    })
    t.eq(#list, 3, "the list itself stays whole")
  end},

  {name = "placeholders", run = function(t)
    play(t, {
      {"format", {"{} and {}", {"a", "b"}}, "a and b"}, {"format", {"{2} {1}", {"a", "b"}}, "b a"}, {"format", {"{} {1}", {"a", "b"}}, "b a"},
      {"format", {"{1}{3}", {"a", "b"}}, "a{3}"}, {"format", {"{x}: {}", {"100%1", x = 2.0}}, "2: 100%1"},
      {"format", {"{id} {id}", {id = "%d{"}}, "%d{ %d{"},
    })
  end},

  {name = "blanks, capitals and padding", run = function(t)
    play(t, {
      {"titleCase", {"  hello   WORLD "}, "Hello World"}, {"titleCase", {"élan x2Y"}, "élan X2y"}, {"trim", {" \ttext \n"}, "text"}, {"trim", {" \n"}, ""},
      {"padString", {"a", 4}, "a   "}, {"padString", {"a", 4, true}, "   a"}, {"padString", {"你", 4}, "你 "}, {"padString", {"abc", 2}, "abc"},
      {"padString", {"a", 4, false, "xy"}, "axyxy"},
    })
  end},

  {name = "a text is squeezed, then cut, to fit a width", run = function(t)
    play(t, {
      {"squishAndTrunc", {"abcd", font, 40}, "abcd", 1}, {"squishAndTrunc", {"abcd", font, 40, 2}, "abcd", 1},
      {"squishAndTrunc", {"abcdefgh", font, 40, 1, 0.5}, "abcdefgh", 0.5}, {"squishAndTrunc", {"你好吗你好吗你好", font, 50, 1, 1}, "你好...", 1},
      {"squishAndTrunc", {"abcdefgh", font, 50, 1, 1, false}, "abcde", 1}, {"squishAndTrunc", {"abcdefgh", font, 35, 1, 1}, "...", 1},
    })
  end},

  {name = "a search takes patterns, whole or half typed", run = function(t)
    play(t, {
      {"contains", {"Soul spark", "%f[%a]spa"}, true}, {"contains", {"Soul spark", "%f[%a]park"}, false}, {"contains", {"a(b", "("}, true},
      {"contains", {"ab", "["}, false}, {"contains", {"100%", "%"}, true},
    })
  end},

  {name = "any value reads as one line", run = function(t)
    local loop = {1}
    loop[2] = loop
    play(t, {
      {"dump", {{1, "a"}}, '{1, "a"}'}, {"dump", {{x = true}}, "{x = true}"}, {"dump", {{}}, "{}"}, {"dump", {{["a b"] = 2.0}}, '{["a b"] = 2}'},
      {"dump", {{[true] = {1}}}, "{[true] = {1}}"}, {"dump", {loop}, "{1, {...}}"}, {"dump", {}, "nil"}, {"dump", {(Class())}, "<unknown class>"},
      {"dump", {select(2, Class())}, "<unknown class>"},
    })
    Lamp = Class()
    t.eq(Utils.dump(Lamp()), "Lamp")
  end},
}
