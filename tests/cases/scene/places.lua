-- Where things are: transforms, points in other spaces, and what is remembered of them.

return {
  { name = "between startCache and endCache a transform stays as it was, until it is uncached", run = function(t)
    local parent, child = Object(10, 0), Object(5, 0)
    parent:addChild(child)
    Object.startCache()
    Object:startCache()
    t.eq({child:localToScreenPos()}, {15, 0})
    parent.x = 20
    t.eq({child:localToScreenPos()}, {15, 0})
    Object.uncache(parent)
    t.eq({child:localToScreenPos()}, {25, 0})
    parent.x = 30
    Object.endCache()
    t.eq({child:localToScreenPos()}, {25, 0}, "the inner bracket")
    Object:uncache(parent)
    t.eq({child:localToScreenPos()}, {35, 0})
    Object:endCache()
    parent.x = 40
    t.eq({child:localToScreenPos()}, {45, 0})
    t.fails(function() Object.uncache() end, "which object?")
    Object.startCache()
    Object._clearCache()
    t.eq({child:localToScreenPos()}, {45, 0})
    parent.x = 0
    t.eq({child:localToScreenPos()}, {5, 0})
  end },
}
