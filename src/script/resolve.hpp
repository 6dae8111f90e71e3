// For places where scripts may give either a value or a function that returns it.
#pragma once

#include "script/dispatch.hpp"

namespace script {

inline Any resolve(const Any& value) { return value.isFunction() ? value.call<Any>() : value; }

}  // namespace script
