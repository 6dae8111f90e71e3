// JSON, as people write it: comments and commas before a closing bracket are welcome.
//
// Errors are std::runtime_error and say where: a line and column of the text, or the field that can't be written.
#pragma once

#include <string>
#include <string_view>

#include "platform/plain.hpp"

struct lua_State;

namespace script {

platform::Plain parseJson(std::string_view text);  // on any thread

// For scripts, objects and lists are tables, and null is nil. What was decoded stays native: it is nil as well.
void pushPlain(lua_State* state, const platform::Plain& value);
void pushJson(lua_State* state, std::string_view text);

// Fields come in order, so that files can be compared; an empty table is a list. `pretty` is for files.
std::string toJson(lua_State* state, int index, bool pretty = false);

}  // namespace script
