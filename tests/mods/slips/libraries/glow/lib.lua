local Glow = {size = 2}

function Glow:init() self.size = Glow.size + 1 end
