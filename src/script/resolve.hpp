// For where scripts may give a value, or a function that answers it.
#pragma once

#include "script/dispatch.hpp"

namespace script {

inline Any resolve(const Any& value) { return value.isFunction() ? value.call<Any>() : value; }

}  // namespace script
