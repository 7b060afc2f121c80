/*
 * Parses and prints JSON through the engine, with checks on the kind of the outermost value.
 * Normalizing is parsing, sorting members at each depth and printing again, so that the results
 * can be compared as strings.
 */
#include "game/core/json/json.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Game::Json {

Engine::Json Load(std::string_view jsonStr) {
  return Engine::ParseJson(jsonStr);
}

Engine::Json LoadObject(std::string_view jsonStr) {
  Engine::Json json = Load(jsonStr);
  if (!json.is_object()) throw Engine::JsonError("An object was expected, and the text holds something else.");
  return json;
}

Engine::Json LoadArray(std::string_view jsonStr) {
  Engine::Json json = Load(jsonStr);
  if (!json.is_array()) throw Engine::JsonError("An array was expected, and the text holds something else.");
  return json;
}

std::string ToCompactString(const Engine::Json& json) {
  return Engine::PrintJson(json);
}

std::string ToLogFriendlyString(const Engine::Json& json) {
  // Each pass touches one kind of brace, so neither doubles what the other wrote: {"a":1} becomes
  // {{"a":1}}.
  return Engine::Replace(Engine::Replace(ToCompactString(json), "{", "{{"), "}", "}}");
}

static void NormalizeToken(Engine::Json& token) {
  if (!token.is_structured()) return;
  // Iterating over an object yields its member values, so this one loop descends into objects and
  // arrays alike.
  for (Engine::Json& element : token) NormalizeToken(element);
  // Arrays are done here: the order of their elements has meaning and must stay. The reference
  // taken below also needs an object.
  if (!token.is_object()) return;
  auto& members = token.get_ref<Engine::Json::object_t&>();
  std::vector<std::pair<std::string, Engine::Json>> sorted(members.begin(), members.end());
  std::ranges::sort(sorted,
                    [](const auto& a, const auto& b) { return Engine::CompareForPeople(a.first, b.first) < 0; });
  members = Engine::Json::object_t(sorted.begin(), sorted.end());
}

std::string NormalizeJsonString(std::string_view json) {
  // An empty text isn't JSON, and Load would throw for it.
  if (json.empty()) return {};
  Engine::Json token = Load(json);
  NormalizeToken(token);
  return ToCompactString(token);
}

}  // namespace Game::Json
