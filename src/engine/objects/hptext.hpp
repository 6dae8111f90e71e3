// A number that rises, fades and is gone: what somebody was healed by.
#pragma once

#include "engine/objects/object.hpp"

class HPText : public Object {};  // HPText(text, x, y)
