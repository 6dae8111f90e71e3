-- Actors and their sprites, with the pictures of the first party member.
local log

-- An actor whose hooks note their names and, where `log.cancel` names one, answer true.
local function actor(fields)
  local Hero, super = Class(Actor, "hero")
  function Hero:init()
    super.init(self)
    self.width, self.height, self.path, self.default = 19, 38, "party/tolan/dark", "walk"
    self.animations = {
      idle = {"battle/act", 0.1, true},
      hurt = {"pose", 0, temp = true, duration = 0.2},
      fall = {"fall", 0.1, next = "sit"},
    }
    for name, value in pairs(fields or {}) do self[name] = value end
  end
  for _, name in ipairs({"onSpriteInit", "preSet", "onSet", "preSetSprite", "onSetSprite", "preSetAnimation",
    "onSetAnimation", "preResetSprite", "onResetSprite", "preSpriteUpdate", "onSpriteUpdate"}) do
    Hero[name] = function(_, sprite)
      assert(sprite:includes(ActorSprite))
      table.insert(log, name)
      return log.cancel == name
    end
  end
  Registry.registerActor("hero", Hero)
  return Registry.createActor("hero")
end

local function start(fields)
  log = {}
  local sprite = actor(fields):createSprite()
  log = {}
  return sprite
end

local function took()
  local text = table.concat(log, " ")
  log = {}
  return text
end

local function run(sprite, ticks)
  for _ = 1, ticks do sprite:update() end
end

