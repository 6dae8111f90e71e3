-- The light world's phone.
return {
  home = function(cutscene)
    cutscene:text("* (It rings.)")
    if Game.world:getCellFlag("cell.home", -1) > 0 then
      cutscene:text("* (It goes on ringing.[wait:5] Nobody picks up.)")
      return
    end
    cutscene:setSpeaker("marvi")
    cutscene:text("* Tolan's house,[wait:5] fridge department.", "smile")
    cutscene:text("* .[wait:5].[wait:5].[wait:5] Tolan?[wait:5] This is YOUR number?", "shock_down")
    cutscene:setSpeaker()
    cutscene:text("* (She hangs up,[wait:5] chewing.)")
  end,
}
