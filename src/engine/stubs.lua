Ease = Ease or {linear = function(t, b, c, d) return c * t / d + b end, ["in-quad"] = function(t, b, c, d) t = t / d return c * t * t + b end}
local U = Utils
U.approach = function(v, t, a) if t < v then return math.max(t, v - a) elseif t > v then return math.min(t, v + a) end return t end
U.clamp = function(v, a, b) return math.max(a, math.min(b, v)) end
U.dist = function(a, b, c, d) return math.sqrt((a - c)^2 + (b - d)^2) end
U.angle = function(a, b, c, d) return math.atan(d - b, c - a) end
U.lerpPoint = function(a, b, c, d, t) return a + (c - a) * t, b + (d - b) * t end
U.ease = function(a, b, t, m) if t >= 1 then return b end return Ease[m](t, a, b - a, 1) end
U.dump = function(x) return type(x) == "string" and '"' .. x .. '"' or tostring(x) end
U.pick = function(x) return x[1] end
U.reverse = function(x) local r = {} for i = #x, 1, -1 do r[#r + 1] = x[i] end return r end
U.getPointOnPath = function(p, d)
  for i = 2, #p do local l = U.dist(p[i-1][1], p[i-1][2], p[i][1], p[i][2]) if d <= l and l > 0 then return p[i-1][1] + (p[i][1] - p[i-1][1]) * d / l, p[i-1][2] + (p[i][2] - p[i-1][2]) * d / l end d = d - l end
  return p[#p][1], p[#p][2]
end
