-- The key P plays it.
return function(cutscene)
  local slide = cutscene:slide("party/pellam/dark/blunt")
  slide:setScale(6)
  slide.x = 80

  cutscene:setSpeed(1 / 3)
  cutscene:text("In the beginning\nthere was a tester.", "left")
  cutscene:wait(4)
  cutscene:removeText()

  cutscene:setSpeed(1)
  cutscene:removeSlides()
  cutscene:text("And\nhe found.................", "far_left")
  cutscene:wait(4)
  cutscene:text("[image:party/marvi/dark/t_pose]", "left")
  cutscene:wait(1)
  cutscene:removeText()

  cutscene:setSpeed(1 / 3)
  cutscene:text("Won't fix.", "far_left")
  cutscene:wait(1)
end
