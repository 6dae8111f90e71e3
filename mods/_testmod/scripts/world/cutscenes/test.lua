-- Pellam goes off. Answer quickly enough, and another Pellam takes the lead.
local PATIENCE = 0.75  -- seconds that the player has for an answer
local NO = 2

local function shoveAside(cutscene, pellam, marvi, tolan)
  marvi:setSprite("shock_right")
  cutscene:wait(cutscene:slideTo(pellam, marvi.x, marvi.y, 0.1))
  cutscene:slideTo(marvi, marvi.x - 40, marvi.y, 0.1)
  if not tolan then return end
  cutscene:wait(cutscene:slideTo(pellam, tolan.x, tolan.y, 0.1))
  cutscene:look(tolan, "right")
  cutscene:wait(cutscene:slideTo(tolan, tolan.x - 40, tolan.y, 0.1))
end

local function askTolan(cutscene, marvi)
  cutscene:look(marvi, "right")
  cutscene:text("* He had our sandwiches.", "nervous_side")
  cutscene:look(marvi, "up")
  cutscene:text("* Tolan.[wait:5] Is he gone for good?", "nervous")

  local answered, box = cutscene:choicer({"Yes", "No"}, {wait = false})
  local waited = 0
  cutscene:wait(function()
    waited = waited + DT
    return waited >= PATIENCE
  end)
  local answer = answered() and box.selected_choice
  cutscene:text("* I WASN'T REALLY ASKING!", "teeth_b")
  return answer
end

local function bringSpare(cutscene, marvi, tolan)
  local spare = cutscene:spawnNPC("pellam", 680, 300, {following = false})
  local arrived = cutscene:walkTo(spare, 160, 300, 1)
  cutscene:wait(0.5)
  cutscene:look(marvi, "right")
  cutscene:wait(arrived)
  cutscene:text("* h3Llo&&fr1end5 0x7F?? p%ll4m_(2) ##is r3@dy;; 404 ~~t0 s=rve", "shock_smile", "pellam", {auto = true})
  cutscene:wait(1)
  cutscene:text("* Okay.", "nervous")

  spare:convertToPlayer()
  tolan:convertToFollower(1)
  Game:movePartyMember("pellam", 1)
  cutscene:alignFollowers("left")
end

return function(cutscene)
  local tolan, marvi, pellam = cutscene:getCharacter("tolan"), cutscene:getCharacter("marvi"), cutscene:getCharacter("pellam")
  if not (marvi and pellam) then  -- the key I may have blown one up
    cutscene:text("", "shock", "marvi")
    return
  end

  cutscene:text("* This wall smells of [color:pink]sugar plums[color:reset].", "glintrover")
  cutscene:wait(0.5)
  cutscene:text("* (One of the plums is a [color:red]bomb[color:reset].)")

  cutscene:detachCamera()
  cutscene:detachFollowers()
  cutscene:setSprite(pellam, "walk/up", 1 / 15)
  cutscene:setSpeaker("pellam")
  cutscene:text("* " .. (tolan and "Tolan, Marvi" or "Marvi") .. ",[wait:5] stand back! I'll eat it!", "owo")
  shoveAside(cutscene, pellam, marvi, tolan)

  pellam:explode()
  cutscene:shakeCamera(8)
  cutscene:wait(2)
  cutscene:setSpeaker("marvi")
  cutscene:text("* ...", "shock")
  cutscene:wait(2)
  marvi:setSprite("walk")

  if tolan and askTolan(cutscene, marvi) == NO then
    bringSpare(cutscene, marvi, tolan)
  else
    Game:removePartyMember("pellam")
    cutscene:alignFollowers("up")
  end

  local onlooker = Game.stage:getObjects(ChaserEnemy)[1]
  if onlooker then
    cutscene:startEncounter(onlooker.encounter, true, onlooker)
    cutscene:text("* He would have liked that fight.", "sincere_smile")
  end
  cutscene:attachFollowers()
  cutscene:attachCamera()
end
