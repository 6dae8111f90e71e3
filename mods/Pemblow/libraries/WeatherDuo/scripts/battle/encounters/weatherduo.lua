local WeatherDuo, super = Class(Encounter)

function WeatherDuo:init()
  super.init(self)
  self.text = "* "
  self:addEnemy("sunny")
  self:addEnemy("nimbra")
end

return WeatherDuo
