-- Cutscenes of a battle. Each runs from top to bottom, and pauses wherever something takes time.
return {
  -- Started by an act, so it is told who acts, and on whom.
  marvi_punch = function(cutscene, battler, enemy)
    -- A text waits until the player has read it.
    cutscene:text("* Marvi threw a punch at the dummy.")

    Assets.playSound("damage")
    enemy:hurt(1, battler)
    cutscene:wait(1)  -- seconds

    -- With a portrait, and the actor whose face and voice it is. [wait:5] is a short pause.
    cutscene:text("* Aw, no.[wait:5] Look at it,[wait:5] it's a total weenie.[wait:5] I don't like hitting those.", "nervous_side", "marvi")

    -- The player may have another party than you had in mind.
    if cutscene:getCharacter("pellam") then
      cutscene:text("* Oh,[wait:5] Marvi.[wait:5] You big softie.", "blush_pleased", "pellam")
    end
  end,
}
