-- A video of a mod, from its file to the screen: a red bar crosses a blue picture in two seconds, with a tone.
local common = dofile("tests/helpers/common.lua")

-- The middle of the red bar on the screen, as a share of the video's width.
local function bar(stage)
  local canvas = Draw.pushCanvas()
  Graphics.clear(0, 0, 0, 1)
  stage:draw()
  Draw.popCanvas()
  local data, sum, count = canvas:getData(), 0, 0
  for x = 100, 227 do
    local r, g, b = data:getPixel(x, 100)
    if r > 0.5 and b < 0.5 then sum, count = sum + x + 0.5, count + 1 end
  end
  return (sum / count - 100) / 128
end

return {
  {name = "a video plays, stops at its end, loops and pauses with its object", run = function(t)
    common.load(t, "tests/mods/film", "videos", "")
    t.fails(function() Video("film") end, "No video found: film")
    for _, with_sound in ipairs({false, true}) do
      local stage = Stage(0, 0, 640, 480)
      local video = Video("bar", with_sound, 100, 50, 128, 96)
      t.eq({video.video_width, video.video_height, video.video:getSound() ~= nil}, {64, 48, with_sound})
      video:play()
      t.ok(not video:isPlaying(), "not on a stage yet")
      stage:addChild(video)
      local function ticks(count) for _ = 1, count do stage:update() t.ticks(1) end end
      ticks(30)
      t.near(video:tell(), 1, 0.08)
      t.near(bar(stage), 0.5, 0.05)
      ticks(15)
      t.near(bar(stage), 0.75, 0.05)
      video:pause()
      ticks(10)
      t.near(bar(stage), 0.75, 0.05)
      video:play()
      ticks(30)
      t.ok(not video:isPlaying(), "it has ended")
      t.near(bar(stage), 0.97, 0.05)
      video:setLooping(true)
      video:rewind() video:play()
      ticks(75)
      t.ok(video:isPlaying())
      t.near(video:tell(), 0.5, 0.15)
      video:remove()
      stage:update()
      t.ok(not video:isPlaying())
    end
  end},
}
