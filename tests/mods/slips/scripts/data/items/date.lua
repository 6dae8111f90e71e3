return {name = "Date"}
