local Potion = Class()
function Potion:use() end
