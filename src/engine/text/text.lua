-- What mods add to a text, and the pictures in it.
Text.COMMANDS = {"color", "font", "style", "shake", "wave", "image", "bind", "button", "offset", "indent", "spacing"}
Text.COLORS = {
  red = {1, 0, 0, 1}, blue = {0, 0, 1, 1}, yellow = {1, 1, 0, 1}, green = {0, 1, 0, 1}, white = {1, 1, 1, 1},
  black = {0, 0, 0, 1}, purple = {0.5, 0, 0.5, 1}, maroon = {0.5, 0, 0, 1}, pink = {1, 0.5, 1}, lime = {0.5, 1, 0.5},
}

function Text:isModifier(command)
  return Utils.containsValue(Text.COMMANDS, command) or self.custom_commands[command] ~= nil
end

-- func(text, node, dry) runs where the command stands in the text; with the option `dry` also while it is measured.
-- A command must be registered before the text that uses it is set.
function Text:registerCommand(command, func, options)
  self.custom_commands[command] = func
  self.custom_command_dry[command] = options and options.dry or false
end

function Text:processCustomCommand(node, dry)
  if not dry or self.custom_command_dry[node.command] then
    return self.custom_commands[node.command](self, node, dry)
  end
end

function Text:isTrue(text)
  text = text:lower()
  return text == "true" or text == "1" or text == "yes" or text == "on"
end

function Text:addInlineSprite(pictures, x, y, scale_x, scale_y, frame_time)
  local sprite = Sprite(pictures, x, y)
  sprite:setOrigin(0, 0.5)
  sprite:setScale(scale_x, scale_y)
  sprite.layer = self.layer + 1
  if frame_time then sprite:play(frame_time, true) end
  self:addChild(sprite)
  table.insert(self.sprites, sprite)
end
