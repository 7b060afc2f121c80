/*
 * Goes down into a graph's JSON and keeps the path along the way, so that errors can name it.
 * Checks throw, so callers use what they get without asking. A token only refers to its JSON,
 * which must outlive it.
 */
#include "engine/graph/graph_token.h"

#include "engine/base/text.h"

namespace Engine {

GraphToken GraphToken::operator[](const std::string& key) const {
  const auto found = json_.find(key);
  if (found == json_.end()) Refuse(Format("{0} is missing", key));
  // At the root "states" stays "states"; below it, "Greet" makes "states.Greet".
  return GraphToken(*found, place_.empty() ? key : place_ + "." + key);
}

// The place must be below Size(), as it isn't checked here.
GraphToken GraphToken::operator[](size_t place) const {
  return GraphToken(json_[place], Format("{0}[{1}]", place_, place));
}

std::string GraphToken::Text() const {
  if (!json_.is_string()) Refuse("this must be a text");
  return json_.get<std::string>();
}

size_t GraphToken::Size() const {
  if (!json_.is_array()) Refuse("this must be a list");
  return json_.size();
}

void GraphToken::AllowOnly(std::initializer_list<std::string_view> keys) const {
  if (!json_.is_object()) Refuse("this must be an object");
  for (const auto& [key, value] : json_.items()) {
    if (std::ranges::find(keys, key) == keys.end()) Refuse(Format("{0} has no meaning here", key));
  }
}

void GraphToken::Refuse(std::string_view problem) const {
  throw JsonError(place_.empty() ? std::string(problem) : Format("{0}: {1}", place_, problem));
}

}  // namespace Engine
