/*
 * Finds documents in the nested answers of cloud functions. Member unwraps JSON text both before
 * it looks into an object and in what it finds there, so the other functions can chain it level by
 * level; they turn a null result into nullopt.
 */
#include "game/network/client/cloud_answers.h"

#include "game/core/json/json_token_extentions.h"

namespace Game::CloudAnswers {

static Engine::Json Unwrapped(const Engine::Json& token) {
  if (!token.is_string()) return token;
  const auto& text = token.get_ref<const std::string&>();
  // Empty text becomes null, as the parser would reject it.
  return text.empty() ? Engine::Json() : Engine::ParseJson(text);
}

static std::optional<Engine::Json> UnlessNull(Engine::Json token) {
  if (token.is_null()) return std::nullopt;
  // Builds the content directly from the token, so Json's implicit conversions play no part.
  return std::optional<Engine::Json>(std::in_place, std::move(token));
}

Engine::Json Member(const Engine::Json& object, std::string_view name) {
  const Engine::Json unwrapped = Unwrapped(object);
  const Engine::Json* member = JsonTokenExtentions::FindMember(unwrapped, name);
  // The pointer leads into the local copy, so the result is returned by value.
  return member ? Unwrapped(*member) : Engine::Json();
}

std::optional<Engine::Json> DocumentUnderData(const Engine::Json& result) {
  const Engine::Json data = Member(result, "Data");
  if (!data.is_object() || data.empty()) return std::nullopt;
  // Takes the first member whatever its name; its value may be JSON text too.
  return UnlessNull(Unwrapped(*data.begin()));
}

std::optional<Engine::Json> DocumentUnderResponse(const Engine::Json& result) {
  return DocumentUnderData(Member(result, "response"));
}

std::optional<Engine::Json> PlayerProgress(const Engine::Json& result, std::string_view name) {
  return UnlessNull(Member(Member(result, name), "Value"));
}

}  // namespace Game::CloudAnswers
