-- The cooking acts.
return {
  cook_pellam = function(cutscene)
    for _, battler in ipairs(Game.battle.party) do battler:heal(30) end
    cutscene:text("* Pellam set about cooking a remedy.")
    cutscene:text("* It's leek,[wait:5] mostly.[wait:5] There's a bowl for everybody!", "blush_pleased", "pellam")
    cutscene:text("* The sniffles gave up.[wait:5]\n* Everybody's HP went up!")
  end,

  cook_marvi = function(cutscene, battler, enemy)
    cutscene:text("* Marvi set about cooking a remedy.")
    cutscene:text("* Me,[wait:5] at a stove? You're sure about that?", "smile", "marvi")
    cutscene:text("* She shut a hot dog in the microwave,[wait:5] on full.")
    enemy:explode(0, 0, true)
    enemy:hurt(enemy.health * 0.75, Game.battle:getPartyBattler("marvi"))
    cutscene:text("* Nobody had told her to prick it first.[wait:5]\n* The hot dog went off.")
  end,
}
