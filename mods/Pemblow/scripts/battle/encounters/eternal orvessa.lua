-- The hidden fight. Orvessa stands in the wings, works the puppet's strings and does the talking.
local Eternal, super = Class(Encounter)

-- One entry before each of the first twelve waves.
local SCRIPT = {
  {"各位观众,[wait:4]\n请看镜头。", "别动。[wait:6]\n一动,\n造片就糊了。"},
  {"第二幕,[wait:2]\n旋转木马!", "你以前总坐\n那匹白的。", "其实只嘶\n一把椅子。", "嘶我缩它会跑,[wait:6]\n它才跑的。"},
  {"看, 三个你!\n多热闹!", "这下就不用\n出去叫人了吧?"},
  {"吊灯上的水晶,[wait:2]\n一共四百颗。", "我数过。", "数了很多很多遍。"},

  {"你资道胶卷\n有多长吗?", "我也不资道。[wait:6]\n它还在转。"},
  {"你缩我不讲理?[wait:4]\n不让你动?", "好啊, 跑吧。\n你最会跑了。", "来,[wait:4] 看小鸟!"},
  {"那两位, 看不见我,\n还肯陪你来。", "真好。\n一个会吼,[wait:2]\n一个会亮。", "你打算森么丝候\n忘掉他们?"},
  {"你走以后,\n灯还亮了一阵。", "先灭的嘶左边。", "然后嘶右边。", "我没敢去换。[wait:6]\n怕一动就糊了。", "给你看看吧。[wait:8]\n就嘶这么黑。"},
  {"盯着这块怀表。", "现在还嘶\n那天傍晚...", "你才刚刚\n跑到门口..."},
  {"为森么要挡!?", "我只嘶想要\n一张造片!"},

  {"...", "胶卷快烫断了。", "你听。[wait:6]\n那天的小鸟。", "它也等了\n好久好久。", "最后一幕了,[wait:4]\nTOLANSSS。"},
  {"末班车进站!", "这一回,[wait:8]\n随也不许\n中途下车!"},
}

local AFTERWARDS = {
  "返场! 返场!",
  {"笑一个嘛。", "...不嘶这种笑。"},
  {"再来一张。", "刚才有人眨眼。[wait:6]\n...嘶我。"},
  {"节目单演完了。", "没关系,[wait:6]\n我会从头再演。"},
  {"把光关掉。", "会看见\n别的东西的。"},
  {"你的手酸了吧?", "我举了十年。[wait:8]\n习惯就好。"},
}

local TEXTS = {
  "* 空气里有股旧胶卷的味道。",
  "* 摇柄自己转着。",
  "* 木偶在笑。[wait:8]提线的那位没笑。",
  "* 每一格胶片里都是同一扇门。",
  "* Marvi在算这一场该收多少过路费。",
  "* Pellam把自己的灯往你这边挪了挪。",
  "* 瓷面上又多了一道细纹。",
  "* 掌声雷动。[wait:6]是雷。",
  "* 你想起门把手有多高。",
}

-- Her place is at the very edge of the screen, behind the camera: her picture leans in far enough to look over it.
local IN_SIGHT = {-6, -13}

local X_ACTIONS = {
  {"pellam", "曝光"},
  {"marvi", "曝光"},
  {"pellam", "护盾支持", "第二面\n盾牌", 32},
  {"marvi", "危机自毁", "在危机时\n爆炸", 32},
}

function Eternal:init()
  super.init(self)
  self.boss = self:addEnemy("eternal orvessa", 540, 240)
  self.boss.layer = BATTLE_LAYERS.battlers + 0.01

  local companion = self:addEnemy("orvessa", 640, 268)
  companion.actor.default = "dark/idle"
  companion.actor.offsets["dark/idle"], companion.actor.offsets.dark = IN_SIGHT, IN_SIGHT
  companion.sprite:setAnimation("dark/idle")
  companion.sprite:addFX(OutlineFX({0.55, 0.85, 0.75, 0.8}))  -- a shadow is lost on the dark film without it
  companion.selectable, companion.waves = false, {}
  companion.dialogue_text, companion.random_dialogue_text, companion.text = SCRIPT, AFTERWARDS, TEXTS

  self.text, self.music = "* 命运已定。", "grand illusions"
  self.default_xactions, self.background = false, false

  for _, action in ipairs(X_ACTIONS) do
    if Game.battle:getPartyBattler(action[1]) then Game.battle:registerXAction(table.unpack(action)) end
  end
end

function Eternal:createSoul()
  return GreenSoul()
end

return Eternal
