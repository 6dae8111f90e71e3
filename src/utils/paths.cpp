/*
 * Lists what lies below a folder and cuts paths as plain text, while platform::files does the
 * reading.
 */
#include "utils/paths.hpp"

#include "platform/files.hpp"

namespace files = platform::files;

namespace utils {

std::string getDirname_(std::string_view path) {
  // Without a slash rfind gives npos, and npos + 1 is 0, so "c.png" gives "". The loop spares a
  // lone "/".
  path = path.substr(0, path.rfind('/') + 1);
  while (path.size() > 1 && path.ends_with('/')) path.remove_suffix(1);
  return std::string(path);
}

std::string readFile_(std::string path) { return files::read(path); }

std::vector<std::string> getFilesRecursive_(std::string folder, std::optional<std::string> ending) {
  std::vector<std::string> found;
  for (auto [path, is_folder] : files::below(folder).entries) {
    if (is_folder || (ending && !path.ends_with(*ending))) continue;
    // path is a copy, so cutting it leaves the entry whole.
    if (ending) path.resize(path.size() - ending->size());
    found.push_back(path);
  }
  return found;
}

std::vector<std::string> findFiles_(std::string folder) {
  std::vector<std::string> found;
  for (const files::Tree::Entry& entry : files::below(folder).entries) found.push_back(entry.path);
  return found;
}

}  // namespace utils
