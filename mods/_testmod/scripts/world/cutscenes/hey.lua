-- Portraits and fades.
return {
  face = function(cutscene)
    local function explode(text, id) cutscene:getCharacter(id):explode() end

    cutscene:setSpeaker("marvi")
    cutscene:text("* Oi.[wait:5] Watch this.", "small_smile")
    cutscene:text("* I can change faces in the middle of a line.", "smile")
    cutscene:text("* Doesn't have to be MY face,[wait:5] either.", "closed_grin")
    cutscene:text("* HAND IT OVER, PELLAM, I NEED IT FOR A[facec:pellam_hat/angry,-15,-10][voice:pellam][func:explode,pellam] BIG DEMONSTRATION!!",
      "teeth_b", {functions = {explode = explode}})
    cutscene:wait(2)
    cutscene:text("* Should've stuck to plain old [face:teeth_b]\\[face\\].", "smile")
  end,

  fade = function(cutscene)
    cutscene:wait(0.2)
    cutscene:wait(cutscene:fadeOut(0.5, {music = true}))
    cutscene:wait(0.5)
    cutscene:text("* pad[wait:3] pad[wait:3] pad[wait:3] pad[wait:3] pad[wait:3] pad[wait:3] pad[wait:3] sniff")
    cutscene:wait(0.5)
    cutscene:wait(cutscene:fadeIn(0.5, {music = true}))
    cutscene:wait(1)

    cutscene:fadeOut(2, {global = true, color = {1, 1, 1}, music = 1})
    cutscene:text("* Something bright has picked up your scent.", {wait = false, advance = false})
    cutscene:wait(2)
    cutscene:closeText()
    cutscene:fadeIn(0.2, {global = true})
    cutscene:startEncounter("glintrover", false)
  end,

  miniface = function(cutscene)
    cutscene:setSpeaker("carrow")
    cutscene:text("[miniface:talk]Hello? Down here!")
    cutscene:text("[miniface:talk]I seem to have come out rather small.")
  end,
}
