-- Finds Mirethorn's save files, and keeps a MirethornSave for each that it was asked to read. It never writes to them.
local Loader = {
  CHAPTERS = 2,
  saves = {},  -- by chapter, then by slot: 1 to 3 are the saves, 4 to 6 their completion saves
  path = nil,  -- the folder, ending in "/"
}

local SLOTS = 3
local LARGEST_FILE = 1024 * 1024  -- bytes: some thirty times a real one

local function option(key) return Vantora.getLibConfig("mirethornloader", key) end

function Loader.getSaveDirectory()
  local system = System.getName()
  if system == "Windows" then
    local data = os.getenv("LOCALAPPDATA")
    return data and data:gsub("\\", "/") .. "/" .. option("windowsFolder") .. "/"
  elseif system == "OS X" then
    local home = os.getenv("HOME")
    return home and home .. "/Library/Application Support/" .. option("macFolder") .. "/"
  end
end

-- Forgets all that was read.
function Loader.init()
  Loader.saves = {}
  for chapter = 1, Loader.CHAPTERS do Loader.saves[chapter] = {} end
  Loader.path = Loader.getSaveDirectory()
  if not Loader.path then print("[MirethornLoader] Unsupported OS: " .. System.getName()) end
end

-- Nothing where the file is missing, can't be read, or is too large to be a save.
local function readLines(path)
  local file <close> = io.open(path, "rb")
  if not file then return end
  local text, problem = file:read(LARGEST_FILE + 1)
  if problem then return end
  text = text or ""
  if #text > LARGEST_FILE then return print("[MirethornLoader] Too large for a save file: " .. path) end

  local lines = {}
  for line in (text .. "\n"):gmatch("([^\n]*)\n") do lines[#lines + 1] = Utils.trim(line) end
  return lines
end

local function read(chapter, slot, completed)
  local place = completed and slot + SLOTS or slot
  if Loader.getSave(chapter, place) then return end
  local lines = readLines(("%sfilech%d_%d"):format(Loader.path, chapter, place - 1))
  if not lines then return end
  local save = MirethornSave(chapter, slot, completed)
  save:parseData(lines)
  Loader.saves[chapter] = Loader.saves[chapter] or {}
  Loader.saves[chapter][place] = save
end

-- Reads the files that aren't read yet: all, or those that match {chapter = 1 or 2, slot = 1 to 3, completed = a boolean}.
-- Answers false if there is no folder to look into.
function Loader.load(filter)
  if not Loader.path then return false end
  local function wanted(key, value) return not filter or filter[key] == nil or filter[key] == value end
  for chapter = 1, Loader.CHAPTERS do
    for _, completed in ipairs({false, true}) do
      for slot = 1, SLOTS do
        if wanted("chapter", chapter) and wanted("completed", completed) and wanted("slot", slot) then
          read(chapter, slot, completed)
        end
      end
    end
  end
end

function Loader.getSave(chapter, slot) return Loader.saves[chapter] and Loader.saves[chapter][slot] end
function Loader.getCompletion(chapter, slot) return Loader.getSave(chapter, slot + SLOTS) end

return Loader
