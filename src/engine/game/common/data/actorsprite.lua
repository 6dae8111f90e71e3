-- How an actor's sprite changes what it shows. The actor's hooks run around each change.
local super = ActorSprite.__super

function ActorSprite:resetSprite(ignore_actor_callback)
  local actor = self.actor
  if not ignore_actor_callback and actor:preResetSprite(self) then return end
  if actor:getDefaultAnim() then self:setAnimation(actor:getDefaultAnim())
  elseif actor:getDefaultSprite() then self:setSprite(actor:getDefaultSprite())
  else self:set(actor:getDefault()) end
  actor:onResetSprite(self)
end

function ActorSprite:setActor(actor)
  if type(actor) == "string" then
    if actor == self.actor.id then return end
    actor = Registry.createActor(actor)
  elseif actor.id == self.actor.id then return end
  for _, child in ipairs(self.children) do self:removeChild(child) end
  self.actor, self.sprite_options = actor, {}
  self.width, self.height = actor:getSize()
  self.path = actor:getSpritePath()
  actor:onSpriteInit(self)
  self:resetSprite()
end

function ActorSprite:setCustomSprite(texture, x, y, keep_anim)
  self.path = ""
  self.force_offset = x and y and {x, y} or nil
  self:_setSprite(texture, keep_anim)
end

function ActorSprite:set(name, callback, ignore_actor_callback)
  if not ignore_actor_callback and self.actor:preSet(self, name, callback) then return end
  if self.actor:getAnimation(name) then self:setAnimation(name, callback)
  else
    self:setSprite(name)
    if callback then callback(self) end
  end
  self.actor:onSet(self, name, callback)
end

function ActorSprite:setSprite(texture, keep_anim, ignore_actor_callback)
  if not ignore_actor_callback and self.actor:preSetSprite(self, texture, keep_anim) then return end
  self.walk_override, self.force_offset = false, nil
  self.path = self.actor:getSpritePath()
  self:_setSprite(texture, keep_anim)
  self.actor:onSetSprite(self, texture, keep_anim)
end

function ActorSprite:_setSprite(texture, keep_anim)
  if texture == nil then
    self.texture, self.texture_path, self.sprite, self.full_sprite, self.directional = nil, nil, nil, nil, false
    self.anim, self.temp_anim, self.temp_sprite = nil, nil, nil
    return
  end
  if type(texture) ~= "string" then error("Texture must be a string", 3) end
  if not keep_anim then self.anim, self.temp_anim, self.temp_sprite = nil, nil, nil end
  self.sprite, self.full_sprite = texture, self:getPath(texture)
  local directional, separator = self:isDirectional(self.full_sprite)
  self.directional, self.dir_sep = directional or false, separator
  if directional then
    super.setSprite(self, self:getDirectionalPath(texture), keep_anim)
  else
    self.walk_frame = 1
    super.setSprite(self, texture, keep_anim)
  end
end

function ActorSprite:setWalkSprite(texture)
  self:setSprite(texture)
  self.walk_override = true
end

local function both(first, second)
  if not (first and second) then return first or second end
  return function(...)
    first(...)
    second(...)
  end
end

-- Answers whether there is such an animation; nothing if the actor took care of it.
function ActorSprite:setAnimation(anim, callback, ignore_actor_callback)
  if not ignore_actor_callback and self.actor:preSetAnimation(self, anim, callback) then return end
  -- What was there before a temporary animation is still what comes back after the next one.
  local last_anim = self.temp_anim or not self.temp_sprite and self.anim
  local last_sprite = self.temp_sprite or self.sprite
  self.anim = anim
  if type(anim) == "string" then anim = self.actor:getAnimation(anim) end
  if not anim then
    self.temp_anim, self.temp_sprite = nil, nil
    if callback then callback(self) end
    return false
  end

  if type(anim) == "string" then error('an animation must be a table or a routine, not "' .. anim .. '"', 2) end
  anim = type(anim) == "function" and {anim} or Utils.copy(anim)
  local temp_anim, temp_sprite
  if anim.temp and last_anim then
    temp_anim = last_anim
    anim.callback = function(sprite) sprite:setAnimation(last_anim) end
  elseif anim.temp and last_sprite then
    temp_sprite = last_sprite
    anim.callback = function(sprite) sprite:setSprite(last_sprite) end
  end
  self.temp_anim, self.temp_sprite = temp_anim, temp_sprite
  anim.callback = both(anim.callback, callback)
  super.setAnimation(self, anim)
  if not ignore_actor_callback then self.actor:onSetAnimation(self, anim, callback) end
  return true
end
