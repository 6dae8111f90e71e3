-- The state "Testing" (--test): one sentence printed as it is and once as a Text, to compare how they look.
local Testing = {}
Vantora.States.Testing = Testing

local sentence = "The quick brown fox jumps over the lazy dog."

function Testing:enter()
  self.stage = Stage()
  self.font = Assets.getFont("main")
  self.state = "MAIN"
  self.text = self.stage:addChild(Text(sentence, 0, 272, SCREEN_WIDTH, SCREEN_HEIGHT, {align = "center"}))
end

function Testing:update() self.stage:update() end

function Testing:draw()
  Draw.setColor(1, 1, 1)
  if self.state == "MAIN" then
    Graphics.setFont(self.font)
    Graphics.printf("~ テスティング ~", 0, 16, SCREEN_WIDTH, "center")
    Graphics.printf(sentence, 0, 240, SCREEN_WIDTH, "center")
  end
  Draw.setColor(1, 1, 1)
  local picture = Assets.getTexture("vantora/tollick/wave_9")
  Draw.draw(picture, SCREEN_WIDTH / 2, SCREEN_HEIGHT, 0, 2, 2, picture:getWidth() / 2, picture:getHeight())
  self.stage:draw()
end
