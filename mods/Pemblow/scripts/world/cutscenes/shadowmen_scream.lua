-- For a map's Shadowman, who screams when he is spoken to.
return function(cutscene, event) event.sprite:setAnimation("scream") end
