local lib = {}
function lib:greet() return "hello from " .. self.info.id end
lib.second_was_there = Mod.libs.second ~= nil
lib.own_script = libRequire("first", "tools.double", 4)
return lib
