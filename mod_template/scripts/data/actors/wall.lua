-- An actor that moves its mouth while it speaks.
local Wall, super = Class(Actor, "wall")

function Wall:init()
  super.init(self)

  self.name = "Wall"
  self.width, self.height = 60, 70
  self.hitbox = {0, 50, 60, 20}
  self.color = {1, 0, 0}

  self.path = "npcs/wall"
  self.default = ""

  -- These pictures play while its text is being typed, at so many seconds each: wall_1.png and wall_2.png.
  self.talk_sprites = {[""] = 0.2}

  -- To give it a voice and a face, set these: a sound in assets/sounds/voice, and a folder in assets/sprites.
  self.voice = nil
  self.portrait_path = nil
end

return Wall
