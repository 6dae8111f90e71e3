local common = dofile("tests/helpers/common.lua")

-- Whatever the cases put into the store goes when it comes back to the engine's own.
local function withAssets(run)
  return function(t)
    run(t)
    Assets.restoreData()
  end
end

local function load(t, ...)
  Assets.clear()
  common.load(t, ...)
end

return {
  {name = "a request may name folders, files, and how their names begin", run = withAssets(function(t)
    local function found(dir, kind, paths)
      load(t, dir, kind, paths)
      return Utils.getKeys(Assets.data.texture)
    end
    local first = "tests/mods/small/libraries/first"
    for _, case in ipairs({
      {{first, "all", ""}, {"flag", "walk_1", "walk_2"}},
      {{first, "sprites", "walk*"}, {"walk_1", "walk_2"}},
      {{first, "sprites", {"walk_2.png", "flag.png", "gone.png", "walk_2.png"}}, {"flag", "walk_2"}},
      {{first, "sounds", ""}, {}},
      {{"", "sprites", "player/heart_m*"}, {"player/heart_menu", "player/heart_menu_outline", "player/heart_menu_small"}},
    }) do
      local ids = found(table.unpack(case[1]))
      table.sort(ids)
      t.eq(ids, case[2])
    end
    load(t, first, "nonsense", "")
    t.ok(Utils.containsValue(t.log(), "[WARNING] Loading nonsense stopped: there is no such kind of assets"))
  end)},

  {name = "sprites, and the animations that their names make", run = withAssets(function(t)
    local picture = Assets.getTextureData("player/heart")
    local function load(count)
      local sprites, frames = {x = picture}, {}
      for i = 1, count do
        frames[i] = "x_" .. i
        sprites[frames[i]] = picture
      end
      Assets.loadData({texture_data = sprites, frame_ids = {x = frames}})
    end
    load(3)
    t.eq(Assets.getFramesOrTexture("x"), {Assets.getTexture("x")}, "a single sprite wins over an animation of its name")
    t.eq(Assets.getFrames("x")[3], Assets.getTexture("x_3"))
    t.eq({Assets.getFramesFor("x_2")}, {"x", 2})
    t.eq(select("#", Assets.getFramesFor("x")), 2)
    t.eq({Assets.getTextureID(Assets.getTexture("x_2")), Assets.getTextureID("any text")}, {"x_2", "any text"})
    load(2)
    t.eq({#Assets.getFrames("x"), #Assets.getFrameIds("x")}, {2, 2}, "a mod's animation takes the whole place")
    t.eq({Assets.getTexture("nowhere"), Assets.getTexture(nil), Assets.getFramesOrTexture("nowhere")}, {})
    t.ok(Assets.getQuad(1, 2, 3, 4, 5, 6) == Assets.getQuad(1, 2, 3, 4, 5, 6))
    t.ok(Assets.getQuad(1, 2, 3, 4, 5, 6) ~= Assets.getQuad(1, 2, 3, 4, 5, 7))
    Assets.restoreData()
    t.eq({Assets.getTexture("x"), Assets.getFrames("x")}, {})
  end)},

  {name = "fonts come in the size that is asked for, or scale", run = withAssets(function(t)
    local file, picture = Assets.data.font_data.main, Assets.getTextureData("player/heart")
    Assets.loadData({
      font_data = {plainest = file, fixed = file},
      font_image_data = {image = picture},
      font_settings = {fixed = {autoScale = true, defaultSize = 16}, image = {glyphs = ""}},
    })
    t.ok(Assets.getFont("plainest") == Assets.getFont("plainest", 12) and Assets.getFont("plainest") ~= Assets.getFont("plainest", 20))
    t.eq(Assets.getFontScale("plainest", 20), 1)
    t.ok(Assets.getFont("fixed", 48) == Assets.getFont("fixed"))
    t.eq(Assets.getFontScale("fixed", 48), 3)
    t.eq(Assets.getFontScale("image", 2), 2, "a picture has one size")
    t.eq({Assets.getFont("nowhere"), next(Assets.getFontData("nowhere"))}, {})

    Assets.loadData({font_settings = {fixed = {hinting = "none", fallbacks = {{font = "image"}}}}})
    t.eq({Assets.getFontData("fixed").defaultSize, Assets.getFontData("fixed").hinting}, {16, "none"}, "settings are joined")
    Assets.loadData({font_data = {fixed = file}})
    t.fails(function() Assets.getFont("fixed") end, "Attempt to use image or BMFont fallback on TTF font: fixed")
    t.fails(function()
      Assets.loadData({font_image_data = {image = picture}, font_settings = {image = {fallbacks = {{font = "main"}}}}})
    end, "Attempt to use TTF or BMFont fallback on image font: image")
  end)},

  {name = "sounds play in as many instances as they are loud", run = withAssets(function(t)
    local id = "impact"
    local function volumes()
      local list = {}
      for i, sound in ipairs(Assets.sound_instances[id] or {}) do list[i] = sound:getVolume() end
      return list
    end
    for _, case in ipairs({{2.5, {1, 1, 0.5}}, {3, {1, 1, 1}}, {0, {0}}, {0.25, {0.25}}, {nil, {1}}}) do
      local last = Assets.playSound(id, case[1], 1.5)
      t.eq(volumes(), case[2], tostring(case[1]))
      t.eq({last:getVolume(), last:getPitch(), last:isPlaying()}, {case[2][#case[2]], 1.5, true})
      Assets.stopSound(id, true)
      t.eq(volumes(), {})
    end
    Assets.sound_instances[id] = {"no sound"}
    t.fails(function() Assets.stopSound(id) end)
    Assets.sound_instances[id] = nil
    local sound = Assets.playSound(id)
    sound:setLooping(true)
    Assets.stopSound(id)
    t.eq({volumes(), sound:isPlaying(), sound:isLooping()}, {{0}, true, false}, "it plays on to its end, unheard")
    while sound:isPlaying() do t.ticks(1) end
    t.ticks(1)
    t.eq(volumes(), {})
    t.eq({Assets.playSound("nowhere"), Assets.startSound("nowhere")}, {})
    t.ok(Assets.startSound(id) == Assets.getSound(id) and Assets.newSound(id) ~= Assets.getSound(id))
    t.fails(function() Assets.newVideo("nowhere") end, "No video found: nowhere")
  end)},
}
