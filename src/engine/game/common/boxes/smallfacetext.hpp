// What somebody else throws in: a small face and a few words that slide into a dialogue box.
#pragma once

#include "engine/objects/object.hpp"

class SmallFaceText : public Object {};  // SmallFaceText(text, x, y, face, actor)
