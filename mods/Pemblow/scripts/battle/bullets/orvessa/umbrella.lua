-- An umbrella that falls no slower than the rain.
local Umbrella = Class("orvessa/droplet")

Umbrella.picture = "bullets/orvessa/umbrella"

return Umbrella
