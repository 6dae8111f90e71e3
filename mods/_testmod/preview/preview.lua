-- Bubbles that rise behind the main menu's list of mods.
local preview = {
  hide_background = false,
  fade = 1,  -- follows the list of mods: 0 while another one is selected
}

local INTERVAL = 0.25  -- seconds from one bubble to the next

function preview:init(mod, button)
  self.id = mod.id
  self.particles, self.particle_timer = {}, 0
  button:setColor(0.7, 1, 1)
  button:setFavoritedColor(1, 0.7, 1)
end

function preview:update()
  for _, bubble in ipairs(self.particles) do
    bubble.radius = bubble.radius - 4 * DT
    bubble.y = bubble.y - 2 * bubble.speed * DTMULT
  end
  Utils.filterInPlace(self.particles, function(bubble) return bubble.radius > 0 end)

  self.particle_timer = self.particle_timer + DT
  if self.particle_timer < INTERVAL then return end
  self.particle_timer = 0
  local radius = Utils.random(16, 64)
  table.insert(self.particles, {
    radius = radius, max_radius = radius,
    x = Utils.random(SCREEN_WIDTH), y = SCREEN_HEIGHT + radius,
    speed = Utils.random(0.5, 1),
  })
end

function preview:draw()
  self:update()  -- the menu only ever asks for pictures
  self.fade = MainMenu.mod_list and MainMenu.mod_list.fades[self.id] or self.fade
  if self.fade <= 0 then return end
  Graphics.setBlendMode("add")
  for _, bubble in ipairs(self.particles) do
    Draw.setColor(1, 1, 0.5, bubble.radius / bubble.max_radius * self.fade)
    Graphics.circle("fill", bubble.x, bubble.y, bubble.radius)
  end
  Graphics.setBlendMode("alpha")
end

function preview:drawOverlay() end

return preview
