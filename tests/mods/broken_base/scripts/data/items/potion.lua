return (Class("HealItme"))
