return {
  {name = "web requests are answered in order, one a tick", run = function(t)
    if not HTTPS_AVAILABLE then return end
    local waiting, first = Vantora.HTTPS.waiting, Vantora.HTTPS.next_key
    local heard, ticks = {}, 0
    local mine, yours = {["User-Agent"] = "me"}, {Accept = "text/plain"}
    local function request(name, headers)
      return Vantora.fetch("http://127.0.0.1:1/" .. name, {headers = headers, callback = function(response, body)
        t.eq({response, type(body)}, {0, "string"}, "nobody is there")
        heard[name] = ticks
      end})
    end
    t.ok(request("a", mine) and request("b", yours) and Vantora.fetch("http://127.0.0.1:1"))
    t.eq({Vantora.HTTPS.waiting, Vantora.HTTPS.next_key}, {waiting + 3, first + 3})
    t.eq({mine["User-Agent"], yours["User-Agent"]}, {"me", "Vantora/" .. tostring(Vantora.Version)})
    while Vantora.HTTPS.waiting > waiting do
      t.ticks(1)
      ticks = ticks + 1
    end
    t.ok(heard.a < heard.b)
  end},

  {name = "without the module every request fails at once", run = function(t)
    local available, waiting = HTTPS_AVAILABLE, Vantora.HTTPS.waiting
    HTTPS_AVAILABLE = false
    t.eq(Vantora.fetch("https://example.org", {callback = error}), false)
    t.eq(Vantora.HTTPS.waiting, waiting)
    HTTPS_AVAILABLE = available
  end},
}
