// Reads and writes JSON. As people write it by hand, comments and a comma before a closing bracket are allowed.
//
// Errors are std::runtime_error and say where: a line and column of the text, or the field that can't be written.
#pragma once

#include <string>
#include <string_view>

#include "platform/plain.hpp"

struct lua_State;

namespace script {

platform::Plain parseJson(std::string_view text);  // on any thread

// Objects and lists become tables, and null becomes nil, as do decoded pictures and sounds.
void pushPlain(lua_State* state, const platform::Plain& value);
void pushJson(lua_State* state, std::string_view text);

// Fields are sorted, so that files can be compared. An empty table becomes a list. `pretty` adds line breaks.
std::string toJson(lua_State* state, int index, bool pretty = false);

}  // namespace script
