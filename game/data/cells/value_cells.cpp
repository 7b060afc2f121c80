/*
 * Reads asset addresses, durations and grid occupancies from cells, and the first two from an
 * object form as well. Static objects bind the three converters to their types, so no serialiser
 * has to register them. Durations become whole seconds, whichever form they come in.
 */
#include "game/data/cells/value_cells.h"

#include <array>

#include "engine/base/text.h"

namespace Game {

using Reading = Engine::Converter::Reading;

static const Engine::BoundConverter<ResourcePath, StringToResourcePathConverter> path;
static const Engine::BoundConverter<TimerDuration, StringToTimerDurationConverter> duration;
static const Engine::BoundConverter<GridOccupancy, StringToGridOccupationConverter> grid;

Reading StringToResourcePathConverter::Read(const Engine::Json& token, ResourcePath& target, Engine::Serializer&) {
  const Engine::Json* text = &token;
  if (token.is_object() && token.contains("stringValue")) text = &token["stringValue"];
  target = text->is_string() ? ResourcePath(text->get<std::string>()) : ResourcePath();
  return Reading::Converted;
}

Reading StringToTimerDurationConverter::Read(const Engine::Json& token, TimerDuration& target, Engine::Serializer&) {
  if (token.is_string()) {
    target = ConvertDurationToSec(token.get_ref<const std::string&>());
    return Reading::Converted;
  }
  if (!token.is_object()) throw Engine::JsonError("a duration is a text such as \"1d12h\"");
  const auto value = token.find("Value");
  if (value == token.end()) return Reading::NoValue;
  if (value->is_string()) {
    target = ConvertDurationToSec(value->get_ref<const std::string&>());
  } else if (value->is_number_integer()) {
    target = Engine::ToInteger(value->get<double>());
  } else {
    return Reading::NoValue;
  }
  return Reading::Converted;
}

int StringToTimerDurationConverter::ConvertDurationToSec(std::string_view text) {
  static constexpr std::array<std::pair<char, int>, 5> timeConversions{
      {{'w', 604800}, {'d', 86400}, {'h', 3600}, {'m', 60}, {'s', 1}}};
  // Summed in 64 bits, because a few thousand weeks already exceed an int: "4000w" is
  // 2,419,200,000 seconds.
  int64_t sum = 0;
  size_t start = 0;
  for (const auto& [unit, seconds] : timeConversions) {
    const size_t place = text.find(unit);
    // Skips a unit that is absent, stands before the part already read, or has nothing in front of
    // it. For "1d12h", d at 1 gives 86400 and moves start to 2; h at 4 then reads "12" as 43200,
    // which makes 129600 in all.
    if (place == std::string_view::npos || place <= start) continue;
    if (const auto number = Engine::Parse<int>(text.substr(start, place - start))) sum += int64_t{*number} * seconds;
    start = place + 1;
  }
  return Engine::ToInteger(static_cast<double>(sum));
}

Reading StringToGridOccupationConverter::Read(const Engine::Json& token, GridOccupancy& target, Engine::Serializer&) {
  if (!token.is_string()) return Reading::Declined;
  // The cell's text is JSON in itself, so it is parsed a second time; nothing here makes the rows
  // equally long.
  target = {Engine::ParseJson(token.get_ref<const std::string&>()).get<std::vector<std::vector<bool>>>()};
  return Reading::Converted;
}

}  // namespace Game
