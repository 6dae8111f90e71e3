-- Marn, who listens for other worlds, says what she is doing here. Then she plays.
return function(cutscene)
  local marn = cutscene:getCharacter("marn")
  recite(cutscene, marn, {
    {"what", "Oh![wait:6] People![wait:4] With legs and everything!"},
    {"smile", "Hello.[wait:4] I mostly get people as a sort of crackle."},
    {"smile", "I'm Marn.[wait:6] Mind the aerial."},
    {"sad", "I know how it looks.[wait:8] Alone in the dark, nodding at nothing."},
    {"neutral", "But I'm not crazy.[wait:6] I asked the voices, and they agree."},
    {"another_smile", "As Gran used to say:[wait:4] \"Smile, somebody may have a camera.\""},
    {"smile", "Somebody has,[wait:4] too. Up there. It follows you about."},
    {"another_smile", "And behind it is a whole other world.[wait:6] I hear it tapping."},
    {"another_smile", "Tap,[wait:4] tap,[wait:4] every time I finish a sentence."},
    {"another_sad", "I'll play it a tune.[wait:8] I hope the sound goes both ways."},
  })
  marn:setAnimation("sit")
end
