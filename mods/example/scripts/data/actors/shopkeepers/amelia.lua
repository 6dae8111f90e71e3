-- The mouse who keeps the shop. For each of her moods she has a second picture, in which she talks.
local Amelia, super = Class(Actor, "shopkeepers/amelia")

local TALKING = {idle = "talk", left = "left_talk", explaining = "explaining_talk", happy = "happy_talk"}

-- An animation may be a function that picks the frames itself.
local function blink(sprite, wait)
  while true do
    sprite:setFrame(1)
    wait(2)
    for _, frame in ipairs({2, 3, 2}) do
      sprite:setFrame(frame)
      wait(3 / 30)
    end
  end
end

function Amelia:init()
  super.init(self)

  self.name = "Amelia"
  self.width, self.height = 96, 114

  self.path = "shopkeepers/amelia"
  self.default = "idle"

  self.animations = {
    ["idle"] = {"idle", blink},
  }

  -- These play while her text is being typed, at so many seconds a frame.
  self.talk_sprites = {talk = 0.125, left_talk = 0.125, explaining_talk = 0.125, happy_talk = 0.125}

  -- With her arm out, the picture is wider on the left.
  self.offsets = {
    ["explaining"] = {-26, 0},
    ["explaining_talk"] = {-26, 0},
  }
end

-- `sprite.sprite` is the name of what she shows.
function Amelia:onTalkStart(text, sprite)
  if TALKING[sprite.sprite] then sprite:setSprite(TALKING[sprite.sprite]) end
end

-- `set` takes an animation, such as "idle", as well as a picture.
function Amelia:onTalkEnd(text, sprite)
  local mood = Utils.getKey(TALKING, sprite.sprite)
  if mood then sprite:set(mood) end
end

return Amelia
