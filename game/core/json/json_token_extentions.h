#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/date.h"
#include "engine/base/enumeration.h"
#include "engine/json/json.h"
#include "engine/json/serializer.h"
#include "engine/reflect/type.h"
#include "engine/reflect/value.h"

// Single members of a JSON object. "Safe" means that nobody has to look first whether they are there: a token that is
// no object, a missing member, null and a value of another kind all give the default.
namespace Game::JsonTokenExtentions {

// The token as a number, flag or text; none for null. Throws Engine::JsonError for an object or an array.
Engine::Value ToScalar(const Engine::Json& token);
const Engine::Json* FindMember(const Engine::Json& token, std::string_view propertyName);

template <class T>
T SafeGet(const Engine::Json& token, std::string_view propertyName, T defaultValue) {
  const Engine::Json* member = FindMember(token, propertyName);
  if (!member || member->is_structured()) return defaultValue;
  return ToScalar(*member).To<T>().value_or(std::move(defaultValue));
}
inline std::string SafeGetString(const Engine::Json& token, std::string_view propertyName, std::string defaultValue) {
  return SafeGet(token, propertyName, std::move(defaultValue));
}
inline bool SafeGetBool(const Engine::Json& token, std::string_view propertyName, bool defaultValue) {
  return SafeGet(token, propertyName, defaultValue);
}
inline int SafeGetInt(const Engine::Json& token, std::string_view propertyName, int defaultValue) {
  return SafeGet(token, propertyName, defaultValue);
}

// A member that is there must be an array of plain values that become T, else this throws Engine::JsonError.
template <class T>
std::vector<T> SafeGetArray(const Engine::Json& token, std::string_view propertyName, std::vector<T> defaultValue) {
  const Engine::Json* member = FindMember(token, propertyName);
  if (!member) return defaultValue;
  if (!member->is_array()) throw Engine::JsonError(std::string(propertyName) + " is no array.");
  std::vector<T> values;
  for (const Engine::Json& element : *member) {
    std::optional<T> value = element.is_null() ? T() : ToScalar(element).To<T>();
    if (!value) throw Engine::JsonError(std::string(propertyName) + " holds a value of another kind.");
    values.push_back(std::move(*value));
  }
  return values;
}

// The member as it stands, to be compared with others; none when it isn't there. Throws for an object or an array.
Engine::Value SafeGetComparable(const Engine::Json& token, std::string_view propertyName);

GAME_ENUM(DateTimeFormat, ISO8601, Epoch)
// What can't be read as a date is told in the log and gives the smallest date, as a missing member does.
Engine::DateTime SafeGetDateTime(const Engine::Json& token, std::string_view propertyName,
                                 DateTimeFormat dateTimeFormat);

// Fills the members of an object that exists.
template <class T>
void Populate(const Engine::Json& value, T& target) {
  Engine::Serializer().Fill(value, target);
}

}  // namespace Game::JsonTokenExtentions
