// Paths and folders.
#pragma once

#include "utils/utility.hpp"

namespace utils {

std::string getDirname_(std::string_view path);  // "a/b" of "a/b/c.png"
std::vector<std::string> getFilesRecursive_(std::string folder, std::optional<std::string> ending = {});  // without it
std::vector<std::string> findFiles_(std::string folder);  // files and folders, each folder before what it holds
std::string readFile_(std::string path);  // all of it. Like the others, it sees only the folders of game and player
UTILITY(getDirname)
UTILITY(getFilesRecursive)
UTILITY(findFiles)
UTILITY(readFile)

}  // namespace utils
