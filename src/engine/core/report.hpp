// What the engine tells the person at the keyboard and whoever reads its output.
#pragma once

#include <string>
#include <vector>

void say(const std::string& text);       // a line of the standard output
void warn(const std::string& text);      // "[WARNING] ...": something is wrong, and the engine goes on
void warnOnce(const std::string& text);  // where the same would come every frame; again when the next mod begins
void forgetWarnings();
void reportError(const std::string& text);  // "[ERROR] ...": something is lost, and the engine goes on
void openReport();                          // the scripts' print and warn go the same way

// The lines since the last call of forgetLines, for tests.
std::vector<std::string>& saidLines();
void forgetLines();
