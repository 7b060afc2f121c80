#pragma once

#include <optional>
#include <string_view>

#include "engine/json/json.h"

// The shapes in which cloud functions answer. On each level, an object may also come as its JSON text; a text that is
// no JSON throws Engine::JsonError.
namespace Game::CloudAnswers {

Engine::Json Member(const Engine::Json& object, std::string_view name);  // null when there is none
// {"Data": {"<any name>": document}}
std::optional<Engine::Json> DocumentUnderData(const Engine::Json& result);
// {"response": {"Data": {"<any name>": document}}}
std::optional<Engine::Json> DocumentUnderResponse(const Engine::Json& result);
// {"<name>": {"Value": progress}}
std::optional<Engine::Json> PlayerProgress(const Engine::Json& result, std::string_view name);

}  // namespace Game::CloudAnswers
