local Sway = Class()

function Sway:onRemvoe() return self.swaying end

return Sway
