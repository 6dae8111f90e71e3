-- The typewriter: its rhythm, its voice, and how the player hurries it.
local common = dofile("tests/helpers/common.lua")

local stage, text, voices

-- So many ticks in which the text is on the stage; then what it shows.
local function after(t, ticks)
  common.pass(t, stage, ticks)
  return common.written(text)
end

local function say(source, prepare, ...)
  text = DialogueText("", 0, 0, 600, 400)
  stage:addChild(text)
  if prepare then prepare(text) end
  text:setText(source, ...)
end

local function case(name, run)
  return {name = name, run = function(t)
    stage, voices = Stage(), {}
    function Mod:onTextSound(voice)
      table.insert(voices, voice)
      return true
    end
    run(t)
    Mod.onTextSound = nil
  end}
end

return {
  case("a letter a tick; the first one is there at once, without a sound", function(t)
    say("Hi!")
    t.eq({common.written(text), text:isTyping(), #voices}, {"H", true, 0})
    t.eq({after(t, 1), #voices}, {"Hi", 1})
    t.eq({after(t, 1), #voices}, {"Hi!", 1}, "signs are silent")
    t.ok(text:isTyping())
    after(t, 1)
    t.ok(not text:isTyping())
  end),

  case("speeds, waits and what takes no time", function(t)
    local cases = {  -- a text, and what is there after how many ticks
      {"ab\nc", 2, "abc"},
      {"[speed:0.5]abcd", 4, "abc"}, {"[speed:2]abcdef", 2, "abcde"},
      {"A[wait:30]B", 31, "A"}, {"A[wait:30]B", 32, "AB"}, {"A[wait:1s]B", 32, "AB"}, {"A[wait:soon]B", 2, "AB"},
      {"a[color:red]b[shake]c", 2, "abc"}, {"[speed]ab[speed:fast]c", 2, "abc"},
      {"a[instant]bcd[stopinstant]efg", 1, "abcd"}, {"a[instant]bcd", 1, "abcd"}, {"[instant]abcd", 0, "abcd"},
      {"[slow]ab", 1, "a"}, {"[quick]ab", 1, "ab"},
    }
    for _, each in ipairs(cases) do
      say(each[1], function(text)
        text:registerCommand("slow", function() end)
        text:registerCommand("quick", function() end, {instant = false})
      end)
      t.eq(after(t, each[2]), each[3], each[1])
    end
  end),

  case("holding cancel finishes the page without a sound, or doubles the speed", function(t)
    say("A[wait:30]BCD")
    t.press("cancel")
    t.eq({after(t, 1), #voices}, {"ABCD", 0})
    t.ok(not text:isTyping())
    say("[noskip]ABCD")
    t.eq(after(t, 1), "AB")
    say("ABCDEF")
    text.skip_speed = true
    t.eq(after(t, 2), "ABCDE")
    t.release("cancel")
  end),

  case("pages, their callbacks, and the caller's list", function(t)
    local pages, done, seen = {"a", "b", "c"}, 0, {}
    say(pages, nil, function() done = done + 1 end, function(page) table.insert(seen, page) end)
    for _, want in ipairs({"a", "b", "c"}) do
      t.eq(after(t, 3), want)
      t.press("confirm")
      after(t, 1)
      t.release("confirm")
    end
    t.eq({done, seen, #pages, text:isDone()}, {1, {1, 2, 3}, 3, true})
  end),

  case("holding menu rushes through the pages", function(t)
    local done
    say({"one page", "another page", "the last page"}, nil, function() done = true end)
    t.press("menu")
    after(t, 8)
    t.release("menu")
    t.ok(done)
  end),

  case("next goes on by itself, only at the very end", function(t)
    say({"Yes![next]", "No"})
    t.eq(after(t, 5), "No")
    say({"Yes![next] more", "No"})
    t.eq(after(t, 30), "Yes! more")
    say({"Yes", "No"})
    text.auto_advance = true
    t.eq(after(t, 4), "No")
  end),

  case("functions get the text and their arguments, and may set another text", function(t)
    local got
    say("a[func:1,x,y]b[func:named]c[func:absent]", function(text)
      text:addFunction(nil, function(...) got = {...} end)
      text:addFunction("named", function(text) text:setText("other") end)
    end)
    t.eq(after(t, 1), "ab")
    t.ok(got[1] == text and got[2] == "x" and got[3] == "y")
    t.eq(after(t, 1), "o")
    t.eq(after(t, 1), "ot")
  end),

  case("a function that fails isn't called again, and the text goes on", function(t)
    say("a[func:broken]bc", function(text) text:addFunction("broken", function() error("broken") end) end)
    t.fails(function() after(t, 1) end, "broken")
    t.eq(after(t, 2), "abc")
  end),

  case("voices", function(t)
    say("[voice:clerk]ab c,[voice:none]de[voice:reset]f")
    after(t, 10)
    t.eq(voices, {"clerk", "clerk", "default"})
  end),

  case("a face talks while letters come", function(t)
    say("[wait:3]ab[talk:false]cdefgh")
    local face = Sprite("player/heart_menu")
    local log = {}
    face.canTalk = function() return true, 0.1 end
    face.actor = {
      onTalkStart = function() table.insert(log, "start") end,
      onTalkEnd = function() table.insert(log, "end") end,
    }
    text.talk_sprite = face
    after(t, 1)
    t.ok(face.playing)
    after(t, 8)
    t.ok(not face.playing and text:isTyping())
    t.eq(log, {"start", "end"})
  end),
}
