-- For the property `script` of any object on a map.
return function()
  local pellam = Game.world:getCharacter("pellam")
  if pellam then pellam:explode() end
end
