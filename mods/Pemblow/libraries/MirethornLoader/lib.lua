local Library = {}

function Library:init()
  local system = System.getName()
  if system == "Windows" or system == "OS X" then MirethornLoader.init() end
end

return Library
