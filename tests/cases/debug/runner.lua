-- The tools that cases get.
return {
  {name = "tables that hold themselves can be compared", run = function(t)
    local function ring(value)
      local made = {value = value}
      made.next = {next = made}
      return made
    end
    t.eq(ring(1), ring(1))
    t.fails(function() t.eq(ring(1), ring(2)) end, "(itself)")
  end},
}
