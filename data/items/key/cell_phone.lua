-- The phone of a new file. The game takes it away in the light world, where the menu has an entry for calls instead.
local CellPhone, super = Class(Item, "cell_phone")

function CellPhone:init()
  super.init(self)
  self.name = "手机"
  self.type = "key"

  self.description = "家里给的旧手机。\n电量永远只剩一格。"
  self.price = 0
  self.can_sell = false

  self.target = "none"
  self.usable_in = "world"
end

function CellPhone:onWorldUse()
  Game.world:startCutscene(function(cutscene)
    Assets.playSound("phone", 0.7)
    cutscene:text("* （你踮起脚，试着拨了个电话。）", nil, nil, {advance = false, wait = false})
    cutscene:wait(40 / 30)

    local music = Game.world.music
    local was_playing = music:isPlaying()
    if was_playing then music:pause() end
    Assets.playSound("smile")
    cutscene:wait(200 / 30)
    if was_playing then music:resume() end

    cutscene:text("* 只有沙沙的杂音，像谁在远处扫地。")
  end)
end

return CellPhone
