local apple, super = Class("apple", true)
function apple:taste() return "very " .. super.taste(self) end
return apple
