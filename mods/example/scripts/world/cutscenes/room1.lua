-- Cutscenes of a room. Each runs from top to bottom while the player watches, and pauses wherever something takes time.
return {
  -- In room1, an object named "interactable" has the property cutscene = "room1.wall". That object is `event`.
  wall = function(cutscene, event)
    -- A text waits until the player has read it.
    cutscene:text("* The wall seems cracked.")

    -- The player may have another party than you had in mind, and the debug menu starts this without an event.
    local marvi = cutscene:getCharacter("marvi")
    if not marvi or not event then return end

    -- The camera stays where it is, and the party no longer walks behind its leader.
    cutscene:detachCamera()
    cutscene:detachFollowers()

    -- From here on texts are hers. "smile" is one of her portraits; [wait:5] is a short pause.
    cutscene:setSpeaker(marvi)
    cutscene:text("* Ooh,[wait:5] a crack.[wait:5]\n* Mind if I finish it?", "smile")

    local x = event.x + event.width / 2
    local y = event.y + event.height / 2

    -- Who, where to, in how many seconds, and facing which way at the end. Walks don't wait, so all go at once.
    cutscene:walkTo(marvi, x, y + 40, 0.75, "up")
    cutscene:walkTo(Game.world.player, x, y + 100, 0.75, "up")
    if cutscene:getCharacter("pellam") then cutscene:walkTo("pellam", x + 40, y + 100, 0.75, "up") end
    if cutscene:getCharacter("carrow") then cutscene:walkTo("carrow", x - 40, y + 100, 0.75, "up") end
    cutscene:wait(1.5)

    -- To wait for a walk, hand it to `wait`. She steps back without turning round (true), and charges.
    cutscene:wait(cutscene:walkTo(marvi, x, y + 60, 0.5, "up", true))
    cutscene:wait(cutscene:walkTo(marvi, x, y + 20, 0.2))

    Assets.playSound("impact")
    marvi:shake(4)
    marvi:setSprite("shock_up")

    -- A slide moves her without moving her legs.
    cutscene:slideTo(marvi, x, y + 40, 0.1)
    cutscene:wait(1.5)

    -- Pictures, seconds for each, and whether it loops.
    marvi:setAnimation({"away_scratch", 0.25, true})
    marvi:shake(4)
    Assets.playSound("wing")
    cutscene:wait(1)
    cutscene:text("* Wall wins.", "nervous")

    -- Put back what you changed.
    marvi:resetSprite()
    cutscene:attachCamera()
    cutscene:alignFollowers(nil, nil, nil, 24)  -- in a line behind the player, closer than usual: the alcove is small
    cutscene:attachFollowers()

    -- Flags are saved with the game. Any script can ask Game:getFlag("wall_hit") later.
    Game:setFlag("wall_hit", true)
  end,
}
