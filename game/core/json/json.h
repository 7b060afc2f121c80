#pragma once

#include <string>
#include <string_view>

#include "engine/json/json.h"

// JSON texts to tokens and back, for what comes from the backend and from the custom data of records.
namespace Game::Json {

// Each throws Engine::JsonError for a text that isn't JSON, or another kind of JSON than asked for.
Engine::Json Load(std::string_view jsonStr);
Engine::Json LoadObject(std::string_view jsonStr);
Engine::Json LoadArray(std::string_view jsonStr);

std::string ToCompactString(const Engine::Json& json);
// With doubled braces: it stays as it is where a format text is expected.
std::string ToLogFriendlyString(const Engine::Json& json);

// Two texts that differ only in white space and in the order of members become the same. An empty one stays empty.
std::string NormalizeJsonString(std::string_view json);

}  // namespace Game::Json
