-- It forgets that the engine has made the table.
Mod = {}

function Mod:init() end
