-- An actor: how somebody looks. Copy this into your mod's scripts/data/actors, and give it an id of its own.
local TestActor, super = Class(Actor, "test_actor")

function TestActor:init()
  super.init(self)

  self.name = "Test Actor"

  -- In the pixels of its pictures, which the game draws twice as large.
  self.width, self.height = 16, 16
  -- What bumps into things in a room, usually the feet: x, y, width, height.
  self.hitbox = {0, 0, 16, 16}
  -- Red, green and blue from 0 to 1, for places where only outlines are seen.
  self.color = {1, 0, 0}
  -- "left" or "right": its pictures are mirrored while it faces that way.
  self.flip = nil

  -- Its folder in assets/sprites, and the picture or animation that it shows at first.
  -- With pictures walk/left_1, walk/right_1, walk/up_1 and walk/down_1, "walk" follows its facing.
  self.path = "party/tolan/dark"
  self.default = "walk"

  -- A sound in assets/sounds/voice, played as its texts are typed.
  self.voice = nil
  -- The folder of its faces in assets/sprites, and {x, y} to move them in the text box.
  self.portrait_path = nil
  self.portrait_offset = nil

  -- true: as a follower it shows "walk_blush" when the leader stays close.
  self.can_blush = false

  -- Pictures that play while it speaks, with the seconds for each frame: {sit = 0.2}
  self.talk_sprites = {}
  -- Pictures, seconds for each, and whether it loops: {wave = {"wave", 0.1, false, next = "walk"}}
  self.animations = {}
  -- Moves a picture that doesn't stand where the others do: {wave = {-2, 0}}
  self.offsets = {}
end

-- Hooks go here, such as onSetAnimation(sprite, animation) or onTalkStart(text, sprite).

return TestActor
