-- A second script of the library, which lib.lua loads by its path.
return "....watch out"
