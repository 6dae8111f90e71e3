// For methods whose result may be missing, because a script replaced them and forgot its `return`.
#pragma once

#include "script/values.hpp"

namespace script {

// Returns the result, or raises an error that names the method: answered(getTransform(), "getTransform").value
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
