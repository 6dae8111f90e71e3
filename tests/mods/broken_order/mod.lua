function Mod:postinit() end
