return {
  {name = "a curve's points, velocity and polyline", run = function(t)
    local curve = BezierCurve({0, 0, 0, 80, 80, 80, 80, 0})
    local velocity = curve:getDerivative()
    for _, case in ipairs({{0, {0, 0}, {0, 240}}, {0.5, {40, 60}, {120, 0}}, {1, {80, 0}, {0, -240}}}) do
      t.eq({curve:evaluate(case[1])}, case[2])
      t.eq({velocity:evaluate(case[1])}, case[3])
    end
    local copy = curve:clone()
    curve:translate(-8, 1)
    t.eq(curve:getPolyline(0.5, 1, 2), {32, 61, 59.5, 46, 72, 1})
    t.eq({copy:evaluate(1)}, {80, 0})
    t.eq({BezierCurve({3, 4}):getDerivative():evaluate(0.5)}, {0, 0})
  end},

  {name = "mistakes with curves are told", run = function(t)
    t.fails(function() BezierCurve({1, 2, 3}) end, "an x and a y")
    t.fails(function() BezierCurve({1, 2}):getPolyline(0, 1, 0) end, "steps")
  end},
}
