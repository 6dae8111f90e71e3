// Optional native modules: shared libraries with a C interface, which may be there or not.
#pragma once

#include <memory>
#include <string>

namespace platform {

class Module {
 public:
  // Looks in the system's own search, then in "lib" beside the program, and takes the first that has the entry
  // point. The file is "name.so", "name-mac.so" or "name-<processor>.dll".
  Module(const std::string& name, const char* entry);

  explicit operator bool() const { return entry_; }
  template <class Function>
  Function* entry() const {
    return reinterpret_cast<Function*>(entry_);
  }

 private:
  std::shared_ptr<void> library_;
  void* entry_ = nullptr;
};

}  // namespace platform
