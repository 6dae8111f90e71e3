second_ran_before_first = not (Mod.libs.first)
