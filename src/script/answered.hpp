// A method that may answer nothing may have a script in its place that has forgotten its `return`.
#pragma once

#include "script/values.hpp"

namespace script {

// For an answer that the engine can't do without: answered(getTransform(), "getTransform").value
template <class T>
T& answered(T* object, const char* method) {
  if (!object) fail(std::string(method) + " must answer " + wordFor<T>() + ", not nil");
  return *object;
}
template <class T>
T answered(const std::optional<T>& answer, const char* method) {
  if (!answer) fail(std::string(method) + " must answer " + Convert<T>::kind() + ", not nil");
  return *answer;
}

}  // namespace script
