local apple = Class()
function apple:taste() return "sweet" end
return apple
