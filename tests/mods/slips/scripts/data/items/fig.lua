return Class()
