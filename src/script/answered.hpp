// A method that answers an object may have a script in its place, and that may have forgotten its `return`.
#pragma once

#include "script/values.hpp"

namespace script {

// For an answer that the engine can't do without: answered(getTransform(), "getTransform").value
template <class T>
T& answered(T* object, const char* method) {
  if (!object) fail(std::string(method) + " must answer " + wordFor<T>() + ", not nil");
  return *object;
}

}  // namespace script
