-- The Witchdoctor says too much, and takes his leave. It is catching.
return function(cutscene)
  local doctor = cutscene:getCharacter("witchdoctor")
  recite(cutscene, doctor, {
    {"blush", "Oh![wait:4] Strangers![wait:4] And me with no face on!"},
    {"blush", "You ARE strangers? I'd remember a set of tonsils like that."},
    {"annoyed", "No,[wait:4] don't say aah. I'm not on duty."},
    {"annoyed", "I am on PATROL.[wait:8] It's duty, but one gets to float."},
    {"blush", "Manners![wait:4] I am the Witchdoctor."},
    {"calm", "A free spirit.[wait:4] No walls, no hours,[wait:4] no legs."},
    {"normal", "Not like Father. He has haunted the same waiting room for ages."},
    {"calm", "He says they'll call his number any day now."},
    {"perfect", "Whereas I go wherever the wind is feeling poorly."},
    {"annoyed", "I know that look.[wait:8] Here come the questions."},
    {"annoyed", "\"Are you a witch,[wait:4] or are you a doctor?\""},
    {"annoyed", "Neither![wait:4] The hat went with the coat, and I needed a name for it."},
    {"annoyed", "\"And whose skull is that,[wait:4] then?\""},
    {"annoyed", "It is a matter of STYLE.[wait:8] Nobody asks whose acorn that is."},
    {"calm", "Besides,[wait:4] he was quite finished with it."},
    {"wink", "And his family thinks he's at the seaside."},
    {"laugh", "Ha ha![wait:4] I even send them postcards!"},
    {"fuck", "..."},
    {"fuck", "That was confidential,[wait:4] wasn't it."},
    {"fuck", "Goodbye.[wait:8] If you notice any side effects,[wait:4] don't."},
  })
  doctor:explode()
  cutscene:wait(4)
  cutscene:getCharacter("tolan"):explode()
end
