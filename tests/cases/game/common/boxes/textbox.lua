-- The dialogue box: whose face, voice and font it has, and where everything stands.
local common = dofile("tests/helpers/common.lua")

local stage

local function speaker()
  local actor = Actor()
  actor.voice, actor.font, actor.portrait_path = "clerk", "plain", "face/marvi_bangs"
  actor.portrait_offset, actor.miniface_offset = {3, 3}, {-2, 5}
  return actor
end

local function case(name, run)
  return {name = name, run = function(t)
    stage = Stage()
    run(t)
  end}
end

local function add(...) return stage:addChild(Textbox(56, 344, 529, 103, ...)) end

return {
  case("a portrait takes its room from the text, also while that is measured", function(t)
    local box = add()
    t.eq({box.text.x, box.text.width, box.face.x}, {2, 543, 18})
    box:setText("[face:marvi_bangs/happy]" .. ("word "):rep(12))
    t.eq({box.text.x, box.text.width}, {118, 427})
    t.ok(box.text.text_width <= 427, "no letter leaves the box")
    box:setText("[face]a")
    t.eq({box.text.x, box.text.width}, {2, 543})
    box:setAlign("right")
    t.eq(box.text.x, -12)
    t.eq(add(nil, nil, true).text.width, 529)
  end),

  case("faces stand where the actor has them, or exactly where they are asked for", function(t)
    local box = add()
    box:setActor(speaker())
    box:setText("[face:happy,10,5]a")
    t.eq({box.face.x, box.face.y, box.face.texture_path}, {18 + 13, 6 + 8, "face/marvi_bangs/happy"})
    box:setText("[facec:marvi_bangs/sad,10,5]a")
    t.eq({box.face.x, box.face.y, box.face.texture_path}, {28, 11, "face/marvi_bangs/sad"})
  end),

  case("every page gets the speaker's font and voice, and the caller's list stays", function(t)
    local box, pages = add(), {"one", "two"}
    box:setActor(speaker())
    box:setText(pages)
    t.eq(box:getText(), "[font:plain][voice:clerk]one")
    t.eq(box.text.text_table[2], "[font:plain][voice:clerk]two")
    t.eq(pages, {"one", "two"})
    box:setActor()
    box:setFont("small", 9)
    box:setText("x")
    t.eq({box:getText(), box.text.state.font, box.text.state.font_size}, {"x", "small", 9})
  end),

  case("a small face stands in its page, and the text beside it", function(t)
    local box = add()
    box:setActor(speaker())
    box.miniface_path = "face/marvi_bangs"
    box:setText({"[miniface:happy,10,20]ab\ncd", "next"})
    common.pass(t, stage, 2)
    local face = box.minifaces[1]
    t.eq({face.x, face.y, face.playing}, {8, 25, true})
    local beside = face.width * 2 + 15
    t.eq(box.text.nodes_to_draw[1][2].current_x, beside)
    common.pass(t, stage, 5)
    t.eq(common.written(box.text), "abcd")
    t.eq(box.text.nodes_to_draw[3][2].current_x, beside)
    t.ok(not face.playing)
    box:advance()
    t.eq(face.parent, nil, "it goes with its page")

    box.miniface_path = "face/marvi_bangs"
    box:setText("[instant][miniface:happy]* " .. ("word "):rep(12) .. "\n* word")
    for _, letter in ipairs(box.text.nodes_to_draw) do
      local x = letter[2].current_x
      t.ok(x >= beside and x < box.text.width, "all lines lie between the face and the edge")
    end
  end),

  case("reactions pop up by number, by name or as they are written", function(t)
    local box = add()
    box:addReaction("1", "first", "right", "top")
    box:addReaction("named", "second", "mid", 5)
    box:setText("[react:1][react:named][react:third\\, really,nowhere,bottom][react:absent]a")
    common.pass(t, stage, 6)
    local places = {}
    for i, reaction in ipairs(box.reaction_instances) do
      places[i] = {reaction.text.text, reaction.x, reaction.y, reaction.alpha, reaction.text.x}
    end
    t.eq(places, {{"first", 362, -14, 1, 70}, {"second", 222, 5, 1, 70}, {"third, really", 0, 64, 1, 70}})
    t.ok(table.concat(t.log(), "\n"):find('no reaction "absent"', 1, true))
    box:setText("[react:1]a")
    t.eq(#box.reaction_instances, 1)
    t.eq(add(nil, nil, true).REACTION_X_BATTLE.right, 420)
  end),

  case("the frame has the look of its world, of the mod, or of its own", function(t)
    t.eq(UIBox().skin, "dark")
    Game.light = true
    t.eq({UIBox().skin, add().face.x}, {"light", 13})
    function Mod:getUISkin() return "dark" end
    t.eq({UIBox().skin, UIBox(0, 0, 10, 10, "light").skin}, {"dark", "light"})
    t.fails(function() UIBox(0, 0, 10, 10, "drak") end, 'The box skin "drak" has no picture sprites/ui/box/drak/left.png')
    Mod.getUISkin = nil
    local box = UIBox(0, 0, 40, 30)
    local w, h = box:getBorder()
    t.eq({w, h}, {box.left[1]:getWidth() * 2, box.top[1]:getHeight() * 2})
    t.eq(box:getDebugRectangle(), {-w, -h, 40 + 2 * w, 30 + 2 * h})
    stage:addChild(box)
    for _ = 1, 70 do stage:fullDraw() end
    t.ok(box.corner_frame >= 1 and box.corner_frame < #box.corner + 1)
  end),
}
