-- A shop. In room1, an object named "transition" has the property shop = "mousehole", the name of this file.
local MouseHole, super = Class(Shop)

function MouseHole:init()
  super.init(self)

  -- In the wide box: on entering, on coming back to the first menu, and on leaving.
  self.encounter_text = "* Welcome to the\nMouse Hole![wait:5]\n* What can I dig out\nfor ya?"
  self.shop_text = "* Thanks for squeezin'\ninto my little\nplace."
  self.leaving_text = "* Come back any time!"

  -- In the narrow box, while the player buys. %s becomes the price.
  self.buy_menu_text = "Here's\nwhat I got."
  self.buy_confirmation_text = "Buy it for\n%s ?"
  self.buy_refuse_text = "That's too bad."
  self.buy_text = "Pleasure doin business with ya!"
  self.buy_storage_text = "I tucked it in your storage."
  self.buy_too_expensive_text = "Not\nenough\nmoney."
  self.buy_no_space_text = "You're\ncarrying\ntoo much."

  -- While the player sells.
  self.sell_no_price_text = "I'd have no use for that."
  self.sell_menu_text = "I'll take that off ya!"
  self.sell_nothing_text = "Nothin' there."
  self.sell_confirmation_text = "Sell it for\n%s ?"
  self.sell_refuse_text = "Maybe next time?"
  self.sell_text = "Pleasure doin business with ya!"
  self.sell_no_storage_text = "Nothin' there."
  for _, storage in ipairs({"items", "weapons", "armors", "storage"}) do
    self.sell_options_text[storage] = "Let's see what ya got."
  end

  -- Beside the list of topics.
  self.talk_text = "Sure, I\ngot time!"

  -- Pictures in assets/sprites.
  self.background = "shops/mousehole_background"

  self.shopkeeper:setActor("shopkeepers/amelia")
  self.shopkeeper.sprite:setPosition(0, 8)
  -- She steps aside for the description of her goods.
  self.shopkeeper.slide = true

  -- An item's id. Options may follow: {stock = 3, price = 80}.
  self:registerItem("tensionbit")

  self:registerTalk("About Yourself")
  self:registerTalk("About Wall Guardian")

  -- Takes the place of topic 1 once that has been chosen: the shop then sets its flag "talk_1".
  self:registerTalkAfter("Cheese?", 1)
  -- These take the place of topic 2 when a flag has a certain value.
  self:registerTalkAfter("Picture Frame", 2, "talk_2", 1)
  self:registerTalkAfter("Together", 2, "talk_2", 2)
end

-- The boxes and the background have been made.
function MouseHole:postInit()
  super.postInit(self)
  self.background_sprite:play(5 / 30, true)
  self.shopkeeper:setLayer(SHOP_LAYERS["above_boxes"])
end

-- The player has chosen a topic. [emote:NAME] shows that picture or animation of the shopkeeper.
function MouseHole:startTalk(talk)
  if talk == "About Yourself" then
    self:startDialogue({
      "[emote:idle]* Me?[wait:5] Where would I even start?[wait:5]\n* I just keep a shop,[wait:5] here in the ridge.",
      "[emote:explaining]* I like seein' what passes through.[wait:5]\n* Folks from outside have the oddest things in their pockets.",
      "[emote:happy]* And now and then,[wait:5] one of 'em brings me a bit of cheese!",
    })
  elseif talk == "Cheese?" then
    self:startDialogue({
      "[emote:left]* I do like cheese.[wait:5]\n* I like it a great deal.",
      "[emote:explaining]* It's not a habit![wait:5]\n* I go without for hours,[wait:5] when I'm asleep.",
    })
  elseif talk == "About Wall Guardian" then
    self:setFlag("talk_2", 1)
    self:startDialogue({
      "[emote:left]* Oh,[wait:5] he's a good friend.[wait:5]\n* Showed me around when I was new.[wait:5]\n* It took him most of a year.",
    })
  elseif talk == "Picture Frame" then
    self:setFlag("talk_2", 2)
    self:startDialogue({
      "[emote:left]* That?[wait:5] Goodness,[wait:5] I forgot I'd hung that there.",
      "[emote:idle]* Pay it no mind.[wait:5]\n* It's only a picture of some bricks.",
    })
  elseif talk == "Together" then
    self:startDialogue({
      "[emote:left]* T-together?[wait:5] Him and me?[wait:5]\n* No,[wait:5] no![wait:5] I just lean on him sometimes!",
      "[emote:happy]* Anyway![wait:5] Rubber bands!",
    })
  end
end

return MouseHole