return {
  {name = "a fresh actor", run = function(t)
    local Blank = Class(Actor, "blank")
    local blank = Blank()
    t.eq({blank:getDefault(), blank:getName(), blank:getTalkSpeed("any")}, {"", "blank", 0.25})
    t.eq({blank:getHitbox()}, {0, 0, 0, 0})
    t.eq({blank:getSoulOffset()}, {10, 24})
    t.eq({blank:getColor()}, {1, 0, 0, 1})
    blank.width, blank.height, blank.hitbox = 20, 30, {2, 3}
    t.eq({blank:getHitbox()}, {2, 3, 20, 30})
    blank.default, blank.default_sprite = "a", "b"
    t.eq(blank:getDefault(), "b")
    blank.default_anim = "c"
    t.eq(blank:getDefault(), "c")
    blank.flip_sprites = {walk = "left"}
    t.eq(blank:getFlipDirection("walk"), "left")
    blank.flip = "right"
    t.eq(blank:getFlipDirection("walk"), "right")
    t.eq(blank:getMirrorSprite("walk/up"), "walk/down")
  end},

  {name = "the names of a picture, the most exact one first", run = function(t)
    log = {}
    local hero = actor()
    t.eq(hero:parseSpriteOptions("party/tolan/dark/walk/down_1"), {"walk/down_1", "walk/down", "walk"})
    t.eq(hero:parseSpriteOptions("party/tolan/dark/walk/down_1", true), {"walk/down_1"})
    t.eq(hero:parseSpriteOptions("party/tolan/dark/hug_left"), {"hug_left", "hug"})
    t.eq(hero:parseSpriteOptions("party/marvi/head"), {""})
    hero.path = ""
    t.eq(hero:parseSpriteOptions("party/tolan/dark/walk/down_1"), {"party/tolan/dark/walk/down_1"})
  end},

  {name = "the hooks run around each change, and may take it over", run = function(t)
    log = {}
    local sprite = actor():createSprite()
    t.eq(took(), "preSetSprite onSetSprite onSpriteInit preResetSprite preSet preSetSprite onSetSprite onSet onResetSprite")
    sprite:set("idle")
    t.eq(took(), "preSet preSetAnimation preSetSprite onSetSprite onSetAnimation onSet")
    sprite:set("sit", nil, true)
    t.eq(took(), "preSetSprite onSetSprite onSet")
    sprite:setAnimation("idle", nil, true)
    t.eq(took(), "preSetSprite onSetSprite")
    log.cancel = "preSetAnimation"
    local calls = 0
    t.eq({sprite:setAnimation("hurt", function() calls = calls + 1 end)}, {})
    t.eq({sprite.anim, calls, took()}, {"idle", 0, "preSetAnimation"})
    log.cancel = "preSpriteUpdate"
    local frame = sprite.frame
    run(sprite, 9)
    t.eq(sprite.frame, frame)
    t.eq({sprite:setAnimation("gone", function() calls = calls + 1 end)}, {false})
    t.eq({sprite.anim, calls, sprite.playing}, {"gone", 1, true})
    t.fails(function() sprite:setSprite(5) end, "Texture must be a string")
  end},

  {name = "a temporary animation gives way to what was there before", run = function(t)
    local sprite = start()
    sprite:set("sit")
    sprite:set("hurt")
    t.eq(sprite.texture_path, "party/tolan/dark/pose")
    run(sprite, 3)
    sprite:set("hurt")  -- one more blow
    run(sprite, 5)
    t.eq(sprite.texture_path, "party/tolan/dark/pose")
    run(sprite, 3)
    t.eq({sprite.texture_path, sprite.anim}, {"party/tolan/dark/sit"})
    sprite:set("idle")
    local calls = 0
    sprite:set("hurt", function() calls = calls + 1 end)
    run(sprite, 8)
    t.eq({sprite.anim, calls, sprite.playing}, {"idle", 1, true})
    sprite:set("fall")
    run(sprite, 10)
    t.eq(sprite.sprite, "sit", "the next one")
    t.eq(sprite.actor.animations.hurt.callback, nil, "the actor's own record stays as it is")
  end},

  {name = "a directional sprite follows its facing and its owner's steps", run = function(t)
    local sprite, steps = start(), {}
    t.eq({sprite.directional, sprite.dir_sep, sprite.texture_path}, {true, "/", "party/tolan/dark/walk/down_1"})
    sprite.facing = "left"
    t.eq(sprite.texture_path, "party/tolan/dark/walk/down_1")
    sprite:update()
    t.eq(sprite.texture_path, "party/tolan/dark/walk/left_1")
    sprite:setFacing("up")
    t.eq(sprite.texture_path, "party/tolan/dark/walk/up_1")
    t.ok(sprite:isSprite("walk") and sprite:isSprite("walk/up") and not sprite:isSprite("walk/down"))

    sprite.on_footstep = function(_, step) table.insert(steps, step) end
    sprite.walking, sprite.walk_speed = true, 30
    local frames = {}
    for _ = 1, 5 do
      sprite:update()
      table.insert(frames, sprite.frame)
    end
    t.eq({frames, steps}, {{2, 3, 4, 1, 2}, {1, 2, 1}})
    sprite.walking, sprite.walk_speed = false, 10
    sprite.walk_frame = 6.5
    run(sprite, 1)
    t.eq(sprite.frame, 2, "the step is finished")
    run(sprite, 2)
    t.eq(sprite.frame, 1)
    sprite:setWalkSprite("ball")
    sprite.walking, sprite.walk_speed = true, 0
    run(sprite, 31)
    t.eq({sprite.frame, sprite.walk_override}, {2, true}, "one frame a second")
  end},

  {name = "offsets, mirroring and talking go by the names of the picture", run = function(t)
    local sprite = start({offsets = {walk = {3, 4}, ["walk/up"] = {5, 6}}, talk_sprites = {walk = 0.1},
      flip_sprites = {sit = "right"}})
    t.eq({sprite:getOffset(), {sprite:canTalk()}}, {{3, 4}, {true, 0.1}})
    sprite:setFacing("up")
    t.eq(sprite:getOffset(), {5, 6})
    t.eq({sprite:localToScreenPos(0, 0)}, {5, 6})
    t.eq(sprite:getValueForSprite({walk = 1, ["walk/up"] = 2}), 2)
    sprite:setCustomSprite("party/marvi/head", 7, 8)
    t.eq({sprite:getOffset(), sprite.sprite_options, {sprite:canTalk()}}, {{7, 8}, {""}, {false, 0.25}})
    sprite:set("sit")
    t.eq(sprite:getOffset(), {0, 0})
    for _, case in ipairs({{"right", true}, {"up", true}, {"left", false}, {"down", false}, {"right", true}}) do
      sprite.facing = case[1]
      sprite:update()
      t.eq(sprite.flip_x, case[2], case[1])
    end
    sprite:set("pose")
    sprite:update()
    t.eq(sprite.flip_x, false)
  end},

  {name = "another actor takes the sprite over", run = function(t)
    local sprite = start()
    local child = sprite:addChild(Object())
    sprite:setActor("hero")
    t.eq({took(), #sprite.children}, {"", 1}, "the same one changes nothing")
    local Other, super = Class(Actor, "other")
    function Other:init()
      super.init(self)
      self.path, self.width, self.height, self.default = "party/marvi", 10, 20, "head"
    end
    Registry.registerActor("other", Other)
    sprite:setActor("other")
    sprite:updateChildList()
    t.eq({sprite.texture_path, sprite.width, #sprite.children, child.parent}, {"party/marvi/head", 10, 0})
    t.fails(function() ActorSprite("gone") end, 'Attempt to create non existent actor "gone"')
  end},
}
