-- Who is in the tree, when they are told, and in which order they are updated.

-- An object that notes what happens to it in `log`.
local function noting(log, name, layer)
  local object = Object()
  object.name, object.layer = name, layer or 0
  for _, event in ipairs({"onAdd", "onRemove", "onAddToStage", "onRemoveFromStage", "update"}) do
    object[event] = function(self, ...)
      table.insert(log, name .. " " .. event)
      Object[event](self, ...)
    end
  end
  return object
end

local function take(log)
  local text = table.concat(log, ", ")
  for i = #log, 1, -1 do log[i] = nil end
  return text
end

return {
  { name = "objects are told at once that they join or leave a stage, and late that they left a parent", run = function(t)
    local log, stage = {}, Stage()
    local a, b = noting(log, "a"), noting(log, "b")
    a:addChild(b)
    t.eq(take(log), "b onAdd")
    stage:addChild(a)
    t.eq(take(log), "a onAddToStage, b onAddToStage, a onAdd")
    t.ok(b.stage == stage and not b:isRemoved() and b:getStage() == stage and stage:getStage() == nil)
    a:remove()
    t.eq(take(log), "a onRemoveFromStage, b onRemoveFromStage")
    t.ok(a.parent == nil and b:isRemoved() and #stage.children == 2, "still in the list")
    stage:update()
    t.eq(take(log), "a onRemove")
    t.eq(#stage.children, 1, "only the stage's timer is left")
  end },

  { name = "an object that changes parents never leaves a stage that both are on", run = function(t)
    local log, stage = {}, Stage()
    local p, q, child = stage:addChild(Object()), stage:addChild(Object()), noting(log, "c")
    local adrift = Object()
    p:addChild(child)
    take(log)
    child:setParent(q)
    t.eq(take(log), "c onAdd")
    stage:update()
    t.eq(take(log), "c onRemove, c update")
    child:setParent(adrift)
    t.eq(take(log), "c onAdd, c onRemoveFromStage")
    t.ok(child.parent == adrift and child.stage == nil)
    child:setParent(nil)
    t.ok(child.parent == nil)
  end },

  { name = "who leaves a parent or a stage is no longer counted there, whatever becomes of it", run = function(t)
    local log, stage, other = {}, Stage(), Stage()
    local holder, child = stage:addChild(Object()), noting(log, "c")
    holder:addChild(child)
    child:setParent(stage)
    take(log)
    holder:remove()
    t.eq(take(log), "")
    t.ok(child.stage == stage and #stage:getObjects() == 2)
    child:setParent(other)
    t.eq(take(log), "c onAddToStage, c onAdd")
    child:setParent(stage)
    stage:update()
    other:update()
    t.eq({#stage:getObjects(), #stage.objects, #other.objects}, {2, 2, 1})
  end },

  { name = "the update walk follows the layers, reaches what joins and passes over what leaves", run = function(t)
    local log, stage = {}, Stage()
    local low, middle, high = noting(log, "low", -1), noting(log, "middle"), noting(log, "high", 1)
    for _, object in ipairs({high, middle, low}) do stage:addChild(object) end
    take(log)
    stage:update()
    t.eq(take(log), "low update, middle update, high update")
    low.update = function()
      high:remove()
      stage:addChild(noting(log, "new", -5))
    end
    stage:update()
    t.eq(take(log), "high onRemoveFromStage, new onAddToStage, new onAdd, middle update, new update")
    low.update = nil
    middle:setLayer(-3)
    middle.active = false
    stage:update()
    t.eq(take(log), "high onRemove, new update")
  end },

  { name = "a script's own order may be none, and take a child out", run = function(t)
    for _, takes_out in ipairs({false, true}) do
      local parent, first = Object(), nil
      for _ = 1, 20 do
        local child = parent:addChild(Object())
        first = first or child
        function child:LAYER_SORT()
          if takes_out and parent.children[1] == first then table.remove(parent.children, 1) end
          return math.random() < 0.5
        end
      end
      parent:updateChildList()
      local found = Utils.removeDuplicates(parent.children)
      t.eq({#found, #parent.children, found[20] == nil}, takes_out and {19, 19, true} or {20, 20, false})
    end
  end },

  { name = "what an onRemove takes out is gone a tick later", run = function(t)
    local stage = Stage()
    local first, second = stage:addChild(Object()), stage:addChild(Object())
    first.onRemove = function() second:remove() end
    first:remove()
    stage:update()
    stage:update()
    t.eq(#stage.children, 1)
  end },

  { name = "a child that comes back before the list is brought up to date stays in it once", run = function(t)
    local log, stage = {}, Stage()
    local child = noting(log, "c")
    stage:addChild(child)
    child:remove()
    stage:addChild(child)
    take(log)
    t.eq(#stage:getObjects(), 3, "until the next update it is listed twice")
    stage:update()
    t.eq(take(log), "c onRemove, c update")
    t.ok(child.parent == stage and #stage.children == 2 and #stage:getObjects() == 2)
    for _ = 1, 2 do
      child:remove()
      stage:addChild(child)
    end
    stage:update() t.eq({#stage.children, #stage:getObjects()}, {2, 2})
    child:remove()
    stage:addChild(child)
    child:remove()
    stage:update() t.eq({#stage.children, #stage:getObjects()}, {1, 1})
  end },

  { name = "time runs at the product of the scales above, and leaves nothing behind", run = function(t)
    local stage = Stage()
    local slow, child, seen = stage:addChild(Object()), Object(), nil
    slow.timescale, child.timescale = 0.5, 4
    slow:addChild(child)
    child.update = function() seen = {DT, DTMULT, RUNTIME} end
    local dt, dtmult, runtime = DT, DTMULT, RUNTIME
    stage:update()
    t.near(seen[1], dt * 2, 1e-12) t.near(seen[2], dtmult * 2, 1e-12) t.near(seen[3], runtime + dt, 1e-12)
    t.ok(DT == dt and DTMULT == dtmult and RUNTIME == runtime)
    child.timescale = 0
    stage:update()
    t.ok(seen[1] == 0 and seen[2] == 0)
  end },

  { name = "only what hangs below a stage is fully active and visible", run = function(t)
    local stage, top, child = Stage(), Object(), Object()
    top:addChild(child)
    t.ok(not child:isFullyActive() and not stage:isFullyVisible())
    stage:addChild(top)
    t.ok(child:isFullyActive() and child:isFullyVisible())
    top.active, top.visible = false, false
    t.ok(not child:isFullyActive() and not child:isFullyVisible())
  end },

  { name = "a stage lists its objects by class", run = function(t)
    local Mine = Class(Object)
    local Hidden = Class(Mine)
    Hidden.__tracked = false
    local stage = Stage()
    local parent, child = Mine(), Hidden()
    parent:addChild(child)
    stage:addChild(parent)
    t.eq(#stage:getObjects(Object), 3) t.eq(#stage:getObjects(Mine), 2)
    t.eq(#stage:getObjects(Hidden), 0) t.eq(#stage:getObjects(Class()), 0)
    child:remove()
    t.eq(#stage:getObjects(Mine), 1, "at once")
    t.eq(#stage.objects, 3, "until the next update")
    stage.active = false
    stage:update()
    t.eq(#stage.objects, 3, "a stage that stands still")
    stage.active = true
    stage:update()
    t.eq(#stage.objects, 2)
  end },

  { name = "a clone is detached, and its parts belong to it", run = function(t)
    local stage = Stage()
    local parent, child = stage:addChild(Object(3, 4)), Object()
    child.mate = parent
    child.color = {1, 0, 0}
    child.physics.speed_x = 5
    parent:addChild(child)
    parent:addChild(Object()):remove()
    local copy = parent:clone()
    t.eq(#copy.children, 1)
    local copied = copy.children[1]
    t.ok(copy.parent == nil and copy.stage == nil and copy.x == 3)
    t.ok(copied ~= child and copied.parent == copy and copied.mate == copy and copied.stage == nil)
    t.ok(copied.color ~= child.color and copied.color[2] == 0 and copied.physics ~= child.physics)
    t.eq(copied.physics.speed_x, 5)
    child.friend = parent:addChild(Object())
    child.nephew = child.friend:addChild(Object())
    copy = parent:clone()
    copied = copy.children[1]
    t.ok(copied.friend == copy.children[2] and copied.friend.parent == copy, "also where another leads to it first")
    t.ok(copied.nephew == copied.friend.children[1] and copied.nephew.parent == copied.friend)
  end },

  { name = "colours are lists that scripts may edit, and children inherit when asked", run = function(t)
    local parent, child = Object(), Object()
    parent:addChild(child)
    parent:setColor({0.5, 1, 0, 0.5})
    child:setColor(1, 0.5, 1)
    child.color[3] = 0.25
    t.eq({child:getDrawColor()}, {1, 0.5, 0.25, 1})
    child.inherit_color = true
    t.eq({child:getDrawColor()}, {0.5, 0.5, 0, 0.5})
    parent:setColor(1, 1, 1)
    t.eq({parent:getColor()}, {1, 1, 1, 0.5}, "alpha stays")
  end },

  { name = "a tree that holds itself is an error", run = function(t)
    local a, b = Object(), Object()
    a:addChild(b)
    a.parent = b  -- addChild refuses that
    table.insert(b.children, a)
    t.fails(function() a:getHierarchy() end, "a tree that holds itself")
    t.fails(function() a:localToScreenPos() end, "a tree that holds itself")
    t.fails(function() a:update() end, "without end")
    t.fails(function() a:addChild({}) end, "must be an object, not a table")
  end },
}
