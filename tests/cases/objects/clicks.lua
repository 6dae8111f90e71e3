-- What the mouse and the developer's menu do with an object.

return {
  { name = "an object is clicked within its rectangle, or on its collider", run = function(t)
    local object = Object(100, 100, 20, 10)
    t.eq({object:clicked()}, {false, 0})
    for _, case in ipairs({{100, 100, true}, {119, 109, true}, {120, 100, false}, {100, 110, false}}) do
      t.mouseDown(case[1], case[2], 3)
      t.ticks()
      t.eq({object:clicked()}, {case[3], 3}, case[1] + ", " + case[2])
      t.eq({object:clicked(1)}, {false, 0})
      t.mouseUp(3)
      t.ticks()
    end
    object.debug_rect = {50, 0, 10, 10}
    t.mouseDown(155, 105) t.ticks()
    t.ok(object:clicked(1))
    function object:getDebugRectangle() end
    object.width = 60
    t.ok(object:clicked(1), "without a rectangle, its size")
    object:setHitbox(0, 0, 5, 5)
    t.ok(not object:clicked(1), "the collider alone counts")
  end },

  { name = "the developer's menu of an object", run = function(t)
    local parent, object, menu = Object(), Object(), {items = {}}
    function menu:addMenuItem(name, _, action) table.insert(self.items, name) self[name] = action end
    parent:addChild(object)
    t.ok(object:getDebugOptions(menu) == menu)
    t.eq(menu.items, {"Delete", "Clone", "Copy", "Cut", "Hide", "Explode"})
    menu.Hide()
    menu.items = {}
    object:getDebugOptions(menu)
    t.eq(menu.items[5], "Show")
    menu.Delete()
    t.eq(object.parent, nil)
    t.eq(object:explode(), nil, "nothing explodes outside a tree")
  end },
}
