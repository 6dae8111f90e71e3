function Mod:init()
end

Mod:inti()
