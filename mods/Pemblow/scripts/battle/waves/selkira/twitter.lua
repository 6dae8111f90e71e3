-- Selkira sits beside the arena with her telephone, and posts across it.
local Posts, super = Class(Wave)

function Posts:init()
  super.init(self)
  self.time = 7.5
  self.layer = BATTLE_LAYERS.above_arena
  self:setArenaSize(256, 142)
  self:setArenaPosition(256, 172)
end

function Posts:onStart()
  local arena = Game.battle.arena
  self:spawnBullet("selkira/big", arena.right + 160, arena.y)
end

return Posts
