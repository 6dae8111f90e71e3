-- What the numbers in Mirethorn's save files stand for.
local Consts = {}

-- --- items: the engine's ids in the order of their numbers, from 1. Five to a line.

Consts.ITEM_IDS = {
  "dark_candy", "revivemint", "glowshard", "manual", "brokencake",
  "top_cake", "spincake", "darkburger", "tollickcookie", "gigasalad",
  "clubssandwich", "heartsdonut", "chocdiamond", "favwich", "dapplinroux",
  "cd_bagel", "mannequin", "tolan_tea", "carrow_tea", "pellam_tea",
  "marvi_tea", "dd_burger", "lightcandy", "butjuice", "spagetticode",
  "javacookie", "tensionbit", "tensiongem", "tensionmax", "revivedust",
  "revivebrite", "s_poison", "dogdollar",
}

Consts.KEY_ITEM_IDS = {
  "cell_phone", "egg", "brokencake", "brokenkey_a", "doorkey",
  "brokenkey_b", "brokenkey_c", "tollick", "dapplin_fopple", "empty_disk",
  "loaded_disk", "keygen", "shadowcrystal", "glintrover", "purecrystal",
}

Consts.WEAPON_IDS = {
  "wood_blade", "mane_ax", "red_scarf", "everybodyweapon", "spookysword",
  "brave_ax", "devilsknife", "trefoil", "ragger", "daintyscarf",
  "twistedswd", "snowring", "thornring", "bounceblade", "cheerscarf",
  "mechasaber", "autoaxe", "fiberscarf", "ragger2", "brokenswd",
  "puppetscarf", "freezering",
}

Consts.ARMOR_IDS = {
  "amber_card", "dice_brace", "pink_ribbon", "white_ribbon", "ironshackle",
  "mousetoken", "quibbestail", "silver_card", "twinribbon", "glowwrist",
  "chainmail", "bshotbowtie", "spikeband", "silver_watch", "tensionbow",
  "mannequin", "darkgoldband", "skymantle", "spikeshackle", "frayedbowtie",
  "dealmaker", "royalpin",
}

Consts.LIGHT_ITEM_IDS = {
  "light/hot_chocolate", "light/pencil", "light/bandage", "light/bouquet", "light/ball_of_junk",
  "light/halloween_pencil", "light/lucky_pencil", "light/egg", "light/cards", "light/box_of_heart_candy",
  "light/glass", "light/eraser", "light/mech_pencil", "light/wristwatch",
}

-- --- places and names

-- The rooms in which one can save.
Consts.ROOM_IDS = {
  -- chapter 2
  [3] = "Attic Stairs",
  [9] = "Tolan's Porch",
  [17] = "Schoolyard Pump",
  [28] = "Hearthgrove - Gate",
  [36] = "Hearthgrove - Green",
  [45] = "Hearthgrove - Bakery",
  [58] = "Reed Ferry",
  [66] = "Canal - First Lock",
  [77] = "Canal - Towpath",
  [85] = "Canal - Last Lock",
  [96] = "Lantern Market",
  [104] = "Market - Back Stalls",
  [113] = "Market - Drains",
  [126] = "Snail Lane",
  [133] = "Frozen Laundry",
  [147] = "Clockworks - Yard",
  [155] = "Clockworks - Stairs",
  [164] = "Clockworks - Canteen",
  [173] = "Clockworks - Cellar",
  [186] = "Clockworks - Dial",
  [194] = "Weathervane",
  [205] = "The Way Home",
  -- chapter 1
  [282] = "Under the Hedge",
  [290] = "Root Hollow",
  [297] = "Pellam's Lamp",
  [305] = "Moss Gate",
  [312] = "Mire - Duckboards",
  [319] = "Mire - Crooked Post",
  [327] = "Mire - Toll Bridge",
  [336] = "Mire - Far Bank",
  [343] = "Thorns - Way In",
  [351] = "Thorns - Picnic",
  [360] = "Thorns - Way Out",
  [368] = "Mill Pond",
  [375] = "Spirehold - Moat",
  [383] = "Spirehold - Pantry",
  [391] = "Spirehold - Gallery",
  [399] = "Spirehold - Belfry",
  [406] = "Spirehold - Roof",
}

Consts.TEAM_NAMES = {[0] = "The Latecomers", "The Toll Dodgers", "The Lamp Committee", "Acorn and Company"}

-- Tolan's count from 0, Marvi's from 100, Pellam's from 200, Carrow's from 300.
local titles = {
  [0] = {"Acorn", "Small, but means\nto be an oak."},
  [1] = {"Sapling", "Walks in front,\nmostly on purpose."},
  [2] = {"Puddle Jumper", "Dry from the\nneck up."},
  [3] = {"Map Holder", "Has it upside down.\nArrives anyway."},
  [4] = {"Ferry Regular", "Knows the boatman's\nonly joke."},
  [5] = {"Windfall", "Rolled a long way\nfrom the tree."},
  [100] = {"Bridge Troll", "Charges a toll,\nthen just charges."},
  [101] = {"Toll Waiver", "Lets friends cross.\nKeeps a tab."},
  [102] = {"Debt Collector", "Never forgets a\nface, or a penny."},
  [103] = {"Keystone", "Holds it all up.\nSends the bill."},
  [200] = {"Lamp Moth", "Sees the bright\nside, and flies at it."},
  [201] = {"Wick Trimmer", "Keeps things from\nflaring up."},
  [202] = {"Night Light", "Stays on until\neveryone's asleep."},
  [203] = {"Lamplighter", "Goes first into\nthe dark, politely."},
  [204] = {"Porch Light", "Waits up for\nwhoever is late."},
  [205] = {"Reading Lamp", "Looks over shoulders.\nSpoils no endings."},
  [206] = {"Storm Lantern", "Rattles a good deal,\nbut stays lit."},
  [207] = {"Lighthouse", "Taller on\nthe inside."},
  [300] = {"Snow Snail", "Gets there in the\nend, and apologises."},
  [301] = {"Cold Snap", "Has stopped saying\nsorry for the ice."},
  [302] = {"Deep Frost", "Far down inside\nher shell."},
  [303] = {"Early Thaw", "Out of her shell,\nand first in line."},
}
Consts.TITLE_NAMES, Consts.TITLE_DESCRIPTIONS = {}, {}
for number, title in pairs(titles) do
  Consts.TITLE_NAMES[number], Consts.TITLE_DESCRIPTIONS[number] = title[1], title[2]
end

return Consts
