return {
  carrow = function(cutscene, npc)
    cutscene:text("* Take this pin, and me.", "smile", "carrow")
    Game.inventory:addItem("royalpin")
    Game.money = Game.money + 5
    npc:setFlag("dont_load", true)
    npc:convertToFollower(nil, true)
    cutscene:wait(cutscene:attachFollowers())
  end,
}
