/*
 * Reads single members of JSON objects, as plain values or as dates. FindMember does the lookup
 * and answers with a null pointer for what isn't there; ToScalar turns a found member into an
 * engine value. A date is fetched as text first and then goes to the reader for its format, whose
 * exceptions end in the log and not at the caller.
 */
#include "game/core/json/json_token_extentions.h"

#include "engine/base/log.h"
#include "game/core/dates/date_time_util.h"

namespace Game::JsonTokenExtentions {

Engine::Value ToScalar(const Engine::Json& token) {
  if (token.is_structured()) {
    throw Engine::JsonError("A plain value was expected, and there is an object or an array.");
  }
  return Engine::ToValue(token);
}

const Engine::Json* FindMember(const Engine::Json& token, std::string_view propertyName) {
  if (!token.is_object()) return nullptr;
  const auto member = token.find(propertyName);
  // The pointer leads into the token itself, so it is good only while that token lives and isn't
  // changed.
  return member == token.end() ? nullptr : &*member;
}

Engine::Value SafeGetComparable(const Engine::Json& token, std::string_view propertyName) {
  const Engine::Json* member = FindMember(token, propertyName);
  return member ? ToScalar(*member) : Engine::Value();
}

static Engine::DateTime ReadDate(const std::string& text, DateTimeFormat dateTimeFormat) {
  if (dateTimeFormat == DateTimeFormat::ISO8601) return DateTimeUtil::FromISO8601(text);
  if (dateTimeFormat == DateTimeFormat::Epoch) {
    const auto seconds = Engine::Parse<int64_t>(text);
    // SafeGetDateTime catches this, logs it with the name of the member and returns the default
    // date.
    if (!seconds) throw std::invalid_argument(text + " is no whole number.");
    return DateTimeUtil::FromEpoch(*seconds);
  }
  // Reached by an enum value that is neither of the two formats; it is logged and gives the
  // default date without an exception.
  Engine::Log::Error("SafeGetDateTime unknown dateTimeFormat {0}", dateTimeFormat);
  return {};
}

Engine::DateTime SafeGetDateTime(const Engine::Json& token, std::string_view propertyName,
                                 DateTimeFormat dateTimeFormat) {
  const std::string text = SafeGetString(token, propertyName, "");
  // A missing, empty or blank text leaves here before any parsing, so a date that simply isn't set
  // makes no error in the log.
  if (Engine::Trim(text).empty()) return {};
  try {
    return ReadDate(text, dateTimeFormat);
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}: {1}", propertyName, error.what());
    return {};
  }
}

}  // namespace Game::JsonTokenExtentions
