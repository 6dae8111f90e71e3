// What the engine tells the person at the keyboard and whoever reads its output.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace script {
class Any;
}

void say(const std::string& text);       // a line of the standard output
void warn(const std::string& text);      // "[WARNING] ...": something is wrong, and the engine goes on
void warnOnce(const std::string& text);  // where the same would come every frame; again when the next mod begins
void forgetWarnings();
void reportError(const std::string& text);  // "[ERROR] ...": something is lost, and the engine goes on
void openReport();                          // the scripts' print and warn go the same way

std::string messageOf(const script::Any& error);
// Runs what may fail without stopping the engine. The answer is the error's message, and nothing if all went well.
std::optional<std::string> problemOf(const std::function<void()>& work);

// The lines since the last call of forgetLines, for tests.
std::vector<std::string>& saidLines();
void forgetLines();
