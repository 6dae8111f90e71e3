-- The typewriter's own commands, and the face that talks meanwhile.
local super = DialogueText.__super

DialogueText.COMMANDS = {"voice", "noskip", "speed", "instant", "stopinstant", "wait", "func", "talk", "sound", "next"}

local letter = {type = "character", character = "a"}
local actions = {}

function actions.voice(text, voice)
  if voice == "reset" then voice = "default" elseif voice == "none" then voice = nil end
  text.state.typing_sound = voice
end
function actions.noskip(text, flag) text.state.noskip = flag == nil or text:isTrue(flag) end
function actions.speed(text, speed) text.state.speed = tonumber(speed) or text.state.speed end
function actions.instant(text) text.state.skipping = true end
function actions.stopinstant(text) text.state.skipping = false end
function actions.talk(text, flag) text.state.talk_anim = flag == nil or text:isTrue(flag) end

-- Frames of 1/30 s, or seconds: "30" and "1s".
function actions.wait(text, time)
  local seconds = time and time:match("^(.*)s$")
  text.state.waiting = math.max(tonumber(seconds) or (tonumber(time) or 0) / 30, 0)
end

-- What runs only when the text is typed, not while it is measured.
local effects = {}

function effects.func(text, id, ...)
  local func = text.functions[tonumber(id) or id]
  if func then func(text, ...) end
end
function effects.sound(text, sound, volume, pitch) Assets.playSound(sound, tonumber(volume), tonumber(pitch)) end
function effects.next(text) text.should_advance = true end
function effects.image(text) text:playTextSound(letter) end
effects.button = effects.image

local takes_time = {wait = true, image = true, button = true}

function DialogueText:processModifier(node, dry)
  super.processModifier(self, node, dry)
  local action = actions[node.command] or not dry and effects[node.command]
  if takes_time[node.command] then self.state.typed_characters = self.state.typed_characters + 1 end
  if action then action(self, table.unpack(node.arguments)) end
end

function DialogueText:isModifier(command)
  return Utils.containsValue(DialogueText.COMMANDS, command) or super.isModifier(self, command)
end

-- The command takes the time of a letter, unless the option `instant` is false.
function DialogueText:registerCommand(command, func, options)
  super.registerCommand(self, command, func, options)
  self.custom_command_wait[command] = not options or options.instant ~= false
end

function DialogueText:processCustomCommand(node, dry)
  local state = self.state
  local result = super.processCustomCommand(self, node, dry)
  if self.custom_command_wait[node.command] then state.typed_characters = state.typed_characters + 1 end
  return result
end

function DialogueText:isNodeInstant(node)
  return node.type ~= "character" and not takes_time[node.command] and not self.custom_command_wait[node.command]
end

-- A function for the command "func"; without an id, the first one is number 1.
function DialogueText:addFunction(id, func)
  if id == nil then table.insert(self.functions, func) else self.functions[id] = func end
end

function DialogueText:getActor() return self.actor end

local function tell(actor, event, ...)
  if actor and actor[event] then actor[event](actor, ...) end
end

-- Moves the mouth while the text is typed.
function DialogueText:updateTalkSprite(typing)
  local sprite = self.talk_sprite
  if not sprite then return end
  local actor = sprite.canTalk and sprite.actor
  local stops = self.last_talking and not typing
  if typing and not self.last_talking then tell(actor, "onTalkStart", self, sprite) end
  local can_talk, speed = true, 0.25
  if actor then can_talk, speed = sprite:canTalk() end
  if can_talk and typing and not sprite.playing then sprite:play(speed, true) end
  if stops then
    if can_talk and sprite.playing then sprite:stop() end
    tell(actor, "onTalkEnd", self, sprite)
  end
end
