return Class(Map)
