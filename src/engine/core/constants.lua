-- The tables of constants. They are made anew whenever a mod is left.
BORDER_FADE_FROM = nil
LAST_BORDER = nil

-- Factors for single tracks, by id.
MUSIC_VOLUMES = {battle = 0.7}
MUSIC_PITCHES = {}

-- Higher layers are drawn over lower ones. Two names of one number: the top of one band, the bottom of the next.
BATTLE_LAYERS = {
  bottom = -1000,
  below_battlers = -200,
  battlers = -100,
  above_battlers = 0,
  below_ui = 0,
  ui = 100,
  damage_numbers = 150,
  above_ui = 200,
  below_arena = 200,
  arena = 300,
  above_arena = 400,
  below_soul = 400,
  soul = 500,
  above_soul = 600,
  below_bullets = 600,
  bullets = 700,
  above_bullets = 800,
  top = 1000,
}

WORLD_LAYERS = {
  bottom = -100,
  above_events = 100,
  below_soul = 100,
  soul = 200,
  above_soul = 300,
  below_bullets = 300,
  bullets = 400,
  above_bullets = 500,
  below_ui = 500,
  ui = 600,
  above_ui = 700,
  below_textbox = 700,
  textbox = 800,
  above_textbox = 900,
  top = 1000,
}

SHOP_LAYERS = {
  background = -100,
  below_shopkeeper = 100,
  shopkeeper = 200,
  above_shopkeeper = 300,
  below_boxes = 300,
  cover = 400,
  large_box = 450,
  left_box = 500,
  info_box = 550,
  right_box = 600,
  above_boxes = 700,
  below_dialogue = 700,
  dialogue = 800,
  above_dialogue = 900,
  top = 1000,
}

-- Colours of the interface. A mod may answer for each of them, at every reading.
local palette = {
  battle_mercy_bg = {1, 80 / 255, 32 / 255, 1},
  battle_mercy_text = {128 / 255, 0, 0, 1},
  battle_attack_lines = {0, 0, 0.5, 1},
  world_fill = {0, 0, 0, 1},
  world_border = {1, 1, 1, 1},
  world_text = {1, 1, 1, 1},
  world_text_selected = {1, 1, 0, 1},
  world_text_hover = {0, 1, 1, 1},
  world_text_rebind = {1, 0, 0, 1},
  world_text_shadow = {51 / 255, 32 / 255, 51 / 255, 1},
  world_text_unusable = {192 / 255, 192 / 255, 192 / 255, 1},
  world_gray = {128 / 255, 128 / 255, 128 / 255, 1},
  world_dark_gray = {0.25, 0.25, 0.25, 1},
  world_light_gray = {0.75, 0.75, 0.75, 1},
  world_header = {1, 1, 1, 1},
  world_header_selected = {1, 160 / 255, 64 / 255, 1},
  world_save_other = {68 / 255, 68 / 255, 68 / 255, 1},
  world_ability_icon = {1, 160 / 255, 64 / 255, 1},
  action_strip = {51 / 255, 32 / 255, 51 / 255, 1},
  action_fill = {0, 0, 0, 1},
  action_health_bg = {128 / 255, 0, 0, 1},
  action_health_text_down = {1, 0, 0, 1},
  action_health_text_low = {1, 1, 0, 1},
  action_health_text = {1, 1, 1, 1},
  action_health = {0, 1, 0, 1},
  tension_back = {128 / 255, 0, 0, 1},
  tension_decrease = {1, 0, 0, 1},
  tension_fill = {1, 160 / 255, 64 / 255, 1},
  tension_max = {1, 208 / 255, 32 / 255, 1},
  tension_maxtext = {1, 1, 0, 1},
  tension_desc = {1, 160 / 255, 64 / 255, 1},
}
PALETTE = setmetatable({}, {
  __index = function(_, name) return Vantora.callEvent(VANTORA_EVENT.getPaletteColor, name) or palette[name] end,
  __newindex = palette,
})

-- COLORS.red is a colour, COLORS.red(0.5) a new one with that alpha.
local color = {__call = function(self, alpha) return {self[1], self[2], self[3], alpha or 1} end}
COLORS = {
  aqua = setmetatable({0, 1, 1, 1}, color),
  black = setmetatable({0, 0, 0, 1}, color),
  blue = setmetatable({0, 0, 1, 1}, color),
  dkgray = setmetatable({0.25, 0.25, 0.25, 1}, color),
  fuchsia = setmetatable({1, 0, 1, 1}, color),
  gray = setmetatable({0.5, 0.5, 0.5, 1}, color),
  green = setmetatable({0, 0.5, 0, 1}, color),
  lime = setmetatable({0, 1, 0, 1}, color),
  ltgray = setmetatable({0.75, 0.75, 0.75, 1}, color),
  maroon = setmetatable({0.5, 0, 0, 1}, color),
  navy = setmetatable({0, 0, 0.5, 1}, color),
  olive = setmetatable({0.5, 0.5, 0, 1}, color),
  orange = setmetatable({1, 0.625, 0.25, 1}, color),
  purple = setmetatable({0.5, 0, 0.5, 1}, color),
  red = setmetatable({1, 0, 0, 1}, color),
  silver = setmetatable({0.75, 0.75, 0.75, 1}, color),
  teal = setmetatable({0, 0.5, 0.5, 1}, color),
  white = setmetatable({1, 1, 1, 1}, color),
  yellow = setmetatable({1, 1, 0, 1}, color),
}

ALPHABET = {}
for letter in ("abcdefghijklmnopqrstuvwxyz"):gmatch(".") do table.insert(ALPHABET, letter) end
FACINGS = {"right", "down", "left", "up"}
CHASETYPE = {"linear", "multiplier", "flee"}
PACETYPE = {"wander", "randomwander", "verticalswing", "horizontalswing"}

-- What a mod and its libraries can have handlers for.
VANTORA_EVENT = {}
for name in ([[
  init load postLoad postInit save unload
  preUpdate postUpdate preDraw postDraw
  onKeyPressed onKeyReleased onWheelMoved onTextInput onMousePressed onMouseMoved onMouseReleased
  getConfig getPaletteColor getSoulColor getUISkin getPresenceState getPresenceDetails getPresenceImage onBorderDraw

  onRegisterActors onRegisterGlobals onRegisterObjects onRegisterDrawFX onRegisterItems onRegisterSpells
  onRegisterPartyMembers onRegisterRecruits onRegisterEncounters onRegisterEnemies onRegisterWaves onRegisterBullets
  onRegisterCutscenes onRegisterEventScripts onRegisterTilesets onRegisterMaps onRegisterEvents onRegisterControllers
  onRegisterShops onRegisterBorders onRegistered

  createMenu loadLayer onMapBorder onMapMusic onFootstep getDarkMenuButtons onDarkMenuOpen

  onBattleActionBegin onBattleActionCommit onBattleActionUndo onBattleActionEnd onBattleActionEndAnimation
  onBattleMenuSelect onBattleMenuCancel onBattleEnemySelect onBattleEnemyCancel onBattlePartySelect onBattlePartyCancel
  onActionSelect

  registerTextCommands onDrawText isTextStyleAnimated getDialogueTextStyle onTextSound

  createDarkInventory createLightInventory onConvertToDark onConvertToLight onJunkCheck onShadowCrystal

  registerDebugOptions registerDebugContext
]]):gmatch("%a+") do VANTORA_EVENT[name] = name end
