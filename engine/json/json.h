#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include <nlohmann/json.hpp>

#include "engine/json/token_map.h"

namespace Engine {

class Value;

// A tree of tokens. Objects keep the order in which their members came.
using Json = nlohmann::basic_json<TokenMap>;

// A text that isn't JSON, or a value that doesn't fit where it should go. `what` names the place.
struct JsonError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Reading, printing and copying a tree walk it recursively: what a person writes never comes near this.
inline constexpr int deepestNesting = 512;

Json ParseJson(std::string_view text);  // an error names line and column; so does nesting too deep to be meant
// Of a text that breaks off or turns into nonsense, the tokens before that place. Null when there are none.
Json ParseBeginningOfJson(std::string_view text);
// A plain token as the number, flag or text that it is; none for null, objects and lists.
Value ToValue(const Json& token);
std::string PrintJson(const Json& json);
std::string PrintJsonIndented(const Json& json);  // two blanks a level, one member a line

}  // namespace Engine
