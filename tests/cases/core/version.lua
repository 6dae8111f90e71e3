return {
  {name = "versions read, print and compare", run = function(t)
    for text, printed in pairs({["1"] = "1.0.0", ["v1.2"] = "1.2.0", ["1.2.3-rc.1+7"] = "1.2.3-rc.1+7",
      ["2.0.0+build"] = "2.0.0+build", [" 0.10.0\n"] = "0.10.0"}) do
      t.eq(tostring(Version(text)), printed, text)
    end
    for _, text in ipairs({"", "new", "1.2.3.4", "1.x"}) do t.eq(Version(text), nil, text) end

    local rising = {"0.9.9", "1.0.0-alpha", "1.0.0-alpha.1", "1.0.0-alpha.b", "1.0.0-beta.2", "1.0.0-beta.11", "1.0.0",
      "1.0.2", "1.0.10", "1.2", "2"}
    for i = 2, #rising do
      t.ok(Version(rising[i - 1]) < Version(rising[i]), rising[i - 1] .. " < " .. rising[i])
      t.ok(not (Version(rising[i]) <= Version(rising[i - 1])), rising[i])
    end
    t.ok(Version("1.0.0+1") == Version("v1"), "builds don't count")
  end},
}
